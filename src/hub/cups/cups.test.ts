/*
 * Checks the texts of the cup views on made careers in which the club is besiktas. Most tests
 * render markup, strip it with textOf and look for wording or scores, so they hold whatever the
 * tags are; the status line is compared as it is. The expected words are Turkish and depend on
 * that being the language in force. Scores are the main concern, as they are stored with the home
 * side first but often shown from our side or that of the first leg's host.
 */
import { expect, onTestFinished, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import type { CupRoundKey, CupTie } from "../../competitions/records.ts";
import { setSingleYearSeasons } from "../../i18n/labels.ts";
import { renderCupPath, renderSuperCupPath } from "./cup_path.ts";
import { cupStatusLine } from "./cup_status.ts";
import { renderCupTie } from "./cup_ties.ts";
import { renderEurope } from "./europe_view.ts";
import { superCupLine } from "./super_cup.ts";

/**
 * Replaces the rounds of the made career, so the given ties are the only ones, one to a round and
 * in the order given.
 */
function careerWith(...rounds: [CupRoundKey, CupTie][]): Career {
  const career = madeCareer("besiktas");
  career.cup.rounds = rounds.map(([stage, tie]) => ({ stage, ties: [tie] }));
  return career;
}

/** What stands on the page: a space for every piece of markup. */
const textOf = (markup: string): string =>
  markup
    .replace(/<[^>]*>/g, " ")
    .replace(/\s+/g, " ")
    .trim();

/** Won 2-1 at home, lost 0-1 away, then 5-4 on penalties there. */
const semiFinal: CupTie = {
  home: "besiktas",
  away: "goztepe",
  score: [2, 1],
  second: [1, 0],
  extra: true,
  pens: [4, 5],
  winner: "besiktas",
};

test("both legs and the shoot-out are told from one side", () => {
  // The fifth-round tie is an away win stored as 0-1, which has to come out as 1-0 in our path.
  const career = careerWith(
    ["r5", { home: "boluspor", away: "besiktas", score: [0, 1], winner: "besiktas" }],
    ["sf", semiFinal],
  );
  // Here both the second leg and the shoot-out have to be turned: second [1, 0] becomes 0-1 and
  // pens [4, 5] becomes 5-4, seen from besiktas, who were at home first.
  expect(textOf(renderCupTie(career, semiFinal))).toContain("2-1 · 0-1 pen. 5-4");
  const way = textOf(renderCupPath(career));
  // The order of the rows matters, and so does the "p", which may stand only after the second leg.
  expect(way).toMatch(/5\. tur D 1-0 .* Yarı final 1 İ 2-1 .* Yarı final 2 D 0-1 p Sıradaki: Final · /);
});

test("our way through the super cup shows our goals first", () => {
  const career = madeCareer("besiktas");
  const final: CupTie = { home: "galatasaray", away: "besiktas", score: [3, 1], winner: "galatasaray" };
  career.superCup = { season: 2026, semis: [], final };
  // The stored 3-1 is turned to 1-3 because we are the away side. The pattern also rules out a
  // venue letter before the score and any text after it.
  expect(textOf(renderSuperCupPath(career))).toMatch(/Final 1-3$/);
});

test("the champion meets the cup's winner, or the league's second when he has won both", () => {
  const career = madeCareer("besiktas");
  // The holder stays the same in both cases below; only the home side of the final changes. With
  // besiktas at home the cup's holder is the league's champion as well, so the opponent has to be
  // called the league's second.
  career.cup.holder = "besiktas";
  const lineWith = (home: string, away: string): string => {
    career.superCup = { season: 2026, semis: [], final: { home, away } };
    return textOf(superCupLine(career));
  };
  expect(lineWith("galatasaray", "besiktas")).toContain("Ligin şampiyonu ile kupanın şampiyonu");
  expect(lineWith("besiktas", "galatasaray")).toContain("lig ikincisi");
});

// Each row pairs the expected line with the rounds that lead to it, and the line also serves as
// the test's name. The rows cover a club yet to enter, an open tie, a semi-final between its legs,
// a defeat and the title.
test.each<[string, [CupRoundKey, CupTie][]]>([
  ["5. turdan katılıyor · Çar 16 Ara", []],
  ["Çeyrek final: Güzelyalı SK · deplasman · Çar 10 Şub", [["qf", { home: "goztepe", away: "besiktas" }]]],
  [
    "Yarı final rövanşı: Güzelyalı SK · Çar 21 Nis",
    [["sf", { home: "besiktas", away: "goztepe", score: [1, 1] }]],
  ],
  ["Son 16'da elendi", [["r16", { home: "besiktas", away: "goztepe", score: [0, 1], winner: "goztepe" }]]],
  ["Şampiyon", [["final", { home: "besiktas", away: "goztepe", score: [1, 0], winner: "besiktas" }]]],
])("%s", (status, rounds) => {
  expect(cupStatusLine(careerWith(...rounds))).toBe(status);
});

test("Europe's season crosses two years also where the league's does not", () => {
  // The switch outlives the career made here, so it is set back by a hook that runs even if the
  // expectation fails; otherwise later tests would see single-year seasons.
  setSingleYearSeasons(true);
  onTestFinished(() => setSingleYearSeasons(false));
  const career = madeCareer("besiktas");
  const ties = [{ home: "besiktas", away: "galatasaray" }];
  // One object stands for all three competitions, as only the final of "ucl" is opened.
  const comp = { cup: "ucl", entry: {}, rounds: [{ stage: "final", ties }] };
  career.euro = { season: 2027, comps: { ucl: comp, uel: comp, uecl: comp }, holders: {} } as never;
  // The dot in the pattern accepts any one character between the two years.
  expect(renderEurope(career, "ucl/final")).toMatch(/<text[^>]*>2027.28</);
});
