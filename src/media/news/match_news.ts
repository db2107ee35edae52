/*
 * Turns a week's results into stories of derbies, routs, upsets and hat-tricks. A match gives at
 * most one story about its result: a derby shuts out the other two, and a rout shuts out an upset.
 * Hat-tricks are told besides that. Routs are chosen across the whole week before the loop, since
 * only a few get in, and addNewsItem may still refuse a story whose headlines are used up.
 */
import type { Career } from "../../career/career.ts";
import { standsAbove } from "../../career/pyramid/tables.ts";
import type { MatchResult } from "../../competitions/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { clearGap } from "../press/context.ts";
import { addNewsItem } from "./items.ts";
import { levelOf, matchScorers, matchTopScorers, scopeOf, topFourClubs } from "./scopes.ts";

/** What the weaker club has to lack in level for its win to be a surprise. */
const upsetGap = 1.6;
const routMargin = 4;
const mostRouts = 2;
const hatTrick = 3;

interface Decided {
  winner: ClubId;
  loser: ClubId;
  /** the winner's goals first */
  n: [number, number];
}

/** The remarkable matches of a week. */
export function postMatchNews(career: Career, round: Week, results: readonly MatchResult[]): void {
  const routs = listRouts(career, results);
  const big = topFourClubs(career.league);
  for (const result of results) {
    const { home, away, score } = result;
    const clubs = [home, away];
    const scope = scopeOf(career, clubs);
    const isOurs = scope === "mine";
    const decided = decide(result);
    if (isDerby(home, away)) {
      const who = matchScorers(result);
      addNewsItem(career, round, { k: "derby", scope, hot: isOurs ? 3 : 2, clubs, n: [...score], who });
    } else if (decided && (routs.has(result) || isUpset(career, decided))) {
      const { winner, loser, n } = decided;
      const isRout = routs.has(result);
      // Away from our own matches, only an upset of a club in big reaches 2; a rout stays at 1.
      const hot = isOurs || (!isRout && big.has(loser)) ? 2 : 1;
      const who = matchTopScorers(result, winner);
      addNewsItem(career, round, {
        k: isRout ? "rout" : "upset",
        scope,
        hot,
        clubs: [winner, loser],
        n,
        who,
      });
    }
    postHatTricks(career, round, result);
  }
}

/**
 * The gap in level is not enough: a winner that stands above the loser in the table is no
 * surprise. A defeat of the manager's club is measured by clearGap instead.
 */
const isUpset = (career: Career, { winner, loser }: Decided): boolean =>
  levelOf(loser) - levelOf(winner) >= (loser === career.club ? clearGap : upsetGap) &&
  !standsAbove(career, winner, loser);

/**
 * An away win is turned round, so 0-5 gives n as 5, 0. A draw has no winner and gives undefined.
 */
function decide({ home, away, score: [a, b] }: MatchResult): Decided | undefined {
  if (a === b) return undefined;
  return a > b ? { winner: home, loser: away, n: [a, b] } : { winner: away, loser: home, n: [b, a] };
}

const marginOf = ({ score: [a, b] }: MatchResult): number => Math.abs(a - b);

/** The manager's first, then the clearest. */
function listRouts(career: Career, results: readonly MatchResult[]): ReadonlySet<MatchResult> {
  const isOurs = ({ home, away }: MatchResult): number => Number(scopeOf(career, [home, away]) === "mine");
  const routs = results.filter(
    (result) => marginOf(result) >= routMargin && !isDerby(result.home, result.away),
  );
  // With two places, our 4-0 and a 6-0 elsewhere get in and a 5-0 elsewhere does not. One left out
  // can still be told as an upset.
  routs.sort((a, b) => isOurs(b) - isOurs(a) || marginOf(b) - marginOf(a));
  // The set is asked by object identity, so it must hold the very results that the loop goes
  // through.
  return new Set(routs.slice(0, mostRouts));
}

function postHatTricks(career: Career, round: Week, { home, away, score, goals }: MatchResult): void {
  for (const player of new Set(goals.map((goal) => goal.player))) {
    const own = goals.filter((goal) => goal.player === player);
    if (own.length < hatTrick) continue;
    const { club, name } = own[0]!;
    // The scorer's side comes first: an away player's three goals in a 3-4 give n as 3, 4, 3.
    const [opponent, ...result] = club === home ? [away, ...score] : [home, score[1], score[0]];
    const scope = scopeOf(career, [club]);
    addNewsItem(career, round, {
      k: "hattrick",
      scope,
      hot: scope === "mine" ? 2 : 1,
      clubs: [club, opponent],
      n: [own.length, ...result],
      who: [name],
    });
  }
}
