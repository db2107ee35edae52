/*
 * Checks the calendar modules together, from league rounds and cup days to transfer windows and
 * written dates. Most expectations turn day numbers into ISO dates, so that a failure can be read.
 * Some tests pin single seasons to exact dates; others walk through twenty or forty years and
 * check rules that must hold whatever weekday a date falls on. The league plan is worked out first
 * in these, and cup days, breaks and windows are held against it.
 */
import { expect, test } from "vitest";
import { withFormatPreferences } from "../../i18n/format_preferences.ts";
import { countryCalendar } from "./country_calendars.ts";
import {
  formatDay,
  formatDayRange,
  formatIsoDate,
  monthAndYear,
  monthName,
  weekdayShortNames,
} from "./day_texts.ts";
import { dayNumber, isChristmasDay, saturday, weekdayOfDay } from "./days.ts";
import { europeanEventDay, europeanFinalDay, isNearEuropeanMatchday } from "./european_calendar.ts";
import { internationalWindowsBetween, internationalWindowsOfYear } from "./international_windows.ts";
import { cupClashRounds, leagueRoundDays, spreadEvenly, spreadInside } from "./round_days.ts";
import {
  calendarTransferWindows,
  calendarWinterBreak,
  cupFinalDay,
  cupRoundDays,
  seasonDate,
  seasonOfDay,
  superCupDays,
} from "./season_days.ts";
import { seasonTransferWindows } from "./transfer_windows.ts";

/**
 * Day numbers count from 1970 in UTC, so the product is a UTC midnight and the first ten
 * characters are the date: 0 gives 1970-01-01.
 */
const iso = (day: number): string => new Date(day * 86400000).toISOString().slice(0, 10);

test("the Turkish league of 2026 plays on every free Saturday", () => {
  // There are 41 Saturdays from 15 August to 22 May. International windows take four and the
  // winter break three, which leaves exactly the 34 needed and no Tuesday. Rounds 16 and 17 are
  // the last before the break and the first after it.
  const days = leagueRoundDays(countryCalendar("tur"), 2026, 34, isNearEuropeanMatchday);
  expect([days.length, iso(days[0]!), iso(days[15]!), iso(days[16]!), iso(days[33]!)]).toEqual([
    ...[34, "2026-08-15", "2026-12-19", "2027-01-16", "2027-05-22"],
  ]);
});

test.each([
  ["eng", 38],
  ["esp", 38],
  ["ita", 38],
  ["ukr", 30],
  ["nor", 30],
  ["bra", 38],
])("in forty seasons no club of %s has two matches on one day", (country, rounds) => {
  const calendar = countryCalendar(country);
  // Without an avoid function leagueRoundDays also leaves the European finals out of its blocked
  // days, so they are not checked for Brazil below.
  const isEuropean = country !== "bra";
  for (let year = 2026; year < 2066; year++) {
    const days = leagueRoundDays(calendar, year, rounds, isEuropean ? isNearEuropeanMatchday : undefined);
    expect(days).toHaveLength(rounds);
    // slice(1) shifts the list by one, so days[i] is the round before day. Saturday to Tuesday is
    // the shortest gap, three days; the check also proves that the list is in ascending order.
    expect(Math.min(...days.slice(1).map((day, i) => day - days[i]!))).toBeGreaterThanOrEqual(3);
    // Cup rounds before cupTop are left out, as clubs of the top tier are not in them yet and the
    // league may share those days.
    const taken = [...cupRoundDays(calendar, year).slice(calendar.cupTop), ...superCupDays(calendar, year)];
    // Day 0 lies in 1970 and can match no round, so it stands in for a country without a final.
    taken.push(cupFinalDay(calendar, year) ?? 0);
    // Two finals, because the one of the season before is played in June of this year.
    if (isEuropean) taken.push(europeanFinalDay(year - 1), europeanFinalDay(year));
    expect(days.filter((day) => taken.includes(day))).toEqual([]);
    // With no break the defaults give the span 0 to -1, which holds no day.
    const [from = 0, to = -1] = calendarWinterBreak(calendar, year) ?? [];
    expect(days.some((day) => day >= from && day <= to)).toBe(false);
    expect(days.flatMap((day) => internationalWindowsBetween(day, day))).toEqual([]);
    expect([...days, ...taken].filter(isChristmasDay)).toEqual([]);
  }
});

