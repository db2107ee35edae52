/*
 * Decides which clubs swap between the top league and the second tier, in one of three ways. A
 * barrage between both leagues is tried first, then a playoff within the second tier if the
 * country's format has one, and otherwise the table decides. All three return the same shape, with
 * final tables as their source, so the leagues must be finished before.
 */
import {
  compactTable,
  promotionRelegation,
  promotionWithBarrage,
  promotionWithPlayoff,
} from "../../competitions/leagues/promotion.ts";
import { getTierRules, tierCount } from "../../competitions/leagues/tier_rules.ts";
import { seededRandomFor } from "../../competitions/purpose_seeds.ts";
import type { ClubId } from "../../model/ids.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import type { SeasonClose } from "../records.ts";
import { getClubStrength } from "./club_strength.ts";
import { getCareerCountry, getLeagueFormat } from "./league_format.ts";
import { getLowerLeagueTable, getTopLeagueTable } from "./tables.ts";

type Outcome = Pick<SeasonClose, "lower" | "relegated">;

/** Who changes places between the top league and the second one. */
export function closeTopTiers(career: Career): Outcome {
  // Undefined means that the barrage rules do not apply here, and the league format takes over.
  const withBarrage = closeWithBarrage(career);
  if (withBarrage) return withBarrage;
  const { up, down, playoff } = getLeagueFormat(career);
  const second = getLowerLeagueTable(career);
  const top = getTopLeagueTable(career).map(({ club }) => club);
  // With 20 clubs and 3 down this takes the places from index 17 on, and with 0 down it takes
  // none.
  const relegated = top.slice(top.length - down);
  const strengthOf = (club: ClubId): number => getClubStrength(career, club);
  const seed = getSeasonSeed(career);
  if (playoff) {
    const lower = promotionWithPlayoff(second, strengthOf, seed, career.season, playoff, up);
    return { lower, relegated };
  }
  const random = seededRandomFor(seed, career.season, "");
  // Down is 0 because this result carries promotion out of the second tier, not relegation from
  // it.
  const { table, promoted } = promotionRelegation(
    second,
    { up, down: 0 },
    strengthOf,
    random,
    career.world.nation?.reserves,
  );
  return { lower: { table, playoff: [], promoted }, relegated };
}

/** Of a country abroad whose rules are known and whose pyramid ends with the second tier. */
function closeWithBarrage(career: Career): Outcome | undefined {
  const { nation } = career.world;
  const country = getCareerCountry(career);
  const [first, second] = [getTierRules(country, 1), getTierRules(country, 2)];
  // One failed condition is enough to fall back to the format: a country with three tiers goes
  // that way even if the rules of its first two are known.
  if (!nation || tierCount(country) > 2 || !career.lower.length || !first || !second) return undefined;
  const table = getLowerLeagueTable(career);
  // The relegated clubs come from this call and are not cut from the table beforehand, because
  // ties between the leagues can decide who stays up.
  const { promoted, relegated, ties } = promotionWithBarrage(
    getTopLeagueTable(career).map(({ club }) => club),
    table,
    first,
    second,
    (club) => getClubStrength(career, club),
    seededRandomFor(getSeasonSeed(career), career.season, `${country}-2`),
    nation.reserves,
  );
  // The full table is needed for the calculation above, and the compact one is what the close
  // keeps.
  return { lower: { table: compactTable(table), playoff: ties, promoted }, relegated };
}
