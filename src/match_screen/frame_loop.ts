/*
 * Drives the match screen from animation frames: each one that is let through advances the clock,
 * runs at most one waiting page job, and then plays an interlude, the match or the waiting pitch.
 * State lives in the screen's frame clock and the current match run, which the steps change in
 * place. Playback advances before officials, events and nets, because these read the frame index,
 * stoppage or replay it leaves behind. When a frame has used up its time, its picture is left out
 * and the next frame draws it instead.
 */
import { clamp } from "../model/clamp.ts";
import { mediaQuery } from "../platform/device.ts";
import { now as clock, isPageVisible, requestFrame } from "../platform/page.ts";
import { frameRateCap, renderPixelRatio } from "../stadium/graphics.ts";
import { moveMatchOfficials } from "../stadium/officials.ts";
import { soundEngine } from "../stadium/sound/sound.ts";
import { cameraTransform } from "./drawing/camera.ts";
import { drawWithDensity, nearDensity, watchPace } from "./drawing/pitch_density.ts";
import { drawMatchPicture, drawWaitingPitch } from "./drawing/renderer.ts";
import { collectMissedShotTrails } from "./drawing/shot_drawing.ts";
import { startExtraTimeInterlude, startHalfTimeInterlude } from "./interludes/dressing_rooms.ts";
import { startPostMatchScene } from "./interludes/interludes.ts";
import { runInterludeScene } from "./interludes/scenes.ts";
import { keepMatch, keepMatchWhenHidden } from "./keep_match.ts";
import { showBandLine, showLastLine, updateCommentaryBand } from "./panels/band.ts";
import { revealCaption, updateCaption } from "./panels/captions.ts";
import { drawGoalBand } from "./panels/goal_band.ts";
import { updateNarrationMode } from "./panels/narration.ts";
import { updateMatchClock, updateShootoutBoard } from "./panels/scoreboard.ts";
import { updateSidePanel } from "./panels/side_panel.ts";
import { endCrossedBridge, stepStoppageBridge } from "./playback/bridges.ts";
import { interpolateFrame } from "./playback/frame_queries.ts";
import { replayClockTime } from "./playback/moments.ts";
import { advanceGoalNets, type NetsInput } from "./playback/net_runs.ts";
import { recordOfficials } from "./playback/officials_history.ts";
import { advanceFrameCursor, playbackFinished, stepPlaybackClock } from "./playback/playback.ts";
import { startMissReplay, stepReplay } from "./playback/replays.ts";
import { officialsOverride, officialsSpeed } from "./playback/stoppage_officials.ts";
import { newWarmUp } from "./playback/warm_up.ts";
import { applyReachedEvents } from "./reached_events.ts";
import type { MatchScreen } from "./state.ts";
import { refreshMatchView, resizePitchCanvas, showMatchView } from "./views.ts";

/** Seconds: a stall never makes playback jump, and officials walk no longer than this to their places. */
const longestFrame = 0.1;
const longestWalk = 60;
const statsEvery = 1500;

/**
 * Milliseconds of other work after which a frame leaves the picture to the next one: a slow phone would take too long
 * for both. After a change to the page the browser has more to do yet.
 */
const longWork = 15;
const longWriting = 4;

/** When the notice to turn the phone covers everything: the same condition as in the style sheet. */
const uprightPhone = "(orientation: portrait) and (max-width: 699px)";

/** Runs until the page closes. An error leaves one frame out, not all that follow. */
export function startFrameLoop(screen: MatchScreen): void {
  const turnedUpright = mediaQuery(uprightPhone);
  const warmUp = newWarmUp();
  keepMatchWhenHidden(screen);
  let last = clock();
  const frame = (now: number) => {
    try {
      watchPace(screen, (now - last) / 1000);
      last = now;
      // While the notice is up nothing advances, but its time stamp is still taken, so the wait
      // does not count as playing time afterwards.
      if (turnedUpright.matches) holdMatch(screen, now);
      else runAppFrame(screen, now);
      if (isChoosing(screen)) warmUp(screen.match.engine.teams);
    } finally {
      // Asked for in the finally block, so the loop goes on even when the frame above has thrown.
      requestFrame(frame);
    }
  };
  requestFrame(frame);
}

/** The coach is at his board or in the dressing room before the match. */
const isChoosing = ({ match, tacticsOpen }: MatchScreen): boolean =>
  !match.matchStarted && (tacticsOpen || match.matchInterlude !== null);

/** Nobody misses a goal behind the notice. */
function holdMatch(screen: MatchScreen, now: number): void {
  screen.frameClock.last = now;
  soundEngine.setActive(false);
}

