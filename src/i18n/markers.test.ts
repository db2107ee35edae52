import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { loadDictionary } from "./dictionary/index.ts";
import { dualFromFunction, dualLowerCase, dualNumber, dualOrdinal, dualUpperCase } from "./dual_builders.ts";
import { type UiLanguage, withLanguage } from "./language.ts";
import { dualText, makeDualTextObject, markMoney, resolveDualText, resolveIfMarked } from "./markers.ts";
import { makeTranslatedObject, translate, translateSame } from "./translate.ts";

const inEach = (text: string, ...languages: UiLanguage[]) =>
  languages.map((language) => resolveDualText(text, language));

beforeAll(() => loadDictionary("es"));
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
      translate("Gol", "Goal", (l) => ({ es: "Gol (es)", pl: "" })[l as string]),
      translateSame("Champions cup"),
    ]);
  expect(show("tr")).toEqual(["Şampiyonlar Kupası", "Gol", "Champions cup"]);
  expect(show("en")).toEqual(["Champions Cup", "Goal", "Champions cup"]);
  expect(show("es")).toEqual(["Copa de Campeones", "Gol (es)", "Champions cup"]);
  expect(show("pl")[1]).toBe("");
  expect(show("fr")).toEqual(["Champions Cup", "Goal", "Champions cup"]);
});

test("a stored text follows a later change of language", () => {
  const text = withLanguage("pt", () => dualText("Gol", "Goal", () => "Golo"));
  expect(inEach(`${text}!`, "tr", "en", "pt", "de")).toEqual(["Gol!", "Goal!", "Golo!", "Goal!"]);
  expect(
    inEach(
      withLanguage("pl", () => dualText("Gol", "Goal", () => "")),
      "pl",
      "en",
    ),
  ).toEqual(["", "Goal"]);
});

test("texts alike in every language stay plain", () => {
  expect(withLanguage("es", () => dualText("Tiki-taka", "Tiki-taka"))).toBe("Tiki-taka");
  expect(withLanguage("es", () => dualText("Gol", "Goal", () => "Goal"))).toBe("\u0001Gol\u0002Goal\u0003");
});

test("markers within markers, with money in both", () => {
  const message = withLanguage("es", () => {
    const cup = dualText("Şampiyonlar Kupası", "Champions Cup");
    const prize = markMoney(2.4);
    return dualText(
      `${cup}: ${prize} ödül`,
      `${cup}: ${prize} in prizes`,
      () => `${cup}: ${prize} de premio`,
    );
  });
  expect(inEach(message, "tr", "en", "es", "de")).toEqual([
    "Şampiyonlar Kupası: 2,4 M € ödül",
    "Champions Cup: €2.4M in prizes",
    "Copa de Campeones: 2,4 mill. € de premio",
    "Champions Cup: 2,4 Mio. € in prizes",
  ]);
});

test("amounts of every size survive as money; what is no amount becomes a dash", () => {
  expect([1e-7, -1e21, 0, -0.5].map((amount) => resolveDualText(markMoney(amount), "en"))).toEqual([
    "€0K",
    "−€1,000,000,000,000,000,000.00bn",
    "€0K",
    "−€500K",
  ]);
  expect(resolveDualText(markMoney(Number.NaN), "en")).toBe("–");
});

test("no marker character is ever shown", () => {
  expect(resolveDualText("\u0001Gol\u0002Goal", "en")).toBe("GolGoal");
  expect(resolveDualText("\u0006x\u0007 and \u0001a\u0002b\u0004xyz\u0005c\u0003", "en")).toBe(
    "x and abxyzc",
  );
  const node = {};
  expect(resolveIfMarked(node)).toBe(node);
});

test("a Korean particle waits for the marked name before it", () => {
  const text = withLanguage("ko", () => {
    const league = dualText("Lig", "League", () => "리그");
    return dualText("", "", () => `${league}은(는), ${markMoney(100)}을(를)`);
  });
  expect(resolveDualText(text, "ko")).toBe("리그는, 1억 €를");
});

test("builders make a text for every language", () => {
  const name = dualText("İzmir Kupası", "Izmir Cup");
  withLanguage("fr", () => {
    expect(inEach(dualNumber(1234.5, 1), "tr", "en", "fr")).toEqual(["1.234,5", "1,234.5", "1\u202f234,5"]);
    expect(inEach(dualOrdinal(1), "tr", "en", "fr")).toEqual(["1.", "1st", "1er"]);
    expect(inEach(dualUpperCase(name), "tr", "en")).toEqual(["İZMİR KUPASI", "IZMIR CUP"]);
    expect(inEach(dualLowerCase(name), "tr", "en")).toEqual(["izmir kupası", "izmir cup"]);
    const written = dualFromFunction(() => translate("Gol", "Goal", () => "But"));
    expect(inEach(written, "tr", "en", "fr", "de")).toEqual(["Gol", "Goal", "But", "Goal"]);
  });
});

test("tables of labels are read in the language of the moment", () => {
  const tables = [{ win: "Galibiyet" }, { win: "Win" }, { de: { win: "Sieg" } }] as const;
  const labels = makeTranslatedObject(...tables);
  expect(Object.keys(labels)).toEqual(["win"]);
  expect((["tr", "de", "fr"] as const).map((language) => withLanguage(language, () => labels.win))).toEqual([
    "Galibiyet",
    "Sieg",
    "Win",
  ]);
  expect(
    inEach(
      withLanguage("de", () => makeDualTextObject(...tables).win),
      "tr",
      "de",
    ),
  ).toEqual(["Galibiyet", "Sieg"]);
});

test("without a page texts are finished at once", () => {
  vi.unstubAllGlobals();
  withLanguage("en", () => {
    expect(dualText("Gol", "Goal")).toBe("Goal");
    expect(markMoney(2.4)).toBe("€2.4M");
  });
});
