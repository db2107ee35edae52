import { upperCase } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  readPixels,
  releaseDrawing,
} from "../../platform/canvas.ts";
import { devicePixelRatio, windowEnlargement } from "../../platform/device.ts";
import { colours } from "../../styles/colours.ts";
import { type LedGlyph, ledAccentMarks, ledBelowMarks, ledFont } from "./led_font.ts";
import { type LedIcon, ledIconBitmaps } from "./led_icons.ts";

/** Nine rows of equal length: an accent row, seven rows of letters, and a row for marks below. */
export type LedMatrix = boolean[][];

interface LedStyle {
  /** distance between dots, in the units of the context */
  pitch: number;
  /** colour of lit dots, and of unlit ones when they show */
  on: string;
  off?: string;
  /** blur of lit dots */
  glow?: number;
}

const matrixRows = 9;

/** What each canvas shows. */
const written = new WeakMap<HTMLCanvasElement, string>();

/** Draws a text as dots on a canvas of the page and gives it the size of the text. A hidden board has no room for dots. */
export function drawLedText(
  canvas: HTMLCanvasElement,
  text: string,
  dot: number,
  colour: string,
  columns = 0,
): void {
  if (!(dot > 0)) return;
  const pitch = dot * devicePixelRatio() * windowEnlargement();
  const key = [text, colour, columns, dot, pitch, currentLanguage()].join("|");
  if (written.get(canvas) === key) return;
  written.set(canvas, key);
  const matrix = ledTextRows(text);
  const width = Math.max(matrix[0]!.length, columns);
  canvas.width = Math.ceil(width * pitch);
  canvas.height = Math.ceil(matrixRows * pitch);
  canvas.style.width = `${(width * dot).toFixed(1)}px`;
  canvas.style.height = `${(matrixRows * dot).toFixed(1)}px`;
  const context = canvas.getContext("2d");
  if (!context) return;
  context.clearRect(0, 0, canvas.width, canvas.height);
  drawLedMatrix(
    context,
    matrix,
    0,
    0,
    { pitch, on: colour, off: colours.ledUnlit, glow: 1.2 * pitch },
    width,
  );
}

/** A width in columns centres the matrix in it. */
export function drawLedMatrix(
  context: DrawingContext,
  matrix: LedMatrix,
  left: number,
  top: number,
  { pitch, on, off, glow = 0 }: LedStyle,
  width?: number,
): void {
  const columns = matrix[0]?.length ?? 0;
  const total = width ?? columns;
  const offset = Math.floor((total - columns) / 2);
  const radius = 0.4 * pitch;
  const { a, b } = context.getTransform();
  const scale = Math.hypot(a, b) || 1;
  const sprite = ledDotSprite(on, radius * scale, glow * scale);
  const dark = off ? unlitMatrix(off, pitch * scale, total) : null;
  if (dark) {
    const { surface } = dark;
    context.drawImage(surface, left, top, surface.width / scale, surface.height / scale);
  }
  matrix.forEach((row, y) => {
    for (let x = 0; x < total; x++) {
      const shines = row[x - offset] === true;
      if (!shines && (!off || dark)) continue;
      const centreX = left + (x + 0.5) * pitch;
      const centreY = top + (y + 0.5) * pitch;
      if (sprite) {
        const half = sprite.pad / scale;
        context.drawImage(sprite.drawing.surface, centreX - half, centreY - half, 2 * half, 2 * half);
      } else {
        context.fillStyle = context.shadowColor = shines ? on : off!;
        context.shadowBlur = shines ? glow : 0;
        context.beginPath();
        context.arc(centreX, centreY, radius, 0, 2 * Math.PI);
        context.fill();
      }
    }
  });
  context.shadowBlur = 0;
}

/** In capitals of the current language. */
export function ledTextRows(text: string): LedMatrix {
  const matrix: LedMatrix = Array.from({ length: matrixRows }, () => []);
  const blank = ledFont.get(" ")!;
  for (const character of ledCapitals(text)) {
    const { rows, w = 5, top = "", bottom = "" } = ledGlyph(character) ?? blank;
    matrix.forEach((dots, y) => {
      if (dots.length > 0) dots.push(false);
      const row = y === 0 ? top : y === matrixRows - 1 ? bottom : rows[y - 1]!;
      for (let x = 0; x < w; x++) dots.push(row[x] === "1");
    });
  }
  return matrix;
}

/** Whether every character of the text can be shown. */
export const isLedRenderable = (text: string): boolean =>
  [...ledCapitals(text)].every((character) => ledGlyph(character) !== null);

const ledCapitals = (text: string): string => upperCase(resolveDualText(text));

/** From the font, put together from a letter and its marks, or copied from a system font; else null. */
function ledGlyph(character: string): LedGlyph | null {
  return ledFont.get(character) ?? composedGlyph(character) ?? rasterGlyph(character);
}

