/*
 * Checks the under-19 league over one full cycle of rounds, and the sharing out of a side's goals
 * among its players. Fixed seeds make each run repeat the same draws.
 */
import { expect, test } from "vitest";
import type { PositionCode } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import { newYouthLeague, playYouthLeagueWeek, sortMiniTable, youthScorers } from "./youth_league.ts";

test("all meet twice, and strong academies come first", () => {
  const clubs = ["c", "a", "e", "b", "d"];
  const league = newYouthLeague(2026, clubs);
  const random = new SeededRandom(5);
  const strength = (club: string): number => (club === "e" ? 1 : 0.2);
  // Five clubs need ten rounds to meet home and away, and with an odd number one club rests each
  // round: eight matches and two empty weeks apiece.
  const own = Array.from({ length: 10 }, (_, i) => playYouthLeagueWeek(league, i + 1, "e", strength, random));
  expect(league.table.map(({ p }) => p)).toEqual([8, 8, 8, 8, 8]);
  expect(own.filter((game) => !game)).toHaveLength(2);
  // Eight different pairings of opponent and ground, plus one entry for undefined.
  expect(new Set(own.map((game) => game && `${game.vs} ${game.home}`)).size).toBe(9);
  expect(league.last).toEqual(own.filter((game) => game).at(-1));
  expect(sortMiniTable(league.table)[0]!.club).toBe("e");
});

test("eleven play, and only outfield players score", () => {
  const squad = (role: PositionCode, count: number) =>
    Array.from({ length: count }, (_, id) => ({ id, role }));
  const lines = youthScorers(squad("ST", 16), 30, new SeededRandom(1));
  expect(lines).toHaveLength(11);
  expect(lines.reduce((sum, { goals }) => sum + goals, 0)).toBe(30);
  expect(lines.every(({ mins }) => mins >= 80 && mins <= 90)).toBe(true);
  // With keepers alone the weights add up to zero, so no goal is given out.
  expect(youthScorers(squad("GK", 11), 3, new SeededRandom(1)).every(({ goals }) => goals === 0)).toBe(true);
});
