/*
 * Moves the ball in small steps, through the air or over grass, and uses the same steps to look
 * three seconds ahead. The prediction is kept in the match's pathCache, and interceptPoint walks
 * along it to find where a player can meet the ball. It reads whatever path is stored there, so
 * predictBall has to run first whenever the ball has moved or been played.
 */
import { ballSubStep, engineTick, gravity } from "./constants.ts";
import type { EnginePlayer, MatchState, MovingBall } from "./match_state.ts";
import { accel, maxSpeed, reachTimeAt } from "./motion.ts";

/**
 * Multiplied by the speed and again by the velocity, so the braking grows with the square: 20 m/s
 * loses 4.8 m/s each second.
 */
export const airDrag = 0.012;
/** Of a rolling ball: what a second takes from its speed. */
export const grassDrag = (speed: number): number => 0.75 + 0.06 * speed;

/**
 * One point for each tick; the 3 seconds used in interceptPoint depend on this number.
 */
const pathPoints = 30;
/** Numbers that `pathCache` holds for each point. */
const stride = 8;
export const pathLength = pathPoints * stride;

/** Advances a ball by some seconds, in place. */
export function stepBallPhysics(ball: MovingBall, seconds: number): void {
  // A ball on the ground that has just been struck upward has no height yet, so its vertical speed
  // must count too.
  if (ball.z > 0.01 || ball.vz > 0) fly(ball, seconds);
  else roll(ball, seconds);
}

function fly(ball: MovingBall, seconds: number): void {
  const drag = airDrag * Math.sqrt(ball.vx * ball.vx + ball.vy * ball.vy + ball.vz * ball.vz);
  ball.vx -= ball.vx * drag * seconds;
  ball.vy -= ball.vy * drag * seconds;
  if (ball.sx !== 0 || ball.sy !== 0) {
    ball.vx += ball.sx * seconds;
    ball.vy += ball.sy * seconds;
    // The curl fades by about half its strength per second.
    ball.sx *= 1 - 0.5 * seconds;
    ball.sy *= 1 - 0.5 * seconds;
  }
  ball.vz -= (ball.vz * drag + gravity) * seconds;
  // The new velocity is used for the move, so the size and order of the steps shape the path;
  // prediction and play must share both.
  ball.x += ball.vx * seconds;
  ball.y += ball.vy * seconds;
  ball.z += ball.vz * seconds;
  if (ball.z >= 0) return;
  ball.z = 0;
  // A fall at 4 m/s comes back up at 2. Below 1.5 the bounce is dropped, which ends the hopping
  // and lets the ball roll from the next step on.
  if (ball.vz < -1.5) {
    ball.vz *= -0.5;
    ball.vx *= 0.7;
    ball.vy *= 0.7;
    ball.sx *= 0.25;
    ball.sy *= 0.25;
  } else {
    ball.vz = 0;
  }
}

function roll(ball: MovingBall, seconds: number): void {
  const speed = Math.sqrt(ball.vx * ball.vx + ball.vy * ball.vy);
  if (speed === 0) return;
  // The limit at zero keeps drag from turning a nearly still ball around: at 0.01 m/s a step of
  // 0.025 s would take away about 0.019.
  const share = Math.max(0, speed - grassDrag(speed) * seconds) / speed;
  ball.vx *= share;
  ball.vy *= share;
  ball.x += ball.vx * seconds;
  ball.y += ball.vy * seconds;
}

/**
 * Working space shared by all predictions; predictBall overwrites it before each use.
 */
const trial = newMovingBall();

export function newMovingBall(): MovingBall {
  return { x: 0, y: 0, z: 0, vx: 0, vy: 0, vz: 0, sx: 0, sy: 0 };
}

export function copyMovingBall(from: MovingBall, to: MovingBall): void {
  to.x = from.x;
  to.y = from.y;
  to.z = from.z;
  to.vx = from.vx;
  to.vy = from.vy;
  to.vz = from.vz;
  to.sx = from.sx;
  to.sy = from.sy;
}

/**
 * Fills `pathCache` with the ball's path over the next three seconds. The real ball flies by the same steps, so
 * until somebody plays it the old path only moves up by one point and needs one more at its end.
 */
