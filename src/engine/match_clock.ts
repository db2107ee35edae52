import { pitchLength, pitchWidth } from "./constants.ts";
import type { MatchEvent, TeamNumber } from "./match_state.ts";

/** A running or finished engine, or anything else with its event log. */
export interface EventLog {
  events: MatchEvent[];
}

export interface MatchPhases {
  /** events read so far */
  n: number;
  /** match times at which periods 1 to 4 began; infinite while they have not */
  starts: [number, number, number, number];
  shootout: number;
}

const periodStartMinutes = [0, 45, 90, 105] as const;
export const periodEndMinutes = [45, 90, 105, 120] as const;

const phasesOfLogs = new WeakMap<MatchEvent[], MatchPhases>();

/** Events are only ever appended, so each is read once. */
function matchPhases({ events }: EventLog): MatchPhases {
  let phases = phasesOfLogs.get(events);
  if (!phases) {
    phases = { n: 0, starts: [0, Infinity, Infinity, Infinity], shootout: Infinity };
    phasesOfLogs.set(events, phases);
  }
  for (; phases.n < events.length; phases.n++) {
    const { type, t } = events[phases.n]!;
    if (type === "halftime") phases.starts[1] = t;
    else if (type === "extratime") phases.starts[2] = t;
    else if (type === "ethalftime") phases.starts[3] = t;
    else if (type === "shootout") phases.shootout = t;
  }
  return phases;
}

export function periodStarts(log: EventLog): MatchPhases["starts"] {
  return matchPhases(log).starts;
}

export function shootoutStartTime(log: EventLog): number {
  return matchPhases(log).shootout;
}

export function hasExtraTime(log: EventLog): boolean {
  return matchPhases(log).starts[2] < Infinity;
}

/** The whistle that ends a period also starts the next one; `strict` counts that instant to the old one. */
export function matchPeriod(log: EventLog, t: number, strict = false): 1 | 2 | 3 | 4 {
  const [, second, third, fourth] = matchPhases(log).starts;
  const reached = (start: number) => (strict ? t > start : t >= start);
  return reached(fourth) ? 4 : reached(third) ? 3 : reached(second) ? 2 : 1;
}

export function matchMinute(log: EventLog, t: number, strict = false): number {
  const period = matchPeriod(log, t, strict);
  return periodStartMinutes[period - 1]! + (t - periodStarts(log)[period - 1]!) / 60;
}

/** "12'", or "45+2'" in stoppage time. */
export function minuteLabel(log: EventLog, t: number, strict = false): string {
  const { min, added } = countedMinute(log, t, strict);
  return added > 0 ? `${min}+${added}'` : `${min}'`;
}

/** The first one is 1; those after the last of a period are added to it. */
export function countedMinute(log: EventLog, t: number, strict = false): { min: number; added: number } {
  const period = matchPeriod(log, t, strict);
  const elapsed = Math.floor((t - periodStarts(log)[period - 1]!) / 60);
  const minute = periodStartMinutes[period - 1]! + elapsed + 1;
  const min = Math.min(minute, periodEndMinutes[period - 1]!);
  return { min, added: minute - min };
}

/** The side attacked toward x = 105 at that time. */
export function attacksUpfield(log: EventLog, team: TeamNumber, t: number): boolean {
  return (team === 0) === (matchPeriod(log, t) % 2 === 1);
}

/** A world position as the side saw it at that time, attacking toward x = 105. */
export function toAttackingCoords(
  log: EventLog,
  team: TeamNumber,
  t: number,
  x: number,
  y: number,
): { ax: number; ay: number } {
  return attacksUpfield(log, team, t) ? { ax: x, ay: y } : { ax: pitchLength - x, ay: pitchWidth - y };
}

/** In a list in order of time: the index of the first entry later than t, so also how many came up to then. */
export function eventIndexAfter(entries: readonly { t: number }[], t: number): number {
  let low = 0;
  let high = entries.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (entries[middle]!.t <= t) low = middle + 1;
    else high = middle;
  }
  return low;
}
