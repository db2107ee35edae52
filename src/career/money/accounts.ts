import type { DualTextMarker } from "../../i18n/markers.ts";
import { makeTranslatedObject } from "../../i18n/translate.ts";
import type { ClubId, Money as Millions, Week } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { ClubAccounts, FinanceCategory, FinanceYear, LedgerEntry, Money } from "./records.ts";

/** The income that is the club's own doing comes first; selling players is no revenue. */
export const financeCategoryNames = makeTranslatedObject<FinanceCategory>(
  {
    bilet: "Bilet",
    yayin: "Yayın geliri",
    sponsor: "Sponsorluk",
    odul: "Derece ödülü",
    kupa: "Kupa",
    avrupa: "Avrupa",
    satis: "Transfer geliri",
    maas: "Maaşlar",
    hoca: "Teknik direktör",
    transfer: "Bonservis",
    imza: "İmza parası",
    menajer: "Menajer ücreti",
    bonus: "Bonus",
    diger: "Diğer",
  },
  {
    bilet: "Gate receipts",
    yayin: "TV money",
    sponsor: "Sponsorship",
    odul: "Prize money",
    kupa: "Cup",
    avrupa: "Europe",
    satis: "Transfer income",
    maas: "Wages",
    hoca: "Head coach",
    transfer: "Transfer fees",
    imza: "Signing-on fees",
    menajer: "Agent fees",
    bonus: "Bonuses",
    diger: "Other",
  },
);

export const financeCategories = Object.keys(financeCategoryNames) as readonly FinanceCategory[];
const incomeCategories = financeCategories.slice(0, 6);

/** Of a year's wages and sponsorship; the rest comes round by round. */
export const offSeasonShare = 18 / 52;

/** Rounds of the top league, whatever the club plays in. */
export const perRoundShare = (rounds: number): number => 34 / 52 / Math.max(1, rounds);

/** Thousands of euros; never a negative zero. */
export const round3 = (amount: Millions): Millions => Math.round(amount * 1000) / 1000 + 0;

/** Of a manager's first day at the club; the difficulty makes the budgets larger or smaller. */
export function newClubAccounts(club: ClubId, budgetFactor = 1): ClubAccounts {
  const { wages, transfer } = clubFinanceProfile(club);
  const wageBudget = round3(wages * budgetFactor);
  const transferBudget = round3(transfer * budgetFactor);
  return {
    balance: transfer,
    wageBudget,
    transferBudget,
    ledger: [],
    year: {},
    boardWage: wageBudget,
    boardTransfer: transferBudget,
  };
}

const longestLedger = 60;
const mostPastSeasons = 40;

/** The one way in which money comes and goes. Budgets are the caller's own matter. */
export function postLedgerEntry(accounts: ClubAccounts, entry: LedgerEntry, category: FinanceCategory): void {
  const { ledger, year } = accounts;
  entry.amount = round3(entry.amount);
  accounts.balance = round3(accounts.balance + entry.amount);
  ledger.push(entry);
  ledger.splice(0, ledger.length - longestLedger);
  year[category] = round3((year[category] ?? 0) + entry.amount);
}

export function addFinanceEntry(
  { fin }: Pick<Money, "fin">,
  round: Week,
  text: DualTextMarker,
  amount: Millions,
  category: FinanceCategory,
): void {
  postLedgerEntry(fin, { round, text, amount }, category);
}

export function closeFinanceSeason(accounts: ClubAccounts, season: number): void {
  const { year, balance, past = [] } = accounts;
  if (Object.keys(year).length) accounts.past = [...past, { season, year, balance }].slice(-mostPastSeasons);
  accounts.year = {};
}

/** Rounded: added in another order, the same amounts could be shown as another sum. */
export const sumOf = (amounts: readonly Millions[]): Millions =>
  round3(amounts.reduce((sum, amount) => sum + amount, 0));

/** All that came in, by the kinds that brought more than they cost. */
export const wholeIncome = (year: FinanceYear): Millions =>
  sumOf(Object.values(year).filter((amount) => amount > 0));

/**
 * Without the sales of players; costs that stand among it do not lower it. Of the last closed season, unless another one
 * is named; nothing before the first is closed.
 */
export function seasonRevenue({ past }: ClubAccounts, year = past?.at(-1)?.year): Millions | undefined {
  return year && sumOf(incomeCategories.map((category) => Math.max(0, year[category] ?? 0)));
}
