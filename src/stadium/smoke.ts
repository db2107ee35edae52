import type { Pair } from "../engine/match_state.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../platform/canvas.ts";
import { makeGlow, stampGlow } from "./glow.ts";
import { withAlpha } from "./paint.ts";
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
const coarseness = 6;
/** Milliseconds from one picture of the smoke to the next: it drifts slowly. */
const lasting = 110;
/** The next picture is painted over several frames, at least so many puffs in each. */
const leastPuffs = 24;
const mostFrames = 5;
/** Metres from the goal lines to which smoke drifts. */
const reach = 10;

export class SmokeLayer {
  puffs: SmokePuff[] = [];
  private readonly clouds = new Map<string, OffscreenDrawing | null>();
  /** the picture on show, and the one being painted */
  private layers: [shown: OffscreenDrawing | null, next: OffscreenDrawing | null] = [null, null];
  /** the moment that the next picture shows, and how many of the puffs stand in it already */
  private moment = 0;
  private done = 0;
  private area: Edges = { l: 0, t: 0, r: 0, b: 0 };
  /** both ends of the picture on show in the canvas's own pixels: stretched once, not in every frame */
  private readonly strips: Pair<OffscreenDrawing | null> = [null, null];
  private readonly stretched: Pair<boolean> = [false, false];

  /** Covers a part of the canvas plane; all smoke is gone. */
  resize(area: Edges): void {
    for (const layer of this.layers) releaseDrawing(layer);
    const { l, t, r, b } = area;
    this.strips.forEach(releaseDrawing);
    this.strips.fill(null);
    const make = () => makeDrawing((r - l) / coarseness, (b - t) / coarseness);
    this.layers = [make(), make()];
    this.area = area;
    this.puffs = [];
    this.done = 0;
  }

  draw(context: DrawingContext, fit: PitchFit, view: ViewRect, now: number): void {
    if (this.puffs.length === 0) return;
    this.paintNext(fit.s, now);
    const { l, r } = this.area;
    const isFar = context.getTransform().isIdentity;
    // only the two ends smoke
    context.globalAlpha = 1;
    this.show(context, 0, Math.max(l, view.x), Math.min(fit.px(reach), view.x + view.w), isFar);
    this.show(context, 1, Math.max(fit.px(105 - reach), view.x), Math.min(r, view.x + view.w), isFar);
  }

  private paintNext(s: number, now: number): void {
    const next = this.layers[1];
    if (!next) return;
    const { context: pen } = next;
    if (this.done === 0) {
      if (Math.abs(now - this.moment) < lasting) return;
      this.moment = now;
      this.puffs = this.puffs.filter(({ born, life }) => now - born < life);
      const { l, t } = this.area;
      wipe(next);
      pen.setTransform(1 / coarseness, 0, 0, 1 / coarseness, -l / coarseness, -t / coarseness);
    }
    const until = this.done + Math.max(leastPuffs, Math.ceil(this.puffs.length / mostFrames));
    while (this.done < Math.min(until, this.puffs.length)) this.paint(pen, this.puffs[this.done++]!, s);
    if (this.done < this.puffs.length) return;
    this.layers.reverse();
    this.stretched.fill(false);
    this.done = 0;
  }

  private paint(pen: DrawingContext, puff: SmokePuff, s: number): void {
    const age = this.moment - puff.born;
    const a = age / puff.life;
    // lit after the picture was begun
    if (a < 0) return;
    const x = puff.x + (puff.vx * age) / 1000;
    const y = puff.y + (puff.vy * age) / 1000;
    const alpha = 0.16 * Math.sin(Math.PI * Math.min(1, 1.15 * a)) * (1 - 0.4 * a);
    stampGlow(pen, this.cloud(puff.color), x, y, (1.6 + 5.5 * a) * s, alpha);
  }

  /** What lies between two lines of the canvas. */
  private show(context: DrawingContext, end: 0 | 1, from: number, to: number, isFar: boolean): void {
    const surface = this.layers[0]?.surface;
    if (!surface) return;
    const { l, t } = this.area;
    const first = Math.floor((from - l) / coarseness);
    const count = Math.min(surface.width, Math.ceil((to - l) / coarseness)) - first;
    if (count <= 0) return;
    const x = l + first * coarseness;
    const [width, height] = [count * coarseness, surface.height * coarseness];
    const stretch = (pen: DrawingContext, x: number, y: number) =>
      pen.drawImage(surface, first, 0, count, surface.height, x, y, width, height);
    const strip = isFar ? this.stripOf(end, width, height) : null;
    if (!strip) {
      stretch(context, x, t);
      return;
    }
    if (!this.stretched[end]) {
      wipe(strip);
      stretch(strip.context, 0, 0);
      this.stretched[end] = true;
    }
    context.drawImage(strip.surface, x, t);
  }

  private stripOf(end: 0 | 1, width: number, height: number): OffscreenDrawing | null {
    const strip = this.strips[end];
    if (strip?.surface.width === width && strip.surface.height === height) return strip;
    releaseDrawing(strip);
    this.stretched[end] = false;
    this.strips[end] = makeDrawing(width, height);
    return this.strips[end];
  }

  private cloud(colour: string): OffscreenDrawing | null {
    let cloud = this.clouds.get(colour);
    if (cloud === undefined) {
      cloud = makeGlow([0, colour], [0.45, withAlpha(colour, 0.55)], [1, withAlpha(colour, 0)]);
      this.clouds.set(colour, cloud);
    }
    return cloud;
  }

  /** Drops the last match's smoke, and the clouds in its kits' colours. */
  forget(): void {
    for (const cloud of this.clouds.values()) releaseDrawing(cloud);
    this.clouds.clear();
    for (const layer of this.layers) if (layer) wipe(layer);
    this.stretched.fill(false);
    this.puffs = [];
    this.done = 0;
  }
}

function wipe({ context, surface }: OffscreenDrawing): void {
  context.resetTransform();
  context.clearRect(0, 0, surface.width, surface.height);
}
