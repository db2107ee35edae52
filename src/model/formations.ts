/*
 * Holds where the eleven men of a side stand with and without the ball, and turns those rows into
 * slot objects. The two sets of tables are tied together by row index alone: defensiveShapeMaps
 * gives, for each attacking row, the row of the shape its player moves to. Reordering rows in
 * either table therefore means changing the maps with them. The functions build new objects at
 * each call, so the tables stay as written.
 */
import type { PositionCode } from "./positions.ts";
import type { AttackingFormation, DefensiveShape } from "./tactics.ts";

/** A place in a formation, in the coordinates of a side that attacks toward x = 105. */
export interface FormationSlot {
  role: PositionCode;
  /** metres from the side's own goal line */
  ax: number;
  /** metres from the left touchline */
  y: number;
}

/**
 * Role, ax and y, in the order in which toSlot takes them apart.
 */
type SlotRow = readonly [PositionCode, number, number];

/**
 * The keeper is row 0 in each formation, and left and right mirror about y = 34: a man at 9 has
 * his counterpart at 59. "4-4-2" serves as a defensive shape too, so its rows are kept here alone
 * and the type of defensiveShapes leaves it out.
 */
export const attackingFormations: Record<AttackingFormation, readonly SlotRow[]> = {
  "4-4-2": [
    ["GK", 4, 34],
    ["DL", 24, 9],
    ["DC", 21, 26],
    ["DC", 21, 42],
    ["DR", 24, 59],
    ["ML", 42, 9],
    ["MC", 39, 27],
    ["MC", 39, 41],
    ["MR", 42, 59],
    ["ST", 56, 28],
    ["ST", 56, 40],
  ],
  "4-3-3": [
    ["GK", 4, 34],
    ["DL", 24, 9],
    ["DC", 21, 26],
    ["DC", 21, 42],
    ["DR", 24, 59],
    ["DM", 33, 34],
    ["MC", 41, 24],
    ["MC", 41, 44],
    ["AML", 55, 10],
    ["ST", 58, 34],
    ["AMR", 55, 58],
  ],
  "4-2-3-1": [
    ["GK", 4, 34],
    ["DL", 24, 9],
    ["DC", 21, 26],
    ["DC", 21, 42],
    ["DR", 24, 59],
    ["DM", 34, 27],
    ["DM", 34, 41],
    ["AML", 50, 11],
    ["AMC", 49, 34],
    ["AMR", 50, 57],
    ["ST", 59, 34],
  ],
  "3-5-2": [
    ["GK", 4, 34],
    ["DC", 21, 20],
    ["DC", 20, 34],
    ["DC", 21, 48],
    ["ML", 40, 7],
    ["DM", 33, 34],
    ["MC", 41, 25],
    ["MC", 41, 43],
    ["MR", 40, 61],
    ["ST", 56, 28],
    ["ST", 56, 40],
  ],
};

/** Shapes out of possession. */
export const defensiveShapes: Record<Exclude<DefensiveShape, AttackingFormation>, readonly SlotRow[]> = {
  "4-1-4-1": [
    ["GK", 4, 34],
    ["DL", 23, 9],
    ["DC", 20, 26],
    ["DC", 20, 42],
    ["DR", 23, 59],
    ["DM", 30, 34],
    ["ML", 40, 9],
    ["MC", 39, 25],
    ["MC", 39, 43],
    ["MR", 40, 59],
    ["ST", 54, 34],
  ],
  "4-4-1-1": [
    ["GK", 4, 34],
    ["DL", 24, 9],
    ["DC", 21, 26],
    ["DC", 21, 42],
    ["DR", 24, 59],
    ["ML", 40, 9],
    ["MC", 38, 27],
    ["MC", 38, 41],
    ["MR", 40, 59],
    ["AMC", 48, 34],
    ["ST", 56, 34],
  ],
  "5-3-2": [
    ["GK", 4, 34],
    ["DL", 23, 6],
    ["DC", 21, 21],
    ["DC", 20, 34],
    ["DC", 21, 47],
    ["DR", 23, 62],
    ["MC", 38, 21],
    ["MC", 36, 34],
    ["MC", 38, 47],
    ["ST", 55, 28],
    ["ST", 55, 40],
  ],
  "5-4-1": [
    ["GK", 4, 34],
    ["DL", 23, 6],
    ["DC", 21, 22],
    ["DC", 20, 34],
    ["DC", 21, 46],
    ["DR", 23, 62],
    ["ML", 39, 9],
    ["MC", 37, 27],
    ["MC", 37, 41],
    ["MR", 39, 59],
    ["ST", 54, 34],
  ],
};

