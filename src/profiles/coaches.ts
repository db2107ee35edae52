/*
 * Finds the coach behind an id by trying sources in turn: the career's own benches, the last known
 * coach, then the world's data. The first that applies decides, so the order matters.
 */
import type { Career } from "../career/career.ts";
import { lastKnownCoach } from "../club/manager/coach_posts.ts";
import { builtInClubIds, findClub } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";
import { coachFromData } from "../world_data/people/coaches.ts";
import type { CoachRecord } from "../world_data/people/records.ts";
import { loadedCoaches } from "../world_data/world_store.ts";
import { clubFileOf } from "./club_abroad.ts";

/** The coach of a club, or with "!3" the fourth of those without one. */
export function findCoach(career: Career, id: ClubId): CoachRecord | undefined {
  const { world, season } = career;
  // The number is an index from 0, so "!3" reads freeCoaches[3]; an index past the end gives
  // undefined.
  if (id.startsWith("!")) return world.freeCoaches[Number(id.slice(1))];
  // a bench of the career's own clubs can be empty
  if (world.coaches[id] || world.clubs[id]) return world.coaches[id];
  const known = lastKnownCoach(career, id);
  if (known) return known;
  const data = clubFileOf(id);
  const isOfHome = !world.nation && builtInClubIds.has(id);
  return isOfHome ? coachFromData(findClub(id)!, data, season, world) : (data?.coach ?? coachOfList(id));
}

/**
 * Gives undefined while the list is not loaded, or when it has no name for the club.
 */
function coachOfList(id: ClubId): CoachRecord | undefined {
  const [, name, nat] = loadedCoaches()?.find(([club]) => club === id) ?? [];
  return name ? { name, ...(nat && { nat }) } : undefined;
}
