import { joinSentences, localePunctuation } from "../../commentary/sentences.ts";
import { joinList } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";

export interface BookChapter {
  title: string;
  /** "" where it is about no time */
  years: string;
  paras: string[];
}

export const paragraph = (...sentences: readonly string[]): string =>
  localePunctuation(joinSentences(...sentences));

/** `joinList` has its English words in Turkish texts. */
export function listed(texts: readonly string[]): string {
  if (currentLanguage() !== "tr" || texts.length < 2) return joinList(texts);
  return `${texts.slice(0, -1).join(", ")} ve ${texts.at(-1)}`;
}
