/*
 * Plays a cross and settles the fight for it in the air. crossFrom picks a zone, a foot and an
 * error, kicks, and leaves the passer, the landing point and the offside players on the ball.
 * aerialDuel reads these when the ball comes down, finds the winner and hands over to attackHeader
 * or defendHeader. The pass that crossFrom opens in m.pendingPass is reported through closePass
 * when the cross is blocked or headed. A corner routine affects both the delivery and how well the
 * defending keeper can claim it.
 */
import { pitchCentreY } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import { kickBall, loftedFlightTime } from "./kicks.ts";
import type { EnginePlayer, KickingFoot, MatchState, TeamNumber } from "./match_state.ts";
import { offsidePlayers } from "./offside.ts";
import {
  attackDirection,
  distance,
  otherTeam,
  toAttackingX,
  toAttackingY,
  toWorldX,
  toWorldY,
} from "./pitch.ts";
import { callOffside, closePass, giveBall, receiveDelay } from "./possession.ts";
import { footOf, nearest, nearestDistance, opponentDistance, ownBox, pressure } from "./queries.ts";
import { awardCorner } from "./restart_awards.ts";
import { shoot } from "./shooting.ts";

interface CrossZone {
  /** the zone holds draws below this */
  below: number;
  x: number;
  /** attacking y when crossed from the low flank; mirrored from the other */
  y: number;
}

/**
 * The bounds are cumulative: a plain draw goes to the near post in 35% of cases, to the centre in
 * 35% and to the far post in the remaining 30%.
 */
const nearPost: CrossZone = { below: 0.35, x: 97, y: 30 };
const centre: CrossZone = { below: 0.7, x: 93.5, y: 34 };
const farPost: CrossZone = { below: 1, x: 96, y: 40 };

/** The player on the ball crosses. Straight from a corner nobody can be offside. */
export function crossFrom(m: MatchState, player: EnginePlayer, fromCorner = false): void {
  const { ball, rng } = m;
  const { team, def, attrs: a } = player;
  m.lastRestart = null;
  const routine = cornerRoutine(m, team, 5);
  const lowFlank = toAttackingY(m, team, player.y) < pitchCentreY;
  const zone = crossZone(m, routine);
  const targetX = toWorldX(m, team, zone.x);
  // From the high flank the zones are mirrored: the near post moves from y 30 to 68 - 30 = 38.
  const targetY = toWorldY(m, team, lowFlank ? zone.y : 2 * pitchCentreY - zone.y);

  const { foot, weak, weakFootQuality } = crossingFoot(m, player);
  // Crossing 10 gives 0.03 + 0.06 = 0.09. On a weak foot of quality 0.5 that grows by 1.55 to
  // about 0.14, and a near-post routine then takes it down to about 0.098.
  const error =
    (0.03 + (20 - a.crossing) * 0.006) *
    (weak ? 1 + 1.1 * (1 - weakFootQuality) : 1) *
    (routine === "near" ? 0.7 : routine === "far" ? 1.12 : 1);
  m.stats[team].crosses++;
  m.stats[team].passes++;
  const ev = logEvent(m, "cross", team, {
    player: def.id,
    x: player.x,
    y: player.y,
    x2: targetX,
    y2: targetY,
    foot,
    weak: weak || undefined,
  });
  // Set before the block is drawn, because blockCross closes this pass as failed.
  m.pendingPass = { team, passer: player, ev };
  if (opponentDistance(m, player) < 2 && rng.chance(0.22)) {
    blockCross(m, player);
    return;
  }

  const dx = targetX - ball.x;
  const dy = targetY - ball.y;
  // The fallback of 1 avoids dividing by zero when the ball already lies on the target.
  const metres = Math.sqrt(dx * dx + dy * dy) || 1;
  const curl = rng.range(2, 4) * (foot === "L" ? 1 : -1);
  const curlX = (-dy / metres) * curl;
  const curlY = (dx / metres) * curl;
  const time = loftedFlightTime(metres) * 0.8;
  // The kick is aimed off against the curl, so that the ball can bend back to the target. With
  // curl 3 and a flight of 1.5 seconds the aim moves 3 * 0.4 * 2.25 = 2.7 metres.
  const lead = 0.4 * time * time;
  kickBall(m, player, targetX - curlX * lead, targetY - curlY * lead, true, error, 0.8);
  ball.sx = curlX;
  ball.sy = curlY;
  ball.kind = "cross";
  ball.passer = player;
  ball.target = null;
  ball.landing = { x: targetX, y: targetY };
  ball.offsideTarget = null;
  // Offside is judged at the moment of the kick, so the players are noted now and aerialDuel only
  // looks them up.
  ball.offsideSet = fromCorner ? null : offsidePlayers(m, player);
}

/** The side's corner delivery, when it took a corner less than so many seconds ago. */
function cornerRoutine(m: MatchState, team: TeamNumber, seconds: number) {
  const { kind, t, team: taking } = m.lastSetPiece;
  const recent = kind === "corner" && taking === team && m.t - t < seconds;
  return recent ? m.teams[team].setp?.ck : undefined;
}

function crossZone({ rng }: MatchState, routine: "near" | "far" | "mix" | undefined): CrossZone {
  const drawn = rng.next();
  // A routine that misses its 75% falls back on the plain draw, so "near" ends at the near post in
  // 0.75 + 0.25 * 0.35, about 84% of cases. "mix" behaves like no routine.
  if (routine === "near" && rng.chance(0.75)) return nearPost;
  if (routine === "far" && rng.chance(0.75)) return farPost;
  return drawn < nearPost.below ? nearPost : drawn < centre.below ? centre : farPost;
}

