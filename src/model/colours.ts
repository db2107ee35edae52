import { pow } from "./exact_math.ts";

/** A colour is # and six hex digits. */
export function isColour(value: unknown): value is string {
  return typeof value === "string" && /^#[0-9a-f]{6}$/i.test(value);
}

/** What is no colour counts as mid grey. */
export function hexToRgb(colour: string): [number, number, number] {
  const value = Number.parseInt(colour.slice(1, 7), 16);
  return Number.isNaN(value) ? [128, 128, 128] : [value >> 16, (value >> 8) & 255, value & 255];
}

/** Darker for an amount below 0, lighter for one above it; -1 is black and 1 white. */
export function shadeColour(colour: string, amount: number): string {
  return mixToward(colour, amount < 0 ? 0 : 255, Math.abs(amount));
}

export function lightenColour(colour: string, share: number): string {
  return mixToward(colour, 255, share);
}

function mixToward(colour: string, target: number, share: number): string {
  const channels = hexToRgb(colour).map((channel) =>
    Math.round(channel + (target - channel) * share)
      .toString(16)
      .padStart(2, "0"),
  );
  return `#${channels.join("")}`;
}

/** From 0 to 442, the way from black to white. */
export function colourDistance(a: string, b: string): number {
  const [r1, g1, b1] = hexToRgb(a);
  const [r2, g2, b2] = hexToRgb(b);
  const red = r1 - r2;
  const green = g1 - g2;
  const blue = b1 - b2;
  return Math.sqrt(red * red + green * green + blue * blue);
}

/** As the web's accessibility guidelines define it. */
export function relativeLuminance(colour: string): number {
  const [red, green, blue] = hexToRgb(colour);
  return 0.2126 * linearChannel(red) + 0.7152 * linearChannel(green) + 0.0722 * linearChannel(blue);
}

function linearChannel(value: number): number {
  const c = value / 255;
  return c <= 0.03928 ? c / 12.92 : pow((c + 0.055) / 1.055, 2.4);
}

/** From 1 to 21. */
export function contrastRatio(a: string, b: string): number {
  const first = relativeLuminance(a);
  const second = relativeLuminance(b);
  return (Math.max(first, second) + 0.05) / (Math.min(first, second) + 0.05);
}

const READABLE = 2.6;

/** A colour for text on the background: the preferred one where it can be read. */
export function inkColour(background: string, preferred: string): string {
  if (contrastRatio(preferred, background) >= READABLE) return preferred;
  return contrastRatio("#ffffff", background) >= contrastRatio("#141414", background) ? "#ffffff" : "#141414";
}

/** Small figures on a disc need more contrast than a name on a plate. */
const READABLE_SMALL = 4;

export const figureColour = (background: string, preferred: string): string =>
  inkColour(background, contrastRatio(preferred, background) >= READABLE_SMALL ? preferred : background);
