import type { GoalEntry, Score } from "../../competitions/records.ts";
import { countedMinute, hasExtraTime, shootoutStartTime } from "../../engine/match_clock.ts";
import type { MatchState } from "../../engine/match_state.ts";
import { who } from "../../engine/queries.ts";
import { playerMatchRatings } from "../../engine/statistics.ts";
import type { PlayerMatchLine } from "./match_lines.ts";

/** What a match hands to the competition that it belongs to. */
export interface MatchOutcome {
  score: Score;
  goals: GoalEntry[];
  /** absent where nobody watched: who scored and who was booked is then still to be found out */
  lines?: PlayerMatchLine[];
  /** extra time was played */
  extra?: boolean;
  /** goals of extra time, where nobody knows yet who scored */
  late?: Score;
  pens?: Score | null;
}

export type LiveMatchSummary = Required<Omit<MatchOutcome, "late">>;

export function summarizeLiveResult(match: MatchState): LiveMatchSummary {
  const [home, away] = match.pens;
  return {
    score: [...match.score],
    goals: listMatchGoals(match),
    lines: playerLinesFromMatch(match),
    extra: hasExtraTime(match),
    pens: home + away > 0 ? [home, away] : null,
  };
}

/** Without own goals. */
export function listMatchGoals(match: MatchState): GoalEntry[] {
  return match.events.flatMap(({ type, detail, t, team, player }) => {
    if (type !== "goal" || detail === "own") return [];
    const scorer = who(match, player);
    const { club } = match.teams[team];
    if (!scorer || !club) return [];
    const { min, added } = countedMinute(match, t);
    return [{ club, player: String(scorer.id), name: scorer.name, min, ...(added > 0 && { added }) }];
  });
}

/** Of everybody who has played so far. */
export function playerLinesFromMatch(match: MatchState): PlayerMatchLine[] {
  const end = Math.min(match.t, shootoutStartTime(match));
  return playerMatchRatings(match).map(({ id, rating, goals, assists, yellow, red }, i) => {
    const { def, on, off } = match.appeared[i]!;
    const sentOff = red
      ? match.events.find(({ type, player }) => type === "red" && player === id)?.t
      : undefined;
    const seconds = Math.max(0, (off ?? sentOff ?? end) - on);
    return {
      id,
      mins: Math.round(seconds / 60),
      rating,
      goals,
      assists,
      yellow,
      red,
      cond: def.condition ?? 1,
      hurt: match.hurt.has(id),
    };
  });
}
