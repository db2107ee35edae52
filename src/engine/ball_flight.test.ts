/*
 * Checks the ball's motion on the ground and in the air, the stored prediction against the real
 * flight, and the point where a runner meets the ball. The expected values follow from the drag
 * and bounce rules or from stepping a copy of the ball by hand.
 */
import { expect, test } from "vitest";
import { type Intercept, interceptPoint, predictBall, stepBallPhysics } from "./ball_flight.ts";
import { emptyPitch, place } from "./match_fixture.ts";
import type { MovingBall } from "./match_state.ts";

const still: MovingBall = { x: 50, y: 30, z: 0, vx: 0, vy: 0, vz: 0, sx: 0, sy: 0 };

test("the ball rolls out, bounces when it falls hard, and curls only in the air", () => {
  const rolling = { ...still, vx: 20, sy: 3 };
  stepBallPhysics(rolling, 0.1);
  // At 20 m/s grass takes 0.75 + 0.06 * 20 = 1.95 m/s each second, so 0.195 in a tenth of one.
  expect(rolling.vx).toBeCloseTo(20 - 0.195);
  expect(rolling).toMatchObject({ vy: 0, sy: 3 });

  const falling = { ...still, z: 0.02, vx: 10, vz: -4 };
  stepBallPhysics(falling, 0.025);
  expect(falling.z).toBe(0);
  expect(falling.vz).toBeGreaterThan(2);
  expect(falling.vx).toBeLessThan(7);

  // Just high enough to count as flying, but it lands too softly to bounce.
  const settling = { ...still, z: 0.01001, vz: -1 };
  stepBallPhysics(settling, 0.025);
  expect(settling).toMatchObject({ z: 0, vz: 0 });
});

test("the predicted path is the one that the ball takes, also when it is carried on from tick to tick", () => {
  const m = emptyPitch();
  Object.assign(m.ball, { ...still, z: 1, vx: 14, vy: -3, vz: 6, sx: 1, sy: 2 });
  const copy: MovingBall = { ...m.ball };
  // Ten ticks of four steps for the ball itself and thirty points of four steps ahead of it make
  // 160.
  for (let step = 0; step < 160; step++) stepBallPhysics(copy, 0.025);
  for (let tick = 0; tick <= 10; tick++) {
    predictBall(m);
    if (tick < 10) for (let step = 0; step < 4; step++) stepBallPhysics(m.ball, 0.025);
  }
  const last = m.pathCache.slice(-8);
  // The numbers must match exactly, because the prediction recognises its old path by strict
  // equality.
  expect([...last]).toEqual([copy.x, copy.y, copy.z, copy.vx, copy.vy, copy.vz, copy.sx, copy.sy]);

  // A changed speed no longer fits the stored path, so all of it has to be worked out again.
  m.ball.vx = 2;
  predictBall(m);
  expect(m.pathCache.at(-8)).toBeLessThan(m.ball.x + 6);
});

test("a player meets the ball at the first point that he reaches in time", () => {
  const m = emptyPitch();
  // Every call of meet fills this same object, so a result must be read before the next call.
  const found: Intercept = { x: 0, y: 0, t: 0 };
  const runner = m.players[6]!;
  const meet = (x: number, y: number, ball: Partial<MovingBall>) => {
    Object.assign(m.ball, still, ball);
    predictBall(m);
    interceptPoint(m, place(runner, x, y), found);
    return found;
  };
  // 5.1 m to run after 0.2 s, from standing at 4.67 m/s²
  expect(meet(56, 30, {}).t).toBeCloseTo(1.7);
  // in the way of the ball he waits for it
  expect(meet(60, 30, { vx: 12 }).x).toBeLessThan(60);
  // Thirty metres are too far for the three seconds of the path, so the time is an estimate beyond
  // its end.
  expect(meet(50, 60, { vx: 1 }).t).toBeGreaterThan(3);
  // over his head until it has come down
  const high = meet(54, 30, { z: 3, vx: 5, vz: 5 });
  expect(high.t).toBeGreaterThan(1);
});
