/*
 * Decides when a moment is shown again and which picture a running replay has. The event log is
 * read into moments, with searches over the recorded frames supplied from here. A replay then
 * starts either in quiet play or inside a stoppage, and both ways do no more than set the match's
 * active replay. Stepping adds time to it until its plan has run out, and a separate call turns
 * that time into a frame and a blend. The set of replayed times, shared by both ways, keeps a
 * chance shown in a stoppage from being offered again.
 */
import { toAttackingCoords } from "../../engine/match_clock.ts";
import type { MatchEvent } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { clamp } from "../../model/clamp.ts";
import type { ActiveReplay, CameraView, MatchRun } from "../state.ts";
import { lastKnownPosition, offsideLineAt, slotOfPlayer } from "./frame_queries.ts";
import { frameIndexAt, isFrameCut } from "./frames.ts";
import {
  computeReplayWindow,
  type MatchMoment,
  type MomentSearch,
  readMoments,
  replayClockTime,
  replayDuration,
} from "./moments.ts";
import { momentAround } from "./pacing.ts";
import { findPossessionWon } from "./possession_won.ts";
import type { StoppageBridge } from "./stoppage.ts";

/** What a replay shows: the clock, the frame, and how far the picture is on the way to the next one. */
export interface ReplayFrame {
  /**
   * Match time, not seconds since the replay began.
   */
  replayTime: number;
  frameIndex: number;
  /**
   * From 0, at this frame, to 1, at the next; it stays 0 when a cut lies between them.
   */
  k: number;
}

/** Reads on in the event log when the engine has added to it. */
export function refreshMatchMoments(match: MatchRun): void {
  const { momentLog, engine } = match;
  if (momentLog.read !== engine.events.length) readMoments(momentLog, engine.events, searchOf(match));
}

/**
 * The searches walk back through many frames, so their results are kept by moment time. A stored
 * null means searched without result and is not searched again; only undefined starts a search.
 */
function searchOf({ engine, momentLog: { possessionWon } }: MatchRun): MomentSearch {
  return {
    isCloseOffside: (offside, passTime) => isCloseOffside(engine, offside, passTime),
    findPossessionWon: ({ kind, team, t }) => {
      let found = possessionWon.get(t);
      if (found === undefined) {
        // For a foul the attack to look up is the one of the side that the event does not name.
        const side = kind === "foul" ? otherTeam(team) : team;
        found = findPossessionWon(engine.frames, engine.events, side, t);
        possessionWon.set(t, found);
      }
      return found;
    },
  };
}

/** Far up the pitch and near the line. */
function isCloseOffside(engine: MatchRun["engine"], { team, player }: MatchEvent, passTime: number): boolean {
  const { frames } = engine;
  const position = lastKnownPosition(frames, frameIndexAt(frames, passTime), slotOfPlayer(engine, player));
  if (!position) return false;
  // The depth is measured in the attacking direction, so that one limit serves both sides; the
  // distance to the line is taken in plain pitch coordinates. A player at depth 80 and 2 from the
  // line counts as close, one at depth 78 does not.
  const { ax } = toAttackingCoords(engine, team, passTime, position.x, position.y);
  return ax > 78 && Math.abs(position.x - offsideLineAt(engine, team, passTime)) <= 2.5;
}

/** A missed chance worth showing again while nothing else is on. */
export function pendingMissReplay(
  moments: readonly MatchMoment[],
  t: number,
  replayed: ReadonlySet<number>,
  level = 0,
): MatchMoment | null {
  if (level > 0 || momentAround(t, moments, level, 1)) return null;
  // Runs from the newest moment back. At time 100 a miss that ended at 90 qualifies, while one
  // that ended at 84 stops the search, which relies on the moments being in order of time.
  for (let i = moments.length - 1; i >= 0; i--) {
    const moment = moments[i]!;
    const { kind, replay, outcome, end } = moment;
    if (kind !== "shot" || outcome === "goal" || end > t) continue;
    if (end < t - 15) break;
    if (replay && !replayed.has(moment.t)) return moment;
  }
  return null;
}

