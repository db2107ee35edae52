/*
 * Drives the tactics board in a browser and checks both what the page shows and what the match
 * engine was told. Most tests open a seeded match through openInMatch, act on the page by
 * locators, then read the engine back with page.evaluate. The career test loads a separately built
 * part into the page instead and reads the calls that its squad noted down. Gestures with a held
 * finger go over the Chrome DevTools Protocol, which is why the tests that use them are registered
 * with testInChromium.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { MatchEngine } from "../../src/engine/match_engine.ts";
import { buildPart } from "./build_part.ts";
import { desktop, openGame, phone, sizeFaults, smallPhone, tap, testInChromium, useBrowser } from "./game.ts";

/**
 * These names exist in the page and not in the test process, so they work only inside functions
 * handed to evaluate or waitForFunction.
 */
declare const __match: MatchEngine;
declare const __start: () => void;
declare const __seek: (t: number) => void;
/**
 * Filled by tactics_app.ts, so it can be read only after that script has been added to the page.
 */
declare const told: string[];

useBrowser();

const onPhone = { hasTouch: true, isMobile: true };

/** In the 26th minute of a match. */
async function openInMatch(options = {}): Promise<Page> {
  // The caller's options are spread last: the desktop run turns isMobile off this way and still
  // keeps hasTouch.
  const page = await openGame("?seed=5", { ...onPhone, ...options });
  await page.waitForFunction(() => "__start" in globalThis);
  await page.evaluate(() => {
    __start();
    __seek(1500);
  });
  await tap(page.locator("#tacticsBtn"));
  // the orders come a frame or two after the board
  await page.waitForSelector("#tactics.open [data-formation]");
  return page;
}

/** A finger that holds for a while and then travels; it stays down. */
async function holdAndMove(page: Page, from: [number, number], to: [number, number], hold: number) {
  // Only Chromium offers such a session.
  const device = await page.context().newCDPSession(page);
  // The protocol wants an empty list of points when the finger is lifted, so x and y are ignored
  // for touchEnd.
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", x = 0, y = 0) =>
    device.send("Input.dispatchTouchEvent", { type, touchPoints: type === "touchEnd" ? [] : [{ x, y }] });
  await touch("touchStart", ...from);
  await page.waitForTimeout(hold);
  // Eight moves about a frame apart, so that the page sees a travelling finger and not a jump:
  // from x 100 to x 180 it passes 110, 120 and so on.
  for (let i = 1; i <= 8; i++) {
    await touch("touchMove", from[0] + ((to[0] - from[0]) * i) / 8, from[1] + ((to[1] - from[1]) * i) / 8);
    await page.waitForTimeout(16);
  }
  // Letting go is left to the caller, which must do it before the next gesture starts.
  return () => touch("touchEnd");
}

async function middleOf(page: Page, selector: string): Promise<[number, number]> {
  // The box is measured from the viewport, as the touch points are. It is null for an element that
  // is not visible, and the destructuring then throws.
  const { x, y, width, height } = (await page.locator(selector).first().boundingBox())!;
  return [x + width / 2, y + height / 2];
}

test("everything can be tapped and read on every screen", async () => {
  const openRoles = (page: Page) => page.locator(".role-row").first().click();
  for (const locale of ["tr-TR", "en-GB"]) {
    const page = await openInMatch({ locale });
    for (const viewport of [phone, smallPhone]) {
      await page.setViewportSize(viewport);
      await openRoles(page);
      expect(await sizeFaults(page), `${viewport.width} ${locale}`).toEqual([]);
    }
  }
  const page = await openInMatch({ viewport: desktop, isMobile: false });
  await openRoles(page);
  expect(await sizeFaults(page), "desktop").toEqual([]);
});

test("a player is taken off from the board, and the match goes on with the change asked for", async () => {
  const page = await openInMatch();
  const striker = await page.evaluate(() => __match.players[10]!.def.id);
  await tap(page.locator(`.marker[data-out="${striker}"] .number`));
  const substitute = page.locator("[data-in]").first();
  await tap(substitute);
  // The change waits in the engine until the match can carry it out, so the test looks among the
  // pending ones and not at the line-up.
  const pending = await page.evaluate(() => __match.pendingFor(0).map(({ outId }) => outId));
  expect(pending).toContain(striker);
  expect(await page.locator(`.man[data-out="${striker}"]`).textContent()).toContain("→");
  await tap(page.locator(".tc-go"));
  expect(await page.locator("#tactics").isVisible()).toBe(false);
});

