import { translationDictionary } from "./dictionary/index.ts";
import { fixKoreanParticles } from "./korean_particles.ts";
import { currentLanguage, type TranslatedLanguage, type UiLanguage } from "./language.ts";

/**
 * Turkish and English stand in the code; the other languages are looked up by the English text. An English text with
 * two meanings names the less usual one after two bars, which nobody sees: "Board||confidence". `translateWith` takes
 * sentences with values in them.
 */
export function translate(turkish: string, english: string): string {
  return translateTo(currentLanguage(), turkish, english);
}

export function translateTo(language: UiLanguage, turkish: string, english: string): string {
  if (language === "tr") return turkish;
  const translation = language === "en" ? undefined : lookupTranslation(language, english);
  return translation ?? withoutMeaning(english);
}

/** For a text that is written alike in Turkish and English: a name, an abbreviation. */
export function translateSame(text: string): string {
  return translate(text, text);
}

export function lookupTranslation(language: TranslatedLanguage, english: string): string | undefined {
  const found = translationDictionary(language, english);
  return language === "ko" && found ? fixKoreanParticles(found) : found;
}

function withoutMeaning(english: string): string {
  const bars = english.indexOf("||");
  return bars < 0 ? english : english.slice(0, bars);
}

/** A table of labels that is translated anew at every read, so it can be built once and follows the language. */
export function makeTranslatedObject<K extends string>(
  turkish: Readonly<Record<K, string>>,
  english: Readonly<Record<K, string>>,
): Readonly<Record<K, string>> {
  return makeTextObject(translate, turkish, english);
}

export function makeTextObject<K extends string>(
  toText: typeof translate,
  turkish: Readonly<Record<K, string>>,
  english: Readonly<Record<K, string>>,
): Readonly<Record<K, string>> {
  const texts = {} as Record<K, string>;
  for (const key of Object.keys(turkish) as K[]) {
    Object.defineProperty(texts, key, {
      enumerable: true,
      get: () => toText(turkish[key], english[key]),
    });
  }
  return texts;
}

/** A text of a table, written in both languages: `translate(...pair)` shows it. */
export type TextPair = readonly [turkish: string, english: string];
export const textPair = (turkish: string, english: string): TextPair => [turkish, english];
