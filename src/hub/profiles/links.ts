import "./links.css";
import type { Career } from "../../career/career.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { clubNameMarkup, escapeHtml, lineMarkup, playerNameMarkup } from "../../markup/markup.ts";
import { findNameRefs, type NameRef } from "../../media/name_finder.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { clubOfPast } from "../../profiles/club_names.ts";
import { clubCell, clubLabel } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";

/** A name in the middle of a text that leads to its page; the inside is markup. */
export const nameLink = (kind: NameRef["k"], id: PlayerId | ClubId, inner: string): string =>
  `<u role="link" tabindex="0" data-p${kind}="${escapeHtml(String(id))}">${inner}</u>`;

/** A text as markup, with a link for every club, coach and player in it. `about` are the clubs that it is about. */
export function linkNames(career: Career, text: string, about: readonly ClubId[] = []): string {
  const plain = resolveDualText(text);
  let html = "";
  let end = 0;
  for (const { at, len, ref } of findNameRefs(career, plain, about)) {
    const name = plain.slice(at, at + len);
    html += lineMarkup(plain.slice(end, at)) + nameLink(ref.k, ref.id, nameMarkup(ref, name));
    end = at + len;
  }
  return html + lineMarkup(plain.slice(end));
}

const nameMarkup = ({ k, id, nat }: NameRef, name: string): string =>
  k === "c" ? clubNameMarkup(String(id), name) : playerNameMarkup({ name, ...(nat && { nat }) });

/** Crest and name of a club, as a key. */
export const clubLink = (club: ClubId): string => linkTo("pc", club, "club", clubLabel(club));

/** Of somebody's past there may be no more than a club's name: the row's attributes, and the cell. */
export function pastClub(career: Career, name: string): [link: string, cell: string] {
  const club = clubOfPast(career, name);
  return club
    ? [rowLink("pc", club), clubCell(club)]
    : ["", `<span class="club"><span>${escapeHtml(name)}</span></span>`];
}
