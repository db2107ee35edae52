/*
 * Checks the pacing rules as plain arithmetic, with no engine running. Budget figures go in
 * directly as match and real seconds, and the moment tests share one missed shot whose fields are
 * overridden where a case needs it. The expected numbers follow from the constants in pacing.ts,
 * so a change of tuning there has to be carried over here.
 */
import { expect, test } from "vitest";
import { buildMatchMoments, type MatchMoment } from "./moments.ts";
import {
  eventPause,
  momentWindow,
  playbackSpeedNearMoments,
  replayReduction,
  setPieceSpeedCap,
  timeBudgetPressure,
  timeCompressionFactor,
} from "./pacing.ts";

/**
 * The miss a second later ends the moment at t + 1. An xg of 0.25 stays below the 0.3 that would
 * make it a highlight.
 */
const chance = (t: number, change: Partial<MatchMoment> = {}): MatchMoment => {
  const [moment] = buildMatchMoments([
    { t, type: "shot", team: 0, player: 9, xg: 0.25, x: 95, y: 34 },
    { t: t + 1, type: "miss", team: 0, player: 9, detail: "wide" },
  ]);
  return { ...moment!, ...change };
};

test("open play is faster behind schedule and slower ahead of it", () => {
  expect(timeCompressionFactor(2700, 5400, 70, 0)).toBe(60);
  // 77 of 140 real seconds is 0.55 against 0.5 played: 60 * (1 + 16 * 0.05) = 108.
  expect(timeCompressionFactor(2700, 5400, 77, 0)).toBeCloseTo(108);
  expect(timeCompressionFactor(2700, 5400, 60, 0)).toBe(14);
  // Far behind schedule the cap decides: 150 up to pressure 0.8, then rising to 400 at 1.
  expect(timeCompressionFactor(0, 5400, 140, 0.8)).toBe(150);
  expect(timeCompressionFactor(0, 5400, 140, 1)).toBeCloseTo(400);
});

test("pressure rises with the time used, and takes replays away", () => {
  expect(timeBudgetPressure(0, 5400, 0, 0)).toBe(0);
  expect(timeBudgetPressure(0, 5940, 0, 0)).toBeGreaterThan(0.2);
  expect(timeBudgetPressure(4000, 5400, 190, 120)).toBe(1);
  expect([0, 0.45, 0.8].map((pressure) => replayReduction(pressure).replays)).toEqual([0, 1, 2]);
});

test("the slow window begins with the attack, within limits", () => {
  const early = chance(1000, { won: 980 });
  // Going back to 978.8 for the won ball is too far, so the leads of 14, 9 and 4.5 seconds decide.
  expect([0, 1, 2].map((level) => momentWindow(early, level).from)).toEqual([986, 991, 995.5]);
  expect(momentWindow(chance(1000), 0)).toEqual({ from: 995.5, real: 995.5, to: 1003.8 });
  expect(momentWindow(chance(1000, { won: 990, floor: 997 }), 0).from).toBe(997);
});

test("the slowest demand of all moments nearby wins, and open play is fast", () => {
  const moments = [chance(1000, { won: 980 }), chance(1012, { won: 1010 })];
  const speedAt = (t: number, level = 0) => playbackSpeedNearMoments(t, moments, 60, level);
  expect([900, 990, 1002, 1011, 1200].map((t) => speedAt(t))).toEqual([60, 1.25, 1, 1, 60]);
  const ramp = [981, 983, 985].map((t) => speedAt(t));
  expect(ramp).toEqual([...ramp].sort((a, b) => b - a));
  // no highlight: open play when time is short
  expect(speedAt(1002, 2)).toBe(60);
});

test("restarts in big moments and decisions take their time", () => {
  expect([setPieceSpeedCap("corner", false), setPieceSpeedCap("corner", false, 1)]).toEqual([8, 30]);
  expect([setPieceSpeedCap("penalty", true), setPieceSpeedCap("penalty", true, 0.8)]).toEqual([1.5, 3]);
  expect(setPieceSpeedCap("throwin", false)).toBe(Infinity);
  expect(eventPause("goal", true, 4, true)).toEqual({ hold: 2.1, move: 0.9 });
  // 1.5 / sqrt(1) is cut to 1.1; at speed 16 below, 0.375 is raised to 0.45.
  expect(eventPause("yellow", false, 1, false)).toEqual({ hold: 1.9, move: 1.1 });
  expect(eventPause(undefined, false, 16, false)).toEqual({ hold: 0, move: 0.45 });
});
