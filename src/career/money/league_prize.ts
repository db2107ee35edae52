/*
 * Works out what a league place pays at the season's end: a fixed slope for a top league without a
 * nation, otherwise a scaled share of prizeMoneyByPosition.
 */
import { prizeMoneyByPosition } from "../../competitions/club_money.ts";
import type { Money } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { getTierSize } from "../pyramid/movement.ts";
import { round3 } from "./accounts.ts";

/** Of the Turkish top league. */
export function leaguePrizeByPosition(place: number): Money {
  // First place gets 14 and each place below 0.75 less, rounded to tenths: second gets 13.3.
  return Math.round((14 - 0.75 * (place - 1)) * 10) / 10;
}

/** Shares of the top league's prizes, from the second tier down. */
const tierShares = [0.1, 0.03, 0.012, 0.003, 0.001];

export function computeLeaguePrize(career: Career, place: number, tier = 1): Money {
  const { nation } = career.world;
  const scale = nation?.market.scale ?? 1;
  if (tier === 1) {
    return nation ? prizeMoneyByPosition(place, career.league.length, scale) : leaguePrizeByPosition(place);
  }
  // Tiers past the sixth reuse the last share.
  const share = tierShares[tier - 2] ?? tierShares.at(-1)!;
  const prize = round3(prizeMoneyByPosition(place, Math.max(2, getTierSize(career, tier)), scale * share));
  return Math.max(tier === 2 ? 0.01 : 0.005, prize);
}
