/*
 * Checks the national ranking at three scales: a single result, one window of matches, and forty
 * years with tournaments. The long run uses fixed seeds and wide bounds, so it tests that the
 * system stays balanced and not that exact values come out.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import {
  applyNationResult,
  confederationOf,
  nationRankingTable,
  updateNationRankings,
} from "./national_teams.ts";
import { nationalTeamRankings, newRankings } from "./start_tables.ts";
import { simulateTournament, tournamentsOfYear } from "./tournaments.ts";

test("a result moves points and Elo towards who did better than expected", () => {
  const rankings = newRankings(2026);
  const { ESP, SMR, FRA } = rankings.nations;
  const before = structuredClone({ ESP, SMR });
  // With so large a lead ESP expects about 0.993 of the points, so a win brings only 25 × 0.007,
  // or about 0.17.
  applyNationResult(rankings, "ESP", "SMR", 1, 25, 40);
  expect(ESP!.pts - before.ESP!.pts).toBeCloseTo(0.17, 2);
  // Elo is kept in whole numbers, and a gain below a half rounds away to nothing.
  expect([ESP!.elo, SMR!.elo]).toEqual([before.ESP!.elo, before.SMR!.elo]);
  applyNationResult(rankings, "SMR", "ESP", 1, 25, 40);
  // The outsider expected almost nothing, so the gain rounds to the full factor of 40.
  expect(SMR!.elo).toBe(before.SMR!.elo + 40);
  // Level on both scales, each side expects exactly 0.5, so a draw must move nothing.
  Object.assign(FRA!, { pts: ESP!.pts, elo: ESP!.elo });
  const equal = structuredClone(FRA);
  applyNationResult(rankings, "FRA", "ESP", 0.5, 25, 40);
  expect(FRA).toEqual(equal);
  // A code that is not in the rankings makes the call return before either side is touched.
  applyNationResult(rankings, "FRA", "XXX", 1, 25, 40);
  expect(FRA).toEqual(equal);
});

test("in a window every team plays at most once a day, within its confederation", () => {
  const rankings = newRankings(2026);
  // Taken before the update, which stores these ranks as prev before its first match.
  const ranks = new Map(nationRankingTable(rankings).map(({ code, rank }) => [code, rank]));
  const results = updateNationRankings(rankings, new SeededRandom(3), false, 4);
  const games = new Map<string, number>();
  for (const [home, away] of results) {
    expect(confederationOf(home)).toBe(confederationOf(away));
    for (const code of [home, away]) games.set(code, (games.get(code) ?? 0) + 1);
  }
  // two of six confederations have an odd number of members
  expect(results).toHaveLength(4 * ((211 - 3) / 2));
  // Each of the four rounds pairs a team at most once, so four is the ceiling, and some team must
  // reach it.
  expect(Math.max(...games.values())).toBe(4);
  // Counted once a call, however many rounds it plays.
  expect(rankings.windows).toBe(1);
  expect(rankings.nations["TUR"]!.prev).toBe(ranks.get("TUR"));
});

test("after forty years the giants are still giants, and others have won too", () => {
  // Shared by all three seeds, so the last check counts different winners over 120 simulated
  // years.
  const champions = new Set<string>();
  for (const seed of [1, 2, 3]) {
    const rankings = newRankings(2026);
    const random = new SeededRandom(seed);
    for (let year = 2027; year <= 2066; year++) {
      for (const rounds of [4, 2, 2]) updateNationRankings(rankings, random, false, rounds);
      // The summer call pulls each team 15 % back towards its start: one that is 100 Elo above it
      // loses 15 before the matches.
      updateNationRankings(rankings, random, true);
      for (const id of tournamentsOfYear(year)) {
        const { champ } = simulateTournament(rankings, id, year, new Map(), random);
        if (id === "wc") champions.add(champ);
      }
    }
    const table = nationRankingTable(rankings);
    const best = Math.max(...table.map(({ elo }) => elo));
    // Too low a best would mean the pull flattens everyone, too high a one that the strong run
    // away.
    expect(best).toBeGreaterThan(2100);
    expect(best).toBeLessThan(2550);
    const giants = nationalTeamRankings.slice(0, 8).map(({ code }) => code);
    for (const { code, rank } of table) if (giants.includes(code)) expect(rank).toBeLessThan(45);
  }
  expect(champions.size).toBeGreaterThan(4);
});
