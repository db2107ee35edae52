import { type TextValues, translateWith } from "../../../i18n/translate_with.ts";
import { leagueTexts } from "./league_texts.ts";
import { peopleTexts } from "./people_texts.ts";
import { worldTexts } from "./world_texts.ts";

const texts = { ...leagueTexts, ...peopleTexts, ...worldTexts };

export type NewsText = keyof typeof texts;

/** A story before it is written: facts, and which sentences they go into. Paragraphs are lists of sentences. */
export interface Draft {
  title: NewsText;
  body: readonly (readonly (NewsText | false | undefined)[])[];
  values: TextValues;
}

const wordingOf = (text: NewsText, number: number): readonly [turkish: string, english: string] => {
  const wordings: readonly (readonly [string, string])[] = texts[text];
  return wordings[number % wordings.length]!;
};

export const countWordings = (text: NewsText): number => texts[text].length;

/** The wording is chosen by a number: a story keeps its own, so it reads the same each time and in every language. */
export function tell(text: NewsText, values: TextValues, number: number): string {
  return translateWith(...wordingOf(text, number), values);
}

/** What a headline says, whatever the language: two that are equal here read alike. */
export function headlineMark({ title, values }: Draft, number: number): string {
  const [, english] = wordingOf(title, number);
  const said = [...english.matchAll(/\{(\w+)/g)].map(([, slot]) => values[slot!]);
  return [title, number % countWordings(title), ...said].join("/");
}
