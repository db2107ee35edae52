import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { type Day, dayNumber } from "../../competitions/calendar/days.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import type { DaySpan } from "../../competitions/calendar/season_days.ts";
import { continentalStepFraction, contiStepCount } from "../../competitions/cups/continental_cup.ts";
import { continentalMatchDay } from "../../competitions/cups/continental_days.ts";
import type { ContinentalCup } from "../../competitions/records.ts";
import type { Week } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { calendarSeason, getRoundDays } from "../pyramid/dates.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { rememberedFrom } from "../session.ts";

/** The days of Europe's year that belong to a season of the career; the second one no longer does. */
export function getEuroSeasonWindow(career: Career): DaySpan {
  const { season } = career;
  return calendarYearLeague(getCareerCountry(career))
    ? [dayNumber(season + 1, 1, 1), dayNumber(season + 2, 1, 1)]
    : [dayNumber(season, 7, 1), dayNumber(season + 1, 7, 1)];
}

/**
 * For each event of the European calendar the weeks that the league plays before it: 0 for one before the season,
 * infinity for one that belongs to the next.
 */
export function mapEuroEventsToRounds(career: Career): readonly Week[] {
  const season = career.euro?.season ?? career.season;
  const rounds = getRoundDays(career);
  return rememberedFrom(career, "euroRounds", [season, rounds], () => {
    const [from, to] = getEuroSeasonWindow(career);
    return europeanCalendar.map((_, event) => {
      const day = europeanEventDay(season, event);
      if (day >= to) return Infinity;
      return day < from ? 0 : rounds.filter((round) => round < day).length;
    });
  });
}

/** Of a matchday or a leg of another continent's cup. */
export function getContinentalMatchDay(career: Career, cup: ContinentalCup, step: number): Day {
  const year = cup.year ?? calendarSeason(career);
  const isFinal = step === contiStepCount(cup) - 1;
  return continentalMatchDay(cup.id, year, continentalStepFraction(cup, step), isFinal, getRoundDays(career));
}
