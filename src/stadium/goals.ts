/*
 * Draws a goal with its net, supports, frame and shadow, and the short lights after a struck board
 * or a goal scored. drawGoal has two ways: a goal at rest is copied from a picture kept for its
 * side, one with a net simulation or a wobble is painted afresh. Both end in paintGoal, which also
 * fills the kept pictures. The projected net nodes are not handed from call to call, so a
 * projection has to run just before the strokeNetPanel calls that rely on it.
 */
import { goalHalfWidth, goalHeight, pitchCentreY, runOffBehindGoal } from "../engine/constants.ts";
import { clamp } from "../model/clamp.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../platform/canvas.ts";
import { prefersReducedMotion } from "../platform/device.ts";
import { boardThickness } from "./boards.ts";
import { renderPixelRatio } from "./graphics.ts";
import { isInView } from "./in_view.ts";
import {
  drawNetStrain,
  netDetail,
  pitchX,
  projectNetNodes,
  projectNetShadow,
  screenX,
  screenY,
  strokeNetPanel,
} from "./net_drawing.ts";
import { type GoalSide, goalDepth, goalNetMesh, type NetPanel } from "./net_mesh.ts";
import type { GoalNetSim } from "./net_sim.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { cameraAngle } from "./projection.ts";

/** The goal frame swinging after a hit: the point in goal-local metres, and how far it is out of place. */
export interface FrameWobble {
  u: number;
  v: number;
  z: number;
  /**
   * Metres at the point struck; frameBend lets it fade with distance.
   */
  amp: number;
}

interface GoalDrawing {
  side: GoalSide;
  /** null: the net hangs still */
  sim: GoalNetSim | null;
  /** of the camera, at least 1 */
  zoom: number;
  wobble: FrameWobble | null;
}

/** Metres by which the shadow of a point one metre high is shifted: the light comes from the upper left. */
const netShadowSkew = { x: 0.34, y: 0.47 };

const offWhite = (alpha: number): string => `rgba(244,248,240,${alpha})`;
const warmWhite = "255,246,220";

export function drawGoal(context: DrawingContext, fit: PitchFit, goal: GoalDrawing): void {
  // a near camera shows one goal at most, and a net is dear to draw
  if (!isInView(context, fit.px(pitchX(goal.side, 0)), fit.py(pitchCentreY), 7 * fit.s)) return;
  // A kept picture serves only a camera angle of zero. When no picture can be made, drawStillGoal
  // returns false and the goal is painted straight onto the canvas.
  const still = !goal.sim && !goal.wobble && cameraAngle === 0;
  if (!still || !drawStillGoal(context, fit, goal)) paintGoal(context, fit, goal);
}

/** A goal that hangs still: hundreds of strings, painted once for the camera's zoom. */
interface StillGoal {
  picture: OffscreenDrawing;
  /**
   * The fit's scale and the pixel ratio at painting time; a change of either makes the picture out
   * of date.
   */
  s: number;
  ratio: number;
  zoom: number;
  /** canvas pixels of the goal's middle, and of the picture's corner */
  middleX: number;
  middleY: number;
  x: number;
  y: number;
}

/**
 * Indexed by side. A slot stays null until its goal is first drawn at rest, and also when no
 * picture could be made, so the next draw tries again.
 */
const stillGoals: [StillGoal | null, StillGoal | null] = [null, null];
/** Zoom at which each goal was last drawn. */
const lastZoom: [number, number] = [1, 1];

/**
 * Copies the kept picture of this side, painting a new one first if the old no longer fits.
 * Returns false if there is none to copy, which leaves the drawing to the caller.
 */
function drawStillGoal(context: DrawingContext, fit: PitchFit, goal: GoalDrawing): boolean {
  const { side, zoom } = goal;
  const middleX = fit.px(pitchX(side, 0));
  const middleY = fit.py(pitchCentreY);
  let still = stillGoals[side];
  // a moving camera may stretch the picture a little; where it comes to rest it shall be sharp
  const moving = Math.abs(zoom / lastZoom[side] - 1) > 0.002;
  lastZoom[side] = zoom;
  // Say the picture was painted at zoom 1.7 and the camera goes from 1.9 to 2: it is moving, and 2
  // / 1.7 is 18% off, under the 25% allowed, so the picture is stretched. In the next frame the
  // zoom is still 2, the limit drops to 1%, and the goal is painted anew.
  const fits =
    still &&
    still.s === fit.s &&
    still.ratio === renderPixelRatio() &&
    still.middleX === middleX &&
    still.middleY === middleY &&
    Math.abs(zoom / still.zoom - 1) < (moving ? 0.25 : 0.01);
  if (!fits) {
    // The old picture is released before its slot is overwritten, as nothing else here holds on to
    // it.
    releaseDrawing(still?.picture);
    still = stillGoals[side] = paintStillGoal(fit, goal, middleX, middleY);
  }
  if (!still) return false;
  const { surface } = still.picture;
  // Divided by the zoom it was painted at, not the present one, so the picture covers the same 7
  // by 13 metres of the canvas however much the camera has moved since.
  context.drawImage(surface, still.x, still.y, surface.width / still.zoom, surface.height / still.zoom);
  return true;
}

