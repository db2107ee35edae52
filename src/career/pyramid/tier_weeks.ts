import type { Fixture, MatchResult } from "../../competitions/records.ts";
import type { TierRound, Week } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import type { WeekPlan } from "../records.ts";
import { getLeagueRounds } from "./league_format.ts";
import type { LeagueTier } from "./records.ts";
import { getLowerTierRoundPlan } from "./tier_plans.ts";
import { getMyLeagueGroup } from "./tiers.ts";

/** A week holds none, one or two rounds of a lower league, and always one of the top league. */
export function getTierRoundsInWeek(career: Career, tier: LeagueTier, week: Week): readonly TierRound[] {
  if (tier.at) return tier.at[week - 1] ?? [];
  return week >= 1 && week <= getLeagueRounds(career) ? [week] : [];
}

/** Of the second tier. */
export function getLowerRoundsAt(week: Week, career: Career): readonly TierRound[] {
  return getLowerTierRoundPlan(career)[week - 1] ?? [];
}

export function getMyRoundsThisWeek(career: Career, week = career.round): readonly TierRound[] {
  return getTierRoundsInWeek(career, getMyLeagueGroup(career), week);
}

/** The week in which a league plays one of its rounds; the season's last for a round that it never plays. */
export function weekOfRound(career: Career, at: WeekPlan | undefined, round: TierRound): Week {
  if (!at) return round;
  const index = at.findIndex((rounds) => rounds.includes(round));
  return index < 0 ? getLeagueRounds(career) : index + 1;
}

/** Whether another round of the league follows in the same week. */
export function isMidweekOf(at: WeekPlan | undefined, round: TierRound): boolean {
  return at?.some((rounds) => rounds.includes(round) && rounds.at(-1) !== round) ?? false;
}

export function getWeekOfLowerRound(career: Career, round: TierRound): Week {
  return weekOfRound(career, getMyLeagueGroup(career).at, round);
}

/** The last round of the manager's league by the end of a week: what he calls the week's number. */
export function getMyRoundByWeek(career: Career, week: Week): TierRound {
  const { at } = getMyLeagueGroup(career);
  if (!at) return week;
  // a small league begins later than the greatest
  return at.slice(0, week).flat().at(-1) ?? Math.min(week, 1);
}

export function isMidweekRound(career: Career, round: TierRound): boolean {
  return isMidweekOf(getMyLeagueGroup(career).at, round);
}

/** The manager's next league game in a week; none when he has played it, or sits the week out. */
export function findNextLeagueFixture(career: Career, week = career.round): Fixture | undefined {
  const group = getMyLeagueGroup(career);
  for (const round of getTierRoundsInWeek(career, group, week)) {
    const fixture = group.fixtures.find((game) => game.round === round && isOurs(career, game));
    if (fixture && !hasResult(group.results, fixture)) return fixture;
  }
  return undefined;
}

export function isOurs({ club }: Pick<Career, "club">, game: Pick<Fixture, "home" | "away">): boolean {
  return game.home === club || game.away === club;
}

function hasResult(results: readonly MatchResult[], { round, home, away }: Fixture): boolean {
  return results.some((result) => result.round === round && result.home === home && result.away === away);
}

/** The manager's first league game of the season. */
export function findFirstFixture(career: Career): Fixture | undefined {
  const games = getMyLeagueGroup(career).fixtures.filter((game) => isOurs(career, game));
  return games.reduce<Fixture | undefined>(
    (first, game) => (first && first.round <= game.round ? first : game),
    undefined,
  );
}

/** The round that the manager's league plays next. */
export function getNextRoundNumber(career: Career): TierRound {
  const fixture = findNextLeagueFixture(career);
  if (fixture) return fixture.round;
  if (!getMyLeagueGroup(career).at) return career.round;
  return getMyRoundsThisWeek(career).at(-1) ?? getLastPlayedRound(career) + 1;
}

/** Of what has just happened: the present week once the first of its two games is over. */
export function getLatestWeek(career: Career): Week {
  const [first] = getMyRoundsThisWeek(career);
  const hasBegun = first !== undefined && getLastPlayedRound(career) >= first;
  return hasBegun ? career.round : Math.max(0, career.round - 1);
}

/** 0 before the first. */
export function getLastPlayedRound(career: Career): TierRound {
  return lastRoundOf(getMyLeagueGroup(career).results);
}

export function lastRoundOf(results: readonly MatchResult[]): TierRound {
  return results.reduce((last, { round }) => Math.max(last, round), 0);
}

export function getMyLeagueRoundResults(career: Career, round: TierRound): MatchResult[] {
  return getMyLeagueGroup(career).results.filter((result) => result.round === round);
}
