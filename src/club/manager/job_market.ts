import type { Career } from "../../career/career.ts";
import { buildNextTopLeague, listNextSeasonLowerClubs } from "../../career/pyramid/movement.ts";
import { getLowerLeagueTable, getTopLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { computeClubSeasonTarget } from "../../career/pyramid/targets.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";

/** The clubs that can offer him a job: those of the two upper tiers, and of the lower ones whoever has players. */
export function jobMarketClubs(career: Career): ClubId[] {
  const below = [...listNextSeasonLowerClubs(career), ...(career.deep ?? []).flatMap(({ clubs }) => clubs)];
  const hasPlayers = (club: ClubId): boolean => Boolean(career.world.clubs[club]?.players.length);
  return [...new Set([...buildNextTopLeague(career), ...below.filter(hasPlayers)])];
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
  return new Set([...inDanger(getTopLeagueTable(career)), ...inDanger(getLowerLeagueTable(career))]);
}
