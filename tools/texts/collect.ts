/*
 * Gathers the game's texts, English beside Turkish, from two places: the tables listed here and
 * the source files, which textsOfSource reads. Table texts come first, then those of the files in
 * sorted order. neededTexts keeps that order, and the dictionaries are written in it.
 */
import { readdirSync, readFileSync } from "node:fs";
import { banks as englishBanks } from "../../src/commentary/banks/en/index.ts";
import { banks as turkishBanks } from "../../src/commentary/banks/tr/index.ts";
import {
  competitionNamesEnglish,
  competitionNamesTurkish,
  competitionShortNamesEnglish,
  competitionShortNamesTurkish,
} from "../../src/i18n/competitions.ts";
import { turkishCountryNamesByEnglishName } from "../../src/i18n/country_tables.ts";
import type { DictionaryPart } from "../../src/i18n/dictionary/index.ts";
import { partsOfFiles } from "./parts.ts";
import { type GameText, type SourceTexts, textsOfSource } from "./source_texts.ts";

export interface TextsOfGame extends SourceTexts {
  /** the dictionary that a file's texts come from */
  partOf(file: string): DictionaryPart;
}

/**
 * isCommentary compares this with the file of each use, so it must be written as collectTexts
 * writes paths: relative to the source folder, with forward slashes.
 */
export const commentaryFile = "commentary/templates.ts";

/**
 * Keys and values of one object come in the same order, so the index pairs each English name with
 * its Turkish one.
 */
const countryNames = Object.keys(turkishCountryNamesByEnglishName);

/** By file: the tables whose texts it hands to `translate` one by one, in English and in Turkish. */
const tables: Readonly<Record<string, readonly (readonly [english: object, turkish: object])[]>> = {
  [commentaryFile]: [[englishBanks, turkishBanks]],
  // openers out of the same banks
  "commentary/pundit_turn.ts": [],
  "i18n/competitions.ts": [
    [competitionNamesEnglish, competitionNamesTurkish],
    [competitionShortNamesEnglish, competitionShortNamesTurkish],
  ],
  "i18n/countries.ts": [[countryNames, Object.values(turkishCountryNamesByEnglishName)]],
  // countries as packs name them
  "world_data/world_queries.ts": [],
};

export function collectTexts(sourceFolder: string): TextsOfGame {
  const texts = tableTexts();
  const faults: string[] = [];
  for (const file of readdirSync(sourceFolder, { recursive: true, encoding: "utf8" }).sort()) {
    if (!file.endsWith(".ts") || file.endsWith(".test.ts")) continue;
    // Windows separates folders with backslashes, but the keys of the tables have forward slashes.
    const path = file.replaceAll("\\", "/");
    const found = textsOfSource(path, readFileSync(`${sourceFolder}/${file}`, "utf8"));
    texts.push(...found.texts);
    // A file listed in the tables, even with an empty list, has its faults dropped, while its
    // texts are still kept.
    if (!Object.hasOwn(tables, path)) faults.push(...found.faults);
  }
  return { texts, faults, partOf: partsOfFiles(sourceFolder) };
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
      }));
    }),
  );
}

/** The texts in a table by their path, such as "G.STORY.counter.2". */
function leaves(table: object): Map<string, string> {
  // Arrays work like objects, with the index as key: { a: ["x", "y"] } gives "a.0" and "a.1".
  return new Map(
    Object.entries(table).flatMap(([key, value]) =>
      typeof value === "string"
        ? [[key, value] as const]
        : [...leaves(value)].map(([path, text]) => [`${key}.${path}`, text] as const),
    ),
  );
}