function paintStillGoal(
  fit: PitchFit,
  goal: GoalDrawing,
  middleX: number,
  middleY: number,
): StillGoal | null {
  const { s } = fit;
  const { zoom } = goal;
  // Seven by thirteen metres with the goal in the middle, hence the 3.5 and 6.5 below. Multiplying
  // by the zoom gives the strings their full sharpness.
  const picture = makeDrawing(7 * s * zoom, 13 * s * zoom);
  if (!picture) return null;
  const x = Math.floor(middleX - 3.5 * s);
  const y = Math.floor(middleY - 6.5 * s);
  picture.context.scale(zoom, zoom);
  // Moves the picture's corner to the origin, so that paintGoal can use the same canvas
  // coordinates as when it paints directly.
  picture.context.translate(-x, -y);
  paintGoal(picture.context, fit, goal);
  return { picture, s, ratio: renderPixelRatio(), zoom, middleX, middleY, x, y };
}

/**
 * Paints from the ground up: shadow, net, strain, supports, and the frame last so that it covers
 * the ends of the strings.
 */
function paintGoal(context: DrawingContext, fit: PitchFit, goal: GoalDrawing): void {
  const { side, sim, zoom } = goal;
  // A width that comes out as one pixel once the context is scaled by the zoom, so strings don't
  // grow thicker as the camera nears.
  const thin = 1 / zoom;
  const { step, midlines } = netDetail(fit, zoom);
  const positions = sim ? sim.pos : goalNetMesh.rest;
  context.lineCap = "round";
  context.lineJoin = "round";
  drawGoalShadow(context, fit, side, positions, step, thin);

  // Must come after the shadow, which projects the nodes onto the ground for its own panel; the
  // other way round the net would be stroked where its shadow lies.
  projectNetNodes(fit, side, positions);
  const width = Math.max(0.75, 1.05 * renderPixelRatio()) * thin;
  context.lineWidth = width;
  // This order is relied on elsewhere too: drawNetInset and drawGoalShadow pick the roof as panel
  // 1, and the inset the right side as panel 3.
  const [back, roof, left, right] = goalNetMesh.panels as [NetPanel, NetPanel, NetPanel, NetPanel];
  strokeNetPanel(context, left, step, "lines", offWhite(0.34));
  strokeNetPanel(context, back, step, "lines", offWhite(0.34));
  strokeNetPanel(context, roof, step, "lines", offWhite(0.5));
  strokeNetPanel(context, right, step, "lines", offWhite(0.42));
  // At 0.02 and below the strongest of these would have an alpha of 0.008, not worth three more
  // strokes. The left side gets no midlines at any zoom.
  if (midlines > 0.02) {
    strokeNetPanel(context, back, step, "midlines", offWhite(0.34 * 0.8 * midlines));
    strokeNetPanel(context, roof, step, "midlines", offWhite(0.5 * 0.8 * midlines));
    strokeNetPanel(context, right, step, "midlines", offWhite(0.42 * 0.8 * midlines));
  }
  if (sim) drawNetStrain(context, sim, step, width);
  drawSupports(context, fit, side, Math.max(1.1 * thin, 0.06 * fit.s));
  drawGoalFrame(context, fit, goal);
}

/** Posts and crossbar, bent where the ball has struck them. */
function drawGoalFrame(context: DrawingContext, fit: PitchFit, goal: GoalDrawing): void {
  // At ten pixels a metre and zoom 1 the 0.13 m come to 1.3 pixels, so the minimum of 2.2 holds;
  // from about 17 pixels a metre the metres win.
  const width = Math.max(2.2 / goal.zoom, 0.13 * fit.s);
  context.lineCap = "round";
  context.lineJoin = "round";
  // A wider dark line, moved 5 cm along the goal line, goes first; what the white one leaves
  // uncovered is the dark edge of the frame.
  traceFrame(context, fit, goal, 0.05);
  context.strokeStyle = "rgba(8,14,10,0.55)";
  context.lineWidth = 1.35 * width;
  context.stroke();
  traceFrame(context, fit, goal, 0);
  context.strokeStyle = "#f7f9f4";
  context.lineWidth = width;
  context.stroke();
}

