/*
 * Follows a new manager from his file, through the choice of a country and a club, to the first
 * letter at his desk. openFile, chooseCountry and sign are the three stages that the tests share;
 * between them each test goes its own way: through offers and a contract, through a country that
 * fails to load, or through a browser that stores nothing. They have to be called in this order,
 * as each one starts on the screen where the one before it ends.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { desktop, openGame, phone, receiveFile, sizeFaults, smallPhone, useBrowser, write } from "./game.ts";

useBrowser();

async function openFile(viewport = phone, locale = "en-GB"): Promise<Page> {
  const page = await openGame("", { viewport, locale, hasTouch: viewport !== desktop });
  await page.click('[data-go="career"]');
  await page.waitForSelector(".manager-file");
  return page;
}

async function chooseCountry(page: Page, country: string): Promise<void> {
  await page.click('[data-open-board="country"]');
  await page.click(`[data-cc="${country}"]`);
}

/** Signs, and tells where he sits then. */
async function sign(page: Page): Promise<Record<"club" | "manager" | "letter", string>> {
  await page.click("[data-sign]");
  await page.waitForSelector(".hub .letter");
  // Career and letter are read in one go, so both come from the same moment. The club and the
  // manager are taken from the career itself, the letter's heading from what the player sees.
  return page.evaluate(() => {
    const { club, manager } = (globalThis as never as { __career(): Record<string, string> }).__career();
    const letter = document.querySelector(".letter h2")!.textContent;
    return { club: club!, manager: manager!, letter };
  });
}

test.each([
  ["a phone, in Turkish", phone, "tr-TR", "Hoş geldin hocam"],
  ["a small phone", smallPhone, "en-GB", "Welcome, boss"],
  ["a desktop", desktop, "en-GB", "Welcome, boss"],
])("from the manager's file to the first letter, on %s", async (_, viewport, locale, letter) => {
  const page = await openFile(viewport, locale);
  const faults: string[] = [];
  const look = async (place: string) => {
    // A screen that has just opened gets a moment to settle before it is measured. Each fault
    // carries the name of its place, because they are all gathered in one list and judged together
    // at the end.
    await page.waitForTimeout(100);
    faults.push(...(await sizeFaults(page)).map((fault) => `${place}: ${fault}`));
  };
  await look("file");
  await write(page, "[data-manager-name]", "Selim Arın");
  await page.click("[data-file-done]");
  await chooseCountry(page, "tur");
  await look("start");
  const offer = page.locator(".envelope").last();
  const club = await offer.locator("b").textContent();
  await offer.click();
  // Pressing an envelope must choose its club, so the marked club is compared with the name that
  // was read before the click.
  expect(await page.locator("[data-pick].on b").textContent()).toBe(club);
  await look("offers");
  // Goes back and takes the other way in. The club chosen from the envelope is still in play here,
  // and the career at the end must be with the new choice.
  await page.click("[data-to-start]");
  await page.click('[data-mode="dream"]');
  await page.click('[data-pick="trabzonspor"]');
  await look("clubs");
  await page.click("[data-negotiate]");
  await look("desk");
  // Asks for four years, which brings a counter-offer, and it is this that gets signed. The key
  // for signing it doesn't exist before the proposal.
  await page.click('[data-jyears="4"]');
  await page.click("[data-jpropose]");
  await look("counter");
  await page.click('[data-jsign="counter"]');
  await look("agreed");
  expect(faults).toEqual([]);
  expect(await sign(page)).toEqual({ club: "trabzonspor", manager: "Selim Arın", letter });
});

test("a country whose clubs don't come can be asked for again", async () => {
  const page = await openFile();
  await page.click("[data-file-done]");
  // Blocks one country's file and nothing else, so the list of countries still works. It has to be
  // in place before the country is chosen.
  await page.route("**/bra.json", (route) => route.abort());
  await chooseCountry(page, "bra");
  await page.locator("[data-retry]").first().waitFor();
  await page.click('[data-mode="dream"] h2');
  await page.locator("[data-lg]").last().click();
  // Opened again before the retry, which would otherwise run into the same block.
  await page.unroute("**/bra.json");
  await page.locator("[data-retry]").first().click();
  await page.click("[data-sign]");
  // nobody signs without a name: the pen waits at its place
  await page.waitForSelector("[data-signature]:focus");
  // Typed at the keyboard and not into a named field, so the name arrives only if the focus really
  // is in the signature.
  await page.keyboard.type("Zé");
  // Clubs of a loaded country carry its code in front of their id. Any of them will do, as the
  // test doesn't say which club is offered.
  expect(await sign(page)).toMatchObject({ club: expect.stringMatching(/^bra\./), manager: "Zé" });
});

test("where the browser keeps nothing, the manager is told, and can still take his career away in a file", async () => {
  const page = await openGame("", {
    before: () => {
      // Throws as soon as the game touches either kind of storage. For localStorage the mere
      // reading of the property fails, before any method is called, and opening a database throws
      // at once instead of reporting an error later. Code that handles just failed writes would
      // stop here.
      const refuse = () => {
        throw new DOMException("Denied", "SecurityError");
      };
      Object.defineProperty(window, "localStorage", { get: refuse });
      IDBFactory.prototype.open = refuse;
    },
  });
  await page.click('[data-go="career"]');
  await page.fill("[data-manager-name]", "Ada");
  await page.click("[data-file-done]");
  await chooseCountry(page, "tur");
  await page.click('[data-mode="dream"]');
  await page.click('[data-pick="trabzonspor"]');
  await sign(page);
  expect(await page.locator(".toast").textContent()).toMatch(
    /browser doesn't let the game save.*Settings → Backup/,
  );
  await page.evaluate(() => (globalThis as never as { __menu(name: string): void }).__menu("settings"));
  // The file is made from the career in memory, so it must work although nothing could be stored.
  const file = await receiveFile(page, '[data-bak="save"]');
  expect(file.suggestedFilename()).toMatch(/\.mvb$/);
});
