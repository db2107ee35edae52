import type { Career } from "../career/career.ts";
import { clamp } from "../model/clamp.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";
import type { ClubWorks } from "./records.ts";

/* Training ground and academy have levels from 1 to 5. */

export const bestFacility = 5;

/** What a club of such a level has, as long as it has not built. */
export function facilityLevelForClub(clubLevel: number): number {
  return clamp(Math.round(1 + (clubLevel - 10) / 1.25), 1, bestFacility);
}

export function getClubWorks(
  { works }: Pick<Career, "works">,
  club: ClubId,
): ClubWorks & Required<Pick<ClubWorks, "training" | "youth">> {
  const usual = facilityLevelForClub(clubLevelOrDefault(club));
  return { training: usual, youth: usual, ...works?.[club] };
}

/** What stands at the manager's club isn't pulled down when it becomes smaller. */
export function keepFacilities(
  career: Career,
  before: Required<Pick<ClubWorks, "training" | "youth">>,
): void {
  const { club } = career;
  const now = getClubWorks(career, club);
  for (const kind of ["training", "youth"] as const) {
    if (now[kind] < before[kind]) ((career.works ??= {})[club] ??= {})[kind] = before[kind];
  }
}
