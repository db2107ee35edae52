/*
 * Joins what a career knows of a club's past into one row a season, and also gives last season's
 * place, a league's display name and the club's transfers. Rows are gathered in a map by season:
 * the club's archived rows come first, leagues abroad fill the seasons still empty, and European
 * finals are laid over both. The running season supplies what the archive does not hold yet. The
 * rows are new objects, so changing one leaves the archive as it is.
 */
import { europeanCupIds } from "../competitions/calendar/european_calendar.ts";
import { cupRoundNamesTr } from "../competitions/cups/round_names.ts";
import { europeanStatusOfClub } from "../competitions/europe/standing.ts";
import type { EuropeanCupId, EuropeSeason } from "../competitions/records.ts";
import { competitionName, leagueIdOfTier } from "../i18n/competitions.ts";
import { countryName } from "../i18n/countries.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import type { ClubId, CountryId, PlayerId } from "../model/ids.ts";
import type { PastMove } from "../transfers/records.ts";
import { getSimWorld } from "../world_data/living_world/current.ts";
import { worldLeagueName } from "../world_data/world_queries.ts";
import { getWorldIndex, homeCountry } from "../world_data/world_store.ts";
import { lastOutcome } from "./archive.ts";
import type { Career } from "./career.ts";
import { cupWon } from "./cups/cup_run.ts";
import { getCareerCountry } from "./pyramid/league_format.ts";
import { getLeagueName, getTierLeagueName } from "./pyramid/league_names.ts";
import { getClubTier } from "./pyramid/tiers.ts";
import type { ForeignSeasonEntry } from "./records.ts";
import { getCountryOfClub } from "./whereabouts.ts";

/** One season of a club, as far as the career knows it. */
export interface ClubHistoryRow {
  s: number;
  /** where it played */
  k: CountryId;
  /** 0, as the place is, where only a European final is known */
  tier: number;
  pos: number;
  /** league id, of clubs abroad */
  league?: string;
  /**
   * Absent where only the order of the table is known.
   */
  pts?: number;
  /** how far it went, in Turkish */
  cup?: string;
  sup?: true;
  /**
   * Set for both finalists; `won` tells them apart.
   */
  eu?: { cup: EuropeanCupId; won: boolean };
}

/** Oldest first. */
export function getClubHistoryRows(career: Career, club: ClubId): ClubHistoryRow[] {
  const { archive, euro } = career;
  const { c, x = [], eu = [] } = archive;
  const home = career.home0 ?? getCareerCountry(career);
  const country = getCountryOfClub(career, club);
  const rows = new Map<number, ClubHistoryRow>();
  // A row without `k` belongs to the country where the career began, or to the present one if
  // `home0` is unset. Points below 0 count as unknown and are left out.
  for (const { s, k = home, lig: tier, pos, pts = -1, cup, sup } of c[club] ?? []) {
    rows.set(s, { s, k, tier, pos, ...(pts >= 0 && { pts }), ...(cup && { cup }), ...(sup && { sup }) });
  }
  // A season that already has a row keeps it. The year that ended earlier comes last in the list,
  // so it only fills a gap that the archive leaves.
  for (const season of [...x, ...endedEarlier(career, country)]) {
    const row = rows.has(season.s) ? undefined : foreignRow(season, country, club);
    if (row) rows.set(season.s, row);
  }
  for (const { s, f } of eu) {
    for (const cup of europeanCupIds) {
      if (!f[cup]?.includes(club)) continue;
      // Where the season has no row, this one carries the final alone. The winner is the first of
      // the pair.
      const row = rows.get(s) ?? { s, k: country, tier: 0, pos: 0 };
      rows.set(s, { ...row, eu: { cup, won: f[cup][0] === club } });
    }
  }
  // The running season's final is only added to an existing row; by itself it makes none.
  const final = euro && finalOf(euro, club);
  const season = final && rows.get(euro.season);
  if (season) rows.set(season.s, { ...season, eu: final });
  return [...rows.values()].sort((a, b) => a.s - b.s);
}

/** Where the year turns at another time a season may be over long before the manager's. */
function endedEarlier({ abroad, season }: Career, id: CountryId): ForeignSeasonEntry[] {
  const country = abroad?.countries.find((other) => other.id === id);
  if (country?.year === undefined) return [];
  // `year` is the one being played unless `done` is set. With 2027 under way the last one ended is
  // 2026, which counts only if the manager's season is 2026 too.
  const ended = country.done ? country.year : country.year - 1;
  const outcome = ended === season && lastOutcome(country);
  return outcome ? [{ s: season, k: { [id]: outcome } }] : [];
}

