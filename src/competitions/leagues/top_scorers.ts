/*
 * Adds up goals by player over a list of results and returns the leading scorers, most goals
 * first.
 */
import type { ClubId } from "../../model/ids.ts";
import type { GoalEntry } from "../records.ts";
import { compareNames } from "./name_order.ts";

export interface TopScorerRow {
  /** his id as text */
  player: string;
  name: string;
  /** for which he scored first */
  club: ClubId;
  goals: number;
}

export function topScorers(results: readonly { goals: readonly GoalEntry[] }[], count = 10): TopScorerRow[] {
  // Keyed by id, so namesakes stay apart; a row keeps the name and club of the player's first
  // goal.
  const rows = new Map<string, TopScorerRow>();
  for (const { goals } of results) {
    for (const { player, name, club } of goals) {
      const row = rows.get(player);
      if (row) row.goals++;
      else rows.set(player, { player, name, club, goals: 1 });
    }
  }
  return [...rows.values()].sort((a, b) => b.goals - a.goals || compareNames(a.name, b.name)).slice(0, count);
}
