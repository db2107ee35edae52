/*
 * Closes a career's season once its league rounds are played and none of the manager's cup games
 * is pending. It works out the final place and the verdict on the board's target, then hands both
 * to an ordered list of steps through one shared CloseRun. The league step fills career.close,
 * which later steps read and add to. The move of the manager's own club may correct the verdict
 * and the promotion flag before history, reputation and offers from abroad use them. The order of
 * the list therefore matters as much as the steps themselves.
 */
import { holdAwardsNight } from "../../club/awards.ts";
import { runClubElections } from "../../club/board/elections.ts";
import { reviewClubIdentity } from "../../club/board/identity_review.ts";
import { runSeasonEndCoachChanges } from "../../club/manager/coach_changes.ts";
import { recordSeasonHistory } from "../../club/manager/history.ts";
import { sendCoachingReport } from "../../club/manager/licences.ts";
import { postOffersAbroad } from "../../club/manager/offers_abroad.ts";
import type { TargetVerdict } from "../../club/manager/records.ts";
import { closeReputation } from "../../club/manager/reputation.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import { cupScoreText } from "../../competitions/cups/domestic_cup.ts";
import { euroEntryOrder, finishedEurope } from "../../competitions/in_career/europe_entries.ts";
import { postLastNews, postSeasonEndNews } from "../../media/news/season_news.ts";
import { settleVowsOfSeason } from "../../media/press/vows.ts";
import type { Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { processLoanOptions } from "../../transfers/loan_options.ts";
import { postEuropeSeasonOver } from "../../world_data/in_career/foreign_letters.ts";
import { closeForeignSeason } from "../../world_data/in_career/foreign_weeks.ts";
import { initialClubContracts } from "../../world_data/people/first_contracts.ts";
import { newPlayerStatus } from "../../world_data/people/player_status.ts";
import { leagueSeasonAwards } from "../../world_data/people/season_honours.ts";
import { generateClubSquad } from "../../world_data/people/squads.ts";
import { archiveSeason, figuresInLeague } from "../archive.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career.ts";
import { paySponsorBonuses } from "../money/sponsors.ts";
import { getCareerCountry, getLeagueRounds, isSeasonOver } from "../pyramid/league_format.ts";
import { getNextSeasonTier } from "../pyramid/movement.ts";
import { drawSeasonOutcome, isInPlayoffs, isRelegated } from "../pyramid/season_outcome.ts";
import { getLeaguePosition, getTopLeagueTable } from "../pyramid/tables.ts";
import { targetVerdict } from "../pyramid/targets.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import { describeOwnPlayoff, settleOwnMovement } from "./own_movement.ts";
import { endContract, offerNewJob, poachManager } from "./season_offers.ts";
import { runSteps, type Step } from "./steps.ts";
import { sendSeasonOverLetter } from "./week_letters.ts";

/** What the steps of a season's end hand on. */
export interface CloseRun {
  /** the season's last */
  week: Week;
  /** makes squads, then offers */
  random: SeededRandom;
  /** of the manager's club */
  place: number;
  /**
   * Begins as the verdict on the league place alone. moveOwnClub may replace it with "met" or
   * "missed", so a step placed before that one sees the uncorrected value.
   */
  verdict: TargetVerdict;
  /**
   * Stays false until moveOwnClub sets it, and for an unemployed manager it stays false
   * throughout.
   */
  promoted: boolean;
}

/**
 * closeLeagues has to come before the steps that use career.close!, from noteCups to
 * changeCoaches. bringUpSquads draws from the shared random before the job offers do, so swapping
 * the two would change both results for the same seed.
 */
const steps: readonly Step<CloseRun>[] = [
  settleVows,
  closeAbroad,
  closeLeagues,
  noteCups,
  enterEurope,
  printVerdicts,
  payBonuses,
  decideLoanOptions,
  reviewClub,
  honourPlayers,
  reportCoaching,
  keepSeason,
  bringUpSquads,
  moveOwnClub,
  printLastPage,
  helpUnemployed,
  writeHistory,
  judgeManager,
  poachManager,
  endContract,
  printLastPage,
  changeCoaches,
  hearFromAbroad,
];

/** Once all games of the league season are played, the manager's in the cups too. */
export function isSeasonToClose(career: Career): boolean {
  // A pending game in any of the three competitions holds the close back, even when the league
  // rounds are over. Once career.close exists the answer is no, so a season isn't closed twice.
  const { close, cupNext, euroNext, contiNext } = career;
  const isPending = [cupNext, euroNext, contiNext].some((game) => game !== undefined);
  return !close && !isPending && isSeasonOver(career);
}

/** The living world has to stand: the season's honours go to its players, too. */
export function closeSeasonIfDone(career: Career): void {
  if (!isSeasonToClose(career)) return;
  // Place and verdict are taken before the first step runs, so nothing a step changes can shift
  // them unnoticed.
  const place = getLeaguePosition(career);
  // The generator is seeded from the season's seed, so the same career state draws the same squads
  // and offers again. The shift by zero turns the signed result of the XOR into an unsigned 32-bit
  // number.
  runSteps(steps, career, {
    week: getLeagueRounds(career),
    random: new SeededRandom((getSeasonSeed(career) ^ 0x51ed270b) >>> 0),
    place,
    verdict: targetVerdict(place, career.goal.target),
    promoted: false,
  });
}

/** What he said about the title is read out again. */
function settleVows(career: Career, { place }: CloseRun): void {
  settleVowsOfSeason(career, place === 1);
}

function closeAbroad(career: Career, { week }: CloseRun): void {
  // A country whose league follows the calendar year ends its season while Europe is still
  // playing, so the letter about Europe's end isn't sent there.
  const isEuropesEnd = !calendarYearLeague(getCareerCountry(career));
  // closeForeignSeason stands first because it does work as well as answer. With the operands
  // swapped, the foreign season would stay open in calendar-year countries.
  if (closeForeignSeason(career) && isEuropesEnd) postEuropeSeasonOver(career, week, career.season);
}

function closeLeagues(career: Career): void {
  const { world, results, season, league } = career;
  // From here on career.close exists. The lists of released and renewed players start empty, and a
  // later load reads renewed to sign those players.
  career.close = {
    ...drawSeasonOutcome(career),
    awards: leagueSeasonAwards(world, figuresInLeague(career, league), results, season, league),
    released: [],
    renewed: [],
  };
}

function noteCups({ close, cup, superCup }: Career): void {
  // If the cup has no final result, close.cup stays unset, so readers must expect it to be
  // missing.
  const final = cupFinalResult(cup);
  if (final) {
    const { winner, runnerUp, tie } = final;
    close!.cup = { winner, runnerUp, text: cupScoreText(tie) };
  }
  const superFinal = superCup?.final;
  // A super cup that was not held, or whose final has no winner yet, leaves no entry.
  if (superFinal?.winner) {
    const { home, away, winner } = superFinal;
    // The final names just its winner, so the runner-up is whichever of the two sides did not win:
    // if the away side won, it is the home side.
    close!.superCup = { winner, runnerUp: winner === home ? away : home, text: cupScoreText(superFinal) };
  }
}

/** Too early where Europe plays on when the league's year ends. */
function enterEurope(career: Career): void {
  if (finishedEurope(career)) career.close!.euro = euroEntryOrder(career);
}

function printVerdicts(career: Career, { week }: CloseRun): void {
  postSeasonEndNews(career, week);
}

/** Also of the manager's own future. */
function printLastPage(career: Career, { week }: CloseRun): void {
  postLastNews(career, week);
}

function payBonuses(career: Career, { week }: CloseRun): void {
  paySponsorBonuses(career, week);
}

function decideLoanOptions(career: Career, { week }: CloseRun): void {
  processLoanOptions(career, week);
}

/** The board first, then those who choose it. */
function reviewClub(career: Career, { week }: CloseRun): void {
  reviewClubIdentity(career, week);
  runClubElections(career, week);
}

function honourPlayers(career: Career, { week }: CloseRun): void {
  holdAwardsNight(career, week);
}

function reportCoaching(career: Career, { week }: CloseRun): void {
  sendCoachingReport(career, week);
}

function keepSeason(career: Career): void {
  // The top table is stored together with the outcome of the lower tiers, which closeLeagues has
  // already drawn.
  archiveSeason(career, getTopLeagueTable(career), career.close!.lower);
}

/** Clubs from the tiers that the career does not play have no players yet. */
function bringUpSquads(career: Career, { random }: CloseRun): void {
  const { world, season, close, contracts, status } = career;
  for (const club of close!.lower.promoted) {
    // A club that already has a squad is left as it is, so its players and contracts aren't
    // replaced.
    if (world.clubs[club]) continue;
    const squad = generateClubSquad(world, club, season, random);
    world.clubs[club] = squad;
    // These players arrive when the season is already ending, so their contracts run one year
    // longer than generated: one until 2027 becomes one until 2028.
    for (const [id, contract] of Object.entries(initialClubContracts(world, club))) {
      contracts[id] = { ...contract, until: contract.until + 1 };
    }
    // A status that already exists under the same id is kept.
    for (const { id } of squad.players) status[id] ??= newPlayerStatus();
  }
}

/**
 * Takes the run whole instead of unpacking it, because it writes promoted and verdict back for the
 * steps that follow. Unpacked copies would lose those changes.
 */
function moveOwnClub(career: Career, run: CloseRun): void {
  if (isUnemployed(career)) return;
  // Tier 1 is the highest, so a smaller number next season means promotion: from 2 to 1 counts,
  // from 1 to 2 does not.
  run.promoted = getNextSeasonTier(career, career.club) < getMyTier(career);
  // nobody asks from which place
  if (run.promoted) run.verdict = "met";
  // nor does anybody thank who went down, from whatever place
  else if (run.verdict !== "far" && isRelegated(career)) run.verdict = "missed";
  // the board has waited for the play-offs
  if (!run.promoted && isInPlayoffs(career))
    sendSeasonOverLetter(career, run.week, describeOwnPlayoff(career));
  // Comes last, so that it gets the corrected verdict and not the one based on place alone.
  settleOwnMovement(career, run.week, run.place, run.verdict);
}

function helpUnemployed(career: Career, { week, random }: CloseRun): "end" | void {
  // A manager with a club passes straight through to the steps about his own history, reputation
  // and contract.
  if (!isUnemployed(career)) return;
  offerNewJob(career, week, random);
  // Called from here because this step returns "end" instead of leaving the coach changes to their
  // own place in the list.
  changeCoaches(career, { week });
  postOffersAbroad(career, 0.4, { max: 1, keen: true });
  return "end";
}

/** Their clubs may turn to the manager. */
function changeCoaches(career: Career, { week }: Pick<CloseRun, "week">): void {
  const { relegated, lowerDown = [] } = career.close!;
  // Relegated clubs of the top league and those that went down further below are merged into one
  // set, so a club named in both counts once. lowerDown may be absent and then adds none.
  runSeasonEndCoachChanges(career, week, new Set([...relegated, ...lowerDown]));
}

/** Success is noticed beyond the border. */
function hearFromAbroad(career: Career, { place, verdict }: CloseRun): void {
  const { expired, rep } = career;
  // The first case that fits wins. A manager whose contract has expired gets the offers for that
  // even as champion, and a title outranks a target that was met. With a reputation of 60 a
  // champion may get two offers, with 59 one.
  if (expired) postOffersAbroad(career, 0.5, { max: 1 });
  else if (place === 1) postOffersAbroad(career, 0.7, { max: rep >= 60 ? 2 : 1, poach: true });
  else if (verdict === "met") postOffersAbroad(career, 0.35, { max: 1, poach: true });
}

function writeHistory(career: Career, { week, place, verdict, promoted }: CloseRun): void {
  // Compares tiers directly, the other way round from the promotion test: a larger number next
  // season means the club goes down.
  const isRelegated = getNextSeasonTier(career, career.club) > getMyTier(career);
  // Optional marks are spread in just when they hold, since spreading false adds no key. A
  // play-off is noted for a club below the top tier that took part without going up.
  recordSeasonHistory(career, week, {
    verdict,
    ...(place === 1 && { champion: true }),
    ...(isRelegated && { relegated: true }),
    ...(promoted ? { promoted } : getMyTier(career) > 1 && isInPlayoffs(career) && { playoff: true }),
  });
}

function judgeManager(career: Career, { place, verdict }: CloseRun): void {
  // Uses the verdict as moveOwnClub left it, so a promoted manager is judged as having met his
  // target.
  closeReputation(career, verdict, place === 1);
}
