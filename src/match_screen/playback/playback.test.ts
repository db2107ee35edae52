/*
 * Runs test matches through playback without drawing anything. Some tests let the engine go only
 * as far ahead as playback asks; others call engine.run() first and then set playbackTime by hand
 * to look at chosen instants. A clock step of 0 seconds refreshes moments, pressure and reduction
 * without moving time, which the tests on moments need before they read momentLog.
 */
import { expect, test } from "vitest";
import { periodStarts } from "../../engine/match_clock.ts";
import type { TeamMatchStats } from "../../engine/match_state.ts";
import { linesUpTo } from "../panels/band.ts";
import { newTestMatch, screenOf } from "../testing/match_fixture.ts";
import { statsNow } from "./live_stats.ts";
import { activeMoment, nextMomentStart } from "./pacing.ts";
import {
  advanceFrameCursor,
  playbackFinished,
  playbackSpeed,
  runEngineAhead,
  stepPlaybackClock,
} from "./playback.ts";

test("however far one step goes, the engine waits at half-time for the talk", () => {
  const match = newTestMatch(5);
  const screen = screenOf(match);
  runEngineAhead(screen, 2700);
  runEngineAhead(screen, 4000);
  const [, halfTime] = periodStarts(match.engine);
  // The engine ticks while it is below the hold, so the last tick may land slightly past it.
  expect(match.engine.t).toBeLessThanOrEqual(halfTime + 0.6001);
  // the whistle has been told, the second half not yet
  const { t, min } = match.matchCommentary.lines[linesUpTo(match, halfTime) - 1]!;
  // At the hold the commentary's lag of 2.5 seconds drops to 0; with it, the whistle's line would
  // still be waiting.
  expect([t, min]).toEqual([halfTime, expect.stringContaining("45+")]);
  match.scenesDone.halfTime = true;
  runEngineAhead(screen, 4000);
  expect(match.engine.t).toBeGreaterThan(4000);
});

test("nothing of what the engine already knows is shown", () => {
  const match = newTestMatch(5);
  const screen = screenOf(match);
  match.scenesDone.halfTime = true;
  runEngineAhead(screen, 3000);
  expect(statsNow(match).map(({ passes }) => passes)).toEqual([0, 0]);
  match.playbackTime = 1500;
  const [home] = statsNow(match);
  expect(home.passes).toBeGreaterThan(0);
  expect(home.passes).toBeLessThan(match.engine.stats[0].passes);
});

test("between two of the engine's copies the statistics follow the events", () => {
  const match = newTestMatch(17, "kupa");
  const { statsAt } = match.engine.run();
  // Fields taken out here are not compared, and xg only closely, as sums of fractions may differ
  // in their last digits.
  const counted = ({
    possession,
    passes,
    passesOk,
    crosses,
    tackles,
    onTarget,
    xg,
    ...rest
  }: TeamMatchStats) => ({
    ...rest,
    xg: expect.closeTo(xg),
  });
  for (const { t, stats } of statsAt) {
    // Just before a copy, playback is furthest from the previous one, so the events have the most
    // to account for.
    match.playbackTime = t - 1e-6;
    expect(statsNow(match).map(({ onTarget, ...live }) => live)).toMatchObject(stats.map(counted));
    // A shot on target may reach the live numbers one late, but they must not run ahead of the
    // engine's.
    const late = stats.map(({ onTarget }, side) => onTarget - statsNow(match)[side]!.onTarget);
    expect(late.every((shots) => shots === 0 || shots === 1)).toBe(true);
  }
});

test("a stall moves playback no further than its frame, and a pause not at all", () => {
  const match = newTestMatch(5);
  const screen = screenOf(match, { keyMomentsMode: false, chosenSpeed: 16 });
  stepPlaybackClock(screen, 0.1);
  expect(match.playbackTime).toBeCloseTo(1.6);
  // Manual speed keeps the engine 3 seconds ahead, so it runs to at least 4.6.
  expect(match.engine.t).toBeGreaterThan(4.5);
  screen.playbackPaused = true;
  stepPlaybackClock(screen, 0.1);
  expect(match.playbackTime).toBeCloseTo(1.6);
});

test("a moment that has begun is shown to its end, however late it gets", () => {
  const match = newTestMatch(5);
  match.engine.run();
  const screen = screenOf(match);
  stepPlaybackClock(screen, 0);
  match.pace.watched = 1000;
  // The order matters: inside the moment the reduction of 0 from the first step is kept, while at
  // 2 seconds the overspent budget sets it to 2. The other way round, the 2 would stay.
  const left = [match.momentLog.moments.find(({ big }) => big)!.t, 2].map((t) => {
    match.playbackTime = t;
    stepPlaybackClock(screen, 0);
    return match.pace.reduction.replays;
  });
  expect(left).toEqual([0, 2]);
});

test("restarts and shoot-out kicks are watched at their own speed", () => {
  const match = newTestMatch(17, "kupa");
  match.engine.run();
  const manual = screenOf(match, { keyMomentsMode: false, chosenSpeed: 16 });
  const auto = screenOf(match);
  const corner = match.engine.events.find(({ type }) => type === "corner")!;
  match.playbackTime = corner.t + 1;
  expect([playbackSpeed(manual, corner), playbackSpeed(manual, null)]).toEqual([2, 16]);
  const kick = match.engine.events.filter(({ type }) => type === "pen")[2]!;
  // Ten seconds before the kick the wait runs at 2.4, and less than 1.6 seconds before it at 1.
  // Manual speed doubles both, up to the chosen 16.
  const speeds = [10, 1].map((before) => {
    match.playbackTime = kick.t - before;
    return [playbackSpeed(manual, null), playbackSpeed(auto, null)];
  });
  expect(speeds).toEqual([
    [4.8, 2.4],
    [2, 1],
  ]);
});

test("a line that has just come is read before a moment takes over", () => {
  const match = newTestMatch(5);
  match.engine.run();
  const screen = screenOf(match);
  stepPlaybackClock(screen, 0);
  const { moments } = match.momentLog;
  const next = nextMomentStart(60, moments);
  match.playbackTime = next - 20;
  const fast = playbackSpeed(screen, null);
  match.narration.unread = 2;
  // 20 seconds shared by two unread lines give a speed of 10.
  expect([fast > 10, playbackSpeed(screen, null)]).toEqual([true, expect.closeTo(10)]);
  expect(activeMoment(next + 0.01, moments)).not.toBeNull();
});

test("the cursor stops at cuts and before the last frame", () => {
  const match = newTestMatch(5);
  match.engine.run();
  // A time beyond all frames leaves only cuts and the end to stop the cursor.
  match.playbackTime = 1e6;
  let cuts = 0;
  while (advanceFrameCursor(match)) {
    // Marking the cut as bridged lets the next call pass it; otherwise this loop would not end.
    match.bridgedCut = match.frameIndex;
    cuts++;
  }
  expect(cuts).toBeGreaterThan(50);
  expect(match.frameIndex).toBe(match.engine.frames.length - 2);
  expect(playbackFinished(match)).toBe(true);
});
