import { MatchEngine } from "../src/engine/match_engine.ts";
import type { MatchOptions } from "../src/engine/match_state.ts";
import { hashString } from "../src/model/hashes.ts";
import { randomTeam } from "../src/model/random_team.ts";

/**
 * It is football when the means over many matches, both sides together, lie in these ranges. They follow from the
 * rules, so a figure outside means that a rule is wrong.
 */
export const footballRanges = {
  goals: [2.2, 3],
  shots: [21, 24.5],
  onTarget: [7, 8.9],
  xg: [2.05, 2.6],
  passes: [1035, 1105],
  passShare: [0.83, 0.87],
  crosses: [25, 30],
  corners: [7, 8.9],
  fouls: [25, 27.7],
  yellows: [3.8, 4.8],
  offsides: [4, 5.6],
} as const;

export type FootballFigure = keyof typeof footballRanges;
export type FootballFigures = Record<FootballFigure, number>;

/** Two random sides of one level. */
export function randomMatch(seed: number, options?: MatchOptions): MatchEngine {
  const home = randomTeam(2 * seed, "Home", 12);
  const away = randomTeam(2 * seed + 1, "Away", 12);
  return new MatchEngine(home, away, seed, options);
}

/** The same match must give the same value in every JavaScript engine. */
export function matchFingerprint({ events, frames }: MatchEngine): string {
  const positions = frames.map(({ t, data }) => [t, ...data.subarray(0, 47)]);
  return hashString(JSON.stringify([events, positions])).toString(16);
}

export function meanFigures(matches: readonly MatchEngine[]): FootballFigures {
  const sides = matches.flatMap(({ stats }) => stats);
  const mean = (read: (side: (typeof sides)[number]) => number) =>
    sides.reduce((sum, side) => sum + read(side), 0) / matches.length;
  return {
    goals: mean((side) => side.goals),
    shots: mean((side) => side.shots),
    onTarget: mean((side) => side.onTarget),
    xg: mean((side) => side.xg),
    passes: mean((side) => side.passes),
    passShare: mean((side) => side.passesOk) / mean((side) => side.passes),
    crosses: mean((side) => side.crosses),
    corners: mean((side) => side.corners),
    fouls: mean((side) => side.fouls),
    yellows: mean((side) => side.yellows),
    offsides: mean((side) => side.offsides),
  };
}
