/*
 * Sends the ball on its way as a pass or a clearance, and sets how long a carry or a pause lasts.
 * playPass and clearBall choose how the ball is struck, kickBall turns target, height and error
 * into velocity, and the callers then mark the ball with its kind, passer, target and offside
 * players. The formulas for flight time and ground speed also serve laneRisk, so its estimates
 * change with them.
 */
import { clamp } from "../model/clamp.ts";
import { atan2, cos, sin } from "../model/exact_math.ts";
import { airDrag } from "./ball_flight.ts";
import { ballSubStep, gravity, inPenaltyArea, pitchCentreY } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { isOffside, offsidePlayers } from "./offside.ts";
import { distance, toAttackingX, toAttackingY, toWorldX, toWorldY } from "./pitch.ts";
import { isCountering } from "./possession.ts";
import { opponentDistance, pressure } from "./queries.ts";

/** Seconds that a lofted ball flies over some metres. */
export function loftedFlightTime(metres: number): number {
  // 30 metres take 1.81 seconds.
  return 0.55 + 0.042 * metres;
}

/** Launch speed of a ground pass, so that it arrives at a comfortable pace. */
export function groundPassSpeed(metres: number): number {
  // The square of the speed falls by 2.6 for each metre rolled; groundRisk in lane_risk.ts uses
  // the same 2.6 and has to change with it. For 20 metres: arrival 7.6, launch about 10.5.
  const arrival = 6 + 0.08 * metres;
  return clamp(Math.sqrt(arrival * arrival + 2.6 * metres), 8, 27);
}

/** Launch speeds of a lofted ball that lands so many metres away after so many seconds. */
function solveLoftedFlight(metres: number, seconds: number): { vxy: number; vz: number } {
  // The first guess ignores drag. Each round flies the ball in small steps with drag, then scales
  // both speeds by how far range and time missed: reaching 27 of 30 metres raises vxy by a ninth.
  let vxy = metres / seconds;
  let vz = (gravity * seconds) / 2;
  for (let round = 0; round < 4; round++) {
    let forward = vxy;
    let upward = vz;
    let height = 0.01;
    let reached = 0;
    let time = 0;
    for (let step = 0; step < 400 && height > 0; step++) {
      const drag = airDrag * Math.sqrt(forward * forward + upward * upward);
      forward -= forward * drag * ballSubStep;
      upward -= (upward * drag + gravity) * ballSubStep;
      reached += forward * ballSubStep;
      height += upward * ballSubStep;
      time += ballSubStep;
    }
    // The lower bounds here and below keep a very short flight from blowing up the factors.
    vxy *= metres / Math.max(1, reached);
    vz *= seconds / Math.max(0.2, time);
  }
  return { vxy, vz };
}

/** Factor on the flight time of a lofted pass; `fromX` and `toX` in attacking coordinates. */
export function loftFlight(
  m: MatchState,
  team: TeamNumber,
  fromX: number,
  toX: number,
  through: boolean,
): number {
  // Balls that gain less than 15 metres keep their full flight time.
  if (toX < fromX + 15) return 1;
  const factor = 1 - 0.18 * m.teams[team].tactics.directness;
  // Directness 0.5 gives 0.91, which a through ball or a counter lowers to 0.85; directness 1
  // gives 0.82 and keeps it.
  return through || isCountering(m, team) ? Math.min(factor, 0.85) : factor;
}

/** Launches the ball toward a point; `error` is the spread of its direction in radians. */
export function kickBall(
  m: MatchState,
  player: EnginePlayer,
  x: number,
  y: number,
  lofted: boolean,
  error: number,
  flightScale = 1,
): void {
  const { ball, rng } = m;
  // The ball is set free here, but its kind, passer, target and offside marks keep the last kick's
  // values until the caller sets them.
  ball.owner = null;
  ball.inHands = false;
  ball.last = player;
  ball.sx = 0;
  ball.sy = 0;
  m.kickedAt = m.t;
  m.kicker = player;
  m.carry = null;
  const metres = distance(ball.x, ball.y, x, y);
  const direction = atan2(y - ball.y, x - ball.x) + rng.gauss() * error;
  const power = 1 + rng.gauss() * error * 0.7;
  let speed: number;
  if (lofted) {
    const { vxy, vz } = solveLoftedFlight(metres, loftedFlightTime(metres) * flightScale);
    // The power error touches the horizontal speed alone, so a mishit falls short or long while
    // its upward launch speed is as planned.
    speed = vxy * power;
    ball.vz = vz;
    ball.z = Math.max(ball.z, 0.01);
  } else {
    speed = groundPassSpeed(metres) * power;
    ball.vz = 0;
    ball.z = 0;
  }
  ball.vx = cos(direction) * speed;
  ball.vy = sin(direction) * speed;
}

