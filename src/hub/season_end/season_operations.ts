import type { Career } from "../../career/career.ts";
import type { ContractTalk } from "../../club/manager/records.ts";
import type { ClubId } from "../../model/ids.ts";
import type { HubPort } from "../page.ts";

/** How a manager goes on from the season's last pages. */
interface SeasonOperations {
  /** Takes the offer that a club has made; the offer stays where that isn't possible yet. */
  takeJob(career: Career, club: ClubId): void;
  openChairmansOffice(career: Career, club: ClubId, kind: ContractTalk["kind"], go: HubPort): void;
}

/** What the game has of them: their keys stand on the pages as soon as they are here. */
export const seasonOperations: Partial<SeasonOperations> = {};
