import { translationDictionary } from "./dictionary/index.ts";
import { fixKoreanParticles } from "./korean_particles.ts";
import { currentLanguage, type TranslatedLanguage } from "./language.ts";

/** A text's own variants for languages beyond Turkish and English; nothing where it has none. */
export type PerLanguageText = (language: TranslatedLanguage) => string | undefined;

export type PerLanguageTables<K extends string> = Partial<
  Record<TranslatedLanguage, Readonly<Partial<Record<K, string>>>>
>;

export function translate(turkish: string, english: string, perLanguage?: PerLanguageText): string {
  const language = currentLanguage();
  if (language === "tr") return turkish;
  if (language === "en") return english;
  return lookupTranslation(language, english, perLanguage) ?? english;
}

/** For a text that is written alike in Turkish and English: a name, an abbreviation. */
export function translateSame(text: string, perLanguage?: PerLanguageText): string {
  return translate(text, text, perLanguage);
}

export function lookupTranslation(
  language: TranslatedLanguage,
  english: string,
  perLanguage?: PerLanguageText,
): string | undefined {
  const found = perLanguage?.(language) ?? translationDictionary(language, english);
  return language === "ko" && found ? fixKoreanParticles(found) : found;
}

/** A table of labels that is translated anew at every read, so it can be built once and follows the language. */
export function makeTranslatedObject<K extends string>(
  turkish: Readonly<Record<K, string>>,
  english: Readonly<Record<K, string>>,
  perLanguage?: PerLanguageTables<K>,
): Readonly<Record<K, string>> {
  return makeTextObject(translate, turkish, english, perLanguage);
}

export function makeTextObject<K extends string>(
  toText: typeof translate,
  turkish: Readonly<Record<K, string>>,
  english: Readonly<Record<K, string>>,
  perLanguage?: PerLanguageTables<K>,
): Readonly<Record<K, string>> {
  const texts = {} as Record<K, string>;
  for (const key of Object.keys(turkish) as K[]) {
    const variants: PerLanguageText | undefined = perLanguage && ((language) => perLanguage[language]?.[key]);
    Object.defineProperty(texts, key, {
      enumerable: true,
      get: () => toText(turkish[key], english[key], variants),
    });
  }
  return texts;
}
