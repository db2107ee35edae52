/*
 * Checks commentary templates and returns each problem as a sentence, so an empty array means that
 * a bank passes. checkBank flattens a bank into paths, holds these against leafTable in both
 * directions and hands each list to checkLeaf, which looks at the raw template first and then at
 * the texts its alternatives allow. With both languages given, compareLanguages sets them side by
 * side. Problems are collected and not thrown, so a bad template does not hide the next one.
 */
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
    // Finds lists that the table does not know; the loop below finds those that it expects in
    // vain.
    for (const path of leaves.keys()) {
      if (!leafTable[bank][path]) problems.push(`${language} ${path}: no such list`);
    }
    // Shared by the lists of one language, so a text repeated in another list of the bank is
    // caught as well.
    const seen = new Map<string, string>();
    for (const [path, row] of Object.entries(leafTable[bank])) {
      const leaf = leaves.get(path);
      if (!leaf) problems.push(`${language} ${path}: missing`);
      else checkLeaf(problems, bank, language, path, row, leaf, seen);
    }
  }
  // The prefix makes full paths such as "play.ATTACK", the form in which the exceptions are kept.
  return lists.tr && lists.en ? [...problems, ...compareLanguages(`${bank}.`, lists.tr, lists.en)] : problems;
}

/**
 * Goes two levels deep and no further: a list directly under ATTACK keeps the path "ATTACK", one
 * under LEAD and counter becomes "LEAD.counter".
 */
function flatten(bank: Bank): Map<string, BankLeaf> {
  const leaves = new Map<string, BankLeaf>();
  for (const [key, entry] of Object.entries(bank)) {
    if (Array.isArray(entry)) leaves.set(key, entry);
    else for (const [subKey, leaf] of Object.entries(entry)) leaves.set(`${key}.${subKey}`, leaf);
  }
  return leaves;
}

/**
 * The case endings a value may take in Turkish where the leaf table gives none for the list; a
 * value that is not here takes none.
 */
const usualCases: Record<string, string[]> = {
  who: ["gen", "abl", "dat", "loc"],
  tm: ["gen", "abl", "dat", "loc"],
  opp: ["gen", "abl", "dat", "loc"],
  oth: ["gen", "acc", "dat", "loc"],
  gk: ["gen", "abl", "acc", "dat"],
  as: ["gen", "abl"],
  min: ["acc"],
};

/** The English may name the other team in one template of these where the Turkish does not. */
const namesOpponentInEnglish = new Set([
  "chances.LEAD.counter",
  "goals.STORY.press",
  "goals.Y_IMPACT.first",
  "goals.Y_IMPACT.late",
  "play.ATTACK",
  "play.FLOW.poss",
  "play.FLOW.press",
  "stoppages.THROW_DANGER",
]);

/**
 * The row holds the values a list may use, parted by blanks, and perhaps its own endings, written
 * like "who:gen", which then replace usualCases altogether.
 */
function checkLeaf(
  problems: string[],
  bank: BankKey,
  language: BankLanguage,
  path: string,
  [values, cases]: LeafRow,
  leaf: BankLeaf,
  seen: Map<string, string>,
): void {
  const full = `${bank}.${path}`;
  // Without a place the sentence is about the whole list; places are counted from 1.
  const say = (text: string, at?: number) =>
    problems.push(`${language} ${path}${at === undefined ? "" : ` #${at + 1}`}: ${text}`);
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
      // A fragment has neither value nor case, so it only has to exist.
      if (mark.k === "r") {
        if (!leafTable.fragments[mark.name]) say(`no fragment list "${mark.name}"`, at);
        continue;
      }
      used.add(mark.name);
      if (!allowed.includes(mark.name))
        say(`{${mark.name}} is not given here (${values || "no values"})`, at);
      // A value without an ending is fine in either language.
      if (!mark.c) continue;
      const fits = endings
        ? endings.includes(`${mark.name}:${mark.c}`)
        : usualCases[mark.name]?.includes(mark.c);
      if (language === "en") say("English takes no case endings", at);
      else if (!fits) say(`{${mark.name}:${mark.c}} is not used here (${endings?.join(" ") || "none"})`, at);
    }
    // With the well-formed marks taken out, any brace or bracket left over belongs to a broken
    // one.
    const bare = text.replace(templatePattern, "");
    if (/[{}[\]]/.test(bare)) say("a brace or bracket that is no mark", at);
    // A group needs at least one bar: "<a|b>" passes, "<a>" and "<a|<b|c>>" do not.
    if (!/^([^<>|]|<[^<>|]*(\|[^<>|]*)+>)*$/.test(text)) say("alternatives must read <a|b>, not nested", at);
    if (language === "tr" && /\}['’]/.test(text)) say("write the ending as {name:case}, not by hand", at);
    for (const choice of choices(text)) {
      const fault = formFault(full, choice, at);
      if (fault) {
        say(`${fault}: "${choice}"`, at);
        // One faulty choice is enough, as several choices of a template often share the fault.
        break;
      }
    }
  });
  // Each value on offer has to be named somewhere in the list, except that Turkish may leave out
  // the opponent.
  const silent = allowed.filter((name) => !used.has(name) && !(language === "tr" && name === "opp"));
  if (silent.length) say(`no template names ${silent.map((name) => `{${name}}`).join(" ")}`);

  if (language === "en" && leaf.some((text) => /hocam/i.test(text))) say("English has no hocam");
  if (language === "tr" && bank === "stoppages" && path.startsWith("SUB")) {
    // Counts the templates that say it in every choice. Of five templates all five must, but in
    // SUB_SCORER four will do.
    const n = leaf.filter((text) => choices(text).every((choice) => comesOn.test(choice))).length;
    if (n < leaf.length - (path === "SUB_SCORER" ? 1 : 0)) {
      say('every choice should say "giriyor", "oyunda" or "kenara geliyor"');
    }
  }
}

