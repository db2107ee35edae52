import { eventIndexAfter, matchPeriod, periodEndMinutes, periodStarts } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { joinScore } from "../i18n/numbers.ts";
import { longestShot } from "./build_up.ts";
import {
  aggregateScore,
  type Composer,
  chance,
  countEvents,
  isSecondLeg,
  lastPunditActivity,
  margin,
  markSpoken,
  minuteAt,
  say,
  sayQueued,
  shotsBetween,
  sideValues,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { readPlayFlow } from "./play_flow.ts";
import { punditTurn } from "./pundit_turn.ts";

/** A filler is said only when nothing else was within these seconds after it. */
const fillerPause = 18;

const timeCheckPause = 540;
/** Seconds after a goal or a break in which everybody still knows the score. */
const scoreIsFresh = 300;
const crowdPause = 420;
/** Seconds from which a score can be said to stand still. */
const scoreStands = 360;
/** Seconds for which a goal or a few shots give hope to the side that is behind. */
const hopeHolds = 600;
const fewShots = 3;

/** Brings the commentary up to t: kept lines, and fillers where it has been quiet, each in its turn. */
export function advanceSilence(c: Composer, t: number): void {
  for (;;) {
    const fillerAt = c.nextFillerAt;
    const fillerIsDue = fillerAt + fillerPause;
    const queued = c.queue[0];
    if (queued && queued.t <= Math.min(t, fillerIsDue)) {
      sayQueued(c);
    } else if (fillerIsDue < Math.min(t, c.shootoutAt)) {
      fillerLine(c, fillerAt);
      markSpoken(c, fillerAt);
    } else {
      return;
    }
  }
}

/** From the foul to the kick. */
export function isPenaltyDue({ engine: { events } }: Composer, t: number): boolean {
  for (let i = eventIndexAfter(events, t) - 1; i >= 0; i--) {
    const { type, detail } = events[i]!;
    if (type === "penalty" || (type === "foul" && detail === "box")) return true;
    if (endsPenalty.has(type)) return false;
  }
  return false;
}

const endsPenalty = new Set<MatchEvent["type"]>(["shot", "goal", "miss", "save", "pass", "kickoff"]);

function isShotOnItsWay({ engine: { events } }: Composer, t: number): boolean {
  const last = events[eventIndexAfter(events, t) - 1];
  return last?.type === "shot" && t - last.t < longestShot;
}

/** What is due most: the pundit, the time, the crowd, or else the given remark or a look at the play. */
export function fillerLine(c: Composer, t: number, remark?: () => string, team?: TeamNumber): void {
  if (isPenaltyDue(c, t) || isShotOnItsWay(c, t)) return;
  if (t > 120 && t - lastPunditActivity(c) > 190 && punditTurn(c, t)) return;
  const period = matchPeriod(c.engine, t);
  if (period <= 2) {
    const minute = Math.floor(minuteAt(c, t)) + 1;
    const scoreToldAt = Math.max(c.lastGoalAt, periodStarts(c.engine)[period - 1]!);
    const timely = minute >= 8 && minute < periodEndMinutes[period - 1]! && t - scoreToldAt > scoreIsFresh;
    if (timely && t - c.lastTimeCheckAt > timeCheckPause && chance(c, 0.7)) {
      const text = timeCheckLine(c, t, period, minute);
      if (text) {
        say(c, { t, kind: "flow", text });
        c.lastTimeCheckAt = t;
        return;
      }
    }
    if (t - c.lastCrowdAt > crowdPause && chance(c, 0.45)) {
      const text = atmosphereLine(c, t, minute);
      if (text) {
        say(c, { t, kind: "flow", text, weight: 1 });
        c.lastCrowdAt = t;
        return;
      }
    }
  }
  say(c, { t, kind: "flow", text: remark ? remark() : readPlayFlow(c, t), team });
}

function timeCheckLine(c: Composer, t: number, period: number, minute: number): string {
  const [home, away] = c.score;
  const key = timeCheckKey(c, period, minute);
  const { TIME, TIME_CUSHION, TIME_STILL } = c.banks.booth;
  const still = (key === "lead" || key === "level") && t - c.lastGoalAt > scoreStands ? TIME_STILL[key] : [];
  const ahead = isSecondLeg(c) ? tieMargin(c, 0) >= 0 : home >= away;
  const told = isSecondLeg(c) ? aggregateScore(c) : c.score;
  const cushion = key === "big" && minute < 75 ? TIME_CUSHION : [];
  const bare = key === "big" ? TIME.level : [];
  // nobody is comfortable while the others come at him: then the bare score has to do
  const lines = key === "big" && isComingBack(c, t) ? bare : [...TIME[key], ...bare, ...still, ...cushion];
  return c.picker.pick(lines, {
    min: minute,
    left: 90 - minute,
    h: teamName(c, 0),
    a: teamName(c, 1),
    sh: home,
    sa: away,
    sc: joinScore(Math.max(...told), Math.min(...told)),
    n: Math.abs(tieMargin(c, 0)),
    ...sideValues(c, ahead ? 0 : 1),
  });
}

function timeCheckKey(c: Composer, period: number, minute: number) {
  if (isSecondLeg(c)) return tieMargin(c, 0) === 0 ? "tieLevel" : "tieLead";
  if (period === 2 && minute >= 80 && minute <= 88) return "late";
  if (minute === 30 || minute === 31) return "half";
  if (minute === 60 || minute === 61) return "hour";
  if (c.score[0] + c.score[1] === 0) return "goalless";
  const lead = Math.abs(margin(c, 0));
  return lead === 0 ? "level" : lead > 1 ? "big" : "lead";
}

const sideBehind = (c: Composer): TeamNumber => (tieMargin(c, 0) > 0 ? 1 : 0);

/** Whether the last goal is not long ago, and was that of the side behind. */
const isGoalBack = (c: Composer, t: number): boolean =>
  t - c.lastGoalAt < hopeHolds &&
  countEvents(c, t, (e) => e.type === "goal" && e.t === c.lastGoalAt && e.team === sideBehind(c)) > 0;

const isComingBack = (c: Composer, t: number): boolean =>
  isGoalBack(c, t) || shotsBetween(c, t - hopeHolds, t)[sideBehind(c)] >= fewShots;

function atmosphereLine(c: Composer, t: number, minute: number): string {
  const key = atmosphereKey(c, t, minute);
  const { ATMOS } = c.banks.booth;
  // A mood that can last a whole match also draws on what the fans do anyway.
  const lead = tieMargin(c, 0);
  const lasting: Partial<Record<typeof key, readonly string[]>> = {
    homeLead: [...ATMOS.home, ...(lead > 1 ? ATMOS.homeSafe : [])],
    awayLead: ATMOS.away,
    // nobody sings for a side that has lost
    neutral: [...(lead > -3 ? ATMOS.home : []), ...(lead < 3 ? ATMOS.away : [])],
  };
  return c.picker.pickNew([...ATMOS[key], ...(lasting[key] ?? [])], {
    h: teamName(c, 0),
    a: teamName(c, 1),
  });
}

function atmosphereKey(c: Composer, t: number, minute: number) {
  const lead = tieMargin(c, 0);
  // nobody sings at the others when it is lost
  if (c.context.derby && Math.abs(lead) < 3 && chance(c, 0.4)) return "derby";
  if (c.engine.neutral) return "neutral";
  if (minute >= 82 && Math.abs(lead) <= 1) return "late";
  // a goal back, and neither end is as sure of itself as the score would have it
  if (lead !== 0 && Math.abs(lead) <= 2 && isGoalBack(c, t)) return "home";
  // nobody mutters so soon
  if (lead < 0) return minute > 25 && chance(c, 0.5) ? "homeTrail" : "awayLead";
  if (lead > 0) return "homeLead";
  return chance(c, 0.7) ? "home" : "away";
}
