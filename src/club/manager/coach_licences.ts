import type { Career } from "../../career/career.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { coachSkillIds } from "./coach_card.ts";
import type { Background, CoachCard, CoachLicence, CoachSkill, CoachSkills } from "./records.ts";

export interface LicenceRung {
  readonly title: DualTextMarker;
  readonly short: DualTextMarker;
  /** points for skills */
  pool: number;
  /** reputation */
  rep: number;
  minAge: number;
}

function rung(turkish: string, english: string, short: string, pool: number, rep: number, minAge: number) {
  return {
    get title() {
      return dualText(turkish, english);
    },
    get short() {
      return short || dualText("Yok", "None||licence");
    },
    pool,
    rep,
    minAge,
  };
}

/** From the bottom of the ladder up. */
export const coachLicences: Readonly<Record<CoachLicence, LicenceRung>> = {
  yok: rung("Lisansım yok", "No licence", "", 10, 0, 18),
  c: rung("C lisansı", "C licence", "C", 16, 1, 18),
  b: rung("B lisansı", "B licence", "B", 22, 2, 20),
  a: rung("A lisansı", "A licence", "A", 28, 4, 23),
  pro: rung("Pro lisans", "Pro licence", "Pro", 34, 6, 26),
};
export const licenceOrder = Object.keys(coachLicences) as readonly CoachLicence[];

/** What he learnt as a player. */
const backgroundPointBonus: Readonly<Record<Background, number>> = { none: 0, amateur: 3, pro: 6, intl: 9 };

/** Of every skill; only what lies above costs points. */
const freeSkill = 7;
const highestSkill = 20;

export function coachPointPool(licence: CoachLicence, background: Background): number {
  return coachLicences[licence].pool + backgroundPointBonus[background];
}

export function countCoachPointsLeft(
  skills: CoachSkills,
  licence: CoachLicence,
  background: Background,
): number {
  const spent = coachSkillIds.reduce((sum, skill) => sum + skills[skill] - freeSkill, 0);
  return coachPointPool(licence, background) - spent;
}

/** All points, spread evenly. */
export function makeInitialCoachSkills(licence: CoachLicence, background: Background): CoachSkills {
  const pool = coachPointPool(licence, background);
  const each = Math.floor(pool / coachSkillIds.length);
  const rest = pool % coachSkillIds.length;
  return Object.fromEntries(
    coachSkillIds.map((skill, i) => [skill, Math.min(highestSkill, freeSkill + each + (i < rest ? 1 : 0))]),
  ) as CoachSkills;
}

/** Takes from the best skills what a lower licence cannot pay for. */
export function trimCoachSkills(
  skills: CoachSkills,
  licence: CoachLicence,
  background: Background,
): CoachSkills {
  const trimmed = { ...skills };
  for (let over = -countCoachPointsLeft(skills, licence, background); over > 0; over--) {
    const best = coachSkillIds.reduce((top, skill) => (trimmed[skill] > trimmed[top] ? skill : top));
    if (trimmed[best] <= 1) break;
    trimmed[best]--;
  }
  return trimmed;
}

/** Whole years on a day that begins with "2026-07-01"; nothing when a date cannot be read. */
export function computeAgeOnDate(born: string, date: string): number | undefined {
  const birth = /^(\d{4})-(\d\d-\d\d)$/.exec(born);
  const day = /^(\d{4})-(\d\d-\d\d)/.exec(date);
  if (!birth || !day) return undefined;
  return Number(day[1]) - Number(birth[1]) - (day[2]! < birth[2]! ? 1 : 0);
}

/** The highest that he is old enough for. */
export function pickLicenceForAge(age = Infinity): CoachLicence {
  return licenceOrder.filter((licence) => age >= coachLicences[licence].minAge).at(-1) ?? "yok";
}

export function nextLicence(licence: CoachLicence): CoachLicence | undefined {
  return licenceOrder[licenceOrder.indexOf(licence) + 1];
}

export function findNextAllowedLicence({ licence }: CoachCard, age = Infinity): CoachLicence | undefined {
  const next = nextLicence(licence);
  return next && age >= coachLicences[next].minAge ? next : undefined;
}

/** What a finished course brings; the card itself is left alone. */
export function completeLicenceCourse(card: CoachCard): { card: CoachCard; rep: number } | undefined {
  const { course, ...rest } = card;
  if (!course || course.licence !== nextLicence(card.licence)) return undefined;
  const before = coachLicences[card.licence];
  const after = coachLicences[course.licence];
  return {
    card: { ...rest, licence: course.licence, spare: (card.spare ?? 0) + after.pool - before.pool },
    rep: after.rep - before.rep,
  };
}

/** Tells whether there was a point to spend, and room for it. */
export function spendCoachPoint({ coach }: Pick<Career, "coach">, skill: CoachSkill): boolean {
  if (!coach?.spare || coach.skills[skill] >= highestSkill) return false;
  coach.skills[skill]++;
  coach.spare--;
  return true;
}
