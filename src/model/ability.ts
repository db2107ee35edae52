/*
 * Turns attributes into a rating from 1 to 200, and ratings into stars. A rating is the weighted
 * mean of what counts in a position, less a baseline for that position, put on the scale by
 * abilityOfLevel. Weights and baselines are worked out once, when the module loads, so rating a
 * player is one short loop over a list of numbers. A missing attribute travels through that sum as
 * NaN, which rateMainRole uses as its sign to derive the attributes instead.
 */
import { readAttributes } from "./attribute_values.ts";
import { type AttributeName, type Attributes, attributeNames, roleAttributeOffsets } from "./attributes.ts";
import { clamp } from "./clamp.ts";
import { deriveAttributes, worldDataYear } from "./derive_attributes.ts";
import type { Player } from "./player.ts";
import { mainRole, type PositionCode, positionCodes } from "./positions.ts";

/**
 * One object serves both DL and DR, so a change here moves both sides. Only the proportions
 * matter, as the sum is divided by the total weight, here 72; a name that is left out does not
 * count at all.
 */
const fullBack: Partial<Attributes> = {
  tackling: 6,
  marking: 5,
  positioning: 5,
  pace: 6,
  acceleration: 5,
  stamina: 6,
  crossing: 5,
  passing: 3,
  dribbling: 3,
  workRate: 5,
  anticipation: 4,
  decisions: 4,
  firstTouch: 2,
  technique: 2,
  agility: 3,
  offBall: 2,
  heading: 2,
  strength: 2,
  composure: 2,
};
const wideMidfielder: Partial<Attributes> = {
  crossing: 6,
  dribbling: 6,
  pace: 6,
  acceleration: 6,
  stamina: 6,
  workRate: 5,
  passing: 5,
  technique: 4,
  firstTouch: 4,
  offBall: 4,
  decisions: 4,
  vision: 3,
  agility: 4,
  tackling: 2,
  anticipation: 3,
  composure: 3,
  finishing: 2,
  longShots: 2,
};
const winger: Partial<Attributes> = {
  dribbling: 8,
  pace: 8,
  acceleration: 8,
  technique: 6,
  firstTouch: 6,
  crossing: 5,
  offBall: 6,
  agility: 6,
  finishing: 5,
  composure: 4,
  decisions: 4,
  vision: 4,
  passing: 4,
  longShots: 3,
  anticipation: 3,
  stamina: 3,
  workRate: 2,
  strength: 1,
};

/** What counts in a position, and how much. */
export const roleAbilityWeights: Readonly<Record<PositionCode, Readonly<Partial<Attributes>>>> = {
  GK: {
    reflexes: 10,
    handling: 8,
    oneOnOnes: 7,
    aerial: 7,
    positioning: 8,
    kicking: 4,
    anticipation: 5,
    decisions: 5,
    composure: 4,
    agility: 6,
    jumping: 3,
    acceleration: 2,
    passing: 2,
    firstTouch: 1,
  },
  DL: fullBack,
  DC: {
    marking: 8,
    tackling: 8,
    heading: 7,
    positioning: 8,
    strength: 5,
    jumping: 5,
    anticipation: 6,
    decisions: 5,
    composure: 4,
    pace: 4,
    acceleration: 3,
    aggression: 3,
    passing: 2,
    firstTouch: 1,
    technique: 1,
    stamina: 2,
    agility: 1,
    workRate: 2,
  },
  DR: fullBack,
  DM: {
    tackling: 7,
    positioning: 7,
    marking: 5,
    anticipation: 6,
    decisions: 6,
    passing: 6,
    workRate: 5,
    stamina: 5,
    strength: 4,
    composure: 4,
    firstTouch: 3,
    technique: 3,
    vision: 3,
    aggression: 3,
    heading: 2,
    pace: 2,
    acceleration: 2,
    agility: 2,
  },
  ML: wideMidfielder,
  MC: {
    passing: 8,
    vision: 7,
    decisions: 7,
    firstTouch: 6,
    technique: 6,
    composure: 5,
    anticipation: 5,
    workRate: 5,
    stamina: 5,
    dribbling: 4,
    longShots: 3,
    tackling: 3,
    positioning: 3,
    offBall: 3,
    acceleration: 3,
    pace: 2,
    agility: 3,
    strength: 2,
    marking: 1,
  },
  MR: wideMidfielder,
  AML: winger,
  AMC: {
    passing: 7,
    vision: 8,
    technique: 7,
    firstTouch: 7,
    dribbling: 6,
    decisions: 7,
    composure: 6,
    offBall: 5,
    longShots: 5,
    finishing: 4,
    anticipation: 5,
    agility: 5,
    acceleration: 4,
    pace: 3,
    workRate: 3,
    stamina: 3,
  },
  AMR: winger,
  ST: {
    finishing: 10,
    offBall: 8,
    composure: 7,
    anticipation: 6,
    firstTouch: 6,
    acceleration: 6,
    pace: 5,
    heading: 5,
    dribbling: 4,
    technique: 4,
    strength: 4,
    decisions: 4,
    jumping: 3,
    agility: 4,
    passing: 2,
    workRate: 2,
    longShots: 2,
    vision: 2,
  },
};

