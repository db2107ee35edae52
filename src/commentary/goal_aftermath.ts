/*
 * Chooses what is said once a goal has been told: the commentator's later remark, the celebration
 * and the pundit's analysis. The caller must have booked the goal first, because margins, scores
 * and tallies are read here with it counted. It takes a followUp line if one fits and a
 * celebration otherwise, while analysisKey names the bank from which punditLine draws. Earlier
 * events come from the match log, lines from the Composer's picker and banks.
 */
import { matchPeriod } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import { hasKeeperLostIt } from "./chance_lines.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  isFirstLeg,
  isLastHalf,
  minuteAt,
  minutesLeft,
  shotsBetween,
  tieMargin,
} from "./composer_state.ts";
import { badDay } from "./pundit_topics.ts";
import { joinSentences } from "./sentences.ts";

/**
 * The keys are the placeholder names that templates use, as in "{who", so a renamed key needs the
 * banks changed too. Lines with a figure get a copy with n added.
 */
export type GoalValues = {
  who: string;
  as: string;
  tm: string;
  opp: string;
  gk: string;
};

/** What a goal makes of the match. */
export type ScoreState = "eq" | "first" | "turn" | "again" | "more" | "less";

/** How it was made. */
export type StoryKey = "counter" | "press" | "cross" | "corner" | "rebound" | "through" | "open" | "solo";

export type FinishKey =
  | "chip"
  | "placed"
  | "curl"
  | "header"
  | "long"
  | "penalty"
  | "freekick"
  | "tap"
  | "close"
  | "power"
  | "stray";

/** Seconds since his first save in which a keeper has had work all day. */
const longAfternoon = 900;

/** Seconds from the walk to the flag until a corner is over. */
const afterCorner = 12;

/** What the goal means beyond itself: the first of these that is true. */
export function followUp(c: Composer, goal: MatchEvent, values: GoalValues): string {
  const { team, t, player } = goal;
  const opponents = otherTeam(team);
  const before = (test: (event: MatchEvent) => boolean) =>
    countEvents(c, t, (event) => event.t < t && test(event));

  const isHisFirst = player !== undefined && c.goalsOf.get(player) === 1;
  // a rebound makes up for nothing
  const hasMissed = before((e) => e.t < t - 30 && isMissedChance(e, player, 0.25)) > 0;
  // A lost roll does not end the search: the later cases are still tried.
  if (isHisFirst && hasMissed && chance(c, 0.8)) {
    return c.picker.pick(c.banks.goals.REDEEM, values);
  }
  if (before((e) => e.t > t - 150 && isBigChanceOf(e, opponents)) > 0) {
    return c.picker.pick(c.banks.booth.PUNISH, values);
  }
  const cameOn = c.engine.appeared.find(({ def, on }) => def.id === player && on > 0 && on <= t);
  if (isHisFirst && cameOn && t - cameOn.on < 900) {
    // Whole minutes, at least one: 90 seconds after coming on gives 2, and 20 seconds would round
    // to 0 but gives 1.
    const n = Math.max(1, Math.round((t - cameOn.on) / 60));
    return c.picker.pick(c.banks.booth.SUPERSUB, { ...values, n });
  }
  const reds = (side: TeamNumber) => before((e) => e.type === "red" && e.team === side);
  const lead = tieMargin(c, team);
  const isPresent = hasKeeperLostIt(c, opponents, t);
  // neither the extra man nor a plan scores from a free kick, a corner or a present
  const isFromCorner =
    goal.ctx === "corner" ||
    before((e) => e.type === "corner" && e.team === team && e.t > t - afterCorner) > 0;
  const fromPlay = goal.ctx !== "setpiece" && !isFromCorner && !isPresent;
  // The lead already holds this goal, so going from two up to three up gets no such line. One red
  // against none is needed: at ten each there is no extra man.
  if (fromPlay && lead <= 2 && reds(opponents) === 1 && reds(team) === 0) {
    return c.picker.pick(c.banks.booth.MAN_UP, values);
  }
  const isForGoals = ({ type, detail }: MatchEvent) => type === "tactic" && detail !== "ai-defend";
  const hasChanged = before((e) => isForGoals(e) && e.team === team && e.t > t - 480) > 0;
  if (fromPlay && lead >= 0 && hasChanged && chance(c, 0.7)) {
    return c.picker.pick(c.banks.booth.TACTIC_PAID, values);
  }
  const isHisSave = (e: MatchEvent) => e.type === "save" && commentaryPlayerName(c, e.player) === values.gk;
  // Four saves alone are not enough: one must lie more than 900 seconds back, so a short flurry
  // does not pass for a long day.
  const hasHeldOut = before((e) => isHisSave(e) && e.t < t - longAfternoon) > 0;
  if (values.gk && !isPresent && c.score[team] < badDay && before(isHisSave) >= 4 && hasHeldOut) {
    return c.picker.pick(c.banks.goals.BEAT_GK, values);
  }
  const shots = shotsBetween(c, t - 600, t - 1);
  const hasJustScored = before((e) => e.type === "goal" && e.team === team && e.t > t - 600) > 0;
  if (shots[team] >= 4 && shots[opponents] <= 1 && lead <= 1 && !hasJustScored)
    return c.picker.pick(c.banks.booth.PRESSURE, values);
  if (shots[opponents] >= 4 && shots[team] <= 1 && !hasJustScored) {
    const { AGAINST_RUN, AGAINST_RUN_ONCE } = c.banks.booth;
    const bank = c.score[team] === 1 ? [...AGAINST_RUN, ...AGAINST_RUN_ONCE] : AGAINST_RUN;
    return c.picker.pick(bank, values);
  }
  return "";
}

