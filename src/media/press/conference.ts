/*
 * Runs the press conference before a match, from questions to front page. listPressQuestions
 * builds one context, checks whether a conference is due and turns the chosen topics into
 * questions with ready answers. The caller then hands those questions and the chosen answers to
 * applyPressAnswers, which applies effects, records vows and prints the news. Both halves meet in
 * career.press: the week, topics and players stored at the end are what later conferences are
 * measured against.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { getNextMatchContext } from "../../career/next_game.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { currentWeekKey, weeksBetween } from "../../career/week_keys.ts";
import { nextWording, rememberWording } from "../../career/wordings.ts";
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { quoted } from "../../i18n/labels.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { joinScore } from "../../i18n/numbers.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { applyEffectBundle } from "../effects.ts";
import { addPressNews, newsOfSeason } from "../news/items.ts";
import type { PressTopic, PressVow, PressVowKind, VowTopic } from "../records.ts";
import { answerText, splitSaying } from "./answer_texts.ts";
import { type PlannedAnswer, planAnswers } from "./answers.ts";
import { buildPressContext, type PressContext, wasAskedAbout } from "./context.ts";
import { fittingWordings } from "./question_texts.ts";
import type { GivenAnswer, NewPressVow, PressAnswer, PressQuestion } from "./records.ts";
import { reporterCount } from "./reporters.ts";
import { ensurePress } from "./state.ts";
import { choosePressTopics } from "./topics.ts";
import { addPressVow, findOpenVow, withdrawKeepVow } from "./vows.ts";

/** What the reporters want to know before the next match, at most three questions; none when they don't come. */
export function listPressQuestions(career: Career): PressQuestion[] {
  if (isUnemployed(career) || career.close) return [];
  const context = buildPressContext(career);
  if (!isPressDue(career, context)) return [];
  return choosePressTopics(context).map((topic, place) => makeQuestion(career, context, topic, place));
}

/** Without any reason they come every fourth week. */
const usualPause = 4;
/** One player is no reason to come every week. */
const pauseAfterPlayers = 2;

function isPressDue(career: Career, context: PressContext): boolean {
  const { key, oppId, derby, big, streak, wantaway, broken, last } = context;
  const before = career.press?.last;
  // Before the first conference the pause counts as the full four weeks, so it is due as soon as
  // there is an opponent.
  const pause = before === undefined ? usualPause : weeksBetween(career, before, key);
  // A pause of 0 means this week's conference has been held, so not even a derby brings a second
  // one. The check on oppId also covers the win vow, which needs an opponent.
  if (oppId === undefined || pause <= 0) return false;
  const isOccasion = derby || big !== undefined || streak >= 3;
  const wasSpecial = last && (last.derby || last.upset || Math.abs(last.gf - last.ga) >= 3);
  const isAboutPlayer = wantaway !== undefined || broken !== undefined;
  // Two weeks after the last conference a broken promise is enough, one week after it is not; a
  // derby or a 4-1 last time out needs just one week.
  return isOccasion || wasSpecial || pause >= usualPause || (isAboutPlayer && pause >= pauseAfterPlayers);
}

function makeQuestion(
  career: Career,
  context: PressContext,
  topic: PressTopic,
  place: number,
): PressQuestion {
  // Depends on week and place alone, so listing the questions again in the same week gives the
  // same reporters. The shift makes the number unsigned, which keeps the remainder below from
  // being negative.
  const draw = (context.key * 31 + place * 7) >>> 0;
  const player = topic === "wantaway" ? context.wantaway : topic === "broken" ? context.broken : undefined;
  return {
    topic,
    wording: nextWording(career, wordingOf(topic), fittingWordings(topic, context)),
    reporter: draw % reporterCount,
    values: valuesOf(topic, context, player?.name),
    ...(player && { player: player.id }),
    answers: planAnswers(topic, context).map((planned) => makeAnswer(career, context, topic, planned)),
  };
}

/**
 * Choosing a wording and remembering it must use the same key, or the memory would not reach the
 * next choice.
 */
const wordingOf = (topic: PressTopic): string => `press.${topic}`;

/**
 * For these topics the opponent named in the question is the last one, not the next.
 */
const aboutLastMatch: readonly PressTopic[] = ["derbywin", "derbyloss", "rout", "thrash", "upset"];

/**
 * Every topic gets the full set, with empty text where something is missing. Place 8 with goal 5
 * gives below 3; a side ahead of its goal gets a negative number.
 */
function valuesOf(topic: PressTopic, context: PressContext, player = ""): TextValues {
  const { manager, last, big = "", streak, next, pos, goal, target } = context;
  return {
    manager,
    opp: (aboutLastMatch.includes(topic) ? last?.opp : context.opp) ?? "",
    score: last ? dualFromFunction(() => joinScore(last.gf, last.ga)) : "",
    player,
    occasion: big,
    n: streak,
    round: next,
    place: pos,
    target,
    below: pos - goal,
  };
}

