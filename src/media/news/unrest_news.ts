/*
 * Looks for trouble after a week of the manager's league: angry fans elsewhere, the mood of his
 * own board, and unhappy players, who are handed on to other functions. postUnrestNews computes
 * the table once and passes on its order of clubs, whose index serves as the place. Earlier news
 * is consulted before posting, so that one crisis isn't told week after week.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { computeGroupTable, getLeaguePosition } from "../../career/pyramid/tables.ts";
import type { MatchResult } from "../../competitions/records.ts";
import type { Week } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { addNewsItem, hasRecentNews } from "./items.ts";
import { postUnhappyPlayer, postWantaway } from "./player_news.ts";
import { isAmongEuropesLastFour, topFourClubs } from "./scopes.ts";
import { resultStreaks } from "./table_news.ts";

const leastGames = 5;
const weeksBetween = 6;

/** What goes wrong in the manager's league, and what his own board thinks. */
export function postUnrestNews(
  career: Career,
  round: Week,
  random: SeededRandom,
  league: LeagueTier,
  week: readonly MatchResult[],
): void {
  const table = computeGroupTable(league);
  const played = Math.max(0, ...table.map(({ p }) => p));
  if (played < leastGames) return;
  const clubs = table.map(({ club }) => club);
  postAngryFans(career, round, league, week, clubs, played);
  if (!isUnemployed(career)) postBoardMood(career, round, league);
  postUnhappyPlayer(career, round, random, played);
  // Waits until about half of a double round is played. The lower half is rounded down: of 19
  // clubs the last nine.
  if (played >= clubs.length) postWantaway(career, round, random, clubs.slice(Math.ceil(clubs.length / 2)));
}

/** After a game that they have seen. */
function postAngryFans(
  career: Career,
  round: Week,
  { results }: LeagueTier,
  week: readonly MatchResult[],
  clubs: readonly string[],
  played: number,
): void {
  const big = topFourClubs(clubs);
  const active = new Set(week.flatMap(({ home, away }) => [home, away]));
  const atHome = new Set(week.map(({ home }) => home));
  clubs.forEach((club, i) => {
    if (club === career.club || !active.has(club)) return;
    // A slump story already tells of the same bad run, so it has to be posted before this check to
    // be noticed.
    const isTold = hasRecentNews(career, "slump", club, round, 1);
    if (isTold || hasRecentNews(career, "unrest", club, round, weeksBetween)) return;
    const { losses, winless, unbeaten } = resultStreaks(results, club);
    // whoever has only drawn is not in a crisis
    const isFallen = big.has(club) && i >= 6 && played >= 10 && winless >= 3 && unbeaten < winless;
    // Of 18 clubs this means index 11 and beyond, place 12 or lower, and only after a home game.
    const isLow = atHome.has(club) && i >= Math.floor(0.66 * clubs.length) && losses >= 3;
    if ((!isFallen && !isLow) || isAmongEuropesLastFour(career, club)) return;
    addNewsItem(career, round, {
      k: "unrest",
      scope: "league",
      hot: isFallen ? 2 : 1,
      clubs: [club],
      n: [i + 1, isFallen ? winless : losses],
      w: isFallen ? "fallen" : "low",
    });
  });
}

const impatient = 35;
const delighted = 88;
/** Whoever is told that the next games decide has some. */
const gamesOfGrace = 3;

function postBoardMood(career: Career, round: Week, { results }: LeagueTier): void {
  const { club, board, manager, goal } = career;
  const { wins, unbeaten } = resultStreaks(results, club);
  // whoever is winning again is not on a way that the board dislikes
  const isLow =
    board.conf < impatient && wins === 0 && unbeaten < 3 && round <= getLeagueRounds(career) - gamesOfGrace;
  // Places grow downwards: 8th with a target of 5th is three behind, and even a delighted board
  // then says nothing.
  const isBehind = getLeaguePosition(career) - goal.target >= 3;
  const isHigh = board.conf >= delighted && wins >= 4 && !isBehind;
  // A warning can return sooner than praise, as it looks back over 5 rounds and praise over 8.
  if ((!isLow && !isHigh) || hasRecentNews(career, "board", club, round, isLow ? 5 : 8)) return;
  addNewsItem(career, round, {
    k: "board",
    scope: "mine",
    hot: isLow ? 2 : 1,
    clubs: [club],
    n: [Math.round(board.conf)],
    w: isLow ? "low" : "high",
    who: [manager],
  });
}
