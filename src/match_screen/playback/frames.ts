import type { MatchFrame } from "../../engine/match_state.ts";

/** Places in a frame's data. */
export const framePlayers = 3;
export const frameVelocity = 47;
export const frameSpin = 50;

/** Farther apart than this, playback cannot interpolate: seconds, and metres of any player. */
const longestGap = 1;
const longestStep = 7;

/** Whether dead time was skipped, or players were moved to their places, between this frame and the next. */
export function isFrameCut(frames: readonly MatchFrame[], index: number): boolean {
  const frame = frames[index];
  const next = frames[index + 1];
  if (!frame || !next) return false;
  if (next.t - frame.t > longestGap) return true;
  for (let i = framePlayers; i < frameVelocity; i += 2) {
    const dx = next.data[i]! - frame.data[i]!;
    const dy = next.data[i + 1]! - frame.data[i + 1]!;
    if (dx * dx + dy * dy > longestStep * longestStep) return true;
  }
  return false;
}

/** The last frame at or before the time; the first one when there is none. */
export function frameIndexAt(frames: readonly MatchFrame[], time: number): number {
  let low = 0;
  let high = frames.length;
  while (high - low > 1) {
    const middle = (low + high) >> 1;
    if (frames[middle]!.t <= time) low = middle;
    else high = middle;
  }
  return low;
}
