import type { Career } from "../../career/career.ts";
import { projectStadiumFill } from "../../career/money/crowd.ts";
import { getRecentForm } from "../../career/pyramid/form.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getMyLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueResults } from "../../career/pyramid/tiers.ts";
import type { MatchResult } from "../../competitions/records.ts";
import type { MatchStory } from "../../match_screen/handlers.ts";
import type { ClubId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";

/** What a match of the manager's league means, on the day it is played. */
export function buildMatchStory(career: Career, home: ClubId, away: ClubId): MatchStory {
  const table = getMyLeagueTable(career);
  const results = getMyLeagueResults(career);
  const gate = projectStadiumFill(career, home, away);
  const hasPlayed = results.some((result) => result.home === home || result.away === home);
  return {
    derby: isDerby(home, away),
    form: [formOf(career, home), formOf(career, away)],
    goals: countGoals(results),
    round: career.round + 1,
    rounds: getLeagueRounds(career),
    ...(gate && { gate }),
    ...(hasPlayed && { table: [placeOf(table, home), placeOf(table, away)], teams: table.length }),
  };
}

/** Newest last, as it is read out. */
const formOf = (career: Career, club: ClubId): string => getRecentForm(career, 5, club).reverse().join("");

function countGoals(results: readonly MatchResult[]): Record<number, number> {
  const goals: Record<number, number> = {};
  for (const { player } of results.flatMap((result) => result.goals)) {
    const id = Number(player);
    goals[id] = (goals[id] ?? 0) + 1;
  }
  return goals;
}

function placeOf(table: LeagueTable, club: ClubId): { pos: number; pts: number } {
  const index = table.findIndex((row) => row.club === club);
  return { pos: index + 1, pts: table[index]?.pts ?? 0 };
}
