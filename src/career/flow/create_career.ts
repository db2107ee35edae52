/*
 * Builds a complete new career for a manager at a chosen club, from a generated world, a seed and
 * the choices made at the start. The career object comes first, with its leagues, fixtures,
 * accounts and contract terms. The steps that need a whole career to read then add the lower-tier
 * plan, the national cup, the difficulty, the budget and the board's mood. openFirstSeason runs
 * last and fills the inbox, the sponsors, the cups and Europe. Random draws come from the seed,
 * mixed with a separate salt for each purpose, so that one draw does not repeat another.
 */
import { seatKnownChairmen } from "../../club/board/chairman.ts";
import { addBoardBonus, newBoard } from "../../club/board/confidence.ts";
import { setDifficulty } from "../../club/board/difficulty.ts";
import { managerBackgrounds } from "../../club/manager/background.ts";
import { makeJobOffer } from "../../club/manager/chair_stance.ts";
import { computeFavouriteClubBonus, createCoachDeeds } from "../../club/manager/coach_card.ts";
import { coachLicences } from "../../club/manager/coach_licences.ts";
import { makeWayForManager } from "../../club/manager/coach_posts.ts";
import { datedManagerDeal } from "../../club/manager/contract.ts";
import { penalizeHardBargain } from "../../club/manager/contract_talks.ts";
import { offerLicenceCourse } from "../../club/manager/licences.ts";
import type { Background, CoachCard, ManagerTerms } from "../../club/manager/records.ts";
import { computeInexperiencePenalty } from "../../club/manager/reputation.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { newDomesticCup, newSuperCup } from "../../competitions/cups/first_season.ts";
import { openCups } from "../../competitions/in_career/cup_rounds.ts";
import { advanceEuropeanRounds, openEurope } from "../../competitions/in_career/europe_rounds.ts";
import { createFirstEuropeanSeason } from "../../competitions/in_career/europe_season.ts";
import { buildDomesticCup } from "../../competitions/in_career/new_cup.ts";
import { secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import type { ByPlayer, ClubId, CountryId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { newTransfersState } from "../../transfers/state.ts";
import { newFamiliarity, tacticSignature } from "../../world_data/people/familiarity.ts";
import { initialContracts } from "../../world_data/people/first_contracts.ts";
import { newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { PlayerStatus, StartLeague, StartPyramid, World } from "../../world_data/people/records.ts";
import { addFreeAgentsWithinReach } from "../../world_data/people/squad_turnover.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { newRankings } from "../../world_data/rankings/start_tables.ts";
import { openPackWorld } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { newClubAccounts } from "../money/accounts.ts";
import { generateSponsorDeals } from "../money/sponsors.ts";
import { planLowerTierRounds } from "../pyramid/lower_plan.ts";
import type { DeepLeague, Pyramid } from "../pyramid/records.ts";
import { buildLeagueFixtures, buildLowerTierFixtures } from "../pyramid/season_fixtures.ts";
import { computeBoardSeasonGoal, type PyramidDescription } from "../pyramid/start_targets.ts";
import { hashLeagueSalt, lowerTierSalt } from "../pyramid/tiers.ts";
import type { Difficulty } from "../records.ts";
import { makeTacticsForStyle } from "../squad/match_teams.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";
import { sendSquadReport, sendWelcome, sendWindowLetter } from "./first_letters.ts";
import { prepareClub } from "./prepare_club.ts";
import { saveRevision } from "./upgrade_save.ts";

/** What the manager's file says. */
export interface CareerStartOptions {
  past: Background;
  /**
   * Stored on the career as `start`, and also weighed in the inexperience penalty.
   */
  mode: "zero" | "dream";
  nat?: string;
  /**
   * Leaving it out has the same effect here as "normal": setDifficulty is not called.
   */
  level?: Difficulty;
  /** countries played match by match, his own first */
  playable?: CountryId[];
  coach?: CoachCard;
}

/**
 * A function and not a constant, so each call hands out fresh arrays read from the registry at
 * that moment. It gives no `deep` leagues, so newPyramid leaves that key out.
 */
const turkishPyramid = (): StartPyramid => ({
  league: topTierClubs.map(({ id }) => id),
  lower: secondTierClubs.map(({ id }) => id),
});

/**
 * The world becomes the career's own. `agreed` are the terms that came out of the talk with the club, `walkedOut` tells
 * that its chairman had left the table.
 */
export function createCareer(
  club: ClubId,
  manager: string,
  world: World,
  seed: number,
  now = new Date(),
  agreed?: ManagerTerms,
  walkedOut = false,
  options?: CareerStartOptions,
): Career {
  // a career before this one may still have the page's clubs at its own levels
  activateCareer({ world });
  // A world without a nation is the Turkish one. That choice returns below: it decides the
  // pyramid, whether the board's goal gets a description, which cup is built and whether there is
  // a super cup.
  const { season, nation } = world;
  const description: PyramidDescription = {
    ...(nation?.start ?? turkishPyramid()),
    country: nation?.id ?? "tur",
  };
  // The club must exist in the world's clubs. The coach's card may be missing, and then the club's
  // style is all that is passed on.
  const tactics = makeTacticsForStyle(options?.coach, world.clubs[club]!.style);
  // With a manager's file the reputation comes from his past and licence; without one he starts
  // with the reputation of the club itself. The job offer, the career and the inexperience penalty
  // all use this one value.
  const rep = options ? startReputation(options) : clubReputation(club);
  // Agreed terms win over the club's standard offer, and either kind is dated from the world's
  // season.
  const deal = datedManagerDeal(agreed ?? makeJobOffer(club, seed, description, rep).offer, season);
  // The world is stored as it was passed in, not copied, so the caller must not go on using it for
  // something else. The domestic cup set here is a first value that a nation's own cup replaces
  // below, because building that one needs a finished career.
  const career: Career = {
    format: "marvane-career/1",
    rev: saveRevision,
    seed,
    started: now.toISOString().slice(0, 10),
    manager: manager.trim() || "Hoca",
    guided: false,
    ...worldSource(),
    ...(options && managerFile(options)),
    season,
    round: 1,
    inbox: [],
    archive: { p: {}, c: {}, done: [] },
    ...newPyramid(description, seed),
    status: createInitialStatuses(world),
    tactics,
    fam: newFamiliarity(
      tacticSignature(tactics),
      getOwnSquad({ world, club }).map(({ id }) => id),
    ),
    locks: {},
    training: "dengeli",
    growth: {},
    fin: newClubAccounts(club),
    goal: computeBoardSeasonGoal(club, deal.ambition, nation && description),
    world,
    ranks: newRankings(season),
    cup: newDomesticCup(season),
    ...(!nation && { superCup: newSuperCup(season) }),
    contracts: initialContracts(world),
    transfers: newTransfersState(),
    club,
    rep,
    earned: 0,
    stintFrom: 1,
    history: [],
    deal,
    board: newBoard(),
  };
  // Needs the fixtures already on the career. The field is written only when there is a plan, so
  // its absence means that none was made.
  const lowerPlan = planLowerTierRounds(career);
  if (lowerPlan) career.lowerPlan = lowerPlan;
  if (nation) career.cup = buildDomesticCup(career, season);
  // managerFile leaves the level out, so this is where the choice reaches the career.
  if (options?.level && options.level !== "normal") setDifficulty(career, options.level);
  // The deal can raise the transfer budget but never cut it: with 5 million in the accounts and 8
  // in the deal it becomes 8, with 10 and 8 it stays 10.
  career.fin.transferBudget = Math.max(career.fin.transferBudget, deal.budget);
  makeWayForManager(career, club, 1);

  // Kept in a variable because it is used twice: it is taken off the board's bonus and also told
  // to the welcome letter. A career begun without options has none.
  const penalty = options ? computeInexperiencePenalty(club, rep, options.mode) : 0;
  // One signed sum goes in: a favourite-club bonus of 4 against a penalty of 10 adds -6.
  addBoardBonus(career, computeFavouriteClubBonus(options?.coach, club) - penalty);
  if (walkedOut) penalizeHardBargain(career);
  sendWelcome(career, penalty, walkedOut);
  openFirstSeason(career, description.country);
  return career;
}

/**
 * Expects a career whose accounts, contracts and board are already in place, and changes it
 * directly. European play must be created before it can be advanced or opened, so those steps keep
 * their order.
 */
function openFirstSeason(career: Career, country: CountryId): void {
  // XOR gives a signed 32-bit number, and `>>> 0` turns it into an unsigned seed. The constant
  // keeps these draws apart from the league fixtures, which use the bare seed.
  addFreeAgentsWithinReach(career.world, career.club, new SeededRandom((career.seed ^ 0x4be98134) >>> 0));
  sendWindowLetter(career);
  sendSquadReport(career);
  career.fin.deals = generateSponsorDeals(career);
  openCups(career);
  createFirstEuropeanSeason(career);
  // what was played before he came is not his
  if (calendarYearLeague(country)) advanceEuropeanRounds(career, true);
  openEurope(career);
  seatKnownChairmen(career);
  prepareClub(career);
  offerLicenceCourse(career, 0);
}

/** What becomes of the pack later must not change the career. */
function worldSource(): Pick<Career, "madeOf"> {
  // Only three labels of the pack are kept, not its contents. Without an open pack the `madeOf`
  // key is left out altogether.
  const world = openPackWorld();
  return world ? { madeOf: { set: world.set, pack: world.pack, version: world.version } } : {};
}

/**
 * A past worth 30 and a licence worth 5 give 35; without a coach's card the past counts alone.
 */
function startReputation({ past, coach }: CareerStartOptions): number {
  return managerBackgrounds[past].rep + (coach ? coachLicences[coach.licence].rep : 0);
}

/**
 * Missing choices leave no key behind, not even an undefined one. The card is cloned so that the
 * career's later changes to it do not reach the caller's object, and deeds are counted only for a
 * manager who has a card.
 */
function managerFile({ past, mode, nat, playable, coach }: CareerStartOptions): Partial<Career> {
  return {
    past,
    start: mode,
    ...(nat && { nat }),
    ...(playable && { playable }),
    ...(coach && { coach: structuredClone(coach), deeds: createCoachDeeds() }),
  };
}

/** The leagues of a season that begins. */
export function newPyramid({ country, ...start }: PyramidDescription, seed: number): Pyramid {
  // The arrays may belong to the world's nation. Without the clone, a change to the career's
  // leagues would also change the nation's starting line-up.
  const { league, lower, deep } = structuredClone(start);
  return {
    league,
    lower,
    ...(deep && { deep: deep.map((entry) => buildDeepLeague(entry, seed)) }),
    fixtures: buildLeagueFixtures(country, league, new SeededRandom(seed)),
    results: [],
    lowerFixtures: buildLowerTierFixtures(lower, new SeededRandom((seed ^ lowerTierSalt) >>> 0)),
    lowerResults: [],
  };
}

/**
 * Covers the players who are in a squad at the time of the call; anyone who joins the world later
 * gets no entry from here.
 */
export function createInitialStatuses({ clubs }: Pick<World, "clubs">): ByPlayer<PlayerStatus> {
  const players = Object.values(clubs).flatMap((squad) => squad.players);
  return Object.fromEntries(players.map(({ id }) => [id, newPlayerStatus()]));
}

function buildDeepLeague({ id, tier, group, clubs }: StartLeague, seed: number): DeepLeague {
  // The league's id goes into the seed, so a league's fixtures depend on the seed and that id, not
  // on its place in the list.
  const random = new SeededRandom((seed ^ hashLeagueSalt(id)) >>> 0);
  return {
    id,
    tier,
    ...(group && { group }),
    clubs,
    fixtures: buildLowerTierFixtures(clubs, random),
    results: [],
  };
}
