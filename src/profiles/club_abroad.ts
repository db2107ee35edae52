import type { Career } from "../career/career.ts";
import { getLeagueDisplayName } from "../career/club_history.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { getCountryOfClub } from "../career/whereabouts.ts";
import type { StandingsRow } from "../competitions/records.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import type { ClubId, CountryId } from "../model/ids.ts";
import { foreignLeagueTable } from "../world_data/foreign_leagues/league_table.ts";
import type { AbroadCup } from "../world_data/records.ts";
import type { CountryClub } from "../world_data/world_files.ts";
import { findWorldClub, namesLanguageOfCountry, squadCountry } from "../world_data/world_queries.ts";
import { loadedCountry } from "../world_data/world_store.ts";

/** Where a club of another country plays. */
export interface ForeignLeagueInfo {
  country: CountryId;
  tier: number;
  title: DualTextMarker;
  /** of the title */
  lang: string;
  /** empty while nobody plays its season */
  rows: StandingsRow[];
  /** from 1; 0 when unknown, and before the first round */
  place: number;
  /** its own season, where its year begins at another time than the manager's */
  year?: number;
  cup?: AbroadCup;
}

/** What the world's files say of a club, once its country's is loaded. */
export const clubFileOf = (club: ClubId): CountryClub | undefined =>
  loadedCountry(squadCountry(club) ?? "")?.clubs[club];

/** Nothing for a club of the career's own country. */
export function foreignClubLeagueInfo(career: Career, club: ClubId): ForeignLeagueInfo | undefined {
  const country = getCountryOfClub(career, club);
  if (country === getCareerCountry(career)) return undefined;
  const played = career.abroad?.countries.find(({ id }) => id === country);
  const league = played?.leagues.find(({ clubs }) => clubs.includes(club));
  const known = league ?? findWorldClub(club)?.league;
  if (!known) return undefined;
  const rows = league ? foreignLeagueTable(league) : [];
  return {
    country,
    tier: known.tier,
    title: getLeagueDisplayName(career, country, known.tier, known.id),
    lang: namesLanguageOfCountry(country),
    rows,
    place: league?.played ? rows.findIndex((row) => row.club === club) + 1 : 0,
    ...(played?.year !== undefined && { year: played.year }),
    ...(league && played && { cup: played.cup }),
  };
}
