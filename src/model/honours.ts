import { builtInClubInfo, type ClubTitles, type ContinentalTitles, clubHonours } from "./honour_tables.ts";

export {
  builtInClubInfo,
  type ClubInfo,
  type ClubTitles,
  type ContinentalTitles,
  type ContinentalTrophyId,
  clubHonours,
  continentalTrophyIds,
} from "./honour_tables.ts";

/** The domestic titles a club won before the career begins. */
export function clubTitles(clubId: string): ClubTitles {
  const known = builtInClubInfo.get(clubId)?.titles;
  if (known) return known;
  const { l, c, s } = clubHonours.get(clubId) ?? {};
  return { ...(l && { league: l }), ...(c && { cup: c }), ...(s && { super: s }) };
}

/** The continental titles a club won before the career begins. */
export function continentalTitles(clubId: string): ContinentalTitles {
  return clubHonours.get(clubId)?.e ?? {};
}
