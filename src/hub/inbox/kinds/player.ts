/*
 * Renders a letter from "oyuncu" as a handwritten note, with a key to call the player in while the
 * letter can be acted on, and a stamp once it has a verdict.
 */
import { isInboxItemActionable } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { findOwnPlayer } from "../../../career/whereabouts.ts";
import { resolveDualText } from "../../../i18n/markers.ts";
import { translate } from "../../../i18n/translate.ts";
import { translateWith } from "../../../i18n/translate_with.ts";
import { lineMarkup } from "../../../markup/markup.ts";
import type { LetterKind, LetterLook } from "../letter_kind.ts";

/** A note in his own hand. */
export const playerLetter: LetterKind = {
  isOf: ({ from }) => from === "oyuncu",
  look(career, letter) {
    const player = letter.meet === undefined ? undefined : findOwnPlayer(career, letter.meet);
    // When the player isn't found among our own, the name comes from the title, up to its first
    // colon: "Name: subject" gives "Name". A title with no colon is used whole.
    const name = player?.name ?? resolveDualText(letter.title).split(":")[0]!;
    return {
      name,
      role: player
        ? translateWith("Oyuncu · {no} numara", "Player · no. {no}", { no: player.no })
        : translate("Oyuncu", "Player"),
      signature: player ? translateWith("{name}, {no}", "{name}, {no}", { name, no: player.no }) : name,
      byHand: true,
      text: letter.body.map((text) => `<p class="hand">${lineMarkup(text)}</p>`).join(""),
      keys: isInboxItemActionable(career, letter)
        ? `<button type="button" class="key gold" data-meet="${letter.meet}">${translate("Odana çağır", "Call to your office")}</button>`
        : "",
      stamp: stampOf(letter),
    };
  },
};

/**
 * Without a verdict there is no stamp, which leaves the letter's foot free for the keys. Any
 * verdict besides the two named ones counts as left unanswered.
 */
function stampOf({ verdict }: InboxMessage): LetterLook["stamp"] {
  if (verdict === "accepted") return { text: translate("Görüşüldü", "Talked"), isGood: true };
  if (verdict === "rejected") return { text: translate("Kırgın ayrıldı", "Left upset"), isGood: false };
  return verdict && { text: translate("Cevapsız kaldı", "Left unanswered"), isGood: false };
}
