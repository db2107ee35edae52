import { expect, test } from "vitest";
import type { BankKey } from "../../src/commentary/banks/bank_types.ts";
import { commentaryBanksEn, commentaryBanksTr } from "../../src/commentary/banks/index.ts";
import { composerListsEn, composerListsTr } from "../../src/commentary/composer_lists.ts";
import { checkBank, compareLanguages } from "./check_bank.ts";

test.each<BankKey>(["A", "B", "C", "G", "P", "S", "PARTS"])(
  "bank %s has all its lists in both languages",
  (bank) => {
    expect(checkBank(bank, { tr: commentaryBanksTr[bank], en: commentaryBanksEn[bank] })).toEqual([]);
  },
);

test("the composer's own lists run parallel in both languages", () => {
  expect(compareLanguages("", composerListsTr, composerListsEn)).toEqual([]);
});
