/*
 * Checks that a match left midway can be rebuilt from what was stored, and that a stored match
 * which no longer fits is refused. playAnHour plays an engine to 3600 with orders of several kinds
 * and keeps its progress through the match context. The tests then read it back with findLeftMatch
 * and repeat its orders on a fresh engine.
 */
import { afterEach, expect, test, vi } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import { repeatOrders } from "../../engine/repeat_orders.ts";
import type { CareerMatchContext } from "../../match_screen/handlers.ts";
import { findLeftMatch } from "./left_match.ts";
import { watchedMatch } from "./watched_match.ts";

/**
 * Stands in for the browser's storage and is shared by all tests here, hence the clearing after
 * each one.
 */
const device = new Map<string, string>();
vi.stubGlobal("localStorage", {
  getItem: (key: string) => device.get(key) ?? null,
  setItem: (key: string, text: string) => void device.set(key, text),
  removeItem: (key: string) => device.delete(key),
});
afterEach(() => device.clear());

const engineOf = ({ home, away, seed }: CareerMatchContext) => new MatchEngine(home, away, seed);

/** Watched for an hour, with decisions at every kind of moment. */
function playAnHour(career = madeCareer()) {
  const context = watchedMatch(career, () => undefined);
  const { me } = context;
  const engine = engineOf(context);
  const [first, second] = engine.players.filter(({ team, keeper }) => team === me && !keeper);
  // Values run from 0.6 to 0.8 by the remainder of the id; the second call moves them to 0.7 to
  // 0.9.
  engine.setFam(me, (id) => 0.6 + (id % 7) / 30);
  engine.setFam(me, (id) => 0.7 + (id % 7) / 30);
  engine.setTactics(me, { formation: "3-5-2", dshape: "5-3-2", mentality: 0.65 });
  engine.teamTalk(me, 0.31, 0.2, { [first!.def.id]: -0.17 });
  const playTo = (t: number) => {
    while (engine.t < t) engine.step();
  };
  playTo(1234.5);
  engine.setTactics(me, { dshape: undefined, pressing: 0.85 }, "pressing:+");
  engine.letAssistantSubstitute(me, false);
  playTo(2000);
  engine.requestSub(me, second!.def.id, engine.bench[me].find(({ role }) => role !== "GK")!.id);
  playTo(3600);
  const scenesDone = { walkout: true, halfTime: true, extraTime: false };
  context.keep!({ orders: engine.orders, t: 3580, scenesDone, talk: null });
  return { career, engine };
}

test("a match that was left with the page is the same match again, whatever the career has changed since", () => {
  const { career, engine } = playAnHour();
  // Tactics and the order of the squad change after the match was kept; neither may reach the
  // repeated match.
  career.tactics = { ...career.tactics, formation: "4-4-2", tempo: 0.9 };
  career.world.clubs[career.club]!.players.reverse();
  const left = findLeftMatch(career)!;
  const again = engineOf(watchedMatch(career, () => undefined, left));
  repeatOrders(again, left.progress.orders);
  // Both engines play on to the end, so a difference in any order or random draw would show in the
  // events.
  expect(again.run().events).toEqual(engine.run().events);
  expect(
    again.events.some(({ type, team }) => type === "sub" && team === left.progress.orders[0]!.team),
  ).toBe(true);
  expect(again.ball).toEqual(engine.ball);
});

test("whether the assistant replaces tired players is kept with the career", () => {
  const career = madeCareer();
  // Builds the context anew on each call, so the answer has to come from the career and not from
  // an earlier context.
  const next = () => watchedMatch(career, () => undefined).assistant!;
  expect(next().substitutes).toBe(true);
  next().allow(false);
  expect(next().substitutes).toBe(false);
  next().allow(true);
  expect(next().substitutes).toBe(true);
});

test("only the match that is still next goes on", () => {
  const { career } = playAnHour();
  const stored = device.get("marvane.match")!;
  expect(findLeftMatch({ ...career, round: 2 })).toBeNull();
  expect(findLeftMatch(madeCareer("besiktas", 8))).toBeNull();
  // Each pair damages the first occurrence only: a team of 0 becomes 70, which is no side, and
  // without its first brace the text is no longer JSON.
  for (const [sound, damaged] of [
    ['"rules":"', '"rules":"0'],
    ['"formation":"', '"formation":"9'],
    ['"team":', '"team":7'],
    ["{", ""],
  ]) {
    device.set("marvane.match", stored.replace(sound!, damaged!));
    expect(findLeftMatch(career), damaged).toBeNull();
  }
  // Written back because a refused match is also forgotten; the same text undamaged must be
  // accepted.
  device.set("marvane.match", stored);
  expect(findLeftMatch(career)).not.toBeNull();
});
