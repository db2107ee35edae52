/*
 * Drives the tap listener and the redraw of src/markup with real mouse and keyboard input on an
 * otherwise empty page. `openScreen` loads both as the global `markup`, starts listening on a new
 * main element and draws the first content. From then on a test redraws with other markup and
 * reads back what the listener noted in `heard`, or where focus, caret and scrolling stand.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { buildPart } from "./build_part.ts";
import { openGame, useBrowser } from "./game.ts";

declare const markup: typeof import("./markup_app.ts");
declare const screen: HTMLElement;
declare const heard: string[];

useBrowser();

/** An empty page whose screen notes down what it hears. */
async function openScreen(html: string): Promise<Page> {
  const page = await openGame("privacy.html");
  // Rows of 40px in a list of 90px: eight of them need at least 320px, which leaves room to scroll
  // by the 70px used below.
  await page.setContent(
    `<style>.scroll { height: 90px; overflow: auto } .scroll > * { height: 40px }</style>`,
  );
  await page.addScriptTag({ content: await buildPart("tests/browser/markup_app.ts", "markup") });
  await page.evaluate((html) => {
    const screen = document.createElement("main");
    document.body.append(screen);
    const heard: string[] = [];
    // Names the listener may report. `other` is not among them, so `data-other` on the first row
    // must stay unheard.
    const known = ["row", "lock", "find", "box", "pick", "close", "open"];
    markup.listenForTaps(
      screen,
      (name, value) => heard.push(`${name} ${value}`),
      (name) => known.includes(name),
    );
    // Later evaluate calls cannot see these local constants, so they are made global. Assigning
    // `screen` replaces the browser's own property of that name.
    Object.assign(globalThis, { screen, heard });
    markup.redrawScreen(screen, html);
  }, html);
  return page;
}

const redraw = (page: Page, html: string) => page.evaluate((html) => markup.redrawScreen(screen, html), html);

test("a tap is heard once, by the control that is meant", async () => {
  const page = await openScreen(`
    <div data-row="1" data-other tabindex="0"><i>row</i><button data-lock="a"><b>lock</b></button>
      <button data-lock="off" disabled>off</button><button id="stranger">stranger</button>
      <label><input type="checkbox" data-box><span>box</span></label></div>
    <div data-row="2" aria-disabled="true">gone</div>
    <input data-find="x"><select data-pick><option>one<option>two</select>
    <section data-close="beside" style="padding:20px"><div role="dialog">dialog</div></section>`);
  // `splice(0)` empties the list while reading it, so each act is judged by its own taps alone.
  const hear = async (act: () => Promise<unknown>) => {
    await act();
    return page.evaluate(() => heard.splice(0));
  };
  expect(await hear(() => page.click("i"))).toEqual(["row 1"]);
  // The button lies inside row 1, yet only the innermost control is reported, not the row as well.
  expect(await hear(() => page.click("b"))).toEqual(["lock a"]);
  // `force` skips Playwright's wait for an enabled element. The row around the disabled button
  // must not answer in its place.
  expect(await hear(() => page.click("[disabled]", { force: true }))).toEqual([]);
  expect(await hear(() => page.click("#stranger"))).toEqual([]);
  expect(await hear(() => page.click("[aria-disabled]", { force: true }))).toEqual([]);
  // A click on the text of a label makes the browser click the checkbox too, and still one tap is
  // to be heard. Ticked, its value is "on"; unticked, it is empty.
  expect(await hear(() => page.click("span"))).toEqual(["box on"]);
  expect(await hear(() => page.click("span"))).toEqual(["box "]);
  // A div gets no click from Enter by itself, while a button does. Both have to be heard exactly
  // once.
  expect(await hear(() => page.focus("[data-row]").then(() => page.keyboard.press("Enter")))).toEqual([
    "row 1",
  ]);
  expect(await hear(() => page.focus("[data-lock]").then(() => page.keyboard.press("Enter")))).toEqual([
    "lock a",
  ]);
  expect(await hear(() => page.selectOption("select", "two"))).toEqual(["pick two"]);
  expect(await hear(() => page.click("[role=dialog]"))).toEqual([]);
  // The point 5, 5 lies in the 20px padding of the section, beside the dialog; the click on the
  // dialog itself was not to close anything.
  expect(await hear(() => page.click("section", { position: { x: 5, y: 5 } }))).toEqual(["close beside"]);
  await page.click("input[data-find]");
  expect(await hear(() => page.keyboard.type("ab"))).toEqual(["find a", "find ab"]);
  await page.keyboard.press("Enter");
  expect(await page.locator(":focus").count()).toBe(0);
});

