/*
 * Checks the list of saved careers: changing between them, deleting, and what the player sees when
 * storage is full, slow, silent or in use by a second window. openCareers stores one running
 * career and two archived ones, and the tests compare the managers' names on the cards in their
 * order. To imitate a failing device, the tests replace methods of the browser's storage inside
 * the page; a reload brings back those that were replaced after the start.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openWithStored, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";
import { storedCareer } from "./stored_career.ts";

useBrowser();

/** Ada is playing, Bora and Cem are in the archive. */
async function openCareers(options: OpenOptions = {}): Promise<Page> {
  // Cem's name from a file that somebody made: it would swallow all that stands between the two names
  const [bora, cem] = ["Bora\u0001", "\u0002Cem <b>\u0003"];
  const day = { season: 2026, round: 14 };
  const cards = [
    { id: "b", manager: bora, club: "konyaspor", clubName: "Meramspor", ...day, at: 2e12 },
    {
      id: "c",
      manager: cem,
      club: "alb.x",
      clubName: "Sportvereinigung Niederwaldshausen",
      ...day,
      at: 1e12,
    },
  ];
  // An archived career is in two places: its card in the list of slots, and the career itself
  // under the card's id. The ids here and in the cards must match.
  const stored = {
    "marvane.career.v1": storedCareer("Ada"),
    "marvane.slots": JSON.stringify(cards),
    "marvane.slot.b": storedCareer(bora, "konyaspor"),
    "marvane.slot.c": storedCareer(cem, "alb.x"),
  };
  const page = await openWithStored(stored, options);
  // A test that changes the page before the start may not reach the menu at once, so it opens the
  // list itself.
  if (!options.before) await page.click('[data-go="saves"]');
  return page;
}

const managers = (page: Page) => page.locator(".saves .card .name").allTextContents();

test("a saved career takes the place of the one being played, which is kept", async () => {
  const page = await openCareers({ viewport: smallPhone, hasTouch: true });
  // The names appear without their control characters, and "<b>" as plain text, not as markup.
  expect(await managers(page)).toEqual(["Ada", "Bora", "Cem <b>"]);
  expect(await sizeFaults(page)).toEqual([]);
  await page.setViewportSize(phone);
  expect(await sizeFaults(page)).toEqual([]);
  await page.click('[data-load="b"]');
  await page.click('[data-go="saves"]');
  // Bora's career is now the running one. Ada's has gone into the archive, where it stands before
  // Cem's.
  expect(await managers(page)).toEqual(["Bora", "Ada", "Cem <b>"]);
});

test("a career is deleted only when the player says so twice", async () => {
  const page = await openCareers();
  await page.click('[data-drop-ask="b"]');
  // Asking about a second career withdraws the question about the first, so a single key for the
  // final yes is left, and it belongs to Cem.
  await page.click('[data-drop-ask="c"]');
  expect(await page.locator("[data-drop]").count()).toBe(1);
  await page.click('[data-drop="c"]');
  // The card may go a moment after the click, hence the poll. The reload after it shows that the
  // career is gone from storage and not just from the page.
  await expect.poll(() => managers(page)).toEqual(["Ada", "Bora"]);
  await page.reload();
  await page.click('[data-go="saves"]');
  expect(await managers(page)).toEqual(["Ada", "Bora"]);
});

test("when the device is full, the player is told and nothing moves, but a career can be deleted", async () => {
  const page = await openCareers();
  await page.evaluate(() => {
    const full = () => {
      throw new DOMException("full", "QuotaExceededError");
    };
    // Writing fails in both kinds of storage while reading and deleting still work. That is why a
    // career can't change places here but can be deleted.
    IDBObjectStore.prototype.put = Storage.prototype.setItem = full;
  });
  await page.click('[data-load="b"]');
  await page.locator(".toast", { hasText: "free some storage" }).waitFor();
  expect(await page.locator('[data-load="b"]').textContent()).toBe("Could not open");
  // The keys must work again after the failure, so that the player can make room or try another
  // career.
  expect(await page.locator(".saves :disabled").count()).toBe(0);
  expect(await managers(page)).toEqual(["Ada", "Bora", "Cem <b>"]);
  await page.click('[data-drop-ask="c"]');
  await page.click('[data-drop="c"]');
  await expect.poll(() => managers(page)).toEqual(["Ada", "Bora"]);
  await page.reload();
  await page.click('[data-go="saves"]');
  await expect.poll(() => managers(page)).toEqual(["Ada", "Bora"]);
});

test("of two windows only the one opened last goes on, until the player takes the careers back", async () => {
  const page = await openCareers();
  // A page of the same context shares its storage, like a second window of the same browser.
  const other = await page.context().newPage();
  await other.goto(page.url());
  // Taking the careers back here must stop the other window in turn, which is seen by the same key
  // turning up there.
  await page.click("text=Play here");
  await other.locator("text=Play here").waitFor();
  await page.click('[data-go="saves"]');
  expect(await managers(page)).toEqual(["Ada", "Bora", "Cem <b>"]);
});

test("a device that answers late holds up neither the menu nor, in the end, the careers", async () => {
  const page = await openCareers({
    before: () => {
      const late: (() => void)[] = [];
      const { get } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.get = function (key) {
        const request = get.call(this, key);
        // The request itself runs as usual, but its handler is put aside and not called. The
        // result is there by the time the handler is called at last.
        Object.defineProperty(request, "onsuccess", { set: (told) => late.push(told) });
        return request;
      };
      Object.assign(globalThis, {
        answer: () => {
          // The real method comes back first, because a handler may read again, and that reading
          // must get its answer at once.
          IDBObjectStore.prototype.get = get;
          for (const told of late) told();
        },
      });
    },
  });
  await page.locator(".trouble", { hasText: "None was deleted" }).waitFor();
  await page.evaluate("answer()");
  await page.click('[data-go="saves"]');
  expect(await page.locator(".trouble").count()).toBe(0);
  expect(await managers(page)).toEqual(["Ada", "Bora", "Cem <b>"]);
});

test("while a device does not answer, the way back is open", async () => {
  const page = await openCareers();
  await page.evaluate(() => {
    // Takes away the handler that would hear of the end of the writing, so the game waits for a
    // report that doesn't come.
    IDBTransaction.prototype.commit = function () {
      this.oncomplete = null;
    };
  });
  await page.click('[data-load="b"]');
  expect(await page.locator('[data-load="b"]').textContent()).toBe("Opening…");
  // Climbs from the list to the screen around it and takes the back key there, since other screens
  // have such keys too.
  await page.click(".saves >> xpath=ancestor::*[@data-screen] >> [data-back]");
  // The click is the test: it would run out of time if the waiting career still blocked the menu.
  await page.click('[data-go="quick"]');
});
