/*
 * Draws a club's trophy cabinet as HTML: one shelf per entry of listTrophyShelves, then a note
 * saying which period the counts cover. Each shelf adds the wins from before the career to the
 * seasons won during it, and that total decides both the shelf's look and how many cups are drawn.
 */
import type { Career } from "../../career/career.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { listTrophyShelves, type TrophyShelf } from "../../profiles/club_trophies.ts";

/** More than so many are meant by these. */
const mostOnShelf = 5;

/** A shelf for each cup, with what was won before and during the career. */
export function renderClubMuseum(career: Career, { id }: BuiltInClub): string {
  const shelves = listTrophyShelves(career, id);
  // One shelf with earlier wins is enough for the longer note, because the totals then mix both
  // periods.
  const note = shelves.some(({ before }) => before > 0)
    ? translate(
        "Kariyerden önceki kupalar 2025-26 sezonunun sonuna kadar; sonrası kariyerinden.",
        "Trophies up to the end of 2025-26 are from before your career; the rest were won during it.",
      )
    : translate("Vitrinde kariyerde kazanılanlar.", "The cabinet shows trophies won during your career.");
  return `${shelves.map((shelf) => renderMuseumShelf(id, shelf)).join("")}<p class="note small soft">${note}</p>`;
}

function renderMuseumShelf(club: ClubId, { trophy, label, before, seasons }: TrophyShelf): string {
  // before is a bare count while seasons lists the career's wins one by one, so before 3 and two
  // seasons give 5.
  const total = before + seasons.length;
  // A total of 5 draws five cups with no extra look. A total of 6 still draws five, gets the full
  // look, and leaves the exact count to the number beside them.
  const look = total === 0 ? " bare" : total > mostOnShelf ? " full" : "";
  const names = seasons.map((season) => seasonNameAt(club, season)).join(", ");
  const recent =
    seasons.length > 0
      ? `<small>${translateWith("kariyerde: {seasons}", "in your career: {seasons}", { seasons: names })}</small>`
      : "";
  return `<section class="mu-shelf${look}"><div class="row-of">${trophySvg(trophy).repeat(Math.min(mostOnShelf, total))}</div><b>${total}</b><span>${escapeHtml(label)}${recent}</span></section>`;
}
