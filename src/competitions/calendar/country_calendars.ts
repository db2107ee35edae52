/*
 * Holds the season dates of each country and of the continental cups that have a calendar of their
 * own. The tables are written as short "month/day" strings, which calendar and read turn into
 * number pairs once, when the module loads. The dates carry no year and no fixed weekday; code
 * that plans a season adds the year and moves a date to the weekday it needs. Callers go through
 * the lookup functions and share the same objects.
 */
import type { CountryId } from "../../model/ids.ts";
import type { ContinentalCupId } from "../records.ts";
import type { MonthDay } from "./days.ts";

/** When a country plays. Spans hold both their days. */
export interface SeasonCalendar {
  /** first and last day of the league */
  start: MonthDay;
  end: MonthDay;
  /** the season crosses the new year */
  cross: boolean;
  /**
   * Absent when the league plays through; no league round is put on these days.
   */
  winter?: MonthSpan;
  /** of the domestic cup */
  final?: MonthDay;
  transfer?: { summer: MonthSpan; winter: MonthSpan };
  /** of the cup's rounds, in order */
  cupDays: readonly MonthDay[];
  /** the first of them with clubs of the top tier */
  cupTop: number;
  superDays: readonly MonthDay[];
}

/**
 * Two month-days without a year, so a span such as 12/22 to 1/14 may run over the new year.
 */
export type MonthSpan = readonly [from: MonthDay, to: MonthDay];

/** Days as "month/day". */
interface WrittenDays {
  winter?: string;
  /**
   * May lie before the end of the league, as England's 5/22 does with a season until 5/30.
   */
  final?: string;
  /** summer window, winter window */
  transfer?: string;
  cupDays?: string;
  /**
   * An index into cupDays: England's 3 means that its first top clubs come in on 1/9. Without it
   * they are there from the first round.
   */
  cupTop?: number;
  superDays?: string;
}

/**
 * Turns the written form into a calendar. Optional parts that are not written leave no key behind,
 * while cupDays and superDays become empty lists. cross compares months alone: 5/23 after 8/14
 * gives true, 12/6 after 3/14 gives false.
 */
function calendar(season: string, days: WrittenDays = {}): SeasonCalendar {
  const [start, end] = read(season) as [MonthDay, MonthDay];
  const { winter, final, transfer, cupDays, cupTop = 0, superDays } = days;
  // Needs four dates in this order when a transfer is written; without one read returns an empty
  // list and the four stay undefined.
  const [openSummer, closeSummer, openWinter, closeWinter] = read(transfer);
  return {
    start,
    end,
    cross: end[0] < start[0],
    ...(winter && { winter: read(winter) as [MonthDay, MonthDay] }),
    ...(final && { final: read(final)[0]! }),
    ...(transfer && {
      transfer: { summer: [openSummer!, closeSummer!], winter: [openWinter!, closeWinter!] },
    }),
    cupDays: read(cupDays),
    cupTop,
    superDays: read(superDays),
  };
}

/**
 * Picks out each "month/day" whatever stands between: "8/14 5/23" gives [[8, 14], [5, 23]]. No
 * text or no match gives an empty list.
 */
function read(days = ""): MonthDay[] {
  return (days.match(/\d+\/\d+/g) ?? []).map((day) => day.split("/").map(Number) as [number, number]);
}

/**
 * A season that crosses the new year, with no break, final or cup days.
 */
const defaultCalendar = calendar("8/9 5/24");

/**
 * Days of the months after the new year, such as 2/5 in a season from August, belong to the
 * following year.
 */
const calendars: Readonly<Record<CountryId, SeasonCalendar>> = {
  tur: calendar("8/14 5/23", {
    winter: "12/22 1/14",
    final: "5/29",
    transfer: "6/22 9/4 1/1 2/5",
    cupDays: "10/28 12/2 12/16 1/13 2/10 3/3 4/21",
  }),
  eng: calendar("8/22 5/30", {
    final: "5/22",
    transfer: "6/15 9/1 1/1 2/1",
    cupDays: "10/17 11/7 12/5 1/9 2/13 3/6 4/3 4/24",
    cupTop: 3,
  }),
  ger: calendar("8/28 5/22", {
    winter: "12/21 1/7",
    final: "5/29",
    transfer: "7/1 8/31 1/1 2/2",
    cupDays: "8/23 10/28 12/2 2/3 4/21",
  }),
  esp: calendar("8/15 5/30", {
    winter: "12/21 1/7",
    final: "4/24",
    cupDays: "10/28 12/2 12/16 1/6 1/13 2/10 3/3",
    superDays: "2/2 2/7",
  }),
  ita: calendar("8/22 5/30", {
    final: "5/19",
    transfer: "6/29 9/1 1/2 2/2",
    cupDays: "8/16 9/2 12/2 2/3 3/3 4/21",
    superDays: "12/22",
  }),
  fra: calendar("8/21 5/29", { winter: "12/14 1/1", final: "5/15", cupDays: "12/20 1/9 2/3 3/3 4/21" }),
  ned: calendar("8/7 5/23", { winter: "12/21 1/7", final: "4/18", cupDays: "10/28 12/2 1/13 2/3 3/3" }),
  por: calendar("8/8 5/16", { final: "5/30", cupDays: "5/19" }),
  bel: calendar("8/7 5/23", { winter: "12/28 1/14", final: "5/30" }),
  sco: calendar("8/1 5/15", { final: "5/22", cupDays: "1/16 2/6 3/6 4/17" }),
  pol: calendar("7/24 5/22", { winter: "12/15 1/28" }),
  cze: calendar("7/25 5/22", { winter: "12/13 1/29" }),
  sui: calendar("7/24 5/30", { winter: "12/21 1/29" }),
  ukr: calendar("7/31 6/4", { winter: "12/13 2/26" }),
  gre: calendar("8/22 5/23"),
  aut: calendar("7/31 5/23", { winter: "12/14 1/31" }),
  den: calendar("7/24 5/30"),
  bra: calendar("1/28 12/2"),
  arg: calendar("1/24 12/14"),
  col: calendar("1/25 12/14"),
  uru: calendar("2/1 12/1"),
  chi: calendar("2/14 12/7"),
  jpn: calendar("8/7 6/6"),
  kor: calendar("3/1 11/30"),
  ksa: calendar("8/22 5/28"),
  nor: calendar("3/14 12/6"),
  swe: calendar("4/4 11/29"),
  fin: calendar("4/4 11/1"),
  isl: calendar("4/10 10/24"),
  fro: calendar("3/7 10/24"),
  est: calendar("3/7 11/7"),
  lva: calendar("3/6 11/8"),
  ltu: calendar("2/21 11/8"),
  irl: calendar("2/6 10/30"),
  blr: calendar("3/20 11/29"),
  kaz: calendar("3/7 11/1"),
  geo: calendar("2/28 12/5"),
};

/**
 * The fallback serves an id that is not in the table at run time, so callers always get a
 * calendar.
 */
export const countryCalendar = (country: CountryId): SeasonCalendar => calendars[country] ?? defaultCalendar;

/** Whether the season lies within one calendar year; a career's season 2026 is then played in 2027. */
export const calendarYearLeague = (country: CountryId): boolean => !countryCalendar(country).cross;

/**
 * Here there is no fallback. The first lies within one year, the second crosses the new year.
 */
const continentalCalendars: Readonly<Record<ContinentalCupId, SeasonCalendar>> = {
  sam: calendar("2/18 11/28"),
  asi: calendar("9/15 5/23"),
};

export const continentalCalendar = (cup: ContinentalCupId): SeasonCalendar => continentalCalendars[cup];
