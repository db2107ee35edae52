/*
 * Settles who gets a loose ball that has come within reach. From each side the nearest player who
 * may play it is taken, a duel picks one of the two, and he is either called offside or given a
 * chance to control the ball. Success hands him possession and closes the pending pass; failure
 * knocks the ball loose but keeps that pass open, so a later touch by the same player still counts
 * as receiving it.
 */
import { clamp } from "../model/clamp.ts";
import { atan2, cos, sin } from "../model/exact_math.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";
import { callOffside, closePass, giveBall, receiveDelay } from "./possession.ts";
import { nearestDistance, ownBox } from "./queries.ts";

/**
 * The longest reach of all, so its square also serves as a cheap first filter before a root is
 * taken.
 */
const keeperReach = 1.7;

/** One attempt of the players around a loose ball to bring it under control. */
export function tryControl(m: MatchState): void {
  const { ball } = m;
  if (ball.z > 2.7) return;
  const speed = Math.sqrt(ball.vx * ball.vx + ball.vy * ball.vy + ball.vz * ball.vz);
  const receiver = contestedReceiver(m);
  if (!receiver) {
    // A ball that has all but stopped is no longer a pass, so its target loses his advantages in
    // the duel and in control.
    if (speed < 0.3) ball.kind = "free";
    return;
  }
  // This comes before the chance is drawn, so even a touch that would have failed is called, and
  // before takeBall and loseTouch clear the marks.
  if (receiver === ball.offsideTarget || ball.offsideSet?.includes(receiver)) {
    callOffside(m, receiver);
    return;
  }
  // The limits keep a hard ball from being hopeless: a free one at 30 m/s with a first touch of 10
  // gives 0.85 - 0.4 - 0.49 = -0.04, which is raised to 0.15.
  if (m.rng.chance(clamp(controlChance(m, receiver, speed), 0.15, 0.99))) takeBall(m, receiver, speed);
  else loseTouch(m, receiver, speed);
}

/** The nearest player within reach, unless the nearest of the other side wins the ball from him. */
function contestedReceiver(m: MatchState): EnginePlayer | null {
  const { ball } = m;
  let home: EnginePlayer | null = null;
  let away: EnginePlayer | null = null;
  let homeGap = Infinity;
  let awayGap = Infinity;
  for (let i = 0; i < m.players.length; i++) {
    const player = m.players[i]!;
    const dx = player.x - ball.x;
    const dy = player.y - ball.y;
    const squared = dx * dx + dy * dy;
    // also passes over players who are off: their distance is not a number
    if (!(squared < keeperReach * keeperReach)) continue;
    const gap = Math.sqrt(squared);
    if (gap >= controlReach(m, player) || !mayPlayBall(m, player, dx, dy)) continue;
    if (player.team === 0 && gap < homeGap) {
      home = player;
      homeGap = gap;
    } else if (player.team === 1 && gap < awayGap) {
      away = player;
      awayGap = gap;
    }
  }
  // With only one side in reach there is no duel, and no random numbers are used up.
  if (!home || !away) return home ?? away;
  const [first, challenger] = homeGap <= awayGap ? [home, away] : [away, home];
  // Each draws up to 8 points, so a challenger whose score is 8 or more below the other's cannot
  // win, and a tie stays with the nearer player.
  const challenge = duelScore(m, challenger) + m.rng.range(0, 8);
  return challenge > duelScore(m, first) + m.rng.range(0, 8) ? challenger : first;
}

function controlReach(m: MatchState, player: EnginePlayer): number {
  // Outside his own box a keeper reaches no further than anybody else.
  if (player.keeper && ownBox(m, player)) return keeperReach;
  return m.ball.z > 1.6 ? 1.2 : 1;
}

/** The kicker must let the ball go, and nobody stops a ball that has just been struck away from him. */
function mayPlayBall(m: MatchState, player: EnginePlayer, dx: number, dy: number): boolean {
  if (player.off || player.stunnedUntil > m.t) return false;
  const { ball, kicker } = m;
  const sinceKick = m.t - m.kickedAt;
  if (player === kicker) return sinceKick >= 0.3;
  // The offset runs from the ball to the player, so a negative product means that the ball is
  // moving away from him. An opponent in front of the kick can still block it at once.
  const behind = dx * ball.vx + dy * ball.vy < 0;
  return !(kicker && kicker.team !== player.team && sinceKick < 0.15 && behind);
}

