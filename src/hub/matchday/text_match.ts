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
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { nameAmong } from "../../model/match_team.ts";
import { now } from "../../platform/page.ts";
import { prepareNextMatch } from "./own_match.ts";

/** A match that is followed in sentences. It is never saved: after a reload the same match begins anew. */
export interface TextMatch {
  engine: MatchEngine;
  commentary: MatchCommentary;
  title: string;
  owner: MatchOwner;
  seed: number;
  /** how many of the commentary's lines have had their turn, and the last of those that were told */
  told: number;
  feed: CommentaryLine[];
  /** match time that the voice has reached; the engine is ahead */
  heard: number;
  /** when the last line has been read; in milliseconds */
  readUntil: number;
  lastFrame: number;
  skipping?: true;
}

/** Match seconds in a millisecond, while there is nothing to tell. */
const pace = 1.5;
/** Match seconds that the engine is ahead of the voice, at most and at least. */
const longestLead = 900;
const delay = 2;
/** Milliseconds that a frame leaves to the engine. */
const workPerFrame = 9;
/** A page that was hidden goes on where it was. */
const longestFrame = 100;
const longestFeed = 14;

/** Small talk is left out, and so are the chats of the two voices: here a match takes less than a minute. */
const isWorthTelling = ({ weight, turn }: CommentaryLine): boolean => weight >= 2 && !turn;

/** Milliseconds that a line has for itself. */
const readingTime = ({ weight }: CommentaryLine): number => (weight >= 5 ? 1600 : weight >= 3 ? 550 : 250);

export function beginTextMatch(career: Career): TextMatch {
  const {
    home,
    away,
    knockout = null,
    neutral = false,
    title,
    seed,
    story,
    owner,
  } = prepareNextMatch(career);
  const atmosphere = computeMatchAtmosphere({
    story,
    homeLevel: clubLevelOrDefault(home.club),
    awayLevel: clubLevelOrDefault(away.club),
    neutral,
    seed,
  });
  // the crowd counts for as much as in a match that is watched
  const crowd = engineCrowdFactor(atmosphere);
  const options = { record: true, frameEvery: 1, knockout, neutral, crowd };
  const engine = new MatchEngine(home, away, seed, options);
  const commentary = createMatchCommentary(engine, story);
  return { engine, commentary, title, owner, seed, told: 0, feed: [], heard: 0, readUntil: 0, lastFrame: 0 };
}

/** Plays on for one frame. Returns the line that is told now, if any; false when there is nothing left to tell. */
export function playTextFrame(match: TextMatch, time: number): CommentaryLine | false | undefined {
  const { engine } = match;
  runAhead(match);
  const passed = Math.min(longestFrame, time - match.lastFrame);
  match.lastFrame = time;
  if (time < match.readUntil) return undefined;
  const known = engine.finished ? engine.t : engine.t - delay;
  match.heard = Math.max(match.heard, Math.min(known, match.heard + pace * passed));
  const line = nextLine(match);
  if (!line) return isOver(match) ? false : undefined;
  match.feed = [...match.feed, line].slice(-longestFeed);
  match.readUntil = time + readingTime(line);
  return line;
}

/** While a line is read the engine has time for what comes after it. */
function runAhead({ engine, commentary, heard }: TextMatch): void {
  const start = now();
  while (!engine.finished && engine.t < heard + longestLead && now() - start < workPerFrame) engine.step();
  commentary.update(engine.finished ? Infinity : engine.t - delay);
}

function nextLine(match: TextMatch): CommentaryLine | undefined {
  const { lines } = match.commentary;
  const isDue = ({ t }: CommentaryLine) => t <= match.heard || hasHeardAll(match);
  while (match.told < lines.length && isDue(lines[match.told]!)) {
    const line = lines[match.told++]!;
    if (isWorthTelling(line)) return line;
  }
  return undefined;
}

const hasHeardAll = ({ engine, heard }: TextMatch): boolean => engine.finished && heard >= engine.t;

const isOver = (match: TextMatch): boolean =>
  hasHeardAll(match) && match.told === match.commentary.lines.length;

/** No goal is on the board before it has been told. */
export function goalsTold(match: TextMatch): MatchEvent[] {
  const { engine, commentary, told } = match;
  const horizon = isOver(match) ? Infinity : (commentary.lines[told - 1]?.t ?? -1) + 0.01;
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
    const { players } = engine.teams[isOwn ? 1 - side : side]!;
    const name = scorer
      ? nameAmong(scorer, players) + (isOwn ? ` (${ownGoal})` : "")
      : engine.teams[side].short;
    const key = `${scorer?.id} ${isOwn}`;
    const at = [...(scorers.get(key)?.at ?? []), minuteLabel(engine, t)];
    scorers.set(key, { name, at });
  }
  return [...scorers.values()].map(({ name, at }) => `${name} ${at.join(", ")}`);
}

/** Stands still in added time. */
export function shownMinute(match: TextMatch): number {
  const { engine, heard } = match;
  const end = periodEndMinutes[matchPeriod(engine, heard) - 1]!;
  const isAtEnd = hasHeardAll(match) || heard >= shootoutStartTime(engine);
  return isAtEnd ? end : Math.min(end, matchMinute(engine, heard));
}

export function textMatchResult({ engine, seed, skipping }: TextMatch): LiveMatchSummary {
  return skipping ? finishLiveMatchBySim(engine, seed) : summarizeLiveResult(engine);
}
