import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import type { ContinentalCupId } from "../../competitions/records.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { Abroad } from "../records.ts";
import { getWorldIndex } from "../world_store.ts";
import { alignAbroadCountryYear, homeSeasonDayAt, homeYear } from "./calendar.ts";
import { advanceContiCups, createContiCups } from "./continental.ts";
import { listForeignCountries, setCountryDetail } from "./countries.ts";
import { catchUpAbroadCountry, noSquads, playAbroadCountryTo } from "./rounds.ts";
import type { SquadLookup } from "./scorers.ts";
import { closeAbroadCountrySeason, startAbroadCountrySeason } from "./season_end.ts";

/** The manager's country and its top league's clubs, the best first. */
export type RankedHome = NonNullable<Abroad["home"]>;

/** All countries but the manager's at the start of a season. Nothing without the world's index. */
export function buildAbroad(
  season: number,
  seed: number,
  home: RankedHome,
  detailed: readonly CountryId[],
): Abroad | undefined {
  if (!getWorldIndex()) return undefined;
  const abroad: Abroad = {
    season,
    seed,
    countries: listForeignCountries([home.id]),
    home,
    ...(calendarYearLeague(home.id) && { cal: home.id }),
  };
  for (const country of abroad.countries) alignAbroadCountryYear(country, abroad);
  setCountryDetail(abroad.countries, detailed);
  abroad.conti = createContiCups(abroad);
  return abroad;
}

/** Countries that the world has got since the season began, and the cups of their continents. True when there are any. */
export function addAbroadCountries(abroad: Abroad, home: CountryId): boolean {
  if (abroad.closed) return false;
  const added = listForeignCountries([home, ...abroad.countries.map(({ id }) => id)]);
  if (!added.length) return false;
  abroad.countries.push(...added);
  const running = abroad.conti ?? [];
  const missing = createContiCups(abroad).filter((cup) => !running.some(({ id }) => id === cup.id));
  abroad.conti = [...running, ...missing];
  return true;
}

/**
 * Plays everything up to the day; a share of 1 ends the season of all countries that keep the manager's year. Gives the
 * continental cup in which his club has a game to play.
 */
export function advanceAbroad(
  abroad: Abroad,
  share: number,
  squadOf: SquadLookup = noSquads,
  userClub?: ClubId,
  day: Day = homeSeasonDayAt(abroad, share),
  dayOfCups = day,
): ContinentalCupId | undefined {
  if (abroad.closed || !getWorldIndex()) return undefined;
  for (const country of abroad.countries) {
    alignAbroadCountryYear(country, abroad);
    if (country.year !== undefined) catchUpAbroadCountry(country, abroad, day, squadOf);
    else playAbroadCountryTo(country, abroad, homeYear(abroad), share >= 1 ? Infinity : day, squadOf);
  }
  return advanceContiCups(abroad, dayOfCups, userClub);
}

/** Once, with the manager's season. */
export function closeAbroadSeason(abroad: Abroad, squadOf: SquadLookup = noSquads): void {
  if (abroad.closed || !getWorldIndex()) return;
  advanceAbroad(abroad, 1, squadOf);
  for (const country of abroad.countries) {
    if (country.year === undefined) country.last = closeAbroadCountrySeason(country, abroad, squadOf);
  }
  abroad.closed = true;
}

export function startAbroadSeason(abroad: Abroad, season: number, seed: number, home: RankedHome): void {
  for (const country of abroad.countries) {
    if (country.year === undefined) {
      startAbroadCountrySeason(country, abroad.closed ? country.last : undefined);
    }
  }
  const previous = abroad.conti ?? [];
  delete abroad.closed;
  Object.assign(abroad, { season, seed, home });
  const running = previous.filter(({ year }) => year !== undefined);
  abroad.conti = [...running, ...createContiCups(abroad, previous).filter(({ year }) => year === undefined)];
}
