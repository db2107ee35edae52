import { eventIndexAfter } from "../engine/match_clock.ts";
import type { TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { lowerCase } from "../i18n/labels.ts";
import { currentLanguage } from "../i18n/language.ts";
import { translateSame } from "../i18n/translate.ts";
import { isUpThePitch } from "./build_up.ts";
import {
  type Composer,
  chance,
  isPending,
  markTopic,
  minuteAt,
  minutesLeft,
  say,
  scheduleLine,
  shotsBetween,
  sideValues,
  type TopicSubject,
  tieMargin,
} from "./composer_state.ts";
import { type PunditTopic, punditTopics } from "./pundit_topics.ts";
import type { TemplateValues } from "./templates.ts";

/** Gives the pundit the word: a forecast, or something worth talking about. False when he has nothing to say. */
export function punditTurn(c: Composer, t: number): boolean {
  return predict(c, t) || discuss(c, t);
}

function predict(c: Composer, t: number): boolean {
  const shots = shotsBetween(c, t - 360, t + 0.01);
  const team = shots[0] >= shots[1] ? 0 : 1;
  const pressing = shots[team] >= 3 && shots[otherTeam(team)] <= 1;
  const isWaiting = c.prediction !== null && isPending(c.prediction, t);
  // nobody hangs on to a lead like that
  const isFarBehind = tieMargin(c, team) < -2;
  // he has just told whose chances were the better ones
  const hasJudged = t - (c.topicLastUsed.get("XG") ?? -verdictHolds) < verdictHolds;
  if (isWaiting || !pressing || isFarBehind || hasJudged || !isOnTop(c, t, team)) return false;
  if (minuteAt(c, t) >= 86 || !chance(c, 0.55)) return false;
  const { tm, opp } = sideValues(c, team);
  // the others are named when they are shut in
  const text = c.picker.pick(c.banks.booth.PREDICT, { tm, opp: isUpThePitch(c, t, team) ? opp : "" });
  if (text === "") return false;
  say(c, { t, kind: "info", text, team, voice: "pundit" });
  c.lastPunditTurnAt = t;
  c.prediction = { team, t };
  answerPundit(c, t, "forecast");
  return true;
}

/** Seconds in which he says nothing that sounds like the opposite. */
const verdictHolds = 300;

/** Seconds after its last attack in which a side is still seen to press. */
const pressureHolds = 120;

function isOnTop(c: Composer, t: number, team: TeamNumber): boolean {
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, t) - 1; i >= 0 && t - events[i]!.t <= pressureHolds; i--) {
    const { type, team: side, detail } = events[i]!;
    if (type === "shot" || type === "corner" || type === "cross") return side === team;
    if (type === "foul" && detail === "danger") return side !== team;
    if (type === "offside" && side === team) return false;
  }
  return false;
}

/** The commentator's word on what he has just heard. */
function answerPundit(c: Composer, t: number, kind: keyof Composer["banks"]["booth"]["REACT"]): void {
  const text = c.picker.maybe(0.22, c.banks.booth.REACT[kind]);
  scheduleLine(c, { t: t + 11, text, kind: "flow", turn: "reaction" });
}

/** "7 shots and no goal" and "1 on target from 7 shots" are one thing to a listener. */
const sameFinds: Partial<Record<TopicSubject, [TopicSubject, string][]>> = {
  shots: [["target", "ON_TARGET"]],
  target: [["shots", "SHOTS"]],
};

/** Opening words suit the sentence that comes next, answers all that was said. */
const kindOf = (text = "") => (/\d/.test(text) ? "fact" : "opinion");

