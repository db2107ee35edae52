/*
 * Works out which countries are played match by match, with the manager's own in front. A list
 * kept in the career wins over the ranking, which is asked only when there is none.
 */
import type { CountryId } from "../model/ids.ts";
import { playableCountries } from "../world_data/playable_countries.ts";
import { associationTable } from "../world_data/rankings/coefficients.ts";
import type { Rankings } from "../world_data/records.ts";
import type { Career } from "./career.ts";
import { getCareerCountry } from "./pyramid/league_format.ts";

const suggested = 5;

/** Countries whose leagues are played match by match, the manager's first. */
export function listPlayableCountries(career: Pick<Career, "world" | "playable" | "ranks">): CountryId[] {
  const home = getCareerCountry(career);
  const others = career.playable ?? countryShortlist(home, career.ranks);
  // Taking home out first avoids a duplicate and mends the order: with home "tur", ["eng", "tur"]
  // becomes ["tur", "eng"].
  return [home, ...others.filter((country) => country !== home)];
}

/** The country and the best-ranked others that have leagues. */
export function countryShortlist(home: CountryId, rankings: Rankings): CountryId[] {
  const playable = new Set(playableCountries().map(({ id }) => id));
  const others = associationTable(rankings)
    .map(({ id }) => id)
    .filter((id) => id !== home && playable.has(id));
  // Home was filtered out before the cut, so it takes none of the five places.
  return [home, ...others.slice(0, suggested)];
}
