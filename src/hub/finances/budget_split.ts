/*
 * Draws the slider that divides money between transfer fees and wages, and keeps its two figures
 * up to date while it is dragged. The markup carries the pot and the floor as data attributes, so
 * the input listener can work out both amounts without the career. Dragging changes just the
 * display; storing a new split is left to the page's budget action. The share is the part that
 * goes to fees, and the slider holds it as a whole number from 0 to splitSteps.
 */
import type { Career } from "../../career/career.ts";
import { type BudgetPot, computeBudgetPot } from "../../career/money/budgets.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";

/** One fader moves the money: fees to the left of it, wages to the right. */
export const splitSteps = 1000;

/**
 * A share of 0.25 becomes "25.0%", the form that the --value style property takes.
 */
const percentOf = (share: number): string => `${(100 * share).toFixed(1)}%`;

/** Alone, or below its name, in a label of the class "slider". */
function rangeOfPot({ pot, floor, share }: BudgetPot): string {
  // The names data-budget, data-pot and data-floor are read back by moveWithSlider, so they must
  // change together with it. A step of 5 in 1000 moves half a percent of the pot, and an empty or
  // negative pot disables the input.
  const label = translate("Bütçe dengesi: transfer ve maaş", "Budget split: transfers and wages");
  return `<input type="range" max="${splitSteps}" step="5" value="${Math.round(splitSteps * share)}" data-budget data-pot="${pot}" data-floor="${floor}" aria-label="${label}"${pot <= 0 ? " disabled" : ""}>`;
}

/**
 * The slider without hint or figures. The input has to be a direct child of the label, since
 * moveWithSlider sets --value on its parent.
 */
export const budgetFader = (pot: BudgetPot): string =>
  `<label class="slider" style="--value:${percentOf(pot.share)}">${rangeOfPot(pot)}</label>`;

export function renderBudgetSplit(career: Career): string {
  const { transferBudget, wageBudget } = career.fin;
  const split = computeBudgetPot(career);
  const { pot, floor, bill, share } = split;
  const isStuck = pot <= 0;
  const values = { bill: formatMoney(bill), one: formatMoney(1) };
  // The cases run from worst to mildest, and the first match wins. With a floor of 10, a pot of 5
  // and a wage budget of 12, a bill of 16 is more than even the whole pot could cover, 13 can be
  // covered by moving money, and 11 already fits. Testing against wageBudget first would hide the
  // second case.
  const hint = isStuck
    ? translateWith(
        "Maaşlar ({bill}) bütçenin üstünde: kaydırılacak para yok.",
        "Wages ({bill}) are over budget: there's nothing to move.",
        values,
      )
    : bill > floor + pot
      ? translateWith(
          "Maaşlar ({bill}) bütçenin çok üstünde; transfer parası da yetmez. Oyuncu almak için önce sat ya da kiraya ver.",
          "Wages ({bill}) are over budget by more than your transfer money. To sign anyone, first sell or loan players out.",
          values,
        )
      : bill > wageBudget
        ? translateWith(
            "Maaşlar ({bill}) bütçenin üstünde. Oyuncu almak için maaşlara para kaydır.",
            "Wages ({bill}) are over budget. To sign anyone, move money across to wages.",
            values,
          )
        : translateWith(
            "Maaşlar şu an {bill}; maaş bütçesi bunun altına inmez. Para bire bir geçer: yılda {one} maaş, {one} bonservis eder.",
            "Wages are currently {bill}; the wage budget can't go below that. Money moves one to one: {one} a year in wages equals {one} in fees.",
            values,
          );
  // The id is where the key figures above lead, and the data-of names are those that
  // moveWithSlider looks up.
  return `<section class="split-money panel${isStuck ? " stuck" : ""}" id="money-split">
    <div><span class="label">${translate("Transfer", "Transfers")}</span><output data-of="fees">${formatShortMoney(transferBudget)}</output></div>
    <label class="slider" style="--value:${percentOf(share)}"><b class="label">${translate("Bütçe dengesi", "Budget split")} <small>${translate("transfer ⇄ maaş", "transfers ⇄ wages")}</small></b>${rangeOfPot(split)}<small>${hint}</small></label>
    <div><span class="label">${translate("Maaş bütçesi", "Wage budget")}</span><span class="yearly"><output data-of="wages">${formatShortMoney(wageBudget)}</output><small> / ${translate("yıl", "yr")}</small></span></div>
  </section>`;
}

/** The two figures follow the fader while it is held. */
export function moveWithSlider(root: HTMLElement): () => void {
  const move = ({ target }: Event): void => {
    // One listener on the root hears all inputs within it, so others must be turned away here. The
    // bare data-budget attribute reads as an empty string, which is why the test is for undefined
    // and not for truth.
    if (!(target instanceof HTMLInputElement) || target.dataset["budget"] === undefined) return;
    const share = Number(target.value) / splitSteps;
    const [pot, floor] = [Number(target.dataset["pot"]), Number(target.dataset["floor"])];
    target.parentElement!.style.setProperty("--value", percentOf(share));
    const write = (name: string, amount: number): void => {
      root.querySelector(`[data-of="${name}"]`)!.textContent = formatShortMoney(amount);
    };
    write("fees", share * pot);
    // What doesn't go to fees is added to the floor. At slider value 250 the fees get a quarter of
    // the pot and the wages get the floor plus three quarters; at 1000 the wages are down to the
    // floor.
    write("wages", floor + (1 - share) * pot);
  };
  root.addEventListener("input", move);
  // The caller gets back the function that removes the listener; it needs the same move reference
  // that was added.
  return () => root.removeEventListener("input", move);
}
