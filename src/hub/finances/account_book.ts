/*
 * Renders the two-page account book as HTML strings: recent cash movements on one side, the
 * running season's totals by category on the other. Both sides read career.fin and change nothing.
 * Ledger entries are grouped by week label, while the season side works from the signed sums in
 * fin.year, where income is positive and spending negative. Debts still to be paid to other clubs
 * follow below, turned negative so that they read like expenses. The lines share two small
 * builders, which escape their text and leave sign and colour to signedMoney.
 */
import type { Career } from "../../career/career.ts";
import { financeCategories, financeCategoryNames, sumOf, wholeIncome } from "../../career/money/accounts.ts";
import type { FinanceCategory, FinanceYear, LedgerEntry } from "../../career/money/records.ts";
import { findPlayer } from "../../career/whereabouts.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import { appearancesForBonus } from "../../transfers/bonuses.ts";
import { weekOfPastRecord, weekOfRecord } from "../frame/week_label.ts";
import { formatSignedMoney, signedMoney } from "./signed_money.ts";

/** It lies open: on the left the last weeks, on the right the season by what came in and went out. */
export const renderAccountBook = (career: Career): string =>
  `<div class="book card paper">${renderCashBook(career)}${renderSeasonAccounts(career)}</div>`;

/**
 * Counts distinct week labels, not ledger entries, so one busy week takes up a single place.
 */
const shownWeeks = 3;

function renderCashBook(career: Career): string {
  const { club, fin, season } = career;
  const { balance, ledger } = fin;
  // Round 0 marks entries made between seasons, and the last of them divides the ledger. With
  // rounds 33, 34, 0, 0, 1 this gives 3: the first two entries belong to last season, the final
  // one to this season. Without a round 0 it is -1, and every entry counts as this season's.
  const summer = ledger.map(({ round }) => round).lastIndexOf(0);
  const weeks = ledger.map((entry, i) => {
    if (entry.round === 0) return translate("Sezon arası", "Off-season");
    return i < summer ? weekOfPastRecord(career, season - 1, entry) : weekOfRecord(career, entry);
  });
  // The ledger runs from oldest to newest, and a Set keeps the order of first appearance. The
  // slice therefore takes the latest three labels, and the reversal puts the newest on top.
  const shown = [...new Set(weeks)].slice(-shownWeeks).reverse();
  const lines = shown.map((week) => {
    // Labels share their index with the ledger, so comparing weeks[i] collects the entries of a
    // week. Within the week they keep ledger order, below a line with their sum.
    const entries = ledger.filter((_, i) => weeks[i] === week);
    return sumLine(week, sumOf(entries.map(({ amount }) => amount))) + entries.map(ledgerLine).join("");
  });
  // A career can begin in mid-season, so from round 2 on the text must not speak of the season's
  // first week.
  const empty =
    career.round > 1
      ? translate("Bu haftadan sonra defter dolmaya başlar.", "The book starts filling up after this week.")
      : translate(
          "Sezonun ilk haftasından sonra defter dolmaya başlar.",
          "The book starts filling up after the first week of the season.",
        );
  return `<section>
    <header class="ruled"><h2 class="heading">${translate("Kasa defteri", "Cash book")} <small>${clubNameMarkup(club)}</small></h2><span><small>${translate("Kasa", "Balance")}</small> <b class="money ${balance < 0 ? "bad" : "good"}">${formatShortMoney(balance)}</b></span></header>
    ${lines.join("") || `<p class="none">${empty}</p>`}
  </section>`;
}

/** By the seasons before which they are paid. */
function renderInstalments({ due = [] }: Career["fin"]): string {
  if (!due.length) return "";
  // Debts are stored as positive amounts and negated here. The round of 0 merely completes the
  // LedgerEntry type, as ledgerLine reads nothing but text and amount.
  const lines = due.map(({ season, text, amount }) =>
    ledgerLine({ round: 0, text: `${resolveDualText(text)} · ${seasonLabel(season)}`, amount: -amount }),
  );
  // Debts of 2.25 and 1 give -3.25 for the heading line.
  const owed = -sumOf(due.map(({ amount }) => amount));
  return sumLine(translate("Taksit borcu", "Instalments due"), owed) + lines.join("");
}

