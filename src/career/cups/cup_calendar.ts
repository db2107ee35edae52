/*
 * Gives every round of the domestic cup and every super cup game a day among the league's rounds.
 * Days set by the country's calendar are fixed first; each event then gets a planned week, and
 * those without a day search for one in that order. The search looks at the events placed before
 * it, so the order of placing decides which days remain. Days are plain numbers, so differences
 * between them count days.
 */
import { countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import {
  type Day,
  dateOfDay,
  dayNumber,
  saturday,
  wednesday,
  weekdayOfDay,
} from "../../competitions/calendar/days.ts";
import { europeanFinalDay, isNearEuropeanMatchday } from "../../competitions/calendar/european_calendar.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import {
  calendarWinterBreak,
  cupFinalDay,
  cupRoundDays,
  superCupDays,
} from "../../competitions/calendar/season_days.ts";
import { isNearContinentalMatchday } from "../../competitions/cups/continental_days.ts";
import { cupCalendarOf } from "../../competitions/cups/cup_rounds.ts";
import type { CupEvent, CupEventCode } from "../../competitions/records.ts";
import type { Career } from "../career.ts";
import { calendarSeason, type DatedLeagues, getRoundDays } from "../pyramid/dates.ts";
import { getCareerCountry, isUefaCountry } from "../pyramid/league_format.ts";
import { rememberedFrom } from "../session.ts";

/** `after` counts the league's weeks before it. */
export interface DatedCupEvent extends CupEvent {
  day: Day;
}

type CupSeason = DatedLeagues & Pick<Career, "cup">;

/** The season's events of the domestic cup and the super cup, in the order of their days. */
export function computeCupCalendar(career: CupSeason): readonly DatedCupEvent[] {
  return rememberedFrom(career, "cupCalendar", [career.cup, getRoundDays(career)], () => placeEvents(career));
}

const isSuperCup = (ev: CupEventCode): boolean => ev === "ssf" || ev === "sfinal";

