import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { otherTeam, toAttackingX } from "./pitch.ts";
import { opponentDistance } from "./queries.ts";
import { awardFreeKick } from "./restart_awards.ts";

/** Hands a player the ball; his first decision comes after `delay` seconds. */
export function giveBall(m: MatchState, player: EnginePlayer, delay: number): void {
  const { ball } = m;
  ball.sx = 0;
  ball.sy = 0;
  ball.owner = player;
  ball.last = player;
  ball.kind = "free";
  ball.x = player.x;
  ball.y = player.y;
  m.decideAt = m.t + delay;
  m.carry = null;
  m.carries = 0;
  if (player.team !== m.lastPossession) {
    m.possessionChangedAt = m.t;
    m.possessionWonX = player.x;
    m.lastPossession = player.team;
  }
}

/** Seconds that a player who has just won the ball takes before he decides. */
export function receiveDelay(m: MatchState, player: EnginePlayer): number {
  const gap = opponentDistance(m, player);
  let delay = m.rng.range(1.6, 3.8) * (1.2 - 0.4 * m.teams[player.team].tactics.tempo);
  if (gap < 4) delay *= 0.55;
  if (gap < 7 && toAttackingX(m, player.team, player.x) < 35) delay *= 0.35;
  if (m.t - m.possessionChangedAt < 4) delay *= 0.55;
  return delay * (1.2 - 0.015 * player.attrs.decisions);
}

/** The side won the ball moments ago, far enough from the goal it attacks to break out. */
export function isCountering(m: MatchState, team: TeamNumber): boolean {
  return m.t - m.possessionChangedAt < 5 && toAttackingX(m, team, m.possessionWonX) < 55;
}

/** Settles whether the pass in flight arrived. */
export function closePass(m: MatchState, ok: boolean): void {
  const pass = m.pendingPass;
  if (!pass) return;
  if (ok) m.stats[pass.team].passesOk++;
  pass.ev.ok = ok;
  m.pendingPass = null;
}

/** Gives offside against a player who received the ball from an offside position. */
export function callOffside(m: MatchState, player: EnginePlayer): void {
  m.stats[player.team].offsides++;
  logEvent(m, "offside", player.team, { player: player.def.id, x: player.x, y: player.y });
  closePass(m, false);
  awardFreeKick(m, otherTeam(player.team), player.x, player.y, m.rng.range(18, 28));
  m.ball.offsideTarget = null;
  m.ball.offsideSet = null;
}
