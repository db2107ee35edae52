import type { Week } from "../../model/ids.ts";
import type { SeasonCalendar } from "./country_calendars.ts";
import { type Day, dayNumber } from "./days.ts";
import { calendarTransferWindows, type DaySpan } from "./season_days.ts";

export interface TransferWindow {
  /** weeks in which players can move, both counted in */
  from: Week;
  to: Week;
  days: DaySpan;
}

const usualWeeks = 4;

/**
 * The season's two: four weeks from its start and from its half, and every other week that the country's days reach
 * into. A week begins after one match and ends on the eve of the next, and with it the window closes.
 */
export function seasonTransferWindows(
  calendar: SeasonCalendar,
  year: number,
  roundDays: readonly Day[],
): [TransferWindow, TransferWindow] {
  const seasonStart = dayNumber(year, calendar.cross ? 7 : 1, 1);
  const half = Math.floor(roundDays.length / 2);
  const [summer, winter] = calendarTransferWindows(calendar, year) ?? [];
  return [openWeeks(seasonStart, 1, summer), openWeeks(roundDays[half - 1]! + 1, half + 1, winter)];

  function openWeeks(
    firstDay: Day,
    firstWeek: Week,
    [countryOpens, countryCloses]: DaySpan = [Infinity, -Infinity],
  ): TransferWindow {
    const eve = (week: Week): Day => roundDays[week - 1]! - 1;
    const opening = Math.min(firstDay, countryOpens);
    const closing = Math.max(eve(firstWeek + usualWeeks - 1), countryCloses);
    const from = roundDays.filter((day) => day <= opening).length + 1;
    const to = roundDays.filter((day) => day < closing).length + 1;
    return { from, to, days: [opening, Math.max(closing, eve(to))] };
  }
}
