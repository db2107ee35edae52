/*
 * Raises or lowers the potential `pa` of a new youth intake, once for the quality of a club's
 * staff and once for its academy. Both passes change the boys in place, and the second may add one
 * to the intake and the squad. Its random generator is drawn from just when a boy is added.
 */
import type { Career } from "../career/career.ts";
import { rateMainRole } from "../model/ability.ts";
import { clamp } from "../model/clamp.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import type { ByClub } from "../model/ids.ts";
import type { SeededRandom } from "../model/random.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { addYouthPlayer, mostAfterIntake } from "../world_data/people/squad_turnover.ts";
import { facilityLevelForClub, getClubWorks } from "./facilities.ts";
import { getStaffQuality } from "./staff.ts";
import { youthTalentBonus } from "./staff_effects.ts";
import { youthFacilityEffect } from "./works.ts";

type Intake = ByClub<CareerPlayer[]>;

/** Good heads of youth development bring up better boys. */
export function teachGraduates(career: Career, intake: Intake): void {
  const { season } = career;
  for (const [club, boys] of Object.entries(intake)) {
    const bonus = youthTalentBonus(getStaffQuality(career, club));
    // Without a bonus the boys keep their `pa` as it is, not even rounded.
    if (!bonus) continue;
    for (const boy of boys) {
      // The floor wins over the cap of 195. At ability 60, a `pa` of 62 with bonus 1 becomes 65,
      // not 63.
      const least = Math.round(rateMainRole(boy, season)) + 5;
      boy.pa = Math.max(least, Math.min(195, Math.round(boy.pa + bonus)));
    }
  }
}

/** So do academies that are better than the club's size; the best of them have a boy more. */
export function useAcademies(career: Career, intake: Intake, random: SeededRandom): void {
  const { works = {}, world, contracts, season } = career;
  for (const club of Object.keys(works)) {
    const squad = world.clubs[club];
    const boys = intake[club];
    const { youth } = getClubWorks(career, club);
    const usual = facilityLevelForClub(clubLevelOrDefault(club));
    if (!squad || !boys || youth === usual) continue;
    const { potential, isLarger } = youthFacilityEffect(youth, usual);
    // Added before the loop below, so the extra boy gets the academy's effect as well. A squad
    // that is already full gets nobody.
    if (isLarger && squad.players.length < mostAfterIntake) {
      boys.push(addYouthPlayer(world, contracts, squad, season, random));
    }
    for (const boy of boys) {
      // Potential never ends below the boy's present rounded ability, nor above 200 as long as
      // that ability is not.
      boy.pa = clamp(boy.pa + potential, Math.round(rateMainRole(boy, season)), 200);
    }
  }
}
