/*
 * Tests how the running career is changed and saved: a failing step must not reach the storage,
 * and a fast run is written only now and then. Storage is a plain map and time is faked, so each
 * test decides when waiting timers run. Every test starts with newly loaded modules and a new
 * career in round 1.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";

const device = new Map<string, string>();
/**
 * Reads what was really written; null when there is nothing.
 */
const stored = () => JSON.parse(device.get("marvane.career.v1") ?? "null");

let live: typeof import("./live_career.ts");

beforeEach(async () => {
  vi.useFakeTimers();
  device.clear();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, text: string) => void device.set(key, text),
    removeItem: (key: string) => device.delete(key),
  });
  // Discards what the modules keep between tests. Both imports have to follow it, so that the
  // storage prepared here is the one the career uses.
  vi.resetModules();
  const { initStorage } = await import("../storage/persistence.ts");
  await initStorage(["marvane.career.v1"]);
  live = await import("./live_career.ts");
  live.beginCareer(madeCareer());
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("a great step that fails leaves the state before it, and nothing is played on or saved", () => {
  const career = live.getCareer()!;
  career.manager = "Ada";
  live.saveCareer();
  // The step changes the round before it throws, so a half-done state exists that must not be
  // saved.
  const done = live.conduct((half) => {
    half.round = 9;
    throw new Error("broken week");
  });
  expect(done).toBe(false);
  expect(live.getCareer()).toBeNull();
  expect(live.conduct(() => expect.fail("nothing is left to play"))).toBe(false);
  // The error is not swallowed: it comes out of a timer later, after conduct has already returned
  // false.
  expect(() => vi.runAllTimers()).toThrow("broken week");
  live.saveCareer();
  vi.runAllTimers();
  expect(stored()).toMatchObject({ manager: "Ada", round: 1 });
});

test("a fast run is saved now and then, and whole before the next single step", async () => {
  const play = () => live.conduct((career) => void career.round++, { often: true });
  await vi.runAllTimersAsync();
  for (let week = 0; week < 4; week++) play();
  await vi.runAllTimersAsync();
  // Four quick steps have brought the round to 5, but the stored one is still 1; after eight,
  // round 9 is written.
  expect(stored().round).toBe(1);
  for (let week = 0; week < 4; week++) play();
  await vi.runAllTimersAsync();
  expect(stored().round).toBe(9);

  play();
  // Looks from inside a single step: the quick step to round 10 has to be stored before this one
  // begins.
  live.conduct(() => expect(stored().round).toBe(10));
});
