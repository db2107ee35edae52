import "./field.css";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";

/** The signs of Japanese and Korean are more than twice as wide as a Latin letter. */
const lettersOf = (text: string): number =>
  [...text].reduce((sum, sign) => sum + (sign >= "\u2e80" ? 2.2 : 1), 0);

/** A field with its sign. What can be looked for stands in it as far as there is room: a hint of its own would be cut off. */
export function searchField(name: string, text: string, hint: string): string {
  const words = `<span>${hint}</span><span>${translate("Ara", "Search")}</span>`;
  return `${ledIconSvg("ara")}<input class="field" type="search" data-${name} value="${escapeHtml(text)}" placeholder=" " aria-label="${hint}" autocomplete="off" spellcheck="false"><span class="hint" style="--letters:${lettersOf(hint)}" aria-hidden="true">${words}</span>`;
}
