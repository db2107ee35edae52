/*
 * Checks restarts from the set-up to the kick: where everybody is sent, who takes it and what
 * happens to the ball afterwards. Most tests take a pitch from emptyPitch, put a restart on it
 * through setUp and read the spots and the taker out of the set-up that beginSetup leaves in the
 * match. The last one plays a whole match and follows each taker after his kick.
 */
import { expect, test } from "vitest";
import type { MatchEngine } from "./match_engine.ts";
import { emptyPitch, evenMatch } from "./match_fixture.ts";
import type { Restart } from "./match_state.ts";
import { distance, toAttackingX, toAttackingY } from "./pitch.ts";
import { boxMen, wallSpots } from "./set_piece_spots.ts";
import { defaultSetPieceTakers, pickTaker } from "./set_piece_takers.ts";
import { beginSetup, finishSetup } from "./set_pieces.ts";

function setUp(m: MatchEngine, restart: Partial<Restart>) {
  // The overrides come last, so a test names just what differs from this free kick; beginSetup
  // takes the restart off the match, which is why each call puts a new one there.
  m.restart = { kind: "freekick", team: 0, x: 50, y: 34, dead: 30, ...restart };
  beginSetup(m);
  return m.setup!;
}

test("the dead time that is not shown passes at once", () => {
  const m = emptyPitch();
  const before = m.t;
  const { until, spots } = setUp(m, { kind: "kickoff", x: 52.5, dead: 60 });
  // A kick-off shows at most 2.5 seconds, so of the 60 dead ones 57.5 pass inside beginSetup.
  expect(m.t - before).toBeCloseTo(57.5);
  expect(until - m.t).toBeCloseTo(2.5);
  for (const player of m.players) {
    const spot = spots[player.index]!;
    // The reach is 3.4 * (2.5 - 1.2) = 4.42 metres, and whoever was farther away has been moved up
    // to it.
    expect(distance(player.x, player.y, spot.x, spot.y)).toBeLessThan(4.43);
  }
});

test("a free kick near goal meets a wall at the near post, and the keeper guards the far one", () => {
  // the home side attacks toward x = 105 in the first half and toward x = 0 in the second
  const kicks = [
    [1, 88, 24, 5],
    [2, 17, 44, 5],
    [1, 84, 44, 4],
    [2, 23, 30, 4],
    [1, 78, 30, 3],
  ] as const;
  // The size of the wall follows the distance to goal: 17 and 10 metres off make about 19.7, under
  // 20, hence five men; 21 and 10 make about 23.3, hence four; 27 and 4 make about 27.3, hence
  // three.
  for (const [half, x, y, men] of kicks) {
    const m = emptyPitch();
    m.half = half;
    const restart = { kind: "freekick", team: 0, x, y, dead: 30 } as const;
    const low = toAttackingY(m, 0, y) < 34;
    const wall = [...wallSpots(m, restart).values()];
    expect(wall).toHaveLength(men);
    // where the shadow of the wall's middle falls on the goal line
    const ballX = toAttackingX(m, 0, x);
    // Follows the line from the ball through each man on to x = 105; attacking coordinates let the
    // same sum serve both halves.
    const shadows = wall.map((man) => {
      const share = (105 - ballX) / (toAttackingX(m, 0, man.x) - ballX);
      return toAttackingY(m, 0, y) + (toAttackingY(m, 0, man.y) - toAttackingY(m, 0, y)) * share;
    });
    expect(shadows.reduce((sum, shadow) => sum + shadow, 0) / men < 34).toBe(low);
    // Player 11 is the other side's keeper: for a kick from the low side coverFarPost puts him at
    // 34 + 1.6 = 35.6, above the centre.
    expect(toAttackingY(m, 0, setUp(m, restart).spots[11]!.y) > 34).toBe(low);
  }
});

test("opponents keep their distance, however close to the corner the ball lies", () => {
  const m = emptyPitch();
  const balls: Partial<Restart>[] = [
    { x: 1, y: 1 },
    { x: 30, y: 67 },
    { kind: "corner", x: 104.5, y: 0.5 },
    { kind: "throwin", x: 104, y: 68 },
  ];
  for (const ball of balls) {
    const { r, spots } = setUp(m, ball);
    for (const { index, team } of m.players) {
      const { x, y } = spots[index]!;
      expect(x >= 0 && x <= 105 && y >= 0 && y <= 68).toBe(true);
      // Just the side without the ball is held to the distance, since team 0 takes each of these
      // restarts and may crowd the ball.
      if (team === 1) expect(distance(x, y, r.x, r.y)).toBeGreaterThan(9.14);
    }
    m.setup = null;
  }
});

