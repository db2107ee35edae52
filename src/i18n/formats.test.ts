/*
 * Checks how money, numbers, dates and small labels come out in several languages and under the
 * user's format preferences. Cases choose a language through withLanguage or an argument, and
 * preferences through withFormatPreferences, which puts the former ones back. Preferences are read
 * once and then kept in the module, so the tests of stored records must load it afresh or leave it
 * as they found it.
 */
import { afterEach, expect, test, vi } from "vitest";
import { formatDatePreference } from "./dates.ts";
import {
  type FormatPreferences,
  formatPreferences,
  saveFormatPreferences,
  withFormatPreferences,
} from "./format_preferences.ts";
import { joinList, midSentence, quoted, resultLetter, upperCase, venueLetter } from "./labels.ts";
import { type UiLanguage, withLanguage } from "./language.ts";
import { formatMoney, formatShortMoney } from "./money.ts";
import { formatNumber, formatPercent, joinScore, ordinalIn } from "./numbers.ts";
import { positionAbbreviations } from "./position_labels.ts";

afterEach(() => {
  vi.unstubAllGlobals();
});

// Amounts are in millions of euros, and the expected texts fix the exchange rates too: CHF
// 2,256,000 for 2.4 million means 0.94 francs to the euro. 999.97 is rounded to 1,000 but stays in
// millions, while 1250 moves to "bn". An amount that rounds to zero loses its minus, and an
// infinite one becomes a dash.
test.each<[number, UiLanguage, Partial<FormatPreferences>, string]>([
  [2.4, "en", {}, "€2.4M"],
  [2.4, "tr", {}, "2,4 M €"],
  [2.4, "de", {}, "2,4 Mio. €"],
  [2.4, "en", { money: "full" }, "€2,400,000"],
  [2.4, "tr", { money: "full" }, "2.400.000 €"],
  [2.4, "en", { cur: "BRL" }, "R$ 15.1M"],
  [2.4, "en", { cur: "CHF", money: "full" }, "CHF 2,256,000"],
  [2.4, "pt", { cur: "USD" }, "US$ 2,6 mi"],
  [2.4, "ja", { cur: "JPY" }, "4.03億円"],
  [2.4, "ko", { cur: "KRW" }, "37.2억 원"],
  [2.4, "ko", {}, "240만 €"],
  [2.4, "ja", {}, "240万€"],
  [0.005, "ko", {}, "5,000 €"],
  [2.4, "en", { cur: "KRW" }, "₩3.72bn"],
  [0.35, "en", {}, "€350K"],
  [1250, "en", {}, "€1.25bn"],
  [999.97, "en", {}, "€1,000M"],
  [-0.5, "en", {}, "−€500K"],
  [-0.0001, "en", {}, "€0"],
  [Number.POSITIVE_INFINITY, "en", {}, "–"],
])("%d million euros in %s with %o: %s", (millions, language, preferences, text) => {
  expect(withFormatPreferences(preferences, () => formatMoney(millions, language))).toBe(text);
});

// formatShortMoney ignores the `money` preference but still follows the currency.
test("tables and keys have short amounts whatever the player has chosen", () => {
  const full = { cur: "KRW", money: "full" } as const;
  const print = (format: (millions: number) => string) =>
    withLanguage("en", () => withFormatPreferences(full, () => format(2.4)));
  expect(print(formatMoney)).toBe("₩3,720,000,000");
  expect(print(formatShortMoney)).toBe("₩3.72bn");
});

test("a damaged record of preferences gives defaults where it is damaged", async () => {
  const read = async (record: string) => {
    // Without the reset the import would return the module already loaded, with the preferences it
    // read before.
    vi.resetModules();
    vi.stubGlobal("localStorage", { getItem: () => record });
    return (await import("./format_preferences.ts")).formatPreferences();
  };
  const defaults = { cur: "EUR", money: "short", date: "auto", num: "auto" };
  // Fields are judged one by one: "XXX" and "FULL" are not in their lists and give the first
  // value, while "iso" survives beside them.
  expect(await read('{"cur":"XXX","money":"FULL","date":"iso","num":"auto"}')).toEqual({
    ...defaults,
    date: "iso",
  });
  // "null" parses without an error and yields no object, whereas "{" makes the parser throw; both
  // must end in defaults.
  expect(await read("null")).toEqual(defaults);
  expect(await read("{")).toEqual(defaults);
});

