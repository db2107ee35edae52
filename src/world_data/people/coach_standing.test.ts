/*
 * Pins down the limits of weekly dismissals and the choice among free coaches, with figures placed
 * just beyond each limit.
 */
import { expect, test } from "vitest";
import { pickReplacementCoach, sackChance, topCoachesByReputation } from "./coach_standing.ts";
import type { CoachRecord } from "./records.ts";

test("boards wait before they lose patience, and are never sure", () => {
  const week = { gap: 6, lost3: false, patience: 1, weeks: 99, round: 20, rounds: 34, changes: 0 };
  const chance = (change: Partial<typeof week>) => sackChance({ ...week, ...change });
  // Each case trips one guard: gap not above 2, round below 6, round above 34 - 3 = 31, fewer than
  // 6 weeks, and fewer than 6 + 4 * 1 = 10 weeks after a change.
  const untouchable = [{ gap: 2 }, { round: 5 }, { round: 32 }, { weeks: 5 }, { weeks: 9, changes: 1 }];
  expect(untouchable.map(chance)).toEqual([0, 0, 0, 0, 0]);
  expect(chance({})).toBeGreaterThan(0);
  expect(chance({ lost3: true })).toBeGreaterThan(chance({}));
  expect(chance({ changes: 1 })).toBe(chance({}) / 2);
  // Patience counts as at least 0.5, and the result is still cut to the weekly ceiling of 0.15.
  expect(chance({ gap: 18, patience: 0.1 })).toBe(0.15);
});

test("a club gets a free coach of its own size, and the best thirty are remembered", () => {
  const free = [20, 41, 70, 44, 38].map((rep): CoachRecord => ({ name: `of ${rep}`, rep }));
  free.push({ name: "caretaker", rep: 40, interim: true });
  // Gaps to 40 are 1, -2 and 4, hence this order; 20 and 70 are out of range, and the caretaker is
  // passed over although he fits exactly.
  expect([0, 0.5, 0.99].map((draw) => pickReplacementCoach(free, 40, draw)?.rep)).toEqual([41, 38, 44]);
  expect(pickReplacementCoach(free, 95, 0)).toBeUndefined();
  const crowd = Array.from({ length: 40 }, (_, i): CoachRecord => ({ name: "", rep: i + 5 }));
  expect(topCoachesByReputation(crowd).map(({ rep }) => rep)).toEqual(
    Array.from({ length: 30 }, (_, i) => 44 - i),
  );
});
