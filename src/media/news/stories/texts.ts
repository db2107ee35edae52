import type { TextValues, Wordings } from "../../../i18n/translate_with.ts";
import { hashString } from "../../../model/hashes.ts";
import { leagueTexts, tellLeague } from "./league_texts.ts";
import { peopleTexts, tellPeople } from "./people_texts.ts";
import { tellWorld, worldTexts } from "./world_texts.ts";

const texts = { ...leagueTexts, ...peopleTexts, ...worldTexts };

export type NewsText = keyof typeof texts;

/** A story before it is written: facts, and which sentences they go into. Paragraphs are lists of sentences. */
export interface Draft {
  title: NewsText;
  body: readonly (readonly (NewsText | false | undefined)[])[];
  values: TextValues;
}

const isIn = <Bank extends object>(bank: Bank, text: NewsText): text is NewsText & keyof Bank =>
  Object.hasOwn(bank, text);

/** The wordings are chosen by a number: a story keeps its own, so it reads the same each time and in every language. */
export function tell(text: NewsText, values: TextValues, number: number): string {
  if (isIn(leagueTexts, text)) return tellLeague(text, values, number);
  return isIn(peopleTexts, text) ? tellPeople(text, values, number) : tellWorld(text, values, number);
}

/** For a sentence below the headline: mixed, or the same headline would always bring the same one. */
export function sentenceNumber(text: NewsText, number: number): number {
  return Math.imul(hashString(text) ^ number, 0x9e3779b1) >>> 8;
}

export const countWordings = (text: NewsText): number => texts[text].length;

/** The sentences that can be said in several ways, and which way a story with this number says them. */
export function wordingsOf({ body }: Draft, number: number): [text: NewsText, wording: number][] {
  const sentences = body.flat().flatMap((text) => (text && countWordings(text) > 1 ? text : []));
  return sentences.map((text) => [text, sentenceNumber(text, number) % countWordings(text)]);
}

/** What a headline says, whatever the language: two that are equal here read alike. */
export function headlineMark({ title, values }: Draft, number: number): string {
  const wordings: Wordings = texts[title];
  const place = number % wordings.length;
  const said = [...wordings[place]![1].matchAll(/\{(\w+)/g)].map(([, slot]) => values[slot!]);
  return [title, place, ...said].join("/");
}
