import { join } from "node:path";
import { expect, test } from "vitest";
import { dictionaryFiles } from "../../src/i18n/dictionary/index.ts";
import { collectTexts, type GameText, textsOfSource } from "./collect.ts";
import { dictionaryFaults, neededTexts } from "./dictionaries.ts";

const { texts, faults } = collectTexts(join(import.meta.dirname, "../../src"));

test("a dictionary can hold every text that has no variants beside it", () => {
  expect(faults).toEqual([]);
});

test.each(Object.entries(dictionaryFiles))("the dictionary %s fits the game's texts", async (_, load) => {
  expect(dictionaryFaults((await load()).entries, neededTexts(texts))).toEqual([]);
});

test("texts are found however they are written", () => {
  const source = `
    translate("Hafta", 'Week');
    const label = () => <string>dualText(\`Maç "günü"\`, \`Match
day\`);
    const names = makeTranslatedObject({ a: "Bir", "b-c": "İki" }, { a: "One", "b-c": "Two" });
    translateSame("VAR", (language) => variants[language]);
    translate(\`\${n} gol\`, \`\${n} goals\`, (language) => goals(n, language));
    context.translate(1, 2); // translate("Not", "this")
    translate(\`\${n} maç\`, \`\${n} matches\`);
  `;
  const found = textsOfSource("a.ts", source);
  expect(found.texts.map(({ turkish, english, hasVariants }) => [turkish, english, hasVariants])).toEqual([
    ["Hafta", "Week", false],
    ['Maç "günü"', "Match\nday", false],
    ["Bir", "One", false],
    ["İki", "Two", false],
    ["VAR", "VAR", true],
  ]);
  expect(found.faults).toEqual(["a.ts:9"]);
});

test("a dictionary's faults are found", () => {
  const text = (english: string, file = "shell/home.ts"): GameText => ({
    english,
    turkish: "",
    file,
    place: "",
    hasVariants: false,
  });
  const needed = neededTexts([
    text("Week"),
    text("Under <b>{place}</b>"),
    text("{who} <shoots|lets fly>, {tm} wait [wow]", "commentary/templates.ts"),
  ]);
  const line = "{who} <shoots|lets fly>, {tm} wait [wow]";
  const sound = `\nWeek => Woche\nUnder <b>{place}</b> => <b>{place}</b> unten\n${line} => {who} <schießt|zieht ab>\n`;
  expect(dictionaryFaults(sound, needed)).toEqual([]);
  for (const fault of [
    "Weeks => Wochen",
    "Week = Woche",
    "Week => Woche\nWeek => Wochen",
    "Under <b>{place}</b> => <b>unten</b>",
    "Under <b>{place}</b> => <b>{place} unten",
    `${line} => {gk} <hält|fängt>`,
    `${line} => {who} schießt|zieht ab>`,
  ]) {
    expect(dictionaryFaults(fault, needed), fault).toHaveLength(1);
  }
});
