/*
 * Renders a short league table that also shows how far each club has moved. The caller sorts the
 * rows and works out zone and movement beforehand; the place shown is simply the index plus one,
 * so the order of the list must be that of the table.
 */
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import { knownClubCrest } from "../frame/crests.ts";
import type { ClubChip } from "./match_sides.ts";

export interface MiniTableRow extends ClubChip {
  /** games played */
  p: number;
  gd: number;
  pts: number;
  /** class of the zone that the place is in */
  zone: string;
  me: boolean;
  /** places gained, negative when lost */
  move: number;
}

/** In the order of the list. Every club comes from where it stood before. */
export function renderMiniTable(rows: readonly MiniTableRow[]): string {
  return `<table class="table moving">
    <thead><tr><th>#</th><th>${translate("Kulüp", "Club")}</th><th class="num c2">${translate("O", "P||played")}</th><th class="num">${translate("Av", "GD")}</th><th class="num">${translate("P", "Pts")}</th><th></th></tr></thead>
    <tbody>${rows.map(tableRow).join("")}</tbody>
  </table>`;
}

function tableRow({ id, name, p, gd, pts, zone, me, move }: MiniTableRow, index: number): string {
  // The stylesheet gets the movement with its sign, the reader without it. From 5th to 3rd gives
  // --from:2 and an upward 2; from 3rd to 5th gives --from:-2 and a downward 2. At 0 neither is
  // written.
  const from = move === 0 ? "" : ` style="--from:${move}"`;
  const trend = move === 0 ? "" : `<i class="trend ${move > 0 ? "up" : "down"}">${Math.abs(move)}</i>`;
  return `<tr class="${zone}${me ? " me" : ""}"${from}><td><b class="place">${index + 1}</b></td><td class="wide"><span class="club">${knownClubCrest("crest", id)}<span>${clubNameMarkup(id, name)}</span></span></td><td class="num c2">${p}</td><td class="num">${signed(gd)}</td><td class="num"><b>${pts}</b></td><td class="move">${trend}</td></tr>`;
}

/**
 * 3 becomes +3, 0 stays bare, and -4 gets a real minus sign in place of the hyphen.
 */
export const signed = (difference: number): string =>
  difference > 0 ? `+${difference}` : String(difference).replace("-", "−");
