/*
 * Follows one club's accounts from the first entries through 42 closed seasons, checking the
 * rounding, the limits on what is kept and the revenue read back from it.
 */
import { expect, test } from "vitest";
import { closeFinanceSeason, newClubAccounts, postLedgerEntry, seasonRevenue } from "./accounts.ts";
import type { FinanceCategory } from "./records.ts";

test("the books keep the last sixty entries and every season's totals", () => {
  const accounts = newClubAccounts("corum", 0.75);
  const { balance, wageBudget } = accounts;
  const post = (amount: number, category: FinanceCategory): void =>
    postLedgerEntry(accounts, { round: 1, text: `${amount}`, amount }, category);
  post(0.1, "bilet");
  post(0.2, "bilet");
  post(5, "satis");
  post(-1.2345, "maas");
  post(-0.0004, "sponsor");
  expect(accounts.year).toEqual({ bilet: 0.3, satis: 5, maas: -1.234, sponsor: 0 });
  expect(accounts.balance).toBeCloseTo(balance + 4.066, 9);
  expect(accounts.wageBudget).toBe(wageBudget);
  // Five entries came before, so 65 are posted and the first five drop out.
  for (let i = 0; i < 60; i++) post(i, "diger");
  expect(accounts.ledger.map(({ text }) => text)).toEqual(Array.from({ length: 60 }, (_, i) => `${i}`));

  expect(seasonRevenue(accounts)).toBeUndefined();
  for (let season = 2026; season < 2068; season++) {
    closeFinanceSeason(accounts, season);
    if (season !== 2030) post(2, "odul");
  }
  expect(accounts.past).toHaveLength(40);
  // Nothing was posted after 2030 closed, so 2031 was empty and left no record. That makes 41
  // records, of which the oldest is cut.
  expect(accounts.past!.some(({ season }) => season === 2031)).toBe(false);
  expect(seasonRevenue(accounts)).toBe(2);
});
