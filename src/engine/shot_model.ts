import { clamp } from "../model/clamp.ts";
import { atan2, exp } from "../model/exact_math.ts";
import { goalHalfWidth, inPenaltyArea, pitchCentreY, pitchLength } from "./constants.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { diveAcceleration, diveSpeed } from "./motion.ts";
import { distance, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { gk } from "./queries.ts";

/*
 * How good a shot is. All positions are in the attacking coordinates of the shooting side; nothing here draws or
 * changes anything.
 */

export const penaltyXg = 0.76;
const xgScale = 1.23;
/** Share of a block chance that the xG discounts twice. */
export const blockShare = 0.25;
/** m/s at which a shot is taken to travel when the keeper's reach is judged. */
const keeperReachShotSpeed = 21;

export function logistic(v: number): number {
  return 1 / (1 + exp(-v));
}

export function goalDistance(x: number, y: number): number {
  return distance(x, y, pitchLength, pitchCentreY);
}

/** Radians between the lines to the two posts. */
export function goalMouthAngle(x: number, y: number): number {
  const depth = pitchLength - x;
  const side = Math.abs(y - pitchCentreY);
  const angle = atan2(2 * goalHalfWidth * depth, depth * depth + side * side - goalHalfWidth * goalHalfWidth);
  return angle < 0 ? angle + Math.PI : angle;
}

/** xG by position alone. */
export function shotExpectedGoals(x: number, y: number, header = false): number {
  return logistic(
    -1.0623 - 0.1078 * goalDistance(x, y) + 1.5925 * goalMouthAngle(x, y) - (header ? 1.0047 : 0),
  );
}

/** The error function (Abramowitz and Stegun 7.1.26). */
function erf(v: number): number {
  const size = Math.abs(v);
  const t = 1 / (1 + 0.3275911 * size);
  const series =
    t * (0.254829592 + t * (-0.284496736 + t * (1.421413741 + t * (-1.453152027 + t * 1.061405429))));
  const value = 1 - series * exp(-size * size);
  return v < 0 ? -value : value;
}

/** Shot quality without the goalkeeper. */
export function shotQualityNormal(
  m: MatchState,
  shooter: EnginePlayer,
  x: number,
  y: number,
  pressed: number,
  header: boolean,
): number {
  const { attrs: a } = shooter;
  const skill = header ? a.heading : goalDistance(x, y) > 20 ? a.longShots : a.finishing;
  return (
    shotExpectedGoals(x, y, header) *
    (0.7 + skill * 0.03) *
    (1 - 0.4 * pressed) *
    (0.85 + a.composure * 0.0075) *
    crowdFactor(m, shooter.team, x, y)
  );
}

/** Shot quality with what the goalkeeper leaves open. */
export function shotQuality(
  m: MatchState,
  shooter: EnginePlayer,
  x: number,
  y: number,
  pressed: number,
  header: boolean,
): number {
  const quality = shotQualityNormal(m, shooter, x, y, pressed, header);
  const { cover } = keeperCover(m, shooter.team, x, y);
  if (cover === 1) return quality;
  const { finishing, heading } = shooter.attrs;
  const onTarget = clamp(
    onTargetBase(goalDistance(x, y)) + (finishing - 10) * 0.012 + 0.6 * quality,
    quality + 0.05,
    0.92,
  );
  const accuracy =
    openAccuracy(header ? heading : finishing, x, y, pressed, header) *
    Math.sqrt(crowdFactor(m, shooter.team, x, y));
  return openGoal(quality, onTarget, accuracy, cover).pGoal;
}

/** Chance of an average player to hit the target from so far, before the quality of the chance counts. */
export function onTargetBase(metres: number): number {
  return 0.38 - Math.max(0, metres - 12) * 0.006;
}

/** Metres that a keeper reaches sideways in some seconds. */
export function keeperReach(keeper: EnginePlayer, seconds: number, delay: number): number {
  const reaction = 0.08 + (20 - keeper.attrs.reflexes) * 0.007 + delay;
  const moving = Math.max(0, seconds - reaction);
  const toTopSpeed = diveSpeed / diveAcceleration;
  const moved =
    moving < toTopSpeed
      ? 0.5 * diveAcceleration * moving * moving
      : 0.5 * diveAcceleration * toTopSpeed * toTopSpeed + diveSpeed * (moving - toTopSpeed);
  return 0.9 + Math.min(moved, 2.5);
}

const mouthPoints = 21;
const mouthStep = (2 * goalHalfWidth - 0.4) / (mouthPoints - 1);

export interface MouthCover {
  /** share of the goal mouth that the keeper reaches */
  frac: number;
  /** attacking y of the middle of the widest gap */
  gapY: number;
}

/** What a keeper standing at (keeperX, keeperY) reaches of a shot from (x, y). */
function mouthCover(
  keeper: EnginePlayer,
  keeperX: number,
  keeperY: number,
  delay: number,
  x: number,
  y: number,
): MouthCover {
  let covered = 0;
  let gap = 0;
  let widest = 0;
  let gapY = pitchCentreY;
  for (let point = 0; point < mouthPoints; point++) {
    const targetY = pitchCentreY - goalHalfWidth + 0.2 + mouthStep * point;
    if (reachesShot(keeper, keeperX, keeperY, delay, x, y, targetY)) {
      covered++;
      gap = 0;
    } else if (++gap > widest) {
      widest = gap;
      gapY = targetY - ((gap - 1) / 2) * mouthStep;
    }
  }
  return { frac: covered / mouthPoints, gapY };
}

/** Tries four points of the shot's line, from the one nearest to the keeper to the goal line. */
function reachesShot(
  keeper: EnginePlayer,
  keeperX: number,
  keeperY: number,
  delay: number,
  x: number,
  y: number,
  targetY: number,
): boolean {
  const length = distance(x, y, pitchLength, targetY) || 1;
  const ux = (pitchLength - x) / length;
  const uy = (targetY - y) / length;
  const foot = clamp((keeperX - x) * ux + (keeperY - y) * uy, 0, length);
  for (let k = 0; k < 4; k++) {
    const along = foot + ((length - foot) * k) / 3;
    const gap = distance(keeperX, keeperY, x + ux * along, y + uy * along);
    if (gap <= keeperReach(keeper, along / keeperReachShotSpeed, delay)) return true;
  }
  return false;
}

export interface KeeperCover {
  /** 1 when the defending keeper covers all that an ideally placed one would */
  cover: number;
  gapY: number;
}

export function keeperCover(m: MatchState, team: TeamNumber, x: number, y: number): KeeperCover {
  const keeper = gk(m, otherTeam(team));
  if (!keeper) return { cover: 0, gapY: pitchCentreY };
  const metres = Math.max(1, goalDistance(x, y));
  const out = clamp(0.8 + 0.08 * metres, 0.8, 4.5);
  const ideal = mouthCover(
    keeper,
    pitchLength - (out * (pitchLength - x)) / metres,
    pitchCentreY + (out * (y - pitchCentreY)) / metres,
    0,
    x,
    y,
  );
  const actual = mouthCover(
    keeper,
    toAttackingX(m, team, keeper.x),
    toAttackingY(m, team, keeper.y),
    Math.max(0, keeper.stunnedUntil - m.t),
    x,
    y,
  );
  return { cover: clamp(actual.frac / Math.max(0.05, ideal.frac), 0, 1), gapY: actual.gapY };
}

/** Chance of putting the ball into an open goal. */
export function openAccuracy(skill: number, x: number, y: number, pressed: number, header: boolean): number {
  const metres = Math.max(0.5, goalDistance(x, y));
  const spread = (0.03 + (20 - skill) * 0.0024) * (1 + 0.8 * pressed) * (header ? 1.4 : 1);
  const halfAngle = Math.max(0, goalMouthAngle(x, y) / 2 - 0.3 / metres);
  const mishit = clamp(
    0.02 + Math.max(0, metres - 6) * 0.005 + 0.08 * pressed + (header ? 0.12 : 0),
    0.02,
    0.4,
  );
  return erf(halfAngle / (Math.SQRT2 * spread)) * (1 - mishit) * 0.97;
}

export interface ShotChances {
  pGoal: number;
  pOnTarget: number;
}

/** Moves the chances of a shot toward those at an open goal as the keeper's cover falls. */
export function openGoal(pGoal: number, pOnTarget: number, accuracy: number, cover: number): ShotChances {
  const open = clamp((0.9 - cover) / 0.6, 0, 1);
  if (open === 0) return { pGoal, pOnTarget };
  const weight = open * open * (3 - 2 * open);
  const onTarget = pOnTarget + Math.max(0, accuracy - pOnTarget) * weight;
  const saved = Math.max(0, pOnTarget - pGoal) * (1 - weight);
  return { pGoal: Math.max(pGoal, onTarget - saved), pOnTarget: onTarget };
}

/** The xG recorded for a shot; it knows nothing of the shooter's skill. */
export function shotXg(
  x: number,
  y: number,
  header: boolean,
  pressed: number,
  crowd: number,
  block: number,
  cover: number,
): number {
  const xg = clamp(
    shotExpectedGoals(x, y, header) *
      (1 - 0.4 * pressed) *
      crowd *
      ((1 - block) / (1 - blockShare * block)) *
      xgScale,
    0.005,
    0.95,
  );
  if (cover >= 1) return xg;
  const onTarget = clamp(onTargetBase(goalDistance(x, y)) + 0.6 * xg, xg + 0.05, 0.92);
  const accuracy = openAccuracy(10, x, y, pressed, header) * Math.sqrt(crowd) * (1 - block);
  return clamp(openGoal(xg, onTarget, accuracy, cover).pGoal, 0.005, 0.97);
}

/** Factor for the defenders in the shooting lane, and for a crowded penalty area. */
export function crowdFactor(m: MatchState, team: TeamNumber, x: number, y: number): number {
  const depth = pitchLength - x || 1;
  let factor = 1;
  for (const opponent of m.active[otherTeam(team)]) {
    if (opponent.keeper) continue;
    const ox = toAttackingX(m, team, opponent.x);
    if (ox <= x + 0.5 || ox > pitchLength) continue;
    const share = (ox - x) / depth;
    const laneY = y + (pitchCentreY - y) * share;
    const aside = Math.abs(toAttackingY(m, team, opponent.y) - laneY);
    if (aside < goalHalfWidth * share + 0.6) factor *= 0.86;
  }
  return factor * boxFactor(m, team, x);
}

function boxFactor(m: MatchState, team: TeamNumber, x: number): number {
  if (x < 80) return 1;
  let count = 0;
  for (const opponent of m.active[otherTeam(team)]) {
    const inside = inPenaltyArea(toAttackingX(m, team, opponent.x), toAttackingY(m, team, opponent.y));
    if (!opponent.keeper && inside) count++;
  }
  return Math.max(0.55, 1 - 0.085 * Math.max(0, count - 5));
}
