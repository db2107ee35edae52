/*
 * Turns the Turkish league names of the shipped files into names for each language, and renews a
 * stored one after a change of language. Both paths take the Turkish text apart into country, tier
 * and region and build the other languages from these parts; text that doesn't fit is kept.
 */
import { countryName, countryNameIn } from "../i18n/countries.ts";
import { leagueNameIn } from "../i18n/cup_names.ts";
import type { UiLanguage } from "../i18n/language.ts";
import {
  type DualTextMarker,
  dualPerLanguage,
  isInPresentLanguage,
  resolveDualText,
} from "../i18n/markers.ts";
import type { CountryId } from "../model/ids.ts";
import type { WorldCountry } from "./world_files.ts";

type NamedCountry = Pick<WorldCountry, "id" | "name" | "en">;

/** The shipped files name leagues in Turkish, by one pattern that every other language can be made from. */
export function localiseLeagueNames(leagues: readonly { name: string }[], country: NamedCountry): void {
  for (const league of leagues) {
    // Read before the name is overwritten, so that each language is made from the same Turkish
    // text.
    const turkish = resolveDualText(league.name, "tr");
    league.name = dualPerLanguage((language) =>
      language === "tr" ? turkish : leagueNameForLanguage(turkish, country, language),
    );
  }
}

/** A stored name, read after a change of language. One that a pack gives stays. */
export function leagueNameToday(stored: DualTextMarker, countryId: CountryId): DualTextMarker {
  const name = resolveDualText(countryName(countryId), "tr");
  if (isInPresentLanguage(stored) || !leagueNameParts(resolveDualText(stored, "tr"), name)) return stored;
  const league = { name: stored };
  localiseLeagueNames([league], { id: countryId, name });
  return league.name;
}

function leagueNameForLanguage(turkish: string, country: NamedCountry, language: UiLanguage): string {
  const parts = leagueNameParts(turkish, country.name);
  if (!parts) return turkish;
  const name = countryNameIn(country.id, language) ?? country.en ?? country.name;
  return leagueNameIn(language, name, Number(parts.tier ?? 1), parts.region);
}

function leagueNameParts(turkish: string, country: string): { tier?: string; region?: string } | undefined {
  if (!turkish.startsWith(`${country} `)) return undefined;
  // "Brezilya 2. Ligi" gives tier "2" and no region. A bare "Ligi" still matches, with both parts
  // undefined, and then counts as tier 1.
  return /^(?:(?<tier>\d+)\. )?Ligi(?: \((?<region>[^)]+)\))?$/.exec(turkish.slice(country.length + 1))
    ?.groups;
}
