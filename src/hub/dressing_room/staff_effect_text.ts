/*
 * Puts a coach's skill into words, as the change it makes to development, decline, injuries or
 * youth talent. The skill is set into an otherwise fixed staff, the effect functions are run on
 * that staff, and the figures relevant to the role are placed in a sentence. The result depends
 * only on role and skill, so a holder and a candidate of equal skill read the same.
 */
import type { StaffRole } from "../../club/records.ts";
import type { StaffSkills } from "../../club/staff.ts";
import {
  staffDeclineFactor,
  staffGrowthFactor,
  staffInjuryFactor,
  staffLayoffFactor,
  youthTalentBonus,
} from "../../club/staff_effects.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { translateWith } from "../../i18n/translate_with.ts";

/**
 * The other five roles are held at 10 whatever the club's real staff is, so a text speaks of one
 * coach alone.
 */
const ordinary: StaffSkills = { hucum: 10, savunma: 10, kondisyon: 10, kaleci: 10, altyapi: 10, fizyo: 10 };
/**
 * Growth is worked out for a sample age: 25 for the figures by position, 18 for the under-21
 * figure.
 */
const adult = 25;
const teenager = 18;

/** What somebody with that skill does for the players; markup. */
export function staffEffectText(role: StaffRole, skill: number): string {
  const skills: StaffSkills = { ...ordinary, [role]: skill };
  // All the figures are worked out for each role, and the sentence picks the ones it names. Talent
  // is in points, with a sign; the rest are factors turned into per cent.
  const values = {
    attackers: change(staffGrowthFactor(skills, "ST", adult)),
    defenders: change(staffGrowthFactor(skills, "DC", adult)),
    midfield: change(staffGrowthFactor(skills, "MC", adult)),
    keepers: change(staffGrowthFactor(skills, "GK", adult)),
    young: change(staffGrowthFactor(skills, "MC", teenager)),
    talent: signed(Math.round(youthTalentBonus(skills))),
    decline: change(staffDeclineFactor(skills)),
    risk: change(staffInjuryFactor(skills)),
    layoff: change(staffLayoffFactor(skills)),
  };
  switch (role) {
    case "hucum":
      return translateWith(
        "Hücumcuların gelişmesi <b>{attackers}</b> · orta saha <b>{midfield}</b>",
        "Attackers' development <b>{attackers}</b> · midfield <b>{midfield}</b>",
        values,
      );
    case "savunma":
      return translateWith(
        "Savunmacıların gelişmesi <b>{defenders}</b> · orta saha <b>{midfield}</b>",
        "Defenders' development <b>{defenders}</b> · midfield <b>{midfield}</b>",
        values,
      );
    case "kaleci":
      return translateWith(
        "Kalecilerin gelişmesi <b>{keepers}</b>",
        "Goalkeepers' development <b>{keepers}</b>",
        values,
      );
    case "kondisyon":
      return translateWith(
        "30 yaş üstünde fiziğin düşüşü <b>{decline}</b> · sakatlanma riski <b>{risk}</b>",
        "Physical decline over 30 <b>{decline}</b> · injury risk <b>{risk}</b>",
        values,
      );
    case "altyapi":
      return translateWith(
        "Altyapıdan gelenlerin potansiyeli <b>{talent}</b> · 21 yaş altı gelişme <b>{young}</b>",
        "Youth intake potential <b>{talent}</b> · under-21 development <b>{young}</b>",
        values,
      );
    case "fizyo":
      return translateWith("Sakatlık süresi <b>{layoff}</b>", "Injury lay-off <b>{layoff}</b>", values);
  }
}

/** A factor as a change in per cent; halves go up, however the factor was worked out. */
function change(factor: number): string {
  // Rounding to thousandths first removes binary noise: 1.025 - 1 comes out just under 0.025,
  // which would round to 2%, but as 25 thousandths it gives 2.5 and then 3%. The size is rounded
  // without its sign, so 0.975 gives 3% down in the same way.
  const thousandths = Math.round((factor - 1) * 1000);
  const percent = formatPercent(Math.round(Math.abs(thousandths) / 10) / 100);
  return (thousandths > 0 ? "+" : thousandths < 0 ? "−" : "±") + percent;
}

/**
 * Zero takes a plus.
 */
const signed = (points: number): string => (points < 0 ? "−" : "+") + Math.abs(points);
