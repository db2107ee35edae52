import { templatePattern } from "../../src/commentary/tokens.ts";
import { type DictionaryPart, dictionaryParts, parseEntries } from "../../src/i18n/dictionary/index.ts";
import { commentaryFile, type TextsOfGame } from "./collect.ts";
import type { GameText } from "./source_texts.ts";

export interface NeededText {
  /** the dictionary that must hold it */
  part: DictionaryPart;
  uses: GameText[];
}

/** By English text. */
export type NeededTexts = ReadonlyMap<string, NeededText>;

export function neededTexts({ texts, partOf }: Pick<TextsOfGame, "texts" | "partOf">): NeededTexts {
  const needed = new Map<string, NeededText>();
  for (const text of texts) {
    const part = partOf(text.file);
    const known = needed.get(text.english);
    if (!known) needed.set(text.english, { part, uses: [text] });
    else {
      known.uses.push(text);
      if (dictionaryParts.indexOf(part) < dictionaryParts.indexOf(known.part)) known.part = part;
    }
  }
  return needed;
}

export function isCommentary({ uses }: NeededText): boolean {
  return uses.every(({ file }) => file === commentaryFile);
}

/** English texts that stand for several Turkish ones, which may be several meanings. */
export function severalMeanings(needed: NeededTexts): string[] {
  return [...needed].flatMap(([english, text]) => {
    const turkish = new Set(text.uses.map((use) => use.turkish));
    return turkish.size > 1 && !isCommentary(text) ? [`${english}: ${[...turkish].join(" | ")}`] : [];
  });
}

/** What is wrong with a dictionary's entries, a sentence each. Some may be there in vain, as texts change. */
export function dictionaryFaults(
  entries: string,
  part: DictionaryPart,
  needed: NeededTexts,
  language?: string,
): string[] {
  const faults: string[] = [];
  const seen = new Set<string>();
  for (const line of entries.split("\n")) {
    if (line === "" || line.endsWith(" => ")) continue;
    const [entry] = parseEntries(line);
    if (!entry) {
      faults.push(`No " => " in: ${line}`);
      continue;
    }
    const [english, translation] = entry;
    const text = needed.get(english);
    if (seen.has(english)) faults.push(`Twice: ${english}`);
    seen.add(english);
    if (!text) continue;
    if (text.part !== part) faults.push(`Belongs to ${text.part}: ${english}`);
    else if (!(isCommentary(text) ? fitsTemplate : fitsSentence)(english, translation, language)) {
      faults.push(`Other slots or tags than its English text: ${line}`);
    }
  }
  return faults;
}

/** It shows the same values, each in a form of its own language: "{place:th}", "{n:Tor|Tore}", "{club:dem}". */
function fitsSentence(english: string, translation: string, language?: string): boolean {
  const forms = language === "de" ? /^(th|[Dd]e[rsmn])?$/ : /^(th)?$/;
  const slots = (text: string) => [...text.matchAll(/\{(\w+)(?::([^{}]*))?\}/g)];
  const isPlural = ([, , form]: RegExpExecArray) => form?.includes("|") ?? false;
  const shown = (text: string) =>
    [...new Set(slots(text).flatMap((slot) => (isPlural(slot) ? [] : [slot[1]])))].sort().join();
  const tags = (text: string) => (text.match(/<[^>]+>/g) ?? []).sort().join();
  const given = slots(english).map(([, name]) => name);
  return (
    tags(english) === tags(translation) &&
    shown(english) === shown(translation) &&
    !translation.includes("||") &&
    slots(translation).every(
      (slot) => given.includes(slot[1]!) && (isPlural(slot) || forms.test(slot[2] ?? "")),
    )
  );
}

/** A line of commentary may leave a value unnamed, but has no others than its English one. */
function fitsTemplate(english: string, translation: string): boolean {
  const names = (text: string) => [...text.matchAll(templatePattern)].map((match) => match[1] ?? match[3]);
  const given = names(english);
  const hasOpenGroup = /[<>]/.test(translation.replace(/<[^<>]*>/g, ""));
  return !hasOpenGroup && names(translation).every((name) => given.includes(name));
}

/** The file of one part: its entries in the order of the code. */
export function dictionarySource(
  part: DictionaryPart,
  translations: ReadonlyMap<string, string>,
  needed: NeededTexts,
): string {
  const lines = [...needed].flatMap(([english, text]) => {
    const translation = translations.get(english);
    return text.part === part && translation ? [`${english} => ${translation}\n`] : [];
  });
  const written = lines
    .join("")
    .replace(/[\\`]|\$\{/g, "\\$&")
    .replace(
      /[\u00a0\u202f\u2011]/g,
      (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, "0")}`,
    );
  return `export const entries = \`\n${written}\`;\n`;
}
