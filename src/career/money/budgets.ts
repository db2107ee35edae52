import { clamp } from "../../model/clamp.ts";
import type { Money } from "../../model/ids.ts";
import type { FinanceProfile } from "../../world_data/people/records.ts";
import type { Career } from "../career.ts";
import { round3 } from "./accounts.ts";
import { computeTierMoneyFactor, usualTvMoney } from "./matchday_income.ts";
import type { FinanceYear } from "./records.ts";
import { getSponsorIncome } from "./sponsors.ts";
import { wageBill } from "./wage_bill.ts";

/** The money that the manager can move between transfers and wages. */
export interface BudgetPot {
  pot: Money;
  /** of the wage budget: what the contracts take */
  floor: Money;
  /** wages of a year */
  bill: Money;
  /** of the pot, the share for transfers */
  share: number;
}

export function computeBudgetPot(career: Career, bill = wageBill(career)): BudgetPot {
  const { wageBudget, transferBudget } = career.fin;
  const floor = Math.min(bill, wageBudget);
  const forTransfers = Math.max(0, transferBudget);
  const pot = round3(forTransfers + wageBudget - floor);
  return { pot, floor, bill, share: pot > 0 ? forTransfers / pot : 1 };
}

export function setBudgetSplit(career: Career, share: number, bill?: Money): void {
  const { pot, floor } = computeBudgetPot(career, bill);
  if (pot <= 0 || !Number.isFinite(share)) return;
  const forTransfers = clamp(share, 0, 1);
  career.fin.transferBudget = round3(forTransfers * pot);
  career.fin.wageBudget = round3(floor + (1 - forTransfers) * pot);
}

/** In Turkey no board gives less for a new season; millions a year. */
export const leastWageBudget = 7;

/** Of the income to expect, what a board gives for wages. */
export const wageBudgetIncomeShare = 0.65;

/** By the last year's gates and prizes. Nobody counts on selling players. */
export function projectSeasonIncome(career: Career, profile: FinanceProfile, year: FinanceYear): Money {
  const earned = (["bilet", "odul", "kupa", "avrupa"] as const).map((category) => year[category] ?? 0);
  return round3(
    getSponsorIncome(career, profile) +
      computeTierMoneyFactor(career) * usualTvMoney(profile) +
      earned.reduce((sum, amount) => sum + Math.max(0, amount), 0),
  );
}
