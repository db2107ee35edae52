import { countryNameIn } from "../i18n/countries.ts";
import { leagueNameIn, regionWordsEnglish } from "../i18n/cup_names.ts";
import type { UiLanguage } from "../i18n/language.ts";
import { dualText, resolveDualText } from "../i18n/markers.ts";
import type { WorldCountry } from "./world_files.ts";

type NamedCountry = Pick<WorldCountry, "id" | "name" | "en">;

/** The shipped files name leagues in Turkish, by one pattern that every other language can be made from. */
export function localiseLeagueNames(leagues: readonly { name: string }[], country: NamedCountry): void {
  for (const league of leagues) {
    const turkish = resolveDualText(league.name, "tr");
    league.name = dualText(
      turkish,
      englishLeagueName(turkish, country.name, country.en ?? country.name),
      (language) => leagueNameForLanguage(turkish, country, language),
    );
  }
}

function englishLeagueName(turkish: string, country: string, english: string): string {
  const parts = leagueNameParts(turkish, country);
  if (!parts) return turkish;
  const { tier, region } = parts;
  return [english, "League", tier, region && (regionWordsEnglish[region] ?? region)]
    .filter(Boolean)
    .join(" ");
}

function leagueNameForLanguage(turkish: string, country: NamedCountry, language: UiLanguage): string {
  const parts = leagueNameParts(turkish, country.name);
  const name = countryNameIn(country.id, language);
  if (!parts || !name) return englishLeagueName(turkish, country.name, country.name);
  return leagueNameIn(language, name, Number(parts.tier ?? 1), parts.region);
}

function leagueNameParts(turkish: string, country: string): { tier?: string; region?: string } | undefined {
  if (!turkish.startsWith(`${country} `)) return undefined;
  return /^(?:(?<tier>\d+)\. )?Ligi(?: \((?<region>[^)]+)\))?$/.exec(turkish.slice(country.length + 1))
    ?.groups;
}
