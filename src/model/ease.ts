/** A smooth way from 0 to 1; before and after it nothing moves. */
export function ease(x: number): number {
  const t = x <= 0 ? 0 : Math.min(x, 1);
  return t * t * (3 - 2 * t);
}
