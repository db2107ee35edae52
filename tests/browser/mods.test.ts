/*
 * Gives the game files with clubs, squads and crests, and checks which world the player then
 * meets: after a restart, in a match, after a removal and in a career that began with an older
 * pack. The files are built in memory: norway makes a country, pack puts it beside a changed
 * Turkish club, and give hands the result to a file key and returns the game's answer. A word such
 * as "Blue" or "Red" runs through the club names, so that the page itself tells which pack it
 * draws from.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { countryPlayers } from "../../src/world_data/people/people_fixture.ts";
import { chooseFile, desktop, openGame, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";

useBrowser();

const clubs = ["a", "b", "c", "d", "e", "f"].map((club) => `nor.${club}`);
/**
 * The last letter of the id becomes the last letter of the name: with "Blue", nor.c is called
 * "Blue C". The tests recognise a pack by these names.
 */
const norway = (word: string) => ({
  format: "marvane-world/1",
  id: "nor",
  name: "Norveç",
  leagues: [{ id: "nor1", name: "Fjord Division", tier: 1, clubs }],
  clubs: Object.fromEntries(
    clubs.map((id) => [
      id,
      { name: `${word} ${id.at(-1)!.toUpperCase()}`, players: countryPlayers(12, "NOR") },
    ]),
  ),
});
/**
 * The id stays the same whatever the word and version, so a second pack made here is an update of
 * the first and not another pack beside it. It changes the squad and the name of one known club
 * and adds a whole country. Its title and author are long on purpose, for the test of sizes.
 */
const pack = (word: string, version: string) => ({
  format: "marvane-pack/1",
  id: "coast",
  title: "Northern Coast 2026-27 of Sixty Fjords, Eleven Islands and a Lighthouse",
  author: "The Old Boots Archive and Many Friends",
  version,
  description: "Clubs from fjord to dyke.",
  clubs: { besiktas: { players: countryPlayers(14) } },
  names: { clubs: { besiktas: { name: `${word} Eagles`, short: "EAG" } } },
  worldData: { index: { format: "marvane-world-index/1", countries: [{ id: "nor" }] }, nor: norway(word) },
});
const square =
  "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
const crests = {
  format: "marvane-crests/1",
  id: "hand-cut",
  title: "Hand-cut",
  author: "Ada",
  version: "1",
  crests: { besiktas: square },
};

/** Gives the game a file, and returns what it says. */
async function give(
  page: Page,
  key: string,
  content: string | object,
  mimeType = "application/json",
): Promise<string> {
  // Text goes in as it is, which lets a test give something that is not JSON; anything else is
  // turned into JSON first.
  const buffer = Buffer.from(typeof content === "string" ? content : JSON.stringify(content));
  await chooseFile(page, key, { name: "file", mimeType, buffer });
  const toast = page.locator(".toast");
  await toast.waitFor();
  const text = (await toast.textContent())!;
  // Removed by hand, because a toast that was still there would end the next call's wait at once,
  // and that call would return the old message.
  await toast.evaluate((element) => element.remove());
  return text;
}

const namesOnTiles = (page: Page): Promise<string[]> => page.locator(".tile b").allTextContents();

