import type { InboxSender } from "../../../career/records.ts";
import { translate } from "../../../i18n/translate.ts";
import type { LetterKind } from "../letter_kind.ts";

/** Something has happened at the club, whoever writes of it. */
export const decisionLetter: LetterKind = {
  isOf: ({ dilemma }) => dilemma !== undefined,
  look: (_, { from, dilemma }) => ({
    name: translate("Karar anı", "Decision"),
    role: roleOf(from),
    signature: translate("Menajerin defteri", "The manager's notebook"),
    stamp:
      dilemma!.pick === undefined ? undefined : { text: translate("Karar verildi", "Decided"), isGood: true },
  }),
};

function roleOf(from: InboxSender): string {
  if (from === "yonetim") return translate("Yönetim kurulu", "The board");
  if (from === "basin") return translate("Basın", "The press");
  return from === "yardimci" ? translate("Teknik ekip", "Coaching staff") : translate("Kulüp", "Club");
}
