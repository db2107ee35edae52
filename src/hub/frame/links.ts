import { findOwnPlayer } from "../../career/whereabouts.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { hasPage } from "../known_pages.ts";
import { getCareer } from "../live_career.ts";

/**
 * A piece that leads to the page of a player ("pp"), a club ("pc") or the coach of a club ("pt"); plain where the game
 * has nothing to show of them.
 */
export function linkTo(kind: "pp", id: PlayerId, classes: string, inner: string, style?: string): string;
export function linkTo(kind: "pc" | "pt", id: ClubId, classes: string, inner: string, style?: string): string;
export function linkTo(
  kind: string,
  id: PlayerId | ClubId,
  classes: string,
  inner: string,
  style?: string,
): string {
  const look = `class="${classes}"${style ? ` style="${style}"` : ""}`;
  return leadsOn(id)
    ? `<button type="button" ${look} data-${kind}="${id}">${inner}</button>`
    : `<div ${look}>${inner}</div>`;
}

/** The same for the row of a table: its attributes. */
export const rowLink = (kind: "pp" | "pc" | "pt", id: PlayerId | ClubId): string =>
  leadsOn(id) ? ` tabindex="0" data-${kind}="${id}"` : "";

const leadsOn = (id: PlayerId | ClubId): boolean =>
  hasPage("profile") || (typeof id === "number" && hasOwnCard(id));

/** The manager's own players have theirs on the squad page. */
export function hasOwnCard(id: PlayerId): boolean {
  const career = getCareer();
  return hasPage("squad") && career !== null && findOwnPlayer(career, id) !== undefined;
}
