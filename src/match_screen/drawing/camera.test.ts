import { expect, test } from "vitest";
import { buildMatchMoments } from "../playback/moments.ts";
import { newTestMatch } from "../testing/match_fixture.ts";
import { cameraTarget, holdInView, shotCamera, stepCamera, wholePitch } from "./camera.ts";

test("without anything to see the whole pitch is shown, wherever the ball is", () => {
  const match = newTestMatch(1);
  match.cameraState = { x: 90, y: 20, z: 3 };
  for (let i = 0; i < 200; i++) stepCamera(match, 100, 5, 0, 0.033);
  expect(match.cameraState).toEqual({ x: expect.closeTo(52.5), y: expect.closeTo(34), z: expect.closeTo(1) });
  expect(cameraTarget(match, 100, 5)).toBe(wholePitch);
});

test("the camera comes closer as the ball nears the goal", () => {
  const match = newTestMatch(1);
  const [shot] = buildMatchMoments([{ t: 10, type: "goal", team: 0 }]);
  const far = { ...shotCamera(match, shot!, 65, 34, 3.6) };
  const near = { ...shotCamera(match, shot!, 95, 34, 3.6) };
  expect([far.z, near.z]).toEqual([1.7, expect.closeTo(3.05)]);
  expect(far.x).toBeCloseTo(65 + 0.45 * 40.8);
  expect(near.x).toBeCloseTo(95 + 0.75 * 10.8);
});

test("a zoomed view stops at the edge of the drawn ground", () => {
  expect(holdInView(5, 0, 100, 20)).toBe(20);
  expect(holdInView(50, 0, 100, 20)).toBe(50);
  expect(holdInView(5, 0, 100, 60)).toBe(50);
});
