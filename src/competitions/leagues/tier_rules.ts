import type { CountryId } from "../../model/ids.ts";

/** Who goes up from a tier, and who down. */
export interface TierRules {
  /** promoted directly */
  up: number;
  down: number;
  /** for one more place */
  playoff?: PlayoffRules;
  /** the tier's challenger meets a club near the bottom of the tier above */
  barrage?: BarrageRules;
}

export interface PlayoffRules {
  /** first and last place of the table that take part, from 1 */
  from: number;
  to: number;
  /** the best who miss the first round */
  byes: number;
  /** of each round before the final; 1 where it says nothing */
  legs?: readonly (1 | 2)[];
  finalLegs?: 2;
  /** the final is at the better-placed club's ground, not at a neutral one */
  finalHome?: true;
}

export interface BarrageRules {
  /** place of the upper club, from the bottom */
  vs: number;
  legs: 1 | 2;
}

const places = (from: number, to: number, byes: number, legs: PlayoffRules["legs"] = []): PlayoffRules => ({
  from,
  to,
  byes,
  legs,
});

export const turkishPlayoffRules: PlayoffRules = places(3, 7, 1, [1, 2]);

const down = (count: number): TierRules => ({ up: 0, down: count });
const up = (count: number, rules: Pick<TierRules, "playoff" | "barrage"> = {}): TierRules => ({
  up: count,
  down: 0,
  ...rules,
});

const thirdFromBottom: BarrageRules = { vs: 3, legs: 2 };
const secondFromBottom: BarrageRules = { vs: 2, legs: 2 };

/** From the top tier down. */
const tierRules = new Map<CountryId, readonly TierRules[]>([
  [
    "eng",
    [
      down(3),
      { up: 2, down: 3, playoff: places(3, 6, 0, [2]) },
      { up: 2, down: 4, playoff: places(3, 6, 0, [2]) },
      { up: 3, down: 2, playoff: places(4, 7, 0, [2]) },
      { up: 1, down: 4, playoff: places(2, 7, 2) },
      { up: 1, down: 0, playoff: places(2, 7, 2) },
    ],
  ],
  ["ita", [down(3), up(2, { playoff: { ...places(3, 8, 2, [1, 2]), finalLegs: 2 } })]],
  ["esp", [down(3), up(2, { playoff: { ...places(3, 6, 0, [2]), finalLegs: 2 } })]],
  ["ger", [down(2), up(2, { barrage: thirdFromBottom })]],
  ["fra", [down(2), up(2, { playoff: { ...places(3, 5, 1), finalHome: true }, barrage: thirdFromBottom })]],
  ["por", [down(2), up(2, { barrage: thirdFromBottom })]],
  ["ned", [down(2), up(2, { playoff: { ...places(3, 6, 0, [2]), finalLegs: 2 }, barrage: thirdFromBottom })]],
  [
    "sco",
    [down(1), up(1, { playoff: { ...places(2, 4, 1, [2]), finalLegs: 2 }, barrage: secondFromBottom })],
  ],
  ["sui", [down(1), up(1, { barrage: secondFromBottom })]],
  ["aut", [down(1), up(1)]],
  ["pol", [down(3), up(2, { playoff: { ...places(3, 6, 0), finalHome: true } })]],
  ["swe", [down(2), up(2, { barrage: thirdFromBottom })]],
  ["nor", [down(2), up(2, { playoff: { ...places(3, 6, 0), finalHome: true }, barrage: thirdFromBottom })]],
  ["den", [down(2), up(2)]],
  ["bel", [down(2), up(2)]],
]);

export function getTierRules(country: CountryId, tier: number): TierRules | undefined {
  return tierRules.get(country)?.[tier - 1];
}

/** Tiers whose matches are played. */
export const tierCount = (country: CountryId): number => (country === "eng" ? 6 : 2);
