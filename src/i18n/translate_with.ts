import { withGermanArticle } from "./german_articles.ts";
import { fitItalianArticle } from "./italian_articles.ts";
import { fixKoreanParticles } from "./korean_particles.ts";
import { currentLanguage, languageTag } from "./language.ts";
import { resolveDualText } from "./markers.ts";
import { ordinalIn } from "./numbers.ts";
import { translate } from "./translate.ts";
import { type TurkishCase, turkishLocativeParticle, turkishSuffix } from "./turkish_suffix.ts";

export type TextValues = Readonly<Record<string, string | number>>;

/** What a sentence can be, in Turkish and English. */
export type Wordings = readonly (readonly [turkish: string, english: string])[];

/** What may hold an article, and the tags between it and its slot. */
const beforeSlot = /(\p{L}+ )((?:<[^<>]*>)*)(?=\{(\w+)\})/gu;
/** Its name, and its form if it has one. */
export const slot = /\{(\w+)(?::([^{}]*))?\}/g;

/**
 * A sentence with values in it. Slots: `{club}`; `{club:dat}`, a Turkish name with its case ending; `{club:da}`, the
 * name and the word "de" or "da"; `{place:th}`, an ordinal; `{n:goal|goals}`, the form that goes with the number n
 * (Polish has three); `{club:der}`, a German name with its article, in the cases "der", "des", "dem" and "den".
 * Dictionaries hold the sentence with its slots, and each language takes the forms it needs.
 */
export function translateWith(turkish: string, english: string, values: TextValues): string {
  return fillSlots(translate(turkish, english), values);
}

/** Fills a text that is already in the current language. */
export function fillSlots(text: string, values: TextValues): string {
  const written =
    currentLanguage() === "it"
      ? fitArticles(text, values)
      : currentLanguage() === "en"
        ? dropArticle(text, values)
        : text;
  const filled = written.replace(slot, (whole, name: string, form?: string) => {
    const value = values[name];
    return value === undefined ? whole : formed(value, form);
  });
  return currentLanguage() === "ko" ? fixKoreanParticles(filled) : filled;
}

/** "Champions of the England League", but "of England League 5". */
const dropArticle = (text: string, { league }: TextValues): string =>
  typeof league === "string" && /\d$/.test(resolveDualText(league, "en").replace(/<[^<>]*>/g, ""))
    ? text.replace(/\bthe \{league\}(?! clubs)/g, "{league}")
    : text;

function fitArticles(text: string, values: TextValues): string {
  return text.replace(beforeSlot, (whole, word: string, tags: string, name: string) => {
    const value = values[name];
    if (typeof value !== "string") return whole;
    return fitItalianArticle(word, resolveDualText(value, "it").replace(/^(?:<[^<>]*>)+/, "")) + tags;
  });
}

function formed(value: string | number, form: string | undefined): string {
  if (form === undefined) return String(value);
  if (form.includes("|")) return pluralForm(Number(value), form.split("|"));
  if (form === "th") return ordinalIn(currentLanguage(), Number(value));
  const name = String(value);
  if (/^de[rsmn]$/i.test(form)) return withGermanArticle(name, form);
  if (form === "da") return `${resolveDualText(name, "tr")} ${turkishLocativeParticle(name)}`;
  return turkishSuffix(name, form as TurkishCase);
}

const pluralRules = new Map<string, Intl.PluralRules>();

function pluralForm(count: number, forms: readonly string[]): string {
  const tag = languageTag();
  let rules = pluralRules.get(tag);
  if (!rules) {
    rules = new Intl.PluralRules(tag);
    pluralRules.set(tag, rules);
  }
  const category = rules.select(count);
  const index = category === "one" ? 0 : category === "few" ? 1 : forms.length - 1;
  return forms[Math.min(index, forms.length - 1)]!;
}
