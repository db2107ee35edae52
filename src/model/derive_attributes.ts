import { readAttributes } from "./attribute_values.ts";
import {
  type AttributeName,
  type Attributes,
  attributeNames,
  outfieldAttributeNames,
  roleAttributeOffsets,
  toAttributeValue,
} from "./attributes.ts";
import { lerpClamped } from "./clamp.ts";
import { hashString } from "./hashes.ts";
import type { Player } from "./player.ts";
import { mainRole, type PositionCode, positionCodes } from "./positions.ts";
import { SeededRandom } from "./random.ts";

/** The season that the shipped world describes. */
export const worldDataYear = 2026;

/** The full set of a player who comes with a level and little else: the same at every call. */
export function deriveAttributes(
  player: Pick<Player, "name" | "pos" | "roles" | "ovr" | "born" | "height" | "attrs">,
  seasonYear: number,
): Attributes {
  const random = new SeededRandom(hashString(player.name));
  // whoever comes without a level is a beginner
  const level = Number.isFinite(player.ovr) ? player.ovr : 1;
  const attributes = drawAttributes(random, mainRole(player), level, 1.3, physique(player, seasonYear));
  for (const name of attributeNames) {
    const given = player.attrs?.[name];
    if (Number.isFinite(given)) attributes[name] = toAttributeValue(given!);
  }
  return attributes;
}

/** Draws every attribute around a level, in the profile of a position. */
export function drawAttributes(
  random: SeededRandom,
  role: PositionCode,
  level: number,
  spread: number,
  corrections: Partial<Attributes> = {},
): Attributes {
  const offsets = roleAttributeOffsets[role];
  const attributes = {} as Attributes;
  attributeNames.forEach((name, i) => {
    let value = level + (offsets[name] ?? 0) + (corrections[name] ?? 0) + random.gauss() * spread;
    if (i >= outfieldAttributeNames.length && role !== "GK") value = 3 + random.next() * 4;
    attributes[name] = toAttributeValue(value);
  });
  return attributes;
}

/** What being young, old, tall and short adds. */
const physiqueEffects: Partial<Record<AttributeName, readonly [number, number, number, number]>> = {
  pace: [0.8, -2.4, 0, 0],
  acceleration: [0.8, -2.4, -0.8, 1.2],
  stamina: [0.5, -1.5, 0, 0],
  composure: [-1.2, 1.2, 0, 0],
  decisions: [-1.2, 1.2, 0, 0],
  anticipation: [-1.2, 1.2, 0, 0],
  positioning: [-1.2, 1.2, 0, 0],
  vision: [0, 0.6, 0, 0],
  heading: [0, 0, 1.8, -1.8],
  jumping: [0, 0, 1.8, -1.8],
  strength: [0, 0, 1.8, -1.8],
  aerial: [0, 0, 1.8, -1.8],
  agility: [0, 0, -0.8, 1.2],
  dribbling: [0, 0, 0, 0.6],
};

function physique(
  { born, height }: Pick<Player, "born" | "height">,
  seasonYear: number,
): Partial<Attributes> {
  // packs may hold anything in these two fields; at 25 and 180 cm nothing changes
  const age = born && Number.isFinite(born) ? seasonYear - born : 25;
  const size = height && Number.isFinite(height) ? height : 180;
  const young = lerpClamped(1, 0, (age - 19) / 4);
  const old = lerpClamped(0, 1, (age - 30) / 5);
  const tall = lerpClamped(0, 1, (size - 182) / 10);
  const short = lerpClamped(0, 1, (178 - size) / 9);
  const corrections: Partial<Attributes> = {};
  for (const name of Object.keys(physiqueEffects) as AttributeName[]) {
    const [whenYoung, whenOld, whenTall, whenShort] = physiqueEffects[name]!;
    corrections[name] = young * whenYoung + old * whenOld + tall * whenTall + short * whenShort;
  }
  return corrections;
}

const goalkeeperRatingAttributes: readonly AttributeName[] = [
  "reflexes",
  "handling",
  "oneOnOnes",
  "aerial",
  "kicking",
  "positioning",
  "anticipation",
  "decisions",
  "composure",
  "passing",
  "firstTouch",
  "agility",
  "jumping",
  "acceleration",
];

const profiles = Object.fromEntries(positionCodes.map((role) => [role, profileOf(role)])) as Record<
  PositionCode,
  ReturnType<typeof profileOf>
>;

function profileOf(role: PositionCode) {
  const names = role === "GK" ? goalkeeperRatingAttributes : outfieldAttributeNames;
  return {
    places: names.map((name) => attributeNames.indexOf(name)),
    offsets: names.map((name) => roleAttributeOffsets[role][name] ?? 0),
  };
}

/** The level of which a player with these attributes would be typical in the position. */
export function roleRelativeAverage(attributes: Readonly<Attributes>, position: PositionCode): number {
  const { places, offsets } = profiles[position];
  const values = readAttributes(attributes);
  let sum = 0;
  for (let i = 0; i < places.length; i++) sum += values[places[i]!]! - offsets[i]!;
  return sum / places.length;
}
