import { clamp } from "../model/clamp.ts";
import { pitchLength, pitchWidth } from "./constants.ts";
import type { MatchState, Point, TeamNumber } from "./match_state.ts";

/** +1 when the side attacks toward x = 105 now, else -1. In a shoot-out both sides do. */
export function attackDirection(m: MatchState, team: TeamNumber): 1 | -1 {
  return m.shootout !== null || (m.half % 2 === 1) === (team === 0) ? 1 : -1;
}

/** A side's attacking coordinates are the world's, or their mirror image when it attacks toward x = 0. */
export function toAttackingX(m: MatchState, team: TeamNumber, x: number): number {
  return attackDirection(m, team) > 0 ? x : pitchLength - x;
}

export function toAttackingY(m: MatchState, team: TeamNumber, y: number): number {
  return attackDirection(m, team) > 0 ? y : pitchWidth - y;
}

/** Mirroring twice gives the old place, so the way back is the same. */
export const toWorldX = toAttackingX;
export const toWorldY = toAttackingY;

/** Moves a place that is off the pitch back to half a metre inside its lines. */
export function keepInside(place: Point): void {
  place.x = clamp(place.x, 0.5, pitchLength - 0.5);
  place.y = clamp(place.y, 0.5, pitchWidth - 0.5);
}

export function otherTeam(team: TeamNumber): TeamNumber {
  return team === 0 ? 1 : 0;
}

export function distance(x1: number, y1: number, x2: number, y2: number): number {
  const dx = x2 - x1;
  const dy = y2 - y1;
  return Math.sqrt(dx * dx + dy * dy);
}
