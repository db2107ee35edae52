/*
 * Leads a stored career through the transfer market, from the list by way of fee, answer and
 * contract to the signing, once for each kind of screen. Layout faults are gathered under the name
 * of the place where they show and checked together at the end.
 */
import { expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { desktop, openWithStored, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** What the page offers to tests. */
declare const __career: () => Career;

test.each([
  ["a small phone, in Turkish", smallPhone, "tr-TR"],
  ["a phone", phone, "en-GB"],
  ["a desktop", desktop, "en-GB"],
])("a player is found, bid for and signed, on %s", async (_, viewport, locale) => {
  const options = { viewport, locale, hasTouch: viewport !== desktop };
  const page = await openWithStored({ "marvane.career.v1": playableCareer("Ada") }, options);
  await page.click('[data-go="career"]');
  await page.click(".tour .bare");
  const squad = () => page.evaluate(() => __career().world.clubs[__career().club]!.players.length);
  // Both budgets are set by hand, so the deal does not hang on what the stored career has to
  // spend.
  await page.evaluate(() => Object.assign(__career().fin, { transferBudget: 90, wageBudget: 90 }));
  const before = await squad();
  const faults: string[] = [];
  const look = async (place: string) => {
    await page.waitForTimeout(100);
    faults.push(...(await sizeFaults(page)).map((fault) => `${place}: ${fault}`));
  };

  await page.click('[data-nav="transfer"]');
  await page.click('[data-mscope="home"]');
  await page.click('[data-mline="FW"]');
  await look("list");
  await page.click("[data-market] >> nth=12");
  await page.click('[data-look="desk"]');
  await look("fee");
  await page.click("[data-send]");
  await look("answer");
  // The contract may be open already. If not, the answer is taken; if it is still hidden after
  // that, an offer is sent again.
  for (const key of ["[data-take]", "[data-send]"]) {
    if (await page.locator(".contract").isHidden()) await page.click(key);
  }
  await look("contract");
  for (let raise = 0; raise < 3; raise++) await page.click('[data-wage="1"]');
  await page.click("[data-propose]");
  await page.waitForSelector(".signed .hand");
  await look("signed");
  expect(faults).toEqual([]);
  // Exactly one more player than before the market was opened.
  expect(await squad()).toBe(before + 1);
  await page.click(".signed [data-market-back]");
  await page.waitForSelector(".market");
});
