import { newMovingBall, stepBallPhysics } from "../../engine/ball_flight.ts";
import {
  ballRadius,
  ballSubStep,
  goalHalfWidth,
  goalHeight,
  halfwayX,
  pitchCentreY,
  pitchLength,
  pitchWidth,
  runOffBehindGoal,
  runOffBesideTouchline,
} from "../../engine/constants.ts";
import type { MatchFrame, Pair } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import type { DrawingContext } from "../../platform/canvas.ts";
import { drawBoardHits, drawGoal, type FrameWobble } from "../../stadium/goals.ts";
import { type GoalSide, goalLocalToPitch, pitchToGoalLocal } from "../../stadium/net_mesh.ts";
import { GoalNetSim } from "../../stadium/net_sim.ts";
import type { PitchFit } from "../../stadium/pitch_fit.ts";
import { type BallPoint, ballStateOfFrame } from "./ball_flight.ts";
import { frameIndexAt, isFrameCut } from "./frames.ts";
import type { MatchMoment } from "./moments.ts";

/** The net catching a ball, or shaken by one, since a recorded frame. */
interface NetRun {
  sim: GoalNetSim;
  /** the frame at which the ball crossed the line or struck the frame of the goal */
  frameIndex: number;
  /** seconds since that frame which the run should have reached */
  elapsed: number;
}

/** Where a shot ended: the frame, the goal, and whether it struck the woodwork. */
interface ShotEnd {
  frameIndex: number;
  side: GoalSide;
  post: boolean;
}

/** The nets of one match. */
export interface GoalNets {
  live: Pair<NetRun | null>;
  replay: (NetRun & { side: GoalSide }) | null;
  /** flights of balls that went over a line, by frame */
  flights: Map<number, Float64Array>;
}

/** What the nets follow in a drawn frame. */
export interface NetsInput {
  frames: readonly MatchFrame[];
  moments: readonly MatchMoment[];
  playbackTime: number;
  /** the stoppage being played: its cut frame, and real seconds into it */
  stoppage: { cut: number; elapsed: number } | null;
  /** the replay on show: its moment, and the match time it shows */
  replay: { moment: MatchMoment; time: number } | null;
}

/** A run may be this far behind before it gives up catching up; it is over after so many seconds, or when still. */
const mostCatchingUp = 1.5;
const longestRun = 12;
const stillDistance = 0.004;
const stillEnergy = 0.02;

/** Seconds for which a shot against the woodwork shakes the net. It was taken at most as long before. */
const woodworkShakes = 4;

const flightSteps = 160;
const mostFlights = 40;

/** Beyond the posts, a ball still counts as coming to the goal this far out. */
const mouthReach = goalHalfWidth + 3;

export const newGoalNets = (): GoalNets => ({ live: [null, null], replay: null, flights: new Map() });

/** Whether play was cut because the ball had crossed a line. */
export function ballOnBoundaryAtCut(frames: readonly MatchFrame[], frameIndex: number): boolean {
  const frame = frames[frameIndex];
  if (!frame) return false;
  const x = frame.data[0]!;
  const y = frame.data[1]!;
  const onLine = x <= 0.02 || x >= pitchLength - 0.02 || y <= 0.02 || y >= pitchWidth - 0.02;
  return onLine && isFrameCut(frames, frameIndex);
}

/** The goal into whose mouth, or close past it, the ball of a frame has gone; -1 for none. */
export function goalMouthSide(frames: readonly MatchFrame[], frameIndex: number): GoalSide | -1 {
  const frame = frames[frameIndex];
  if (!frame || Math.abs(frame.data[1]! - pitchCentreY) > mouthReach) return -1;
  return frame.data[0]! <= 0.02 ? 0 : frame.data[0]! >= pitchLength - 0.02 ? 1 : -1;
}

