import { matchPeriod } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { joinScore } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  cameFromThroughBall,
  carryBefore,
  isFreeKick,
  isStray,
  longestShot,
  passesBefore,
  wasInPossession,
} from "./build_up.ts";
import { faint, hasKeeperLostIt, openGoal, shotBefore } from "./chance_lines.ts";
import {
  aggregateScore,
  type Composer,
  chance,
  commentaryPlayerName,
  countEvents,
  isPending,
  isSecondLeg,
  keeperName,
  margin,
  minuteAt,
  scoreText,
  shotsBetween,
  sideValues,
  sideWord,
  tieMargin,
} from "./composer_state.ts";
import {
  analysisKey,
  celebration,
  type FinishKey,
  followUp,
  type GoalValues,
  punditLine,
  type ScoreState,
  type StoryKey,
} from "./goal_aftermath.ts";
import { leadInWords } from "./number_words.ts";
import { joinSentences } from "./sentences.ts";
import { withoutEcho } from "./templates.ts";

export interface GoalLines {
  /** the commentator's goal line */
  commentator: string;
  /** his remark some seconds later */
  after: string;
  /** the pundit's analysis */
  pundit: string;
}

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
      commentator: joinSentences(c.picker.pick(c.banks.goals.OWN, { og }), stateSentence),
      after:
        prediction.commentator ||
        c.picker.pick(c.banks.goals.CELEBRATE.own, {
          ...sideValues(c, team),
          og: culprit || translate("savunmacı", "a defender"),
        }),
      pundit: prediction.pundit || c.picker.pick(c.banks.goals.Y_GOAL.own, values),
    };
  }

  const tally = goal.player === undefined ? 0 : (c.goalsOf.get(goal.player) ?? 0) + 1;
  if (goal.player !== undefined) c.goalsOf.set(goal.player, tally);
  const story = storyKey(c, goal);
  const finish = finishKey(c, goal);
  const carry = carryBefore(c, goal);
  const hasRun = carry.metres >= someWay;
  const opening = story ? c.picker.pick(storyLines(c, goal, story, hasRun), values) : "";
  return {
    commentator: joinSentences(
      opening,
      finishLine(c, goal, finish, values, opening, carry.seconds <= atOnce),
      tally === 2 ? c.picker.pick(c.banks.goals.BRACE, values) : "",
      tally === 3 ? c.picker.pick(c.banks.goals.HAT, values) : "",
      tally > 3 ? c.picker.pick(c.banks.incidents.manyGoals, { ...values, n: tally }) : "",
      stateSentence,
    ),
    after: prediction.commentator || followUp(c, goal, values) || celebration(c, goal, values),
    pundit: punditLine(
      c,
      goal,
      values,
      prediction.pundit,
      state,
      tally,
      withoutEcho(analyses(c, goal, analysisKey(goal, story, finish), hasRun), opening),
    ),
  };
}

/** What the goal makes of the match, or in a second leg of the tie. */
function countGoal(c: Composer, team: TeamNumber): ScoreState {
  c.score[team]++;
  const lead = tieMargin(c, team);
  const turned = c.chasing[team];
  for (const side of [0, 1] as const) {
    if (tieMargin(c, side) < 0) c.trailed[side] = c.chasing[side] = true;
    else if (tieMargin(c, side) > 0) c.chasing[side] = false;
  }
  if (lead === 0) return "eq";
  if (lead < 0) return "less";
  if (lead > 1) return "more";
  return c.score[0] + c.score[1] === 1 ? "first" : turned ? "turn" : "again";
}

/** The next goal proves the pundit right or wrong, unless the pressure he spoke of has passed since. */
function settlePrediction(c: Composer, { team, t }: MatchEvent): { commentator: string; pundit: string } {
  const { prediction } = c;
  c.prediction = null;
  const shots = shotsBetween(c, t - 360, t - longestShot);
  const hasPassed = prediction && shots[prediction.team] <= shots[otherTeam(prediction.team)];
  if (!prediction || hasPassed || !isPending(prediction, t)) return { commentator: "", pundit: "" };
  const values = sideValues(c, prediction.team);
  if (prediction.team === team) {
    return {
      commentator: c.picker.pick(c.banks.booth.PREDICT_HIT, values),
      pundit: c.picker.pick(c.banks.booth.PREDICT_HIT_Y, values),
    };
  }
  return {
    commentator: c.picker.pick(c.banks.booth.PREDICT_MISS, values),
    pundit: c.picker.pick(c.banks.booth.PREDICT_MISS_Y, values),
  };
}

