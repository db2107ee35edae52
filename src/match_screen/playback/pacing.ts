import type { MatchEventType } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import type { MatchMoment } from "./moments.ts";

// How fast a match is shown when only its key moments are watched. Times are match seconds unless a comment
// says real seconds.

/** What is left out when watching takes longer than planned. */
export interface ReplayReduction {
  /** 0 shows every replay and every big moment; 1 none of missed chances; 2 only goals and highlights */
  replays: 0 | 1 | 2;
  /** pauses and replays are shorter */
  late: boolean;
}

/** How fast the match runs on the screen, and the seconds that watching its key moments has taken. */
export interface Pace {
  /** match seconds to a real second, smoothed */
  speed: number;
  /** real seconds of watching in the key-moments mode, and how many of them were fast */
  watched: number;
  watchedFast: number;
  /** the speed of open play */
  compression: number;
  /** 0 to 1: how much watching is behind its schedule */
  pressure: number;
  /** what is left out because of it */
  reduction: Readonly<ReplayReduction>;
}

export const newPace = (): Pace => ({
  speed: 10,
  watched: 0,
  watchedFast: 0,
  compression: 0,
  pressure: 0,
  reduction: replayReduction(0),
});

/** Played slowly: from `from` a little above real speed, from `real` to `to` at real speed. */
interface MomentWindow {
  from: number;
  real: number;
  to: number;
}

/** Real seconds for which a stoppage stands still, and then takes to move on. */
interface EventPause {
  hold: number;
  move: number;
}

/** Real seconds that a whole match should take, and may take at most: normal time, with extra time. */
export const compressionBudget = [140, 180] as const;
export const pressureBudget = [196, 248] as const;

export const injuryHoldSeconds = 3.4;
export const minMoveSeconds = 0.04;

const baseCompression = 60;
const lowestCompression = 14;
const highestCompression = 150;
const panicCompression = 400;
/** Real seconds spent slowly for each match second, before the match has shown its own rate. */
const priorSlowRate = 0.021;

const momentWindowTiming = {
  before: 5,
  after: 2.8,
  hold: 1.8,
  pre: 1.2,
  minLead: 4.5,
  lead: [14, 9, 4.5],
  early: [1.25, 1.6, 2.2],
  rampIn: 5,
  rampOut: 4,
  fade: 0.4,
} as const;

const breaks: ReadonlySet<string> = new Set<MatchEventType>([
  "halftime",
  "extratime",
  "ethalftime",
  "shootout",
]);

/** The events that end a period of play. */
export const isPeriodBreak = (kind: string | undefined): boolean => kind !== undefined && breaks.has(kind);

/** The speed of open play: higher when watching is behind its schedule, lower when it is ahead. */
export function timeCompressionFactor(
  t: number,
  endEstimate: number,
  realSecondsUsed: number,
  pressure: number,
  budget: number = compressionBudget[0],
): number {
  const played = clamp(t / Math.max(1, endEstimate), 0, 1);
  const wanted = baseCompression * (1 + 16 * (realSecondsUsed / budget - played));
  const panic = clamp((pressure - 0.8) / 0.2, 0, 1);
  const cap = highestCompression + (panicCompression - highestCompression) * panic;
  return Math.min(cap, Math.max(lowestCompression, wanted));
}

/** From 0, when the rest of the match fits easily into the time left for it, to 1. */
export function timeBudgetPressure(
  t: number,
  endEstimate: number,
  realSecondsUsed: number,
  slowRealSeconds: number,
  budget: number = pressureBudget[0],
): number {
  const remaining = Math.max(0, endEstimate - t);
  const weight = 0.55 * Math.min(1, t / 3000);
  const observed = slowRealSeconds / Math.max(1, t);
  const slowRate = Math.max(priorSlowRate, observed * weight + (1 - weight) * priorSlowRate);
  const slack = budget - realSecondsUsed - remaining * (1 / highestCompression + slowRate);
  return clamp(1 - slack / (8 + 0.006 * remaining), 0, 1);
}

const reductions = [
  { replays: 0, late: false },
  { replays: 1, late: true },
  { replays: 2, late: true },
] as const;

export function replayReduction(pressure: number): Readonly<ReplayReduction> {
  return reductions[pressure >= 0.8 ? 2 : pressure >= 0.45 ? 1 : 0];
}

function isHighlight({ kind, outcome, red, tech, xg }: MatchMoment): boolean {
  return (
    outcome === "goal" ||
    outcome === "woodwork" ||
    (kind === "foul" && red === true) ||
    tech === "penalty" ||
    xg >= 0.3
  );
}

export function isBigMoment(moment: MatchMoment, level = 0): boolean {
  return moment.big && (level < 2 || isHighlight(moment));
}

