/*
 * Carries a restart from the stopped ball to the kick. beginSetup turns m.restart into m.setup,
 * with a spot for each man on the pitch, a taker and an end time; setupStep then walks the players
 * there, and finishSetup clears the set-up and lets the taker play. The three share nothing but
 * the match state and return at once if their part of it is empty. None of them looks at the end
 * time, so the caller has to decide when to finish.
 */
import { clamp } from "../model/clamp.ts";
import { pitchCentreY, pitchLength, pitchWidth, restartDistance } from "./constants.ts";
import { crossFrom } from "./crosses.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, Point, Restart, RestartKind } from "./match_state.ts";
import { integrate, type Move } from "./motion.ts";
import { attackDirection, distance, keepInside, otherTeam, toWorldX } from "./pitch.ts";
import { giveBall } from "./possession.ts";
import { isCrossFk, isDirectFk, restartSpots } from "./set_piece_spots.ts";
import { pickTaker } from "./set_piece_takers.ts";
import { shoot } from "./shooting.ts";
import { applyPendingSubs } from "./substitutions.ts";

/** The longest set-up that is played, in seconds; the rest of the dead time passes at once. */
export const setPieceSetupTime: Readonly<Record<RestartKind, number>> = {
  kickoff: 2.5,
  throwin: 2.2,
  goalkick: 3.2,
  corner: 4.5,
  freekick: 4,
  penalty: 4.5,
};

/** Turns the pending restart into a set-up: everybody gets a spot to walk to. */
export function beginSetup(m: MatchState): void {
  const { restart } = m;
  if (!restart) return;
  // Taken off the state first, so one restart is set up just once.
  m.restart = null;
  // Comes before the spots and the taker are chosen, so that both are based on the line-up after
  // the changes.
  applyPendingSubs(m);
  // A throw-in with 10 seconds dead shows 2.2 and skips 7.8; a dead time below the limit is shown
  // in full.
  const shown = Math.min(setPieceSetupTime[restart.kind], restart.dead);
  m.t += restart.dead - shown;
  stopPlay(m, restart);

  const spots = restartSpots(m, restart);
  const taker = pickTaker(m, restart);
  // Replaces the place from restartSpots, which takes no account of who kicks.
  spots[taker.index] = kickSpot(m, restart);
  // A corner shown for 4.5 seconds gives 3.4 * 3.3 = 11.22 metres; at 1.2 seconds or less the
  // reach is 0 and everybody is put right on his spot.
  const reach = 3.4 * Math.max(0, shown - 1.2);
  for (const player of m.players) {
    const spot = spots[player.index];
    if (spot) bringWithin(player, spot, reach);
  }
  m.setup = { r: restart, until: m.t + shown, spots, taker };
  if (!m.shootout) logRestart(m, restart, taker);
}

function stopPlay(m: MatchState, { x, y }: Restart): void {
  const { ball } = m;
  placeBall(m, x, y, 0);
  ball.kind = "dead";
  ball.owner = null;
  ball.passer = null;
  ball.target = null;
  ball.offsideTarget = null;
  ball.offsideSet = null;
  ball.inHands = false;
  ball.shot = null;
  ball.landing = null;
  m.pendingPass = null;
  m.carry = null;
  // Runs and stuns belong to the play that has ended and must not carry over into the walk.
  for (const player of m.players) {
    player.run = null;
    player.stunnedUntil = 0;
  }
}

function placeBall({ ball }: MatchState, x: number, y: number, z: number): void {
  ball.x = x;
  ball.y = y;
  ball.z = z;
  ball.vx = 0;
  ball.vy = 0;
  ball.vz = 0;
  ball.sx = 0;
  ball.sy = 0;
}

/** Just behind the ball; a thrower stands inside the touchline. */
function kickSpot(m: MatchState, { kind, team, x, y }: Restart): Point {
  return {
    x: clamp(x - attackDirection(m, team) * 0.6, 0, pitchLength),
    y: kind === "throwin" ? (y < pitchCentreY ? 0.4 : pitchWidth - 0.4) : y,
  };
}

