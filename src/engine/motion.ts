import { clamp } from "../model/clamp.ts";
import { engineTick, pitchLength, pitchWidth, staminaFloor, staminaScale } from "./constants.ts";
import type { EnginePlayer, MatchState } from "./match_state.ts";
import { distance } from "./pitch.ts";

/** A keeper's dive: m/s and m/s². */
export const diveSpeed = 8;
export const diveAcceleration = 26;

/** Top speed in m/s. */
export function maxSpeed(m: MatchState, player: EnginePlayer): number {
  return (
    (5.9 + 0.14 * player.attrs.pace) *
    (1 - (0.3 / staminaScale) * (1 - player.stamina)) *
    (1 + 0.012 * m.talk[player.team].morale)
  );
}

/** m/s² */
export function accel(player: EnginePlayer): number {
  return (2.8 + 0.17 * player.attrs.acceleration) * (1 - (0.2 / staminaScale) * (1 - player.stamina));
}

/** Share of his top speed at which a player hurries without sprinting. */
export function effort(player: EnginePlayer): number {
  return clamp((0.66 + 0.012 * player.attrs.workRate) * (0.7 + 0.3 * freshness(player)), 0.45, 0.95);
}

/** Seconds a standing player needs to cover some metres. */
export function reachTime(m: MatchState, player: EnginePlayer, metres: number): number {
  return reachTimeAt(maxSpeed(m, player), accel(player), metres);
}

export function reachTimeAt(topSpeed: number, acceleration: number, metres: number): number {
  const toTopSpeed = (topSpeed * topSpeed) / (2 * acceleration);
  return metres < toTopSpeed
    ? Math.sqrt((2 * metres) / acceleration)
    : topSpeed / acceleration + (metres - toTopSpeed) / topSpeed;
}

/** What a player does in one tick. */
export interface Move {
  /** where he goes, in world metres */
  x: number;
  y: number;
  sprint: boolean;
  /** factor on his top speed */
  effort: number;
  /** he brakes to stop on the point */
  arrive: boolean;
}

export function integrate(m: MatchState, player: EnginePlayer, move: Move): void {
  const { sprint, arrive } = move;
  const dx = move.x - player.x;
  const dy = move.y - player.y;
  const gap = Math.sqrt(dx * dx + dy * dy);
  const acceleration = accel(player);
  let speed = maxSpeed(m, player) * move.effort;
  if (!sprint) speed = Math.min(0.62 * speed, 0.9 * gap * (0.6 + 0.4 * (arrive ? 1 : freshness(player))));
  if (arrive) speed = Math.min(speed, Math.sqrt(2 * acceleration * 1.4 * Math.max(0, gap - 0.3)));
  if (gap < 0.35) speed = 0;

  const { vx, vy } = player;
  const share = gap > 1e-6 ? speed / gap : 0;
  const braking = speed * speed < vx * vx + vy * vy;
  const limit = acceleration * engineTick * (braking ? 1.8 : 1);
  accelerate(player, dx * share - vx, dy * share - vy, limit);

  const beyond = player.keeper ? -0.2 : 2;
  player.x = clamp(player.x + player.vx * engineTick, -beyond, pitchLength + beyond);
  player.y = clamp(player.y + player.vy * engineTick, -2, pitchWidth + 2);
  tire(m, player);
}

/** Moves the keeper one tick toward the dive target of the shot in flight. */
export function dive(m: MatchState, keeper: EnginePlayer): void {
  const { diveTo } = m;
  const { shot } = m.ball;
  if (!diveTo || !shot) return;
  const reaction = 0.1 + (20 - keeper.attrs.reflexes) * 0.008;
  const left = shot.t0 + shot.tf - m.t;
  const gap = distance(keeper.x, keeper.y, diveTo.x, diveTo.y);
  const diving = m.t >= shot.t0 + reaction && gap > 0.15;
  const share = diving ? Math.min(diveSpeed, (gap / Math.max(0.12, left)) * 1.2) / gap : 0;
  accelerate(
    keeper,
    (diveTo.x - keeper.x) * share - keeper.vx,
    (diveTo.y - keeper.y) * share - keeper.vy,
    diveAcceleration * engineTick,
  );
  keeper.x = clamp(keeper.x + keeper.vx * engineTick, 0.2, pitchLength - 0.2);
  keeper.y += keeper.vy * engineTick;
}

function freshness(player: EnginePlayer): number {
  return clamp((player.stamina - staminaFloor) / (1 - staminaFloor), 0, 1);
}

/** Changes a velocity as wished, but by at most `limit` m/s. */
function accelerate(player: EnginePlayer, dvx: number, dvy: number, limit: number): void {
  const change = Math.sqrt(dvx * dvx + dvy * dvy);
  const share = change > limit ? limit / change : 1;
  player.vx += dvx * share;
  player.vy += dvy * share;
}

function tire(m: MatchState, player: EnginePlayer): void {
  const speed = Math.sqrt(player.vx * player.vx + player.vy * player.vy);
  let drain = speed > 5.5 ? 0.0011 : speed > 3 ? 0.0003 : -0.00006;
  if (drain > 0 && player.team !== m.lastPossession) {
    const { pressing } = m.teams[player.team].tactics;
    drain *= 1 + 2.4 * pressing * pressing;
  }
  const change = staminaScale * drain * engineTick * (1.45 - player.attrs.stamina / 20);
  // clamp() would leave a number on the heap for every player and tick
  player.stamina = Math.max(staminaFloor, Math.min(1, player.stamina - change));
}
