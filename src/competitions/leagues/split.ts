import type { ClubId, CountryId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { Fixture, LeagueSplit, StandingsRow } from "../records.ts";
import { multiLegRoundRobin } from "./fixtures.ts";
import { compareGoals } from "./tables.ts";

/** A league that parts into a top and a bottom group. */
export interface SplitFormat {
  /** meetings of each pair before the split */
  base: number;
  /** and within a group after it */
  extra: number;
  /** clubs in the top group: half of them */
  top: number;
  halve: boolean;
}

const splitLeagueFormats = new Map<CountryId, SplitFormat>([
  ["sco", { base: 3, extra: 1, top: 6, halve: false }],
  ["den", { base: 2, extra: 2, top: 6, halve: false }],
  ["aut", { base: 2, extra: 2, top: 6, halve: true }],
]);

export function splitLeagueFormat(country: CountryId, clubCount: number): SplitFormat | undefined {
  const format = splitLeagueFormats.get(country);
  return format && clubCount === 2 * format.top ? format : undefined;
}

export function splitFirstPhaseRounds(format: SplitFormat, clubCount: number): number {
  return format.base * (clubCount - 1);
}

export function splitRoundCount(format: SplitFormat, clubCount: number): number {
  return splitFirstPhaseRounds(format, clubCount) + format.extra * (format.top - 1);
}

export function splitFirstPhaseFixtures(
  format: SplitFormat,
  clubs: readonly ClubId[],
  rng: SeededRandom,
): Fixture[] {
  return multiLegRoundRobin(clubs, rng, format.base);
}

/** Made once, from the table after the first phase. */
export function splitPoint(format: SplitFormat, table: readonly StandingsRow[]): LeagueSplit {
  const split: LeagueSplit = { top: table.slice(0, format.top).map((row) => row.club) };
  if (format.halve) {
    split.cut = Object.fromEntries(table.map(({ club, pts }) => [club, pts - Math.floor(pts / 2)]));
  }
  return split;
}

export function splitSecondPhaseFixtures(
  format: SplitFormat,
  split: LeagueSplit,
  clubs: readonly ClubId[],
  rng: SeededRandom,
): Fixture[] {
  const bottom = clubs.filter((club) => !split.top.includes(club));
  const played = splitFirstPhaseRounds(format, clubs.length);
  return [split.top, bottom].flatMap((group) =>
    multiLegRoundRobin(group, rng, format.extra).map((fixture) => ({
      ...fixture,
      round: fixture.round + played,
    })),
  );
}

/** The bottom group's first stands below the top group's last, whatever their points. */
export function splitTable(table: readonly StandingsRow[], split?: LeagueSplit): StandingsRow[] {
  if (!split) return [...table];
  const { top, cut } = split;
  const rows = cut ? table.map((row) => ({ ...row, pts: row.pts - (cut[row.club] ?? 0) })) : table;
  return [true, false].flatMap((isTop) => {
    const group = rows.filter((row) => top.includes(row.club) === isTop);
    // sorting is stable, so clubs level in all of it keep their places
    return cut ? group.sort((a, b) => b.pts - a.pts || compareGoals(a, b)) : group;
  });
}
