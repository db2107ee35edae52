import { clamp } from "../../model/clamp.ts";
import type { SeasonCalendar } from "./country_calendars.ts";
import {
  type Day,
  dayNumber,
  isChristmasDay,
  type MonthDay,
  nearestWeekday,
  saturday,
  weekdayOfDay,
  yearOfDay,
} from "./days.ts";

/* A season is named by the year in which it starts. */

export type DaySpan = [from: Day, to: Day];

export function seasonSpan(calendar: SeasonCalendar, year: number): DaySpan {
  const endYear = calendar.cross ? year + 1 : year;
  return [dayNumber(year, ...calendar.start), dayNumber(endYear, ...calendar.end)];
}

/** The day of the season that bears the date. */
export function seasonDate(calendar: SeasonCalendar, year: number, [month, day]: MonthDay): Day {
  return dayNumber(calendar.cross && month < calendar.start[0] ? year + 1 : year, month, day);
}

export function calendarWinterBreak(calendar: SeasonCalendar, year: number): DaySpan | undefined {
  const { winter } = calendar;
  return winter && [seasonDate(calendar, year, winter[0]), seasonDate(calendar, year, winter[1])];
}

const usualTransferWindows: NonNullable<SeasonCalendar["transfer"]> = {
  summer: [
    [7, 1],
    [9, 1],
  ],
  winter: [
    [1, 2],
    [2, 2],
  ],
};

/** Summer and winter; none where a season lies within one calendar year. */
export function calendarTransferWindows(
  calendar: SeasonCalendar,
  year: number,
): [summer: DaySpan, winter: DaySpan] | undefined {
  if (!calendar.cross) return undefined;
  const dayOf = ([month, day]: MonthDay): Day => dayNumber(month >= 6 ? year : year + 1, month, day);
  const { summer, winter } = calendar.transfer ?? usualTransferWindows;
  return [
    [dayOf(summer[0]), dayOf(summer[1])],
    [dayOf(winter[0]), dayOf(winter[1])],
  ];
}

/** The dates of the tables are those of this year. */
const calendarBaseYear = 2026;

/** A fixed date keeps its weekday in later seasons, unless that is Christmas Day. */
function fixedSeasonDate(calendar: SeasonCalendar, year: number, date: MonthDay): Day {
  const day = nearestWeekday(
    seasonDate(calendar, year, date),
    weekdayOfDay(seasonDate(calendar, calendarBaseYear, date)),
  );
  return isChristmasDay(day) ? day + 1 : day;
}

export function cupFinalDay(calendar: SeasonCalendar, year: number): Day | undefined {
  return calendar.final && fixedSeasonDate(calendar, year, calendar.final);
}

export function cupRoundDays(calendar: SeasonCalendar, year: number): Day[] {
  return calendar.cupDays.map((date) => fixedSeasonDate(calendar, year, date));
}

export function superCupDays(calendar: SeasonCalendar, year: number): Day[] {
  return calendar.superDays.map((date) => fixedSeasonDate(calendar, year, date));
}

/** The Saturday that a cup day from Friday to Sunday takes from the league. */
export function cupWeekendDay(day: Day): Day | undefined {
  const weekend = nearestWeekday(day, saturday);
  return Math.abs(weekend - day) <= 1 ? weekend : undefined;
}

/** Saturdays taken by the cup rounds that the top tier plays in, and its super cup, or by the earlier rounds. */
export function blockedCupWeekends(calendar: SeasonCalendar, year: number, ofTopTier: boolean): Set<Day> {
  const days = cupRoundDays(calendar, year).filter((_, i) => i >= calendar.cupTop === ofTopTier);
  if (ofTopTier) days.push(...superCupDays(calendar, year));
  return new Set(days.map(cupWeekendDay).filter((day) => day !== undefined));
}

/** How much of the season has passed, 0 to 1. */
export function seasonFractionOfDay(calendar: SeasonCalendar, year: number, day: Day): number {
  const [first, last] = seasonSpan(calendar, year);
  return clamp((day - first) / (last - first), 0, 1);
}

export function dayAtSeasonFraction(calendar: SeasonCalendar, year: number, fraction: number): Day {
  const [first, last] = seasonSpan(calendar, year);
  return Math.round(first + (last - first) * clamp(fraction, 0, 1));
}

/** The season that holds the day; between two, the next. */
export function seasonOfDay(calendar: SeasonCalendar, day: Day): number {
  let year = yearOfDay(day) - 1;
  while (seasonSpan(calendar, year)[1] < day) year++;
  return year;
}
