/*
 * Regroups the career's leagues for the next season from the outcome of the closed one. The two
 * upper leagues are built as fresh lists, while the deeper groups are changed in place: their
 * movers are taken out, then the arrivals from the tiers above and below are shared among the
 * groups.
 */
import { balanceTwoGroups } from "../../competitions/leagues/group_balance.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import type { SeasonClose } from "../records.ts";
import { buildNextTopLeague, listNextSeasonLowerClubs, without } from "./movement.ts";
import type { DeepLeague } from "./records.ts";

/** Moves the clubs that went up or down; the new schedules are drawn after it. */
export function buildNextPyramid(career: Career): void {
  const league = buildNextTopLeague(career);
  const lower = listNextSeasonLowerClubs(career);
  if (career.close) regroupDeepTiers(career, career.close);
  career.league = league;
  career.lower = lower;
}

export function regroupDeepTiers({ deep, world }: Career, close: SeasonClose): void {
  if (!deep || !close.deep) return;
  const outcomes = close.deep;
  const movers = outcomes.flatMap(({ promoted, relegated }) => [...promoted, ...relegated]);
  const leaving = (tier: number, way: "promoted" | "relegated"): ClubId[] =>
    outcomes.flatMap((outcome) => (outcome.tier === tier ? outcome[way] : []));
  for (const tier of [...new Set(deep.map((league) => league.tier))].sort((a, b) => a - b)) {
    const groups = deep.filter((league) => league.tier === tier);
    // Tier 3 takes the clubs that come down from `lowerDown`; tier 4 takes those relegated in the
    // outcomes of tier 3.
    const fromAbove = tier === 3 ? (close.lowerDown ?? []) : leaving(tier - 1, "relegated");
    // Must come before `admit`: arrivals named in the deep outcomes are movers too and would be
    // taken out again.
    for (const group of groups) group.clubs = without(group.clubs, movers);
    admit(groups, [...fromAbove, ...leaving(tier + 1, "promoted")], world.nation?.geo);
  }
}

function admit(groups: DeepLeague[], incoming: readonly ClubId[], geo: Record<ClubId, number> = {}): void {
  const [north, south] = ["North", "South"].map((name) => groups.find(({ group }) => group === name));
  if (groups.length === 2 && north && south) {
    [north.clubs, south.clubs] = balanceTwoGroups([north.clubs, south.clubs], incoming, (club) => geo[club]);
    return;
  }
  // Sizes are compared anew for each club, and a tie goes to the earlier group: with 18, 17 and 17
  // clubs, the next two go to the second and the third.
  for (const club of incoming) {
    groups
      .reduce((smallest, group) => (group.clubs.length < smallest.clubs.length ? group : smallest))
      .clubs.push(club);
  }
}
