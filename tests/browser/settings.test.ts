/*
 * Drives the settings screen as a player would: offering backup files, saving one, and tapping the
 * settings. Most tests open the game with Ada's career stored, hand over a file made here, and
 * then read the toast, the question or the folder to see whose career is in place. A good file
 * must first be confirmed, so until "yes" is clicked Ada has to stay.
 */
import { truncateSync, writeFileSync } from "node:fs";
import { readFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import {
  chooseFile,
  type OpenOptions,
  openWithStored,
  phone,
  receiveFile,
  sizeFaults,
  smallPhone,
  useBrowser,
} from "./game.ts";
import { playableCareer, storedCareer } from "./stored_career.ts";

useBrowser();

/**
 * The club's name is markup, so that a test can see whether it is shown as plain text. Fields in
 * "change" replace whole fields of the file: { v: 2 } changes the version alone, and a new "data"
 * leaves the manager in "meta" as he was.
 */
const backup = (manager: string, change: object = {}) => {
  const meta = {
    club: "trabzonspor",
    clubName: "<img src=x onerror=alert(1)>",
    season: 2026,
    round: 14,
    manager,
  };
  const file = {
    app: "marvane-save",
    v: 1,
    meta: { ...meta, game: "9.0", at: "x" },
    data: storedCareer(manager),
  };
  return JSON.stringify({ ...file, ...change });
};

/** Ada is playing. */
async function openSettings(options: OpenOptions = {}): Promise<Page> {
  const page = await openWithStored({ "marvane.career.v1": storedCareer("Ada") }, options);
  await page.click('[data-go="settings"]');
  return page;
}

function chooseBackup(page: Page, file: string | Buffer): Promise<void> {
  // A string is taken for a path only if it begins with the folder for temporary files; a backup's
  // JSON begins with a brace and is sent as content.
  const path = typeof file === "string" && file.startsWith(tmpdir());
  const chosen = path ? file : { name: "a.mvb", mimeType: "", buffer: Buffer.from(file) };
  return chooseFile(page, '[data-bak="load"]', chosen);
}

const toast = (page: Page) => page.locator(".toast").textContent();

test("any file offered as a backup is refused in words, or loads", async () => {
  const page = await openSettings();
  const huge = join(tmpdir(), "huge.mvb");
  writeFileSync(huge, "{");
  // Truncating lengthens the file here, from one byte to 100,000,000, filled up with zeros.
  truncateSync(huge, 100e6);
  const packed = gzipSync(backup("Eda", { data: playableCareer("Eda") }));
  // Each file comes with a part of the words that must refuse it.
  const offers: [string | Buffer, string][] = [
    [huge, "isn't a Marvane 11 backup"],
    [Buffer.from([0, 255, 7]), "isn't a Marvane 11 backup"],
    [backup("Eda").slice(0, 200), "isn't a Marvane 11 backup"],
    [packed.subarray(0, 100), "couldn't be opened"],
    [backup("Eda", { v: 2 }), "Update the game first"],
    [backup("Eda", { data: storedCareer("Eda", "trabzonspor", 2027) }), "damaged"],
    // a small file that unpacks to two hundred megabytes
    [gzipSync(Buffer.alloc(200e6)), "isn't a Marvane 11 backup"],
  ];
  for (const [file, refusal] of offers) {
    await chooseBackup(page, file);
    await page.locator(".toast", { hasText: refusal }).waitFor();
    // Several refusals use the same words. If the old toast stayed, the next wait could be met by
    // it before the new file was even read.
    await page.evaluate(() => document.querySelector(".toast")!.remove());
    expect(await page.locator(".folder").textContent()).toContain("Ada");
  }

  await chooseBackup(page, packed);
  await page.locator(".mm-ask .warn").waitFor();
  // The markup in the club's name must not have become an image.
  expect(await page.locator(".mm-ask img").count()).toBe(0);
  // Tells which element has the focus by its data attributes; one that has none gives an empty
  // object.
  const held = () => page.evaluate(() => ({ ...(document.activeElement as HTMLElement).dataset }));
  expect(await held()).toEqual({ in: "no" });
  await page.keyboard.press("Shift+Tab");
  expect(await held(), "the keyboard stays with the question").toEqual({});
  await page.click('[data-in="no"]');
  // After "no" the focus is back on the key that opened the question.
  expect(await held()).toEqual({ bak: "load" });
  expect(await page.locator(".folder").textContent()).toContain("Ada");

  await chooseBackup(page, packed);
  await page.click('[data-in="yes"]');
  await page.click('[data-go="settings"]');
  expect(await page.locator(".folder").textContent()).toContain("Eda");
});

test("a backup whose texts nobody could read through doesn't hold up the game", async () => {
  const page = await openSettings();
  const deep = 640_000;
  // 640,000 characters before the name and 640,000 groups of five after it: 3,840,003 characters
  // in all.
  const name = `${"\u0001".repeat(deep)}Eda${"\u0002Eda\u0003".repeat(deep)}`;
  await chooseBackup(page, gzipSync(backup("Eda", { data: playableCareer(name) })));
  await page.click('[data-in="yes"]');
  await page.click('[data-go="career"]');
  await page.locator(".hb-top").waitFor();
  // The career has to open from the storage too, not only straight from the file.
  await page.reload();
  await page.locator('.pass [data-go="career"]').waitFor();
});

test("a backup that leaves the game comes back whole", async () => {
  const page = await openSettings();
  const download = await receiveFile(page, '[data-bak="save"]');
  expect(download.suggestedFilename()).toBe("Marvane-Karadeniz-FK-2026-27-14h.mvb");
  expect(await toast(page)).toContain("Marvane-Karadeniz-FK-2026-27-14h.mvb");
  expect(await page.locator(".settings").textContent()).toContain("Last backup");
  // The bytes are handed over, not the path, so the file is offered under the name that
  // chooseBackup gives it.
  await chooseBackup(page, await readFile(await download.path()));
  expect(await page.locator(".mm-ask").textContent()).toContain("Ada");
});

test("a setting holds after a restart, and every key can be tapped", async () => {
  const page = await openSettings({ viewport: smallPhone, hasTouch: true });
  for (const key of [
    '[data-cur="KRW"]',
    '[data-num="space"]',
    '[data-date="iso"]',
    '[data-gfx="low"]',
    '[data-snd="0"]',
  ]) {
    await page.click(key);
  }
  // The language comes last, and the settings are opened again before the labels are read, which
  // are then expected in Turkish.
  await page.click('[data-lang="tr"]');
  await page.click('[data-go="settings"]');
  // For "gfx" this gives [data-gfx].on b, the label of the chosen key. "mon" was not tapped, but
  // its label must show the chosen currency as well.
  const chosen = "gfx snd cur mon num date lang".split(" ").map((setting) => `[data-${setting}].on b`);
  expect(await Promise.all(chosen.map((label) => page.innerText(label)))).toEqual([
    "Pil dostu",
    "Kapalı",
    "3,72\u00a0milyar\u00a0₩",
    "3,72\u00a0milyar\u00a0₩",
    "1\u00a0234,5",
    "2026-08-09",
    "Türkçe",
  ]);
  expect(await sizeFaults(page)).toEqual([]);
  // The same screen is measured again at the other phone's size, with the longer-lived choices
  // still in place.
  await page.setViewportSize(phone);
  expect(await sizeFaults(page)).toEqual([]);
});
