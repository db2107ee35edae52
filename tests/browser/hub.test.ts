/*
 * Drives the career's hub in a real browser, from careers that are put into the device's storage
 * before the game is opened. openHub gives most tests the same start, with the assistant's tour
 * still showing, so tests that need the page free dismiss it first. Weeks are then passed with
 * __careerSkip instead of being played. The checks cover navigation, saving and recovery, and
 * whether texts and keys fit at several screen sizes, languages and zooms.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { endLeagues, madeCareer } from "../../src/career/testing/made_career.ts";
import {
  desktop,
  type OpenOptions,
  openWithStored,
  phone,
  sizeFaults,
  smallPhone,
  useBrowser,
} from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** What the page offers to tests. */
declare const __career: () => Career | null;
declare const __careerSkip: (count: number) => void;

/** Ada's first day at the club. */
async function openHub(options: OpenOptions = {}): Promise<Page> {
  // The career is stored before the game's first start on this device, so the menu's career key
  // leads straight to the hub.
  const page = await openWithStored({ "marvane.career.v1": playableCareer("Ada") }, options);
  await page.click('[data-go="career"]');
  await page.waitForSelector(".hub");
  return page;
}

const pageOnShow = (page: Page) => page.locator(".hb-menu .on").getAttribute("data-nav");

test("the assistant walks a new manager around once, and the way back leads through the pages", async () => {
  const page = await openHub();
  // what he points at can be tried at once; back in the office he goes on
  await page.click('[data-nav="inbox"]');
  expect(await page.locator(".tour").count()).toBe(0);
  await page.click('[data-nav="home"]');
  expect(await page.locator(".tour").count()).toBe(1);
  // The number of steps is left open: the loop presses on until no tour is shown, and count() does
  // not wait, so it ends at once.
  while ((await page.locator(".tour").count()) > 0) await page.click(".tour .gold");
  expect(await page.evaluate(() => __career()!.guided)).toBe(true);

  // The pages visited are the league's table, its fixtures, then home. Two steps back therefore
  // end at the table, the first one having stopped at the fixtures, and one step forward shows the
  // fixtures again.
  await page.click('[data-nav="league"]');
  await page.click('[data-sub="fixtures"]');
  await page.click('[data-nav="home"]');
  await page.click('[data-history="back"]');
  await page.click('[data-history="back"]');
  expect(await pageOnShow(page)).toBe("league");
  expect(await page.locator(".tab.on").getAttribute("data-sub")).toBe("table");
  await page.click('[data-history="forward"]');
  expect(await page.locator(".tab.on").getAttribute("data-sub")).toBe("fixtures");

  // After the reload both must have been kept: the zoom, and that the tour is done.
  await page.click('[data-zoom="1"]');
  await page.reload();
  await page.click('[data-go="career"]');
  await page.waitForSelector(".hub");
  expect(await page.locator(".tour").count()).toBe(0);
  expect(await page.locator(".hb-menu footer .num").textContent()).toBe("90%");
});

test.each([
  ["a small phone", smallPhone, "tr-TR"],
  ["a phone", phone, "en-GB"],
  ["a desktop", desktop, "tr-TR"],
])("the office fits %s, in a week with much to tell too", async (_, viewport, locale) => {
  const page = await openHub({ viewport, locale, hasTouch: viewport !== desktop });
  await page.click(".tour .bare");
  expect(await sizeFaults(page), "first day").toEqual([]);
  // Nine weeks on from week 1 makes week 10, by when the office has more to show than on the first
  // day.
  await page.evaluate(() => __careerSkip(9));
  expect(await sizeFaults(page), "week 10").toEqual([]);
});

/** Texts that lie beyond their page, where nothing scrolls to them. */
const outOfReach = (page: Page) =>
  page.evaluate(() => {
    const main = document.querySelector(".hb-main")!;
    // Climbs from the text to the nearest ancestor that does not simply let its content overflow
    // on this axis, or to the main area at the latest. If that box scrolls, the text can be
    // reached. If not, it may stand out by 6 pixels: with a right edge at 600, a text ending at
    // 606 passes and one ending at 607 is lost.
    const isLost = (text: Element, axis: "X" | "Y"): boolean => {
      const [start, end] = axis === "X" ? (["left", "right"] as const) : (["top", "bottom"] as const);
      const place = text.getBoundingClientRect();
      let box = text.parentElement!;
      while (box !== main && getComputedStyle(box)[`overflow${axis}`] === "visible") box = box.parentElement!;
      const edges = box.getBoundingClientRect();
      const scrolls = ["auto", "scroll"].includes(getComputedStyle(box)[`overflow${axis}`]);
      return !scrolls && (place[end] > edges[end] + 6 || place[start] < edges[start] - 6);
    };
    // Elements without width are left out, since a hidden one measures zero everywhere and would
    // seem to lie outside its box.
    return [...main.querySelectorAll("b, p, button, td, small, h1, h2, dd")]
      .filter((text) => text.textContent.trim() && text.getBoundingClientRect().width > 0)
      .filter((text) => isLost(text, "X") || isLost(text, "Y"))
      .map((text) => text.textContent.trim().replace(/\s+/g, " ").slice(0, 40));
  });

