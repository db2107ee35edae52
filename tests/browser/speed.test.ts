/*
 * Measures in Chromium what matches cost: the memory and canvas pixels left after several of them,
 * and the processor time for a frame. A function given to the page at its opening counts frames
 * and off-page surfaces; the tests combine these counts with figures from the browser's developer
 * tools. Both tests compare two readings, so what the page had used before the first one drops out
 * or serves as the measure.
 */
import type { CDPSession, Page } from "playwright-core";
import { expect } from "vitest";
import { openGame, testInChromium, useBrowser } from "./game.ts";

useBrowser();

/** What the page offers to tests. */
declare const __match: { events: { t: number; type: string }[] };
declare const __seek: (t: number) => void;
declare const __finish: () => void;
declare const __state: () => { scene: string | null };

/** Frames drawn, and surfaces off the page. */
declare const frameCount: { value: number };
declare const surfaces: WeakRef<OffscreenCanvas>[];

function countFramesAndSurfaces(): void {
  const frames = { value: 0 };
  // Weak references, so that the counting itself keeps no surface alive.
  const made: WeakRef<OffscreenCanvas>[] = [];
  const frame = () => {
    frames.value++;
    requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
  class CountedCanvas extends OffscreenCanvas {
    constructor(width: number, height: number) {
      super(width, height);
      made.push(new WeakRef(this));
    }
  }
  // Only surfaces made through the replaced constructor are counted, so this has to run before the
  // game makes its own.
  Object.assign(globalThis, { frameCount: frames, surfaces: made, OffscreenCanvas: CountedCanvas });
}

/** Not through the page's handles: they would keep the whole match alive. */
async function press(page: Page, selector: string): Promise<void> {
  await page.waitForFunction((wanted) => document.querySelector(wanted) !== null, selector);
  await page.evaluate((wanted) => document.querySelector<HTMLElement>(wanted)!.click(), selector);
}

async function playMatch(page: Page): Promise<void> {
  await press(page, "#tactics .tc-go");
  await press(page, ".dr .tk");
  await press(page, ".dr .dr-go");
  await page.waitForTimeout(800);
  await press(page, "#scene");
  await page.waitForFunction(() => __state().scene === null);
  await page.evaluate(() => {
    __finish();
    // Jumps to half a second before the last "fulltime" event: with that event at 5400 the match
    // goes on from 5399.5 and reaches its end by itself.
    __seek(__match.events.filter(({ type }) => type === "fulltime").at(-1)!.t - 0.5);
  });
  await press(page, '#keys [data-speed="16"]');
  // The next call begins by waiting for the tactics again, so matches can be played in a row on
  // one page.
  await press(page, ".ft-new");
}

async function memory(page: Page, tools: CDPSession) {
  await tools.send("HeapProfiler.collectGarbage");
  await page.waitForTimeout(100);
  // The garbage is collected before the pixels are counted, because a surface that is gone but not
  // yet collected would still be found through its weak reference.
  await tools.send("HeapProfiler.collectGarbage");
  const { usedSize, backingStorageSize } = await tools.send("Runtime.getHeapUsage");
  // A canvas of 300 by 150 adds 45,000; a collected surface adds nothing.
  const pixels = await page.evaluate(() =>
    [...document.querySelectorAll("canvas"), ...surfaces.map((surface) => surface.deref())].reduce(
      (sum, canvas) => sum + (canvas ? canvas.width * canvas.height : 0),
      0,
    ),
  );
  return { megabytes: (usedSize + backingStorageSize) / 1e6, pixels };
}

testInChromium("one match after another leaves nothing behind", async () => {
  const page = await openGame("?seed=21&ev=fenerbahce&dep=galatasaray", { before: countFramesAndSurfaces });
  const tools = await page.context().newCDPSession(page);
  // Two matches come before the first reading, so that what is loaded or made once is not mistaken
  // for a leak.
  for (let match = 0; match < 2; match++) await playMatch(page);
  const before = await memory(page, tools);
  for (let match = 0; match < 4; match++) await playMatch(page);
  const after = await memory(page, tools);
  // a match kept by mistake weighs about seven megabytes
  expect(after.megabytes - before.megabytes).toBeLessThan(7);
  expect(after.pixels).toBeLessThan(1.3 * before.pixels);
});

testInChromium("a frame of a hot derby costs little", async () => {
  const page = await openGame("?seed=21&ev=fenerbahce&dep=galatasaray", {
    before: countFramesAndSurfaces,
    deviceScaleFactor: 2,
  });
  const tools = await page.context().newCDPSession(page);
  // the processor's own time: other work on this machine does not count
  await tools.send("Performance.enable", { timeDomain: "threadTicks" });
  const read = async () => {
    const { metrics } = await tools.send("Performance.getMetrics");
    // This figure is a running total in seconds, so only the difference between two readings says
    // anything.
    const seconds = metrics.find(({ name }) => name === "TaskDuration")!.value;
    return { seconds, frames: await page.evaluate(() => frameCount.value) };
  };
  await page.evaluate(() => __seek(600));
  await press(page, '#keys [data-speed="4"]');
  // The jump and the change of speed are left out of the measured time.
  await page.waitForTimeout(500);
  const from = await read();
  await page.waitForTimeout(3000);
  const to = await read();
  // For example, 0.9 seconds of work over 180 frames makes 5 milliseconds a frame.
  const milliseconds = (1000 * (to.seconds - from.seconds)) / (to.frames - from.frames);
  // about five where this was written
  expect(milliseconds).toBeLessThan(20);
});
