import type { ClubId, CountryId } from "../model/ids.ts";
import { countryOfClubId } from "../world_data/world_queries.ts";

/** Clubs without a country in their id are Turkish. */
export const countryOfForeignClubId = (club: ClubId): CountryId => countryOfClubId(club) ?? "tur";

/** Countries whose clubs are not drawn against each other. */
const forbiddenCountryPairs: readonly string[] = [
  "arm-aze",
  "esp-gib",
  "bih-kos",
  "kos-srb",
  "kos-rus",
  "rus-ukr",
  "blr-ukr",
];

export function isForbiddenPair(country: CountryId, other: CountryId): boolean {
  return forbiddenCountryPairs.includes(country < other ? `${country}-${other}` : `${other}-${country}`);
}

/** Whether two countries' clubs must not meet; those of one country do not either. */
export const mustStayApart = (country: CountryId, other: CountryId): boolean =>
  country === other || isForbiddenPair(country, other);
