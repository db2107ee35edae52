/*
 * Takes a career through one week by running a fixed list of steps over it, all sharing one
 * mutable WeekRun. The early steps find, play and store the matches; the later ones read the
 * lines, results and absences left there to handle injuries, development, money, the board,
 * letters and the paper. A step that returns "end" cuts the week short, which happens after the
 * season and for the first of two games in a week. Midway turnWeek raises `career.round`, so from
 * there on a step must take the week that was played from the run.
 */
import { sendAgentPitch } from "../../club/agent_pitch.ts";
import { openAwardBallot } from "../../club/ballot.ts";
import { updateBoardAfterRound } from "../../club/board/confidence.ts";
import { getCampaignWeek, openClubElection } from "../../club/board/elections.ts";
import { type HotSeat, runWeeklyCoachChanges } from "../../club/manager/coach_changes.ts";
import { getRenewalTalkRound, payManagerWage } from "../../club/manager/contract.ts";
import {
  makeDevelopmentModifiersFn,
  makeInjuryModifiers,
  makeRecoveryRateFn,
  recordWeeklyDeeds,
} from "../../club/manager/weekly_care.ts";
import { playU19Week } from "../../club/u19.ts";
import { getTrainingFacilityFactor } from "../../club/works.ts";
import type { MatchResult } from "../../competitions/records.ts";
import { maybePostDilemma } from "../../media/dilemmas/dilemma_week.ts";
import { updatePlayerTalksWeekly } from "../../media/dressing_room/people_week.ts";
import { generateWeeklyNews } from "../../media/news/news_week.ts";
import { answerForResult, settleWeeklyVows } from "../../media/press/vows.ts";
import type { PlayerId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { settleDealBonuses } from "../../transfers/bonuses.ts";
import { endLoans } from "../../transfers/loans.ts";
import { runTransferWindowWeek } from "../../transfers/market_week.ts";
import { listAvailable, settlePromisedRoles } from "../../transfers/promised_roles.ts";
import { autoReadOldReports } from "../../transfers/scouting/reports.ts";
import { runScoutingWeek } from "../../transfers/scouting/scouting_week.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import {
  listInternationalBreaks,
  playInternationalBreak,
} from "../../world_data/in_career/international_breaks.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career.ts";
import { autoReadOldMail } from "../inbox.ts";
import { perRoundShare } from "../money/accounts.ts";
import { computeTierMoneyFactor, postMatchdayIncome } from "../money/matchday_income.ts";
import { getSponsorIncome } from "../money/sponsors.ts";
import { wageBill } from "../money/wage_bill.ts";
import { getHalfSeasonRound, getLeagueRounds, isSeasonOver } from "../pyramid/league_format.ts";
import {
  type PlayedMatches,
  simulateDeepTierRounds,
  simulateSecondTierRound,
  simulateTopTierRound,
} from "../pyramid/other_results.ts";
import { createLeagueSplit } from "../pyramid/season_fixtures.ts";
import { isInPlayoffs } from "../pyramid/season_outcome.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import {
  findNextLeagueFixture,
  getMyRoundByWeek,
  getMyRoundsThisWeek,
  getTierRoundsInWeek,
  isMidweekRound,
} from "../pyramid/tier_weeks.ts";
import { getMyLeagueGroup, getMyLeagueRounds, getMyTier, listLeagueTiers } from "../pyramid/tiers.ts";
import { postInjuryAndBanReport } from "../squad/absence_letters.ts";
import { type Absence, applyLeagueMatchAftermath } from "../squad/aftermath.ts";
import { toFourDecimals } from "../squad/condition.ts";
import { developPlayersWeekly, weeksAtOnce } from "../squad/development.ts";
import { updateFamiliarityAfterMatch } from "../squad/familiarity.ts";
import { getPlayerFitnessInfo } from "../squad/injuries.ts";
import type { MatchOutcome } from "../squad/live_result.ts";
import { mapPlayerOutcomes, type PlayerMatchLine } from "../squad/match_lines.ts";
import { sendTrainingReport, weeksOfTrainingReport } from "../squad/training_report.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { playPendingCupGames, playWaitingCups } from "./cup_games.ts";
import { playMidweekRound } from "./midweek_round.ts";
import {
  boardsMatch,
  countGate,
  type OwnMatch,
  ownFortune,
  type PlayedMatch,
  playOwnMatch,
  prepareOwnMatch,
} from "./own_match.ts";
import { runSteps, type Step } from "./steps.ts";
import {
  sendContractLetter,
  sendDerbyWeekMail,
  sendExpiringContracts,
  sendMidSeasonReview,
  sendSeasonOverLetter,
  sendSplitLetter,
  sendTableNews,
  sendTitleLetter,
} from "./week_letters.ts";

