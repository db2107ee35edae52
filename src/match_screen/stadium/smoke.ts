import {
  type DrawingContext,
  type DrawingSurface,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../../platform/canvas.ts";
import { makeGlow, stampGlow } from "../drawing/glow.ts";
import { withAlpha } from "../drawing/paint.ts";
import type { PitchFit } from "./pitch_fit.ts";
import type { Edges, ViewRect } from "./stand_plan.ts";

/** Canvas pixels at its birth, pixels a second, milliseconds. */
interface SmokePuff {
  x: number;
  y: number;
  vx: number;
  vy: number;
  born: number;
  life: number;
  color: string;
}

/** Smoke is soft: it is painted this many times smaller and stretched once, not puff by puff. */
const coarseness = 4;
/** Milliseconds for which a painted layer serves: smoke drifts slowly. */
const lasting = 110;
/** Metres from the goal lines to which smoke drifts. */
const reach = 10;

export class SmokeLayer {
  puffs: SmokePuff[] = [];
  private readonly clouds = new Map<string, OffscreenDrawing | null>();
  private layer: OffscreenDrawing | null = null;
  /** when the layer was painted */
  private painted = 0;
  private area: Edges = { l: 0, t: 0, r: 0, b: 0 };

  /** Covers a part of the canvas plane; all smoke is gone. */
  resize(area: Edges): void {
    releaseDrawing(this.layer);
    this.layer = null;
    this.area = area;
    this.puffs = [];
  }

  draw(context: DrawingContext, fit: PitchFit, view: ViewRect, now: number): void {
    if (this.puffs.length === 0) return;
    const { l, t, r, b } = this.area;
    this.layer ??= makeDrawing((r - l) / coarseness, (b - t) / coarseness);
    if (!this.layer) return;
    const { surface, context: pen } = this.layer;
    if (Math.abs(now - this.painted) >= lasting) {
      this.painted = now;
      pen.setTransform(1, 0, 0, 1, 0, 0);
      pen.clearRect(0, 0, surface.width, surface.height);
      pen.setTransform(1 / coarseness, 0, 0, 1 / coarseness, -l / coarseness, -t / coarseness);
      this.paint(pen, fit.s, now);
    }
    // only the two ends smoke
    context.globalAlpha = 1;
    this.show(context, surface, Math.max(l, view.x), Math.min(fit.px(reach), view.x + view.w));
    this.show(context, surface, Math.max(fit.px(105 - reach), view.x), Math.min(r, view.x + view.w));
  }

  private paint(pen: DrawingContext, s: number, now: number): void {
    let left = 0;
    for (const puff of this.puffs) {
      const age = now - puff.born;
      const a = age / puff.life;
      if (a >= 1) continue;
      this.puffs[left++] = puff;
      const x = puff.x + (puff.vx * age) / 1000;
      const y = puff.y + (puff.vy * age) / 1000;
      const alpha = 0.16 * Math.sin(Math.PI * Math.min(1, 1.15 * a)) * (1 - 0.4 * a);
      stampGlow(pen, this.cloud(puff.color), x, y, (1.6 + 5.5 * a) * s, alpha);
    }
    this.puffs.length = left;
  }

  /** What lies between two lines of the canvas. */
  private show(context: DrawingContext, surface: DrawingSurface, from: number, to: number): void {
    const { l, t } = this.area;
    const first = Math.floor((from - l) / coarseness);
    const count = Math.min(surface.width, Math.ceil((to - l) / coarseness)) - first;
    if (count <= 0) return;
    const h = surface.height;
    context.drawImage(
      surface,
      first,
      0,
      count,
      h,
      l + first * coarseness,
      t,
      count * coarseness,
      h * coarseness,
    );
  }

  private cloud(colour: string): OffscreenDrawing | null {
    let cloud = this.clouds.get(colour);
    if (cloud === undefined) {
      cloud = makeGlow([0, colour], [0.45, withAlpha(colour, 0.55)], [1, withAlpha(colour, 0)]);
      this.clouds.set(colour, cloud);
    }
    return cloud;
  }

  /** Drops the clouds of the last match's kits. */
  forget(): void {
    for (const cloud of this.clouds.values()) releaseDrawing(cloud);
    this.clouds.clear();
    this.puffs = [];
  }
}
