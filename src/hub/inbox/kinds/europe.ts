/*
 * Draws up the paper of letters sent by "uefa" and offers a key for the draw when the letter
 * carries one that canWatchDraw lets this career see.
 */
import { translate } from "../../../i18n/translate.ts";
import { canWatchDraw, openDraw } from "../../cups/draw_page.ts";
import type { LetterKind } from "../letter_kind.ts";
import { senderName } from "../senders.ts";

/** From the European union; of a draw with our club the ceremony can be seen again. */
export const europeanLetter: LetterKind = {
  isOf: ({ from }) => from === "uefa",
  look(career, letter) {
    const { draw } = letter;
    // Built even when draw is undefined, but the spread below lets it through only after both
    // checks pass.
    const watch = `<button type="button" class="key" data-draw="${draw}">${translate("Kura törenini izle", "Watch the draw")}</button>`;
    return {
      name: senderName(letter),
      role: translate("Kulüp yarışmaları", "Club competitions"),
      signature: translate("Kulüp yarışmaları müdürlüğü", "Club competitions directorate"),
      ...(draw && canWatchDraw(career, draw) && { keys: watch }),
    };
  },
  actions: { draw: (_, cup, { hub }) => openDraw(hub, cup) },
};