/** Of the European season that the archive does not hold yet. */
function finalOf(euro: EuropeSeason, club: ClubId): ClubHistoryRow["eu"] {
  const status = europeanStatusOfClub(euro, club);
  // Being in the final is not enough: until the competition has a winner there is no result to
  // tell.
  if (status?.stage !== "final" || !euro.comps[status.cup].winner) return undefined;
  return { cup: status.cup, won: status.champion };
}

/** In the tier in which it plays now; 0 where that is not known. */
export function placeOfLastSeason(career: Career, club: ClubId): number {
  const last = getClubHistoryRows(career, club).find(({ s }) => s === career.season - 1);
  // After a change of tier the old place says nothing about the present league, so it gives 0. A
  // row known only from a European final gives 0 as well.
  return last?.tier === getClubTier(career, club) ? last.pos : 0;
}

function foreignRow(
  { s, k }: ForeignSeasonEntry,
  country: CountryId,
  club: ClubId,
): ClubHistoryRow | undefined {
  const season = k[country];
  const line = season?.l.find(([, , clubs]) => clubs.includes(club));
  if (!line) return undefined;
  const [league, tier, clubs, points] = line;
  const place = clubs.indexOf(club);
  // Index 0 is the cup's winner and 1 the beaten finalist. Any other club, or a season without a
  // cup pair, gets -1, which finds nothing, so `cup` is left out.
  const cup = [cupWon, cupRoundNamesTr.final][season!.cup?.indexOf(club) ?? -1];
  return {
    s,
    k: country,
    tier,
    league,
    pos: place + 1,
    ...(points.length > 0 && { pts: points[place]! }),
    ...(cup && { cup }),
  };
}

/** Of any country's league, whether or not the world's files name it. */
export function getLeagueDisplayName(
  career: Career,
  country: CountryId,
  tier: number,
  leagueId?: string,
): DualTextMarker {
  // Tier 0, from a season known only by a European final, falls through to the branches below.
  if (country === getCareerCountry(career) && tier >= 1) {
    const isDeep = career.world.nation && tier > 2;
    return isDeep ? getLeagueName(career, tier, leagueId) : getTierLeagueName(career, tier);
  }
  if (country === homeCountry) return competitionName(leagueIdOfTier(tier));
  // The index may not be loaded or may lack the league id. Then the tier decides, and failing that
  // a name is built from country and tier, as in "League 3" after the country's name.
  const leagues = getWorldIndex()?.countries.find(({ id }) => id === country)?.leagues ?? [];
  const league = leagues.find(({ id }) => id === leagueId) ?? leagues.find((other) => other.tier === tier);
  if (league) return worldLeagueName(country, league.id) ?? league.name;
  const values = { country: countryName(country), tier };
  if (tier === 1) return dualWith("{country} Ligi", "{country} League", values);
  return dualWith("{country} {tier}. Ligi", "{country} League {tier}", values);
}

/** Of the living world's moves only the names are known. */
export type ClubMove = Omit<PastMove, "player"> & { player?: PlayerId };

/** Who came and who went, newest first. */
export function clubTransferHistory({ xfers = [], transfers, season }: Career, club: ClubId): ClubMove[] {
  const isOurs = ({ from, to }: Pick<ClubMove, "from" | "to">): boolean => from === club || to === club;
  // The running season's moves get its number here, so that they can be compared and sorted with
  // the older ones.
  const known: ClubMove[] = [...xfers, ...transfers.moves.map((move) => ({ ...move, season }))].filter(
    isOurs,
  );
  // The living world's moves have no player id, so season, name and both clubs must match. A move
  // known to both is listed once, as the career has it.
  const isKnown = (move: ClubMove): boolean =>
    known.some(
      ({ season: s, name, from, to }) =>
        s === move.season && name === move.name && from === move.from && to === move.to,
    );
  // Round 0 puts these behind the season's moves from later rounds.
  const abroad = (getSimWorld()?.log ?? []).flatMap((summer) =>
    summer.moves
      .filter(isOurs)
      .map(({ name, from, to, fee }): ClubMove => ({ season: summer.season, round: 0, name, from, to, fee })),
  );
  return [...known, ...abroad.filter((move) => !isKnown(move))].sort(
    (a, b) => b.season - a.season || b.round - a.round,
  );
}