test("a player who has gone off since still stands on the board; a change for him is refused in words", async () => {
  const page = await openInMatch();
  // Plays a sending-off by hand in the three places that record it: the player's flag, the active
  // list and the events. The pop takes out the right man only while he stands last in that list.
  const striker = await page.evaluate(() => {
    const player = __match.players[10]!;
    player.off = true;
    __match.active[0].pop();
    __match.events.push({ t: __match.t, type: "red", team: 0, player: player.def.id });
    return player.def.id;
  });
  await tap(page.locator(".tc-go"));
  await tap(page.locator("#tacticsBtn"));
  await tap(page.locator(`.marker[data-out="${striker}"] .number`));
  await tap(page.locator("[data-in]").first());
  expect(await page.locator(".sub-note").textContent()).toContain("Too late");
  // A new choice on the board clears the refusal.
  await tap(page.locator(`.marker[data-out="${striker}"] .number`));
  expect(await page.locator(".sub-note").textContent()).toBe("");
});

test("an order leaves the lists where they are, and the discs glide to their new places", async () => {
  const page = await openInMatch();
  const [atOnce, later] = await page.evaluate(async () => {
    const lists = [...document.querySelectorAll(".tactics-screen .scroll")];
    for (const list of lists) list.scrollTop = 90;
    // One string holds the discs' transforms and the lists' scroll positions. With isConnected in
    // it, a list that was replaced by a new element also counts as a difference.
    const places = () =>
      [...document.querySelectorAll(".marker")]
        .map((disc) => getComputedStyle(disc).transform)
        .concat(lists.map((list) => `${list.isConnected} ${list.scrollTop}`))
        .join();
    const before = places();
    document.querySelector<HTMLElement>('[data-formation="3-5-2"]')!.click();
    // Read in the same task as the click, when the discs have not yet begun to move; 700 ms later
    // they must stand elsewhere. Hence true first and false second.
    const compared = [places() === before];
    await new Promise((done) => setTimeout(done, 700));
    return [...compared, places() === before];
  });
  expect([atOnce, later]).toEqual([true, false]);
});

testInChromium("a finger that scrolls across a slider gives no order", async () => {
  const page = await openInMatch();
  const tactics = () => page.evaluate(() => JSON.stringify(__match.teams[0].tactics));
  await page.locator("[data-slider=width]").scrollIntoViewIfNeeded();
  const before = await tactics();
  // The slider is measured anew for each swipe, because the first one scrolls the list and moves
  // it. The wait at the end gives the page time to act before the tactics are read.
  const swipe = async (across: number, along: number) => {
    const [x, y] = await middleOf(page, "[data-slider=width]");
    const letGo = await holdAndMove(page, [x, y], [x + across, y + along], 30);
    await letGo();
    await page.waitForTimeout(300);
  };
  // Up by 60 px is a scroll and must change nothing; the same distance sideways, below, must give
  // an order.
  await swipe(0, -60);
  expect(await tactics()).toBe(before);
  await swipe(60, 0);
  expect(await tactics()).not.toBe(before);
});

testInChromium("in a career players are held and dragged onto each other; a tap opens a card", async () => {
  // The game's content policy would stop the inline script added below.
  const page = await openGame("?seed=5", { ...onPhone, bypassCSP: true });
  await page.waitForFunction(() => "__start" in globalThis);
  await page.addScriptTag({ content: await buildPart("tests/browser/tactics_app.ts", "tacticsApp") });
  const changes = () => page.evaluate(() => told);

  // from the list to the board: 2 and 7 change places
  const drop = await holdAndMove(
    page,
    await middleOf(page, '.man[data-out="102"]'),
    await middleOf(page, '.marker[data-out="107"] .number'),
    420,
  );
  await drop();
  // Eleven ids before the bar are the team, the rest the bench. 102 and 107 have changed places,
  // third against eighth, and nobody else has moved.
  const swapped = "100 101 107 103 104 105 106 102 108 109 110 | 111 112 113 114 115 116 117";
  await expect.poll(changes).toEqual([swapped]);

  // a finger that moves on at once scrolls the list
  await page.waitForTimeout(400);
  const letGo = await holdAndMove(page, await middleOf(page, '.man[data-out="104"]'), [60, 120], 30);
  await letGo();
  // Still just the swap from before: the quick swipe added nothing.
  expect(await changes()).toHaveLength(1);

  // injured, and so no player to swap with
  const dialog = page.locator("[role=dialog]");
  // Polled below, so a tap that was taken for a hold is simply tried again.
  const tapUntilOpen = async () => {
    // on a slow machine a tap may last as long as a hold
    await page.locator('.man[data-res="300"]').tap({ force: true });
    return dialog.count();
  };
  await expect.poll(tapUntilOpen, { timeout: 20_000 }).toBe(1);
  // textContent joins the paragraph and the button without a blank.
  expect(await dialog.textContent()).toBe("Card of 300Close");
  await tap(page.locator("button[data-pclose]"));
  expect(await page.locator("[role=dialog]").count()).toBe(0);
});