/** What the steps of a week hand on. */
export interface WeekRun {
  /** that is played */
  week: Week;
  /** serves the manager's own match, then all cards and injuries */
  random: SeededRandom;
  /** of the manager's match, if it has been played already */
  outcome?: MatchOutcome | undefined;
  /** his players as the week begins */
  squad: ReadonlySet<PlayerId>;
  /** of those, who can play the week's match */
  available: ReadonlySet<PlayerId>;
  /** absent when his club sits the week out */
  own?: OwnMatch;
  /**
   * Filled by playOtherMatches. It stays absent when his club has no match, so later steps test
   * for it before they judge a result.
   */
  ownPlayed?: PlayedMatch;
  /** the top league has parted into its two groups */
  hasParted?: boolean;
  /**
   * The manager's match is not among these: it is stored and counted separately, and would
   * otherwise appear twice.
   */
  top: PlayedMatches;
  second: PlayedMatches;
  /**
   * These count in resultsOfWeek and in the lines, but storeResults does not add them to the
   * career's lists.
   */
  deep: PlayedMatches;
  /** every line of the week but those of midweek rounds */
  lines: PlayerMatchLine[];
  /** of the boys who played for the manager's under-19s */
  youthLines: PlayerMatchLine[];
  /**
   * Of all clubs; the letter to the manager picks out his own players, while the paper gets the
   * whole list.
   */
  absences: Absence[];
  /**
   * Set by changeCoaches for the paper, which therefore has to come later.
   */
  hotSeats: HotSeat[];
}

/**
 * The order carries meaning. Cup games come before the search for the league match because they
 * may cost players; results are stored before anything reads the table; the board decides before
 * the letters that a dismissed manager no longer gets. A new step belongs after those whose fields
 * of the run it reads, and its side of turnWeek decides what `career.round` means to it.
 */
const steps: readonly Step<WeekRun>[] = [
  playPendingCupGames,
  stopAfterSeason,
  findOwnMatch,
  playFirstOfTwoRounds,
  dateMidweek,
  playOtherMatches,
  storeResults,
  feelMatches,
  playYouth,
  sendAgentPitch,
  developPlayers,
  learnFromWeek,
  turnWeek,
  partLeague,
  reportAbsences,
  reportTraining,
  settlePlayerDeals,
  hearPlayers,
  answerToPublic,
  inWeek(maybePostDilemma),
  inWeek(runTransferWindowWeek),
  inWeek(runScoutingWeek),
  endHalfLoans,
  changeCoaches,
  playForCountries,
  inWeek(syncForeignLeagues),
  bookMoney,
  askBoard,
  tellTable,
  openVotes,
  reviewFirstHalf,
  talkOfContract,
  talkOfPlayersContracts,
  playWaitingCups,
  endSeason,
  tellDerby,
  printPaper,
  autoReadOldMail,
  autoReadOldReports,
  closeSeasonIfDone,
];

/**
 * Plays a week of the top league's calendar, in all leagues of the country. The outcome is that of the manager's match;
 * without one the match is played unwatched. Where his league has two games in the week, the first comes alone and the
 * week goes on.
 */
export function advanceWeek(career: Career, outcome?: MatchOutcome): void {
  // Kept before the steps run, since turnWeek changes `career.round` while the later steps still
  // deal with this week.
  const { round: week } = career;
  // A function, so that each league gets arrays of its own and not one shared object.
  const nothing = (): PlayedMatches => ({ results: [], lines: [] });
  // The random numbers depend only on the season's seed and the week, so the same career replays
  // the same way. The shift by zero brings the sum into the unsigned 32-bit range: seed 1 in week
  // 2 gives 31 + 1954 = 1985. The squad is kept as a set of ids taken before any step can change
  // it.
  runSteps(steps, career, {
    week,
    random: new SeededRandom((getSeasonSeed(career) * 31 + week * 977) >>> 0),
    outcome,
    squad: new Set(getOwnSquad(career).map(({ id }) => id)),
    available: new Set<PlayerId>(),
    top: nothing(),
    second: nothing(),
    deep: nothing(),
    lines: [],
    youthLines: [],
    absences: [],
    hotSeats: [],
  });
}

/** A rule that needs nothing else of the week. */
function inWeek(rule: (career: Career, week: Week) => unknown): Step<WeekRun> {
  // The braces drop whatever the rule returns, so that it cannot reach runSteps as if it were a
  // signal to end the week.
  return (career, { week }) => {
    rule(career, week);
  };
}

