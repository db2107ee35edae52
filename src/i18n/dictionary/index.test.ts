/*
 * Tests the parsing of entries and then the loading of the real dictionary files. Loaded parts
 * stay in the module from test to test, so a text can be expected to be absent only before its
 * part is first loaded.
 */
import { expect, test } from "vitest";
import { englishNamesByCountryCode } from "../country_tables.ts";
import { uiLanguages } from "../language.ts";
import { loadDictionary, parseEntries, translationDictionary } from "./index.ts";

test("entries are found by their exact text, and only when they are finished", () => {
  // The arrow is four characters with its spaces; the second space before "n. V." therefore
  // belongs to the translation, and "Open" has nothing left after it.
  const entries = parseEntries("\nWeek => Woche\n aet =>  n. V.\nSold:  => Verkauft: \nOpen => \n");
  expect(entries).toEqual([
    ["Week", "Woche"],
    [" aet", " n. V."],
    ["Sold: ", "Verkauft: "],
  ]);
});

test("every language names every country", async () => {
  expect(translationDictionary("de", "Germany")).toBeUndefined();
  for (const language of uiLanguages) {
    if (language === "tr" || language === "en") continue;
    await loadDictionary(language, "menu");
    const missing = Object.values(englishNamesByCountryCode).filter(
      (name) => !translationDictionary(language, name),
    );
    expect(missing).toEqual([]);
  }
  // Lookups respect capitals.
  expect(translationDictionary("de", "germany")).toBeUndefined();
});

test("a part that comes later adds to those before it", async () => {
  const settingsAndTalk = () => ["Settings", "Calm"].map((text) => translationDictionary("it", text));
  await loadDictionary("it", "menu");
  expect(settingsAndTalk()).toEqual(["Impostazioni", undefined]);
  await loadDictionary("it", "match");
  expect(settingsAndTalk()).toEqual(["Impostazioni", "Calma"]);
});