export interface PassOptions {
  lofted: boolean;
  /** the receiver stands in an offside position */
  offside?: boolean;
  through?: boolean;
  /** from a throw-in, goal kick or corner nobody can be offside */
  fromRestart?: boolean;
}

/** Plays the ball to a point, meant for a team-mate. */
export function playPass(
  m: MatchState,
  passer: EnginePlayer,
  receiver: EnginePlayer,
  x: number,
  y: number,
  { lofted, offside = false, through = false, fromRestart = false }: PassOptions,
): void {
  const { ball } = m;
  const { team, attrs: a } = passer;
  const fromX = toAttackingX(m, team, ball.x);
  const toX = toAttackingX(m, team, x);
  // In radians: with passing and technique at 10 and no pressure the spread is 0.057, beyond 30
  // metres 0.063.
  const error =
    (0.012 + (20 - a.passing) * 0.003 + (20 - a.technique) * 0.0015) *
    (1 + 0.8 * pressure(m, passer)) *
    (distance(ball.x, ball.y, x, y) > 30 ? 1.1 : 1);
  // The distance from the middle of the pitch is the same for both sides, so ball.y needs no
  // turning.
  const cross =
    lofted &&
    fromX > 70 &&
    Math.abs(ball.y - pitchCentreY) > 13 &&
    inPenaltyArea(toX, toAttackingY(m, team, y));
  m.stats[team].passes++;
  if (cross) m.stats[team].crosses++;
  const ev = logEvent(m, cross ? "cross" : "pass", team, {
    player: passer.def.id,
    other: receiver.def.id,
    x: ball.x,
    y: ball.y,
    x2: x,
    y2: y,
    detail: through ? "through" : lofted ? "long" : undefined,
  });
  // The logged event is kept here, so that its outcome can be entered once it is known.
  m.pendingPass = { team, passer, ev };
  kickBall(m, passer, x, y, lofted, error, lofted ? loftFlight(m, team, fromX, toX, through) : 1);
  ball.kind = "pass";
  ball.passer = passer;
  ball.target = receiver;
  ball.offsideTarget = offside && !fromRestart ? receiver : null;
  ball.offsideSet = fromRestart ? null : offsidePlayers(m, passer);
}

/** Hits the ball upfield, to a free forward if there is one. */
export function clearBall(m: MatchState, player: EnginePlayer, fromRestart = false): void {
  const { ball, rng } = m;
  const { team } = player;
  const offsideSet = fromRestart ? null : offsidePlayers(m, player);
  let x = rng.range(55, 80);
  let y = rng.range(10, 58);
  const mate = furthestForward(m, player);
  // He needs room himself, and the forward must be onside and more than 20 metres ahead; otherwise
  // the random point stands.
  if (mate && opponentDistance(m, player) > 2.2 && !isOffside(m, mate, ball.x)) {
    const mateX = toAttackingX(m, team, mate.x);
    if (mateX > toAttackingX(m, team, player.x) + 20) {
      x = clamp(mateX + 3, 25, 92);
      y = clamp(toAttackingY(m, team, mate.y) + rng.range(-3, 3), 5, 63);
    }
  }
  const toX = toWorldX(m, team, x);
  const toY = toWorldY(m, team, y);
  // An outfield player's clearance is neither counted nor logged as a pass here.
  if (player.keeper) {
    m.stats[team].passes++;
    const ev = logEvent(m, "pass", team, {
      player: player.def.id,
      x: player.x,
      y: player.y,
      x2: toX,
      y2: toY,
    });
    m.pendingPass = { team, passer: player, ev };
  }
  kickBall(m, player, toX, toY, true, 0.12, 0.85);
  ball.kind = "clear";
  ball.passer = player;
  ball.target = null;
  ball.offsideTarget = null;
  ball.offsideSet = offsideSet;
}

function furthestForward(m: MatchState, player: EnginePlayer): EnginePlayer | null {
  let found: EnginePlayer | null = null;
  let furthest = -Infinity;
  for (const mate of m.active[player.team]) {
    const x = toAttackingX(m, player.team, mate.x);
    if (mate === player || mate.keeper || x <= furthest) continue;
    furthest = x;
    found = mate;
  }
  return found;
}

/** The carrier runs with the ball toward a point until his next decision. */
export function startCarry(m: MatchState, player: EnginePlayer, x: number, y: number): void {
  m.carry = { x, y };
  m.carries++;
  // Tempo shortens the wait: the factor is 1.2 at tempo 0 and 0.8 at tempo 1.
  m.decideAt = m.t + m.rng.range(0.45, 0.9) * (1.2 - 0.4 * m.teams[player.team].tactics.tempo);
}

export function holdBall(m: MatchState): void {
  m.carry = null;
  m.decideAt = m.t + m.rng.range(0.3, 0.7);
}