/**
 * Stands behind playPendingCupGames, so a cup game left over after the last league week is still
 * played, and the season can then be closed in the same call.
 */
function stopAfterSeason(career: Career): "end" | void {
  if (!isSeasonOver(career)) return;
  closeSeasonIfDone(career);
  return "end";
}

function findOwnMatch(career: Career, run: WeekRun): void {
  // Undefined in a week without a match for his club. `own` then stays absent, and the steps that
  // need a match pass over it.
  const fixture = findNextLeagueFixture(career);
  if (fixture) run.own = prepareOwnMatch(career, fixture, run.outcome);
  // the week's cup game may have cost him players
  run.available = listAvailable(career);
}

/**
 * Ending here leaves `career.round` as it is, so the next call goes on with the same week and its
 * second game. The steps for wages, the board and the other leagues wait for that call and thus
 * run once a week.
 */
function playFirstOfTwoRounds(career: Career, { own, squad }: WeekRun): "end" | void {
  if (!own || !isMidweekRound(career, own.fixture.round)) return;
  playMidweekRound(career, own, squad);
  return "end";
}

/** What has happened since the first of the week's two games. */
function dateMidweek(career: Career, { week }: WeekRun): void {
  // In a week with two rounds this line is passed only by the second call, as the first has ended
  // one step earlier.
  if (getMyRoundsThisWeek(career).length < 2) return;
  const { inbox, fin, season, news = [] } = career;
  // Round numbers repeat every season, so a story from an older one could otherwise match this
  // week. The marking has to come before the steps that write about the second game, or their
  // records would be taken for midweek ones too.
  const stories = news.filter((item) => item.season === season);
  for (const record of [...inbox, ...fin.ledger, ...stories])
    if (record.round === week) record.midweek = true;
}

function playOtherMatches(career: Career, run: WeekRun): void {
  const { week, own, random } = run;
  run.top = simulateTopTierRound(career, week);
  run.second = simulateSecondTierRound(career, week);
  run.deep = simulateDeepTierRounds(career, week);
  // His match takes its numbers from the shared random first, and feelMatches goes on with the
  // same sequence. One more draw in the match therefore shifts all cards and injuries after it.
  if (own) run.ownPlayed = playOwnMatch(career, own, random);
}

/**
 * His result goes to the list of his own league, whichever that is, and ahead of the week's other
 * results. Tables read later in the week depend on this step.
 */
function storeResults(career: Career, { ownPlayed, top, second }: WeekRun): void {
  if (ownPlayed) getMyLeagueGroup(career).results.push(ownPlayed.result);
  career.results.push(...top.results);
  career.lowerResults.push(...second.results);
}

/**
 * Put together afresh at each call from the run. The games of a midweek round are not in it,
 * because they belonged to an earlier call with a run of its own.
 */
const resultsOfWeek = ({ ownPlayed, top, second, deep }: WeekRun): MatchResult[] => [
  ...(ownPlayed ? [ownPlayed.result] : []),
  ...top.results,
  ...second.results,
  ...deep.results,
];

/**
 * Needs the lines of all leagues at once, since one pass over the players' status covers cards,
 * injuries and recovery. Players whose league had no round are named separately, so that their
 * bans and injuries do not run down in a week without a game.
 */
function feelMatches(career: Career, run: WeekRun): void {
  const { week, ownPlayed, top, second, deep, random, squad } = run;
  const results = resultsOfWeek(run);
  run.lines = [...(ownPlayed?.lines ?? []), ...top.lines, ...second.lines, ...deep.lines];
  run.absences = applyLeagueMatchAftermath(
    career.status,
    run.lines,
    mapPlayerOutcomes(career, results, run.lines),
    (id) => getPlayerFitnessInfo(career, id),
    random,
    makeRecoveryRateFn(career, squad),
    makeInjuryModifiers(career, squad),
    listIdlePlayers(career, week),
  );
}

/** Those of the leagues that have no round in the week. */
function listIdlePlayers(career: Career, week: Week): Set<PlayerId> {
  const idle = listLeagueTiers(career).filter((tier) => !getTierRoundsInWeek(career, tier, week).length);
  const clubs = idle.flatMap((tier) => tier.clubs);
  // A club that the world does not hold adds nobody instead of failing.
  return new Set(clubs.flatMap((club) => career.world.clubs[club]?.players.map(({ id }) => id) ?? []));
}

