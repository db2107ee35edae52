import type { SeasonOutcome } from "../../club/board/vision.ts";
import { getClubWorks, keepFacilities } from "../../club/facilities.ts";
import { createCoachDeeds } from "../../club/manager/coach_card.ts";
import { processLicenceCourses } from "../../club/manager/licences.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { keepStadiumSizes, stadiumSizes } from "../../club/works.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { buildNextDomesticCup } from "../../competitions/cups/next_turkish_cup.ts";
import { newSuperCupOfFormat, superCupFour } from "../../competitions/cups/super_cup.ts";
import { openCups } from "../../competitions/in_career/cup_rounds.ts";
import { euroEntryOrder, rankEurope } from "../../competitions/in_career/europe_entries.ts";
import { openEurope } from "../../competitions/in_career/europe_rounds.ts";
import { createEuropeanSeason } from "../../competitions/in_career/europe_season.ts";
import { buildDomesticCup } from "../../competitions/in_career/new_cup.ts";
import type { EuropeanEntryLists } from "../../competitions/records.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { closePeopleSeason } from "../../media/dressing_room/exits.ts";
import { playersWhoWantOut, tellWhoWantsOut } from "../../media/dressing_room/people_week.ts";
import {
  postFirstDayNews,
  postSponsorDealNews,
  postSummerNews,
  postWorldMoneyNews,
} from "../../media/news/season_news.ts";
import { prunePress } from "../../media/press/state.ts";
import { forgetVowsOfGone } from "../../media/press/vows.ts";
import type { ByPlayer, ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { endLoans } from "../../transfers/loans.ts";
import { rolloverScouting } from "../../transfers/scouting/network.ts";
import { archiveMoves, archiveSeasonMoves, renewTransfersState } from "../../transfers/state.ts";
import { placeFreeStars } from "../../transfers/summer_market.ts";
import { postTransfersAbroad } from "../../world_data/in_career/foreign_letters.ts";
import { startForeignSeason } from "../../world_data/in_career/foreign_weeks.ts";
import { offerNationalTeam } from "../../world_data/in_career/national_job.ts";
import {
  endNationalSummer,
  type NationalSummer,
  playNationalSummer,
} from "../../world_data/in_career/summer_tournaments.ts";
import { rollForeignCache } from "../../world_data/in_career/world_in_step.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { CoachRecord } from "../../world_data/people/records.ts";
import type { SimSeasonLog } from "../../world_data/records.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { announceSponsorDeals } from "../money/sponsors.ts";
import { postClubLevelNews } from "../pyramid/club_level_news.ts";
import { driftClubLevels, type LevelDrift } from "../pyramid/club_levels.ts";
import {
  getCareerCountry,
  getLeagueFormat,
  getLeagueRounds,
  isSeasonOver,
} from "../pyramid/league_format.ts";
import { planLowerTierRounds } from "../pyramid/lower_plan.ts";
import { buildNextPyramid } from "../pyramid/next_pyramid.ts";
import { getTopLeagueTable } from "../pyramid/tables.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import type { SeasonClose } from "../records.ts";
import { forgetAll } from "../session.ts";
import { getCaptainId } from "../squad/line_up.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { newPyramid } from "./create_career.ts";
import { sendDepartures, sendGraduates, sendSeasonLetter, sendSeasonPreview } from "./season_letters.ts";
import { runSteps, type Step } from "./steps.ts";
import { outcomeOfSeason, renewClub, sendChairmansLetter, startClubYear } from "./summer_club.ts";
import { listSummerChanges, renewCoaches, sendCoachLetters } from "./summer_coaches.ts";
import {
  payForWorks,
  restartBoard,
  type SummerMoney,
  setSeasonTarget,
  settleSummerMoney,
} from "./summer_money.ts";
import {
  clubsLeft,
  endPlayerContracts,
  newSummerSquads,
  type SummerSquads,
  startStatuses,
  turnOverSquads,
} from "./summer_squads.ts";

/** What the steps of a new season hand on. */
export interface NewSeasonRun {
  /** how the old season ended; the career forgets it as soon as the clubs have moved */
  close: SeasonClose;
  /** the top league's clubs in their final order */
  table: ClubId[];
  /** the manager's season, if he ended it at this club */
  own: SeasonHistoryEntry | undefined;
  /** where his club has played */
  tier: number;
  /** serves all that happens to the squads */
  random: SeededRandom;
  /** both absent where Europe's year turns in the middle of the league's */
  nations?: NationalSummer;
  europe?: EuropeanEntryLists;
  drift: LevelDrift;
  squads: SummerSquads;
  money?: SummerMoney;
  /** what his season meant for the club's plans */
  outcome?: SeasonOutcome;
  /** for the chairman's letter */
  /** that have come with the club's new level */
  newSeats?: number;
  clubNews: DualTextMarker[];
  /** retired players who begin as coaches */
  newCoaches: CoachRecord[];
  /** what the other countries' clubs did */
  abroad?: SimSeasonLog;
}

const steps: readonly Step<NewSeasonRun>[] = [
  emptyInbox,
  closeInternationalYear,
  driftLevels,
  rememberLastSeason,
  moveClubs,
  returnLoans,
  endContracts,

  turnYear,
  turnYearAbroad,
  renewSquads,
  restPlayers,
  drawFixtures,
  welcomeInternationals,
  drawCups,
  enterEurope,
  openMarket,
  placeStars,
  settleMoney,
  setSeasonGoal,
  improveClub,
  clearDesks,
  changeCoaches,
  planAhead,
  sendLetters,
  tellSummerAbroad,
  openCups,
  openEurope,
  postFirstDayNews,
  processLicenceCourses,
  rolloverScouting,
  calmDressingRoom,
  prunePress,
];

/** Turns a closed season into the next one, once. */
export function startNewSeason(career: Career): void {
  const { close, season, history, club } = career;
  if (!close || !isSeasonOver(career) || isUnemployed(career)) return;
  const last = history.at(-1);
  const own = last?.season === season && last.club === club && !last.sacked ? last : undefined;
  runSteps(steps, career, {
    close,
    table: getTopLeagueTable(career).map((row) => row.club),
    own,
    tier: getMyTier(career),
    ...(own && { outcome: outcomeOfSeason(career, own) }),
    clubNews: [],
    random: new SeededRandom((getSeasonSeed(career) ^ 0x2c1b3c6d) >>> 0),
    drift: { events: [] },
    squads: newSummerSquads(),
    newCoaches: [],
  });
}

/** The first of all, so that no letter of the summer is thrown away with the old ones. */
function emptyInbox(career: Career): void {
  career.inbox = [];
}

function closeInternationalYear(career: Career, run: NewSeasonRun): void {
  if (calendarYearLeague(getCareerCountry(career))) return;
  const random = new SeededRandom((getSeasonSeed(career) ^ 0x51ab7c2d) >>> 0);
  run.nations = playNationalSummer(career, career.season + 1, random);
  rankEurope(career, random);
  run.europe = run.close.euro ?? euroEntryOrder(career, career.ranks);
}

/** Whoever moved abroad during the season has left the tables that the levels follow. */
function driftLevels(career: Career, run: NewSeasonRun): void {
  if (career.moved === career.season) return;
  const sizes = stadiumSizes(career);
  const { training, youth } = getClubWorks(career, career.club);
  run.drift = driftClubLevels(career, run.close);
  keepStadiumSizes(career, sizes);
  run.newSeats = clubFinanceProfile(career.club).capacity - sizes.get(career.club)!;
  keepFacilities(career, { training, youth });
}

/** Where a season lies within one year, its results decide on places long after the next has begun. */
function rememberLastSeason(career: Career, { close, table }: NewSeasonRun): void {
  delete career.euroPrev;
  if (!calendarYearLeague(getCareerCountry(career))) return;
  career.prevTable = table;
  if (close.cup) career.prevCup = close.cup.winner;
  else delete career.prevCup;
}

/** With the old season's outcome still there, everybody would count as moving once more. */
function moveClubs(career: Career): void {
  buildNextPyramid(career);
  delete career.close;
}

/** Their contracts may end with the season, at the clubs that they belong to. */
function returnLoans(career: Career): void {
  endLoans(career, getLeagueRounds(career), "all");
}

function endContracts(career: Career, { close, squads }: NewSeasonRun): void {
  endPlayerContracts(career, close.relegated, squads);
}

/** From here on all seeds are the new season's. */
function turnYear(career: Career): void {
  career.season++;
  career.world.season = career.season;
  forgetAll(career);
}

/** The squads first: they make the new season's clubs as strong as they are. */
function turnYearAbroad(career: Career, run: NewSeasonRun): void {
  const log = rollForeignCache(career);
  if (log) run.abroad = log;
  startForeignSeason(career, run.table);
}

function renewSquads(career: Career, { squads, random }: NewSeasonRun): void {
  turnOverSquads(career, squads, random);
}

function restPlayers(career: Career, { own }: NewSeasonRun): void {
  startStatuses(career, own);
  const ours = new Set(getOwnSquad(career).map(({ id }) => String(id)));
  const onlyOurs = <T>(orders: ByPlayer<T>): ByPlayer<T> =>
    Object.fromEntries(Object.entries(orders).filter(([id]) => ours.has(id)));
  career.locks = onlyOurs(career.locks);
  if (career.focus) career.focus = onlyOurs(career.focus);
  career.growth = {};
}

function drawFixtures(career: Career): void {
  const { league, lower, deep } = career;
  const groups = deep?.map(({ id, tier, group, clubs }) => ({ id, tier, clubs, ...(group && { group }) }));
  const description = { country: getCareerCountry(career), league, lower, ...(groups && { deep: groups }) };
  Object.assign(career, newPyramid(description, getSeasonSeed(career)));
  delete career.split;
  career.round = 1;
  const plan = planLowerTierRounds(career);
  if (plan) career.lowerPlan = plan;
  else delete career.lowerPlan;
}

/** They come back to a season that has not begun yet. */
function welcomeInternationals(career: Career, { nations }: NewSeasonRun): void {
  if (nations) endNationalSummer(career, nations);
  offerNationalTeam(career);
}

function drawCups(career: Career, { close, table }: NewSeasonRun): void {
  const { season, league, lower } = career;
  const { winner, runnerUp } = close.cup ?? {};
  const isTurkish = getLeagueFormat(career).cup === "tff";
  if (isTurkish) {
    const last = { league: table, lower: close.lower.table.map(({ club }) => club) };
    const holder = winner ?? career.cup.holder;
    const { promoted } = close.lower;
    career.cup = buildNextDomesticCup(season, holder, { league, lower }, last, promoted, close.relegated);
  } else {
    career.cup = buildDomesticCup(career, season, winner);
  }
  const superCup = isTurkish
    ? winner && runnerUp && superCupFour(season, table, winner, runnerUp)
    : newSuperCupOfFormat(career.cup, season, table, winner, runnerUp);
  if (superCup) career.superCup = superCup;
  else delete career.superCup;
  delete career.cupNext;
}

function enterEurope(career: Career, { europe }: NewSeasonRun): void {
  if (europe) createEuropeanSeason(career, career.season, europe);
}

/** The computer clubs have signed their men before it opens. */
function openMarket(career: Career, { squads }: NewSeasonRun): void {
  keepCaptain(career);
  archiveSeasonMoves(career, career.season - 1);
  archiveMoves(career, squads.moves, career.season);
  renewTransfersState(career);
}

/** Last year's signings are no strangers any more, but the armband stays with whom it has passed to. */
function keepCaptain(career: Career): void {
  const captain = getCaptainId(career);
  const squad = career.world.clubs[career.club];
  if (squad && captain !== undefined) squad.captain = captain;
}

function placeStars(career: Career, { squads }: NewSeasonRun): void {
  placeFreeStars(career, clubsLeft(squads));
  squads.freed = squads.freed.filter(({ player }) => career.world.free.includes(player));
}

function settleMoney(career: Career, run: NewSeasonRun): void {
  run.money = settleSummerMoney(career, run.own, run.tier);
}

function setSeasonGoal(career: Career, { own }: NewSeasonRun): void {
  setSeasonTarget(career, own);
  restartBoard(career, own);
}

function improveClub(career: Career, run: NewSeasonRun): void {
  const { fin } = career;
  const { balance } = fin;
  run.clubNews = renewClub(career, run.close, believableDrift(run), run.own !== undefined);
  if (run.newSeats) run.clubNews.push(describeNewSeats(career.club, run.newSeats));
  payForWorks(career, balance - fin.balance);
}

/** A ground grows with its club, a row at a time. */
const describeNewSeats = (club: ClubId, seats: number): DualTextMarker =>
  dualWith(
    "Yazın tribünlere {seats} koltuk eklendi; stadımız artık {capacity} kişilik.",
    "{seats} seats were added over the summer; our ground now holds {capacity}.",
    { seats: dualNumber(seats), capacity: dualNumber(clubFinanceProfile(club).capacity) },
  );

/** What was asked, offered or counted in the old season is over. */
function clearDesks(career: Career): void {
  forgetVowsOfGone(career);
  const { season, fin, asked, election, worldVote, coachNews, coach } = career;
  if (asked) career.asked = asked.filter((request) => request.season >= season);
  if (election && election.season < season) delete career.election;
  if (worldVote && worldVote.season < season) delete career.worldVote;
  if (coachNews) career.coachNews = coachNews.filter((entry) => entry.season >= season - 1);
  if (coach) career.deeds = createCoachDeeds();
  delete career.jobs;
  delete career.offices;
  delete career.moved;
  delete fin.fills;
  career.stintFrom = 1;
}

function changeCoaches(career: Career, run: NewSeasonRun): void {
  run.newCoaches = renewCoaches(career, run.squads.retired);
}

function planAhead(career: Career, { squads, outcome }: NewSeasonRun): void {
  startClubYear(career, squads, outcome);
}

function calmDressingRoom(career: Career): void {
  const before = playersWhoWantOut(career);
  closePeopleSeason(career, career.season - 1);
  tellWhoWantsOut(career, before);
}

function tellSummerAbroad(career: Career, { abroad }: NewSeasonRun): void {
  if (!abroad) return;
  postTransfersAbroad(career, abroad);
  postWorldMoneyNews(career, abroad);
}

/** The board's letter is the one that the manager reads first. */
function sendLetters(career: Career, run: NewSeasonRun): void {
  const { own, money, close, squads } = run;
  const written = career.inbox;
  career.inbox = [];
  sendSeasonLetter(career, own, money!);
  sendChairmansLetter(career, run.clubNews);
  for (const { id: _, round: __, from, title, body, ...extras } of written) {
    pushInbox(career, 0, from, title, body, extras);
  }
  postClubLevelNews(career, newsOfLevels(run));
  announceSponsorDeals(career, money!.sponsors);
  postSummerNews(career, listSummerChanges(career), believableDrift(run));
  postSponsorDealNews(career, money!.sponsors);
  sendCoachLetters(career, run.newCoaches);
  sendDepartures(career, squads);
  sendGraduates(career, squads);
  sendSeasonPreview(career, close, squads);
}

/**
 * No club has grown, or shrunk, whose books say the opposite; nor does one fall short that has reached its target. Of
 * investors and of crises people hear when the budget has followed.
 */
function believableDrift({ drift, money, own }: NewSeasonRun): LevelDrift {
  const { events, mine } = drift;
  if (!mine) return drift;
  const { old, now, income } = money!.wages;
  if (mine.event) {
    const budgets = Math.round(100 * (now / old - 1)) / 100;
    return mine.event.delta * budgets > 0 ? { events, mine: { ...mine, budgets } } : { events };
  }
  const growth = mine.to - mine.from;
  const isDenied = growth * (now - old) < 0 || growth * income < 0 || (growth < 0 && own?.verdict === "met");
  return isDenied ? { events } : drift;
}

/** The letter on our own club also speaks of budgets that have followed. */
function newsOfLevels(run: NewSeasonRun): LevelDrift {
  const drift = believableDrift(run);
  const { old, now } = run.money!.wages;
  return now === old && !drift.mine?.event ? { events: drift.events } : drift;
}
