/*
 * Checks how the officials move and what they wear, on plain frames with no drawing. Some tests
 * call the target functions directly; the others let moveMatchOfficials change a fresh set of
 * officials in place and then compare positions, speeds and flags. Calls on the same officials
 * build on each other, so their order matters.
 */
import { expect, test } from "vitest";
import {
  assistantTargetX,
  moveMatchOfficials,
  newMatchOfficials,
  type OfficialsFrame,
  refereeKitColour,
  refereeTarget,
} from "./officials.ts";

const frame = (x: number, y: number, players: OfficialsFrame["players"] = []): OfficialsFrame => ({
  ball: { x, y },
  players,
  rightDef: 1,
});

// Steering brakes a quarter of a metre short of the spot, hence the 0.3.
test("the first minute of a match puts the referee in his place", () => {
  const officials = newMatchOfficials();
  const play = frame(80, 20);
  moveMatchOfficials(officials, play, 60);
  const spot = refereeTarget(play);
  expect(Math.hypot(officials.ref.x - spot.x, officials.ref.y - spot.y)).toBeLessThan(0.3);
  expect(Math.hypot(officials.ref.vx, officials.ref.vy)).toBeLessThan(0.05);
  const before = structuredClone(officials);
  // With no time passing, even a called flag and a distant ball must change nothing.
  moveMatchOfficials(officials, frame(10, 60), 0, { flag: { side: 1, x: 90 } });
  expect(officials).toEqual(before);
});

test("he keeps clear of the ball and the players", () => {
  for (let x = 0; x <= 105; x += 5) {
    for (let y = 0; y <= 68; y += 4) {
      const spot = refereeTarget(frame(x, y));
      expect(Math.hypot(spot.x - x, spot.y - y)).toBeGreaterThan(5.9);
    }
  }
  // the middle of his diagonal lies on the ball
  const onBall = refereeTarget(frame(52.5, 34));
  expect(onBall.x).toBe(52.5);
  expect(Math.abs(onBall.y - 34)).toBe(8);
  const free = refereeTarget(frame(30, 30));
  const crowded = refereeTarget(frame(30, 30, [{ x: free.x + 1, y: free.y, team: 0 }]));
  expect(Math.hypot(crowded.x - free.x - 1, crowded.y - free.y)).toBeCloseTo(2.6, 6);
});

test("an assistant stands level with the second-last defender or the ball", () => {
  const defence = [104, 88, 80].map((x) => ({ x, y: 34, team: 1 as const }));
  expect(assistantTargetX(frame(70, 30, defence), 1)).toBe(88);
  expect(assistantTargetX(frame(95, 30, defence), 1)).toBe(95);
  // Null players are skipped, and one defender gives no second-last, so the line falls back to
  // halfway and the ball at 70 decides.
  expect(assistantTargetX(frame(70, 30, [defence[0]!, null]), 1)).toBe(70);
  expect(assistantTargetX(frame(70, 30, defence), 0)).toBe(52.5);
});

test("an offside raises the flag on the line, and it drops again", () => {
  const officials = newMatchOfficials();
  moveMatchOfficials(officials, frame(80, 30), 0.1, { flag: { side: 1, x: 91 } });
  // The flag covers 6 * 0.1 = 0.6 of its way in this call; from a sixth of a second on, a call
  // covers all of it.
  expect(officials.flag).toEqual([0, expect.closeTo(0.6, 9)]);
  moveMatchOfficials(officials, frame(80, 30), 10, { flag: { side: 1, x: 91 } });
  expect(officials.ar[1].x).toBeCloseTo(91, 0);
  expect(officials.ar[1].y).toBe(68.95);
  moveMatchOfficials(officials, frame(80, 30), 1);
  expect(officials.flag[1]).toBe(0);
});

test("the officials wear what stands out most", () => {
  expect(refereeKitColour(["#a8527c", "#1a1c1e"])).toBe("#4689a6");
  expect(refereeKitColour(["#ffffff"])).toBe("#1a1c1e");
});
