/*
 * Adds up what a fresh device has fetched by the time the menu stands, pictures left out, and
 * checks that no JSON file is among it.
 */
import { expect, test } from "vitest";
import { openGame, useBrowser } from "./game.ts";

useBrowser();

test("little is sent before the menu stands, and no country's file", async () => {
  const page = await openGame();
  const sent = await page.evaluate(() =>
    performance
      .getEntriesByType("resource")
      .map((entry) => entry as PerformanceResourceTiming)
      .map(({ name, encodedBodySize }) => ({ name: name.split("/").pop()!, size: encodedBodySize })),
  );
  const pictures = /\.(webp|svg|png)$/;
  const size = sent.filter(({ name }) => !pictures.test(name)).reduce((sum, entry) => sum + entry.size, 0);
  // The lower bound catches a measurement that missed the files, which would pass the upper one.
  expect(size).toBeGreaterThan(50_000);
  expect(size).toBeLessThan(400_000);
  expect(sent.filter(({ name }) => name.endsWith(".json"))).toEqual([]);
});
