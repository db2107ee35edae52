/*
 * Tests the shot model on single chances and shoot over long runs of random kicks. The helper
 * flight sets up one shot and follows a copy of the ball to the goal line, so that the outcome
 * drawn at the kick can be held against the path it takes. Within a run the same match serves for
 * all kicks, and each round puts the shooter and the ball back in place.
 */
import { expect, test } from "vitest";
import { stepBallPhysics } from "./ball_flight.ts";
import type { MatchEngine } from "./match_engine.ts";
import { emptyPitch, place } from "./match_fixture.ts";
import type { ShotState } from "./match_state.ts";
import { giveBall } from "./possession.ts";
import { shoot } from "./shooting.ts";
import { goalMouthAngle, keeperCover, openGoal, shotExpectedGoals } from "./shot_model.ts";

test("chances are worth what distance and angle say", () => {
  expect(goalMouthAngle(105, 34)).toBeCloseTo(Math.PI);
  expect(shotExpectedGoals(94, 34)).toBeCloseTo(0.227, 3);
  const chances = [
    [100, 34],
    [94, 34],
    [94, 50],
    [80, 34],
    [60, 34],
  ] as const;
  const worth = chances.map(([x, y]) => shotExpectedGoals(x, y));
  // The list goes from the best chance to the worst, so sorting by falling worth must not change
  // it.
  expect(worth).toEqual([...worth].sort((a, b) => b - a));
  expect(shotExpectedGoals(100, 34, true)).toBeLessThan(shotExpectedGoals(100, 34));
});

test("a keeper off his line, stunned or gone leaves the goal open", () => {
  const m = emptyPitch();
  const keeper = place(m.players[11]!, 103.3, 34);
  const cover = () => keeperCover(m, 0, 90, 34).cover;
  expect(cover()).toBeGreaterThan(0.9);
  keeper.stunnedUntil = m.t + 1;
  expect(cover()).toBeLessThan(0.6);
  place(keeper, 103, 55);
  expect(cover()).toBeLessThan(0.1);
  // Takes the keeper, first in the list, out of the active players, as if he had been sent off.
  m.active[1].shift();
  expect(cover()).toBe(0);
  // With no cover the accuracy of 0.9 replaces both chances; at 0.95 the ordinary 0.2 and 0.5
  // stand.
  expect(openGoal(0.2, 0.5, 0.9, 0)).toEqual({ pGoal: 0.9, pOnTarget: 0.9 });
  expect(openGoal(0.2, 0.5, 0.9, 0.95)).toEqual({ pGoal: 0.2, pOnTarget: 0.5 });
});

/** Lets somebody shoot from there, and returns where and how high the ball crosses the goal line. */
function flight(m: MatchEngine, x: number, y: number) {
  giveBall(m, place(m.players[9]!, x, y), 1);
  // Clears the former shot, so that one found after the kick belongs to this kick; a blocked
  // attempt leaves none.
  Object.assign(m.ball, { z: 0, vx: 0, vy: 0, vz: 0, kind: "free", shot: null });
  m.restart = null;
  shoot(m, m.players[9]!);
  const shot: ShotState | null = m.ball.shot;
  if (!shot) return null;
  // The steps below move this copy and leave the match's own ball alone.
  const ball = { ...m.ball };
  let before = ball;
  while (ball.x < 105) {
    before = { ...ball };
    stepBallPhysics(ball, 0.025);
  }
  // The line is crossed between two steps: from 104.8 to 105.4 the share is 0.2 / 0.6, one third
  // of the way.
  const share = (105 - before.x) / (ball.x - before.x);
  const aside = Math.abs(before.y + (ball.y - before.y) * share - 34);
  return { shot, aside, height: before.z + (ball.z - before.z) * share };
}

test("the ball flies where the outcome says: a goal goes in, a miss never does", () => {
  const m = emptyPitch();
  const outcomes = new Set<string>();
  const techniques = new Set<string>();
  for (let i = 0; i < 1500; i++) {
    // On every third kick the keeper stands 4.5 metres off his line, beyond the 3.5 that a chip
    // asks for.
    place(m.players[11]!, i % 3 === 0 ? 100.5 : 103.5, 34);
    // Spreads the kicks over x from 74 to 99 and y from 22 to 45; 7 and 24 share no divisor, so
    // each whole y comes up.
    const result = flight(m, 74 + (i % 26), 22 + ((i * 7) % 24));
    if (!result) continue;
    const { shot, aside, height } = result;
    // A save also has to fly at the goal, so just a miss may lie outside; the margins of 0.05 and
    // 0.1 allow for the stepwise flight.
    const inside = aside < 3.66 + 0.05 && height < 2.44 + 0.1;
    expect(inside, JSON.stringify([shot.outcome, shot.tech, aside, height])).toBe(shot.outcome !== "miss");
    outcomes.add(shot.outcome);
    techniques.add(shot.tech);
  }
  // Goal, miss and the three kinds of save must all have come up, or the check above proves
  // little.
  expect(outcomes.size).toBe(5);
  expect([...techniques].sort()).toEqual(["chip", "curl", "placed", "power", "tap"]);
});

test("penalties go in as often as in football", () => {
  const m = emptyPitch();
  place(m.players[11]!, 104.5, 34);
  let goals = 0;
  const kicks = 3000;
  for (let i = 0; i < kicks; i++) {
    giveBall(m, place(m.players[9]!, 93.4, 34), 1);
    shoot(m, m.players[9]!, "penalty");
    if (m.ball.shot?.outcome === "goal") goals++;
  }
  // At a rate near 0.8 the standard error over 3000 kicks is about 0.007, small against the width
  // of this range.
  expect(goals / kicks).toBeGreaterThan(0.75);
  expect(goals / kicks).toBeLessThan(0.86);
});

test("a blocked shot is told before its shot and counts as off target", () => {
  const m = emptyPitch();
  // Four men on the line to goal take the block chance to its cap of 0.65, so the loop below soon
  // meets a block.
  for (const [i, opponent] of m.players.slice(12, 16).entries()) place(opponent, 92 + i, 34);
  // Looks at the last event but one, since the shot is logged right after its block.
  while (m.events.at(-2)?.type !== "block") flight(m, 90, 34);
  const [block, shot] = m.events.slice(-2);
  expect(shot).toMatchObject({ type: "shot", ok: false, t: block!.t, player: block!.player, xg: block!.xg });
  expect(m.stats[0].shots).toBe(m.events.filter(({ type }) => type === "shot").length);
});
