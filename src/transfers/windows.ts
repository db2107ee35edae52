import type { Career } from "../career/career.ts";
import { calendarSeason, getRoundDay } from "../career/pyramid/dates.ts";
import { getCareerCountry, getLeagueFormat } from "../career/pyramid/league_format.ts";
import { countryCalendar } from "../competitions/calendar/country_calendars.ts";
import { calendarTransferWindows, type DaySpan } from "../competitions/calendar/season_days.ts";
import type { TransferWindow } from "../competitions/leagues/formats.ts";

/** The season's two, by the rounds in which players can move. */
export const getTransferWindows = (career: Career): readonly TransferWindow[] =>
  getLeagueFormat(career).windows;

/** The country's own days, longer where its league plays the window's last round later. */
export function getTransferWindowDays(career: Career, window: 0 | 1): DaySpan {
  const { from, to } = getLeagueFormat(career).windows[window];
  const closing = getRoundDay(career, to) - 1;
  const days = calendarTransferWindows(countryCalendar(getCareerCountry(career)), calendarSeason(career));
  const [first, last] = days?.[window] ?? [getRoundDay(career, from), closing];
  return [first, Math.max(last, closing)];
}
