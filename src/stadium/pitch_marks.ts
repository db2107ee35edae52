import type { DrawingContext } from "../platform/canvas.ts";

const face = `"Barlow Condensed", "Noto Sans JP", "Noto Sans KR", sans-serif`;

export const labelFont = (size: number, weight: 600 | 700 | 800): string =>
  `${weight} ${size.toFixed(1)}px ${face}`;

export function fillRoundedRect(
  context: DrawingContext,
  x: number,
  y: number,
  w: number,
  h: number,
  corner: number,
): void {
  context.beginPath();
  context.roundRect(x, y, w, h, corner);
  context.fill();
}

export function strokeRing(context: DrawingContext, x: number, y: number, r: number): void {
  context.beginPath();
  context.arc(x, y, r, 0, 2 * Math.PI);
  context.stroke();
}

/** Browsers are slow with a type size that they have not seen yet, and a moving camera needs a new one in every frame. */
const setSize = 32;

/** A text about a point, in the current fill. */
export function fillLabel(
  context: DrawingContext,
  text: string,
  x: number,
  y: number,
  size: number,
  weight: 700 | 800,
): void {
  context.font = labelFont(setSize, weight);
  context.textAlign = "center";
  context.textBaseline = "middle";
  context.save();
  context.translate(x, y + 0.06 * size);
  context.scale(size / setSize, size / setSize);
  context.fillText(text, 0, 0);
  context.restore();
}

const widths = new Map<string, number>();
const mostWidths = 200;

/** Those measured before the typeface had arrived are not its own. */
export function forgetLabelWidths(): void {
  widths.clear();
}

/** Measuring is dear, and the same few names come again and again. */
export function labelWidth(context: DrawingContext, text: string, size: number, weight: 700 | 800): number {
  const key = `${weight}|${text}`;
  let width = widths.get(key);
  if (width === undefined) {
    if (widths.size >= mostWidths) widths.clear();
    context.font = labelFont(setSize, weight);
    width = context.measureText(text).width;
    widths.set(key, width);
  }
  return (width * size) / setSize;
}

interface PitchLabel {
  text: string;
  /** centre, in canvas pixels */
  x: number;
  y: number;
  /** type size, height of the box, and how much wider than the text it is */
  size: number;
  h: number;
  padding: number;
  colour: string;
  weight?: 700 | 800;
  /** a strip on the left edge */
  bar?: string | undefined;
}

/** A word on a dark box over the pitch. */
export function drawPitchLabel(context: DrawingContext, label: PitchLabel): void {
  const { text, x, y, size, h, padding, colour, weight = 800, bar } = label;
  const w = labelWidth(context, text, size, weight) + padding;
  const strip = bar ? 0.16 * h : 0;
  context.fillStyle = "rgba(4,8,6,0.78)";
  fillRoundedRect(context, x - w / 2 - strip, y - h / 2, w + strip, h, 0.2 * h);
  if (bar) {
    context.fillStyle = bar;
    context.fillRect(x - w / 2 - strip, y - h / 2, strip, h);
  }
  context.fillStyle = colour;
  fillLabel(context, text, x, y, size, weight);
}
