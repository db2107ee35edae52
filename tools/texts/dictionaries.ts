import { templatePattern } from "../../src/commentary/tokens.ts";
import { parseEntries } from "../../src/i18n/dictionary/index.ts";
import type { GameText } from "./collect.ts";

/** By English text: the places that need a dictionary for it. */
export type NeededTexts = ReadonlyMap<string, readonly GameText[]>;

export function neededTexts(texts: readonly GameText[]): NeededTexts {
  const needed = new Map<string, GameText[]>();
  for (const text of texts) {
    if (text.hasVariants) continue;
    const uses = needed.get(text.english);
    if (uses) uses.push(text);
    else needed.set(text.english, [text]);
  }
  return needed;
}

export function isCommentary(uses: readonly GameText[]): boolean {
  return uses.every(({ file }) => file === "commentary/templates.ts");
}

/** What is wrong with a dictionary's entries, a sentence each. */
export function dictionaryFaults(entries: string, needed: NeededTexts): string[] {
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
    const uses = needed.get(english);
    if (seen.has(english)) faults.push(`Twice: ${english}`);
    seen.add(english);
    if (!uses) faults.push(`Nobody uses: ${english}`);
    else if (!(isCommentary(uses) ? fitsTemplate : hasSameMarks)(english, translation)) {
      faults.push(`Other slots or tags than its English text: ${line}`);
    }
  }
  return faults;
}

function hasSameMarks(english: string, translation: string): boolean {
  const marks = (text: string) => (text.match(/\{\w+\}|<[^>]+>/g) ?? []).sort().join();
  return marks(english) === marks(translation);
}

/** A line of commentary may leave a value unnamed, but has no others than its English one. */
function fitsTemplate(english: string, translation: string): boolean {
  const names = (text: string) => [...text.matchAll(templatePattern)].map((match) => match[1] ?? match[3]);
  const given = names(english);
  const hasOpenGroup = /[<>]/.test(translation.replace(/<[^<>]*>/g, ""));
  return !hasOpenGroup && names(translation).every((name) => given.includes(name));
}
