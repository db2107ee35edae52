/*
 * Plays whole continental cups with invented clubs and checks their shape, order and outcome. The
 * tests cover a full run to the champion, the pause for the manager's game, the order of
 * two-legged ties, and the migration and rejection of stored cups. The fixed season and the 77
 * passed to each call make runs repeatable, so two cups built alike can be compared.
 */
import { expect, test } from "vitest";
import type { ContinentalCup, ContinentalCupId } from "../records.ts";
import { isValidContiCup, migrateContinentalCup } from "./continental_checks.ts";
import {
  continentalFixtureOf,
  continentalFixtures,
  continentalProgress,
  continentalStepFraction,
  contiStepCount,
  playContinentalStep,
  playContiUntil,
} from "./continental_cup.ts";
import { continentalEntrants, createContinentalCup } from "./continental_draws.ts";
import { continentalGroupTable } from "./continental_tables.ts";

const strength = (club: string): number => 14 - Number(club.slice(5));

/**
 * Offers five clubs from each country, enough for the largest quota of four. The quotas add up to
 * 16 clubs for sam and 8 for asi, which makes groups of four.
 */
function newCup(id: ContinentalCupId, season = 2026): ContinentalCup {
  const entrants = continentalEntrants(
    id,
    (country) => [0, 1, 2, 3, 4].map((i) => `${country}.${i}`),
    strength,
  );
  return createContinentalCup(id, entrants, season, 77);
}

// Six group steps come first. The sam cup then has two legs each for quarter-finals and
// semi-finals and a single final, 11 in all; asi has one semi-final step and the final, 8 in all.
test.each([
  ["sam", 4, 11],
  ["asi", 2, 8],
] as const)("the cup %s is played from %i groups to a champion in %i steps", (id, groups, steps) => {
  const cup = newCup(id);
  expect(cup.groups).toHaveLength(groups);
  for (const { clubs } of cup.groups)
    expect(new Set(clubs.map((club) => club.slice(0, 3))).size).toBeGreaterThan(1);
  expect(contiStepCount(cup)).toBe(steps);
  const fractions = Array.from({ length: steps }, (_, step) => continentalStepFraction(cup, step));
  expect(fractions).toEqual([...fractions].sort((a, b) => a - b));
  while (!cup.champ) {
    // The cup goes through JSON before every step, so each state in which a career could be saved
    // must pass the check.
    expect(isValidContiCup(JSON.parse(JSON.stringify(cup)))).toBe(true);
    playContinentalStep(cup, 2026, 77, strength);
  }
  // The step runs on to the end, while the matchday stays at the six group games.
  expect(cup).toMatchObject({ st: steps, md: 6 });
  expect(cup.hist).toMatchObject([{ s: 2026, w: cup.champ }]);
  const tables = cup.groups.map((group) => continentalGroupTable(group));
  expect(tables.flat().every((row) => row.p === 6)).toBe(true);
  // The first tie pairs the winner of the first group with the runner-up of the second. Both sides
  // are sorted because home and away depend on their group results.
  expect([cup.ko[0]![0]!.home, cup.ko[0]![0]!.away].sort()).toEqual(
    [tables[0]![0]!.club, tables[1]![1]!.club].sort(),
  );
  expect(continentalProgress(cup, cup.champ)).toEqual({ stage: "final", champion: true });
  expect(continentalProgress(cup, tables[0]![3]!.club)).toEqual({ stage: "group", out: true });
  expect(continentalProgress(cup, "eng.0")).toBeUndefined();
});

test("the cup waits for the manager's game, and his result changes no other", () => {
  const [alone, managed] = [newCup("sam"), newCup("sam")];
  const club = managed.groups[1]!.clubs[0]!;
  // Two steps are due by 0.25, at 0.173 and 0.223. The first is played even for the managed club;
  // the second lies past 0.2, so the cup stops before it and returns true.
  expect(playContiUntil(managed, 0.25, 2026, 77, strength, club, 0.2)).toBe(true);
  expect(managed.st).toBe(1);
  const { home, away } = continentalFixtureOf(managed, 1, club)!;
  playContinentalStep(managed, 2026, 77, strength, { home, away, score: [9, 9] });
  expect(continentalFixtureOf(managed, 1, club)).toBeUndefined();
  expect(playContiUntil(alone, 0.25, 2026, 77, strength)).toBe(false);
  // The managed club is in the second group, so its forced 9-9 must leave the first group just as
  // in the cup played without a manager.
  expect(managed.groups[0]).toEqual(alone.groups[0]);
  expect(managed.st).toBe(2);
});

test("who did better in the groups has the second leg at home, which follows the first", () => {
  const cup = newCup("sam");
  playContiUntil(cup, 0.5, 2026, 77, strength);
  // Goal difference divided by 100 separates clubs level on points without outweighing a point.
  const points = new Map(
    cup.groups.flatMap(continentalGroupTable).map((row) => [row.club, row.pts + (row.gf - row.ga) / 100]),
  );
  for (const { home, away } of cup.ko[0]!) expect(points.get(away)).toBeGreaterThanOrEqual(points.get(home)!);
  // Step 6 is the first leg; until it is played, step 7 has no fixtures.
  expect(continentalFixtures(cup, 7)).toEqual([]);
  playContinentalStep(cup, 2026, 77, strength);
  const [tie, second] = [cup.ko[0]![0]!, continentalFixtures(cup, 7)[0]!];
  // Home and away are swapped for the second leg, so the first score is turned round as well.
  expect(second).toMatchObject({ home: tie.away, first: [tie.a![1], tie.a![0]], knockout: true });
  playContinentalStep(cup, 2026, 77, strength);
  expect(tie.text).toMatch(/^\d+-\d+, \d+-\d+/);
});

test("a cup of an older career goes on where it can", () => {
  // Dropping v and st leaves a cup in the older format, here with a knock-out tie already drawn.
  const { v: _, st: __, ...old } = { ...newCup("asi"), md: 6, ko: [[{ home: "a", away: "b", text: "" }]] };
  expect(migrateContinentalCup(old as unknown as ContinentalCup)).toMatchObject({
    v: 2,
    st: 6,
    md: 6,
    ko: [],
  });
  // Each entry spoils one part: a club without a row, a club that is no string, an unknown cup, a
  // year in text, and a step beyond the end.
  const unsound = [
    { groups: [{ clubs: ["a"], rows: [] }] },
    { groups: [{ clubs: [null], rows: [[]] }] },
    { id: "eur" },
    { year: "x" },
    { st: 99 },
  ];
  expect([null, 3, ...unsound.map((part) => ({ ...old, ...part }))].some(isValidContiCup)).toBe(false);
});
