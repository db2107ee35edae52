import type { Career } from "../career/career.ts";
import { calendarSeason, getRoundDay } from "../career/pyramid/dates.ts";
import { getCareerCountry, getLeagueFormat } from "../career/pyramid/league_format.ts";
import { makeWeekKey } from "../career/week_keys.ts";
import { calendarYearLeague, countryCalendar } from "../competitions/calendar/country_calendars.ts";
import { formatDayInWords } from "../competitions/calendar/day_texts.ts";
import { calendarTransferWindows, type DaySpan } from "../competitions/calendar/season_days.ts";
import type { TransferWindow } from "../competitions/leagues/formats.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { Week, WeekKey } from "../model/ids.ts";
import { isWinterWindowPeriod } from "../world_data/people/contracts.ts";

/** The season's two, by the rounds in which players can move. */
export const getTransferWindows = (career: Career): readonly [TransferWindow, TransferWindow] =>
  getLeagueFormat(career).windows;

/** The country's own days, longer where its league plays the window's last round later. */
export function getTransferWindowDays(career: Career, window: 0 | 1): DaySpan {
  const { from, to } = getLeagueFormat(career).windows[window];
  const closing = getRoundDay(career, to) - 1;
  const days = calendarTransferWindows(countryCalendar(getCareerCountry(career)), calendarSeason(career));
  const [first, last] = days?.[window] ?? [getRoundDay(career, from), closing];
  return [first, Math.max(last, closing)];
}

export interface OpenTransferWindow {
  name: DualTextMarker;
  index: 0 | 1;
  /** the last week in which players can move */
  to: Week;
  /** weeks, with the present one */
  left: number;
}

export function careerWindowAtRound(career: Career, round: Week): OpenTransferWindow | undefined {
  const windows = getTransferWindows(career);
  const index = round < windows[1].from ? 0 : 1;
  const { from, to } = windows[index];
  if (round < from || round > to) return undefined;
  return { name: windowTitle(career, index), index, to, left: to - round + 1 };
}

export const currentTransferWindow = (career: Career): OpenTransferWindow | undefined =>
  careerWindowAtRound(career, career.round);

/** In which the next window opens this season. */
export const nextWindowRound = (career: Career): Week | undefined =>
  getTransferWindows(career).find(({ from }) => from > career.round)?.from;

/** The last week in which a player can go: of the open window, or else of the next one. */
export function windowEndWeekKey(career: Career): WeekKey {
  const { season, round } = career;
  const windows = getTransferWindows(career);
  const next = windows.find(({ to }) => to >= round);
  return next ? makeWeekKey(season, next.to) : makeWeekKey(season + 1, windows[0].to);
}

/** Whether the season's second window has opened. */
export const isWinterPeriod = (career: Career, round = career.round): boolean =>
  isWinterWindowPeriod(round, getTransferWindows(career));

function windowTitle(career: Career, index: 0 | 1): DualTextMarker {
  if (calendarYearLeague(getCareerCountry(career))) {
    return index === 0
      ? dualText("Sezon öncesi transfer dönemi", "Pre-season transfer window")
      : dualText("Sezon ortası transfer dönemi", "Mid-season transfer window");
  }
  return index === 0
    ? dualText("Yaz transfer dönemi", "Summer transfer window")
    : dualText("Ara transfer dönemi", "Winter transfer window");
}

/** Why nobody can be bought today. */
export function windowClosedText(career: Career): DualTextMarker {
  const next = nextWindowRound(career);
  if (next === undefined) return dualText("Transfer dönemi kapalı.", "The transfer window is closed.");
  const [first] = getTransferWindowDays(career, next === getTransferWindows(career)[0].from ? 0 : 1);
  return dualWith(
    "Transfer dönemi kapalı; {date} tarihinde açılır.",
    "The transfer window is closed; it opens on {date}.",
    { date: dualFromFunction(() => formatDayInWords(first)) },
  );
}
