/*
 * Checks where the camera looks and how close it comes: at rest, at a shot, after a goal and at
 * the edge of the ground. Most cases ask for a target directly; the first also steps the camera
 * until it has settled.
 */
import { expect, test } from "vitest";
import { buildStoppageBridge } from "../playback/bridges.ts";
import { celebrationPosition } from "../playback/celebration.ts";
import { buildMatchMoments } from "../playback/moments.ts";
import { frameAt, newTestMatch, screenOf, withHistory } from "../testing/match_fixture.ts";
import { cameraTarget, holdInView, shotCamera, stepCamera, wholePitch } from "./camera.ts";

test("without anything to see the whole pitch is shown, wherever the ball is", () => {
  const match = newTestMatch(1);
  match.cameraState = { x: 90, y: 20, z: 3 };
  // 200 steps make 6.6 seconds, 22 times the inertia of 0.3, so what is left of the way is far
  // below the tolerance.
  for (let i = 0; i < 200; i++) stepCamera(match, 100, 5, 0, 0.033);
  expect(match.cameraState).toEqual({ x: expect.closeTo(52.5), y: expect.closeTo(34), z: expect.closeTo(1) });
  expect(cameraTarget(match, 100, 5)).toBe(wholePitch);
});

test("the camera comes closer as the ball nears the goal", () => {
  const match = newTestMatch(1);
  const [shot] = buildMatchMoments([{ t: 10, type: "goal", team: 0 }]);
  // Copied, because `shotCamera` returns one shared object that the next call overwrites.
  const far = { ...shotCamera(match, shot!, 65, 34, 3.6) };
  const near = { ...shotCamera(match, shot!, 95, 34, 3.6) };
  // At 40 m the zoom would be 3.6 - 2.2 = 1.4 and is held at 1.7; at 10 m it is 3.6 - 0.55.
  expect([far.z, near.z]).toEqual([1.7, expect.closeTo(3.05)]);
  expect(far.x).toBeCloseTo(65 + 0.45 * 40.8);
  expect(near.x).toBeCloseTo(95 + 0.75 * 10.8);
});

test("a goal's first pictures hold the ball in the net and the scorer, wherever he runs", () => {
  for (const scorer of [3, 10]) {
    const frames = [frameAt(99.8), frameAt(100, 0, [105.5, 33]), frameAt(130, 20)];
    const match = withHistory(newTestMatch(1), frames, [{ t: 100, type: "goal", team: 0, player: scorer }]);
    const bridge = buildStoppageBridge(screenOf(match), 1);
    match.activeStoppage = bridge;
    for (bridge.elapsed = 0; bridge.elapsed < 1.8; bridge.elapsed += 0.3) {
      const { y, z } = cameraTarget(match, 105.5, 33);
      const runner = celebrationPosition(match, bridge, scorer)!;
      // The picture is 74 m high at zoom 1, so 37 / z is the way from its middle to an edge.
      for (const seen of [33, runner.y]) expect(Math.abs(seen - y)).toBeLessThan(37 / z);
    }
  }
});

test("a zoomed view stops at the edge of the drawn ground", () => {
  expect(holdInView(5, 0, 100, 20)).toBe(20);
  expect(holdInView(50, 0, 100, 20)).toBe(50);
  expect(holdInView(5, 0, 100, 60)).toBe(50);
});
