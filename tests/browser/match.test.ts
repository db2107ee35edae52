/*
 * Watches matches in the browser from the tactics to the analysis, and tries the page with hasty
 * presses, a stall, new sizes and a career that listens in. `__finish` lets the engine play to the
 * end at once, so the times of events can be read from `__match`; `playFrom` then sets the
 * playhead shortly before the wanted one and lets the page show it. Progress is followed through
 * `__state`, whose scene is "pre" during the walkout and null once the pitch is free.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { desktop, openGame, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";

useBrowser();

/** What the page offers to tests. */
declare const __match: {
  events: { t: number; type: string; team: number }[];
  score: number[];
  t: number;
  teams: unknown[];
};
declare const __lines: { text: string }[];
declare const __seek: (t: number) => void;
declare const __finish: () => void;
declare const __start: () => void;
declare const __slow: (factor: number) => void;
declare const __spx: (x: number, y: number) => { x: number; y: number };
declare const __watch: (context: unknown) => void;
declare const __state: () => {
  playT: number;
  scene: string | null;
  speed: number;
  zoom: number;
  bridge: { kind: string } | null;
};

const state = (page: Page) => page.evaluate(() => __state());

/** Match time of the n-th event of a type, once the engine has played to the end. */
const timeOf = (page: Page, type: string, n = 0) =>
  page.evaluate(
    ([type, n]) => __match.events.filter((event) => event.type === type)[n as number]!.t,
    [type, n],
  );

/**
 * To see an event happen, callers pass a time just short of its own. The speed is a string because
 * it goes into the selector of the key.
 */
async function playFrom(page: Page, t: number, speed = "4"): Promise<void> {
  await page.evaluate((time) => __seek(time), t);
  await page.click(`#keys [data-speed="${speed}"]`);
}

const scene = (page: Page, kind: string | null) =>
  page.waitForFunction((wanted) => __state().scene === wanted, kind);

/** From the tactics through the talk and the walkout onto the pitch; the engine has played to the end. */
async function kickOff(seed: number): Promise<Page> {
  const page = await openGame(`?seed=${seed}`);
  await page.click("#tactics .tc-go");
  await page.click(".dr .tk");
  // One talk uses up the choice: no other may be given after it.
  expect(await page.locator(".dr .tk:enabled").count()).toBe(0);
  await page.click(".dr .dr-go");
  await scene(page, "pre");
  await page.waitForTimeout(800);
  // A tap near the corner of the scene ends the walkout early.
  await page.click("#scene", { position: { x: 30, y: 30 } });
  await scene(page, null);
  await page.evaluate(() => __finish());
  return page;
}

test("a match from the first talk to the analysis", async () => {
  let page = await kickOff(1);
  // The goal scene below needs a goal, so seeds are tried from 1 upwards until the score is not
  // 0,0.
  for (let seed = 2; await page.evaluate(() => __match.score.join() === "0,0"); seed++)
    page = await kickOff(seed);

  await playFrom(page, (await timeOf(page, "halftime")) - 1);
  await page.click(".dr .dr-go");
  await page.locator("#half", { hasText: "2ND HALF" }).waitFor();
  await scene(page, null);
  // The second half has to go on from the break, not from some later point of a match that is
  // already played out.
  expect((await state(page)).playT).toBeLessThan((await timeOf(page, "halftime")) + 10);

  const goal = await timeOf(page, "goal");
  await playFrom(page, goal - 1);
  const goalsTold = () => page.locator('#side .event [src*="goal"]').count();
  // Nothing may be told ahead: the whole match is known to the page, but the playhead is still
  // short of the first goal.
  expect(await goalsTold()).toBe(0);
  await page.waitForSelector("#spcap.goal.show");
  expect(await goalsTold()).toBe(1);
  expect(await page.locator("#band.fx").count()).toBe(1);

  await playFrom(page, (await timeOf(page, "fulltime")) - 1);
  await page.waitForSelector(".ft");
  expect(await page.textContent("#half")).toBe("FULL TIME");
  await page.click(".ft-an");
  expect(await page.locator("#vReport [data-tab]").count()).toBe(5);
  await page.click('#views [data-view="commentary"]');
  const last = await page.evaluate(() => __lines.at(-1)!.text);
  // as it is set in type, a score never breaks
  const shown = await page.textContent("#vFeed .said span");
  expect(shown!.replaceAll("\u2060", "")).toBe(last);

  // From a finished match this button leads back to the start, with the playhead at 0 and the
  // tactics open.
  await page.click("#tacticsBtn");
  expect(await state(page)).toMatchObject({ playT: 0, scene: null });
  expect(await page.locator("#tactics.open").count()).toBe(1);
});

