import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { compareIds } from "../../competitions/club_order.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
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

export interface ClubCoefficientRow {
  id: ClubId;
  /** points of five seasons, the running one last */
  s: readonly number[];
  /** of the club itself */
  own: number;
  /** what its country vouches for */
  floor: number;
  /** the larger of the two */
  coef: number;
  /** from 1 */
  rank: number;
  /** rank a season ago */
  prev?: number;
}

/** The clubs that have won points in Europe in five seasons. */
export function clubCoefficientTable(rankings: Rankings): ClubCoefficientRow[] {
  const floorOf = makeCountryFloor(rankings);
  return Object.entries(rankings.clubs)
    .map(([id, s]) => {
      const own = sumOfSeasons(s);
      const floor = floorOf(countryOfForeignClubId(id));
      return { id, s, own, floor, coef: Math.max(own, floor) };
    })
    .sort((a, b) => b.coef - a.coef || b.own - a.own || compareIds(a.id, b.id))
    .map((row, i) => {
      const prev = rankings.clubsPrev[row.id];
      return { ...row, rank: i + 1, ...(prev !== undefined && { prev }) };
    });
}

/** For draws: a club without points stands for its country. */
export function clubCoefficientLookup(rankings: Rankings): (club: ClubId) => number {
  const floorOf = makeCountryFloor(rankings);
  return (club) => Math.max(sumOfSeasons(rankings.clubs[club] ?? []), floorOf(countryOfForeignClubId(club)));
}

/** A fifth of the country's points. */
function makeCountryFloor({ assoc }: Rankings): (country: CountryId) => number {
  const floors = new Map(
    Object.entries(assoc).map(([country, s]) => [country, toThousandths(sumOfSeasons(s) / 5)]),
  );
  return (country) => floors.get(country) ?? 0;
}

const sumOfSeasons = (seasons: readonly number[]): number =>
  toThousandths(seasons.reduce((sum, points) => sum + points, 0));

export const toThousandths = (points: number): number => Math.round(points * 1000) / 1000;

/** Half stars, 0.5 to 5, for a reputation of 0 to 100. */
export function starsFromRating(rating: number): number {
  return clamp(Math.round(rating / 10) / 2, 0.5, 5);
}
