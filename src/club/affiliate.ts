/*
 * Lets the manager's club sign one smaller partner club abroad and books that partner's yearly
 * fee. Candidates are drawn from the world index by a seed of the season; signing checks against
 * that list, stores the partner and posts the income at once. The season of the last payment is
 * kept apart from the partner, which stops a second fee after a change.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { addFinanceEntry } from "../career/money/accounts.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { remembered } from "../career/session.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { clubLevelOrDefault, getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { countryReserveTeams } from "../world_data/foreign_leagues/country_cup.ts";
import { countryOfClubId } from "../world_data/world_queries.ts";
import { getWorldIndex } from "../world_data/world_store.ts";

/* A smaller club abroad that pays to work with ours. */

const mostCandidates = 3;

/** Millions a year, by the level of the larger club. */
export const affiliateFee = (level: number): Money =>
  Math.round(100 * (0.15 + 0.06 * Math.max(0, level - 8))) / 100;

/** The same all season. */
export function listAffiliateCandidates(career: Career): readonly ClubId[] {
  // Without a loaded index there are no candidates, and so nobody can be signed. The club's id is
  // in the key because a manager who moves needs another list.
  const index = getWorldIndex();
  return index ? remembered(career, `affiliates:${career.club}`, () => drawCandidates(career, index)) : [];
}

function drawCandidates(
  career: Career,
  { countries }: NonNullable<ReturnType<typeof getWorldIndex>>,
): ClubId[] {
  // Bounds are exclusive: for level 12 a candidate has to lie between 6 and 10.5.
  const level = clubLevelOrDefault(career.club);
  const random = new SeededRandom((getSeasonSeed(career) ^ 45041) >>> 0);
  const pool = countries
    .filter(({ id }) => id !== getCareerCountry(career))
    .flatMap(({ leagues }) => leagues.flatMap(({ clubs }) => clubs))
    .filter((club) => club.level < level - 1.5 && club.level > level - 6);
  const isReserve = (club: ClubId): boolean => countryReserveTeams(countryOfClubId(club)!).has(club);
  const chosen: ClubId[] = [];
  // Duplicates and reserve teams use up a try. The limit of 40 ends the loop where the pool has
  // too few suitable clubs, so the list may hold fewer than three.
  for (let tries = 0; pool.length && tries < 40 && chosen.length < mostCandidates; tries++) {
    const { id } = random.pick(pool)!;
    if (!chosen.includes(id) && !isReserve(id)) chosen.push(id);
  }
  return chosen;
}

/** Once a season, however often clubs change. */
export const hasAffiliatePaid = ({
  affiliatePaid,
  season,
}: Pick<Career, "affiliatePaid" | "season">): boolean => affiliatePaid === season;

/**
 * Returns the reason for a refusal, or undefined when the agreement is made.
 */
export function signAffiliate(career: Career, club: ClubId): DualTextMarker | undefined {
  if (career.affiliate)
    return dualText("Zaten bir kardeş kulübün var.", "You already have an affiliate club.");
  if (!listAffiliateCandidates(career).includes(club)) {
    return dualText("Bu kulüple anlaşma yapılamaz.", "No agreement is possible with this club.");
  }
  career.affiliate = { club, since: career.season };
  postAffiliateIncome(career, career.round);
  return undefined;
}

/**
 * Leaves `affiliatePaid` alone, so signing again in the same season brings no second fee.
 */
export function endAffiliate(career: Career): void {
  delete career.affiliate;
}

/**
 * Can be called at any time: without a partner, or once paid this season, it does nothing.
 */
export function postAffiliateIncome(career: Career, week: Week): void {
  const { affiliate, club, season } = career;
  if (!affiliate || hasAffiliatePaid(career)) return;
  career.affiliatePaid = season;
  const text = dualWith("Kardeş kulüp anlaşması · {club}", "Affiliate agreement · {club}", {
    club: getClubName(affiliate.club),
  });
  // The fee follows the level of our club, not the partner's: level 12 gives 0.15 + 0.06 × 4 =
  // 0.39.
  addFinanceEntry(career, week, text, affiliateFee(clubLevelOrDefault(club)), "diger");
}
