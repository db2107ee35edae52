import { calendarYearLeague, countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import { type Day, isChristmasDay } from "../../competitions/calendar/days.ts";
import { isNearEuropeanMatchday } from "../../competitions/calendar/european_calendar.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import { cupClashRounds, leagueRoundDays } from "../../competitions/calendar/round_days.ts";
import { calendarWinterBreak, cupRoundDays, type DaySpan } from "../../competitions/calendar/season_days.ts";
import type { TierRound, Week } from "../../model/ids.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { rememberedFrom } from "../session.ts";
import { type CareerLeagues, getCareerCountry, getLeagueRounds, isUefaCountry } from "./league_format.ts";
import { getWeekOfLowerRound, isMidweekRound } from "./tier_weeks.ts";

export type DatedLeagues = CareerLeagues & Pick<Career, "season">;

/** The season as calendars name it: that of a spring-to-autumn league begins after the new year. */
export function calendarSeason(career: Pick<Career, "season" | "world">): number {
  return calendarYearLeague(getCareerCountry(career)) ? career.season + 1 : career.season;
}

/** The days of all weeks. */
export function getRoundDays(career: DatedLeagues): readonly Day[] {
  return rememberedFrom(career, "roundDays", planKey(career), () => leagueRoundDays(...roundPlan(career)));
}

/** The weeks that fall on the cup's early weekends. */
export function getCupClashRounds(career: DatedLeagues): readonly Week[] {
  return cupClashRounds(...roundPlan(career));
}

function planKey(career: DatedLeagues): unknown[] {
  const country = getCareerCountry(career);
  return [country, career.season, getLeagueRounds(career), isUefaCountry(country)];
}

function roundPlan(career: DatedLeagues): Parameters<typeof leagueRoundDays> {
  const country = getCareerCountry(career);
  return [
    countryCalendar(country),
    calendarSeason(career),
    getLeagueRounds(career),
    isUefaCountry(country) ? isNearEuropeanMatchday : undefined,
  ];
}

/** Of a week; those behind the season's last follow at its pace. */
export function getRoundDay(career: DatedLeagues, week: Week): Day {
  const days = getRoundDays(career);
  return days[Math.max(1, week) - 1] ?? days.at(-1)! + 7 * (week - days.length);
}

export const getCurrentRoundDay = (career: Career): Day => getRoundDay(career, career.round);

/** Of a round of the manager's league. */
export function getMyRoundDay(career: Career, round: TierRound): Day {
  const day = getRoundDay(career, getWeekOfLowerRound(career, round));
  return isMidweekRound(career, round) ? midweekBefore(day) : day;
}

/** Where a lower league plays twice in a week, the first round is played in its middle. */
function midweekBefore(day: Day): Day {
  // a round of Christmas Day is played on the next
  const isTaken =
    [day - 4, day - 7].some(isChristmasDay) || internationalWindowsBetween(day - 4, day - 4).length > 0;
  return isTaken ? day - 3 : day - 4;
}

/** The weeks in whose middle the cup has a day of its own. */
export function getCupMidweeks(career: DatedLeagues): readonly Week[] {
  const cupDays = cupRoundDays(countryCalendar(getCareerCountry(career)), calendarSeason(career));
  return getRoundDays(career).flatMap((day, i) =>
    cupDays.some((cupDay) => Math.abs(cupDay - midweekBefore(day)) < 2) ? [i + 1] : [],
  );
}

export function getWinterBreakDays(career: Career): DaySpan | undefined {
  return calendarWinterBreak(countryCalendar(getCareerCountry(career)), calendarSeason(career));
}

/** For the season of the leagues abroad. */
export const getAbroadSeed = (career: Career): number => (getSeasonSeed(career) ^ 0x2f6b9a3d) >>> 0;