function discuss(c: Composer, t: number): boolean {
  const found = chooseTopic(c, t);
  if (!found) return false;
  const { topic, line } = found;
  const sentences = line.split(/[.!?。！？]/).filter(Boolean);
  markTopic(c, t, topic.topic, topic.key);
  for (const [subject, key] of sameFinds[topic.topic] ?? []) markTopic(c, t, subject, key);
  c.lastPunditTurnAt = t;

  // in added time the whistle could come before the answer
  const question = chance(c, 0.45) && minutesLeft(c, t) > 0 ? askPundit(c, topic) : "";
  say(c, { t, kind: "flow", text: question, turn: "question" });
  const speaksPlainly = question || topic.isWatching || /[?？:：]/.test(line);
  const opener = speaksPlainly ? "" : c.picker.maybe(0.3, c.banks.pundit.OPEN[kindOf(sentences[0])]);
  const answer = withPunditOpener(c, opener, line, topic.v);
  const on = topic.key === "FOULED" ? "cards" : topic.topic;
  if (question)
    scheduleLine(c, { t: t + 3, text: answer, kind: "info", voice: "pundit", turn: "answer", on });
  else say(c, { t, kind: "info", text: answer, voice: "pundit" });
  if (!topic.isWatching) answerPundit(c, t, kindOf(line));
  return true;
}

/** Asked on the subject or at large, but never twice the same. */
function askPundit(
  { picker, random, score, sentOff, banks: { booth } }: Composer,
  { topic, key, v }: PunditTopic,
): string {
  // who has won the ball how often is no plan, and of the cards everybody would think of the red one
  const isElsewhere = key === "DEFENCE" || (topic === "cards" && sentOff.size > 0);
  const onSubject = isElsewhere ? [] : booth.ASK_ON[topic];
  const questions = [...onSubject, ...(key === "TACTIC" ? booth.ASK_PLANS : [])];
  // nobody names the side that has one shot more, or waits for a goal when there have been some
  const isPlain = topic === "shots" && (Number(v.n) - Number(v.m) < 2 || score[0] + score[1] > 0);
  const onTopic = random() < 0.5 ? picker.pickNew(questions, isPlain ? {} : v) : "";
  return onTopic || picker.pickNew(booth.ASK);
}

/** A count of cards that still stands is no news, nor is a match that is still decided. */
const saidOnce: ReadonlySet<string> = new Set(["CARDS", "STATE.over"]);

/** One of the three that have rested longest, or the next one that has a line. */
function chooseTopic(c: Composer, t: number): { topic: PunditTopic; line: string } | undefined {
  const lastUsed = (key: string) => c.topicLastUsed.get(key) ?? -1e9;
  const restedSince = ({ topic, key }: PunditTopic) => Math.min(lastUsed(topic), lastUsed(key) + 300);
  const topics = punditTopics(c, t).sort((a, b) => restedSince(a) - restedSince(b));
  const first = topics[Math.floor(c.random() * Math.min(3, topics.length))]!;
  for (const topic of [first, ...topics]) {
    const line = saidOnce.has(topic.key)
      ? c.picker.pickNew(topic.bank, topic.v)
      : c.picker.pick(topic.bank, topic.v);
    if (line) return { topic, line };
  }
  return undefined;
}

/** Puts opening words before a line, which then goes on in lower case unless it begins with a name or a figure. */
function withPunditOpener(c: Composer, opener: string, line: string, values: TemplateValues): string {
  // "Now, now you can't leave your man"
  const firstWord = (text: string) => lowerCase(/^\p{L}+/u.exec(text)?.[0] ?? "");
  if (opener === "" || firstWord(opener) === firstWord(line)) return line;
  const written = writtenOpener(c, opener);
  const blank = /[、：]$/.test(written) ? "" : " ";
  return written + blank + (keepsCapital(line, values) ? line : lowerCase(line.charAt(0)) + line.slice(1));
}

function keepsCapital(line: string, values: TemplateValues): boolean {
  const language = currentLanguage();
  if (language === "de" || /^[\d%]/.test(line) || (language === "en" && /^I\b/.test(line))) return true;
  return Object.values(values).some((value) => typeof value === "string" && value && line.startsWith(value));
}

/** The opener with the comma or colon that the tidying of a line takes off its end. */
function writtenOpener(c: Composer, opener: string): string {
  const bare = (text: string) => text.replace(/[,:、：]$/, "");
  const { fact, opinion } = c.banks.pundit.OPEN;
  const templates = [...fact, ...opinion].map((text) =>
    currentLanguage() === "tr" ? text : translateSame(text),
  );
  return templates.find((text) => bare(text) === bare(opener)) ?? opener;
}
