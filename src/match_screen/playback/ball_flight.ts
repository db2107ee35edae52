import { newMovingBall, stepBallPhysics } from "../../engine/ball_flight.ts";
import { ballSubStep } from "../../engine/constants.ts";
import type { MatchFrame, MovingBall } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import { frameIndexAt, frameSpin, frameVelocity, isFrameCut } from "./frames.ts";

/** Metres; z is the height above the grass. */
export interface BallPoint {
  x: number;
  y: number;
  z: number;
}

/** The way of the ball from one frame to the next: x, y, z at every sub-step of the physics. */
interface Flight {
  path: Float64Array;
  /** by how much the simulated end misses the next frame */
  missX: number;
  missY: number;
  missZ: number;
  /** the record does not follow a free flight: draw a smooth curve instead */
  curved: boolean;
}

/** A miss beyond this many metres means that somebody played the ball on the way. */
const largestMiss = 1.6;

const flights = new WeakMap<MatchFrame, Flight>();

const state = newMovingBall();

/** The ball between two frames, written into `out`. */
export function ballPositionAt(
  frame: MatchFrame,
  next: MatchFrame | null | undefined,
  time: number,
  out: BallPoint = { x: 0, y: 0, z: 0 },
): BallPoint {
  const gap = next ? next.t - frame.t : 0;
  if (!next || gap <= 1e-6) return ballOfFrame(frame, out);
  const u = clamp((time - frame.t) / gap, 0, 1);
  let flight = flights.get(frame);
  if (!flight) {
    flight = simulateFlight(frame, next, gap);
    flights.set(frame, flight);
  }
  return flight.curved ? alongCurve(frame, next, gap, u, out) : alongFlight(flight, gap, u, out);
}

/** The ball at a match time; null while nothing is recorded. */
export function ballAt(frames: readonly MatchFrame[], time: number, out?: BallPoint): BallPoint | null {
  const index = frameIndexAt(frames, time);
  const frame = frames[index];
  if (!frame) return null;
  return ballPositionAt(frame, isFrameCut(frames, index) ? null : frames[index + 1], time, out);
}

/** Everything the physics need to fly on from a frame. */
export function ballStateOfFrame(frame: MatchFrame, out: MovingBall): MovingBall {
  const { data } = frame;
  out.x = data[0] || 0;
  out.y = data[1] || 0;
  out.z = Math.max(0, data[2] || 0);
  out.vx = data[frameVelocity] || 0;
  out.vy = data[frameVelocity + 1] || 0;
  out.vz = data[frameVelocity + 2] || 0;
  out.sx = data[frameSpin] || 0;
  out.sy = data[frameSpin + 1] || 0;
  return out;
}

function ballOfFrame({ data }: MatchFrame, out: BallPoint): BallPoint {
  out.x = data[0]!;
  out.y = data[1]!;
  out.z = Math.max(0, data[2]!);
  return out;
}

function simulateFlight(frame: MatchFrame, next: MatchFrame, gap: number): Flight {
  const steps = Math.max(1, Math.ceil(gap / ballSubStep - 1e-6));
  const path = new Float64Array(3 * (steps + 1));
  ballStateOfFrame(frame, state);
  for (let i = 0; i <= steps; i++) {
    if (i > 0) stepBallPhysics(state, ballSubStep);
    path[3 * i] = state.x;
    path[3 * i + 1] = state.y;
    path[3 * i + 2] = state.z;
  }
  const end = readPath(path, gap, { x: 0, y: 0, z: 0 });
  const missX = next.data[0]! - end.x;
  const missY = next.data[1]! - end.y;
  const missZ = Math.max(0, next.data[2]!) - end.z;
  const curved = frame.owner >= 0 || Math.hypot(missX, missY, missZ) > largestMiss;
  return { path, missX, missY, missZ, curved };
}

function readPath(path: Float64Array, seconds: number, out: BallPoint): BallPoint {
  const last = path.length / 3 - 1;
  const at = clamp(seconds / ballSubStep, 0, last);
  const i = Math.min(Math.floor(at), last - 1);
  const k = at - i;
  const p = 3 * i;
  out.x = path[p]! + (path[p + 3]! - path[p]!) * k;
  out.y = path[p + 1]! + (path[p + 4]! - path[p + 1]!) * k;
  out.z = path[p + 2]! + (path[p + 5]! - path[p + 2]!) * k;
  return out;
}

function alongFlight(flight: Flight, gap: number, u: number, out: BallPoint): BallPoint {
  readPath(flight.path, u * gap, out);
  const share = ease(u);
  out.x += flight.missX * share;
  out.y += flight.missY * share;
  out.z = Math.max(0, out.z + flight.missZ * share);
  return out;
}

/** Cubic Hermite curve through both frames with their ball velocities as tangents. */
function alongCurve(frame: MatchFrame, next: MatchFrame, gap: number, u: number, out: BallPoint): BallPoint {
  const a = frame.data;
  const b = next.data;
  const za = Math.max(0, a[2]!);
  const zb = Math.max(0, b[2]!);
  const steepest = 2 * Math.hypot(b[0]! - a[0]!, b[1]! - a[1]!, zb - za) + 0.3;
  out.x = hermite(a[0]!, b[0]!, tangent(a, 0, gap, steepest), tangent(b, 0, gap, steepest), u);
  out.y = hermite(a[1]!, b[1]!, tangent(a, 1, gap, steepest), tangent(b, 1, gap, steepest), u);
  out.z = Math.max(0, hermite(za, zb, tangent(a, 2, gap, steepest), tangent(b, 2, gap, steepest), u));
  return out;
}

function tangent(data: Float32Array, axis: number, gap: number, steepest: number): number {
  return clamp((data[frameVelocity + axis] || 0) * gap, -steepest, steepest);
}

function hermite(from: number, to: number, fromTangent: number, toTangent: number, u: number): number {
  const u2 = u * u;
  const u3 = u2 * u;
  return (
    (2 * u3 - 3 * u2 + 1) * from +
    (3 * u2 - 2 * u3) * to +
    (u3 - 2 * u2 + u) * fromTangent +
    (u3 - u2) * toTangent
  );
}
