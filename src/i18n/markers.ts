import { fixKoreanParticles } from "./korean_particles.ts";
import { currentLanguage, hasPage, type UiLanguage } from "./language.ts";
import { formatMoney } from "./money.ts";
import { makeTextObject, translateTo } from "./translate.ts";

/**
 * A text that carries its languages with it, so that what is stored today can be read in another language
 * tomorrow: U+0001 Turkish U+0002 English [U+0004 language code U+0005 translation] U+0003. Parts may hold markers.
 * An amount of money is U+0006, millions of euros, U+0007.
 */
export type DualTextMarker = string;

const anyMarkerCharacter = /[\u0001-\u0007]/;
const moneyMarkers = /\u0006(-?[0-9.e+-]+)\u0007/g;

export function dualText(turkish: string, english: string): DualTextMarker {
  return dualPerLanguage((language) => translateTo(language, turkish, english));
}

/** For what code writes differently in every language, such as the name of a country. */
export function dualPerLanguage(textIn: (language: UiLanguage) => string): DualTextMarker {
  const language = currentLanguage();
  if (!hasPage()) return textIn(language);
  const turkish = textIn("tr");
  const english = textIn("en");
  const translation = language === "tr" || language === "en" ? english : textIn(language);
  if (translation !== english) return markTranslated(turkish, english, language, translation);
  return turkish === english ? turkish : `\u0001${turkish}\u0002${english}\u0003`;
}

export const markTranslated = (
  turkish: string,
  english: string,
  language: UiLanguage,
  translation: string,
): DualTextMarker => `\u0001${turkish}\u0002${english}\u0004${language}\u0005${translation}\u0003`;

/** An amount inside a text, in millions of euros; its currency and style are chosen when it is shown. */
export function markMoney(millions: number): string {
  return hasPage() && Number.isFinite(millions) ? `\u0006${millions}\u0007` : formatMoney(millions);
}

export function resolveDualText(text: string, language?: UiLanguage): string;
export function resolveDualText<T>(value: T, language?: UiLanguage): T;
export function resolveDualText(text: unknown, language: UiLanguage = currentLanguage()): unknown {
  if (typeof text !== "string" || !anyMarkerCharacter.test(text)) return text;
  // an amount stays on one line
  const priced = text.replace(moneyMarkers, (_, millions) =>
    formatMoney(Number(millions), language).replaceAll(" ", "\u00a0"),
  );
  const resolved = stripMarkerCharacters(
    priced.includes("\u0001") ? chooseLanguage(priced, language) : priced,
  );
  // The particle after a marked name or amount could not be chosen before that was known.
  return language === "ko" ? fixKoreanParticles(resolved) : resolved;
}

/** A marker that is being read. */
interface OpenMarker {
  /** that have come since its start */
  signs: string;
  /** what stands between them */
  parts: string[];
}

/** Goes over the text once, however deep its markers lie within each other. */
function chooseLanguage(text: string, language: UiLanguage): string {
  let resolved = "";
  let open: OpenMarker[] = [];
  const write = (written: string) => {
    const parts = open.at(-1)?.parts;
    if (parts) parts[parts.length - 1] += written;
    else resolved += written;
  };
  const leaveAsItIs = () => {
    const rest = open.flatMap(({ parts }) => parts).join("");
    open = [];
    write(rest);
  };
  for (const piece of text.split(/([\u0001-\u0005])/)) {
    const marker = open.at(-1);
    if (piece === "\u0001") open.push({ signs: "", parts: [""] });
    else if (!/^[\u0002-\u0005]/.test(piece)) write(piece);
    else if (marker && piece !== "\u0003") {
      marker.signs += piece;
      marker.parts.push("");
    } else if (marker) {
      const chosen = choosePart(marker, language);
      // nothing around a malformed one can be whole
      if (chosen === undefined) leaveAsItIs();
      else {
        open.pop();
        write(chosen);
      }
    }
  }
  leaveAsItIs();
  return resolved;
}

/** Undefined: it is no marker. */
function choosePart({ signs, parts }: OpenMarker, language: UiLanguage): string | undefined {
  const [turkish, english, code = "", translation] = parts;
  const isTranslated = signs === "\u0002\u0004\u0005" && /^[a-z]{2}$/.test(code);
  if (signs !== "\u0002" && !isTranslated) return undefined;
  return language === "tr" ? turkish : code === language ? translation : english;
}

/** Whether it was written when the game spoke the present language, or needs no translation. */
export function isInPresentLanguage(text: string): boolean {
  const language = currentLanguage();
  return language === "tr" || language === "en" || text.includes(`\u0004${language}\u0005`);
}

/** What every way of putting a text on the page applies to it. */
export function resolveIfMarked<T>(value: T): T {
  return typeof value === "string" && (value.includes("\u0001") || value.includes("\u0006"))
    ? (resolveDualText(value) as T & string)
    : value;
}

/** For names that come from outside: these characters in them would tear the markers around them. */
export function stripMarkerCharacters(text: string): string {
  return text.replace(/[\u0001-\u0007]/g, "");
}

export function makeDualTextObject<K extends string>(
  turkish: Readonly<Record<K, string>>,
  english: Readonly<Record<K, string>>,
): Readonly<Record<K, DualTextMarker>> {
  return makeTextObject(dualText, turkish, english);
}
