/*
 * Checks that the Turkish and English commentary texts match each other in structure. One
 * parameterised test hands both versions of a bank to checkBank, and a second one compares the
 * composer's own lists directly through compareLanguages. Both helpers return a list of findings,
 * and a test passes only when that list is empty.
 */
import { expect, test } from "vitest";
import { composerListsEn, composerListsTr } from "../composer_lists.ts";
import type { BankKey } from "./bank_types.ts";
import { checkBank, compareLanguages } from "./check_bank.ts";
import { commentaryBanksEn, commentaryBanksTr } from "./index.ts";

test.each<BankKey>(["A", "B", "C", "G", "P", "S", "PARTS"])(
  "bank %s has all its lists in both languages",
  (bank) => {
    // Comparing with an empty array instead of a boolean makes a failing run print the findings
    // themselves, so the output shows what differs in that bank.
    expect(checkBank(bank, { tr: commentaryBanksTr[bank], en: commentaryBanksEn[bank] })).toEqual([]);
  },
);

test("the composer's own lists run parallel in both languages", () => {
  expect(compareLanguages("", composerListsTr, composerListsEn)).toEqual([]);
});
