import type { Career } from "../career/career.ts";
import type { PlayerId } from "../model/ids.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";

/** One whom we have signed or borrowed. */
export function welcomePlayer({ status, locks, deeds }: Career, id: PlayerId): void {
  status[id] ??= newPlayerStatus();
  delete locks[id];
  if (deeds) deeds.signed++;
}
