import type { TranslatedLanguage, UiLanguage } from "../language.ts";

/**
 * The halves of the program, in the order in which they load. Each brings its part of the dictionaries; a text that
 * several use stands in the first.
 */
export const dictionaryParts = ["menu", "match", "career"] as const;

export type DictionaryPart = (typeof dictionaryParts)[number];

export const dictionaryFiles = import.meta.glob<{ entries: string }>("./*/*.ts");

const dictionaries = new Map<UiLanguage, Map<string, string>>();

/** By language, files that are read at the next lookup. */
const unread = new Map<UiLanguage, string[]>();
const loaded = new Set<string>();

/**
 * Each half waits for its part, and those before it, before it shows a text. A text without translation is shown in
 * English.
 */
export async function loadDictionary(language: UiLanguage, part: DictionaryPart): Promise<void> {
  if (language === "tr" || language === "en") return;
  const parts = dictionaryParts.slice(0, dictionaryParts.indexOf(part) + 1);
  await Promise.all(parts.map((each) => loadFile(language, `./${language}/${each}.ts`)));
}

async function loadFile(language: TranslatedLanguage, file: string): Promise<void> {
  if (loaded.has(file)) return;
  try {
    const { entries } = await dictionaryFiles[file]!();
    if (loaded.has(file)) return;
    loaded.add(file);
    unread.set(language, [...(unread.get(language) ?? []), entries]);
  } catch (error) {
    console.warn(`No dictionary ${file}:`, error);
  }
}

/** The translation of exactly this English text. */
export const translationDictionary = (language: TranslatedLanguage, english: string): string | undefined =>
  dictionaryOf(language)?.get(english);

export function dictionaryOf(language: TranslatedLanguage): ReadonlyMap<string, string> | undefined {
  const files = unread.get(language);
  if (files) {
    unread.delete(language);
    const dictionary = dictionaries.get(language) ?? new Map<string, string>();
    for (const entries of files) for (const entry of parseEntries(entries)) dictionary.set(...entry);
    dictionaries.set(language, dictionary);
  }
  return dictionaries.get(language);
}

/** One entry a line, "English => translation"; further spaces belong to the texts. An entry without a translation is unfinished. */
export function parseEntries(entries: string): [english: string, translation: string][] {
  return entries.split("\n").flatMap((line) => {
    const arrow = line.indexOf(" => ");
    const isFinished = arrow >= 0 && line.length > arrow + 4;
    return isFinished ? [[line.slice(0, arrow), line.slice(arrow + 4)]] : [];
  });
}
