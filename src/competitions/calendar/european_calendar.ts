/*
 * Turns the fixed list of European evenings into the days of any season. An event is known by its
 * position in that list, and daysOfSeason gives the days in the same order, worked out once per
 * season and then kept. League planning uses isNearEuropeanMatchday to stay clear of the evenings,
 * while the final is handled apart by its own day.
 */
import type { EuropeanCupId, EuropeanStage } from "../records.ts";
import {
  type Day,
  dayNumber,
  type MonthDay,
  nearestWeekday,
  saturday,
  wednesday,
  yearOfDay,
} from "./days.ts";

/** In order of rank; everything that concerns all three is done in this order. */
export const europeanCupIds: readonly EuropeanCupId[] = ["ucl", "uel", "uecl"];

export interface EuropeanEvent {
  /**
   * The name by which europeanEventIndex finds the event, so it must be unique.
   */
  ev: string;
  stage: EuropeanStage;
  /** of a tie with two */
  leg?: 1 | 2;
  /** of the league phase */
  day?: number;
  /**
   * The date aimed at; the day played is the nearest Wednesday, or Saturday for the final.
   */
  md: MonthDay;
}

/** The evenings of a European season. */
export const europeanCalendar: readonly EuropeanEvent[] = [
  { ev: "q1a", stage: "q1", leg: 1, md: [7, 8] },
  { ev: "q1b", stage: "q1", leg: 2, md: [7, 15] },
  { ev: "q2a", stage: "q2", leg: 1, md: [7, 22] },
  { ev: "q2b", stage: "q2", leg: 2, md: [7, 29] },
  { ev: "q3a", stage: "q3", leg: 1, md: [8, 5] },
  { ev: "q3b", stage: "q3", leg: 2, md: [8, 12] },
  { ev: "poa", stage: "po", leg: 1, md: [8, 19] },
  { ev: "pob", stage: "po", leg: 2, md: [8, 26] },
  { ev: "md1", stage: "lp", day: 1, md: [9, 9] },
  { ev: "md2", stage: "lp", day: 2, md: [10, 14] },
  { ev: "md3", stage: "lp", day: 3, md: [10, 21] },
  { ev: "md4", stage: "lp", day: 4, md: [11, 4] },
  { ev: "md5", stage: "lp", day: 5, md: [11, 25] },
  { ev: "md6", stage: "lp", day: 6, md: [12, 9] },
  { ev: "md7", stage: "lp", day: 7, md: [1, 20] },
  { ev: "md8", stage: "lp", day: 8, md: [1, 27] },
  { ev: "kpoa", stage: "kpo", leg: 1, md: [2, 17] },
  { ev: "kpob", stage: "kpo", leg: 2, md: [2, 24] },
  { ev: "r16a", stage: "r16", leg: 1, md: [3, 10] },
  { ev: "r16b", stage: "r16", leg: 2, md: [3, 17] },
  { ev: "qfa", stage: "qf", leg: 1, md: [4, 7] },
  { ev: "qfb", stage: "qf", leg: 2, md: [4, 14] },
  { ev: "sfa", stage: "sf", leg: 1, md: [4, 28] },
  { ev: "sfb", stage: "sf", leg: 2, md: [5, 5] },
  { ev: "final", stage: "final", md: [6, 5] },
];

/**
 * The final must stay the last entry: its Saturday and its exemption below both hang on this
 * index.
 */
const finalIndex = europeanCalendar.length - 1;

/**
 * Gives -1 for an unknown name, which europeanEventDay must not be handed.
 */
export function europeanEventIndex(ev: string): number {
  return europeanCalendar.findIndex((event) => event.ev === ev);
}

/** By the year in which the season begins. */
const seasonDays = new Map<number, readonly Day[]>();

/**
 * The index must lie within europeanCalendar; outside it the result is undefined in spite of its
 * type.
 */
export function europeanEventDay(season: number, index: number): Day {
  return daysOfSeason(season)[index]!;
}

export const europeanFinalDay = (season: number): Day => europeanEventDay(season, finalIndex);

function daysOfSeason(season: number): readonly Day[] {
  let days = seasonDays.get(season);
  if (!days) {
    // Months from July on belong to the year in which the season begins, the others to the next.
    // In season 2027 the first evening aims at 8 July, a Thursday, and becomes Wednesday the 7th.
    days = europeanCalendar.map(({ md: [month, day] }, i) =>
      nearestWeekday(
        dayNumber(month >= 7 ? season : season + 1, month, day),
        i === finalIndex ? saturday : wednesday,
      ),
    );
    seasonDays.set(season, days);
  }
  return days;
}

/** Clubs need some days before and after a European evening; the final is nobody's concern. */
export function isNearEuropeanMatchday(day: Day, within = 2): boolean {
  // A day in spring belongs to the season begun the year before and one in autumn to this year's,
  // so both are searched. Within two days a Wednesday evening rules out Monday to Friday, and with
  // them the Tuesday rounds, but not the Saturdays.
  const year = yearOfDay(day);
  return [year - 1, year].some((season) =>
    daysOfSeason(season).some((evening, i) => i !== finalIndex && Math.abs(evening - day) <= within),
  );
}
