/*
 * Plays out the rest of a live match by the quick score model and completes the summary taken from
 * the engine. Goals come first, for normal time and then, in a level knockout tie, for extra time
 * and penalties; the players' lines follow, because minutes, ratings and substitutions depend on
 * who has scored. One random generator runs through all steps, so the same match state and seed
 * give the same end, and a change in the order of the draws changes results.
 */
import { extraTimeGoalFactor, simulateShootout } from "../../competitions/leagues/knockout_ties.ts";
import {
  expectedGoals,
  neutralVenueParams,
  pickScorers,
  samplePoisson,
  scoreModelParams,
  teamStrength,
} from "../../competitions/leagues/quick_scores.ts";
import type { GoalEntry } from "../../competitions/records.ts";
import { matchMinute } from "../../engine/match_clock.ts";
import type { MatchEngine } from "../../engine/match_engine.ts";
import type { Pair, TeamNumber } from "../../engine/match_state.ts";
import { firstLegLead } from "../../engine/queries.ts";
import { clamp } from "../../model/clamp.ts";
import type { PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { partMinutes } from "../pyramid/other_results.ts";
import { type LiveMatchSummary, summarizeLiveResult } from "./live_result.ts";
import { bringOnSubstitutes, type LineInProgress, playOn } from "./match_lines.ts";

const sides: readonly TeamNumber[] = [0, 1];

/** The rest of a match that the manager has seen enough of. What happened so far stays. */
export function finishLiveMatchBySim(match: MatchEngine, seed: number): LiveMatchSummary {
  // a shoot-out takes the engine no time
  if (match.shootout) match.run();
  // Taken after a shoot-out has been run to its end, so that a match finished that way returns
  // here with nothing simulated.
  const result = summarizeLiveResult(match);
  if (match.finished) return result;

  // Both are the summary's own objects: what is added to them below is in the returned result.
  const { score, goals } = result;
  const random = new SeededRandom((seed ^ 0x2545f491) >>> 0);
  const [home, away] = match.teams.map(teamStrength) as Pair<number>;
  const rates = expectedGoals(home, away, match.neutral ? neutralVenueParams : scoreModelParams);
  const onPitch = sides.map((team) => playersOnPitch(match, team, result));
  const scorers: Pair<PlayerId[]> = [[], []];
  const minute = Math.floor(matchMinute(match, match.t));

  // The first leg's lead counts too, so a tie can be level although this match is not.
  const isLevel = (): boolean => score[0] - score[1] + firstLegLead(match, 0) === 0;
  // Adds the goals after minute `from` up to `end`; `share` is the part of a full match's expected
  // goals. An empty span returns before a zero or negative share could be used.
  const playUntil = (end: number, from: number, share: number): void => {
    if (end <= from) return;
    const later: GoalEntry[] = [];
    for (const team of sides) {
      const players = onPitch[team]!.map(({ player }) => player);
      const scored = pickScorers({ players }, samplePoisson(rates[team] * share, random), random);
      score[team] += scored.length;
      scorers[team].push(...scored);
      const { club } = match.teams[team];
      for (const id of scored) {
        // Lies between from + 1 and end: from 60 to 90, a draw of 0.5 gives 60 + 1 + 15 = 76.
        const min = Math.min(end, from + 1 + Math.floor(random.next() * (end - from)));
        const { name } = players.find((player) => player.id === id)!;
        if (club) later.push({ club, player: String(id), name, min });
      }
    }
    partMinutes(later, Math.max(from, goals.at(-1)?.min ?? 0), end);
    goals.push(...later);
  };

  // Seen until minute 60, a match has 30 / 90, a third of its expected goals, still to come.
  playUntil(90, minute, (90 - minute) / 90);
  if (match.knockout && isLevel()) {
    result.extra = true;
    const from = Math.max(90, minute);
    // A full extra time counts with the whole factor; from minute 105 it is 15 / 30, half of it.
    playUntil(120, from, (extraTimeGoalFactor * (120 - from)) / 30);
    if (isLevel()) result.pens = simulateShootout(home, away, random);
  }
  const end = result.extra ? 120 : 90;
  const left = Math.max(0, end - minute);
  for (const team of sides) {
    const side = onPitch[team]!;
    finishLines(side, scorers[team], left, random);
    // A side gets no changes here once minute 60 is reached, if the engine does not make its
    // substitutions, or if it has already made one.
    if (minute >= firstChanges || !match.ai.subs[team] || hasChanged(match, team)) continue;
    // whoever still scores or is sent off has stayed on
    const tiring = side.filter(({ line, player }) => !scorers[team].includes(player.id) && !line.red);
    result.lines.push(...bringOnSubstitutes(tiring, match.bench[team], end, random));
  }
  return result;
}

/** The minute from which the benches make their changes. */
const firstChanges = 60;

const hasChanged = (match: MatchEngine, team: TeamNumber): boolean =>
  match.events.some((event) => event.type === "sub" && event.team === team);

/** Each with the position in which he plays now. */
function playersOnPitch(match: MatchEngine, team: TeamNumber, { lines }: LiveMatchSummary): LineInProgress[] {
  // The line is the very object in the summary, so later changes reach the result; the player is a
  // copy, so his new role leaves the engine's data alone.
  return match.active[team].map(({ def, slot }) => ({
    line: lines.find(({ id }) => id === def.id)!,
    player: { ...def, role: slot.role },
  }));
}

/** What nobody watched of a match goes into the lines as if it were a part of a quick one. */
function finishLines(
  side: readonly LineInProgress[],
  scorers: readonly PlayerId[],
  minutes: number,
  random: SeededRandom,
): void {
  // Copies, since playOn works on the lines themselves and the ratings below need the difference.
  // A goal and an assist add 0.8 + 0.4, so 6.5 becomes 7.7, or 6.7 with a red card.
  const seen = side.map(({ line }) => ({ ...line }));
  for (const { line } of side) {
    line.mins += minutes;
    if (!line.hurt && minutes > 45) delete line.hurt;
  }
  playOn(side, side, scorers, minutes / 90, random);
  side.forEach(({ line }, i) => {
    const before = seen[i]!;
    const deeds = 0.8 * (line.goals - before.goals) + 0.4 * (line.assists - before.assists);
    const rating = clamp(before.rating + deeds - (line.red ? 1 : 0), 3, 10);
    line.rating = Math.round(rating * 10) / 10;
  });
}
