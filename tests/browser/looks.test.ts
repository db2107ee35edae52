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

test("every screen and scene fits the phones", async () => {
  const faults: string[] = [];
  const look = async (scene: string) => {
    // the small one last: texts are fitted as a scene is built
    for (const size of [phone, smallPhone]) {
      await page.setViewportSize(size);
      for (const fault of await sizeFaults(page)) faults.push(`${scene}, ${size.width}: ${fault}`);
    }
  };

  let seed = 13;
  let page = await openCupTie(seed);
  while (!(await timeOf(page, "shootout"))) page = await openCupTie(++seed);
  /** Runs on in haste, and all but stands still when the sign is there. */
  const runUntil = async (sign: string) => {
    await page.evaluate(() => __slow(5));
    await page.waitForSelector(sign);
    await page.evaluate(() => __slow(0.01));
  };
  const playFrom = async (time: number, sign: string) => {
    await page.evaluate((t) => __seek(t), time);
    await page.click('#keys [data-speed="1"]');
    await runUntil(sign);
  };

  await look("tactics");
  await page.click("#tactics .tc-go");
  await look("dressing room");
  await page.click(".dr .tk");
  await look("after the talk");
  await page.click(".dr .dr-go");
  await runUntil(".lineups.show");
  await look("title card and line-ups");

  await playFrom((await timeOf(page, "halftime"))! - 1, ".dr");
  await look("half-time");
  await playFrom((await timeOf(page, "goal"))! - 1, "#spcap.goal.show");
  await look("goal");
  for (const view of ["stats", "events", "commentary", "pitch"]) {
    await page.evaluate((name) => __view(name), view);
    await look(view);
  }
  await playFrom((await timeOf(page, "pen"))! - 1, "#penboard .ok, #penboard .no");
  await look("shoot-out");
  await playFrom((await timeOf(page, "fulltime"))! - 1, ".ft");
  await look("full time");
  await page.click(".ft-an");
  for (const tab of await page.locator("#vReport [data-tab]").all()) {
    const name = await tab.textContent();
    await tab.click();
    await look(`${name}`);
  }

  for (const screen of ["home", "quick", "saves", "settings", "credits"]) {
    await page.evaluate((name) => __menu(name), screen);
    await look(screen);
  }
  expect(faults).toEqual([]);
});

/** With its whole match played by the engine, before anything of it is shown. */
async function openCupTie(seed: number): Promise<Page> {
  const page = await openGame(`?seed=${seed}&kupa=1`, { viewport: smallPhone, hasTouch: true });
  await page.waitForSelector("#tactics .tc-go");
  await page.evaluate(() => __finish());
  return page;
}

const timeOf = (page: Page, type: string) =>
  page.evaluate((wanted) => __match.events.find((event) => event.type === wanted)?.t, type);
