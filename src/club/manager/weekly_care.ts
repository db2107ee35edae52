import type { Career } from "../../career/career.ts";
import type { InjuryModifiers } from "../../career/squad/aftermath.ts";
import type { DevelopmentModifiers } from "../../career/squad/development.ts";
import type { PlayerMatchLine } from "../../career/squad/match_lines.ts";
import { focusRecovery, trainingLoads } from "../../career/squad/training.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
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
  const rate = Math.min(0.97, coachRecoveryRate(coach, focusRecovery[training]) * trainingLoads[load].rec);
  return (id) => (own.has(id) ? rate : focusRecovery.dengeli);
}

export function makeInjuryModifiers({ coach, load = "normal" }: Career, own: OwnPlayers): InjuryModifiers {
  return {
    mine: (id) => own.has(id),
    injury: coachInjuryFactor(coach) * trainingLoads[load].inj,
    keep: (morale) => moraleKeepFactor(coach, morale),
  };
}

const usualDevelopment: DevelopmentModifiers = { grow: 1, decline: 1 };

export function makeDevelopmentModifiersFn({
  club: ownClub,
  coach,
  training,
  load = "normal",
}: Career): (club: ClubId, player: CareerPlayer, age: number) => DevelopmentModifiers {
  return (club, { roles }, age) => {
    if (club !== ownClub) return usualDevelopment;
    return {
      grow: coachGrowthFactor(coach, training, roles[0] === "GK", age) * trainingLoads[load].grow,
      decline: coachDeclineFactor(coach),
    };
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
  if (isWholeWeek) deeds.weeks[training] = (deeds.weeks[training] ?? 0) + 1;
  for (const player of getOwnSquad(career)) {
    if (ageIn(season, player) > 21) continue;
    deeds.youth += lines.find(({ id }) => id === player.id)?.mins ?? 0;
  }
}

export function recordTeamTalkDeed({ deeds }: Pick<Career, "deeds">, effect: "up" | "flat" | "down"): void {
  if (deeds && effect !== "flat") deeds[effect]++;
}
