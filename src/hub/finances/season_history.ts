/*
 * Turns the finished seasons and the running one into rows, and shows them as a chart of net
 * results above a table. financeHistory derives income, expense and net once, and chart, tooltips
 * and table all use those rows, so their figures agree. The income groups tie the mix bars to the
 * legend by position. The label for continental cups is shared with the sponsor boards.
 */
import type { Career } from "../../career/career.ts";
import { financeCategoryNames, round3, sumOf, wholeIncome } from "../../career/money/accounts.ts";
import type { FinanceCategory, FinanceYear } from "../../career/money/records.ts";
import { getCareerCountry, isUefaCountry } from "../../career/pyramid/league_format.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { Money } from "../../model/ids.ts";
import { formatSignedMoney } from "./signed_money.ts";

export interface FinanceSeason {
  season: number;
  year: FinanceYear;
  /** at its end, or today */
  balance: Money;
  /** it still runs */
  live?: true;
  /**
   * Expense is kept as a positive amount, so net is income minus expense.
   */
  income: Money;
  expense: Money;
  net: Money;
}

/**
 * Limits the finished seasons. The running one is added to them, which makes ten rows at most.
 */
const shownSeasons = 9;

/** Oldest first. */
export function financeHistory({ season, fin }: Pick<Career, "season" | "fin">): FinanceSeason[] {
  const { past = [], year, balance } = fin;
  // The running season is given the same shape as the stored ones and goes last, so there is at
  // least one row even in a new career.
  return [...past.slice(-shownSeasons), { season, year, balance, live: true } as const].map((row) => {
    const income = wholeIncome(row.year);
    // Without any spending the negated sum would be -0, and adding 0 turns that into a plain 0.
    const expense = -sumOf(Object.values(row.year).filter((amount) => amount < 0)) + 0;
    // Subtraction can leave floating-point remainders, as 0.3 - 0.1 gives 0.19999999999999998;
    // rounding removes them before the sign and size are judged.
    return { ...row, income, expense, net: round3(income - expense) };
  });
}

/** The years as columns over their table. */
export function renderSeasonHistory(career: Career): string {
  const rows = financeHistory(career);
  const sources = incomeGroups(career);
  const heads = [translate("Gider", "Expenditure"), translate("Net", "Net"), translate("Kasa", "Balance")];
  // The classes p1, p2 and so on follow the position in the list. renderIncomeMix numbers its
  // parts in the same way, so both must be given the same list.
  const legend = sources.map(({ label }, i) => `<span class="p${i + 1}">${label}</span>`);
  // The chart runs from oldest to newest, while the table rows are reversed to put the running
  // season on top. The id is the target of the balance figure at the head of the page.
  return `<section class="years panel" id="money-years">
    <h2 class="heading">${translate("Sezon sezon", "Season by season")} <small>${translate("net sonuç ve kasa", "net result and balance")}</small></h2>
    ${renderNetChart(rows)}
    <table class="table">
      <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Gelir", "Income")}</th>${heads.map((head) => `<th class="num">${head}</th>`).join("")}</tr></thead>
      <tbody>${rows
        .map((row) => seasonRow(row, sources))
        .reverse()
        .join("")}</tbody>
    </table>
    <p class="legend"><span>${translate("Gelirin kaynağı", "Income sources")}</span>${legend.join("")}</p>
  </section>`;
}

/**
 * The running season is marked by a class and a note, because its amounts are not final.
 */
function seasonRow(row: FinanceSeason, sources: readonly IncomeGroup[]): string {
  const { season, income, expense, net, balance, live } = row;
  const running = live ? `<br><small class="small soft">${translate("sürüyor", "in progress")}</small>` : "";
  return `<tr${live ? ' class="me"' : ""}><td>${seasonLabel(season)}${running}</td><td class="wide">${formatShortMoney(income)}${renderIncomeMix(row.year, sources)}</td><td class="num">${formatShortMoney(expense)}</td><td class="num ${net < 0 ? "bad" : "good"}">${formatSignedMoney(net, formatShortMoney)}</td><td class="num">${formatShortMoney(balance)}</td></tr>`;
}

const inPercent = (share: number): string => `${(100 * share).toFixed(2)}%`;

