import { halfwayX } from "../../engine/constants.ts";
import { shootoutStartTime } from "../../engine/match_clock.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import { prefersReducedMotion } from "../../platform/device.ts";
import { type PitchFit, pitchViewBox } from "../../stadium/pitch_fit.ts";
import { celebrationPosition } from "../playback/celebration.ts";
import { attackedGoalX } from "../playback/frame_queries.ts";
import type { MatchMoment } from "../playback/moments.ts";
import { ballOnBoundaryAtCut, goalMouthSide } from "../playback/net_runs.ts";
import { momentNear, momentWindow } from "../playback/pacing.ts";
import type { StoppageBridge } from "../playback/stoppage.ts";
import type { ActiveReplay, CameraView, MatchRun, MatchScreen } from "../state.ts";
import { type StretcherState, stretcherPosition } from "./stretcher.ts";

/** Seconds in which the camera covers two thirds of its way. */
const inertia = 0.3;

export const wholePitch: Readonly<CameraView> = { x: halfwayX, y: 34, z: 1 };

/** Who wants less motion sees the whole pitch, whatever happens on it. */
let stillness: boolean | undefined;

/** Moves the camera on. `replayTime` is the match time that a running replay shows. */
export function stepCamera(
  match: MatchRun,
  ballX: number,
  ballY: number,
  replayTime: number,
  dt: number,
): void {
  stillness ??= prefersReducedMotion();
  const target = stillness ? wholePitch : cameraTarget(match, ballX, ballY, replayTime);
  const share = 1 - Math.exp(-dt / inertia);
  const { cameraState } = match;
  cameraState.x += (target.x - cameraState.x) * share;
  cameraState.y += (target.y - cameraState.y) * share;
  cameraState.z += (target.z - cameraState.z) * share;
}

const aim: CameraView = { x: 0, y: 0, z: 1 };

function lookAt(x: number, y: number, z: number): CameraView {
  aim.x = x;
  aim.y = y;
  aim.z = z;
  return aim;
}

export function cameraTarget(
  match: MatchRun,
  ballX: number,
  ballY: number,
  replayTime = match.playbackTime,
): Readonly<CameraView> {
  const { engine, playbackTime, activeReplay, activeStoppage, momentLog } = match;
  if (activeReplay) return replayCamera(match, activeReplay, ballX, ballY, replayTime);
  if (playbackTime >= shootoutStartTime(engine))
    return match.finalKick ? lookAt(101, 34, 3) : lookAt(95, 34, 1.75);
  if (activeStoppage) return decisionCamera(match, activeStoppage) ?? wholePitch;

  const level = match.pace.reduction.replays;
  const moment = momentNear(playbackTime, momentLog.moments, level);
  if (!moment) return wholePitch;
  if (moment.kind === "foul" && playbackTime >= moment.t - 2.5) {
    return lookAt((ballX + (moment.x ?? ballX)) / 2, (ballY + (moment.y ?? ballY)) / 2, 1.55);
  }
  if (moment.kind === "shot" && playbackTime >= moment.t && moment.outcome !== "block") {
    return shotCamera(match, moment, ballX, ballY, 3.6);
  }
  const { from, real } = momentWindow(moment, level);
  const closer = real > from ? ease((playbackTime - from) / (real - from)) : 1;
  const side = moment.kind === "foul" ? otherTeam(moment.team) : moment.team;
  const goalX = attackedGoalX(engine, side, playbackTime);
  return lookAt(
    ballX + (0.18 + 0.17 * closer) * (goalX - ballX),
    ballY + (0.2 + 0.1 * closer) * (34 - ballY),
    1.3 + 0.25 * closer,
  );
}

function replayCamera(
  match: MatchRun,
  { plan, line, camera }: ActiveReplay,
  ballX: number,
  ballY: number,
  time: number,
): Readonly<CameraView> {
  const { moment } = plan;
  if (moment.kind === "offside") return camera ?? lookAt(line ?? ballX, 34, 1);
  if (moment.kind === "foul") return lookAt(moment.x ?? ballX, moment.y ?? ballY, 2.2);
  if (time >= moment.t && moment.outcome !== "block") return shotCamera(match, moment, ballX, ballY, 4.3);
  const goalX = attackedGoalX(match.engine, moment.team, moment.t);
  return lookAt(ballX + 0.3 * (goalX - ballX), ballY + 0.25 * (34 - ballY), 2.4);
}