/** Moves a player straight toward his spot until he can walk the rest in time. */
function bringWithin(player: EnginePlayer, spot: Point, reach: number): void {
  const gap = distance(player.x, player.y, spot.x, spot.y);
  // The reach is never negative, so the gap is above zero wherever it divides. A man 20 metres off
  // with a reach of 11 ends up 11 metres from his spot, on the same line.
  if (gap > reach) {
    player.x = spot.x + ((player.x - spot.x) * reach) / gap;
    player.y = spot.y + ((player.y - spot.y) * reach) / gap;
  }
  player.vx = 0;
  player.vy = 0;
}

function logRestart(m: MatchState, { kind, team, x, y }: Restart, taker: EnginePlayer): void {
  if (kind === "corner") m.stats[team].corners++;
  logEvent(m, kind, team, kind === "kickoff" ? {} : { player: taker.def.id, x, y });
}

/**
 * One object serves all players in turn: setupStep overwrites x and y right before each call of
 * integrate.
 */
const walk: Move = { x: 0.5, y: 0.5, sprint: false, effort: 1, arrive: true };

export function setupStep(m: MatchState): void {
  const { setup } = m;
  if (!setup) return;
  for (const player of m.players) {
    const spot = setup.spots[player.index];
    if (!spot || player.off) continue;
    walk.x = spot.x;
    walk.y = spot.y;
    integrate(m, player, walk);
  }
  // Done after the walk, so the ball is where the thrower stands at the end of this step.
  if (setup.r.kind === "throwin") placeBall(m, setup.taker.x, setup.taker.y, 2.1);
}

/** The restart is taken, and play goes on in the same tick. */
export function finishSetup(m: MatchState): void {
  const { setup, rng } = m;
  if (!setup) return;
  const { r: restart, taker } = setup;
  const { kind, team, x, y } = restart;
  m.setup = null;
  // A throw-in has carried the ball along with the thrower, so it goes back to the place of the
  // restart.
  placeBall(m, x, y, 0);
  m.ball.kind = "free";
  const spot = kickSpot(m, restart);
  taker.x = spot.x;
  taker.y = spot.y;
  taker.vx = 0;
  taker.vy = 0;
  if (kind === "freekick" || kind === "corner") clearCircle(m, restart);
  m.lastRestart = kind;
  // Kick-offs and goal kicks leave the older record in place; shotContext reads it to tell whether
  // a shot stems from a corner or a free kick.
  if (kind !== "kickoff" && kind !== "goalkick") m.lastSetPiece = { kind, t: m.t, team };

  // The taker gets the ball in any case. If the draw below fails, as for 15 in 100 corners, he
  // keeps it and decides after the time given here.
  giveBall(m, taker, firstDecision[kind]);
  if (kind === "corner") {
    if (rng.chance(0.85)) crossFrom(m, taker, true);
  } else if (kind === "penalty") {
    shoot(m, taker, "penalty");
  } else if (kind === "freekick" && isDirectFk(m, team, x, y)) {
    if (rng.chance(0.7)) shoot(m, taker, "freekick");
  } else if (kind === "freekick" && isCrossFk(m, team, x, y)) {
    if (rng.chance(0.75)) crossFrom(m, taker);
  }
}

/** Seconds until a taker who does not play at once decides. */
const firstDecision: Readonly<Record<RestartKind, number>> = {
  kickoff: 0.8,
  throwin: 0.6,
  goalkick: 0.8,
  corner: 0.3,
  freekick: 0.5,
  penalty: 0.2,
};

/** Opponents who are still too close to the ball are moved back. */
function clearCircle(m: MatchState, { team, x, y }: Restart): void {
  const goalX = toWorldX(m, team, pitchLength);
  for (const player of m.active[otherTeam(team)]) {
    const gap = distance(player.x, player.y, x, y);
    if (gap >= restartDistance) continue;
    // A man right on the ball has no direction away from it, and the division below would have
    // almost nothing to divide by, so he is sent toward the goal.
    const onBall = gap < 0.01;
    const wayX = onBall ? goalX - x : player.x - x;
    const wayY = onBall ? pitchCentreY - y : player.y - y;
    // Stretches the way to 9.2 metres: for a man 4 metres away the share is 2.3.
    const share = 9.2 / Math.sqrt(wayX * wayX + wayY * wayY);
    player.x = x + wayX * share;
    player.y = y + wayY * share;
    keepInside(player);
  }
}
