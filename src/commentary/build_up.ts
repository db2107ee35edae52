import { eventIndexAfter } from "../engine/match_clock.ts";
import type { MatchEvent } from "../engine/match_state.ts";
import { slotPlayerAt } from "../engine/queries.ts";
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

/** Seconds after a pass in which somebody has it, or it is nobody's pass any more. */
export const longestFlight = 6;

/** Who had the ball next: not always the man it was meant for. Undefined while nobody has, or when nobody recorded the match. */
export function nextOnTheBall({ engine }: Composer, { t, player }: MatchEvent): number | undefined {
  const { frames } = engine;
  for (let i = eventIndexAfter(frames, t); i < frames.length && frames[i]!.t <= t + longestFlight; i++) {
    const { owner, t: at } = frames[i]!;
    const id = owner < 0 ? undefined : slotPlayerAt(engine, owner, at)?.id;
    if (id !== undefined && id !== player) return id;
  }
  return undefined;
}

export function cameFromThroughBall(c: Composer, shot: MatchEvent): boolean {
  if (shot.ctx === "rebound") return false;
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, shot.t) - 1; i >= 0 && events[i]!.t >= shot.t - 8; i--) {
    const { type, detail, player, other } = events[i]!;
    if (type === "pass" && detail === "through" && player === shot.assist && other === shot.player)
      return true;
  }
  return false;
}
