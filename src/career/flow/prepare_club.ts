import { getChairman } from "../../club/board/chairman.ts";
import { ensureClubVision } from "../../club/board/vision.ts";
import { ensureStaff } from "../../club/staff.ts";
import { ensureU19Squad } from "../../club/u19.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { ensureScouting } from "../../transfers/scouting/network.ts";
import type { Career } from "../career.ts";

/** Who and what awaits a manager at his club. Made as he comes: nothing may depend on which page he opens first. */
export function prepareClub(career: Career): void {
  getChairman(career, career.club);
  ensureStaff(career);
  ensureU19Squad(career);
  ensureClubVision(career);
  ensureScouting(career);
  ensurePeople(career);
}