/** What he has promised before moves nobody a second time. */
function makeAnswer(
  career: Career,
  context: PressContext,
  topic: PressTopic,
  { tone, fx, vow: kind }: PlannedAnswer,
): PressAnswer {
  if (!kind) return { tone, fx };
  // The cast is unchecked: a new topic whose answers carry a vow must also be a VowTopic.
  const vow = { kind, topic: topic as VowTopic, ...termsOf[kind](context) };
  // A repeated promise loses its whole bundle, squad, board and fans alike, but still carries the
  // vow on to addPressVow.
  return { tone, fx: findOpenVow(career, vow) ? {} : fx, vow };
}

/**
 * Turns a bare vow kind into its terms. A win is due one week on, the title at the end of the
 * season. Keep reads the player from wantaway and would throw without one, so it belongs to
 * answers on that topic.
 */
const termsOf: Readonly<
  Record<PressVowKind, (context: PressContext) => Omit<NewPressVow, "kind" | "topic">>
> = {
  win: ({ key, oppId, opp }) => ({ due: key + 1, opp: oppId!, oppName: opp! }),
  keep: ({ windowEnd, wantaway }) => ({ due: windowEnd, player: wantaway!.id, name: wantaway!.name }),
  title: ({ seasonEnd }) => ({ due: seasonEnd }),
  sign: ({ windowEnd }) => ({ due: windowEnd }),
};

export interface FrontPage {
  headline: DualTextMarker;
  /** the first is the line below it */
  lines: DualTextMarker[];
}

/** Tomorrow's, when he has said no more than this. */
export function writeFrontPage(career: Career, said: readonly GivenAnswer[]): FrontPage {
  const printed = newsOfSeason(career, "press").map(({ t }) => t?.[0]);
  const headlineOf = ({ q, a }: GivenAnswer) => dualFromFunction(() => answerText(q, a, "headline"));
  // Leads with the first answer whose headline has not been printed this season, or the first of
  // all if none is new. The list must not be empty; applyPressAnswers returns before this when
  // nothing was said.
  const lead = said.find((given) => !printed.includes(headlineOf(given))) ?? said[0]!;
  const headline = headlineOf(lead);
  const sub = dualFromFunction(() => answerText(lead.q, lead.a, "sub"));
  const sayOf = ({ q, a }: GivenAnswer) => dualFromFunction(() => quoted(answerText(q, a, "say")));
  const others = said.filter((given) => given !== lead).map(sayOf);
  const saying = () => splitSaying(answerText(lead.q, lead.a, "say"));
  const words = dualFromFunction(() => quoted(saying()[0]));
  // every second time the page is his own: his first sentence, and below it what else he said
  if (printed.lastIndexOf(words) < printed.lastIndexOf(headline)) {
    const rest = dualFromFunction(() => {
      // A saying of one sentence has nothing left for the second line, so the usual line below the
      // headline stands in.
      const [, more] = saying();
      return more ? quoted(more) : answerText(lead.q, lead.a, "sub");
    });
    return { headline: words, lines: [rest, ...others] };
  }
  return { headline, lines: [sub, ...others] };
}

export interface PressOutcome {
  vows: PressVow[];
  /** absent when he has said nothing */
  page?: FrontPage;
}

/** The conference is over, whoever was asked and whatever he has said: nothing, if he sent his assistant. */
export function applyPressAnswers(
  career: Career,
  questions: readonly PressQuestion[],
  said: readonly GivenAnswer[],
): PressOutcome {
  const rival = getNextMatchContext(career)?.opp;
  // For each answer the effects come first, then an old keep vow is withdrawn, then a new vow is
  // added.
  const vows = said.flatMap(({ q, a }) => {
    applyEffectBundle(career, a.fx, rival);
    if (a.tone === "open" && q.player !== undefined) withdrawKeepVow(career, q.player);
    return a.vow ? [addPressVow(career, a.vow)] : [];
  });
  // Comes before the early return, so a conference where nothing was said still counts and
  // restarts the pause.
  rememberConference(career, questions);
  if (said.length === 0) return { vows };
  const page = writeFrontPage(career, said);
  addPressNews(career, getLatestWeek(career), page.headline, page.lines, vows.length > 0 ? 3 : 2);
  // The Set lists a vow once even if two answers lead to the same object.
  return { vows: [...new Set(vows)], page };
}

function rememberConference(career: Career, questions: readonly PressQuestion[]): void {
  const press = ensurePress(career);
  const key = currentWeekKey(career);
  press.last = key;
  // while the season is young they ask for its target once
  const hasTarget = career.round <= 3 && press.topics?.includes("target");
  press.topics = [...questions.map(({ topic }) => topic), ...(hasTarget ? ["target" as const] : [])];
  for (const { topic, wording } of questions) rememberWording(career, wordingOf(topic), wording);
  // Drops the players for whom wasAskedAbout no longer holds, so the record does not keep growing.
  // Object keys are text, hence the conversion back to a number.
  const asked = Object.entries(press.asked ?? {}).filter(([id]) => wasAskedAbout(career, Number(id), key));
  const now = questions.flatMap(({ player }) => (player === undefined ? [] : [[player, key] as const]));
  // New entries come last because the later one wins: player 7 stored with week 12 and asked again
  // in week 15 ends up with 15.
  press.asked = Object.fromEntries([...asked, ...now]);
}
