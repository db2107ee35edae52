import type { Week, WeekKey } from "../model/ids.ts";
import type { Career } from "./career.ts";
import { type CareerLeagues, getLeagueRounds } from "./pyramid/league_format.ts";

/** Weeks of all seasons in one order: season × 100 + round. */
export const makeWeekKey = (season: number, round: Week): WeekKey => season * 100 + round;

export const currentWeekKey = ({ season, round }: Pick<Career, "season" | "round">): WeekKey =>
  makeWeekKey(season, round);

/** Of the present season. */
export const lastWeekKey = (career: CareerLeagues & Pick<Career, "season">): WeekKey =>
  makeWeekKey(career.season, getLeagueRounds(career));

const seasonOf = (key: WeekKey): number => Math.floor(key / 100);

/** A season counts forty weeks, and more where the league is longer: time never stands still in summer. */
export function weeksBetween(career: CareerLeagues, from: WeekKey, to: WeekKey): number {
  const weeks = Math.max(40, getLeagueRounds(career) + 2);
  return (seasonOf(to) - seasonOf(from)) * weeks + ((to % 100) - (from % 100));
}
