import {
  eventIndexAfter,
  matchMinute,
  matchPeriod,
  minuteLabel,
  periodEndMinutes,
} from "../engine/match_clock.ts";
import type { MatchEvent, MatchState, Pair, StatsSnapshot, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { joinScore } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { Tactics } from "../model/tactics.ts";
import type { CommentaryBanks } from "./banks/index.ts";
import type { SpokenName } from "./club_names.ts";
import type { CommentaryPicker } from "./picker.ts";
import { localePunctuation, sentenceCase } from "./sentences.ts";
import type { RandomSource } from "./xorshift.ts";

export type CommentaryVoice = "commentator" | "pundit";
export type CommentaryKind = "info" | "flow" | "goal" | "chance" | "save" | "set" | "card" | "tactic" | "pen";

export interface CommentaryLine {
  /** match time in seconds */
  t: number;
  /** minute label, "PEN" in a shoot-out */
  min: string;
  text: string;
  kind: CommentaryKind;
  /** absent on neutral lines */
  team?: TeamNumber | undefined;
  voice: CommentaryVoice;
  /** how much a listener would miss it, from small talk, 0, to a goal, 6 */
  weight: number;
  /** its place in a talk between the two */
  turn?: "question" | "answer" | "reaction" | undefined;
}

const weights: Readonly<Record<CommentaryKind, number>> = {
  goal: 6,
  pen: 6,
  card: 5,
  chance: 3,
  save: 3,
  tactic: 3,
  info: 2.5,
  set: 1.5,
  flow: 0,
};

/** What the pundit says of a goal, and of a half. */
export const weightOfVerdict = 3.5;

/** What a side still plays for in its league; it has "won" what it wanted, or has "lost" its place. */
export type LeagueAim = "title" | "promotion" | "survival" | "won" | "lost";
/** What is settled for it at the final whistle; "waits" when the last word is spoken on other grounds. */
type LeagueFate = "champion" | "up" | "safe" | "down" | "waits";
/** By the side's result, as in its form. */
export type LeagueFates = Partial<Record<"G" | "B" | "M", LeagueFate>>;

/** What the match means. */
export interface CommentaryContext {
  derby?: boolean;
  /** between two clubs of one town */
  townDerby?: boolean;
  cup?: boolean;
  final?: boolean;
  /** no rounds led to this final */
  superCup?: boolean;
  /** the winner of the tie plays the final */
  semi?: boolean;
  /** of a domestic tie over two games */
  leg?: "first" | "second";
  /** league phase, or a leg of a two-legged tie */
  euro?: "lp" | "first" | "second" | null;
  conti?: "group" | "first" | "second" | "single" | null;
  /** last results of both sides, newest last, as G (won), B (drawn) and M (lost) */
  form?: Pair<string> | null;
  /** league goals this season before the match, by player id */
  goals?: Readonly<Record<number, number>> | null;
  table?: Pair<{ pos: number; pts: number }> | null;
  /** of the league or of Europe's league phase, from 1 */
  round?: number;
  /** all that it has */
  rounds?: number;
  aims?: Pair<LeagueAim | null>;
  fates?: Pair<LeagueFates>;
}

/** A line as it is handed in: the commentator speaks when no voice is given. */
export interface SpokenLine extends Partial<CommentaryLine> {
  t: number;
  text: string;
  kind: CommentaryKind;
  /** id of the player it speaks of, who must still be on the pitch when it has been kept for later */
  about?: number | undefined;
  /** what an answer of the pundit is on: a new card makes his figures old ones */
  on?: TopicSubject | undefined;
}

export interface Prediction {
  team: TeamNumber;
  t: number;
}

/** Seconds of the match after which nobody remembers a forecast. */
const predictionHolds = 480;

export const isPending = ({ t }: Prediction, now: number): boolean => now - t < predictionHolds;

/** What the pundit talks about. */
export type TopicSubject =
  | "poss"
  | "shots"
  | "target"
  | "xg"
  | "pass"
  | "cross"
  | "corner"
  | "tactic"
  | "star"
  | "player"
  | "cards"
  | "gk"
  | "state";

/** All that the telling of one match has to remember. Times are match seconds. */
export interface Composer {
  engine: MatchState;
  context: CommentaryContext;
  banks: CommentaryBanks;
  random: RandomSource;
  picker: CommentaryPicker;
  lines: CommentaryLine[];
  /** lines to be said later, in order of time */
  queue: SpokenLine[];
  /** place of the next event to tell in the engine's log */
  nextEvent: number;
  lastLineAt: number;
  /** drawn once whenever `lastLineAt` changes, so that it does not matter how often the composer is called */
  nextFillerAt: number;
  lastPunditLineAt: number;
  lastPunditTurnAt: number;
  lastMidfieldAt: number;
  lastTimeCheckAt: number;
  lastCrowdAt: number;
  lastGoalAt: number;
  shootoutAt: number;
  /** goals told so far; the engine is ahead */
  score: Pair<number>;
  pens: Pair<number>;
  /** has been behind at some time */
  trailed: Pair<boolean>;
  /** has been behind since it last led */
  chasing: Pair<boolean>;
  goalsOf: Map<number, number>;
  sentOff: Set<number>;
  /** as they stood at the time told */
  tactics: Pair<Tactics>;
  /** period of the last kick-off */
  period: number;
  corners: Pair<number>;
  /** by keeper: when his many saves were last remarked on */
  lastKeeperPraise: Map<number, number>;
  /** when the pundit last spoke of each subject, and from each of his lists */
  topicLastUsed: Map<string, number>;
  prediction: Prediction | null;
  clubs: Pair<SpokenName>;
  /** by player id */
  playerNames: ReadonlyMap<number, string>;
}

/** Keeps the pundit from finding out soon what has just been said. */
export function markTopic(c: Composer, t: number, topic: TopicSubject, key: string): void {
  c.topicLastUsed.set(topic, t).set(key, t);
}

export function chance(c: Composer, probability: number): boolean {
  return c.random() < probability;
}

/** Says a line now. */
export function say(c: Composer, line: SpokenLine): void {
  const { t, kind, team, turn, voice = "commentator", weight = weights[kind] } = line;
  const text = localePunctuation(sentenceCase(line.text));
  if (text === "" || text === c.lines.at(-1)?.text) return;
  c.lines.push({ t, min: line.min ?? minuteLabel(c.engine, t), text, kind, team, voice, weight, turn });
  if (voice === "pundit") c.lastPunditLineAt = t;
  markSpoken(c, t);
}

/** The silence counts from here. */
export function markSpoken(c: Composer, t: number): void {
  if (t <= c.lastLineAt) return;
  c.lastLineAt = t;
  drawNextFiller(c);
}

export function drawNextFiller(c: Composer): void {
  c.nextFillerAt = c.lastLineAt + 45 + c.random() * 35;
}

/** Keeps a line for later. */
export function scheduleLine(c: Composer, line: SpokenLine): void {
  if (line.text === "" || line.t >= c.shootoutAt) return;
  const after = c.queue.findIndex(({ t }) => t > line.t);
  c.queue.splice(after < 0 ? c.queue.length : after, 0, line);
}

/** Says the first of the kept lines. */
export function sayQueued(c: Composer): void {
  const line = c.queue.shift();
  if (!line || (line.turn === "reaction" && c.lines.at(-1)?.voice !== "pundit")) return;
  if (line.about !== undefined && !isOnPitch(c, line.about, line.t)) return;
  say(c, line);
}

const punditPause = 15;

/** Keeps a remark of the pundit. Of two that would come close together the weightier is said, and the first of equals. */
export function schedulePunditLine(c: Composer, line: Omit<SpokenLine, "kind" | "voice">): void {
  const { t, text, weight = weights.info } = line;
  if (text === "" || (t - c.lastPunditLineAt < punditPause && weight < weightOfVerdict)) return;
  const isNear = (other: SpokenLine) => other.voice === "pundit" && Math.abs(other.t - t) < punditPause;
  if (c.queue.some((other) => isNear(other) && (other.weight ?? weights.info) >= weight)) return;
  c.queue = c.queue.filter((other) => !isNear(other));
  scheduleLine(c, { ...line, kind: "info", voice: "pundit" });
}

export function lastPunditActivity(c: Composer): number {
  return c.queue.reduce(
    (latest, line) => (line.voice === "pundit" ? Math.max(latest, line.t) : latest),
    Math.max(c.lastPunditLineAt, c.lastPunditTurnAt),
  );
}

/** Now and then a club gets its whole name. */
export function teamName(c: Composer, team: TeamNumber): string {
  const { name, short } = c.clubs[team];
  return c.lines.length % 7 === 0 ? name : short;
}

export function commentaryPlayerName(c: Composer, id: number | undefined): string {
  return (id !== undefined && c.playerNames.get(id)) || "";
}

export function isOnPitch(c: Composer, id: number, t: number): boolean {
  return (
    !c.sentOff.has(id) &&
    c.engine.appeared.some((a) => a.def.id === id && a.on <= t && (a.off === undefined || t < a.off))
  );
}

/** The side's goalkeeper at that time; the engine, being ahead, may already have another. */
export function keeperName(c: Composer, team: TeamNumber, t: number): string {
  const keeper = c.engine.appeared.find(
    (a) => a.team === team && a.role === "GK" && isOnPitch(c, a.def.id, t),
  );
  return commentaryPlayerName(c, keeper?.def.id);
}

/** The values that every line about a side can name. */
export function sideValues(c: Composer, team: TeamNumber): { tm: string; opp: string } {
  return { tm: teamName(c, team), opp: teamName(c, otherTeam(team)) };
}

export function sideWord(right: boolean): string {
  return right ? translate("sağ", "right") : translate("sol", "left");
}

export function scoreText(c: Composer): string {
  return `${c.clubs[0].name} ${joinScore(c.score[0], c.score[1])} ${c.clubs[1].name}`;
}

export function isFirstLeg({ context: { leg, euro, conti } }: Composer): boolean {
  return [leg, euro, conti].includes("first");
}

export function isSecondLeg(c: Composer): boolean {
  return Boolean(c.engine.knockout?.first);
}

export function aggregateScore(c: Composer): Pair<number> {
  const [home, away] = c.engine.knockout?.first ?? [0, 0];
  return [c.score[0] + home, c.score[1] + away];
}

/** The score of the day, and in a second leg that of both. */
export function scoreWithAggregate(c: Composer): string {
  return isSecondLeg(c)
    ? translateWith("{score}, toplamda {aggregate}", "{score}, {aggregate} on aggregate", {
        score: scoreText(c),
        aggregate: joinScore(...aggregateScore(c)),
      })
    : scoreText(c);
}

/** Goals of the day by which the side leads; negative when it is behind. */
export function margin(c: Composer, team: TeamNumber): number {
  return c.score[team] - c.score[otherTeam(team)];
}

/** As the league table sees the score of the day. */
export function resultOf(c: Composer, team: TeamNumber): "G" | "B" | "M" {
  const lead = margin(c, team);
  return lead > 0 ? "G" : lead < 0 ? "M" : "B";
}

/** Rounds that its league has after this match; undefined elsewhere. */
export function roundsLeft({ context: { round, rounds, cup } }: Composer): number | undefined {
  return cup || round === undefined || rounds === undefined ? undefined : rounds - round;
}

/** The same over both legs, where there are two. */
export function tieMargin(c: Composer, team: TeamNumber): number {
  const score = aggregateScore(c);
  return score[team] - score[otherTeam(team)];
}

export function minuteAt(c: Composer, t: number): number {
  return matchMinute(c.engine, t);
}

/** Minutes to the end of the period, added time left out. */
export function minutesLeft(c: Composer, t: number): number {
  return periodEndMinutes[matchPeriod(c.engine, t) - 1]! - minuteAt(c, t);
}

/** Of normal time, or of extra time. */
export const isLastHalf = (c: Composer, t: number): boolean => matchPeriod(c.engine, t) % 2 === 0;

export function statsAtTime(c: Composer, t: number): StatsSnapshot["stats"] {
  const { statsAt, stats } = c.engine;
  return statsAt[eventIndexAfter(statsAt, t) - 1]?.stats ?? stats;
}

/** To the second, while the statistics are up to ten old. */
export function shotsUntil(c: Composer, t: number): [number, number] {
  const { statsAt } = c.engine;
  const { t: counted = t } = statsAt[eventIndexAfter(statsAt, t) - 1] ?? {};
  const [home, away] = statsAtTime(c, t);
  const later = shotsBetween(c, counted, t);
  return [home.shots + later[0], away.shots + later[1]];
}

/** The events told so far that pass a test; the engine's log goes on beyond them. */
export function countEvents(c: Composer, t: number, test: (event: MatchEvent) => boolean): number {
  const { events } = c.engine;
  const end = eventIndexAfter(events, t);
  let count = 0;
  for (let i = 0; i < end; i++) if (test(events[i]!)) count++;
  return count;
}

/** Shots of each side strictly between two times. */
export function shotsBetween(c: Composer, from: number, to: number): [number, number] {
  const { events } = c.engine;
  const shots: [number, number] = [0, 0];
  for (let i = eventIndexAfter(events, from); i < events.length && events[i]!.t < to; i++) {
    if (events[i]!.type === "shot") shots[events[i]!.team]++;
  }
  return shots;
}
