/*
 * Brings a loaded career up to a state the rest of the game can work with, filling gaps and
 * leaving sound values alone. It goes from the basic facts to the world, the team, the club, the
 * leagues and the past, since later parts are derived from earlier ones. What can be generated is
 * seeded from the career, so the same save is completed in the same way. Cup, European and
 * second-tier records that don't hold together are dropped, rebuilt or replayed up to the current
 * round. Renewals agreed at the season's end are signed last.
 */
import { newBoard } from "../../club/board/confidence.ts";
import { difficultyOf } from "../../club/board/difficulty.ts";
import { managerJobOffer } from "../../club/manager/chair_stance.ts";
import { createCoachDeeds } from "../../club/manager/coach_card.ts";
import { datedManagerDeal } from "../../club/manager/contract.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { newDomesticCup, newSuperCup, turkishCupHolder } from "../../competitions/cups/first_season.ts";
import { buildNextDomesticCup } from "../../competitions/cups/next_turkish_cup.ts";
import { advanceCupRounds } from "../../competitions/in_career/cup_rounds.ts";
import { buildDomesticCup } from "../../competitions/in_career/new_cup.ts";
import { findClub } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { SeededRandom } from "../../model/random.ts";
import { listExpiringPlayers, listPromisedContracts } from "../../transfers/expiring_contracts.ts";
import { repairLoans } from "../../transfers/loans.ts";
import { renewContractAtAsking } from "../../transfers/player_contracts.ts";
import { newTransfersState } from "../../transfers/state.ts";
import { initialContracts } from "../../world_data/people/first_contracts.ts";
import { fallbackPeople, foreignersOf, worldPeople } from "../../world_data/people/newcomers.ts";
import { completePlayer, firstGeneratedId } from "../../world_data/people/players.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { generateFreeAgents, type PackSquadLookup } from "../../world_data/people/world.ts";
import { addMissingClubs, completeLoadedWorld } from "../../world_data/people/world_repair.ts";
import { newRankings } from "../../world_data/rankings/start_tables.ts";
import { homeCountry, loadedCountry } from "../../world_data/world_store.ts";
import { rebuildArchiveFromHistory, repairArchive } from "../archive.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career.ts";
import { findOwnCupTie, findOwnEuroGame, getCurrentContinentalMatch } from "../cups/own_games.ts";
import { newClubAccounts } from "../money/accounts.ts";
import { generateSponsorDeals } from "../money/sponsors.ts";
import { getCareerCountry, getLeagueRounds } from "../pyramid/league_format.ts";
import { applyTierMatchLines, simulateSecondTierRound } from "../pyramid/other_results.ts";
import { buildLowerTierFixtures } from "../pyramid/season_fixtures.ts";
import { defaultBoardTarget, getTargetLadder } from "../pyramid/targets.ts";
import { getLowerRoundsAt } from "../pyramid/tier_weeks.ts";
import { getMyTier, listLeagueTiers, lowerTierSalt } from "../pyramid/tiers.ts";
import { ensureFamiliarity } from "../squad/familiarity.ts";
import { makeTacticsForStyle } from "../squad/match_teams.ts";
import { createInitialStatuses } from "./create_career.ts";
import { playWaitingCups } from "./cup_games.ts";
import { prepareClub } from "./prepare_club.ts";

/** Makes anew whatever a stored career lacks, or lost because it was unsound. */
export function completeCareer(career: Career, packSquad: PackSquadLookup): void {
  // These assignments fill just null or undefined, so a stored 0, false or empty text survives.
  // Seed and season come first because nearly all that is generated below depends on them.
  career.seed ??= 1;
  career.season ??= worldDataYear;
  career.started ??= `${career.season}-07-01`;
  // was written a year too early where a season begins in January
  if (career.started === `${worldDataYear}-01-01`) career.started = `${worldDataYear + 1}-01-01`;
  career.manager ??= "Hoca";
  career.guided ??= true;
  // The world precedes team and club, because statuses, tactics and contracts are made from its
  // squads.
  completeWorld(career, packSquad);
  completeTeam(career);
  completeClub(career);
  completeLeagues(career);
  completePast(career);
  prepareClub(career);
  signRenewals(career);
}

