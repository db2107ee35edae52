import { type Career, getSeasonSeed } from "../career/career.ts";
import type { ClubId } from "../model/ids.ts";
import { contractsWithSimClub, worldWithPackClub } from "../world_data/in_career/foreign_clubs.ts";
import type { MarketView } from "../world_data/people/asking_prices.ts";
import { getTransferWindows } from "./windows.ts";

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
