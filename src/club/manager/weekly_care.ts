/*
 * Builds the functions that tell the weekly simulation how players recover, get injured and
 * develop, and records what the manager did for his own growth. The makers read training, load and
 * coach once and return closures over them, so they have to be called again after a change. Staff
 * effects and the manager's own effects are separate factors that are multiplied, the latter for
 * his players alone.
 */
import type { Career } from "../../career/career.ts";
import type { InjuryModifiers } from "../../career/squad/aftermath.ts";
import type { DevelopmentModifiers } from "../../career/squad/development.ts";
import type { PlayerMatchLine } from "../../career/squad/match_lines.ts";
import { focusRecovery, trainingLoads } from "../../career/squad/training.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { getStaffQuality, type StaffSkills } from "../staff.ts";
import {
  staffDeclineFactor,
  staffGrowthFactor,
  staffInjuryFactor,
  staffInjuryWeeks,
} from "../staff_effects.ts";
import {
  coachDeclineFactor,
  coachGrowthFactor,
  coachInjuryFactor,
  coachRecoveryRate,
  moraleKeepFactor,
} from "./coach_card.ts";

/* What the manager's training and his skills do to his players. All others get the usual. */

type OwnPlayers = ReadonlySet<PlayerId>;

/** The share of his missing condition that each player gets back in a week. */
export function makeRecoveryRateFn(
  { coach, training, load = "normal" }: Career,
  own: OwnPlayers,
): (id: PlayerId) => number {
  // One rate serves the whole squad; the cap keeps even light training under a good coach from
  // giving back everything in a week.
  const rate = Math.min(0.97, coachRecoveryRate(coach, focusRecovery[training]) * trainingLoads[load].rec);
  // Players of other clubs recover as under balanced training, with no factor for load.
  return (id) => (own.has(id) ? rate : focusRecovery.dengeli);
}

export function makeInjuryModifiers(career: Career, own: OwnPlayers): InjuryModifiers {
  const { coach, load = "normal", club } = career;
  const staff = getStaffQuality(career, club);
  // Training load and coach change how likely an injury is, but its length depends on the staff
  // alone; `mine` tells whose players these values are for.
  return {
    mine: (id) => own.has(id),
    injury: coachInjuryFactor(coach) * staffInjuryFactor(staff) * trainingLoads[load].inj,
    keep: (morale) => moraleKeepFactor(coach, morale),
    weeks: (usual) => staffInjuryWeeks(staff, usual),
  };
}

/** Every club has a staff; the manager adds what he can do himself. */
export function makeDevelopmentModifiersFn(
  career: Career,
): (club: ClubId, player: CareerPlayer, age: number) => DevelopmentModifiers {
  const { club: ownClub, coach, training, load = "normal" } = career;
  // Staff quality is looked up once for each club and kept as long as the returned function, so a
  // later change of staff does not show in it.
  const staffs = new Map<ClubId, StaffSkills>();
  return (club, { roles }, age) => {
    let staff = staffs.get(club);
    if (!staff) staffs.set(club, (staff = getStaffQuality(career, club)));
    // The first role alone decides which growth factors apply, so the list must not be empty.
    const [role] = roles;
    const grow = staffGrowthFactor(staff, role!, age);
    const decline = staffDeclineFactor(staff);
    if (club !== ownClub) return { grow, decline };
    const own = coachGrowthFactor(coach, training, role === "GK", age) * trainingLoads[load].grow;
    return { grow: grow * own, decline: decline * coachDeclineFactor(coach) };
  };
}

/** For his own development: what was trained, and how long the young ones played. */
export function recordWeeklyDeeds(
  career: Career,
  lines: readonly PlayerMatchLine[],
  isWholeWeek = true,
): void {
  const { deeds, training, season } = career;
  if (!deeds) return;
  // Without a whole week the minutes below are still added.
  if (isWholeWeek) deeds.weeks[training] = (deeds.weeks[training] ?? 0) + 1;
  for (const player of getOwnSquad(career)) {
    // Whoever is 21 still counts as young.
    if (ageIn(season, player) > 21) continue;
    // A player without a line this week adds nothing, and lines of players outside the squad are
    // passed over.
    deeds.youth += lines.find(({ id }) => id === player.id)?.mins ?? 0;
  }
}

export function recordTeamTalkDeed({ deeds }: Pick<Career, "deeds">, effect: "up" | "flat" | "down"): void {
  // The effect is also the name of its counter, so a new effect needs a field in `deeds`.
  if (deeds && effect !== "flat") deeds[effect]++;
}
