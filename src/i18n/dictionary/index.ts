import type { TranslatedLanguage, UiLanguage } from "../language.ts";

export const dictionaryFiles: Record<TranslatedLanguage, () => Promise<{ entries: string }>> = {
  pt: () => import("./pt.ts"),
  es: () => import("./es.ts"),
  fr: () => import("./fr.ts"),
  de: () => import("./de.ts"),
  it: () => import("./it.ts"),
  pl: () => import("./pl.ts"),
  ja: () => import("./ja.ts"),
  ko: () => import("./ko.ts"),
};

/** A language's file as it was loaded, and from its first lookup on the map made of it. */
const dictionaries = new Map<UiLanguage, string | ReadonlyMap<string, string>>();

/** The start-up waits for the language in use before it shows a text; until then, and without it, texts are English. */
export async function loadDictionary(language: UiLanguage): Promise<void> {
  if (language === "tr" || language === "en" || dictionaries.has(language)) return;
  try {
    dictionaries.set(language, (await dictionaryFiles[language]()).entries);
  } catch (error) {
    console.warn(`No dictionary for ${language}:`, error);
  }
}

/** The translation of exactly this English text. */
export function translationDictionary(language: TranslatedLanguage, english: string): string | undefined {
  let dictionary = dictionaries.get(language);
  if (typeof dictionary === "string") {
    dictionary = parseEntries(dictionary);
    dictionaries.set(language, dictionary);
  }
  return dictionary?.get(english);
}

/** One entry a line, "English => translation"; further spaces belong to the texts. An entry without a translation is unfinished. */
export function parseEntries(entries: string): ReadonlyMap<string, string> {
  const dictionary = new Map<string, string>();
  for (const line of entries.split("\n")) {
    const arrow = line.indexOf(" => ");
    if (arrow >= 0 && line.length > arrow + 4) dictionary.set(line.slice(0, arrow), line.slice(arrow + 4));
  }
  return dictionary;
}
