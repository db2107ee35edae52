import type { Career } from "../career/career.ts";
import { builtInClubIds, findClub } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";
import { coachFromData } from "../world_data/people/coaches.ts";
import type { CoachRecord } from "../world_data/people/records.ts";
import { worldClubFile } from "../world_data/world_queries.ts";
import { homeCountry, loadedCoaches, loadedCountry } from "../world_data/world_store.ts";

/** The coach of a club, or with "!3" the fourth of those without one. */
export function findCoach(career: Career, id: ClubId): CoachRecord | undefined {
  const { world, season } = career;
  if (id.startsWith("!")) return world.freeCoaches[Number(id.slice(1))];
  const known = world.coaches[id] ?? worldClubFile(id)?.coach ?? coachOfList(id);
  if (known || !builtInClubIds.has(id)) return known;
  return coachFromData(findClub(id)!, loadedCountry(homeCountry)?.clubs[id], season, world);
}

function coachOfList(id: ClubId): CoachRecord | undefined {
  const [, name, nat] = loadedCoaches()?.find(([club]) => club === id) ?? [];
  return name ? { name, ...(nat && { nat }) } : undefined;
}