/** The net that hangs between the camera and a ball inside the goal, within a circle around the ball. */
export function drawNetInset(
  context: DrawingContext,
  fit: PitchFit,
  goal: GoalDrawing,
  circle: { x: number; y: number; r: number },
): void {
  // The clip can only be lifted by the restore at the end; without it, later drawing would stay
  // inside the circle.
  context.save();
  context.beginPath();
  context.arc(circle.x, circle.y, circle.r, 0, 2 * Math.PI);
  context.clip();
  // Projected again, since the last projection may have been of the other goal.
  projectNetNodes(fit, goal.side, goal.sim ? goal.sim.pos : goalNetMesh.rest);
  const { cell, step } = netDetail(fit, goal.zoom);
  const parts = cell > 9.5 ? "both" : "lines";
  context.lineWidth = (Math.max(0.75, 1.05 * renderPixelRatio()) / goal.zoom) * 1.1;
  context.lineCap = "round";
  context.lineJoin = "round";
  strokeNetPanel(context, goalNetMesh.panels[1]!, step, parts, offWhite(0.62));
  strokeNetPanel(context, goalNetMesh.panels[3]!, step, parts, offWhite(0.62));
  drawGoalFrame(context, fit, goal);
  context.restore();
}

/** Light that runs along the board behind the goal from where the ball struck it. */
export function drawBoardHits(
  context: DrawingContext,
  fit: PitchFit,
  side: GoalSide,
  sim: GoalNetSim | null,
): void {
  if (!sim) return;
  const thickness = boardThickness(fit);
  const edge = fit.px(pitchX(side, runOffBehindGoal));
  // The strip starts at the end of the run-off and extends away from the pitch, so its direction
  // depends on the side.
  const left = side === 1 ? edge : edge - thickness;
  for (const hit of sim.boardHits) {
    // Measured on the simulation's own clock, so the light stands still whenever that does.
    const age = sim.t - hit.t;
    if (age < 0 || age > 0.55 || hit.z > 1.15) continue;
    const fading = 1 - age / 0.55;
    // Fades with the square: halfway, at 0.275, a quarter is left. Hits of speed 14 and more start
    // at full strength, one of 7 at half.
    const strength = fading * fading * Math.min(1, hit.speed / 14);
    const centre = fit.py(clamp(pitchCentreY + hit.v, 9, 59));
    // Half the length of the light, growing from 0.9 m to 4.75 m by the time it goes out.
    const reach = (0.9 + 7 * age) * fit.s;
    const light = context.createLinearGradient(0, centre - reach, 0, centre + reach);
    light.addColorStop(0, `rgba(${warmWhite},0)`);
    light.addColorStop(0.5, `rgba(${warmWhite},${0.9 * strength})`);
    light.addColorStop(1, `rgba(${warmWhite},0)`);
    context.fillStyle = light;
    context.fillRect(left, centre - reach, thickness, 2 * reach);
  }
}

/** The goal lit by the cameras of the press after a goal. */
export function drawCameraFlash(
  context: DrawingContext,
  fit: PitchFit,
  side: GoalSide,
  elapsed: number,
  zoom: number,
): void {
  // The flash is left out altogether for those who ask for less motion.
  if (elapsed < 0 || elapsed > 0.8 || prefersReducedMotion()) return;
  const fading = 1 - elapsed / 0.8;
  const strength = fading * fading;
  const x = screenX(fit, side, 0, goalHeight / 2);
  const y = screenY(fit, 0, goalHeight / 2);
  const radius = 12 * fit.s;
  const glow = context.createRadialGradient(x, y, 0, x, y, radius);
  glow.addColorStop(0, `rgba(${warmWhite},${0.6 * strength})`);
  glow.addColorStop(1, `rgba(${warmWhite},0)`);
  context.fillStyle = glow;
  context.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);

  // Keeps the shadow colour and blur from spilling onto whatever is drawn next.
  context.save();
  context.beginPath();
  for (const [i, [v, z]] of frameCorners.entries()) {
    if (i === 0) context.moveTo(screenX(fit, side, 0, z), screenY(fit, v, z));
    else context.lineTo(screenX(fit, side, 0, z), screenY(fit, v, z));
  }
  context.lineCap = "round";
  context.lineJoin = "round";
  context.lineWidth = Math.max(2.4 / zoom, 0.22 * fit.s);
  context.strokeStyle = `rgba(255,255,255,${0.95 * strength})`;
  context.shadowColor = `rgba(${warmWhite},${strength})`;
  context.shadowBlur = 1.4 * fit.s;
  context.stroke();
  context.restore();
}

