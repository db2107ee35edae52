/*
 * Adds up league results over any number of seasons and gives the win rate in whole per cent. With
 * 26 wins in 68 games that is 38, and without games it is 0 instead of a division by zero.
 */
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";

export interface Tally {
  games: number;
  won: number;
  drawn: number;
  lost: number;
  /** won, in whole per cent */
  pct: number;
}

/** His league matches in these seasons. */
export function tallyOf(entries: readonly SeasonHistoryEntry[]): Tally & Record<string, number> {
  const sum = (letter: "w" | "d" | "l"): number => entries.reduce((total, entry) => total + entry[letter], 0);
  const [won, drawn, lost] = [sum("w"), sum("d"), sum("l")];
  const games = won + drawn + lost;
  return { games, won, drawn, lost, pct: games ? Math.round((100 * won) / games) : 0 };
}
