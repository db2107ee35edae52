import type { Bank, BankKey, BankLeaf } from "../../src/commentary/banks/bank_types.ts";
import { comesOn } from "../../src/commentary/event_lines.ts";
import { templatePattern, tokenizeTemplateText } from "../../src/commentary/tokens.ts";
import { type LeafRow, leafTable } from "./leaf_table.ts";

export type BankLanguage = "tr" | "en";

/** What is wrong with one bank's Turkish and English lists, a sentence each; a missing language is skipped. */
export function checkBank(bank: BankKey, lists: Partial<Record<BankLanguage, Bank>>): string[] {
  const problems: string[] = [];
  for (const language of ["tr", "en"] as const) {
    const given = lists[language];
    if (!given) continue;
    const leaves = flatten(given);
    for (const path of leaves.keys()) {
      if (!leafTable[bank][path]) problems.push(`${language} ${path}: no such list`);
    }
    const seen = new Map<string, string>();
    for (const [path, row] of Object.entries(leafTable[bank])) {
      const leaf = leaves.get(path);
      if (!leaf) problems.push(`${language} ${path}: missing`);
      else checkLeaf(problems, bank, language, path, row, leaf, seen);
    }
    if (bank === "G") checkGoalCries(problems, language, leaves);
  }
  return lists.tr && lists.en ? [...problems, ...compareLanguages(`${bank}.`, lists.tr, lists.en)] : problems;
}

function flatten(bank: Bank): Map<string, BankLeaf> {
  const leaves = new Map<string, BankLeaf>();
  for (const [key, entry] of Object.entries(bank)) {
    if (Array.isArray(entry)) leaves.set(key, entry);
    else for (const [subKey, leaf] of Object.entries(entry)) leaves.set(`${key}.${subKey}`, leaf);
  }
  return leaves;
}

const usualCases: Record<string, string[]> = {
  who: ["gen", "abl", "dat", "loc"],
  tm: ["gen", "abl", "dat", "loc"],
  opp: ["gen", "abl", "dat", "loc"],
  oth: ["gen", "acc", "dat", "loc"],
  gk: ["gen", "abl", "acc", "dat"],
  as: ["gen", "abl"],
  min: ["acc"],
};

/** Fragments a list's templates insert: how, and how many templates do so. */
const fragmentUse: Record<string, Record<string, number>> = {
  "C.WOOD": { "[crowdBig]": 1, "[wow]": 2 },
  "C.POST": { "[crowdBig]": 1, "[wow]": 1 },
  "C.BAR": { "[nearly]": 1 },
  "C.BIG_MISS": { "[crowdBig]": 1, "[wow]": 1 },
  "C.SAVE.holdBig": { "[crowdSave]": 1 },
  "C.SAVE.cornerBig": { "[crowdSave]": 1 },
  "P.ATTACK": { "<[mOpen] |>": 1, "<|, [attackAfter]>": 4 },
  "P.WING": { "<[mOpen] |>": 1, "<|, [wingAfter]>": 7 },
  "P.BUILD": { "<[mOpen] |>": 1, "<|, [buildAfter]>": 5 },
  "P.THROUGH_OK": { "<[mOpen] |>": 1 },
  "P.THROUGH_FAIL": { "<|, [failAfter]>": 3 },
  "P.LONG_OK": { "<|, [wingAfter]>": 1 },
  "P.LONG_FAIL": { "<|, [failAfter]>": 2 },
  "P.CROSS_CLEARED": { "<[mOpen] |>": 1, "<|, [failAfter]>": 1 },
  "P.TACKLE": { "<[mOpen] |>": 1, "<|, [wonAfter]>": 8 },
  "P.INTERCEPT": { "<[mOpen] |>": 1, "<|, [wonAfter]>": 5 },
  "S.CORNER": { "<|, [crowdCalm]>": 1 },
  "S.FREEKICK_DANGER": { "[crowdFoul?]": 1 },
  "S.FOUL_MID": { "<|, [crowdFoul]>": 1 },
  "S.YELLOW": { "[crowdFoul?]": 1 },
};

