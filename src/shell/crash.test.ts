/*
 * Checks which errors are recorded, how many are kept and how a report reads. A map stands in for
 * localStorage and fake timers for the clock, so time passes only when a test moves it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { crashReportText, readCrashRecords, reportCrash } from "./crash.ts";

const device = new Map<string, string>();

beforeEach(() => {
  vi.useFakeTimers();
  device.set("marvane.crash", "[]");
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, text: string) => device.set(key, text),
    removeItem: (key: string) => device.delete(key),
  });
});
afterEach(() => vi.useRealTimers());

const messages = () => readCrashRecords().map(({ msg }) => msg);

test("keeps the five newest errors, whatever was thrown", () => {
  // Six causes for five places: the oldest, one, drops out. An object gives its message, other
  // values their text.
  for (const cause of [new Error("one"), "two", { message: "three" }, undefined, 5, new Error("six")]) {
    reportCrash(cause, "1.2.8");
  }
  expect(messages()).toEqual(["six", "5", "undefined", "three", "two"]);
  // Valid JSON that is not a list must read as no records.
  device.set("marvane.crash", "{}");
  expect(messages()).toEqual([]);
});

test("passes over what is not ours, and the same error on every frame", () => {
  reportCrash("", "1.2.8");
  reportCrash("Script error.", "1.2.8");
  reportCrash("resizeObserver loop completed", "1.2.8");
  reportCrash("theirs", "1.2.8", "chrome-extension://abc/x.js");
  // 200 frames of 16 ms last 3200 ms. The first error counts at 0, the next at 3008, when the
  // window of 3000 has passed, hence two records.
  for (let frame = 0; frame < 200; frame++) {
    reportCrash(new Error("in a frame"), "1.2.8");
    vi.advanceTimersByTime(16);
  }
  expect(messages()).toEqual(["in a frame", "in a frame"]);
});

test("the report leaves out what is empty", () => {
  const record = { at: "2026-11-13 09:05:30", v: "1.2.8", msg: "broken", stack: "", where: "tr · /" };
  expect(crashReportText(record)).toBe("Marvane 11 1.2.8 · 2026-11-13 09:05:30\ntr · /\nbroken");
});
