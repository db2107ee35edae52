import { clamp } from "../model/clamp.ts";
import {
  ballRadius,
  ballSubStep,
  engineTick,
  goalHalfWidth,
  goalHeight,
  pitchCentreY,
  pitchLength,
  pitchWidth,
  postRadius,
} from "./constants.ts";
import type { MatchFrame, MatchState, TeamNumber } from "./match_state.ts";
import { toAttackingY, toWorldX, toWorldY } from "./pitch.ts";

const frameLength = 52;
/** Frames share their memory in blocks: thousands of small arrays would cost more than their numbers. */
const framesInBlock = 512;

export function pushFrame(m: MatchState): MatchFrame {
  const { ball, players, frames } = m;
  const data = nextFrameData(frames[frames.length - 1]);
  data[0] = ball.x;
  data[1] = ball.y;
  data[2] = ball.z;
  for (let i = 0; i < players.length; i++) {
    data[3 + 2 * i] = players[i]!.x;
    data[4 + 2 * i] = players[i]!.y;
  }
  data[47] = ball.vx;
  data[48] = ball.vy;
  data[49] = ball.vz;
  data[50] = ball.sx;
  data[51] = ball.sy;
  const frame = { t: m.t, data, owner: ball.owner ? ball.owner.index : -1, poss: m.lastPossession };
  frames.push(frame);
  return frame;
}

function nextFrameData(last: MatchFrame | undefined): Float32Array {
  if (last) {
    const { buffer, byteOffset, byteLength } = last.data;
    const next = byteOffset + byteLength;
    if (next < buffer.byteLength) return new Float32Array(buffer, next, frameLength);
  }
  const block = new ArrayBuffer(framesInBlock * frameLength * Float32Array.BYTES_PER_ELEMENT);
  return new Float32Array(block, 0, frameLength);
}

/** Records the ball on the line it has just crossed, so that playback never shows it beyond; once a tick. */
export function lineFrame(m: MatchState): void {
  if (!m.record || m.skipFrame) return;
  const { ball } = m;
  const step = m.subStep > 0 ? ballSubStep : engineTick;
  const end = m.t + (m.subStep > 0 ? m.subStep * ballSubStep : engineTick);
  const back = Math.max(
    secondsBeyond(ball.x, pitchLength, ball.vx, step),
    secondsBeyond(ball.y, pitchWidth, ball.vy, step),
  );
  recordBallAt(m, end - back, ball.x - ball.vx * back, ball.y - ball.vy * back, ball.z - ball.vz * back);
  m.skipFrame = true;
}

/** Seconds of the last step that the ball spent beyond 0 or `length` on one axis. */
function secondsBeyond(place: number, length: number, speed: number, step: number): number {
  const overshoot = place > length ? place - length : place < 0 ? -place : 0;
  return overshoot > 0 && Math.abs(speed) > 1e-6 ? Math.min(step, overshoot / Math.abs(speed)) : 0;
}

/** Records the ball against the near post or the crossbar from which it springs back. */
export function postFrame(m: MatchState, shooting: TeamNumber, bar: boolean): void {
  if (!m.record) return;
  const { ball } = m;
  const touch = ballRadius + postRadius;
  const ay = toAttackingY(m, shooting, ball.y);
  let offset: number;
  let y: number;
  let height: number;
  if (bar) {
    offset = clamp(ball.z - goalHeight, -0.9 * touch, 0.7 * touch);
    y = clamp(ay, pitchCentreY - goalHalfWidth + touch, pitchCentreY + goalHalfWidth - touch);
    height = goalHeight + offset;
  } else {
    const post = pitchCentreY + (ay < pitchCentreY ? -goalHalfWidth : goalHalfWidth);
    offset = clamp(ay - post, -0.85 * touch, 0.85 * touch);
    y = post + offset;
    height = Math.min(ball.z, goalHeight - 0.2);
  }
  const depth = pitchLength - Math.sqrt(touch * touch - offset * offset);
  recordBallAt(
    m,
    m.t + Math.max(0, m.subStep - 0.5) * ballSubStep,
    toWorldX(m, shooting, depth),
    toWorldY(m, shooting, y),
    height,
  );
}

function recordBallAt(m: MatchState, t: number, x: number, y: number, z: number): void {
  const before = m.frames[m.frames.length - 1]?.t ?? 0;
  const frame = pushFrame(m);
  frame.t = Math.max(before, t);
  frame.owner = -1;
  frame.data[0] = x;
  frame.data[1] = y;
  frame.data[2] = Math.max(0, z);
  m.nextFrame = m.t + m.frameEvery;
}

/** Copies both sides' statistics when ten seconds have passed since the last copy, and at every whistle. */
export function recordSnapshot(m: MatchState, isWhistle = false): void {
  const last = m.statsAt[m.statsAt.length - 1];
  if (last && m.t < last.t + 10 && !isWhistle) return;
  m.statsAt.push({ t: m.t, stats: [{ ...m.stats[0] }, { ...m.stats[1] }] });
}