/** How many templates of a list name a value that the situation does not always have, or must have. */
const naming: Record<string, Record<string, [least: number, most: number]>> = {
  "A.CARDS": { who: [1, 4] },
  "C.LEAD.cross": { as: [3, 3] },
  "C.LEAD.open": { as: [3, 3] },
  "C.LEAD.through": { as: [5, 5] },
  "C.SAVE.holdBig": { gk: [9, 9] },
  "C.SAVE.hold": { gk: [10, 10] },
  "C.SAVE.cornerBig": { gk: [7, 7] },
  "C.SAVE.corner": { gk: [5, 5] },
  "C.SAVE.rebound": { gk: [5, 5] },
  "C.SAVE.chip": { gk: [3, 3] },
  "C.SAVE.placed": { gk: [4, 4] },
  "C.SAVE.curl": { gk: [3, 3] },
  "C.SAVE.header": { gk: [4, 4] },
  "G.STORY.counter": { as: [2, 2] },
  "G.STORY.press": { as: [2, 2] },
  "G.STORY.cross": { as: [15, 15] },
  "G.STORY.corner": { as: [3, 3] },
  "G.STORY.rebound": { gk: [1, 1] },
  "G.STORY.through": { as: [13, 13] },
  "G.STORY.open": { as: [14, 14] },
  "G.FINISH.chip": { gk: [1, 3] },
  "G.FINISH.placed": { gk: [1, 3] },
  "G.FINISH.curl": { gk: [1, 3] },
  "G.FINISH.header": { gk: [1, 3] },
  "G.FINISH.long": { gk: [1, 3] },
  "G.FINISH.penalty": { gk: [1, 3] },
  "G.FINISH.freekick": { gk: [1, 3] },
  "G.FINISH.close": { gk: [1, 3] },
  "G.FINISH.power": { gk: [1, 3] },
  "G.STATE.more": { n: [3, 3] },
  "G.STATE.less": { n: [4, 4] },
  "G.BEAT_GK": { gk: [3, 3] },
  "G.Y_GOAL.cross": { as: [2, 2] },
  "G.Y_GOAL.through": { as: [3, 3] },
  "G.Y_GOAL.open": { as: [1, 1] },
  "P.THROUGH_OK": { oth: [12, 12] },
  "P.LONG_OK": { oth: [10, 10] },
  "P.CROSS_MET": { oth: [5, 5] },
  "P.FLOW.poss": { who: [2, 2] },
  "S.CORNER": { nth: [2, 2] },
  "PARTS.attackAfter": { gk: [1, 1] },
};

/** Turkish lists in which the commentator speaks to the pundit, and in how many templates he calls him "hocam". */
const hocam: Record<string, number> = { ASK: 8, REACT: 3, PREDICT_HIT: 5, PREDICT_MISS: 3 };

/** The English may name the other team in one template of these where the Turkish does not. */
const namesOpponentInEnglish = new Set([
  "C.LEAD.counter",
  "G.STORY.press",
  "G.Y_IMPACT.first",
  "G.Y_IMPACT.late",
  "P.ATTACK",
  "P.FLOW.poss",
  "P.FLOW.press",
  "S.THROW_DANGER",
]);

