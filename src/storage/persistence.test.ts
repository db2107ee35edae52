/*
 * Runs the persistence module against a `localStorage` made of a Map, with fake timers, so that
 * each test decides when a queued save falls due. Every start loads the module anew, while the Map
 * stays as it is until the next test; so a test can fill the device and start again. The tests
 * queue or write texts, then compare what the device holds with what the module reads back.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

// Here without a database: every text goes among the settings. tests/browser has the rest.

const device = new Map<string, string>();
let full = false;
let memory: typeof import("./persistence.ts");

const start = async (news?: Partial<import("./persistence.ts").StorageNews>) => {
  // Queue, seals and known texts are module variables: without a new copy, a seal left by one test
  // would block the saves of the next.
  vi.resetModules();
  memory = await import("./persistence.ts");
  await memory.initStorage(["career"], news);
};

const card = () => ({ manager: "Ada", club: "x", clubName: "X", season: 2026, round: 1 });
const later = (key: string, produce: () => string) => memory.writeStoredLater(key, produce, card);

beforeEach(async () => {
  // Before the start, which sets a timer of its own.
  vi.useFakeTimers();
  device.clear();
  full = false;
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, text: string) => {
      if (full) throw new Error("full");
      device.set(key, text);
    },
    removeItem: (key: string) => device.delete(key),
  });
  await start();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("the changes of one burst are written once, as they stand at its end", () => {
  let week = 0;
  const produce = vi.fn(() => `week ${week}`);
  for (week = 1; week < 10; week++) {
    later("career", produce);
    vi.advanceTimersByTime(20);
  }
  expect(produce).not.toHaveBeenCalled();
  // The first change started the 250 ms clock and nine steps of 20 ms have used 180, so 70 are
  // left. The loop leaves `week` at 10, which the producer reads only now.
  vi.advanceTimersByTime(70);
  expect(produce).toHaveBeenCalledOnce();
  expect(device.get("career")).toBe("week 10");
});

test("a read, a write at once and a removal all settle what is queued", async () => {
  const older = vi.fn(() => "older");
  later("career", () => "queued");
  expect(memory.readStored("career")).toBe("queued");
  expect(device.get("career")).toBe("queued");

  later("career", () => "queued");
  await memory.writeStoredNow("career", "newer");
  memory.flushPendingWrites();
  expect(device.get("career")).toBe("newer");

  const removal = memory.changeStored([{ remove: "career" }]);
  // Queued while the removal is still under way; once that is done, it drops the key's queued save
  // without calling its producer.
  later("career", older);
  expect(await removal).toBe(true);
  memory.flushPendingWrites();
  expect([device.has("career"), memory.readStored("career")]).toEqual([false, null]);
  expect(older).not.toHaveBeenCalled();
});

test("after a crash nothing that was half done is written, not even what is queued later", () => {
  later("career", () => "half done");
  memory.dropPendingWrites();
  // Dropping clears only what is queued already; the seal stops what comes after.
  memory.sealStorage();
  later("career", () => "from a timer");
  vi.advanceTimersByTime(1000);
  memory.flushPendingWrites();
  expect(device.has("career")).toBe(false);
});

test("a failing producer costs no other key its write, and is heard of", () => {
  later("career", () => {
    throw new Error("no career");
  });
  later("other", () => "safe");
  memory.flushPendingWrites();
  expect(device.get("other")).toBe("safe");
  // The error is thrown again from a timer of zero delay, so it surfaces here and not in the
  // flush.
  expect(() => vi.runAllTimers()).toThrow("no career");
});

test("a read that fails once is no empty place", async () => {
  device.set("career", "week 1");
  const { getItem } = localStorage;
  let reads = 0;
  localStorage.getItem = (key) => {
    // Odd calls fail, so a read repeated at once succeeds.
    if (++reads % 2 === 1) throw new Error(`busy with ${key}`);
    return getItem(key);
  };
  await start();
  expect(memory.readStored("career")).toBe("week 1");
});

test("a database that never answers neither holds up the game nor loses what is in it", async () => {
  device.set("marvane.database", "1");
  vi.stubGlobal("indexedDB", { open: () => ({}) });
  const started = start();
  // Awaiting the start first would hang: its time limit runs on the fake clock.
  await vi.advanceTimersByTimeAsync(4000);
  await started;
  expect(memory.isStorageUnreadable()).toBe(true);
  expect(await memory.writeStoredNow("career", "another career")).toBe(false);
});

test("a refused save is told, and made good once there is room", async () => {
  const told = vi.fn();
  await start({ unsaved: told });
  await memory.writeStoredNow("career", "week 1");
  full = true;
  later("career", () => "week 2");
  await vi.advanceTimersByTimeAsync(300);
  expect(told).toHaveBeenCalledOnce();
  // The refused week 2 still waits for room, so the key may not be overwritten.
  expect(await memory.writeStoredNow("career", "another career")).toBe(false);
  expect(memory.readStored("career")).toBe("week 2");

  later("career", () => "week 3");
  await vi.advanceTimersByTimeAsync(300);
  full = false;
  // Nothing is queued any more; the flush sends the refused week 3 again.
  memory.flushPendingWrites();
  expect(device.get("career")).toBe("week 3");
});
