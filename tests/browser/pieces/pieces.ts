/*
 * Builds a page that shows the pieces of the kit side by side, from placeholders in its HTML. The
 * template is copied into each sample first, because the later steps search the document and don't
 * find what is still inside a template. Then the placeholders give way to drawings, and once the
 * fonts are there the light boards are drawn and the texts fitted.
 */
import "../../../src/styles/fonts.css";
import "../../../src/styles/tokens.css";
import "../../../src/styles/kit.css";
import { crestSvg } from "../../../src/markup/crest_drawing.ts";
import { fitTextToWidth } from "../../../src/markup/fit_text.ts";
import { addInstruments } from "../../../src/markup/instruments.ts";
import { starsSvg } from "../../../src/markup/stars.ts";
import { addTrophies } from "../../../src/markup/trophies.ts";
import type { Kit } from "../../../src/model/kits.ts";
import { drawLedText, ledIconSvg } from "../../../src/stadium/led/led.ts";
import { colours } from "../../../src/styles/colours.ts";

// Every piece of the kit in every state, with the game's own styles and drawings: `npm run dev`, then /tests/browser/pieces/

const kits: Readonly<Record<string, Kit>> = {
  kar: ["#7b1e3c", "#6cb4e4"],
  guz: ["#ffd200", "#c8102e"],
  flo: ["#a90432", "#fdb912"],
  dol: ["#141414", "#f4f4f4"],
};

const both = document.querySelector<HTMLTemplateElement>("#both")!;
for (const place of document.querySelectorAll(".sample")) {
  place.append(both.content.cloneNode(true));
  // Radio buttons of one name form one group across the samples, so a choice in one copy would
  // undo the choice in another. With the sample's class added, each differently classed sample has
  // a group of its own.
  for (const radio of place.querySelectorAll<HTMLInputElement>("[type=radio]")) radio.name += place.className;
}

const each = (name: string, markup: (value: string, element: HTMLElement) => string) => {
  // The list is fixed when the loop starts, so elements can be replaced while it runs. The markup
  // is made from the old element before it leaves the page, which is how a crest takes over its
  // class.
  for (const element of document.querySelectorAll<HTMLElement>(`[data-${name}]`)) {
    element.outerHTML = markup(element.getAttribute(`data-${name}`)!, element);
  }
};

each("crest", (club, { className }) =>
  crestSvg(club, kits[club] ?? ["#1d2c5b", "#ffffff"], "mini", className),
);
each("stars", (stars) => starsSvg(Number(stars)));
each("ico", ledIconSvg);
addTrophies();
addInstruments();

// Text measured in a substitute font would be fitted to the wrong width.
await document.fonts.ready;
for (const canvas of document.querySelectorAll<HTMLCanvasElement>("[data-led]")) {
  drawLedText(canvas, canvas.dataset["led"]!, Number(canvas.dataset["dot"]), colours.led);
}
fitTextToWidth(document.querySelectorAll<HTMLElement>("[data-fit]"), 12, true);
// Has to stay last: the browser test measures as soon as this mark is there.
document.documentElement.dataset["drawn"] = "";
