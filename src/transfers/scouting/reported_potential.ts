import type { Career } from "../../career/career.ts";
import type { Scout, ScoutReport } from "../records.ts";
import { isFinished, scoutPotentialError } from "./judgement.ts";
import { findScout } from "./network.ts";

type Range = [low: number, high: number];

/** The potential that a report stands for; the ability itself when he has reached it. */
export function reportedPotential(
  career: Pick<Career, "scouting">,
  { ca, pa, scout }: ScoutReport,
  age: number,
): Range {
  if (age >= 27 || isFinished(age, { ca, pa })) return [ca, ca];
  const margin = scoutErrorMargin(findScout(career, scout));
  const low = Math.max(ca, floorToFive(pa - margin));
  return [low, Math.min(highestAbility, Math.max(low + 5, ceilToFive(pa + margin)))];
}

/** Nobody vouches for a scout who has left. */
const scoutErrorMargin = (scout?: Scout): number =>
  scout ? Math.max(5, 5 * Math.round(scoutPotentialError(scout.pa) / 5)) : 15;

export const highestAbility = 200;
export const floorToFive = (value: number): number => 5 * Math.floor(value / 5);
export const ceilToFive = (value: number): number => 5 * Math.ceil(value / 5);
