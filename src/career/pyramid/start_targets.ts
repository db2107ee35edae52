/*
 * Works out the board's target for a manager who is about to start, from plain lists of clubs
 * instead of a career. The club's league is looked up first, and that decides whether promotion
 * rules or the top tier's expected finish apply. The contract's ambition is then laid on top of
 * that result.
 */
import { countryLeagueFormat } from "../../competitions/leagues/formats.ts";
import { boardExpectedFinish, topTierTargetThresholds } from "../../competitions/leagues/targets.ts";
import { getTierRules } from "../../competitions/leagues/tier_rules.ts";
import { clubLevelOrDefault, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { StartPyramid } from "../../world_data/people/records.ts";
import type { SeasonTarget } from "../money/records.ts";
import { promotionRule } from "./movement.ts";
import { adjustGoalForAmbition, defaultBoardTarget, lowerTierSeasonTarget, seasonTarget } from "./targets.ts";

/** A country's leagues before there is a career in them. */
export interface PyramidDescription extends StartPyramid {
  /**
   * Selects the league format, the rules of the deeper tiers and the promotion rule.
   */
  country: CountryId;
}

const turkishPyramid: PyramidDescription = {
  league: topTierClubs.map(({ id }) => id),
  lower: secondTierClubs.map(({ id }) => id),
  country: "tur",
};

/** What a club's board expects of a new manager; without a description, of one in Turkey. */
export function computeStartTarget(club: ClubId, description?: PyramidDescription): SeasonTarget {
  // The lower leagues are tried first; a club found in none of them is treated as one of the top
  // league.
  const { league, lower, deep, country } = description ?? turkishPyramid;
  const format = countryLeagueFormat(country, league.length, lower.length);
  if (lower.includes(club)) return lowerTierSeasonTarget(club, lower, promotionRule(format, country));
  const group = deep?.find(({ clubs }) => clubs.includes(club));
  if (group) {
    const rule = promotionRule(getTierRules(country, group.tier) ?? {}, country);
    return lowerTierSeasonTarget(club, group.clubs, rule);
  }
  // Comes after the search of the second tier, so that a Turkish club from there still gets a
  // promotion target.
  if (!description) return defaultBoardTarget(club);
  const target = boardExpectedFinish(club, league, format.down, clubLevelOrDefault);
  return seasonTarget(club, target, topTierTargetThresholds(league.length, format.down));
}

/** The same after what the manager promised in his contract. */
export function computeBoardSeasonGoal(
  club: ClubId,
  ambition: number,
  description?: PyramidDescription,
): SeasonTarget {
  return adjustGoalForAmbition(computeStartTarget(club, description), ambition, club);
}
