/*
 * Animates rain on a canvas frame by frame, with motion and ageing driven by the time step passed
 * in. Each draw tops up or trims the drops, moves and strokes them, then adds, ages and strokes
 * the splashes. Both lists live on between draws, so successive frames have to use the same
 * Rainfall.
 */
import type { DrawingContext } from "../platform/canvas.ts";

/** Rain that is seen against a ground. Sizes are canvas pixels, times seconds. */
export interface RainView {
  context: DrawingContext;
  width: number;
  height: number;
  /** canvas pixels to a page pixel */
  ratio: number;
  dt: number;
}

export interface RainStrength {
  drops: number;
  splashesPerSecond: number;
  /** way to the left for each step down */
  slant: number;
  /** 0 to 1 */
  alpha: number;
}

interface RainDrop {
  x: number;
  y: number;
  /** pixels a second */
  v: number;
  length: number;
}

interface Splash {
  x: number;
  y: number;
  age: number;
}

const splashLife = 0.4;
/** Drops of one strength share a path: a stroke for each would cost a slow phone too much. */
const strengths = [0.2, 0.29, 0.38] as const;

export class Rainfall {
  private readonly drops: RainDrop[] = [];
  private readonly splashes: Splash[] = [];

  draw(view: RainView, strength: RainStrength): void {
    this.fill(view, strength.drops);
    if (this.drops.length > 0) this.drawDrops(view, strength);
    this.drawSplashes(view, strength);
    view.context.globalAlpha = 1;
  }

  private fill({ width, height, ratio }: RainView, wanted: number): void {
    const { drops } = this;
    while (drops.length < wanted) {
      // With a positive slant drops move left, so the extra 0.3 of the width beyond the right edge
      // keeps that side supplied.
      drops.push({
        x: 1.3 * width * Math.random(),
        y: height * Math.random(),
        v: height * (1.1 + 0.6 * Math.random()),
        length: (14 + 14 * Math.random()) * ratio,
      });
    }
    drops.length = wanted;
  }

  private drawDrops({ context, width, height, ratio, dt }: RainView, { slant, alpha }: RainStrength): void {
    const { drops } = this;
    context.lineCap = "butt";
    context.lineWidth = Math.max(1, 1.1 * ratio);
    context.strokeStyle = "#c4dcf0";
    for (let n = 0; n < strengths.length; n++) {
      context.globalAlpha = strengths[n]! * alpha;
      context.beginPath();
      // Each pass takes every third drop: the first has 0, 3, 6 and so on, so a drop moves just
      // once a draw.
      for (let i = n; i < drops.length; i += strengths.length) {
        const drop = drops[i]!;
        drop.y += drop.v * dt;
        drop.x -= drop.v * dt * slant;
        // The streak trails upward, so its upper end must pass the bottom edge too. The random
        // restart height keeps drops from returning in rows.
        if (drop.y > height + drop.length || drop.x < -drop.length) {
          drop.y = -drop.length - 0.2 * height * Math.random();
          drop.x = 1.3 * width * Math.random();
        }
        context.moveTo(drop.x, drop.y);
        context.lineTo(drop.x + drop.length * slant, drop.y - drop.length);
      }
      context.stroke();
    }
  }

  private drawSplashes(
    { context, width, height, ratio, dt }: RainView,
    { splashesPerSecond }: RainStrength,
  ): void {
    const { splashes } = this;
    const expected = splashesPerSecond * dt;
    // The fraction becomes a chance, so the average rate holds at any frame length: 40 a second
    // over 0.016 s is 0.64, a splash in about 64 of 100 frames.
    const count = Math.floor(expected) + (Math.random() < expected % 1 ? 1 : 0);
    for (let i = 0; i < count; i++) {
      splashes.push({ x: width * Math.random(), y: height * Math.random(), age: 0 });
    }
    if (splashes.length === 0) return;
    context.lineWidth = Math.max(1, 0.9 * ratio);
    context.strokeStyle = "#cee4f4";
    for (const splash of splashes) {
      splash.age += dt;
      // Capped at 1 because a splash can outlive its time within a frame, and the alpha below
      // would turn negative.
      const k = Math.min(1, splash.age / splashLife);
      context.globalAlpha = 0.32 * (1 - k);
      context.beginPath();
      context.ellipse(splash.x, splash.y, (2 + 7 * k) * ratio, (1.2 + 4 * k) * ratio, 0, 0, 2 * Math.PI);
      context.stroke();
    }
    // they are in the order of their age
    while (splashes[0] && splashes[0].age >= splashLife) splashes.shift();
  }
}
