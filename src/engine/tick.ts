import { updateBall } from "./ball_phase.ts";
import { engineTick } from "./constants.ts";
import { aiManage } from "./manager.ts";
import type { MatchState } from "./match_state.ts";
import { dive } from "./motion.ts";
import { movePlayers } from "./movement.ts";
import { checkClock } from "./periods.ts";
import { pushFrame, recordSnapshot } from "./recording.ts";
import { beginSetup, finishSetup, setupStep } from "./set_pieces.ts";
import { bookShootoutKick } from "./shootout.ts";

/** One tick: a tenth of a second of match time. */
export function step(m: MatchState): void {
  if (m.finished) return;
  if (m.restart && !m.setup) beginSetup(m);
  if (m.setup && m.t >= m.setup.until - 1e-9) finishSetup(m);
  if (m.setup) setupStep(m);
  else if (m.shootout) playKick(m);
  else if (!m.restart) {
    movePlayers(m);
    updateBall(m);
  }
  m.t += engineTick;
  countPossession(m);
  if (m.record) recordTick(m);
  if (m.t >= m.nextAi) {
    m.nextAi = m.t + 60;
    aiManage(m);
  }
  checkClock(m);
}

/** In a shoot-out only the ball and the keeper who faces it move. */
function playKick(m: MatchState): void {
  const { shot, kind } = m.ball;
  if (kind !== "shot" || !shot) return;
  if (m.diveTo) dive(m, m.diveTo.gk);
  updateBall(m);
  // a kick that died on its way would leave everybody waiting for ever
  if (!m.restart && m.ball.kind === "free") bookShootoutKick(m, shot.shooter, "miss");
}

function countPossession(m: MatchState): void {
  const { owner } = m.ball;
  if (!owner || m.shootout) return;
  m.stats[owner.team].possession += engineTick;
  if (owner.team !== m.lastPossession) m.possessionChangedAt = m.t;
  m.lastPossession = owner.team;
}

function recordTick(m: MatchState): void {
  if (m.skipFrame) {
    m.skipFrame = false;
  } else if (m.t >= m.nextFrame - 1e-9 || m.ball.kind === "shot") {
    pushFrame(m);
    m.nextFrame = m.t + m.frameEvery;
  }
  recordSnapshot(m);
}
