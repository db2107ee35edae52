import type { Career } from "../career/career.ts";
import type { ClubId } from "../model/ids.ts";
import { simClubSquad } from "../world_data/living_world/people_abroad.ts";
import { canSpare } from "../world_data/people/lines.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";

/** A club with so few players neither sells nor lends. */
export const fewestToDeal = 18;
export const mostInSquad = 32;

/** Whether his club can do without him; a computer club also keeps its goalkeepers. */
export function canLetGo({ world, club: own }: Career, club: ClubId, player: CareerPlayer): boolean {
  const squad = world.clubs[club] ?? simClubSquad(club);
  if (!squad || squad.players.length <= fewestToDeal) return false;
  return club === own || canSpare(squad, player);
}
