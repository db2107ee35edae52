/** Time, frames and the life of the page. Without a page (tests in Node) frames never come and nothing is hidden. */

const hasPage = typeof document !== "undefined";

/** High-resolution clock in milliseconds. */
export const now = (): number => performance.now();

export const wallClock = (): number => Date.now();

export function requestFrame(callback: (now: number) => void): number {
  return hasPage ? requestAnimationFrame(callback) : 0;
}

export function cancelFrame(handle: number): void {
  if (hasPage) cancelAnimationFrame(handle);
}

export type Timer = ReturnType<typeof setTimeout>;

export const after = (milliseconds: number, callback: () => void): Timer =>
  setTimeout(callback, milliseconds);

export function cancelTimer(handle: Timer | null | undefined): void {
  if (handle != null) clearTimeout(handle);
}

export const isPageVisible = (): boolean => !hasPage || document.visibilityState !== "hidden";

export function onVisibilityChange(callback: (visible: boolean) => void): void {
  if (hasPage) document.addEventListener("visibilitychange", () => callback(isPageVisible()));
}

/** Also called when the page is put away with its state kept: the last safe moment to write. */
export function onPageHide(callback: () => void): void {
  if (hasPage) addEventListener("pagehide", callback);
}

let isLeaving = false;

/** While the page is put away: it may not live to hear an answer. */
export const isPageLeaving = (): boolean => isLeaving;

onPageHide(() => {
  isLeaving = true;
  after(0, () => {
    isLeaving = false;
  });
});

let height = 0;

/** Of the window, in page pixels. Browsers lay out the page whenever they are asked for it. */
export function windowHeight(): number {
  if (!hasPage) return 0;
  height ||= innerHeight;
  return height;
}

if (hasPage) {
  addEventListener("resize", () => {
    height = 0;
  });
}

/** Milliseconds. */
const resizeRest = 100;

/** Called when the window has come to rest at another size. */
export function onResized(callback: () => void): void {
  let rest: Timer | undefined;
  addEventListener("resize", () => {
    cancelTimer(rest);
    rest = after(resizeRest, callback);
  });
}

/** The query parameters of the page's address. */
export const pageParams = (): URLSearchParams => new URLSearchParams(hasPage ? location.search : "");

/** The page is served from this very machine. */
export const isLocalHost = (): boolean =>
  hasPage && ["localhost", "127.0.0.1", "[::1]"].includes(location.hostname);

export function reloadPage(): void {
  if (hasPage) location.reload();
}

/** A letter from each of the files that a typeface is split into, as far as European names need them. */
const lettersOfNames = "aş";

/** Resolves when all typefaces that the page asked for are there, or cannot be had. */
export async function fontsReady(...fonts: string[]): Promise<void> {
  if (!hasPage || !document.fonts) return;
  await Promise.allSettled(fonts.map((font) => document.fonts.load(font, lettersOfNames)));
  await document.fonts.ready.catch(() => undefined);
}