/** Shows a missed chance again while play is quiet and no stoppage is about to come. */
export function startMissReplay(match: MatchRun): void {
  const { engine, momentLog, playbackTime, frameIndex, bridgedCut } = match;
  const level = match.pace.reduction.replays;
  const moment = pendingMissReplay(momentLog.moments, playbackTime, momentLog.replayed, level);
  if (!moment) return;
  const { frames } = engine;
  // Frames are recorded ahead of playback, so a coming cut can be seen. With playback at 60, a cut
  // after a frame at 62.4 puts the replay off; the moment is not yet marked as replayed then and
  // may still be chosen by a later call.
  for (let i = frameIndex; i < frames.length - 1 && frames[i]!.t <= playbackTime + 2.5; i++) {
    if (i !== bridgedCut && isFrameCut(frames, i)) return;
  }
  momentLog.replayed.add(moment.t);
  match.activeReplay = { plan: computeReplayWindow(moment), elapsed: 0, line: null, camera: null };
}

/**
 * Starts the replay planned for a stoppage, if it has one. The offside line is measured at the
 * moment itself and fixed for the whole replay; other kinds get neither line nor camera.
 */
export function startBridgeReplay(match: MatchRun, bridge: StoppageBridge): void {
  const plan = bridge.replay;
  if (!plan) return;
  bridge.replayDone = true;
  match.momentLog.replayed.add(plan.moment.t);
  const line =
    plan.moment.kind === "offside" ? offsideLineAt(match.engine, plan.moment.team, plan.moment.t) : null;
  const camera = line === null ? null : offsideReplayCamera(match, plan.moment, line);
  match.activeReplay = { plan, elapsed: 0, line, camera };
}

/** Moves a running replay on; it is dropped when it has run its time. */
export function stepReplay(match: MatchRun, dt: number): void {
  const replay = match.activeReplay;
  if (!replay) return;
  replay.elapsed += dt;
  if (replay.elapsed >= replayDuration(replay.plan)) match.activeReplay = null;
}

/**
 * Fills the object passed in and returns that same one, so a caller that keeps an earlier result
 * sees it change.
 */
export function replayFrameState(
  match: MatchRun,
  { plan, elapsed }: ActiveReplay,
  out: ReplayFrame,
): ReplayFrame {
  const { frames } = match.engine;
  out.replayTime = replayClockTime(plan, elapsed);
  // Stops at the last but one frame, so that there is a next one to blend toward.
  out.frameIndex = Math.max(0, Math.min(frameIndexAt(frames, out.replayTime), frames.length - 2));
  const frame = frames[out.frameIndex]!;
  const next = frames[out.frameIndex + 1];
  const smooth = next && !isFrameCut(frames, out.frameIndex);
  // Between frames at 10 and 10.5, time 10.125 gives 0.25. Two frames with the same time would
  // divide by zero, hence the 1.
  out.k = smooth ? clamp((out.replayTime - frame.t) / (next.t - frame.t || 1), 0, 1) : 0;
  return out;
}

/** Holds ball, offside player and line in the picture. */
function offsideReplayCamera({ engine }: MatchRun, { player, t }: MatchMoment, line: number): CameraView {
  const { frames } = engine;
  const index = frameIndexAt(frames, t);
  const { data } = frames[index]!;
  // Without a known position the player is taken to be on the line, in the middle of the pitch's
  // width.
  const runner = lastKnownPosition(frames, index, slotOfPlayer(engine, player)) ?? { x: line, y: 34 };
  const x0 = Math.min(data[0]!, runner.x, line);
  const x1 = Math.max(data[0]!, runner.x, line);
  const y0 = Math.min(data[1]!, runner.y);
  const y1 = Math.max(data[1]!, runner.y);
  // The margins added to the box also keep the divisors above zero. A box 70 by 30 allows 1.25 and
  // 1.7, so the zoom is 1.25; a box 20 by 10 would allow 2.89 and is held at 1.6.
  return {
    x: (x0 + x1) / 2,
    y: (y0 + y1) / 2,
    z: clamp(Math.min(110 / (x1 - x0 + 18), 74.8 / (y1 - y0 + 14)), 1, 1.6),
  };
}
