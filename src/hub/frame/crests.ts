import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";

/** Nothing for a club that the game does not know. */
export function knownClubCrest(classes: string, club: ClubId): string {
  const colors = findClub(club)?.colors;
  return colors ? clubCrestMarkup(classes, club, ...colors) : "";
}
