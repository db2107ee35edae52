import { findClub } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";

/**
 * A piece that leads to the page of a player ("pp"), a club ("pc") or the coach of a club ("pt"); plain for a club that
 * the game does not know.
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

const leadsOn = (id: PlayerId | ClubId): boolean => typeof id === "number" || findClub(id) !== undefined;
