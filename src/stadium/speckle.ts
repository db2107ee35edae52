/**
 * Random numbers for paint, 0 to 1: the same seed paints the same picture. The product is rounded to a
 * double before it is cut to 31 bits.
 */
export function speckle(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 1103515245 + 12345) & 0x7fffffff;
    return state / 2147483647;
  };
}