function checkLeaf(
  problems: string[],
  bank: BankKey,
  language: BankLanguage,
  path: string,
  [count, withAlternatives, values, cases]: LeafRow,
  leaf: BankLeaf,
  seen: Map<string, string>,
): void {
  const full = `${bank}.${path}`;
  const say = (text: string, at?: number) =>
    problems.push(`${language} ${path}${at === undefined ? "" : ` #${at + 1}`}: ${text}`);
  if (leaf.length !== count) say(`${leaf.length} templates, should be ${count}`);
  const varied = leaf.filter((text) => text.includes("<")).length;
  if (varied !== withAlternatives) say(`${varied} with alternatives, should be ${withAlternatives}`);

  const allowed = values.split(" ").filter(Boolean);
  const endings = cases?.split(" ");
  const used = new Set<string>();
  leaf.forEach((text, at) => {
    if (text.length < 2 || text.length > 173) say(`${text.length} characters, should be 2 to 173`, at);
    const twin = seen.get(text);
    if (twin) say(`same text as ${twin}`, at);
    seen.set(text, `${path} #${at + 1}`);
    if (text !== text.trim() || / {2}/.test(text)) say("stray blanks", at);
    for (const mark of marks(text)) {
      if (mark.k === "r") {
        if (!leafTable.PARTS[mark.name]) say(`no fragment list "${mark.name}"`, at);
        continue;
      }
      used.add(mark.name);
      if (!allowed.includes(mark.name))
        say(`{${mark.name}} is not given here (${values || "no values"})`, at);
      if (!mark.c) continue;
      const fits = endings
        ? endings.includes(`${mark.name}:${mark.c}`)
        : usualCases[mark.name]?.includes(mark.c);
      if (language === "en") say("English takes no case endings", at);
      else if (!fits) say(`{${mark.name}:${mark.c}} is not used here (${endings?.join(" ") || "none"})`, at);
    }
    const bare = text.replace(templatePattern, "");
    if (/[{}[\]]/.test(bare)) say("a brace or bracket that is no mark", at);
    if (!/^([^<>|]|<[^<>|]*(\|[^<>|]*)+>)*$/.test(text)) say("alternatives must read <a|b>, not nested", at);
    if (language === "tr" && /\}['’]/.test(text)) say("write the ending as {name:case}, not by hand", at);
    for (const choice of choices(text)) {
      const fault = formFault(full, choice, at);
      if (fault) {
        say(`${fault}: "${choice}"`, at);
        break;
      }
    }
  });
  const silent = allowed.filter((name) => !used.has(name) && !(language === "tr" && name === "opp"));
  if (silent.length) say(`no template names ${silent.map((name) => `{${name}}`).join(" ")}`);

  for (const [name, [least, most]] of Object.entries(naming[full] ?? {})) {
    const n = leaf.filter((text) => names(text).has(name)).length;
    if (n < least || n > most) {
      say(`${n} templates name {${name}}, should be ${least === most ? least : `${least} to ${most}`}`);
    }
  }
  const use = fragmentUse[full] ?? {};
  for (const [form, n] of Object.entries(use)) {
    const found = leaf.filter((text) => text.includes(form)).length;
    if (found !== n) say(`${found} templates with ${form}, should be ${n}`);
  }
  const references = leaf.reduce((sum, text) => sum + [...marks(text)].filter((m) => m.k === "r").length, 0);
  const expected = Object.values(use).reduce((sum, n) => sum + n, 0);
  if (references !== expected) say(`${references} fragment references, should be ${expected}`);
  if (full === "S.KICKOFF1") {
    const both = leaf.filter((text) => names(text).has("home") && names(text).has("away")).length;
    if (both !== 4) say(`${both} templates name both sides, should be 4`);
  }

  if (bank === "B") {
    const n = leaf.filter((text) => /hocam/i.test(text)).length;
    const should = language === "en" ? 0 : path.startsWith("ASK_ON.") ? count : (hocam[path] ?? n);
    if (n !== should) say(`${n} templates say "hocam", should be ${should}`);
  }
  if (language === "tr" && bank === "S" && path.startsWith("SUB")) {
    const n = leaf.filter((text) => choices(text).every((choice) => comesOn.test(choice))).length;
    const should = path === "SUB_SCORER" ? 2 : count;
    if (n !== should) {
      say(`${n} templates say "giriyor", "oyunda" or "kenara geliyor" in every choice, should be ${should}`);
    }
  }
}

/** How a finished text has to begin and end, by its place in the line. */
function formFault(full: string, text: string, at: number): string | undefined {
  // A fragment at the very end is closed by the composer; an optional one follows the last sentence.
  const closed = /[.!?…]["”»]?$|[.!?…] \[\w+\??\]$/.test(text);
  const lower = /^[\p{Ll}{]/u.test(text);
  const upper = /^(\p{Lu}|[{[\d"“¿¡])/u.test(text);
  if (/ [,.;:!?…]|,[.!?]| $|^ | {2}/.test(text.replace(templatePattern, "x")))
    return "reads badly around a blank or mark";
  if (/\[wow\][.!?…,;:]/.test(text)) return "[wow] brings its own closing mark";
  if (text.includes("[mOpen]") && at > 0) return "only the first template opens with [mOpen]";
  if (full.startsWith("PARTS.")) {
    if (full === "PARTS.wow")
      return upper && /[!?]$/.test(text) ? undefined : "should be a whole exclamation";
    if (closed) return "should have no closing mark";
    const capital = full === "PARTS.nearly" || full === "PARTS.mOpen";
    return capital === lower ? `should begin with a ${capital ? "capital" : "small letter"}` : undefined;
  }
  if (full === "A.OPEN") return closed ? "should end in a comma, a colon or nothing" : undefined;
  if (/^(B\.[HF]T|G\.STATE)\./.test(full))
    return /[.!?…,:;]$/.test(text) ? "should have no closing mark" : undefined;
  if (full.startsWith("G.STORY.")) return /[.?…,:;]$/.test(text) ? "should have no closing mark" : undefined;
  if (/^S\.(RED|SECOND_YELLOW)$|^A\.RED_TALK$/.test(full) && /\bten\b|\b10\b|\bon kişi/i.test(text)) {
    return "it may be the second man sent off: say a man short";
  }
  return closed ? undefined : "should end as a sentence";
}

/** 117 of the 121 finishes cry the goal out in capitals; in English 110 of them end with it. */
function checkGoalCries(problems: string[], language: BankLanguage, leaves: Map<string, BankLeaf>): void {
  const finishes = [...leaves].filter(([path]) => path.startsWith("FINISH.")).flatMap(([, leaf]) => leaf);
  const cry = /G+O+A*L+(A+Z+O+)?!/;
  const cries = finishes.filter((text) => choices(text).every((choice) => cry.test(choice))).length;
  if (cries !== 117) problems.push(`${language} FINISH: ${cries} templates with the goal cry, should be 117`);
  const last = finishes.filter((text) =>
    choices(text).every((choice) => new RegExp(`${cry.source}$`).test(choice)),
  ).length;
  if (language === "en" && last !== 110) {
    problems.push(`en FINISH: ${last} templates end with the goal cry, should be 110`);
  }
}

/** Both languages carry the same thought at the same place, so the same values, fragments and groups. */
export function compareLanguages(prefix: string, tr: Bank, en: Bank): string[] {
  const problems: string[] = [];
  const translations = flatten(en);
  for (const [path, turkish] of flatten(tr)) {
    const english = translations.get(path);
    if (!english || english.length !== turkish.length) continue;
    let opponents = namesOpponentInEnglish.has(prefix + path) ? 1 : 0;
    turkish.forEach((text, at) => {
      const twin = english[at]!;
      const ours = names(text);
      const theirs = names(twin);
      if (theirs.has("opp") && !ours.has("opp") && opponents > 0) {
        opponents--;
        theirs.delete("opp");
      }
      const here = [...ours].sort().join(" ");
      const there = [...theirs].sort().join(" ");
      const say = (what: string) => problems.push(`tr/en ${path} #${at + 1}: ${what}`);
      if (here !== there) say(`names "${here}" against "${there}"`);
      if (groupShape(text) !== groupShape(twin)) {
        say(`alternatives ${groupShape(text) || "none"} against ${groupShape(twin) || "none"}`);
      }
    });
  }
  return problems;
}

function* marks(text: string) {
  for (const token of tokenizeTemplateText(text)) if (token.k === "v" || token.k === "r") yield token;
}

function names(text: string): Set<string> {
  const found = new Set<string>();
  for (const mark of marks(text)) found.add(mark.k === "v" ? mark.name : `[${mark.name}]`);
  return found;
}

function groupShape(text: string): string {
  return (text.match(/<[^>]*>/g) ?? []).map((group) => group.split("|").length).join("+");
}

/** Every text that the alternatives of a template allow. */
export function choices(text: string): string[] {
  const group = /<([^>]*)>/.exec(text);
  if (!group) return [text];
  const [whole, inside] = group;
  return inside!
    .split("|")
    .flatMap((choice) =>
      choices(text.slice(0, group.index) + choice + text.slice(group.index + whole.length)),
    );
}
