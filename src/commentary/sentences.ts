import { fixKoreanParticles } from "../i18n/korean_particles.ts";
import { currentLanguage, languageTag } from "../i18n/language.ts";
import { punctuate } from "../i18n/typography.ts";

/** What only a finished line can know: blanks, particles and endings that hang on the names in it. */
export function localePunctuation(text: string): string {
  return currentLanguage() === "ko" ? fixKoreanParticles(text, true) : punctuate(text);
}

/** Begins with a capital and ends with a closing mark. */
export function sentenceCase(text: string): string {
  const sentence = text.trim();
  if (sentence === "") return "";
  const first = String.fromCodePoint(sentence.codePointAt(0)!);
  const closed = /[.!?…。！？」』]$/.test(sentence);
  const stop = closed ? "" : currentLanguage() === "ja" ? "。" : ".";
  return first.toLocaleUpperCase(languageTag()) + sentence.slice(first.length) + stop;
}

export function joinSentences(...parts: readonly string[]): string {
  return parts.map(sentenceCase).filter(Boolean).join(" ");
}
