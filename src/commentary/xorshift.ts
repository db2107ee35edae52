export type RandomSource = () => number;

/** The commentary's own generator, so that telling a match never changes it. */
export function xorshiftRandom(seed: number): RandomSource {
  let state = seed >>> 0 || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 4294967296;
  };
}
