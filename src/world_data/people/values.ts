import { clubLeagueReputation } from "../../competitions/club_money.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelOrDefault, findClub } from "../../model/club_registry.ts";
import { pow } from "../../model/exact_math.ts";
import type { ClubId, Money } from "../../model/ids.ts";
import { clubFinanceProfile } from "./club_finances.ts";

/** Who has no year of birth counts as 25. */
export function ageIn(season: number, { born }: { born?: number | undefined }): number {
  return born ? season - born : 25;
}

const ageFactors = [
  [21, 1.5],
  [24, 1.3],
  [27, 1.1],
  [29, 0.9],
  [31, 0.6],
  [33, 0.35],
] as const;

const factorsByAge = Array.from({ length: 34 }, (_, age) => ageFactors.find(([oldest]) => age <= oldest)![1]);

export function playerMarketValue(player: { ovr: number; born?: number }, season: number): Money {
  return marketValueFor(player.ovr, player.born, season);
}

export function marketValueFor(ovr: number, born: number | undefined, season: number): Money {
  const age = ageIn(season, { born });
  const value = priceOf(ovr) * (factorsByAge[Math.max(0, age)] ?? 0.2);
  if (value >= 10) return Math.round(value);
  if (value >= 1) return Math.round(value * 10) / 10;
  // in the lowest leagues half of the players would be worth nothing
  return value >= 0.1 ? Math.round(value * 100) / 100 : Math.max(1, Math.round(value * 1000)) / 1000;
}

/** By tenths of a point. Lists go through everybody in the world. */
const prices: number[] = [];

/** At an age of no account. */
function priceOf(ovr: number): number {
  const tenths = Math.round(10 * ovr);
  return tenths / 10 === ovr ? (prices[tenths] ??= computePrice(ovr)) : computePrice(ovr);
}

/** Prices climb more slowly among the best. */
const computePrice = (ovr: number): number =>
  0.4 * pow(3.4, Math.min(ovr, 14) - 10) * pow(1.5, Math.max(0, ovr - 14));

export function roundFeeBySize(amount: Money): Money {
  const steps = amount >= 10 ? 2 : amount >= 1 ? 20 : amount >= 0.1 ? 100 : 1000;
  return Math.round(amount * steps) / steps;
}

/** 5 to 95, on the scale of managers. */
export function clubReputation(clubId: ClubId): number {
  const level = findClub(clubId)?.level ?? 10.5;
  const league = clubLeagueReputation(clubId);
  const ordinary = league ? league.top - 3.1 : 10.5;
  return Math.round(clamp(6 * clubFinanceProfile(clubId).fans + 8 * (level - ordinary), 5, 95));
}

/** Whether the club isn't beneath him. */
export const isGoodEnoughFor = (club: ClubId, { ovr }: { ovr: number }): boolean =>
  ovr <= clubLevelOrDefault(club) + 2.2;

/** Without a club: a man whom the club could not have bought doesn't come for nothing either. */
export function waitsForBiggerClub(
  { club, season }: { club: ClubId; season: number },
  player: { ovr: number; born?: number },
): boolean {
  return playerMarketValue(player, season) > clubFinanceProfile(club).transfer;
}
