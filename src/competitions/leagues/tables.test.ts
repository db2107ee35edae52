/*
 * Covers a league from its fixture list to its final table: round robins, ranking of clubs level
 * on points, the split into two groups and the list of scorers. Fixtures are checked by grouping
 * them by round and by pair, which holds for any draw and not just for one seed. The split tests
 * go in the order of a season: a first table fixes the groups, then the second phase and its table
 * follow from them.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import type { GoalEntry, Score } from "../records.ts";
import { doubleRoundRobin, leagueRoundCount, multiLegRoundRobin } from "./fixtures.ts";
import {
  splitFirstPhaseFixtures,
  splitLeagueFormat,
  splitPoint,
  splitRoundCount,
  splitSecondPhaseFixtures,
  splitTable,
} from "./split.ts";
import { newTableRow, rankLeagueTable } from "./tables.ts";
import { topScorers } from "./top_scorers.ts";

/**
 * Groups keep the order in which their keys first appear, and items keep theirs.
 */
function groupBy<T>(list: readonly T[], keyOf: (item: T) => string | number): Map<string | number, T[]> {
  const groups = new Map<string | number, T[]>();
  for (const item of list) groups.set(keyOf(item), [...(groups.get(keyOf(item)) ?? []), item]);
  return groups;
}

/**
 * Numbers start at 10 so that ids have two digits and sort as text in the same order as by number.
 */
const clubsOf = (count: number): string[] => Array.from({ length: count }, (_, i) => `c${i + 10}`);

test.each([
  [4, 2],
  [5, 2],
  [12, 3],
  [10, 4],
])(
  "%i clubs that meet %i times: everybody once a round, every pair as often, no round missing",
  (count, legs) => {
    const clubs = clubsOf(count);
    const fixtures = multiLegRoundRobin(clubs, new SeededRandom(7), legs);
    const rounds = groupBy(fixtures, (fixture) => fixture.round);
    // With an odd number of clubs one rests in each round, so 5 clubs need 5 rounds a leg and 4
    // clubs only 3.
    expect(rounds.size).toBe(legs * (count % 2 ? count : count - 1));
    for (const games of rounds.values()) {
      // Distinct clubs are counted, so each round has at least this half as many games. The pair
      // checks below fix the total number of games, which leaves no room for a club to play twice
      // in a round.
      expect(new Set(games.flatMap(({ home, away }) => [home, away])).size).toBe(2 * Math.floor(count / 2));
    }
    // Sorting the two ids gives both venues of a pair the same key.
    const pairs = groupBy(fixtures, ({ home, away }) => [home, away].sort().join());
    expect(pairs.size).toBe((count * (count - 1)) / 2);
    for (const games of pairs.values()) {
      expect(games.length).toBe(legs);
      const atFirst = games.filter(({ home }) => home === games[0]!.home).length;
      // Home games are shared evenly: with 4 legs each club hosts 2, with 3 legs one hosts 2 and
      // the other 1, a difference of 1.
      expect(Math.abs(2 * atFirst - legs)).toBe(legs % 2);
    }
  },
);

test("a league's rounds follow from its size, and an odd list cannot be drawn", () => {
  // The number of meetings depends on the size: 10 clubs meet four times (4 * 9 = 36), 12 three
  // times (33), 18 twice (34).
  expect([10, 12, 13, 14, 18, 20].map(leagueRoundCount)).toEqual([36, 33, 39, 26, 34, 38]);
  expect(() => doubleRoundRobin(["a", "b", "c"], new SeededRandom(1))).toThrow("takım sayısı çift olmalı");
});

const game = (home: string, away: string, ...score: Score) => ({ home, away, score });

