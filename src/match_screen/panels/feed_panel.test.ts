/*
 * Checks two pure text helpers of the commentary panel: the marking of names and scores, and the
 * time a line needs.
 */
import { expect, test } from "vitest";
import { highlightNames, readingTime } from "./feed_panel.ts";

/**
 * Longest first, as highlightNames requires; otherwise "Can" would win over "Can & Co. <b>".
 */
const names = [
  { name: "Can & Co. <b>", team: 1 as const },
  { name: "Ali Can", team: 0 as const },
  { name: "Can", team: 1 as const },
];

test.each([
  ["Canlı bir maç", "Canlı bir maç"],
  ["Can", '<b class="t1">Can</b>'],
  ["Ali Can'ın pası, Can.", '<b class="t0">Ali Can</b>&#39;ın pası, <b class="t1">Can</b>.'],
  ["Şutcan: Can & Co. <b>!", 'Şutcan: <b class="t1">Can &amp; Co. &lt;b&gt;</b>!'],
  [
    "Can: 4-3-3, 2-1!",
    '<b class="t1">Can</b>: <span class="score">4-3-3</span>, <span class="score">2-1</span>!',
  ],
  ["Can이 찬다. Canの一撃", '<b class="t1">Can</b>이 찬다. <b class="t1">Can</b>の一撃'],
])("names stand out, scores stay whole, and nothing becomes markup: %s", (text, markup) => {
  expect(highlightNames(text, names)).toBe(markup);
});

test("a longer line stays longer", () => {
  // 1.5 + 42 / 21 = 3.5 seconds.
  expect(readingTime("x".repeat(42))).toBe(3.5);
  // Each Hangul sign counts twice, so 21 of them equal 42 letters.
  expect(readingTime("골".repeat(21))).toBe(3.5);
});