/** `now` is the time stamp of the animation frame, in milliseconds. */
function runAppFrame(screen: MatchScreen, now: number): void {
  const { frameClock } = screen;
  // The 2 ms of slack let a frame through that comes slightly early: with a cap of 30 the limit is
  // 31.3 ms, not 33.3. A refused frame leaves the last time stamp alone, so its time counts
  // towards the next.
  if (now - frameClock.last < 1000 / frameRateCap() - 2) return;
  if (renderPixelRatio() !== screen.canvasPixelRatio) resizePitchCanvas(screen);
  // A gap of 3 s counts as 0.1 s, and a time stamp that lies behind the last one counts as 0.
  const passed = clamp((now - frameClock.last) / 1000, 0, longestFrame);
  const dt = passed * frameClock.scale;
  frameClock.last = now;
  frameClock.begun = clock();
  // A picture left out by the previous frame is due now; clearing the other flag lets this frame
  // decide afresh.
  frameClock.pictureDue = frameClock.pictureWaits;
  frameClock.pictureWaits = false;
  // Scenes are skipped together with their picture, so they get the lost time back: 0.016 s left
  // out and 0.017 s now make 0.033 s. The match is given the plain step, because it moves on even
  // in a frame without a picture.
  frameClock.dt = dt + (frameClock.pictureDue ? frameClock.dt : 0);

  const { match } = screen;
  revealCaption(screen);
  // One job a frame, and none when a picture is due, so that a long queue cannot hold back two
  // pictures running.
  const work = frameClock.pictureDue ? undefined : match.pageWork.shift();
  work?.();
  const { matchInterlude, matchStarted } = match;
  const inMenu = screen.ports.isMenuOpen();
  const covered = inMenu || screen.tacticsOpen;
  const walks = !matchInterlude || matchInterlude.kind === "pre" || matchInterlude.kind === "half2";
  const isHeard = matchStarted && !screen.playbackPaused && !inMenu && isPageVisible();
  const isBreak = match.postMatchShown || !walks;
  // At most one of the two flags is true: the first for play and the walks onto the pitch, the
  // second for the other interludes and after the match.
  soundEngine.setActive(isHeard && !isBreak, isHeard && isBreak);
  if (matchInterlude && (matchStarted || matchInterlude.kind === "talk")) {
    // After a page job the limit is 0 ms, which has always passed, so the scene waits for the next
    // frame.
    if (!covered && !leavesPicture(screen, work ? 0 : longWork))
      runInterludeScene(screen, matchInterlude, frameClock.dt, now);
    updateMatchClock(screen);
  } else if (matchStarted) playFrame(screen, dt, now, covered, work !== undefined);
  else if (screen.currentView === "pitch" && screen.pitchFit && !covered)
    drawWithDensity(screen, 1, () => drawWaitingPitch(screen));
  drawGoalBand(screen, now);
  keepMatch(screen, now);
}

function playFrame(screen: MatchScreen, dt: number, now: number, covered: boolean, wrote: boolean): void {
  const { match } = screen;
  stepPlaybackClock(screen, dt);
  // A position between two frames needs both of them; until the engine has delivered two, only the
  // clock runs.
  if (match.engine.frames.length < 2) return;
  const k = stepFrameCursor(screen, dt);
  stepOfficials(screen, k, dt);
  collectMissedShotTrails(screen, now);
  // Events reached in this frame may have written to the page; the result then lowers the time
  // limit for drawing from 15 ms to 4.
  const told = applyReachedEvents(screen);
  advanceGoalNets(match.goalNets, netsInput(screen), dt);
  // Behind the menu or the tactics board only the picture is dropped; play, events and texts go
  // on.
  if (!covered) drawFrame(screen, k, now, dt, wrote || told);
  endCrossedBridge(match);
  updateTexts(screen, now);
  if (screen.currentView === "stats" && now - screen.frameClock.statsAt > statsEvery) {
    refreshMatchView(screen);
    screen.frameClock.statsAt = now;
  }
  // Comes back here frame after frame while the deciding kick is held, until the end has been
  // shown.
  if (playbackFinished(match) && !match.postMatchShown) endMatch(screen, now, dt);
}

function drawFrame(screen: MatchScreen, k: number, now: number, dt: number, wrote: boolean): void {
  // Stands before the check of the view, so narration is also kept up to date where no pitch is
  // drawn.
  const narrated = updateNarrationMode(screen, now, dt);
  if (screen.currentView !== "pitch" || !screen.pitchFit) return;
  const captioned = updateCaption(screen);
  if (leavesPicture(screen, wrote || narrated || captioned ? longWriting : longWork)) return;
  const density = nearDensity(screen, cameraTransform(screen) !== null);
  drawWithDensity(screen, density, () => drawMatchPicture(screen, k, now));
}

/** Whether the frame has taken so many milliseconds already; never twice in a row. */
function leavesPicture({ frameClock }: MatchScreen, most: number): boolean {
  // With a picture due, the flag stays false as the frame's start has set it, so the picture is
  // drawn however late it is.
  if (!frameClock.pictureDue) frameClock.pictureWaits = clock() - frameClock.begun >= most;
  return frameClock.pictureWaits;
}

