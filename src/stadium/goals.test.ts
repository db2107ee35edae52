/*
 * Checks the numbers behind the goal drawing: how coarse the net gets, how far the frame bends,
 * and when the lights on board and goal appear. The lights are judged by the fillRect calls that a
 * recording context collects.
 */
import { expect, test } from "vitest";
import { drawBoardHits, drawCameraFlash, frameBend } from "./goals.ts";
import { netDetail, nextLine } from "./net_drawing.ts";
import { GoalNetSim } from "./net_sim.ts";
import { pitchFitOfScale } from "./pitch_fit.ts";
import { recordingContext } from "./testing/recording_context.ts";

const fit = pitchFitOfScale(1050, 680, 10);

test("the net is drawn as finely as it can be seen", () => {
  const steps = [2.1, 3.9, 4.01, 12].map((cell) => netDetail(pitchFitOfScale(100, 100, cell / 0.3), 1).step);
  expect(steps).toEqual([3, 2, 1, 1]);
  expect(netDetail(fit, 4).midlines).toBe(1);
  // Steps of three from 6 would pass the last index, 8; the list must still end on it.
  const lines: number[] = [];
  for (let line = 0; line < 9; line = nextLine(line, 9, 3)) lines.push(line);
  expect(lines).toEqual([0, 3, 6, 8]);
});

test("a hit in the middle bends the bar, the posts only a little", () => {
  // At the top of a post, 3.66 m from the hit, 0.09 × (1 − 3.66 / 5) = 0.0241 is left.
  const wobble = { u: 0, v: 0, z: 2.44, amp: 0.09 };
  const bends = [frameBend(wobble, 0, 2.44), frameBend(wobble, 3.66, 2.44), frameBend(wobble, 3.66, 0)];
  expect(bends).toEqual([0.09, expect.closeTo(0.0241, 4), expect.closeTo(0.0108, 4)]);
});

test("a low ball lights the board where it struck, a high one does not; the flash is short", () => {
  const sim = new GoalNetSim();
  const { context, calls } = recordingContext();
  const lights = (run: () => void) => {
    calls.length = 0;
    run();
    return calls.filter(({ name }) => name === "fillRect").map(({ args }) => args as number[]);
  };
  sim.boardHits.push({ t: 0, v: 30, z: 1.2, speed: 14 });
  expect(lights(() => drawBoardHits(context, fit, 1, sim))).toEqual([]);
  // The high hit stays in the list, so the one rectangle read here comes from the low ball.
  sim.boardHits.push({ t: 0, v: 30, z: 1.1, speed: 14 });
  const [[x, y, w, h] = []] = lights(() => drawBoardHits(context, fit, 1, sim));
  // The centre is held at 59 m, which is 590 at ten pixels a metre.
  expect([x, w, y! + h! / 2]).toEqual([1096, 15, 590]);
  expect(lights(() => drawCameraFlash(context, fit, 1, 0.9, 1))).toEqual([]);
  expect(lights(() => drawCameraFlash(context, fit, 1, 0.1, 1))).toHaveLength(1);
});
