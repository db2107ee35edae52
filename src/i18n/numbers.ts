import { numberLocale } from "./format_preferences.ts";
import { currentLanguage, languageTag, type UiLanguage } from "./language.ts";

// Making a formatter costs far more than using it.
const formatters = new Map<string, Intl.NumberFormat>();

export function formatNumber(value: number, fractionDigits = 0): string {
  return formatNumberIn(currentLanguage(), value, fractionDigits);
}

export function formatNumberIn(language: UiLanguage, value: number, fractionDigits: number): string {
  return numberFormatter(numberLocale(language), fractionDigits, fractionDigits).format(value);
}

/** A share from 0 to 1 as a percentage in the manner of the language, whatever the user's number style. */
export function formatPercent(share: number, fractionDigits = 0): string {
  return numberFormatter(languageTag(), fractionDigits, fractionDigits, "percent").format(share);
}

export function formatOrdinal(number: number): string {
  return ordinalIn(currentLanguage(), number);
}

export function ordinalIn(language: UiLanguage, number: number): string {
  switch (language) {
    case "en":
      return number + englishOrdinalEnding(number);
    case "pt":
    case "es":
    case "it":
      return `${number}º`;
    case "fr":
      return number === 1 ? "1er" : `${number}e`;
    case "ja":
      return `${number}位`;
    case "ko":
      return `${number}위`;
    default:
      return `${number}.`;
  }
}

/** What stands between the goals of a result. */
export const scoreMark = (): string => (["de", "pl"].includes(currentLanguage()) ? ":" : "-");

export function joinScore(first: number, second: number): string {
  return first + scoreMark() + second;
}

export function numberFormatter(
  locale: string,
  minimumFractionDigits: number,
  maximumFractionDigits: number,
  style: "decimal" | "percent" = "decimal",
): Intl.NumberFormat {
  const key = `${locale} ${minimumFractionDigits} ${maximumFractionDigits} ${style}`;
  let formatter = formatters.get(key);
  if (formatter === undefined) {
    formatter = new Intl.NumberFormat(locale, {
      style,
      minimumFractionDigits,
      maximumFractionDigits,
      // Leaves the minus sign off a number that rounds to zero; the compiler's list of values is older.
      signDisplay: "negative" as "auto",
    });
    formatters.set(key, formatter);
  }
  return formatter;
}

function englishOrdinalEnding(number: number): string {
  const lastTwo = number % 100;
  if (lastTwo >= 11 && lastTwo <= 13) return "th";
  return ["th", "st", "nd", "rd"][number % 10] ?? "th";
}

/** a's share of both, in whole per cent. */
export function percentShare(a: number, b: number): number {
  return Math.floor((100 * a) / (a + b || 1) + 0.5);
}
