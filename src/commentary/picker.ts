import { turkishSuffix } from "../i18n/turkish_suffix.ts";
import {
  deepestFragment,
  type FragmentLists,
  parseCommentaryTemplate,
  type TemplateValues,
  templateUsable,
  templateValuePresent,
  tidyCommentaryLine,
} from "./templates.ts";
import type { TemplateToken } from "./tokens.ts";
import type { RandomSource } from "./xorshift.ts";

const remembered = 400;
const noValues: TemplateValues = {};

/** Draws the lines of one match, so that no wording comes back soon. */
export class CommentaryPicker {
  /** by list: places of the templates still to be drawn, the next one last */
  private readonly decks = new Map<string, number[]>();
  private readonly last = new Map<string, number>();
  /** the lines said, oldest first */
  private readonly said = new Set<string>();

  constructor(
    private readonly random: RandomSource,
    private readonly fragments: FragmentLists = {},
  ) {}

  pick(key: string, templates: readonly string[], values: TemplateValues = noValues): string {
    return this.draw(key, templates, values, 0, true);
  }

  /** Draws nothing rather than a line that was said before. */
  pickNew(key: string, templates: readonly string[], values: TemplateValues = noValues): string {
    return this.draw(key, templates, values, 0, true, false);
  }

  maybe(
    chance: number,
    key: string,
    templates: readonly string[],
    values: TemplateValues = noValues,
  ): string {
    return this.random() < chance ? this.pick(key, templates, values) : "";
  }

  private draw(
    key: string,
    templates: readonly string[],
    values: TemplateValues,
    level: number,
    isLine: boolean,
    mayRepeat = true,
  ): string {
    if (templates.length === 0) return "";
    for (const repeatsAllowed of mayRepeat ? [false, true] : [false]) {
      let deck = this.decks.get(key);
      if (!deck?.length || repeatsAllowed) {
        deck = this.shuffle(templates.length, this.last.get(key));
        this.decks.set(key, deck);
      }
      for (let place = deck.length - 1; place >= 0; place--) {
        const index = deck[place]!;
        const template = templates[index];
        if (template === undefined) continue;
        const tokens = parseCommentaryTemplate(template);
        if (!templateUsable(tokens, values, this.fragments, level)) continue;
        const text = this.attempt(tokens, values, level, isLine, repeatsAllowed);
        if (text === undefined) continue;
        deck.splice(place, 1);
        this.last.set(key, index);
        if (isLine) this.remember(text);
        return text;
      }
    }
    return "";
  }

  /** Three tries, because other alternatives may give a wording not said yet. */
  private attempt(
    tokens: readonly TemplateToken[],
    values: TemplateValues,
    level: number,
    isLine: boolean,
    repeatsAllowed: boolean,
  ): string | undefined {
    for (let tries = 0; tries < 3; tries++) {
      const expanded = this.expand(tokens, values, level);
      if (expanded === undefined) return undefined;
      if (!isLine) return expanded.trim();
      const line = tidyCommentaryLine(expanded);
      if (repeatsAllowed || !this.said.has(line)) return line;
    }
    return undefined;
  }

  private expand(
    tokens: readonly TemplateToken[],
    values: TemplateValues,
    level: number,
  ): string | undefined {
    let text = "";
    for (const token of tokens) {
      const piece = this.expandToken(token, values, level);
      if (piece === undefined) return undefined;
      text += piece;
    }
    return text;
  }

  private expandToken(token: TemplateToken, values: TemplateValues, level: number): string | undefined {
    switch (token.k) {
      case "t":
        return token.s;
      case "v": {
        if (!templateValuePresent(values, token.name)) return undefined;
        const value = String(values[token.name]);
        return token.c ? turkishSuffix(value, token.c) : value;
      }
      case "a": {
        const usable = token.alts.filter((choice) => templateUsable(choice, values, this.fragments, level));
        const choice = usable[Math.floor(this.random() * usable.length)];
        return choice && this.expand(choice, values, level);
      }
      case "r": {
        if (token.opt && this.random() < 0.5) return "";
        const fragment =
          level > deepestFragment
            ? ""
            : this.draw(`[${token.name}]`, this.fragments[token.name] ?? [], values, level + 1, false);
        return fragment || (token.opt ? "" : undefined);
      }
    }
  }

  /** The template drawn last never comes first again. */
  private shuffle(count: number, last: number | undefined): number[] {
    const deck = Array.from({ length: count }, (_, index) => index);
    for (let place = count - 1; place > 0; place--) {
      const other = Math.floor(this.random() * (place + 1));
      [deck[place], deck[other]] = [deck[other]!, deck[place]!];
    }
    if (count > 1 && deck[count - 1] === last) {
      [deck[0], deck[count - 1]] = [deck[count - 1]!, deck[0]!];
    }
    return deck;
  }

  private remember(line: string): void {
    this.said.delete(line);
    this.said.add(line);
    if (this.said.size > remembered) this.said.delete(this.said.values().next().value!);
  }
}
