import type { EnginePlayer, MatchState, TeamNumber } from "../engine/match_state.ts";
import { type FormationSlot, formationSlots } from "../model/formations.ts";
import { type PositionCode, roleDepth, roleSide } from "../model/positions.ts";

/** The players of a side on the pitch, in the engine's order. */
export function playersOnPitch({ players }: MatchState, team: TeamNumber): EnginePlayer[] {
  return players.filter((player) => player.team === team && !player.off);
}

/** For each slot of the formation the player who stands in it. */
export function playersBySlot(
  engine: MatchState,
  team: TeamNumber,
  players: readonly EnginePlayer[] = playersOnPitch(engine, team),
): { slot: FormationSlot; player: EnginePlayer | undefined }[] {
  return formationSlots(engine.teams[team].tactics.formation).map((slot) => ({
    slot,
    player: players.find((player) => isSameSlot(player.slot, slot)),
  }));
}

const isSameSlot = (a: FormationSlot, b: FormationSlot): boolean =>
  a.role === b.role && a.ax === b.ax && a.y === b.y;

/** How well a player of one position can stand in for another: the same one first, a keeper for a field player last. */
export function positionSimilarity(a: PositionCode, b: PositionCode): number {
  if (a === b) return 100;
  if (a === "GK" || b === "GK") return -100;
  return 10 - 3 * Math.abs(roleDepth[a] - roleDepth[b]) - (roleSide[a] === roleSide[b] ? 0 : 1);
}

/** Two players change places. One who has none takes the other's, who leaves the squad; null when both have none. */
export function swapLineupPlayers(
  eleven: readonly number[],
  bench: readonly number[],
  a: number,
  b: number,
): { xi: number[]; bench: number[] } | null {
  const known = (id: number) => eleven.includes(id) || bench.includes(id);
  if (!known(a) && !known(b)) return null;
  const swapped = (id: number) => (id === a ? b : id === b ? a : id);
  return { xi: eleven.map(swapped), bench: bench.map(swapped) };
}
