import type { Career } from "../career/career.ts";
import { getNextEventDay } from "../career/next_game.ts";
import { calendarSeason, getRoundDays } from "../career/pyramid/dates.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { rememberedFrom } from "../career/session.ts";
import { makeWeekKey } from "../career/week_keys.ts";
import { calendarYearLeague, countryCalendar } from "../competitions/calendar/country_calendars.ts";
import { formatDayInWords } from "../competitions/calendar/day_texts.ts";
import type { Day } from "../competitions/calendar/days.ts";
import type { DaySpan } from "../competitions/calendar/season_days.ts";
import { seasonTransferWindows, type TransferWindow } from "../competitions/calendar/transfer_windows.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { Week, WeekKey } from "../model/ids.ts";
import { isWinterWindowPeriod } from "../world_data/people/contracts.ts";

/** The season's two. */
export function getTransferWindows(career: Career): readonly [TransferWindow, TransferWindow] {
  const days = getRoundDays(career);
  return rememberedFrom(career, "transferWindows", [days], () =>
    seasonTransferWindows(countryCalendar(getCareerCountry(career)), calendarSeason(career), days),
  );
}

export const getTransferWindowDays = (career: Career, window: 0 | 1): DaySpan =>
  getTransferWindows(career)[window].days;

export interface OpenTransferWindow {
  name: DualTextMarker;
  index: 0 | 1;
  /** weeks in which players can move, both counted in */
  from: Week;
  to: Week;
  /** weeks, with the present one */
  left: number;
}

export function careerWindowAtRound(career: Career, round: Week): OpenTransferWindow | undefined {
  const windows = getTransferWindows(career);
  const index = round < windows[1].from ? 0 : 1;
  const { from, to } = windows[index];
  if (round < from || round > to) return undefined;
  return { name: windowTitle(career, index), index, from, to, left: to - round + 1 };
}

/** When clubs bid for ours this season: in a window's last week none does any more. */
export function nextBids(career: Career): "now" | "later" | "never" {
  const { round } = career;
  const windows = getTransferWindows(career).filter(({ to }) => round < to);
  if (windows.some(({ from }) => round >= from)) return "now";
  return windows.some(({ from, to }) => from < to) ? "later" : "never";
}

/** The day that stands above every page: the eve of the next game, which may be a cup's and weeks before the league's. */
const today = (career: Career): Day => getNextEventDay(career) - 1;

export function currentTransferWindow(career: Career): OpenTransferWindow | undefined {
  const window = careerWindowAtRound(career, career.round);
  return window && today(career) >= getTransferWindowDays(career, window.index)[0] ? window : undefined;
}

/** The first day of the next one that opens this season. */
export const nextWindowDay = (career: Career): Day | undefined =>
  getTransferWindows(career).find(({ days: [opening] }) => opening > today(career))?.days[0];

/** The last week in which a player can go: of the open window, or else of the next one. */
export function windowEndWeekKey(career: Career, round = career.round): WeekKey {
  const { season } = career;
  const windows = getTransferWindows(career);
  const next = windows.find(({ to }) => to >= round);
  if (next) return makeWeekKey(season, next.to);
  const [summer] = getTransferWindows({ ...career, season: season + 1 });
  return makeWeekKey(season + 1, summer.to);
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
  const opening = nextWindowDay(career);
  if (opening === undefined) return dualText("Transfer dönemi kapalı.", "The transfer window is closed.");
  return dualWith(
    "Transfer dönemi kapalı; {date} tarihinde açılır.",
    "The transfer window is closed; it opens on {date}.",
    { date: dualFromFunction(() => formatDayInWords(opening)) },
  );
}