function crossingFoot(
  m: MatchState,
  player: EnginePlayer,
): { foot: KickingFoot; weak: boolean; weakFootQuality: number } {
  const { rng } = m;
  const { foot, weakFootQuality } = footOf(player);
  if (foot === "B") return { foot: rng.chance(0.5) ? "R" : "L", weak: false, weakFootQuality };
  const weak = rng.chance(0.12 + 0.2 * pressure(m, player));
  const other = foot === "R" ? "L" : "R";
  return { foot: weak ? other : foot, weak, weakFootQuality };
}

function blockCross(m: MatchState, player: EnginePlayer): void {
  const { ball, rng } = m;
  const { team } = player;
  closePass(m, false);
  ball.owner = null;
  ball.last = nearest(m, otherTeam(team), player.x, player.y);
  if (rng.chance(0.5)) {
    awardCorner(m, team, player.y);
    return;
  }
  ball.kind = "free";
  ball.vx = -attackDirection(m, team) * rng.range(3, 8);
  ball.vy = rng.range(-4, 4);
}

/** Those around a cross coming down contest it. False while nobody is close enough yet. */
export function aerialDuel(m: MatchState): boolean {
  const { ball } = m;
  const attacking = ball.passer?.team ?? m.lastPossession;
  const gap = Math.min(nearestDistance(m, 0, ball), nearestDistance(m, 1, ball));
  // A high ball waits until somebody is within 1.5 metres. Once it is down to 1 metre the duel is
  // settled in any case, even if nobody wins it.
  if (ball.z > 1 && gap > 1.5) return false;
  ball.landing = null;
  const winner = headerWinner(m, attacking);
  if (!winner) {
    ball.kind = "free";
    return true;
  }
  const attacker = winner.team === attacking;
  if (attacker && (winner === ball.offsideTarget || ball.offsideSet?.includes(winner))) {
    callOffside(m, winner);
    return true;
  }
  ball.offsideTarget = null;
  ball.offsideSet = null;
  logEvent(m, "aerial", winner.team, { player: winner.def.id, x: ball.x, y: ball.y });
  if (attacker) attackHeader(m, winner);
  else defendHeader(m, winner);
  return true;
}

function headerWinner(m: MatchState, attacking: TeamNumber): EnginePlayer | null {
  const { ball, rng } = m;
  const radius = ball.z > 1 ? 1.8 : 3;
  let winner: EnginePlayer | null = null;
  let highest = -Infinity;
  for (const player of m.players) {
    const gap = distance(player.x, player.y, ball.x, ball.y);
    // The off test is essential: a sent-off player has NaN coordinates, and NaN > radius is false,
    // so the distance alone would let him through.
    if (player.off || gap > radius) continue;
    const score = headerScore(m, player, attacking) - 1.5 * gap + rng.range(0, 7);
    if (score > highest) {
      highest = score;
      winner = player;
    }
  }
  return winner;
}

function headerScore(m: MatchState, player: EnginePlayer, attacking: TeamNumber): number {
  const { attrs: a, duties, team } = player;
  if (team !== attacking && player.keeper && ownBox(m, player)) {
    const nearLine = toAttackingX(m, team, player.x) < 6;
    // With 14 in each attribute a keeper near his line scores 12.6 + 4.2 + 4 = 20.8, against 16.8
    // for a defender. A near-post corner cuts the keeper to about 7.3. Distance and up to 7 points
    // of luck come on top.
    const claim = a.aerial * 0.9 + a.handling * 0.3 + (nearLine ? 4 : 0);
    return cornerRoutine(m, attacking, 6) === "near" ? claim * 0.35 : claim;
  }
  const base = a.heading * 0.45 + a.jumping * 0.4 + a.strength * 0.2;
  return team === attacking ? base + 0.15 * a.offBall + 0.2 * duties.target : base + 0.15 * a.positioning;
}

function attackHeader(m: MatchState, winner: EnginePlayer): void {
  const { ball, rng } = m;
  if (ball.passer && ball.passer !== winner) m.lastReception = { from: ball.passer, to: winner, t: m.t };
  closePass(m, true);
  if (!winner.keeper) {
    // Close to goal 60% of won headers become shots. A target man keeps 55% of the rest, which is
    // 22% of all, and what remains drops loose.
    if (toAttackingX(m, winner.team, winner.x) > 82 && rng.chance(0.6)) {
      ball.owner = winner;
      shoot(m, winner, "header");
      return;
    }
    if (winner.duties.target > 0 && rng.chance(0.55)) {
      giveBall(m, winner, receiveDelay(m, winner) + 0.2);
      return;
    }
  }
  ball.kind = "free";
  ball.last = winner;
  ball.vx = rng.range(-4, 4);
  ball.vy = rng.range(-4, 4);
  ball.vz = 1.5;
}

function defendHeader(m: MatchState, winner: EnginePlayer): void {
  const { ball, rng } = m;
  const { team } = winner;
  closePass(m, false);
  if (winner.keeper) {
    ball.inHands = true;
    giveBall(m, winner, rng.range(2, 5));
    return;
  }
  ball.last = winner;
  // Under pressure near his own goal he may head it behind for a corner; otherwise the ball goes
  // high toward the middle of the field.
  if (toAttackingX(m, team, winner.x) < 16 && rng.chance(0.38)) {
    ball.kind = "free";
    awardCorner(m, otherTeam(team), ball.y);
    return;
  }
  const x = toWorldX(m, team, rng.range(30, 55));
  const y = toWorldY(m, team, rng.range(8, 60));
  kickBall(m, winner, x, y, true, 0.25);
  ball.kind = "clear";
  ball.passer = winner;
  ball.target = null;
}