/** Tighter the nearer the ball is to the goal. */
export function shotCamera(
  { engine }: Pick<MatchRun, "engine">,
  { team, t }: MatchMoment,
  ballX: number,
  ballY: number,
  topZoom: number,
): CameraView {
  const goalX = attackedGoalX(engine, team, t);
  const distance = Math.hypot(goalX - ballX, 34 - ballY);
  const zoom = Math.min(topZoom, Math.max(1.7, topZoom - 0.055 * distance));
  const share = clamp(1 - distance / 40, 0.45, 0.8);
  const behindLine = goalX + (goalX > 0 ? 0.8 : -0.8);
  return lookAt(ballX + share * (behindLine - ballX), ballY + 0.8 * share * (34 - ballY), zoom);
}

/** Metres from edge to edge of the picture, at zoom 1. */
const shownHeight = 74;

const stretcher: StretcherState = { x: 0, y: 0, moving: false, leaving: false };

/** Null when a stoppage has nothing to look at. */
function decisionCamera(match: MatchRun, bridge: StoppageBridge): CameraView | null {
  const { engine } = match;
  const { i, decision, elapsed, hold, celebration } = bridge;
  if (!decision) {
    const side =
      elapsed < 1.3 && ballOnBoundaryAtCut(engine.frames, i) ? goalMouthSide(engine.frames, i) : -1;
    if (side < 0) return null;
    const ballY = engine.frames[i]!.data[1]!;
    return lookAt(side === 1 ? 103.8 : 1.2, 33 + 0.5 * (clamp(ballY, 29, 39) - 34), 3.8);
  }
  if (elapsed > hold) return null;
  if (decision.hurt) {
    const { x, y } = decision.hurt.pos;
    const carried = decision.hurt.carried ? stretcherPosition(bridge, stretcher) : null;
    return lookAt(x, y + 0.55 * ((carried?.y ?? y) - y), 3);
  }
  if (celebration) {
    const { goalX, ballY, to, scorer } = celebration;
    const inward = goalX > 0 ? -1 : 1;
    if (elapsed < 1.8) {
      // both the ball in the net and the scorer, with room around them
      const ball = clamp(ballY, 31, 37);
      const runner = celebrationPosition(match, bridge, scorer)?.y ?? ball;
      const top = Math.min(ball, runner) - 3;
      const bottom = Math.max(ball, runner) + 3;
      const zoom = clamp(shownHeight / (bottom - top), 2.4, 4.3);
      const half = shownHeight / zoom / 2;
      const y = clamp(33 + 0.4 * (ball - 34), bottom - half, top + half);
      return lookAt(goalX + 2.5 * inward, y, zoom);
    }
    const spot = to[scorer] ?? { x: goalX, y: 34 };
    return lookAt((goalX + spot.x) / 2 + 5 * inward, (34 + spot.y) / 2, 1.3);
  }
  const point = decision.spot ?? (decision.card && decision.pos);
  if (!point) return null;
  const { refAt = point } = decision;
  return lookAt((point.x + refAt.x) / 2, (point.y + refAt.y) / 2, 1.45);
}

/** How the zoomed picture lies on the canvas: the point in canvas pixels that its centre shows. */
interface CameraTransform {
  z: number;
  fx: number;
  fy: number;
}

const transform: CameraTransform = { z: 1, fx: 0, fy: 0 };

/** Null while the whole pitch is shown. The picture never leaves the drawn ground. */
export function cameraTransform({ match, pitchFit }: MatchScreen): Readonly<CameraTransform> | null {
  const { x, y, z } = match.cameraState;
  if (!pitchFit || z <= 1.003) return null;
  const { width, height } = pitchFit;
  transform.z = z;
  transform.fx = holdInView(
    pitchFit.px(x),
    pitchFit.px(pitchViewBox.x0 - 4),
    pitchFit.px(pitchViewBox.x1 + 4),
    width / (2 * z),
  );
  transform.fy = holdInView(
    pitchFit.py(y),
    pitchFit.py(pitchViewBox.y0),
    pitchFit.py(pitchViewBox.y1),
    height / (2 * z),
  );
  return transform;
}

/** Holds a focus half a view away from both edges, or in the middle where there is no room for that. */
export function holdInView(focus: number, start: number, end: number, half: number): number {
  return end - start <= 2 * half ? (start + end) / 2 : clamp(focus, start + half, end - half);
}

/** Canvas pixels. Players do not grow as fast as the pitch when the camera comes closer. */
export const playerRadius = (fit: PitchFit, ratio: number, zoom: number): number =>
  Math.max(8 * ratio, 1.5 * fit.s) / Math.sqrt(Math.max(1, zoom));

/** The officials' share of the players' measure: the eye is to find the ball, not them. */
export const officialsSize = 0.75;