test("a redraw keeps what the user is at, and nothing of what is gone", async () => {
  const list = (name: string, rows: number[]) =>
    `<div class="scroll" data-list="${name}">${rows.map((row) => `<p data-row="${row}" tabindex="0">${row}</p>`).join("")}</div>`;
  const field = (value: string) => `<label>Name <input data-find value="${value}"></label>`;
  const rows = [1, 2, 3, 4, 5, 6, 7, 8];
  const page = await openScreen(field("") + list("a", rows));
  // On a focused row, caret and value are undefined. The checks use `toMatchObject`, so they look
  // only at the parts they name.
  const state = () =>
    page.evaluate(() => {
      const { selectionStart, value, dataset } = document.activeElement as HTMLInputElement;
      const at = document.querySelector(".scroll")!.scrollTop;
      return { at, caret: selectionStart, value, focus: { ...dataset } };
    });
  await page.evaluate(() => document.querySelector(".scroll")!.scrollTo(0, 70));
  await page.click("input");
  await page.keyboard.type("Selim");
  await page.keyboard.press("ArrowLeft");
  // The new markup moves the field down, gives it the value "S" and puts a second one after it.
  // The focused field keeps the typed "Selim", with the caret at 4 after one step left from 5.
  await redraw(page, `<p>News</p>${field("S")}${field("")}${list("a", rows.slice(0, 7))}`);
  expect(await state()).toMatchObject({ at: 70, caret: 4, value: "Selim" });

  // the same row, wherever it stands now; another list begins at its top
  await page.focus('[data-row="5"]');
  await redraw(page, field("Ada") + list("a", [9, 10, ...rows]));
  expect(await state()).toMatchObject({ focus: { row: "5" } });
  // The focus is now on a row, so the field takes the value of the markup instead of keeping what
  // was typed.
  expect(await page.inputValue("input")).toBe("Ada");
  await redraw(page, field("Ada") + list("b", rows));
  expect(await state()).toMatchObject({ at: 0 });
});

test("a sheet takes the keyboard and gives it back", async () => {
  const page = await openScreen(`<button data-row="1">one</button><button data-open>open</button>`);
  const keys = `<button data-row="1">one</button><button data-open>open</button>`;
  const focus = () => page.evaluate(() => document.activeElement!.textContent);
  await page.focus("[data-open]");
  await redraw(
    page,
    `${keys}<div class="sheet"><div role="dialog"><button data-close>no</button></div></div>`,
  );
  expect(await focus()).toBe("no");
  // While the sheet is open, the controls behind it are inert and out of reach of the keyboard.
  expect(await page.locator("[data-open]").getAttribute("inert")).toBe("");
  await redraw(page, keys);
  expect(await focus()).toBe("open");
  expect(await page.locator("[inert]").count()).toBe(0);
});

test("nothing is redrawn under a finger, and the last drawing counts", async () => {
  const page = await openScreen(`<button data-lock="1">old</button>`);
  // Measured before the press, since the mouse is moved by page coordinates.
  const { x, y } = (await page.locator("button").boundingBox())!;
  await page.mouse.move(x + 5, y + 5);
  await page.mouse.down();
  await redraw(page, "<p>first</p>");
  await redraw(page, `<p>second</p>`);
  expect(await page.textContent("main")).toBe("old");
  await page.mouse.up();
  await page.waitForSelector("p");
  expect(await page.textContent("main")).toBe("second");
  // The old button stayed in place from press to release, so its tap still counts although two
  // drawings were waiting.
  expect(await page.evaluate(() => heard)).toEqual(["lock 1"]);
});

test("a held key beside a sum runs on, faster and faster, with the sum in sight; letting go adds nothing", async () => {
  const markupOf = (n: number) =>
    `<span class="stepper"><button class="key" data-row="-1">-</button><output>${n}</output><button class="key" data-row="1">+</button></span>`;
  const page = await openScreen(markupOf(0));
  // Every tap that is noted now redraws the screen with the new count, even in the middle of a
  // hold. The pattern finds only the output, because the keys hold no digits.
  await page.evaluate(() => {
    const push = heard.push.bind(heard);
    heard.push = (text) => {
      const count = push(text);
      markup.redrawScreen(screen, screen.innerHTML.replace(/>\d+</, `>${count}<`));
      return count;
    };
  });
  const count = () => page.evaluate(() => heard.length);
  await page.click('[data-row="1"]');
  expect(await count()).toBe(1);
  await page.focus('[data-row="-1"]');
  await page.hover('[data-row="1"]');
  await page.mouse.down();
  await page.waitForFunction(() => heard.length >= 15);
  // Read while the mouse is still down: the sum must be redrawn during the hold, not only after
  // it.
  expect(Number(await page.textContent("output"))).toBeGreaterThan(10);
  await page.mouse.up();
  const total = await count();
  // Long enough for a repeat that was not stopped to show itself.
  await page.waitForTimeout(300);
  expect(await count()).toBe(total);
  await page.click('[data-row="1"]');
  await page.keyboard.press("Enter");
  // One from the click and one from Enter, which reaches the key only if the redraw after the
  // click has kept the focus on it.
  expect(await count()).toBe(total + 2);
});
