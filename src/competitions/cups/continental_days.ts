import type { CountryId } from "../../model/ids.ts";
import { continentalCalendar } from "../calendar/country_calendars.ts";
import { type Day, nearestWeekday, saturday, wednesday, yearOfDay } from "../calendar/days.ts";
import { dayAtSeasonFraction } from "../calendar/season_days.ts";
import type { ContinentalCupId } from "../records.ts";
import { continentalCupConfigs, continentalPlacesOf } from "./continental_configs.ts";

/** From a Saturday that belongs to the league. */
const wednesdayAfter = 4;

/** Of a matchday or a leg, by its share of the cup's season; the final moves out of the way of the league's days. */
export function continentalMatchDay(
  cup: ContinentalCupId,
  year: number,
  fraction: number,
  isFinal: boolean,
  leagueDays: readonly Day[],
): Day {
  const day = dayAtSeasonFraction(continentalCalendar(cup), year, fraction);
  if (!isFinal) return nearestWeekday(day, wednesday);
  const weekend = nearestWeekday(day, saturday);
  return leagueDays.includes(weekend) ? weekend + wednesdayAfter : weekend;
}

/** Clubs need two days before and after a game in the cup of their continent. */
export function isNearContinentalMatchday(country: CountryId, day: Day, leagueDays: readonly Day[]): boolean {
  const cup = continentalPlacesOf(country)?.cup;
  if (!cup) return false;
  const { days, koDays } = continentalCupConfigs[cup];
  const fractions = [...days, ...koDays];
  return fractions.some((fraction, i) =>
    [-1, 0].some((years) => {
      const isFinal = i === fractions.length - 1;
      const game = continentalMatchDay(cup, yearOfDay(day) + years, fraction, isFinal, leagueDays);
      return Math.abs(game - day) <= 2;
    }),
  );
}
