import { clamp } from "../model/clamp.ts";
import { cos, sin } from "../model/exact_math.ts";
import { isAttackingRole } from "../model/positions.ts";
import { inPenaltyArea, pitchCentreY, pitchLength, pitchWidth, restartDistance } from "./constants.ts";
import type { EnginePlayer, MatchState, Point, Restart, TeamNumber } from "./match_state.ts";
import { distance, keepInside, otherTeam, toAttackingX, toAttackingY, toWorldX, toWorldY } from "./pitch.ts";
import { gk } from "./queries.ts";
import { shootoutSpots } from "./shootout.ts";
import { goalDistance, goalMouthAngle } from "./shot_model.ts";
import { newTeamShape, readShape, shapeTarget } from "./team_shape.ts";

/** A free kick, at a world position, from which the side may shoot. */
export function isDirectFk(m: MatchState, team: TeamNumber, x: number, y: number): boolean {
  const ax = toAttackingX(m, team, x);
  const ay = toAttackingY(m, team, y);
  return goalDistance(ax, ay) < 31 && goalMouthAngle(ax, ay) > 0.2 && !inPenaltyArea(ax, ay);
}

/** A free kick from which the side crosses. */
export function isCrossFk(m: MatchState, team: TeamNumber, x: number, y: number): boolean {
  return toAttackingX(m, team, x) > 66 && !isDirectFk(m, team, x, y);
}

/** Where everybody stands for a restart, in world metres, by place in `players`. */
export function restartSpots(m: MatchState, restart: Restart): (Point | null)[] {
  if (m.shootout) return shootoutSpots(m, restart);
  const { kind, team, x, y } = restart;
  const direct = kind === "freekick" && isDirectFk(m, team, x, y);
  const delivery = kind === "corner" || (kind === "freekick" && isCrossFk(m, team, x, y));
  const wall = direct ? wallSpots(m, restart) : new Map<EnginePlayer, Point>();
  const spots = m.players.map((player) => {
    if (player.off) return null;
    const spot = delivery
      ? setPieceSpot(m, player, team, toAttackingY(m, team, y))
      : playSpot(m, player, restart);
    spot.x += m.rng.range(-0.8, 0.8);
    spot.y += m.rng.range(-0.8, 0.8);
    keepInside(spot);
    const inWall = wall.get(player);
    if (inWall) return inWall;
    const mayCrowd = player.team === team || kind === "penalty";
    return mayCrowd ? spot : keepDistance(spot, restart);
  });
  const keeper = gk(m, otherTeam(team));
  if (keeper && (kind === "penalty" || kind === "corner" || direct)) {
    spots[keeper.index] = direct
      ? coverFarPost(m, restart)
      : worldSpot(m, team, pitchLength - 0.5, pitchCentreY);
  }
  return spots;
}

function worldSpot(m: MatchState, team: TeamNumber, ax: number, ay: number): Point {
  return { x: toWorldX(m, team, ax), y: toWorldY(m, team, ay) };
}

/** Draws a spot from a rectangle in the side's attacking coordinates. */
function drawSpot(m: MatchState, team: TeamNumber, x1: number, x2: number, y1: number, y2: number): Point {
  const ax = m.rng.range(x1, x2);
  return worldSpot(m, team, ax, m.rng.range(y1, y2));
}

const shape = newTeamShape();

/** The spot for a restart that leads into open play, or for a penalty. */
function playSpot(m: MatchState, player: EnginePlayer, restart: Restart): Point {
  const { kind, team } = restart;
  const spot: Point = { x: 0, y: 0 };
  readShape(m, player.team, restart, player.team === team, shape);
  shapeTarget(player, shape, spot);
  if (kind === "kickoff" && !player.keeper) {
    const kicks = player.team === team;
    const { ax, y: slotY } = player.slot;
    const depth = kicks ? 27 + (ax - 20) * 0.56 : 25 + (ax - 20) * 0.46;
    return worldSpot(m, player.team, depth, pitchCentreY + (slotY - pitchCentreY) * 0.92);
  }
  if (kind === "penalty" && !(player.keeper && player.team !== team)) {
    const waiting = drawSpot(m, team, 81, 86, 16, 52);
    // the taking side's keeper stays at home, though his draws are made
    if (!player.keeper) return waiting;
  }
  return spot;
}

