/*
 * Checks darkness and flash at six moments; at 0.45 the first bank's flash is down to 0.1 × (1 −
 * 0.15 / 0.25) = 0.04.
 */
import { expect, test } from "vitest";
import { floodlightState } from "./floodlights.ts";

test("the floodlights come on bank by bank", () => {
  const seen = [0, 0.3, 0.45, 1.15, 1.3, 5].map(floodlightState);
  const expected = [
    [0.9, 0],
    [0.62, 0.1],
    [0.62, 0.04],
    [0.06, 0.04],
    [0, 0],
    [0, 0],
  ];
  seen.forEach(({ dark, flash }, i) => {
    expect(dark).toBeCloseTo(expected[i]![0]!, 9);
    expect(flash).toBeCloseTo(expected[i]![1]!, 9);
  });
});
