import { readdirSync, readFileSync } from "node:fs";
import { type ESTree, parseSync, Visitor } from "vite";
import { commentaryBanksEn, commentaryBanksTr } from "../../src/commentary/banks/index.ts";
import { composerListsEn, composerListsTr } from "../../src/commentary/composer_lists.ts";
import {
  competitionNamesEnglish,
  competitionNamesTurkish,
  competitionShortNamesEnglish,
  competitionShortNamesTurkish,
} from "../../src/i18n/competitions.ts";
import { turkishCountryNamesByEnglishName } from "../../src/i18n/country_tables.ts";

export interface GameText {
  english: string;
  turkish: string;
  /** below src/ */
  file: string;
  /** the line of the file, or the list that holds the text */
  place: string;
  /** Its variants stand beside it: no dictionary needs it. */
  hasVariants: boolean;
}

const countryNames = Object.keys(turkishCountryNamesByEnglishName);

/** By file: the tables whose texts it hands to `translate` one by one, in English and in Turkish. */
const tables: Readonly<Record<string, readonly (readonly [english: object, turkish: object])[]>> = {
  "commentary/templates.ts": [
    [commentaryBanksEn, commentaryBanksTr],
    [composerListsEn, composerListsTr],
  ],
  // openers out of the same banks
  "commentary/pundit_turn.ts": [],
  "i18n/competitions.ts": [
    [competitionNamesEnglish, competitionNamesTurkish],
    [competitionShortNamesEnglish, competitionShortNamesTurkish],
  ],
  "i18n/countries.ts": [[countryNames, Object.values(turkishCountryNamesByEnglishName)]],
  // names that players gave their tactics
  "model/tactics.ts": [],
};

/** Places of the Turkish text, the English text and the variants among the arguments. */
const textFunctions = new Map<string, readonly [number, number, number]>([
  ["translate", [0, 1, 2]],
  ["dualText", [0, 1, 2]],
  ["makeTranslatedObject", [0, 1, 2]],
  ["makeDualTextObject", [0, 1, 2]],
  ["translateSame", [0, 0, 1]],
  ["lookupTranslation", [1, 1, 2]],
]);

/** Every fixed text of the game, and the places of texts with values that have no variants. */
export function collectTexts(sourceFolder: string): { texts: GameText[]; faults: string[] } {
  const found = { texts: [] as GameText[], faults: [] as string[] };
  for (const file of readdirSync(sourceFolder, { recursive: true, encoding: "utf8" }).sort()) {
    if (!file.endsWith(".ts") || file.endsWith(".test.ts")) continue;
    const path = file.replaceAll("\\", "/");
    const { texts, faults } = textsOfSource(path, readFileSync(`${sourceFolder}/${file}`, "utf8"));
    found.texts.push(...texts);
    if (!Object.hasOwn(tables, path)) found.faults.push(...faults);
  }
  found.texts.push(...tableTexts());
  return found;
}

function tableTexts(): GameText[] {
  return Object.entries(tables).flatMap(([file, pairs]) =>
    pairs.flatMap(([english, turkish]) => {
      const turkishTexts = leaves(turkish);
      return [...leaves(english)].map(([place, text]) => ({
        english: text,
        turkish: turkishTexts.get(place) ?? "",
        file,
        place,
        hasVariants: false,
      }));
    }),
  );
}

/** The texts in a table by their path, such as "G.STORY.counter.2". */
function leaves(table: object): Map<string, string> {
  return new Map(
    Object.entries(table).flatMap(([key, value]) =>
      typeof value === "string"
        ? [[key, value] as const]
        : [...leaves(value)].map(([path, text]) => [`${key}.${path}`, text] as const),
    ),
  );
}

export function textsOfSource(file: string, source: string): { texts: GameText[]; faults: string[] } {
  const texts: GameText[] = [];
  const faults: string[] = [];
  new Visitor({
    CallExpression({ callee, arguments: given, start }) {
      const places = callee.type === "Identifier" && textFunctions.get(callee.name);
      if (!places) return;
      const [turkish, english, variants] = places.map((place) => given[place]);
      const englishTexts = fixedTexts(english);
      const place = String(source.slice(0, start).split("\n").length);
      if (!englishTexts) {
        if (!variants) faults.push(`${file}:${place}`);
        return;
      }
      const turkishTexts = fixedTexts(turkish);
      for (const [key, text] of englishTexts) {
        texts.push({
          english: text,
          turkish: turkishTexts?.get(key) ?? source.slice(turkish?.start, turkish?.end),
          file,
          place,
          hasVariants: variants !== undefined,
        });
      }
    },
  }).visit(parseSync(file, source).program);
  return { texts, faults };
}

/** The text of a literal, or those of a table of literals by their keys. */
function fixedTexts(node: ESTree.Node | undefined): Map<string, string> | undefined {
  if (node?.type === "Literal" && typeof node.value === "string") return new Map([["", node.value]]);
  if (node?.type === "TemplateLiteral" && node.expressions.length === 0) {
    return new Map([["", node.quasis[0]!.value.cooked!]]);
  }
  if (node?.type !== "ObjectExpression") return undefined;
  const texts = new Map<string, string>();
  for (const property of node.properties) {
    if (property.type !== "Property") return undefined;
    const { key, value } = property;
    const text = fixedTexts(value)?.get("");
    if (text === undefined) return undefined;
    texts.set(key.type === "Identifier" ? key.name : String((key as ESTree.StringLiteral).value), text);
  }
  return texts;
}
