import type { Career } from "../career/career.ts";
import { ensurePeople } from "../media/dressing_room/people.ts";
import { ensureScouting } from "../transfers/scouting/network.ts";
import { getChairman } from "./board/chairman.ts";
import { ensureClubVision } from "./board/vision.ts";
import { ensureStaff } from "./staff.ts";
import { ensureU19Squad } from "./u19.ts";

/** Who and what awaits a manager at his club. Made as he comes: nothing may depend on which page he opens first. */
export function prepareClub(career: Career): void {
  getChairman(career, career.club);
  ensureStaff(career);
  ensureU19Squad(career);
  ensureClubVision(career);
  ensureScouting(career);
  ensurePeople(career);
}
