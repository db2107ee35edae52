import { cos, log } from "../../model/exact_math.ts";
import { hashNoise } from "../../model/hashes.ts";

/*
 * Every draw of the living world depends on nothing but who, when and what for. So it can be made in steps of any size
 * and again at every start.
 */

/** A standard normal value; the last two numbers tell what it is for. */
export function gaussNoise(seed: number, who: number, when: number, one: number, other: number): number {
  const u = hashNoise(seed, who, when, one);
  return Math.sqrt(-2 * log(1 - u)) * cos(2 * Math.PI * hashNoise(seed, who, when, other));
}