/** Of the canvas, in the width that the pitch has on the page. */
const pixelsAcross = (page: Page) =>
  page.evaluate(() => {
    const pitch = document.querySelector<HTMLCanvasElement>("#pitch")!;
    // `offsetWidth` leaves transforms out and the bounding box counts them in, so their ratio
    // undoes any zoom. A canvas 800 pixels wide, laid out at 400 and shown at 800, gives 400.
    return Math.round((pitch.width * pitch.offsetWidth) / pitch.getBoundingClientRect().width);
  });

/** Onto the tifo of a derby, with a second press and the menu before the next frame comes. */
async function walkOutInHaste(page: Page): Promise<void> {
  await page.click("#tactics .tc-go");
  await page.waitForSelector(".dr-go");
  // All three clicks run within a single evaluate, so no frame can be drawn between them.
  await page.evaluate(() => {
    const onward = document.querySelector<HTMLElement>(".dr-go")!;
    onward.click();
    onward.click();
    document.querySelector<HTMLElement>("#newBtn")!.click();
  });
  await page.waitForTimeout(200);
  // The second press has not skipped the walkout, and no match time has passed under the menu.
  expect(await state(page)).toMatchObject({ playT: 0, scene: "pre" });
  await page.click('[data-go="resume"]');
  await page.waitForSelector("#scene.mcard .mc-card");
}

test("a walkout survives hasty fingers, and leaves the pitch as sharp as it was", async () => {
  const page = await openGame("?seed=21&ev=fenerbahce&dep=galatasaray", { deviceScaleFactor: 2 });
  const sharp = await pixelsAcross(page);
  await walkOutInHaste(page);
  // During the walkout the canvas has fewer pixels for the same width; the full number must be
  // back once the match runs.
  expect(await pixelsAcross(page)).toBeLessThan(sharp);
  await page.waitForTimeout(700);
  await page.click("#scene", { position: { x: 30, y: 30 } });
  await scene(page, null);
  await page.waitForFunction(() => __state().playT > 0);
  expect(await pixelsAcross(page)).toBe(sharp);

  // another match takes the place of one whose teams are walking out
  await page.reload();
  await page.waitForSelector("#tactics.open .tc-go");
  await walkOutInHaste(page);
  await page.evaluate(() => {
    // Copied, so that the new match shares no team objects with the one it replaces.
    const [home, away] = structuredClone(__match.teams);
    __watch({ home, away, me: 0, seed: 5, story: {} });
  });
  await page.waitForTimeout(200);
  expect(await pixelsAcross(page)).toBe(sharp);
  // Nothing of the walkout that was cut short may be left in the scene.
  expect(await page.locator("#scene > *").count()).toBe(0);
});

test("a near camera that stands still shows the ground where the players are", async () => {
  let page: Page;
  let seed = 1;
  do {
    page = await openGame(`?seed=${seed++}`);
    // The hook appears only when the script of the page has run, and calling it earlier would
    // throw.
    await page.waitForFunction(() => "__start" in globalThis);
    await page.evaluate(() => {
      __start();
      __finish();
    });
  } while (await page.evaluate(() => __match.score.join() === "0,0"));
  await page.evaluate(
    (goal) => {
      __seek(goal - 0.2);
      // the camera is there at once
      __slow(200);
    },
    await timeOf(page, "goal"),
  );
  await page.waitForFunction(() => __state().zoom > 2);
  await page.waitForTimeout(1000);

  // along the front of the goal area that is in view
  const brightest = await page.evaluate(() => {
    const pitch = document.querySelector<HTMLCanvasElement>("#pitch")!;
    const { left, top, width } = pitch.getBoundingClientRect();
    const ratio = pitch.width / width;
    // Both ends are measured, 5.5 from either goal line on a length of 105, since the goal may
    // fall at either one.
    return [5.5, 99.5].map((x) => {
      const { x: lineX, y: lineY } = __spx(x, 30);
      // From page coordinates to canvas pixels: take off the corner of the canvas, then scale by
      // its pixels per page pixel.
      const [px, py] = [(lineX - left) * ratio, (lineY - top) * ratio];
      const { data } = pitch.getContext("2d")!.getImageData(px - 2, py - 20, 4, 40);
      // Every fourth byte is the red of a pixel. A patch outside the canvas reads as zeros, so the
      // end that is out of view cannot lift the maximum taken below.
      return Math.max(...data.filter((_, i) => i % 4 === 0));
    });
  });
  expect(Math.max(...brightest)).toBeGreaterThan(180);
});

