/*
 * Paints the grass and, as a separate pass, the light that falls on the whole ground. `drawTurf`
 * works from the base colour up through mowing stripes and blades to worn patches, clipped to the
 * pitch's view box. `drawStadiumLight` tints what is already on the canvas, so it has to come
 * after the things it should light. Blades and wear share one seeded generator, so adding a draw
 * in one shifts what follows, while the same code repeats the same turf.
 */
import { halfwayX } from "../engine/constants.ts";
import { SeededRandom } from "../model/random.ts";
import { type DrawingContext, makeDrawing } from "../platform/canvas.ts";
import type { GroundLight } from "./light.ts";
import { type PitchFit, pitchViewBox } from "./pitch_fit.ts";

/**
 * Over a pitch of 105 m, each is about 5.83 m wide.
 */
const stripes = 18;

/** Worn by boots: the places in metres, with their size and how bare they are. */
const wear = [
  [2.2, 34, 2.6, 4.6, 1],
  [102.8, 34, 2.6, 4.6, 1],
  [11, 34, 1.1, 1.1, 0.6],
  [94, 34, 1.1, 1.1, 0.6],
  [halfwayX, 34, 1.9, 1.9, 0.5],
  [27, -0.95, 22, 0.35, 0.5],
  [78, 68.95, 22, 0.35, 0.5],
] as const;

export function drawTurf(context: DrawingContext, fit: PitchFit, light: GroundLight): void {
  const { s, px, py } = fit;
  const { x0, x1, y0, y1 } = pitchViewBox;
  const left = px(x0);
  const top = py(y0);
  const width = (x1 - x0) * s;
  const height = (y1 - y0) * s;
  context.save();
  context.beginPath();
  context.rect(left, top, width, height);
  context.clip();
  context.fillStyle = light.grass;
  context.fillRect(left, top, width, height);
  drawStripes(context, fit);
  const random = new SeededRandom(1234567);
  const grain = context.createPattern(bladeTile(random), "repeat");
  // Without a pattern the grain is left out, but the tile has already used its random numbers, so
  // the worn patches stay the same.
  if (grain) {
    context.fillStyle = grain;
    context.fillRect(left, top, width, height);
  }
  for (const [x, y, rx, ry, bare] of wear) drawWear(context, fit, random, x, y, rx, ry, bare);
  context.restore();
}

/** Mown up and down: the blades lean away from the light and toward it, darker where the roller turned. */
function drawStripes(context: DrawingContext, { s, px, py }: PitchFit): void {
  const width = 105 / stripes;
  const top = py(pitchViewBox.y0);
  const height = (pitchViewBox.y1 - pitchViewBox.y0) * s;
  for (let i = 0; i < stripes; i++) {
    const x = px(i * width);
    const dark = i % 2 === 0;
    const colour = dark ? "0,26,12" : "170,255,120";
    // Both kinds look darker at their edges: the dark tint gets stronger there, from 0.13 to 0.19,
    // and the light one weaker, from 0.06 to 0.035.
    const [edge, middle] = dark ? [0.19, 0.13] : [0.035, 0.06];
    const roller = context.createLinearGradient(x, 0, x + width * s, 0);
    roller.addColorStop(0, `rgba(${colour},${edge})`);
    roller.addColorStop(0.12, `rgba(${colour},${middle})`);
    roller.addColorStop(0.88, `rgba(${colour},${middle})`);
    roller.addColorStop(1, `rgba(${colour},${edge})`);
    context.fillStyle = roller;
    context.fillRect(x, top, width * s, height);
  }
}

const tile = 256;

/** Blades of grass, a pixel wide and a few long, light and dark. */
function bladeTile(random: SeededRandom): CanvasImageSource {
  const drawing = makeDrawing(tile, tile)!;
  const { context } = drawing;
  const image = context.createImageData(tile, tile);
  const { data } = image;
  for (let i = 0; i < 9000; i++) {
    const x = Math.floor(random.next() * tile);
    const y = Math.floor(random.next() * tile);
    const light = random.next() < 0.5;
    const length = 2 + Math.floor(random.next() * 4);
    for (let k = 0; k < length; k++) {
      // Blades wrap from the bottom of the tile to its top, so the repeats join without a seam:
      // one of 4 pixels from row 254 fills rows 254, 255, 0 and 1. Where blades cross, the later
      // one replaces the earlier.
      const at = 4 * (((y + k) % tile) * tile + x);
      data[at] = light ? 214 : 0;
      data[at + 1] = light ? 255 : 22;
      data[at + 2] = light ? 170 : 8;
      data[at + 3] = light ? 12 : 18;
    }
  }
  context.putImageData(image, 0, 0);
  return drawing.surface;
}

