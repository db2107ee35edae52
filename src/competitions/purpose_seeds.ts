import { hashString } from "../model/hashes.ts";
import { SeededRandom } from "../model/random.ts";

/** A generator for one purpose, named by the text; the same seed, number and text always draw the same. */
export function seededRandomFor(seed: number, index: number, text: string): SeededRandom {
  return new SeededRandom((seed ^ Math.imul(index, 1597334677) ^ hashString(text)) >>> 0);
}
