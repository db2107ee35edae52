/*
 * Checks texts that carry several languages in one string, from building them to reading them in a
 * given language. Most tests build under withLanguage, which decides the translation stored beside
 * Turkish and English, and then resolve the same string in several languages. A stubbed document
 * makes the builders write markers; the last test removes it to get finished text instead.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { loadDictionary } from "./dictionary/index.ts";
import { dualLowerCase, dualNumber, dualOrdinal, dualUpperCase, dualWith } from "./dual_builders.ts";
import { type UiLanguage, withLanguage } from "./language.ts";
import {
  dualPerLanguage,
  dualText,
  makeDualTextObject,
  markMoney,
  resolveDualText,
  resolveIfMarked,
} from "./markers.ts";
import { makeTranslatedObject, translate, translateSame } from "./translate.ts";

const inEach = (text: string, ...languages: UiLanguage[]) =>
  languages.map((language) => resolveDualText(text, language));

// Only Spanish is loaded, so French and German fall back to English throughout.
beforeAll(() => loadDictionary("es", "menu"));
// An empty object is enough, since the code under test only asks whether a document exists.
beforeEach(() => {
  vi.stubGlobal("document", {});
});
afterEach(() => {
  vi.unstubAllGlobals();
});

test("a text shows in the current language, else in English", () => {
  const show = (language: UiLanguage) =>
    withLanguage(language, () => [
      translate("Şampiyonlar Kupası", "Champions Cup"),
      translateSame("Champions cup"),
    ]);
  expect(show("tr")).toEqual(["Şampiyonlar Kupası", "Champions cup"]);
  expect(show("en")).toEqual(["Champions Cup", "Champions cup"]);
  expect(show("es")).toEqual(["Copa de Campeones", "Champions cup"]);
  expect(show("fr")).toEqual(["Champions Cup", "Champions cup"]);
});

test("a word with two meanings has a translation for each, and never shows which it has", () => {
  const show = (language: UiLanguage) =>
    withLanguage(language, () => [
      translate("Dengeli", "Balanced"),
      translate("Dengeli", "Balanced||picture quality"),
      resolveDualText(dualText("Dengeli", "Balanced||no such meaning")),
    ]);
  expect(show("tr")).toEqual(["Dengeli", "Dengeli", "Dengeli"]);
  expect(show("en")).toEqual(["Balanced", "Balanced", "Balanced"]);
  // The part after "||" picks the meaning. One without an entry falls back to the English word,
  // with that part cut off.
  expect(show("es")).toEqual(["Equilibrado", "Equilibrada", "Balanced"]);
});

test("a stored text follows a later change of language", () => {
  // The marker holds Turkish, English and Spanish only, so German reads the English part.
  const text = withLanguage("es", () => dualText("Ayarlar", "Settings"));
  expect(inEach(`${text}!`, "tr", "en", "es", "de")).toEqual([
    "Ayarlar!",
    "Settings!",
    "Ajustes!",
    "Settings!",
  ]);
});

test("texts alike in every language stay plain", () => {
  expect(withLanguage("es", () => dualText("Tiki-taka", "Tiki-taka"))).toBe("Tiki-taka");
  // Without a Spanish entry the translation equals the English, so the short form without a
  // language code is written.
  expect(withLanguage("es", () => dualText("Gol", "No such text"))).toBe("\u0001Gol\u0002No such text\u0003");
});

test("markers within markers, with money in both", () => {
  const message = withLanguage("es", () => {
    const cup = dualText("Şampiyonlar Kupası", "Champions Cup");
    const prize = markMoney(2.4);
    const words = { tr: "ödül", en: "in prizes", es: "de premio" } as Record<UiLanguage, string>;
    // The cup and the prize are marked already, so each of the three outer parts holds a marker
    // and an amount of its own.
    return dualPerLanguage((language) => `${cup}: ${prize} ${words[language]}`);
  });
  // Amounts are formatted for the language asked for, even where the words fall back: German gets
  // "Mio." beside "in prizes".
  expect(inEach(message, "tr", "en", "es", "de")).toEqual([
    "Şampiyonlar Kupası: 2,4\u00a0M\u00a0€ ödül",
    "Champions Cup: €2.4M in prizes",
    "Copa de Campeones: 2,4\u00a0mill.\u00a0€ de premio",
    "Champions Cup: 2,4\u00a0Mio.\u00a0€ in prizes",
  ]);
});

test("amounts of every size survive as money; what is no amount becomes a dash", () => {
  // Amounts are in millions and stored as JavaScript prints them, so the reader must accept "1e-7"
  // and "-1e+21". A tenth of a euro rounds to "€0".
  expect([1e-7, -1e21, 0, -0.5].map((amount) => resolveDualText(markMoney(amount), "en"))).toEqual([
    "€0",
    "−€1,000,000,000,000,000,000.00bn",
    "€0",
    "−€500K",
  ]);
  // NaN is never marked; it is formatted at once, and the dash passes through unchanged.
  expect(resolveDualText(markMoney(Number.NaN), "en")).toBe("–");
});

test("no marker character is ever shown", () => {
  // This marker is never closed, so both of its parts are kept and joined.
  expect(resolveDualText("\u0001Gol\u0002Goal", "en")).toBe("GolGoal");
  // "x" is no number and "xyz" is no two-letter code, so neither is read as a marker. Their
  // characters are stripped and the text between them stays.
  expect(resolveDualText("\u0006x\u0007 and \u0001a\u0002b\u0004xyz\u0005c\u0003", "en")).toBe(
    "x and abxyzc",
  );
  // Anything but a string must come back as the same object.
  const node = {};
  expect(resolveIfMarked(node)).toBe(node);
});

test("a Korean particle waits for the marked name before it", () => {
  const text = withLanguage("ko", () => {
    const league = dualPerLanguage((language) => (language === "ko" ? "리그" : "League"));
    return dualPerLanguage(() => `${league}은(는), ${markMoney(100)}을(를)`);
  });
  // 리그 ends in a vowel and so does the euro sign as it is read, hence 는 and 를. While the text was
  // built, a marker character stood before each particle.
  expect(resolveDualText(text, "ko")).toBe("리그는, 1억\u00a0€를");
});

test("builders make a text for every language", () => {
  const name = dualText("İzmir Kupası", "Izmir Cup");
  withLanguage("fr", () => {
    expect(inEach(dualNumber(1234.5, 1), "tr", "en", "fr")).toEqual(["1.234,5", "1,234.5", "1\u202f234,5"]);
    expect(inEach(dualOrdinal(1), "tr", "en", "fr")).toEqual(["1.", "1st", "1er"]);
    // Each language changes case by its own rules: the Turkish "i" becomes "İ", the English one
    // "I".
    expect(inEach(dualUpperCase(name), "tr", "en")).toEqual(["İZMİR KUPASI", "IZMIR CUP"]);
    expect(inEach(dualLowerCase(name), "tr", "en")).toEqual(["izmir kupası", "izmir cup"]);
  });
  withLanguage("es", () => {
    // The number chooses between the forms in "{n:career|careers}"; 2 takes the second.
    const written = dualWith("{n} kayıtlı kariyer", "{n} saved {n:career|careers}", { n: 2 });
    expect(inEach(written, "tr", "en", "es", "de")).toEqual([
      "2 kayıtlı kariyer",
      "2 saved careers",
      "2 carreras guardadas",
      "2 saved careers",
    ]);
  });
});

test("tables of labels are read in the language of the moment", () => {
  const tables = [{ set: "Ayarlar" }, { set: "Settings" }] as const;
  const labels = makeTranslatedObject(...tables);
  expect(Object.keys(labels)).toEqual(["set"]);
  // The same object answers differently each time, so a label is looked up when it is read and not
  // when the table is made.
  expect((["tr", "es", "fr"] as const).map((language) => withLanguage(language, () => labels.set))).toEqual([
    "Ayarlar",
    "Ajustes",
    "Settings",
  ]);
  // The property is read while Spanish is current, so the string carries the Spanish text with it
  // afterwards.
  const marked = withLanguage("es", () => makeDualTextObject(...tables).set);
  expect(inEach(marked, "tr", "es")).toEqual(["Ayarlar", "Ajustes"]);
});

test("without a page texts are finished at once", () => {
  // Takes away the document that beforeEach stubbed, so only the current language is written and
  // no marker.
  vi.unstubAllGlobals();
  withLanguage("en", () => {
    expect(dualText("Gol", "Goal")).toBe("Goal");
    expect(markMoney(2.4)).toBe("€2.4M");
  });
});