function completeWorld(career: Career, packSquad: PackSquadLookup): void {
  const { world, club, season, seed, league, lower, deep = [] } = career;
  const file = loadedCountry(world.nation?.id ?? homeCountry);
  // The key in the table is the authority for a squad's id. It is written back before the id is
  // used below to look up the club's level.
  for (const [id, squad] of Object.entries(world.clubs)) squad.id = id;
  world.people ??= file ? worldPeople(file) : fallbackPeople;
  // People stored without foreigners get them added from the country's file. Without a loaded file
  // they stay as they are.
  if (file) world.people.foreigners ??= foreignersOf(file);
  // People are filled in first, since the generator receives the world.
  world.free ??= generateFreeAgents(seed, season, world);
  if (world.nation) {
    world.nextId ??= firstGeneratedId;
    world.coaches ??= {};
    // Clubs of the league, the second tier and any deeper tiers become one flat set of ids. Squads
    // are added just for these, so a nation's other clubs aren't filled by mistake.
    const playing = new Set([league, lower, ...deep.map(({ clubs }) => clubs)].flat());
    // the others live on abroad, in a league of their country that this career doesn't play
    const clubs = world.nation.clubs.filter(({ id }) => playing.has(id));
    addMissingClubs(world, clubs, packSquad, file);
  } else {
    completeLoadedWorld(world, packSquad, club, file);
  }
  world.freeCoaches ??= [];
  // Runs after missing clubs were added, so squads made a moment ago are checked too. A club that
  // isn't found gives no level, and the player is completed without one.
  for (const squad of Object.values(world.clubs)) {
    squad.players = squad.players.map((player) => completeAbility(player, career, findClub(squad.id)?.level));
  }
  world.free = world.free.map((player) => completeAbility(player, career));
  career.ranks ??= newRankings(season);
}

function completeAbility(player: CareerPlayer, { season, seed }: Career, clubLevel?: number): CareerPlayer {
  // These two fields serve as the mark of a complete player. If either is missing he is completed,
  // otherwise the very same object comes back.
  const isComplete = player.pa !== undefined && player.prof !== undefined;
  return isComplete ? player : completePlayer(player, season, seed, clubLevel);
}

function completeTeam(career: Career): void {
  const { world, club } = career;
  // Stored statuses are spread last and win over the initial ones, so just players without one get
  // a fresh status. Contracts are merged the same way in completeClub.
  career.status = { ...createInitialStatuses(world), ...career.status };
  career.locks ??= {};
  career.training ??= "dengeli";
  career.growth ??= {};
  career.tactics ??= makeTacticsForStyle(career.coach, world.clubs[club]!.style);
  ensureFamiliarity(career);
}

function completeClub(career: Career): void {
  const { world, club, season } = career;
  career.contracts = { ...initialContracts(world), ...career.contracts };
  career.transfers ??= newTransfersState();
  repairLoans(career);
  career.fin ??= newClubAccounts(club, difficultyOf(career).money);
  // Handled apart from the accounts, so that accounts stored without sponsor deals gain them and
  // keep their money.
  career.fin.deals ??= generateSponsorDeals(career);
  career.board ??= newBoard(difficultyOf(career).ease);
  career.goal ??= defaultBoardTarget(club);
  career.rep ??= clubReputation(club);
  career.earned ??= 0;
  career.stintFrom ??= 1;
  career.history ??= [];
  // Deeds exist only together with a coach card, so without a card any stored deeds are removed.
  if (career.coach) career.deeds ??= createCoachDeeds();
  else delete career.deeds;
  // An existing deal stays untouched, and an unemployed manager must not be given one.
  if (career.deal || isUnemployed(career)) return;
  const ladder = getTargetLadder(career, getMyTier(career));
  // Needs the reputation and the goal, which is why both are filled in above. The contract is the
  // one the club would offer for them now.
  const { offer } = managerJobOffer(club, career.rep, career.goal.target, career.seed, ladder);
  career.deal = datedManagerDeal(offer, season);
}

