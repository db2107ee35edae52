/*
 * Drives the goal nets with made-up frames, as a drawing loop would, and checks where the ball is
 * and whether a net still moves. Live nets build up state from call to call, so the order of the
 * calls matters within a test; a replay's net is set by the match time it is given. Balls that
 * miss the goal mouth take a precomputed flight instead of a net.
 */
import { expect, test } from "vitest";
import type { MatchFrame } from "../../engine/match_state.ts";
import { madeUpFrame } from "../testing/made_up_frames.ts";
import type { MatchMoment } from "./moments.ts";
import {
  advanceGoalNets,
  ballInNetAt,
  type GoalNets,
  goalMouthSide,
  type NetsInput,
  netSimFor,
  newGoalNets,
  shotEndFrame,
  wobbleOf,
} from "./net_runs.ts";

/** The second frame is where the ball crossed the line; the restart follows. */
const scored: MatchFrame[] = [
  madeUpFrame(99.8, { x: 100, y: 35, z: 1, vx: 25 }),
  madeUpFrame(100, { x: 105, y: 35.5, z: 1.2, vx: 25, vy: 2 }),
  madeUpFrame(140, {}),
];

/**
 * Holds just the fields that the nets read; the cast hides the rest.
 */
const shot = (outcome: MatchMoment["outcome"], end = 100): MatchMoment =>
  ({ kind: "shot", t: end - 1, end, team: 0, outcome }) as MatchMoment;

const idle: NetsInput = { frames: scored, moments: [], playbackTime: 100, stoppage: null, replay: null };

/**
 * Without a stoppage the range merely sets how many steps of 1/60 second are run, as nothing then
 * reads the time.
 */
function play(nets: GoalNets, input: Partial<NetsInput>, from: number, to: number): void {
  for (let t = from; t < to; t += 1 / 60) {
    const stoppage = input.stoppage && { ...input.stoppage, elapsed: t };
    advanceGoalNets(nets, { ...idle, ...input, stoppage: stoppage ?? null }, 1 / 60);
  }
}

test("a goal is caught by its net during the stoppage, and the net swings on when the ball has gone", () => {
  const nets = newGoalNets();
  // The ball is still at x 100 here, on no line, so there is nothing to catch.
  expect(ballInNetAt(nets, scored, 0, 0.1)).toBeNull();
  play(nets, { stoppage: { cut: 1, elapsed: 0 } }, 0, 0.5);
  const ball = ballInNetAt(nets, scored, 1, 0.5)!;
  expect(ball.x).toBeGreaterThan(106);
  expect(ball.x).toBeLessThan(109);
  expect(netSimFor(nets, 1, false)!.offRest()).toBeGreaterThan(0.1);
  expect(netSimFor(nets, 0, false)).toBeNull();
  expect(netSimFor(nets, 1, true)).toBeNull();
  play(nets, {}, 0, 0.2);
  // The first step without the stoppage releases the ball and forgets its frame, which is why
  // watching again builds a new net and repeats the same path.
  expect(netSimFor(nets, 1, false)!.ball()).toBeNull();
  // wound back and watched again, the goal has its ball
  play(nets, { stoppage: { cut: 1, elapsed: 0 } }, 0, 0.5);
  expect(ballInNetAt(nets, scored, 1, 0.5)).toEqual(ball);
  // Half a second has already run, so 12 more pass the longest run even if the cloth has not come
  // to rest.
  play(nets, {}, 0, 12);
  expect(netSimFor(nets, 1, false)).toBeNull();
});

test("a replay runs its own net from the moment the ball crossed the line, as often as it is asked", () => {
  const nets = newGoalNets();
  const at = (time: number) => {
    advanceGoalNets(nets, { ...idle, replay: { moment: shot("goal"), time } }, 1 / 60);
    return ballInNetAt(nets, scored, 1, time - 100, true);
  };
  const first = at(100.3);
  at(100.8);
  // The frame is unchanged, so the same run is asked to go back from 0.8 to 0.3 seconds rather
  // than being replaced.
  expect(at(100.3)).toEqual(first);
  at(99.9);
  expect(netSimFor(nets, 1, true)).toBeNull();
});

test("a shot against the woodwork shakes the goal, without a ball in it", () => {
  const frames = [madeUpFrame(49.9, { x: 102, y: 37 }), madeUpFrame(50, { x: 104.8, y: 37.6, z: 1, vx: 20 })];
  frames.push(madeUpFrame(50.1, { x: 103, y: 39 }));
  const nets = newGoalNets();
  const woodwork = shot("woodwork", 50);
  expect(shotEndFrame(frames, woodwork)).toEqual({ frameIndex: 1, side: 1, post: true });
  advanceGoalNets(nets, { ...idle, frames, moments: [woodwork], playbackTime: 50.1 }, 1 / 60);
  const sim = netSimFor(nets, 1, false)!;
  expect(sim.ball()).toBeNull();
  // At height 1 the ball is well below the bar, so the hit moves from the ball's place to the post
  // at 3.66; the speed is 1.6 times 20.
  expect(sim.hits[0]).toMatchObject({ v: 3.66, speed: 32 });
  expect(Math.abs(wobbleOf(sim)!.amp)).toBeGreaterThan(0);
});

test("a ball over any other line flies on and stops at the boards", () => {
  const frames = [madeUpFrame(10, { x: 105, y: 12, z: 0.1, vx: 20 }), madeUpFrame(30, {})];
  const nets = newGoalNets();
  // At y 12 the ball is 22 metres from the middle of the goal, far outside the mouth's reach.
  expect(goalMouthSide(frames, 0)).toBe(-1);
  expect(shotEndFrame(frames, shot("wide", 10))).toBeNull();
  let farthest = 0;
  for (let t = 0; t < 5; t += 0.025) farthest = Math.max(farthest, ballInNetAt(nets, frames, 0, t)!.x);
  // The ball's centre stops one radius, 0.11, short of boards 4.6 metres behind the line.
  expect(farthest).toBeCloseTo(105 + 4.6 - 0.11, 6);
  // Times beyond the stored flight are clamped to its last step.
  expect(ballInNetAt(nets, frames, 0, 99)).toEqual(ballInNetAt(nets, frames, 0, 4));
});
