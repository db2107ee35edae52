/*
 * Checks which quality a device is given and that a choice by hand overrides it. The last test
 * reads and changes the module's remembered choice, so it counts on nothing having been chosen
 * before it.
 */
import { expect, test } from "vitest";
import type { DeviceFacts } from "../platform/device.ts";
import {
  effectiveGfxQuality,
  frameRateCap,
  qualityForDevice,
  setGfxQuality,
  storedGfxQuality,
} from "./graphics.ts";

/**
 * Memory and processors are left out on purpose: the fallback of 4 processors then puts the silent
 * browser at "low".
 */
const phone: DeviceFacts = { agent: "", platform: "", touchPoints: 5 };

test.each([
  ["no device to ask", null, "high"],
  ["8 GB, 8 processors", { ...phone, memory: 8, processors: 8 }, "high"],
  ["8 GB, 4 processors", { ...phone, memory: 8, processors: 4 }, "low"],
  ["6 GB, 8 processors", { ...phone, memory: 6, processors: 8 }, "mid"],
  ["a browser that tells nothing", phone, "low"],
  ["an iPhone", { ...phone, agent: "Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)" }, "mid"],
  ["an iPad posing as a Mac", { ...phone, platform: "MacIntel", processors: 8, memory: 8 }, "mid"],
  ["a Mac", { ...phone, platform: "MacIntel", touchPoints: 0, processors: 8, memory: 8 }, "high"],
])("%s gives the right quality", (_, facts, quality) => {
  expect(qualityForDevice(facts)).toBe(quality);
});

test("a choice takes effect at once, and back to automatic", () => {
  expect(storedGfxQuality()).toBe("auto");
  setGfxQuality("low");
  expect([effectiveGfxQuality(), frameRateCap()]).toEqual(["low", 30]);
  // Going back to automatic must drop the forced "low" and ask the device again.
  setGfxQuality("auto");
  expect(effectiveGfxQuality()).toBe("high");
});
