import { eventIndexAfter } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchFrame, TeamNumber } from "../../engine/match_state.ts";
import { setPieceSetupTime } from "../../engine/set_pieces.ts";
import { frameIndexAt, isFrameCut } from "./frames.ts";

/** When a side won the ball for its attack, and the earliest time from which the attack is shown slowly. */
export interface PossessionWon {
  won: number;
  floor: number;
}

/** Shorter spells of the other side do not end an attack. Seconds. */
const shortestLoss = 0.8;
/** A ball that has moved so many metres is in play. */
const ballMoved = 0.3;

/** Seconds shown of a restart before it is taken. */
const restartLeadIn: Readonly<Record<string, number>> = { corner: 2.5, kickoff: 1.2 };
const shortestLeadIn = 1.4;

export function findPossessionWon(
  frames: readonly MatchFrame[],
  events: readonly MatchEvent[],
  team: TeamNumber,
  time: number,
  lookBack = 40,
): PossessionWon | null {
  if (frames.length === 0) return null;
  const last = frameIndexAt(frames, time);
  const restart = restartFrame(frames, last, time - lookBack);
  const first = Math.max(0, restart);

  let won = time;
  let lostAt = Number.NaN;
  let unbroken = true;
  for (let i = last; i >= first && frames[i]!.t >= time - lookBack; i--) {
    const { t, poss } = frames[i]!;
    if (poss === team) {
      won = t;
      lostAt = Number.NaN;
    } else if (Number.isNaN(lostAt)) {
      lostAt = t;
    } else if (lostAt - t >= shortestLoss) {
      unbroken = false;
      break;
    }
  }
  if (restart < 0) return { won, floor: -Infinity };

  const start = frames[restart]!;
  if (unbroken && start.poss === team) won = start.t;
  const event = restartEvent(events, start.t, team);
  if (!event) return { won, floor: start.t };
  const inPlay = ballInPlay(frames, restart, Math.min(time, start.t + setPieceSetupTime[event]));
  if (won > inPlay + 0.5) return { won, floor: start.t };
  if (event === "penalty" || event === "freekick") return { won: start.t, floor: start.t };
  return { won: inPlay, floor: Math.max(start.t, inPlay - (restartLeadIn[event] ?? shortestLeadIn)) };
}

/** The first frame after the latest cut, or -1 when there is none since that time. */
function restartFrame(frames: readonly MatchFrame[], last: number, since: number): number {
  for (let i = last - 1; i >= 0 && frames[i + 1]!.t >= since; i--) if (isFrameCut(frames, i)) return i + 1;
  return -1;
}

type RestartEvent = keyof typeof setPieceSetupTime;

function restartEvent(events: readonly MatchEvent[], t: number, team: TeamNumber): RestartEvent | null {
  for (let i = eventIndexAfter(events, t - 0.4); i < events.length && events[i]!.t <= t + 0.4; i++) {
    const event = events[i]!;
    if (event.team === team && event.type in setPieceSetupTime) return event.type as RestartEvent;
  }
  return null;
}

function ballInPlay(frames: readonly MatchFrame[], restart: number, latest: number): number {
  const from = frames[restart]!.data;
  for (let i = restart + 1; i < frames.length && frames[i]!.t <= latest; i++) {
    const { data } = frames[i]!;
    if (Math.hypot(data[0]! - from[0]!, data[1]! - from[1]!) > ballMoved) return frames[i - 1]!.t;
  }
  return latest;
}