test("a round of Christmas Day is played on the next, and the one behind it keeps its rest", () => {
  // 25 December 2027 is a Saturday, so that round moves to the 26th. The Tuesday round of the 28th
  // would then follow after two days and moves to the 29th. The Saturday of 1 January is beyond
  // the three days and stays.
  const days = leagueRoundDays(countryCalendar("eng"), 2027, 38, isNearEuropeanMatchday);
  expect(days.slice(16, 21).map(iso)).toEqual([
    ...["2027-12-18", "2027-12-26", "2027-12-29", "2028-01-01", "2028-01-11"],
  ]);
});

test("England's top clubs leave the first cup weekends to the others", () => {
  const england = countryCalendar("eng");
  const days = leagueRoundDays(england, 2026, 38, isNearEuropeanMatchday);
  // The other 7 of the 38 rounds are on Tuesdays.
  expect(days.filter((day) => weekdayOfDay(day) === saturday)).toHaveLength(31);
  const clashes = cupClashRounds(england, 2026, 38, isNearEuropeanMatchday);
  // Round numbers count from 1, hence the minus one. The dates are England's first three cup days,
  // those before its cupTop of 3.
  expect(clashes.map((round) => iso(days[round - 1]!))).toEqual(["2026-10-17", "2026-11-07", "2026-12-05"]);
  expect(cupClashRounds(countryCalendar("tur"), 2026, 34)).toEqual([]);
});

test("picks are spread over a list and never repeat while there is room", () => {
  const list = Array.from({ length: 10 }, (_, i) => i);
  // Four of ten take the indexes r * 9 / 3. A count of one takes the first item, where the divisor
  // is held at 1 instead of 0.
  expect([spreadEvenly(list, 4), spreadEvenly(list, 1), spreadEvenly([], 3)]).toEqual([
    [0, 3, 6, 9],
    [0],
    [],
  ]);
  // The indexes are (r + 1) * 9 / 3, which keeps clear of both ends.
  expect(spreadInside(list, 2)).toEqual([3, 6]);
  // With ten of ten the rounded indexes repeat, 2 for both the second and the third, so this also
  // covers the fallback of spreadInside.
  for (let count = 1; count <= 10; count++) expect(new Set(spreadInside(list, count)).size).toBe(count);
});

test("fixed dates keep their weekday, windows their year", () => {
  const turkey = countryCalendar("tur");
  expect(iso(cupFinalDay(turkey, 2026)!)).toBe("2027-05-29");
  // 29 May 2028 is a Monday, so the final is held on the Saturday two days before.
  expect(iso(cupFinalDay(turkey, 2027)!)).toBe("2028-05-27");
  expect([europeanEventDay(2026, 0), europeanFinalDay(2026)].map(iso)).toEqual(["2026-07-08", "2027-06-05"]);
  // 2029 has no announced windows, so the usual dates move to the nearest Monday: 22 March is a
  // Thursday and goes back to the 19th, 10 November a Saturday and goes on to the 12th.
  expect(internationalWindowsOfYear(2029).map(({ from }) => iso(from))).toEqual([
    ...["2029-03-19", "2029-06-04", "2029-09-17", "2029-11-12"],
  ]);
  expect(calendarTransferWindows(countryCalendar("fra"), 2026)!.flat().map(iso)).toEqual([
    ...["2026-07-01", "2026-09-01", "2027-01-02", "2027-02-02"],
  ]);
  expect(calendarTransferWindows(countryCalendar("nor"), 2026)).toBeUndefined();
  expect(iso(seasonDate(countryCalendar("nor"), 2027, [3, 14]))).toBe("2027-03-14");
  // The last day of the Turkish league still belongs to the season begun in 2026; 20 June, two
  // days before the summer window opens, already counts to the next.
  expect([dayNumber(2027, 5, 23), dayNumber(2027, 6, 20)].map((day) => seasonOfDay(turkey, day))).toEqual([
    2026, 2027,
  ]);
});

