import { compareIds } from "../../competitions/club_order.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { clubReputation } from "./values.ts";

/** How much a club of one reputation wants a manager of another, 0 to 1. */
export function jobInterest(managerReputation: number, reputation: number): number {
  if (reputation > managerReputation + 8 || reputation < managerReputation - 30) return 0;
  return clamp(1 - Math.abs(reputation - (managerReputation - 3)) / 25, 0.05, 1);
}

/** That a club with a vacancy asks for him; honours as job offers count them. */
export function jobInterestChance(managerReputation: number, reputation: number, honours: number): number {
  const interest = jobInterest(managerReputation, reputation);
  return interest === 0 ? 0 : clamp(0.5 * interest + 0.05 * Math.min(6, honours), 0, 0.75);
}

export interface InterestOptions {
  /** clubs that want him twice as much */
  keen: ReadonlySet<ClubId>;
  max: number;
  /** no others */
  only?: boolean;
}

/** The clubs that ask for him, drawn by their interest. */
export function drawClubsByInterest(
  clubs: readonly ClubId[],
  ownClub: ClubId | undefined,
  managerReputation: number,
  random: SeededRandom,
  { keen, max, only = false }: InterestOptions,
): ClubId[] {
  const interested = clubs
    .filter((id) => id !== ownClub && (!only || keen.has(id)))
    .map((id) => ({ id, reputation: clubReputation(id) }))
    .filter(({ reputation }) => reputation <= managerReputation + 5)
    .map((club) => ({
      ...club,
      weight: jobInterest(managerReputation, club.reputation) * (keen.has(club.id) ? 2 : 1),
    }));
  if (!interested.some(({ weight }) => weight > 0)) {
    // he has outgrown them all: the best may still ask
    return interested
      .sort((a, b) => b.reputation - a.reputation || compareIds(a.id, b.id))
      .slice(0, max)
      .map(({ id }) => id);
  }
  const drawn: ClubId[] = [];
  while (drawn.length < max && interested.length > 0) {
    let rest = random.next() * interested.reduce((sum, { weight }) => sum + weight, 0);
    const reached = interested.findIndex(({ weight }) => (rest -= weight) <= 0);
    const [club] = interested.splice(reached, 1);
    drawn.push(club!.id);
  }
  return drawn;
}
