import type { Career } from "../../career/career.ts";
import type { MatchOwner } from "../../career/flow/own_results.ts";
import { type LiveMatchSummary, summarizeLiveResult } from "../../career/squad/live_result.ts";
import { finishLiveMatchBySim } from "../../career/squad/skip_to_end.ts";
import {
  type CommentaryLine,
  createMatchCommentary,
  type MatchCommentary,
} from "../../commentary/composer.ts";
import {
  matchMinute,
  matchPeriod,
  minuteLabel,
  periodEndMinutes,
  shootoutStartTime,
} from "../../engine/match_clock.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import type { MatchEvent, TeamNumber } from "../../engine/match_state.ts";
import { computeMatchAtmosphere, engineCrowdFactor } from "../../engine/occasion.ts";
import { findClub } from "../../model/club_registry.ts";
import { shortName } from "../../model/match_team.ts";
import { now } from "../../platform/page.ts";
import { prepareNextMatch } from "./own_match.ts";

/** A match that is followed in sentences. It is never saved: after a reload the same match begins anew. */
export interface TextMatch {
  engine: MatchEngine;
  commentary: MatchCommentary;
  owner: MatchOwner;
  seed: number;
  /** how many of the commentary's lines have had their turn, and the last of those that were told */
  told: number;
  feed: CommentaryLine[];
  /** when the last of them has been read; in milliseconds */
  readUntil: number;
  lastFrame: number;
  skipping?: true;
}

/** Match seconds that a frame of a sixtieth second may bring, and milliseconds that it may take. */
const secondsPerFrame = 26;
const frameLength = 1000 / 60;
const workPerFrame = 9;
/** The voice is so many match seconds behind. */
const delay = 2;
const longestFeed = 14;

/** Small talk is left out, and so are the chats of the two voices: here a match takes less than a minute. */
const isWorthTelling = ({ weight, turn }: CommentaryLine): boolean => weight >= 2 && !turn;

/** Milliseconds that a line has for itself. */
const readingTime = ({ weight }: CommentaryLine): number => (weight >= 5 ? 1600 : weight >= 3 ? 550 : 250);

export function beginTextMatch(career: Career): TextMatch {
  const { home, away, seed, story, owner } = prepareNextMatch(career);
  const level = (club?: string) => findClub(club)?.level ?? 10;
  const atmosphere = computeMatchAtmosphere({
    story,
    homeLevel: level(home.club),
    awayLevel: level(away.club),
    neutral: false,
    seed,
  });
  // the crowd counts for as much as in a match that is watched
  const crowd = engineCrowdFactor(atmosphere);
  const engine = new MatchEngine(home, away, seed, { record: true, frameEvery: 1, crowd });
  const commentary = createMatchCommentary(engine, story);
  return { engine, commentary, owner, seed, told: 0, feed: [], readUntil: 0, lastFrame: 0 };
}

/** Plays on for one frame. Returns the line that is told now, if any; false when there is nothing left to tell. */
export function playTextFrame(match: TextMatch, time: number): CommentaryLine | false | undefined {
  const { engine, commentary } = match;
  const share = Math.min(1, (time - match.lastFrame) / frameLength);
  match.lastFrame = time;
  if (time < match.readUntil) return undefined;
  const line = nextLine(match);
  if (line) {
    match.feed = [...match.feed, line].slice(-longestFeed);
    match.readUntil = time + readingTime(line);
    return line;
  }
  if (engine.finished) return false;

  const start = now();
  const target = engine.t + secondsPerFrame * share;
  while (!engine.finished && engine.t < target && now() - start < workPerFrame) engine.step();
  commentary.update(engine.finished ? Infinity : engine.t - delay);
  return undefined;
}

function nextLine(match: TextMatch): CommentaryLine | undefined {
  const { lines } = match.commentary;
  while (match.told < lines.length) {
    const line = lines[match.told++]!;
    if (isWorthTelling(line)) return line;
  }
  return undefined;
}

/** No goal is on the board before it has been told. */
export function goalsTold({ engine, commentary: { lines }, told }: TextMatch): MatchEvent[] {
  const isOver = engine.finished && told === lines.length;
  const horizon = isOver ? Infinity : (lines[told - 1]?.t ?? -1) + 0.01;
  return engine.events.filter(({ type, t }) => type === "goal" && t <= horizon);
}

/** "Barragán 61', 88'" for each scorer of a side, in the order of their first goals. */
export function scorersTold(
  { engine }: TextMatch,
  goals: readonly MatchEvent[],
  side: TeamNumber,
  ownGoal: string,
): string[] {
  const scorers = new Map<string, { name: string; at: string[] }>();
  for (const { t, team, player, other, detail } of goals) {
    if (team !== side) continue;
    const isOwn = detail === "own";
    const scorer = engine.who(isOwn ? other : player);
    const name = scorer ? shortName(scorer) + (isOwn ? ` (${ownGoal})` : "") : engine.teams[side].short;
    const key = `${scorer?.id} ${isOwn}`;
    const at = [...(scorers.get(key)?.at ?? []), minuteLabel(engine, t)];
    scorers.set(key, { name, at });
  }
  return [...scorers.values()].map(({ name, at }) => `${name} ${at.join(", ")}`);
}

/** Stands still in added time. */
export function shownMinute({ engine }: TextMatch): number {
  const { t, finished } = engine;
  const end = periodEndMinutes[matchPeriod(engine, t) - 1]!;
  return finished || t >= shootoutStartTime(engine) ? end : Math.min(end, matchMinute(engine, t));
}

export function textMatchResult({ engine, seed, skipping }: TextMatch): LiveMatchSummary {
  return skipping ? finishLiveMatchBySim(engine, seed) : summarizeLiveResult(engine);
}
