/*
 * Turns the short codes and ids of competitions and countries into names for the news stories.
 * Each lookup has a fallback, so an unknown competition or country still gives a value: a generic
 * word for a cup, an empty string for a league, the country's own name for a top league.
 */
import { competitionName, nationalCupName, superCupName } from "../../../i18n/competitions.ts";
import { countryName } from "../../../i18n/countries.ts";
import { type DualTextMarker, dualText, resolveDualText } from "../../../i18n/markers.ts";
import type { CountryId } from "../../../model/ids.ts";
import { findCountry, worldCountryName, worldLeagueName } from "../../../world_data/world_queries.ts";

/** Of a country's cup or super cup, or a continent's: "kupa:eng", "super:tur", "sam". */
export function cupNameOf(code: string): DualTextMarker {
  // "super:tur" splits into kind "super" and country "tur", while "sam" has no colon and leaves
  // country undefined. That difference alone separates a country's cup from a continental one.
  const [kind = "", country] = code.split(":");
  // A code without a colon is looked up whole as a competition; if that finds no name, the reader
  // sees the plain word for cup in their language.
  if (country === undefined) return competitionName(kind) ?? dualText("Kupa", "cup");
  // Just "super" is tested, so any other prefix before the colon, "kupa" included, counts as the
  // national cup.
  return kind === "super" ? superCupName(country) : nationalCupName(country);
}

/** By its id, which begins with its country's. */
export const leagueNameOf = (id: string): string =>
  competitionName(id) ?? worldLeagueName(id.slice(0, 3), id) ?? "";

/**
 * Gives two names for one country, its own and that of its highest division, both ready to be put
 * in a sentence.
 */
export function topLeagueOf(id: CountryId): { country: string; league: string } {
  // The lookup may find nothing, and both names below have a way round that.
  const found = findCountry(id);
  // A country in the world data is named from there; for others the general country name is
  // resolved to a plain string, so the result is a string either way.
  const country = found ? worldCountryName(found) : resolveDualText(countryName(id));
  // The top league is the first one with tier 1. If the country wasn't found, or has no such
  // league, the country's name stands in for the league's, so league isn't left undefined.
  return { country, league: found?.leagues.find(({ tier }) => tier === 1)?.name ?? country };
}
