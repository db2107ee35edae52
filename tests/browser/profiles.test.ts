/*
 * Opens the pages of clubs, coaches, players and the manager himself from a running career, and
 * measures each part of them in three windows. The career is stored beforehand with a past, so
 * that the history and the honours have something to show. The route goes inwards from the league
 * to a player and back out step by step, and so also tests that each page remembers where it was
 * opened from.
 */
import { expect, test } from "vitest";
import type { SeasonHistoryEntry } from "../../src/club/manager/records.ts";
import { desktop, openWithStored, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";
import { playableCareer } from "./stored_career.ts";

useBrowser();

/** A manager with a past at two clubs. */
function careerWithPast(): string {
  // The numbers agree with each other: 21 wins and 7 draws make 70 points, and with 6 defeats that
  // is 34 rounds.
  const season = { from: 1, to: 34, pos: 2, pts: 70, w: 21, d: 7, l: 6, target: 2, verdict: "met" } as const;
  // Two seasons at each club. The last one also has a title, a cup and a European run; for the
  // other years the condition is false, and spreading false adds nothing.
  const history: SeasonHistoryEntry[] = [2026, 2027, 2028, 2029].map((year) => ({
    ...season,
    season: year,
    club: year < 2028 ? "trabzonspor" : "galatasaray",
    top: { name: "Muhammed Büyükkaraosmanoğlu", goals: 21 },
    ...(year === 2029 && { champion: true, cups: ["kupa"], euroRun: { cup: "uecl", stage: "kpo" } }),
  }));
  // Nine cups over four seasons: three fall in 2026 and two in each of the others, so some seasons
  // hold several.
  const trophies = Array.from({ length: 9 }, (_, i) => ({
    season: 2026 + (i % 4),
    club: "galatasaray",
    cup: "kupa",
  }));
  return JSON.stringify({ ...JSON.parse(playableCareer("Ada")), guided: true, history, trophies });
}

test("any name opens a page that fits the screen, and the way back leads out again", async () => {
  for (const [viewport, locale] of [
    [smallPhone, "tr-TR"],
    [phone, "en-GB"],
    [desktop, "tr-TR"],
  ] as const) {
    const stored = { "marvane.career.v1": careerWithPast() };
    const page = await openWithStored(stored, { viewport, locale, hasTouch: viewport !== desktop });
    await page.click('[data-go="career"]');
    const fits = async (what: string) =>
      expect(await sizeFaults(page), `${locale} ${viewport.width}, ${what}`).toEqual([]);
    // The values are read before the first click, because a click may draw the keys anew; each key
    // is then looked up again by its value. More than one is demanded, since a loop over an empty
    // list would pass without having tested anything.
    const seeParts = async (attribute: string) => {
      const keys = await page
        .locator(`[${attribute}]`)
        .evaluateAll((all, name) => all.map((key) => key.getAttribute(name)!), attribute);
      expect(keys.length).toBeGreaterThan(1);
      for (const key of keys) {
        await page.click(`[${attribute}="${key}"]`);
        await fits(key);
      }
    };

    await page.click('[data-nav="league"]');
    await page.click(".hb-main tr[data-pc]:not(.me)");
    await seeParts("data-cpart");
    await page.click('[data-cpart="kunye"]');
    await page.click("[data-pt]");
    await fits("a coach");
    await page.click("[data-prof-back]");
    await page.click('[data-cpart="kadro"]');
    await page.click(".hb-main tr[data-pp]");
    await seeParts("data-flip");
    // The player was opened from the club and the club from the league, so it takes two steps back
    // to see the league again.
    await page.click("[data-prof-back]");
    await page.click("[data-prof-back]");
    expect(await page.locator(".hb-main [data-sub]").count(), "the league again").toBeGreaterThan(0);

    await page.click('[data-nav="me"]');
    await seeParts("data-mpart");
    await page.click('[data-nav="honours"]');
    await fits("honours");
    await page.close();
  }
});
