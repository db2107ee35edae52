import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { inFirefox, openGame, sizeFaults, smallPhone, useBrowser } from "./game.ts";

declare const rating: typeof import("../../src/shell/rating.ts");

declare global {
  var pressBack: () => void;
  var __crash: (text: string) => void;
}

useBrowser();

const openPhone = () =>
  openGame("", {
    viewport: smallPhone,
    hasTouch: true,
    // Runs in the page before the game does, so it can use nothing from this module, and the
    // bridge is there when the game registers its handler.
    before: () => {
      globalThis.__native = {
        platformName: () => "android",
        onBackButton: (pressed) => {
          globalThis.pressBack = pressed;
        },
      };
    },
  });

const back = (page: Page) => page.evaluate(() => pressBack());
const shown = (page: Page) => page.locator(".mm-screen.on").getAttribute("data-screen");

/** As a build with a page in a store does. */
async function askForRating(page: Page): Promise<void> {
  // A second call in the same page finds the module loaded and only opens the prompt again.
  if (!(await page.evaluate(() => "rating" in globalThis))) {
    const body = await buildPart("src/shell/rating.ts", "rating");
    // from the game's own address, because it runs no other scripts
    await page.route("**/rating.js", (route) => route.fulfill({ contentType: "text/javascript", body }));
    // The relative address resolves against the game's own, where the route above answers it; the
    // route therefore has to be set first.
    await page.addScriptTag({ url: "rating.js" });
  }
  await page.evaluate(() => rating.openRatingPrompt());
}

test("after an error the player goes back to his last save", async () => {
  const page = await openPhone();
  await page.locator(".mm-screen.on").waitFor();
  // The markup must appear as plain text, so no element with that id may come into being. The long
  // tail puts the layout of the small screen to the test.
  await page.evaluate(() => __crash(`<img src="x" id="evil"> ${"long ".repeat(60)}`));
  await page.locator(".crash").waitFor();
  expect(await page.locator("#evil").count()).toBe(0);
  expect(await sizeFaults(page)).toEqual([]);
  // The wait has to begin before the button is pressed, or a quick reload could be over before
  // anyone listens.
  await Promise.all([page.waitForEvent("load"), back(page)]);
  await page.locator(".mm-screen.on").waitFor();
  expect(await page.locator(".crash").count()).toBe(0);
});

test("a rating is kept; Escape and the back button close the dialog alone", async () => {
  const page = await openPhone();
  await page.click('[data-go="credits"]');
  await askForRating(page);
  expect(await sizeFaults(page)).toEqual([]);
  await page.click('[data-star="5"]');
  expect(await page.locator(".rt-band").textContent()).toContain("Thanks, boss!");
  // The later choice replaces the first, which is why two stars are lit when the dialog is opened
  // again.
  await page.click('[data-star="2"]');
  expect(await page.locator(".rt-band").textContent()).toContain("Understood, boss");
  // No review dialog on this device, and this build has no page in a store
  await page.click('[data-rt="go"]');
  await page.locator('[data-rt="go"]').waitFor({ state: "hidden" });
  await page.keyboard.press("Escape");
  await page.locator(".rt-layer").waitFor({ state: "detached" });
  // Only the dialog has closed; the screen beneath has not gone back as well.
  expect(await shown(page)).toBe("credits");
  await askForRating(page);
  expect(await page.locator(".rt-stars .lit").count()).toBe(2);
  await back(page);
  await page.locator(".rt-layer").waitFor({ state: "detached" });
  expect(await shown(page)).toBe("credits");
});

test("what the device refuses is no crash", async () => {
  const page = await openGame("", {
    before: () => {
      // Firefox runs this on the blank page before the game's too, which has no clipboard
      if (!isSecureContext) return;
      // Gives a rejected promise, as a browser does when it denies a request; a caller that does
      // not catch it causes an unhandled rejection.
      const refuse = () => Promise.reject(new Error("refused"));
      AudioContext.prototype.resume = AudioContext.prototype.suspend = refuse;
      Clipboard.prototype.writeText = Navigator.prototype.share = refuse;
      // not every browser names the class of this one
      Object.getPrototypeOf(document.fonts).load = refuse;
      StorageManager.prototype.persist = refuse;
      Document.prototype.execCommand = () => false;
    },
  });
  // five taps within two seconds, however slow the machine
  await page.locator("[data-version]").evaluate((version: HTMLElement) => {
    for (let tap = 0; tap < 5; tap++) version.click();
  });
  let report = "";
  // Listens before the click, since the dialog holds up the page until it is dismissed. With
  // copying refused, the report arrives as the default text of a prompt.
  page.once("dialog", (dialog) => {
    report = dialog.defaultValue();
    void dialog.dismiss();
  });
  await page.click("[data-copy]");
  // Firefox offers it in a field of one line
  expect(report).toContain(`Marvane 11 performance report${inFirefox() ? "" : "\n"}restarts: 0`);
  // A stored career without any of its fields must not bring down the next start.
  await page.evaluate(() => localStorage.setItem("marvane.career.v1", "{}"));
  await page.reload();
  await page.click('[data-go="settings"]');
  expect(await page.locator(".crash").count()).toBe(0);
});
