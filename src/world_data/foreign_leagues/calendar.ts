import { countryCalendar, type SeasonCalendar } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { isNearEuropeanMatchday } from "../../competitions/calendar/european_calendar.ts";
import { leagueRoundDays } from "../../competitions/calendar/round_days.ts";
import { dayAtSeasonFraction, seasonOfDay } from "../../competitions/calendar/season_days.ts";
import type { CountryId } from "../../model/ids.ts";
import type { Abroad, AbroadCountry, AbroadLeague } from "../records.ts";
import { findCountry, isUefaNation } from "../world_queries.ts";
import { foreignLeagueRoundCount } from "./schedule.ts";
import { foreignYearSeed } from "./seeds.ts";

/** The usual one unless the manager's country plays within one calendar year. */
const homeCalendar = ({ cal }: Abroad): SeasonCalendar => countryCalendar(cal ?? "");

/** The season as calendars name it: that of a spring-to-autumn league begins after the new year. */
export const homeYear = ({ season, cal }: Abroad): number => (cal ? season + 1 : season);

/** The day on which that share of the manager's season has passed. */
export const homeSeasonDayAt = (abroad: Abroad, share: number): Day =>
  dayAtSeasonFraction(homeCalendar(abroad), homeYear(abroad), share);

export const homeStartDay = (abroad: Abroad): Day => homeSeasonDayAt(abroad, 0);

/** Whether a calendar turns its year at another time than the manager's. */
export const isOffset = (abroad: Abroad, { cross }: SeasonCalendar): boolean =>
  cross !== homeCalendar(abroad).cross;

/** Gives an offset country its own year. */
export function alignAbroadCountryYear(country: AbroadCountry, abroad: Abroad): void {
  const calendar = countryCalendar(country.id);
  if (country.year !== undefined || !isOffset(abroad, calendar)) return;
  setOwnYear(country, abroad, seasonOfDay(calendar, homeStartDay(abroad)));
}

export function setOwnYear(country: AbroadCountry, abroad: Abroad, year: number): void {
  country.year = year;
  country.seed = foreignYearSeed(abroad, country.id, year);
}

interface RoundDays {
  year: number;
  rounds: number;
  days: readonly Day[];
}

const roundDays = new WeakMap<AbroadLeague, RoundDays>();

export function abroadRoundsPlayedBy(
  country: CountryId,
  league: AbroadLeague,
  year: number,
  day: Day,
): number {
  const rounds = foreignLeagueRoundCount(league);
  if (day === Infinity) return rounds;
  let known = roundDays.get(league);
  if (known?.year !== year || known.rounds !== rounds) {
    const avoid = isUefaNation(findCountry(country) ?? {}) ? isNearEuropeanMatchday : undefined;
    known = { year, rounds, days: leagueRoundDays(countryCalendar(country), year, rounds, avoid) };
    roundDays.set(league, known);
  }
  let played = known.days.length;
  while (played > 0 && known.days[played - 1]! > day) played--;
  return played;
}
