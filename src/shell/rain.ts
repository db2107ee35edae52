/*
 * Animates rain on a canvas, with falling drops and the rings they leave. The caller keeps one
 * `Rainfall` and calls `draw` once a frame; drops and splashes live in it between frames and move
 * on by the frame's `dt`. Drops are plain rectangles in a slanted plane, while splashes are
 * stamped from ring drawings that all instances share and that are painted anew when the pixel
 * ratio changes.
 */
import { makeDrawing, type OffscreenDrawing, releaseDrawing } from "../platform/canvas.ts";
import type { MenuPicture } from "./picture.ts";

interface RainStrength {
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
/**
 * Shares of the rain's alpha; the drops are dealt out among these three in turn.
 */
const strengths = [0.2, 0.29, 0.38] as const;

export class Rainfall {
  private readonly drops: RainDrop[] = [];
  private readonly splashes: Splash[] = [];

  /**
   * Without drops the splashes are still drawn. Alpha goes back to 1 so that later painting on the
   * same context isn't faint.
   */
  draw(picture: MenuPicture, strength: RainStrength): void {
    this.fill(picture, strength.drops);
    if (this.drops.length > 0) this.drawDrops(picture, strength);
    this.drawSplashes(picture, strength);
    picture.context.globalAlpha = 1;
  }

  private fill({ width, height, ratio }: MenuPicture, wanted: number): void {
    const { drops } = this;
    while (drops.length < wanted) {
      // Drops drift left as they fall, so they are spread over 1.3 widths to keep the right edge
      // wet. A drop falls 1.1 to 1.7 canvas heights a second.
      drops.push({
        x: 1.3 * width * Math.random(),
        y: height * Math.random(),
        v: height * (1.1 + 0.6 * Math.random()),
        length: (14 + 14 * Math.random()) * ratio,
      });
    }
    // Cuts off the surplus when the rain weakens. `wanted` has to be a whole number from 0, as an
    // array's length takes no other.
    drops.length = wanted;
  }

  /** In a leaning plane every drop stands upright: a rectangle costs a slow phone far less than a line. */
  private drawDrops(
    { context, width, height, ratio, dt }: MenuPicture,
    { slant, alpha }: RainStrength,
  ): void {
    const { drops } = this;
    // Slanting makes a bar thinner across, so it is widened to match: at a slant of 0.75 the
    // factor is 1.25.
    const thickness = Math.max(1, 1.1 * ratio) * Math.sqrt(1 + slant * slant);
    context.fillStyle = "#c4dcf0";
    context.transform(1, 0, -slant, 1, 0, 0);
    for (let n = 0; n < strengths.length; n++) {
      context.globalAlpha = strengths[n]! * alpha;
      // Taking every third drop lets each strength set the alpha once for its whole group.
      for (let i = n; i < drops.length; i += strengths.length) {
        const drop = drops[i]!;
        drop.y += drop.v * dt;
        drop.x -= drop.v * dt * slant;
        // `y` is the drop's lower end, so it has to pass the bottom by the full length before the
        // drop is out of sight.
        if (drop.y > height + drop.length || drop.x < -drop.length) {
          drop.y = -drop.length - 0.2 * height * Math.random();
          drop.x = 1.3 * width * Math.random();
        }
        // The plane moves a point left by slant times its height, so the same amount is added
        // first and the lower end lands on `drop.x`.
        const x = drop.x + slant * drop.y - thickness / 2;
        context.fillRect(x, drop.y - drop.length, thickness, drop.length);
      }
    }
    // The opposite slant undoes the first one and leaves the caller's transform as it was.
    context.transform(1, 0, slant, 1, 0, 0);
  }

  private drawSplashes(
    { context, width, height, ratio, dt }: MenuPicture,
    { splashesPerSecond }: RainStrength,
  ): void {
    const { splashes } = this;
    const expected = splashesPerSecond * dt;
    // The fraction becomes a chance: 1.5 expected splashes give one for sure and a second in half
    // the frames, so the rate holds at any frame rate.
    const count = Math.floor(expected) + (Math.random() < expected % 1 ? 1 : 0);
    for (let i = 0; i < count; i++) {
      splashes.push({ x: width * Math.random(), y: height * Math.random(), age: 0 });
    }
    if (splashes.length === 0) return;
    const rings = ringsFor(ratio);
    context.globalAlpha = 1;
    for (const splash of splashes) {
      splash.age += dt;
      // At an age of 0.11 seconds this is 6.6, so ring 6. From 0.4 on the index is past the end,
      // and nothing is drawn.
      const ring = rings[Math.floor((ringAges * splash.age) / splashLife)];
      if (!ring) continue;
      const { surface } = ring;
      context.drawImage(
        surface,
        Math.round(splash.x - surface.width / 2),
        Math.round(splash.y - surface.height / 2),
      );
    }
    // they are in the order of their age
    while (splashes[0] && splashes[0].age >= splashLife) splashes.shift();
  }
}

/** A splash is painted once for each of so many ages, and stamped. */
const ringAges = 24;
let rings: (OffscreenDrawing | null)[] = [];
let ringRatio = 0;

function ringsFor(ratio: number): typeof rings {
  if (ratio === ringRatio) return rings;
  // The old rings are let go before new ones are painted, as they fit only the old ratio.
  for (const ring of rings) releaseDrawing(ring);
  ringRatio = ratio;
  // Each ring is painted for the middle of its span of age, so the first isn't quite new and the
  // last not quite faded.
  rings = Array.from({ length: ringAges }, (_, age) => paintRing((age + 0.5) / ringAges, ratio));
  return rings;
}

/** `k` is its age, 0 to 1. */
function paintRing(k: number, ratio: number): OffscreenDrawing | null {
  const [wide, high] = [(2 + 7 * k) * ratio, (1.2 + 4 * k) * ratio];
  const line = Math.max(1, 0.9 * ratio);
  // Twice a rounded-up half leaves room for the line and makes the sides even, so the centre falls
  // on a whole pixel.
  const drawing = makeDrawing(2 * Math.ceil(wide + line), 2 * Math.ceil(high + line));
  if (!drawing) return null;
  const { context, surface } = drawing;
  context.lineWidth = line;
  context.strokeStyle = "#cee4f4";
  // The fading is part of the stamp, which is why the splashes are drawn at full alpha.
  context.globalAlpha = 0.32 * (1 - k);
  context.beginPath();
  context.ellipse(surface.width / 2, surface.height / 2, wide, high, 0, 0, 2 * Math.PI);
  context.stroke();
  return drawing;
}
