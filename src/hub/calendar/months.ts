/*
 * Numbers the months in one unbroken row, so that stepping over a new year is plain addition.
 */
import { type Day, dateOfDay, dayNumber } from "../../competitions/calendar/days.ts";

/** Months since the year 0. */
export type MonthIndex = number;

export function monthIndexOfDay(day: Day): MonthIndex {
  const date = dateOfDay(day);
  return 12 * date.getUTCFullYear() + date.getUTCMonth();
}

/**
 * Undoes monthIndexOfDay: 24011 gives year 2000 and, from the remainder 11, month 12.
 */
export function dayOfMonthIndex(month: MonthIndex, dayOfMonth: number): Day {
  return dayNumber(Math.floor(month / 12), (month % 12) + 1, dayOfMonth);
}

export const dayOfMonth = (day: Day): number => dateOfDay(day).getUTCDate();
