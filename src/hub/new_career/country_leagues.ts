import type { PyramidDescription } from "../../career/pyramid/start_targets.ts";
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { splitTopLeagues } from "../../world_data/people/nation.ts";
import {
  leagueClubs,
  type PlayableCountry,
  type PlayableLeague,
  playableCountries,
} from "../../world_data/playable_countries.ts";
import { reserveTeamIds } from "../../world_data/reserve_teams.ts";
import type { WorldCountryFile } from "../../world_data/world_files.ts";
import { homeCountry, loadedCountry } from "../../world_data/world_store.ts";
import type { NewCareer } from "./new_career.ts";

/** A league whose clubs can be signed for. */
export interface PickLeague {
  id: string;
  tier: number;
  name: string;
  clubs: BuiltInClub[];
}

const fewestClubs = 4;

/** The best first, each with the leagues that a career there has. */
export const careerCountries = (): PlayableCountry[] =>
  playableCountries().map((country) => ({ ...country, leagues: careerLeagues(country.leagues) }));

/** Of a second tier that is split in two, careers have the first group. */
const careerLeagues = (leagues: readonly PlayableLeague[]): PlayableLeague[] =>
  leagues.filter(
    (league) =>
      league.clubs.length >= fewestClubs &&
      (league.tier > 2 || league === leagues.find(({ tier }) => tier === league.tier)),
  );

export const findCareerCountry = (id: CountryId): PlayableCountry =>
  careerCountries().find((country) => country.id === id)!;

/** Whether the country's clubs are known well enough to sign for one. */
export const isCountryLoaded = (country: CountryId): boolean => !!loadedCountry(country);

/** As a career would find it. */
interface LoadedCountry {
  pyramid: PyramidDescription;
  reserves: ReadonlySet<ClubId>;
}

const loaded = new WeakMap<WorldCountryFile, LoadedCountry>();

function countryOf(file: WorldCountryFile): LoadedCountry {
  const known = loaded.get(file);
  if (known) return known;
  const clubs = Object.entries(file.clubs).map(([id, { name }]) => ({ id, name }));
  const country = {
    pyramid: { ...splitTopLeagues(file), country: file.id },
    reserves: reserveTeamIds(clubs),
  };
  loaded.set(file, country);
  return country;
}

const fileAbroad = (country: CountryId): WorldCountryFile | undefined =>
  country === homeCountry ? undefined : loadedCountry(country);

/** Nothing at home, where the rules know the leagues, and before the country is loaded. */
export function pickCountrySplit(country: CountryId): PyramidDescription | undefined {
  const file = fileAbroad(country);
  return file && countryOf(file).pyramid;
}

/** None before the country is loaded. */
export function countryLeagues(country: CountryId): PickLeague[] {
  const { leagues } = findCareerCountry(country);
  if (country === homeCountry) {
    return leagues.map((league) => ({ ...league, clubs: leagueClubs(league) }));
  }
  const file = fileAbroad(country);
  if (!file) return [];
  const { pyramid, reserves } = countryOf(file);
  return leagues
    .map(({ id, tier, name }): PickLeague => {
      const ids = clubsOfLeague(pyramid, id, tier);
      const signable = tier === 1 ? ids : ids.filter((club) => !reserves.has(club));
      return { id, tier, name, clubs: signable.flatMap((club) => findClub(club) ?? []) };
    })
    .filter(({ clubs }) => clubs.length >= fewestClubs);
}

function clubsOfLeague({ league, lower, deep }: PyramidDescription, id: string, tier: number): ClubId[] {
  if (tier <= 2) return tier === 1 ? league : lower;
  return deep?.find((group) => group.id === id)?.clubs ?? [];
}

/** The chosen one, that of the chosen club, or the first. */
export function pickLeague({ country, league, club }: NewCareer): PickLeague | undefined {
  const leagues = countryLeagues(country);
  return (
    leagues.find(({ id }) => id === league) ??
    leagues.find(({ clubs }) => clubs.some(({ id }) => id === club)) ??
    leagues[0]
  );
}

export const strongestFirst = (clubs: readonly BuiltInClub[]): BuiltInClub[] =>
  [...clubs].sort((a, b) => b.level - a.level);

export const mostPlayable = 10;
/** Beside the career's own. */
const suggested = 5;

/** The countries played match by match, the career's first. */
export function getPlayableCountries({
  country,
  playable,
}: Pick<NewCareer, "country" | "playable">): CountryId[] {
  const others = (playable ?? playableCountries().map(({ id }) => id)).filter((id) => id !== country);
  return [country, ...(playable ? others : others.slice(0, suggested))].slice(0, mostPlayable);
}
