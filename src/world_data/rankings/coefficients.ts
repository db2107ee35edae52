import { compareIds } from "../../competitions/club_order.ts";
import { clamp } from "../../model/clamp.ts";
import type { CountryId } from "../../model/ids.ts";
import type { Rankings } from "../records.ts";

export interface AssociationRow {
  id: CountryId;
  /** points of five seasons, the running one last */
  s: readonly number[];
  total: number;
  /** from 1 */
  rank: number;
  /** rank a season ago */
  prev?: number;
}

/** The European countries by what their clubs have won in five seasons. */
export function associationTable({ assoc, assocPrev }: Rankings): AssociationRow[] {
  const previousRank = (id: CountryId): number => assocPrev[id] ?? 99;
  return Object.entries(assoc)
    .map(([id, s]) => ({ id, s, total: sumOfSeasons(s) }))
    .sort((a, b) => b.total - a.total || previousRank(a.id) - previousRank(b.id) || compareIds(a.id, b.id))
    .map((row, i) => {
      const prev = assocPrev[row.id];
      return { ...row, rank: i + 1, ...(prev !== undefined && { prev }) };
    });
}

/** From 1; none outside Europe. */
export function associationRank(rankings: Rankings, country: CountryId): number | undefined {
  return associationTable(rankings).find(({ id }) => id === country)?.rank;
}

/** To three decimals. */
function sumOfSeasons(seasons: readonly number[]): number {
  return Math.round(seasons.reduce((sum, points) => sum + points, 0) * 1000) / 1000;
}

/** Half stars, 0.5 to 5, for a reputation of 0 to 100. */
export function starsFromRating(rating: number): number {
  return clamp(Math.round(rating / 10) / 2, 0.5, 5);
}