/** The frame at which a shot reached the goal line or the woodwork; null when it never did. */
export function shotEndFrame(frames: readonly MatchFrame[], moment: MatchMoment): ShotEnd | null {
  const { kind, outcome, end } = moment;
  if (kind !== "shot" || !outcome || outcome === "save" || outcome === "block") return null;
  for (let frameIndex = frameIndexAt(frames, end - 0.05); frameIndex < frames.length; frameIndex++) {
    const frame = frames[frameIndex]!;
    if (frame.t > end + 0.25) return null;
    if (outcome === "woodwork") {
      const x = frame.data[0]!;
      if (frame.t >= end && (x < 0.4 || x > 104.6))
        return { frameIndex, side: x > halfwayX ? 1 : 0, post: true };
    } else if (ballOnBoundaryAtCut(frames, frameIndex)) {
      const side = goalMouthSide(frames, frameIndex);
      return side < 0 ? null : { frameIndex, side: side as GoalSide, post: false };
    }
  }
  return null;
}

const state = newMovingBall();

function startNetSim(
  frames: readonly MatchFrame[],
  frameIndex: number,
  side: GoalSide,
  woodwork: boolean,
): NetRun {
  const { x, y, z, vx, vy, vz } = ballStateOfFrame(frames[frameIndex]!, state);
  const { u, v } = pitchToGoalLocal(side, x, y);
  const sim = new GoalNetSim();
  if (woodwork) {
    const onBar = z > goalHeight - 0.3 && Math.abs(v) < goalHalfWidth - 0.2;
    sim.start(null, {
      u: 0,
      v: onBar ? v : v < 0 ? -goalHalfWidth : goalHalfWidth,
      z: onBar ? goalHeight : Math.min(z, goalHeight - 0.2),
      speed: Math.max(8, 1.6 * Math.hypot(vx, vy, vz)),
    });
  } else {
    sim.start({ u: Math.max(0, u), v, z, vu: side === 1 ? vx : -vx, vv: vy, vz }, null);
  }
  return { sim, frameIndex, elapsed: 0 };
}

/** Once a drawn frame, with its real seconds. */
export function advanceGoalNets(nets: GoalNets, input: NetsInput, dt: number): void {
  const { frames, moments, playbackTime, stoppage, replay } = input;
  let served = 0;
  if (stoppage && ballOnBoundaryAtCut(frames, stoppage.cut)) {
    const side = goalMouthSide(frames, stoppage.cut);
    if (side >= 0) {
      followLive(
        nets,
        frames,
        { frameIndex: stoppage.cut, side: side as GoalSide, post: false },
        stoppage.elapsed,
        dt,
      );
      served |= 1 << side;
    }
  }
  let first = moments.length;
  while (first > 0 && moments[first - 1]!.t > playbackTime - 2 * woodworkShakes) first--;
  for (let i = first; i < moments.length; i++) {
    const moment = moments[i]!;
    const since = playbackTime - moment.end;
    if (moment.outcome !== "woodwork" || since < 0 || since > woodworkShakes) continue;
    const end = shotEndFrame(frames, moment);
    if (!end || served & (1 << end.side)) continue;
    followLive(nets, frames, end, playbackTime - frames[end.frameIndex]!.t, dt);
    served |= 1 << end.side;
  }
  for (const side of [0, 1] as const) if (!(served & (1 << side))) swingOn(nets, side, dt);
  followReplay(nets, frames, replay);
}

function followLive(
  nets: GoalNets,
  frames: readonly MatchFrame[],
  end: ShotEnd,
  time: number,
  dt: number,
): void {
  let run = nets.live[end.side];
  if (run?.frameIndex !== end.frameIndex) {
    run = startNetSim(frames, end.frameIndex, end.side, end.post);
    nets.live[end.side] = run;
  }
  run.elapsed = Math.max(0, time);
  run.sim.advance(run.elapsed - run.sim.t < mostCatchingUp ? run.elapsed : run.sim.t + dt);
}

/** Empty, until it hangs still. */
function swingOn(nets: GoalNets, side: GoalSide, dt: number): void {
  const run = nets.live[side];
  if (!run) return;
  const { sim } = run;
  // its ball is gone: should the same goal be watched once more, it starts afresh
  run.frameIndex = -1;
  sim.release();
  sim.advance(sim.t + dt);
  if (sim.t > longestRun || (sim.offRest() < stillDistance && sim.energy() < stillEnergy))
    nets.live[side] = null;
}

