/*
 * Checks that settings hold for the page even when the device's storage refuses or loses them. A
 * map stands in for localStorage, and a switch makes its changes fail.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readSetting, removeSetting, writeSetting } from "./settings.ts";

const stored = new Map<string, string>();
let refuses = false;

beforeEach(() => {
  refuses = false;
  stored.clear();
  // Writing and removing both throw while the switch is on; reading goes on working, as with a
  // full storage.
  const take = (change: () => void) => {
    if (refuses) throw new Error("full");
    change();
  };
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => take(() => stored.set(key, text)),
    removeItem: (key: string) => take(() => stored.delete(key)),
  });
});
afterEach(() => vi.unstubAllGlobals());

test("a value that the device refused holds for the life of the page", () => {
  expect(writeSetting("sound", "on")).toBe(true);
  refuses = true;
  expect(writeSetting("sound", "off")).toBe(false);
  expect(readSetting("sound")).toBe("off");
  // The device still holds "on" and refuses the removal, so the page itself has to remember that
  // the setting is gone.
  removeSetting("sound");
  expect(readSetting("sound")).toBeNull();
  refuses = false;
  expect(writeSetting("sound", "low")).toBe(true);
  // Once a write has succeeded, the device's value counts again, and a change from elsewhere
  // shows.
  stored.set("sound", "changed in another window");
  expect(readSetting("sound")).toBe("changed in another window");
});

test("a value lost by the device is still known to the page", () => {
  writeSetting("zoom", "1.1");
  // Empties the storage behind the module's back, so only the page's own memory can answer.
  stored.clear();
  expect(readSetting("zoom")).toBe("1.1");
  removeSetting("zoom");
  expect(readSetting("zoom")).toBeNull();
});