function duelScore(m: MatchState, player: EnginePlayer): number {
  const { attrs: a } = player;
  // The weights add up to 1 in both cases, so scores for high and low balls stay on the scale of
  // the attributes.
  const strength =
    m.ball.z > 1.4
      ? 0.4 * a.heading + 0.4 * a.jumping + 0.2 * a.strength
      : 0.4 * a.anticipation + 0.3 * a.strength + 0.3 * a.firstTouch;
  return strength + (isPassTo(m, player) ? 1.5 : 0);
}

function isPassTo(m: MatchState, player: EnginePlayer): boolean {
  return m.ball.kind === "pass" && m.ball.target === player;
}

function isPassOfOpponent(m: MatchState, player: EnginePlayer): boolean {
  // A lost touch clears both fields, so a ball picked up after one is not counted as an
  // interception.
  const { kind, passer } = m.ball;
  return kind === "pass" && passer !== null && passer.team !== player.team;
}

function controlChance(m: MatchState, receiver: EnginePlayer, speed: number): number {
  const { firstTouch, anticipation, handling } = receiver.attrs;
  let chance: number;
  // This has to be asked first, or a pass back to the keeper in his box would be judged by his
  // first touch instead of his handling.
  if (receiver.keeper && ownBox(m, receiver)) {
    chance = 0.9 + 0.004 * handling - 0.01 * Math.max(0, speed - 20);
  } else if (isPassTo(m, receiver)) {
    const pressed = nearestDistance(m, otherTeam(receiver.team), receiver) < 1.5;
    // A first touch of 15 on a pass at 20 m/s under pressure gives 0.95 + 0.02 - 0.06 - 0.06 =
    // 0.85.
    chance = 0.95 + 0.004 * (firstTouch - 10) - 0.012 * Math.max(0, speed - 15) - (pressed ? 0.06 : 0);
  } else if (isPassOfOpponent(m, receiver)) {
    chance = 0.72 + 0.015 * (anticipation - 10) - 0.02 * Math.max(0, speed - 12);
  } else {
    // Above 16 m/s both deductions apply, 0.055 for each further m/s: at 20 m/s an average touch
    // of 10 gives 0.85 - 0.2 - 0.14 = 0.51.
    chance =
      0.85 + 0.01 * (firstTouch - 10) - 0.02 * Math.max(0, speed - 10) - 0.035 * Math.max(0, speed - 16);
  }
  return m.ball.z > 1.6 ? chance - 0.08 : chance;
}

function takeBall(m: MatchState, receiver: EnginePlayer, speed: number): void {
  const { ball, pendingPass } = m;
  ball.offsideTarget = null;
  ball.offsideSet = null;
  // False without a pending pass, and also when the passer gets to his own pass first.
  const isReceived = pendingPass?.team === receiver.team && pendingPass.passer !== receiver;
  if (isPassOfOpponent(m, receiver)) {
    logEvent(m, "interception", receiver.team, {
      player: receiver.def.id,
      x: receiver.x,
      y: receiver.y,
    });
  } else if (isReceived && (ball.passer === pendingPass.passer || ball.last === receiver)) {
    // also a cross that nobody has headed, and a ball that had run off him
    m.lastReception = { from: pendingPass.passer, to: receiver, t: m.t };
  }
  closePass(m, isReceived);
  // A slow ball on the ground stays at the keeper's feet, where he can be tackled; one in his
  // hands he holds for two to five seconds.
  ball.inHands = receiver.keeper && ownBox(m, receiver) && (ball.z > 0.5 || speed > 6);
  giveBall(m, receiver, ball.inHands ? m.rng.range(2, 5) : receiveDelay(m, receiver));
}

/** It runs off him. */
function loseTouch(m: MatchState, receiver: EnginePlayer, speed: number): void {
  const { ball } = m;
  // a defender's touch leaves the attackers offside, one of their own plays them on
  if (ball.offsideSet?.[0]?.team === receiver.team) ball.offsideSet = null;
  // The ball goes off up to 1.2 radians, about 69 degrees, to either side of its course.
  const direction = atan2(ball.vy, ball.vx) + m.rng.range(-1.2, 1.2);
  // A ball at 10 m/s leaves at 3.5; below about 5.7 the minimum of 2 applies.
  const loose = Math.max(2, 0.35 * speed);
  ball.vx = cos(direction) * loose;
  ball.vy = sin(direction) * loose;
  ball.vz = ball.z > 0.5 ? 1 : 0;
  // By this takeBall recognises him at his next touch, now that the ball's passer is cleared.
  ball.last = receiver;
  ball.kind = "free";
  ball.passer = null;
  ball.target = null;
  ball.offsideTarget = null;
}
