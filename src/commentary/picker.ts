/*
 * Turns templates into commentary lines while keeping wordings apart. A public call passes its
 * list to the private draw, which filters it, chooses a template by how long it has rested and
 * expands its tokens. A fragment token leads back into draw one level deeper, so lines and
 * fragments share one draw counter, while only finished lines enter the memory of what was said.
 * The random source is consumed along the way, so the order of calls affects later results.
 */
import { fitItalianArticle } from "../i18n/italian_articles.ts";
import { currentLanguage } from "../i18n/language.ts";
import { turkishSuffix } from "../i18n/turkish_suffix.ts";
import {
  deepestFragment,
  type FragmentLists,
  hasWording,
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
  /** the lines said, oldest first */
  private readonly said = new Set<string>();
  /** by template, the number of its last draw */
  private readonly drawn = new Map<string, number>();
  /**
   * Incremented before it is stored, so 0 can stand for a template never drawn.
   */
  private draws = 0;

  constructor(
    private readonly random: RandomSource,
    private readonly fragments: FragmentLists = {},
    /** In each round another third of every list comes first, so that no match sounds like the last one. */
    private readonly round?: number,
  ) {}

  pick(templates: readonly string[], values: TemplateValues = noValues): string {
    return this.draw(templates, values, 0, true);
  }

  /** Draws nothing rather than a line that was said before. */
  pickNew(templates: readonly string[], values: TemplateValues = noValues): string {
    return this.draw(templates, values, 0, true, false);
  }

  /**
   * A failed chance returns an empty string and leaves the memory of lines and draws untouched.
   */
  maybe(chance: number, templates: readonly string[], values: TemplateValues = noValues): string {
    return this.random() < chance ? this.pick(templates, values) : "";
  }

  private draw(
    templates: readonly string[],
    values: TemplateValues,
    level: number,
    isLine: boolean,
    mayRepeat = true,
  ): string {
    const usable = templates.filter(
      (template) =>
        hasWording(template) &&
        templateUsable(parseCommentaryTemplate(template), values, this.fragments, level),
    );
    // The first pass refuses lines already said; the second accepts them, so pick falls silent
    // only when nothing can be expanded. pickNew stops after the first.
    for (const repeatsAllowed of mayRepeat ? [false, true] : [false]) {
      const left = new Set(usable);
      while (left.size > 0) {
        const template = this.leastDrawn([...left], templates);
        // Removed before the attempt, so a template that fails isn't chosen again in this pass and
        // the loop ends.
        left.delete(template);
        const tokens = parseCommentaryTemplate(template);
        const text = this.attempt(tokens, values, level, isLine, repeatsAllowed);
        if (text === undefined) continue;
        this.drawn.set(template, ++this.draws);
        if (isLine) this.remember(text);
        return text;
      }
    }
    return "";
  }

  /** One that was never drawn, else one of the half that has rested longer. */
  private leastDrawn(templates: readonly string[], list: readonly string[]): string {
    const known = templates.map((template) => ({ template, at: this.drawn.get(template) ?? 0 }));
    const fresh = known.filter(({ at }) => at === 0);
    // The place is taken from the full list, so unusable templates don't shift the thirds.
    const inTurn = fresh.filter(({ template }) => this.isInTurn(list.indexOf(template), list.length));
    const choice =
      inTurn.length > 0
        ? inTurn
        : fresh.length > 0
          ? fresh
          : known.sort((a, b) => a.at - b.at).slice(0, Math.ceil(known.length / 2));
    return choice[Math.floor(this.random() * choice.length)]!.template;
  }

  private isInTurn(place: number, length: number): boolean {
    if (this.round === undefined || length < 2) return false;
    const third = Math.max(1, Math.floor(length / 3));
    const first = (this.round * third) % length;
    // Adding the length lets the third wrap round: with 10 templates in round 3, it starts at 9
    // and covers 9, 0 and 1.
    return (place - first + length) % length < third;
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
      // A failed expansion ends the tries at once; only a repeated line is worth another.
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
      // The article stands at the end of the text so far, so it must be fitted before the value is
      // appended.
      if (token.k === "v" && currentLanguage() === "it") text = fitItalianArticle(text, piece);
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
        // Without a usable alternative this is undefined, which fails the whole template.
        return choice && this.expand(choice, values, level);
      }
      case "r": {
        if (token.opt && this.random() < 0.5) return "";
        const fragment =
          level > deepestFragment
            ? ""
            : this.draw(this.fragments[token.name] ?? [], values, level + 1, false);
        // An empty fragment is dropped if optional, but a required one fails the template instead
        // of leaving a gap.
        return fragment || (token.opt ? "" : undefined);
      }
    }
  }

  private remember(line: string): void {
    // A set keeps a repeated entry in its old place, so the line is removed first to become the
    // newest.
    this.said.delete(line);
    this.said.add(line);
    if (this.said.size > remembered) this.said.delete(this.said.values().next().value!);
  }
}
