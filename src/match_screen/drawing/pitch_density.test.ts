/*
 * Feeds invented frame times to watchPace and checks which density nearDensity then gives, on a
 * screen that holds just the fields these two read.
 */
import { afterEach, expect, test } from "vitest";
import { type GfxChoice, setGfxQuality } from "../../stadium/graphics.ts";
import type { MatchScreenPorts } from "../handlers.ts";
import type { MatchScreen } from "../state.ts";
import { nearDensity, watchPace } from "./pitch_density.ts";

// The chosen quality outlives a test, so it goes back to auto.
afterEach(() => setGfxQuality("auto"));

const smooth = 1 / 60;

/** The density of a near picture after frames that took so long, in seconds. */
function densityAfter(frames: readonly number[], quality: GfxChoice = "auto"): number {
  setGfxQuality(quality);
  const screen = {
    frameClock: { pace: smooth, late: 0 },
    tacticsOpen: false,
    ports: { isMenuOpen: () => false } as MatchScreenPorts,
    match: { matchStarted: true, strainsDevice: false },
  } as MatchScreen;
  for (const passed of frames) watchPace(screen, passed);
  expect(nearDensity(screen, false)).toBe(1);
  return nearDensity(screen, true);
}

test("a device that keeps falling behind draws near pictures with fewer pixels, unless a quality was chosen", () => {
  const steady = Array<number>(120).fill(smooth);
  const everyThirdLate = steady.map((passed, i) => (i % 3 === 0 ? 2 * passed : passed));
  expect(densityAfter(everyThirdLate)).toBeLessThan(1);
  // The strain stays marked on the match: four seconds of steady frames do not lift it.
  expect(densityAfter([...everyThirdLate, ...steady, ...steady])).toBeLessThan(1);
  // With 1/60 s due, four long frames push the pace just past 1.15 times that, and the lateness
  // ends near 0.12 s, short of the 0.5 s it takes.
  expect(densityAfter([...steady, 0.05, 0.05, 0.05, 0.05, ...steady])).toBe(1);
  expect(densityAfter(everyThirdLate, "high")).toBe(1);
});
