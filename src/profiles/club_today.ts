/*
 * Sums up a club as it stands at the time of the call: its title counts from the trophy shelves
 * and a yes or no on youth drawn from its culture.
 */
import type { Career } from "../career/career.ts";
import { trustsYouth } from "../club/board/identity.ts";
import { getClubCulture } from "../club/board/identity_review.ts";
import type { ClubToday } from "../model/club_profile.ts";
import type { ClubId } from "../model/ids.ts";
import { countDomesticTitles } from "./club_trophies.ts";

export const clubToday = (career: Career, club: ClubId): ClubToday => ({
  titles: countDomesticTitles(career, club),
  trustsYouth: trustsYouth(getClubCulture(career, club)),
});
