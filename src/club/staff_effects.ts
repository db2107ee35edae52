import { clamp } from "../model/clamp.ts";
import { isAttackingRole, isDefenderRole, type PositionCode } from "../model/positions.ts";
import type { StaffRole } from "./records.ts";
import type { StaffSkills } from "./staff.ts";

/* What a club's staff does for its players. A skill of 10 changes nothing. */

const offset = (skills: StaffSkills, role: StaffRole): number => clamp(skills[role], 1, 20) - 10;

export function staffGrowthFactor(skills: StaffSkills, position: PositionCode, age: number): number {
  const teaching = (role: StaffRole): number => 1 + 0.02 * offset(skills, role);
  const youth = age <= 21 ? 1 + 0.01 * offset(skills, "altyapi") : 1;
  if (position === "GK") return teaching("kaleci") * youth;
  if (isDefenderRole(position)) return teaching("savunma") * youth;
  if (isAttackingRole(position)) return teaching("hucum") * youth;
  return ((teaching("hucum") + teaching("savunma")) / 2) * youth;
}

/** Of what age takes from the body. */
export const staffDeclineFactor = (skills: StaffSkills): number => 1 - 0.035 * offset(skills, "kondisyon");

/** Of the risk in a match. */
export const staffInjuryFactor = (skills: StaffSkills): number => 1 - 0.015 * offset(skills, "kondisyon");

/** Of the weeks that an injury takes. */
export const staffLayoffFactor = (skills: StaffSkills): number => 1 - 0.03 * offset(skills, "fizyo");

export const staffInjuryWeeks = (skills: StaffSkills, weeks: number): number =>
  Math.max(1, Math.round(weeks * staffLayoffFactor(skills)));

/** Rating points of each graduate's potential. */
export const youthTalentBonus = (skills: StaffSkills): number => 1.2 * offset(skills, "altyapi");
