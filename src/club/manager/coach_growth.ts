/*
 * Turns a finished season into skill points for the manager's coach card. learn gives each skill a
 * gain and a sentence explaining it; growCoachSkills adds the gain to saved progress and trades
 * whole units for points, within limits per skill and per season. The result is a new card, and
 * the one passed in stays unchanged.
 */
import type { TrainingFocus } from "../../career/squad/records.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { coachSkillIds } from "./coach_card.ts";
import type { CoachCard, CoachDeeds, CoachSkill, SkillRise } from "./records.ts";

/** Of the finished season, beside the manager's deeds. */
export interface CoachingYear {
  season: number;
  /** league matches without a goal against */
  clean: number;
  /** mean of the squad */
  morale: number;
}

/**
 * Shared by all skills, so with two at most for one skill, a full season's growth touches at least
 * two.
 */
const mostPoints = 4;
const mostOfOneSkill = 2;

/** A season makes him better at what he did. */
export function growCoachSkills(
  card: CoachCard,
  deeds: CoachDeeds,
  year: CoachingYear,
): { card: CoachCard; ups: SkillRise[] } {
  const lessons = learn(deeds, year);
  // The points may run out, so the skill that gained most is served first; equal gains keep the
  // card's order. Sorting a copy leaves the shared list intact.
  const byGain = [...coachSkillIds].sort((a, b) => lessons[b].gain - lessons[a].gain);
  const skills = { ...card.skills };
  const xp = { ...card.xp };
  const ups: SkillRise[] = [];
  let left = mostPoints;
  for (const skill of byGain) {
    const from = skills[skill];
    // Higher skills grow more slowly: the factor is 1.2 at 5, 1 at 10 and 0.6 at 20. At 10, with
    // 0.5 saved, 26 weeks of attacking training add 1.56; the 2.06 buys two points and leaves
    // 0.06.
    let progress = (xp[skill] ?? 0) + Math.min(2, lessons[skill].gain * (1.4 - from / 25));
    while (progress >= 1 && skills[skill] < 20 && skills[skill] - from < mostOfOneSkill && left > 0) {
      progress--;
      skills[skill]++;
      left--;
    }
    if (skills[skill] === 20) progress = 0;
    // Progress held back by a limit isn't banked in full: 1.6 is kept as 0.99, just short of a
    // point.
    xp[skill] = Math.round(Math.min(0.99, progress) * 100) / 100;
    if (skills[skill] > from) ups.push({ skill, from, to: skills[skill], why: lessons[skill].why });
  }
  // Back from order of gain to the card's order.
  ups.sort((a, b) => coachSkillIds.indexOf(a.skill) - coachSkillIds.indexOf(b.skill));
  return { card: { ...card, skills, xp, last: { season: year.season, ups } }, ups };
}

interface Lesson {
  gain: number;
  /** "12 weeks of attacking training" */
  why: DualTextMarker;
}

/**
 * Gains share one scale, where 1 is a whole point at skill 10: 1500 youth minutes, or four talks
 * that went well and none that failed. Bad talks or low morale bring a gain down to 0, never
 * below.
 */
function learn(
  { weeks, youth, up, down, signed }: CoachDeeds,
  year: CoachingYear,
): Record<CoachSkill, Lesson> {
  const weeksOf = (training: TrainingFocus): number => weeks[training] ?? 0;
  const balanced = weeksOf("dengeli");
  // Names balanced training only if the skill's own focus had no weeks. With neither, the gain
  // from them is 0.
  const trained = (training: TrainingFocus, turkish: string, english: string): DualTextMarker =>
    weeksOf(training) || !balanced
      ? dualWith(turkish, english, { n: weeksOf(training) })
      : dualWith("{n} hafta dengeli antrenman", "{n} {n:week|weeks} of balanced training", { n: balanced });
  return {
    hucum: {
      gain: 0.06 * weeksOf("hucum") + 0.02 * balanced,
      why: trained("hucum", "{n} hafta hücum antrenmanı", "{n} {n:week|weeks} of attacking training"),
    },
    savunma: {
      gain: 0.06 * weeksOf("savunma") + 0.02 * balanced,
      why: trained("savunma", "{n} hafta savunma antrenmanı", "{n} {n:week|weeks} of defensive training"),
    },
    kondisyon: {
      gain: 0.06 * weeksOf("fizik") + 0.03 * weeksOf("dinlenme") + 0.01 * balanced,
      why: trained("fizik", "{n} hafta fizik antrenmanı", "{n} {n:week|weeks} of fitness training"),
    },
    kaleci: {
      gain: 0.06 * year.clean,
      why: dualWith("{n} maçta gol yemedin", "{n} clean {n:sheet|sheets}", { n: year.clean }),
    },
    genc: {
      gain: youth / 1500,
      why: dualWith("gençlere {minutes} dakika verdin", "{minutes} minutes given to youngsters", {
        minutes: dualNumber(youth),
      }),
    },
    motivasyon: {
      gain: Math.max(0, 0.25 * up - 0.1 * down),
      why: dualWith(
        "{n} konuşmada soyunma odası ayağa kalktı",
        "the dressing room rose to {n} of your talks",
        { n: up },
      ),
    },
    insan: {
      gain: Math.max(0, year.morale) * 1.5,
      why: dualText("takımın morali sezon boyu yüksekti", "squad morale stayed high all season"),
    },
    goz: {
      gain: 0.3 * signed,
      why: dualWith("{n} oyuncuyu kadroya kattın", "you brought in {n} {n:player|players}", { n: signed }),
    },
  };
}
