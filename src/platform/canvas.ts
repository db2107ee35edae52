/** Drawing surfaces off the page, and images. Without a page there are none. */

export type DrawingSurface = OffscreenCanvas | HTMLCanvasElement;
export type DrawingContext = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

export interface OffscreenDrawing {
  surface: DrawingSurface;
  context: DrawingContext;
}

function makeOffscreenCanvas(width: number, height: number): DrawingSurface | null {
  if (typeof OffscreenCanvas !== "undefined") return new OffscreenCanvas(width, height);
  if (typeof document === "undefined") return null;
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  return canvas;
}

/** A surface of whole pixels with its context; null where nothing can be drawn. */
export function makeDrawing(width: number, height: number, readBack = false): OffscreenDrawing | null {
  const surface = makeOffscreenCanvas(Math.max(1, Math.round(width)), Math.max(1, Math.round(height)));
  const context = surface?.getContext("2d", { willReadFrequently: readBack }) as DrawingContext | null;
  return surface && context ? { surface, context } : null;
}

let canRead: boolean | undefined;

/**
 * Red, green, blue and opacity of each pixel. Null where a picture from elsewhere is in it, and in browsers that make
 * up what is read, so that nobody is known again by it: there a blank drawing isn't blank.
 */
export function readPixels({ surface, context }: OffscreenDrawing): Uint8ClampedArray | null {
  canRead ??= !makeDrawing(8, 8, true)?.context.getImageData(0, 0, 8, 8).data.some(Boolean);
  try {
    return canRead ? context.getImageData(0, 0, surface.width, surface.height).data : null;
  } catch {
    return null;
  }
}

let onlooker: OffscreenDrawing | null = null;

/** Browsers put off the painting of a surface until it is shown somewhere; this has it done now. */
export function paintNow(drawing: OffscreenDrawing | null | undefined): void {
  if (!drawing) return;
  onlooker ??= makeDrawing(1, 1);
  onlooker?.context.drawImage(drawing.surface, 0, 0, 1, 1);
}

/** Gives the memory back at once: phones collect large surfaces too late. */
export function releaseDrawing(drawing: OffscreenDrawing | null | undefined): void {
  if (drawing) drawing.surface.width = drawing.surface.height = 0;
}

/** Null when the image cannot be had. */
export function loadImage(address: string): Promise<HTMLImageElement | null> {
  if (typeof Image === "undefined") return Promise.resolve(null);
  return new Promise((resolve) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => resolve(null);
    image.src = address;
  });
}
