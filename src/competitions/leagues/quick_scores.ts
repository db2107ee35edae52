import { roleRelativeAverage } from "../../model/derive_attributes.ts";
import { exp, pow } from "../../model/exact_math.ts";
import type { MatchPlayerDef, MatchTeam } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { Score } from "../records.ts";

/*
 * Matches that nobody watches: two Poisson distributions of goals, with low scores set right by Dixon and Coles.
 * Strengths are on the scale of players and clubs, 1 to 20; only their difference counts.
 */

export interface ScoreModel {
  /** goals to expect between equals */
  home: number;
  away: number;
  /** effect of a difference of one */
  k: number;
  /** correction of 0-0, 1-0, 0-1 and 1-1 */
  rho: number;
}

export const scoreModelParams: Readonly<ScoreModel> = { home: 1.71, away: 1.36, k: 0.185, rho: -0.05 };

export const neutralVenueParams: Readonly<ScoreModel> = { ...scoreModelParams, home: 1.535, away: 1.535 };

/** Scores go from 0 to 10 goals a side. */
const side = 11;

const startingEleven = 11;

export function teamStrength(team: Pick<MatchTeam, "players">): number {
  const count = Math.min(startingEleven, team.players.length);
  let sum = 0;
  for (let i = 0; i < count; i++) {
    const { attrs, role, fam = 1 } = team.players[i]!;
    sum += roleRelativeAverage(attrs, role) - (1 - fam);
  }
  return sum / Math.max(1, count);
}

export function expectedGoals(
  home: number,
  away: number,
  params: Readonly<ScoreModel> = scoreModelParams,
): [home: number, away: number] {
  const lean = params.k * (home - away);
  return [params.home * exp(lean), params.away * exp(-lean)];
}

/** The probability of each score, a row for each number of home goals. */
export function scoreMatrix(homeRate: number, awayRate: number, rho = scoreModelParams.rho): number[][] {
  const sum = fillCells(homeRate, awayRate, rho);
  return Array.from({ length: side }, (_, i) =>
    Array.from(cells.subarray(i * side, (i + 1) * side), (cell) => cell / sum),
  );
}

/** Filled anew for each match: a season has thousands. */
const cells = new Float64Array(side * side);
const awayChances = new Float64Array(side);

/** Gives the sum of all cells. */
function fillCells(homeRate: number, awayRate: number, rho: number): number {
  awayChances[0] = exp(-awayRate);
  for (let j = 1; j < side; j++) awayChances[j] = awayChances[j - 1]! * (awayRate / j);
  let homeChance = exp(-homeRate);
  let sum = 0;
  for (let i = 0; i < side; i++) {
    if (i > 0) homeChance *= homeRate / i;
    for (let j = 0; j < side; j++) {
      let cell = homeChance * awayChances[j]!;
      if (i < 2 && j < 2) cell = Math.max(0, cell * lowScoreFactor(i, j, homeRate, awayRate, rho));
      cells[i * side + j] = cell;
      sum += cell;
    }
  }
  return sum;
}

function lowScoreFactor(i: number, j: number, homeRate: number, awayRate: number, rho: number): number {
  if (i === 0) return j === 0 ? 1 - homeRate * awayRate * rho : 1 + homeRate * rho;
  return j === 0 ? 1 + awayRate * rho : 1 - rho;
}

export function simulateScore(
  home: number,
  away: number,
  rng: SeededRandom,
  params: Readonly<ScoreModel> = scoreModelParams,
): Score {
  const lean = params.k * (home - away);
  const sum = fillCells(params.home * exp(lean), params.away * exp(-lean), params.rho);
  let left = rng.next();
  for (let cell = 0; cell < cells.length; cell++) {
    left -= cells[cell]! / sum;
    if (left <= 0) return [Math.floor(cell / side), cell % side];
  }
  return [0, 0];
}

export function samplePoisson(rate: number, rng: SeededRandom): number {
  const limit = exp(-rate);
  let count = 0;
  for (let p = rng.next(); p > limit; p *= rng.next()) count++;
  return count;
}

const scorerRoleWeights: Readonly<Record<PositionCode, number>> = {
  GK: 0,
  DC: 0.12,
  DL: 0.08,
  DR: 0.08,
  DM: 0.12,
  MC: 0.25,
  ML: 0.3,
  MR: 0.3,
  AMC: 0.55,
  AML: 0.6,
  AMR: 0.6,
  ST: 1,
};

/** The ids of those who scored, a goal each. */
export function pickScorers(team: Pick<MatchTeam, "players">, goals: number, rng: SeededRandom): number[] {
  if (goals === 0) return [];
  const eleven = team.players.slice(0, startingEleven);
  const weights = eleven.map(scorerWeight);
  const sum = weights.reduce((total, weight) => total + weight, 0) || 1;
  return Array.from({ length: goals }, () => {
    let left = rng.next() * sum - weights[0]!;
    let scorer = 0;
    while (left > 0 && scorer < eleven.length - 1) left -= weights[++scorer]!;
    return eleven[scorer]!.id;
  });
}

function scorerWeight({ role, attrs }: MatchPlayerDef): number {
  const weight = scorerRoleWeights[role];
  return weight && weight * pow((attrs.finishing + attrs.offBall) / 24, 1.2);
}
