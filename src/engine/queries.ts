import { clamp } from "../model/clamp.ts";
import type { Foot, MatchPlayerDef } from "../model/match_team.ts";
import { finiteOr, penaltyAreaDepth, penaltyAreaHalfWidth, pitchCentreY } from "./constants.ts";
import type { EnginePlayer, MatchEvent, MatchState, Point, TeamNumber } from "./match_state.ts";
import { otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";

/** The side's goalkeeper on the pitch: he stands in its first slot. */
export function gk(m: MatchState, team: TeamNumber): EnginePlayer | null {
  const first = m.active[team][0];
  return first?.keeper ? first : null;
}

/** The definition with that id: starters, substitutes and players who went off alike. */
export function who(m: MatchState, id: number | undefined): MatchPlayerDef | undefined {
  if (id === undefined) return undefined;
  return m.teams[0].players.find((def) => def.id === id) ?? m.teams[1].players.find((def) => def.id === id);
}

/** The player who entered the slot last at or before the time. The list starts with the 22 who kicked off. */
export function slotPlayerAt({ appeared }: MatchState, slot: number, t: number): MatchPlayerDef | undefined {
  for (let i = appeared.length - 1; i >= 22; i--) {
    const appearance = appeared[i]!;
    if (appearance.idx === slot && appearance.on <= t) return appearance.def;
  }
  return appeared[slot]?.def;
}

/** His replacement comes on in the next tick; an injured player who has none plays on. */
export function leavesInjured({ appeared }: MatchState, { t, player }: MatchEvent): boolean {
  return appeared.some(({ def, off }) => def.id === player && off !== undefined && off <= t + 0.5);
}

/** Goals that the side brings from the first leg of a tie; negative when it is behind, 0 where there was none. */
export function firstLegLead({ knockout }: MatchState, team: TeamNumber): number {
  const first = knockout?.first ?? [0, 0];
  return first[team] - first[otherTeam(team)];
}

/** How many more men the side has lost to red cards than the other by that time; below 0 it is the other that is short. */
export function menShortAt({ events }: MatchState, team: TeamNumber, at: number): number {
  let short = 0;
  for (const event of events) {
    if (event.type === "red" && event.t <= at) short += event.team === team ? 1 : -1;
  }
  return short;
}

export function isAggregateLevel(m: MatchState): boolean {
  return m.score[0] - m.score[1] + firstLegLead(m, 0) === 0;
}

/** The first in slot order wins a tie, here and in `best`. */
export function nearest(
  m: MatchState,
  team: TeamNumber,
  x: number,
  y: number,
  outfieldOnly = false,
): EnginePlayer | null {
  let found: EnginePlayer | null = null;
  let least = Infinity;
  const side = m.active[team];
  for (let i = 0; i < side.length; i++) {
    const player = side[i]!;
    if (outfieldOnly && player.keeper) continue;
    const dx = player.x - x;
    const dy = player.y - y;
    const squared = dx * dx + dy * dy;
    if (squared < least) {
      least = squared;
      found = player;
    }
  }
  return found;
}

export function best(
  m: MatchState,
  team: TeamNumber,
  score: (player: EnginePlayer) => number,
  outfieldOnly = false,
): EnginePlayer | null {
  let found: EnginePlayer | null = null;
  let highest = -Infinity;
  for (const player of m.active[team]) {
    if (outfieldOnly && player.keeper) continue;
    const value = score(player);
    if (value > highest) {
      highest = value;
      found = player;
    }
  }
  return found;
}

/** Metres from a point to the side's nearest player; infinite when it has nobody on the pitch. */
export function nearestDistance(m: MatchState, team: TeamNumber, { x, y }: Point): number {
  let least = Infinity;
  const side = m.active[team];
  for (let i = 0; i < side.length; i++) {
    const player = side[i]!;
    const dx = player.x - x;
    const dy = player.y - y;
    const squared = dx * dx + dy * dy;
    if (squared < least) least = squared;
  }
  return Math.sqrt(least);
}

/** Metres from a player to his nearest opponent. */
export function opponentDistance(m: MatchState, player: EnginePlayer): number {
  return nearestDistance(m, otherTeam(player.team), player);
}

/** How closely opponents press a player, 0 to 1. */
export function pressure(m: MatchState, player: EnginePlayer): number {
  return clamp((4 - opponentDistance(m, player)) / 4, 0, 1);
}

export interface FootQuality {
  foot: Foot;
  /** quality of the weaker foot, 0 to 1 */
  weakFootQuality: number;
}

export function footOf({ def }: EnginePlayer): FootQuality {
  const foot = def.foot ?? "R";
  return { foot, weakFootQuality: (foot === "B" ? 18 : finiteOr(def.weakFoot, 8)) / 20 };
}

/** He stands in his own penalty area. */
export function ownBox(m: MatchState, player: EnginePlayer): boolean {
  return isOwnBox(toAttackingX(m, player.team, player.x), toAttackingY(m, player.team, player.y));
}

/** Tests a point in the side's attacking coordinates. */
export function isOwnBox(ax: number, ay: number): boolean {
  return ax < penaltyAreaDepth && Math.abs(ay - pitchCentreY) < penaltyAreaHalfWidth;
}
