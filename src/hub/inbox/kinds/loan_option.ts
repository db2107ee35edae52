/*
 * Offers the choice to buy a player on loan and passes the answer to decideLoanOption. The keys
 * carry loanOpt, not the letter's id, so both actions receive a player and not a letter.
 */
import type { Career } from "../../../career/career.ts";
import { isInboxItemActionable } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { findLoan } from "../../../career/whereabouts.ts";
import { formatMoney } from "../../../i18n/money.ts";
import { translate } from "../../../i18n/translate.ts";
import { decideLoanOption } from "../../../transfers/loan_options.ts";
import type { Action, Outcome } from "../../page.ts";

/** Whether we buy a player who has been with us on loan. */
export function loanOptionKeys(career: Career, letter: InboxMessage): string {
  const { loanOpt } = letter;
  const loan = loanOpt === undefined ? undefined : findLoan(career, loanOpt);
  // Without a loan for that id there is no option price to show, so the keys are left out, as they
  // are for a letter that can't be acted on.
  if (!loan || !isInboxItemActionable(career, letter)) return "";
  const take = `<b>${translate("Opsiyonu kullan", "Take up the option")}</b><small>${formatMoney(loan.option)}</small>`;
  return `<button type="button" class="key gold lines" data-optyes="${loanOpt}">${take}</button><button type="button" class="key" data-optno="${loanOpt}">${translate("Kullanma", "Decline")}</button>`;
}

/**
 * A refusal is added to changed: true, not put in its place.
 */
function decide(career: Career, player: string, take: boolean): Outcome {
  const refused = decideLoanOption(career, Number(player), take);
  return { changed: true, ...(refused && { refused }) };
}

export const loanOptionActions: Record<string, Action> = {
  optyes: (career, player) => decide(career, player, true),
  optno: (career, player) => decide(career, player, false),
};
