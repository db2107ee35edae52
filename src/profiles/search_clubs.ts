/*
 * Searches clubs by building a row for each known club and then filtering, ordering and cutting
 * the list. Rows are collected in three passes: the career's country, the leagues abroad, then the
 * built-in clubs still left over. A club keeps the row of the first pass that adds it. Rows are
 * rebuilt on each search, so a changed tier or league shows at once.
 */
import type { Career } from "../career/career.ts";
import { getLeagueDisplayName } from "../career/club_history.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../career/pyramid/league_names.ts";
import { getClubTier } from "../career/pyramid/tiers.ts";
import { cityName } from "../i18n/city_names.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { type BuiltInClub, builtInClubs, findClub } from "../model/club_registry.ts";
import type { ClubId, CountryId } from "../model/ids.ts";
import { profileCountryName } from "../world_data/world_queries.ts";
import { getWorldIndex, homeCountry } from "../world_data/world_store.ts";
import type { DatabaseFilter, Found } from "./search_filter.ts";
import { firstOf, foldedName, foldSearchText } from "./search_text.ts";

export interface ClubSearchRow {
  club: BuiltInClub;
  /** of the career's leagues; 0: abroad */
  tier: number;
  /** its town or country, and its league */
  where: string;
}

/** Every club that the game knows, those of the career's country first. */
export function buildClubSearchRows(career: Career): ClubSearchRow[] {
  const rows = new Map<ClubId, ClubSearchRow>();
  // Skips ids without a known club and those already present, so a home club keeps its tier even
  // if a later pass meets it again with 0.
  const add = (id: ClubId, tier: number, place: (club: BuiltInClub) => string): void => {
    const club = findClub(id);
    if (club && !rows.has(id)) rows.set(id, { club, tier, where: place(club) });
  };
  for (const { id } of career.world.nation?.clubs ?? builtInClubs) {
    const league = resolveDualText(getClubLeagueName(career, id));
    add(id, getClubTier(career, id), ({ city }) => [cityName(city), league].filter(Boolean).join(" · "));
  }
  // One text serves all clubs of a league, so it is made once outside the inner loop.
  for (const { country, id, tier, clubs } of listLeaguesAbroad(career)) {
    const where = leagueAbroad(career, country, tier, id);
    for (const club of clubs) add(club, 0, () => where);
  }
  // of Turkey only two tiers are played while the career is abroad
  for (const { id, tier = 1 } of builtInClubs) add(id, 0, () => leagueAbroad(career, homeCountry, tier));
  return [...rows.values()];
}

export interface LeagueAbroad {
  country: CountryId;
  id: string;
  tier: number;
  clubs: ClubId[];
}

/** As they are played now; until that is known, as the world's files have them. */
export function listLeaguesAbroad({ world, abroad }: Career): LeagueAbroad[] {
  // A career with its world abroad uses only that, since its leagues may hold other clubs than the
  // files do.
  if (abroad) {
    return abroad.countries.flatMap(({ id: country, leagues }) =>
      leagues.map(({ id, tier, clubs }) => ({ country, id, tier, clubs })),
    );
  }
  // Before the index is loaded the list is empty, and the search still works with the clubs it
  // has.
  const countries = getWorldIndex()?.countries.filter(({ id }) => id !== getCareerCountry({ world })) ?? [];
  return countries.flatMap(({ id: country, leagues }) =>
    leagues.map(({ id, tier, clubs }) => ({ country, id, tier, clubs: clubs.map((club) => club.id) })),
  );
}

/** Most leagues bear their country's name. */
function leagueAbroad(career: Career, country: CountryId, tier: number, id?: string): string {
  const league = resolveDualText(getLeagueDisplayName(career, country, tier, id));
  const name = resolveDualText(profileCountryName(country));
  // The country goes in front only if the league's name lacks it, which avoids naming it twice.
  return league.includes(name) ? league : `${name} · ${league}`;
}

/** By name, town, league or country. */
export function searchClubs(career: Career, { q, league, limit }: DatabaseFilter): Found<ClubSearchRow> {
  // An empty query folds to an empty text, which every name includes, so the league filter alone
  // decides.
  const text = foldSearchText(q.trim());
  const found = buildClubSearchRows(career).filter(
    ({ club, tier, where }) =>
      isInLeague(tier, league) &&
      [club.name, club.short, club.city, cityName(club.city), where].some((name) =>
        foldedName(name).includes(text),
      ),
  );
  const last = 99;
  // With tiers 2, 0 and 1 the order is 1, 2, 0, as 0 counts as 99. Within a tier, and among all
  // clubs abroad, the higher level comes first.
  const rows = firstOf(
    found,
    limit,
    (a, b) => (a.tier || last) - (b.tier || last) || b.club.level - a.club.level,
  );
  // The total is taken before the limit, so it can exceed the number of rows.
  return { rows, total: found.length };
}

function isInLeague(tier: number, league: DatabaseFilter["league"]): boolean {
  if (league === "") return true;
  if (league === "abroad") return tier === 0;
  // Tier 0 fails both tests here: it is not above 2, and "1" or "2" become the numbers 1 or 2.
  return league === "deep" || league === "free" ? tier > 2 : tier === Number(league);
}
