import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { translateWith } from "../../i18n/translate_with.ts";

/** A player's contract runs out with a season: in the summer, or with the year where seasons lie within one. */
export const contractEnd = (career: Pick<Career, "world">, until: number | string): string =>
  calendarYearLeague(getCareerCountry(career))
    ? translateWith("{season} sonuna kadar", "until the end of {season}", { season: until })
    : translateWith("{until} yazına kadar", "until summer {until}", { until });
