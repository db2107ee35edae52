import type { MatchEvent, TeamNumber } from "../../engine/match_state.ts";
import type { PossessionWon } from "./possession_won.ts";

export type MomentOutcome =
  "goal" | "save" | "block" | "woodwork" | "post" | "bar" | "wide" | "over" | "side" | "roof";

/** What a viewer remembers of a match: a shot, a foul that cost something, an offside. Times are match seconds. */
export interface MatchMoment {
  kind: "shot" | "foul" | "offside";
  /** of the shot, the foul, or the pass to the offside player */
  t: number;
  /** of the goal, save or miss; of the whistle */
  end: number;
  /** the side that shot, fouled or was offside */
  team: TeamNumber;
  player: number | undefined;
  /** the keeper who saved, or the player who was fouled */
  other: number | undefined;
  outcome: MomentOutcome | undefined;
  xg: number;
  tech: string | undefined;
  x: number | undefined;
  y: number | undefined;
  /** worth slowing down for */
  big: boolean;
  replay: boolean;
  /** the foul brought a red card, a penalty */
  red: boolean;
  penalty: boolean;
  /** when the side won the ball for this attack, and the earliest time from which it is shown slowly */
  won: number | undefined;
  floor: number | undefined;
}

/** What the events alone cannot tell. */
export interface MomentSearch {
  /** near enough to the line to be worth a second look */
  isCloseOffside(offside: MatchEvent, passTime: number): boolean;
  findPossessionWon(moment: MatchMoment): { won: number; floor: number } | null;
}

/** The moments of a growing event log. */
export interface MomentLog {
  /** in order of time */
  moments: MatchMoment[];
  /** events read */
  read: number;
  /** as they were found, and how many of them no later event can change */
  found: MatchMoment[];
  settled: number;
  /** the event from which reading goes on: the first shot whose outcome is still open */
  next: number;
  /** what was found of an attack's beginning, by the time of its moment */
  possessionWon: Map<number, PossessionWon | null>;
  /** times of the moments already replayed */
  replayed: Set<number>;
}

const longestShot = 4;
const longestOffsidePass = 6;
/** Where the man who was brought down is carried off: from the foul to the kick. */
const longestPenaltyWait = 120;

export const newMomentLog = (): MomentLog => ({
  moments: [],
  read: -1,
  found: [],
  settled: 0,
  next: 0,
  possessionWon: new Map(),
  replayed: new Set(),
});

export function buildMatchMoments(events: readonly MatchEvent[], search?: MomentSearch): MatchMoment[] {
  return readMoments(newMomentLog(), events, search);
}

/** Reads on where the last reading ended. */
export function readMoments(
  log: MomentLog,
  events: readonly MatchEvent[],
  search?: MomentSearch,
): MatchMoment[] {
  const { found } = log;
  found.length = log.settled;
  const from = log.next;
  log.next = -1;
  let goalOfShot: MatchEvent | undefined;
  for (let i = from; i < events.length; i++) {
    const event = events[i]!;
    let moment: MatchMoment | null = null;
    switch (event.type) {
      case "shot": {
        const end = shotEnd(events, i);
        if (end === "open") {
          if (log.next < 0) {
            log.next = i;
            log.settled = found.length;
          }
        } else if (end) {
          moment = shotMoment(event, end);
          if (end.type === "goal") goalOfShot = end;
        }
        break;
      }
      case "goal":
        if (event !== goalOfShot) moment = goalWithoutShot(event);
        break;
      case "red":
      case "penalty":
        moment = costlyFoul(events, i, found);
        break;
      case "offside":
        moment = offsideMoment(events, i, search);
        break;
    }
    if (!moment) continue;
    found.push(moment);
    if (!moment.big) continue;
    const start = search?.findPossessionWon(moment);
    moment.won = start?.won;
    moment.floor = start?.floor;
  }
  if (log.next < 0) {
    log.next = events.length;
    log.settled = found.length;
  }
  log.read = events.length;
  log.moments = [...found].sort((a, b) => a.t - b.t);
  return log.moments;
}

/** The event that ended a shot; "open" while it may still come, null when there is none. */
function shotEnd(events: readonly MatchEvent[], index: number): MatchEvent | "open" | null {
  const shot = events[index]!;
  const before = events[index - 1];
  if (before?.type === "block" && before.player === shot.player && before.t === shot.t) return before;
  for (let i = index + 1; i < events.length; i++) {
    const event = events[i]!;
    if (event.t > shot.t + longestShot || event.type === "shot") return null;
    const own = event.team === shot.team;
    if (event.type === "goal" && own) return event;
    if (event.type === "save" && !own && event.other === shot.player) return event;
    if (event.type === "miss" && own && event.player === shot.player) return event;
  }
  return "open";
}

function shotMoment(shot: MatchEvent, end: MatchEvent): MatchMoment {
  const outcome =
    end.type === "miss" ? ((end.detail || "wide") as MomentOutcome) : (end.type as "goal" | "save" | "block");
  const xg = shot.xg ?? 0;
  const { tech } = shot;
  return {
    ...plainMoment("shot", shot, shot.t, end.t),
    other: outcome === "save" ? end.player : undefined,
    outcome,
    xg,
    tech,
    big:
      ["goal", "woodwork", "side", "roof"].includes(outcome) ||
      tech === "penalty" ||
      tech === "freekick" ||
      (outcome === "save" && xg >= 0.1) ||
      ((outcome === "post" || outcome === "bar") && xg >= 0.06) ||
      xg >= 0.2,
    replay:
      outcome === "goal" ||
      outcome === "woodwork" ||
      (outcome === "save" && (tech === "penalty" || xg >= 0.3)),
  };
}

