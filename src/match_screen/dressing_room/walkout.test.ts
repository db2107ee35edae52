/*
 * Checks the ways out of the tunnel against positions worked out by hand: the way into the line,
 * the break to the kick-off places, and the walk back out for the second half. Slots come from one
 * shared call with eleven players a side, and the tests read them without changing them, so they
 * can run in any order.
 */
import { expect, test } from "vitest";
import {
  walkOnPlan,
  walkOnPosition,
  walkOnTiming,
  walkoutBreakPosition,
  walkoutPosition,
  walkoutSlots,
  walkoutTiming,
} from "./walkout.ts";

const { officials, home, away } = walkoutSlots(11, 11);

test("the sides come out in columns and stand in one line", () => {
  expect(walkoutPosition(officials[0]!, 1.6)).toBeNull();
  // 0.01 s after the start at 14 m/s he has gone 0.14 m from the mouth at 71.5.
  expect(walkoutPosition(officials[0]!, 1.61)!.y).toBeCloseTo(71.36, 6);
  expect(walkoutPosition(officials[0]!, 3.56)).toMatchObject({ x: 52.5, y: expect.closeTo(47, 2) });
  // the first man out walks farthest: through a wide bend, along the lane and into the line
  const first = home[0]!;
  expect(first.rowX).toBeCloseTo(17.1, 9);
  // By then he has walked (3 - 1.6 - 0.24) * 14 = 16.24 m: 15.1 m straight ahead and 1.14 m into
  // the bend of radius 6.
  const bend = walkoutPosition(first, 3)!;
  expect([bend.x, bend.y]).toEqual([expect.closeTo(50.19, 2), expect.closeTo(55.27, 2)]);
  expect(away[0]!.rowX + first.rowX).toBeCloseTo(105, 9);
  for (const slot of [...officials, ...home, ...away]) {
    const place = walkoutPosition(slot, walkoutTiming.hold)!;
    expect([place.x, place.y]).toEqual([expect.closeTo(slot.rowX, 9), expect.closeTo(47, 9)]);
  }
});

test("nobody jumps on his way", () => {
  for (const slot of [home[0]!, home[10]!, away[5]!]) {
    let before = walkoutPosition(slot, 1.6 + slot.order * 0.24 + 0.001)!;
    for (let t = 1.6 + slot.order * 0.24 + 0.011; t < 7; t += 0.01) {
      const place = walkoutPosition(slot, t)!;
      // A step of 0.01 s at 14 m/s covers at most 0.14 m; the rest is room for rounding.
      expect(Math.hypot(place.x - before.x, place.y - before.y)).toBeLessThan(0.1401);
      before = place;
    }
  }
});

test("the line breaks to the places for the kick-off", () => {
  const [from, to] = [
    { x: 17.1, y: 47 },
    { x: 40, y: 20 },
  ];
  expect([7, 8.3, 8.8].map((t) => walkoutBreakPosition(from, to, t))).toEqual([from, to, to]);
});

test("for the second half everybody walks to his spot, the farthest first", () => {
  const spots = Array.from({ length: 22 }, (_, i) =>
    i === 3 ? null : { x: i < 11 ? 60 + 3 * i : 45 - i, y: 8 + 5 * (i % 11) },
  );
  const plan = walkOnPlan(spots, [
    { x: 50, y: 30 },
    { x: 20, y: -1 },
    { x: 80, y: 69 },
  ]);
  // The empty slot keeps its index but takes no turn, so the ten others are numbered 1 to 10.
  expect(plan.players[3]).toBeNull();
  expect(plan.players[10]!.exitX).toBe(55);
  expect(plan.players[11]!.exitX).toBe(50);
  expect(
    plan.players
      .slice(0, 11)
      .flatMap((entry) => entry?.order ?? [])
      .sort((a, b) => a - b),
  ).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  expect(plan.officials.map(({ exitX }) => exitX)).toEqual([52.5, 50, 55]);
  const entry = plan.players[0]!;
  expect(walkOnPosition(entry, 0.2)).toBeNull();
  for (const walker of [...plan.players, ...plan.officials]) {
    if (!walker) continue;
    const place = walkOnPosition(walker, walkOnTiming.end)!;
    expect(Math.hypot(place.x - walker.spot.x, place.y - walker.spot.y)).toBeLessThan(0.001);
  }
});
