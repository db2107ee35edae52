/*
 * Checks which shapes each formation may drop into, that no two men share a defensive place, and
 * that the slots handed out are copies.
 */
import { expect, test } from "vitest";
import {
  allowedDefensiveShapes,
  attackingFormations,
  defensiveSlotsFor,
  formationSlots,
  shapeSlots,
} from "./formations.ts";
import type { AttackingFormation } from "./tactics.ts";

/**
 * The keys come in the order of the table: 4-4-2, 4-3-3, 4-2-3-1, 3-5-2. The expected lists below
 * follow it.
 */
const formations = Object.keys(attackingFormations) as AttackingFormation[];

test("every formation drops into its shapes with each man in a slot of his own, the keeper in goal", () => {
  expect(formations.map(allowedDefensiveShapes)).toEqual([
    ["4-1-4-1", "4-4-1-1", "5-3-2", "5-4-1"],
    ["4-4-2", "4-1-4-1", "4-4-1-1", "5-4-1"],
    ["4-4-2", "4-1-4-1", "4-4-1-1", "5-4-1"],
    ["5-3-2", "5-4-1"],
  ]);
  for (const formation of formations) {
    for (const shape of allowedDefensiveShapes(formation)) {
      const slots = defensiveSlotsFor(formation, shape)!;
      expect(slots[0]).toEqual({ role: "GK", ax: 4, y: 34 });
      // An index used twice in a map would leave fewer than eleven different places.
      expect(new Set(slots.map((slot) => `${slot.ax} ${slot.y}`)).size).toBe(11);
    }
  }
  expect(defensiveSlotsFor("3-5-2", "4-4-2")).toBeUndefined();
  // A formation has no map to itself, so this is undefined as well.
  expect(defensiveSlotsFor("4-4-2", "4-4-2")).toBeUndefined();
  // the left winger of a 4-3-3 tucks in on the left of midfield
  expect(defensiveSlotsFor("4-3-3", "4-1-4-1")![8]).toEqual({ role: "ML", ax: 40, y: 9 });
});

test("callers may change the slots they get", () => {
  formationSlots("4-4-2")[9]!.ax = 0;
  expect(shapeSlots("4-4-2")[9]).toEqual({ role: "ST", ax: 56, y: 28 });
});