function completeLeagues(career: Career): void {
  const { season, league, lower, world } = career;
  // Without a cup the super cup is dropped too. A nation's world builds its own cup, a later
  // season one with a holder, and the first season gets both cups anew.
  if (!career.cup) {
    // The holder must be playing in one of the two tiers. If he isn't, the first club of the
    // league stands in for him.
    const holder = [...league, ...lower].includes(turkishCupHolder) ? turkishCupHolder : league[0]!;
    const tiers = { league, lower };
    delete career.superCup;
    if (world.nation) career.cup = buildDomesticCup(career, season);
    else if (season > worldDataYear) career.cup = buildNextDomesticCup(season, holder, tiers, tiers, [], []);
    else Object.assign(career, { cup: newDomesticCup(season), superCup: newSuperCup(season) });
    advanceCupRounds(career, true);
  }
  // A next cup game that can't be found among the ties would keep the season waiting, so the
  // rounds are moved on.
  if (career.cupNext && !findOwnCupTie(career, career.cupNext)) advanceCupRounds(career);
  completeEurope(career);
  // Fixtures and results belong together. If one is missing, both are thrown away and played
  // again.
  if (!career.lowerFixtures || !career.lowerResults) replaySecondTier(career);
}

/** Without a sound record the season goes on without Europe. */
function completeEurope(career: Career): void {
  const { season, euro, euroPrev } = career;
  // A calendar-year league may already hold the European season that began during its year. For
  // season 2026 a record of 2027 is kept there, while elsewhere just 2026 is.
  const latest = calendarYearLeague(getCareerCountry(career)) ? season + 1 : season;
  if (euro && (euro.season < season || euro.season > latest)) delete career.euro;
  if (euroPrev && euroPrev.season !== season) delete career.euroPrev;
  // Looked up after the deletions above, so the search sees the career without the records that
  // were dropped.
  const isEuropesLost = career.euroNext !== undefined && !findOwnEuroGame(career);
  const isContinentsLost = career.contiNext !== undefined && !getCurrentContinentalMatch(career);
  if (isContinentsLost) delete career.contiNext;
  // the other cups have waited for that game
  if (isEuropesLost || isContinentsLost) playWaitingCups(career);
}

function replaySecondTier(career: Career): void {
  career.lowerResults = [];
  career.lowerFixtures = [];
  // A closed season has no rounds left to replay. The two empty lists set above still count as
  // present, so the next load doesn't start over.
  if (career.close) return;
  const random = new SeededRandom((getSeasonSeed(career) ^ lowerTierSalt) >>> 0);
  career.lowerFixtures = buildLowerTierFixtures(career.lower, random);
  // Replays the weeks before the current round, but never beyond the last one. In round 10 of 34
  // these are weeks 1 to 9, and in round 40 the limit of 35 gives weeks 1 to 34.
  for (let week = 1; week < Math.min(career.round, getLeagueRounds(career) + 1); week++) {
    const played = simulateSecondTierRound(career, week);
    // Added week by week, so the career already holds the earlier results when the next round is
    // simulated.
    career.lowerResults.push(...played.results);
    const second = listLeagueTiers(career).find(({ tier }) => tier === 2);
    const last = getLowerRoundsAt(week, career).at(-1);
    // Match lines need a second tier and a lower round in that week. A week without one adds no
    // lines.
    if (second && last !== undefined) applyTierMatchLines(career, second, last, played);
  }
}

function completePast(career: Career): void {
  if (career.archive) return;
  // The empty archive is put in place first, because the rebuild gets nothing but the career to
  // write into.
  career.archive = { p: {}, c: {}, done: [] };
  rebuildArchiveFromHistory(career);
  repairArchive(career);
}

/** There was a time when whom the manager kept at the season's end signed with the next. */
function signRenewals(career: Career): void {
  // With no closed season the set is empty and nobody is signed.
  const agreed = new Set(career.close?.renewed);
  // Both lists are copied into one array before the first signing, so a renewal can't disturb the
  // walk through them.
  for (const { id } of [...listExpiringPlayers(career), ...listPromisedContracts(career)]) {
    if (agreed.has(id)) renewContractAtAsking(career, id);
  }
}
