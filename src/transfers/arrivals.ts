/*
 * Settles the records of a new arrival: an existing status is kept, his lock is lifted, and the
 * signing is counted where deeds are kept.
 */
import type { Career } from "../career/career.ts";
import type { PlayerId } from "../model/ids.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import { reviewSignedReport } from "./scouting/reports.ts";

/** One whom we have signed or borrowed. */
export function welcomePlayer(career: Career, id: PlayerId): void {
  const { status, locks, deeds } = career;
  status[id] ??= newPlayerStatus();
  delete locks[id];
  if (deeds) deeds.signed++;
  reviewSignedReport(career, id);
}
