/*
 * Renders texts as rows of "#" for lit and "." for dark dots, so that a failing test shows the
 * shape itself. The font and icon tables are checked for size first, then letters, capitals,
 * accents and icons are compared with each other or with drawn rows. Capitals depend on the
 * language set around a call.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../../i18n/language.ts";
import { isLedRenderable, ledIconSvg, ledTextRows } from "./led.ts";
import { ledFont } from "./led_font.ts";
import { ledIconBitmaps } from "./led_icons.ts";

const show = (text: string) => ledTextRows(text).map((row) => row.map((lit) => (lit ? "#" : ".")).join(""));

test("every glyph and icon has rows of one length", () => {
  expect(ledFont.size).toBe(58);
  for (const [character, { rows, w = 5, top, bottom }] of ledFont) {
    // A missing top or bottom row is replaced by the first letter row, so it adds no length of its
    // own.
    const lengths = new Set([...rows, top ?? rows[0]!, bottom ?? rows[0]!].map((row) => row.length));
    expect([character, rows.length, ...lengths]).toEqual([character, 7, w]);
  }
  expect(Object.keys(ledIconBitmaps)).toHaveLength(24);
  for (const [key, bitmap] of Object.entries(ledIconBitmaps)) {
    expect([key, bitmap.split(" ").map((row) => row.length)]).toEqual([key, [9, 9, 9, 9, 9, 9, 9]]);
  }
});

test("the text stands in nine rows, with a dark column between letters", () => {
  expect(show("İ1")).toEqual([
    "..#........",
    ".###....#..",
    "..#....##..",
    "..#.....#..",
    "..#.....#..",
    "..#.....#..",
    "..#.....#..",
    ".###...###.",
    "...........",
  ]);
  expect(show("")).toEqual(Array(9).fill(""));
});

test("capitals follow the language", () => {
  withLanguage("tr", () => expect(show("izmir ı")).toEqual(show("İZMİR I")));
  withLanguage("en", () => expect(show("izmir")).toEqual(show("IZMIR")));
  const marked = "\u0001gol\u0002goal\u0003";
  withLanguage("tr", () => expect(show(marked)).toEqual(show("GOL")));
});

test("accents come from the letter and its marks; what cannot be shown is a blank", () => {
  expect(show("É")[0]).toBe("...#.");
  expect(show("Ą")).toEqual([".....", ...show("A").slice(1, 8), "...#."]);
  // A loose mark is taken as a character by itself, and a mark alone is no letter, hence the
  // blank.
  expect(show("E\u0301")).toEqual(show("E "));
  expect(show("%")).toEqual(show(" "));
  expect([isLedRenderable("Ördek 3-1"), isLedRenderable("A&B"), isLedRenderable("서")]).toEqual([
    true,
    false,
    false,
  ]);
});

test("an icon that does not exist shows the pitch, also under a name every object has", () => {
  expect(ledIconSvg("nope")).toBe(ledIconSvg("saha"));
  expect(ledIconSvg("constructor")).toBe(ledIconSvg("saha"));
  // Seven rows of nine make 63 dots; 20 are lit, so the second path starts 43 times.
  expect(ledIconSvg("dur").split('class="off"')[1]!.match(/M/g)).toHaveLength(63 - 20);
});