function composeStateSentence(c: Composer, { team, t }: MatchEvent, state: ScoreState): string {
  const { STATE } = c.banks.goals;
  const lead = tieMargin(c, team);
  // the score of the day stands right behind it
  const n = lead === margin(c, team) ? leadInWords(Math.abs(lead)) : "";
  // the score that follows has the whole names
  const tm = c.clubs[team].short;
  const key = inTheTie(c, team) ?? state;
  const bank = key === "more" && isScoringOn(c, team, t) ? [...STATE.more, ...STATE.moreSoon] : STATE[key];
  const line = c.picker.pick(bank, { tm, n });
  const aggregate = isSecondLeg(c)
    ? translateWith("Toplam skor {aggregate}.", "{aggregate} on aggregate.", {
        aggregate: joinScore(...aggregateScore(c)),
      })
    : "";
  return joinSentences(`${line}: ${scoreText(c)}`, aggregate, lateRemark(c, t));
}

/** Seconds within which a side's next goal is one more of the same spell. */
const spell = 600;

const isScoringOn = (c: Composer, team: TeamNumber, t: number): boolean =>
  countEvents(c, t, (e) => e.type === "goal" && e.team === team && e.t > t - spell && e.t < t) > 0;

/** Where the score of the day says something else than that of both legs. */
function inTheTie(c: Composer, team: TeamNumber): "eqTie" | "aheadTie" | undefined {
  const today = margin(c, team);
  const lead = tieMargin(c, team);
  if (lead === 0 && today !== 0) return "eqTie";
  // whoever was level on the day has extended no lead that anybody sees
  return lead > 0 && (today <= 0 || (lead > 1 && today === 1)) ? "aheadTie" : undefined;
}

function lateRemark(c: Composer, t: number): string {
  const minute = minuteAt(c, t);
  const period = matchPeriod(c.engine, t);
  const { LATE } = c.banks.goals;
  if (Math.abs(tieMargin(c, 0)) <= 1) {
    if (period > 2) {
      return minute >= 115 ? c.picker.pick(LATE.etlate) : c.picker.pick(LATE.et);
    }
    if (period === 2 && minute >= 90) return c.picker.pick(LATE.stoppage);
    if (minute >= 85) return c.picker.pick(LATE.late);
  }
  return minute < 4 ? c.picker.pick(LATE.early) : "";
}

/** Whether its tactics ask for it, and there was somebody to press: one that waits at home can still win the ball. */
const hasPressed = (c: Composer, goal: MatchEvent): boolean =>
  c.tactics[goal.team].pressing >= 0.5 && wasInPossession(c, shotBefore(c, goal));

/** Seconds in which a shot that was stopped comes back to its own side. */
const comesBack = 6;

/** Metres with the ball after which a goal is the scorer's own work, whoever gave it to him. */
const longWay = 15;

const isComingBack = (c: Composer, { t, team }: MatchEvent): boolean =>
  shotsBetween(c, t - comesBack, t)[team] > 0;

/** Whether the ball came in from the wing or the corner flag, and the others could not get it away. */
const cameFrom = (c: Composer, { t, team }: MatchEvent, type: "cross" | "corner"): boolean =>
  countEvents(c, t, (e) => e.type === type && e.team === team && e.t > t - comesBack) > 0;

/** How the goal was made; a set piece has no story, nor has a ball that nobody shot. */
function storyKey(c: Composer, goal: MatchEvent): StoryKey | undefined {
  if (isStray(c, goal)) return undefined;
  // out wide it opens no way to the goal
  const isClear = (shotBefore(c, goal).xg ?? 1) > faint;
  if (goal.assist !== undefined && isClear && cameFromThroughBall(c, goal)) return "through";
  if (goal.ctx === "setpiece") return undefined;
  // whoever lost it as soon as he had it has made a present of it, unless somebody else made the goal
  const isLost = goal.ctx !== "press" || goal.assist === undefined || wasInPossession(c, shotBefore(c, goal));
  if (goal.ctx === "press" && isComingBack(c, shotBefore(c, goal))) return "rebound";
  if (goal.ctx === "press" && goal.assist === undefined && cameFrom(c, goal, "cross"))
    return cameFrom(c, goal, "corner") ? "corner" : "cross";
  if (goal.ctx && goal.ctx !== "open" && isLost) return goal.ctx as StoryKey;
  // the pass may have been a short one, long ago
  const isHisOwn = goal.assist === undefined || carryBefore(c, goal).metres >= longWay;
  return isHisOwn ? "solo" : "open";
}

/** Metres with the ball after which a scorer has taken it on himself; seconds in which he has only just got it. */
const someWay = 6;
const atOnce = 1;

/** Shots within ten minutes after which a goal surprises nobody. */
const aSpell = 3;