// Each row holds the country, its number of rounds, the open rounds as from-to, and the first and
// last day of both windows in one string.
test.each([
  ["tur", 34, "1-4 17-21", "2026-06-22 2026-09-04 2027-01-01 2027-02-12"],
  // four matches are never fewer
  ["ger", 34, "1-4 15-21", "2026-07-01 2026-09-18 2027-01-01 2027-02-12"],
  // the half is played before the winter break
  ["pol", 34, "1-7 18-21", "2026-07-01 2026-09-04 2026-12-06 2027-02-12"],
  ["nor", 30, "1-4 16-19", "2026-01-01 2026-04-10 2026-07-19 2026-08-14"],
] as const)(
  "players move in four weeks of each half and in the country's days: %s",
  (country, rounds, weeks, spans) => {
    const calendar = countryCalendar(country);
    const windowsOf = (year: number) => {
      const days = leagueRoundDays(calendar, year, rounds, isNearEuropeanMatchday);
      return { days, windows: seasonTransferWindows(calendar, year, days) };
    };
    const { windows: first } = windowsOf(2026);
    expect(first.map(({ from, to }) => `${from}-${to}`).join(" ")).toBe(weeks);
    expect(first.flatMap((window) => window.days.map(iso)).join(" ")).toBe(spans);
    for (let year = 2026; year < 2046; year++) {
      const { days, windows } = windowsOf(year);
      // Whether a window's written days hold this day, both ends included.
      const isNamed = (day: number) =>
        windows.some(({ days: [opens, closes] }) => opens <= day && day <= closes);
      for (const [index, day] of days.entries()) {
        const isOpen = windows.some(({ from, to }) => from <= index + 1 && index + 1 <= to);
        // The first four rounds of each half: with 34 rounds the indexes 0 to 3 and 17 to 20. They
        // must be open, but a window may hold more, so the check runs one way.
        const isUsual = index < 4 || (index >= rounds / 2 && index < rounds / 2 + 4);
        expect(isOpen || !isUsual, iso(day)).toBe(true);
        // The written days and the open rounds must agree: the eve of a round lies in a window
        // exactly when the round is open.
        expect(isNamed(day - 1), iso(day)).toBe(isOpen);
        // a cup may be played soon after the last match
        if (!isOpen && index) expect(isNamed(days[index - 1]! + 1), iso(day)).toBe(false);
      }
    }
  },
);

test("days are written in the reader's manner", () => {
  const day = dayNumber(2026, 7, 8);
  expect([
    formatDay(day, "tr", true),
    formatDay(day, "en", true),
    formatDay(day, "en", false, false),
  ]).toEqual([...["Çar 8 Tem 2026", "Wed 8 Jul 2026", "8 Jul"]]);
  // German text comes from the platform, whose exact form may change, so just the year is checked.
  expect(formatDay(day, "de", true)).toContain("2026");
  expect([formatDayRange(day, day + 6, "tr"), formatDayRange(day + 20, day + 26, "tr")]).toEqual([
    ...["8–14 Tem", "28 Tem – 3 Ağu"],
  ]);
  // Just the beginning is read, so the hour is dropped; a text without a date comes back as it
  // was.
  expect([formatIsoDate("2026-07-08T10", "en"), formatIsoDate("yesterday", "en")]).toEqual([
    "8 July 2026",
    "yesterday",
  ]);
  expect([weekdayShortNames("en")[0], monthName(11, "tr"), monthName(0, "de")]).toEqual([
    "Mon",
    "Aralık",
    "Januar",
  ]);
  // French marks the first of the month but not the 21st, twenty days later. Polish gives the
  // month in the form it has without a day.
  const newYear = dayNumber(2027, 1, 1);
  expect([
    formatDay(newYear, "fr"),
    formatDay(newYear + 20, "fr"),
    ...(["fr", "it", "ja"] as const).map((language) => formatDayRange(newYear, newYear + 7, language)),
    ...(["en", "pl", "ja", "ko"] as const).map((language) => monthAndYear(newYear, language)),
  ]).toEqual([
    ...["1er janv. 2027", "21 janv. 2027", "1er–8 janv.", "1–8 gen", "1月1日～1月8日"],
    ...["January 2027", "styczeń 2027", "2027年1月", "2027년 1월"],
  ]);
  // A chosen date style goes before the language's own words, and a range then writes both ends in
  // full even within one month.
  withFormatPreferences({ date: "dot" }, () => {
    expect(formatDay(day, "en", true)).toBe("Wed 08.07.2026");
    expect(formatDayRange(day, day + 6, "en")).toBe("08.07 – 14.07");
  });
});
