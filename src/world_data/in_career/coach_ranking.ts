/*
 * Rates coaches on one scale and puts them in order. The entries are put together from the loaded
 * coaches abroad, the clubs of the career's own pyramid, the Turkish clubs when the career is
 * elsewhere, and the manager himself. Club coaches are rated by their club's level and coefficient
 * points, the manager by his honours or his standing. Ranking is a separate step that works on any
 * list of entries, and neither step changes the career.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyLeagueClubs, listPyramidClubs } from "../../career/pyramid/tiers.ts";
import { lastKnownCoach } from "../../club/manager/coach_posts.ts";
import { computeHonoursPoints } from "../../club/manager/reputation.ts";
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { compareNames } from "../../competitions/leagues/name_order.ts";
import { findClub, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { findCoach } from "../../profiles/coaches.ts";
import { clubCoefficientTable } from "../rankings/coefficients.ts";
import { clubPrestige, clubPrestigeNoisy, clubPrestigeScaled } from "../rankings/prestige.ts";
import { homeCountry, loadedCoaches } from "../world_store.ts";

export interface CoachRankingEntry {
  /** his club, or "me" */
  key: string;
  name: string;
  /** three capitals, or nothing */
  nat: string;
  club: ClubId;
  /** 1 to 99 */
  rep: number;
  me: boolean;
}

export interface RankedCoach extends CoachRankingEntry {
  /** places, from 1: in the world, and among those asked for */
  world: number;
  rank: number;
}

/** The manager among his equals comes first. */
export function coachWorldRanking(
  entries: readonly CoachRankingEntry[],
  nationality?: string,
): RankedCoach[] {
  // The list is copied because sorting works in place. World places are given before the filter
  // and ranks after it: if the only two of a nationality stand 3rd and 8th in the world, they get
  // ranks 1 and 2. Without a nationality both numbers are equal.
  return [...entries]
    .sort((a, b) => b.rep - a.rep || Number(b.me) - Number(a.me) || compareNames(a.name, b.name))
    .map((entry, i) => ({ ...entry, world: i + 1 }))
    .filter(({ nat }) => !nationality || nat === nationality)
    .map((entry, i) => ({ ...entry, rank: i + 1 }));
}

/** Every coach of the world by his name and his club. */
export function collectCoachReputations(career: Career): CoachRankingEntry[] {
  const country = getCareerCountry(career);
  const coefficients = new Map(clubCoefficientTable(career.ranks).map(({ id, coef }) => [id, coef]));
  const pointsOf = (club: ClubId): number => coefficients.get(club) ?? 0;
  // Gives a list of one or none, so that flatMap drops clubs without a coach's name or a known
  // level. An empty nationality also falls back to the club's country.
  const entry = (club: ClubId, name: string | undefined, nat?: string): CoachRankingEntry[] => {
    const level = findClub(club)?.level;
    if (!name || level === undefined) return [];
    const rep = clubPrestigeNoisy(name, level, pointsOf(club));
    return [{ key: club, name, nat: nat || nationOf(club), club, rep, me: false }];
  };
  const coached = (club: ClubId): CoachRankingEntry[] => {
    const coach = findCoach(career, club);
    return entry(club, coach?.name, coach?.nat);
  };
  // Clubs of the career's country are taken out here because the pyramid below supplies them;
  // otherwise their coaches would be listed twice. The manager's own club is left out there, as he
  // has an entry himself.
  const abroad = (loadedCoaches() ?? []).filter(([club]) => countryOfForeignClubId(club) !== country);
  const atHome = listPyramidClubs(career).filter((club) => club !== career.club);
  const turkish = country === homeCountry ? [] : [...topTierClubs, ...secondTierClubs];
  return [
    ...abroad.flatMap(([club, name, nat]) => {
      // A coach known to the career goes before the loaded one, with name and nationality taken
      // together so that two people are not mixed.
      const known = lastKnownCoach(career, club);
      return known ? entry(club, known.name, known.nat) : entry(club, name, nat);
    }),
    ...atHome.flatMap(coached),
    ...turkish.flatMap(({ id }) => coached(id)),
    managerEntry(career, pointsOf),
  ];
}

const nationOf = (club: ClubId): string => countryOfForeignClubId(club).toUpperCase();

/** The better of what he has won and what his own country thinks of him. */
function managerEntry(career: Career, pointsOf: (club: ClubId) => number): CoachRankingEntry {
  const { manager, nat = "", club, rep } = career;
  const own = findClub(club);
  // With a prestige of 80 and 5 points for honours this gives 0.85 × 80 + 5 = 73. Without a known
  // club it is 0, and his standing alone decides.
  const won = own
    ? Math.round(0.85 * clubPrestige(own.level, pointsOf(club)) + computeHonoursPoints(career))
    : 0;
  const known = getMyLeagueClubs(career).flatMap((id) => findClub(id) ?? []);
  const best = known.reduce<(typeof known)[number] | undefined>(
    (strongest, other) => (strongest && strongest.level >= other.level ? strongest : other),
    undefined,
  );
  // His standing is scaled against the strongest club of his league, the first one listed if
  // levels are equal. If none of its clubs is known, the plain figure is used.
  const seen = best ? clubPrestigeScaled(rep, best.level, pointsOf(best.id)) : rep;
  return { key: "me", name: manager, nat, club, rep: Math.min(99, Math.max(won, seen)), me: true };
}
