/*
 * Turns each kind of stoppage into a spot on the pitch, a side and a dead time. The exported
 * functions work out these values and hand them to `award`, which overwrites `m.restart` and
 * leaves the ball without an owner. Throw-ins, goal kicks and corners draw their dead time from
 * `m.rng`, so calling one moves the match's random sequence on.
 */
import { clamp } from "../model/clamp.ts";
import { halfwayX, penaltySpotX, pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import type { MatchState, RestartKind, TeamNumber } from "./match_state.ts";
import { toWorldX, toWorldY } from "./pitch.ts";

/*
 * Whatever stops play only leaves a pending restart here; the next tick sets it up.
 */

function award(m: MatchState, kind: RestartKind, team: TeamNumber, x: number, y: number, dead: number): void {
  m.restart = { kind, team, x, y, dead };
  m.ball.owner = null;
}

export function awardKickoff(m: MatchState, team: TeamNumber, dead: number): void {
  award(m, "kickoff", team, halfwayX, pitchCentreY, dead);
}

export function awardThrowIn(m: MatchState, team: TeamNumber, x: number, y: number): void {
  award(
    m,
    "throwin",
    team,
    clamp(x, 1, pitchLength - 1),
    y < pitchCentreY ? 0 : pitchWidth,
    m.rng.range(9, 18),
  );
}

export function awardGoalKick(m: MatchState, team: TeamNumber): void {
  // The spot is drawn before the dead time; swapping the two draws would change both values for
  // the same random sequence.
  const y = pitchCentreY + m.rng.range(-8, 8);
  award(m, "goalkick", team, toWorldX(m, team, 5.5), y, m.rng.range(18, 30));
}

/** From the flag on the side where the ball is: `y` in world metres. */
export function awardCorner(m: MatchState, team: TeamNumber, y: number): void {
  award(
    m,
    "corner",
    team,
    toWorldX(m, team, pitchLength - 0.5),
    y < pitchCentreY ? 0.5 : pitchWidth - 0.5,
    m.rng.range(24, 36),
  );
}

export function awardFreeKick(m: MatchState, team: TeamNumber, x: number, y: number, dead: number): void {
  award(m, "freekick", team, clamp(x, 1, pitchLength - 1), clamp(y, 1, pitchWidth - 1), dead);
}

export function awardPenalty(m: MatchState, team: TeamNumber, dead: number): void {
  award(m, "penalty", team, toWorldX(m, team, penaltySpotX), toWorldY(m, team, pitchCentreY), dead);
}
