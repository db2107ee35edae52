/** Whole days since 1 January 1970 in UTC; a career knows no time of day. */
export type Day = number;

export type MonthDay = readonly [month: number, day: number];

/** As `weekdayOfDay` counts them. */
export const monday = 1;
export const wednesday = 3;
export const saturday = 6;

const MS_PER_DAY = 86400000;

export function dayNumber(year: number, month: number, day: number): Day {
  return Date.UTC(year, month - 1, day) / MS_PER_DAY;
}

export const dateOfDay = (day: Day): Date => new Date(day * MS_PER_DAY);

/** 0 for Sunday; the first day of all was a Thursday. */
export const weekdayOfDay = (day: Day): number => (((day + 4) % 7) + 7) % 7;

/** 0 for January. */
export const monthOfDay = (day: Day): number => dateOfDay(day).getUTCMonth();

export function isChristmasDay(day: Day): boolean {
  const date = dateOfDay(day);
  return date.getUTCMonth() === 11 && date.getUTCDate() === 25;
}

export const yearOfDay = (day: Day): number => dateOfDay(day).getUTCFullYear();

/** At most three days away. */
export function nearestWeekday(day: Day, weekday: number): Day {
  const ahead = (weekday - weekdayOfDay(day) + 7) % 7;
  return day + (ahead <= 3 ? ahead : ahead - 7);
}
