/*
 * Paints one stand that runs along x as a construction site, from the back forward: bare rows,
 * then a scaffold with a banner beside the apron, a striped barrier at the edge and a crane jib on
 * top. Sizes are metres times `s`, with floors in pixels that keep thin parts visible at small
 * scales. Rows, bays and stripes may run past the block, so the caller has to clip to it, as
 * `paintStands` does.
 */
import { halfwayX } from "../engine/constants.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { colours } from "../styles/colours.ts";
import { type StandBlock, standGeometry } from "./stand_plan.ts";

/** A stand as a building site. */
export function drawStandWorks(
  context: DrawingContext,
  block: StandBlock,
  s: number,
  px: (x: number) => number,
): void {
  const { x, y, w, h, dir, edge } = block;
  const row = standGeometry.row * s;
  context.fillStyle = colours.seatWorks;
  context.fillRect(x, y, w, h);
  for (let r = 0; r * row < h; r++) {
    context.fillStyle = ["rgba(0,0,0,0.16)", "rgba(255,255,255,0.06)", "rgba(0,0,0,0.08)"][r % 3]!;
    context.fillRect(x, dir === 1 ? edge + r * row : edge - (r + 1) * row, w, 0.5 * row);
  }

  // The scaffold rises at most 7 m from the apron, less in a shallow stand. For `dir` -1 it has to
  // start a band's height above the edge, since rectangles grow downward.
  const band = Math.min(7 * s, h);
  const top = dir === 1 ? edge : edge - band;
  drawScaffold(context, x, top, w, band, s);
  // 0.19 of the band stays free above the banner and 0.19 below it.
  drawBanner(context, px(halfwayX), top + 0.19 * band, Math.min(0.42 * w, 46 * s), 0.62 * band);
  drawHazardStrip(context, x, dir === 1 ? edge : edge - Math.max(2, 0.45 * s), w, s);
  drawCraneJib(context, x + 0.82 * w, top + band / 2, s);
}

function drawScaffold(context: DrawingContext, x: number, y: number, w: number, h: number, s: number): void {
  const bay = 3.2 * s;
  context.strokeStyle = "rgba(196,204,200,0.5)";
  context.lineWidth = Math.max(1, 0.1 * s);
  context.beginPath();
  // Each post is followed by a brace from its foot to the head of the next. Posts, braces and
  // rails share one stroke, so their translucent lines don't build up where they cross.
  for (let at = x; at < x + w; at += bay) {
    context.moveTo(at, y);
    context.lineTo(at, y + h);
    context.lineTo(at + bay, y);
  }
  for (let rail = 0; rail <= 3; rail++) {
    context.moveTo(x, y + (rail * h) / 3);
    context.lineTo(x + w, y + (rail * h) / 3);
  }
  context.stroke();

  // The netting goes over the finished poles, which show through it.
  context.fillStyle = "rgba(234,98,26,0.52)";
  context.fillRect(x, y, w, h);
  context.fillStyle = "rgba(255,200,150,0.2)";
  for (let at = x; at < x + w; at += Math.max(3, 0.5 * s)) context.fillRect(at, y, 1, h);
}

function drawBanner(context: DrawingContext, centre: number, y: number, w: number, h: number): void {
  const left = centre - w / 2;
  const fold = w / 8;
  for (let i = 0; i < 8; i++) {
    const shade = context.createLinearGradient(left + i * fold, 0, left + (i + 1) * fold, 0);
    shade.addColorStop(0, "#c9cdc6");
    shade.addColorStop(0.5, "#e6e8e1");
    shade.addColorStop(1, "#b4b9b1");
    context.fillStyle = shade;
    // The extra pixel closes the seam to the next fold, which then paints over it.
    context.fillRect(left + i * fold, y, fold + 1, h);
  }
}

function drawHazardStrip(context: DrawingContext, x: number, y: number, w: number, s: number): void {
  const height = Math.max(2, 0.45 * s);
  const length = 1.6 * s;
  for (let i = 0; i * length < w; i++) {
    context.fillStyle = i % 2 ? colours.cardYellow : "#14171a";
    context.fillRect(x + i * length, y, length, height);
  }
}

function drawCraneJib(context: DrawingContext, x: number, y: number, s: number): void {
  const from = x - 34 * s;
  const half = 0.45 * s;
  context.strokeStyle = "#e8b93a";
  context.lineWidth = Math.max(1, 0.14 * s);
  context.beginPath();
  context.moveTo(from, y - half);
  context.lineTo(x + 8 * s, y - half);
  context.moveTo(from, y + half);
  context.lineTo(x + 8 * s, y + half);
  // Fourteen braces of 3 m fill the 42 m from `from` to the tip, alternately rising and falling
  // between the two rails.
  for (let i = 0; i < 14; i++) {
    context.moveTo(from + 3 * i * s, y + (i % 2 ? -half : half));
    context.lineTo(from + 3 * (i + 1) * s, y + (i % 2 ? half : -half));
  }
  context.stroke();
}
