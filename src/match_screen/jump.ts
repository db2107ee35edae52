/*
 * Rebuilds the playback state from the engine's recorded frames and events, counting from zero, so
 * a jump back works the same way as a jump forward. The engine runs ahead first, because the loops
 * can only read what it has recorded. What belonged to the old place, such as a replay or a
 * stoppage, is dropped last.
 */
import { hasExtraTime } from "../engine/match_clock.ts";
import { listEvent } from "./panels/event_list.ts";
import { hideGoalBand } from "./panels/goal_band.ts";
import { dropSpokenLines } from "./panels/narration.ts";
import { updateScoreLeds } from "./panels/scoreboard.ts";
import { clearOfficialsHistory } from "./playback/officials_history.ts";
import { compressionBudget } from "./playback/pacing.ts";
import { runEngineAhead } from "./playback/playback.ts";
import { isReached } from "./reached_events.ts";
import type { MatchScreen } from "./state.ts";

/** Puts playback anywhere in the match, as if it had been watched up to there. */
export function jumpTo(screen: MatchScreen, t: number): void {
  const { match } = screen;
  const { engine } = match;
  runEngineAhead(screen, t);
  match.playbackTime = t;
  match.pace.watched =
    (t / Math.max(1, engine.endEstimate())) * compressionBudget[hasExtraTime(engine) ? 1 : 0];
  match.pace.watchedFast = 0.42 * match.pace.watched;

  const { frames, events } = engine;
  match.frameIndex = 0;
  // Stops at the last frame not later than t, yet leaves one frame after it: with frames at 0,
  // 0.2, 0.4 and 0.6, both t = 0.4 and t = 9 give index 2.
  while (match.frameIndex < frames.length - 2 && frames[match.frameIndex + 1]!.t <= t) match.frameIndex++;
  match.eventCursor = 0;
  match.liveScore = [0, 0];
  match.listedEvents = [];
  for (let event = events[0]; event && isReached(match, event); event = events[match.eventCursor]) {
    if (event.type === "goal") match.liveScore[event.team]++;
    listEvent(match, event);
    match.eventCursor++;
  }
  updateScoreLeds(screen);

  // The queue is emptied before its work runs, so work queued meanwhile stays in it.
  for (const work of match.pageWork.splice(0)) work();
  hideGoalBand(screen);
  dropSpokenLines(match);
  match.band.lineCount = -1;
  match.activeStoppage = null;
  match.bridgedCut = -1;
  match.activeReplay = null;
  match.missedShots.trails = [];
  match.missedShots.seenUntil = t;
  match.officials.movedAt = -1;
  clearOfficialsHistory(match.officials.history);
}
