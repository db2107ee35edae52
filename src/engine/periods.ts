/*
 * Moves a match from one period to the next and estimates when it will end. Each change of period
 * stores its start time, on which the later estimates rest, and awards a kick-off. Extra time and
 * the shoot-out come only in a knockout match that is level on aggregate.
 */
import { extraTimeHalfLength, halfLength, staminaScale } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import { end } from "./match_end.ts";
import type { MatchState } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";
import { isAggregateLevel } from "./queries.ts";
import { recordSnapshot } from "./recording.ts";
import { awardKickoff } from "./restart_awards.ts";
import { startShootout } from "./shootout.ts";
import { periodStart } from "./substitutions.ts";

/** Ends the period when its time is up and play allows it. */
export function checkClock(m: MatchState): void {
  if (m.shootout || m.finished || m.restart || m.setup) return;
  const length = (m.half <= 2 ? halfLength : extraTimeHalfLength) + m.stoppage[m.half - 1]!;
  // A shot or cross in flight is played out before the whistle.
  if (m.t - periodStart(m) < length || m.ball.kind === "shot" || m.ball.kind === "cross") return;
  // the figures read out in the break
  if (m.record) recordSnapshot(m, true);
  const level = m.knockout !== null && isAggregateLevel(m);
  // The third period leads to the fourth whatever the score; after the second and fourth, a match
  // that is not level ends.
  if (m.half === 1) startSecondHalf(m);
  else if (m.half === 2 && level) startExtraTime(m);
  else if (m.half === 3) turnExtraTime(m);
  else if (m.half === 4 && level) startShootout(m);
  else end(m);
}

function startSecondHalf(m: MatchState): void {
  logEvent(m, "halftime", 0);
  // The parity of `half` decides which way the sides attack, so it changes before the kick-off is
  // awarded.
  m.half = 2;
  m.half2Start = m.t;
  awardKickoff(m, otherTeam(m.kickoffTeam), 0);
  rest(m, 0.12);
}

function startExtraTime(m: MatchState): void {
  logEvent(m, "extratime", 0);
  m.half = 3;
  // Gives 30 or 60 seconds here and 60, 90 or 120 for the fourth period; both must be set before
  // the clock or the estimate reads them.
  m.stoppage[2] = 30 + Math.floor(m.rng.next() * 2) * 30;
  m.stoppage[3] = 60 + Math.floor(m.rng.next() * 3) * 30;
  m.half3Start = m.t;
  m.extraTimeKickoff = m.rng.chance(0.5) ? 0 : 1;
  awardKickoff(m, m.extraTimeKickoff, 0);
  rest(m, 0.04);
}

function turnExtraTime(m: MatchState): void {
  logEvent(m, "ethalftime", 0);
  m.half = 4;
  m.half4Start = m.t;
  awardKickoff(m, otherTeam(m.extraTimeKickoff), 0);
}

function rest(m: MatchState, recovery: number): void {
  for (const player of m.players) {
    player.stamina = Math.min(1, player.stamina + recovery * staminaScale);
  }
}

/** Match time in seconds at which the match is expected to end. */
export function endEstimate(m: MatchState): number {
  const [first, second, third, fourth] = m.stoppage;
  // Counts 28 seconds for each kick left of ten, and at least two: with 3 and 2 in `idx`, five
  // remain, or 140 seconds.
  if (m.shootout) return m.t + 28 * Math.max(2, 10 - m.shootout.idx[0] - m.shootout.idx[1]);
  if (m.half === 4) return m.half4Start + extraTimeHalfLength + fourth;
  if (m.half === 3) return m.half3Start + 2 * extraTimeHalfLength + third + fourth;
  if (m.half === 2) return m.half2Start + halfLength + second;
  // Once the first half overruns its planned length, the current time takes its place, so the
  // estimate moves along.
  return Math.max(m.t, halfLength + first) + halfLength + second;
}
