import type { DrawingContext } from "../platform/canvas.ts";

/** Whether the canvas, as the camera has it, may show something within `reach` of a point. */
export function isInView(context: DrawingContext, x: number, y: number, reach: number): boolean {
  const { a, b, c, d, e, f } = context.getTransform();
  const scaled = reach * Math.hypot(a, b);
  const seenX = a * x + c * y + e;
  const seenY = b * x + d * y + f;
  const { width, height } = context.canvas;
  return seenX > -scaled && seenX < width + scaled && seenY > -scaled && seenY < height + scaled;
}
