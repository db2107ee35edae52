import type { Career } from "../../../career/career.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { canRenewContract } from "../../../club/manager/contract.ts";
import { findContractTalk } from "../../../club/manager/contract_talks.ts";
import { translate } from "../../../i18n/translate.ts";
import { getClubName } from "../../../model/club_registry.ts";
import { hasPage } from "../../known_pages.ts";
import type { LetterKind, LetterLook } from "../letter_kind.ts";

/** Also what the club writes without naming another one. */
export const boardLetter: LetterKind = {
  isOf: ({ from, club }) => from === "yonetim" || (from === "kulup" && club === undefined),
  look: (career, letter) => ({
    name: getClubName(letter.to ?? career.club),
    role: translate("Yönetim kurulu", "The board"),
    signature: translate("Yönetim kurulu", "The board"),
    byHand: true,
    keys: renewalKey(career, letter),
    stamp: stampOf(letter),
  }),
};

/** Leads to the chairman's office. */
function renewalKey(career: Career, { renew, verdict }: InboxMessage): string {
  if (!renew || verdict || !hasPage("office") || !canRenewContract(career)) return "";
  const hasBegun = findContractTalk(career, career.club, "renew")?.offers.length;
  const text = hasBegun ? translate("Masaya dön", "Back to the table") : translate("Masaya otur", "Sit down");
  return `<button type="button" class="key gold" data-office="renew:${career.club}">${text}</button>`;
}

function stampOf({ renew, loanOpt, verdict }: InboxMessage): LetterLook["stamp"] {
  const isGood = verdict === "accepted";
  if (renew && isGood) return { text: translate("İmzalandı", "Signed"), isGood };
  if (loanOpt === undefined || !verdict) return undefined;
  const text = isGood
    ? translate("Opsiyon kullanıldı", "Option taken up")
    : translate("Opsiyon kullanılmadı", "Option declined");
  return { text, isGood };
}
