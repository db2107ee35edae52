import { clamp } from "../../model/clamp.ts";
import { hashNoise, hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import type { EuropeanCupId, EuropeanStage } from "../records.ts";

/** No club rises above it. */
export const maxClubLevel = 17.8;
/** No club falls further below its base level, nor below the lowest. */
const maxLevelDrop = 3;
const lowestLevel = 5;

const europeanRoundPoints: Readonly<Record<EuropeanStage, number>> = {
  q1: 0,
  q2: 0,
  q3: 0,
  po: 0.5,
  lp: 1,
  kpo: 1.5,
  r16: 2,
  qf: 3,
  sf: 4,
  final: 5,
};
const winnersPoints = 6;

export const competitionWeights: Readonly<Record<EuropeanCupId, number>> = { ucl: 1, uel: 0.55, uecl: 0.33 };

/** What a club's run in Europe was worth. */
export function europeanCoefficientPoints(cup: EuropeanCupId, stage: EuropeanStage, won: boolean): number {
  return competitionWeights[cup] * (won ? winnersPoints : europeanRoundPoints[stage]);
}

/** A club's season, as far as it changes its strength. */
export interface ClubSeasonRecord {
  club: ClubId;
  tier: 1 | 2;
  /** clubs in its tier */
  n: number;
  /** place by strength, and the one it reached */
  expected: number;
  pos: number;
  promoted: boolean;
  relegated: boolean;
  /** won the domestic cup */
  cup: boolean;
  /** `europeanCoefficientPoints`, when it played in Europe */
  euro?: number;
  /** weight of the European cup that it won, else 0 */
  euroWin: number;
}

/** Money that came from nowhere, or was suddenly gone. */
export interface ClubLevelEvent {
  club: ClubId;
  kind: "invest" | "crisis";
  /** negative for a crisis */
  delta: number;
}

export interface ClubLevelChange {
  level: number;
  event?: ClubLevelEvent;
}

/** The club's level after the season. `topBase` is the highest base level of the two upper tiers. */
export function driftClubLevel(
  level: number,
  base: number,
  topBase: number,
  record: ClubSeasonRecord,
  careerSeed: number,
  season: number,
): ClubLevelChange {
  let change = clamp((0.6 * (record.expected - record.pos)) / Math.max(1, record.n), -0.2, 0.2);
  if (record.tier === 1 && record.pos === 1) change += Math.min(0.15, 0.02 + 0.03 * (record.expected - 1));
  if (record.promoted) change += 0.25;
  if (record.cup) change += 0.05;
  // who stands far above the country's best gains nothing at home
  if (change > 0) change *= clamp((topBase + 1.5 - level) / 1.5, 0, 1);
  if (record.relegated) change -= 0.3;
  if (record.euro !== undefined) change += europeanGain(level, record.euro, record.euroWin);
  if (change <= 0.02) change -= 0.05 * (level - base);
  const event = moneyEvent(record.club, careerSeed, season);
  if (event) change += event.delta;
  const moved = clamp(level + change, Math.max(lowestLevel, base - maxLevelDrop), maxClubLevel);
  return { level: Math.round(moved * 100) / 100, ...(event && { event }) };
}

function europeanGain(level: number, points: number, winnersWeight: number): number {
  const beyondHope = points - clamp(level - 12.8, 0, 3.5);
  if (beyondHope <= 0) return Math.max(-0.1, 0.05 * beyondHope);
  return clamp((17.5 - level) / 2.5, 0.15, 1) * (0.05 * beyondHope + 0.25 * winnersWeight);
}

function moneyEvent(club: ClubId, careerSeed: number, season: number): ClubLevelEvent | undefined {
  const draw = (purpose: number): number =>
    hashNoise(careerSeed, (hashString(club) % 100000) + 7001, season, purpose);
  const toTenth = (size: number): number => Math.round(size * 10) / 10;
  const chance = draw(41);
  if (chance < 0.003) return { club, kind: "invest", delta: toTenth(0.8 + 1.2 * draw(42)) };
  if (chance > 0.998) return { club, kind: "crisis", delta: -toTenth(0.6 + 0.8 * draw(43)) };
  return undefined;
}
