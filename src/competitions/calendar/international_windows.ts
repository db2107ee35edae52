import { type Day, dayNumber, type MonthDay, monday, monthOfDay, nearestWeekday, yearOfDay } from "./days.ts";

/** Days on which national teams play, both ends included. */
export interface InternationalWindow {
  from: Day;
  to: Day;
  /** of each national team */
  games: number;
}

interface WindowRow {
  from: MonthDay;
  days: number;
  games: number;
}

const short = (from: MonthDay): WindowRow => ({ from, days: 9, games: 2 });
const long = (from: MonthDay): WindowRow => ({ from, days: 16, games: 4 });

/** As they were announced. */
const announcedWindows = new Map<number, readonly WindowRow[]>([
  [2026, [short([3, 23]), short([6, 1]), long([9, 21]), short([11, 9])]],
  [2027, [short([3, 22]), short([6, 7]), long([9, 20]), short([11, 8])]],
  [2028, [short([3, 20]), short([5, 29]), long([9, 18]), short([11, 13])]],
]);

/** Of any other year, from the nearest Monday. */
const usualWindows: readonly WindowRow[] = [short([3, 22]), short([6, 5]), long([9, 20]), short([11, 10])];

export function internationalWindowsOfYear(year: number): InternationalWindow[] {
  const announced = announcedWindows.get(year);
  return (announced ?? usualWindows).map(({ from: [month, date], days, games }) => {
    const day = dayNumber(year, month, date);
    const from = announced ? day : nearestWeekday(day, monday);
    return { from, to: from + days - 1, games };
  });
}

/** Those that overlap the span. */
export function internationalWindowsBetween(from: Day, to: Day): InternationalWindow[] {
  const windows: InternationalWindow[] = [];
  for (let year = yearOfDay(from); year <= yearOfDay(to); year++) {
    windows.push(
      ...internationalWindowsOfYear(year).filter((window) => window.to >= from && window.from <= to),
    );
  }
  return windows;
}

/** Whether it lies at the end of a season that crosses the new year. */
export function isLateSeasonWindow(window: InternationalWindow): boolean {
  const month = monthOfDay(window.from);
  return month === 4 || month === 5;
}
