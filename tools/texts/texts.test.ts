/*
 * Tests the text tools on the game's own sources and on small samples. The sources are collected
 * once, when the module loads, and the first tests hold them and the shipped dictionaries against
 * that result. The later tests feed strings to loadedWith, textsOfSource and the dictionary
 * functions, so they depend on neither the game's texts nor its translations.
 */
import { join } from "node:path";
import { expect, test } from "vitest";
import { type DictionaryPart, dictionaryFiles, parseEntries } from "../../src/i18n/dictionary/index.ts";
import { collectTexts } from "./collect.ts";
import { dictionaryFaults, dictionarySource, neededTexts } from "./dictionaries.ts";
import { loadedWith } from "./parts.ts";
import { type GameText, textsOfSource } from "./source_texts.ts";

/**
 * Both values are shared by the first tests, which only read them. If collecting throws, no test
 * of this file runs.
 */
const game = collectTexts(join(import.meta.dirname, "../../src"));
const needed = neededTexts(game);

test("a dictionary can hold every text, and no slot stays open", () => {
  expect(game.faults).toEqual([]);
});

test.each(Object.entries(dictionaryFiles))("the dictionary %s fits the game's texts", async (file, load) => {
  // A path that ends in "de/menu.ts" gives ["de", "menu"]; slice drops the whole match in front of
  // the two groups.
  const [language, part] = /(\w+)\/(\w+)\.ts$/.exec(file)!.slice(1) as [string, DictionaryPart];
  expect(dictionaryFaults((await load()).entries, part, needed, language)).toEqual([]);
});

test("every language has every text", async () => {
  const held = new Map<string, Set<string>>();
  for (const [file, load] of Object.entries(dictionaryFiles)) {
    const language = file.split("/")[1]!;
    // A language is spread over several files, one for each part, so their texts are united before
    // looking for what is missing.
    const texts = held.get(language) ?? new Set();
    for (const [english] of parseEntries((await load()).entries)) texts.add(english);
    held.set(language, texts);
  }
  // The loop below sees only languages that have a file, so one that is gone altogether would go
  // unnoticed without this number. It must change when a language is added.
  expect(held.size).toBe(8);
  for (const [language, texts] of held) {
    const missing = [...needed.keys()].filter((english) => !texts.has(english));
    // The message is the command to run for the language that failed.
    expect(missing, `node tools/texts.mjs --missing ${language}`).toEqual([]);
  }
});

test("texts are found however they are written", () => {
  const source = `
    translate("Hafta", 'Week');
    const label = () => <string>dualText(\`Maç "günü"\`, \`Match
day\`);
    const names = makeTranslatedObject({ a: "Bir", "b-c": "İki" }, { a: "One", "b-c": "Two" });
    dualWith("{club:dat} {n} gol", "{n} {n:goal|goals} against {club}", { club, n: 2 });
    translateWith("{n} maç", "{n} games", values);
    const rounds = { sf: "Semi-final" } as const;
    translate(stage, { ...rounds, qf: "Quarter-final" }[stage]);
    translate(won ? "Evet" : "Hayır", won ? "Yes" : "No");
    const news = { up: ["{club} çıktı", "{club} go up"] };
    dualWith(...news[way], { club });
    const [turkish, english] = news[way];
    dualWith(turkish, english, { club });
    award(1, "Golcü", "Top scorer");
    function award(id: number, turkish: string, english: string) { dualText(turkish, english); }
    context.translate(1, 2); // translate("Not", "this")
    translate(\`\${n} maç\`, \`\${n} matches\`);
    translateWith("{club} kazandı", "{clbu} won", { club });
    translate("{n} puan", "Points");
  `;
  const found = textsOfSource("a.ts", source);
  // The last two calls have open slots but still give their texts, so the list is cut before them.
  // The pair from news appears twice, once for the spread and once for the destructured names:
  // repeats are kept.
  expect(found.texts.slice(0, 13).map(({ turkish, english }) => [turkish, english])).toEqual([
    ["Hafta", "Week"],
    ['Maç "günü"', "Match\nday"],
    ["Bir", "One"],
    ["İki", "Two"],
    ["{club:dat} {n} gol", "{n} {n:goal|goals} against {club}"],
    ["{n} maç", "{n} games"],
    ["stage", "Semi-final"],
    ["stage", "Quarter-final"],
    ["Evet", "Yes"],
    ["Hayır", "No"],
    ["{club} çıktı", "{club} go up"],
    ["{club} çıktı", "{club} go up"],
    ["Golcü", "Top scorer"],
  ]);
  expect(found.faults).toEqual([
    "a.ts:18: no dictionary can hold this text; translateWith takes values",
    "a.ts:19: {clbu} gets no value",
    "a.ts:20: {n} gets no value",
  ]);
});

