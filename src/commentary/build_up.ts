import { eventIndexAfter } from "../engine/match_clock.ts";
import type { MatchEvent } from "../engine/match_state.ts";
import type { Composer } from "./composer_state.ts";

/** Seconds for which the others must have had the ball before anybody speaks of pressing. */
const longEnough = 3;

/** Whether the other side had been playing when it lost the ball for this shot. */
export function wasInPossession({ engine }: Composer, { team, t }: MatchEvent): boolean {
  const { frames } = engine;
  let lost = -1;
  for (let i = eventIndexAfter(frames, t) - 1; i >= 0; i--) {
    const frame = frames[i]!;
    if (frame.poss === team) {
      if (lost >= 0) return false;
    } else {
      if (lost < 0) lost = frame.t;
      if (lost - frame.t >= longEnough) return true;
    }
  }
  // nobody recorded the match
  return frames.length === 0;
}

export function cameFromThroughBall(c: Composer, shot: MatchEvent): boolean {
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, shot.t) - 1; i >= 0 && events[i]!.t >= shot.t - 8; i--) {
    const { type, detail, player, other } = events[i]!;
    if (type === "pass" && detail === "through" && player === shot.assist && other === shot.player)
      return true;
  }
  return false;
}
