import type { Difficulty } from "../../career/records.ts";
import { managerBackgrounds } from "../../club/manager/background.ts";
import {
  coachLicences,
  computeAgeOnDate,
  countCoachPointsLeft,
  licenceOrder,
  makeInitialCoachSkills,
  pickLicenceForAge,
  trimCoachSkills,
} from "../../club/manager/coach_licences.ts";
import type {
  Background,
  CoachCard,
  CoachLicence,
  CoachSkill,
  CoachSkills,
} from "../../club/manager/records.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import type { TacticPresetKey } from "../../model/tactics.ts";

/** What a new manager tells about himself. */
export interface ManagerFile {
  name: string;
  /** of his birth */
  day: number;
  month: number;
  year: number;
  /** three capitals */
  nat: string;
  licence: CoachLicence;
  past: Background;
  /** the club he supports */
  fav?: ClubId;
  /** absent: the club's */
  style?: TacticPresetKey;
  level: Difficulty;
  skills: CoachSkills;
  /** he has spread the points himself */
  isSpreadByHand: boolean;
}

/** The day on which the first season of every career begins. */
export const careerStartDate = "2026-07-01";

export const longestManagerName = 22;
export const youngestBirthYear = 2008;
export const oldestBirthYear = 1950;
const usualAge = 30;

export function newManagerFile(nat: string): ManagerFile {
  const [licence, past] = ["b", "none"] as const;
  return {
    name: "",
    day: 1,
    month: 1,
    year: 1988,
    nat,
    licence,
    past,
    level: "normal",
    skills: makeInitialCoachSkills(licence, past),
    isSpreadByHand: false,
  };
}

/** While somebody writes: a blank at the end may be followed by the surname. */
export const nameAsWritten = (text: string): string => text.replace(/\s+/g, " ").slice(0, longestManagerName);

/** After every change: a day that there is, a licence for his age, no more points than he has. */
export function settleManagerFile(file: ManagerFile): void {
  file.day = Math.min(file.day, new Date(Date.UTC(file.year, file.month, 0)).getUTCDate());
  const highest = pickLicenceForAge(computeDraftAge(file));
  if (licenceOrder.indexOf(file.licence) > licenceOrder.indexOf(highest)) file.licence = highest;
  const { skills, licence, past } = file;
  file.skills = file.isSpreadByHand
    ? trimCoachSkills(skills, licence, past)
    : makeInitialCoachSkills(licence, past);
}

export function changeSkill(file: ManagerFile, skill: CoachSkill, by: number): void {
  if (by > 0 && pointsLeft(file) <= 0) return;
  file.skills = { ...file.skills, [skill]: clamp(file.skills[skill] + by, 1, 20) };
  file.isSpreadByHand = true;
}

export const pointsLeft = ({ skills, licence, past }: ManagerFile): number =>
  countCoachPointsLeft(skills, licence, past);

/** With which he comes to his first club. */
export const computeStartReputation = ({ past, licence }: ManagerFile): number =>
  managerBackgrounds[past].rep + coachLicences[licence].rep;

const padTwo = (number: number): string => String(number).padStart(2, "0");

export const draftBirthDate = ({ year, month, day }: ManagerFile): string =>
  `${year}-${padTwo(month)}-${padTwo(day)}`;

export const computeDraftAge = (file: ManagerFile): number =>
  computeAgeOnDate(draftBirthDate(file), careerStartDate) ?? usualAge;

export const fileNumber = ({ year, month }: ManagerFile): string =>
  `TD-${padTwo(year % 100)}${padTwo(month)}`;

export function draftToCoach(file: ManagerFile): CoachCard {
  const { licence, fav, style, skills } = file;
  return {
    born: draftBirthDate(file),
    licence,
    first: licence,
    ...(fav && { fav }),
    ...(style && { style }),
    skills: { ...skills },
  };
}
