import { type Career, getSeasonSeed } from "../career/career.ts";
import type { TransferWindow } from "../competitions/calendar/transfer_windows.ts";
import type { ClubId, Week } from "../model/ids.ts";
import { contractsWithSimClub, worldWithPackClub } from "../world_data/in_career/foreign_clubs.ts";
import type { Contracts } from "../world_data/people/contracts.ts";
import type { World } from "../world_data/people/records.ts";
import { getTransferWindows } from "./windows.ts";

/** All that prices and wages are judged by. */
export interface MarketView {
  world: World;
  contracts: Contracts;
  season: number;
  round: Week;
  seasonSeed: number;
  windows: readonly TransferWindow[];
}

/** With the club and its contracts in it, wherever it plays. The career does not change. */
export function marketView(career: Career, club: ClubId, round = career.round): MarketView {
  return {
    world: worldWithPackClub(career, club),
    contracts: contractsWithSimClub(career, club),
    season: career.season,
    round,
    seasonSeed: getSeasonSeed(career),
    windows: getTransferWindows(career),
  };
}