export function predictBall(m: MatchState): void {
  const path = m.pathCache;
  const { ball } = m;
  let known = 0;
  if (
    path[0] === ball.x &&
    path[1] === ball.y &&
    path[2] === ball.z &&
    path[3] === ball.vx &&
    path[4] === ball.vy &&
    path[5] === ball.vz &&
    path[6] === ball.sx &&
    path[7] === ball.sy
  ) {
    // The last slot keeps its old content until the loop below overwrites it, and the point before
    // it is where the path is carried on.
    path.copyWithin(0, stride);
    known = pathPoints - 1;
    const last = (known - 1) * stride;
    trial.x = path[last]!;
    trial.y = path[last + 1]!;
    trial.z = path[last + 2]!;
    trial.vx = path[last + 3]!;
    trial.vy = path[last + 4]!;
    trial.vz = path[last + 5]!;
    trial.sx = path[last + 6]!;
    trial.sy = path[last + 7]!;
  } else {
    copyMovingBall(ball, trial);
  }
  for (let at = known * stride; at < pathPoints * stride; at += stride) {
    for (let step = 0; step < 4; step++) stepBallPhysics(trial, ballSubStep);
    path[at] = trial.x;
    path[at + 1] = trial.y;
    path[at + 2] = trial.z;
    path[at + 3] = trial.vx;
    path[at + 4] = trial.vy;
    path[at + 5] = trial.vz;
    path[at + 6] = trial.sx;
    path[at + 7] = trial.sy;
  }
}

/** Where a player can meet the ball on its predicted path, and after how many seconds. */
export interface Intercept {
  x: number;
  y: number;
  t: number;
}

/**
 * Takes the first point that the player reaches in time and writes it into `found`. Failing that,
 * he gets the first one that he reaches without the margin, and failing that, the end of the path.
 */
export function interceptPoint(m: MatchState, player: EnginePlayer, found: Intercept): void {
  const path = m.pathCache;
  const { ball } = m;
  const topSpeed = maxSpeed(m, player);
  const acceleration = accel(player);
  const reach = player.keeper ? 1.6 : 0.9;
  const aimedAtHim = ball.kind === "pass" && ball.target === player;
  // The target of a pass starts after 0.1 s; for others an anticipation of 15 gives 0.55 - 0.18 =
  // 0.37 s.
  const reaction = aimedAtHim ? 0.1 : ball.kind === "pass" ? 0.55 - 0.012 * player.attrs.anticipation : 0.2;
  // For a pass through the air the receiver prefers a point where he can be waiting.
  const margin = aimedAtHim && (ball.z > 0.3 || ball.vz > 0) ? 0.3 : 0;
  // nobody runs faster than this and the ball not faster than that: most points are out of reach at a glance
  const runs = Math.max(topSpeed, Math.sqrt(player.vx * player.vx + player.vy * player.vy)) * 1.000001;
  // The curl can add speed for three seconds at most, hence the factor.
  const flies =
    Math.sqrt(ball.vx * ball.vx + ball.vy * ball.vy) + 3 * (Math.abs(ball.sx) + Math.abs(ball.sy));

  let fallback = -1;
  for (let point = 0; point < pathPoints; point++) {
    const at = point * stride;
    if (path[at + 2]! > 2.6) continue;
    const seconds = (point + 1) * engineTick;
    const dx = path[at]! - player.x;
    const dy = path[at + 1]! - player.y;
    const gap = Math.sqrt(dx * dx + dy * dy);
    const short = gap - reach - runs * Math.max(0, seconds - reaction) - 1e-6;
    if (short > 0) {
      // With 5 m missing and 2 m gained per tick at best, two further points are still out of
      // reach and are skipped; the loop's own step then leads to the third.
      point += Math.floor(short / ((runs + flies) * engineTick));
      continue;
    }
    const toRun = Math.max(0, gap - reach);
    const closing = gap > 0 ? (player.vx * dx + player.vy * dy) / gap : 0;
    const needed =
      (closing > 2 ? toRun / Math.max(closing, 0.6 * topSpeed) : reachTimeAt(topSpeed, acceleration, toRun)) +
      reaction;
    if (needed + margin <= seconds) {
      found.x = path[at]!;
      found.y = path[at + 1]!;
      found.t = seconds;
      return;
    }
    if (fallback < 0 && needed <= seconds) fallback = point;
  }
  const last = fallback < 0 ? pathPoints - 1 : fallback;
  found.x = path[last * stride]!;
  found.y = path[last * stride + 1]!;
  if (fallback >= 0) {
    found.t = (last + 1) * engineTick;
  } else {
    const dx = found.x - player.x;
    const dy = found.y - player.y;
    // At least 3, so nobody who misses the path is ranked ahead of a player who can reach it.
    found.t = 3 + Math.sqrt(dx * dx + dy * dy) / topSpeed;
  }
}
