import { cupWeekendDay } from "../../competitions/calendar/season_days.ts";
import type { Career } from "../career.ts";
import { type DatedLeagues, getCupClashRounds, getCupMidweeks, getRoundDays } from "./dates.ts";
import { getLeagueFormat } from "./league_format.ts";
import type { LowerTierPlan } from "./records.ts";

/**
 * How the lower leagues' rounds go into the top league's weeks, for every country but Turkey, whose plan is fixed: one
 * round at most in the middle of a week, close behind another or beside a midweek round of the cup, and none below the
 * second tier on a weekend of the cup.
 */
export function planLowerTierRounds(career: DatedLeagues & Pick<Career, "deep">): LowerTierPlan | undefined {
  if (!career.lower.length || getLeagueFormat(career).cup === "tff") return undefined;
  const days = getRoundDays(career);
  const cupMidweeks = getCupMidweeks(career);
  const single = days.flatMap((day, i) =>
    cupWeekendDay(day) === undefined || (i > 0 && day - days[i - 1]! < 6) || cupMidweeks.includes(i + 1)
      ? [i + 1]
      : [],
  );
  const skip = career.deep ? getCupClashRounds(career) : [];
  return single.length || skip.length ? { single, ...(skip.length && { skip: [...skip] }) } : undefined;
}
