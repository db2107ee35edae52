import { rateAbility, roleAbilityWeights } from "../../model/ability.ts";
import { readAttributes } from "../../model/attribute_values.ts";
import { type Attributes, attributeNames, roleAttributeOffsets } from "../../model/attributes.ts";
import { clamp } from "../../model/clamp.ts";
import { type PositionCode, positionCodes } from "../../model/positions.ts";

/** A player's worth in a position, on the scale of `ovr`. */
export function roleRating(player: { attrs: Attributes }, role: PositionCode): number {
  return levelOfAbility(rateAbility(player.attrs, role));
}

const levelOfAbility = (ability: number): number => 12 + (ability - 120) / 13;
const lowest = levelOfAbility(1);
const highest = levelOfAbility(200);

/** One of each pair of positions that are rated alike. */
const kinds = ["GK", "DL", "DC", "DM", "ML", "MC", "AML", "AMC", "ST"] as const;

/** For each attribute in turn, what it counts in each kind of position. */
const shares = new Float64Array(attributeNames.length * kinds.length);
const baselines = kinds.map((role, kind) => {
  const weights = roleAbilityWeights[role];
  const sum = attributeNames.reduce((total, name) => total + (weights[name] ?? 0), 0);
  let baseline = 0;
  attributeNames.forEach((name, i) => {
    const share = (weights[name] ?? 0) / sum;
    shares[i * kinds.length + kind] = share;
    baseline += share * (roleAttributeOffsets[role][name] ?? 0);
  });
  return baseline;
});

/** `roleRating` in each of `positionCodes`, written into the list from a place on. */
export function rateAllRoles(attributes: Readonly<Attributes>, into: Float64Array, from: number): void {
  // nine sums at once: this runs for every player before every match
  let goalkeeper = 0;
  let fullBack = 0;
  let centreBack = 0;
  let holder = 0;
  let wide = 0;
  let centre = 0;
  let winger = 0;
  let playmaker = 0;
  let striker = 0;
  const values = readAttributes(attributes);
  for (let i = 0, k = 0; i < values.length; i++, k += 9) {
    const value = values[i]!;
    goalkeeper += value * shares[k]!;
    fullBack += value * shares[k + 1]!;
    centreBack += value * shares[k + 2]!;
    holder += value * shares[k + 3]!;
    wide += value * shares[k + 4]!;
    centre += value * shares[k + 5]!;
    winger += value * shares[k + 6]!;
    playmaker += value * shares[k + 7]!;
    striker += value * shares[k + 8]!;
  }
  into[from] = within(goalkeeper - baselines[0]!);
  into[from + 1] = into[from + 3] = within(fullBack - baselines[1]!);
  into[from + 2] = within(centreBack - baselines[2]!);
  into[from + 4] = within(holder - baselines[3]!);
  into[from + 5] = into[from + 7] = within(wide - baselines[4]!);
  into[from + 6] = within(centre - baselines[5]!);
  into[from + 8] = into[from + 10] = within(winger - baselines[6]!);
  into[from + 9] = within(playmaker - baselines[7]!);
  into[from + 11] = within(striker - baselines[8]!);
}

const within = (level: number): number => clamp(level, lowest, highest);

/** The number of positions that `rateAllRoles` writes. */
export const roleCount = positionCodes.length;
