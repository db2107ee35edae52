/*
 * Pins the figures and card texts that come out for different kinds of match. A shared helper
 * supplies a plain game and lets a case override single fields, so each case states only what sets
 * it apart. Heat drives many of the other results, and the plain game's 0.1914 is the base to
 * which the cup and continental cases add their share. A changed weight in the formula therefore
 * shows up in several tests at once.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { type AtmosphereInput, computeMatchAtmosphere, engineCrowdFactor, leagueStakes } from "./occasion.ts";

/**
 * A given story replaces the empty one as a whole. The language is fixed because card texts are
 * compared word for word.
 */
const occasion = (input: Partial<AtmosphereInput>) =>
  withLanguage("en", () =>
    computeMatchAtmosphere({ story: {}, homeLevel: 10, awayLevel: 10, neutral: false, seed: 1, ...input }),
  );
const near = (value: number) => expect.closeTo(value, 4);
const table = (home: number, away: number, gap: number) =>
  [
    { pos: home, pts: 50 + gap },
    { pos: away, pts: 50 },
  ] as const;

test("an ordinary game", () => {
  // Level 10 scales to (10 - 8) / 7 = 0.2857 for both clubs, so heat is 0.12 + 0.25 * 0.2857 =
  // 0.1914, too low for flares, which start above 0.42.
  expect(occasion({})).toEqual({
    heat: near(0.1914),
    fill: near(0.5423),
    away: near(0.0791),
    night: false,
    flares: 0,
    flashes: near(0.3127),
    tifo: false,
    confetti: false,
    label: null,
    works: false,
  });
  expect(occasion({ homeLevel: 8, awayLevel: 8 }).heat).toBe(0.12);
  // A seed divisible by 3 makes even a small game a night game.
  expect(occasion({ seed: 3 }).night).toBe(true);
});

test("a derby for the title", () => {
  const story = { derby: true, round: 30, rounds: 34, teams: 18, table: table(1, 2, 4) };
  expect(leagueStakes(story)).toEqual({ kind: "title", weight: near(0.3136), gap: 4 });
  // The parts add up to 0.12 + 0.2 + 0.3136 + 0.45 = 1.0836, which is cut to 1.
  const derby = occasion({ story, homeLevel: 14, awayLevel: 13 });
  expect(derby).toMatchObject({ heat: 1, fill: 1, away: near(0.21), night: true, flares: 1, tifo: true });
  expect(derby.label).toEqual({
    title: "DERBY",
    sub: "A derby in the title race: the winner moves a step ahead",
  });
  expect(engineCrowdFactor(derby)).toBeCloseTo(1.21, 9);
  // nobody moves ahead once it is won
  const won = { ...story, aims: [null, "won"] };
  expect(occasion({ story: won }).label?.sub).toBe("The whole country is watching");
  const watching = (townDerby: boolean) => occasion({ story: { derby: true, townDerby } }).label?.sub;
  expect([true, false].map(watching)).toEqual([
    "The whole city is watching",
    "The whole country is watching",
  ]);
});

test.each([
  [
    "relegation",
    { story: { round: 30, rounds: 34, table: table(16, 18, 3) }, homeLevel: 9, awayLevel: 9 },
    0.4099,
    "RELEGATION BATTLE",
  ],
  [
    "a European night",
    { story: { euro: "lp", cup: true }, homeLevel: 12, awayLevel: 12 },
    0.5629,
    "EUROPEAN NIGHT",
  ],
  ["a cup final", { story: { cup: true, final: true } }, 0.1914 + 0.55, "FINAL"],
  ["a cup tie", { story: { cup: true } }, 0.1914 + 0.06, "CUP NIGHT"],
  [
    "a continental group game",
    { story: { conti: "group", trophy: "Cup" } },
    0.1914 + 0.28,
    "CONTINENTAL NIGHT",
  ],
] as const)("%s has its heat and its card", (_, input, heat, title) => {
  const { heat: found, label } = occasion(input as Partial<AtmosphereInput>);
  expect([found, label?.title]).toEqual([near(heat), title]);
});

test("nobody fights against relegation where nobody goes down, or is down already", () => {
  const story = { round: 30, rounds: 34, table: table(16, 18, 3) };
  const kind = (...aims: (string | null)[]) => leagueStakes({ ...story, aims }).kind;
  expect(kind(null, "survival")).toBe("relegation");
  // The table alone is not enough: both sides stand in the last four here, but no aim says
  // survival.
  expect(kind(null, null)).toBeNull();
  expect(kind("survival", "lost")).toBeNull();
});

test("an empty ground is empty, building works show, and a neutral venue is shared", () => {
  // A gate of 0 is a real value and must not fall back to the computed crowd.
  const shut = occasion({ story: { gate: { fill: 0, works: true } }, neutral: true });
  expect(shut).toMatchObject({ fill: 0, works: true, away: 0.5 });
  expect(engineCrowdFactor(shut)).toBeCloseTo(0.55, 9);
});

test("one point is one point", () => {
  const story = { round: 20, rounds: 34, table: table(1, 2, 1) };
  expect(occasion({ story }).label!.sub).toBe("1 point between them");
  expect(occasion({ story: { ...story, table: table(1, 2, 0) } }).label!.sub).toBe(
    "The two sides are level on points",
  );
});
