import type { TurkishCase } from "../i18n/turkish_suffix.ts";

/** `t` literal text, `v` a value, `r` a fragment, `a` one of several alternatives. */
export type TemplateToken =
  | { k: "t"; s: string }
  | { k: "v"; name: string; c?: TurkishCase }
  | { k: "r"; name: string; opt: boolean }
  | { k: "a"; alts: TemplateToken[][] };

export const templatePattern = /\{([A-Za-z0-9_]+)(?::(gen|abl|dat|acc|loc|ins))?\}|\[([A-Za-z0-9_]+)(\?)?\]/g;

/** Cuts a piece of template without alternatives into its tokens. */
export function tokenizeTemplateText(text: string): TemplateToken[] {
  const tokens: TemplateToken[] = [];
  let end = 0;
  for (const match of text.matchAll(templatePattern)) {
    if (match.index > end) tokens.push({ k: "t", s: text.slice(end, match.index) });
    const [mark, value, ending, fragment, optional] = match;
    if (value === undefined) tokens.push({ k: "r", name: fragment!, opt: optional === "?" });
    else if (ending === undefined) tokens.push({ k: "v", name: value });
    else tokens.push({ k: "v", name: value, c: ending as TurkishCase });
    end = match.index + mark.length;
  }
  if (end < text.length) tokens.push({ k: "t", s: text.slice(end) });
  return tokens;
}
