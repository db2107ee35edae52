/*
 * Puts a ball just outside an otherwise prepared pitch and checks which restart, goal, event and
 * recorded frame follow. The last toucher is given as an index into the players: 9 belongs to the
 * home side and 13 to the away side. The tests of the outer net skip that path and ask about a
 * ball in flight directly.
 */
import { expect, test } from "vitest";
import { emptyPitch } from "./match_fixture.ts";
import type { BallState } from "./match_state.ts";
import { outerNet, outOfPlay } from "./out_of_play.ts";

/** The home side attacks toward x = 105; the ball left the pitch off one of its players or an opponent. */
function leave(ball: Partial<BallState>, toucher: number | null) {
  const m = emptyPitch({ record: true });
  // The given ball is spread last, so a case can override the height of 0.
  Object.assign(m.ball, { z: 0, last: toucher === null ? null : m.players[toucher], ...ball });
  return { m, out: outOfPlay(m) };
}

test("who touched the ball last, and where it left, decide what follows", () => {
  const home = 9;
  const away = 13;
  const cases: [Partial<BallState>, number, object][] = [
    [{ x: 60, y: 68.2 }, home, { kind: "throwin", team: 1, x: 60, y: 68 }],
    [{ x: 104.8, y: -0.1 }, away, { kind: "throwin", team: 0, x: 104, y: 0 }],
    [{ x: 105.1, y: 50 }, home, { kind: "goalkick", team: 1, x: 99.5 }],
    [{ x: 105.1, y: 50 }, away, { kind: "corner", team: 0, x: 104.5, y: 67.5 }],
    [{ x: -0.1, y: 10 }, home, { kind: "corner", team: 1, x: 0.5, y: 0.5 }],
    [{ x: 105.1, y: 34, z: 2.5 }, home, { kind: "goalkick", team: 1 }],
  ];
  for (const [ball, toucher, restart] of cases) expect(leave(ball, toucher).m.restart).toMatchObject(restart);
  // The corner point itself is still in play, since the bounds include the lines.
  expect(leave({ x: 105, y: 68 }, home).out).toBe(false);
});

test("a ball that rolls in counts, for the scorer or as an own goal", () => {
  const { m } = leave({ x: 105.2, y: 33 }, 9);
  expect(m.events.at(-1)).toMatchObject({
    type: "goal",
    team: 0,
    player: 109,
    detail: "close",
    ctx: "rebound",
  });
  expect([m.score, m.stats[0].goals, m.restart?.team]).toEqual([[1, 0], 1, 1]);
  const own = leave({ x: 105.2, y: 33 }, 13).m.events.at(-1);
  expect(own).toMatchObject({ team: 0, player: undefined, other: 202, detail: "own", ctx: "open" });
});

test("the recorded ball is on the line, not beyond it, and time does not run back", () => {
  const { m } = leave({ x: 106, y: 20, vx: 20, vy: 4 }, 9);
  m.subStep = 0;
  const [x, y] = m.frames.at(-1)!.data;
  // One metre too far at 20 m/s is 0.05 s, in which the ball moved 4 * 0.05 = 0.2 m sideways,
  // hence 19.8.
  expect([x, y]).toEqual([105, expect.closeTo(19.8, 5)]);
  expect(m.frames.at(-1)!.t).toBeCloseTo(m.t + 0.05);
  const { m: goal } = leave({ x: 105.2, y: 33, vx: 8 }, 9);
  // Both outOfPlay and scoreGoal ask for a line frame, but a goal may leave only one.
  expect(goal.frames.filter(({ owner }) => owner === -1)).toHaveLength(1);
});

test("a miss close to the frame ends in the outside of the net", () => {
  const m = emptyPitch();
  const net = (ball: Partial<BallState>) => {
    Object.assign(m.ball, { x: 105, y: 38.2, z: 0.5, vx: 15, vy: -8, vz: 0, ...ball });
    return outerNet(m, 0);
  };
  expect(net({})).toBe("side");
  expect(net({ vy: 8 })).toBeNull();
  expect(net({ y: 34, z: 2.7, vx: 8, vy: 0, vz: -2 })).toBe("roof");
  // At 25 m/s the ball passes the net's 1.89 m depth in under 0.08 s, long before it could drop
  // onto the roof.
  expect(net({ y: 34, z: 4, vx: 25, vy: 0 })).toBeNull();
});