/** The order in which the shapes are offered. */
export const defensiveShapeChoices: readonly DefensiveShape[] = [
  "4-4-2",
  "4-1-4-1",
  "4-4-1-1",
  "5-3-2",
  "5-4-1",
];

/** For each attacking slot, the slot of the defensive shape in which its player defends. */
export const defensiveShapeMaps: Record<
  AttackingFormation,
  Partial<Record<DefensiveShape, readonly number[]>>
> = {
  "4-4-2": {
    "4-4-1-1": [0, 1, 2, 3, 4, 5, 6, 7, 8, 10, 9],
    "4-1-4-1": [0, 1, 2, 3, 4, 6, 7, 5, 9, 10, 8],
    "5-4-1": [0, 1, 2, 4, 5, 6, 7, 3, 9, 10, 8],
    "5-3-2": [0, 1, 2, 4, 5, 6, 7, 3, 8, 9, 10],
  },
  "4-3-3": {
    "4-4-2": [0, 1, 2, 3, 4, 6, 9, 7, 5, 10, 8],
    "4-1-4-1": [0, 1, 2, 3, 4, 5, 7, 8, 6, 10, 9],
    "4-4-1-1": [0, 1, 2, 3, 4, 6, 9, 7, 5, 10, 8],
    "5-4-1": [0, 1, 2, 4, 5, 3, 7, 8, 6, 10, 9],
  },
  "4-2-3-1": {
    "4-4-2": [0, 1, 2, 3, 4, 6, 7, 5, 9, 8, 10],
    "4-4-1-1": [0, 1, 2, 3, 4, 6, 7, 5, 9, 8, 10],
    "4-1-4-1": [0, 1, 2, 3, 4, 5, 8, 6, 7, 9, 10],
    "5-4-1": [0, 1, 2, 4, 5, 3, 8, 6, 7, 9, 10],
  },
  "3-5-2": {
    "5-3-2": [0, 2, 3, 4, 1, 7, 6, 8, 5, 9, 10],
    "5-4-1": [0, 2, 3, 4, 1, 7, 6, 9, 5, 10, 8],
  },
};

/** A fresh copy of the eleven slots, which the caller may change. */
export function formationSlots(formation: AttackingFormation): FormationSlot[] {
  return attackingFormations[formation].map(toSlot);
}

export function shapeSlots(name: AttackingFormation | DefensiveShape): FormationSlot[] {
  // A name that is both a formation and a shape, such as "4-4-2", is found here first. The casts
  // are needed because the "in" test does not narrow the type of the name.
  const rows =
    name in attackingFormations
      ? attackingFormations[name as AttackingFormation]
      : defensiveShapes[name as keyof typeof defensiveShapes];
  return rows.map(toSlot);
}

/**
 * Makes a new object for each row; handing out shared ones would let a caller's change reach later
 * calls.
 */
function toSlot([role, ax, y]: SlotRow): FormationSlot {
  return { role, ax, y };
}

/**
 * The result follows defensiveShapeChoices, not the key order of the maps: 4-4-2 offers "4-1-4-1"
 * first although its map begins with "4-4-1-1".
 */
export function allowedDefensiveShapes(formation: AttackingFormation): DefensiveShape[] {
  return defensiveShapeChoices.filter((shape) => defensiveShapeMaps[formation][shape]);
}

/** Where each attacking slot's player defends; nothing when the formation cannot drop into the shape. */
export function defensiveSlotsFor(
  formation: AttackingFormation,
  shape: DefensiveShape,
): FormationSlot[] | undefined {
  const map = defensiveShapeMaps[formation][shape];
  if (!map) return undefined;
  const slots = shapeSlots(shape);
  // The result stays in the order of the attacking slots, so entry i belongs to the same man
  // before and after the change. In a 3-5-2 going to 5-3-2, slot 4 (ML) has index 1 and becomes
  // the DL at 23, 6. Each map must hold 0 to 10 once each: a repeated index would give two men the
  // same slot object, and one above 10 would put undefined in the list despite the assertion.
  return map.map((index) => slots[index]!);
}
