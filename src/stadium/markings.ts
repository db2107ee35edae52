/*
 * Paints the lines, spots and corner flags of the pitch, scaling metres to pixels with the fit it
 * is given. Lines, circle, boxes and arcs are gathered in a single path and stroked once. The
 * tracing helpers only add to the path that is open, while the drawing helpers begin their own, so
 * the latter may run only after that stroke.
 */
import {
  halfwayX,
  penaltyAreaDepth,
  penaltyAreaHalfWidth,
  pitchCentreY,
  restartDistance,
} from "../engine/constants.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { colours } from "../styles/colours.ts";
import type { PitchFit } from "./pitch_fit.ts";

const goalAreaDepth = 5.5;
const goalAreaHalfWidth = 9.16;
const penaltySpotDistance = 11;
/** The arc shows only outside the penalty area. */
const arcHalfAngle = Math.acos((penaltyAreaDepth - penaltySpotDistance) / restartDistance);

export function drawPitchMarkings(context: DrawingContext, fit: PitchFit): void {
  const { s, px, py } = fit;
  context.strokeStyle = colours.markings;
  context.fillStyle = colours.markings;
  // Up to a scale of 10 pixels a metre the width stays at 1.2 pixels, so that small pitches keep
  // visible lines.
  context.lineWidth = Math.max(1.2, 0.12 * s);
  context.lineJoin = "round";
  context.lineCap = "butt";

  // one path, so that crossing lines do not add up to a brighter spot
  context.beginPath();
  context.rect(px(0), py(0), 105 * s, 68 * s);
  context.moveTo(px(halfwayX), py(0));
  context.lineTo(px(halfwayX), py(68));
  traceArc(context, px(halfwayX), py(pitchCentreY), restartDistance * s, 0, 2 * Math.PI);
  // The sign turns depths toward the middle: the right-hand spot lies at 105 - 11 = 94.
  for (const inward of [1, -1]) {
    const line = inward === 1 ? 0 : 105;
    tracePitchBox(context, fit, line, inward * penaltyAreaDepth, penaltyAreaHalfWidth);
    tracePitchBox(context, fit, line, inward * goalAreaDepth, goalAreaHalfWidth);
    const facing = inward === 1 ? 0 : Math.PI;
    const spot = px(line + inward * penaltySpotDistance);
    traceArc(
      context,
      spot,
      py(pitchCentreY),
      restartDistance * s,
      facing - arcHalfAngle,
      facing + arcHalfAngle,
    );
    for (const y of [0, 68]) {
      const quarter = Math.PI / 2;
      // Canvas angles grow clockwise, so each quarter starts where it stays on the grass: at 0 in
      // the top left corner, at half a turn in the bottom right one.
      const from = inward === 1 ? (y === 0 ? 0 : -quarter) : y === 0 ? quarter : Math.PI;
      traceArc(context, px(line), py(y), s, from, from + quarter);
    }
  }
  context.stroke();

  // Spots come before flags, because a flag leaves the fill colour yellow.
  drawPitchSpot(context, px(halfwayX), py(pitchCentreY), 0.3 * s);
  drawPitchSpot(context, px(penaltySpotDistance), py(pitchCentreY), 0.28 * s);
  drawPitchSpot(context, px(105 - penaltySpotDistance), py(pitchCentreY), 0.28 * s);
  for (const y of [0, 68]) {
    drawCornerFlag(context, px(0), py(y), s, 1);
    drawCornerFlag(context, px(105), py(y), s, -1);
  }
}

function drawPitchSpot(context: DrawingContext, x: number, y: number, radius: number): void {
  context.beginPath();
  context.arc(x, y, Math.max(1.2, radius), 0, 2 * Math.PI);
  context.fill();
}

/** Leans outward: the direction is 1 at the left-hand corners and -1 at the right-hand ones. */
function drawCornerFlag(context: DrawingContext, x: number, y: number, s: number, direction: 1 | -1): void {
  const top = x - direction * 0.3 * s;
  context.strokeStyle = "#e8ece4";
  context.lineWidth = Math.max(1, 0.12 * s);
  context.beginPath();
  context.moveTo(x, y);
  context.lineTo(top, y - 1.6 * s);
  context.stroke();
  context.fillStyle = colours.cardYellow;
  context.beginPath();
  context.moveTo(top, y - 1.6 * s);
  context.lineTo(x - direction * 1.3 * s, y - 1.35 * s);
  context.lineTo(x - direction * 0.35 * s, y - 1.05 * s);
  context.closePath();
  context.fill();
}

/** From a goal line inward, around the middle of the goal. */
function tracePitchBox(
  context: DrawingContext,
  { s, px, py }: PitchFit,
  x: number,
  depth: number,
  halfWidth: number,
): void {
  // For the right-hand goal the depth is negative, and the rectangle then extends to the left of
  // its line.
  context.rect(px(x), py(pitchCentreY - halfWidth), depth * s, 2 * halfWidth * s);
}

function traceArc(
  context: DrawingContext,
  x: number,
  y: number,
  radius: number,
  from: number,
  to: number,
): void {
  // Without this move the canvas would join the end of the previous shape to the start of the arc
  // with a straight line.
  context.moveTo(x + radius * Math.cos(from), y + radius * Math.sin(from));
  context.arc(x, y, radius, from, to);
}
