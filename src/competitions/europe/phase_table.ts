/*
 * Builds the league phase table from the games with a score and tells when all have one.
 */
import type { ClubId } from "../../model/ids.ts";
import { compareIds } from "../club_order.ts";
import { compareGoals, tallyTable } from "../leagues/tables.ts";
import type { LeaguePhase, LeaguePhaseGame, StandingsRow } from "../records.ts";

export type CoefficientOf = (club: ClubId) => number;

/** Clubs level on points, goals and wins are ranked by coefficient, when it is given, and by id. */
export function leaguePhaseTable(phase: LeaguePhase, coefficientOf?: CoefficientOf): StandingsRow[] {
  // Clubs without a played game still get a row, since the clubs come from the pots.
  const played = phase.days.flat().filter(hasScore);
  return [...tallyTable(phase.pots.flat(), played).values()].sort(
    (a, b) =>
      b.pts - a.pts ||
      compareGoals(a, b) ||
      b.w - a.w ||
      (coefficientOf ? coefficientOf(b.club) - coefficientOf(a.club) : 0) ||
      compareIds(a.club, b.club),
  );
}

const hasScore = (game: LeaguePhaseGame): game is Required<LeaguePhaseGame> => game.score !== undefined;

/**
 * Also true when there are no games at all.
 */
export const isLeaguePhaseOver = (phase: LeaguePhase): boolean => phase.days.flat().every(hasScore);
