/*
 * Checks how substitutions are asked for, limited and carried out, and what the built-in manager
 * does when his side is behind. The tests start from evenMatch and mostly set the clock, the half
 * and the score directly instead of playing up to them. A change has two stages: requestSub
 * accepts or refuses it, and a stop in play then applies what is waiting.
 */
import { expect, test } from "vitest";
import type { Attributes } from "../model/attributes.ts";
import { isAttackingRole, type PositionCode } from "../model/positions.ts";
import { aiManage } from "./manager.ts";
import { evenAttributes, evenMatch } from "./match_fixture.ts";
import { applyPendingSubs, findReplacement } from "./substitutions.ts";

/** Asks for a change of the home side and lets play stop at that time. */
function change(m: ReturnType<typeof evenMatch>, t: number, out: number, on: number): boolean {
  m.t = t;
  // Slots count from 100 and the bench from 111, so change(m, 600, 1, 0) sends 111 on for 101. The
  // result tells only whether the request was accepted, not whether the man came on.
  const queued = m.requestSub(0, 100 + out, 111 + on);
  applyPendingSubs(m);
  return queued;
}

test("a side has three windows, the break apart", () => {
  const m = evenMatch();
  change(m, 600, 1, 0);
  change(m, 620, 2, 1);
  change(m, 1200, 3, 2);
  m.half = 2;
  m.half2Start = 2800;
  change(m, 2800, 4, 3);
  expect(m.subsMade[0]).toBe(4);
  // The change at 620 shares the window opened at 600, and the one at 2800, the start of the
  // second half, uses none.
  expect(m.subWindows[0]).toEqual([600, 1200]);
  change(m, 4000, 5, 4);
  // Five changes and three windows are used up by now. Extra time then allows one more change, the
  // sixth, and refuses a seventh.
  expect(change(m, 5000, 6, 5)).toBe(false);

  m.half = 3;
  m.half3Start = 5800;
  expect(change(m, 6000, 6, 5)).toBe(true);
  expect(m.subsMade[0]).toBe(6);
  expect(change(m, 6010, 7, 6)).toBe(false);
});

test("a change asked for as the second half begins is made at once, without a window", () => {
  const m = evenMatch();
  while (m.half === 1) m.step();
  for (let i = 0; i < 6; i++) m.step();
  m.requestSub(0, 105, 112);
  // No call to applyPendingSubs is needed here, unlike in the other tests.
  expect(m.players[5]!.def.id).toBe(112);
  expect(m.subWindows[0]).toEqual([]);
});

test("a fourth window is accepted, but not opened", () => {
  const m = evenMatch();
  for (const [t, man] of [
    [600, 1],
    [1200, 2],
    [1800, 3],
    [2400, 4],
  ] as const)
    change(m, t, man, man);
  expect(m.subsMade[0]).toBe(3);
  // The refused change doesn't stay in the queue either, and 115 is still on the bench.
  expect(m.pendingFor(0)).toEqual([]);
  expect(m.bench[0].map(({ id }) => id)).toContain(115);
});

test("the newcomer takes the slot, not the card or the weariness", () => {
  const m = evenMatch();
  const player = m.players[9]!;
  Object.assign(player, { yellow: 1, stamina: 0.6, x: 30, vx: 4 });
  // The refusals cover a newcomer who isn't on the bench, a man of the other side, and then a man
  // already due to go off or come on.
  expect(m.requestSub(0, 109, 999)).toBe(false);
  expect(m.requestSub(0, 200, 117)).toBe(false);
  m.requestSub(0, 109, 117);
  expect(m.requestSub(0, 109, 116)).toBe(false);
  expect(m.requestSub(0, 108, 117)).toBe(false);
  m.t = 1000;
  applyPendingSubs(m);
  // The slot's object lives on with its place and speed; only the man in it and what belongs to
  // him are replaced.
  expect(player).toMatchObject({ yellow: 0, stamina: 1, x: 30, vx: 4, def: { id: 117 } });
  expect(m.appeared.filter(({ idx }) => idx === 9)).toMatchObject([{ on: 0, off: 1000 }, { on: 1000 }]);
  expect(m.who(109)?.id).toBe(109);
});

test("the built-in manager attacks when behind, then goes all in, and brings on fresh legs", () => {
  const m = evenMatch();
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  m.half = 2;
  m.half2Start = 2700;
  m.score[1] = 1;
  m.players[7]!.stamina = 0.7;
  // Several calls after each step show that the same change of tactics isn't logged again.
  for (const minute of [59, 61, 70, 76, 77]) {
    m.t = minute * 60;
    aiManage(m);
  }
  const labels = m.events.filter(({ type }) => type === "tactic").map(({ team, detail }) => [team, detail]);
  expect(labels).toEqual([
    [0, "ai-attack"],
    [0, "ai-allin"],
  ]);
  expect(m.teams[0].tactics).toMatchObject({ mentality: 0.95, tempo: 0.65 });
  // a midfielder for a midfielder
  expect(m.pendingSubs).toEqual([{ team: 0, outId: 107, inId: 115 }]);
});

test("switched off, he leaves the side alone", () => {
  const m = evenMatch();
  m.t = 4200;
  m.score[1] = 1;
  m.players[7]!.stamina = 0.6;
  // He is behind, late on and with a tired man, so only these two switches hold him back.
  m.ai.tactics[0] = false;
  m.ai.subs[0] = false;
  aiManage(m);
  expect(m.events).toEqual([]);
  expect(m.pendingSubs).toEqual([]);
});

test("with nobody of a forward's kind on the bench, the best man for his very position comes on", () => {
  const m = evenMatch();
  const winger = m.active[0].find(({ slot }) => isAttackingRole(slot.role))!;
  const on = (id: number, role: PositionCode, attrs: Partial<Attributes> = {}) => ({
    ...winger.def,
    id,
    role,
    attrs: { ...evenAttributes, ...attrs },
  });
  const swift = { pace: 15, dribbling: 15, finishing: 14, offBall: 14 };
  m.bench[0] = [on(111, "GK", swift), on(112, "DC"), on(113, "MC", swift), on(114, "DL", { marking: 19 })];
  // The keeper has the same fine attributes as 113 but isn't considered. Once a plain striker
  // joins the bench he is preferred, so the kind of role goes before ability.
  expect(findReplacement(m, winger)?.id).toBe(113);
  m.bench[0].push(on(115, "ST"));
  expect(findReplacement(m, winger)?.id).toBe(115);
});
