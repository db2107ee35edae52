import { type DrawingContext, makeDrawing, type OffscreenDrawing } from "../platform/canvas.ts";

/** Pixels of a kept glow; it is soft enough to be stretched. */
const size = 64;

/** A round glow, painted once and stamped often: gradients are too dear to make for every spark. */
export function makeGlow(
  ...stops: readonly (readonly [offset: number, colour: string])[]
): OffscreenDrawing | null {
  const drawing = makeDrawing(size, size);
  if (!drawing) return null;
  const { context } = drawing;
  const light = context.createRadialGradient(size / 2, size / 2, 0, size / 2, size / 2, size / 2);
  for (const [offset, colour] of stops) light.addColorStop(offset, colour);
  context.fillStyle = light;
  context.fillRect(0, 0, size, size);
  return drawing;
}

export function stampGlow(
  context: DrawingContext,
  glow: OffscreenDrawing | null,
  x: number,
  y: number,
  radius: number,
  alpha: number,
): void {
  if (!glow || alpha <= 0) return;
  context.globalAlpha = Math.min(1, alpha);
  context.drawImage(glow.surface, x - radius, y - radius, 2 * radius, 2 * radius);
}
