import { hasExtraTime, periodStarts } from "../engine/match_clock.ts";
import { cameraTransform } from "./drawing/camera.ts";
import type { CareerMatchContext } from "./handlers.ts";
import { clearInterlude } from "./interludes/interludes.ts";
import { kickOff, watchCareerMatch } from "./kick_off.ts";
import { listEvent } from "./panels/event_list.ts";
import { hideGoalBand } from "./panels/goal_band.ts";
import { updateScoreLeds } from "./panels/scoreboard.ts";
import { replayDuration } from "./playback/moments.ts";
import { clearOfficialsHistory } from "./playback/officials_history.ts";
import { compressionBudget, isBigMoment, momentWindow } from "./playback/pacing.ts";
import { budgetTightness, runEngineAhead } from "./playback/playback.ts";
import { setPaused } from "./rail.ts";
import type { MatchScreen, MatchView } from "./state.ts";
import { showMatchView } from "./views.ts";

/** What the browser tests hold on to. Each reads the match that is on show when it is used. */
export function installTestHooks(screen: MatchScreen): void {
  const hooks: PropertyDescriptorMap = {
    __match: { get: () => screen.match.engine },
    __lines: { get: () => screen.match.matchCommentary.lines },
    __officials: { get: () => screen.match.matchOfficials },
    __start: { value: () => kickOff(screen) },
    __watch: { value: (context: CareerMatchContext) => watchCareerMatch(screen, context) },
    __seek: { value: (t: number) => seekFromAnywhere(screen, t) },
    __finish: { value: () => finishEngine(screen) },
    __view: { value: (view: MatchView) => showMatchView(screen, view) },
    __px: { value: (x: number, y: number) => pagePoint(screen, x, y, false) },
    __spx: { value: (x: number, y: number) => pagePoint(screen, x, y, true) },
    __slow: {
      value: (factor: number) => {
        screen.timeScale = factor;
      },
    },
    __state: { value: () => stateSnapshot(screen) },
  };
  for (const hook of Object.values(hooks)) hook.configurable = true;
  Object.defineProperties(globalThis, hooks);
}

function seekFromAnywhere(screen: MatchScreen, t: number): void {
  const { match } = screen;
  match.walkoutDone = true;
  if (!match.matchStarted) kickOff(screen);
  const kind = match.matchInterlude?.kind;
  if (kind === "half" || kind === "half2") match.halfTimeSceneDone = true;
  if (kind === "et") match.extraTimeSceneDone = true;
  if (kind && kind !== "post") clearInterlude(screen);
  setPaused(screen, true);
  seekMatch(screen, t);
}

/** Puts playback anywhere in the match, breaks without their dressing rooms. */
function seekMatch(screen: MatchScreen, t: number): void {
  const { match } = screen;
  const { engine } = match;
  if (t > 2940) match.halfTimeSceneDone = true;
  runEngineAhead(screen, t);
  if (!match.halfTimeSceneDone && periodStarts(engine)[1] < t) {
    match.halfTimeSceneDone = true;
    runEngineAhead(screen, t);
  }
  if (!match.extraTimeSceneDone && periodStarts(engine)[2] < t) {
    match.extraTimeSceneDone = true;
    runEngineAhead(screen, t);
  }
  match.playbackTime = t;
  match.realSecondsUsed =
    (t / Math.max(1, engine.endEstimate())) * compressionBudget[hasExtraTime(engine) ? 1 : 0];
  match.fastRealSeconds = 0.42 * match.realSecondsUsed;

  const { frames, events } = engine;
  match.frameIndex = 0;
  while (match.frameIndex < frames.length - 2 && frames[match.frameIndex + 1]!.t <= t) match.frameIndex++;
  match.eventCursor = 0;
  match.liveScore = [0, 0];
  match.listedEvents = [];
  for (let event = events[0]; event && event.t <= t; event = events[match.eventCursor]) {
    if (event.type === "goal") match.liveScore[event.team]++;
    listEvent(match, event);
    match.eventCursor++;
  }
  updateScoreLeds(screen);

  for (const work of match.pageWork.splice(0)) work();
  hideGoalBand(screen);
  match.bandLineCount = -1;
  match.activeStoppage = null;
  match.bridgedCut = -1;
  match.activeReplay = null;
  match.missedShotTrails = [];
  match.missedShotScanTime = t;
  match.lastOfficialsTime = -1;
  clearOfficialsHistory(match.officialsHistory);
}

function finishEngine({ match }: MatchScreen): void {
  match.engine.run();
  match.matchCommentary.update(Infinity);
}

function pagePoint(
  screen: MatchScreen,
  x: number,
  y: number,
  zoomed: boolean,
): { x: number; y: number } | null {
  const { page, pitchFit, canvasPixelRatio: ratio } = screen;
  if (!pitchFit) return null;
  const { left, top } = page.pitch.getBoundingClientRect();
  const camera = zoomed ? cameraTransform(screen) : null;
  const { width, height } = page.pitch;
  const px = pitchFit.px(x);
  const py = pitchFit.py(y);
  return {
    x: left + (camera ? (px - camera.fx) * camera.z + width / 2 : px) / ratio,
    y: top + (camera ? (py - camera.fy) * camera.z + height / 2 : py) / ratio,
  };
}

function stateSnapshot(screen: MatchScreen) {
  const { match } = screen;
  const { activeStoppage: bridge, activeReplay: replay, momentLog } = match;
  const level = match.reduction.replays;
  return {
    playT: match.playbackTime,
    scene: match.matchInterlude?.kind ?? null,
    realUsed: match.realSecondsUsed,
    tight: match.matchStarted ? budgetTightness(screen) : 0,
    speed: match.smoothedSpeed,
    zoom: match.cameraState.z,
    bridge: bridge && {
      el: bridge.el,
      hold: bridge.hold,
      move: bridge.move,
      kind: bridge.dec?.kind ?? "",
      replay: bridge.replay !== null,
    },
    replay: replay && {
      el: replay.el,
      len: replayDuration(replay.plan),
      kind: replay.plan.m.kind,
      outcome: replay.plan.m.outcome,
    },
    moments: momentLog.moments
      .filter((moment) => moment.big || moment.replay)
      .map((moment) => {
        const { t, end, kind, outcome, tech, big, replay: replayable, red, penalty } = moment;
        const from = isBigMoment(moment, level) ? momentWindow(moment, level).from : null;
        return { t, end, kind, outcome, tech, big, replay: replayable, red, penalty, from };
      }),
    narr: match.narrationDim,
  };
}
