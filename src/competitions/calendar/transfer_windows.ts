import type { Week } from "../../model/ids.ts";
import type { SeasonCalendar } from "./country_calendars.ts";
import type { Day } from "./days.ts";
import { calendarTransferWindows, type DaySpan } from "./season_days.ts";

export interface TransferWindow {
  /** weeks in which players can move, both counted in */
  from: Week;
  to: Week;
  days: DaySpan;
}

/** Of a window without days of its own, and the fewest of any other: what comes in one week is answered in the next. */
const usualWeeks = 4;
const fewestWeeks = 2;

/**
 * The season's two, in the weeks whose match lies within the country's days. A week's own day is the eve of its match:
 * where a league has too few matches while the window is open, it closes later.
 */
export function seasonTransferWindows(
  calendar: SeasonCalendar,
  year: number,
  roundDays: readonly Day[],
): [TransferWindow, TransferWindow] {
  const eve = (week: Week): Day => roundDays[week - 1]! - 1;
  const weeksFrom = (from: Week): DaySpan => [eve(from), eve(from + usualWeeks - 1)];
  const [summer, winter] = calendarTransferWindows(calendar, year) ?? [
    weeksFrom(1),
    weeksFrom(Math.floor(roundDays.length / 2) + 1),
  ];
  return [openWeeks(summer), openWeeks(winter)];

  function openWeeks([opening, closing]: DaySpan): TransferWindow {
    const from = roundDays.filter((day) => day < opening).length + 1;
    const last = roundDays.filter((day) => day - 1 <= closing).length;
    const to = Math.max(last, from + fewestWeeks - 1);
    return { from, to, days: [Math.min(opening, eve(from)), Math.max(closing, eve(to))] };
  }
}
