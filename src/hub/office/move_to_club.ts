import { takeJob } from "../../career/flow/take_job.ts";
import type { SignedTerms } from "../../club/manager/contract_talks.ts";
import type { ClubId } from "../../model/ids.ts";
import type { HubPort } from "../page.ts";
import { forgetHistory } from "../state.ts";

/** From now on the career is another club's. False: its offer is gone, or could not be taken yet. */
export function moveToClub(club: ClubId, go: HubPort, signed?: SignedTerms): boolean {
  let hasMoved = false;
  go.conduct((career) => {
    hasMoved = takeJob(career, club, signed);
  });
  if (!hasMoved) return false;
  // the places before were about other players
  forgetHistory(go.hub);
  return true;
}