function followReplay(nets: GoalNets, frames: readonly MatchFrame[], replay: NetsInput["replay"]): void {
  const end = replay && shotEndFrame(frames, replay.moment);
  const time = end ? replay.time - frames[end.frameIndex]!.t : -1;
  if (!end || time < 0) {
    nets.replay = null;
    return;
  }
  if (nets.replay?.frameIndex !== end.frameIndex) {
    nets.replay = { ...startNetSim(frames, end.frameIndex, end.side, end.post), side: end.side };
  }
  nets.replay.elapsed = time;
  nets.replay.sim.advance(time);
}

/** The cloth to draw for a goal; null lets the net hang still. */
export function netSimFor(nets: GoalNets, side: GoalSide, replaying: boolean): GoalNetSim | null {
  if (replaying) return nets.replay?.side === side ? nets.replay.sim : null;
  return nets.live[side]?.sim ?? null;
}

export function drawGoals(
  context: DrawingContext,
  fit: PitchFit,
  nets: GoalNets,
  zoom: number,
  replaying = false,
): void {
  for (const side of [0, 1] as const) {
    const sim = netSimFor(nets, side, replaying);
    drawGoal(context, fit, { side, sim, zoom: Math.max(1, zoom), wobble: sim && wobbleOf(sim) });
    drawBoardHits(context, fit, side, sim);
  }
}

export function wobbleOf(sim: GoalNetSim): FrameWobble | null {
  const hit = sim.hits.at(-1);
  if (!hit) return null;
  const age = sim.t - hit.t;
  const amp = Math.min(0.09, 0.004 * hit.speed) * Math.sin(62 * age) * Math.exp(-5.5 * age);
  return { u: 0, v: hit.v, z: hit.z, amp };
}

/** The ball so many seconds after it crossed a line at a cut; null when it did not. */
export function ballInNetAt(
  nets: GoalNets,
  frames: readonly MatchFrame[],
  frameIndex: number,
  seconds: number,
  replaying = false,
): BallPoint | null {
  if (!ballOnBoundaryAtCut(frames, frameIndex)) return null;
  const side = goalMouthSide(frames, frameIndex);
  if (side >= 0) {
    const run = replaying ? nets.replay : nets.live[side as GoalSide];
    const ball = run?.frameIndex === frameIndex ? run.sim.ball() : null;
    if (ball) return { ...goalLocalToPitch(side as GoalSide, ball.u, ball.v), z: ball.z };
  }
  return ballFlightAfterCut(nets, frames, frameIndex, seconds);
}

/** A ball that leaves the field flies on and stops at the boards. */
function ballFlightAfterCut(
  nets: GoalNets,
  frames: readonly MatchFrame[],
  frameIndex: number,
  seconds: number,
): BallPoint {
  let path = nets.flights.get(frameIndex);
  if (!path) {
    if (nets.flights.size > mostFlights) nets.flights.clear();
    path = flyOn(frames[frameIndex]!);
    nets.flights.set(frameIndex, path);
  }
  const i = 3 * clamp(Math.round(seconds / ballSubStep), 0, flightSteps);
  return { x: path[i]!, y: path[i + 1]!, z: path[i + 2]! };
}

function flyOn(frame: MatchFrame): Float64Array {
  const path = new Float64Array(3 * (flightSteps + 1));
  const ball = ballStateOfFrame(frame, state);
  const behind = runOffBehindGoal - ballRadius;
  const beside = runOffBesideTouchline - ballRadius;
  for (let i = 0; i <= flightSteps; i++) {
    if (i > 0) {
      stepBallPhysics(ball, ballSubStep);
      const x = clamp(ball.x, -behind, pitchLength + behind);
      const y = clamp(ball.y, -beside, pitchWidth + beside);
      if (x !== ball.x || y !== ball.y) {
        ball.vx *= -0.2;
        ball.vy *= -0.2;
        ball.x = x;
        ball.y = y;
      }
    }
    path[3 * i] = ball.x;
    path[3 * i + 1] = ball.y;
    path[3 * i + 2] = ball.z;
  }
  return path;
}
