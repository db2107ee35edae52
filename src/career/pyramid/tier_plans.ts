import { leagueRoundCount } from "../../competitions/leagues/fixtures.ts";
import { lowerRoundsSchedule, lowerRoundsWeeks } from "../../competitions/leagues/formats.ts";
import type { Career } from "../career.ts";
import type { WeekPlan } from "../records.ts";
import { rememberedFrom } from "../session.ts";
import { type CareerLeagues, getLeagueFormat } from "./league_format.ts";

export type PlannedLeagues = CareerLeagues & Pick<Career, "lowerPlan">;

/** Fewer clubs than this play no league. */
const smallestLeague = 4;

/** In which weeks the second tier plays its rounds. */
export function getLowerTierRoundPlan(career: PlannedLeagues): WeekPlan {
  const { lowerPlan } = career;
  const format = getLeagueFormat(career);
  if (!lowerPlan) return format.lowerAt;
  return rememberedFrom(career, "plan:2", [lowerPlan, format], () =>
    lowerRoundsWeeks(format.rounds, format.lower, [], lowerPlan.single),
  );
}

/** The same for a league below it, which also makes way for the cup. */
export function getDeepTierRoundPlan(career: PlannedLeagues, clubCount: number): WeekPlan {
  const { lowerPlan } = career;
  const format = getLeagueFormat(career);
  return rememberedFrom(career, `plan:deep:${clubCount}`, [lowerPlan, format], () => {
    const rounds = clubCount < smallestLeague ? 0 : leagueRoundCount(clubCount);
    if (lowerPlan) return lowerRoundsWeeks(format.rounds, rounds, lowerPlan.skip, lowerPlan.single);
    return rounds === format.lower ? format.lowerAt : lowerRoundsSchedule(format.rounds, rounds);
  });
}