/**
 * For a save the shooter stands in other, since player is the keeper. The xg limit applies to
 * misses alone: with 0.25, a miss of 0.27 counts while a save of 0.27 does not. Woodwork counts
 * whatever its value, and a missing value is taken as 0.
 */
function isMissedChance(event: MatchEvent, player: number | undefined, xg: number): boolean {
  if (player === undefined) return false;
  if (event.type === "miss") {
    return event.player === player && (event.detail === "woodwork" || (event.xg ?? 0) > xg);
  }
  return event.type === "save" && event.other === player && (event.xg ?? 0) > 0.3;
}

function isBigChanceOf(event: MatchEvent, team: TeamNumber): boolean {
  if (event.type === "miss") {
    return event.team === team && (event.detail === "woodwork" || (event.xg ?? 0) > 0.3);
  }
  // A save is logged for the keeper's side, so the chance belonged to the team that is not named
  // in it.
  return event.type === "save" && event.team !== team && (event.xg ?? 0) > 0.3;
}

/** Nobody dances while his side is still behind. */
export function celebration(c: Composer, { team, t }: MatchEvent, values: GoalValues): string {
  if (tieMargin(c, team) < 0) return "";
  const { CELEBRATE } = c.banks.goals;
  const close = Math.abs(tieMargin(c, team)) <= 1;
  const key =
    minuteAt(c, t) >= 85 && close && chance(c, 0.6)
      ? "late"
      : c.engine.neutral
        ? "neutral"
        : team === 0
          ? "home"
          : "away";
  const line = c.picker.maybe(0.65, CELEBRATE[key], values);
  // the stands are no news again so soon
  if (line) c.lastCrowdAt = t;
  return line;
}

type AnalysisKey =
  StoryKey | "setpiece" | "penalty" | "freekick" | "header" | "chip" | "curl" | "long" | "stray";

export function analysisKey(
  { ctx }: MatchEvent,
  story: StoryKey | undefined,
  finish: FinishKey,
): AnalysisKey {
  // A telling finish outranks the story, a plain one gives way to it: header after a cross gives
  // header, power after a cross gives cross. Without a story, power from a set piece gives
  // setpiece.
  switch (finish) {
    case "penalty":
    case "freekick":
    case "header":
    case "chip":
    case "curl":
    case "stray":
      return finish;
    case "long":
      // nobody stood off a man who was given the ball
      return story === "press" ? story : finish;
    default:
      return story ?? (ctx === "setpiece" ? "setpiece" : "open");
  }
}

export function punditLine(
  c: Composer,
  { team, t, player }: MatchEvent,
  values: GoalValues,
  predictionRemark: string,
  state: ScoreState,
  tally: number,
  analyses: BankLeaf,
): string {
  // Drawn before the analysis, because a season remark bars lines with his name and takes the
  // place of the impact sentence.
  const season = seasonRemark(c, player, tally, values);
  if (predictionRemark) return joinSentences(predictionRemark, season);
  const line = c.picker.pick(season ? withoutName(analyses) : analyses, values);
  // what the goal changes is for the time that is left
  const lead = Math.abs(tieMargin(c, team));
  const left = minutesLeft(c, t);
  const impact = impactKey(c, team, t, state);
  const isAtTheEnd = isLastHalf(c, t) && left <= 0 && impact !== "late";
  // Two ahead counts as settled with under 4 minutes left, three ahead with under 15, four ahead
  // at any time. A lead of 2 with 5 minutes left may still get an impact line.
  const changesNothing = isAtTheEnd || lead > 3 || (lead > 1 && left < (lead > 2 ? 15 : 4));
  if (season || changesNothing || !chance(c, 0.55)) return joinSentences(line, season);
  return joinSentences(line, c.picker.pick(c.banks.goals.Y_IMPACT[impact], values));
}

/** The figures of his season name him right after. */
function withoutName(analyses: BankLeaf): BankLeaf {
  const unnamed = analyses.filter((line) => !line.includes("{who"));
  return unnamed.length > 0 ? unnamed : analyses;
}

function impactKey(c: Composer, team: TeamNumber, t: number, state: ScoreState): ScoreState | "late" {
  // Late starts at minute 80, or 110 in extra time, and never in a first leg, where the tie goes
  // on.
  const isLate = !isFirstLeg(c) && minuteAt(c, t) >= (matchPeriod(c.engine, t) > 2 ? 110 : 80);
  return tieMargin(c, team) === 1 && isLate ? "late" : state;
}

/** Of the league: before that many are played, nobody has waited for his first goal. */
const gamesWithoutGoal = 4;

function seasonRemark(c: Composer, player: number | undefined, tally: number, values: GoalValues): string {
  if (!c.context.goals || player === undefined) return "";
  // The stored figure must exclude today's goals, as the tally is added on top: 4 before the match
  // and 2 today give 6.
  const n = (c.context.goals[player] ?? 0) + tally;
  if (n > 1) return c.picker.maybe(0.7, c.banks.pundit.SEASON_GOALS, { ...values, n });
  // Here n is 1. Round 5 is the earliest that qualifies, and an unknown round counts as 0.
  const isWorthTelling = (c.context.round ?? 0) > gamesWithoutGoal;
  return isWorthTelling ? c.picker.maybe(0.6, c.banks.pundit.FIRST_GOAL, values) : "";
}