/** How a finished text has to begin and end, by its place in the line. */
function formFault(full: string, text: string, at: number): string | undefined {
  // A fragment at the very end is closed by the composer; an optional one follows the last sentence.
  const closed = /[.!?…]["”»]?$|[.!?…] \[\w+\??\]$/.test(text);
  // An opening value counts as a small letter here, so a fragment that must begin with a capital
  // cannot begin with {who}.
  const lower = /^[\p{Ll}{]/u.test(text);
  const upper = /^(\p{Lu}|[{[\d"“¿¡])/u.test(text);
  // Marks are replaced by a letter first, so that "{who} ." is read as "x ." and its blank before
  // the stop is found.
  if (/ [,.;:!?…]|,[.!?]| $|^ | {2}/.test(text.replace(templatePattern, "x")))
    return "reads badly around a blank or mark";
  if (/\[wow\][.!?…,;:]/.test(text)) return "[wow] brings its own closing mark";
  if (text.includes("[mOpen]") && at > 0) return "only the first template opens with [mOpen]";
  if (full.startsWith("fragments.")) {
    // Has to come before the rule for the other fragments, which forbids the closing mark that
    // this one needs.
    if (full === "fragments.wow")
      return upper && /[!?]$/.test(text) ? undefined : "should be a whole exclamation";
    if (closed) return "should have no closing mark";
    const capital = full === "fragments.nearly" || full === "fragments.mOpen";
    // A fault when both are true or both false: a capital wanted but a small letter found, or the
    // reverse.
    return capital === lower ? `should begin with a ${capital ? "capital" : "small letter"}` : undefined;
  }
  if (full.startsWith("pundit.OPEN."))
    return closed ? "should end in a comma, a colon or nothing" : undefined;
  if (/^(booth\.([HF]T|FT_POINT)|goals\.STATE)\./.test(full))
    return /[.!?…,:;]$/.test(text) ? "should have no closing mark" : undefined;
  if (full.startsWith("goals.STORY."))
    return /[.?…,:;]$/.test(text) ? "should have no closing mark" : undefined;
  if (
    /^stoppages\.(RED|SECOND_YELLOW)$|^pundit\.RED_TALK$/.test(full) &&
    /\bten\b|\b10\b|\bon kişi/i.test(text)
  ) {
    return "it may be the second man sent off: say a man short";
  }
  return closed ? undefined : "should end as a sentence";
}

/** Both languages carry the same thought at the same place, so the same values, fragments and groups. */
export function compareLanguages(prefix: string, tr: Bank, en: Bank): string[] {
  const problems: string[] = [];
  const translations = flatten(en);
  for (const [path, turkish] of flatten(tr)) {
    const english = translations.get(path);
    if (!english) continue;
    // With different lengths the places no longer correspond, so comparing further would only add
    // noise.
    if (english.length !== turkish.length) {
      problems.push(`tr/en ${path}: ${turkish.length} templates against ${english.length}`);
      continue;
    }
    // The exception is good for one template in the list; a second one that names the opponent
    // only in English is reported.
    let opponents = namesOpponentInEnglish.has(prefix + path) ? 1 : 0;
    turkish.forEach((text, at) => {
      const twin = english[at]!;
      const ours = names(text);
      const theirs = names(twin);
      if (theirs.has("opp") && !ours.has("opp") && opponents > 0) {
        opponents--;
        theirs.delete("opp");
      }
      // Sorted, because word order differs between the languages and only the set of names
      // matters.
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

/**
 * Passes on values and fragments and drops the other tokens.
 */
function* marks(text: string) {
  for (const token of tokenizeTemplateText(text)) if (token.k === "v" || token.k === "r") yield token;
}

function names(text: string): Set<string> {
  const found = new Set<string>();
  // The brackets keep a fragment apart from a value of the same name. Endings are left out, as
  // English has none.
  for (const mark of marks(text)) found.add(mark.k === "v" ? mark.name : `[${mark.name}]`);
  return found;
}

function groupShape(text: string): string {
  // The number of choices in each group, in order: "<a|b> and <c|d|e>" gives "2+3", a text without
  // groups gives "".
  return (text.match(/<[^>]*>/g) ?? []).map((group) => group.split("|").length).join("+");
}

/** Every text that the alternatives of a template allow. */
export function choices(text: string): string[] {
  // Fills in the first group and calls itself for the rest, so "<a|b> <c|d>" gives "a c", "a d",
  // "b c" and "b d". The number of texts is the product of the group sizes.
  const group = /<([^>]*)>/.exec(text);
  if (!group) return [text];
  const [whole, inside] = group;
  return inside!
    .split("|")
    .flatMap((choice) =>
      choices(text.slice(0, group.index) + choice + text.slice(group.index + whole.length)),
    );
}
