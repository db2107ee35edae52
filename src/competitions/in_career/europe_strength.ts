import type { Career } from "../../career/career.ts";
import { getClubStrength } from "../../career/pyramid/club_strength.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { foreignClubStrength } from "../../world_data/foreign_leagues/strength.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { europeanCountryOffset } from "../europe/first_season.ts";

const eleven = 11;

/**
 * For European games that nobody watches. Clubs with a squad in the career are measured by it, all others by their
 * level; what the two scales differ by on average is taken off.
 */
export function makeEuroStrength(career: Career): (club: ClubId) => number {
  const { world, league, season } = career;
  const strengths = new Map<ClubId, number>();
  const strengthOfSquad = (club: ClubId): number => {
    const strength = strengths.get(club) ?? getClubStrength(career, club);
    strengths.set(club, strength);
    return strength;
  };
  const hasSquad = (club: ClubId): boolean => (world.clubs[club]?.players.length ?? 0) >= eleven;
  const measureDrift = (): number => {
    const gaps = league
      .filter(hasSquad)
      .map((club) => strengthOfSquad(club) - (findClub(club)?.level ?? 10.5));
    return gaps.reduce((sum, gap) => sum + gap, 0) / Math.max(1, gaps.length);
  };
  let drift: number | undefined;
  return (club) =>
    (hasSquad(club)
      ? strengthOfSquad(club) - (drift ??= measureDrift())
      : foreignClubStrength(club, season)) + (europeanCountryOffset.get(countryOfForeignClubId(club)) ?? 0);
}
