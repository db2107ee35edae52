/*
 * Checks the choice of kits for a match, the readability of ink on a shirt and the naming of
 * colours, with fixed colours throughout. The clash cases cover an away side that keeps its kit,
 * swaps its two colours, or falls back to near-white or near-black.
 */
import { expect, test } from "vitest";
import { colourDistance, contrastRatio, figureColour, inkColour } from "./colours.ts";
import { type Kit, kitClashDistance, kitColourWords, pickHighlightColours, resolveKitClash } from "./kits.ts";

test("the away side changes when the kits are too close, and never ends up in the home side's colour", () => {
  // Home kit, away kit, and the away kit as worn.
  const cases: [Kit, Kit, Kit][] = [
    [
      ["#141414", "#f4f4f4"],
      ["#141414", "#f4f4f4"],
      ["#f4f4f4", "#141414"],
    ],
    [
      ["#e30613", "#ffffff"],
      ["#e30613", "#ffffff"],
      ["#ffffff", "#e30613"],
    ],
    [
      ["#a90432", "#fdb912"],
      ["#ffd200", "#c8102e"],
      ["#ffd200", "#c8102e"],
    ],
    [
      ["#0a2d6e", "#ffe000"],
      ["#1d2c5b", "#ffffff"],
      ["#ffffff", "#1d2c5b"],
    ],
    [
      ["#c8102e", "#111111"],
      ["#d01030", "#b01020"],
      ["#f4f4f4", "#d01030"],
    ],
    [
      ["#ffffff", "#111111"],
      ["#f4f4f4", "#dddddd"],
      ["#141414", "#f4f4f4"],
    ],
  ];
  for (const [home, away, worn] of cases) {
    expect(resolveKitClash(home, away)).toEqual({ home, away: worn });
    // The fallback shirts have to keep the distance too, not just the club's own colours.
    expect(colourDistance(home[0], worn[0])).toBeGreaterThanOrEqual(kitClashDistance);
  }
  expect(pickHighlightColours("#141414", "#f4f4f4")).toEqual(["#ff8a1f", "#3fd0e0"]);
});

test("ink can be read on the shirt", () => {
  // The top of the scale: (1 + 0.05) / (0 + 0.05) = 21.
  expect(contrastRatio("#000000", "#ffffff")).toBeCloseTo(21, 9);
  expect(contrastRatio("#00843d", "#c8102e")).toBeCloseTo(1.22, 2);
  // At 1.22 the second colour could hardly be read, so white replaces it; on yellow the same red
  // stays.
  expect(inkColour("#00843d", "#c8102e")).toBe("#ffffff");
  expect(inkColour("#ffd200", "#c8102e")).toBe("#c8102e");
  expect(figureColour("#111111", "#d2102b")).toBe("#ffffff");
  expect(colourDistance("no colour", "#808080")).toBe(0);
});

test("kits in words", () => {
  // Two shades with the same word give it once. "#7b1e3c" has hue 341 and lightness 0.3, below the
  // 0.33 that parts "bordo" from "kırmızı".
  const cases: [Kit, string][] = [
    [["#141414", "#f4f4f4"], "siyah-beyaz"],
    [["#a90432", "#fdb912"], "kırmızı-sarı"],
    [["#0a2d6e", "#ffe000"], "lacivert-sarı"],
    [["#7b1e3c", "#6cb4e4"], "bordo-mavi"],
    [["#e30613", "#c8102e"], "kırmızı"],
    [["#808080", "#ff7f00"], "gri-turuncu"],
    [["#00843d", "#00c8c8"], "yeşil-turkuaz"],
    [["#7030a0", "#ff60b0"], "mor-pembe"],
  ];
  for (const [kit, words] of cases) expect(kitColourWords(kit)).toBe(words);
});
