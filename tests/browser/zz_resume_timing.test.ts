/*
 * Follows one career match from the team talk to the written result, and leaves it or reloads the
 * page at several points to see that it resumes where it stood. The steps form one chain: each
 * builds on what the earlier ones left in the page and in localStorage, so none can be moved
 * alone. Between them, console lines print a step label and the clock, so that the gaps show where
 * the time goes.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { openWithStored, useBrowser } from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** What the page offers to tests. */
declare const __career: () => Career | null;
/**
 * Typed only as far as this test reads it.
 */
declare const __match: { events: { t: number; type: string }[] };
declare const __seek: (t: number) => void;
declare const __finish: () => void;
declare const __state: () => { playT: number; scene: string | null };

/**
 * The events become strings in the page, so they can be compared after a reload. Without a count,
 * slice takes them all.
 */
const firstEvents = (page: Page, count?: number) =>
  page.evaluate((end) => __match.events.slice(0, end).map((event) => JSON.stringify(event)), count);

const backToMatch = async (page: Page) => {
  // The last number is the clock in milliseconds, cut to its last six digits: only the difference
  // between two lines means anything, and it starts again at 0 every 1000 seconds.
  console.log("T", 20, Date.now() % 1000000);
  await page.click('[data-go="resume"]');
  console.log("T", 21, Date.now() % 1000000);
  // One selector covers both, so the wait ends only when no menu is open and no cover is showing.
  await page.waitForFunction(() => !document.querySelector("#menu.open, #cover:not([hidden])"));
};

test("a career's match goes on where it was, in another language too, until its result is written", async () => {
  const page = await openWithStored({ "marvane.career.v1": playableCareer("Ada") });
  console.log("T", 26, Date.now() % 1000000);
  await page.click('[data-go="career"]');
  console.log("T", 27, Date.now() % 1000000);
  await page.click(".tour .bare");
  console.log("T", 28, Date.now() % 1000000);
  await page.click('.hb-go[data-play="watch"]');
  console.log("T", 29, Date.now() % 1000000);
  await page.click('#tactics [data-formation="3-5-2"]');
  console.log("T", 30, Date.now() % 1000000);
  await page.click("#tactics .tc-go");
  console.log("T", 31, Date.now() % 1000000);
  await page.click(".dr .tk");
  console.log("T", 32, Date.now() % 1000000);
  await page.click(".dr .dr-go");
  console.log("T", 33, Date.now() % 1000000);
  // In seconds: 25 minutes have been played.
  await page.evaluate(() => __seek(1500));
  console.log("T", 34, Date.now() % 1000000);
  await page.click("#tacticsBtn");
  console.log("T", 35, Date.now() % 1000000);
  await page.click('#tactics [data-preset="Gegenpress"]');
  console.log("T", 36, Date.now() % 1000000);
  await page.click("#tactics .tc-go");
  console.log("T", 37, Date.now() % 1000000);
  await page.click("#newBtn");
  // Noted after the match is left, as the mark that the resumed match must not fall behind.
  const { playT } = await page.evaluate(() => __state());
  const events = await firstEvents(page);
  console.log("T", 40, Date.now() % 1000000);
  // An order given by the player is now part of the record, so the comparison after the reload
  // covers it too.
  expect(events.at(-1)).toContain("preset:Gegenpress");

  console.log("T", 42, Date.now() % 1000000);
  await page.click('[data-go="settings"]');
  console.log("T", 43, Date.now() % 1000000);
  // Choosing a language loads the page again; the wait must be in place before the click.
  await Promise.all([page.waitForEvent("load"), page.click('[data-lang="de"]')]);
  console.log("T", 44, Date.now() % 1000000);
  await backToMatch(page);
  console.log("T", 45, Date.now() % 1000000);
  // Not an exact match, because the clock may already be running again. For the same reason only
  // as many events are compared as there were before.
  expect((await page.evaluate(() => __state())).playT).toBeGreaterThanOrEqual(playT);
  console.log("T", 46, Date.now() % 1000000);
  expect(await firstEvents(page, events.length)).toEqual(events);

  // the talk at the break is given once
  console.log("T", 49, Date.now() % 1000000);
  await page.evaluate(() => {
    // Playing to the end first makes sure that the half-time event exists; the match is then set
    // back to one second before it.
    __finish();
    __seek(__match.events.find(({ type }) => type === "halftime")!.t - 1);
  });
  console.log("T", 53, Date.now() % 1000000);
  // The fastest way over the last second to the break.
  await page.click('#keys [data-speed="4"]');
  console.log("T", 54, Date.now() % 1000000);
  await page.click(".dr .tk");
  console.log("T", 55, Date.now() % 1000000);
  await page.reload();
  console.log("T", 56, Date.now() % 1000000);
  await page.click('[data-go="career"]');
  console.log("T", 57, Date.now() % 1000000);
  expect(await page.locator('[data-play="text"], [data-play="fast"]').count()).toBe(0);
  console.log("T", 58, Date.now() % 1000000);
  await page.click('.hb-go[data-play="watch"]');
  console.log("T", 59, Date.now() % 1000000);
  await page.waitForSelector(".dr .dr-go");
  console.log("T", 60, Date.now() % 1000000);
  // The talk was given before the reload, so none of its buttons may be open to a second one.
  expect(await page.locator(".dr .tk:enabled").count()).toBe(0);

  console.log("T", 62, Date.now() % 1000000);
  await page.click(".dr .dr-go");
  console.log("T", 63, Date.now() % 1000000);
  await page.evaluate(() => {
    __finish();
    // One second before the last event, so that the final whistle comes at once.
    __seek(__match.events.at(-1)!.t - 1);
  });
  console.log("T", 67, Date.now() % 1000000);
  await page.click('#keys [data-speed="4"]');
  console.log("T", 68, Date.now() % 1000000);
  await page.waitForSelector(".ft-new");
  console.log("T", 69, Date.now() % 1000000);
  // Reloaded between the whistle and the click that takes the result: the finished match must come
  // back with its button.
  await page.reload();
  console.log("T", 70, Date.now() % 1000000);
  await backToMatch(page);
  console.log("T", 71, Date.now() % 1000000);
  await page.click(".ft-new");
  console.log("T", 72, Date.now() % 1000000);
  // Both have to hold before the next reload: the career is in its second round and the stored
  // match is gone.
  await page.waitForFunction(() => __career()!.round === 2 && !localStorage["marvane.match"]);
  console.log("T", 73, Date.now() % 1000000);
  await page.reload();
  console.log("T", 74, Date.now() % 1000000);
  await page.waitForSelector('[data-go="career"]');
  console.log("T", 75, Date.now() % 1000000);
  expect(await page.locator('[data-go="resume"]').count()).toBe(0);
});
