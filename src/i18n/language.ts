import { readKey, writeKey } from "../platform/key_value.ts";

export const uiLanguages = ["tr", "en", "pt", "es", "fr", "de", "it", "pl", "ja", "ko"] as const;

export type UiLanguage = (typeof uiLanguages)[number];

/** The languages whose texts are translated from the English ones. */
export type TranslatedLanguage = Exclude<UiLanguage, "tr" | "en">;

export interface LanguageInfo {
  name: string;
  tag: string;
}

export const languageInfo: Readonly<Record<UiLanguage, LanguageInfo>> = {
  tr: { name: "Türkçe", tag: "tr-TR" },
  en: { name: "English", tag: "en-GB" },
  pt: { name: "Português (Brasil)", tag: "pt-BR" },
  es: { name: "Español", tag: "es-ES" },
  fr: { name: "Français", tag: "fr-FR" },
  de: { name: "Deutsch", tag: "de-DE" },
  it: { name: "Italiano", tag: "it-IT" },
  pl: { name: "Polski", tag: "pl-PL" },
  ja: { name: "日本語", tag: "ja-JP" },
  ko: { name: "한국어", tag: "ko-KR" },
};

const storageKey = "marvane.lang";

let current: UiLanguage | undefined;

export function currentLanguage(): UiLanguage {
  if (current === undefined) {
    const stored = storedLanguage();
    current = isUiLanguage(stored) ? stored : hasPage() ? detectBrowserLanguage() : "tr";
  }
  return current;
}

/** The caller restarts the page, so that everything built in the old language is built again. */
export function setLanguage(language: UiLanguage): void {
  current = language;
  writeKey(storageKey, language);
  if (hasPage()) document.documentElement.lang = languageTag(language);
}

/** Runs a synchronous function as if `language` were the interface language. */
export function withLanguage<T>(language: UiLanguage, run: () => T): T {
  const before = current;
  current = language;
  try {
    return run();
  } finally {
    current = before;
  }
}

export function isUiLanguage(value: unknown): value is UiLanguage {
  return (uiLanguages as readonly unknown[]).includes(value);
}

export function storedLanguage(): string | null {
  return readKey(storageKey);
}

export function languageTag(language: UiLanguage = currentLanguage()): string {
  return languageInfo[language].tag;
}

export function detectBrowserLanguage(): UiLanguage {
  const tags = preferredLocaleTags();
  if (tags.length === 0) return "tr";
  return tags.map((tag) => tag.toLowerCase().split(/[-_]/)[0]).find(isUiLanguage) ?? "en";
}

/** The locale tags the user prefers, first choice first. */
export function preferredLocaleTags(): string[] {
  const { languages = [], language = "" } = globalThis.navigator ?? {};
  return [...languages, language].filter(Boolean);
}

/** Asked on every call: without a page (in Node) texts are finished at once instead of being marked. */
export function hasPage(): boolean {
  return typeof document !== "undefined";
}
