/*
 * Prices a player by multiplying his market value by factors for squad rank, contract years,
 * rivalry and a small seeded swing. The squad factor comes from comparing him with his present
 * team-mates, and winter changes how rank and contract count. Nothing is written to the view, so
 * asking again with the same state gives the same price.
 */
import type { TransferWindow } from "../../competitions/calendar/transfer_windows.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, Money, PlayerId, Week } from "../../model/ids.ts";
import { areGreatRivals } from "../derbies.ts";
import { type Contracts, contractYearsLeft, isWinterWindowPeriod } from "./contracts.ts";
import { findPlayer, freeAgentClubId } from "./player_places.ts";
import type { CareerPlayer, World } from "./records.ts";
import { playerMarketValue, roundFeeBySize } from "./values.ts";

/** Worth more to a club that plays him. */
export function squadRankFactor(world: World, clubId: ClubId, player: CareerPlayer): number {
  const squad = world.clubs[clubId];
  if (!squad) return 0.7;
  const better = squad.players.filter(({ ovr }) => ovr > player.ovr).length;
  // Only strictly better players count: with ten of them he gets 1.35, with eleven 1.1, with
  // eighteen 0.85.
  if (better < 11) return 1.35;
  return better < 18 ? 1.1 : 0.85;
}

/** All that prices and wages are judged by. */
export interface MarketView {
  world: World;
  contracts: Contracts;
  season: number;
  round: Week;
  seasonSeed: number;
  windows: readonly TransferWindow[];
}

/** What a player's club wants for him; 0 for who has none. */
export function askingPrice(view: MarketView, id: PlayerId, buyer: ClubId): Money {
  const { world, contracts, season, round, seasonSeed, windows } = view;
  const place = findPlayer(world, id);
  if (!place || place.club === freeAgentClubId) return 0;
  const { player, club } = place;
  const winter = isWinterWindowPeriod(round, windows);
  const years = contractYearsLeft(contracts, id, season);
  const rank = squadRankFactor(world, club, player);
  // From 0.9 to just under 1.15. The key leaves out round and buyer, so the swing holds still
  // within a season except between winter and the rest.
  const noise = 0.9 + (hashString(`${seasonSeed}:${id}:${winter ? "k" : "y"}`) % 1000) / 4000;
  // For rank 1.35 in winter with one year left: 1.35 * 1.1 * 0.6 = 0.891 of his value before
  // noise, or 1.4256 times it for a great rival.
  return roundFeeBySize(
    playerMarketValue(player, season) *
      (winter && rank > 1.3 ? rank * 1.1 : rank) *
      (years <= 1 ? (winter ? 0.6 : 0.75) : years === 2 ? 0.95 : 1.1) *
      (areGreatRivals(club, buyer) ? 1.6 : 1) *
      noise,
  );
}
