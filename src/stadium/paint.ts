import { hexToRgb } from "../model/colours.ts";

/** `rgba(...)` of a #rrggbb colour. */
export function withAlpha(colour: string, alpha: number): string {
  const [r, g, b] = hexToRgb(colour);
  return `rgba(${r},${g},${b},${alpha})`;
}

/** 0 to 1, as the eye weighs the channels; no gamma. */
export function colourLuminance(colour: string): number {
  const [r, g, b] = hexToRgb(colour);
  return (0.2126 * r + 0.7152 * g + 0.0722 * b) / 255;
}