/** Gains rise from the line of zero, losses hang below it. */
export function renderNetChart(rows: readonly FinanceSeason[]): string {
  const top = Math.max(0, ...rows.map(({ net }) => net));
  // The height covers the largest gain plus the deepest loss. Nets of 6 and -2 give 8, so the zero
  // line lies at 75% and the bars take 75% and 25%. If all nets are 0, the scale becomes 1 and the
  // divisions below give 0 instead of NaN.
  const scale = top + Math.max(0, ...rows.map(({ net }) => -net)) || 1;
  // With no starting value, reduce needs at least one row, which financeHistory provides. On a tie
  // the earlier season stays.
  const extreme = rows.reduce((most, row) => (Math.abs(row.net) > Math.abs(most.net) ? row : most));
  const bars = rows.map((row) => {
    const { net, live } = row;
    const look = `bar ${net < 0 ? "bad hangs" : "good"}${live ? " now" : ""}`;
    // Amounts are written on two bars at most, the running season and the most extreme one; the
    // others give theirs in the tooltip.
    const value = live || row === extreme ? `<b>${formatSignedMoney(net)}</b>` : "";
    const tip = describeSeason(row);
    return `<button type="button" class="${look}" style="--value:${inPercent(Math.abs(net) / scale)}" aria-label="${tip}">${value}<span class="tooltip">${tip}</span></button>`;
  });
  const steps = rows.map(({ season }) => `<li>${shortSeasonLabel(season)}</li>`);
  const name = translate("Sezon sezon net sonuç", "Net result by season");
  return `<figure class="chart" role="group" aria-label="${name}"><div class="plot bars" style="--zero:${inPercent(top / scale)}">${bars.join("")}</div><ol class="steps">${steps.join("")}</ol></figure>`;
}

/** "26-27"; a season of one calendar year stays as it is. */
function shortSeasonLabel(season: number): string {
  // "2026-27" has more than four characters and loses its first two, while "2026" is kept whole.
  const label = seasonLabel(season);
  return label.length > 4 ? label.slice(2) : label;
}

/**
 * Serves both as tooltip and as aria-label, so it must remain plain text without markup.
 */
function describeSeason({ season, income, expense, net, balance, live }: FinanceSeason): string {
  return translateWith(
    "{season}{running} · gelir {income} · gider {expense} · net {net} · kasa {balance}",
    "{season}{running} · income {income} · expenditure {expense} · net {net} · balance {balance}",
    {
      season: seasonLabel(season),
      running: live ? ` (${translate("sürüyor", "in progress")})` : "",
      income: formatMoney(income),
      expense: formatMoney(expense),
      net: formatSignedMoney(net),
      balance: formatMoney(balance),
    },
  );
}

interface IncomeGroup {
  label: string;
  categories: readonly FinanceCategory[];
}

/**
 * The same income goes by a different name depending on whether the career's country belongs to
 * UEFA.
 */
export const continentalCupLabel = (career: Pick<Career, "world">): string =>
  isUefaCountry(getCareerCountry(career))
    ? translate("Avrupa", "Europe")
    : translate("Kıta kupası", "Continental cup");

/** Where the money comes from; the colours follow this order. */
const incomeGroups = (career: Pick<Career, "world">): IncomeGroup[] => [
  { label: translate("Bilet", "Tickets"), categories: ["bilet"] },
  { label: translate("Yayın", "TV"), categories: ["yayin"] },
  { label: translate("Sponsor", "Sponsors"), categories: ["sponsor"] },
  { label: translate("Ödül ve kupa", "Prizes & cups"), categories: ["odul", "kupa"] },
  {
    label: continentalCupLabel(career),
    categories: ["avrupa"],
  },
  { label: financeCategoryNames.satis, categories: ["satis"] },
];

function renderIncomeMix(year: FinanceYear, groups: readonly IncomeGroup[]): string {
  // Negative amounts count as 0, so a loss in one category can't shrink its group. Tickets of 6
  // with odul and kupa at 1 each give 6 and 2, hence shares of 75% and 25%.
  const values = groups.map(({ categories }) =>
    sumOf(categories.map((category) => Math.max(0, year[category] ?? 0))),
  );
  // Adds up the grouped categories alone, so the shares refer to this sum and not to the season's
  // whole income. At 0 an empty bar is returned before anything is divided by it.
  const all = sumOf(values);
  if (all === 0) return '<span class="mix"></span>';
  // Empty groups are dropped here, after numbering, so the fourth group keeps the class p4 even
  // when those before it earned nothing.
  const parts = values.flatMap((value, i) =>
    value > 0 ? [{ share: value / all, look: `p${i + 1}`, label: groups[i]!.label }] : [],
  );
  const name = parts.map(({ share, label }) => `${label} ${formatPercent(share)}`).join(", ");
  return `<span class="mix" role="img" aria-label="${name}">${parts.map(({ share, look }) => `<i class="${look}" style="--value:${(100 * share).toFixed(2)}"></i>`).join("")}</span>`;
}
