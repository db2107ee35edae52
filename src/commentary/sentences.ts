import { fixKoreanParticles } from "../i18n/korean_particles.ts";
import { currentLanguage, languageTag } from "../i18n/language.ts";

/** The blanks that French sets before its tall marks, and Korean particles after inserted names. */
export function localePunctuation(text: string): string {
  switch (currentLanguage()) {
    case "ko":
      return fixKoreanParticles(text, true);
    case "fr":
      return text
        .replace(/[ \u00a0\u202f]*([!?;]+)/g, "\u202f$1")
        .replace(/(^|[^ \u00a0\u202f])([ \u00a0\u202f]*):(?!\d)/g, (_, before: string, blanks: string) => {
          if (!/\d/.test(before)) return `${before}\u00a0:`;
          return blanks === "" ? `${before}:` : `${before}${blanks.charAt(0)}\u00a0:`;
        });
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
  return first.toLocaleUpperCase(languageTag()) + sentence.slice(first.length) + (closed ? "" : ".");
}

export function joinSentences(...parts: readonly string[]): string {
  return parts.map(sentenceCase).filter(Boolean).join(" ");
}

/** Fills the {name} slots of a fixed sentence. */
export function fillSlots(sentence: string, values: Readonly<Record<string, string | number>>): string {
  return sentence.replace(/\{(\w+)\}/g, (slot, name: string) => String(values[name] ?? slot));
}
