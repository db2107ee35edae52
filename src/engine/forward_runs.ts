/*
 * Sends players on runs behind the defence and tells whether one has a clear way to goal. A run is
 * kept on the player in attacking coordinates and refreshed while somebody has the ball: in phase
 * 0 he hovers just short of the offside line, in phase 1 he breaks beyond it. updateRun turns the
 * point into world metres for its caller.
 */
import { clamp } from "../model/clamp.ts";
import { isAttackingRole, isWideRole } from "../model/positions.ts";
import { pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import type { EnginePlayer, ForwardRun, MatchState, Point } from "./match_state.ts";
import { distance, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { opponentDistance } from "./queries.ts";
import type { TeamShape } from "./team_shape.ts";

/**
 * Starts, keeps or ends a player's run in behind the defence. Writes the run's point into `place` and returns
 * true while he is on one. `shape` is his side's.
 */
export function updateRun(m: MatchState, player: EnginePlayer, shape: TeamShape, place: Point): boolean {
  const { owner } = m.ball;
  // With no owner the run stays as it is, even past its time, so he keeps going while a pass is in
  // the air.
  if (owner) player.run = owner === player ? null : currentRun(m, player, owner, shape);
  if (!player.run) return false;
  const { ax, ay } = player.run;
  place.x = shape.upfield ? ax : pitchLength - ax;
  place.y = shape.upfield ? ay : pitchWidth - ay;
  return true;
}

function currentRun(
  m: MatchState,
  player: EnginePlayer,
  carrier: EnginePlayer,
  { upfield, offside }: TeamShape,
): ForwardRun | null {
  const { duties, attrs: a, team } = player;
  if (!makesRuns(m, player)) return null;
  const { rng } = m;
  let { run } = player;
  // Time is up, or the carrier is within 10 metres of the goal line. A new run may start in this
  // same call.
  if (run && (m.t > run.until || (upfield ? carrier.x : pitchLength - carrier.x) > 95)) run = null;
  if (!run) {
    if (!rng.chance(0.1 * (0.12 + 0.012 * a.offBall) * duties.runs)) return null;
    const drift = rng.range(-9, 9) * (isWideRole(player.slot.role) ? 0.4 : 1);
    // The zero in ax is replaced before the run is returned, as phase 0 leads into one of the two
    // branches below.
    run = {
      ax: 0,
      ay: clamp((upfield ? player.y : pitchWidth - player.y) + drift, 4, 64),
      until: m.t + rng.range(2.5, 4.5),
      phase: 0,
    };
  }
  // After the break his target is fixed and no longer follows the offside line.
  if (run.phase === 1) return run;
  // he breaks as a free team-mate is about to play the ball
  const passNear = m.t > m.decideAt - 0.35 && opponentDistance(m, carrier) > 3;
  const { tempo } = m.teams[team].tactics;
  // With anticipation 10 and tempo 0.5 the chance is 0.55 a call.
  if (passNear && rng.chance((0.25 + 0.03 * a.anticipation) * (0.7 + 0.6 * tempo))) {
    run.phase = 1;
    run.ax = Math.min(offside + rng.range(6, 14), 102, duties.runTo + 8);
    run.until = Math.min(run.until, m.t + rng.range(0.9, 1.5));
  } else {
    run.ax = Math.min(offside - 0.8, duties.runTo);
  }
  return run;
}

function makesRuns(m: MatchState, { duties, slot: { role }, team }: EnginePlayer): boolean {
  if (duties.runs <= 0) return false;
  return (
    duties.runner ||
    isAttackingRole(role) ||
    role === "ML" ||
    role === "MR" ||
    (role === "MC" && m.teams[team].tactics.mentality > 0.6)
  );
}

/** No outfield opponent blocks his way to the goal. */
export function isThrough(m: MatchState, player: EnginePlayer): boolean {
  const x = toAttackingX(m, player.team, player.x);
  const y = toAttackingY(m, player.team, player.y);
  const metres = distance(x, y, pitchLength, pitchCentreY) || 1;
  const wayX = (pitchLength - x) / metres;
  const wayY = (pitchCentreY - y) / metres;
  for (const opponent of m.active[otherTeam(player.team)]) {
    if (opponent.keeper || opponent.stunnedUntil > m.t) continue;
    const dx = toAttackingX(m, player.team, opponent.x) - x;
    const dy = toAttackingY(m, player.team, opponent.y) - y;
    const along = dx * wayX + dy * wayY;
    const aside = Math.abs(dy * wayX - dx * wayY);
    // The corridor widens with distance: 10 metres ahead, an opponent less than 3.5 metres to
    // either side blocks it.
    if (along >= -0.5 && along <= metres && aside < 2 + 0.15 * along) return false;
  }
  return true;
}
