import type { TargetVerdict } from "../../club/manager/records.ts";
import { clamp } from "../../model/clamp.ts";
import { pow } from "../../model/exact_math.ts";
import { hashString } from "../../model/hashes.ts";
import type { CoachRecord } from "./records.ts";

/** 5 to 95, on the scale of managers; of whom nothing is known yet, about that of his club. */
export function coachReputation({ rep, name }: CoachRecord, ofClub: number): number {
  return rep ?? clamp(Math.round(ofClub + (hashString(name) % 17) - 8), 5, 95);
}

const verdictReputation: Readonly<Record<TargetVerdict, number>> = { met: 4, close: 1, missed: -3, far: -6 };

export function coachRepAfterSeason(reputation: number, verdict: TargetVerdict, isFirst: boolean): number {
  return clamp(reputation + verdictReputation[verdict] + (isFirst ? 4 : 0), 5, 95);
}

const mostFreeCoaches = 30;
/** With which coaches without a club are compared. */
const ordinaryClub = 40;

/** Who has been forgotten for too long finds no club any more. */
export function topCoachesByReputation(coaches: readonly CoachRecord[]): CoachRecord[] {
  if (coaches.length <= mostFreeCoaches) return [...coaches];
  const reputation = (coach: CoachRecord) => coachReputation(coach, ordinaryClub);
  return [...coaches].sort((a, b) => reputation(b) - reputation(a)).slice(0, mostFreeCoaches);
}

/** One of the three free coaches who suit a club best; the draw, 0 to below 1, tells which. */
export function pickReplacementCoach(
  free: readonly CoachRecord[],
  ofClub: number,
  draw: number,
): CoachRecord | undefined {
  const suiting = free
    .map((coach) => ({ coach, gap: coachReputation(coach, ofClub) - ofClub }))
    .filter(({ coach, gap }) => !coach.interim && gap >= -15 && gap <= 10)
    .sort((a, b) => Math.abs(a.gap) - Math.abs(b.gap))
    .slice(0, 3);
  return suiting[Math.floor(draw * suiting.length)]?.coach;
}

export interface CoachesWeek {
  /** places below the club's target */
  gap: number;
  lost3: boolean;
  /** of the board, 1 for an ordinary one */
  patience: number;
  /** in charge */
  weeks: number;
  round: number;
  /** of the season */
  rounds: number;
  /** coaches that the club has lost this season */
  changes: number;
}

/** That he is dismissed this week. */
export function sackChance({ gap, lost3, patience, weeks, round, rounds, changes }: CoachesWeek): number {
  const isTooSoon = round < 6 || weeks < 6 + 4 * changes;
  if (isTooSoon || round > rounds - 3 || gap <= 2) return 0;
  const anger = 0.006 * pow(gap - 2, 1.4) + (lost3 ? 0.015 : 0);
  return Math.min(0.15, anger / Math.max(0.5, patience)) / (1 + changes);
}

const verdictSackChance: Readonly<Record<TargetVerdict, number>> = {
  met: 0.02,
  close: 0.08,
  missed: 0.3,
  far: 0.55,
};

export function seasonEndSackChance(verdict: TargetVerdict, isRelegated: boolean, patience: number): number {
  if (isRelegated) return 0.7;
  return clamp(verdictSackChance[verdict] / Math.max(0.5, patience), 0, 0.9);
}
