/** The lower bound counts first where the two cross. */
export function clamp(value: number, low: number, high: number): number {
  return value < low ? low : Math.min(value, high);
}

export function lerpClamped(a: number, b: number, t: number): number {
  return a + (b - a) * clamp(t, 0, 1);
}
