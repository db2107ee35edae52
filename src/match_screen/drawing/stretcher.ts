/*
 * Draws the care of an injured player during a stoppage: two bearers come from outside the pitch,
 * stay beside him and go back, with a bed if he must be carried. stretcherPosition turns the time
 * elapsed into a place and a phase, and drawStretcher paints from that. Both phases are shares of
 * the hold; only the fade runs on after it.
 */
import type { Point } from "../../engine/match_state.ts";
import { ease } from "../../model/ease.ts";
import type { DrawingContext } from "../../platform/canvas.ts";
import type { PitchFit } from "../../stadium/pitch_fit.ts";
import { strokeRing } from "../../stadium/pitch_marks.ts";
import type { StoppageBridge } from "../playback/stoppage.ts";

/** Shares of the hold: when the bearers have come, and when they leave. */
const arrived = 0.38;
/**
 * Must stay above `arrived` and below 1, as the way back is divided by what remains of the hold.
 */
const leaving = 0.55;

/**
 * Filled by stretcherPosition. `moving` is true on both ways, `leaving` only on the way back, so
 * standing by the player is neither.
 */
export interface StretcherState {
  /** pitch metres */
  x: number;
  y: number;
  moving: boolean;
  leaving: boolean;
}

/** From the near touchline to the injured player, and back. */
export function stretcherPosition(
  { decision, elapsed, hold }: StoppageBridge,
  out: StretcherState,
): StretcherState | null {
  const hurt = decision?.hurt;
  if (!hurt) return null;
  // The floor of 0.1 avoids dividing by a hold of zero; past the hold the share stays at 1.
  const way = Math.min(1, elapsed / Math.max(0.1, hold));
  // Starts 2.2 m outside the pitch on the player's half of its width; exactly 34 counts as the far
  // half.
  const line = hurt.pos.y < 34 ? -2.2 : 70.2;
  // Stops 1.3 m short of him on the side they came from: for a player at y 20 that is 18.7.
  const stop = hurt.pos.y + 1.3 * Math.sign(line - hurt.pos.y);
  out.leaving = way > leaving;
  out.moving = way < arrived || way > leaving;
  // 0 is outside the pitch and 1 beside the player. Between the two shares way / arrived exceeds 1
  // (about 1.32 at 0.5), so standing still there rests on ease staying at 1.
  const near = out.leaving ? 1 - ease((way - leaving) / (1 - leaving)) : ease(way / arrived);
  out.x = hurt.pos.x;
  out.y = line + (stop - line) * near;
  return out;
}

/**
 * Reused for every draw; valid only after stretcherPosition has returned something other than
 * null.
 */
const state: StretcherState = { x: 0, y: 0, moving: false, leaving: false };

/**
 * The player himself is drawn by the caller, at the place that the scene gives him.
 * One who plays on is only looked after, where he stands.
 */
export function drawStretcher(
  context: DrawingContext,
  fit: PitchFit,
  bridge: StoppageBridge,
  r: number,
  seconds: number,
  standing: Point,
  drawPlayer: (x: number, y: number) => void,
): void {
  const hurt = bridge.decision?.hurt;
  if (!hurt || !stretcherPosition(bridge, state)) return;
  const { s } = fit;
  // Once the hold is over, everything fades during bridge.move; by then the bearers are back at
  // their starting line.
  const fading = bridge.elapsed > bridge.hold ? 1 - ease((bridge.elapsed - bridge.hold) / bridge.move) : 1;
  if (fading <= 0) return;
  const x = fit.px(state.x);
  const y = fit.py(state.y) + (state.moving ? 0.12 * s * Math.sin(14 * seconds) : 0);

  context.save();
  context.globalAlpha = fading;
  // A carried player is drawn before the bed while he lies on the ground, and after it on the way
  // off, so that he then lies on top.
  if (hurt.carried && !state.leaving) drawPlayer(fit.px(hurt.pos.x), fit.py(hurt.pos.y));
  if (!state.leaving) drawHurtRing(context, fit, hurt.carried ? hurt.pos : standing, r, seconds, fading);
  if (hurt.carried) drawBed(context, x, y, Math.max(2.3 * s, 4.4 * r), Math.max(0.75 * s, 1.75 * r), r);
  if (hurt.carried && state.leaving) drawPlayer(x, y);
  const size = state.moving ? r : 0.82 * r;
  // Half the bed's length and a gap, which puts a bearer beyond each end. The length repeats the
  // one given to drawBed, so change both.
  const reach = Math.max(2.3 * s, 4.4 * r) / 2 + 1.2 * r;
  for (const side of [-1, 1]) drawBearer(context, x + side * reach, y, size);
  context.restore();
}

function drawHurtRing(
  context: DrawingContext,
  fit: PitchFit,
  place: Point,
  r: number,
  seconds: number,
  fading: number,
): void {
  const pulse = 0.5 + 0.5 * Math.sin(6 * seconds);
  context.globalAlpha = fading * (0.55 + 0.4 * pulse);
  context.strokeStyle = "#ff9a3d";
  context.lineWidth = Math.max(2, 0.2 * fit.s);
  strokeRing(context, fit.px(place.x), fit.py(place.y), r * (1.7 + 0.3 * pulse));
  // Back to the plain fade, or the bed and bearers would pulse with the ring.
  context.globalAlpha = fading;
}

function drawBed(
  context: DrawingContext,
  x: number,
  y: number,
  length: number,
  width: number,
  r: number,
): void {
  context.fillStyle = "rgba(0,0,0,0.32)";
  context.beginPath();
  context.roundRect(x - length / 2 + 0.25 * r, y - width / 2 + 0.35 * r, length, width, 0.3 * width);
  context.fill();
  context.strokeStyle = "#8d7a55";
  context.lineWidth = Math.max(1.5, 0.16 * r);
  context.beginPath();
  // The poles stick out 0.6 of r at both ends; the sheet painted afterwards covers their middle.
  for (const side of [-1, 1]) {
    context.moveTo(x - length / 2 - 0.6 * r, y + side * 0.44 * width);
    context.lineTo(x + length / 2 + 0.6 * r, y + side * 0.44 * width);
  }
  context.stroke();
  context.fillStyle = "#f0e6cc";
  context.beginPath();
  context.roundRect(x - length / 2, y - width / 2, length, width, 0.3 * width);
  context.fill();
}

/**
 * Shadow first, then the disc, then two bars that form a white cross; all sizes follow r, so the
 * smaller standing figure keeps its proportions.
 */
function drawBearer(context: DrawingContext, x: number, y: number, r: number): void {
  context.fillStyle = "rgba(0,0,0,0.32)";
  context.beginPath();
  context.ellipse(x + 0.25 * r, y + 0.35 * r, 0.95 * r, 0.6 * r, 0, 0, 2 * Math.PI);
  context.fill();
  context.fillStyle = "#1f9d57";
  context.strokeStyle = "#0d3f24";
  context.lineWidth = Math.max(1, 0.14 * r);
  context.beginPath();
  context.arc(x, y, r, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
  context.fillStyle = "#ffffff";
  context.fillRect(x - 0.16 * r, y - 0.5 * r, 0.32 * r, r);
  context.fillRect(x - 0.5 * r, y - 0.16 * r, r, 0.32 * r);
}
