import { joinSentences, localePunctuation } from "../../commentary/sentences.ts";

export interface BookChapter {
  title: string;
  /** "" where it is about no time */
  years: string;
  paras: string[];
}

export const paragraph = (...sentences: readonly string[]): string =>
  localePunctuation(joinSentences(...sentences));
