/*
 * Works out what each part of a foreign league table leads to: promotion, relegation, European or
 * other continental places, and a split of the table. foreignMovement first settles how many clubs
 * go up and down. Lower tiers need nothing more, while the top tier passes its zones through a
 * chain of steps, each taking the result of the one before.
 */
import type { Career } from "../../career/career.ts";
import { placesOfAssociation } from "../../competitions/europe/association_places.ts";
import { countryLeagueFormat } from "../../competitions/leagues/formats.ts";
import { splitLeagueFormat } from "../../competitions/leagues/split.ts";
import { getTierRules, type TierRules, tierCount } from "../../competitions/leagues/tier_rules.ts";
import type { ClubId } from "../../model/ids.ts";
import { countryReserveTeams } from "../../world_data/foreign_leagues/country_cup.ts";
import { associationRank } from "../../world_data/rankings/coefficients.ts";
import type { AbroadCountry, AbroadLeague } from "../../world_data/records.ts";
import {
  addContinentalZone,
  addCupWinners,
  addExtraPlace,
  addSplitZone,
  europeanPlaceZones,
  movementZones,
  type TableZones,
} from "../league/zones.ts";

/** What the places of a league abroad lead to. */
export function foreignLeagueZones(
  { ranks }: Career,
  country: AbroadCountry,
  league: AbroadLeague,
  table: readonly ClubId[],
): TableZones {
  const { id } = country;
  const { length } = table;
  const rules = foreignMovement(country, league);
  // Below the top tier only movement matters, with the country's reserve teams passed along; the
  // steps for continental places and the split are for tier 1 alone.
  if (league.tier > 1) return movementZones(table, rules, countryReserveTeams(id));
  const rank = associationRank(ranks, id);
  const european = europeanPlaceZones(placesOfAssociation(rank), length, rules.down, rules.barrage?.vs);
  const zones = addContinentalZone(addExtraPlace(addCupWinners(european, rank), rank), id);
  return addSplitZone(zones, splitLeagueFormat(id, length), league.split !== undefined, length);
}

/** Who goes up and down when the season ends; the barrage of the top league is the tier's below. */
function foreignMovement({ id, leagues }: AbroadCountry, { tier }: AbroadLeague): TierRules {
  const second = leagues.filter((league) => league.tier === 2);
  const top = leagues.find((league) => league.tier === 1);
  // Several leagues on the second tier share the way up: with two of them, the top league sends 2
  // down and each of the two sends 1 up, so the numbers balance.
  if (second.length > 1) return tier === 1 ? { up: 0, down: second.length } : { up: 1, down: 0 };
  // The format depends on the sizes of the top two leagues; a missing one counts as 0 clubs.
  const format = countryLeagueFormat(id, top?.clubs.length ?? 0, second[0]?.clubs.length ?? 0);
  // Either undefined or an object with the barrage. Spreading undefined adds nothing, so the key
  // is absent when there is none.
  const barrage = format.barrage && { barrage: format.barrage };
  if (tier === 1) return { up: 0, down: format.down, ...barrage };
  const isDeep = tierCount(id) > 2;
  // Countries with more than two tiers may have rules for each tier, and these win over the
  // general format below.
  const rules = isDeep ? getTierRules(id, tier) : undefined;
  if (rules) return rules;
  return { up: format.up, down: 0, ...(format.playoff && { playoff: format.playoff }), ...barrage };
}
