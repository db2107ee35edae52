/*
 * Measures the drawn feet over many invented names and pins the exact answers where a value is
 * stored. The draws are seeded from the names, so the shares are those of a fixed set of players.
 */
import { expect, test } from "vitest";
import { preferredFoot, weakFootLabel, weakFootRating } from "./feet.ts";
import type { PositionCode } from "./positions.ts";

function leftShare(roles: PositionCode[]): number {
  let left = 0;
  for (let i = 0; i < 4000; i++) if (preferredFoot({ name: `Oyuncu ${i}`, roles }) === "L") left++;
  return left / 4000;
}

test("left feet are as frequent as the positions ask for", () => {
  const cases: [PositionCode[], number][] = [
    [["DL"], 0.68],
    [["DR"], 0.06],
    [["DC", "DL"], 0.55],
    [["ST", "AMR"], 0.1],
    [["MC", "ML", "MR"], 0.2],
    [[], 0.2],
  ];
  // The two-footed 2.5 % are taken out first, so a DL is left-footed in 0.68 x 0.975 = 0.663 of
  // cases.
  for (const [roles, share] of cases) expect(Math.abs(leftShare(roles) - share * 0.975)).toBeLessThan(0.03);
});

test("the weak foot: what is stored counts, else the two-footed stand out and technique helps", () => {
  // A two-footed man would draw at least 16; the stored 3 wins.
  expect(weakFootRating({ name: "A", weak: 3, foot: "B" })).toBe(3);
  const names = Array.from({ length: 500 }, (_, i) => `Oyuncu ${i}`);
  const mean = (technique: number) =>
    names.reduce((sum, name) => sum + weakFootRating({ name, foot: "R", attrs: { technique } }), 0) / 500;
  // Eight points of technique add 2; the cap at 15 eats part of it.
  expect(mean(20) - mean(12)).toBeGreaterThan(1.5);
  const twoFooted = names.map((name) => weakFootRating({ name, foot: "B" }));
  expect([Math.min(...twoFooted), Math.max(...twoFooted)]).toEqual([16, 19]);
  expect([4, 8, 12, 15, 16].map(weakFootLabel)).toEqual(["çok zayıf", "zayıf", "orta", "iyi", "çok iyi"]);
});
