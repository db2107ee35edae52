/*
 * Holds the Turkish and English commentary banks to the rules of check_bank.ts. The checks return
 * sentences about what is wrong, so an empty list passes and a failure prints them.
 */
import { expect, test } from "vitest";
import type { BankKey } from "../../src/commentary/banks/bank_types.ts";
import { banks as english } from "../../src/commentary/banks/en/index.ts";
import { banks as turkish } from "../../src/commentary/banks/tr/index.ts";
import { checkBank, compareLanguages } from "./check_bank.ts";

test.each<BankKey>(["pundit", "booth", "chances", "goals", "play", "stoppages", "fragments"])(
  "bank %s has all its lists in both languages",
  (bank) => {
    expect(checkBank(bank, { tr: turkish[bank], en: english[bank] })).toEqual([]);
  },
);

// Incidents are only compared with each other.
test("the lists of incidents run parallel in both languages", () => {
  expect(compareLanguages("", turkish.incidents, english.incidents)).toEqual([]);
});