test("a pair that several lists share is found by its name", () => {
  const source = `
    const shared: Words = ["Bir", "One"];
    const lists = { a: [shared], b: [shared, ["İki", "Two"]] };
    const wordings: readonly Words[] = lists[which];
    translate(...wordings[place]!);
  `;
  const { texts, faults } = textsOfSource("a.ts", source);
  // The shared pair is reached through both a and b and so is collected twice; the set compares
  // what was found, not how often.
  expect(new Set(texts.map(({ turkish, english }) => `${turkish} ${english}`))).toEqual(
    new Set(["Bir One", "İki Two"]),
  );
  expect(faults).toEqual([]);
});

test("a half of the program loads what its files import, but no types and nothing for later", () => {
  const files: Record<string, string> = {
    "main.ts": `import "./a.ts"; import type { B } from "./types.ts"; const later = import("./later.ts");`,
    "a.ts": `export { c } from "./deep/c.ts"; import { type D } from "./types.ts"; import "./a.css";`,
    "deep/c.ts": `import { a } from "../a.ts";`,
  };
  // deep/c.ts imports a.ts again, and "../a.ts" resolves to a name already in the set, so the
  // circle ends. The expected order is that in which the files are found.
  expect([...loadedWith("main.ts", (file) => files[file]!)]).toEqual(["main.ts", "a.ts", "deep/c.ts"]);
});

/**
 * The default file lies in shell/, which partOf gives to the menu; a test names another file to
 * put a text elsewhere.
 */
const text = (english: string, file = "shell/home.ts"): GameText => ({
  english,
  turkish: "",
  file,
  place: "",
});
const partOf = (file: string) => (file.startsWith("shell/") ? "menu" : "match");

test("a dictionary's faults are found", () => {
  const line = "{who} <shoots|lets fly>, {tm} wait [wow]";
  const goals = "{n} {n:goal|goals} for {place:th}";
  const needed = neededTexts({
    texts: [text("Week"), text("Under <b>{place}</b>"), text(goals), text(line, "commentary/templates.ts")],
    partOf,
  });
  const faults = (entries: string, part: DictionaryPart = "menu") => dictionaryFaults(entries, part, needed);
  // Every translation keeps the slots and tags of its text, though their order may change. A
  // needed text without a line is no fault here: the checks below pass with a single line.
  expect(
    faults(
      `\nWeek => Woche\nUnder <b>{place}</b> => <b>{place}</b> unten\n${goals} => {place}: {n} {n:Tor|Tore}\n`,
    ),
  ).toEqual([]);
  expect(faults(`${line} => {who} <schießt|zieht ab>`, "match")).toEqual([]);
  // `{place:dem}` is fine once the language is given as "de"; the same form without a language is
  // among the faults below.
  expect(dictionaryFaults(`${goals} => {place:dem} {n}`, "menu", needed, "de")).toEqual([]);
  // Each sample must give exactly one fault, so one slip must not be reported twice. The sample is
  // also the message, which shows the one that failed.
  for (const fault of [
    "Week = Woche",
    "Week => Woche\nWeek => Wochen",
    "Under <b>{place}</b> => <b>unten</b>",
    "Under <b>{place}</b> => <b>{place} unten",
    `${goals} => {place:dat} {n}`,
    `${goals} => {place:dem} {n}`,
    `${goals} => {place} {n} {m:Tor|Tore}`,
    `${line} => {who} <schießt|zieht ab>`,
  ]) {
    expect(faults(fault), fault).toHaveLength(1);
  }
  // The part matters too: "Week" is used only in shell/, so a line for it is a fault in the
  // match's dictionary, though it is right in the menu's.
  for (const fault of [
    `${line} => {gk} <hält|fängt>`,
    `${line} => {who} schießt|zieht ab>`,
    "Week => Woche",
  ]) {
    expect(faults(fault, "match"), fault).toHaveLength(1);
  }
});

test("a dictionary is written in the order of the code, each part with its own, and reads the same", async () => {
  // "Board" is used in both parts and first in hub/, yet it belongs to the menu, and it keeps its
  // place ahead of B and A.
  const needed = neededTexts({
    texts: [text("Board", "hub/a.ts"), text("B"), text("A"), text("Board"), text("C", "hub/a.ts")],
    partOf,
  });
  // The first value has a no-break space, backticks and a backslash, which must survive being
  // written as source. "C" belongs to the match and "Gone" to no text, so both must be left out.
  const translations = new Map([
    ["A", "a\u00a0`b` \\d"],
    ["Board", "Vorstand"],
    ["B", "b"],
    ["C", "c"],
    ["Gone", "weg"],
  ]);
  const source = dictionarySource("menu", translations, needed);
  expect(source).toContain("a\\u00a0");
  // Importing the source as a module lets JavaScript itself undo the escapes, so the comparison
  // covers writing and reading together.
  const { entries } = await import(`data:text/javascript,${encodeURIComponent(source)}`);
  expect(parseEntries(entries)).toEqual([
    ["Board", "Vorstand"],
    ["B", "b"],
    ["A", translations.get("A")],
  ]);
});