/**
 * Has to stand below roleAbilityWeights, which roleScale reads at once while the module loads.
 * Weights changed after that would have no effect.
 */
const roleScales = Object.fromEntries(positionCodes.map((role) => [role, roleScale(role)])) as Record<
  PositionCode,
  ReturnType<typeof roleScale>
>;

function roleScale(role: PositionCode) {
  const names = Object.keys(roleAbilityWeights[role]) as AttributeName[];
  const weights = names.map((name) => roleAbilityWeights[role][name]!);
  let weightSum = 0;
  let offsetSum = 0;
  names.forEach((name, i) => {
    weightSum += weights[i]!;
    // An attribute without an offset adds nothing here, but its weight still counts in weightSum
    // and so pulls the baseline towards 0.
    offsetSum += weights[i]! * (roleAttributeOffsets[role][name] ?? 0);
  });
  // the baseline makes a typical player of any position rate as his level
  const places = names.map((name) => attributeNames.indexOf(name));
  // The places index the list that readAttributes fills, so they hold only while that list follows
  // the order of attributeNames. For GK the baseline is 132 / 72, about 1.83 levels.
  return { places, weights, weightSum, baseline: offsetSum / weightSum };
}

/** Rating points in one step of the attribute scale. */
const POINTS_PER_LEVEL = 13;

/** From 1 to 200, not rounded; 120 is an ordinary player of a club of level 12. */
export function rateAbility(attributes: Readonly<Attributes>, position: PositionCode): number {
  const { places, weights, weightSum, baseline } = roleScales[position];
  // This list is shared and is overwritten by the next readAttributes, so it must be used up
  // before anything else is rated.
  const values = readAttributes(attributes);
  let sum = 0;
  for (let i = 0; i < places.length; i++) sum += values[places[i]!]! * weights[i]!;
  // If a weighted attribute is missing, the sum is NaN, and clamp lets NaN through because both of
  // its comparisons fail to replace it. One that has no weight in the position may be missing
  // without effect.
  return abilityOfLevel(sum / weightSum - baseline);
}

/** The rating that corresponds to a club's or a player's level. */
export function abilityOfLevel(level: number): number {
  // Level 13 gives 133. The cap of 200 is reached a little above level 18, the floor of 1 a little
  // below level 3, and beyond them levels can no longer be told apart.
  return clamp(120 + POINTS_PER_LEVEL * (level - 12), 1, 200);
}

/** Players of the world files may come without attributes, or with a few only: theirs are derived. */
export function rateMainRole(player: Player, seasonYear = worldDataYear): number {
  const role = mainRole(player);
  const rating = player.attrs ? rateAbility(player.attrs as Attributes, role) : Number.NaN;
  // A partial set is still used as it stands when it covers the weights of his main role: a
  // striker without tackling is rated by his own figures.
  return Number.isNaN(rating) ? rateAbility(deriveAttributes(player, seasonYear), role) : rating;
}

export function averageAbility(players: readonly { attrs: Attributes; role: PositionCode }[]): number {
  // Without this the division would give NaN; 0 lies below any real rating.
  if (players.length === 0) return 0;
  return players.reduce((sum, player) => sum + rateAbility(player.attrs, player.role), 0) / players.length;
}

/**
 * Must stay in falling order, since the first threshold that is reached decides.
 */
const starThresholds = [
  [170, 5],
  [156, 4.5],
  [141, 4],
  [132, 3.5],
  [124, 3],
  [116, 2.5],
  [109, 2],
  [102, 1.5],
  [94, 1],
] as const;

/** Half a star to five, in halves. */
export function abilityStars(rating: number): number {
  // The small tolerance keeps a rating that rounding errors left just under a threshold, such as
  // 124 - 1e-10, on the upper step. Below 94, and for NaN, the result is half a star.
  return starThresholds.find(([threshold]) => rating >= threshold - 1e-9)?.[1] ?? 0.5;
}
