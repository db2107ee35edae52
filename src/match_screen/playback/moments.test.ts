/*
 * Checks how a list of match events becomes moments worth showing, and how those moments become
 * replays. Hand-written events with exact times go through the moment builder, whole or in growing
 * pieces, and the resulting moments feed the window, clock and picking functions. One case uses
 * frames instead, to find where an attack began. Expected values follow from the time limits and
 * speeds in the tested code, so changing those constants shifts the numbers here.
 */
import { expect, test } from "vitest";
import type { MatchEvent } from "../../engine/match_state.ts";
import { frameAt, newTestMatch } from "../testing/match_fixture.ts";
import {
  buildMatchMoments,
  computeReplayWindow,
  type MatchMoment,
  newMomentLog,
  pickReplay,
  readMoments,
  replayClockTime,
  replayDuration,
} from "./moments.ts";
import { findPossessionWon } from "./possession_won.ts";
import { pendingMissReplay } from "./replays.ts";

/**
 * A red card shows in the outcome column, since a foul has no outcome of its own.
 */
const told = (moments: readonly MatchMoment[]) =>
  moments.map(({ kind, t, outcome, red, penalty }) => [kind, t, outcome ?? (red ? "red" : ""), penalty]);

test("a shot ends with its own outcome, and costly fouls with the whistle that they brought", () => {
  // The foul at 70 collects both the red card a second later and the penalty 30 seconds later, so
  // it stays one moment. The own goal has no shot and is dated 0.8 seconds early, at 49.2. The
  // block comes before its shot at the same time. The penalty at 409 still reaches back 109 of the
  // allowed 120 seconds to its foul. The last shot has no ending yet and yields nothing.
  const events: MatchEvent[] = [
    { t: 10, type: "shot", team: 0, player: 9, xg: 0.4 },
    { t: 11, type: "save", team: 1, player: 20, other: 9 },
    { t: 12, type: "shot", team: 0, player: 10 },
    { t: 12.8, type: "goal", team: 0, player: 10 },
    { t: 50, type: "goal", team: 1, other: 3, detail: "own" },
    { t: 70, type: "foul", team: 1, player: 14, other: 9 },
    { t: 71, type: "red", team: 1, player: 14 },
    { t: 100, type: "penalty", team: 0 },
    { t: 200, type: "block", team: 1, player: 21 },
    { t: 200, type: "shot", team: 1, player: 21 },
    { t: 300, type: "foul", team: 0, player: 4, other: 21 },
    { t: 300, type: "injury", team: 1, player: 21 },
    { t: 409, type: "penalty", team: 1, player: 20 },
    { t: 500, type: "shot", team: 0, player: 9 },
  ];
  expect(told(buildMatchMoments(events))).toEqual([
    ["shot", 10, "save", false],
    ["shot", 12, "goal", false],
    ["shot", 49.2, "goal", false],
    ["foul", 70, "red", true],
    ["shot", 200, "block", false],
    ["foul", 300, "", true],
  ]);
});

test("reading a growing log finds the same moments as reading it whole", () => {
  const { events } = newTestMatch(24, "kupa").engine.run();
  const log = newMomentLog();
  // Steps alternate between two events and one, so a reading can stop between a shot and its
  // outcome and must take that shot up again.
  for (let read = 1; read <= events.length; read += 1 + (read % 3)) readMoments(log, events.slice(0, read));
  const whole = buildMatchMoments(events);
  expect(readMoments(log, events)).toEqual(whole);
  expect(whole.length).toBeGreaterThan(20);
});

test("an attack that began with a corner is shown from just before the corner", () => {
  const attack = Array.from({ length: 100 }, (_, i) => {
    const t = 100 + 0.2 * i;
    return frameAt(t, 0, t < 104 ? [104.5, 0.5] : [95, 30], 0);
  });
  const frames = [frameAt(70, 30, [90, 10], 1), ...attack];
  const corner: MatchEvent = { t: 100, type: "corner", team: 0 };
  const { won, floor } = findPossessionWon(frames, [corner], 0, 110)!;
  // The ball last lies at the corner in the frame at 103.8, and the floor is 2.5 seconds before
  // that.
  expect([won, floor]).toEqual([expect.closeTo(103.8), expect.closeTo(101.3)]);
  // won in open play by the other side
  expect(findPossessionWon(frames, [corner], 1, 110)!.floor).toBe(100);
});

/**
 * The base is a goal, already marked for replay; other kinds must therefore clear the outcome
 * explicitly.
 */
const moment = (change: Partial<MatchMoment>): MatchMoment => ({
  ...buildMatchMoments([{ t: 0, type: "goal", team: 0 }])[0]!,
  ...change,
});

test("a replay slows down at the shot, and an offside stands still at the pass", () => {
  // Runs from 98.2 to 101.5, slow from 99.65 at 1.85 / 3 of real speed: 1.45 seconds plus 3. Past
  // the end the clock stays at 101.5.
  const goal = computeReplayWindow(moment({ t: 100, end: 101 }));
  expect(replayDuration(goal)).toBeCloseTo(4.45);
  expect([0, 1.45, 4.45, 9].map((e) => replayClockTime(goal, e))).toEqual(
    [98.2, 99.65, 101.5, 101.5].map((t) => expect.closeTo(t)),
  );

  const offside = computeReplayWindow(moment({ kind: "offside", t: 100, end: 102, outcome: undefined }));
  expect(replayDuration(offside)).toBeCloseTo(5.73, 2);
  // The pass is reached after 1 + 0.2 / 0.75, about 1.27 seconds, and held for 1.4, so all three
  // samples fall within the freeze.
  const still = [1.3, 2, 2.6].map((e) => replayClockTime(offside, e));
  expect(still).toEqual([100, 100, 100].map((t) => expect.closeTo(t)));
});

test("a stoppage replays what caused it, else the last missed chance, and nothing twice", () => {
  const miss = moment({ t: 90, end: 91, outcome: "woodwork" });
  const foul = moment({ kind: "foul", t: 100, end: 100, outcome: undefined });
  const pick = (level: number, replayed: number[] = []) =>
    pickReplay([miss, foul], 100.2, 130, new Set(replayed), level);
  // Level 1 drops shots other than goals, which leaves no miss to fall back on once the foul is
  // used; level 2 admits goals alone.
  expect([pick(0), pick(0, [100]), pick(0, [90, 100]), pick(1, [100]), pick(2)]).toEqual([
    foul,
    miss,
    null,
    null,
    null,
  ]);
  expect(pendingMissReplay([miss], 95, new Set())).toBe(miss);
  expect(pendingMissReplay([miss], 92, new Set())).toBeNull();
  expect(pendingMissReplay([miss], 107, new Set())).toBeNull();
});
