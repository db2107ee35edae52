/*
 * Puts the finances page together from its sections and handles what is done on it. Four key
 * figures at the top are buttons whose data attribute names a section's id, and the money-part
 * action scrolls there. The slider works in two stages: the live handler updates the figures
 * during a drag, and the budget action writes the new split into the career.
 */
import "./finances.css";
import type { Career } from "../../career/career.ts";
import { sumOf } from "../../career/money/accounts.ts";
import { computeBudgetPot, setBudgetSplit } from "../../career/money/budgets.ts";
import { getSponsorIncome } from "../../career/money/sponsors.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { HubPage } from "../page.ts";
import { renderAccountBook } from "./account_book.ts";
import { moveWithSlider, renderBudgetSplit, splitSteps } from "./budget_split.ts";
import { renderSeasonHistory } from "./season_history.ts";
import { formatSignedMoney } from "./signed_money.ts";
import { renderSponsorDeals } from "./sponsor_boards.ts";

/** The club's money: four figures that lead to their part of the page. */
export const financesPage: HubPage = {
  // The key figures stand outside the scrolling element, so they stay in place while the sections
  // move below them.
  render: (career) => `<div class="finances">
    <div class="key-figures panel flush">${keyFigures(career)}</div>
    <div class="scroll" tabindex="0" aria-label="${translate("Finans", "Finances")}">
      ${renderBudgetSplit(career)}
      ${renderAccountBook(career)}
      ${renderSeasonHistory(career)}
      ${renderSponsorDeals(career)}
    </div>
  </div>`,
  actions: {
    // The value is the slider's position as text: "250" of 1000 steps gives a share of 0.25 for
    // transfers, and "0" puts everything into wages. It must be divided by the same splitSteps
    // that the slider was drawn with.
    budget(career, value) {
      setBudgetSplit(career, Number(value) / splitSteps);
      return { changed: true };
    },
    "money-part": (_, part) => document.getElementById(part)?.scrollIntoView({ block: "start" }),
  },
  live: moveWithSlider,
};

function keyFigures(career: Career): string {
  const { balance, transferBudget, wageBudget, year, deals = [] } = career.fin;
  const { bill } = computeBudgetPot(career);
  // A wage budget of 0 or less counts as 0% used, which avoids dividing by zero. The warning
  // further down goes by the rounded percentage, so it agrees with the number shown: 100.4% reads
  // as 100 and stays soft, 100.6% reads as 101 and warns.
  const used = wageBudget > 0 ? bill / wageBudget : 0;
  // Spending is stored as negative amounts, so a plain sum over the categories gives the net.
  const net = sumOf(Object.values(year));
  const perYear = `<small>${translate("/yıl", "/yr")}</small>`;
  return [
    keyFigure("years", translate("Kasa", "Balance"), formatMoney(balance), {
      look: balance < 0 ? "bad" : "",
      line: translateWith("bu sezon {net}", "this season {net}", { net: formatSignedMoney(net) }),
      lineLook: net < 0 ? "bad" : "good",
    }),
    keyFigure("split", translate("Transfer bütçesi", "Transfer budget"), formatMoney(transferBudget)),
    keyFigure("split", translate("Maaş bütçesi", "Wage budget"), formatMoney(wageBudget) + perYear, {
      line: translateWith("maaşlar {bill} · {percent}", "wages {bill} · {percent}", {
        bill: formatMoney(bill),
        percent: formatPercent(used),
      }),
      lineLook: Math.round(100 * used) > 100 ? "warn" : "soft",
    }),
    keyFigure(
      "sponsors",
      translate("Sponsorluk", "Sponsorship"),
      formatMoney(getSponsorIncome(career)) + perYear,
      {
        line: translateWith("{n} sözleşme", "{n} {n:deal|deals}", { n: deals.length }),
      },
    ),
  ].join("");
}

/**
 * The two looks are CSS classes, one for the figure and one for the line below it. Without a line,
 * lineLook has no effect.
 */
interface FigureNote {
  look?: string;
  line?: string;
  lineLook?: string;
}

/**
 * The part must match the end of a section's id: years, split or sponsors. The sponsor section is
 * missing when there are no deals, and a click then finds no element and does nothing. Value and
 * line are inserted as they are, since a value may bring its own markup, such as the small "/yr".
 */
function keyFigure(
  part: string,
  name: string,
  value: string,
  { look = "", line, lineLook = "soft" }: FigureNote = {},
): string {
  const note = line === undefined ? "" : `<small class="small ${lineLook}">${line}</small>`;
  return `<button type="button" data-money-part="money-${part}"><small class="label">${name}</small><b class="${look}">${value}</b>${note}</button>`;
}
