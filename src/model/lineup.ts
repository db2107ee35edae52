import { solveAssignment } from "./assignment.ts";
import { formationSlots } from "./formations.ts";
import { type PositionCode, type Positioned, positionCodes, roleMisfit } from "./positions.ts";
import type { AttackingFormation } from "./tactics.ts";

export interface Lineup<T> {
  /** in the order of the formation's slots */
  xi: T[];
  bench: T[];
}

/** One substitute is chosen for each. */
export const benchRoleGroups: readonly (readonly PositionCode[])[] = [
  ["GK"],
  ["DC"],
  ["DR", "DL"],
  ["DM", "MC"],
  ["MC", "AMC"],
  ["AML", "AMR", "ML", "MR"],
  ["ST"],
];

/**
 * The best eleven for a formation and up to seven substitutes. The value says what a man is worth in a position,
 * on the scale from 1 to 20; the bonus counts in every position.
 */
export function pickBestXi<T extends Positioned & { ovr: number }>(
  candidates: readonly T[],
  formation: AttackingFormation,
  bonus: (candidate: T) => number = () => 0,
  value: (candidate: T, position: PositionCode) => number = (candidate) => candidate.ovr,
): Lineup<T> {
  if (candidates.length < 11) {
    throw new RangeError(`A side needs eleven players, the squad has ${candidates.length}`);
  }
  const bonuses = candidates.map((candidate) => worthOrLast(bonus(candidate)));
  const misfits = perPosition((position) => candidates.map((candidate) => roleMisfit(candidate, position)));
  const values = perPosition((position) =>
    candidates.map((candidate) => worthOrLast(value(candidate, position))),
  );

  const costs = formationSlots(formation).map(({ role }) =>
    candidates.map((_, k) => misfits[role][k]! - values[role][k]! - bonuses[k]!),
  );
  const chosen = solveAssignment(costs);
  const free = new Set(candidates.keys());
  for (const k of chosen) free.delete(k);

  const bench: T[] = [];
  for (const group of benchRoleGroups) {
    let best = -1;
    let bestWorth = -Infinity;
    for (const k of free) {
      const worth = bonuses[k]! + Math.max(...group.map((role) => values[role][k]! - 2 * misfits[role][k]!));
      if (worth > bestWorth) {
        best = k;
        bestWorth = worth;
      }
    }
    if (best < 0) break;
    free.delete(best);
    bench.push(candidates[best]!);
  }
  return { xi: chosen.map((k) => candidates[k]!), bench };
}

function perPosition<T>(make: (position: PositionCode) => T): Record<PositionCode, T> {
  return Object.fromEntries(positionCodes.map((position) => [position, make(position)])) as Record<
    PositionCode,
    T
  >;
}

/** Whoever comes without a usable rating plays only when nobody else can. */
function worthOrLast(worth: number): number {
  return Number.isFinite(worth) ? worth : -1000;
}
