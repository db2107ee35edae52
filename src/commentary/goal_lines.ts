import { eventIndexAfter, matchPeriod } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { currentLanguage } from "../i18n/language.ts";
import { joinScore } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import {
  aggregateScore,
  type Composer,
  chance,
  commentaryPlayerName,
  isSecondLeg,
  keeperName,
  margin,
  minuteAt,
  predictionHolds,
  scoreText,
  sideValues,
  sideWord,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { analysisKey, celebration, followUp, punditLine } from "./goal_aftermath.ts";
import { englishNumberWord, turkishDativeNumber } from "./number_words.ts";
import { fillSlots, joinSentences } from "./sentences.ts";

export interface GoalLines {
  /** the commentator's goal line */
  spiker: string;
  /** his remark some seconds later */
  after: string;
  /** the pundit's analysis */
  yorumcu: string;
}

export type ScoreState = "eq" | "first" | "turn" | "again" | "more" | "less";

export type GoalValues = {
  who: string;
  as: string;
  tm: string;
  opp: string;
  gk: string;
};

/** Books a goal in the commentary's score and tells it. */
export function composeGoalLines(c: Composer, goal: MatchEvent): GoalLines {
  const { team, t } = goal;
  const values: GoalValues = {
    who: commentaryPlayerName(c, goal.player),
    as: commentaryPlayerName(c, goal.assist),
    gk: keeperName(c, otherTeam(team), t),
    ...sideValues(c, team),
  };
  const state = countGoal(c, team);
  const prediction = settlePrediction(c, goal);
  const stateSentence = composeStateSentence(c, goal, state);

  if (goal.detail === "own") {
    const culprit = commentaryPlayerName(c, goal.other);
    const og = culprit || translate("savunma", "the defence");
    return {
      spiker: joinSentences(c.picker.pick("own", c.banks.G.OWN, { og }), stateSentence),
      after:
        prediction.commentator ||
        c.picker.pick("cel-own", c.banks.G.CELEBRATE.own, {
          ...sideValues(c, team),
          og: culprit || translate("savunmacı", "a defender"),
        }),
      yorumcu: prediction.pundit || c.picker.pick("y-own", c.banks.G.Y_GOAL.own, values),
    };
  }

  const tally = goal.player === undefined ? 0 : (c.goalsOf.get(goal.player) ?? 0) + 1;
  if (goal.player !== undefined) c.goalsOf.set(goal.player, tally);
  const story = storyKey(c, goal);
  const finish = finishKey(goal);
  const { G } = c.banks;
  return {
    spiker: joinSentences(
      story ? c.picker.pick(`g-${story}`, G.STORY[story], values) : "",
      finishLine(c, goal, finish, values),
      tally === 2 ? c.picker.pick("brace", G.BRACE, values) : "",
      tally === 3 ? c.picker.pick("hat", G.HAT, values) : "",
      stateSentence,
    ),
    after: prediction.commentator || followUp(c, goal, values) || celebration(c, goal, values),
    yorumcu: punditLine(c, goal, values, prediction.pundit, state, tally, analysisKey(story, finish)),
  };
}

function countGoal(c: Composer, team: TeamNumber): ScoreState {
  const before = margin(c, team);
  c.score[team]++;
  const after = before + 1;
  const turned = c.chasing[team];
  for (const side of [0, 1] as const) {
    if (margin(c, side) < 0) c.trailed[side] = c.chasing[side] = true;
    else if (margin(c, side) > 0) c.chasing[side] = false;
  }
  if (after === 0) return "eq";
  if (after < 0) return "less";
  if (after > 1) return "more";
  return c.score[team] === 1 ? "first" : turned ? "turn" : "again";
}

/** The next goal proves the pundit right or wrong. */
function settlePrediction(c: Composer, { team, t }: MatchEvent): { commentator: string; pundit: string } {
  const { prediction } = c;
  c.prediction = null;
  if (!prediction || t - prediction.t >= predictionHolds) return { commentator: "", pundit: "" };
  const { B } = c.banks;
  const values = sideValues(c, prediction.team);
  if (prediction.team === team) {
    return {
      commentator: c.picker.pick("g-hit", B.PREDICT_HIT, values),
      pundit: c.picker.pick("g-hit-y", B.PREDICT_HIT_Y, values),
    };
  }
  return {
    commentator: c.picker.pick("g-miss", B.PREDICT_MISS, values),
    pundit: c.picker.pick("g-miss-y", B.PREDICT_MISS_Y, values),
  };
}

function composeStateSentence(c: Composer, { team, t }: MatchEvent, state: ScoreState): string {
  const lead = Math.abs(margin(c, team));
  const language = currentLanguage();
  const n =
    language === "tr" ? turkishDativeNumber(lead) : language === "en" ? englishNumberWord(lead) : `${lead}`;
  const line = c.picker.pick(`s-${state}`, c.banks.G.STATE[state], { tm: teamName(c, team), n });
  const aggregate = isSecondLeg(c)
    ? ` ${fillSlots(translate("Toplam skor {aggregate}.", "{aggregate} on aggregate."), {
        aggregate: joinScore(...aggregateScore(c)),
      })}`
    : "";
  const late = lateRemark(c, t);
  return `${line}: ${scoreText(c)}.${aggregate}${late && ` ${late}`}`;
}

function lateRemark(c: Composer, t: number): string {
  const minute = minuteAt(c, t);
  const period = matchPeriod(c.engine, t);
  const { LATE } = c.banks.G;
  if (Math.abs(tieMargin(c, 0)) <= 1) {
    if (period > 2) {
      return minute >= 115 ? c.picker.pick("s-etlate", LATE.etlate) : c.picker.pick("s-et", LATE.et);
    }
    if (period === 2 && minute >= 90) return c.picker.pick("s-stop", LATE.stoppage);
    if (minute >= 85) return c.picker.pick("s-late", LATE.late);
  }
  return minute < 4 ? c.picker.pick("s-early", LATE.early) : "";
}

export type StoryKey = "counter" | "press" | "cross" | "corner" | "rebound" | "through" | "open" | "solo";

/** How the goal was made; a set piece has no story. */
function storyKey(c: Composer, goal: MatchEvent): StoryKey | undefined {
  if (goal.assist !== undefined && cameFromThroughBall(c, goal)) return "through";
  if (goal.ctx === "setpiece") return undefined;
  if (goal.ctx && goal.ctx !== "open") return goal.ctx as StoryKey;
  return goal.assist === undefined ? "solo" : "open";
}

function cameFromThroughBall(c: Composer, goal: MatchEvent): boolean {
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, goal.t) - 1; i >= 0 && events[i]!.t >= goal.t - 8; i--) {
    const { type, detail, player, other } = events[i]!;
    if (type === "pass" && detail === "through" && player === goal.assist && other === goal.player)
      return true;
  }
  return false;
}

export type FinishKey =
  "chip" | "placed" | "curl" | "header" | "long" | "penalty" | "freekick" | "tap" | "close" | "power";

function finishKey({ tech, detail }: MatchEvent): FinishKey {
  if (tech === "chip" || tech === "placed" || tech === "curl") return tech;
  if (detail === "header" || tech === "header") return "header";
  if (detail === "long" || detail === "penalty" || detail === "freekick") return detail;
  if (detail === "close") return tech === "tap" ? "tap" : "close";
  return "power";
}

const finishesWithAFoot = new Set<FinishKey>(["power", "long", "curl", "freekick"]);

function finishLine(c: Composer, { foot, weak }: MatchEvent, key: FinishKey, values: GoalValues): string {
  const { FINISH } = c.banks.G;
  const line = c.picker.pick(`f-${key}`, FINISH[key], values);
  if (!foot) return line;
  const withSide = { ...values, side: sideWord(foot !== "L") };
  if (weak && key !== "penalty" && chance(c, 0.75)) return c.picker.pick("f-weak", FINISH.weak, withSide);
  if (finishesWithAFoot.has(key) && chance(c, 0.25)) return c.picker.pick("f-foot", FINISH.foot, withSide);
  return line;
}
