/*
 * Chooses and carries out one tick of movement in open play. `movePlayers` settles who hunts the
 * ball, reads both team shapes, fills one move per player, and only then shifts anybody.
 * `chooseMove` sends each man to one behaviour, which writes a target in world metres and a pace
 * into his `Move`. Moves, shapes and scene are module-level objects reused from tick to tick, so
 * they must be refilled before they are read. Depth limits are in attacking coordinates and are
 * mirrored with `pitchLength` for a side attacking toward x = 0.
 */
import { clamp } from "../model/clamp.ts";
import { isDefenderRole } from "../model/positions.ts";
import { chooseChasers, choosePressers, hunters, intercepts } from "./ball_hunt.ts";
import { pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import { isThrough, updateRun } from "./forward_runs.ts";
import type { EnginePlayer, MatchState, Point, TeamNumber } from "./match_state.ts";
import { dive, effort, integrate, type Move } from "./motion.ts";
import { offsideLine } from "./offside.ts";
import { attackDirection, distance, otherTeam, toAttackingX, toWorldX } from "./pitch.ts";
import { nearest } from "./queries.ts";
import {
  defendingSlot,
  defLine,
  markTarget,
  newTeamShape,
  readShape,
  shapeTarget,
  spaced,
  supportSpot,
} from "./team_shape.ts";

/**
 * What everybody does in this tick, by place in `players`. All moves are chosen from the positions at the start of
 * the tick, then everybody moves.
 */
const moves: readonly Move[] = Array.from({ length: 22 }, () => ({
  x: 0.5,
  y: 0.5,
  sprint: false,
  effort: 0.5,
  arrive: false,
}));

/** What holds for everybody while the moves are chosen. */
const scene = {
  /** the side in possession, or the last one that was */
  phase: 0 as TeamNumber,
  /** the other side's defensive line, in the other side's attacking coordinates */
  defence: 0.5,
  /** seconds since possession changed */
  settled: 0.5,
};
const attack = newTeamShape();
const defence = newTeamShape();
/**
 * Kept apart from the two above: `guardGoal` fills it for a shifted ball while outfield players
 * still need `attack` and `defence` as they are.
 */
const keeperShape = newTeamShape();
/** Where the ball will be in a moment: keepers stand for that place. */
const keeperBall: Point = { x: 0.5, y: 0.5 };

/** Moves every player on the pitch by one tick of open play. */
export function movePlayers(m: MatchState): void {
  const { ball, players } = m;
  const carrier = ball.owner;
  // With the ball in a keeper's hands the marks in `hunters` are cleared, or those of an earlier
  // tick would still send players at him.
  if (!carrier) chooseChasers(m);
  else if (ball.inHands) hunters.fill(0);
  else choosePressers(m, carrier);
  setScene(m);
  for (let i = 0; i < players.length; i++) {
    if (!players[i]!.off) chooseMove(m, players[i]!, moves[i]!);
  }
  for (let i = 0; i < players.length; i++) {
    const player = players[i]!;
    if (player.off) continue;
    if (isDiving(m, player)) dive(m, player);
    else integrate(m, player, moves[i]!);
  }
}

function setScene(m: MatchState): void {
  const { ball } = m;
  // While the ball is loose, the side that last had it still counts as attacking, so the shapes do
  // not flip at every touch.
  const phase = ball.owner ? ball.owner.team : m.lastPossession;
  const other = otherTeam(phase);
  readShape(m, phase, ball, true, attack);
  readShape(m, other, ball, false, defence);
  scene.phase = phase;
  attack.offside = offsideLine(m, phase);
  scene.defence = defLine(m, other, defence);
  scene.settled = m.t - m.possessionChangedAt;
}

function isDiving(m: MatchState, player: EnginePlayer): boolean {
  return m.ball.kind === "shot" && m.diveTo?.gk === player && player.stunnedUntil <= m.t;
}

function chooseMove(m: MatchState, player: EnginePlayer, move: Move): void {
  const { owner, inHands } = m.ball;
  move.sprint = false;
  move.effort = 1;
  move.arrive = false;
  // The target is his own spot, so `integrate` sees no gap and brakes him to a halt.
  if (player.stunnedUntil > m.t || (player === owner && inHands)) {
    move.x = player.x;
    move.y = player.y;
    move.effort = player === owner ? 0.8 : 0.4;
  } else if (player === owner) {
    dribble(m, player, move);
  } else if (hunters[player.index] === 0) {
    if (player.keeper) guardGoal(m, player, move);
    else if (player.team === scene.phase) joinAttack(m, player, move);
    else defend(m, player, move);
  } else if (owner) {
    press(m, player, owner, move);
  } else {
    const { x, y } = intercepts[player.index]!;
    move.x = x;
    move.y = y;
    move.sprint = true;
    move.arrive = true;
  }
}

function dribble(m: MatchState, carrier: EnginePlayer, move: Move): void {
  if (m.carry) {
    move.x = m.carry.x;
    move.y = m.carry.y;
  } else {
    defaultCarry(m, carrier, move);
  }
  move.x = clamp(move.x, 1, pitchLength - 1);
  move.y = clamp(move.y, 1, pitchWidth - 1);
  move.sprint = true;
  move.effort = 0.8;
}

/** Where the carrier runs when his last decision did not say. */
function defaultCarry(m: MatchState, carrier: EnginePlayer, place: Point): void {
  const { x, y, team } = carrier;
  const forward = attackDirection(m, team);
  place.x = x;
  place.y = y;
  if (carrier.keeper) {
    if (toAttackingX(m, team, x) <= 15) return;
    place.x -= 2 * forward;
    place.y += (pitchCentreY - y) / 10;
    return;
  }
  const opponent = nearest(m, otherTeam(team), x, y);
  const gap = opponent ? distance(opponent.x, opponent.y, x, y) : Infinity;
  if (!opponent || gap > 5) {
    place.x += 3 * forward;
    place.y += (pitchCentreY - y) / 20;
  } else if (gap > 0) {
    // Two metres directly away from the opponent: one 4 m ahead in x gives 2 * -4 / 4, a step of 2
    // m back. With a gap of 0 there is no direction, and he stays.
    place.x += (2 * (x - opponent.x)) / gap;
    place.y += (2 * (y - opponent.y)) / gap;
  }
}

/** To a point just goal-side of the carrier. */
function press(m: MatchState, player: EnginePlayer, carrier: EnginePlayer, move: Move): void {
  const wayX = toWorldX(m, player.team, 0) - carrier.x;
  const wayY = pitchCentreY - carrier.y;
  // Places the target 0.9 m from the carrier toward the centre of the presser's own goal. `|| 1`
  // avoids dividing by zero when the carrier stands on that very point.
  const share = 0.9 / (Math.sqrt(wayX * wayX + wayY * wayY) || 1);
  move.x = carrier.x + wayX * share;
  move.y = carrier.y + wayY * share;
  move.sprint = true;
}

function guardGoal(m: MatchState, keeper: EnginePlayer, move: Move): void {
  const { ball } = m;
  const defends = keeper.team !== scene.phase;
  // Looks 0.3 s ahead, so a ball at 20 m/s counts as 6 m further on; one held in the hands counts
  // where it is.
  const ahead = ball.inHands && ball.owner ? 0 : 0.3;
  keeperBall.x = ball.x + ahead * ball.vx;
  keeperBall.y = ball.y + ahead * ball.vy;
  readShape(m, keeper.team, keeperBall, !defends, keeperShape);
  shapeTarget(keeper, keeperShape, move);
  const rushes = defends && ball.owner !== null && rushOut(m, keeper, ball.owner, move);
  const gap = distance(keeper.x, keeper.y, move.x, move.y);
  if (rushes || (defends && gap > 1.5)) move.sprint = true;
  else if (gap > 12) hurry(keeper, move);
}

/** He comes out to narrow the angle of a carrier who is clean through. */
function rushOut(m: MatchState, keeper: EnginePlayer, carrier: EnginePlayer, move: Move): boolean {
  const goalX = toWorldX(m, keeper.team, 0);
  const gap = distance(goalX, pitchCentreY, carrier.x, carrier.y);
  if (gap >= 18 || !isThrough(m, carrier)) return false;
  // He stands off his goal by 30 % of the carrier's distance, within 1.5 to 5 m: 12 m gives 3.6 m,
  // 17 m gives 5 m.
  const share = clamp(0.3 * gap, 1.5, 5) / (gap || 1);
  move.x = goalX + (carrier.x - goalX) * share;
  move.y = pitchCentreY + (carrier.y - pitchCentreY) * share;
  return true;
}

/** He hastens without sprinting. */
function hurry(player: EnginePlayer, move: Move): void {
  // `integrate` cuts a move without `sprint` to at most 0.62 of its speed, so the flag is set and
  // `effort` does the slowing.
  move.sprint = true;
  move.effort = effort(player);
}

function joinAttack(m: MatchState, player: EnginePlayer, move: Move): void {
  const { upfield, ballX, offside } = attack;
  shapeTarget(player, attack, move);
  if (updateRun(m, player, attack, move)) move.sprint = true;
  else if (m.ball.owner) offerSupport(m, player, m.ball.owner, move);
  // Unless his run has already broken, he stays half a metre short of the offside line, or just
  // behind the ball if that is farther on. A line at 80 gives 79.5 with the ball at 70, and 89.7
  // with the ball at 90.
  if (player.run?.phase !== 1) {
    // onside, and ready to break
    const limit = Math.max(offside - 0.5, ballX - 0.3);
    move.x = upfield ? Math.min(move.x, limit) : Math.max(move.x, pitchLength - limit);
  }
  const dx = move.x - player.x;
  const dy = move.y - player.y;
  const breaks = scene.settled < 5 && (upfield ? dx : -dx) > 3;
  spaced(m, player, move);
  if (!move.sprint && (breaks || dx * dx + dy * dy > 144)) hurry(player, move);
}

function offerSupport(m: MatchState, player: EnginePlayer, carrier: EnginePlayer, move: Move): void {
  const dx = carrier.x - player.x;
  const dy = carrier.y - player.y;
  if (dx * dx + dy * dy >= 32 * 32) return;
  const { demand } = player.duties;
  if (demand > 0) {
    // Moves 5 % of the way to the carrier per point of demand, at most 30 %: with demand 2, a
    // target 20 m from him comes 2 m closer.
    const share = Math.min(0.3, 0.05 * demand);
    move.x += (carrier.x - move.x) * share;
    move.y += (carrier.y - move.y) * share;
  }
  const spot = supportSpot(m, player, carrier, move, attack);
  move.x = spot.x;
  move.y = spot.y;
}

const marking: Point = { x: 0.5, y: 0.5 };

function defend(m: MatchState, player: EnginePlayer, move: Move): void {
  const { upfield, ballX } = defence;
  shapeTarget(player, defence, move);
  if (markTarget(m, player, move, marking)) {
    const deep = (upfield ? marking.x : pitchLength - marking.x) < 30;
    // Marking 11 gives 0.315 of the way to the marked point, or 0.756 when that lies within 30 m
    // of his own goal line. There the cap of 0.85 holds from marking 14 up.
    const weight = Math.min(0.85, (0.15 + 0.015 * player.attrs.marking) * (deep ? 2.4 : 1));
    move.x += (marking.x - move.x) * weight;
    move.y += (marking.y - move.y) * weight;
  }
  if (isDefenderRole(defendingSlot(player).role)) {
    // Comes after marking, so that following an opponent cannot pull a defender out of line: with
    // the line at 30, a target of 26 becomes 30 and one of 35 becomes 31.5.
    const depth = clamp(upfield ? move.x : pitchLength - move.x, scene.defence, scene.defence + 1.5);
    move.x = upfield ? depth : pitchLength - depth;
  }
  const dx = move.x - player.x;
  const dy = move.y - player.y;
  const squared = dx * dx + dy * dy;
  const recovers = scene.settled < 4 && squared > 16;
  // `ballX` counts from his own goal line here, so he is beaten unless he is at least 2 m
  // goal-side of the ball.
  const beaten = (upfield ? player.x : pitchLength - player.x) > ballX - 2;
  const goalSide = ballX < 55 && beaten && squared > 2.25;
  spaced(m, player, move);
  // With the ball 40 m from his goal, a defender out of place sprints 1 s after the change of
  // possession but only hurries at 3 s; inside 35 m he sprints either way.
  if ((recovers || goalSide) && (ballX < 35 || scene.settled < 1.5)) move.sprint = true;
  else if (recovers || goalSide || squared > 144) hurry(player, move);
}
