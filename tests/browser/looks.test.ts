import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openGame, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";

useBrowser();

/** What the page offers to tests. */
declare const __match: { events: { t: number; type: string }[] };
declare const __finish: () => void;
declare const __seek: (t: number) => void;
declare const __slow: (factor: number) => void;
declare const __view: (view: string) => void;
declare const __menu: (screen: string) => unknown;

/** Collects what does not fit on a page that shows one scene after another. */
function lookAt(page: Page) {
  const faults: string[] = [];
  const look = async (scene: string) => {
    // the small one last: texts are fitted as a scene is built
    for (const size of [phone, smallPhone]) {
      await page.setViewportSize(size);
      for (const fault of await sizeFaults(page)) faults.push(`${scene}, ${size.width}: ${fault}`);
    }
  };
  return { faults, look };
}

/** Runs on in haste, and all but stands still when the sign is there; the page itself looks out, so that none is missed. */
const runUntil = (page: Page, sign: string): Promise<void> =>
  page.evaluate((selector) => {
    __slow(5);
    return new Promise<void>((seen) => {
      const lookOut = () => {
        const shown = document.querySelector(selector)?.getBoundingClientRect().width;
        if (!shown) return void requestAnimationFrame(lookOut);
        __slow(0.01);
        seen();
      };
      lookOut();
    });
  }, sign);

/** From just before the first event of a type. */
async function playFrom(page: Page, type: string, sign: string): Promise<void> {
  await page.evaluate((t) => __seek(t), (await timeOf(page, type))! - 1);
  await page.click('#keys [data-speed="1"]');
  await runUntil(page, sign);
}

test("the way to kick-off fits the phones", async () => {
  const page = await openCupTie();
  const { faults, look } = lookAt(page);
  await look("tactics");
  await page.click("#tactics .tc-go");
  await look("dressing room");
  await page.click(".dr .tk");
  await look("after the talk");
  await page.click(".dr .dr-go");
  await runUntil(page, ".lineups.show");
  await look("title card and line-ups");
  expect(faults).toEqual([]);
});

test("half-time, a goal and every view of the match fit the phones", async () => {
  const page = await openCupTie();
  const { faults, look } = lookAt(page);
  await page.click("#tactics .tc-go");
  await page.click(".dr .dr-go");
  await playFrom(page, "halftime", ".dr");
  await look("half-time");
  await playFrom(page, "goal", "#spcap.goal.show");
  await look("goal");
  for (const view of ["stats", "events", "commentary", "pitch"]) {
    await page.evaluate((name) => __view(name), view);
    await look(view);
  }
  expect(faults).toEqual([]);
});

test("the end of a cup tie and its analysis fit the phones", async () => {
  const page = await openCupTie();
  const { faults, look } = lookAt(page);
  await page.click("#tactics .tc-go");
  await page.click(".dr .dr-go");
  await playFrom(page, "pen", "#penboard .ok, #penboard .no");
  await look("shoot-out");
  await playFrom(page, "fulltime", ".ft");
  await look("full time");
  await page.click(".ft-an");
  for (const tab of await page.locator("#vReport [data-tab]").all()) {
    const name = await tab.textContent();
    await tab.click();
    await look(`${name}`);
  }
  expect(faults).toEqual([]);
});

test("every screen of the menu fits the phones", async () => {
  const page = await openGame("", { viewport: smallPhone, hasTouch: true });
  const { faults, look } = lookAt(page);
  for (const screen of ["home", "quick", "saves", "settings", "credits"]) {
    await page.evaluate((name) => __menu(name), screen);
    await look(screen);
  }
  expect(faults).toEqual([]);
});

/** One that is decided by penalties, played to its end by the engine before anything of it is shown. */
async function openCupTie(seed = 18): Promise<Page> {
  const page = await openGame(`?seed=${seed}&kupa=1`, { viewport: smallPhone, hasTouch: true });
  await page.waitForSelector("#tactics .tc-go");
  await page.evaluate(() => __finish());
  return (await timeOf(page, "shootout")) ? page : openCupTie(seed + 1);
}

const timeOf = (page: Page, type: string) =>
  page.evaluate((wanted) => __match.events.find((event) => event.type === wanted)?.t, type);
