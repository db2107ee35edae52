/*
 * Puts tactic changes, talks, familiarity and the built-in manager to work on a fixture match and
 * reads the results straight from the match state. Several cases turn on the clock: at time 0 a
 * change goes unlogged and may still rewrite the recorded line-up, after a step it is logged, and
 * once the match is finished it is ignored. Players 0 to 10 belong to side 0.
 */
import { expect, test } from "vitest";
import { engineAttrs } from "./engine_attributes.ts";
import { aiManage } from "./manager.ts";
import { evenAttributes, evenMatch } from "./match_fixture.ts";

test("names decide less than form: attributes are drawn together and lifted by crowd, talk and familiarity", () => {
  const def = { ...evenMatch().players[1]!.def, attrs: { ...evenAttributes, decisions: 20, passing: 20 } };
  const home = evenMatch({ neutral: false, crowd: 9 });
  // The crowd of 9 gives 2.25 to decisions, for side 0 alone, and nothing to passing.
  expect(engineAttrs(home, def, 0).decisions).toBeCloseTo(15.95 + 2.25);
  expect(engineAttrs(home, def, 1).decisions).toBeCloseTo(15.95);
  expect(engineAttrs(home, def, 0).passing).toBeCloseTo(15.95);
  const away = engineAttrs(home, { ...def, fam: 0.75, morale: -1 }, 1);
  expect(away.decisions).toBeCloseTo(15.95 - 0.8 - 1);
  expect(away.positioning).toBeCloseTo(11 - 1.2 - 0.6);
});

test("a new talk replaces the last one, for men sent off too", () => {
  const m = evenMatch();
  const [, first, second] = m.players;
  second!.off = true;
  m.teamTalk(0, 0.3, 1);
  // Morale 2 is clamped to 1, which lifts decisions from 11 to 13; the first man's own -0.5 costs
  // him 1 instead. If the earlier talk were not taken off first, its 0.3 and its aggression would
  // still show.
  m.teamTalk(0, 2, 0, { [first!.def.id]: -0.5 });
  expect(first!.attrs.decisions).toBeCloseTo(10);
  expect(second!.attrs.decisions).toBeCloseTo(13);
  expect(second!.attrs.aggression).toBeCloseTo(11);
});

test("familiarity is written to the whole squad", () => {
  const m = evenMatch();
  m.setFam(0, (id) => (id === 101 ? 0.75 : 1));
  m.setFam(0, (id) => (id === 101 ? 0.5 : 0.9));
  // Only the last value counts: 0.5 costs 2.4, twice what 0.75 does, where losses that added up
  // would cost 3.6.
  expect(m.players[1]!.attrs.positioning).toBeCloseTo(11 - 2.4);
  expect(m.bench[0].map(({ fam }) => fam)).toEqual(Array(7).fill(0.9));
});

test("a change touches only what it names", () => {
  const m = evenMatch();
  const { tactics } = m.teams[0];
  m.setTactics(0, { dshape: "5-3-2", mentality: 0.7, pressing: NaN });
  expect(tactics).toMatchObject({ dshape: "5-3-2", mentality: 0.7, pressing: 0.5 });
  expect(m.players[7]!.defenceSlot).toMatchObject({ role: "DC", ax: 20 });
  expect(m.events).toEqual([]);

  m.step();
  m.setTactics(0, { line: 0.2 }, "line:-");
  expect(m.events.at(-1)).toMatchObject({ type: "tactic", detail: "line:-", team: 0 });
  expect(tactics.dshape).toBe("5-3-2");
  // The key is present although its value is undefined, so the shape is cleared; the empty label
  // keeps the change out of the log.
  m.setTactics(0, { dshape: undefined }, "");
  expect(m.events.at(-1)).toMatchObject({ detail: "line:-" });
  expect(m.players.every(({ defenceSlot: dslot }) => dslot === null)).toBe(true);
});

test("the analysis names the places that the eleven start in, not those of an earlier plan", () => {
  const m = evenMatch();
  m.setTactics(0, { formation: "4-2-3-1" });
  const started = m.players.slice(0, 11).map(({ slot }) => slot.role);
  const recorded = () => m.appeared.filter(({ team }) => team === 0).map(({ role }) => role);
  expect(recorded()).toEqual(started);
  // One step moves the clock off 0, and from then on a new formation leaves the recorded roles
  // alone.
  m.step();
  m.setTactics(0, { formation: "3-5-2" });
  expect(recorded()).toEqual(started);
});

test("after a change of formation every slot has one man, and the keeper keeps goal", () => {
  const m = evenMatch();
  m.setTactics(0, { dshape: "4-4-1-1" });
  for (const formation of ["3-5-2", "4-2-3-1", "4-3-3"] as const) {
    m.setTactics(0, { formation });
    const home = m.players.slice(0, 11);
    // Role and coordinates together tell slots apart, so two men in the same one would shrink the
    // set.
    expect(new Set(home.map(({ slot }) => `${slot.role}${slot.ax}${slot.y}`)).size).toBe(11);
    expect(home[0]!.slot.role).toBe("GK");
  }
  // the first of the three could not drop into that shape
  expect(m.teams[0].tactics.dshape).toBeUndefined();
});

// With the first leg at 1-2 these scores add up to 4-4, 4-5 and 4-3; the titles speak for side 1.
test.each<[string, [number, number], (string | undefined)[]]>([
  ["level over both legs", [3, 2], [undefined, undefined]],
  ["a goal ahead over both", [3, 3], ["ai-attack", "ai-defend"]],
  ["a goal behind over both", [3, 1], ["ai-defend", "ai-attack"]],
])("the built-in manager counts the first leg: %s", (_, score, changes) => {
  const m = evenMatch({ knockout: { first: [1, 2] } });
  m.half = 2;
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  m.t = 2700 + 38 * 60;
  [m.score[0], m.score[1]] = score;
  aiManage(m);
  expect([0, 1].map((team) => m.events.find((e) => e.type === "tactic" && e.team === team)?.detail)).toEqual(
    changes,
  );
});

test("after the final whistle nothing is changed any more, and nothing logged", () => {
  const m = evenMatch().run();
  const { mentality } = m.teams[0].tactics;
  const logged = m.events.length;
  m.setTactics(0, { mentality: 0.9 });
  // Both ids are read from the pitch and the bench as they now stand, so an unknown player cannot
  // explain the refusal.
  expect(m.requestSub(0, m.active[0][3]!.def.id, m.bench[0][1]!.id)).toBe(false);
  expect(m.teams[0].tactics.mentality).toBe(mentality);
  expect(m.events).toHaveLength(logged);
});
