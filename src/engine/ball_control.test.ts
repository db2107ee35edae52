/*
 * Sets up a passer, a forward and a few opponents at fixed spots, plays a pass or a cross, and
 * then lets the ball reach a chosen player to see what becomes of it. The scene comes from
 * throughBall, the flight is skipped by arrive, and tryControl gives the result: an owner, a loose
 * ball or an offside call. Where the outcome of a touch matters, the random generator's chance is
 * replaced by a constant, so that the touch surely succeeds or fails.
 */
import { expect, test } from "vitest";
import { tryControl } from "./ball_control.ts";
import { crossFrom } from "./crosses.ts";
import { playPass } from "./kicks.ts";
import type { MatchEngine } from "./match_engine.ts";
import { emptyPitch, place } from "./match_fixture.ts";
import { isOffside, offsideLine } from "./offside.ts";
import { giveBall } from "./possession.ts";

/** The home side attacks toward x = 105: a midfielder on the ball, a forward beyond the last defender but one. */
function throughBall(forwardX = 82) {
  // With the default of 82 the forward is two metres past the defender at 80 and offside; the
  // tests that need him onside pass 75.
  const m = emptyPitch();
  const [passer, forward] = [m.players[6]!, m.players[9]!];
  const [keeper, defender] = [m.players[11]!, m.players[13]!];
  // This also moves the defender, who is one of them, so his own place has to be set after the
  // loop.
  for (const opponent of m.players.slice(12)) place(opponent, 40, 60);
  place(keeper, 104, 34);
  place(defender, 80, 30);
  place(passer, 60, 30);
  place(forward, forwardX, 34);
  giveBall(m, passer, 1);
  m.ball.x = 60.5;
  return { m, passer, forward, defender };
}

/** The ball arrives at his feet. */
function arrive(m: MatchEngine, player: (typeof m.players)[number]) {
  // At 3 m/s and on the ground the ball is too slow for any of the speed deductions in tryControl.
  Object.assign(m.ball, { x: player.x, y: player.y, z: 0, vx: 3, vy: 0, vz: 0 });
  // Two seconds are well past the delays after a kick during which the kicker and opponents behind
  // the ball may not play it.
  m.t += 2;
  tryControl(m);
}

test("offside is measured against the last defender but one, the ball and the halfway line", () => {
  const { m, forward, defender } = throughBall();
  expect(offsideLine(m, 0)).toBe(80);
  const cases: [number, boolean][] = [
    [80.2, false],
    [80.4, true],
    [52, false],
  ];
  // The line is at 80 and the ball at 60, so 80.2 is still within the tolerance and 80.4 is not.
  for (const [x, offside] of cases) expect(isOffside(m, place(forward, x, 34), 60), `${x}`).toBe(offside);
  // He is beyond the defender, but the ball at 89.9 is now the mark, and 0.1 m lies within the
  // tolerance.
  expect(isOffside(m, place(forward, 90, 34), 89.9)).toBe(false);
  // Only the keeper is now in the half under attack, so the halfway line takes over from the
  // defenders.
  place(defender, 40, 30);
  expect(offsideLine(m, 0)).toBe(52.5);
  // In the second half the home side attacks toward x = 0 and the line is measured from its own
  // end: the opponents at x = 40 are at 105 - 40 = 65.
  m.half = 2;
  expect(offsideLine(m, 0)).toBe(65);
});

test("a receiver who was offside is called as soon as the ball is his", () => {
  const { m, passer, forward } = throughBall();
  playPass(m, passer, forward, 84, 34, { lofted: false, offside: true });
  // No random result needs fixing here, since offside is decided before the chance of control is
  // drawn.
  arrive(m, forward);
  expect(m.events.at(-1)).toMatchObject({ type: "offside", player: forward.def.id, team: 0 });
  expect(m.restart).toMatchObject({ kind: "freekick", team: 1, x: forward.x });
  expect(m.stats[0]).toMatchObject({ offsides: 1, passes: 1, passesOk: 0 });
  expect(m.events.find(({ type }) => type === "pass")?.ok).toBe(false);
});

test("a defender's touch does not play a forward on, an onside team-mate's does", () => {
  const touches = [0, 1].map((toucher) => {
    const { m, passer, forward, defender } = throughBall();
    // The pass is meant for somebody else, so the forward is known as offside only through
    // offsideSet, not as the target.
    playPass(m, passer, m.players[10]!, 70, 40, { lofted: false });
    const player = toucher === 0 ? defender : place(m.players[7]!, 70, 40);
    // The failed touch leaves the ball free, and loseTouch then decides whether offsideSet
    // survives.
    m.rng.chance = () => false;
    arrive(m, player);
    expect(m.ball.kind).toBe("free");
    return m.ball.offsideSet?.includes(forward) ?? false;
  });
  expect(touches).toEqual([true, false]);
});

test("nobody is offside from a throw-in, a goal kick or a corner, but from a cross in play", () => {
  const { m, passer, forward } = throughBall(90);
  playPass(m, passer, forward, 90, 34, { lofted: false, offside: true, fromRestart: true });
  expect(m.ball).toMatchObject({ offsideTarget: null, offsideSet: null });
  const crossed = [false, true].map((fromCorner) => {
    giveBall(m, place(passer, 85, 5), 1);
    // Set anew for each cross, so that the check below shows that the cross itself clears it.
    m.lastRestart = "corner";
    crossFrom(m, passer, fromCorner);
    expect(m.lastRestart).toBeNull();
    return m.ball.offsideSet;
  });
  expect(crossed).toEqual([[forward], null]);
});

test("a completed pass is credited, and the kicker cannot take his own pass at once", () => {
  const { m, passer, forward } = throughBall(75);
  playPass(m, passer, forward, 75, 34, { lofted: false });
  // No time has passed since the kick, so the passer is refused although the ball is still beside
  // him.
  tryControl(m);
  expect(m.ball.owner).toBeNull();
  m.rng.chance = () => true;
  arrive(m, forward);
  expect(m.ball.owner).toBe(forward);
  expect(m.stats[0].passesOk).toBe(1);
  expect(m.lastReception).toMatchObject({ from: passer, to: forward });
});

test("a pass that runs off him and is his at the second touch still came from the passer", () => {
  const { m, passer, forward } = throughBall(75);
  playPass(m, passer, forward, 75, 34, { lofted: false });
  // The failed touch wipes the ball's passer but leaves the pending pass open and notes the
  // forward as the last to touch it; that is how the second touch can still be credited.
  m.rng.chance = () => false;
  arrive(m, forward);
  expect([m.ball.owner, m.lastReception]).toEqual([null, null]);
  m.rng.chance = () => true;
  arrive(m, forward);
  expect(m.ball.owner).toBe(forward);
  expect(m.lastReception).toMatchObject({ from: passer, to: forward });
});

test("whoever takes a cross that nobody heads has it from the crosser", () => {
  const { m, passer, forward } = throughBall(90);
  giveBall(m, place(passer, 85, 5), 1);
  crossFrom(m, passer, true);
  // This is the state in which a cross is left once it has dropped too low to be headed; its
  // passer stays known.
  m.ball.kind = "free";
  m.rng.chance = () => true;
  arrive(m, forward);
  expect(m.ball.owner).toBe(forward);
  expect(m.lastReception).toMatchObject({ from: passer, to: forward });
});
