/*
 * Gives every player of a new career a wage and an end date. Each club's budget share is split by
 * weights that rise steeply with strength, after those whose part would be too small have been set
 * to a minimum. The length comes from age and a hash of the name, so no random generator is
 * needed.
 */
import { leagueMoneyScale } from "../../competitions/club_money.ts";
import { pow } from "../../model/exact_math.ts";
import { hashString } from "../../model/hashes.ts";
import type { ByPlayer, ClubId } from "../../model/ids.ts";
import { clubFinanceProfile } from "./club_finances.ts";
import { roundWage } from "./contracts.ts";
import type { PlayerContract, World } from "./records.ts";
import { ageIn } from "./values.ts";

/** Of a club's wage budget, the share that its squad costs when the career begins. */
export const wageBudgetShare = 0.88;

export function initialContracts(world: World): ByPlayer<PlayerContract> {
  return Object.assign({}, ...Object.keys(world.clubs).map((clubId) => initialClubContracts(world, clubId)));
}

/** Shares out the club's wage budget by strength; nobody falls below the minimum. */
export function initialClubContracts(world: World, clubId: ClubId): ByPlayer<PlayerContract> {
  const players = world.clubs[clubId]?.players ?? [];
  const { wages } = clubFinanceProfile(clubId);
  const scale = leagueMoneyScale(clubId);
  const weakest = Math.min(...players.map(({ ovr }) => ovr));
  let pot = wageBudgetShare * wages;
  // The last bound keeps all the minimum wages together within half the pot, however large the
  // squad.
  const minimum = Math.min(Math.max(0.03 * scale, 0.0015 * wages), (0.5 * pot) / players.length);

  // The 1.5 keeps the weakest man's weight above zero. Someone 1.5 points better weighs 2 to the
  // power of 4.5, about 23 times as much.
  let sharing = players.map((player) => ({ player, weight: pow(player.ovr - weakest + 1.5, 4.5) }));
  const sumOfWeights = () => sharing.reduce((sum, { weight }) => sum + weight, 0);
  let weights = sumOfWeights();
  // Paying the minimum to some shrinks what the others share, which can push more of them below
  // it; hence up to four passes.
  for (let pass = 0; pass < 4; pass++) {
    const above = sharing.filter(({ weight }) => (pot * weight) / weights >= minimum);
    if (above.length === sharing.length) break;
    pot -= minimum * (sharing.length - above.length);
    sharing = above;
    weights = sumOfWeights();
  }
  const wageOf = new Map(sharing.map(({ player, weight }) => [player, (pot * weight) / weights]));
  return Object.fromEntries(
    players.map((player) => [
      player.id,
      {
        wage: roundWage(wageOf.get(player) ?? minimum, scale),
        until: world.season + firstContractYears(player.name, ageIn(world.season, player)),
      },
    ]),
  );
}

/**
 * A man of 25 whose hash leaves remainder 3 gets four years; remainder 0 means a contract that
 * ends with the first season.
 */
function firstContractYears(name: string, age: number): number {
  const longest = age <= 23 ? 5 : age <= 29 ? 4 : 3;
  return 1 + (hashString(name) % longest);
}
