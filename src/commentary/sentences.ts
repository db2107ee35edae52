import { withoutAccents } from "../i18n/accents.ts";
import { fixKoreanParticles } from "../i18n/korean_particles.ts";
import { currentLanguage, languageTag } from "../i18n/language.ts";

/** What only a finished line can know: blanks, particles and endings that hang on the names in it. */
export function localePunctuation(text: string): string {
  switch (currentLanguage()) {
    case "ko":
      return fixKoreanParticles(text, true);
    case "fr":
      return text
        .replace(/[ \u00a0\u202f]*([!?;]+)/g, "\u202f$1")
        .replace(/[ \u00a0\u202f]*:(?!\d)/g, "\u00a0:");
    case "it":
      // "ed Empoli", "Ad Aydın", but "Serie A Aydın"
      return text.replace(/(?:(?<!\p{L})[ea]|(?<=^|[.!?…] )[EA])(?= (\p{Lu}))/gu, (word, initial: string) =>
        withoutAccents(initial) === word.toUpperCase() ? `${word}d` : word,
      );
    case "ja":
      return text
        .replace(/([。！？]?): /g, (_, stop: string) => stop || "：")
        .replace(/([、。！？])\s+/g, "$1");
    default:
      return text;
  }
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
