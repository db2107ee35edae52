import { eventIndexAfter, hasExtraTime, periodStarts, shootoutStartTime } from "../../engine/match_clock.ts";
import type { MatchEvent } from "../../engine/match_state.ts";
import { setPieceSetupTime } from "../../engine/set_pieces.ts";
import type { MatchRun, MatchScreen } from "../state.ts";
import { distanceToGoal } from "./frame_queries.ts";
import { isFrameCut } from "./frames.ts";
import {
  activeMoment,
  compressionBudget,
  nextMomentStart,
  playbackSpeedNearMoments,
  pressureBudget,
  replayReduction,
  setPieceSpeedCap,
  timeBudgetPressure,
  timeCompressionFactor,
} from "./pacing.ts";
import { refreshMatchMoments } from "./replays.ts";

/** Match seconds by which the engine is ahead of what is shown; the commentary follows the engine. */
const keyMomentsRunAheadSeconds = 36;
const manualRunAheadSeconds = 3;
const commentaryLagSeconds = 2.5;
/** The engine's first ticks are its slowest: it gets ahead while the teams walk out, so many in a frame. */
export const walkoutTicks = 3;

/** The engine waits so many seconds behind a break until its dressing room has been left. */
const breakHold = 0.6 - 1e-6;

/** Free kicks nearer to the goal than this, in metres, are worth watching. */
export const dangerousFreeKick = 32;

const slowestWait = 2;

const manualSpeeds: Readonly<Partial<Record<MatchEvent["type"], number>>> = {
  corner: 2,
  penalty: 1.5,
  goalkick: 3,
  throwin: 4,
  kickoff: 4,
};

/** Moves playback on by a frame's real seconds, and the engine ahead of it. */
export function stepPlaybackClock(screen: MatchScreen, dt: number): void {
  const { match } = screen;
  refreshMatchMoments(match);
  match.pace.pressure = budgetTightness(screen);
  // a moment that has begun is shown as it was planned: its own slowness must not take it away
  if (!screen.keyMomentsMode || !activeMoment(match.playbackTime, match.momentLog.moments)) {
    match.pace.reduction = replayReduction(match.pace.pressure);
  }
  const target = playbackSpeed(screen, currentSetPiece(match));
  const rising = screen.keyMomentsMode && target > match.pace.speed;
  match.pace.speed = rising ? match.pace.speed + (target - match.pace.speed) * Math.min(1, 6 * dt) : target;
  if (!screen.playbackPaused) {
    const plays = !match.activeStoppage && !match.activeReplay;
    if (plays) match.playbackTime += dt * match.pace.speed;
    if (screen.keyMomentsMode) {
      match.pace.watched += dt;
      if (plays && target >= match.pace.compression - 0.5) match.pace.watchedFast += dt;
    }
  }
  runEngineAhead(screen, match.playbackTime);
}

/** Match seconds to a real second. */
export function playbackSpeed(screen: MatchScreen, setPiece: MatchEvent | null): number {
  const { match, keyMomentsMode, chosenSpeed } = screen;
  const { engine, playbackTime } = match;
  if (playbackTime >= shootoutStartTime(engine)) {
    const speed = shootoutSpeed(match);
    return keyMomentsMode ? speed : Math.min(chosenSpeed, 2 * speed);
  }
  if (!keyMomentsMode) {
    return setPiece ? Math.min(chosenSpeed, manualSetPieceSpeed(match, setPiece)) : chosenSpeed;
  }
  const { moments } = match.momentLog;
  const level = match.pace.reduction.replays;
  const budget = compressionBudget[hasExtraTime(engine) ? 1 : 0];
  match.pace.compression = timeCompressionFactor(
    playbackTime,
    engine.endEstimate(),
    match.pace.watched,
    match.pace.pressure,
    budget,
  );
  const speed = Math.min(
    readingSpeed(match, nextMomentStart(playbackTime, moments, level)),
    playbackSpeedNearMoments(playbackTime, moments, match.pace.compression, level),
  );
  if (!setPiece || !activeMoment(playbackTime, moments, level)) return speed;
  const near = setPiece.type === "freekick" && distanceToGoal(engine, setPiece) < dangerousFreeKick;
  return Math.min(speed, setPieceSpeedCap(setPiece.type, near, match.pace.pressure));
}

