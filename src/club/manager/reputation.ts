import type { Career } from "../../career/career.ts";
import type { TrophyEntry } from "../../competitions/records.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import { pow } from "../../model/exact_math.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { SeasonHistoryEntry, TargetVerdict } from "./records.ts";

export const clampReputation = (value: number): number => clamp(Math.round(value), 5, 95);

export function describeReputation(reputation: number): DualTextMarker {
  if (reputation < 20) return dualText("tanınmıyor", "unknown");
  if (reputation < 35) return dualText("yerel", "local");
  if (reputation < 55) return dualText("ulusal", "national");
  return reputation < 75 ? dualText("kıtasal", "continental") : dualText("dünyaca ünlü", "world-famous");
}

/** What it costs of the board's trust that the club is bigger than its new manager: 0 to 12. */
export function computeInexperiencePenalty(
  club: ClubId,
  reputation: number,
  mode: NonNullable<Career["start"]> = "dream",
): number {
  if (mode === "zero") return 0;
  return clamp(Math.round((clubReputation(club) - reputation - 25) / 4), 0, 12);
}

/* What he has won counts twice: for his name, where it fades slowly, and for who wants to hire him. */

const cupHonours: Partial<Record<TrophyEntry["cup"], number>> = { kupa: 2.5, super: 1, ucl: 24, uel: 14 };
const cupAppeal: Partial<Record<TrophyEntry["cup"], number>> = { kupa: 0.5, super: 0.25, ucl: 2, uel: 1 };

export function computeHonoursPoints({ history, season }: Pick<Career, "history" | "season">): number {
  const points = history.reduce((sum, entry) => {
    const age = Math.max(0, season - entry.season);
    return sum + honoursOf(entry) * pow(0.92, age);
  }, 0);
  return Math.round(points * 10) / 10;
}

function honoursOf({ club, champion, promoted, verdict, tier = 1, cups = [] }: SeasonHistoryEntry): number {
  const weight = clamp((clubLevelOrDefault(club) - 8) / 8, 0, 1);
  const title = tier > 1 ? 2 / (tier - 1) : 7 + 9 * weight;
  return (
    (champion ? title : 0) +
    (promoted ? 1.5 : 0) +
    (verdict === "met" ? 0.8 : 0) +
    cups.reduce((sum, cup) => sum + (cupHonours[cup] ?? 8), 0)
  );
}

/** What he has won with one club, or with all; a season that cost him the job does not count. */
export function scoreHonoursForJobOffers(
  { history, season }: Pick<Career, "history" | "season">,
  club?: ClubId,
): number {
  const counted = history.filter((entry) => !entry.sacked && (!club || entry.club === club));
  const score = counted.reduce((sum, entry) => {
    const weight = season - entry.season <= 4 ? 1 : 0.5;
    return sum + weight * appealOf(entry);
  }, 0);
  return Math.round(score * 100) / 100;
}

function appealOf({ champion, promoted, verdict, tier = 1, cups = [] }: SeasonHistoryEntry): number {
  return (
    (champion ? (tier > 1 ? 0.5 / (tier - 1) : 1) : 0) +
    (promoted ? 0.5 : 0) +
    (verdict === "met" ? 0.25 : 0) +
    cups.reduce((sum, cup) => sum + (cupAppeal[cup] ?? 0.6), 0)
  );
}

/** Below this no bad season takes him; a good one takes him there. */
export function reputationFloor(career: Pick<Career, "history" | "season">): number {
  return Math.min(95, Math.round(22 + 1.1 * computeHonoursPoints(career)));
}

const verdictReputation: Readonly<Record<TargetVerdict, number>> = {
  met: 12,
  close: 3,
  missed: -8,
  far: -15,
};

/** After a season he stands a third of the way nearer to his club's name, and to what he made of it. */
export function updateManagerReputation(
  reputation: number,
  ofClub: number,
  verdict: TargetVerdict,
  isChampion: boolean,
  bonus = 0,
): number {
  const goal = ofClub + verdictReputation[verdict] + (isChampion ? 15 : 0) + bonus;
  return clampReputation(reputation + (goal - reputation) / 3);
}

const trophyReputation: Partial<Record<TrophyEntry["cup"], number>> = {
  ucl: 30,
  uel: 22,
  uecl: 15,
  kupa: 5,
  super: 2,
};

/** At the end of a season that he finished; his history holds it already. */
export function closeReputation(career: Career, verdict: TargetVerdict, isChampion: boolean): void {
  const { club, season, rep, media = 0, trophies = [], history } = career;
  const won = trophies.filter((trophy) => trophy.season === season && trophy.club === club);
  const bonus = won.reduce((sum, { cup }) => sum + (trophyReputation[cup] ?? 0), 0);
  const next = updateManagerReputation(rep, clubReputation(club), verdict, isChampion, bonus);
  const floor = reputationFloor(career);
  const after = Math.max(
    clampReputation(next + Math.round(media / 3)),
    verdict === "met" ? floor : Math.min(rep, floor),
  );
  // nobody becomes famous by failing at a great club
  const hasFailed = verdict === "far" || (verdict !== "met" && history.at(-1)!.w === 0);
  career.rep = hasFailed && bonus === 0 ? Math.min(rep, after) : after;
}

/** For all that happens between the seasons' ends. */
export function changeReputation(career: Pick<Career, "rep">, points: number): void {
  career.rep = clampReputation(career.rep + points);
}
