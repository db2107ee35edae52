/*
 * Builds the next season's cup by sorting clubs according to how they moved between the two upper
 * tiers. The order of these groups gives the seeding, from which the later entrants are cut; the
 * remaining seeded clubs start in the third round.
 */
import type { ClubId } from "../../model/ids.ts";
import type { DomesticCup } from "../records.ts";
import { turkishCupSeedOrder } from "./first_season.ts";

/** The two upper tiers. */
interface Tiers {
  league: readonly ClubId[];
  lower: readonly ClubId[];
}

const round4Places = 18;

/** The holder and the best of the league enter last. `last` holds the final tables of the season before. */
export function buildNextDomesticCup(
  season: number,
  holder: ClubId,
  next: Tiers,
  last: Tiers,
  promoted: readonly ClubId[],
  relegated: readonly ClubId[],
): DomesticCup {
  const without = (clubs: readonly ClubId[], keep: readonly ClubId[]): ClubId[] =>
    clubs.filter((club) => club !== holder && keep.includes(club));
  // The holder is left out of these groups, as he is placed separately.
  const stayed = without(last.league, next.league);
  const risen = without(last.lower, promoted);
  const fallen = without(last.league, relegated);
  const lowerStayed = without(last.lower, next.lower);
  const round5 = [holder, ...stayed.slice(0, 4)];
  const round4 = [...stayed.slice(4, 8), ...risen, ...lowerStayed.slice(0, 11)];
  // League clubs fill what is left: 4 + 2 risen + 11 make 17, so one more joins.
  round4.push(...stayed.slice(8, 8 + Math.max(0, round4Places - round4.length)));
  // The set keeps a club's first, better position.
  const seed = [...new Set([holder, ...stayed, ...risen, ...fallen, ...lowerStayed, ...turkishCupSeedOrder])];
  const later = new Set([...round4, ...round5]);
  const round3 = seed.filter((club) => !later.has(club));
  return { season, holder, seed, entry: { r3: round3, r4: round4, r5: round5 }, rounds: [] };
}
