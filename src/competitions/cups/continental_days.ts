import type { CountryId } from "../../model/ids.ts";
import { continentalCalendar } from "../calendar/country_calendars.ts";
import { type Day, nearestWeekday, wednesday, yearOfDay } from "../calendar/days.ts";
import { dayAtSeasonFraction } from "../calendar/season_days.ts";
import { continentalCupConfigs, continentalPlacesOf } from "./continental_configs.ts";

/** Clubs need two days before and after an evening in the cup of their continent. */
export function isNearContinentalMatchday(country: CountryId, day: Day): boolean {
  const cup = continentalPlacesOf(country)?.cup;
  if (!cup) return false;
  const { days, koDays } = continentalCupConfigs[cup];
  return [...days, ...koDays].some((fraction) =>
    [-1, 0].some((years) => {
      const evening = dayAtSeasonFraction(continentalCalendar(cup), yearOfDay(day) + years, fraction);
      return Math.abs(nearestWeekday(evening, wednesday) - day) <= 2;
    }),
  );
}
