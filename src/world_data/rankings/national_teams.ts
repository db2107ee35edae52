import { clamp } from "../../model/clamp.ts";
import { pow } from "../../model/exact_math.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { NationRating, Rankings } from "../records.ts";
import { nationalTeamRankings } from "./start_tables.ts";

export interface NationRankingRow extends NationRating {
  /** three capitals */
  code: string;
  conf: string;
  /** from 1 */
  rank: number;
}

/** A match of national teams; the score is the home side's: 1, 0.5 or 0. */
export type NationResult = readonly [home: string, away: string, score: number];

const start = new Map(nationalTeamRankings.map((row) => [row.code, row]));

export const confederationOf = (code: string): string => start.get(code)?.conf ?? "?";

/** The world ranking. */
export function nationRankingTable({ nations }: Pick<Rankings, "nations">): NationRankingRow[] {
  return Object.entries(nations)
    .map(([code, rating]) => ({ code, conf: confederationOf(code), ...rating }))
    .sort((a, b) => b.pts - a.pts || (a.code < b.code ? -1 : 1))
    .map((row, i) => ({ ...row, rank: i + 1 }));
}

export const nationRank = (rankings: Pick<Rankings, "nations">, code: string): number | undefined =>
  nationRankingTable(rankings).find((row) => row.code === code)?.rank;

/** The share of the points that a side may expect with such a lead; `scale` is the lead that makes it ten to one. */
export const expectedShare = (lead: number, scale: number): number => 1 / (pow(10, -lead / scale) + 1);

const homeAdvantage = 60;

/** Books a result from the first side's view. The factors say what it counts. */
export function applyNationResult(
  { nations }: Pick<Rankings, "nations">,
  first: string,
  second: string,
  score: number,
  pointsFactor: number,
  eloFactor: number,
  homeBonus = 0,
): void {
  const a = nations[first];
  const b = nations[second];
  if (!a || !b) return;
  const points = pointsFactor * (score - expectedShare(a.pts - b.pts, 600));
  const elo = eloFactor * (score - expectedShare(a.elo + homeBonus - b.elo, 400));
  a.pts = toHundredths(a.pts + points);
  b.pts = toHundredths(b.pts - points);
  a.elo = Math.round(a.elo + elo);
  b.elo = Math.round(b.elo - elo);
}

const toHundredths = (points: number): number => Math.round(points * 100) / 100;

/**
 * Some days of matches within each confederation; in the summer they count less, and every team comes back a little to
 * what it was when the career began.
 */
export function updateNationRankings(
  rankings: Rankings,
  random: SeededRandom,
  isOffSeason = false,
  rounds = 2,
): NationResult[] {
  for (const { code, rank } of nationRankingTable(rankings)) rankings.nations[code]!.prev = rank;
  if (isOffSeason) returnToStart(rankings);
  const [pointsFactor, eloFactor] = isOffSeason ? [10, 20] : [25, 40];
  const confederations = groupInOrder(Object.keys(rankings.nations), confederationOf);
  const results: NationResult[] = [];
  for (let round = 0; round < rounds; round++) {
    for (const members of confederations.values()) {
      for (const [a, b] of pairOff(rankings, members, random)) {
        const result = playNationMatch(rankings, a, b, random);
        applyNationResult(rankings, ...result, pointsFactor, eloFactor, homeAdvantage);
        results.push(result);
      }
    }
  }
  rankings.windows++;
  return results;
}

/** The groups in the order of their first members. */
export function groupInOrder<T>(list: Iterable<T>, keyOf: (item: T) => string): Map<string, T[]> {
  const groups = new Map<string, T[]>();
  for (const item of list) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

/** Results alone would let the strong run away for ever: no player stands behind them. */
const yearlyReturn = 0.15;

function returnToStart({ nations }: Rankings): void {
  for (const [code, rating] of Object.entries(nations)) {
    const first = start.get(code);
    if (!first) continue;
    rating.pts = toHundredths(rating.pts + yearlyReturn * (first.pts - rating.pts));
    rating.elo = Math.round(rating.elo + yearlyReturn * (first.elo - rating.elo));
  }
}

/** Teams of about the same rank meet; of an odd number one has no match. */
function pairOff(
  { nations }: Rankings,
  members: readonly string[],
  random: SeededRandom,
): [a: string, b: string][] {
  const order = members
    .map((code) => ({ code, key: nations[code]!.pts + 60 * random.gauss() }))
    .sort((a, b) => b.key - a.key);
  return Array.from({ length: order.length >> 1 }, (_, i) => [order[2 * i]!.code, order[2 * i + 1]!.code]);
}

function playNationMatch({ nations }: Rankings, a: string, b: string, random: SeededRandom): NationResult {
  const [home, away] = random.next() < 0.5 ? [a, b] : [b, a];
  const win = expectedShare(nations[home]!.elo + homeAdvantage - nations[away]!.elo, 400);
  const draw = clamp(0.28 - 0.3 * Math.abs(win - 0.5), 0.12, 0.28);
  const x = random.next();
  return [home, away, x < win - draw / 2 ? 1 : x < win + draw / 2 ? 0.5 : 0];
}
