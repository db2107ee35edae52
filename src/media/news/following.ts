/*
 * Works out which countries' leagues the paper covers and switches one country on or off in that
 * list. A toggle starts from whatever is covered now, so the first one turns the default into a
 * stored choice.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import type { CountryId } from "../../model/ids.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";

type Reader = Pick<Career, "follow" | "world">;

const usual = 5;

/** Whose leagues the paper covers: the reader's choice, else the first of the world's index. */
export function followedCountries(career: Reader): readonly CountryId[] {
  // An empty list is truthy, so a reader who dropped every country keeps it.
  if (career.follow) return career.follow;
  const home = getCareerCountry(career);
  const ids = getWorldIndex()?.countries.map(({ id }) => id) ?? [];
  return ids.filter((id) => id !== home).slice(0, usual);
}

export function toggleFollowedLeague(career: Reader, country: CountryId): void {
  const followed = followedCountries(career);
  career.follow = followed.includes(country)
    ? followed.filter((id) => id !== country)
    : [...followed, country];
}