function storyLines(c: Composer, goal: MatchEvent, story: StoryKey, hasRun: boolean): BankLeaf {
  const { STORY } = c.banks.goals;
  if (story === "solo") {
    const isSudden = shotsBetween(c, goal.t - 600, goal.t - 1)[goal.team] < aSpell;
    return [...STORY.solo, ...(isSudden ? STORY.soloSudden : []), ...(hasRun ? STORY.soloRun : [])];
  }
  if (story === "press") {
    if (hasKeeperLostIt(c, otherTeam(goal.team), goal.t)) return c.banks.incidents.keeperGift;
    const high = hasPressed(c, goal) ? STORY.pressHigh : [];
    return [...STORY.press, ...high, ...(goal.detail === "long" ? [] : STORY.pressClose)];
  }
  if (story === "open") return byPace(c, goal, STORY.open);
  return story === "corner" && !hasTakenCorner(c, goal) ? STORY.cornerBack : STORY[story];
}

/** Passes from which a side has taken its time. */
const manyPasses = 6;

/** After a few passes without the lines that name the side: they praise its patience. */
const byPace = (c: Composer, goal: MatchEvent, bank: BankLeaf): BankLeaf =>
  passesBefore(c, goal) >= manyPasses ? bank : bank.filter((line) => !line.includes("{tm"));

/** Whoever set it up may have got the corner himself first. */
function hasTakenCorner({ engine }: Composer, { t, assist }: MatchEvent): boolean {
  const corner = engine.events.filter((event) => event.type === "corner" && event.t <= t).at(-1);
  return assist === undefined || corner?.player === assist;
}

function analyses(
  c: Composer,
  goal: MatchEvent,
  key: ReturnType<typeof analysisKey>,
  hasRun: boolean,
): BankLeaf {
  const { Y_GOAL } = c.banks.goals;
  if (key === "press" && hasPressed(c, goal)) return [...Y_GOAL.press, ...Y_GOAL.pressHigh];
  if (key === "open") return byPace(c, goal, Y_GOAL.open);
  if (key === "stray") return c.banks.incidents.punditStrayGoal;
  return key === "solo" && hasRun ? [...Y_GOAL.solo, ...Y_GOAL.soloRun] : Y_GOAL[key];
}

/** Expected goals that a shot from afar only has when the keeper is out of his goal. */
const keeperIsOut = 0.3;

function finishKey(c: Composer, goal: MatchEvent): FinishKey {
  const { tech, detail, ctx } = goal;
  if (isStray(c, goal)) return "stray";
  const shot = shotBefore(c, goal);
  if (ctx === "setpiece" && isFreeKick(c, shot)) return "freekick";
  // with the keeper gone it takes no art
  const isOpen = (shot.xg ?? 0) > (tech === "chip" ? openGoal : keeperIsOut);
  if ((tech === "chip" || detail === "long") && isOpen) return "placed";
  if (tech === "placed" && detail === "long") return detail;
  if (tech === "chip" || tech === "placed" || tech === "curl") return tech;
  if (detail === "header" || tech === "header") return "header";
  if (detail === "long" || detail === "penalty" || detail === "freekick") return detail;
  if (detail === "close") return tech === "tap" ? "tap" : "close";
  return "power";
}

/** The least rating of a weaker foot that surprises nobody. */
const goodFoot = 13;

/** Of the others the pundit speaks, so they have to be told. */
const plainFinishes = new Set<FinishKey>(["power", "placed", "close", "tap"]);

function finishLine(
  c: Composer,
  { foot, weak, player, t, detail }: MatchEvent,
  key: FinishKey,
  values: GoalValues,
  opening: string,
  isQuick: boolean,
): string {
  if (key === "stray") return c.picker.pick(c.banks.incidents.strayGoal, values);
  const { FINISH, FINISH_AT_ONCE } = c.banks.goals;
  const quick: Partial<Record<FinishKey | "foot", BankLeaf>> = isQuick ? FINISH_AT_ONCE : {};
  const line = c.picker.pick(withoutEcho([...FINISH[key], ...(quick[key] ?? [])], opening), values);
  if (!foot || !plainFinishes.has(key)) return line;
  const withSide = { ...values, side: sideWord(foot !== "L") };
  // nobody wonders at a good foot, nor twice, nor when he can't miss, nor at half the pitch's length
  const isNews =
    (c.engine.appeared.find(({ def }) => def.id === player)?.def.weakFoot ?? 0) < goodFoot &&
    key !== "tap" &&
    detail !== "long" &&
    countEvents(c, t, (e) => e.type === "goal" && e.player === player && !!e.weak && e.t < t) === 0;
  if (weak && isNews && chance(c, 0.75)) return c.picker.pick(FINISH.weak, withSide);
  if (key === "power" && chance(c, 0.25))
    return c.picker.pick([...FINISH.foot, ...(quick.foot ?? [])], withSide);
  return line;
}
