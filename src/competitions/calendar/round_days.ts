import type { TierRound } from "../../model/ids.ts";
import type { SeasonCalendar } from "./country_calendars.ts";
import { type Day, isChristmasDay, nearestWeekday, saturday } from "./days.ts";
import { europeanFinalDay } from "./european_calendar.ts";
import { internationalWindowsBetween } from "./international_windows.ts";
import {
  blockedCupWeekends,
  calendarWinterBreak,
  cupFinalDay,
  cupRoundDays,
  cupWeekendDay,
  seasonSpan,
  superCupDays,
} from "./season_days.ts";

/**
 * The day of each league round: Saturdays, and Tuesdays where there are too few of them. `avoid` rejects days near
 * European evenings, for the countries that have them. Worked out anew at each call: the season keeps it.
 */
export function leagueRoundDays(
  calendar: SeasonCalendar,
  year: number,
  rounds: number,
  avoid?: (day: Day) => boolean,
): Day[] {
  const [first, last] = seasonSpan(calendar, year).map((day) => nearestWeekday(day, saturday)) as [Day, Day];
  const isFree = freeDays(calendar, year, first, last, avoid !== undefined);
  const saturdays = everySeventh(first, last).filter(isFree);
  const missing = rounds - saturdays.length;
  if (missing <= 0) return leaveChristmasFree(spreadEvenly(saturdays, rounds));
  const tuesdays = everySeventh(first + 3, last - 1).filter(isFree);
  const fixed = [...cupRoundDays(calendar, year), ...superCupDays(calendar, year)];
  const final = cupFinalDay(calendar, year);
  if (final !== undefined) fixed.push(final);
  const quiet = tuesdays.filter(
    (day) => !avoid?.(day) && fixed.every((cupDay) => Math.abs(cupDay - day) > 2),
  );
  const midweek = spreadInside(quiet.length >= missing ? quiet : tuesdays, missing);
  return leaveChristmasFree([...saturdays, ...midweek].sort((a, b) => a - b));
}

/** That round is played a day later, and so is the next if it would follow within three days. */
function leaveChristmasFree(days: Day[]): Day[] {
  const christmas = days.find(isChristmasDay);
  if (christmas === undefined) return days;
  return days.map((day) => (day >= christmas && day <= christmas + 3 ? day + 1 : day));
}

/** The rounds of that plan which fall on a weekend of the cup's early rounds, when only the top tier is free. */
export function cupClashRounds(
  calendar: SeasonCalendar,
  year: number,
  rounds: number,
  avoid?: (day: Day) => boolean,
): TierRound[] {
  const taken = blockedCupWeekends(calendar, year, false);
  if (!taken.size) return [];
  return leagueRoundDays(calendar, year, rounds, avoid).flatMap((day, i) => (taken.has(day) ? [i + 1] : []));
}

function freeDays(
  calendar: SeasonCalendar,
  year: number,
  first: Day,
  last: Day,
  isEuropean: boolean,
): (day: Day) => boolean {
  const closed = internationalWindowsBetween(first, last).map(({ from, to }) => [from, to]);
  const winter = calendarWinterBreak(calendar, year);
  if (winter) closed.push(winter);
  const taken = blockedCupWeekends(calendar, year, true);
  const final = cupFinalDay(calendar, year);
  if (final !== undefined) taken.add(final).add(cupWeekendDay(final) ?? final);
  // a finalist has no league match on the day
  if (isEuropean) taken.add(europeanFinalDay(year - 1)).add(europeanFinalDay(year));
  return (day) => !taken.has(day) && closed.every(([from, to]) => day < from! || day > to!);
}

function everySeventh(from: Day, to: Day): Day[] {
  const days: Day[] = [];
  for (let day = from; day <= to; day += 7) days.push(day);
  return days;
}

/** As many items, the first and the last among them. */
export function spreadEvenly<T>(list: readonly T[], count: number): T[] {
  return pick(list, count, (r) => Math.round((r * (list.length - 1)) / Math.max(1, count - 1)));
}

/** As many items, away from both ends as far as there is room. */
export function spreadInside<T>(list: readonly T[], count: number): T[] {
  const picked = pick(list, count, (r) => Math.round(((r + 1) * (list.length - 1)) / (count + 1)));
  return new Set(picked).size === picked.length
    ? picked
    : pick(list, count, (r) => Math.floor(((r + 0.5) * list.length) / count));
}

function pick<T>(list: readonly T[], count: number, indexOf: (r: number) => number): T[] {
  if (count <= 0 || !list.length) return [];
  return Array.from({ length: count }, (_, r) => list[Math.min(list.length - 1, indexOf(r))]!);
}
