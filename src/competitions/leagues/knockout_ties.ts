import { otherTeam } from "../../engine/pitch.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { EuropeanFixture, EuropeanTie, KnockoutResult, Score } from "../records.ts";
import { endingText } from "../score_texts.ts";
import {
  expectedGoals,
  neutralVenueParams,
  samplePoisson,
  scoreModelParams,
  simulateScore,
} from "./quick_scores.ts";

/** How a match ended that had to have a winner. */
export interface TieOutcome {
  /** after extra time */
  score: Score;
  extra: boolean;
  /** of its goals, those of extra time */
  late?: Score;
  pens: Score | null;
  /** 0 for the home side */
  winner: 0 | 1;
}

export interface TieSummary {
  score: DualTextMarker;
  winner: ClubId;
}

/** Extra time's share of a match's goals. */
export const extraTimeGoalFactor = 0.25;

export interface TieOptions {
  neutral?: boolean;
  /** goals of the first leg, those of this home side first */
  first?: Readonly<Score>;
}

/** After ninety minutes extra time, then penalties; goals away count no more than others. */
export function simulateTie(
  home: number,
  away: number,
  rng: SeededRandom,
  { neutral = false, first = [0, 0] }: TieOptions = {},
): TieOutcome {
  const params = neutral ? neutralVenueParams : scoreModelParams;
  const score = simulateScore(home, away, rng, params);
  const lead = (): number => score[0] + first[0] - score[1] - first[1];
  if (lead() !== 0) return { score, extra: false, pens: null, winner: lead() > 0 ? 0 : 1 };
  const [homeRate, awayRate] = expectedGoals(home, away, params);
  const late: Score = [
    samplePoisson(homeRate * extraTimeGoalFactor, rng),
    samplePoisson(awayRate * extraTimeGoalFactor, rng),
  ];
  score[0] += late[0];
  score[1] += late[1];
  if (lead() !== 0) return { score, extra: true, late, pens: null, winner: lead() > 0 ? 0 : 1 };
  const pens = simulateShootout(home, away, rng);
  return { score, extra: true, late, pens, winner: pens[0] > pens[1] ? 0 : 1 };
}

const regularKicks = 5;
/** After so many the next goal is drawn by lot. */
const mostKicks = 60;

/** Kicks scored, never the same number. */
export function simulateShootout(home: number, away: number, rng: SeededRandom): Score {
  const edge = clamp(0.01 * (home - away), -0.04, 0.04);
  const chances = [0.75 + edge, 0.75 - edge] as const;
  const goals: Score = [0, 0];
  const taken: Score = [0, 0];
  let kicker: 0 | 1 = rng.next() < 0.5 ? 0 : 1;
  for (let kick = 0; kick < mostKicks; kick++) {
    taken[kicker]++;
    if (rng.next() < chances[kicker]) goals[kicker]++;
    if (isShootoutOver(goals, taken)) return goals;
    kicker = otherTeam(kicker);
  }
  goals[rng.next() < 0.5 ? 0 : 1]++;
  return goals;
}

function isShootoutOver(goals: Readonly<Score>, taken: Readonly<Score>): boolean {
  if (taken[0] > regularKicks || taken[1] > regularKicks) {
    return taken[0] === taken[1] && goals[0] !== goals[1];
  }
  return goals[0] > goals[1] + regularKicks - taken[1] || goals[1] > goals[0] + regularKicks - taken[0];
}

/** "1-1 · pens 4-3" */
function gameScoreText({ score, extra, pens }: KnockoutResult): DualTextMarker {
  const ending = endingText(extra, pens);
  return score.join("-") + (ending && ` · ${ending}`);
}

export function playSingleLegTie(
  home: ClubId,
  away: ClubId,
  homeStrength: number,
  awayStrength: number,
  rng: SeededRandom,
  neutral: boolean,
): TieSummary {
  const outcome = simulateTie(homeStrength, awayStrength, rng, { neutral });
  return { score: gameScoreText(outcome), winner: outcome.winner === 0 ? home : away };
}

/** All from the side of who was at home first: "1-2, 0-1 · pens 4-3". */
export function playTwoLegTie(
  firstHome: ClubId,
  secondHome: ClubId,
  firstStrength: number,
  secondStrength: number,
  rng: SeededRandom,
): TieSummary {
  const [ours, theirs] = simulateScore(firstStrength, secondStrength, rng);
  const outcome = simulateTie(secondStrength, firstStrength, rng, { first: [theirs, ours] });
  const { score, extra, pens } = outcome;
  const seenFromFirst: KnockoutResult = {
    score: [score[1], score[0]],
    extra,
    pens: pens && [pens[1], pens[0]],
  };
  return {
    score: `${ours}-${theirs}, ${gameScoreText(seenFromFirst)}`,
    winner: outcome.winner === 0 ? secondHome : firstHome,
  };
}

type Leg = Pick<EuropeanFixture, "home" | "away" | "first" | "knockout" | "neutral" | "played">;

/** Leg 0 is an only game. A second leg appears once its first is played. */
export function legOfTie({ home, away, a, b }: EuropeanTie, leg: 0 | 1 | 2): Leg | undefined {
  if (leg === 1) return { home, away, played: a !== undefined };
  if (leg === 0) return { home, away, knockout: true, neutral: true, played: a !== undefined };
  return a && { home: away, away: home, first: [a[1], a[0]], knockout: true, played: b !== undefined };
}

/** The last leg decides the tie. Who is level without a shoot-out loses to the home side. */
export function recordLeg(tie: EuropeanTie, leg: Leg, { score, extra, pens }: KnockoutResult): void {
  const { home, away, first = [0, 0], knockout } = leg;
  if (leg.first) tie.b = score;
  else tie.a = score;
  if (extra) tie.extra = true;
  if (pens) tie.pens = pens;
  if (!knockout) return;
  const lead = score[0] + first[0] - score[1] - first[1] || (pens ? pens[0] - pens[1] : 0);
  tie.winner = lead >= 0 ? home : away;
}