/** The spot at a corner or a crossing free kick; `ballY` in the taking side's attacking coordinates. */
function setPieceSpot(m: MatchState, player: EnginePlayer, attackers: TeamNumber, ballY: number): Point {
  const attacks = player.team === attackers;
  if (player.keeper) return worldSpot(m, attackers, attacks ? 21 : 104.3, pitchCentreY);
  const { ck, box, up } = m.teams[player.team].setp ?? {};
  const forward = isAttackingRole(player.slot.role);
  if (attacks) {
    if (box !== undefined) {
      if (!boxMen(m, attackers, box).includes(player)) return drawSpot(m, attackers, 66, 80, 16, 52);
      const [from, width] = boxZone(ck, ballY < pitchCentreY);
      return drawSpot(m, attackers, 93, 100, from, from + width);
    }
    return forward || player.slot.role === "DC" || heads(player) > 24
      ? drawSpot(m, attackers, 92, 100, 27, 41)
      : drawSpot(m, attackers, 72, 82, 18, 50);
  }
  if (forward && up !== undefined) {
    const place = m.active[player.team].filter(({ slot }) => isAttackingRole(slot.role)).indexOf(player);
    if (place < up) return { x: toWorldX(m, attackers, 58 + 3 * place), y: place === 0 ? 30 : 43 };
  } else if (forward && player.slot.y >= 30 && player.slot.y <= 40) {
    return worldSpot(m, attackers, 60, pitchCentreY);
  }
  return drawSpot(m, attackers, 93, 101, 26, 42);
}

/** Where the box men gather: from which attacking y, over how many metres. */
function boxZone(delivery: "near" | "far" | "mix" | undefined, nearSide: boolean): [number, number] {
  if (delivery === "near") return [nearSide ? 26 : 33, 7];
  if (delivery === "far") return [nearSide ? 34 : 27, 7];
  return [27, 14];
}

/** The side's best headers; the first in slot order wins a tie. */
export function boxMen(m: MatchState, team: TeamNumber, n: number): EnginePlayer[] {
  return m.active[team]
    .filter((player) => !player.keeper)
    .sort((one, other) => heads(other) - heads(one))
    .slice(0, clamp(n, 1, 9));
}

function heads({ attrs: { heading, jumping } }: EnginePlayer): number {
  return heading + jumping;
}

/** The wall at a direct free kick: the nearest defenders, half a metre toward the near post. */
export function wallSpots(m: MatchState, { team, x, y }: Restart): Map<EnginePlayer, Point> {
  const ax = toAttackingX(m, team, x);
  const ay = toAttackingY(m, team, y);
  const metres = goalDistance(ax, ay) || 1;
  const wayX = (pitchLength - ax) / metres;
  const wayY = (pitchCentreY - ay) / metres;
  const size = metres < 20 ? 5 : metres < 25 ? 4 : 3;
  const gap = (player: EnginePlayer) => distance(player.x, player.y, x, y);
  const men = m.active[otherTeam(team)]
    .filter((player) => !player.keeper)
    .sort((one, other) => gap(one) - gap(other))
    .slice(0, size);
  const shift = ay < pitchCentreY ? -0.5 : 0.5;
  return new Map(
    men.map((player, place) => {
      const aside = (place - (men.length - 1) / 2) * 1.8 + shift;
      const wallY = clamp(ay + 9.6 * wayY + wayX * aside, 0.5, pitchWidth - 0.5);
      return [player, worldSpot(m, team, ax + 9.6 * wayX - wayY * aside, wallY)];
    }),
  );
}

/** The wall covers the near post, the keeper the other. */
function coverFarPost(m: MatchState, { team, y }: Restart): Point {
  const side = toAttackingY(m, team, y) < pitchCentreY ? 1.6 : -1.6;
  return worldSpot(m, team, pitchLength - 0.8, pitchCentreY + side);
}

/** Moves an opponent's spot out of the circle around the ball. */
function keepDistance(spot: Point, { x, y }: Restart): Point {
  const gap = distance(x, y, spot.x, spot.y);
  if (gap >= restartDistance) return spot;
  const share = gap > 0 ? 9.9 / gap : 0;
  const pushed = { x: x + (spot.x - x) * share, y: y + (spot.y - y) * share };
  keepInside(pushed);
  if (distance(x, y, pushed.x, pushed.y) >= restartDistance) return pushed;
  // the touchline held him back: he takes the nearest place on the circle that lies on the pitch
  let nearest = pushed;
  let least = Infinity;
  for (const [dx, dy] of circle) {
    const point = { x: x + 9.9 * dx, y: y + 9.9 * dy };
    const onPitch =
      point.x >= 0.5 && point.x <= pitchLength - 0.5 && point.y >= 0.5 && point.y <= pitchWidth - 0.5;
    const move = distance(point.x, point.y, spot.x, spot.y);
    if (onPitch && move < least) {
      least = move;
      nearest = point;
    }
  }
  return nearest;
}

const circle = Array.from({ length: 36 }, (_, i) => {
  const angle = (i * Math.PI) / 18;
  return [cos(angle), sin(angle)] as const;
});
