import type { Money } from "../../model/ids.ts";

/** Amounts that differ by less are the same. */
export const tiny = 1e-9;

/* The steps in which people haggle: the smaller an amount, the finer. */

export function wageStep(wage: Money): Money {
  if (wage < 0.05) return 0.001;
  if (wage < 0.5) return 0.01;
  return wage < 2 ? 0.05 : 0.1;
}

export function roundWage(wage: Money): Money {
  const step = wageStep(wage);
  return Math.max(0.001, Math.round(Math.round(wage / step) * step * 1000) / 1000);
}

/** The lowest of these wages that is enough. */
export function roundWageUp(wage: Money): Money {
  const step = wageStep(wage);
  return Math.max(0.001, Math.round(Math.ceil(wage / step - tiny) * step * 1000) / 1000);
}

export function feeStepSize(fee: Money): Money {
  if (fee < 0.1) return 0.005;
  if (fee < 1) return 0.05;
  if (fee < 5) return 0.1;
  return fee < 20 ? 0.5 : 1;
}

export function roundFeeToStep(fee: Money): Money {
  const step = feeStepSize(fee);
  return Math.max(0, Math.round(Math.round(fee / step) * step * 1000) / 1000);
}

/** The lowest of these fees that is enough, as a club names it: in full ten thousands. */
export function roundFeeUp(fee: Money): Money {
  const step = feeStepSize(fee);
  return Math.round(Math.ceil(fee / step - tiny) * step * 100) / 100;
}

/** Of the transfer budget that a board pledges. */
export function budgetStep(budget: Money): Money {
  if (budget < 0.2) return 0.01;
  if (budget < 2) return 0.1;
  return budget < 10 ? 0.5 : 1;
}

export function roundBudget(budget: Money, step: Money): Money {
  return Math.max(0, Math.round(Math.round(budget / step) * step * 100) / 100);
}