/** On the same weekends as the men. */
function playYouth(career: Career, run: WeekRun): void {
  // Without a match for the men `youthLines` stays empty. The step passes `career.round`, which is
  // still the week being played only because it stands before turnWeek.
  if (run.own) run.youthLines = playU19Week(career, career.round, run.ownPlayed?.lines);
}

function developPlayers(career: Career, { week, lines, youthLines, squad }: WeekRun): void {
  const lastWeek = getLeagueRounds(career);
  const changes = developPlayersWeekly(career.world, {
    season: career.season,
    lines: [...lines, ...youthLines],
    statuses: career.status,
    // The manager's own players develop week by week, while those of other clubs may take several
    // weeks in one go, as weeksAtOnce decides from their place and the week.
    weeksOf: (club, place) => (club === career.club ? 1 : weeksAtOnce(place, week, lastWeek)),
    focusOf: (club) => (club === career.club ? career.training : "dengeli"),
    modifiersOf: makeDevelopmentModifiersFn(career),
    groundOf: (club) => getTrainingFacilityFactor(career, club),
    focus: career.focus,
  });
  // Growth is recorded only for those who were in his squad as the week began. It adds up over the
  // weeks from 0, and a player without a change gets no entry.
  for (const id of squad) {
    const change = changes.get(id);
    if (change) career.growth[id] = toFourDecimals((career.growth[id] ?? 0) + change);
  }
}

function learnFromWeek(career: Career, { ownPlayed }: WeekRun): void {
  recordWeeklyDeeds(career, ownPlayed?.lines ?? []);
  updateFamiliarityAfterMatch(career, ownPlayed?.lines ?? []);
}

/** From here on `round` is the next week. */
function turnWeek(career: Career): void {
  career.round++;
}

function partLeague(career: Career, run: WeekRun): void {
  run.hasParted = createLeagueSplit(career, run.week);
}

/**
 * The absences cover every league, so they are narrowed to his squad before the letter is written.
 */
function reportAbsences(career: Career, { week, absences, squad }: WeekRun): void {
  postInjuryAndBanReport(
    career,
    week,
    absences.filter(({ id }) => squad.has(id)),
  );
}

function reportTraining(career: Career, { week }: WeekRun): void {
  // Falls on multiples of the interval: an interval of 4, for example, would give weeks 4, 8 and
  // 12.
  if (week % weeksOfTrainingReport === 0 && !isUnemployed(career)) sendTrainingReport(career, week);
}

function settlePlayerDeals(career: Career, { week, ownPlayed, available }: WeekRun): void {
  const lines = ownPlayed?.lines ?? [];
  settleDealBonuses(career, week, lines);
  // In a week without a match nobody is passed as available, so that no player counts as having
  // been left out of a game that was never played.
  settlePromisedRoles(career, week, lines, ownPlayed ? available : new Set(), true);
}

function hearPlayers(career: Career, { week, own, ownPlayed, available }: WeekRun): void {
  // Undefined unless a match was both found and played; the talks are updated in either case.
  const result = own && ownPlayed && ownFortune(own, ownPlayed);
  updatePlayerTalksWeekly(career, week, ownPlayed?.lines ?? [], available, result);
}

/** For his result, and for what he has promised in the press room. */
function answerToPublic(career: Career, { own, ownPlayed }: WeekRun): void {
  // Only a match calls for an answer, but the vows are settled in every week that gets this far.
  if (own && ownPlayed) answerForResult(career, own.opponent, ownFortune(own, ownPlayed));
  settleWeeklyVows(career);
}

/** Before the second window opens, so that their clubs can deal with them. */
function endHalfLoans(career: Career, { week }: WeekRun): void {
  const opening = getTransferWindows(career)[1].from;
  // The earlier of the half-season and the week before the window decides. With the half at 17 and
  // the opening in week 20 it is 17; with the opening in week 16 it is 15. The transfer step
  // stands before this one in the list, so waiting for the opening week itself would be too late
  // for that week's deals.
  if (week >= Math.max(1, Math.min(getHalfSeasonRound(career), opening - 1))) endLoans(career, week, "half");
}

function changeCoaches(career: Career, run: WeekRun): void {
  run.hotSeats = runWeeklyCoachChanges(career, run.week);
}

function playForCountries(career: Career, { week }: WeekRun): void {
  for (const window of listInternationalBreaks(career)) {
    if (window.round === week) playInternationalBreak(career, week, window);
  }
}

