import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../platform/canvas.ts";

/** One frame of the background. Sizes are canvas pixels, times seconds. */
export interface MenuPicture {
  context: CanvasRenderingContext2D;
  width: number;
  height: number;
  /** canvas pixels to a page pixel */
  ratio: number;
  /** menu time, and what has passed since the last frame */
  t: number;
  dt: number;
  /** the user asked for little motion */
  still: boolean;
}

const layers = new Map<string, { key: string; drawing: OffscreenDrawing | null }>();

/** A drawing painted once for what it depends on. Of each kind only the latest is kept. */
export function cachedLayerCanvas(
  kind: string,
  key: string,
  width: number,
  height: number,
  paint: (context: DrawingContext) => void,
): OffscreenDrawing["surface"] | null {
  const kept = layers.get(kind);
  if (kept?.key === key) return kept.drawing?.surface ?? null;
  releaseDrawing(kept?.drawing);
  const drawing = makeDrawing(width, height);
  if (drawing) paint(drawing.context);
  layers.set(kind, { key, drawing });
  return drawing?.surface ?? null;
}

export function disc(context: DrawingContext, x: number, y: number, radius: number): void {
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.fill();
}
