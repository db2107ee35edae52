/*
 * Takes one career match through the menu, a change of language and several reloads, and checks
 * that it is taken up again each time with the same events, the same told lines and no second
 * talk. The hooks of the page move the playhead, so that the long stretches between the checks
 * need not be watched. Each step builds on the state the one before it left in the browser, so
 * their order matters.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { openWithStored, useBrowser } from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** What the page offers to tests. */
declare const __career: () => Career | null;
declare const __match: { events: { t: number; type: string }[] };
declare const __lines: { t: number; text: string }[];
declare const __slow: (factor: number) => void;
declare const __seek: (t: number) => void;
declare const __finish: () => void;
declare const __state: () => { playT: number; scene: string | null };

/**
 * Events are compared as JSON text. Without a count, `end` is undefined and slice takes the whole
 * list.
 */
const firstEvents = (page: Page, count?: number) =>
  page.evaluate((end) => __match.events.slice(0, end).map((event) => JSON.stringify(event)), count);

/**
 * Needs a match whose half-time event is already in the list. Lines told at that very time or
 * later are left out.
 */
const firstHalfTold = (page: Page) =>
  page.evaluate(() => {
    const { t } = __match.events.find(({ type }) => type === "halftime")!;
    return __lines.filter((line) => line.t < t).map(({ text }) => text);
  });

/**
 * Resuming is done only when the menu is closed and the cover hidden; clicks before that would
 * land on them.
 */
const backToMatch = async (page: Page) => {
  await page.click('[data-go="resume"]');
  await page.waitForFunction(() => !document.querySelector("#menu.open, #cover:not([hidden])"));
};

test("a career's match goes on where it was, in another language too, until its result is written", async () => {
  const page = await openWithStored({ "marvane.career.v1": playableCareer("Ada") });
  await page.click('[data-go="career"]');
  await page.click(".tour .bare");
  await page.click('.hb-go[data-play="watch"]');
  await page.click('#tactics [data-formation="3-5-2"]');
  await page.click("#tactics .tc-go");
  await page.click(".dr .tk");
  await page.click(".dr .dr-go");
  await page.evaluate(() => __seek(1500));
  await page.click("#tacticsBtn");
  await page.click('#tactics [data-preset="Gegenpress"]');
  await page.click("#tactics .tc-go");
  await page.click("#newBtn");
  const { playT } = await page.evaluate(() => __state());
  const events = await firstEvents(page);
  expect(events.at(-1)).toContain("preset:Gegenpress");

  await page.click('[data-go="settings"]');
  // Choosing a language loads the page anew. The wait is set up together with the click, since a
  // load that came before the wait began would be missed.
  await Promise.all([page.waitForEvent("load"), page.click('[data-lang="de"]')]);
  await backToMatch(page);
  // The match may run on once it is resumed, so the playhead may be later than it was, but not
  // earlier.
  expect((await page.evaluate(() => __state())).playT).toBeGreaterThanOrEqual(playT);
  expect(await firstEvents(page, events.length)).toEqual(events);
  expect(await page.textContent(".band-txt")).not.toBe("Gleich geht's los");

  // the talk at the break is given once
  await page.evaluate(() => {
    __finish();
    // `__finish` comes first: the half-time event has to be in the list before its time can be
    // looked up.
    __seek(__match.events.find(({ type }) => type === "halftime")!.t - 1);
  });
  await page.click('#keys [data-speed="4"]');
  await page.click(".dr .tk");
  const words = await firstHalfTold(page);
  await page.reload();
  await page.click('[data-go="career"]');
  expect(await page.locator('[data-play="text"], [data-play="fast"]').count()).toBe(0);
  await page.click('.hb-go[data-play="watch"]');
  await page.waitForSelector(".dr .dr-go");
  expect(await page.locator(".dr .tk:enabled").count()).toBe(0);
  expect(await firstHalfTold(page)).toEqual(words);

  await page.click(".dr .dr-go");
  await page.evaluate(() => {
    __finish();
    __seek(__match.events.at(-1)!.t - 1);
    // A factor above 1 hastens the page, which brings the full-time panel sooner.
    __slow(8);
  });
  await page.click('#keys [data-speed="4"]');
  await page.waitForSelector(".ft-new");
  await page.reload();
  await backToMatch(page);
  await page.evaluate(() => __slow(8));
  await page.click(".ft-new");
  // Both must hold: the career has moved on to round 2, and the stored match is gone.
  await page.waitForFunction(() => __career()!.round === 2 && !localStorage["marvane.match"]);
  await page.reload();
  // Waits for the menu to be drawn, or the count of 0 below could come from a page that is still
  // empty.
  await page.waitForSelector('[data-go="career"]');
  expect(await page.locator('[data-go="resume"]').count()).toBe(0);
});
