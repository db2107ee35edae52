import { hashString } from "../model/hashes.ts";
import type { Career } from "./career.ts";

/** Where a text has several wordings they take turns, so that none comes twice running. `fitting` are those that are true now. */
export function nextWording(
  { said, seed }: Pick<Career, "said" | "seed">,
  text: string,
  fitting: readonly number[],
): number {
  const last = said?.[text];
  if (last === undefined) return fitting[((hashString(text) ^ seed) >>> 0) % fitting.length]!;
  return fitting.find((wording) => wording > last) ?? fitting[0]!;
}

export function rememberWording(career: Pick<Career, "said">, text: string, wording: number): void {
  (career.said ??= {})[text] = wording;
}

/** The next one, which is said now. */
export function takeWording(
  career: Pick<Career, "said" | "seed">,
  text: string,
  fitting: readonly number[],
): number {
  const wording = nextWording(career, text, fitting);
  rememberWording(career, text, wording);
  return wording;
}

/** The places in a list. */
export const placesIn = (list: readonly unknown[]): number[] => list.map((_, place) => place);