/**
 * In drawing order: up one post, along the bar, down the other. The points are joined as a single
 * open line, so their order matters.
 */
const frameCorners = [
  [-goalHalfWidth, 0],
  [-goalHalfWidth, goalHeight],
  [goalHalfWidth, goalHeight],
  [goalHalfWidth, 0],
] as const;

/** The crossbar's middle is a point of its own, so that the bar can bend. */
const framePoints = [
  [-goalHalfWidth, 0],
  [-goalHalfWidth, goalHeight],
  [0, goalHeight],
  [goalHalfWidth, goalHeight],
  [goalHalfWidth, 0],
] as const;

/** Metres toward the pitch by which a point of the frame is out of place. */
export function frameBend(wobble: FrameWobble | null, v: number, z: number): number {
  if (!wobble) return 0;
  // Falls off evenly to nothing at five metres: with an amp of 0.1, a point 2.5 m from the hit
  // moves by 0.05.
  return wobble.amp * Math.max(0, 1 - Math.hypot(v - wobble.v, z - wobble.z) / 5);
}

/**
 * Only lays the path; the caller sets the style and strokes it. The shift is in metres along the
 * goal line.
 */
function traceFrame(context: DrawingContext, fit: PitchFit, goal: GoalDrawing, shift: number): void {
  context.beginPath();
  for (let i = 0; i < framePoints.length; i++) {
    const [v, z] = framePoints[i]!;
    // The first goal-local axis grows toward the back of the net, so a bend toward the pitch is
    // negative.
    const x = screenX(fit, goal.side, -frameBend(goal.wobble, v, z), z);
    const y = screenY(fit, v + shift, z);
    if (i === 0) context.moveTo(x, y);
    else context.lineTo(x, y);
  }
}

function drawGoalShadow(
  context: DrawingContext,
  fit: PitchFit,
  side: GoalSide,
  positions: Float64Array,
  step: number,
  thin: number,
): void {
  const line = fit.px(pitchX(side, 0));
  const rear = fit.px(pitchX(side, goalDepth));
  const top = fit.py(pitchCentreY - goalHalfWidth);
  const bottom = fit.py(pitchCentreY + goalHalfWidth);
  context.fillStyle = "rgba(0,0,0,0.2)";
  // Which of the two lines is further left depends on the side, and so the smaller one starts the
  // rectangle.
  context.fillRect(Math.min(line, rear), top, Math.abs(rear - line), bottom - top);

  // The shadow of the bar lies as far off as its height times the skew: 2.44 m high gives 0.83 m
  // across and 1.15 m down.
  const dx = netShadowSkew.x * goalHeight * fit.s;
  const dy = netShadowSkew.y * goalHeight * fit.s;
  context.strokeStyle = "rgba(0,0,0,0.3)";
  context.lineWidth = Math.max(1.4 * thin, 0.1 * fit.s);
  context.beginPath();
  // From the foot of one post to the shadow of its top, along the shadow of the bar, and back to
  // the other foot.
  context.moveTo(line, top);
  context.lineTo(line + dx, top + dy);
  context.lineTo(line + dx, bottom + dy);
  context.lineTo(line, bottom);
  context.stroke();

  projectNetShadow(fit, side, positions, netShadowSkew);
  context.lineWidth = thin;
  strokeNetPanel(context, goalNetMesh.panels[1]!, step, "lines", "rgba(0,0,0,0.13)");
}

function drawSupports(context: DrawingContext, fit: PitchFit, side: GoalSide, width: number): void {
  const front = screenX(fit, side, 0, 0);
  const rear = screenX(fit, side, goalDepth, 0);
  const frontTop = screenX(fit, side, 0, goalHeight);
  const rearTop = screenX(fit, side, goalDepth, goalHeight);
  // Everything goes into one path with one stroke, as the colour is see-through and separate
  // strokes would show darker or lighter where they meet.
  context.beginPath();
  for (const v of [-goalHalfWidth, goalHalfWidth]) {
    const ground = screenY(fit, v, 0);
    const top = screenY(fit, v, goalHeight);
    context.moveTo(frontTop, top);
    context.lineTo(rearTop, top);
    context.lineTo(rear, ground);
    context.lineTo(front, ground);
  }
  // Joins the two sides along the ground at the back.
  context.moveTo(rear, screenY(fit, -goalHalfWidth, 0));
  context.lineTo(rear, screenY(fit, goalHalfWidth, 0));
  context.strokeStyle = "rgba(206,214,208,0.85)";
  context.lineWidth = width;
  context.stroke();
}
