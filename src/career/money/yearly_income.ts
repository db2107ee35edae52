import type { Money } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { Career } from "../career.ts";
import { getMyLeagueClubs, getMyLeagueRounds, getMyTier } from "../pyramid/tiers.ts";
import { seasonRevenue } from "./accounts.ts";
import { projectSeasonIncome } from "./budgets.ts";
import { estimateAttendance } from "./crowd.ts";
import { computeLeaguePrize } from "./league_prize.ts";
import type { FinanceYear } from "./records.ts";

/** Of the last season, or of a usual one until the manager has seen a whole season's book at this club. */
export function yearlyRevenue(career: Career): Money {
  const { fin, club } = career;
  const last = fin.past?.at(-1);
  if (last && isWholeYear(career, last.season)) return seasonRevenue(fin)!;
  return projectSeasonIncome(career, clubFinanceProfile(club), completeYear(career, fin.year));
}

/** A manager's books begin on his first day. */
export function isWholeYear({ history, club }: Pick<Career, "history" | "club">, season: number): boolean {
  const last = history.filter((entry) => entry.season === season).at(-1);
  return last?.club === club && last.from <= 1 && !last.sacked;
}

/** Gates and the league's prize as far as they are not booked yet. */
export function completeYear(career: Career, year: FinanceYear): FinanceYear {
  return {
    ...year,
    bilet: Math.max(year.bilet ?? 0, usualGates(career)),
    odul: year.odul ?? usualPrize(career),
  };
}

export const usualPrize = (career: Career): Money =>
  computeLeaguePrize(career, middlePlace(career), getMyTier(career));

const middlePlace = (career: Career): number => Math.ceil(getMyLeagueClubs(career).length / 2);

function usualGates(career: Career): Money {
  const { club } = career;
  const crowd = estimateAttendance(club, middlePlace(career), false, 50, getMyLeagueClubs(career).length);
  return (crowd * clubFinanceProfile(club).ticket * getMyLeagueRounds(career)) / 2e6;
}

/** 1 when the last season brought more than the one before, -1 when less, 0 when nobody can tell. */
export function compareLastYears(career: Career): number {
  const [before, last] = career.fin.past?.slice(-2) ?? [];
  if (!before || !last || !isWholeYear(career, before.season)) return 0;
  return Math.sign(seasonRevenue(career.fin, last.year)! - seasonRevenue(career.fin, before.year)!);
}