function bookMoney(career: Career, { week, own }: WeekRun): void {
  const rounds = getLeagueRounds(career);
  // Undefined means that there is no gate to book, which is not the same as a crowd of 0: that one
  // is still passed on. Wages and sponsors are handed over either way.
  const crowd = countGate(career, own, week === 1, week);
  postMatchdayIncome(
    career.fin,
    career.club,
    week,
    crowd === undefined ? undefined : { crowd },
    wageBill(career),
    rounds,
    computeTierMoneyFactor(career),
    getSponsorIncome(career),
  );
  // The wage is split by the league's rounds and paid once in each completed week, also when his
  // club has no game.
  payManagerWage(career, week, perRoundShare(rounds));
}

/** It may dismiss the manager: then somebody else plays the game that was his. */
function askBoard(career: Career, { week, own, ownPlayed }: WeekRun): void {
  // Without a played match the board gets undefined in place of a result, but is still updated.
  updateBoardAfterRound(career, week, own && ownPlayed && boardsMatch(own, ownPlayed));
  if (isUnemployed(career)) playPendingCupGames(career);
}

/** Nobody talks of the next matches to a man who has lost his job. */
function tellTable(career: Career, { week, own, hasParted }: WeekRun): void {
  if (isUnemployed(career)) return;
  // Only a manager in the top tier gets the letter about the split, though the split itself is
  // made whatever his league.
  if (hasParted && getMyTier(career) === 1) sendSplitLetter(career, week);
  // `own.place` was prepared before the match and getLeaguePosition reads the table with the new
  // results, so the two show how the club has moved.
  if (own) sendTableNews(career, week, own.fixture.round, own.place, getLeaguePosition(career));
}

/** For the chairman, and for the player of the year. */
function openVotes(career: Career, { week }: WeekRun): void {
  // The chairman's election opens even when the manager has no job; the ballot needs him employed.
  // In a league of 34 rounds the ballot falls in week 30.
  if (week === getCampaignWeek(career)) openClubElection(career, week);
  if (week === getLeagueRounds(career) - 4 && !isUnemployed(career)) openAwardBallot(career, week);
}

function reviewFirstHalf(career: Career, { week }: WeekRun): void {
  if (isHalfway(career, week) && !isUnemployed(career)) sendMidSeasonReview(career, week);
}

/** A lower league gets there in another week than the top one. */
function isHalfway(career: Career, week: Week): boolean {
  // Without an `at` the league's half is that of the calendar, and the week can be compared
  // directly.
  if (!getMyLeagueGroup(career).at) return week === getHalfSeasonRound(career);
  const half = getMyLeagueRounds(career) / 2;
  // True only in the week that crosses the half. With 38 rounds the half is 19: a week that goes
  // from 18 played to 20 counts although 19 is never its end, and the week after starts at 20 and
  // does not count again.
  return getMyRoundByWeek(career, week - 1) < half && getMyRoundByWeek(career, week) >= half;
}

function talkOfContract(career: Career, { week }: WeekRun): void {
  if (isUnemployed(career) || week !== getRenewalTalkRound(career)) return;
  // A contract that runs out with this season, or already has, brings the letter: in season 2025
  // one until 2025 does and one until 2026 does not. Without a contract there is none.
  if (career.deal && career.deal.until <= career.season) sendContractLetter(career, week);
}

function talkOfPlayersContracts(career: Career, { week }: WeekRun): void {
  // Scales week 28 of 34 to the length of the league: 38 rounds give 31.29 and so week 31. The
  // rounding is needed because the week is compared for equality.
  if (isUnemployed(career) || week !== Math.round((getLeagueRounds(career) * 28) / 34)) return;
  sendExpiringContracts(career, week);
}

/** In the play-offs the season is not over for the club: its board writes when they are. */
function endSeason(career: Career, { week }: WeekRun): void {
  // Relies on turnWeek having moved on, so that the last week already counts as over. The next
  // call ends at stopAfterSeason, so this step does not write a second time.
  if (!isSeasonOver(career) || isUnemployed(career) || isInPlayoffs(career)) return;
  sendSeasonOverLetter(career, week);
}

/** Only now is it known whether a cup game comes first. */
function tellDerby(career: Career, { week }: WeekRun): void {
  if (!isUnemployed(career)) sendDerbyWeekMail(career, week);
}

/**
 * Comes late because it reads the coaches in danger and the absences from the run. The paper
 * appears for an unemployed manager too; only the letter about the title is kept from him.
 */
function printPaper(career: Career, run: WeekRun): void {
  const { week, absences, hotSeats } = run;
  generateWeeklyNews(career, { week, results: resultsOfWeek(run), absences, hotSeats });
  if (!isUnemployed(career)) sendTitleLetter(career, week);
}
