/*
 * Compares the ball drawn between two made-up frames with the engine's own physics: the same lob
 * is stepped directly and also read back through `ballPositionAt`. Other cases shift the second
 * frame away from the free flight or give the ball an owner, and the last covers a cut, times
 * outside the record and an empty record.
 */
import { expect, test } from "vitest";
import { stepBallPhysics } from "../../engine/ball_flight.ts";
import type { MovingBall } from "../../engine/match_state.ts";
import { madeUpFrame } from "../testing/made_up_frames.ts";
import { ballAt, ballPositionAt } from "./ball_flight.ts";

const lob: MovingBall = { x: 30, y: 30, z: 0.2, vx: 12, vy: 3, vz: 9, sx: 0, sy: 1 };

function flown(seconds: number): MovingBall {
  const ball = { ...lob };
  // Rounding keeps a floating-point quotient from costing a step: 0.2 s gives 8 steps.
  for (let i = 0; i < Math.round(seconds / 0.025); i++) stepBallPhysics(ball, 0.025);
  return ball;
}

test("a free ball flies as the engine would fly it and lands on the record", () => {
  const a = madeUpFrame(10, lob);
  const b = madeUpFrame(10.2, flown(0.2));
  for (const seconds of [0, 0.05, 0.1, 0.2]) {
    const ball = ballPositionAt(a, b, 10 + seconds);
    const real = flown(seconds);
    expect([ball.x, ball.y, ball.z]).toEqual([real.x, real.y, real.z].map((v) => expect.closeTo(v, 4)));
  }
});

test("a small miss is spread over the way; a large one or an owner makes it a smooth curve", () => {
  const end = flown(0.2);
  const middle = flown(0.1);
  const half = (miss: number, owner = -1) => {
    const next = madeUpFrame(0.2, { ...end, y: end.y + miss });
    const start = madeUpFrame(0, lob, owner);
    expect(ballPositionAt(start, next, 0.2).y).toBeCloseTo(end.y + miss, 4);
    return ballPositionAt(start, next, 0.1).y;
  };
  // A miss of 1 m is under the limit of 1.6 m, so half of it is added at half time.
  expect(half(1)).toBeCloseTo(middle.y + 0.5, 4);
  // Hermite: half the way, and an eighth of the difference between the tangents
  const curve = (miss: number) => (lob.y + end.y + miss) / 2 + ((lob.vy - end.vy) * 0.2) / 8;
  // 2 m is over the limit; below, owner 3 forces the curve without any miss.
  expect(half(2)).toBeCloseTo(curve(2), 4);
  expect(half(0, 3)).toBeCloseTo(curve(0), 4);
});

test("at a cut the ball waits, before the first frame it lies where that begins", () => {
  const frames = [madeUpFrame(5, { x: 104, y: 20, z: -0.01 }), madeUpFrame(9, { x: 52.5, y: 34 })];
  // The height of -0.01 comes back as 0, because heights are never drawn below the grass.
  expect(ballAt(frames, 8)).toEqual({ x: 104, y: 20, z: 0 });
  expect(ballAt(frames, 1)!.x).toBe(104);
  expect(ballAt(frames, 99)!.x).toBe(52.5);
  expect(ballAt([], 1)).toBeNull();
});
