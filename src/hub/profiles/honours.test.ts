/*
 * Checks the roll of honour by matching pieces of its English markup, and the season labels by
 * exact text. Each test takes a made career, sets the round, history or cup by hand and renders
 * again, so the rendering has to follow the career as it stands. `base` supplies an ordinary
 * season that the cases vary.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { renderRollOfHonour, seasonVerdictLabel } from "./honours_page.ts";

/**
 * It has no verdict and no flags, so on its own it yields an empty label, as the last case below
 * expects.
 */
const base = {
  season: 2026,
  club: "besiktas",
  from: 1,
  to: 34,
  pos: 3,
  pts: 60,
  w: 18,
  d: 6,
  l: 10,
  target: 3,
};

test("what a season was has one name", () => {
  // Several cases set two or three flags at once to pin down which one wins: relegation beats the
  // sack, and a resignation does too.
  const cases: [what: Partial<SeasonHistoryEntry>, label: string][] = [
    [{ champion: true, promoted: true, verdict: "met" }, "Champions · promoted"],
    [{ relegated: true, sacked: true, verdict: "far" }, "Relegated"],
    [{ quit: true, sacked: true }, "Resigned"],
    [{ sacked: true }, "Sacked"],
    [{ verdict: "close" }, "Near the target"],
    [{ verdict: "far" }, "Target missed"],
    [{}, ""],
  ];
  for (const [what, label] of cases) {
    expect(withLanguage("en", () => seasonVerdictLabel({ ...base, ...what }))).toBe(label);
  }
});

test("the running season stands on top while it is played, the cups beside how far the national one went", () => {
  const career = madeCareer();
  // Splitting at "<tr" gives the text before the table rows, then the header row; `slice(2)`
  // leaves the body rows, the top one first.
  const board = (): string[] =>
    withLanguage("en", () => renderRollOfHonour(career))
      .split("<tr")
      .slice(2);
  expect(board()[0]).toContain("your name is gilded here");
  career.round = 2;
  expect(board()[0]).toMatch(/class="on".*in progress · week 1/);
  // a cup's final may come after the league's last game
  career.round = 35;
  // Round 35 still reads week 34, the last week played.
  expect(board()[0]).toMatch(/class="on".*in progress · week 34/);
  career.history = [
    { ...base, cups: ["super"], cupRun: "Final", top: { name: "Ali Can Peker", goals: 1 } },
    { ...base, season: 2027, pos: 0, cups: ["kupa"], cupRun: "Şampiyon", sacked: true },
  ];
  // The running season is skipped. History is stored oldest first and shown newest first, so 2027
  // precedes 2026; its place 0 must appear as a dash.
  const [, latest, first] = board();
  expect(latest).toMatch(/class="dim".*2027-28.*>–<.*aria-label="Federation Cup".*<\/svg><\/td>/);
  expect(first).toMatch(/aria-label="Opening Cup".*<\/svg>Final<.*Peker · 1 goal</);
});

test("the cup run of his predecessor is not his", () => {
  const career = madeCareer();
  const [home, away] = [career.club, "corum"];
  career.cup.rounds = [{ stage: "r4", ties: [{ home, away, score: [0, 1], winner: away }] }];
  const live = () => withLanguage("en", () => renderRollOfHonour(career)).split("<tr")[2];
  career.round = 20;
  expect(live()).toContain("Round 4");
  // His stint now starts at round 19, after the tie was played, so the cup text has to go.
  career.stintFrom = 19;
  expect(live()).not.toContain("Round 4");
});

test("a European title outshines a missed target", () => {
  const career = madeCareer();
  const run = { cup: "ucl", stage: "final", champion: true } as const;
  career.history = [{ ...base, pos: 8, verdict: "far", cups: ["kupa", "ucl"], euroRun: run }];
  const board = withLanguage("en", () => renderRollOfHonour(career));
  // The European run must not be repeated after the verdict, since the title already names that
  // cup.
  expect(board).toMatch(/class="gold".*class="note">[^<]+ winners<small>Target missed<\/small><\/td>/);
});

test("a season abroad is not counted to a league of the present country", () => {
  const career = madeCareer("corum");
  career.history = [
    { ...base, club: "eng.elsewhere", tier: 2 },
    { ...base, club: "mardin", tier: 2 },
  ];
  const board = withLanguage("en", () => renderRollOfHonour(career));
  expect(board.match(/Türkiye League 2/g)).toHaveLength(1);
});
