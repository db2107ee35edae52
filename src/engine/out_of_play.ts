/*
 * Turns a ball that has crossed a line into a throw-in, goal kick, corner or goal, and tells where
 * a missed shot meets the outside of the net. The open pass is settled and the ball released
 * before any restart is awarded. A goal goes on to update score, statistics and event log, then
 * gives the kick-off to the side that conceded.
 */
import {
  ballRadius,
  goalHalfWidth,
  goalHeight,
  gravity,
  halfwayX,
  pitchCentreY,
  pitchLength,
  pitchWidth,
} from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchEventFields, MatchState, TeamNumber } from "./match_state.ts";
import { attackDirection, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { closePass } from "./possession.ts";
import { lineFrame } from "./recording.ts";
import { awardCorner, awardGoalKick, awardKickoff, awardThrowIn } from "./restart_awards.ts";

/** Metres from the goal line to the back of the net. */
const netDepth = 1.89;

/** True when the ball has left the field; the restart or the goal is then set. */
export function outOfPlay(m: MatchState): boolean {
  const { ball } = m;
  const { x, y } = ball;
  if (x >= 0 && x <= pitchLength && y >= 0 && y <= pitchWidth) return false;
  const toucher = ball.last ?? ball.owner;
  const toucherSide = toucher?.team ?? 0;
  closePass(m, false);
  ball.owner = null;
  lineFrame(m);
  // The side lines come first, so a ball beyond both a side line and a goal line is a throw-in.
  if (y < 0 || y > pitchWidth) {
    awardThrowIn(m, otherTeam(toucherSide), x, y);
    return true;
  }
  // Side 0's attacking coordinates tell whose goal this is in either half: past halfway the ball
  // is at the end side 1 defends.
  const defending: TeamNumber = toAttackingX(m, 0, x) > halfwayX ? 1 : 0;
  const attacking = otherTeam(defending);
  if (Math.abs(y - pitchCentreY) < goalHalfWidth && ball.z < goalHeight) {
    const own = toucher?.team === defending;
    if (own) scoreGoal(m, attacking, null, { detail: "own", ctx: "open", other: toucher.def.id });
    else scoreGoal(m, attacking, toucher, { detail: "close", ctx: "rebound" });
  } else if (toucherSide === attacking) {
    awardGoalKick(m, defending);
  } else {
    awardCorner(m, attacking, y);
  }
  return true;
}

/** Without a scorer it is an own goal, and the story's `other` put it in. */
export function scoreGoal(
  m: MatchState,
  team: TeamNumber,
  scorer: EnginePlayer | null,
  story: MatchEventFields,
): void {
  const { x, y } = m.ball;
  m.score[team]++;
  m.stats[team].goals++;
  // The player is set after the spread, so an own goal is logged without a scorer whatever the
  // story holds.
  logEvent(m, "goal", team, { ...story, player: scorer?.def.id, x, y });
  lineFrame(m);
  awardKickoff(m, otherTeam(team), m.rng.range(45, 75));
}

/** Whether a missed shot ends in the side netting or on the roof of the net. */
export function outerNet(m: MatchState, shooting: TeamNumber): "side" | "roof" | null {
  const { ball } = m;
  const direction = attackDirection(m, shooting);
  const forward = ball.vx * direction;
  const sideways = ball.vy * direction;
  if (forward <= 0.5) return null;
  const x = toAttackingX(m, shooting, ball.x);
  const aside = toAttackingY(m, shooting, ball.y) - pitchCentreY;
  const inDepth = (seconds: number) => x + forward * seconds - pitchLength < netDepth;

  const outside = Math.abs(aside) - goalHalfWidth - ballRadius;
  // Opposite signs mean the ball is moving back toward the middle; otherwise it cannot reach the
  // side netting. From 1 m outside at 10 m/s sideways it takes 0.1 s, and 15 m/s forward from the
  // goal line gives 1.5 m, within the net's depth.
  if (outside > 0 && aside * sideways < 0) {
    const seconds = outside / Math.abs(sideways);
    const height = ball.z + ball.vz * seconds - 0.5 * gravity * seconds * seconds;
    if (inDepth(seconds) && height > -0.05 && height < goalHeight - ballRadius) return "side";
  }
  const above = ball.z - goalHeight - ballRadius;
  if (above > 0 && Math.abs(aside) < goalHalfWidth) {
    // The later root of the fall equation is the moment the ball comes down to roof height; it is
    // real because `above` is positive.
    const seconds = (ball.vz + Math.sqrt(ball.vz * ball.vz + 2 * gravity * above)) / gravity;
    if (inDepth(seconds) && Math.abs(aside + sideways * seconds) < goalHalfWidth) return "roof";
  }
  return null;
}
