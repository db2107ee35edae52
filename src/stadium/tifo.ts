/*
 * Turns kit colours and a crest into a picture made of cards held up in the home end, and draws it
 * as a sheet that is pulled over the stand. The design is first painted upright on a small canvas,
 * then its pixels are sampled once per seat and laid out turned by a quarter, so that it reads
 * upright from the pitch. `buildTifoMosaic` does this once; `drawTifoSheet` then copies the
 * finished cards for each frame. Both the layout and the sampling count rows from the pitch
 * outward.
 */
import { colourDistance } from "../model/colours.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  paintNow,
  readPixels,
} from "../platform/canvas.ts";
import { colourLuminance } from "./paint.ts";
import { type PitchFit, pitchViewBox } from "./pitch_fit.ts";
import { speckle } from "./speckle.ts";
import { isStairAisle, standGeometry, standRowCount } from "./stand_plan.ts";

/** The home end from one corner to the other, in metres along the stand, from its third row up. */
export const tifoArea = { y0: -1, y1: 69, k0: 2 } as const;

/** Pixels per metre of the design. */
const scale = 6;
const designWidth = (tifoArea.y1 - tifoArea.y0) * scale;
const designRows = standRowCount - tifoArea.k0;
/**
 * 29 rows of 0.85 m at 6 pixels a metre make 148 pixels, against a width of 420.
 */
const designHeight = Math.round(designRows * standGeometry.row * scale);

interface TifoDesign {
  /** home kit colours */
  kit: readonly string[];
  /** side bands, sunburst or halves */
  pattern: number;
  crest: CanvasImageSource | null;
}

/** The cards of the design, held up seat by seat. */
export interface TifoMosaic {
  cards: OffscreenDrawing;
  /** canvas pixels of its upper left corner, and its size */
  x: number;
  y: number;
  w: number;
  h: number;
}

const nearBlack = "#141414";
const offWhite = "#f4f4ee";

/** Null when the design's pixels may not be read: its crest may come from elsewhere. */
export function buildTifoMosaic(fit: PitchFit, design: TifoDesign): TifoMosaic | null {
  const pixels = designPixels(design);
  if (!pixels) return null;
  const { s } = fit;
  const row = standGeometry.row * s;
  // The apron's left edge, where row 0 begins; rows climb from here toward smaller x.
  const edge = fit.px(pitchViewBox.x0 - standGeometry.apron);
  const w = designRows * row;
  const x = Math.floor(edge - standRowCount * row);
  const y = Math.floor(fit.py(tifoArea.y0));
  const h = Math.ceil((tifoArea.y1 - tifoArea.y0) * s) + 1;
  // The spare pixel in each direction makes up for the fraction lost when `x` and `y` are rounded
  // down.
  const cards = makeDrawing(Math.ceil(w) + 1, h);
  if (!cards) return null;
  const { context } = cards;
  context.fillStyle = "rgba(6,10,8,0.6)";
  context.fillRect(0, 0, w, h);
  const random = speckle(99173);
  for (let r = tifoArea.k0; r < standRowCount; r++) {
    const across = edge - (r + 1) * row + 0.04 * row - x;
    const line = Math.floor(((standRowCount - r - 0.5) / designRows) * designHeight);
    for (let along = tifoArea.y0 + 0.3; along < tifoArea.y1; along += 0.55) {
      // Stairs stay free, and about three in a hundred other places have no card. 34 is the
      // stand's centre line, from which aisles are measured. The stair test comes first, so a
      // place on the stairs uses up no random number.
      if (isStairAisle(along - 34) || random() < 0.03) continue;
      // Mirrored, because someone facing this end from the pitch has larger y on the left.
      const column = Math.floor(((tifoArea.y1 - along) / (tifoArea.y1 - tifoArea.y0)) * designWidth);
      const at = 4 * (line * designWidth + column);
      // Cards differ in brightness from 0.9 to 1.04, so a channel at 255 has to be capped below.
      const light = 0.9 + 0.14 * random();
      const channel = (i: number) => Math.min(255, Math.round(pixels[at + i]! * light));
      context.fillStyle = `rgb(${channel(0)},${channel(1)},${channel(2)})`;
      // Cards are 0.48 m long at a spacing of 0.55 m, which leaves a thin dark gap between
      // neighbours.
      context.fillRect(across, fit.py(along - 0.24) - y, 0.78 * row, 0.48 * s);
    }
  }
  paintNow(cards);
  return { cards, x, y, w: cards.surface.width, h };
}

/**
 * Four bytes a pixel, line by line from the top left, as the index in `buildTifoMosaic` expects.
 */
function designPixels({ kit, pattern, crest }: TifoDesign): Uint8ClampedArray | null {
  const drawing = makeDrawing(designWidth, designHeight, true);
  if (!drawing) return null;
  paintTifoDesign(drawing.context, kit, pattern, crest);
  return readPixels(drawing);
}

function paintTifoDesign(
  context: DrawingContext,
  kit: readonly string[],
  pattern: number,
  crest: CanvasImageSource | null,
): void {
  const a = kit[0] ?? "#c9cfd6";
  const dark = colourLuminance(a) <= 0.5;
  let b = kit[1] ?? offWhite;
  // Colours less than about 79.5 apart would blur into one from afar, so the second gives way to a
  // contrasting neutral. This also catches the off-white default beside a pale kit.
  if (colourDistance(a, b) / 441.67 < 0.18) b = dark ? offWhite : nearBlack;
  // The order matters: the border covers the ends of the pattern, and the medallion hides the
  // point where the rays meet.
  paintPattern(context, pattern, a, b);
  paintBorder(context, pattern, a, b);
  paintMedallion(context, a, b, crest);
}