test("as large as it gets, the hub keeps everything within reach on a small phone", async () => {
  const stored = { "marvane.career.v1": playableCareer("Ada"), "marvane.ui.zoom": "110" };
  const page = await openWithStored(stored, { viewport: smallPhone, hasTouch: true, locale: "de-DE" });
  await page.click('[data-go="career"]');
  await page.click(".tour .bare");
  await page.evaluate(() => __careerSkip(2));
  const places = ["squad", "transfer", "league", "league/agenda", "league/scorers", "cup", "club", "finance"];
  for (const place of places) {
    // "league/agenda" gives a tab and a view; "squad" gives only a tab, and the view stays
    // undefined.
    const [tab, view] = place.split("/");
    await page.click(`[data-nav="${tab}"]`);
    if (view) await page.click(`[data-sub="${view}"]`);
    expect(await outOfReach(page), place).toEqual([]);
  }
});

test.each(["tr-TR", "de-DE"])(
  "as large as it gets, the world's rankings cut no name on a desk, %s",
  async (locale) => {
    const stored = { "marvane.career.v1": playableCareer("Ada"), "marvane.ui.zoom": "110" };
    const page = await openWithStored(stored, { viewport: desktop, locale });
    await page.click('[data-go="career"]');
    await page.click(".tour .bare");
    await page.click('[data-nav="world"]');
    for (const key of ['[data-sub="club"]', '[data-wcv="rev"]', '[data-sub="league"]']) {
      await page.click(`.hb-main ${key}`);
      const names = page.locator(".long .wide :is(.club > span, .nation-name)");
      // evaluateAll does not wait, and an empty list would pass as having no cut names.
      await names.first().waitFor();
      // Both widths are rounded to whole pixels, so a difference of one is not yet a cut.
      const cut = await names.evaluateAll((all) =>
        all.filter((name) => name.scrollWidth > name.clientWidth + 1).map((name) => name.textContent),
      );
      expect(cut, key).toEqual([]);
    }
  },
);

test("a season that was over when it was saved ends when the career is opened", async () => {
  const career = madeCareer("trabzonspor");
  endLeagues(career);
  const page = await openWithStored({ "marvane.career.v1": JSON.stringify(career) });
  await page.click('[data-go="career"]');
  await page.locator(".gala").waitFor();
  // the year's best eleven play all over the world
  const clubs = await page.evaluate(() =>
    __career()!
      .worldAwards!.at(-1)!
      .xi.map(({ club }) => club),
  );
  expect(clubs.filter((club) => club.includes("."))).not.toEqual([]);
});

test("after a step that fails the career goes on from its last save", async () => {
  // The failing step may raise an error on the page, which would otherwise fail the test.
  const page = await openHub({ expectErrors: true });
  await page.click(".tour .bare");
  await page.evaluate(() => __careerSkip(2));
  await page.evaluate(() => {
    // something that the next week stumbles over, after it has begun
    const career = __career()!;
    // The getter hides the real list behind null. As it is not enumerable, JSON.stringify would
    // pass over it.
    Object.defineProperty(career, "lowerResults", { get: () => null, enumerable: false });
    __careerSkip(1);
  });
  await page.click('[data-crash="back"]');
  await page.click('[data-go="career"]');
  await page.waitForSelector(".hub");
  // Two skips from round 1 led to round 3, and the failed third one must have left no trace. A
  // filled list shows that the career was read anew, without the getter.
  expect(await page.evaluate(() => [__career()!.round, __career()!.lowerResults.length > 0])).toEqual([
    3,
    true,
  ]);
});

test("in a browser with an older zoom everything stands where it does in the others", async () => {
  const open = async (before: () => void) => {
    const page = await openHub({ viewport: { width: 1728, height: 970 }, before });
    await page.evaluate(() => document.documentElement.style.setProperty("--ui-zoom", "1.02"));
    return page;
  };
  // Four elements with four edges each give 16 numbers in a fixed order, so two pages can be
  // compared index by index.
  const edges = (page: Page) =>
    page.evaluate(() =>
      [".hb-card .plate", ".hb-card footer", ".hb-menu .entry", ".tour .ring"].flatMap((place) => {
        const { left, top, right, bottom } = document.querySelector(place)!.getBoundingClientRect();
        return [left, top, right, bottom];
      }),
    );
  // This runs before the game's own scripts, so they start in a browser that lacks the property.
  // The function is sent to the page as text and must not use variables from around it.
  const older = await open(() => Reflect.deleteProperty(Element.prototype, "currentCSSZoom"));
  const standard = await open(() => undefined);
  const furthestApart = async () => {
    const [there, here] = [await edges(older), await edges(standard)];
    return Math.max(...here.map((edge, i) => Math.abs(edge - there[i]!)));
  };
  // Both pages are measured anew on each try until they have settled; the edge that differs most
  // decides, and it may be 4 pixels off.
  await expect.poll(furthestApart, { timeout: 20_000 }).toBeLessThanOrEqual(4);
});
