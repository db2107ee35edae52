/*
 * Paints the menu's title board as rows of LED dots: two titles that light up from the left and a
 * ticker that runs below them. drawTitleBoard is called with the menu time and derives all sizes
 * from one dot size. composeMenuTicker sets the ticker's text beforehand; drawMenuTicker then
 * copies the part on view from a strip drawn once. Titles and ticker both remember what they last
 * painted, so a frame that would look the same costs almost nothing.
 */
import { upperCase } from "../i18n/labels.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { translate } from "../i18n/translate.ts";
import { clamp } from "../model/clamp.ts";
import { makeDrawing, type OffscreenDrawing, releaseDrawing } from "../platform/canvas.ts";
import { devicePixelRatio, windowEnlargement } from "../platform/device.ts";
import { drawLedMatrix, isLedRenderable, type LedMatrix, ledTextRows } from "../stadium/led/led.ts";
import { colours } from "../styles/colours.ts";

export interface TitleBoard {
  title: HTMLCanvasElement;
  subtitle: HTMLCanvasElement;
  ticker: HTMLCanvasElement;
}

const unlitTitle = "rgb(255 190 90 / 0.075)";
const unlitTicker = "rgb(255 190 90 / 0.06)";

/**
 * Changed only together with tickerLedRows: the text is part of the strip's key, the rows are what
 * gets drawn.
 */
let tickerText = "";
let tickerLedRows: LedMatrix = ledTextRows("");
/** The whole text of the ticker, drawn once. */
let tickerStripCache: { key: string; drawing: OffscreenDrawing } | null = null;
/**
 * Names the last ticker picture painted: strip key, columns and first column.
 */
let shownTicker = "";

/** Seconds of menu time. A still board has its titles lit at once, and turns the ticker by whole pages. */
export function drawTitleBoard(board: TitleBoard, t: number, still: boolean): void {
  const dot = menuLedDotSize(innerWidth, innerHeight);
  // Four seconds ahead, both sweeps are over even at t = 0: the subtitle, which starts at 0.8, has
  // had 3.2 s for a sweep of 0.7 s.
  const time = still ? t + 4 : t;
  const subtitle = translate("KULÜP MENAJERİ", "CLUB MANAGER");
  const width = Math.max(
    drawLedTitle(board.title, "MARVANE 11", dot, time, 0.55),
    drawLedTitle(board.subtitle, subtitle, 0.42 * dot, time, 0.8),
  );
  drawMenuTicker(board.ticker, t, width + 6 * dot, Math.max(1.8, 0.36 * dot), still);
}

/** Page pixels between the dots of the title, for a window of that size. */
function menuLedDotSize(width: number, height: number): number {
  // A 1280 by 720 window gets 8.06. An upright 320 by 568 one gets (320 - 84) / 46 = 5.13, and a
  // flat 844 by 390 one 0.0098 * 390 = 3.82.
  if (width >= 1100 && height >= 600) return Math.min(0.0112 * height, 0.0063 * width, 8.6);
  return height > width
    ? clamp(Math.min((width - 84) / 46, 0.011 * height), 3.2, 5.6)
    : clamp(Math.min(0.0098 * height, 0.0056 * width), 3, 5.2);
}

/** What the ticker says: the career's headlines, or without them what the game has to offer. */
export function composeMenuTicker(headlines: readonly string[], offers: readonly string[]): void {
  // A headline with nothing left to show becomes empty and is dropped; if all go that way, the
  // offers take over.
  const news = headlines.map(ledSafeText).filter(Boolean);
  // Each item ends with the separator, the last one too, so the text can follow itself without a
  // seam.
  tickerText = (news.length > 0 ? news : offers).map((item) => `${item} · `).join("");
  tickerLedRows = ledTextRows(tickerText);
}

const titleRows = new Map<string, LedMatrix>();