function placeEvents(career: CupSeason): DatedCupEvent[] {
  const events = cupCalendarOf(career.cup);
  const week = leagueWeeks(getRoundDays(career));
  const calendar = countryCalendar(getCareerCountry(career));
  const year = calendarSeason(career);
  const isBlocked = blockedDays(career, week.days);
  // A calendar that names no day for the final puts it after the league's last round.
  const finalDay = cupFinalDay(calendar, year) ?? dayAfterLeague(week.days.at(-1)!, isBlocked);
  // `set` returns the map itself, so `fixed` holds the final from the start and the other events
  // can keep clear of it.
  const fixed = fixedDays(events, cupRoundDays(calendar, year), superCupDays(calendar, year)).set(
    "final",
    finalDay,
  );
  const winter = calendarWinterBreak(calendar, year);
  // Without a winter break, 21 December stands in as the week for a super cup that is played in
  // mid-season.
  const planned = plannedWeeks(events, fixed, week, winter?.[0] ?? dayNumber(year, 12, 21));
  // Within two days of a fixed day: if 100 is fixed, 98 to 102 are taken and 103 is free. Events
  // placed by search are not in here; findDay keeps its distance from those.
  const isTaken = (day: Day): boolean => [...fixed.values()].some((taken) => Math.abs(taken - day) < 3);
  // With league rounds on 100 and 107 and a rest of 3, only 103 to 105 can pass. Christmas is
  // closed to all but a super cup in a country without a winter break.
  const isAllowed = (day: Day, ev: CupEventCode, rest: number): boolean =>
    !isBlocked(day, rest) &&
    !isTaken(day) &&
    ((isSuperCup(ev) && !winter) || !isChristmasPeriod(day)) &&
    day - week.before(day) >= rest &&
    week.from(day) - day >= 2;

  const placed: DatedCupEvent[] = [];
  for (const { ev, after } of byPlan(events, planned)) {
    const day = fixed.get(ev) ?? (ev === "sfinal" && after === 0 ? openingDay() : findDay(ev));
    // Counted from the day found, which may lie in another week than the planned one.
    placed.push({ ev, day, after: week.count(day) });
  }
  return placed.sort((a, b) => a.day - b.day);

  /** A week before the league, or two where the cup begins then. */
  function openingDay(): Day {
    const day = week.days[0]! - 7;
    return isTaken(day) ? day - 7 : day;
  }

  function findDay(ev: CupEventCode): Day {
    const last = placed.at(-1);
    const followsSemis = ev === "sfinal" && last?.ev === "ssf";
    // Two events of the same cup keep a week apart. Three days are enough between different cups
    // and from the super cup's semi-finals to its final.
    const gap = last && isSuperCup(last.ev) === isSuperCup(ev) && !followsSemis ? 7 : 3;
    const weeks = planned.get(ev)!;
    // A plan of 9 starts the search three days after the ninth round; a plan of 0 starts it two
    // weeks before the first.
    const soonest = [weeks ? week.days[weeks - 1]! + 3 : week.days[0]! - 14];
    if (last) soonest.push(last.day + gap);
    // The last event placed may be a super cup game, so the week since the cup's own last round is
    // asked for separately.
    const lastRound = placed.filter((event) => !isSuperCup(event.ev)).at(-1);
    if (lastRound && !isSuperCup(ev)) soonest.push(lastRound.day + 7);
    const start = Math.max(...soonest);
    // Empty when the latest day is not after the start; then the last fallback below decides.
    const days = Array.from({ length: Math.max(0, latestDay(ev) - start) }, (_, i) => start + i);
    // Normally a Wednesday. The super cup's final may also take the Saturday after its semi-finals
    // if the league pauses for at least 21 days.
    const isUsual = (day: Day): boolean =>
      weekdayOfDay(day) === wednesday ||
      (followsSemis && weekdayOfDay(day) === saturday && week.from(day) - week.before(day) >= 21);
    // First a usual weekday with three days of rest, then any weekday with two. The last resort
    // checks no other date and only makes sure that the event follows the one before.
    return (
      days.find((day) => isUsual(day) && isAllowed(day, ev, 3)) ??
      // better an odd weekday than two matches at once
      days.find((day) => isAllowed(day, ev, 2)) ??
      Math.max(start, (last?.day ?? start) + 1)
    );
  }

  /** Not included. */
  function latestDay(ev: CupEventCode): Day {
    // A cup round stays a week ahead of the next fixed one: with that on 100 the limit is 94, and
    // 93 is the last day tried. The super cup only has to end three days before the final.
    const behind = isSuperCup(ev) ? [] : events.slice(events.findIndex((event) => event.ev === ev) + 1);
    const next = behind.find((event) => !isSuperCup(event.ev) && fixed.has(event.ev));
    return Math.min(finalDay - 2, next ? fixed.get(next.ev)! - 6 : Infinity);
  }
}

interface LeagueWeeks {
  days: readonly Day[];
  /** rounds before a day */
  count(day: Day): number;
  /** the last round before a day, the first on or after it */
  before(day: Day): Day;
  from(day: Day): Day;
}

/**
 * A round's own day counts as not yet played: with rounds on 100 and 107, day 107 has a count of
 * 1, `before` 100 and `from` 107.
 */
function leagueWeeks(days: readonly Day[]): LeagueWeeks {
  const count = (day: Day): number => days.filter((round) => round < day).length;
  return {
    days,
    count,
    // The infinite values before the first round and after the last let every comparison of rest
    // succeed there.
    before: (day) => days[count(day) - 1] ?? -Infinity,
    from: (day) => days[count(day)] ?? Infinity,
  };
}

/** `rest` is the distance that a day keeps from Europe's evenings. */
function blockedDays(career: CupSeason, rounds: readonly Day[]): (day: Day, rest?: number) => boolean {
  // The margins cover cup days that lie before the league's first round or after its last.
  const windows = internationalWindowsBetween(rounds[0]! - 28, rounds.at(-1)! + 60);
  const country = getCareerCountry(career);
  const isEuropean = isUefaCountry(country);
  return (day, rest = 3) =>
    windows.some(({ from, to }) => day >= from && day <= to) ||
    (isEuropean
      ? isNearEuropeanMatchday(day, rest - 1) || day === europeanFinalDay(career.season)
      : isNearContinentalMatchday(country, day, rounds));
}

