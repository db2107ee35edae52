import { clamp } from "../../model/clamp.ts";
import { hashString } from "../../model/hashes.ts";

/* What a coach's name is worth in the world, 1 to 99; `points` is his club's coefficient. */

/** Of the club itself, 3 to 97. */
export const clubPrestige = (level: number, points: number): number =>
  clamp(5 + 8.5 * (level - 7.5) + Math.min(10, points / 12), 3, 97);

/** Not every coach of a great club is as great, and each stays what he is. */
export const clubPrestigeNoisy = (name: string, level: number, points: number): number =>
  clamp(Math.round(clubPrestige(level, points) + ((hashString(name) >>> 0) % 15) - 7), 1, 99);

/** A reputation within one's own league, 0 to 100, seen from the world; the club is that league's best. */
export const clubPrestigeScaled = (reputation: number, level: number, points: number): number =>
  clamp(Math.round((reputation * clubPrestige(level, points)) / 85), 1, 99);
