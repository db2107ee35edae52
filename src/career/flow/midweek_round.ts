/*
 * Plays one midweek round of the manager's league and works through what follows from it. The
 * other games and his own are joined for the table, the injuries and the news, while deeds,
 * bonuses, promised roles and talks look at his own match only. One seeded generator serves his
 * match and then the aftermath, so the order of those two calls affects the outcome.
 */
import { updateBoardAfterRound } from "../../club/board/confidence.ts";
import {
  makeInjuryModifiers,
  makeRecoveryRateFn,
  recordWeeklyDeeds,
} from "../../club/manager/weekly_care.ts";
import { recordTalkAppearances } from "../../media/dressing_room/people_week.ts";
import { generateMidweekNews } from "../../media/news/news_week.ts";
import { answerForResult } from "../../media/press/vows.ts";
import type { PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { settleDealBonuses } from "../../transfers/bonuses.ts";
import { listAvailable, settlePromisedRoles } from "../../transfers/promised_roles.ts";
import { type Career, getSeasonSeed, isUnemployed } from "../career.ts";
import { postTicketIncome } from "../money/matchday_income.ts";
import { simulateTierRound, statusesOfTier } from "../pyramid/other_results.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import { getMyLeagueGroup } from "../pyramid/tiers.ts";
import { postInjuryAndBanReport } from "../squad/absence_letters.ts";
import { applyLeagueMatchAftermath } from "../squad/aftermath.ts";
import { updateFamiliarityAfterMatch } from "../squad/familiarity.ts";
import { getPlayerFitnessInfo } from "../squad/injuries.ts";
import { mapPlayerOutcomes } from "../squad/match_lines.ts";
import { currentWeekKey } from "../week_keys.ts";
import { playWaitingCups } from "./cup_games.ts";
import { boardsMatch, countGate, type OwnMatch, ownFortune, playOwnMatch } from "./own_match.ts";
import { sendDerbyWeekMail, sendTableNews } from "./week_letters.ts";

/**
 * The first of two rounds that a lower league plays in one week: only the manager's league plays, and of the week's life
 * only what hangs on a match.
 */
export function playMidweekRound(career: Career, own: OwnMatch, squad: ReadonlySet<PlayerId>): void {
  // Two counters are in use: round is the number of the fixture, week that of the career. Games go
  // by the first, money and most letters by the second.
  const { round } = own.fixture;
  const { round: week } = career;
  const group = getMyLeagueGroup(career);
  // The same season, round and group give the same draws again. A season seed of 1, round 3 and
  // salt 0 make 31 + 503 * 977 = 491462, and the shift below keeps larger values within 32
  // unsigned bits.
  const seed = getSeasonSeed(career) * 31 + (500 + round) * 977 + group.salt;
  const random = new SeededRandom(seed >>> 0);
  // Taken before the match, because the aftermath can change who is available, and promised roles
  // are judged by who was available for this game.
  const available = listAvailable(career);

  const others = simulateTierRound(career, group, round);
  const played = playOwnMatch(career, own, random);
  const results = [played.result, ...others.results];
  const lines = [...played.lines, ...others.lines];
  // The results must be in the group before the league position is read for the table news.
  group.results.push(...results);
  const absences = applyLeagueMatchAftermath(
    statusesOfTier(career, group),
    lines,
    mapPlayerOutcomes(career, results, lines),
    (id) => getPlayerFitnessInfo(career, id),
    random,
    makeRecoveryRateFn(career, squad),
    makeInjuryModifiers(career, squad),
  );
  recordWeeklyDeeds(career, played.lines, false);
  updateFamiliarityAfterMatch(career, played.lines);
  // The aftermath covers the whole group, so its absences are cut down to the squad here; the news
  // further down gets them all.
  postInjuryAndBanReport(
    career,
    week,
    absences.filter(({ id }) => squad.has(id)),
  );
  settleDealBonuses(career, week, played.lines);
  settlePromisedRoles(career, week, played.lines, available, false);
  recordTalkAppearances(career, played.lines, available);
  answerForResult(career, own.opponent, ownFortune(own, played));
  const crowd = countGate(career, own, week === 1, 500 + round);
  // Only an undefined crowd skips the income; a crowd of 0 is still posted.
  if (crowd !== undefined) postTicketIncome(career.fin, career.club, week, crowd);
  // the board's own week is still to come
  updateBoardAfterRound(career, Math.max(0, week - 1), boardsMatch(own, played), false);
  playWaitingCups(career);
  // Asked after the board's update, so the letters go by whether he still has a post at this
  // point.
  if (!isUnemployed(career)) {
    sendTableNews(career, week, round, own.place, getLeaguePosition(career));
    sendDerbyWeekMail(career, week);
  }
  generateMidweekNews(career, { week, results, absences });
  // Comes last so that promises made in the steps above are marked as well.
  datePromises(career);
}

/** What he has promised by now bears the number of this game, not of the week's second. */
function datePromises(career: Career): void {
  const { people, press } = career;
  const now = currentWeekKey(career);
  // Either list may be missing and then counts as empty. Only promises that carry the current
  // week's key are marked; those of earlier weeks stay as they are.
  for (const promise of [...(people?.words ?? []), ...(press?.vows ?? [])])
    if (promise.at === now) promise.midweek = true;
}
