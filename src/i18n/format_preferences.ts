import { readKey, writeKey } from "../platform/key_value.ts";
import { currentLanguage, languageTag, type UiLanguage } from "./language.ts";

export const currencyCodes = ["EUR", "USD", "GBP", "TRY", "BRL", "JPY", "KRW", "PLN", "CHF", "MXN"] as const;

export type CurrencyCode = (typeof currencyCodes)[number];

const moneyStyles = ["short", "full"] as const;
const dateStyles = ["auto", "dot", "slash", "us", "iso"] as const;
const numberStyles = ["auto", "comma", "point", "space"] as const;

export interface FormatPreferences {
  cur: CurrencyCode;
  money: (typeof moneyStyles)[number];
  date: (typeof dateStyles)[number];
  /** The decimal mark, or the space between thousands. */
  num: (typeof numberStyles)[number];
}

const storageKey = "marvane.formats";

let preferences: FormatPreferences | undefined;

export function formatPreferences(): Readonly<FormatPreferences> {
  preferences ??= readPreferences();
  return preferences;
}

export function saveFormatPreferences(change: Partial<FormatPreferences>): void {
  preferences = { ...formatPreferences(), ...change };
  writeKey(storageKey, JSON.stringify(preferences));
}

/** Runs a synchronous function, such as a preview, as if the preferences were changed. */
export function withFormatPreferences<T>(change: Partial<FormatPreferences>, run: () => T): T {
  const before = formatPreferences();
  preferences = { ...before, ...change };
  try {
    return run();
  } finally {
    preferences = before;
  }
}

/** The locale whose separators numbers take. */
export function numberLocale(language: UiLanguage = currentLanguage()): string {
  switch (formatPreferences().num) {
    case "comma":
      return "de-DE";
    case "point":
      return "en-US";
    case "space":
      return "sv-SE";
    default:
      return languageTag(language);
  }
}

function readPreferences(): FormatPreferences {
  let stored: Partial<Record<keyof FormatPreferences, unknown>> | null = null;
  try {
    stored = JSON.parse(readKey(storageKey) ?? "{}");
  } catch {
    // An unreadable record counts as none.
  }
  return {
    cur: oneOf(currencyCodes, stored?.cur),
    money: oneOf(moneyStyles, stored?.money),
    date: oneOf(dateStyles, stored?.date),
    num: oneOf(numberStyles, stored?.num),
  };
}

/** The value when it is one of the list, else the list's first. */
function oneOf<T>(values: readonly [T, ...T[]], value: unknown): T {
  return values.find((known) => known === value) ?? values[0];
}
