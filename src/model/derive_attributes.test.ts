/*
 * Checks how a player's attributes follow from name, level, age and build. The generator is seeded
 * by the name, so a call is repeatable but noisy: the statistical tests average hundreds of
 * made-up names, while the test of given and broken values compares single players exactly. The
 * season is fixed at 2026, which makes born 2007 an age of 19.
 */
import { expect, test } from "vitest";
import { type AttributeName, attributeNames } from "./attributes.ts";
import { deriveAttributes, roleRelativeAverage } from "./derive_attributes.ts";
import type { Player } from "./player.ts";
import type { PositionCode } from "./positions.ts";

/** The mean over many names, where the noise is gone. */
function meanOf(name: AttributeName, extra: Partial<Player>): number {
  let sum = 0;
  for (let i = 0; i < 800; i++) {
    sum += deriveAttributes({ name: `Oyuncu ${i}`, pos: "MF", roles: ["MC"], ovr: 10, ...extra }, 2026)[name];
  }
  return sum / 800;
}

test("youth, age and build move the attributes", () => {
  // Worked from the full effects: 33 years is 0.6 of the way to old, so pace gets 0.6 * -2.4 =
  // -1.44, and 187 cm is half-way to tall, so heading gets 0.9.
  const cases: [AttributeName, Partial<Player>, number][] = [
    ["pace", { born: 2007 }, 0.8],
    ["composure", { born: 2007 }, -1.2],
    ["pace", { born: 1993 }, -1.44],
    ["vision", { born: 1993 }, 0.36],
    ["heading", { height: 187 }, 0.9],
    ["agility", { height: 187 }, -0.4],
    ["heading", { height: 165 }, -1.8],
    ["dribbling", { height: 165 }, 0.6],
    ["acceleration", { born: 2007, height: 165 }, 2],
  ];
  for (const [name, extra, change] of cases) {
    // Both means use the same names and so the same draws, which leaves little but rounding in the
    // difference.
    expect(Math.abs(meanOf(name, extra) - meanOf(name, {}) - change), name).toBeLessThan(0.06);
  }
});

test("given attributes win, rounded into the scale; a text in a number's place counts as absent", () => {
  const player = { name: "Deneme", pos: "FW", ovr: 11 } as const;
  const attrs = { passing: 25, crossing: 0, vision: 12.5, pace: "fast" as unknown as number };
  const plain = deriveAttributes(player, 2026);
  expect(deriveAttributes({ ...player, attrs }, 2026)).toEqual({
    ...plain,
    passing: 20,
    crossing: 1,
    vision: 13,
  });
  const broken = { ...player, born: "1999?", height: "tall" } as unknown as Player;
  expect(deriveAttributes(broken, 2026)).toEqual(plain);
  const unrated = deriveAttributes({ ...player, ovr: Number.NaN }, 2026);
  for (const name of attributeNames) expect(unrated[name]).toBeGreaterThanOrEqual(1);
});

test("the average gives the level back", () => {
  for (const role of ["GK", "DC", "AMR"] as PositionCode[]) {
    let sum = 0;
    for (let i = 0; i < 500; i++) {
      const attributes = deriveAttributes({ name: `Oyuncu ${i}`, pos: "MF", roles: [role], ovr: 10.5 }, 2026);
      // Takes the role's offsets off again, so the mean returns to 10.5.
      sum += roleRelativeAverage(attributes, role);
    }
    expect(Math.abs(sum / 500 - 10.5)).toBeLessThan(0.1);
  }
});
