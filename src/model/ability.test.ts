/*
 * Checks the rating scale, the star steps, the ranges and draws of potential, and the spread of
 * professionalism. Expected ratings are worked out from the weights in ability.ts and the offsets
 * in attributes.ts, so a change to either table can move the baselines written here. Properties of
 * spread are checked over hundreds of ids or names, not on single cases.
 */
import { expect, test } from "vitest";
import { abilityOfLevel, abilityStars, averageAbility, rateAbility, rateMainRole } from "./ability.ts";
import { type Attributes, attributeNames, roleAttributeOffsets } from "./attributes.ts";
import { deriveAttributes } from "./derive_attributes.ts";
import type { Player } from "./player.ts";
import { positionCodes } from "./positions.ts";
import { drawPotential, potentialRange, scoutAbilityRange, scoutRangeForPlayer } from "./potential.ts";
import { professionalism } from "./professionalism.ts";

const attributesFrom = (valueFor: (name: (typeof attributeNames)[number]) => number) =>
  Object.fromEntries(attributeNames.map((name) => [name, valueFor(name)])) as Attributes;

test("a typical player of any position rates as his level", () => {
  // Each fraction is the sum of weight times offset over the sum of weights. With 12 in everything
  // the weighted mean is 12 whatever the weights, which leaves 120 - 13 * baseline: 107 for DL,
  // where 72 / 72 gives 1.
  const weightedOffsets = { GK: 132 / 72, DC: 146 / 75, DL: 1, DM: 84 / 75, MC: 86 / 81, ML: 70 / 75 };
  const more = { AML: 107 / 86, AMC: 88 / 85, ST: 100 / 84 };
  const even = attributesFrom(() => 12);
  for (const [role, baseline] of Object.entries({ ...weightedOffsets, ...more })) {
    expect(rateAbility(even, role as keyof typeof more)).toBeCloseTo(120 - 13 * baseline, 9);
  }
  for (const role of positionCodes) {
    // The offsets lift the weighted mean to 13 plus the baseline, and rateAbility takes the
    // baseline off again, so level 13 and its 133 remain.
    const typical = attributesFrom((name) => 13 + (roleAttributeOffsets[role][name] ?? 0));
    expect(rateAbility(typical, role)).toBeCloseTo(133, 9);
  }
});

test("a world player without attributes, or with a few, is rated by derived ones", () => {
  const player: Player = { id: 1, name: "Deneme", pos: "FW", ovr: 14 };
  const derived = rateAbility(deriveAttributes(player, 2026), "ST");
  expect(rateMainRole(player)).toBe(derived);
  // One attribute alone makes the weighted sum NaN, so the derived set is used, and that set has
  // to reflect the given 20.
  expect(rateMainRole({ ...player, attrs: { finishing: 20 } })).toBeGreaterThan(derived);
});

test("levels and stars", () => {
  const levels = [2, 9, 12, 13, 14, 16, 20];
  expect(levels.map(abilityOfLevel)).toEqual([1, 81, 120, 133, 146, 172, 200]);
  // Level 2 would come to -10 and level 20 to 224, so the two ends also test the clamp.
  expect(levels.map((level) => abilityStars(abilityOfLevel(level)))).toEqual([0.5, 0.5, 2.5, 3.5, 4, 5, 5]);
  expect([124 - 1e-10, 123.99].map(abilityStars)).toEqual([3, 2.5]);
  expect(averageAbility([])).toBe(0);
});

test("potential stays on the scale, also for the very best", () => {
  const cases: [number, number, { caps?: number; level?: number }, number[]][] = [
    [120, 17, {}, [137, 200]],
    [120, 15, {}, [137, 200]],
    [120, 27, {}, [120, 123]],
    [150, 30, {}, [150, 153]],
    [120, 23, { caps: 5 }, [131, 147]],
    [120, 21, { level: 13 }, [132, 169]],
    [190, 17, {}, [200, 200]],
    [186, 20, { caps: 5, level: 14 }, [200, 200]],
  ];
  for (const [ability, age, options, range] of cases) {
    expect(potentialRange(ability, age, options)).toEqual(range);
  }
  const draws = Array.from({ length: 2000 }, (_, i) => drawPotential([100, 200], `Oyuncu ${i}:2005`, 77));
  expect(Math.min(...draws)).toBe(100);
  expect(Math.max(...draws)).toBeGreaterThan(195);
  // the mean of u^1.6 is 1 / 2.6
  expect(Math.abs(draws.reduce((sum, draw) => sum + draw) / 2000 - 138.5)).toBeLessThan(2);
});

test("a scout's range holds the truth and narrows with knowledge and age", () => {
  let narrow = 0;
  let wide = 0;
  for (let id = 0; id < 500; id++) {
    const ability = 80 + (id % 60);
    const potential = ability + (id % 45);
    const range = scoutAbilityRange(id, ability, potential, 21, 5, 28);
    expect(range[0]).toBeLessThanOrEqual(potential);
    expect(range[1]).toBeGreaterThanOrEqual(potential);
    // As the ends are multiples of five, the low end may be the ability rounded down to five but
    // no less: for 83 it is 80 or more.
    expect(range[0]).toBeGreaterThan(ability - 5);
    expect([range[0] % 5, range[1] % 5]).toEqual([0, 0]);
    wide += range[1] - range[0];
    // Same player, but 10 instead of 28 as the last argument: summed over 500 players the ranges
    // must shrink by more than a quarter.
    const own = scoutAbilityRange(id, ability, potential, 21, 5, 10);
    narrow += own[1] - own[0];
  }
  expect(narrow).toBeLessThan(wide * 0.75);
  expect(scoutAbilityRange(1, 140, 145, 27, 0, 28)).toEqual([145, 145]);
  expect(scoutAbilityRange(1, 140, 142, 24, 0, 28)).toEqual([142, 142]);
  const grown: Player = { id: 1, name: "Deneme", pos: "FW", ovr: 14, born: 1990, pa: 199 };
  const rating = Math.round(rateMainRole(grown, 2026));
  // At 36 he has nothing left to gain: both ends are his present rating, and the stored 199 does
  // not count.
  expect(scoutRangeForPlayer(grown, 2026, 0, "near")).toEqual([rating, rating]);
});

test("professionalism is spread around twelve and stays with the name", () => {
  const values = Array.from({ length: 2000 }, (_, i) => professionalism(`Oyuncu ${i}`));
  expect(Math.abs(values.reduce((sum, value) => sum + value) / 2000 - 12)).toBeLessThan(0.3);
  expect(professionalism("Oyuncu 7")).toBe(values[7]);
});
