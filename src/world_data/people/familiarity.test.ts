/*
 * Checks how well a squad knows given tactics and how a week changes that. Both tests start from
 * the signature of one balanced 4-4-2. The first only reads levels for altered tactics; the second
 * keeps updating one record and one squad, so its steps build on each other and must stay in
 * order.
 */
import { expect, test } from "vitest";
import { balancedSliders, type Tactics } from "../../model/tactics.ts";
import {
  familiarityFactor,
  familiarityLevel,
  newFamiliarity,
  tacticSignature,
  updateFamiliarity,
} from "./familiarity.ts";

const balanced: Tactics = { formation: "4-4-2", ...balancedSliders };
const known = tacticSignature(balanced);

test("what a squad knows helps with similar tactics", () => {
  const familiarity = newFamiliarity(known, [1, 2], 0.9);
  const level = (change: Partial<Tactics>): number =>
    familiarityLevel(familiarity, tacticSignature({ ...balanced, ...change }));
  expect(level({ pressing: 0.6 })).toBe(0.9);
  // 0.7 leaves the middle band for the top one, a single step: 0.9 - 0.07.
  expect(level({ pressing: 0.7 })).toBeCloseTo(0.83);
  expect(level({ formation: "4-3-3" })).toBeCloseTo(0.3);
  expect(level({ formation: "4-3-3", dshape: "4-4-2" })).toBeCloseTo(0.45);
  // Formation, shape and two bands add up to a distance of 0.74, which would leave 0.16, so the
  // floor of 0.3 holds.
  expect(level({ formation: "3-5-2", tempo: 1, line: 0 })).toBe(0.3);
  expect(familiarityLevel(undefined, known)).toBe(1);
});

test("a season makes the tactics second nature, newcomers learn, and a fifth plan is forgotten", () => {
  const familiarity = newFamiliarity(known, [1, 2]);
  const squad = [1, 2, 3, 4].map((id) => ({ id, age: id === 4 ? 18 : 25 }));
  const week = (signature: string, played = true) =>
    updateFamiliarity(familiarity, signature, played, new Set(played ? [1, 3] : []), squad);
  week(known);
  expect(familiarityFactor(familiarity, known, 3)).toBeCloseTo(0.8 * (0.45 + 0.2 * 0.55));
  expect(familiarity.p[4]).toBeCloseTo(0.8 + 0.04 * 0.2);
  for (let i = 0; i < 34; i++) week(known);
  expect(familiarity.t[known]).toBeGreaterThan(0.99);
  expect(familiarity.p[3]).toBeUndefined();

  for (const formation of ["4-3-3", "4-2-3-1", "3-5-2"] as const) {
    for (let i = 0; i < 4; i++) week(tacticSignature({ ...balanced, formation }));
  }
  const fifth = tacticSignature({ ...balanced, tempo: 1 });
  week(fifth);
  // The new plan and the three best known of the older four stay; the 4-3-3, longest unused of the
  // three trial formations, has faded most.
  expect(Object.keys(familiarity.t)).toHaveLength(4);
  expect(familiarity.t[fifth]).toBeGreaterThan(0.5);

  squad.splice(3);
  week(known, false);
  expect(familiarity.p[4]).toBeUndefined();
  expect(familiarity.seen).toEqual([1, 2, 3]);
});