// In the first case a and b both have 7 points. Their own matches give a 4 points to 1, which
// beats b's goal difference of 5 to 1. In the fourth, a is ahead 9 to 3 in their own matches, but
// four meetings are not the two required, so goals decide for b.
test.each([
  [
    "own matches before goal difference",
    [
      game("a", "b", 1, 0),
      game("b", "a", 0, 0),
      game("b", "c", 5, 0),
      game("c", "b", 0, 1),
      game("a", "c", 1, 0),
      game("c", "a", 1, 0),
    ],
    "abc",
  ],
  [
    "level in their own matches: goal difference",
    [game("a", "b", 1, 0), game("b", "a", 1, 0), game("b", "c", 3, 0), game("a", "c", 1, 0)],
    "bac",
  ],
  ["one own match is missing: goal difference", [game("a", "b", 1, 0), game("b", "c", 3, 0)], "bac"],
  [
    "four own matches: goal difference",
    [
      game("a", "b", 1, 0),
      game("a", "b", 1, 0),
      game("b", "a", 2, 0),
      game("b", "a", 0, 1),
      game("b", "c", 9, 0),
      game("b", "c", 1, 0),
    ],
    "bac",
  ],
  ["nothing played, strangers left out", [game("a", "x", 0, 9)], "abc"],
])("clubs level on points: %s", (_, results, order) => {
  // The clubs go in backwards, so the expected order cannot come from the input.
  expect(
    rankLeagueTable(["c", "b", "a"], results)
      .map((row) => row.club)
      .join(""),
  ).toBe(order);
});

test("after the split each group keeps to itself, and Austria halves the points", () => {
  const clubs = clubsOf(12);
  // Points fall as goals rise, so the order turns round wherever halving makes two clubs level.
  const table = clubs.map((club, i) => ({ ...newTableRow(club), pts: 41 - i, gf: i }));
  const austria = splitLeagueFormat("aut", 12)!;
  const split = splitPoint(austria, table);
  expect(splitTable(table, split).slice(0, 3)).toMatchObject([
    // 41 and 40 points are both 20 now, and goals decide
    { club: "c11", pts: 20 },
    { club: "c10", pts: 20 },
    { club: "c13", pts: 19 },
  ]);

  const scotland = splitLeagueFormat("sco", 12)!;
  const fixed = splitPoint(scotland, table);
  // The bottom six now lead the table, yet the groups were fixed earlier and the old top six must
  // still come first.
  const later = [...table.slice(6), ...table.slice(0, 6)];
  expect(splitTable(later, fixed).map((row) => row.club)).toEqual(clubs);
  expect(splitLeagueFormat("sco", 10)).toBeUndefined();

  for (const [format, rounds] of [
    [austria, 32],
    [scotland, 38],
  ] as const) {
    const rng = new SeededRandom(3);
    const first = splitFirstPhaseFixtures(format, clubs, rng);
    const second = splitSecondPhaseFixtures(format, fixed, clubs, rng);
    expect(splitRoundCount(format, 12)).toBe(rounds);
    // Distinct numbers reach the full count only if the second phase goes on numbering where the
    // first stopped.
    expect(new Set([...first, ...second].map((fixture) => fixture.round)).size).toBe(rounds);
    expect(second.every(({ home, away }) => fixed.top.includes(home) === fixed.top.includes(away))).toBe(
      true,
    );
  }
});

test("scorers with the same number of goals stand in the order of the Turkish alphabet", () => {
  const goal = (name: string): GoalEntry => ({ club: "a", player: name, name, min: 1 });
  const names = ["Zeki", "Dede", "Çınar", "İnan", "Işık", "Cem", "Ömer", "Özil", "Pérez", "Perez A"];
  // Zeki scores twice and leads in spite of his Z. The limit of 9 drops the last of the ten names,
  // Perez A.
  const results = [{ goals: [...names, "Zeki"].map(goal) }];
  expect(topScorers(results, 9).map((row) => row.name)).toEqual([
    ...["Zeki", "Cem", "Çınar", "Dede", "Işık", "İnan", "Ömer", "Özil", "Pérez"],
  ]);
});
