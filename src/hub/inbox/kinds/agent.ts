/*
 * Dresses an agent's letter around the player whose id is in `pitch`. His portrait beside the text
 * and the key to his card both hang on finding him; without him the look keeps only name, role,
 * signature and handwriting.
 */
import { translate } from "../../../i18n/translate.ts";
import { drawFacePortrait } from "../../../markup/face_portrait.ts";
import { shortNameMarkup } from "../../../markup/markup.ts";
import { findClub } from "../../../model/club_registry.ts";
import { findAnyPlayer } from "../../../world_data/in_career/foreign_clubs.ts";
import { ageIn } from "../../../world_data/people/values.ts";
import { type LetterKind, letterText } from "../letter_kind.ts";

/** Proposes one of his players, whose picture he has clipped to the letter. */
export const agentLetter: LetterKind = {
  isOf: ({ from }) => from === "temsilci",
  look(career, letter) {
    const { pitch } = letter;
    // With no pitch, or with a player who is not found, the empty object leaves both names
    // undefined instead of failing on the unpacking.
    const { player, club } = (pitch === undefined ? undefined : findAnyPlayer(career, pitch)) ?? {};
    // Stays undefined without a player, and spreading undefined below adds no `text` at all.
    const picture =
      player &&
      `<figure><i class="face">${drawFacePortrait(player.id, findClub(club)?.colors, ageIn(career.season, player))}</i><figcaption class="hand">${shortNameMarkup(player)}</figcaption></figure>`;
    return {
      name: translate("Oyuncu temsilcisi", "Player agent"),
      role: translate("Öneri", "Proposal"),
      signature: translate("Temsilcilik ajansı", "Agency"),
      byHand: true,
      ...(picture && {
        text: `<div class="beside">${picture}<div>${letterText(career, letter)}</div></div>`,
      }),
      ...(player && {
        keys: `<button type="button" class="key gold" data-pp="${pitch}">${translate("Oyuncunun kartı", "Player card")}</button>`,
      }),
    };
  },
};
