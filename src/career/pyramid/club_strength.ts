import { teamStrength } from "../../competitions/leagues/quick_scores.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { defaultTacticsForStyle } from "../../world_data/people/play_styles.ts";
import type { Career } from "../career.ts";

const startingEleven = 11;

/** Of its best eleven, whoever is injured; of a club without a squad in the career, its level. */
export function getClubStrength({ world }: Pick<Career, "world">, club: ClubId): number {
  const squad = world.clubs[club];
  if (!squad || squad.players.length < startingEleven) return findClub(club)?.level ?? 10.5;
  return teamStrength(pickLineup(world, club, defaultTacticsForStyle(squad.style)));
}
