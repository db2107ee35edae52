/*
 * Checks the English wording for two country ids: with 2028, "eng" runs until a summer and "bra"
 * until the year's end.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { contractEnd } from "./contract_end.ts";

test.each([
  ["eng", "until summer 2028"],
  ["bra", "until the end of 2028"],
])("a contract ends when the seasons of the country do: %s", (id, text) => {
  const career = { world: { nation: { id } } } as Career;
  expect(withLanguage("en", () => contractEnd(career, 2028))).toBe(text);
});
