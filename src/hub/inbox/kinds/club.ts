import type { InboxMessage } from "../../../career/records.ts";
import { translate } from "../../../i18n/translate.ts";
import { clubShortLabel } from "../../../markup/crest_drawing.ts";
import { escapeHtml, kitColourVariables, lineMarkup } from "../../../markup/markup.ts";
import { findClub } from "../../../model/club_registry.ts";
import { type LetterKind, type LetterLook, letterText } from "../letter_kind.ts";

/** From another club. */
export const clubLetter: LetterKind = {
  isOf: ({ from, club }) => from === "kulup" && club !== undefined,
  look(_, letter) {
    const id = letter.club!;
    const club = findClub(id);
    const name = club?.name ?? id;
    return {
      name,
      role: translate("Kulüp başkanlığı", "Chairman's office"),
      signature: name,
      ...(club && { kit: kitColourVariables(club.colors) }),
      text: letterText(letter) + thread(letter),
      stamp: stampOf(letter),
    };
  },
};

/** What has been said so far. */
function thread({ thread = [], club }: InboxMessage): string {
  if (thread.length === 0) return "";
  const [we, they] = [translate("Biz", "Us"), escapeHtml(clubShortLabel(club!) || club!)];
  const lines = thread.map(
    ({ ours, theirs }) =>
      `<div><dt>${we}</dt><dd>${lineMarkup(ours)}</dd></div><div><dt>${they}</dt><dd>${lineMarkup(theirs)}</dd></div>`,
  );
  return `<dl class="thread">${lines.join("")}</dl>`;
}

function stampOf({ verdict, job }: InboxMessage): LetterLook["stamp"] {
  if (!verdict) return undefined;
  const texts = {
    accepted: job ? translate("İmzalandı", "Signed") : translate("Kabul edildi", "Accepted"),
    rejected: job ? translate("Geri çevrildi", "Turned down") : translate("Reddedildi", "Rejected"),
    expired: translate("Süresi doldu", "Expired"),
    withdrawn: translate("Geri çekildi", "Withdrawn"),
  };
  return { text: texts[verdict], isGood: verdict === "accepted" };
}
