import { clamp } from "../model/clamp.ts";
import {
  allowedDefensiveShapes,
  defensiveSlotsFor,
  type FormationSlot,
  formationSlots,
} from "../model/formations.ts";
import { type AttackingFormation, type Tactics, tacticSliders } from "../model/tactics.ts";
import { applyTalkToAttributes, engineAttrs, talkOf } from "./engine_attributes.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { refreshRoles } from "./player_roles.ts";
import { remapSlotRoles } from "./role_library.ts";

/** A key that is absent from the change keeps its setting; `dshape` or `roles` given as undefined clears it. */
export function setTactics(
  m: MatchState,
  team: TeamNumber,
  change: Partial<Tactics>,
  label = "custom",
): void {
  if (m.finished) return;
  const { tactics } = m.teams[team];
  const { formation } = change;
  if (formation && formation !== tactics.formation) setFormation(m, team, formation);
  for (const slider of tacticSliders) {
    const value = change[slider];
    if (Number.isFinite(value)) tactics[slider] = value as number;
  }
  if ("dshape" in change) tactics.dshape = change.dshape;
  if ("roles" in change) tactics.roles = change.roles;
  if (formation || "dshape" in change) setDefShape(m, team);
  if (formation || "roles" in change) refreshRoles(m, team);
  if (m.t === 0) m.kickoffTactics[team] = { ...tactics };
  else if (label) logEvent(m, "tactic", team, { detail: label });
}

/** Players keep their places on the pitch; each takes the free slot nearest to his old one. */
function setFormation(m: MatchState, team: TeamNumber, formation: AttackingFormation): void {
  const { tactics } = m.teams[team];
  const slots = formationSlots(formation);
  tactics.roles = remapSlotRoles(tactics.roles, formationSlots(tactics.formation), slots);
  const free = new Set(slots);
  for (const player of playersOf(m, team)) {
    player.slot = nearestSlot(player, free);
    free.delete(player.slot);
  }
  // before kick-off nobody has played in his old place
  if (m.t === 0) for (const start of m.appeared) start.role = m.players[start.idx]!.slot.role;
  tactics.formation = formation;
  setDefShape(m, team);
  refreshRoles(m, team);
}

function nearestSlot({ slot, keeper }: EnginePlayer, free: Set<FormationSlot>): FormationSlot {
  let found = slot;
  let least = Infinity;
  for (const candidate of free) {
    if ((candidate.role === "GK") !== keeper) continue;
    const depth = candidate.ax - slot.ax;
    const side = candidate.y - slot.y;
    const squared = depth * depth + side * side;
    if (squared < least) {
      least = squared;
      found = candidate;
    }
  }
  return found;
}

/** Gives every player his slot out of possession, and drops a shape that the formation does not allow. */
export function setDefShape(m: MatchState, team: TeamNumber): void {
  const { tactics } = m.teams[team];
  const { formation, dshape } = tactics;
  if (dshape && !allowedDefensiveShapes(formation).includes(dshape)) tactics.dshape = undefined;
  const defending = tactics.dshape && defensiveSlotsFor(formation, tactics.dshape);
  const slots = formationSlots(formation);
  for (const player of playersOf(m, team)) {
    const { role, ax, y } = player.slot;
    const index = slots.findIndex((slot) => slot.role === role && slot.ax === ax && slot.y === y);
    player.defenceSlot = defending ? (defending[index] ?? player.slot) : null;
  }
}

/** A new talk replaces the last one. Single players may take it their own way. */
export function teamTalk(
  m: MatchState,
  team: TeamNumber,
  morale: number,
  aggression = 0,
  perPlayer: Readonly<Record<number, number>> = {},
): void {
  const players = playersOf(m, team);
  for (const { attrs: a, def } of players) applyTalkToAttributes(a, talkOf(m, team, def.id), -1);
  m.talk[team] = { morale: clamp(morale, -1, 1), aggression: clamp(aggression, 0, 1) };
  m.talkMorale[team] = new Map(Object.entries(perPlayer).map(([id, own]) => [Number(id), clamp(own, -1, 1)]));
  for (const { attrs: a, def } of players) applyTalkToAttributes(a, talkOf(m, team, def.id), 1);
}

/**
 * Writes into the caller's definitions, the bench included: they keep the values after the match. The attributes are
 * worked out anew, to the last digit those of a match that begins with these definitions.
 */
export function setFam(m: MatchState, team: TeamNumber, familiarityOf: (id: number) => number): void {
  for (const def of m.teams[team].players) def.fam = familiarityOf(def.id);
  for (const player of playersOf(m, team)) player.attrs = engineAttrs(m, player.def, team);
}

/** Those sent off included. */
function playersOf(m: MatchState, team: TeamNumber): EnginePlayer[] {
  return m.players.filter((player) => player.team === team);
}
