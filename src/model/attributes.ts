/*
 * Defines the attribute names, the types made from them, and how positions differ from a player's
 * general level. The order of the names is a contract: attribute_values.ts reads and writes by
 * fixed index, and the goalkeepers' names are cut off by their place at the end.
 */
import { clamp } from "./clamp.ts";
import type { PositionCode } from "./positions.ts";

/** The 29 attributes, in the order in which generators draw them. The last five belong to goalkeepers. */
export const attributeNames = [
  "passing",
  "crossing",
  "dribbling",
  "finishing",
  "longShots",
  "firstTouch",
  "technique",
  "heading",
  "tackling",
  "marking",
  "decisions",
  "vision",
  "composure",
  "anticipation",
  "positioning",
  "offBall",
  "workRate",
  "aggression",
  "pace",
  "acceleration",
  "stamina",
  "strength",
  "jumping",
  "agility",
  "reflexes",
  "handling",
  "oneOnOnes",
  "aerial",
  "kicking",
] as const;
/**
 * Taken from the list itself, so a new name there at once becomes a required key of Attributes.
 */
export type AttributeName = (typeof attributeNames)[number];
export type Attributes = Record<AttributeName, number>;

/**
 * The first 24 names. The 5 has to change with the number of goalkeeping names at the end.
 */
export const outfieldAttributeNames: readonly AttributeName[] = attributeNames.slice(0, -5);

/**
 * Shared by DL and DR. At level 12 a typical full back has pace 15 and finishing 9; as finishing
 * has no weight for him in ability.ts, it leaves his baseline alone.
 */
const fullBack: Partial<Attributes> = {
  pace: 3,
  crossing: 2,
  tackling: 2,
  marking: 2,
  stamina: 2,
  acceleration: 2,
  finishing: -3,
};
const wideMidfielder: Partial<Attributes> = {
  pace: 3,
  crossing: 3,
  dribbling: 2,
  stamina: 2,
  acceleration: 2,
  tackling: -1,
};
const winger: Partial<Attributes> = {
  dribbling: 4,
  pace: 3,
  acceleration: 3,
  agility: 2,
  crossing: 2,
  finishing: 1,
  tackling: -3,
  marking: -3,
};

/** How far a typical player of a position stands above or below his general level. */
export const roleAttributeOffsets: Record<PositionCode, Partial<Attributes>> = {
  GK: {
    reflexes: 4,
    handling: 4,
    oneOnOnes: 3,
    aerial: 3,
    kicking: 2,
    positioning: 2,
    passing: -3,
    dribbling: -5,
    finishing: -8,
    tackling: -6,
    pace: -2,
  },
  DL: fullBack,
  DC: {
    tackling: 4,
    marking: 4,
    heading: 4,
    strength: 3,
    jumping: 3,
    positioning: 3,
    dribbling: -3,
    finishing: -4,
    crossing: -2,
    longShots: -3,
  },
  DR: fullBack,
  DM: { tackling: 3, positioning: 3, passing: 2, stamina: 2, strength: 2, decisions: 2, finishing: -2 },
  ML: wideMidfielder,
  MC: { passing: 3, vision: 2, decisions: 2, stamina: 2, technique: 2, firstTouch: 2 },
  MR: wideMidfielder,
  AML: winger,
  AMC: { vision: 3, passing: 3, technique: 3, dribbling: 2, longShots: 2, tackling: -3, heading: -2 },
  AMR: winger,
  ST: {
    finishing: 4,
    offBall: 3,
    composure: 2,
    heading: 2,
    anticipation: 2,
    tackling: -4,
    marking: -4,
    positioning: -2,
  },
};

/** The nearest value that an attribute can have. */
export function toAttributeValue(value: number): number {
  // Both bounds are whole, so rounding after the clamp cannot leave the scale: 20.4 gives 20, 0.3
  // gives 1, 12.5 gives 13.
  return Math.round(clamp(value, 1, 20));
}
