/*
 * Sends balls at the goal net, its frame and the board behind it, and checks where ball and net
 * end up. Most tests start a fresh simulation through one helper, then advance it to a time or
 * step it by hand. Speeds are read from the ball's last two positions, 240 steps to the second.
 */
import { expect, test } from "vitest";
import { goalNetMesh } from "./net_mesh.ts";
import { GoalNetSim, type NetBallStart } from "./net_sim.ts";

/**
 * The time counts from the start of the run, not from the last call; 0 leaves the ball at its
 * start.
 */
function run(ball: NetBallStart, seconds = 0): GoalNetSim {
  const sim = new GoalNetSim();
  sim.start(ball, null);
  sim.advance(seconds);
  return sim;
}

const shot: NetBallStart = { u: 0, v: 1.2, z: 1, vu: 24, vv: 3, vz: 1 };

test("the net hangs on the frame and the ground, free where roof and back meet", () => {
  const { n, w, edges, rest, panels } = goalNetMesh;
  // The panels have 569 grid points, but those on shared edges are one node, which leaves 512.
  expect([n, w.filter((free) => free === 0).length, edges.length / 2]).toEqual([512, 106, 875]);
  expect(panels.map(({ cols, rows }) => [cols, rows])).toEqual([
    [25, 9],
    [8, 25],
    [8, 9],
    [8, 9],
  ]);
  // Middle of the top row of the back net.
  const seam = panels[0]!.ids[8 * 25 + 12]!;
  expect([w[seam], rest[3 * seam], rest[3 * seam + 2]]).toEqual([1, 2, 2.44]);
});

test("the net catches a shot, gives way, and keeps the ball", () => {
  const sim = run(shot);
  let deepest = 0;
  let farthest = 0;
  for (let t = 0; t < 8; t += 1 / 60) {
    sim.advance(t);
    if (sim.netted) expect(sim.ball()!.u).toBeGreaterThanOrEqual(0.14);
    deepest = Math.max(deepest, sim.ball()!.u);
    farthest = Math.max(farthest, sim.offRest());
  }
  expect(sim.netted).toBe(true);
  expect(deepest).toBeGreaterThan(2);
  expect(deepest).toBeLessThan(4);
  expect(farthest).toBeGreaterThan(0.3);
  expect(sim.ball()!.z).toBe(0);
  sim.release();
  sim.advance(20);
  expect(sim.offRest()).toBeLessThan(0.004);
  expect(sim.energy()).toBeLessThan(0.02);
});

test("going back in time runs the same run again", () => {
  const sim = run(shot, 0.9);
  const ball = sim.ball();
  const net = Float64Array.from(sim.pos);
  // Overshoots on purpose; the comparison afterwards is exact, without tolerance.
  sim.advance(2);
  sim.advance(0.9);
  expect(sim.ball()).toEqual(ball);
  expect(sim.pos).toEqual(net);
});

// Low balls keep 12% of their speed, the high one 8%; the slow one leaves no recorded hit.
test.each([
  ["10 m/s low", 10, 0.11, 1.2, 1],
  ["1.4 m/s low", 1.4, 0.11, 0.168, 0],
  ["10 m/s from a metre up", 10, 1.5, 0.8, 1],
])("the board behind the goal swallows a ball: %s", (_, speed, z, back, hits) => {
  // beside the goal, a step before the board
  const sim = run({ u: 4.6 - 0.11 - speed / 480, v: 8, z, vu: speed, vv: 0, vz: 0 });
  // The ball starts half a step's travel short of the board, so this single step reaches it.
  sim.step();
  expect((sim.bq[0]! - sim.b[0]!) * 240).toBeCloseTo(back, 1);
  expect(sim.boardHits).toHaveLength(hits);
});

test("a ball over the bar passes the posts; one against a post bounces off and shakes the net", () => {
  // At 2.75 it clears the bar at 2.44, though it is in line with the post.
  const over = run({ u: -0.5, v: 3.66, z: 2.75, vu: 20, vv: 0, vz: 3 }, 0.1);
  expect(over.hits).toEqual([]);
  expect(over.ball()!.u).toBeGreaterThan(1);
  const post = run({ u: -0.5, v: 3.6, z: 1, vu: 20, vv: 0, vz: 0 }, 0.1);
  expect(post.hits).toHaveLength(1);
  expect(post.hits[0]).toMatchObject({ u: 0, v: 3.66 });
  expect(post.ball()!.u).toBeLessThan(0);
  expect(post.offRest()).toBeGreaterThan(0.01);
});

test("a shot into the side netting from outside pushes it in and is never thrown back faster", () => {
  const sim = run({ u: 1, v: 6, z: 1, vu: 0, vv: -18, vz: 0 });
  let speed = 18;
  let pushed = 0;
  const { ids } = goalNetMesh.panels[3]!;
  for (let i = 0; i < 240; i++) {
    sim.step();
    const now = Math.hypot(...[0, 1, 2].map((axis) => sim.b[axis]! - sim.bq[axis]!)) * 240;
    // The small margin applies to each step against the one before, not to the whole run.
    expect(now).toBeLessThan(speed * 1.03 + 0.05);
    speed = now;
    for (const id of ids) pushed = Math.max(pushed, 3.66 - sim.pos[3 * id + 1]!);
  }
  expect(pushed).toBeGreaterThan(0.2);
  expect(sim.ball()!.v).toBeGreaterThan(2);
});
