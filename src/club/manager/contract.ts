import { type Career, isUnemployed } from "../../career/career.ts";
import { addFinanceEntry, round3 } from "../../career/money/accounts.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, markMoney } from "../../i18n/markers.ts";
import type { Money, Week } from "../../model/ids.ts";
import type { ManagerDeal, ManagerTerms } from "./records.ts";

export function datedManagerDeal(terms: ManagerTerms, season: number): ManagerDeal {
  return { ...terms, since: season, until: season + terms.years - 1 };
}

/** What follows "Your contract". */
export function describeManagerContract({ wage, budget, until }: ManagerDeal): DualTextMarker {
  const values = { season: seasonLabel(until), wage: markMoney(wage), budget: markMoney(budget) };
  return budget > 0
    ? dualWith(
        "{season} sezonunun sonuna kadar, yıllık {wage}; her sezon en az {budget} transfer bütçesi",
        "runs until the end of {season} at {wage} a year, with at least {budget} to spend every season",
        values,
      )
    : dualWith(
        "{season} sezonunun sonuna kadar, yıllık {wage}",
        "runs until the end of {season} at {wage} a year",
        values,
      );
}

/** What his contract promises the manager for this season's transfers. */
export const pledgedBudget = ({ deal, season }: Pick<Career, "deal" | "season">): Money =>
  deal && deal.until >= season ? deal.budget : 0;

/** Seasons; the share is what is left of the running one. */
export function dealYearsLeft({ until }: ManagerDeal, season: number, share: number): number {
  return Math.max(0, until - season + share);
}

/** What a dismissal costs the club. */
export function dealCompensation(deal: ManagerDeal, season: number, share: number): Money {
  return round3(deal.release * deal.wage * dealYearsLeft(deal, season, share));
}

/** The same after a week of the running season. */
export function compensationNow(career: Career, week: Week): Money {
  const rounds = getLeagueRounds(career);
  const share = Math.max(0, (rounds - week) / rounds);
  return career.deal ? dealCompensation(career.deal, career.season, share) : 0;
}

/** Weeks without any trust that the board sits out because a dismissal is dear. */
export const compensationGraceWeeks = (deal?: ManagerDeal): number => Math.round(2 * (deal?.release ?? 0));

export function payManagerWage(
  career: Career,
  round: Week,
  shareOfYear: number,
  text = dualText("Teknik direktör maaşı", "Manager's wage"),
): void {
  if (!career.deal || isUnemployed(career)) return;
  // by what is due until now: a week in the smallest countries is worth less than the accounts can hold
  const { wage } = career.deal;
  const dueBy = (payday: number): Money => round3(wage * shareOfYear * payday);
  const payday = Math.max(1, round);
  const amount = round3(dueBy(payday) - dueBy(payday - 1));
  addFinanceEntry(career, round, text, -amount, "hoca");
  career.earned = round3(career.earned + amount);
}

/** The week in which the board speaks of a contract that ends. */
export const getRenewalTalkRound = (career: Career): Week => Math.round((getLeagueRounds(career) * 26) / 34);
