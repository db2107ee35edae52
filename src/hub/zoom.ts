import { clamp } from "../model/clamp.ts";
import { readSetting, writeSetting } from "../model/settings.ts";
import { hasStandardZoom } from "../platform/device.ts";

const zoomKey = "marvane.ui.zoom";
const smallest = 70;
const largest = 110;
const usual = 86;
export const zoomStep = 4;

/** Pixels of the hub's own measure from which a list and what is open in it stand side by side. */
const wideLayout = 860;

/** Pixels of the screen below which a phone is small. */
const smallScreen = 760;

/** Below it, in the hub's own measure, a ranking that spreads its columns out has no room for the names. */
const tightLayout = 1500;

/** Below it, in the hub's own measure, a small phone shows the hub larger than it was drawn for: pages leave out what can be spared. */
const crampedLayout = 700;

/** Per cent. */
export let uiZoom = usual;

/** Called once, at start. */
export function startUiZoom(): void {
  const stored = Number(readSetting(zoomKey) ?? Number.NaN);
  uiZoom = stored >= smallest && stored <= largest ? stored : usual;
  document.documentElement.classList.toggle("older-zoom", !hasStandardZoom());
  applyUiZoom();
  addEventListener("resize", applyUiZoom);
}

export function setUiZoom(percent: number): void {
  uiZoom = clamp(Math.round(percent), smallest, largest);
  writeSetting(zoomKey, String(uiZoom));
  applyUiZoom();
}

export const isWideLayout = (): boolean => ownWidth() >= wideLayout;
const ownWidth = (): number => innerWidth / (uiZoom / 100);

/** The style sheet goes by the same answer: below it a `.split` shows one of its halves. */
function applyUiZoom(): void {
  const { style, classList } = document.documentElement;
  style.setProperty("--ui-zoom", String(uiZoom / 100));
  classList.toggle("narrow", !isWideLayout());
  // enlarged, the hub finds no more room on a larger phone than on a small one
  classList.toggle("compact", innerWidth < smallScreen || !isWideLayout());
  // on a larger desk the type has grown with the window
  const typeScale = Number(getComputedStyle(document.documentElement).getPropertyValue("--window")) || 1;
  classList.toggle("tight", ownWidth() / typeScale < tightLayout);
  classList.toggle("cramped", ownWidth() < crampedLayout);
}
