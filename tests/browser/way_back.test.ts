import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { openGame, sizeFaults, smallPhone, useBrowser } from "./game.ts";

declare const rating: typeof import("../../src/shell/rating.ts");

declare global {
  var pressBack: () => void;
  var leftApp: boolean;
  var __crash: (text: string) => void;
}

useBrowser();

const openPhone = () =>
  openGame("", {
    viewport: smallPhone,
    hasTouch: true,
    before: () => {
      globalThis.__native = {
        platformName: () => "android",
        onBackButton: (pressed) => {
          globalThis.pressBack = pressed;
        },
        exitApp: () => {
          globalThis.leftApp = true;
        },
      };
    },
  });

const back = (page: Page) => page.evaluate(() => pressBack());
const shown = (page: Page) => page.locator(".mm-screen.on").getAttribute("data-screen");
const left = (page: Page) => page.evaluate(() => globalThis.leftApp === true);

/** As a build with a page in a store does. */
async function askForRating(page: Page): Promise<void> {
  if (!(await page.evaluate(() => "rating" in globalThis))) {
    await page.addScriptTag({ content: await buildPart("src/shell/rating.ts", "rating") });
  }
  await page.evaluate(() => rating.openRatingPrompt());
}

test("the back button closes, goes back, and leaves the app from the home screen", async () => {
  const page = await openPhone();
  await page.click('[data-go="credits"]');
  await askForRating(page);
  expect(await sizeFaults(page)).toEqual([]);
  await back(page);
  await page.locator(".rt-layer").waitFor({ state: "detached" });
  expect(await shown(page)).toBe("credits");
  await back(page);
  expect([await shown(page), await left(page)]).toEqual(["home", false]);
  await back(page);
  expect(await left(page)).toBe(true);
});

test("after an error the player goes back to his last save", async () => {
  const page = await openPhone();
  await page.locator(".mm-screen.on").waitFor();
  await page.evaluate(() => __crash(`<img src="x" id="evil"> ${"long ".repeat(60)}`));
  await page.locator(".crash").waitFor();
  expect(await page.locator("#evil").count()).toBe(0);
  expect(await sizeFaults(page)).toEqual([]);
  await Promise.all([page.waitForEvent("load"), back(page)]);
  await page.locator(".mm-screen.on").waitFor();
  expect(await page.locator(".crash").count()).toBe(0);
});

test("a rating is kept, and Escape closes the dialog alone", async () => {
  const page = await openGame("");
  await page.click('[data-go="credits"]');
  await askForRating(page);
  await page.click('[data-star="5"]');
  expect(await page.locator(".rt-band").textContent()).toContain("Thanks, boss!");
  await page.click('[data-star="2"]');
  expect(await page.locator(".rt-band").textContent()).toContain("Understood, boss");
  // The browser has no review of its own, and this build no page in a store
  await page.click('[data-rt="go"]');
  await page.locator('[data-rt="go"]').waitFor({ state: "hidden" });
  await page.keyboard.press("Escape");
  await page.locator(".rt-layer").waitFor({ state: "detached" });
  expect(await shown(page)).toBe("credits");
  await askForRating(page);
  expect(await page.locator(".rt-stars .lit").count()).toBe(2);
});
