import type { PromotionRule } from "../../club/manager/records.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { getTierRules, type TierRules } from "../../competitions/leagues/tier_rules.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { type CareerLeagues, getCareerCountry, getLeagueFormat } from "./league_format.ts";
import { regionalLeague } from "./league_names.ts";
import { getCurrentTierOfClub } from "./tiers.ts";

type AllLeagues = CareerLeagues & Pick<Career, "deep">;

/** How many go up and down from a tier of the career; nobody leaves the deepest one downwards. */
export function getTierMovement(career: AllLeagues, tier: number): TierRules {
  const country = getCareerCountry(career);
  const { up, down, playoff, barrage } = getLeagueFormat(career);
  if (tier === 1) return { up: 0, down };
  const deepest = Math.max(2, ...(career.deep ?? []).map((league) => league.tier));
  const rules = getTierRules(country, tier);
  const leaving = tier >= deepest ? 0 : (rules?.down ?? (tier === 2 ? 0 : 1));
  if (tier > 2) return { up: 1, ...rules, down: leaving };
  return { up, down: leaving, ...(playoff && { playoff }), ...(barrage && { barrage }) };
}

/** What a club of the tier can reach; nothing in the top one. */
export function getPromotionRuleForTier(career: AllLeagues, tier: number): PromotionRule | undefined {
  if (tier === 1) return undefined;
  return promotionRule(getTierMovement(career, tier), getCareerCountry(career));
}

export function promotionRule(
  { up, playoff, barrage }: Partial<{ [Key in keyof TierRules]: TierRules[Key] | null }>,
  country: CountryId,
): PromotionRule {
  const direct = up ?? 1;
  const last = playoff?.to ?? (barrage ? direct + 1 : undefined);
  return { up: direct, ...(last !== undefined && { playoff: last }), country };
}

/** Clubs of a league of the tier; 24 where there is none. */
export function getTierSize({ league, lower, deep }: Career, tier: number): number {
  const clubs = tier === 1 ? league : tier === 2 ? lower : deep?.find((group) => group.tier === tier)?.clubs;
  return clubs?.length || 24;
}

/* Once the season is closed, its outcome tells who plays where in the next one. */

export function getNextSeasonTier(career: Career, club: ClubId): number {
  const tier = getCurrentTierOfClub(career, club);
  const { close } = career;
  if (!close) return tier;
  const { relegated, lower, lowerDown = [], deep = [] } = close;
  if ([lower, ...deep].some(({ promoted }) => promoted.includes(club))) return tier - 1;
  const goesDown = [relegated, lowerDown, ...deep.map((league) => league.relegated)].some((clubs) =>
    clubs.includes(club),
  );
  return goesDown ? tier + 1 : tier;
}

export function buildNextTopLeague({ league, close }: Career): ClubId[] {
  if (!close) return [...league];
  return [...without(league, close.relegated), ...close.lower.promoted];
}

export function listNextSeasonLowerClubs({ lower, close }: Career): ClubId[] {
  if (!close) return [...lower];
  const { relegated, lowerDown = [], deep = [] } = close;
  const risen = deep.flatMap(({ tier, promoted }) => (tier === 3 ? promoted : []));
  return [...without(lower, [...close.lower.promoted, ...lowerDown]), ...relegated, ...risen];
}

export function without(clubs: readonly ClubId[], leaving: readonly ClubId[]): ClubId[] {
  return clubs.filter((club) => !leaving.includes(club));
}

/** The clubs that a club meets, or would meet, in a lower tier; it is among them. */
export function listGroupForTier(career: Career, club: ClubId, tier: number): ClubId[] {
  const ofTier = career.deep?.filter((league) => league.tier === tier) ?? [];
  const clubs =
    tier === 2
      ? listNextSeasonLowerClubs(career)
      : (ofTier.find((league) => league.clubs.includes(club)) ?? regionalLeague(career, club, tier))?.clubs;
  return clubs?.includes(club) ? clubs : [...(clubs ?? []), club];
}

/** From 1 for the strongest. */
export function rankClubByLevel(club: ClubId, clubs: readonly ClubId[]): number {
  return sortByValue(clubs, clubLevelOrDefault).indexOf(club) + 1;
}
