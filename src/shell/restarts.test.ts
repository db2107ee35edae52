/*
 * Replays several app starts against a storage kept in a map and checks which ones count as
 * restarts.
 */
import { expect, test, vi } from "vitest";

test("counts the runs that ended while the player looked on", async () => {
  const device = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, text: string) => device.set(key, text),
  });
  const start = async () => {
    vi.resetModules();
    const { countAppRestarts } = await import("./restarts.ts");
    countAppRestarts();
    return (await import("./restarts.ts")).restartCount;
  };
  expect(await start()).toBe(0);
  expect(await start()).toBe(1);
  device.set("marvane.open", "0");
  expect(await start()).toBe(1);
  // Text that isn't a number counts as 0; the open flag left by the previous start then adds 1.
  device.set("marvane.restarts", "many");
  expect(await start()).toBe(1);
});
