/*
 * Plays the game in Firefox through clicks on the page, and checks on its own how the object store
 * treats a claim that is already held. The first two tests begin on a fresh device and read or
 * move the game's state through the globals it offers to tests. The third loads the store's module
 * into privacy.html as a script. The whole block is skipped where findBrowser finds no Firefox.
 */
import { describe, expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
// @ts-expect-error a build tool without types
import { findBrowser } from "../../tools/lib/browser.mjs";
import { buildPart } from "./build_part.ts";
import { openGame, useBrowser } from "./game.ts";

/** What the page offers to tests. */
declare const __career: () => Career | null;
declare const __match: { events: { t: number }[] };
declare const __finish: () => void;
declare const __seek: (t: number) => void;
declare const database: typeof import("../../src/platform/object_db.ts");

describe.skipIf(!findBrowser("firefox"))("in Firefox", { timeout: 180_000 }, () => {
  useBrowser("firefox");

  test("from the first start to the end of a quick match", async () => {
    const page = await openGame();
    await page.click('[data-go="quick"]');
    await page.locator("[data-club]").nth(2).click();
    await page.locator("[data-club]").nth(5).click();
    await page.click("[data-kick-off]");
    await page.click("#tactics .tc-go");
    await page.click(".dr .tk");
    await page.click(".dr .dr-go");
    // __finish comes first because the seek is worked out from the last event in the list as it
    // stands afterwards. Starting just before that event leaves little to play until the end.
    await page.evaluate(() => {
      __finish();
      __seek(__match.events.at(-1)!.t - 1);
    });
    await page.click('#keys [data-speed="4"]');
    await page.waitForSelector(".ft");
    expect(await page.textContent("#half")).toBe("FULL TIME");
  });

  test("from the manager's file into the second week, which is there after a restart", async () => {
    const page = await openGame();
    await page.click('[data-go="career"]');
    await page.fill("[data-manager-name]", "Selim Arın");
    await page.click("[data-file-done]");
    await page.locator(".envelope").first().click();
    await page.click("[data-sign]");
    await page.waitForSelector(".hub .letter");
    await page.click('[data-nav="home"]');
    await page.click(".tour .bare");
    await page.click('[data-play="text"]');
    await page.click('[data-play="skip"]');
    await page.waitForFunction(() => __career()!.round === 2);

    // A reload empties the page's memory but keeps the device's storage, so round 2 can only come
    // from what was saved.
    await page.reload();
    await page.click('[data-go="career"]');
    await page.waitForSelector(".hub");
    expect(await page.evaluate(() => [__career()!.manager, __career()!.round])).toEqual(["Selim Arın", 2]);
  });

  test("where a place is taken nothing is written, and so nothing of a later window is lost", async () => {
    const page = await openGame("privacy.html");
    await page.addScriptTag({ content: await buildPart("src/platform/object_db.ts", "database") });
    const found = await page.evaluate(async () => {
      const store = (await database.openObjectStore("test", "test"))!;
      const claimed = await store.write([{ claim: ["turn", 2] }]);
      // The first write holds this claim, so the batch is refused as a whole: neither the removal
      // nor the put happens, and reading "career" finds undefined.
      const late = await store.write([
        { claim: ["turn", 2] },
        { remove: ["turn", 2] },
        { at: "career", put: "old" },
      ]);
      return [claimed, late, await store.get("career")];
    });
    expect(found).toEqual(["done", "refused", { ok: true, value: undefined }]);
  });
});
