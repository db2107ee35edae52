import type { SeededRandom } from "../model/random.ts";

/** Changes the list, from its last place down. */
export function shuffleInPlace<T>(list: T[], rng: SeededRandom): T[] {
  for (let i = list.length - 1; i > 0; i--) {
    const k = Math.floor(rng.next() * (i + 1));
    const moved = list[i]!;
    list[i] = list[k]!;
    list[k] = moved;
  }
  return list;
}
