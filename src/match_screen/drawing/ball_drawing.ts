/*
 * Draws the ball with its shadow, shading and dark panels, and keeps the rotation that makes it
 * look as if it rolls. `BallSpin` holds the state between frames: `update` compares the new place
 * with the last one, turns the matrix through `rotate` and adjusts `sharp`. `drawBall` then paints
 * shadow, disc, panels and outline, each over the one before, and reads the spin without changing
 * it. Positions are in metres, radii in canvas pixels.
 */
import { ballRadius } from "../../engine/constants.ts";
import { clamp } from "../../model/clamp.ts";
import type { DrawingContext } from "../../platform/canvas.ts";
import { devicePixelRatio } from "../../platform/device.ts";
import type { PitchFit } from "../../stadium/pitch_fit.ts";
import { projectedX, projectedY } from "../../stadium/projection.ts";
import type { BallPoint } from "../playback/ball_flight.ts";

/** Centres of the dark panels: the corners of an icosahedron, as unit vectors. */
const panels = icosahedron();

/** How a high ball grows toward the camera. */
export const ballHeightScale = (z: number): number => 1 + 0.035 * Math.max(0, z);

/** Canvas pixels; the ball keeps its size on the screen when the view is magnified. */
export function ballScreenRadius(fit: PitchFit, zoom: number, ratio = devicePixelRatio()): number {
  // With s = 10, ratio 1 and zoom 2 the second term gives 9.5 / 2 = 4.75, which the magnified view
  // doubles to 9.5 again. The first term has no division by zoom and takes over when the view is
  // close.
  return Math.max(ballRadius * 2.4 * fit.s, (0.5 * Math.max(9 * ratio, 1.9 * fit.s)) / Math.max(1, zoom));
}

/** How the drawn ball is turned. */
export class BallSpin {
  /** rotation matrix, row by row */
  readonly m = new Float64Array([1, 0, 0, 0, 1, 0, 0, 0, 1]);
  /** how crisply the panels show, 0 to 1 */
  sharp = 1;
  /**
   * False until a first place is known; otherwise the way from the initial 0, 0 could count as
   * rolling.
   */
  private placed = false;
  private readonly last: BallPoint = { x: 0, y: 0, z: 0 };
  /** axis and speed in radians a second */
  private ax = 0;
  private ay = 1;
  private w = 0;

  /** Once a drawn frame, with its real seconds. */
  update({ x, y, z }: BallPoint, dt: number): void {
    const { last } = this;
    const dx = x - last.x;
    const dy = y - last.y;
    const rise = z - last.z;
    const moves = this.placed && dt > 0;
    last.x = x;
    last.y = y;
    last.z = z;
    this.placed = true;
    // The place is stored before this return, so a first or zero-time frame still is the start of
    // the next step.
    if (!moves) return;

    const way = Math.hypot(dx, dy);
    let turn = 0;
    // a longer jump is a restart somewhere else
    if (way <= 6 && Math.abs(rise) <= 4) {
      // Off the ground the ball keeps its last rolling axis and 0.6 of that speed.
      if (z >= 0.05) {
        turn = this.w * dt * 0.6;
      } else if (way > 1e-5) {
        // The axis lies in the pitch at right angles to the way: rolling along +x turns about +y,
        // which carries the upper side of the ball toward +x.
        this.ax = -dy / way;
        this.ay = dx / way;
        turn = way / ballRadius;
        this.w = turn / Math.max(dt, 0.001);
      }
    }
    if (turn > 1e-5) this.rotate(this.ax, this.ay, 0, turn);
    // Fast turning blurs the panels: up to about 0.43 radians a frame the goal is 1, at 1 radian
    // it is 0.2, from about 1.14 it is 0. The share of 10 * dt is capped at 1, so a long frame
    // cannot overshoot.
    this.sharp += (clamp(1.6 - 1.4 * turn, 0, 1) - this.sharp) * Math.min(1, 10 * dt);
  }

  /** Turns the ball about a unit axis. */
  rotate(x: number, y: number, z: number, angle: number): void {
    const c = Math.cos(angle);
    const s = Math.sin(angle);
    const k = 1 - c;
    const { m } = this;
    for (let column = 0; column < 3; column++) {
      // The three old values of a column are read before the first is overwritten, since each new
      // one mixes them all.
      const a = m[column]!;
      const b = m[3 + column]!;
      const d = m[6 + column]!;
      m[column] = (c + x * x * k) * a + (x * y * k - z * s) * b + (x * z * k + y * s) * d;
      m[3 + column] = (y * x * k + z * s) * a + (c + y * y * k) * b + (y * z * k - x * s) * d;
      m[6 + column] = (z * x * k - y * s) * a + (z * y * k + x * s) * b + (c + z * z * k) * d;
    }
  }