test("a change is stored whole, a preview not at all", () => {
  const setItem = vi.fn();
  vi.stubGlobal("localStorage", { setItem });
  withFormatPreferences({ cur: "JPY" }, () => formatMoney(1));
  saveFormatPreferences({ cur: "USD" });
  // Besides giving a second call to compare, this leaves the module with the default currency for
  // the tests that follow.
  saveFormatPreferences({ cur: "EUR" });
  // Two saves give two calls, so the JPY preview wrote nothing. Each record has all the fields,
  // not just the changed one.
  expect(setItem.mock.calls.map(([, text]) => JSON.parse(text))).toEqual([
    { ...formatPreferences(), cur: "USD" },
    formatPreferences(),
  ]);
});

test("numbers follow the language or the chosen separators", () => {
  withLanguage("de", () => {
    const styles = (["auto", "point", "space"] as const).map((num) =>
      withFormatPreferences({ num }, () => formatNumber(1234.5, 1)),
    );
    // The "space" style puts a no-break space between thousands and uses a decimal comma.
    expect(styles).toEqual(["1.234,5", "1,234.5", "1\u00a0234,5"]);
    // −0.04 rounds to zero at one digit and must not keep its minus.
    expect(formatNumber(-0.04, 1)).toBe("0,0");
  });
  expect(withLanguage("tr", () => formatPercent(0.625))).toBe("%63");
});

test("ordinals", () => {
  // 11 to 13 take "th" in spite of their last digit, and so do 111 and 112; 21, 22 and 101 follow
  // it.
  const english = [1, 2, 3, 4, 11, 12, 13, 21, 22, 101, 111, 112].map((n) => ordinalIn("en", n));
  expect(english.join(" ")).toBe("1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 101st 111th 112th");
  expect([ordinalIn("fr", 1), ordinalIn("fr", 2), ordinalIn("tr", 3), ordinalIn("ja", 1)]).toEqual([
    "1er",
    "2e",
    "3.",
    "1位",
  ]);
});

test("small labels in their languages", () => {
  // The abbreviation is read inside withLanguage because the same property gives "SĞB" in Turkish
  // and "RV" in German. "X" is no known result and comes back unchanged; "ni" shows the dotted
  // capital of Turkish.
  const label = (language: UiLanguage) =>
    withLanguage(language, () => [
      joinScore(2, 1),
      joinList(["A", "B", "C"]),
      venueLetter(true) + venueLetter(false) + venueLetter(),
      resultLetter("B") + resultLetter("X"),
      upperCase("ni"),
      positionAbbreviations["DR"],
    ]);
  expect(label("tr")).toEqual(["2-1", "A, B ve C", "İDT", "BX", "Nİ", "SĞB"]);
  expect(label("de")).toEqual(["2:1", "A, B und C", "HAN", "UX", "NI", "RV"]);
  // Keys come in the order of their definition, so this fixes the order of the positions as well.
  expect(Object.keys(positionAbbreviations).join(" ")).toBe("GK DL DC DR DM ML MC MR AML AMC AMR ST");
});

test("words in quotation marks", () => {
  const said = (language: UiLanguage, words: string) => withLanguage(language, () => quoted(words));
  // "$&" would insert the matched text if the words served as a replacement pattern, so it must
  // come out literally. Spanish and Japanese drop a final full stop inside the marks, but "！"
  // stays.
  expect([
    said("en", "$& up."),
    said("de", "Los!"),
    said("es", "Vamos."),
    said("pl", "Hm..."),
    said("ja", "行け。"),
    said("ja", "行け！"),
  ]).toEqual(["“$& up.”", "„Los!“", "«Vamos»", "„Hm...”", "「行け」", "「行け！」"]);
});

test("German labels in a sentence keep the capital of their nouns only", () => {
  // "Diebstahl" begins with the letters of "Die" and "Startransfer" has no article, so only a
  // whole first word may be lowered.
  const labels = ["Die Meisterschaft", "Ein größeres Stadion", "Diebstahl", "Startransfer"];
  expect(withLanguage("de", () => labels.map(midSentence))).toEqual([
    "die Meisterschaft",
    "ein größeres Stadion",
    "Diebstahl",
    "Startransfer",
  ]);
});

test("dates in the user's own style", () => {
  // Half past eleven at night in UTC is already 6 March further east, so local date fields would
  // fail there. Day 5 and month 3 also tell "us" from "slash".
  const date = new Date("2026-03-05T23:30:00Z");
  const write = (style: FormatPreferences["date"], withYear?: boolean) =>
    withFormatPreferences({ date: style }, () => formatDatePreference(date, withYear));
  expect([
    write("dot"),
    write("dot", false),
    write("us"),
    write("slash"),
    write("iso"),
    write("iso", false),
  ]).toEqual(["05.03.2026", "05.03", "03/05/2026", "05/03/2026", "2026-03-05", "03-05"]);
  expect(write("auto")).toBeUndefined();
});