function composedGlyph(character: string): LedGlyph | null {
  const [letter, ...marks] = character.normalize("NFD");
  const base = marks.length > 0 && letter ? ledFont.get(letter) : undefined;
  if (!base) return null;
  const above = marks.find((mark) => ledAccentMarks[mark]);
  const below = marks.find((mark) => ledBelowMarks[mark]);
  const glyph: LedGlyph = { ...base };
  if (above || !below) glyph.top = above ? ledAccentMarks[above]! : "00100";
  if (below) glyph.bottom = ledBelowMarks[below]!;
  return glyph;
}

const rasterFont =
  '9px "Noto Sans JP", "Noto Sans KR", "Hiragino Sans", "Apple SD Gothic Neo", "Malgun Gothic", "Yu Gothic", system-ui, sans-serif';
const mostRasterColumns = 10;
const rasterGlyphs = new Map<string, LedGlyph | null>();

function rasterGlyph(character: string): LedGlyph | null {
  let glyph = rasterGlyphs.get(character);
  if (glyph === undefined) {
    glyph = /^\p{L}$/u.test(character) ? copyGlyph(character) : null;
    rasterGlyphs.set(character, glyph);
  }
  return glyph;
}

function copyGlyph(character: string): LedGlyph | null {
  const drawing = makeDrawing(mostRasterColumns, matrixRows, true);
  if (!drawing) return null;
  const { context } = drawing;
  context.font = rasterFont;
  context.textBaseline = "middle";
  const w = clamp(Math.round(context.measureText(character).width), 3, mostRasterColumns);
  context.fillText(character, 0, 4.5, w);
  const pixels = readPixels(drawing);
  releaseDrawing(drawing);
  if (!pixels) return null;
  const rows = Array.from({ length: matrixRows }, (_, y) =>
    Array.from({ length: w }, (_, x) => (pixels[4 * (y * mostRasterColumns + x) + 3]! > 80 ? "1" : "0")).join(
      "",
    ),
  );
  return { w, rows: rows.slice(1, -1), top: rows[0]!, bottom: rows[matrixRows - 1]! };
}

interface DotSprite {
  drawing: OffscreenDrawing;
  /** from its middle to its edge */
  pad: number;
}

const mostSprites = 96;
const dotSprites = new Map<string, DotSprite | null>();

/** A dot with its glow, painted once: blur is far too dear to be drawn dot by dot. Device pixels. */
function ledDotSprite(colour: string, radius: number, blur: number): DotSprite | null {
  const key = `${colour}|${radius.toFixed(2)}|${blur.toFixed(1)}`;
  let sprite = dotSprites.get(key);
  if (sprite !== undefined) return sprite;
  if (dotSprites.size > mostSprites) dotSprites.clear();
  const pad = Math.ceil(radius + 1.6 * blur + 2);
  const drawing = makeDrawing(2 * pad, 2 * pad);
  if (drawing) {
    const { context } = drawing;
    context.fillStyle = colour;
    if (blur > 0) {
      context.shadowColor = colour;
      context.shadowBlur = blur;
    }
    context.beginPath();
    context.arc(pad, pad, radius, 0, 2 * Math.PI);
    context.fill();
  }
  sprite = drawing && { drawing, pad };
  dotSprites.set(key, sprite);
  return sprite;
}

const unlitMatrices = new Map<string, OffscreenDrawing | null>();

/** All dots of a panel that shows nothing: hundreds, of which a text lights a few. Device pixels. */
function unlitMatrix(colour: string, pitch: number, columns: number): OffscreenDrawing | null {
  const key = `${colour}|${pitch.toFixed(2)}|${columns}`;
  let picture = unlitMatrices.get(key);
  if (picture !== undefined) return picture;
  if (unlitMatrices.size > mostSprites) unlitMatrices.clear();
  picture = makeDrawing(Math.ceil(columns * pitch), Math.ceil(matrixRows * pitch));
  if (picture) {
    const { context } = picture;
    context.fillStyle = colour;
    context.beginPath();
    for (let y = 0.5; y < matrixRows; y++) {
      for (let x = 0.5; x < columns; x++) {
        context.moveTo((x + 0.4) * pitch, y * pitch);
        context.arc(x * pitch, y * pitch, 0.4 * pitch, 0, 2 * Math.PI);
      }
    }
    context.fill();
  }
  unlitMatrices.set(key, picture);
  return picture;
}

/** A small picture of dots as inline markup; a key without one shows the pitch. */
export function ledIconSvg(key: string): string {
  const rows = ledIconBitmaps[Object.hasOwn(ledIconBitmaps, key) ? (key as LedIcon) : "saha"].split(" ");
  const dots = (lit: string) =>
    rows.flatMap((row, y) => [...row].map((dot, x) => (dot === lit ? ledIconDot(x, y) : ""))).join("");
  return `<svg class="ledico" viewBox="-.5 -.5 9 7" aria-hidden="true"><path d="${dots("1")}"/><path class="off" d="${dots("0")}"/></svg>`;
}

/**
 * Part of a path: sixty elements for every icon would make each change of the page's style slow. The dot is the round
 * end of a line without length, for the hub's markup is read anew at every tap and holds a thousand of them.
 */
const ledIconDot = (x: number, y: number): string => `M${x} ${y}h0`;
