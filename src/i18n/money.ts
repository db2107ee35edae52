/*
 * Turns amounts kept in millions of euros into text in the user's currency. `formatMoney` converts
 * by the fixed rate, then hands the absolute value to one of three formats with the same
 * signature: all digits, steps of ten thousand for Japanese and Korean, or short patterns for the
 * other languages. The sign is left to `formatMoney`, so a format sees no negative amount.
 * Currency and style are read from the preferences at each call, which is how `formatShortMoney`
 * can set the style for a single call.
 */
import {
  type CurrencyCode,
  formatPreferences,
  numberLocale,
  withFormatPreferences,
} from "./format_preferences.ts";
import { currentLanguage, languageTag, type UiLanguage } from "./language.ts";
import { numberFormatter } from "./numbers.ts";

export interface CurrencyInfo {
  /** Units for one euro. Amounts are kept in euros, so the rates never change. */
  rate: number;
  /**
   * Shown unless `currencySymbol` has another one for the language.
   */
  sym: string;
  /**
   * Stands in when the platform has no name for the currency.
   */
  name: string;
}

export const currencies: Readonly<Record<CurrencyCode, CurrencyInfo>> = {
  EUR: { rate: 1, sym: "€", name: "Euro" },
  USD: { rate: 1.1, sym: "$", name: "US Dollar" },
  GBP: { rate: 0.86, sym: "£", name: "Pound" },
  TRY: { rate: 46, sym: "₺", name: "Türk Lirası" },
  BRL: { rate: 6.3, sym: "R$", name: "Real" },
  JPY: { rate: 168, sym: "¥", name: "円" },
  KRW: { rate: 1550, sym: "₩", name: "원" },
  PLN: { rate: 4.25, sym: "zł", name: "Złoty" },
  CHF: { rate: 0.94, sym: "CHF", name: "Franken" },
  MXN: { rate: 21.5, sym: "MX$", name: "Peso" },
};

/** Billions, millions, and thousands for all that is less. */
export const compactMoneyPatterns: Readonly<
  Record<Exclude<UiLanguage, "ja" | "ko">, readonly [string, string, string]>
> = {
  tr: ["# milyar ¤", "# M ¤", "# bin ¤"],
  en: ["¤#bn", "¤#M", "¤#K"],
  pt: ["¤ # bi", "¤ # mi", "¤ # mil"],
  es: ["# mil mill. ¤", "# mill. ¤", "# mil ¤"],
  fr: ["#\u00a0Md¤", "#\u00a0M¤", "#\u00a0k¤"],
  de: ["# Mrd. ¤", "# Mio. ¤", "# Tsd. ¤"],
  it: ["# mld ¤", "# mln ¤", "# mila ¤"],
  pl: ["# mld ¤", "# mln ¤", "# tys. ¤"],
};

/** An amount in millions of euros, in the user's currency and style. */
export function formatMoney(millions: number, language: UiLanguage = currentLanguage()): string {
  if (!Number.isFinite(millions)) return "–";
  const { cur, money } = formatPreferences();
  const value = millions * currencies[cur].rate;
  const symbol = currencySymbol(cur, language);
  const format =
    money === "full" ? fullMoney : language === "ja" || language === "ko" ? myriadMoney : compactMoney;
  const text = format(Math.abs(value), symbol, language);
  // The sign is decided by the printed digits, not the value: an amount that rounds to "€0" has no
  // digit from 1 to 9 and gets no minus.
  return value < 0 && /[1-9]/.test(text) ? `−${text}` : text;
}

/** For the columns of tables and between two keys, where ten digits find no room. */
export const formatShortMoney = (millions: number): string =>
  withFormatPreferences({ money: "short" }, () => formatMoney(millions));

export function currencySymbol(currency: CurrencyCode, language: UiLanguage): string {
  if (currency === "JPY" && language === "ja") return "円";
  if (currency === "KRW" && language === "ko") return "원";
  if (currency === "USD" && (language === "pt" || language === "es")) return "US$";
  return currencies[currency].sym;
}

