/*
 * Settles the season below the top league when the career has leagues deeper than the second tier.
 * The bottom of the second tier's table gives the clubs that drop out of it, and each deeper
 * league gets its own promotion and relegation result.
 */
import { promotionRelegation } from "../../competitions/leagues/promotion.ts";
import { seededRandomFor } from "../../competitions/purpose_seeds.ts";
import type { ClubId } from "../../model/ids.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import type { DeepLeagueOutcome } from "../records.ts";
import { getClubStrength } from "./club_strength.ts";
import { getTierMovement } from "./movement.ts";
import { computeGroupTable, getLowerLeagueTable } from "./tables.ts";

/** Who leaves the second tier downwards, and how the leagues below it ended. */
export function closeDeepTiers(
  career: Career,
): { lowerDown: ClubId[]; deep: DeepLeagueOutcome[] } | undefined {
  if (!career.deep) return undefined;
  const second = getLowerLeagueTable(career).map((row) => row.club);
  // Counting from the length keeps zero right: with 18 clubs and 3 down it starts at index 15,
  // with 0 down at 18, which is empty, whereas slice(-0) would take the whole table.
  const lowerDown = second.slice(second.length - getTierMovement(career, 2).down);
  const deep = career.deep.map((league) => {
    const { id, tier, group } = league;
    // The league's id is part of the random seed, so leagues of one season do not share their
    // draws.
    const outcome = promotionRelegation(
      computeGroupTable(league),
      getTierMovement(career, tier),
      (club) => getClubStrength(career, club),
      seededRandomFor(getSeasonSeed(career), career.season, id),
      career.world.nation?.reserves,
    );
    return { id, tier, ...(group && { group }), ...outcome };
  });
  return { lowerDown, deep };
}