/** Bare earth shows between the blades, most in the middle. */
function drawWear(
  context: DrawingContext,
  { s, px, py }: PitchFit,
  random: SeededRandom,
  x: number,
  y: number,
  rx: number,
  ry: number,
  bare: number,
): void {
  // The count grows with area and bareness: a goal mouth gives 2.6 × 4.6 × 40 = 478.4, so 479
  // specks, and a penalty spot 30. The cap limits the work for larger places.
  const specks = Math.min(900, rx * ry * 40 * bare);
  const size = Math.max(1, 0.16 * s);
  for (let i = 0; i < specks; i++) {
    // The sum of two random numbers, less 1, lies between -1 and 1 and is most often near 0, which
    // crowds the specks in the middle. They reach 1.5 times the given radius.
    const from = random.next() + random.next() - 1;
    const to = random.next() + random.next() - 1;
    context.fillStyle = random.next() < 0.6 ? "rgba(128,122,66,0.2)" : "rgba(170,176,104,0.16)";
    context.fillRect(px(x + 1.5 * rx * from), py(y + 1.5 * ry * to), size * (0.6 + random.next()), size);
  }
}

/** Light over everything, from the middle of the canvas outward; at night four pools of floodlight. */
export function drawStadiumLight(
  context: DrawingContext,
  fit: PitchFit,
  width: number,
  height: number,
  { night, glow, vignette }: GroundLight,
): void {
  const reach = Math.max(width, height);
  // Far larger than the canvas, for views that look past its edges: at a width of 1072 it runs
  // from -4288 to 5360. Beyond its outer circle a gradient keeps its last colour, so no border
  // shows.
  const everywhere = () => context.fillRect(-4 * reach, -4 * reach, 9 * reach, 9 * reach);
  const x = width / 2;
  const y = height / 2;
  const inner = 0.2 * Math.min(width, height);

  // soft light brightens the green instead of veiling it
  context.globalCompositeOperation = "soft-light";
  const warm = context.createRadialGradient(x, y, inner, x, y, 0.7 * reach);
  const [colour, middle, outside] = glow;
  warm.addColorStop(0, `rgba(${colour},${middle})`);
  warm.addColorStop(1, `rgba(${colour},${outside})`);
  context.fillStyle = warm;
  everywhere();
  if (night) {
    const radius = 0.42 * (pitchViewBox.x1 - pitchViewBox.x0) * fit.s;
    // One pool on each corner of the view box. They overlap along the sides, as each reaches 0.42
    // of the pitch's length.
    for (const px of [fit.px(pitchViewBox.x0), fit.px(pitchViewBox.x1)]) {
      for (const py of [fit.py(pitchViewBox.y0), fit.py(pitchViewBox.y1)]) {
        const pool = context.createRadialGradient(px, py, 0, px, py, radius);
        pool.addColorStop(0, "rgba(255,246,214,0.75)");
        pool.addColorStop(1 / 3, "rgba(255,246,214,0.26)");
        pool.addColorStop(1, "rgba(255,246,214,0)");
        context.fillStyle = pool;
        context.fillRect(px - radius, py - radius, 2 * radius, 2 * radius);
      }
    }
  }

  // Shadow and vignette are meant to darken plainly, and whoever draws next gets the normal mode
  // back.
  context.globalCompositeOperation = "source-over";
  if (!night) drawRoofShadow(context, fit);
  const edge = context.createRadialGradient(x, y, inner, x, y, 0.7 * reach);
  edge.addColorStop(0, "rgba(0,6,3,0)");
  edge.addColorStop(1, `rgba(0,6,3,${vignette})`);
  context.fillStyle = edge;
  everywhere();
}

/** Layers that give the shadow of the roof its soft edge, and the metres over which it fades. */
const shadowLayers = 12;
/**
 * The layers grow by about 0.22 m each, so the outermost reaches 2.38 m further than the first.
 */
const shadowEdge = 2.6;

/** The sun stands behind the stand above the pitch, and a little to the left of it. */
function drawRoofShadow(context: DrawingContext, { s, px, py }: PitchFit): void {
  const { x0, x1, y0, y1 } = pitchViewBox;
  context.save();
  context.beginPath();
  // The grass and the 1.2 m apron on each side; the stands stay out of the shadow.
  context.rect(px(x0 - 1.2), py(y0 - 1.2), (x1 - x0 + 2.4) * s, (y1 - y0 + 2.4) * s);
  context.clip();
  context.fillStyle = "rgba(4,28,38,0.03)";
  // Each layer is filled on its own so that the tints add up. Where all twelve overlap, about 31
  // percent of the light is gone (1 - 0.97^12), and toward the rim fewer layers remain.
  for (let i = 0; i < shadowLayers; i++) {
    const soft = (shadowEdge * i) / shadowLayers;
    context.beginPath();
    // The top and right sides lie outside the clip, so the soft edge shows on the slanted left
    // side and along the bottom, near 12 m down the pitch.
    context.moveTo(px(x0 + 3 - soft), py(y0 - 2));
    context.lineTo(px(x1 + 2), py(y0 - 2));
    context.lineTo(px(x1 + 2), py(12 + soft));
    context.lineTo(px(x0 + 17 - soft), py(12 + soft));
    context.fill();
  }
  context.restore();
}