const windowStart = ({ t, won = t, floor = -Infinity }: MatchMoment, level: number): number => {
  const { lead, minLead, pre } = momentWindowTiming;
  return Math.max(floor, t - lead[level]!, Math.min(t - minLead, won - pre));
};

const windowEnd = ({ end }: MatchMoment): number => end + momentWindowTiming.after;

/** Reaches back to where the attack won the ball, within limits. */
export function momentWindow(moment: MatchMoment, level = 0): MomentWindow {
  const from = windowStart(moment, level);
  return { from, real: Math.max(from, moment.t - momentWindowTiming.before), to: windowEnd(moment) };
}

/** The slowest speed that any big moment nearby asks for. */
export function playbackSpeedNearMoments(
  t: number,
  moments: readonly MatchMoment[],
  factor: number,
  level = 0,
): number {
  const { before, rampIn, rampOut, early } = momentWindowTiming;
  let speed = factor;
  for (const moment of moments) {
    if (!isBigMoment(moment, level)) continue;
    const from = windowStart(moment, level);
    const to = windowEnd(moment);
    if (t < from - rampIn || t > to + rampOut) continue;
    const real = Math.max(from, moment.t - before);
    const start = from < real ? early[level]! : 1;
    const asked =
      t < from
        ? start + (Math.max(factor, start) - start) * ease((from - t) / rampIn)
        : t < real
          ? start
          : t <= to
            ? 1
            : 1 + (Math.max(factor, 1) - 1) * ease((t - to) / rampOut);
    speed = Math.min(speed, asked);
  }
  return speed;
}

/** The big moment that is on, shortly before it is shown slowly included. */
export function activeMoment(t: number, moments: readonly MatchMoment[], level = 0): MatchMoment | null {
  return momentAround(t, moments, level, momentWindowTiming.fade);
}

/** The same with a longer run-up, for the camera. */
export function momentNear(t: number, moments: readonly MatchMoment[], level = 0): MatchMoment | null {
  return momentAround(t, moments, level, 1.5);
}

/** When the next moment takes over from the commentator; infinity while none is known. */
export function nextMomentStart(t: number, moments: readonly MatchMoment[], level = 0): number {
  let next = Infinity;
  for (const moment of moments) {
    const big = isBigMoment(moment, level);
    if (!big && !moment.replay) continue;
    const start = big ? windowStart(moment, level) - momentWindowTiming.fade : moment.t;
    if (start > t) next = Math.min(next, start);
  }
  return next;
}

export function momentAround(
  t: number,
  moments: readonly MatchMoment[],
  level: number,
  runUp: number,
): MatchMoment | null {
  for (const moment of moments) {
    if (isBigMoment(moment, level) && windowStart(moment, level) - runUp <= t && t <= windowEnd(moment)) {
      return moment;
    }
  }
  return null;
}

/** Real seconds for which a stoppage stands still so that a big miss can be taken in. */
export function holdAfterMiss(moments: readonly MatchMoment[], t: number): number {
  const { hold } = momentWindowTiming;
  let longest = 0;
  for (const { kind, big, outcome, end } of moments) {
    if (kind !== "shot" || !big || outcome === "goal" || end < t - hold || end > t + 0.05) continue;
    longest = Math.max(longest, hold - Math.max(0, t - end));
  }
  return longest;
}

/** The highest speed at which a restart in a big moment is watched. */
export function setPieceSpeedCap(kind: string, nearGoal: boolean, pressure = 0): number {
  if (kind === "penalty") return pressure >= 0.8 ? 3 : 1.5;
  if (kind === "corner") return 8 + 22 * pressure;
  if (kind === "freekick" && nearGoal) return 3 + 9 * pressure;
  return Infinity;
}

/** Holds by what was decided: in the key-moments mode, and at chosen speeds. */
const holds: Readonly<Record<string, readonly [key: number, chosen: number]>> = {
  halftime: [1.6, 1.6],
  extratime: [2.2, 2.2],
  ethalftime: [2.2, 2.2],
  shootout: [2.2, 2.2],
  goal: [2.6, 2.6],
  yellow: [1.1, 1.9],
  red: [1.8, 1.9],
  offside: [1, 1.9],
  penalty: [1.6, 1.9],
  pen: [1.3, 1.9],
  injury: [3.4, 3.8],
};

export function eventPause(
  kind: string | undefined,
  keyMoments: boolean,
  chosenSpeed: number,
  late: boolean,
): EventPause {
  const move = keyMoments ? (late ? 0.1 : 0.15) : clamp(1.5 / Math.sqrt(chosenSpeed), 0.45, 1.1);
  const hold = kind === undefined ? 0 : holds[kind]![keyMoments ? 0 : 1];
  if (isPeriodBreak(kind)) return { hold, move: 1.1 };
  if (kind !== "goal") return { hold, move };
  return keyMoments ? { hold: late ? 2.1 : hold, move: 0.9 } : { hold, move: 1.1 };
}