function goalWithoutShot(goal: MatchEvent): MatchMoment {
  return { ...plainMoment("shot", goal, goal.t - 0.8, goal.t), outcome: "goal", big: true, replay: true };
}

/** The foul behind a red card or a penalty; marks it when it is already there. */
function costlyFoul(events: readonly MatchEvent[], index: number, found: MatchMoment[]): MatchMoment | null {
  const event = events[index]!;
  const seconds = event.type === "red" ? 1.5 : longestPenaltyWait;
  const foul = eventBefore(events, index, seconds, ({ type }) => type === "foul");
  const cause = foul ?? event;
  const known = found.find(({ kind, t }) => kind === "foul" && Math.abs(t - cause.t) <= 0.05);
  const moment = known ?? { ...plainMoment("foul", cause, cause.t, cause.t), big: true, replay: true };
  moment[event.type === "red" ? "red" : "penalty"] = true;
  return known ? null : moment;
}

function offsideMoment(
  events: readonly MatchEvent[],
  index: number,
  search: MomentSearch | undefined,
): MatchMoment | null {
  const offside = events[index]!;
  const pass = passToOffside(events, index);
  if (!pass || search?.isCloseOffside(offside, pass.t) === false) return null;
  return { ...plainMoment("offside", offside, pass.t, offside.t), replay: true };
}

/** The pass or cross after which the flag went up. */
export function passToOffside(events: readonly MatchEvent[], index: number): MatchEvent | undefined {
  const { player } = events[index]!;
  return eventBefore(
    events,
    index,
    longestOffsidePass,
    ({ type, other }) => (type === "pass" || type === "cross") && other === player,
  );
}

function eventBefore(
  events: readonly MatchEvent[],
  index: number,
  seconds: number,
  test: (event: MatchEvent) => boolean,
): MatchEvent | undefined {
  const earliest = events[index]!.t - seconds;
  for (let i = index - 1; i >= 0 && events[i]!.t >= earliest; i--) if (test(events[i]!)) return events[i];
  return undefined;
}

function plainMoment(kind: MatchMoment["kind"], event: MatchEvent, t: number, end: number): MatchMoment {
  const { team, player, other, x, y } = event;
  return {
    kind,
    t,
    end,
    team,
    player,
    other,
    outcome: undefined,
    xg: 0,
    tech: undefined,
    x,
    y,
    big: false,
    replay: false,
    red: false,
    penalty: false,
    won: undefined,
    floor: undefined,
  };
}

// ---- Replays ----

/** A replay runs at real speed up to `slowAt`, then slowly; an offside stands still at the pass. */
export interface ReplayWindow {
  moment: MatchMoment;
  from: number;
  to: number;
  slowAt: number;
  /** match seconds to a real second */
  slow: number;
  /** real seconds */
  freeze: number;
}

/** What is replayed in the stoppage between two frames. */
export function pickReplay(
  moments: readonly MatchMoment[],
  cutTime: number,
  nextTime: number,
  replayed: ReadonlySet<number>,
  level = 0,
): MatchMoment | null {
  const eligible = (moment: MatchMoment) =>
    moment.replay &&
    !replayed.has(moment.t) &&
    (level === 0 || moment.outcome === "goal" || (level === 1 && moment.kind !== "shot"));
  const ofThisStop = moments.find((moment) => eligible(moment) && belongsToStop(moment, cutTime, nextTime));
  if (ofThisStop) return ofThisStop;
  for (let i = moments.length - 1; i >= 0; i--) {
    const moment = moments[i]!;
    if (moment.end < cutTime - 25) break;
    if (moment.kind === "shot" && moment.outcome !== "goal" && moment.t <= cutTime && eligible(moment)) {
      return moment;
    }
  }
  return null;
}

function belongsToStop({ kind, t, end, outcome }: MatchMoment, cutTime: number, nextTime: number): boolean {
  if (kind === "shot") return outcome === "goal" && Math.abs(end - cutTime) <= 0.35;
  if (kind === "foul") return t >= cutTime - 0.6 && t <= nextTime;
  return end >= cutTime - 0.6 && end <= nextTime + 0.05;
}

export function computeReplayWindow(moment: MatchMoment, late = false): ReplayWindow {
  const { t, end } = moment;
  if (moment.kind === "foul")
    return { moment, from: t - 1.8, to: t + 0.6, slowAt: t - 0.7, slow: 0.45, freeze: 0 };
  if (moment.kind === "offside") {
    return { moment, from: t - 1.2, to: end + 0.3, slowAt: t - 0.2, slow: 0.75, freeze: 1.4 };
  }
  const to = end + (moment.outcome === "goal" ? 0.5 : 0.8);
  const slowAt = t - 0.35;
  const slow = late ? Math.max(0.55, (to - slowAt) / 2.4) : Math.max(0.45, (to - slowAt) / 3);
  return { moment, from: t - (late ? 1.3 : 1.8), to, slowAt, slow, freeze: 0 };
}

/** Real seconds. */
export const replayDuration = ({ from, to, slowAt, slow, freeze }: ReplayWindow): number =>
  slowAt - from + freeze + (to - slowAt) / slow;

/** The match time on show so many real seconds into the replay. */
export function replayClockTime(plan: ReplayWindow, elapsed: number): number {
  const { moment, from, to, slowAt, slow, freeze } = plan;
  const slowFor = elapsed - (slowAt - from);
  if (slowFor <= 0) return from + elapsed;
  const stillFor = freeze > 0 ? Math.min(freeze, Math.max(0, slowFor - (moment.t - slowAt) / slow)) : 0;
  return Math.min(to, slowAt + (slowFor - stillFor) * slow);
}