  /**
   * The next update only takes the new place; the matrix and the rolling speed stay as they are.
   */
  reset(): void {
    this.placed = false;
    this.sharp = 1;
  }
}

export function drawBall(
  context: DrawingContext,
  fit: PitchFit,
  position: BallPoint,
  radius: number,
  spin: BallSpin | null,
  opacity = 1,
): void {
  if (opacity <= 0) return;
  const z = Math.max(0, position.z);
  const x = fit.px(projectedX(position.x, z));
  const y = fit.py(projectedY(position.y, z));
  const r = radius * ballHeightScale(z);
  const before = context.globalAlpha;
  context.globalAlpha = before * opacity;
  drawShadow(context, fit, position, z, radius);

  const shade = context.createRadialGradient(x - 0.38 * r, y - 0.42 * r, 0.05 * r, x, y, r);
  shade.addColorStop(0, "#ffffff");
  shade.addColorStop(0.55, "#eef0ea");
  shade.addColorStop(1, "#aab2a8");
  context.fillStyle = shade;
  context.beginPath();
  context.arc(x, y, r, 0, 2 * Math.PI);
  context.fill();

  if (spin) drawPanels(context, x, y, r, spin);

  context.strokeStyle = "rgba(10,16,12,0.55)";
  context.lineWidth = Math.max(0.8, 0.12 * r);
  context.beginPath();
  context.arc(x, y, r, 0, 2 * Math.PI);
  context.stroke();
  context.globalAlpha = before;
}

/** Drifts away and fades as the ball rises. */
function drawShadow(
  context: DrawingContext,
  fit: PitchFit,
  ball: BallPoint,
  z: number,
  radius: number,
): void {
  const x = fit.px(ball.x) + radius * 0.22 + z * fit.s * 0.1;
  const y = fit.py(ball.y) + radius * 0.3 + z * fit.s * 0.13;
  const size = radius * (1 + 0.09 * z);
  const darkness = 0.42 / (1 + 0.22 * z);
  const shade = context.createRadialGradient(x, y, 0, x, y, 1.25 * size);
  shade.addColorStop(0, `rgba(0,0,0,${darkness})`);
  shade.addColorStop(0.6, `rgba(0,0,0,${0.75 * darkness})`);
  shade.addColorStop(1, "rgba(0,0,0,0)");
  context.fillStyle = shade;
  context.beginPath();
  context.ellipse(x, y, 1.25 * size, 0.95 * size, 0, 0, 2 * Math.PI);
  context.fill();
}

function drawPanels(context: DrawingContext, x: number, y: number, r: number, spin: BallSpin): void {
  // No panels up to a radius of 2.2 pixels, full strength from 4.7 if the spin is sharp.
  const strength = spin.sharp * clamp((r - 2.2) / 2.5, 0, 1);
  if (strength <= 0.02) return;
  const { m } = spin;
  context.fillStyle = `rgba(34,38,36,${0.78 * strength})`;
  for (let i = 0; i < panels.length; i += 3) {
    const a = panels[i]!;
    const b = panels[i + 1]!;
    const c = panels[i + 2]!;
    // The third row tells how far a panel faces the viewer; those on the far side or close to the
    // rim are left out.
    const depth = m[6]! * a + m[7]! * b + m[8]! * c;
    if (depth < 0.12) continue;
    const vx = m[0]! * a + m[1]! * b + m[2]! * c;
    const vy = m[3]! * a + m[4]! * b + m[5]! * c;
    context.beginPath();
    // A panel gets narrower toward the rim, along the line from the ball's centre, which is why
    // the ellipse is turned by the angle of that line.
    context.ellipse(
      x + 0.94 * r * vx,
      y + 0.94 * r * vy,
      0.3 * r * Math.max(0.18, depth),
      0.3 * r,
      Math.atan2(vy, vx),
      0,
      2 * Math.PI,
    );
    context.fill();
  }
}

function icosahedron(): Float64Array {
  const golden = (1 + Math.sqrt(5)) / 2;
  const length = Math.hypot(1, golden);
  const corners: number[] = [];
  // Four rounds of three corners make the twelve; dividing by their common length puts them on the
  // unit sphere.
  for (const one of [-1, 1]) {
    for (const far of [-golden, golden]) corners.push(0, one, far, one, far, 0, far, 0, one);
  }
  return Float64Array.from(corners, (value) => value / length);
}