/** A line that has just come is read before a moment takes over, but nobody is to see the players crawl. */
function readingSpeed({ narration: { unread }, playbackTime }: MatchRun, nextMoment: number): number {
  return unread > 0 ? Math.max(slowestWait, (nextMoment - playbackTime) / unread) : Infinity;
}

export function budgetTightness({ match, keyMomentsMode }: MatchScreen): number {
  if (!keyMomentsMode) return 0;
  const { engine, playbackTime, pace } = match;
  return timeBudgetPressure(
    playbackTime,
    engine.endEstimate(),
    pace.watched,
    pace.watched - pace.watchedFast,
    pressureBudget[hasExtraTime(engine) ? 1 : 0],
  );
}

function shootoutSpeed({ engine, playbackTime }: MatchRun): number {
  const { events } = engine;
  for (let i = eventIndexAfter(events, playbackTime - 0.25); i < events.length; i++) {
    if (events[i]!.type === "pen") return events[i]!.t - playbackTime < 1.6 ? 1 : 2.4;
  }
  return 2.4;
}

function manualSetPieceSpeed({ engine }: MatchRun, event: MatchEvent): number {
  if (event.type === "freekick") return distanceToGoal(engine, event) < dangerousFreeKick ? 2 : 4;
  return manualSpeeds[event.type] ?? 16;
}

/** The restart being set up on the screen. */
export function currentSetPiece({ engine, eventCursor, playbackTime }: MatchRun): MatchEvent | null {
  for (let i = eventCursor - 1; i >= Math.max(0, eventCursor - 12); i--) {
    const event = engine.events[i]!;
    if (event.t < playbackTime - 8) return null;
    const setup = (setPieceSetupTime as Partial<Record<string, number>>)[event.type];
    if (setup !== undefined && playbackTime <= event.t + setup + 0.3) return event;
  }
  return null;
}

export function runEngineAhead(screen: MatchScreen, t: number, mostTicks = Infinity): void {
  const { match, keyMomentsMode } = screen;
  const { engine, matchCommentary } = match;
  const until = t + (keyMomentsMode ? keyMomentsRunAheadSeconds : manualRunAheadSeconds);
  for (let i = 0; i < mostTicks && !engine.finished && engine.t < Math.min(until, engineHold(match)); i++)
    engine.step();
  // nothing follows on a break that the commentary would have to wait for
  const lag = engine.t < engineHold(match) ? commentaryLagSeconds : 0;
  matchCommentary.update(engine.finished ? Infinity : engine.t - lag);
}

/** Asked after every tick, because a talk at the break must reach all of the period that follows. */
function engineHold({ engine, scenesDone }: MatchRun): number {
  const [, second, third] = periodStarts(engine);
  if (!scenesDone.halfTime && second < Infinity) return second + breakHold;
  return scenesDone.extraTime ? Infinity : third + breakHold;
}

/** Lets the frame cursor follow the playback time; true when it stands before a cut that has to be bridged. */
export function advanceFrameCursor(match: MatchRun): boolean {
  const { frames } = match.engine;
  while (
    match.frameIndex < frames.length - 2 &&
    frames[match.frameIndex + 1]!.t <= match.playbackTime &&
    !isOpenCut(match, match.frameIndex)
  ) {
    match.frameIndex++;
  }
  return isOpenCut(match, match.frameIndex);
}

export const isOpenCut = (match: MatchRun, index: number): boolean =>
  index !== match.bridgedCut && isFrameCut(match.engine.frames, index);

/** Playback has reached the end of a finished match. */
export const playbackFinished = ({ engine, frameIndex }: MatchRun): boolean =>
  engine.finished && frameIndex >= engine.frames.length - 2;

/** It has kicked off, and there is more of it to see. */
export const isMatchRunning = (match: MatchRun): boolean => match.matchStarted && !playbackFinished(match);
