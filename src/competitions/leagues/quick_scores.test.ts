/*
 * Exercises the quick match model from goal rates to scorers: rates are checked by hand
 * calculation, while drawn scores, ties, shoot-outs and scorers are counted over many runs. Each
 * test seeds its own random source, so its counts repeat exactly from run to run. Changing the
 * number or order of draws in the code shifts those counts, and the bounds have to leave room for
 * that.
 */
import { expect, test } from "vitest";
import { type Attributes, attributeNames } from "../../model/attributes.ts";
import type { MatchPlayerDef } from "../../model/match_team.ts";
import { SeededRandom } from "../../model/random.ts";
import { playTwoLegTie, simulateShootout, simulateTie } from "./knockout_ties.ts";
import {
  expectedGoals,
  neutralVenueParams,
  pickScorers,
  scoreMatrix,
  simulateScore,
  teamStrength,
} from "./quick_scores.ts";

test("scores follow their probabilities, which add up to one", () => {
  expect(expectedGoals(12, 12)).toEqual([1.71, 1.36]);
  expect(expectedGoals(13, 12)[0]).toBeCloseTo(2.0575, 4);
  // The lean is 0.185 * (10 - 12) = -0.37; the away rate takes it with the opposite sign, hence
  // exp(0.37).
  expect(expectedGoals(10, 12, neutralVenueParams)[1]).toBeCloseTo(1.535 * Math.exp(0.37), 4);

  const matrix = scoreMatrix(1.71, 1.36);
  // Stopping at 10 goals and correcting the low scores both disturb the total, so it is one only
  // because every cell is divided by the sum.
  expect(matrix.flat().reduce((sum, cell) => sum + cell, 0)).toBeCloseTo(1, 12);
  const rng = new SeededRandom(11);
  const draws = Array.from({ length: 40000 }, () => simulateScore(12, 12, rng).join());
  for (const [score, cell] of [
    ["0,0", matrix[0]![0]!],
    ["2,1", matrix[2]![1]!],
  ] as const) {
    // Two digits allow a gap below 0.005, over three times the standard error of 40000 draws at
    // these probabilities.
    expect(draws.filter((drawn) => drawn === score).length / draws.length).toBeCloseTo(cell, 2);
  }
});

test("a tie is won on aggregate, then in extra time, then on penalties", () => {
  const rng = new SeededRandom(5);
  const endings = new Set<string>();
  for (let i = 0; i < 3000; i++) {
    // The first leg runs through 0-1, 1-1 and 2-1, in the same order of sides as the second score,
    // so the two can be added.
    const first = [i % 3, 1] as [number, number];
    const { score, extra, pens, winner } = simulateTie(12, 12.5, rng, { first });
    const lead = score[0] + first[0] - score[1] - first[1];
    endings.add(pens ? "pens" : extra ? "extra" : "regular");
    if (pens) expect([lead, extra]).toEqual([0, true]);
    expect((pens ? pens[0] - pens[1] : lead) > 0).toBe(winner === 0);
  }
  // All three endings must turn up, or the check on penalties above might never have run.
  expect(endings.size).toBe(3);
  // letters set the score between the two clubs' names: a side's goals stand on its own side
  for (let i = 0; i < 50; i++) {
    const { score, winner } = playTwoLegTie("a", "b", 12, 12, rng);
    const [a1, b1, a2, b2] = score.match(/\d+/g)!.map(Number) as [number, number, number, number];
    // A level aggregate is skipped, since these four numbers cannot tell who went through.
    if (a1 + a2 !== b1 + b2) expect(winner).toBe(a1 + a2 > b1 + b2 ? "a" : "b");
  }
});

test("a shoot-out ends as soon as it is decided, and the stronger side wins a little more often", () => {
  const rng = new SeededRandom(9);
  let won = 0;
  for (let i = 0; i < 20000; i++) {
    const [home, away] = simulateShootout(14, 10, rng);
    if (home > away) won++;
    const [more, fewer] = [Math.max(home, away), Math.min(home, away)];
    // in sudden death the lead is one; before it nobody leads by more than three
    expect(more - fewer).toBeLessThanOrEqual(more > 5 ? 1 : 3);
    expect(more).toBeGreaterThan(fewer);
  }
  expect(won / 20000).toBeGreaterThan(0.57);
  expect(won / 20000).toBeLessThan(0.66);
});

test("strikers score most, the goalkeeper never, and unfamiliar players weaken a side", () => {
  // With 12 everywhere, (12 + 12) / 24 is 1, so a scorer's weight is just that of his role.
  const attrs = Object.fromEntries(attributeNames.map((name) => [name, 12])) as unknown as Attributes;
  const roles = ["GK", "DL", "DC", "DC", "DR", "ML", "MC", "MC", "MR", "ST", "ST", "ST"] as const;
  const players = roles.map(
    (role, id): MatchPlayerDef => ({ id, name: "", number: id, role, attrs, fam: 0.5 }),
  );
  const scorers = pickScorers({ players }, 4000, new SeededRandom(2));
  const goalsOf = (id: number): number => scorers.filter((scorer) => scorer === id).length;
  // Id 11 is a striker too, but twelfth in the list and so outside the starting eleven.
  expect([goalsOf(0), goalsOf(11)]).toEqual([0, 0]);
  // The eleven weights add up to 3.5: a striker gets about 1 / 3.5 of 4000 goals, 1143, and the ML
  // 0.3 / 3.5, 343.
  expect(goalsOf(9)).toBeGreaterThan(3 * goalsOf(5));
  // Alone, even a goalkeeper of weight 0 must take the goals: the zero sum is replaced by 1 and
  // the search cannot go past the last player.
  expect(pickScorers({ players: players.slice(0, 1) }, 2, new SeededRandom(2))).toEqual([0, 0]);

  const settled = players.map((player) => ({ ...player, fam: 1 }));
  expect(teamStrength({ players: settled }) - teamStrength({ players })).toBeCloseTo(0.5, 10);
});
