import { withoutAccents } from "../i18n/accents.ts";

/** Letters that are no other letter with an accent, and signs that nobody types. */
const replacements: Readonly<Record<string, string>> = {
  ı: "i",
  ə: "a",
  ø: "o",
  ł: "l",
  đ: "d",
  ð: "d",
  ħ: "h",
  æ: "ae",
  œ: "oe",
  ß: "ss",
  þ: "th",
  "-": " ",
  "'": "",
  "’": "",
  ".": "",
};
const replaced = new RegExp(`[${Object.keys(replacements).join("").replace("-", "\\-")}]`, "g");
const notPlain = /[^a-z ]/;

/** As a search compares texts: "İstanbul", "ISTANBUL" and "istanbul" are the same. */
export function foldSearchText(text: string): string {
  const small = text.toLowerCase();
  if (!notPlain.test(small)) return small;
  return withoutAccents(small).replace(replaced, (letter) => replacements[letter]!);
}

/** Clubs, towns, leagues and coaches: asked for again with every letter typed. */
const folded = new Map<string, string>();

/** For names that the world has few of. One that carries its languages with it is found in each of them. */
export function foldedName(name: string): string {
  let text = folded.get(name);
  if (text === undefined) {
    text = foldSearchText(name.replace(/\u0004[a-z]{2}\u0005/g, "\u0005"));
    folded.set(name, text);
  }
  return text;
}

/**
 * The first ones in order, without sorting the others: of fifty thousand a list shows forty. Equal ones stay as they
 * came.
 */
export function firstOf<Item>(
  items: readonly Item[],
  count: number,
  compare: (a: Item, b: Item) => number,
): Item[] {
  const first: Item[] = [];
  for (const item of items) {
    let place = first.length;
    if (place === count && compare(item, first[place - 1]!) >= 0) continue;
    while (place > 0 && compare(item, first[place - 1]!) < 0) place--;
    first.splice(place, 0, item);
    if (first.length > count) first.pop();
  }
  return first;
}
