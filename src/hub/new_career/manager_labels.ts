/*
 * Supplies the words and small pictures that go with a new manager's choices: difficulty, playing
 * style, face and reputation. These are lookups and pure functions that return text or markup, so
 * the pages can call them on each redraw.
 */
import type { Difficulty } from "../../career/records.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { nameHash31 } from "../../model/hashes.ts";
import { type TacticPresetKey, tacticPresetName } from "../../model/tactics.ts";

export const difficultyLabels = makeTranslatedObject<Difficulty>(
  { kolay: "Kolay", normal: "Normal", zor: "Zor" },
  { kolay: "Easy", normal: "Normal", zor: "Hard" },
);

export const difficultyNotes = makeTranslatedObject<Difficulty>(
  {
    kolay: "Yönetim sabırlı, bütçe bol.",
    normal: "Yönetim ve bütçe, kulübün gerçek gücüne göre.",
    zor: "Yönetim sabırsız, bütçe kıt.",
  },
  {
    kolay: "A patient board and more money.",
    normal: "The board and budget as the club really is.",
    zor: "An impatient board and less money.",
  },
);

/** In the order of the file; without one he takes over the club's. */
export const playingStyleOptions: readonly (TacticPresetKey | undefined)[] = [
  undefined,
  "Tiki-taka",
  "Gegenpress",
  "Kanat oyunu",
  "Kontra",
  "Otobüs",
];

/**
 * An absent style is a real choice here, with a text of its own, because playingStyleOptions
 * begins with undefined.
 */
export const playingStyleLabel = (style?: TacticPresetKey): string =>
  style ? tacticPresetName(style) : translate("Kulübün oyunu", "The club's style");

/** His photo, which comes with his name. */
export const managerPhoto = (name: string, age: number): string =>
  `<i class="face">${name.trim() ? drawFacePortrait(nameHash31(name.trim()), undefined, age) : ""}</i>`;

/** Ten of them, at least one lit. */
export function reputationPips(reputation: number): string {
  // The pips are drawn by the stylesheet from --value alone, so the words in the label are what a
  // screen reader has to go by.
  const words = escapeHtml(describeReputation(reputation));
  // One pip for ten points, rounded: 64 lights 6, while 3 rounds to 0 and is lifted to 1.
  const lit = clamp(Math.round(reputation / 10), 1, 10);
  return `<i class="fame" style="--value:${lit}" role="img" aria-label="${translate("İtibar", "Reputation")}: ${words}"></i>`;
}
