/*
 * Gathers a career's separately stored top, second and deeper leagues into one list of tier
 * records, adding the round plan and salt that each needs, and answers from it which league a club
 * plays in. The list is built anew at each call around the career's own arrays. Lookups of a bare
 * tier number skip it and read the club lists directly, so they work with only part of a career.
 */
import { leagueRoundCount } from "../../competitions/leagues/fixtures.ts";
import type { MatchResult } from "../../competitions/records.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { getLeagueFormat } from "./league_format.ts";
import type { LeagueTier } from "./records.ts";
import { getDeepTierRoundPlan, getLowerTierRoundPlan } from "./tier_plans.ts";

/** Keep the draws of the leagues apart. */
export const lowerTierSalt = 0x5bd1e995;
export const hashLeagueSalt = (leagueId: string): number => hashString(`lig:${leagueId}`);

/** The leagues of a career, from the top; their lists are the career's own. */
export function listLeagueTiers(career: Career): LeagueTier[] {
  // A second league without clubs is left out altogether, so a tier's place in the list need not
  // be its number less one: look it up by `tier` or by club.
  const { nation } = career.world;
  const tiers: LeagueTier[] = [topTier(career)];
  if (career.lower.length) {
    tiers.push({
      tier: 2,
      id: nation?.leagueIds[1] ?? "tur2",
      clubs: career.lower,
      fixtures: career.lowerFixtures,
      results: career.lowerResults,
      at: getLowerTierRoundPlan(career),
      salt: lowerTierSalt,
    });
  }
  // The spread copies only the outer record: a result pushed to its list reaches the career, a new
  // value assigned to one of its fields doesn't.
  for (const league of career.deep ?? []) {
    const at = getDeepTierRoundPlan(career, league.clubs.length);
    tiers.push({ ...league, at, salt: hashLeagueSalt(league.id) });
  }
  return tiers;
}

/**
 * Sets no `at`, which the week lookups take to mean that round 5 is played in week 5.
 */
export function topTier(career: Career): LeagueTier {
  return {
    tier: 1,
    id: career.world.nation?.leagueIds[0] ?? "tur1",
    clubs: career.league,
    fixtures: career.fixtures,
    results: career.results,
    salt: 0,
    ...(career.split && { split: career.split }),
  };
}

export function findGroupOfClub(career: Career, club: ClubId): LeagueTier | undefined {
  return listLeagueTiers(career).find(({ clubs }) => clubs.includes(club));
}

/** The league that the manager's club plays in. */
export function getMyLeagueGroup(career: Career): LeagueTier {
  // A club in none of the leagues falls back to the top one, so callers always get a group;
  // `listOwnDivisionClubs` treats the same case differently.
  return findGroupOfClub(career, career.club) ?? topTier(career);
}

/** The clubs of the manager's league, or his own alone. */
export function listOwnDivisionClubs(career: Career): ClubId[] {
  return findGroupOfClub(career, career.club)?.clubs ?? [career.club];
}

export const getMyLeagueClubs = (career: Career): ClubId[] => getMyLeagueGroup(career).clubs;
export const getMyLeagueResults = (career: Career): MatchResult[] => getMyLeagueGroup(career).results;

export const getMyLeagueRounds = (career: Career): number => roundsOfGroup(career, getMyLeagueGroup(career));

/**
 * Below the second tier the number of clubs decides; the upper two take their rounds from the
 * career's format, whatever the length of their club list.
 */
export function roundsOfGroup(career: Career, { tier, clubs }: LeagueTier): number {
  if (tier > 2) return leagueRoundCount(clubs.length);
  const format = getLeagueFormat(career);
  return tier === 2 ? format.lower : format.rounds;
}

type ClubsByTier = Pick<Career, "league" | "lower" | "deep">;

/** Whoever plays in none of its leagues counts to the top one. */
export function getCurrentTierOfClub(career: ClubsByTier, club: ClubId): number {
  return tierHolding(career, club) ?? 1;
}

export const getMyTier = (career: ClubsByTier & Pick<Career, "club">): number =>
  getCurrentTierOfClub(career, career.club);

/** Also of a club that the career's leagues do not hold. */
export function getClubTier(career: ClubsByTier & Pick<Career, "world">, club: ClubId): number {
  // The career's own lists come first because they follow promotion and relegation; the registry's
  // tier serves only clubs outside them.
  return tierHolding(career, club) ?? findClub(club)?.tier ?? (career.world.nation ? 2 : 4);
}

function tierHolding({ league, lower, deep }: ClubsByTier, club: ClubId): number | undefined {
  if (league.includes(club)) return 1;
  if (lower.includes(club)) return 2;
  return deep?.find(({ clubs }) => clubs.includes(club))?.tier;
}

/** From the top tier down. */
export function listPyramidClubs({ league, lower, deep = [] }: ClubsByTier): ClubId[] {
  return [...league, ...lower, ...deep.flatMap(({ clubs }) => clubs)];
}
