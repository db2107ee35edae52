/*
 * Compares the module's own functions with the platform's, over sampled ranges and at borders, and
 * pins a few results digit for digit. The platform serves only as a near reference, so the sampled
 * test allows 3 steps between neighbouring numbers.
 */
import { expect, test } from "vitest";
import { atan2, cos, exp, log, pow, sin } from "./exact_math.ts";

/** Steps between neighbouring numbers from one value to the other. */
function distance(a: number, b: number): number {
  // From 1 up to 2 a step is 2^-52. A zero reference is measured as 1e-300, and a step too small
  // to represent becomes 5e-324, so nothing is divided by 0.
  return Math.abs(a - b) / (2 ** (Math.floor(Math.log2(Math.abs(b) || 1e-300)) - 52) || 5e-324);
}

test("agrees with the platform to the last digits over the whole range", () => {
  let worst = 0;
  for (let i = 1; i < 20000; i++) {
    // Multiples of the golden ratio spread evenly over 0 to 1 without a random source, so each run
    // tests the same values.
    const u = (i * 0.6180339887498949) % 1;
    const angle = (u - 0.5) * (i % 2 ? 13 : 1e5);
    const x = 10 ** ((u - 0.5) * 40);
    const power = (u - 0.5) * 40;
    const worstHere = Math.max(
      distance(sin(angle), Math.sin(angle)),
      distance(cos(angle), Math.cos(angle)),
      distance(atan2(u - 0.3, Math.sin(i)), Math.atan2(u - 0.3, Math.sin(i))),
      distance(exp(angle / 80), Math.exp(angle / 80)),
      distance(log(x), Math.log(x)),
      distance(pow(u * 3, power), (u * 3) ** power),
    );
    worst = Math.max(worst, worstHere);
  }
  expect(worst).toBeLessThanOrEqual(3);
});

test("borders", () => {
  for (const y of [0, -0, 1, -1, Infinity]) {
    // toBe tells 0 from -0, and the sign of a zero changes the angle.
    for (const x of [0, -0, 1, -1]) expect(atan2(y, x)).toBe(Math.atan2(y, x));
  }
  expect([exp(0), exp(800), exp(-800), exp(-740)]).toEqual([1, Infinity, 0, 4.2e-322]);
  expect([log(1), log(0), log(5e-324)]).toEqual([0, -Infinity, -744.4400719213812]);
  expect([pow(0, 1.6), pow(0, 0), pow(1, 9), pow(2, 10), pow(10, 400)]).toEqual([0, 1, 1, 1024, Infinity]);
  for (const f of [sin, cos, exp, log]) expect(f(Number.NaN)).toBeNaN();
  expect(log(-1)).toBeNaN();
});

test("the same digits on every machine", () => {
  const values = [sin(1.1), cos(2.2), atan2(3.3, -4.4), exp(0.55), log(6.6), pow(0.77, 1.6)];
  expect(values).toEqual([
    0.8912073600614354, -0.5885011172553458, 2.498091544796509, 1.7332530178673953, 1.8870696490323797,
    0.6582413493291998,
  ]);
});
