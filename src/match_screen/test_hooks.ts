/*
 * Puts double-underscore properties on the global object, through which browser tests drive and
 * inspect the match screen. The closures hold the screen rather than a match, so they look up
 * screen.match at the time of use. Seeking takes two steps: the screen is first brought out of the
 * scene it is in and paused, then the engine is run ahead to the wanted time before playback jumps
 * there. The other helpers turn pitch metres into page coordinates and flatten the playback state
 * into a plain object.
 */
import { periodStarts } from "../engine/match_clock.ts";
import { cameraTransform } from "./drawing/camera.ts";
import type { CareerMatchContext } from "./handlers.ts";
import { clearInterlude } from "./interludes/interludes.ts";
import { jumpTo } from "./jump.ts";
import { kickOff, watchCareerMatch } from "./kick_off.ts";
import { replayDuration } from "./playback/moments.ts";
import { isBigMoment, momentWindow } from "./playback/pacing.ts";
import { budgetTightness, runEngineAhead } from "./playback/playback.ts";
import { setPaused } from "./rail.ts";
import type { MatchScreen, MatchView } from "./state.ts";
import { showMatchView } from "./views.ts";

/** What the browser tests hold on to. Each reads the match that is on show when it is used. */
export function installTestHooks(screen: MatchScreen): void {
  const hooks: PropertyDescriptorMap = {
    __match: { get: () => screen.match.engine },
    __lines: { get: () => screen.match.matchCommentary.lines },
    __officials: { get: () => screen.match.officials.now },
    __start: { value: () => kickOff(screen) },
    __watch: { value: (context: CareerMatchContext) => watchCareerMatch(screen, context) },
    __seek: { value: (t: number) => seekFromAnywhere(screen, t) },
    __finish: { value: () => finishEngine(screen) },
    __view: { value: (view: MatchView) => showMatchView(screen, view) },
    __px: { value: (x: number, y: number) => pagePoint(screen, x, y, false) },
    __spx: { value: (x: number, y: number) => pagePoint(screen, x, y, true) },
    __slow: {
      value: (factor: number) => {
        screen.frameClock.scale = factor;
      },
    },
    __state: { value: () => stateSnapshot(screen) },
  };
  // Described properties are not configurable by default, so without this a second install would
  // throw when it redefines the same names with new closures.
  for (const hook of Object.values(hooks)) hook.configurable = true;
  Object.defineProperties(globalThis, hooks);
}

function seekFromAnywhere(screen: MatchScreen, t: number): void {
  const { match } = screen;
  match.scenesDone.walkout = true;
  if (!match.matchStarted) kickOff(screen);
  // The scene that is cut short is marked as done before it is cleared, and half2 counts as
  // half-time too. The full-time scene is left up.
  const kind = match.matchInterlude?.kind;
  if (kind === "half" || kind === "half2") match.scenesDone.halfTime = true;
  if (kind === "et") match.scenesDone.extraTime = true;
  if (kind && kind !== "post") clearInterlude(screen);
  setPaused(screen, true);
  seekMatch(screen, t);
}

/** Breaks are left without their dressing rooms. */
function seekMatch(screen: MatchScreen, t: number): void {
  const { match } = screen;
  const { engine, scenesDone } = match;
  // Above 2940 the flag is set before the engine first runs. Otherwise only that run can show
  // whether the second period starts before t: with t at 2900 and a start at 2850, the flag is set
  // and the engine is run again under it.
  if (t > 2940) scenesDone.halfTime = true;
  runEngineAhead(screen, t);
  if (!scenesDone.halfTime && periodStarts(engine)[1] < t) {
    scenesDone.halfTime = true;
    runEngineAhead(screen, t);
  }
  if (periodStarts(engine)[2] < t) scenesDone.extraTime = true;
  jumpTo(screen, t);
}

/**
 * Playback time is left alone. The engine goes first, so that the commentary has the whole match
 * to work from.
 */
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
  // Canvas pixels are divided by the pixel ratio to give page pixels. With left 10, width 800,
  // ratio 2 and px 500, the plain x is 10 + 250 = 260; a camera with fx 400 and z 2 gives 10 +
  // (200 + 400) / 2 = 310.
  return {
    x: left + (camera ? (px - camera.fx) * camera.z + width / 2 : px) / ratio,
    y: top + (camera ? (py - camera.fy) * camera.z + height / 2 : py) / ratio,
  };
}

function stateSnapshot(screen: MatchScreen) {
  const { match } = screen;
  const { activeStoppage: bridge, activeReplay: replay, momentLog } = match;
  const level = match.pace.reduction.replays;
  return {
    playT: match.playbackTime,
    scene: match.matchInterlude?.kind ?? null,
    realUsed: match.pace.watched,
    tight: match.matchStarted ? budgetTightness(screen) : 0,
    speed: match.pace.speed,
    zoom: match.cameraState.z,
    bridge: bridge && {
      elapsed: bridge.elapsed,
      hold: bridge.hold,
      move: bridge.move,
      kind: bridge.decision?.kind ?? "",
      replay: bridge.replay !== null,
    },
    replay: replay && {
      elapsed: replay.elapsed,
      len: replayDuration(replay.plan),
      kind: replay.plan.moment.kind,
      outcome: replay.plan.moment.outcome,
    },
    moments: momentLog.moments
      .filter((moment) => moment.big || moment.replay)
      .map((moment) => {
        const { t, end, kind, outcome, tech, big, replay: replayable, red, penalty } = moment;
        // A moment can be listed for its replay alone; if it is not big at the present reduction
        // level, its start is null.
        const from = isBigMoment(moment, level) ? momentWindow(moment, level).from : null;
        return { t, end, kind, outcome, tech, big, replay: replayable, red, penalty, from };
      }),
    narr: match.narration.dim,
  };
}
