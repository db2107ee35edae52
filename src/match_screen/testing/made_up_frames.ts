import type { MatchFrame, MovingBall } from "../../engine/match_state.ts";

/** A recorded frame for tests: everybody stands still, or is off the pitch. */
export function madeUpFrame(t: number, ball: Partial<MovingBall>, owner = -1, offPitch = false): MatchFrame {
  const data = new Float32Array(52);
  const { x = 52.5, y = 34, z = 0, vx = 0, vy = 0, vz = 0, sx = 0, sy = 0 } = ball;
  data.set([x, y, z], 0);
  for (let slot = 0; slot < 22; slot++) {
    data.set(offPitch ? [Number.NaN, Number.NaN] : [10 + 4 * slot, 10 + 2 * slot], 3 + 2 * slot);
  }
  data.set([vx, vy, vz, sx, sy], 47);
  return { t, data, owner, poss: 0 };
}
