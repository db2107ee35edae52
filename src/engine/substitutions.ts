import { rateAbility } from "../model/ability.ts";
import type { MatchPlayerDef } from "../model/match_team.ts";
import { isAttackingRole, isDefenderRole, type PositionCode } from "../model/positions.ts";
import { engineAttrs, startingStamina } from "./engine_attributes.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, SubRequest, TeamNumber } from "./match_state.ts";
import { refreshRoles } from "./player_roles.ts";

/** Extra time brings one more substitution and one more window. */
export function maxSubs({ half }: Pick<MatchState, "half">): number {
  return half >= 3 ? 6 : 5;
}

export function maxSubWindows(m: MatchState): number {
  return m.half >= 3 ? 4 : 3;
}

/** Seconds into a period: play may be held there while the coach is still in the dressing room. */
const kickoffPause = 1;

/** True when the substitution is queued; it is made at the next dead ball, if a window is left then. */
export function requestSub(m: MatchState, team: TeamNumber, outId: number, inId: number): boolean {
  const refused =
    m.finished ||
    m.shootout !== null ||
    m.subsMade[team] + pendingFor(m, team).length >= maxSubs(m) ||
    !m.bench[team].some((def) => def.id === inId) ||
    !m.active[team].some(({ def }) => def.id === outId) ||
    m.pendingSubs.some((request) => request.inId === inId || request.outId === outId);
  if (refused) return false;
  m.pendingSubs.push({ team, outId, inId });
  if (m.setup || secondsSinceBreak(m) < kickoffPause) applyPendingSubs(m);
  return true;
}

export function pendingFor(m: MatchState, team: TeamNumber): SubRequest[] {
  return m.pendingSubs.filter((request) => request.team === team);
}

/** A request that cannot be made now is dropped, not kept for a later dead ball. */
export function applyPendingSubs(m: MatchState): void {
  const requests = m.pendingSubs;
  if (requests.length === 0) return;
  m.pendingSubs = [];
  const atBreak = secondsSinceBreak(m) < 5;
  for (const { team, outId, inId } of requests) {
    const windows = m.subWindows[team];
    const last = windows[windows.length - 1];
    const opensWindow = !atBreak && (last === undefined || m.t - last > 30);
    if (opensWindow && windows.length >= maxSubWindows(m)) continue;
    const outgoing = m.active[team].find(({ def }) => def.id === outId);
    const incoming = m.bench[team].find((def) => def.id === inId);
    if (!outgoing || !incoming || m.subsMade[team] >= maxSubs(m)) continue;
    substitute(m, outgoing, incoming);
    if (opensWindow) windows.push(m.t);
  }
}

function secondsSinceBreak(m: MatchState): number {
  return m.half > 1 ? m.t - periodStart(m) : Infinity;
}

export function periodStart({ half, half2Start, half3Start, half4Start }: MatchState): number {
  return half === 1 ? 0 : half === 2 ? half2Start : half === 3 ? half3Start : half4Start;
}

function substitute(m: MatchState, player: EnginePlayer, incoming: MatchPlayerDef): void {
  const { team, index, slot, def: outgoing } = player;
  m.bench[team] = m.bench[team].filter((def) => def !== incoming);
  const appearance = m.appeared.find(({ idx, off }) => idx === index && off === undefined);
  if (appearance) {
    appearance.off = m.t;
    appearance.left = player.stamina;
  }
  m.appeared.push({ def: incoming, team, role: slot.role, on: m.t, off: undefined, idx: index });
  logEvent(m, "sub", team, { player: incoming.id, other: outgoing.id });
  player.def = incoming;
  player.attrs = engineAttrs(m, incoming, team);
  player.stamina = startingStamina(incoming);
  player.yellow = 0;
  player.run = null;
  player.support = null;
  m.subsMade[team]++;
  refreshRoles(m, team);
}

/** The kinds of player that replace each other: 0 goalkeepers, 1 defenders, 2 midfielders, 3 forwards. */
function replacementGroup(role: PositionCode): number {
  if (role === "GK") return 0;
  if (isDefenderRole(role) || role === "DM") return 1;
  return isAttackingRole(role) ? 3 : 2;
}

/** A keeper for a keeper, else the first of his kind; where none sits there, whoever plays best in his very position. */
export function findReplacement(m: MatchState, player: EnginePlayer): MatchPlayerDef | undefined {
  const options = m.bench[player.team].filter(
    (def) => (def.role === "GK") === player.keeper && !m.pendingSubs.some(({ inId }) => inId === def.id),
  );
  const { role } = player.slot;
  const group = replacementGroup(role);
  return options.find((def) => replacementGroup(def.role) === group) ?? bestInPosition(options, role);
}

/** The first of equals. */
function bestInPosition(options: readonly MatchPlayerDef[], role: PositionCode): MatchPlayerDef | undefined {
  let best: MatchPlayerDef | undefined;
  let highest = -Infinity;
  for (const def of options) {
    const rating = rateAbility(def.attrs, role);
    if (rating <= highest) continue;
    best = def;
    highest = rating;
  }
  return best;
}
