/*
 * Paints the ground around the pitch in steps, so that a caller can spread the work: each `next()`
 * finishes one stand, and the first also fills the apron. A stand is clipped to its block and then
 * built up in layers, terrace first, then seats and fans, then the shade of the roof, unless it is
 * the one shown as a building site. One random sequence runs through the seats of all stands, so
 * their order is part of the picture.
 */
import { halfwayX } from "../engine/constants.ts";
import { type DrawingContext, releaseDrawing } from "../platform/canvas.ts";
import { FanPicture } from "./fans.ts";
import type { GroundLight } from "./light.ts";
import { stadiumLook } from "./look.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { layOutSeats } from "./seats.ts";
import { speckle } from "./speckle.ts";
import {
  pitchBlock,
  type StandBlock,
  type StandSection,
  standBlocks,
  standGeometry,
  standRows,
  standSections,
} from "./stand_plan.ts";
import { drawStandWorks } from "./stand_works.ts";

/** Paints the apron and the four stands, each a step. */
export function* paintStands(
  context: DrawingContext,
  fit: PitchFit,
  width: number,
  height: number,
  light: GroundLight,
): Generator<void> {
  const pitch = pitchBlock(fit);
  context.fillStyle = light.apron;
  context.fillRect(pitch.l, pitch.t, pitch.r - pitch.l, pitch.b - pitch.t);

  const sections = standSections(fit, width, height);
  const random = speckle(seatSeed);
  // The two ends come last and span the full drawn height, so they cover the corners of the stands
  // above and below. A block without width or height is skipped and yields no step.
  for (const [i, block] of standBlocks(fit, width, height).entries()) {
    if (block.w <= 0 || block.h <= 0) continue;
    context.save();
    context.beginPath();
    context.rect(block.x, block.y, block.w, block.h);
    context.clip();
    // Index 1 is the stand below the pitch.
    if (i === 1 && stadiumLook?.works) {
      drawStandWorks(context, block, fit.s, fit.px);
    } else {
      drawTerrace(context, fit, block, light);
      drawSeats(context, fit, block, sections, light, random);
      drawRoofShade(context, fit, block, light);
    }
    context.restore();
    yield;
  }
}

export const seatSeed = 7654321;

function drawSeats(
  context: DrawingContext,
  fit: PitchFit,
  block: StandBlock,
  sections: readonly StandSection[],
  light: GroundLight,
  random: () => number,
): void {
  // Rounded outward to whole pixels, so the picture covers the block and is copied back without
  // resampling: from -3.4 with a width of 10, it starts at -4 and is 11 wide.
  const x = Math.floor(block.x);
  const y = Math.floor(block.y);
  const w = Math.ceil(block.x + block.w) - x;
  const h = Math.ceil(block.y + block.h) - y;
  const fans = new FanPicture(x, y, w, h, fit.s, !block.horiz);
  const size = Math.max(1.5, 0.42 * fit.s);
  context.fillStyle = light.seat;
  context.globalAlpha = 0.6;
  let place = 0;
  layOutSeats(fit, block, sections, random, (seatX, seatY, colour, alpha) => {
    // Empty seats are counted too, so a fan's number is that of the place, starting at 1.
    place++;
    // Opacity starts at 0.35 and is full from an `alpha` of about 0.41. Empty seats go straight
    // onto the canvas with the colour and the 0.6 set above, fans into their own picture.
    if (colour) fans.add(seatX, seatY, colour, Math.min(1, 0.35 + 1.6 * alpha), place);
    else context.fillRect(seatX, seatY, size, size);
  });
  // Back to full before the fans are copied, or they would fade by 0.6 as well.
  context.globalAlpha = 1;
  const picture = fans.toDrawing();
  if (picture) context.drawImage(picture.surface, x, y);
  releaseDrawing(picture);
}

/** The roof keeps light from the upper rows. */
export function drawRoofShade(
  context: DrawingContext,
  fit: PitchFit,
  block: StandBlock,
  { roof }: GroundLight,
): void {
  // Signed, so the gradient runs away from the pitch. It spans a full stand of 26 m even where the
  // block is shallower, which then shows just the first part of it.
  const reach = standGeometry.depth * fit.s * block.dir;
  const shade = block.horiz
    ? context.createLinearGradient(0, block.edge, 0, block.edge + reach)
    : context.createLinearGradient(block.edge, 0, block.edge + reach, 0);
  shade.addColorStop(0, `rgba(2,6,4,${roof[0]})`);
  shade.addColorStop(0.4, `rgba(2,6,4,${roof[1]})`);
  shade.addColorStop(1, `rgba(2,6,4,${roof[2]})`);
  context.fillStyle = shade;
  context.fillRect(block.x, block.y, block.w, block.h);
}

/** Steps, stair aisles and what lies behind the last row. */
function drawTerrace(
  context: DrawingContext,
  fit: PitchFit,
  block: StandBlock,
  { terrace }: GroundLight,
): void {
  const { s } = fit;
  const { horiz, edge, dir } = block;
  const row = standGeometry.row * s;
  const depth = horiz ? block.h : block.w;
  const from = horiz ? block.x : block.y;
  const length = horiz ? block.w : block.h;
  const centre = horiz ? fit.px(halfwayX) : fit.py(34);
  const rows = standRows(block, s);
  // The row count is rounded up, so this may be a little more than the depth; the clip cuts the
  // last row.
  const seated = rows * row;
  const first = dir === 1 ? edge : edge - seated;
  /** A rectangle given along the stand and across it. */
  const paint = (along: number, across: number, w: number, h: number) =>
    horiz ? context.fillRect(along, across, w, h) : context.fillRect(across, along, h, w);

  context.fillStyle = terrace;
  context.fillRect(block.x, block.y, block.w, block.h);
  for (let r = 0; r < rows; r++) {
    // Each row is a little lighter than the one before, up to 0.11 at the tenth. The uncovered
    // 0.45 of a row stays dark and reads as the step.
    context.fillStyle = `rgba(255,255,255,${0.05 + Math.min(0.06, 0.006 * r)})`;
    paint(from, dir === 1 ? edge + r * row : edge - (r + 1) * row, length, 0.55 * row);
  }

  const { aisle, stair } = standGeometry;
  const step = Math.max(1, 0.08 * s);
  // Pairs at 6.25 m, 18.75 m and so on from the centre line, the same places that `isStairAisle`
  // reports. One spacing beyond half the length covers a stand whose centre line is off its
  // middle.
  for (let d = aisle / 2; d * s < length / 2 + aisle * s; d += aisle) {
    for (const along of [centre - (d + stair / 2) * s, centre + (d - stair / 2) * s]) {
      context.fillStyle = "rgba(226,232,226,0.09)";
      paint(along, first, stair * s, seated);
      context.fillStyle = "rgba(0,0,0,0.32)";
      for (let r = 0; r <= rows; r++) paint(along, first + r * row, stair * s, step);
    }
  }

  // Space is left behind the seats just where the stand is deeper than its largest number of rows,
  // 31 or about 26.35 m.
  if (depth <= seated) return;
  context.fillStyle = "#070b09";
  paint(from, dir === 1 ? edge + seated : edge - depth, length, depth - seated);
  const rim = Math.max(1.5, 0.5 * s);
  context.fillStyle = "rgba(214,224,216,0.3)";
  paint(from, dir === 1 ? edge + seated : edge - seated - rim, length, rim);
}