export function currencyDisplayName(
  currency: CurrencyCode,
  language: UiLanguage = currentLanguage(),
): string {
  const tag = languageTag(language);
  try {
    const names = new Intl.DisplayNames(tag, { type: "currency", fallback: "none" });
    // With `fallback: "none"` a missing name is `undefined` instead of the bare code, so the
    // table's name can step in.
    const name = names.of(currency) ?? currencies[currency].name;
    return name.charAt(0).toLocaleUpperCase(tag) + name.slice(1);
  } catch {
    return currencies[currency].name;
  }
}

type MoneyFormat = (millions: number, symbol: string, language: UiLanguage) => string;

/**
 * Rounds to whole units: 1.5 becomes 1,500,000. A symbol that starts with a capital, such as "R$",
 * is set off by a space in front of the number, while "€" is not.
 */
const fullMoney: MoneyFormat = (millions, symbol, language) => {
  const number = printNumber(Math.round(millions * 1e6), language, 0);
  if (language === "en" || language === "pt") return symbol + (/^[A-Z]/.test(symbol) ? " " : "") + number;
  return number + (isSyllable(symbol) ? "" : " ") + symbol;
};

/** Japanese and Korean count in ten thousands and hundred millions. */
const myriadMoney: MoneyFormat = (millions, symbol, language) => {
  const korean = language === "ko";
  const gap = korean ? " " : "";
  const end = isSyllable(symbol) || !korean ? symbol : ` ${symbol}`;
  // From 100 million up the unit is a hundred million with up to two decimals: 12,345 gives
  // 123.45億. From 0.01, which is ten thousand, it is whole ten thousands: 2.5 gives 250万. Anything
  // less is written out.
  const number =
    millions >= 100
      ? printNumber(Math.round(millions) / 100, language, 2) + (korean ? "억" : "億")
      : millions >= 0.01
        ? printNumber(Math.round(millions * 100), language, 0) + (korean ? "만" : "万")
        : printNumber(Math.round(millions * 1e6), language, 0);
  // In Korean both `gap` and `end` can bring a space, as with "€"; the two become one here.
  return (number + gap + end).replace(/ {2,}/g, " ");
};

const compactMoney: MoneyFormat = (millions, symbol, language) => {
  const thousands = Math.round(millions * 1000);
  // Less than half a thousand would read "€0K"; this gives a plain zero.
  if (thousands === 0) return fullMoney(0, symbol, language);
  const patterns = compactMoneyPatterns[language as keyof typeof compactMoneyPatterns];
  // Billions have exactly two decimals (1234.5 gives 1.23), millions at most one (2.04 gives 2),
  // thousands none.
  const [pattern, number] =
    millions >= 1000
      ? [patterns[0], numberFormatter(numberLocale(language), 2, 2).format(Math.round(millions / 10) / 100)]
      : millions >= 1
        ? [patterns[1], printNumber(Math.round(millions * 10) / 10, language, 1)]
        : [patterns[2], printNumber(thousands, language, 0)];
  // Symbols of several characters need air: "¤#M" gives "€2M" but "CHF 2M", and the French "M¤"
  // gets a space before "CHF" too.
  const spaced = symbol.length > 1 ? pattern.replace("¤#", "¤ #").replace(/(?<=\w)¤/, " ¤") : pattern;
  // A function, because "$" has a special meaning in a replacement string.
  return spaced.replace("#", number).replace("¤", () => symbol);
};

function printNumber(value: number, language: UiLanguage, maximumFractionDigits: number): string {
  return numberFormatter(numberLocale(language), 0, maximumFractionDigits).format(value);
}

/** Written straight after the number. */
function isSyllable(symbol: string): boolean {
  return symbol === "円" || symbol === "원";
}
