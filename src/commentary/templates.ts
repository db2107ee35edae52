import { currentLanguage, languageTag } from "../i18n/language.ts";
import { lookupTranslation } from "../i18n/translate.ts";
import { localePunctuation } from "./sentences.ts";
import { type TemplateToken, tokenizeTemplateText } from "./tokens.ts";

export type TemplateValues = Readonly<Record<string, string | number | undefined>>;
export type FragmentLists = Readonly<Record<string, readonly string[]>>;

export const deepestFragment = 4;

const templateCache = new Map<string, TemplateToken[]>();

/** The tokens of a template in the current language; English templates are translated first. */
export function parseCommentaryTemplate(template: string): TemplateToken[] {
  const language = currentLanguage();
  const translated = language !== "tr" && language !== "en";
  const key = translated ? `${language}\0${template}` : template;
  let tokens = templateCache.get(key);
  if (!tokens) {
    tokens = tokenizeTemplate(wordingOf(template) ?? template);
    templateCache.set(key, tokens);
  }
  return tokens;
}

function wordingOf(template: string): string | undefined {
  const language = currentLanguage();
  return language === "tr" || language === "en" ? template : lookupTranslation(language, template);
}

/** A line that nobody has translated yet stays unsaid: one foreign sentence among others is worse than none. */
export const hasWording = (template: string): boolean => wordingOf(template) !== undefined;

/** Shorter ones come back without anybody noticing. */
const tellingWords = /(?<![\p{L}{:[])\p{L}{5,}/gu;

/** The templates that repeat no word of the sentence before them; all, when each of them does. */
export function withoutEcho(templates: readonly string[], before: string): readonly string[] {
  const said = new Set(before.match(tellingWords));
  const fresh = templates.filter(
    (template) =>
      !wordingOf(template)
        ?.match(tellingWords)
        ?.some((w) => said.has(w)),
  );
  return fresh.length > 0 ? fresh : templates;
}

function tokenizeTemplate(template: string): TemplateToken[] {
  const tokens: TemplateToken[] = [];
  let end = 0;
  for (const group of template.matchAll(/<([^>]*)>/g)) {
    tokens.push(...tokenizeTemplateText(template.slice(end, group.index)));
    tokens.push({ k: "a", alts: group[1]!.split("|").map(tokenizeTemplateText) });
    end = group.index + group[0].length;
  }
  tokens.push(...tokenizeTemplateText(template.slice(end)));
  return tokens;
}

/** 0 is a value, an empty text is none. */
export function templateValuePresent(values: TemplateValues, name: string): boolean {
  return values[name] !== undefined && values[name] !== "";
}

/** Whether everything a template names can be had; `level` grows by one for each fragment within a fragment. */
export function templateUsable(
  tokens: readonly TemplateToken[],
  values: TemplateValues,
  fragments: FragmentLists,
  level = 0,
): boolean {
  return tokens.every((token) => {
    if (token.k === "v") return templateValuePresent(values, token.name);
    if (token.k === "a") return token.alts.some((choice) => templateUsable(choice, values, fragments, level));
    if (token.k === "t" || token.opt) return true;
    return level <= deepestFragment && fragmentUsable(fragments[token.name], values, fragments, level + 1);
  });
}

function fragmentUsable(
  list: readonly string[] = [],
  values: TemplateValues,
  fragments: FragmentLists,
  level: number,
): boolean {
  return list.some((text) => templateUsable(parseCommentaryTemplate(text), values, fragments, level));
}

/** Cleans up what the joining of pieces leaves behind. */
export function tidyCommentaryLine(text: string): string {
  const tag = languageTag();
  let line = text
    .replace(/[^\S\u00a0\u202f]+/g, " ")
    .replace(/\s+([,.!?…:;])/g, "$1")
    .replace(/,(?:\s*,)+/g, ",")
    .replace(/(?<=\d\.)\.(?!\.)/g, "")
    .replace(/^[\s,]+|[\s,]+$/g, "")
    .replace(
      /((?:[!?…]|(?<![\d.])\.)\s+)(\p{Ll})/gu,
      (_, stop: string, letter: string) => stop + letter.toLocaleUpperCase(tag),
    );
  if (currentLanguage() === "en") line = line.replace(/s's\b/g, "s'");
  return localePunctuation(line);
}
