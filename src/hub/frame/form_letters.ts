import type { ResultLetter } from "../../career/pyramid/form.ts";
import { resultLetter } from "../../i18n/labels.ts";
import { escapeHtml } from "../../markup/markup.ts";

/** The class of a score; a draw looks like any other figure. */
export const resultLook: Readonly<Record<ResultLetter, string>> = { G: "good", B: "", M: "bad" };

export const clubFormLetter = (letter: ResultLetter): string => resultLetter(letter);

/** Oldest first; a dash before the first game. */
export function formMarkup(letters: readonly ResultLetter[]): string {
  if (letters.length === 0) return "<span>–</span>";
  const marks = letters.map(
    (letter) => `<i class="${resultLook[letter] || "soft"}">${escapeHtml(clubFormLetter(letter))}</i>`,
  );
  return `<span class="form">${marks.join("")}</span>`;
}
