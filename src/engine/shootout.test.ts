import { expect, test } from "vitest";
import { aiManage } from "./manager.ts";
import { emptyPitch, evenMatch } from "./match_fixture.ts";
import type { Pair } from "./match_state.ts";
import { bookShootoutKick, type KickResult, nextKicker, startShootout } from "./shootout.ts";

function shootout(...kicks: KickResult[]) {
  const m = emptyPitch({ knockout: { first: [2, 1] } });
  m.score[1] = 1;
  m.half = 4;
  startShootout(m);
  const first = m.events.at(-1)!.team;
  const takers: Pair<number[]> = [[], []];
  for (const kick of kicks) {
    if (!m.shootout || !m.restart) break;
    const taker = nextKicker(m.shootout, m.restart.team);
    takers[taker.team].push(taker.index);
    bookShootoutKick(m, taker, kick);
  }
  return { m, first, takers };
}

test("it ends as soon as it is decided, and not before", () => {
  const [o, x] = ["goal", "save"] as const;
  const cases: [KickResult[], boolean][] = [
    [[o, x, o, x, o], false],
    [[o, x, o, x, o, x], true],
    [[o, o, o, o, o, o, o, x, x], false],
    [[o, o, o, o, o, x, o, x], true],
    [Array(10).fill(o), false],
    [[...Array(10).fill(o), o], false],
    [[...Array(10).fill(o), o, x], true],
    [[...Array(10).fill(x), x, x, x, o], true],
  ];
  for (const [kicks, decided] of cases) {
    const { m, first } = shootout(...kicks);
    expect(m.finished, kicks.join()).toBe(decided);
    expect(m.pens[0] + m.pens[1]).toBe(kicks.filter((kick) => kick === "goal").length);
    if (decided) expect(m.winner).toBe(m.pens[0] > m.pens[1] ? 0 : 1);
    if (decided && kicks.at(-1) === x) expect(m.winner).toBe(first);
  }
});

test("the built-in manager does nothing more once the last kick has ended the match", () => {
  const { m } = shootout(
    ...Array<KickResult>(3)
      .fill("goal")
      .flatMap((goal): KickResult[] => [goal, "save"]),
  );
  m.t = 7500;
  aiManage(m);
  expect(m.events.at(-1)!.type).toBe("fulltime");
  expect(m.pendingSubs).toEqual([]);
});

test("everybody kicks before anybody kicks again, the keeper last", () => {
  const { takers } = shootout(...Array<KickResult>(24).fill("goal"));
  for (const order of takers) {
    expect(new Set(order.slice(0, 11)).size).toBe(11);
    expect(order[10]! % 11).toBe(0);
    expect(order[11]).toBe(order[0]);
  }
});

test("a kick that dies on its way is a miss, and the match goes on", () => {
  const m = shootout().m;
  while (m.ball.kind !== "shot") m.step();
  Object.assign(m.ball, { vx: 0.1, vy: 0, vz: 0, z: 0, sx: 0, sy: 0 });
  m.step();
  expect(m.events.at(-1)).toMatchObject({ type: "pen", ok: false, detail: "miss" });
  expect(m.restart?.kind).toBe("penalty");
  expect(m.run().winner).not.toBeNull();
});

test("level on aggregate after ninety minutes goes to extra time, on goals alone", () => {
  const ends = (score: Pair<number>, first: Pair<number> | null, knockout = true) => {
    const m = evenMatch({ knockout: knockout ? { first } : null });
    m.step();
    Object.assign(m, { half: 2, half2Start: 0, t: 2700 + m.stoppage[1], restart: null, setup: null });
    Object.assign(m.score, score);
    m.step();
    return [m.events.at(-1)!.type, m.winner];
  };
  expect(ends([1, 1], null)).toEqual(["extratime", null]);
  expect(ends([1, 0], [0, 1])).toEqual(["extratime", null]);
  expect(ends([1, 1], [0, 1])).toEqual(["fulltime", 1]);
  expect(ends([1, 1], null, false)).toEqual(["fulltime", null]);
});
