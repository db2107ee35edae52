/*
 * Finds the display name of a league by tier, by id or by a club in it. Names come from the
 * world's nation where the career has one, otherwise from the Turkish competition names, and
 * deeper tiers fall back to a generic text. Where a tier has several groups the id picks the right
 * one, since the tier alone yields the first league found.
 */
import { competitionName, competitionShortName, leagueIdOfTier } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import type { ClubId } from "../../model/ids.ts";
import { worldLeagueName } from "../../world_data/world_queries.ts";
import type { Career } from "../career.ts";
import { getClubTier, getMyLeagueGroup } from "./tiers.ts";

type NamedLeagues = Pick<Career, "world" | "league" | "lower" | "deep">;

/** Without an id, the first league of the tier. */
export function getLeagueName({ world: { nation }, deep }: NamedLeagues, tier: number, id?: string): string {
  if (!nation) return competitionName(tier === 1 ? "tur1" : "tur2");
  if (tier <= 2) {
    return worldLeagueName(nation.id, nation.leagueIds[tier - 1]!) ?? nation.leagues[tier - 1]!;
  }
  // The career's own deep leagues are listed before those the nation starts with, so `find`
  // prefers them.
  const leagueId =
    id ?? [...(deep ?? []), ...(nation.start.deep ?? [])].find((league) => league.tier === tier)?.id;
  // A tier with neither a world name nor a deep name ends as "League 4" or "4. lig".
  return (
    (leagueId && (worldLeagueName(nation.id, leagueId) ?? nation.deepNames?.[leagueId])) ||
    dualWith("{tier}. lig", "League {tier}", { tier })
  );
}

/** Also of the tiers that the career does not play. */
export function getTierLeagueName(career: NamedLeagues, tier: number, short = false): string {
  const { nation } = career.world;
  if (tier === 1 || tier === 2) return getLeagueName(career, tier);
  if (!nation) {
    if (tier < 3 || tier > 5) return "";
    return (short ? competitionShortName : competitionName)(leagueIdOfTier(tier));
  }
  const isKnown = [...(career.deep ?? []), ...(nation.start.deep ?? [])].some(
    (league) => league.tier === tier,
  );
  if (isKnown) return getLeagueName(career, tier);
  return tier > 2 ? dualText("Alt lig", "Lower league") : "";
}

export function getClubLeagueName(career: NamedLeagues, club: ClubId, short = false): string {
  // Membership is looked up before the tier, so a club in the second of two groups gets that
  // group's name and not the first's.
  const deep = career.deep?.find(({ clubs }) => clubs.includes(club));
  if (deep) return getLeagueName(career, deep.tier, deep.id);
  return getTierLeagueName(career, getClubTier(career, club), short);
}

export function getMyLeagueName(career: Career): string {
  const { tier, id } = getMyLeagueGroup(career);
  return getLeagueName(career, tier, id);
}

/** The league of a tier that a club would play in: in the north or in the south. */
export function getDeepLeagueForClub(career: NamedLeagues, club: ClubId, tier: number): string {
  return getLeagueName(career, tier, regionalLeague(career, club, tier)?.id);
}

export function regionalLeague({ world, deep }: Pick<Career, "world" | "deep">, club: ClubId, tier: number) {
  const leagues = deep?.filter((league) => league.tier === tier) ?? [];
  // A club without a geo value counts as 0 and so as North; below 0 is South. With no group of
  // that name the tier's first league stands in, or undefined if it has none.
  const region = (world.nation?.geo?.[club] ?? 0) >= 0 ? "North" : "South";
  return leagues.find(({ group }) => group === region) ?? leagues[0];
}
