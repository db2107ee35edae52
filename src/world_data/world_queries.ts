import { countryName, countryNameIn } from "../i18n/countries.ts";
import { currentLanguage, type UiLanguage } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { builtInClubIds, clubNameLanguage } from "../model/club_registry.ts";
import { type CrestClub, worldLookup } from "../model/world_lookup.ts";
import type { CountryClub, CountryPlayer, IndexClub, WorldCountry, WorldLeague } from "./world_files.ts";
import { getWorldIndex, homeCountry, isShippedWorld, loadedCountry } from "./world_store.ts";

/** Lets the club model look into the loaded world. */
export function connectWorldLookup(): void {
  Object.assign(worldLookup, { findWorldClub, leagueClubsOf });
}

export function worldCountryName(country: Pick<WorldCountry, "id" | "name" | "en">): string {
  return countryNameIn(country.id, currentLanguage()) ?? translate(country.name, country.en ?? country.name);
}

/** Also of a country that the world does not hold. */
export function profileCountryName(id: string): string {
  const country = findCountry(id);
  return country ? worldCountryName(country) : countryName(id);
}

export function worldLeagueName(countryId: string, leagueId: string): string | undefined {
  return findCountry(countryId)?.leagues.find((league) => league.id === leagueId)?.name;
}

export interface WorldClubPlace {
  ref: IndexClub;
  country: WorldCountry;
  league: WorldLeague;
}

export function findWorldClub(clubId: string): WorldClubPlace | undefined {
  const country = findCountry(countryOfClubId(clubId));
  for (const league of country?.leagues ?? []) {
    const ref = league.clubs.find((club) => club.id === clubId);
    if (ref) return { ref, country: country!, league };
  }
  return undefined;
}

export function findCountry(id: string | undefined): WorldCountry | undefined {
  return getWorldIndex()?.countries.find((country) => country.id === id);
}

/** Leagues of a career abroad, which may differ from the index by then. */
const registeredLeagues: CrestClub[][] = [];

export function registerLeagueClubLists(lists: readonly (readonly CrestClub[])[]): void {
  for (const list of lists) {
    const isKnown = registeredLeagues.some(
      (held) => held.length === list.length && held[0]!.id === list[0]!.id,
    );
    if (list.length && !isKnown) registeredLeagues.push(list.map(({ id, colors }) => ({ id, colors })));
  }
}

/** The clubs that share a league with this one, itself included. */
export function leagueClubsOf(clubId: string): readonly CrestClub[] | undefined {
  return (
    findWorldClub(clubId)?.league.clubs ??
    registeredLeagues.find((clubs) => clubs.some((club) => club.id === clubId))
  );
}

export function worldClubFile(clubId: string): CountryClub | undefined {
  const clubs = loadedCountry(countryOfClubId(clubId) ?? "")?.clubs;
  return clubs && Object.hasOwn(clubs, clubId) ? clubs[clubId] : undefined;
}

export interface ClubSquadData {
  players: CountryPlayer[];
  coach?: { name: string; nat?: string };
  president?: string;
}

/** The country whose file holds the club's squad. */
export function squadCountry(clubId: string): string | undefined {
  return builtInClubIds.has(clubId) ? homeCountry : countryOfClubId(clubId);
}

/** Once the file of the club's country is loaded. */
export function clubSquadData(clubId: string): ClubSquadData | undefined {
  const club = builtInClubIds.has(clubId) ? loadedCountry(homeCountry)?.clubs[clubId] : worldClubFile(clubId);
  if (!club) return undefined;
  const { players, coach, president } = club;
  return { players: [...players], ...(coach && { coach: { ...coach } }), ...(president && { president }) };
}

export function countryOfClubId(id: string): string | undefined {
  return /^([a-z]{3})\./.exec(id)?.[1];
}

/** The language in which a country's clubs are named. */
export function languageOfCountryCode(code: string): "tr" | "az" | "en" {
  return clubNameLanguage(`${code}.`);
}

/** The shipped world names its leagues and countries in the player's language, a pack in its own. */
export function namesLanguageOfCountry(code: string): UiLanguage | "az" {
  return isShippedWorld() ? currentLanguage() : languageOfCountryCode(code);
}

export function isUefaNation(country: Pick<WorldCountry, "conf">): boolean {
  return !country.conf || country.conf === "UEFA";
}
