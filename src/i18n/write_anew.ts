import { dictionaryOf } from "./dictionary/index.ts";
import { midSentence } from "./labels.ts";
import { currentLanguage, type TranslatedLanguage } from "./language.ts";
import { type DualTextMarker, isInPresentLanguage, markTranslated } from "./markers.ts";
import { formatNumberIn } from "./numbers.ts";
import { lookupTranslation } from "./translate.ts";
import { fillSlots, slot, type TextValues } from "./translate_with.ts";

/** Letters. Far above any that the game has written: only a file made by hand has longer ones. */
const longestText = 2000;

/**
 * A stored text after a change of language: what it says in the present one is looked up by its English, with the values
 * that stand in it. What no dictionary knows stays as it is.
 */
export function writeAnew(text: DualTextMarker): DualTextMarker {
  const language = currentLanguage();
  if (language === "tr" || language === "en" || isInPresentLanguage(text)) return text;
  if (text.length > longestText) return text;
  return cutMarkers(text)
    .map((piece) => (piece.startsWith("\u0001") ? translateMarker(piece, language) : piece))
    .join("");
}

/** Into markers, with those inside them, and what stands between. */
function cutMarkers(text: string): string[] {
  const pieces = [""];
  let depth = 0;
  for (const sign of text) {
    if (sign === "\u0001" && depth++ === 0) pieces.push("");
    pieces[pieces.length - 1] += sign;
    if (sign === "\u0003" && --depth === 0) pieces.push("");
  }
  return pieces;
}

function translateMarker(marker: DualTextMarker, language: TranslatedLanguage): DualTextMarker {
  const [turkish = "", english = ""] = partsOf(marker);
  const translation =
    numberIn(english, language) ??
    lookupTranslation(language, english) ??
    translateSentence(english, language) ??
    translateLabel(english, language);
  return translation === undefined ? marker : markTranslated(turkish, english, language, translation);
}

/** Of the outermost marker: Turkish, English, and a language with its translation. */
function partsOf(marker: DualTextMarker): string[] {
  const parts = [""];
  let depth = 0;
  for (const sign of marker.slice(1, -1)) {
    if (sign === "\u0001") depth++;
    if (depth === 0 && /[\u0002\u0004\u0005]/.test(sign)) parts.push("");
    else parts[parts.length - 1] += sign;
    if (sign === "\u0003") depth--;
  }
  return parts;
}

/** One that was made to stand within a sentence. */
function translateLabel(english: string, language: TranslatedLanguage): string | undefined {
  const label = lookupTranslation(language, english.charAt(0).toUpperCase() + english.slice(1));
  return label && midSentence(label);
}

interface Sentence {
  english: string;
  translation: string;
  /** what stands between its slots */
  own: readonly string[];
}

const sentences = new Map<ReadonlyMap<string, string>, { size: number; list: Sentence[] }>();

function translateSentence(english: string, language: TranslatedLanguage): string | undefined {
  for (const sentence of sentencesOf(language)) {
    // far cheaper than to try the pattern of each
    if (!sentence.own.every((piece) => english.includes(piece))) continue;
    const values = patternOf(sentence.english).exec(english)?.groups;
    if (values) return fillSlots(sentence.translation, valuesIn(values, language));
  }
  return undefined;
}

/** Those with slots; first the longest, which leave least to chance. */
function sentencesOf(language: TranslatedLanguage): readonly Sentence[] {
  const dictionary = dictionaryOf(language);
  if (!dictionary) return [];
  const known = sentences.get(dictionary);
  if (known?.size === dictionary.size) return known.list;
  const list = [...dictionary]
    .filter(([english]) => english.includes("{"))
    .map(([english, translation]) => ({ english, translation, own: english.split(/\{[^{}]*\}/) }))
    .sort((a, b) => b.own.join("").length - a.own.join("").length);
  sentences.set(dictionary, { size: dictionary.size, list });
  return list;
}

/**
 * Each value ends where what follows it first comes, and is then held: were others tried, a long text from a file could
 * keep the page busy for ever.
 */
function patternOf(english: string): RegExp {
  const named = new Set<string>();
  // own words and slots take turns, a slot as its name and form
  const pieces = english.split(slot);
  const parts: { name?: string; value: string; own: string }[] = [{ value: "", own: "" }];
  for (let i = 0; i < pieces.length; i += 3) {
    const [own = "", name, form] = pieces.slice(i, i + 3);
    const last = parts.at(-1)!;
    last.own += own.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
    if (name === undefined) continue;
    if (form?.includes("|")) {
      last.own += `(?:${form})`;
      continue;
    }
    const end = form === "th" ? "(?:st|nd|rd|th)" : "";
    if (named.has(name)) last.own += `\\k<${name}>${end}`;
    else parts.push({ name, value: end ? "\\d+" : ".+?", own: end });
    named.add(name);
  }
  const pattern = parts.map(({ name, value, own }, i) => {
    const end = i === parts.length - 1 ? "$" : "";
    return name ? `(?=(?<${name}>${value})${own}${end})\\k<${name}>${own}` : own;
  });
  return new RegExp(`^${pattern.join("")}$`, "su");
}

function valuesIn(groups: Readonly<Record<string, string>>, language: TranslatedLanguage): TextValues {
  const written = Object.entries(groups).map(([name, value]) => [
    name,
    numberIn(value, language) ?? writeAnew(value),
  ]);
  return Object.fromEntries(written);
}

/** "48,754" has its comma from English. */
const numberIn = (english: string, language: TranslatedLanguage): string | undefined =>
  /^\d{1,3}(?:,\d{3})+$/.test(english)
    ? formatNumberIn(language, Number(english.replaceAll(",", "")), 0)
    : undefined;
