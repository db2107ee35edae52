/*
 * Builds the records of the countries that are simulated beside the manager's, and switches the
 * keeping of single matches on or off for them. A new country starts without that detail;
 * setCountryDetail then changes the records in place.
 */
import type { CountryId } from "../../model/ids.ts";
import { type PlayableLeague, turkey } from "../playable_countries.ts";
import type { AbroadCountry } from "../records.ts";
import { getWorldIndex } from "../world_store.ts";
import { createAbroadCup } from "./country_cup.ts";
import { newSeasonOf } from "./league_record.ts";

interface LeagueCountry {
  id: CountryId;
  leagues: readonly Pick<PlayableLeague, "id" | "tier" | "clubs">[];
}

/** Every country with leagues but those given, at the start of a season. */
export function listForeignCountries(except: readonly CountryId[]): AbroadCountry[] {
  // Turkey is added by hand, so it is there even before a world index is loaded.
  const countries: LeagueCountry[] = [...(getWorldIndex()?.countries ?? []), turkey()];
  return countries.filter(({ id }) => !except.includes(id)).map(createAbroadCountry);
}

function createAbroadCountry({ id, leagues: described }: LeagueCountry): AbroadCountry {
  const leagues = described.map((league) => ({
    id: league.id,
    tier: league.tier,
    ...newSeasonOf(league.clubs.map((club) => club.id)),
  }));
  return { id, leagues, cup: createAbroadCup(id, leagues) };
}

/** Follows these countries match by match from now on, and no others. True when that is a change. */
export function setCountryDetail(
  countries: readonly AbroadCountry[],
  detailed: readonly CountryId[],
): boolean {
  let isChanged = false;
  for (const country of countries) {
    const isDetailed = detailed.includes(country.id);
    // Countries that are already as wanted are skipped, so they keep their games and do not count
    // as a change.
    if (isDetailed === Boolean(country.detail)) continue;
    isChanged = true;
    if (isDetailed) {
      country.detail = true;
      // The list starts empty, even in mid-season: rounds played before are not filled in, and the
      // league's games stay incomplete.
      for (const league of country.leagues) league.games ??= [];
    } else {
      // The fields are removed, not set to false or emptied, so a missing field is what marks a
      // country without detail.
      delete country.detail;
      delete country.stats;
      for (const league of country.leagues) delete league.games;
    }
  }
  return isChanged;
}
