/*
 * Paints the officials on the pitch canvas from their positions in metres, which the fit turns
 * into pixels. Sizes are shares of the players' drawing radius, with lower limits on most line
 * widths so that strokes stay visible on a small canvas. drawMatchOfficials paints the discs and
 * flags; drawRefereeCard adds the arm and card, and belongs after it, since the arm starts inside
 * the referee's disc and would be partly covered otherwise.
 */
import { lightenColour } from "../model/colours.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { colours } from "../styles/colours.ts";
import type { MatchOfficials } from "./officials.ts";
import type { PitchFit } from "./pitch_fit.ts";

export interface OfficialsStyle {
  /** their shirts */
  kit: string;
  /** drawing radius of the players, in pixels */
  r: number;
  /** seconds */
  now: number;
  /** the card that the referee shows, rising from 0 to 1 */
  card: { color: string; up: number } | null;
}

export function drawMatchOfficials(
  context: DrawingContext,
  fit: PitchFit,
  officials: MatchOfficials,
  style: OfficialsStyle,
): void {
  const { kit, r, now } = style;
  for (const side of [0, 1] as const) {
    const { x, y } = officials.ar[side];
    const px = fit.px(x);
    const py = fit.py(y);
    drawOfficialDisc(context, px, py, 0.55 * r, kit);
    // The opposite slants make both lowered flags point into the pitch: 0.35 of a half turn is 63
    // degrees, downward from the upper line and upward from the lower one.
    drawFlag(context, px, py, r, officials.flag[side], side === 0 ? 0.35 : -0.35, now);
  }
  drawOfficialDisc(context, fit.px(officials.ref.x), fit.py(officials.ref.y), 0.62 * r, kit);
}

/**
 * Paints nothing until the card starts to rise. The style's clock is not used here, so the caller
 * moves the card through `up`.
 */
export function drawRefereeCard(
  context: DrawingContext,
  fit: PitchFit,
  officials: MatchOfficials,
  { kit, r, card }: OfficialsStyle,
): void {
  if (!card || card.up <= 0) return;
  const up = Math.min(1, card.up);
  const x = fit.px(officials.ref.x);
  const y = fit.py(officials.ref.y);
  const w = 0.9 * r;
  const h = 1.25 * r;
  const centreX = x + 0.35 * r;
  // The lower edge climbs from 0.5 to 2.1 radii above his centre: with r 10 and the card fully up,
  // it is 21 pixels above.
  const centreY = y - r * (0.5 + 1.6 * up) - h / 2;
  context.save();
  context.lineCap = "round";
  // The wide dark stroke goes first, so that its rim is left as an outline around the sleeve in
  // the kit colour.
  for (const [width, colour] of [
    [Math.max(2.5, 0.3 * r), "#15191a"],
    [Math.max(1.5, 0.18 * r), kit],
  ] as const) {
    context.strokeStyle = colour;
    context.lineWidth = width;
    context.beginPath();
    context.moveTo(x + 0.3 * r, y - 0.25 * r);
    // Ends just inside the card, which is painted later and hides the tip of the arm.
    context.lineTo(centreX, centreY + 0.45 * h);
    context.stroke();
  }

  // From here the origin is the middle of the card, so it tilts about its own centre.
  context.translate(centreX, centreY);
  context.rotate(0.12);
  const shine = context.createLinearGradient(-w / 2, -h / 2, w / 2, h / 2);
  shine.addColorStop(0, lightenColour(card.color, 0.3));
  shine.addColorStop(1, card.color);
  context.beginPath();
  context.roundRect(-w / 2, -h / 2, w, h, Math.max(1, 0.08 * r));
  context.shadowColor = card.color;
  context.shadowBlur = 1.4 * r * up;
  context.fillStyle = shine;
  context.fill();
  // Without this the outline would glow as well.
  context.shadowBlur = 0;
  context.strokeStyle = "rgba(0,0,0,0.7)";
  context.lineWidth = Math.max(0.8, 0.06 * r);
  context.stroke();
  context.restore();
}

/**
 * Shadow to the lower right, highlight to the upper left. It changes fill, stroke and line width
 * without restoring them, so later drawing must set its own.
 */
function drawOfficialDisc(
  context: DrawingContext,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  context.fillStyle = "rgba(0,0,0,0.32)";
  context.beginPath();
  context.ellipse(x + 0.25 * radius, y + 0.35 * radius, radius, 0.8 * radius, 0, 0, 2 * Math.PI);
  context.fill();
  const shade = context.createRadialGradient(x - 0.35 * radius, y - 0.4 * radius, 0, x, y, radius);
  shade.addColorStop(0, lightenColour(colour, 0.35));
  shade.addColorStop(1, colour);
  context.fillStyle = shade;
  context.strokeStyle = "#15191a";
  context.lineWidth = Math.max(1, 0.16 * radius);
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
}

/** Held low beside the leg, or up and waving. */
function drawFlag(
  context: DrawingContext,
  x: number,
  y: number,
  r: number,
  up: number,
  slant: number,
  now: number,
): void {
  // Scaled by `up`, so a lowered flag hangs still; a raised one sways about twice a second.
  const wave = Math.sin(13 * now) * up;
  // Blends from the slant at rest to a quarter turn anticlockwise, which is straight up for both
  // assistants.
  const angle = (-Math.PI / 2) * up + (1 - up) * slant * Math.PI + 0.12 * wave;
  const start = 0.6 * 0.55 * r;
  const length = r * (0.9 + 1.1 * up);
  const w = r * (0.45 + 0.55 * up);
  const h = r * (0.32 + 0.38 * up);
  context.save();
  context.translate(x, y);
  context.rotate(angle);
  context.strokeStyle = "#d9cf9f";
  context.lineWidth = Math.max(1, 0.12 * r);
  context.lineCap = "round";
  context.beginPath();
  context.moveTo(start, 0);
  context.lineTo(start + length, 0);
  context.stroke();

  context.translate(start + length, 0);
  // Turns back at the tip of the stick, so the cloth stays level whatever the angle of the stick.
  context.rotate(-angle);
  // A vertical shear: the edge at the stick stays put while the far edge flaps.
  context.transform(1, 0.075 * wave, 0, 1, 0, 0);
  context.fillStyle = colours.cardYellow;
  context.fillRect(0, 0, w, h);
  context.fillStyle = colours.cardRed;
  context.fillRect(0, 0, w / 2, h / 2);
  context.fillRect(w / 2, h / 2, w / 2, h / 2);
  context.restore();
}
