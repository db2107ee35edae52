/*
 * Runs the ball's share of a tick in one of two ways. An owned ball is put in front of its
 * carrier, who may then be tackled or make his decision; a loose ball flies in four small steps,
 * each checked for shots, the lines, headers and control. As soon as one of these settles the
 * play, the rest of the tick is skipped.
 */
import { tryControl } from "./ball_control.ts";
import { stepBallPhysics } from "./ball_flight.ts";
import { tackles } from "./challenges.ts";
import { ballSubStep } from "./constants.ts";
import { aerialDuel } from "./crosses.ts";
import { decide } from "./decision.ts";
import type { EnginePlayer, MatchState } from "./match_state.ts";
import { outOfPlay } from "./out_of_play.ts";
import { attackDirection, distance, toAttackingX } from "./pitch.ts";
import { opponentDistance } from "./queries.ts";
import { resolveShotFlight } from "./shot_outcome.ts";

/** The ball's part of a tick of open play, after the players have moved. */
export function updateBall(m: MatchState): void {
  const { owner } = m.ball;
  if (owner) playOwnedBall(m, owner);
  else playLooseBall(m);
}

function playOwnedBall(m: MatchState, carrier: EnginePlayer): void {
  const { ball } = m;
  m.subStep = 0;
  carryBall(m, carrier);
  if (outOfPlay(m)) return;
  if (!ball.inHands) {
    hurryDecision(m, carrier);
    tackles(m);
  }
  // The owner is read again because a tackle may have taken the ball from the carrier or left it
  // loose.
  if (ball.owner && m.t >= m.decideAt) decide(m, ball.owner);
}

function carryBall(m: MatchState, carrier: EnginePlayer): void {
  const { ball } = m;
  const { x, y, vx, vy } = carrier;
  const ahead = ball.inHands ? 0.2 : 0.55;
  const speed = Math.sqrt(vx * vx + vy * vy);
  // Below this speed the direction of running means little and could divide by zero, so the ball
  // lies toward the goal he attacks.
  const runs = speed > 0.3;
  ball.x = x + ahead * (runs ? vx / speed : attackDirection(m, carrier.team));
  ball.y = y + ahead * (runs ? vy / speed : 0);
  ball.z = ball.inHands ? 1 : 0;
  ball.vx = vx;
  ball.vy = vy;
  ball.vz = 0;
}

/** An opponent close by may make him play sooner, above all near his own goal. */
function hurryDecision(m: MatchState, carrier: EnginePlayer): void {
  if (m.carry || m.decideAt - m.t <= 0.15) return;
  const deep = toAttackingX(m, carrier.team, carrier.x) < 40;
  if (opponentDistance(m, carrier) > (deep ? 4 : 2.4)) return;
  // With decisions of 10 the chance per tick is 0.9 * 0.9 = 0.81 when deep and 0.25 * 0.9 = 0.225
  // elsewhere.
  if (m.rng.chance((deep ? 0.9 : 0.25) * (0.6 + 0.03 * carrier.attrs.decisions))) m.decideAt = m.t + 0.1;
}

function playLooseBall(m: MatchState): void {
  const { ball } = m;
  // In one whole tick a ball at 30 m/s covers 3 m and could jump past a player who reaches only
  // one.
  for (let step = 1; step <= 4; step++) {
    stepBallPhysics(ball, ballSubStep);
    m.subStep = step;
    if (ball.kind === "shot") {
      if (resolveShotFlight(m)) return;
      // Slower than 0.6 m/s along the ground it is no longer a shot, and players may control it in
      // this same step.
      if (ball.z < 0.2 && ball.vx * ball.vx + ball.vy * ball.vy < 0.36) ball.kind = "free";
    }
    if (outOfPlay(m)) return;
    if (ball.kind === "cross" && ball.landing) {
      const { x, y } = ball.landing;
      const coming = ball.z < 2.9 && ball.vz < 0 && distance(ball.x, ball.y, x, y) < 6;
      if (coming && aerialDuel(m)) return;
      // While the cross is high or rising nobody may control it. Once it is low it becomes a free
      // ball and goes on to tryControl below.
      if (ball.z > 1.5 || ball.vz > 0) continue;
      ball.kind = "free";
      ball.landing = null;
    }
    if (ball.kind === "shot") continue;
    tryControl(m);
    // A restart appears here when the player who got to the ball was offside.
    if (ball.owner || m.restart) return;
  }
}