/** Owed to sellers once their men have played enough for us. */
function renderBonuses(career: Career): string {
  const { bonuses = [] } = career.transfers;
  if (!bonuses.length) return "";
  const lines = bonuses.map(({ player, club, amount, apps }) => {
    // A player who can't be found leaves the name empty, but the debt is still listed and counted.
    const name = findPlayer(career.world, player)?.player.name ?? "";
    const text = `${name} → ${getClubName(club)} · ${apps}/${appearancesForBonus}`;
    return ledgerLine({ round: 0, text, amount: -amount });
  });
  // This is the sum if all the men reach the required appearances, whatever they have played so
  // far.
  const most = -sumOf(bonuses.map(({ amount }) => amount));
  return sumLine(translate("Bonus · 25 maç", "Bonus · 25 apps"), most) + lines.join("");
}

/**
 * The text is escaped because a ledger entry may hold characters such as "<". The amount is
 * already markup and must not be escaped again.
 */
const ledgerLine = ({ text, amount }: LedgerEntry): string =>
  `<p><span>${escapeHtml(text)}</span>${signedMoney(amount)}</p>`;

/**
 * The look is joined straight onto the class "sum", so it has to begin with a space, as " net"
 * does.
 */
const sumLine = (name: string, sum: Money, look = ""): string =>
  `<p class="sum${look}"><span>${escapeHtml(name)}</span>${signedMoney(sum)}</p>`;

/** Less than half a thousand euros is nothing. */
const leastShown = 0.0005;

function renderSeasonAccounts(career: Career): string {
  const { season, round, fin } = career;
  const { year } = fin;
  // Absent categories count as 0 and drop out here. What remains is present and not zero, which
  // the non-null assertions and the split into above and below 0 further down depend on.
  const shown = financeCategories.filter((category) => Math.abs(year[category] ?? 0) >= leastShown);
  const empty =
    round > 1
      ? translate("Bu haftadan sonra hesap dolmaya başlar.", "The accounts start filling up after this week.")
      : translate(
          "Sezonun ilk haftasından sonra hesap dolmaya başlar.",
          "The accounts start filling up after the first week of the season.",
        );
  // Adds up the shown categories alone, so the net agrees with the lines above it: income of 2 and
  // wages of -5 give -3.
  const net = sumOf(shown.map((category) => year[category]!));
  const lines = [
    accountGroup(
      translate("Gelir", "Income"),
      "in",
      year,
      shown.filter((category) => year[category]! > 0),
    ),
    accountGroup(
      translate("Gider", "Expenditure"),
      "out",
      year,
      shown.filter((category) => year[category]! < 0),
    ),
    sumLine(translate("Net", "Net"), net, " net"),
  ];
  // The net line exists even in an empty year, so the test is on the shown categories and not on
  // the lines.
  return `<section>
    <header class="ruled"><h2 class="heading">${translate("Sezonun hesabı", "Season accounts")}</h2><small>${seasonLabel(season)}</small></header>
    ${shown.length ? lines.join("") : `<p class="none">${empty}</p>`}
    ${lastSeason(fin)}
    ${renderInstalments(fin)}${renderBonuses(career)}
  </section>`;
}

/** A marker pen shows which lines are the long ones. */
function accountGroup(
  name: string,
  look: "in" | "out",
  year: FinanceYear,
  categories: readonly FinanceCategory[],
): string {
  // Leaves out the heading too, and keeps Math.max from running on an empty list, where it would
  // return -Infinity.
  if (!categories.length) return "";
  const largest = Math.max(...categories.map((category) => Math.abs(year[category]!)));
  const lines = categories.map((category) => {
    const amount = year[category]!;
    // The bar is relative to the largest line of its own group: expenses of -5 and -1 get 100% and
    // 20%. Income and expenditure bars are therefore not on one scale.
    const share = Math.round((100 * Math.abs(amount)) / largest);
    return `<p class="share ${look}" style="--value:${share}%"><span>${escapeHtml(financeCategoryNames[category])}</span>${signedMoney(amount)}</p>`;
  });
  return sumLine(name, sumOf(categories.map((category) => year[category]!))) + lines.join("");
}

/**
 * Takes the newest finished season from the end of fin.past, and gives nothing in a career without
 * one. The net is passed in as ready markup, so the finished text goes into the paragraph
 * unescaped.
 */
function lastSeason(fin: Career["fin"]): string {
  const last = fin.past?.at(-1);
  if (!last) return "";
  const net = sumOf(Object.values(last.year));
  const text = translateWith(
    "{season}: gelir {revenue} · net {net}",
    "{season}: income {revenue} · net {net}",
    {
      season: seasonLabel(last.season),
      revenue: formatMoney(wholeIncome(last.year)),
      net: `<b class="${net < 0 ? "bad" : "good"}">${formatSignedMoney(net)}</b>`,
    },
  );
  return `<p class="last small soft"><span>${text}</span></p>`;
}
