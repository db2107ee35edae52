/*
 * Checks that ledSafeText simplifies quotes and dashes, blanks the emoji, joins spaces, and gives
 * Turkish its dotted capital İ.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { ledSafeText } from "./led_titles.ts";

test("headlines lose what has no dots", () => {
  const headline = "Ibis: “first” goal — 🎉 at  last";
  expect(withLanguage("en", () => ledSafeText(headline))).toBe("IBIS: 'FIRST' GOAL - AT LAST");
  expect(withLanguage("tr", () => ledSafeText("ilk gol"))).toBe("İLK GOL");
});