function dayAfterLeague(lastRound: Day, isBlocked: (day: Day) => boolean): Day {
  // Seven days keep the last round's weekday; if that day is blocked, it tries four days after the
  // round and goes on in whole weeks from there.
  let day = isBlocked(lastRound + 7) ? lastRound + 4 : lastRound + 7;
  while (isBlocked(day)) day += 7;
  return day;
}

/** The calendar's cup days belong to the last rounds before the final. */
function fixedDays(
  events: readonly CupEvent[],
  cupDays: readonly Day[],
  superDays: readonly Day[],
): Map<CupEventCode, Day> {
  const ofSuperCup = events.filter(({ ev }) => isSuperCup(ev));
  const rounds = events.filter(({ ev }) => !isSuperCup(ev) && ev !== "final");
  const fixed = new Map<CupEventCode, Day>();
  // Used only if there is one day for each game; otherwise the super cup is left to the search.
  if (superDays.length === ofSuperCup.length) {
    for (const [i, { ev }] of ofSuperCup.entries()) fixed.set(ev, superDays[i]!);
  }
  // Both lists are matched from their ends: two days for r3, r4 and r5 fix r4 and r5, and r3 has
  // to search.
  for (let i = 1; i <= Math.min(rounds.length, cupDays.length); i++) {
    fixed.set(rounds.at(-i)!.ev, cupDays.at(-i)!);
  }
  return fixed;
}

/** After how many of the league's weeks each event should come; the cup's rounds keep their order. */
function plannedWeeks(
  events: readonly CupEvent[],
  fixed: ReadonlyMap<CupEventCode, Day>,
  week: LeagueWeeks,
  winter: Day,
): Map<CupEventCode, number> {
  const rounds = week.days.length;
  const beforeFinal = week.count(fixed.get("final")!);
  const planned = new Map(
    events.map(({ ev, after }) => {
      const day = ev === "final" ? undefined : fixed.get(ev);
      if (day !== undefined) return [ev, week.count(day)];
      if (isSuperCup(ev) && after > 0) return [ev, week.count(winter)];
      // When the final comes before the league's end, the weeks shrink in proportion: 17 of 34
      // rounds, with 30 before the final, becomes 15.
      return [
        ev,
        beforeFinal >= rounds ? after : Math.min(beforeFinal, Math.round((after * beforeFinal) / rounds)),
      ];
    }),
  );
  const cupRounds = events.map(({ ev }) => ev).filter((ev) => !isSuperCup(ev));
  let earliest = 0;
  // Raises a round to at least the week of the one before: 9, 12, 11 becomes 9, 12, 12.
  for (const ev of cupRounds) planned.set(ev, (earliest = Math.max(earliest, planned.get(ev)!)));
  let latest = rounds;
  for (const ev of cupRounds.reverse()) {
    latest = fixed.has(ev) ? planned.get(ev)! : Math.min(latest, planned.get(ev)!);
    planned.set(ev, latest);
  }
  return planned;
}

/** In the same week the super cup comes first. */
function byPlan(events: readonly CupEvent[], planned: ReadonlyMap<CupEventCode, number>): CupEvent[] {
  // Sorts a copy, because latestDay still needs the events in their own order.
  return [...events].sort(
    (a, b) => planned.get(a.ev)! - planned.get(b.ev)! || Number(isSuperCup(b.ev)) - Number(isSuperCup(a.ev)),
  );
}

/** 21 December to 3 January. */
export function isChristmasPeriod(day: Day): boolean {
  const date = dateOfDay(day);
  // Months count from 0, so 11 is December. The UTC getters keep the local time zone from shifting
  // the date.
  const [month, dayOfMonth] = [date.getUTCMonth(), date.getUTCDate()];
  return month === 11 ? dayOfMonth >= 21 : month === 0 && dayOfMonth <= 3;
}
