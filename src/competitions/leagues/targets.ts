import { competitionNameWithSuffix } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { sortByValue } from "../club_order.ts";

/** Places that a board can ask for, the best first. */
export type TargetLadder = readonly number[];

/** What a club of a lower tier can reach. */
export interface PromotionInfo {
  /** promoted directly */
  up: number;
  /** the last place that can still go up */
  playoff?: number;
  country: CountryId;
}

const halfOf = (clubCount: number): number => Math.ceil(clubCount / 2);

export function topTierTargetThresholds(clubCount: number, relegated: number): number[] {
  const half = halfOf(clubCount);
  const safe = clubCount - Math.max(1, relegated);
  return [1, ...(half > 4 ? [4] : []), half, ...(safe > half ? [safe] : [])];
}

export function lowerTierTargetThresholds(
  clubCount: number,
  { up, playoff = 0 }: Pick<PromotionInfo, "up" | "playoff">,
): number[] {
  const ladder = [1];
  const safe = clubCount - Math.max(1, Math.round(clubCount / 5));
  for (const place of [up, playoff, halfOf(clubCount), safe]) if (place > ladder.at(-1)!) ladder.push(place);
  return ladder;
}

/** By the club's rank among its rivals. */
export function lowerTierTarget(
  rank: number,
  clubCount: number,
  rules: Pick<PromotionInfo, "up" | "playoff">,
): number {
  if (rank === 1) return 1;
  const ladder = lowerTierTargetThresholds(clubCount, rules);
  return ladder.find((place) => place > 1 && place >= rank) ?? ladder.at(-1)!;
}

/** Of a top tier: the best expect the title, and so does who is almost as good. */
export function boardExpectedFinish(
  club: ClubId,
  clubs: readonly ClubId[],
  relegated: number,
  levelOf: (club: ClubId) => number,
): number {
  const ranked = sortByValue(clubs, levelOf);
  const rank = ranked.indexOf(club) + 1;
  if (rank === 1 || (rank === 2 && levelOf(ranked[0]!) - levelOf(club) < 0.4)) return 1;
  const ladder = topTierTargetThresholds(clubs.length, relegated);
  return ladder.slice(1, -1).find((place) => place >= rank) ?? ladder.at(-1)!;
}

const finishOrdinals = [
  ...["birde", "ikide", "üçte", "dörtte", "beşte", "altıda", "yedide", "sekizde", "dokuzda", "onda"],
  ...["on birde", "on ikide", "on üçte", "on dörtte", "on beşte", "on altıda", "on yedide", "on sekizde"],
  ...["on dokuzda", "yirmide", "yirmi birde", "yirmi ikide"],
];

function topFinishText(place: number): DualTextMarker {
  const ordinal = finishOrdinals[place - 1] ?? `${place}. sırada`;
  return dualWith("ligi ilk {ordinal} bitirmek", "a top-{place} finish", { ordinal, place });
}

/** Of a top tier, of whose places so many lead to the cups of the continent; only European clubs look to Europe. */
export function seasonObjectiveText(
  target: number,
  ladder: TargetLadder,
  isEuropean: boolean,
  placesInCups: number,
  hasRelegation = true,
): DualTextMarker {
  if (target === 1) return dualText("şampiyonluk", "winning the league");
  if (target === 4 && placesInCups >= 4) {
    return isEuropean
      ? dualText("ilk dört ve Avrupa kupaları", "a top-four finish and Europe")
      : dualText("ilk dört ve kıta kupaları", "a top-four finish and continental football");
  }
  if (target <= 4 || ladder.length < 3 || target < ladder.at(-1)!) return topFinishText(target);
  return hasRelegation
    ? dualText("ligde kalmak", "avoiding relegation")
    : dualText("alt sıralardan uzak durmak", "staying off the bottom");
}

export function lowerTierObjective(
  place: number,
  { up, playoff = 0, country }: PromotionInfo,
): DualTextMarker {
  const league = country === "tur" ? competitionNameWithSuffix("tur1", "dat") : "bir üst lige";
  if (place === 1) return dualWith("şampiyon olarak {league} çıkmak", "promotion as champions", { league });
  if (place <= up) return dualWith("{league} çıkmak", "promotion", { league });
  if (place > playoff) return topFinishText(place);
  return dualWith("{league} çıkış play-off'una kalmak", "a place in the promotion play-offs", { league });
}

/** Whoever comes down is expected back. */
export const expectReturn = (
  target: number,
  lower: Pick<PromotionInfo, "up" | "playoff"> | undefined,
): number => Math.min(target, lower?.playoff ?? lower?.up ?? target);
