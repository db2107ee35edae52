import { type Career, isUnemployed } from "../../career/career.ts";
import {
  buildNextTopLeague,
  getNextSeasonTier,
  listNextSeasonLowerClubs,
} from "../../career/pyramid/movement.ts";
import { computeGroupTable, getLeaguePosition, type LeagueTable } from "../../career/pyramid/tables.ts";
import { computeClubSeasonTarget } from "../../career/pyramid/targets.ts";
import { getMyTier, listLeagueTiers } from "../../career/pyramid/tiers.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";

/** The clubs that can offer him a job: those of his country within his reach that have players. */
export function jobMarketClubs(career: Career): ClubId[] {
  const below = [...listNextSeasonLowerClubs(career), ...(career.deep ?? []).flatMap(({ clubs }) => clubs)];
  const hasPlayers = (club: ClubId): boolean => Boolean(career.world.clubs[club]?.players.length);
  const clubs = new Set([...buildNextTopLeague(career), ...below.filter(hasPlayers)]);
  return [...clubs].filter(isWithinReach(career));
}

/**
 * At home clubs ask, and answer, whoever works near them: a tier below, beside or above them. Nobody climbs by failing:
 * whoever was dismissed, has resigned or owes his board a better place hears nothing from above.
 */
export function isWithinReach(career: Career): (club: ClubId) => boolean {
  const tier = tierOfManager(career);
  const highest = isInCredit(career) ? tier - 1 : tier;
  return (club) => {
    const other = getNextSeasonTier(career, club);
    return other >= highest && other <= tier + 1;
  };
}

/** Whoever takes a club up is taken for a man of its new tier, but nobody goes down with his club. */
function tierOfManager(career: Career): number {
  return Math.min(getMyTier(career), getNextSeasonTier(career, career.club));
}

function isInCredit(career: Career): boolean {
  if (isUnemployed(career) && !career.expired) return false;
  return tierOfManager(career) < getMyTier(career) || getLeaguePosition(career) <= career.goal.target;
}

/** A higher tier always is, and a lower one never, whatever the club's name. */
export function isStepUp(career: Career, club: ClubId, least: number): boolean {
  const rise = tierOfManager(career) - getNextSeasonTier(career, club);
  return rise === 0 ? clubReputation(club) >= clubReputation(career.club) + least : rise > 0;
}

/** The last resort of a manager whom nobody else wants. */
export function humblestClub(career: Career): ClubId | undefined {
  const others = jobMarketClubs(career).filter((club) => club !== career.club);
  return others.sort((a, b) => clubReputation(a) - clubReputation(b))[0];
}

/** Those far down their tables, or far below what they hoped for, look around for another coach. */
export function clubsUnderPressure(career: Career): Set<ClubId> {
  const inDanger = (table: LeagueTable): ClubId[] =>
    table
      .map(({ club }) => club)
      .filter((club, i) => {
        const place = i + 1;
        return place >= table.length - 5 || place >= computeClubSeasonTarget(career, club).target + 3;
      });
  return new Set(listLeagueTiers(career).flatMap((league) => inDanger(computeGroupTable(league))));
}
