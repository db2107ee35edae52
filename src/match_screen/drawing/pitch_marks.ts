import type { DrawingContext } from "../../platform/canvas.ts";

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

const widths = new Map<string, number>();
const mostWidths = 200;

/** Measuring is dear, and the same few names come again and again. */
function textWidth(context: DrawingContext, text: string): number {
  const key = `${context.font}|${text}`;
  let width = widths.get(key);
  if (width === undefined) {
    if (widths.size >= mostWidths) widths.clear();
    width = context.measureText(text).width;
    widths.set(key, width);
  }
  return width;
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
  context.font = labelFont(size, weight);
  context.textAlign = "center";
  context.textBaseline = "middle";
  const w = textWidth(context, text) + padding;
  const strip = bar ? 0.16 * h : 0;
  context.fillStyle = "rgba(4,8,6,0.78)";
  fillRoundedRect(context, x - w / 2 - strip, y - h / 2, w + strip, h, 0.2 * h);
  if (bar) {
    context.fillStyle = bar;
    context.fillRect(x - w / 2 - strip, y - h / 2, strip, h);
  }
  context.fillStyle = colour;
  context.fillText(text, x, y + 0.06 * size);
}