function updateTexts(screen: MatchScreen, now: number): void {
  updateMatchClock(screen);
  updateShootoutBoard(screen);
  const spoken = updateCommentaryBand(screen, now);
  if (spoken && (screen.currentView === "commentary" || screen.currentView === "events"))
    refreshMatchView(screen);
  updateSidePanel(screen);
}

/** The final whistle lies behind the last frame, and so does the kick that decides a shoot-out. */
function endMatch(screen: MatchScreen, now: number, dt: number): void {
  const { match } = screen;
  // Moves the clock up to the engine's own time, so that events behind the last frame count as
  // reached below.
  match.playbackTime = Math.max(match.playbackTime, match.engine.t);
  if (showsFinalKick(screen, dt)) return;
  if (screen.currentView !== "pitch") showMatchView(screen, "pitch");
  applyReachedEvents(screen);
  updateTexts(screen, now);
  showLastLine(screen);
  refreshMatchView(screen);
  match.postMatchShown = true;
  startPostMatchScene(screen);
}

/** Real seconds for which the deciding kick is seen before the whistle. */
const finalKickHold = 2.4;

function showsFinalKick(screen: MatchScreen, dt: number): boolean {
  const { match } = screen;
  // The last event but one, since the whistle follows the deciding kick. With fewer than two
  // events there is none, and the match ends at once.
  const kick = match.engine.events.at(-2);
  if (kick?.type !== "pen") return false;
  // The first call only sets the hold and shows the kick; later calls count it down by the step,
  // and a pause stops the count.
  if (!match.finalKick) {
    match.finalKick = { kick, left: finalKickHold };
    applyReachedEvents(screen);
    updateShootoutBoard(screen);
    showBandLine(screen, match.matchCommentary.lines.filter(({ kind }) => kind === "pen").at(-1) ?? null);
  } else if (!screen.playbackPaused) match.finalKick.left -= dt;
  return match.finalKick.left > 0;
}

/** Returns how far playback is from the cursor's frame to the next one, 0 to 1. */
function stepFrameCursor(screen: MatchScreen, dt: number): number {
  const { match, playbackPaused } = screen;
  const { frames } = match.engine;
  if (advanceFrameCursor(match)) {
    const room = stepStoppageBridge(screen, match.frameIndex, dt);
    if (room === "half") startHalfTimeInterlude(screen);
    else if (room === "et") startExtraTimeInterlude(screen);
  } else {
    // Playback is not in a stoppage here, so the old one must go before officials and nets look at
    // it.
    match.activeStoppage = null;
    if (!playbackPaused) {
      if (match.activeReplay) stepReplay(match, dt);
      else if (!playbackFinished(match)) startMissReplay(match);
    }
  }
  const frame = frames[match.frameIndex]!;
  const next = frames[match.frameIndex + 1];
  // Frames at 10 and 10.5 with playback at 10.2 give 0.4. Two frames with the same time divide by
  // 1 instead of 0, and the last frame gives 0.
  return next ? clamp((match.playbackTime - frame.t) / (next.t - frame.t || 1), 0, 1) : 0;
}

function stepOfficials({ match, playbackPaused }: MatchScreen, k: number, dt: number): void {
  const { engine, frameIndex, activeStoppage, officials, playbackTime, shown } = match;
  const { frames } = engine;
  // Time the officials have had for walking. A negative mark means they have not been placed yet
  // and get the full 60 s; a stoppage counts by the frame's step, open play by the playback clock,
  // and a jump backwards gives 0.
  const moved =
    officials.movedAt < 0
      ? longestWalk
      : activeStoppage
        ? playbackPaused
          ? 0
          : dt * officialsSpeed(activeStoppage)
        : Math.max(0, playbackTime - officials.movedAt);
  match.officials.movedAt = playbackTime;
  // Has to come before the officials move, as they are moved by the moment that is filled in here.
  interpolateFrame(engine, frames[frameIndex]!, frames[frameIndex + 1], k, shown);
  moveMatchOfficials(match.officials.now, shown, Math.min(longestWalk, moved), officialsOverride(match));
  // A replay shows the past again, so its positions stay out of the history.
  if (!match.activeReplay) recordOfficials(match.officials.history, playbackTime, match.officials.now);
}

/**
 * One object, filled again for each call during a stoppage; a result must not be kept beyond the
 * frame, since the next call changes it.
 */
const stoppage = { cut: 0, elapsed: 0 };

function netsInput({ match }: MatchScreen): NetsInput {
  const { engine, momentLog, playbackTime, activeStoppage, activeReplay } = match;
  if (activeStoppage) {
    stoppage.cut = activeStoppage.i;
    stoppage.elapsed = activeStoppage.elapsed;
  }
  return {
    frames: engine.frames,
    moments: momentLog.moments,
    playbackTime,
    stoppage: activeStoppage ? stoppage : null,
    replay: activeReplay && {
      moment: activeReplay.plan.moment,
      time: replayClockTime(activeReplay.plan, activeReplay.elapsed),
    },
  };
}
