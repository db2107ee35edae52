/*
 * Sets the league place that a club's board asks for, puts it into words and judges the place
 * reached. Targets are steps of a ladder of places, best first, so a smaller number is the harder
 * demand. A target is found from the club's rank in its league, then may be moved along the ladder
 * by last season's place, by ambition or by what is still possible in a running season. Each of
 * these ends in the same builder, so that place, wording, ladder and promotion rule stay together.
 */
import type { PromotionRule, TargetVerdict } from "../../club/manager/records.ts";
import { continentalPlacesOf } from "../../competitions/cups/continental_configs.ts";
import { placesOfAssociation } from "../../competitions/europe/association_places.ts";
import {
  boardExpectedFinish,
  lowerTierObjective,
  lowerTierTarget,
  lowerTierTargetThresholds,
  seasonObjectiveText,
  type TargetLadder,
  topTierTargetThresholds,
} from "../../competitions/leagues/targets.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { associationTable } from "../../world_data/rankings/coefficients.ts";
import { newRankings } from "../../world_data/rankings/start_tables.ts";
import { countryOfClubId } from "../../world_data/world_queries.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import type { SeasonTarget } from "../money/records.ts";
import { getLeagueFormat, hasRelegation, isUefaCountry } from "./league_format.ts";
import {
  buildNextTopLeague,
  getNextSeasonTier,
  getPromotionRuleForTier,
  getTierSize,
  listGroupForTier,
  rankClubByLevel,
} from "./movement.ts";
import { computeGroupTable } from "./tables.ts";
import { findGroupOfClub, roundsOfGroup } from "./tiers.ts";

/** Of the Turkish top league. */
export const defaultTargetLadder: TargetLadder = topTierTargetThresholds(18, 3);

/** How a place compares with what the board expected. */
export function targetVerdict(place: number, target: number): TargetVerdict {
  // For a target of 4, place 4 is met, 6 is close, 9 is missed and 10 is far.
  if (place <= target) return "met";
  if (place <= target + 2) return "close";
  return place <= target + 5 ? "missed" : "far";
}

/**
 * Clubs not listed here get the last step of the default ladder.
 */
const turkishTargets = new Map<ClubId, number>([
  ...["galatasaray", "fenerbahce", "besiktas"].map((club) => [club, 1] as const),
  ...["trabzonspor", "basaksehir"].map((club) => [club, 4] as const),
  ...["samsunspor", "goztepe", "konyaspor", "rizespor"].map((club) => [club, 9] as const),
]);

/** Of a club of the Turkish top league, whatever its form. */
export function defaultBoardTarget(club: ClubId): SeasonTarget {
  const target = turkishTargets.get(club) ?? defaultTargetLadder.at(-1)!;
  return { target, text: boardTargetText(target, undefined, undefined, club) };
}

export function boardTargetText(
  target: number,
  ladder?: TargetLadder,
  lower?: PromotionRule,
  club?: ClubId,
): DualTextMarker {
  // A promotion rule comes before everything else: with it the wording is about the lower tier,
  // and ladder and country play no part.
  if (lower) return lowerTierObjective(target, lower);
  // Only for targets without a ladder of their own. From 5 to 9 they share one wording; others go
  // on to the general one.
  if (!ladder && target > 4 && target <= 9) return dualText("ligi ilk dokuzda bitirmek", "a top-nine finish");
  // Without a club, the home country's cup places and relegation are used.
  const country = club && countryOfClubId(club);
  return seasonObjectiveText(
    target,
    ladder ?? defaultTargetLadder,
    !country || isUefaCountry(country),
    placesInCups(country ?? homeCountry),
    hasRelegation(country ?? homeCountry),
  );
}

/** By the ranks with which careers begin: a board's words are the same before and after a contract is signed. */
function placesInCups(country: CountryId): number {
  // Worked out on the first call and kept, so later changes of the rankings in a career do not
  // reach these words.
  startRanks ??= new Map(associationTable(newRankings(worldDataYear)).map(({ id, rank }) => [id, rank]));
  return continentalPlacesOf(country)?.places ?? placesOfAssociation(startRanks.get(country)).length;
}

let startRanks: ReadonlyMap<CountryId, number> | undefined;

export function seasonTarget(
  club: ClubId,
  target: number,
  ladder?: TargetLadder,
  lower?: PromotionRule,
): SeasonTarget {
  const text = boardTargetText(target, ladder, lower, club);
  // The ladder is copied, so that a target never shares its list with the caller. Absent parts
  // leave no key behind, and a target without a ladder is later read against the default one.
  return { target, text, ...(ladder && { ladder: [...ladder] }), ...(lower && { lower }) };
}

export function lowerTierSeasonTarget(
  club: ClubId,
  clubs: readonly ClubId[],
  lower: PromotionRule,
): SeasonTarget {
  const target = lowerTierTarget(rankClubByLevel(club, clubs), clubs.length, lower);
  return seasonTarget(club, target, lowerTierTargetThresholds(clubs.length, lower), lower);
}

