/*
 * Pins the seeded generator and the hash functions to exact values. Invented teams and traits are
 * drawn from these, so a changed number here means that old seeds give other results.
 */
import { describe, expect, test } from "vitest";
import { foldedNameHash, hashNoise, hashString, hashToUnit } from "./hashes.ts";
import { SeededRandom } from "./random.ts";

describe("SeededRandom", () => {
  test("seeds wrap to 32 bits, and none is zero", () => {
    // The conversion to 32 bits turns 2 ** 32 and NaN into 0 and 1.9 into 1; since 0 is replaced
    // by 1, all five seeds give the same first draw.
    for (const seed of [1, 0, 2 ** 32, Number.NaN, 1.9]) {
      expect(new SeededRandom(seed).next()).toBe(0.6270739405881613);
    }
    expect(new SeededRandom(-1).next()).toBe(new SeededRandom(2 ** 32 - 1).next());
  });

  // A draw that were skipped because its result is certain, such as chance(0), would shift all
  // later values of the same generator.
  test("every draw advances the generator as often as stated, also when its result is settled", () => {
    const draws: [number, (random: SeededRandom) => unknown][] = [
      [1, (random) => random.range(3, 1)],
      [1, (random) => expect(random.chance(0)).toBe(false)],
      [1, (random) => expect(random.chance(1)).toBe(true)],
      [1, (random) => expect(random.pick(["only"])).toBe("only")],
      [1, (random) => expect(random.pick([])).toBeUndefined()],
      [2, (random) => random.gauss()],
    ];
    for (const [steps, draw] of draws) {
      const random = new SeededRandom(7);
      // The twin generator takes the stated number of plain steps; if both then agree on the next
      // value, the draw used exactly that many.
      const plain = new SeededRandom(7);
      draw(random);
      for (let i = 0; i < steps; i++) plain.next();
      expect(random.next()).toBe(plain.next());
    }
  });

  test("gauss is standard normal", () => {
    const random = new SeededRandom(5);
    let sum = 0;
    let squares = 0;
    for (let i = 0; i < 20000; i++) {
      const value = random.gauss();
      sum += value;
      squares += value * value;
    }
    // The standard error of the mean over 20000 values is about 0.007, so 0.03 leaves some four of
    // them. The seed is fixed, so the outcome doesn't vary between runs.
    expect(Math.abs(sum / 20000)).toBeLessThan(0.03);
    expect(Math.abs(squares / 20000 - 1)).toBeLessThan(0.04);
  });
});

test("hashString reads UTF-16 units", () => {
  // "ğ" is a single UTF-16 unit but two bytes in UTF-8, so it shows which of the two is hashed.
  expect([hashString(""), hashString("abc"), hashString("ğ")]).toEqual([0x811c9dc5, 0x1a47e90b, 0x1a0aeb2e]);
  expect(hashToUnit("abc")).toBe(0x1a47e90b / 2 ** 32);
});

test("foldedNameHash ignores capitals, accents and spacing, but not the dotless ı", () => {
  // The last spelling writes its marks as separate combining characters, which must fold to the
  // same hash as the composed letters.
  for (const name of [" İbrahim  ÇELİK", "ibrahim celik", "I\u0307brahim C\u0327elik"]) {
    expect(foldedNameHash(name)).toBe(16679038);
  }
  expect([foldedNameHash("Işık"), foldedNameHash("Isik")]).toEqual([10699534, 12680131]);
});

test("hashNoise", () => {
  expect([hashNoise(0, 0, 0, 0), hashNoise(1, 2, 3, 4)]).toEqual([0.5479061340447515, 0.7561819662805647]);
});
