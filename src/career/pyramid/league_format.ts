import { countryLeagueFormat, type LeagueFormat } from "../../competitions/leagues/formats.ts";
import type { CountryId, Week } from "../../model/ids.ts";
import { isUefaNation } from "../../world_data/world_queries.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { remembered } from "../session.ts";

/** What the format of a career's leagues follows from. */
export type CareerLeagues = Pick<Career, "world" | "league" | "lower">;

export function getCareerCountry({ world }: Pick<Career, "world">): CountryId {
  return world.nation?.id ?? "tur";
}

export function getLeagueFormat(career: CareerLeagues): LeagueFormat {
  const country = getCareerCountry(career);
  const [top, second] = [career.league.length, career.lower.length];
  return remembered(career, `format:${country}:${top}:${second}`, () =>
    countryLeagueFormat(country, top, second),
  );
}

/** Weeks of the season: rounds of the top league. */
export const getLeagueRounds = (career: CareerLeagues): number => getLeagueFormat(career).rounds;

/** The last week of the season's first half. */
export const getHalfSeasonRound = (career: CareerLeagues): Week => getLeagueFormat(career).half;

/** Whether every league round is played; a cup game may still be open. */
export function isSeasonOver(career: CareerLeagues & Pick<Career, "round">): boolean {
  return career.round > getLeagueRounds(career);
}

/** None for Europe, or while the world's index is missing. */
export function careerConfederation(career: Pick<Career, "world">): string | undefined {
  return findCountry(getCareerCountry(career))?.conf;
}

/** Every country counts as European until the world's index says otherwise. */
export function isUefaCountry(country: CountryId): boolean {
  return isUefaNation(findCountry(country) ?? {});
}

/** Nobody goes down where there is only one league. */
export function hasRelegation(country: CountryId): boolean {
  return findCountry(country)?.leagues.some(({ tier }) => tier === 2) ?? true;
}

const findCountry = (country: CountryId) => getWorldIndex()?.countries.find(({ id }) => id === country);