/** Draws a title that lights up column by column from `start` on, and returns its width in page pixels. */
export function drawLedTitle(
  canvas: HTMLCanvasElement,
  text: string,
  pitch: number,
  t: number,
  start: number,
): number {
  const matrix = titleRows.get(text) ?? ledTextRows(text);
  titleRows.set(text, matrix);
  const columns = matrix[0]!.length;
  // Columns the light has passed, six more than the title has in every 0.7 s. With 60 columns that
  // is 66 per 0.7 s, and the title is done past 100, about 1.06 s after `start`.
  const swept = Math.max(0, (t - start) / 0.7) * (columns + 6);
  const done = swept > columns + 40;
  const mark = `${text}|${pitch}|${canvasRatio()}`;
  // The mark is kept on the canvas element, so a new canvas gets painted even if the same title
  // was finished on an old one. Until the sweep is done the mark stays empty and every frame
  // paints.
  if (done && canvas.dataset["drawn"] === mark) return columns * pitch;
  canvas.dataset["drawn"] = done ? mark : "";

  const context = sizeCanvasForScreen(canvas, columns * pitch, 9 * pitch);
  if (!context) return columns * pitch;
  context.clearRect(0, 0, columns * pitch, 9 * pitch);
  // A flash after the last column is lit: it grows from columns + 4, peaks at columns + 14 and is
  // gone at columns + 24. That is well before `done`, so the picture that stays has the plain
  // colour and glow.
  const glint = Math.max(0, 1 - Math.abs(swept - columns - 14) / 10);
  const lit = swept < columns ? matrix.map((row) => row.map((on, x) => on && x < swept)) : matrix;
  drawLedMatrix(context, lit, 0, 0, {
    pitch,
    on: glint > 0 ? colours.ledGlint : colours.led,
    off: unlitTitle,
    glow: pitch * (1.3 + glint),
  });
  return columns * pitch;
}

export function drawMenuTicker(
  canvas: HTMLCanvasElement,
  t: number,
  width: number,
  pitch: number,
  still: boolean,
): void {
  const columns = Math.floor(width / pitch);
  const total = tickerLedRows[0]!.length;
  // An empty text has no columns, and the remainder below needs a total above zero.
  if (!total) return;
  // A still board jumps by one full width every 6 s; a moving one waits 1.1 s, then runs 14
  // columns a second. Whole columns keep the dots on their grid.
  const scrolled = still ? Math.floor(t / 6) * columns : Math.floor(Math.max(0, t - 1.1) * 14);
  const first = scrolled % total;
  const strip = tickerStrip(pitch);
  // Read after tickerStrip, which may just have replaced the cache and its key.
  const shown = `${tickerStripCache?.key}|${columns}|${first}`;
  if (!strip || shown === shownTicker) return;
  shownTicker = shown;

  const context = sizeCanvasForScreen(canvas, columns * pitch, 9 * pitch);
  if (!context) return;
  context.clearRect(0, 0, columns * pitch, 9 * pitch);
  // Starts left of the edge and repeats the strip until the width is full: with 40 columns of
  // text, 100 on view and first = 30, copies go to -30, 10, 50 and 90.
  for (let x = -first; x < columns; x += total) {
    context.drawImage(strip.surface, x * pitch, 0, total * pitch, 9 * pitch);
  }
}

function tickerStrip(pitch: number): OffscreenDrawing | null {
  const ratio = canvasRatio();
  const key = `${tickerText}|${pitch}|${ratio}`;
  if (tickerStripCache?.key === key) return tickerStripCache.drawing;
  // The old strip is given back before a new one is made. If none can be made, the cache becomes
  // null and the next frame tries again.
  releaseDrawing(tickerStripCache?.drawing);
  const drawing = makeDrawing(tickerLedRows[0]!.length * pitch * ratio, 9 * pitch * ratio);
  tickerStripCache = drawing && { key, drawing };
  if (drawing) {
    const dot = pitch * ratio;
    drawLedMatrix(drawing.context, tickerLedRows, 0, 0, {
      pitch: dot,
      on: colours.ledTicker,
      off: unlitTicker,
      glow: dot,
    });
  }
  return drawing;
}

/** Without the signs that have no dots. */
export function ledSafeText(text: string): string {
  // Curly quotes and long dashes are replaced before the check for dots, which could otherwise
  // turn them into spaces. Spreading the string keeps an emoji together as one character.
  const plain = resolveDualText(text).replace(/[“”"]/g, "'").replace(/[–—]/g, "-");
  return [...upperCase(plain)]
    .map((character) => (isLedRenderable(character) ? character : " "))
    .join("")
    .replace(/\s+/g, " ")
    .trim();
}

const canvasRatio = (): number => Math.min(2, devicePixelRatio()) * windowEnlargement();

/** The context is scaled to page pixels. */
export function sizeCanvasForScreen(
  canvas: HTMLCanvasElement,
  width: number,
  height: number,
): CanvasRenderingContext2D | null {
  const ratio = canvasRatio();
  const pixelWidth = Math.round(width * ratio);
  const pixelHeight = Math.round(height * ratio);
  // Setting the size of a canvas wipes it, even to the same value, so this happens only on a real
  // change.
  if (canvas.width !== pixelWidth || canvas.height !== pixelHeight) {
    canvas.width = pixelWidth;
    canvas.height = pixelHeight;
  }
  canvas.style.width = `${width}px`;
  canvas.style.height = `${height}px`;
  const context = canvas.getContext("2d");
  // Sets the scale afresh instead of multiplying it, so repeated calls don't add up.
  context?.setTransform(ratio, 0, 0, ratio, 0, 0);
  return context;
}
