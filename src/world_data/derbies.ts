import { bigClubsAndDerbies } from "./derby_groups.ts";
import { reserveTeamIds } from "./reserve_teams.ts";
import type { WorldCountryFile } from "./world_files.ts";
import { countryOfClubId } from "./world_queries.ts";

/** Every two big clubs of one country are rivals; Turkey's are known from the start. */
const bigClubs = new Set(["galatasaray", "fenerbahce", "besiktas", "trabzonspor"]);
/** Rivals of one town. */
const derbyGroups: string[][] = [["galatasaray", "fenerbahce", "besiktas"]];
const registeredCountries = new Set<string>();

export const isDerby = (club: string, other: string): boolean =>
  club !== other && (areGreatRivals(club, other) || areTownRivals(club, other));

export const areTownRivals = (club: string, other: string): boolean =>
  club !== other && derbyGroups.some((group) => group.includes(club) && group.includes(other));

/** Which countries the page knows must not matter to a career: both clubs are of one country, or they are no rivals. */
export const areGreatRivals = (club: string, other: string): boolean =>
  bigClubs.has(club) && bigClubs.has(other) && countryOfClubId(club) === countryOfClubId(other);

export const isBigClub = (club: string): boolean => bigClubs.has(club);

/** A country's are registered once. */
export function registerDerbies(
  country: string,
  { big, derbies }: { big: readonly string[]; derbies: string[][] },
): void {
  if (registeredCountries.has(country)) return;
  registeredCountries.add(country);
  for (const clubId of big) bigClubs.add(clubId);
  derbyGroups.push(...derbies);
}

/** Second teams have no rivals. */
export function registerCountryDerbies({ id, name, leagues, clubs }: WorldCountryFile): void {
  if (registeredCountries.has(id)) return;
  const all = Object.entries(clubs).map(([clubId, club]) => ({ ...club, id: clubId }));
  const reserves = reserveTeamIds(all);
  const first = all.filter((club) => !reserves.has(club.id));
  const topTier = new Set(leagues.filter(({ tier }) => tier === 1).map((league) => league.id));
  const inTopTier = first.filter(({ league }) => topTier.has(league));
  registerDerbies(id, bigClubsAndDerbies(inTopTier, first, name));
}
