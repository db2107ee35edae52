/*
 * Checks the crowd by its state and by the calls it makes on a recording canvas. Seeds, clock and
 * frame step are all given, so the results repeat. Two atmospheres serve the cases: a derby, and a
 * copy of it with little heat and neither flares nor tifo.
 */
import { afterEach, expect, test, vi } from "vitest";
import { computeMatchAtmosphere, type MatchAtmosphere } from "../engine/occasion.ts";
import { StandsCrowd } from "./crowd.ts";
import { setStadiumLook } from "./look.ts";
import { fitPitchToCanvas } from "./pitch_fit.ts";
import { recordingContext } from "./testing/recording_context.ts";

afterEach(() => {
  vi.unstubAllGlobals();
  setStadiumLook(null);
});

const width = 1072;
const height = 632;
const fit = fitPitchToCanvas(width, height, 12);
const home = ["#7b1e3c", "#6cb4e4"];
const away = ["#ffd200", "#c8102e"];
const derby = computeMatchAtmosphere({
  story: { derby: true },
  homeLevel: 14,
  awayLevel: 14,
  neutral: false,
  seed: 5,
});
const calm: MatchAtmosphere = { ...derby, flares: 0, heat: 0.2, tifo: false };

function crowdOf(atmosphere: MatchAtmosphere, seed = 7): StandsCrowd {
  const crowd = new StandsCrowd();
  crowd.reset(atmosphere, home, away, seed, "karadeniz");
  return crowd;
}

/**
 * Plays frames 16 ms apart on a fresh recorder; the clock runs in milliseconds, the step is in
 * seconds.
 */
function watch(crowd: StandsCrowd, from: number, frames: number) {
  const { context, calls } = recordingContext(width, height);
  for (let i = 0; i < frames; i++) crowd.draw(context, fit, width, height, from + i * 16, 0.016);
  return calls;
}

test("flares burn only where there are any, and a hushed side puts them out", () => {
  const quiet = crowdOf(calm);
  quiet.goal(0, 1000);
  quiet.light(1, 9000);
  expect(quiet.burn).toEqual([0, 0]);
  const hot = crowdOf(derby);
  hot.light(1, 9000);
  hot.goal(0, 1000);
  // The goal counts its burning time from the moment it fell, while the other side keeps the end
  // it was given.
  expect(hot.burn).toEqual([1000 + 5000 + 4000 * derby.flares, 9000]);
  hot.hush(0, 2000);
  expect(hot.burn).toEqual([0, 9000]);
});

test("an away goal moves the away end alone, and its cameras flash there", () => {
  const crowd = crowdOf(calm);
  crowd.goal(1, 1000);
  // The wave is painted in the scorer's first colour, which picks its rectangles out of the
  // recorded calls.
  const waves = watch(crowd, 1000, 240).filter(({ name, fill }) => name === "fillRect" && fill === away[0]);
  expect(waves.length).toBeGreaterThan(9);
  for (const { args } of waves) expect(args[0]).toBeGreaterThan(fit.px(105));
  const there = crowd.flashes.filter(({ x, y }) => x > fit.px(105) && y < 0.6 * height);
  expect(there.length).toBeGreaterThan(0.6 * crowd.flashes.length);
  // Five seconds after the goal the 4.5 seconds of celebration are over, and a single frame clears
  // it.
  watch(crowd, 6000, 1);
  expect(crowd.pulse).toBeNull();
});

test("the same seed and the same frames give the same crowd", () => {
  const seen = [7, 7, 8].map((seed) => {
    const crowd = crowdOf(derby, seed);
    // Flares that outlast the 300 frames keep smoke coming, so puffs are compared as well as
    // flashes.
    crowd.light(0, 1e9);
    watch(crowd, 0, 300);
    return JSON.stringify([crowd.flashes, crowd.smoke.puffs]);
  });
  expect(seen[1]).toBe(seen[0]);
  expect(seen[2]).not.toBe(seen[0]);
  expect(seen[0]!.length).toBeGreaterThan(200);
});

test("a crest that arrives after the next match has begun is not shown there", async () => {
  const images: { onload: () => void }[] = [];
  vi.stubGlobal(
    "Image",
    class {
      onload = () => undefined;
      constructor() {
        images.push(this);
      }
    },
  );
  const crowd = new StandsCrowd();
  crowd.reset(derby, home, away, 1, "a", "data:first");
  crowd.reset(derby, away, home, 2, "b", "data:second");
  images[0]!.onload();
  // The crowd takes the image in a promise callback, which runs only after the test yields.
  await Promise.resolve();
  expect(crowd.crest).toBeNull();
  images[1]!.onload();
  await Promise.resolve();
  expect(crowd.crest).toBe(images[1]);
});

test("confetti fills the sky and falls out of it", () => {
  const crowd = crowdOf(derby);
  crowd.confetti(0, 2400, 1080);
  expect(crowd.papers).toHaveLength(428);
  const { context } = recordingContext();
  // Twenty seconds in all. At a pixel ratio of 1 the highest paper has 972 + 1080 + 20 = 2072
  // pixels to fall, and covers about 2290.
  for (let i = 0; i < 200; i++) crowd.drawConfetti(context, 1080, 0.1);
  expect(crowd.papers).toHaveLength(0);
});
