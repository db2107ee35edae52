import { compactTable } from "../../competitions/leagues/promotion.ts";
import type { GoalEntry, MatchResult, PromotionOutcome } from "../../competitions/records.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { AbroadGame, AbroadGoal, AbroadLeague, AbroadRow } from "../records.ts";
import { newSeasonOf } from "./league_record.ts";
import { addResult, foreignLeagueTable } from "./league_table.ts";

/* A league's season passes from the world to a career, or the other way round. */

/** As a career writes it down. Goals of who plays elsewhere by now have no scorer. */
export function foreignLeagueResults(
  { clubs, games = [] }: Pick<AbroadLeague, "clubs" | "games">,
  ids: ReadonlyMap<PlayerId, PlayerId>,
  nameOf: (id: PlayerId) => string,
): MatchResult[] {
  return games.map(({ r: round, h, a, s: score, g = [] }) => {
    const [home, away] = [clubs[h]!, clubs[a]!];
    const goals = g.flatMap(([scorer, min, side]): GoalEntry[] => {
      const id = ids.get(scorer);
      if (id === undefined) return [];
      return [{ club: side === 0 ? home : away, player: String(id), name: nameOf(id), min }];
    });
    return { round, home, away, score, goals };
  });
}

/** As the world writes it down. */
export function seasonOfResults(
  clubs: ClubId[],
  results: readonly MatchResult[],
  ids: ReadonlyMap<PlayerId, PlayerId>,
): Pick<AbroadLeague, "clubs" | "played" | "rows" | "games"> {
  const rows: AbroadRow[] = newSeasonOf(clubs).rows;
  const games = results.map(({ round, home, away, score, goals }): AbroadGame => {
    const [h, a] = [clubs.indexOf(home), clubs.indexOf(away)];
    addResult(rows[h]!, score[0], score[1]);
    addResult(rows[a]!, score[1], score[0]);
    const g = goals.flatMap(({ club, player, min }): AbroadGoal[] => {
      const scorer = ids.get(Number(player));
      return scorer === undefined ? [] : [[scorer, min, club === home ? 0 : 1, 0]];
    });
    return { r: round, h, a, s: score, ...(g.length && { g }) };
  });
  return { clubs, played: Math.max(0, ...results.map(({ round }) => round)), rows, games };
}

/** Who went up from a league that the career did not see. */
export function promotionFromForeignLeague(
  league: AbroadLeague | undefined,
  promoted: readonly ClubId[],
): PromotionOutcome {
  if (!league) return { table: [], playoff: [], promoted: [] };
  const table = compactTable(foreignLeagueTable(league));
  return { table, playoff: [], promoted: promoted.filter((club) => league.clubs.includes(club)) };
}
