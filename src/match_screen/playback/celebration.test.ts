/*
 * Checks where the players run after a goal and how a run eases out. The layouts are computed from
 * plain positions with slots 0 to 10 on one side and 11 to 21 on the other, a null standing for a
 * player who is off.
 */
import { expect, test } from "vitest";
import type { Point, TeamNumber } from "../../engine/match_state.ts";
import { celebrationLayout, easeToward } from "./celebration.ts";

const teams = Array.from({ length: 22 }, (_, slot): TeamNumber => (slot < 11 ? 0 : 1));
const keepers = teams.map((_, slot) => slot % 11 === 0);

function positions(): (Point | null)[] {
  const list: (Point | null)[] = teams.map((_, slot) => ({ x: 40 + slot * 2, y: 10 + ((slot * 17) % 50) }));
  list[5] = null;
  return list;
}

test("the scorer runs toward his corner flag, five gather round him, the others follow or drop back", () => {
  const from = positions();
  from[9] = { x: 90, y: 20 };
  const to = celebrationLayout(from, teams, keepers, 9, 105);
  // The flag at (105, 0) is 25 m away and the run is capped at 14 m, a share of 0.56: 90 + 8.4 and
  // 20 - 11.2.
  expect(to[9]!.x).toBeCloseTo(98.4, 6);
  expect(to[9]!.y).toBeCloseTo(8.8, 6);

  const spot = to[9]!;
  // 7.7 m just takes in the outer ring, whose radius is 7.6 m.
  const near = to.filter(
    (p, slot) => p && slot < 11 && slot !== 9 && Math.hypot(p.x - spot.x, p.y - spot.y) < 7.7,
  );
  expect(near).toHaveLength(5);
  for (const p of near) expect(p!.x > 0.8 && p!.x < 104.2 && p!.y > 0.8 && p!.y < 67.2).toBe(true);
  expect(to[5]).toBeNull();
  expect([to[0], to[11]]).toEqual([from[0], from[11]]);
  expect(to[12]).toEqual({ x: from[12]!.x + 3, y: from[12]!.y + (34 - from[12]!.y) * 0.08 });
  expect(from[9]).toEqual({ x: 90, y: 20 });
});

test("near the corner he stays four metres inside, and short sides celebrate with who is there", () => {
  const from: (Point | null)[] = teams.map(() => null);
  from[8] = { x: 3, y: 64 };
  from[7] = { x: 20, y: 50 };
  const to = celebrationLayout(from, teams, keepers, 8, 0);
  // Four fifths of the way to the flag would end at (0.6, 67.2), which the clamp brings back to
  // (4, 64).
  expect(to[8]).toEqual({ x: 4, y: 64 });
  expect(Math.hypot(to[7]!.x - 4, to[7]!.y - 64)).toBeCloseTo(4, 6);
  expect(celebrationLayout(from, teams, keepers, 3, 0)).toEqual(from);
});

test("a run slows down and ends at its target", () => {
  const from = { x: 0, y: 0 };
  const to = { x: 10, y: 0 };
  // Half the time leaves a quarter of the way, as the rest shrinks with the square.
  expect(easeToward(from, to, 5, 1)!.x).toBeCloseTo(7.5, 9);
  expect(easeToward(from, to, 5, 9)).toEqual(to);
  expect(easeToward(from, null, 5, 1)).toBe(from);
});
