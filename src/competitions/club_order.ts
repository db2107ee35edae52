import type { ClubId } from "../model/ids.ts";

/** The last word in every table and draw; the platform's own order of texts differs from device to device. */
export function compareIds(a: ClubId, b: ClubId): number {
  return a < b ? -1 : a > b ? 1 : 0;
}

/** Highest value first, then by id. */
export function sortByValue(clubs: readonly ClubId[], valueOfClub: (club: ClubId) => number): ClubId[] {
  const values = new Map(clubs.map((club) => [club, valueOfClub(club)]));
  return [...clubs].sort((a, b) => values.get(b)! - values.get(a)! || compareIds(a, b));
}
