import {
  type Browser,
  type BrowserContextOptions,
  chromium,
  type Download,
  type FileChooser,
  firefox,
  type Locator,
  type Page,
} from "playwright-core";
import { afterAll, beforeAll, expect, inject, onTestFinished, test } from "vitest";
// @ts-expect-error a build tool without types
import { findBrowser } from "../../tools/lib/browser.mjs";

export const phone = { width: 844, height: 390 };
export const smallPhone = { width: 640, height: 360 };
export const desktop = { width: 1366, height: 768 };

const chosenBrowser = process.env["BROWSER"] ?? "chromium";

/** For what the tool can only do there: fingers that travel, the browser's own measurements. */
export const testInChromium = test.skipIf(chosenBrowser !== "chromium");

let browser: Browser;
export const inFirefox = () => browser.browserType().name() === "firefox";

/** Call once at the top of a test file: opens the browser for it, the one that the setting BROWSER names or Chromium. */
export function useBrowser(kind = chosenBrowser): void {
  beforeAll(async () => {
    browser = await (kind === "firefox" ? launchFirefox() : launchChromium());
  });
  afterAll(() => browser?.close());
}

const launchChromium = () =>
  chromium.launch({
    executablePath: findBrowser(),
    args: ["--disable-background-networking", "--disable-component-update", "--disable-sync", "--mute-audio"],
  });

/** A Firefox as players have it; without the channel only one built for the tool would do. */
const launchFirefox = () =>
  firefox.launch({
    channel: "moz-firefox",
    executablePath: findBrowser("firefox"),
    firefoxUserPrefs: {
      "media.volume_scale": "0.0",
      // a mouse: without a window it has no pointer at all
      "ui.primaryPointerCapabilities": 6,
      "ui.allPointerCapabilities": 6,
    },
  });

export interface OpenOptions extends BrowserContextOptions {
  /** runs on the page before the game starts */
  before?: () => void;
  /** errors on the page that this test expects */
  expectErrors?: boolean;
}

/** A fresh device with the game open at the given query. */
export async function openGame(query = "", options: OpenOptions = {}): Promise<Page> {
  const page = await openPage(inject("address") + query, options);
  await page.waitForFunction(() => document.getElementById("cover")?.hidden ?? true);
  return page;
}

/** A device on which an earlier version has left these texts; the game has not been opened on it since. */
export async function openWithStored(
  stored: Readonly<Record<string, string>>,
  options: OpenOptions = {},
): Promise<Page> {
  const page = await openGame("privacy.html", options);
  await page.evaluate((texts) => Object.assign(localStorage, texts), stored);
  await page.goto(inject("address"));
  return page;
}

/** On a fresh device. Errors on the page fail the test. */
export async function openPage(address: string, options: OpenOptions = {}): Promise<Page> {
  const { before, expectErrors, ...context } = options;
  const device = await browser.newContext({ viewport: phone, locale: "en-GB", ...context });
  // Left open, every stadium would go on moving while the next tests run
  if (expect.getState().currentTestName) onTestFinished(() => device.close());
  const page = await device.newPage();
  if (!expectErrors)
    page.on("pageerror", (error) => {
      // Firefox counts what the page's own policy refuses among the errors
      if (error.name !== "Content-Security-Policy") expect.fail(`Error on the page: ${error.stack ?? error}`);
    });
  // Firefox would run it on the empty page before, too, where nothing can be stored
  if (before) await page.addInitScript(`if (origin !== "null") (${before})()`);
  await page.goto(address);
  return page;
}

/** With a finger; in Firefox the tool has only a mouse. */
export const tap = (target: Locator): Promise<void> => (inFirefox() ? target.click() : target.tap());

/** Into an empty field. */
export async function write(page: Page, field: string, text: string): Promise<void> {
  if (!inFirefox()) return page.fill(field, text);
  // where it speaks Turkish, the tool's own way writes nothing
  await page.focus(field);
  await page.evaluate((written) => document.execCommand("insertText", false, written), text);
}

/** Presses a key that asks for a file, and chooses this one. */
export async function chooseFile(
  page: Page,
  key: string,
  file: Parameters<FileChooser["setFiles"]>[0],
): Promise<void> {
  if (inFirefox()) {
    // its chooser is heard of only once on a page
    await page.click(key);
    return page.setInputFiles("input[type=file]", file);
  }
  const [chooser] = await Promise.all([page.waitForEvent("filechooser"), page.click(key)]);
  await chooser.setFiles(file);
}

/** Presses a key that hands the user a file. */
export async function receiveFile(page: Page, key: string): Promise<Download> {
  const received = async (act: Promise<void>) => (await Promise.all([page.waitForEvent("download"), act]))[0];
  if (inFirefox()) {
    // it is silent about a page's files until one came from a data address
    await received(
      page.evaluate(() =>
        Object.assign(document.createElement("a"), { href: "data:,", download: "first" }).click(),
      ),
    );
  }
  return received(page.click(key));
}

/** Everything on the screen that is too small to tap or read, or that does not fit its place. */
export function sizeFaults(page: Page): Promise<string[]> {
  // em by which a font may be taller than its line: Firefox counts that as text
  const overhang = inFirefox() ? 0.3 : 0;
  return page.evaluate((overhang) => {
    const least = matchMedia("(pointer: fine)").matches ? 32 : 38;
    const faults: string[] = [];
    const note = (element: Element, fault: string) =>
      faults.push(`${fault}: ${(element.textContent ?? "").trim().replace(/\s+/g, " ").slice(0, 40)}`);

    for (const element of document.querySelectorAll("body *:not(svg, svg *)")) {
      const { width, height } = element.getBoundingClientRect();
      const style = getComputedStyle(element);
      if (!width || !height || style.visibility === "hidden") continue;

      if (element.matches("button, a, input, select")) {
        // A small key reaches beyond its edge, and a field is tapped through its whole label
        const reach = -2 * Math.min(0, Number.parseFloat(getComputedStyle(element, "::before").top) || 0);
        const label = element.closest("label") ?? element;
        const place = label.getBoundingClientRect();
        const wide = Math.max(width, place.width);
        const high = Math.max(height, place.height) + reach;
        if (high < least || wide < 32) note(element, `tap ${Math.round(wide)} x ${Math.round(high)}`);
      }
      if (![...element.childNodes].some((node) => node.nodeType === 3 && node.nodeValue?.trim())) continue;
      if (Number.parseFloat(style.fontSize) < 12) note(element, `type ${style.fontSize}`);
      if (style.display !== "inline" && element.scrollWidth > element.clientWidth + 1)
        note(element, `text ${element.scrollWidth} in ${element.clientWidth}`);
      const room = element.clientHeight + 3 + overhang * Number.parseFloat(style.fontSize);
      if (style.overflowY === "hidden" && element.scrollHeight > room)
        note(element, `text ${element.scrollHeight} high in ${element.clientHeight}`);
    }
    return faults;
  }, overhang);
}