test("packs from files are there after a restart, and gone when they are removed", async () => {
  const page = await openGame("?mods", { locale: "en-GB" });
  expect(await give(page, "[data-import]", "{")).toBe("This isn't a pack file");
  expect(await give(page, "[data-import]", pack("Blue", "1"))).toContain("installed. Its clubs and squads");
  await page.click('[data-modtab="logos"]');
  expect(await give(page, "[data-import]", crests)).toBe('"Hand-cut" installed: 1 club has a new crest.');

  await page.reload();
  // The address still ends in "?mods", so the game starts on that screen again and the way home is
  // through its back key.
  await page.click("[data-screen].on [data-back]");
  await page.click('[data-go="quick"]');
  await page.click("[data-countries]");
  await page.click('[data-cc="nor"]');
  expect((await namesOnTiles(page))[0]).toBe("Blue A");
  // countries that the pack does not have are still there
  await page.click("[data-countries]");
  expect(await page.locator("[data-cc]").count()).toBeGreaterThan(60);
  await page.click('[data-cc="tur"]');
  expect((await namesOnTiles(page)).includes("Blue Eagles")).toBe(true);
  await page.waitForSelector('[data-club="besiktas"] .logo');
  await page.click('[data-club="besiktas"]');
  await page.click("[data-kick-off]");
  // A player from the pack's squad has to turn up once the match is being prepared. This relies on
  // countryPlayers giving the same names for the same count, here and in the pack.
  await page.waitForFunction((name) => document.body.textContent.includes(name), countryPlayers(14)[0]!.name);

  // Leads from the match straight to the screen of packs, through a function that the page offers
  // on its global scope.
  await page.evaluate(() => (globalThis as never as { __menu(name: string): void }).__menu("mods"));
  await page.click('[data-modtab="packs"]');
  await page.click("[data-remove]");
  await page.click("[data-screen].on [data-back]");
  await page.click('[data-go="quick"]');
  // The club has its usual name again without a reload, so the removal must reach a world that is
  // already loaded.
  expect((await namesOnTiles(page)).includes("Dolmabahçe SK")).toBe(true);
});

test("a career keeps its world while its pack is updated and removed", async () => {
  const page = await openGame("?mods");
  // The answer isn't looked at, but give has to be awaited: it returns once the game has reported
  // on the pack, and the career needs the country from it.
  await give(page, "[data-import]", pack("Blue", "1"));
  await page.click("[data-screen].on [data-back]");
  await page.click('[data-go="career"]');
  await page.click("[data-file-done]");
  await page.click('[data-open-board="country"]');
  await page.click('[data-cc="nor"]');
  await page.click('[data-mode="dream"]');
  await page.fill("[data-signature]", "Zé");
  await page.click("[data-sign]");
  await page.waitForSelector(".hub .letter");
  const letter = await page.locator(".hub .letter").textContent();
  expect(letter).toContain("Blue");

  await page.evaluate(() => (globalThis as never as { __menu(name: string): void }).__menu("mods"));
  // The update comes first and the removal after it, so by the reload the installed packs hold
  // neither "Blue" nor "Red".
  await give(page, "[data-import]", pack("Red", "2"));
  await page.click("[data-remove]");
  await page.reload();
  await page.click("[data-screen].on [data-back]");
  await page.locator('[data-go="career"]').first().click();
  await page.waitForSelector(".hub");
  // Only the career itself can still know these names. "Red A" here would mean that the update had
  // changed a running career, and no name at all that the removal had emptied it.
  expect(await page.locator(".hub").textContent()).toMatch(/Blue [A-F]/);
});

test.each([
  [phone, "tr-TR"],
  [smallPhone, "en-GB"],
  [desktop, "en-GB"],
])("everything can be read and tapped at %j", async (viewport, locale) => {
  // Touch is decided by comparing with the desktop object itself, so the table above must pass
  // that very object and not a copy of it.
  const page = await openGame("?mods", { viewport, locale, hasTouch: viewport !== desktop });
  const faults = [await sizeFaults(page)];
  await give(page, "[data-import]", pack("Blue", "2026-10-28"));
  faults.push(await sizeFaults(page));
  await page.click('[data-modtab="logos"]');
  await give(page, "[data-import]", crests);
  await page.click("[data-countries]");
  await page.click('[data-cc="tur"]');
  await give(
    page,
    "[data-logo]",
    Buffer.from(square.split(",")[1]!, "base64").toString("latin1"),
    "image/png",
  );
  faults.push(await sizeFaults(page));
  // One list for each look: the screen with nothing installed, with a pack, and with crests and a
  // single logo.
  expect(faults).toEqual([[], [], []]);
});