test("every speed, a pause, a stall and a new size", async () => {
  const page = await openGame("?seed=24");
  // Match time that passes while the given real time goes by.
  const way = async (milliseconds: number) => {
    const from = (await state(page)).playT;
    await page.waitForTimeout(milliseconds);
    return (await state(page)).playT - from;
  };
  for (const speed of [1, 4, 16]) {
    await playFrom(page, 1000, String(speed));
    expect(await way(300)).toBeGreaterThan(0);
    // The speed in use may be below the chosen one, but never above it.
    expect((await state(page)).speed).toBeLessThanOrEqual(speed);
  }
  await page.click("#playBtn");
  expect(await way(200)).toBe(0);

  // the page under the tactics does not hear a key that is pressed twice
  await playFrom(page, 1000);
  await page.focus("#tacticsBtn");
  // The first Enter opens the tactics. The second must not reach the button beneath, and the match
  // must be running again after they are closed.
  for (const key of ["Enter", "Enter"]) await page.keyboard.press(key);
  await page.click("#tactics .tc-go");
  expect(await page.locator("#playBtn.on").count()).toBe(1);

  await playFrom(page, 1000, "1");
  // no frames for a while, as behind another page
  const stalled = await page.evaluate(async () => {
    const frame = () => new Promise(requestAnimationFrame);
    await frame();
    const from = __state().playT;
    // An empty loop that blocks the page for 1.5 seconds, so no frame can come.
    for (const end = performance.now() + 1500; performance.now() < end; );
    await frame();
    await frame();
    return __state().playT - from;
  });
  // The time lost is not caught up in one leap: at speed 1, far less than the 1.5 seconds may have
  // been played.
  expect(stalled).toBeLessThan(0.4);

  for (const size of [smallPhone, desktop, phone]) {
    await page.setViewportSize(size);
    await page.waitForTimeout(100);
    const canvas = await page.evaluate(() => {
      const { clientWidth, width } = document.querySelector<HTMLCanvasElement>("#pitch")!;
      return width / clientWidth;
    });
    // One canvas pixel for each page pixel, to within 0.05, after every change of size.
    expect(canvas).toBeCloseTo(1, 1);
    expect(await sizeFaults(page)).toEqual([]);
  }
});

test("a career hears of its match once, whatever the user changes before it", async () => {
  const page = await openGame("?seed=24");
  const heard = () => page.evaluate(() => (globalThis as unknown as { heard: string[] }).heard);
  await page.evaluate(() => {
    const log: string[] = [];
    // Makes a handler that only writes its word into the log.
    const note = (word: string) => () => log.push(word);
    const [home, away] = structuredClone(__match.teams);
    // The least a squad must offer for the tactics to open; its methods change nothing.
    const squad = {
      fam: () => 1,
      refam: () => undefined,
      reserves: [],
      set: () => undefined,
      best: () => undefined,
      auto: false,
      setAuto: () => undefined,
      chosen: {},
      shown: {},
      setRole: () => undefined,
    };
    Object.assign(globalThis, { heard: log });
    __watch({
      home,
      away,
      me: 0,
      seed: 5,
      story: {},
      teams: () => ({ home, away }),
      squad: (_: unknown, done: () => void) => {
        // Keeps the callback the page hands over, so that the test can report a changed squad at a
        // moment of its choosing.
        Object.assign(globalThis, { changeSquad: done });
        return squad;
      },
      talked: note("talked"),
      sync: note("sync"),
      kickoff: note("kickoff"),
      leave: note("leave"),
    });
  });
  await page.click("#tactics .tc-go");
  await page.click(".dr .tk");
  await page.click(".dr .dr-tac");
  // The squad changes after the talk, on a way back to the tactics. The talk must still be marked
  // as given afterwards.
  await page.evaluate(() => (globalThis as unknown as { changeSquad(): void }).changeSquad());
  await page.click("#tactics .tc-go");
  expect(await page.locator(".dr .tk.on").count()).toBe(1);
  await page.click(".dr .dr-go");
  // The whole list is compared, so a second "talked" after the detour, or a "leave", would fail
  // the test.
  expect(await heard()).toEqual(["talked", "sync", "kickoff"]);
});