test("at a penalty all wait outside the area but the two keepers, each at his own goal", () => {
  const m = emptyPitch();
  const { spots, taker } = setUp(m, { kind: "penalty", x: 94, y: 34, dead: 50 });
  expect(spots[0]!.x).toBeLessThan(20);
  expect(spots[11]).toEqual({ x: 104.5, y: 34 });
  for (const { index } of m.players) {
    // The taker is left out because beginSetup replaces his drawn spot with one just behind the
    // ball.
    if (index === 0 || index === 11 || index === taker.index) continue;
    // The waiting men are drawn between 81 and 86, and a shift of up to 0.8 widens that to 80.2
    // and 86.8.
    expect(spots[index]!.x).toBeGreaterThan(80);
    expect(spots[index]!.x).toBeLessThan(87);
  }
  m.t = 60;
  finishSetup(m);
  expect(m.ball.kind).toBe("shot");
  // The xG of a penalty is a fixed value, whatever the shooter's skill.
  expect(m.stats[0]).toMatchObject({ shots: 1, xg: 0.76 });
});

test("the side's corner routine fills the box and leaves men up", () => {
  const m = emptyPitch({}, { setp: { ck: "near", box: 3, up: 2 } });
  const { spots } = setUp(m, { kind: "corner", x: 104.5, y: 0.5 });
  const inBox = m.players.slice(1, 11).filter(({ index }) => spots[index]!.x > 91 && spots[index]!.y > 20);
  // Three men are sent in, but one of them may be the taker, who stands at the flag instead.
  expect(inBox.length).toBeGreaterThanOrEqual(2);
  expect(inBox.length).toBeLessThanOrEqual(3);
  // With the ball on the low side the near zone runs from 26 to 33, and the shift of 0.8 still
  // ends below 34.
  for (const { index } of inBox) expect(spots[index]!.y).toBeLessThan(34);
  m.setup = null;
  const against = setUp(m, { kind: "corner", team: 1, x: 0.5, y: 0.5 }).spots;
  // The two men up stand at 58 and 61 in the corner side's coordinates, which is 47 and 44 in
  // world metres before the small shift.
  expect([against[9]!.x, against[10]!.x].map(Math.round).every((x) => x > 40 && x < 49)).toBe(true);
});

test("equally good headers go into the box in the order of their slots", () => {
  const m = emptyPitch();
  for (const { attrs: a } of m.players) Object.assign(a, { heading: 12.1, jumping: 10.45 });
  m.players[8]!.attrs.heading = 14;
  // The sort is stable, so equal sums keep the order of the active list behind player 8, whose sum
  // is higher.
  expect(boxMen(m, 0, 4).map(({ index }) => index)).toEqual([8, 1, 2, 3]);
});

test("the named taker takes it while he is on the pitch, else the best", () => {
  const m = emptyPitch({}, { takers: { pen: 103, fk: 104, ck: 115 } });
  m.players[7]!.attrs.crossing = 15;
  m.players[8]!.attrs.longShots = 15;
  const taker = (restart: Partial<Restart>) =>
    pickTaker(m, { kind: "penalty", team: 0, x: 94, y: 34, dead: 0, ...restart }).def.id;
  expect(taker({})).toBe(103);
  expect(taker({ kind: "freekick", x: 85, y: 30 })).toBe(104);
  // Player 115 is named but not active, so the crossing score decides, and 107 was raised to 15
  // above.
  expect(taker({ kind: "corner", x: 104.5, y: 0.5 })).toBe(107);
  expect(taker({ kind: "goalkick", x: 5.5 })).toBe(100);
  m.active[0] = m.active[0].filter(({ def }) => def.id !== 103);
  // With 103 gone from the active list the shot score decides, and the 15 for long shots puts 108
  // in front.
  expect(taker({})).toBe(108);

  const team = m.teams[1];
  team.players[3]!.attrs.longShots = 19;
  team.players[15]!.attrs.longShots = 20;
  // Player 15 has the best long shots but sits outside the first eleven, so the proposal passes
  // him over.
  expect(defaultSetPieceTakers(team)).toEqual({ pen: 203, fk: 203, ck: 201 });
});

test("against a corner the forward in the middle stays up the pitch", () => {
  const m = emptyPitch({}, { tactics: { ...evenMatch().teams[0].tactics, formation: "4-4-2" } });
  const { spots } = setUp(m, { kind: "corner", team: 1, x: 0.5, y: 0.5 });
  // A side that names no number of men up leaves the forward with a slot y of 30 to 40 at 60 in
  // the corner side's coordinates, 45 here; the other outfield men drop back to x 4 to 12.
  const waiting = m.players.filter(({ team, index }) => team === 0 && spots[index]!.x > 40);
  expect(waiting.map(({ slot }) => slot.role)).toEqual(["ST"]);
});

test("whoever takes a restart plays the ball once and leaves it to others", () => {
  const match = evenMatch();
  let taken = 0;
  while (!match.finished) {
    // Read before the step, since finishSetup clears the set-up in the very step that takes the
    // restart.
    const taker = match.setup?.taker;
    match.step();
    if (!taker || match.setup) continue;
    while (match.lastRestart && match.ball.owner === taker && !match.restart) match.step();
    expect(match.ball.owner, match.lastSetPiece.kind).not.toBe(taker);
    taken++;
  }
  // Makes sure that the loop has really checked a good number of restarts.
  expect(taken).toBeGreaterThan(50);
});
