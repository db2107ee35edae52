/*
 * Checks the manager's budgets, the wage bill, league prizes and the board's words on the past
 * year. The budget test is one sequence on one career: each split starts from what the one before
 * left behind, so its steps cannot be reordered.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../testing/made_career.ts";
import { computeBudgetPot, setBudgetSplit } from "./budgets.ts";
import { computeLeaguePrize } from "./league_prize.ts";
import { getSeasonFinanceText } from "./season_finance_text.ts";
import { wageBill } from "./wage_bill.ts";

test("the manager moves money between his budgets, but never the wages that are due", () => {
  const career = madeCareer();
  const { fin } = career;
  const whole = fin.transferBudget + fin.wageBudget;
  setBudgetSplit(career, 0);
  expect(fin.transferBudget).toBe(0);
  expect(fin.wageBudget).toBeCloseTo(whole, 3);
  setBudgetSplit(career, 1);
  expect(fin.wageBudget).toBeCloseTo(wageBill(career), 3);
  expect(fin.transferBudget).toBeCloseTo(whole - wageBill(career), 3);
  // A share that is no finite number changes nothing, so the transfer budget keeps the amount from
  // the step before.
  setBudgetSplit(career, NaN);
  expect(fin.transferBudget).toBeGreaterThan(0);
  fin.transferBudget = -2;
  // The wage budget was already down at the bill and a negative transfer budget counts as zero, so
  // nothing is left to move. The share is then 1 instead of a division by zero.
  expect(computeBudgetPot(career)).toMatchObject({ pot: 0, share: 1 });
  setBudgetSplit(career, 0.5);
  // With an empty pot the split returns early; otherwise the debt would be overwritten with 0.
  expect(fin.transferBudget).toBe(-2);
});

test("the wage bill counts a lent player's wage only as far as we pay it", () => {
  const career = madeCareer();
  const before = wageBill(career);
  const [player] = career.world.clubs[career.club]!.players.splice(0, 1);
  const contract = career.contracts[player!.id]!;
  career.world.clubs["corum"]!.players.push(player!);
  // The borrower pays the lent share and we pay the rest: of a wage of 4, a share of 0.75 leaves
  // us 1.
  career.contracts[player!.id] = { ...contract, lent: 0.75 };
  const terms = { span: "season", share: 0.75, fee: 0, option: 0, season: 2026, round: 1 } as const;
  career.loans = [{ ...terms, player: player!.id, from: career.club, to: "corum" }];
  expect(wageBill(career)).toBeCloseTo(before - 0.75 * contract.wage, 3);
});

test("prizes fall with the place and the tier", () => {
  const career = madeCareer();
  expect([1, 2, 18].map((place) => computeLeaguePrize(career, place))).toEqual([14, 13.3, 1.3]);
  expect(computeLeaguePrize(career, 1, 2)).toBe(1.4);
  // Even a low place in a low tier earns a little; the prize does not reach zero.
  expect(computeLeaguePrize(career, 24, 6)).toBe(0.005);
});

test("the board sums up the year in words", () => {
  const wages = (now: number, income = 0) => ({ old: 10, now, income, isGift: false });
  // Income adds up to 7.2 from 2, 5 and 0.2. The wages are a cost and stay out, and the tiny prize
  // is too small to be named.
  const year = { bilet: 2, satis: 5, odul: 0.0001, maas: -9, diger: 0.2 };
  expect(getSeasonFinanceText(year, -1, wages(10.1))).toBe(
    "Geçen sezon kulübe 7,2 M € gelir girdi (bilet 2 M €, transfer geliri 5 M €, diğer 200 bin €). Kasa 1 M € ekside.",
  );
  expect(getSeasonFinanceText({ avrupa: 4 }, 3, wages(10), false)).toContain("(kıta kupası ");
  // Without income no sources are listed. The wage sentence appears because the budget fell from
  // 10 to 9 while less income is expected; the rise to 10.1 above got none.
  expect(getSeasonFinanceText({}, 3, wages(9, -1))).toBe(
    "Geçen sezon kulübe 0 € gelir girdi. Kasada 3 M € var. Gelirimiz düşeceği için maaş bütçesini biraz kıstık (geçen sezon 10 M €).",
  );
});
