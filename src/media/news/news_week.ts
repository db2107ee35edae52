/*
 * Composes the news of a played round by handing the career to one posting function after another.
 * The weekly paper covers the top league and the manager's own, with rumours and unrest drawn from
 * a seeded generator; the midweek one covers the manager's league alone and draws nothing. Both
 * pass their results through postLeagueNews, which reports the matches before the tables. Nothing
 * is returned: the career is the shared state, and pruning comes last so that it sees the week's
 * additions.
 */
import type { Career } from "../../career/career.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { getMyLeagueGroup, getMyLeagueRounds, topTier } from "../../career/pyramid/tiers.ts";
import type { Absence } from "../../career/squad/aftermath.ts";
import type { HotSeat } from "../../club/manager/coach_changes.ts";
import type { MatchResult } from "../../competitions/records.ts";
import type { Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { careerWindowAtRound } from "../../transfers/windows.ts";
import { postAbroadNews, postForeignChampions } from "./abroad_news.ts";
import { postCoachNews, postHotSeatNews, postOwnExit } from "./coach_news.ts";
import { postCupFinals } from "./cup_news.ts";
import { postEuropeanNews } from "./europe_news.ts";
import { pruneNews } from "./items.ts";
import { postMatchNews } from "./match_news.ts";
import { postInjuryNews } from "./player_news.ts";
import { postChampions } from "./season_news.ts";
import { postTableNews } from "./table_news.ts";
import { postTransferNews, postTransferRumours } from "./transfer_news.ts";
import { postUnrestNews } from "./unrest_news.ts";

/** What happened between two papers. */
export interface WeekDigestInput {
  /** the one just played */
  week: Week;
  /** of all leagues */
  results: readonly MatchResult[];
  absences: readonly Absence[];
  hotSeats: readonly HotSeat[];
}

/** The paper of a week. Only rumours and gossip draw, always from the same generator. */
export function generateWeeklyNews(career: Career, input: WeekDigestInput): void {
  const { week, results, absences, hotSeats } = input;
  const { season, seed, coachNews = [] } = career;
  // Seed, season and week fix the draws, so the same week of the same career yields the same
  // numbers. Rumours draw before unrest, hence an extra draw there shifts what unrest gets. week +
  // 1 keeps week 0 from multiplying to nothing.
  const random = new SeededRandom(
    (Math.imul(seed ^ 0x6a09e667, 0x9e3779b1) ^ Math.imul(season, 7919) ^ Math.imul(week + 1, 104729)) >>> 0,
  );
  const own = getMyLeagueGroup(career);
  postOwnExit(career, week);
  // In the first tier both leagues are the same one, which would otherwise be reported twice.
  postLeagueNews(career, week, results, own.tier === 1 ? [own] : [topTier(career), own]);
  postTransferNews(career, week);
  // the paper after a window's last week comes too late for them
  if ((careerWindowAtRound(career, week)?.left ?? 0) > 1) postTransferRumours(career, week, random);
  // In week 5 this lets rounds 4 and 5 through, so an entry can reach postCoachNews in two
  // successive weeks. Round 0 belongs to the summer news.
  const isFresh = (entry: { season: number; round: Week }): boolean =>
    entry.season === season && entry.round > 0 && entry.round >= week - 1;
  postCoachNews(career, week, coachNews.filter(isFresh));
  // From the last round on the title takes the place of the hot seats; postChampions skips a
  // league whose champion is already in the season's news.
  if (week < getLeagueRounds(career)) postHotSeatNews(career, week, hotSeats);
  else postChampions(career, week);
  postInjuryNews(career, week, absences);
  postUnrestNews(career, week, random, own, results);
  postEuropeanNews(career, week);
  postCupFinals(career, week);
  postAbroadNews(career, week);
  postForeignChampions(career, week);
  pruneNews(career);
}

/** Of a round that only the manager's league plays. */
export function generateMidweekNews(career: Career, input: Omit<WeekDigestInput, "hotSeats">): void {
  const { week, results, absences } = input;
  postLeagueNews(career, week, results, [getMyLeagueGroup(career)]);
  postTransferNews(career, week);
  postInjuryNews(career, week, absences);
  postEuropeanNews(career, week);
  pruneNews(career);
}

function postLeagueNews(
  career: Career,
  week: Week,
  results: readonly MatchResult[],
  leagues: readonly LeagueTier[],
): void {
  const own = getMyLeagueGroup(career).id;
  // A match belongs to the league of its home club. The lists keep the order of leagues, because
  // the table step below looks them up by index.
  const games = leagues.map(({ clubs }) => {
    const members = new Set(clubs);
    return results.filter(({ home }) => members.has(home));
  });
  for (const played of games) postMatchNews(career, week, played);
  leagues.forEach((league, i) => {
    const isOwn = league.id === own;
    // The manager's league may have a different number of rounds from the others.
    const rounds = isOwn ? getMyLeagueRounds(career) : getLeagueRounds(career);
    postTableNews(career, week, league, { results: games[i]!, rounds, isOwn });
  });
}
