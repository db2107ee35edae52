/*
 * Derives a person's professionalism from his name alone and puts it into words. The hashed name
 * seeds a generator, and one normal value, centred on 12 with a spread of 3.2, is clamped and
 * rounded.
 */
import { dualText } from "../i18n/markers.ts";
import { clamp } from "./clamp.ts";
import { hashString } from "./hashes.ts";
import { SeededRandom } from "./random.ts";

/** A lasting trait of a person, from 1 to 20. */
export function professionalism(name: string): number {
  // No state is stored: the same name gives the same score each time, and a changed name gives a
  // new draw.
  const random = new SeededRandom(hashString("prof:" + name));
  return Math.round(clamp(12 + random.gauss() * 3.2, 1, 20));
}

/**
 * The limits are tested from the top down, so 13 to 16 is "hard-working" and whatever is below 5
 * is "lazy".
 */
export function professionalismLabel(value: number): string {
  if (value >= 17) return dualText("çok profesyonel", "model professional");
  if (value >= 13) return dualText("çalışkan", "hard-working");
  if (value >= 9) return dualText("sıradan", "ordinary");
  if (value >= 5) return dualText("keyfine düşkün", "easy-going");
  return dualText("tembel", "lazy");
}
