/*
 * Pins down the numbers behind the ball's drawing: how height shifts and enlarges it, when panels
 * appear, how far it rolls and what size it keeps under zoom. Drawing calls go to a recording
 * context and are read back by name.
 */
import { afterEach, expect, test } from "vitest";
import { pitchFitOfScale } from "../../stadium/pitch_fit.ts";
import { projectedX, projectedY, setCameraAngle } from "../../stadium/projection.ts";
import { recordingContext } from "../../stadium/testing/recording_context.ts";
import { BallSpin, ballScreenRadius, drawBall } from "./ball_drawing.ts";

// The camera angle outlives the test that sets it, so it goes back to 0 for the next one.
afterEach(() => setCameraAngle(0));

const fit = pitchFitOfScale(1050, 680, 10);
/**
 * The trace of a rotation matrix is 1 + 2 cos(angle), which gives back the angle whatever the
 * axis.
 */
const turnOf = (spin: BallSpin) => Math.acos((spin.m[0]! + spin.m[4]! + spin.m[8]! - 1) / 2);

test("height lifts a point up the screen, also under a turned camera", () => {
  const projected = (x: number) => [projectedX(x, 10), projectedY(30, 10)];
  const near = (...place: number[]) => place.map((value) => expect.closeTo(value, 9));
  expect(projected(52.5)).toEqual(near(52.5, 30 - 7.2));
  expect(projected(92.5)).toEqual(near(92.5 + 40 * 0.055, 30 - 7.2));
  setCameraAngle(Math.PI / 2);
  expect(projected(52.5)).toEqual(near(52.5 - 7.2, 30));
});

test("a high ball is drawn higher and larger; a tiny one has no panels", () => {
  const draw = (z: number, radius: number) => {
    const { context, calls } = recordingContext();
    drawBall(context, fit, { x: 52.5, y: 30, z }, radius, new BallSpin());
    return {
      disc: calls.find(({ name }) => name === "arc")!.args,
      ovals: calls.filter(({ name }) => name === "ellipse").length,
    };
  };
  const { disc, ovals } = draw(10, 6);
  expect(disc.slice(0, 3)).toEqual([525, expect.closeTo(300 - 72, 6), expect.closeTo(6 * 1.35, 6)]);
  expect(ovals).toBeGreaterThan(4);
  expect(draw(0, 2).ovals).toBe(1);
});

test("the ball rolls with its way, spins on in the air and does not turn in a jump", () => {
  const spin = new BallSpin();
  spin.update({ x: 10, y: 10, z: 0 }, 0.016);
  spin.update({ x: 10.11, y: 10, z: 0 }, 0.016);
  expect(turnOf(spin)).toBeCloseTo(1, 6);
  const rolled = [...spin.m];
  // Nearly 50 m is over the 6 m limit, so nothing turns, but the place is stored and the next step
  // counts as 0.1 m.
  spin.update({ x: 60, y: 34, z: 0 }, 0.016);
  expect([...spin.m]).toEqual(rolled);
  spin.update({ x: 60.1, y: 34, z: 1 }, 0.016);
  expect([...spin.m]).not.toEqual(rolled);
});

test("a magnified view leaves the ball its size on the screen", () => {
  expect(ballScreenRadius(fit, 1, 1)).toBeCloseTo(9.5, 9);
  expect(ballScreenRadius(fit, 2, 1) * 2).toBeCloseTo(9.5, 9);
  // Here 9.5 / 4 = 2.375 is less than the pitch-bound minimum of 2.64, which wins.
  expect(ballScreenRadius(fit, 4, 1)).toBeCloseTo(0.11 * 24, 9);
});
