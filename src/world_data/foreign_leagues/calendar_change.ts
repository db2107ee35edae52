import {
  calendarYearLeague,
  continentalCalendar,
  countryCalendar,
} from "../../competitions/calendar/country_calendars.ts";
import { seasonOfDay } from "../../competitions/calendar/season_days.ts";
import { playContiUntil } from "../../competitions/cups/continental_cup.ts";
import type { ContinentalCup } from "../../competitions/records.ts";
import type { CountryId } from "../../model/ids.ts";
import type { Abroad } from "../records.ts";
import { homeStartDay, homeYear, isOffset, setOwnYear } from "./calendar.ts";
import { playAbroadCountryTo } from "./rounds.ts";
import type { SquadLookup } from "./scorers.ts";
import { closeAbroadCountrySeason } from "./season_end.ts";
import { foreignClubStrength } from "./strength.ts";

/** Whether a country has its season under way when that of the manager ends. */
export const playsOtherYear = (abroad: Abroad, country: CountryId): boolean =>
  isOffset(abroad, countryCalendar(country));

/**
 * Time goes on until the season ends in a country of the other calendar, which the manager's world follows from now on:
 * whoever plays by it ends its season, the others have theirs behind them.
 */
export function changeCalendar(
  abroad: Abroad,
  country: CountryId,
  season: number,
  squadOf: SquadLookup,
): void {
  const [year, start] = [homeYear(abroad), homeStartDay(abroad)];
  abroad.season = season;
  for (const other of abroad.countries) {
    if (other.year === undefined) {
      setOwnYear(other, abroad, year);
      other.done = true;
      continue;
    }
    if (!other.done) {
      playAbroadCountryTo(other, abroad, other.year, Infinity, squadOf);
      other.last = closeAbroadCountrySeason(other, abroad, squadOf);
    }
    for (const field of ["year", "seed", "done"] as const) delete other[field];
  }
  for (const cup of abroad.conti ?? []) {
    if (cup.year === undefined) {
      cup.year = seasonOfDay(continentalCalendar(cup.id), start);
      renumberFinals(cup, 1);
      continue;
    }
    playContiUntil(cup, 1, cup.year, abroad.seed, (club) => foreignClubStrength(club, season));
    delete cup.year;
    renumberFinals(cup, -1);
  }
  if (calendarYearLeague(country)) abroad.cal = country;
  else delete abroad.cal;
}

/** A cup that lies within one calendar year is counted as such a league is, by the calendar of the manager's country. */
function renumberFinals(cup: ContinentalCup, by: 1 | -1): void {
  if (continentalCalendar(cup.id).cross || !cup.hist) return;
  cup.hist = cup.hist.map((final) => ({ ...final, s: final.s + by }));
}
