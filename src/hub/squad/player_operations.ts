import type { Career } from "../../career/career.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";

/** What others let the manager do with a player. */
interface PlayerOperations {
  toggleLoanList(career: Career, id: PlayerId): void;
  toggleTransferList(career: Career, id: PlayerId): void;
  /** of whoever is not ours; false without a free scout */
  assignScoutWatch(career: Career, id: PlayerId): boolean;
  /** how he feels, and the key to a talk */
  renderPlayerMoodLine(career: Career, player: CareerPlayer): string;
}

/** What the game has of them: their keys stand on a player's card as soon as they are here. */
export const playerOperations: Partial<PlayerOperations> = {};
