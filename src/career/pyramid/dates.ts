import { calendarYearLeague, countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { isNearEuropeanMatchday } from "../../competitions/calendar/european_calendar.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import { cupClashRounds, leagueRoundDays } from "../../competitions/calendar/round_days.ts";
import { calendarWinterBreak, type DaySpan } from "../../competitions/calendar/season_days.ts";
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

/** Of a round of the manager's league; the first of two in a week is played in its middle. */
export function getMyRoundDay(career: Career, round: TierRound): Day {
  const day = getRoundDay(career, getWeekOfLowerRound(career, round));
  if (!isMidweekRound(career, round)) return day;
  return internationalWindowsBetween(day - 4, day - 4).length ? day - 3 : day - 4;
}

export function getWinterBreakDays(career: Career): DaySpan | undefined {
  return calendarWinterBreak(countryCalendar(getCareerCountry(career)), calendarSeason(career));
}

/** For the season of the leagues abroad. */
export const getAbroadSeed = (career: Career): number => (getSeasonSeed(career) ^ 0x2f6b9a3d) >>> 0;
