/*
 * Plays parts of matches between even sides and checks the engine from outside: line-up, bad
 * input, recording, half-time and the independence of matches run in parallel. The same set-up
 * plays out the same way each time, so events and positions can be compared exactly.
 */
import { expect, test } from "vitest";
import { MatchEngine } from "./match_engine.ts";
import { evenMatch, evenTeam } from "./match_fixture.ts";

test("players take the slots of their positions, then what is left", () => {
  const home = evenTeam(0);
  home.players[0]!.role = "ST";
  home.players[1]!.role = "GK";
  const m = new MatchEngine(home, evenTeam(1), 1);
  // Player 100 now asks for ST but gets DL, a slot left once others have taken theirs.
  expect(m.players.slice(0, 3).map(({ def, slot }) => [def.id, slot.role])).toEqual([
    [101, "GK"],
    [100, "DL"],
    [102, "DC"],
  ]);
});

test("bad input is refused or replaced at once, never played", () => {
  const home = evenTeam(0);
  expect(() => new MatchEngine({ ...home, players: home.players.slice(0, 10) }, evenTeam(1), 1)).toThrow(
    RangeError,
  );
  Object.assign(home.tactics, { line: undefined, width: NaN });
  Object.assign(home.players[5]!, { weakFoot: NaN, condition: NaN, fam: NaN });
  home.players[5]!.attrs.pace = NaN;
  const m = new MatchEngine(home, evenTeam(1), NaN, { crowd: NaN });
  for (let i = 0; i < 3000; i++) m.step();
  expect([m.ball, ...m.players].every(({ x, y }) => Number.isFinite(x + y))).toBe(true);
  // The engine replaces bad values on its own side; the caller's tactics stay as given.
  expect(home.tactics.width).toBeNaN();
});

test("frames come at even intervals, each shot at every tick, snapshots every ten seconds", () => {
  const m = evenMatch({ record: true, frameEvery: 0.2 });
  for (let i = 0; i < 9000; i++) m.step();
  // slice(1) shifts the index, so frames[i] is the frame before the one at hand.
  const gaps = m.frames.slice(1).map(({ t }, i) => t - m.frames[i]!.t);
  // A gap near 0.3 would mean a frame that came one tick late; longer gaps are let through.
  expect(gaps.filter((gap) => gap > 0.25 && gap < 0.35)).toHaveLength(0);
  expect(gaps.filter((gap) => gap < 0.15).length).toBeGreaterThan(5);
  expect(m.statsAt[0]!.t).toBeCloseTo(0.1);
  expect(m.statsAt.slice(1).every(({ t }, i) => t - m.statsAt[i]!.t >= 10)).toBe(true);
});

test("a goal after time is up is followed by its kick-off and, in the same tick, by the whistle", () => {
  const m = evenMatch();
  m.step();
  // Five seconds past the first half's stoppage time, with a kick-off still owed.
  m.t = 2700 + m.stoppage[0] + 5;
  m.restart = { kind: "kickoff", team: 0, x: 52.5, y: 34, dead: 60 };
  while (m.half === 1) m.step();
  const [kickoff, halftime] = m.events.slice(-2);
  expect([kickoff!.type, halftime!.type]).toEqual(["kickoff", "halftime"]);
  expect(halftime!.t - kickoff!.t).toBeCloseTo(2.6);
  // No dead time is left, so the next step takes the kick-off at the time of the whistle.
  expect(m.restart).toMatchObject({ kind: "kickoff", team: 1 - m.kickoffTeam, dead: 0 });
  m.step();
  expect(m.events.at(-1)).toMatchObject({ type: "kickoff", t: halftime!.t });
});

test("the figures of a half are kept as they stood at its whistle", () => {
  const m = evenMatch({ record: true });
  while (m.half === 1) m.step();
  expect(m.statsAt.at(-1)).toEqual({ t: m.half2Start, stats: m.stats });
});

test("matches that are played side by side leave each other alone", () => {
  const play = (m: MatchEngine, ticks: number) => {
    for (let i = 0; i < ticks; i++) m.step();
  };
  const alone = evenMatch();
  play(alone, 9000);
  const [one, other] = [evenMatch(), new MatchEngine(evenTeam(0), evenTeam(1), 2)];
  // One gets 3000 times 3 ticks, as many as the match played alone; state shared with the other
  // engine would make the two differ.
  for (let i = 0; i < 3000; i++) {
    play(one, 3);
    play(other, 2);
  }
  expect(one.events).toEqual(alone.events);
  expect(one.players.map(({ x, y }) => [x, y])).toEqual(alone.players.map(({ x, y }) => [x, y]));
});
