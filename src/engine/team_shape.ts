import { clamp } from "../model/clamp.ts";
import type { FormationSlot } from "../model/formations.ts";
import { isAttackingRole, isDefenderRole } from "../model/positions.ts";
import { pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import type { EnginePlayer, MatchState, Point, SupportSpot, TeamNumber } from "./match_state.ts";
import { isBeyondLine } from "./offside.ts";
import { attackDirection, distance, keepInside, otherTeam } from "./pitch.ts";

/** The slot in which he stands while the other side has the ball. */
export function defendingSlot(player: EnginePlayer): FormationSlot {
  return player.defenceSlot ?? player.slot;
}

/** What a side's shape is for one place of the ball; all in the side's attacking coordinates. */
export interface TeamShape {
  upfield: boolean;
  inPossession: boolean;
  ballX: number;
  ballY: number;
  /** in possession: the offside line, for those who ask where they may run */
  offside: number;
  /** depth of a slot 40 m from the own goal line, and how far the others stand apart from it */
  base: number;
  spread: number;
  /** factor on a slot's distance from the middle, and the drift toward the ball's side */
  width: number;
  drift: number;
  /** metres that full-backs go forward in possession */
  fullBack: number;
  /** out of possession: metres that attackers stay forward, and the least depth of strikers */
  attacker: number;
  striker: number;
  /** out of possession: goal-side of a ball in their own half, but never on their own goal line */
  defenderMin: number;
  defenderMax: number;
  midfielderMin: number;
  midfielderMax: number;
}

export function newTeamShape(): TeamShape {
  return {
    upfield: true,
    inPossession: true,
    ballX: 0.5,
    ballY: 0.5,
    offside: 0.5,
    base: 0.5,
    spread: 0.5,
    width: 0.5,
    drift: 0.5,
    fullBack: 0.5,
    attacker: 0.5,
    striker: 0.5,
    defenderMin: 0.5,
    defenderMax: 0.5,
    midfielderMin: 0.5,
    midfielderMax: 0.5,
  };
}

/** Reads the side's shape for a ball at a world position; `offside` is left as it is. */
export function readShape(
  m: MatchState,
  team: TeamNumber,
  ball: Point,
  inPossession: boolean,
  shape: TeamShape,
): void {
  const { mentality, pressing, line, width, directness } = m.teams[team].tactics;
  const upfield = attackDirection(m, team) > 0;
  const x = upfield ? ball.x : pitchLength - ball.x;
  const y = upfield ? ball.y : pitchWidth - ball.y;
  shape.upfield = upfield;
  shape.inPossession = inPossession;
  shape.ballX = x;
  shape.ballY = y;
  if (inPossession) {
    shape.base = clamp(0.62 * x + 18 + 12 * mentality + 2 * line, 26, 74);
    shape.spread = 1 + 0.3 * mentality;
    shape.width = 0.85 + 0.4 * width;
    shape.drift = 0.15 * (y - pitchCentreY);
    shape.fullBack = 6 * mentality;
    return;
  }
  shape.base = clamp(0.72 * x - 3 + 10 * line + 6 * pressing, 13 + 9 * line, 40 + 20 * line);
  shape.spread = (x < 35 ? 0.55 : 0.64) + 0.12 * line;
  shape.width = 0.55 + 0.1 * width;
  shape.drift = 0.4 * (y - pitchCentreY);
  shape.attacker = 4 * (1 - pressing);
  shape.striker = 36 + 10 * directness - 6 * pressing;
  shape.defenderMin = clamp(0.5 * x, 5, 18);
  shape.defenderMax = x < 50 ? Math.max(5, x - 8) : Infinity;
  shape.midfielderMin = clamp(0.5 * x + 6, 9, 26);
  shape.midfielderMax = x < 50 ? Math.max(9, x - 2) : Infinity;
}

/** A player's place in his side's shape, written into `place` in world metres. */
export function shapeTarget(player: EnginePlayer, shape: TeamShape, place: Point): void {
  if (player.keeper) placeKeeper(player, shape, place);
  else if (shape.inPossession) placeAttacker(player, shape, place);
  else placeDefender(player, shape, place);
  if (shape.upfield) return;
  place.x = pitchLength - place.x;
  place.y = pitchWidth - place.y;
}

function placeAttacker({ slot, duties }: EnginePlayer, shape: TeamShape, place: Point): void {
  let depth = shape.base + (slot.ax - 40) * shape.spread + duties.push;
  if (slot.role === "DL" || slot.role === "DR") depth += shape.fullBack;
  place.x = clamp(depth, 1, 104);
  place.y = clamp(
    pitchCentreY + (slot.y - pitchCentreY) * (shape.width * duties.wide) + shape.drift,
    1.5,
    66.5,
  );
}

function placeDefender(player: EnginePlayer, shape: TeamShape, place: Point): void {
  const { role, ax, y } = defendingSlot(player);
  let depth = shape.base + (ax - 40) * shape.spread + player.duties.back;
  if (isDefenderRole(role)) {
    depth = Math.max(shape.defenderMin, Math.min(depth, shape.defenderMax));
  } else if (!isAttackingRole(role)) {
    depth = Math.max(shape.midfielderMin, Math.min(depth, shape.midfielderMax));
  } else {
    depth += shape.attacker;
    if (role === "ST") depth = Math.max(depth, shape.striker);
  }
  place.x = clamp(depth, 1, 104);
  place.y = clamp(pitchCentreY + (y - pitchCentreY) * shape.width + shape.drift, 1.5, 66.5);
}

function placeKeeper({ duties: { sweep } }: EnginePlayer, shape: TeamShape, place: Point): void {
  const { inPossession, ballX: x, ballY: y } = shape;
  if (inPossession) {
    place.x = sweep ? clamp(0.17 * x + 3, 2, 21) : clamp(0.1 * x + 2, 2, 13);
    place.y = pitchCentreY + 0.18 * (y - pitchCentreY);
  } else {
    const gap = Math.max(1, distance(0, pitchCentreY, x, y));
    const out = sweep ? clamp(0.8 + 0.12 * gap, 0.8, 8) : clamp(0.8 + 0.08 * gap, 0.8, 4.5);
    place.x = (out * x) / gap;
    place.y = pitchCentreY + (out * (y - pitchCentreY)) / gap;
  }
  place.x = clamp(place.x, 0.5, sweep ? 22 : 18);
  place.y = clamp(place.y, 30, 38);
}

const defender: Point = { x: 0.5, y: 0.5 };

/** Attacking x of the side's defensive line in a shape out of possession. */
export function defLine(m: MatchState, team: TeamNumber, shape: TeamShape): number {
  let deepest = Infinity;
  for (const player of m.active[team]) {
    if (!isDefenderRole(defendingSlot(player).role)) continue;
    placeDefender(player, shape, defender);
    deepest = Math.min(deepest, defender.x);
  }
  return deepest < Infinity ? deepest : 20;
}

/** Writes the marking spot, goal-side of the opponent nearest to a shape target; false when there is none. */
export function markTarget(m: MatchState, player: EnginePlayer, place: Point, spot: Point): boolean {
  const upfield = attackDirection(m, player.team) > 0;
  const { x, y } = place;
  const radius = (upfield ? x : pitchLength - x) < 28 ? 12 : 9;
  const opponents = m.active[otherTeam(player.team)];
  let least = radius * radius;
  let marked: EnginePlayer | null = null;
  for (let i = 0; i < opponents.length; i++) {
    const opponent = opponents[i]!;
    const dx = opponent.x - x;
    const dy = opponent.y - y;
    const squared = dx * dx + dy * dy;
    if (squared >= least || opponent.keeper) continue;
    least = squared;
    marked = opponent;
  }
  if (!marked) return false;
  const wayX = (upfield ? 0 : pitchLength) - marked.x;
  const wayY = pitchCentreY - marked.y;
  const share = 1.6 / (Math.sqrt(wayX * wayX + wayY * wayY) || 1);
  spot.x = marked.x + wayX * share;
  spot.y = marked.y + wayY * share;
  return true;
}

const supportOffsets: readonly Point[] = [
  { x: 0, y: 0 },
  { x: 5, y: 0 },
  { x: -5, y: 0 },
  { x: 0, y: 5 },
  { x: 0, y: -5 },
  { x: 4, y: 4 },
  { x: 4, y: -4 },
  { x: -4, y: 4 },
  { x: -4, y: -4 },
];

/**
 * The spot near a place where he offers himself to the carrier; he keeps it for a while. `shape` is his side's.
 */
export function supportSpot(
  m: MatchState,
  player: EnginePlayer,
  carrier: EnginePlayer,
  place: Point,
  shape: TeamShape,
): Point {
  const spot = (player.support ??= { x: 0.5, y: 0.5, until: -Infinity });
  if (spot.until <= m.t) findSupportSpot(m, player, carrier, place, shape, spot);
  return spot;
}

function findSupportSpot(
  m: MatchState,
  player: EnginePlayer,
  carrier: EnginePlayer,
  { x, y }: Point,
  { upfield, offside }: TeamShape,
  spot: SupportSpot,
): void {
  const ballX = upfield ? m.ball.x : pitchLength - m.ball.x;
  let highest = -Infinity;
  for (let i = 0; i < supportOffsets.length; i++) {
    const offset = supportOffsets[i]!;
    const candidateX = clamp(x + offset.x, 2, pitchLength - 2);
    const candidateY = clamp(y + offset.y, 2, pitchWidth - 2);
    let score = openness(m, carrier, candidateX, candidateY) - 0.2 * distance(x, y, candidateX, candidateY);
    if (distance(carrier.x, carrier.y, candidateX, candidateY) < 6) score -= 3;
    if (isBeyondLine(upfield ? candidateX : pitchLength - candidateX, ballX, offside)) score -= 5;
    if (score > highest) {
      highest = score;
      spot.x = candidateX;
      spot.y = candidateY;
    }
  }
  spot.until = m.t + m.rng.range(0.4, 0.8) * (1.25 - 0.5 * m.teams[player.team].tactics.tempo);
}

/** Space around a point and on the way to it from the carrier. */
function openness(m: MatchState, carrier: EnginePlayer, x: number, y: number): number {
  const wayX = x - carrier.x;
  const wayY = y - carrier.y;
  const way = wayX * wayX + wayY * wayY || 1;
  const opponents = m.active[otherTeam(carrier.team)];
  let space = 64;
  let lane = 9;
  for (let i = 0; i < opponents.length; i++) {
    const opponent = opponents[i]!;
    const dx = opponent.x - x;
    const dy = opponent.y - y;
    space = Math.min(space, dx * dx + dy * dy);
    const ox = opponent.x - carrier.x;
    const oy = opponent.y - carrier.y;
    const share = clamp((ox * wayX + oy * wayY) / way, 0, 1);
    const asideX = ox - wayX * share;
    const asideY = oy - wayY * share;
    lane = Math.min(lane, asideX * asideX + asideY * asideY);
  }
  return Math.sqrt(space) + 1.5 * Math.sqrt(lane);
}

/** Moves a target away from team-mates who stand where it leads. */
export function spaced(m: MatchState, player: EnginePlayer, target: Point): void {
  const mates = m.active[player.team];
  let { x, y } = target;
  for (let i = 0; i < mates.length; i++) {
    const mate = mates[i]!;
    if (mate === player) continue;
    const ownX = player.x - mate.x;
    const ownY = player.y - mate.y;
    const own = ownX * ownX + ownY * ownY;
    if (own < 1.8 * 1.8 && own > 0.001 * 0.001) {
      const gap = Math.sqrt(own);
      const push = (3 * (1.8 - gap)) / gap;
      x += ownX * push;
      y += ownY * push;
    }
    const dx = x - mate.x;
    const dy = y - mate.y;
    const squared = dx * dx + dy * dy;
    if (squared >= 4) continue;
    const coincident = squared < 0.001 * 0.001;
    const wayX = coincident ? ownX || 0.1 : dx;
    const wayY = coincident ? ownY || 0.1 : dy;
    const share = 2 / Math.sqrt(wayX * wayX + wayY * wayY);
    x = mate.x + wayX * share;
    y = mate.y + wayY * share;
  }
  target.x = x;
  target.y = y;
  keepInside(target);
}
