/*
 * Checks the home screen's pass by searching the HTML text that the card functions return. One
 * sample career serves the tests, and `passText` lays a few changed fields over it and writes the
 * card in English. The cases cover where the manager stands, the season's name, the number forms
 * of several languages, and the barcode.
 */
import { expect, test } from "vitest";
import { setSingleYearSeasons } from "../i18n/labels.ts";
import { type UiLanguage, withLanguage } from "../i18n/language.ts";
import { markTranslated } from "../i18n/markers.ts";
import { nameHash31 } from "../model/hashes.ts";
import type { CareerSummary } from "./career_port.ts";
import { accreditationCard, barcodeSvg, confidenceText } from "./press_pass.ts";

/**
 * The tag in the manager's name is there to be seen escaped below, and `next` is null until a test
 * puts a match in.
 */
const career: CareerSummary = {
  club: "trabzonspor",
  clubName: "Karadeniz FK",
  colors: ["#7b1e3c", "#6cb4e4"],
  manager: "Selim <b>Arın",
  season: 2026,
  round: 14,
  over: false,
  sacked: false,
  league: "Türkiye Ligi",
  pos: 3,
  teams: 18,
  conf: 72,
  stars: 3.5,
  next: null,
};
const passText = (change: Partial<CareerSummary>) =>
  withLanguage("en", () => accreditationCard({ ...career, ...change }));

test("the pass says where the manager stands", () => {
  expect(passText({})).toContain("No match this week");
  expect(passText({ over: true })).toMatch(/Season<\/dt><dd>over.*the new season awaits/s);
  // With both flags set, the lost job must win over the finished season. The `s` flag lets the dot
  // cross the line breaks of the markup.
  expect(passText({ over: true, sacked: true })).toMatch(/Job<\/dt><dd>over.*A new club/s);
  const next = { opp: "goztepe", oppName: "A&B", colors: career.colors, home: false, comp: "kita" } as const;
  expect(passText({ next })).toMatch(/A&amp;B.*away · continental cup/s);
  const big = markTranslated("Avrupa gecesi", "a European night", "de", "Europapokalabend");
  const night = (language: UiLanguage) =>
    withLanguage(language, () => accreditationCard({ ...career, next: { ...next, comp: "avrupa", big } }));
  expect(night("de")).toContain("· Europapokalabend");
  expect(night("tr")).toContain("· Avrupa gecesi");
  // The event's name exists in Turkish, English and German only, so French must show the one-word
  // kind of competition, not the English name.
  expect(night("fr")).toMatch(/· (?!a European night)\p{L}+<\/small>/u);
  expect(passText({})).toContain("Selim &lt;b&gt;Arın");
});

test("a season is called as in the career's own country, whatever the hub has shown last", () => {
  // The setting is shared by the whole module, so it is set against the expected answer each time.
  setSingleYearSeasons(true);
  expect(passText({})).toContain(">2026-27<");
  setSingleYearSeasons(false);
  expect(passText({ club: "nor.bryggen" })).toContain(">2027<");
});

test("each language writes the confidence and the place its own way", () => {
  const inLanguages = (write: () => string | undefined) =>
    (["tr", "en", "fr", "ja"] as UiLanguage[]).map((language) => withLanguage(language, write));
  expect(inLanguages(() => confidenceText(7))).toEqual(["%7", "7%", "7\u00a0%", "7%"]);
  // Only the place is followed by a small tag with the 18 teams, so the week's figure can't match.
  const place = () => accreditationCard(career).match(/<dd>(\S+) <small>\D+18/)?.[1];
  expect(inLanguages(place)).toEqual(["3.", "3rd", "3e", "3位"]);
});

test("a barcode belongs to its seed and fills its width", () => {
  // The hash starts at 7 and takes each letter as 31 times the sum so far plus its code: 314 after
  // "a", 9832 after "b".
  expect(nameHash31("ab")).toBe((7 * 31 + 97) * 31 + 98);
  expect(barcodeSvg(0)).toBe(barcodeSvg(1));
  expect(barcodeSvg(nameHash31("a"))).not.toBe(barcodeSvg(nameHash31("b")));
  // The largest 32-bit seed must still give a first bar 1 to 3 units wide.
  expect(barcodeSvg(0xffffffff)).toMatch(/d="M\d+ 0h[123]v16/);
});
