/*
 * Pins the starting tables to known values, so a slip in the data or in the sorting shows up here,
 * and checks how ratings round to stars.
 */
import { expect, test } from "vitest";
import { associationTable, starsFromRating } from "./coefficients.ts";
import { newRankings } from "./start_tables.ts";

test("a career begins with the rankings of its day", () => {
  const rankings = newRankings(2026);
  const table = associationTable(rankings).map(({ id, total, rank, prev }) => [id, total, rank, prev]);
  expect(table).toHaveLength(55);
  // Index 6 is rank 7. Totals are rounded to thousandths, which lets exact equality hold for sums
  // of fractions.
  expect(table[6]).toEqual(["bel", 55.65, 7, 8]);
  expect(table[8]).toEqual(["tur", 45.175, 9, 9]);
  // as many points: the rank a season ago decides
  expect(table.slice(36, 38)).toEqual([
    ["fin", 10.25, 37, 35],
    ["lva", 10.25, 38, 39],
  ]);
  expect(table[54]).toEqual(["smr", 2.665, 55, 55]);
  expect(Object.keys(rankings.clubs)).toHaveLength(240);
  // The running season comes last and starts at 0.
  expect(rankings.clubs["galatasaray"]).toEqual([10.7, 10.7, 10.7, 10.7, 0]);
  expect(rankings.clubsPrev["eng.arsenal"]).toBe(7);
  expect(Object.keys(rankings.nations)).toHaveLength(211);
  expect(rankings.nations["POR"]).toEqual({ pts: 1807.69, elo: 2055, prev: 7 });
});

test("stars go by halves", () => {
  // 94 / 10 rounds to 9, hence 4.5, while 9.5 rounds up to 10, hence 5. A rating of 0 is lifted to
  // the minimum of 0.5.
  expect([0, 45, 94, 95, 100].map(starsFromRating)).toEqual([0.5, 2.5, 4.5, 5, 5]);
});
