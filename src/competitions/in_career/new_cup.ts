/*
 * Builds the field for a domestic cup from the career's own pyramid and leaves the draw and the
 * calendar data to buildCountryCup. The clubs go there ordered by tier, together with the function
 * that tells the tier.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getCurrentTierOfClub, listPyramidClubs } from "../../career/pyramid/tiers.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { sortByValue } from "../club_order.ts";
import { buildCountryCup } from "../cups/country_cup.ts";
import type { DomesticCup } from "../records.ts";

/** The cup of a country abroad, in which all of the career's clubs but reserve sides take part. */
export function buildDomesticCup(career: Career, season: number, holder: ClubId = ""): DomesticCup {
  const { world, club } = career;
  const tierOf = (id: ClubId): number => getCurrentTierOfClub(career, id);
  // Without a nation the set is empty and no club is left out.
  const reserves = new Set(world.nation?.reserves);
  // Sorting is stable, so the second sort groups by tier and keeps the order by level within each
  // one: tiers 2, 1, 2 become 1, 2, 2.
  const clubs = sortByValue(
    listPyramidClubs(career).filter((id) => !reserves.has(id)),
    clubLevelOrDefault,
  ).sort((a, b) => tierOf(a) - tierOf(b));
  return buildCountryCup(
    season,
    getCareerCountry(career),
    clubs,
    tierOf,
    getLeagueRounds(career),
    holder,
    club,
  );
}
