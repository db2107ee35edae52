/*
 * Small building blocks that the market's papers share: rows of chips, the money stepper, the wage
 * budget meter and a few short texts. They return markup or plain values and keep no state; a tap
 * reaches an action through the data attribute named by the caller. The stepper sends a direction,
 * not an amount, and nextFee turns that direction into the new fee.
 */
import type { Career } from "../../career/career.ts";
import { feeStepSize, roundFeeToStep, tiny } from "../../career/money/steps.ts";
import { wageBill } from "../../career/money/wage_bill.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import type { Money } from "../../model/ids.ts";

/* What stands on the papers of the market: choices, sums, the wage budget. */

type Value = string | number;

/** One of a few; the labels are markup. Those in `closed` cannot be chosen. */
export function chipRow<T extends Value>(
  action: string,
  options: readonly (readonly [value: T, label: string])[],
  chosen: T | undefined,
  closed: readonly T[] = [],
): string {
  // The comparison is strict, so a number kept as text would leave its chip unmarked; actions have
  // to convert what they receive before storing it.
  const chips = options.map(([value, label]) =>
    chipMarkup(action, value, value === chosen, label, closed.includes(value) ? " disabled" : ""),
  );
  return `<div class="chips">${chips.join("")}</div>`;
}

/**
 * The keys send -1 or 1 under the given action. An amount of 0 is shown as "none" and not as a
 * sum.
 */
export function moneyStepper(action: string, amount: Money, name: string): string {
  const key = (direction: number, sign: string, label: string): string =>
    `<button type="button" class="key" data-${action}="${direction}" aria-label="${label}">${sign}</button>`;
  return `<span class="stepper" role="group" aria-label="${name}">${key(-1, "−", translate("azalt", "lower"))}<output>${amount > 0 ? formatShortMoney(amount) : translate("yok", "none")}</output>${key(1, "+", translate("artır", "raise"))}</span>`;
}

/** Where the steps change, the way down takes the finer ones. */
export function nextFee(fee: Money, direction: number): Money {
  // Going down, the step is looked up just below the fee: at 1 that gives 0.05 and so 0.95, while
  // going up from 1 uses 0.1 and gives 1.1. Without tiny, the way down would skip 0.95.
  return roundFeeToStep(fee + direction * feeStepSize(direction < 0 ? fee - tiny : fee));
}

export const shareText = (share: number): string => formatPercent(share);

export const noneOr = (value: number, text: (value: number) => string): string =>
  value > 0 ? text(value) : translate("Yok", "None");

/** What the wage budget would bear. */
export function renderWageBudgetMeter(career: Career, added: Money, label: string): string {
  const bill = wageBill(career);
  const budget = career.fin.wageBudget;
  const left = budget - bill - added;
  // The longest of the amounts fills the bar. With a budget of 200, a bill of 150 and 70 added,
  // the scale is 220: the parts are 68.2% and 31.8%, and the budget ends at 90.9%. The 0.001
  // avoids dividing by zero when all of them are 0.
  const scale = Math.max(budget, bill + added, 0.001);
  const part = (amount: Money): string => `${clamp((100 * amount) / scale, 0, 100).toFixed(1)}%`;
  const [wages, more, whole] = [bill, added, budget].map((amount) => formatMoney(amount));
  // The bar is a picture made by styles alone, so this sentence says the same for screen readers.
  const name = translateWith(
    "Maaş bütçesi: maaşlar {wages}, {label} {more}, bütçe {whole}",
    "Wage budget: wages {wages}, {label} {more}, budget {whole}",
    { wages: wages!, label, more: more!, whole: whole! },
  );
  // Exactly 0 still counts as remaining. A shortfall is turned positive before it is shown, so -20
  // reads as 20 over.
  const rest =
    left >= 0
      ? `<span class="soft">${translate("Kalır", "Remaining")} <b>${formatMoney(left)}</b></span>`
      : `<span class="bad">${translateWith("<b>{amount}</b> aşıyor", "<b>{amount}</b> over", { amount: formatMoney(-left) })}</span>`;
  return `<div class="wages"><div class="budget" style="--bill:${part(bill)};--added:${part(added)};--room:${part(budget)}" role="img" aria-label="${escapeHtml(name)}"></div><p class="figures small"><span class="soft">${translate("Maaşlar", "Wages")} <b>${wages}</b></span><span class="mine">${label} <b>+${more}</b></span><span class="soft">${translate("Bütçe", "Budget")} <b>${whole}</b></span>${rest}</p></div>`;
}

/** The prices to choose from, with one that came about otherwise. */
export const pricesWith = (prices: readonly Money[], chosen: Money): Money[] =>
  [...new Set([...prices, chosen])].sort((a, b) => a - b);

/** Why the paper is still here. */
export const noteOf = (note: string | undefined): string =>
  note === undefined ? "" : `<p class="refusal">${escapeHtml(resolveDualText(note))}</p>`;

/**
 * Built on each call, so that its label follows the language in use.
 */
export const backToList = (): string =>
  `<button type="button" class="key gold" data-market-back>${translate("Transfer listesine dön", "Back to the list")}</button>`;
