import type { Kit } from "./kits.ts";

/** A club as crests need it. */
export interface CrestClub {
  id: string;
  colors: Kit;
}

/** What the club model asks of the world's files. The world data put their own functions here at start. */
export interface WorldLookup {
  findWorldClub(clubId: string): { ref: CrestClub & { short: string } } | undefined;
  /** the clubs that share a league with this one, itself included */
  leagueClubsOf(clubId: string): readonly CrestClub[] | undefined;
  /** data address of the club's own logo, or of its picture in a crest pack */
  clubLogo(clubId: string): string | null;
}

export const worldLookup: WorldLookup = {
  findWorldClub: () => undefined,
  leagueClubsOf: () => undefined,
  clubLogo: () => null,
};