function paintPattern(context: DrawingContext, pattern: number, a: string, b: string): void {
  const w = designWidth;
  const h = designHeight;
  context.fillStyle = a;
  context.fillRect(0, 0, w, h);
  context.fillStyle = b;
  if (pattern === 0) {
    const band = 0.2 * w;
    context.fillRect(0, 0, band, h);
    context.fillRect(w - band, 0, band, h);
    context.fillStyle = a;
    const line = 0.8 * scale;
    // A thin line in the first colour inside each band, one line's width from its inner edge.
    context.fillRect(band - 2 * line, 0, line, h);
    context.fillRect(w - band + line, 0, line, h);
  } else if (pattern === 1) {
    // Seven rays, each a fourteenth of a turn wide with a gap as wide after it. The radius is the
    // full width, so they reach past the corners.
    for (let i = 0; i < 7; i++) {
      const centre = (i * 4 * Math.PI) / 14;
      context.beginPath();
      context.moveTo(w / 2, h / 2);
      context.arc(w / 2, h / 2, w, centre - Math.PI / 14, centre + Math.PI / 14);
      context.fill();
    }
  } else {
    context.fillRect(w / 2, 0, w / 2, h);
  }
}

function paintBorder(context: DrawingContext, pattern: number, a: string, b: string): void {
  const w = designWidth;
  const h = designHeight;
  // Half of the stroke falls outside the canvas, so 1.2 m of it shows.
  context.lineWidth = 2.4 * scale;
  context.strokeStyle = pattern === 0 ? a : b;
  context.strokeRect(0, 0, w, h);
  // The right half is already in `b`, so its border is painted again in `a` to stand out.
  if (pattern === 2) {
    context.save();
    context.beginPath();
    context.rect(w / 2, 0, w / 2, h);
    context.clip();
    context.strokeStyle = a;
    context.strokeRect(0, 0, w, h);
    context.restore();
  }
}

/** With the club's crest, or a star where there is none. */
function paintMedallion(
  context: DrawingContext,
  a: string,
  b: string,
  crest: CanvasImageSource | null,
): void {
  const w = designWidth;
  const h = designHeight;
  const medallion = h / 2;
  const centre = colourLuminance(a) < 0.45 ? offWhite : nearBlack;
  // Discs from large to small, each leaving a ring of the one before: radii of 74, 68 and 61.4
  // pixels.
  for (const [inset, colour] of [
    [0, a],
    [1, b],
    [2.1, centre],
  ] as const) {
    context.fillStyle = colour;
    context.beginPath();
    context.arc(w / 2, h / 2, medallion - inset * scale, 0, 2 * Math.PI);
    context.fill();
  }
  if (crest) {
    const tall = 0.74 * h;
    const wide = (tall * 100) / 120;
    context.drawImage(crest, (w - wide) / 2, (h - tall) / 2, wide, tall);
    return;
  }
  context.fillStyle = a;
  context.beginPath();
  // Outer and inner points alternate, starting straight up at minus a quarter turn. The first
  // `lineTo` on an empty path just sets the start, and `fill` closes the shape.
  for (let i = 0; i < 10; i++) {
    const angle = (i / 5 - 0.5) * Math.PI;
    const radius = (i % 2 ? 0.3 : 0.7) * medallion;
    context.lineTo(w / 2 + radius * Math.cos(angle), h / 2 + radius * Math.sin(angle));
  }
  context.fill();
}

/** The sheet of cards pulled up over the stand behind a wavy front edge. */
export function drawTifoSheet(
  context: DrawingContext,
  mosaic: TifoMosaic,
  s: number,
  now: number,
  alpha: number,
  raise: number,
): void {
  const { x, y, w, h, cards } = mosaic;
  const bottom = y + h;
  // At a raise of 0 the front lies 3 m below the cards and at 1 it lies 3 m above them. The waves
  // reach 1.5 m at most, so the cards are fully hidden or fully shown at the two ends.
  const front = bottom + 3 * s - raise * (h + 6 * s);
  const step = Math.max(2, 0.8 * s);
  const traceFront = () => {
    for (let at = x; at < x + w + step; at += step) {
      const wave = 1.1 * s * Math.sin(at / (2.3 * s) + 1.7) + 0.4 * s * Math.sin(at / (0.9 * s));
      context.lineTo(at, front + wave);
    }
  };
  context.save();
  context.globalAlpha = alpha;
  context.beginPath();
  traceFront();
  context.lineTo(x + w + step, bottom + 6 * s);
  context.lineTo(x, bottom + 6 * s);
  context.closePath();
  // A second save, so that the clip and the blend mode can be dropped before the front edge is
  // stroked while `alpha` stays; still clipped, the edge would lose its outer half.
  context.save();
  context.clip();
  context.drawImage(cards.surface, x, y);

  // a warm sheen travels up the sheet
  const centre = bottom - (((now / 1000) * 0.22) % 1.3) * h;
  const sheen = context.createLinearGradient(0, centre - 9 * s, 0, centre + 9 * s);
  sheen.addColorStop(0, "rgba(255,240,205,0)");
  sheen.addColorStop(0.5, "rgba(255,240,205,0.13)");
  sheen.addColorStop(1, "rgba(255,240,205,0)");
  context.globalCompositeOperation = "lighter";
  context.fillStyle = sheen;
  context.fillRect(x, centre - 9 * s, w, 18 * s);
  context.restore();

  // The pale hem is drawn while the sheet is moving. The path is traced anew because the clip
  // shape also has sides and a bottom.
  if (raise > 0 && raise < 1) {
    context.beginPath();
    traceFront();
    context.strokeStyle = offWhite;
    context.lineWidth = 1.1 * s;
    context.lineJoin = "round";
    context.stroke();
  }
  context.restore();
}
