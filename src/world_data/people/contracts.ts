import type { TransferWindow } from "../../competitions/calendar/transfer_windows.ts";
import type { ByPlayer, ClubId, Money, PlayerId } from "../../model/ids.ts";
import { clubFinanceProfile, clubMoneyScale } from "./club_finances.ts";
import { findPlayer } from "./player_places.ts";
import type { CareerPlayer, PlayerContract, SquadRole, World } from "./records.ts";
import { ageIn, playerMarketValue } from "./values.ts";

export type Contracts = ByPlayer<PlayerContract>;

/** Of the games that he is fit for, the share in which whoever has the promise wants to play; none: no promise. */
export const pledgedGameShare: Readonly<Partial<Record<SquadRole, number>>> = {
  yildiz: 0.7,
  ilk11: 0.55,
  rotasyon: 0.3,
};

/** From the opening of the season's second window on. */
export function isWinterWindowPeriod(round: number, windows: readonly TransferWindow[]): boolean {
  return windows[1] !== undefined && round >= windows[1].from;
}

/** Wages of poor leagues keep one more digit. */
export function roundWage(wage: Money, leagueScale: number): Money {
  const steps = leagueScale < 1 ? 1000 : 100;
  return Math.round(wage * steps) / steps;
}

/** Seasons that the contract still runs; who has none counts as having two. */
export function contractYearsLeft(contracts: Contracts, id: PlayerId, season: number): number {
  const contract = contracts[id];
  return contract ? contract.until - season : 2;
}

/** Whether it ends with this season. */
export function isContractExpiring(contracts: Contracts, id: PlayerId, season: number): boolean {
  return contractYearsLeft(contracts, id, season) <= 1;
}

export function contractYearsForAge(age: number): number {
  if (age <= 23) return 5;
  if (age <= 27) return 4;
  if (age <= 30) return 3;
  return age <= 32 ? 2 : 1;
}

/** What a man of his value earns in a league of that scale. */
export function fairWage(player: Pick<CareerPlayer, "ovr" | "born">, season: number, scale: number): Money {
  return 0.12 * playerMarketValue(player, season) + 0.1 * scale;
}

const leastShareOfFairWage = 0.5;

/** What a player asks to stay at his club. */
export function renewalTerms(
  world: World,
  contracts: Contracts,
  id: PlayerId,
  season: number,
): { wage: Money; years: number } {
  const place = findPlayer(world, id);
  if (!place) return { wage: 0, years: 1 };
  const scale = clubMoneyScale(place.club);
  const current = contracts[id]?.wage ?? 0.2 * scale;
  const fair = fairWage(place.player, season, scale);
  // whoever was signed for next to nothing, or as a boy, has learnt what he is worth
  const wage = Math.max(current * 1.15, Math.min(current * 1.35, fair), leastShareOfFairWage * fair);
  const age = ageIn(season, place.player);
  const years = age <= 25 ? 4 : age <= 29 ? 3 : 2;
  const left = contracts[id] ? contracts[id].until - season : 0;
  return { wage: roundWage(wage, scale), years: Math.max(years, left) };
}

/** What a player without a club asks. */
export function freeAgentWage(
  player: CareerPlayer,
  season: number,
  round: number,
  windows: readonly TransferWindow[],
  scale = 1,
): Money {
  const fair = Math.max(0.2 * scale, fairWage(player, season, scale));
  const haste = isWinterWindowPeriod(round, windows) ? 0.75 : round > 0 ? 0.9 : 1;
  const longFree = player.freeFrom !== undefined && player.freeFrom < season ? 0.5 : 1;
  return Math.max(0.2 * scale, roundWage(fair * haste * longFree, scale));
}

export function youthWage(clubId: ClubId): Money {
  const scale = clubMoneyScale(clubId);
  return roundWage(Math.max(0.05 * scale, 0.004 * clubFinanceProfile(clubId).wages), scale);
}

export function squadWageBill(contracts: Contracts, players: readonly { id: PlayerId }[]): Money {
  let bill = 0;
  for (const { id } of players) {
    const contract = contracts[id];
    if (contract) bill += contract.wage * (contract.lent ?? 1);
  }
  return bill;
}

/** What a club's wage budget has left. Who must fill his squad always finds a little. */
export function wageRoom(world: World, contracts: Contracts, clubId: ClubId, mustSign = false): Money {
  const { wages } = clubFinanceProfile(clubId);
  const room = wages - squadWageBill(contracts, world.clubs[clubId]?.players ?? []);
  return Math.max(mustSign ? 0.03 * wages : 0, room);
}
