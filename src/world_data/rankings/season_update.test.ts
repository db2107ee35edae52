/*
 * Checks the start rankings and the yearly step of the European coefficients from three sides: the
 * club table with its country floor, a season whose points are handed in, and forty seasons drawn
 * at random. The last two change their rankings in place, so they begin from a fresh set, and
 * SeededRandom makes the draws repeat from run to run.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import { associationTable, clubCoefficientLookup, clubCoefficientTable } from "./coefficients.ts";
import { advanceCoefficients } from "./season_update.ts";
import { newRankings } from "./start_tables.ts";

const unknownLevel = () => undefined;

test("a club stands at least for a fifth of its country's points", () => {
  const rankings = newRankings(2026);
  const table = clubCoefficientTable(rankings);
  expect(table.slice(0, 3).map(({ id, coef, prev }) => [id, coef, prev])).toEqual([
    ["ger.bayern-munich", 121.5, 1],
    ["eng.arsenal", 119, 7],
    ["esp.real-madrid", 114.5, 2],
  ]);
  expect(table.filter(({ own, floor }) => own < floor)).toHaveLength(47);
  // Four seasons at 2.2 make 8.8 of its own. The country's 11.8 + 12 + 10.3 + 11.075 is 45.175,
  // and a fifth of that is 9.035, so the floor wins.
  expect(table[113]).toMatchObject({ id: "trabzonspor", own: 8.8, floor: 9.035, rank: 114, prev: 115 });
  const coefficientOf = clubCoefficientLookup(rankings);
  expect(["eng.arsenal", "trabzonspor", "goztepe", "bra.santos"].map(coefficientOf)).toEqual([
    119, 9.035, 9.035, 0,
  ]);
});

test("a season that was played is booked as it was, whatever the seed", () => {
  const played = {
    pts: { galatasaray: 12.5, "eng.arsenal": 30, "eng.leeds": 2 },
    clubs: ["galatasaray", "fenerbahce", "eng.arsenal", "eng.leeds"],
  };
  const [rankings, again] = [1, 2].map((seed) => {
    const made = newRankings(2026);
    advanceCoefficients(made, new SeededRandom(seed), unknownLevel, {}, played);
    return made;
  });
  expect(again).toEqual(rankings);
  const { assoc, clubs, assocPrev, clubsPrev, season } = rankings!;
  expect(season).toBe(2027);
  // The mean of 12.5 and 0 is 6.25, since a club that took part without points still counts. The
  // window then drops its oldest value, 11.8, and gets a 0 for the new season.
  expect(assoc["tur"]).toEqual([12, 10.3, 11.075, 6.25, 0]);
  expect(assoc["smr"]).toEqual([0.333, 0.666, 0.833, 0, 0]);
  expect(clubs["eng.leeds"]).toEqual([0, 0, 0, 2, 0]);
  expect(clubs["fenerbahce"]!.at(3)).toBe(0);
  // the arrows compare with the five seasons that have just ended
  expect(assocPrev["eng"]).toBe(1);
  expect(clubsPrev["eng.leeds"]).toBeGreaterThan(50);
});

test("drawn seasons keep the ranking plausible for forty years", () => {
  const rankings = newRankings(2026);
  const random = new SeededRandom(5);
  // The empty list keeps clubs of rus out, yet the country still draws points of its own and stays
  // in the table.
  for (let year = 0; year < 40; year++) advanceCoefficients(rankings, random, unknownLevel, { rus: [] });
  const table = associationTable(rankings);
  expect(table).toHaveLength(55);
  expect(table.slice(0, 8).map(({ id }) => id)).toEqual(expect.arrayContaining(["eng", "esp", "ita", "ger"]));
  expect(table[0]!.total).toBeGreaterThan(60);
  expect(table[0]!.total).toBeLessThan(160);
  expect(Object.values(rankings.clubs).every((window) => window.some((points) => points > 0))).toBe(true);
  expect(Object.keys(rankings.clubs).some((club) => club.startsWith("rus."))).toBe(false);
});
