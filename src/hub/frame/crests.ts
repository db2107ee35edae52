import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";

/** Nothing for a club that the game does not know. */
export function knownClubCrest(classes: string, club: ClubId): string {
  const colors = findClub(club)?.colors;
  return colors ? clubCrestMarkup(classes, club, ...colors) : "";
}

/** Crest and name. */
export const clubLabel = (club: ClubId): string =>
  `${knownClubCrest("crest", club)}<span>${clubNameMarkup(club)}</span>`;

/** The same as a part of a row. */
export const clubCell = (club: ClubId): string => `<span class="club">${clubLabel(club)}</span>`;