/** What the board of any club of the country expects; once the season is closed, of the next one. */
export function computeClubSeasonTarget(career: Career, club: ClubId): SeasonTarget {
  // The tier is next season's, so a club that has just gone down is measured by the league it will
  // play in.
  const tier = getNextSeasonTier(career, club);
  const lower = getPromotionRuleForTier(career, tier);
  if (lower) return lowerTierSeasonTarget(club, listGroupForTier(career, club, tier), lower);
  if (!career.world.nation) return defaultBoardTarget(club);
  const { down } = getLeagueFormat(career);
  // A club that is not in the top league now but belongs there by its tier is coming up, so it is
  // ranked among next season's clubs.
  const clubs = career.league.includes(club) ? career.league : buildNextTopLeague(career);
  const ladder = getTargetLadder(career)!;
  // A club that is not even in that list gets the most modest target.
  const target = clubs.includes(club)
    ? boardExpectedFinish(club, clubs, down, clubLevelOrDefault)
    : ladder.at(-1)!;
  return seasonTarget(club, target, ladder);
}

/** What a club asks of a man who comes in the running season: no place that is further away than a point a game. */
export function targetInReach(career: Career, club: ClubId): SeasonTarget {
  const goal = computeClubSeasonTarget(career, club);
  // Once the season is closed the target is for the next one, and the current table no longer
  // limits it.
  const group = career.close ? undefined : findGroupOfClub(career, club);
  const table = group ? computeGroupTable(group) : [];
  const own = table.find((row) => row.club === club);
  if (!group || !own) return goal;
  // One point for each game left: 20 points after 30 of 34 rounds make 24.
  const most = own.pts + roundsOfGroup(career, group) - own.p;
  const { target, ladder = defaultTargetLadder, lower } = goal;
  // Looks from the target towards easier places for the first whose holder has no more points than
  // that. With 24 points, a target of 4 and a ladder of 1, 4, 9, 15, a fourth club on 40 is too
  // far away, but a ninth on 23 is not, so 9 is asked for. If no step is left, the last one is
  // taken.
  const open = ladder.find((place) => place >= target && most >= (table[place - 1]?.pts ?? 0));
  return open === target ? goal : seasonTarget(club, open ?? ladder.at(-1)!, goal.ladder, lower);
}

/** The places that boards of a tier ask for; the Turkish top league has its own. */
export function getTargetLadder(career: Career, tier = 1): TargetLadder | undefined {
  const lower = getPromotionRuleForTier(career, tier);
  if (lower) return lowerTierTargetThresholds(getTierSize(career, tier), lower);
  if (!career.world.nation) return undefined;
  return topTierTargetThresholds(career.league.length, getLeagueFormat(career).down);
}

/** A new season's target in the top tier, by the club's rank among its rivals and its place last season. */
export function seasonTargetFor(
  club: ClubId,
  rank: number,
  lastPlace?: number,
  ladder?: TargetLadder,
  target = defaultBoardTarget(club).target,
): SeasonTarget {
  const steps = ladder ?? defaultTargetLadder;
  // The smaller number wins, so a club with a high standing target keeps it even when its rank is
  // poor.
  const wanted = Math.min(target, mostModestTarget(rank, steps));
  // Undefined when the wanted place is the first step or not on the ladder at all; the target is
  // then not raised.
  const next = steps[steps.indexOf(wanted) - 1];
  const isRaised = lastPlace !== undefined && next !== undefined && lastPlace <= next;
  return seasonTarget(club, isRaised ? next : wanted, ladder);
}

/**
 * On a ladder of 1, 4, 9, 15, ranks 1 and 2 give 1, ranks 3 to 5 give 4, ranks 6 to 9 give 9 and
 * the rest 15. Without a step of 4, ranks 3 to 5 are treated like those behind them.
 */
function mostModestTarget(rank: number, ladder: TargetLadder): number {
  if (rank <= 2) return 1;
  if (rank <= 5 && ladder.includes(4)) return 4;
  const middle = ladder.at(-2) ?? 1;
  return rank <= middle ? middle : ladder.at(-1)!;
}

/** An ambition above 0 asks for a better place. */
export function targetForAmbition(target: number, ambition: number, ladder = defaultTargetLadder): number {
  // A place that is not on the ladder counts as its last step. So 7 with an ambition of 1 becomes
  // 9 on the default ladder, an easier place than before.
  const step = ladder.includes(target) ? ladder.indexOf(target) : ladder.length - 1;
  // The clamp keeps a large ambition at the first step and a negative one at the last.
  return ladder[clamp(step - Math.round(ambition), 0, ladder.length - 1)]!;
}

/**
 * Ladder and promotion rule are handed on, so the new place is worded in the same terms as the old
 * one.
 */
export function adjustGoalForAmbition(goal: SeasonTarget, ambition: number, club: ClubId): SeasonTarget {
  const target = targetForAmbition(goal.target, ambition, goal.ladder);
  return seasonTarget(club, target, goal.ladder, goal.lower);
}
