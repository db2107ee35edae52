/*
 * Turns a group's number rows into a table sorted by points, goals and then club id; sorting new
 * objects leaves `clubs` and `rows` aligned by index.
 */
import { compareIds } from "../club_order.ts";
import { compareGoals } from "../leagues/tables.ts";
import type { ContinentalGroup, StandingsRow } from "../records.ts";

export function continentalGroupTable({ clubs, rows }: ContinentalGroup): StandingsRow[] {
  return clubs
    .map((club, i): StandingsRow => {
      const [p, w, d, l, gf, ga] = rows[i] as [number, number, number, number, number, number];
      return { club, p, w, d, l, gf, ga, pts: 3 * w + d };
    })
    .sort((a, b) => b.pts - a.pts || compareGoals(a, b) || compareIds(a.club, b.club));
}
