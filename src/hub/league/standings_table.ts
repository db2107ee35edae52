/*
 * Turns an already sorted league table into markup, one row for each club, with the legend of its
 * zones below. Places are simply the positions in the given rows; nothing is sorted here. The
 * zones supply the row classes, and the optional trend adds a movement column after the place and
 * a form column at the end, in the heading and the rows alike.
 */
import type { FormAndMove, LeagueTable } from "../../career/pyramid/tables.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubCell } from "../frame/crests.ts";
import { formMarkup } from "../frame/form_letters.ts";
import { rowLink } from "../frame/links.ts";
import { signed } from "../home/mini_table.ts";
import type { TableZones } from "./zones.ts";

export interface StandingsOptions {
  /** how each club has fared; without it the table has neither form nor movements */
  trend?: ReadonlyMap<ClubId, FormAndMove> | undefined;
  /** every club comes from the place that it had a round ago */
  slides?: boolean;
}

/** A whole league table and what its colours mean. */
export function renderStandingsTable(
  rows: LeagueTable,
  me: ClubId,
  zones: TableZones,
  { trend, slides = false }: StandingsOptions = {},
): string {
  const head = (turkish: string, english: string, classes = "num"): string =>
    `<th class="${classes}">${translate(turkish, english)}</th>`;
  const body = rows.map(({ club, p, w, d, l, gf, ga, pts }, i) => {
    // A club missing from the trend counts as not having moved and without form.
    const { move, form } = trend?.get(club) ?? { move: 0, form: [] };
    // Place 1 is index 0. The trim removes the leading space when our own club stands in no zone.
    const look = `${zones.zone(i + 1)}${club === me ? " me" : ""}`.trim();
    // Hands the style sheet the signed number of places: a club that rose from 5th to 2nd gets 3,
    // one that fell from 2nd to 5th gets -3.
    const from = slides && move !== 0 ? ` style="--from:${move}"` : "";
    const few = [w, d, l, gf, ga].map((figure) => `<td class="num c2">${figure}</td>`).join("");
    return `<tr class="${look}"${from}${rowLink("pc", club)}><td><b class="place">${i + 1}</b></td>${trend ? `<td class="move num">${tableMoveMark(move)}</td>` : ""}<td class="wide">${clubCell(club)}</td><td class="num">${p}</td>${few}<td class="num">${signed(gf - ga)}</td><td class="num points">${pts}</td>${trend ? `<td class="num">${formMarkup(form)}</td>` : ""}</tr>`;
  });
  // These headings have to keep the order of the cells above, including the two that depend on the
  // trend.
  return `<table class="table${slides ? " sliding" : ""}">
    <thead><tr><th>#</th>${trend ? "<th></th>" : ""}${head("Kulüp", "Club", "")}${head("O", "P||played")}${head("G", "W||won", "num c2")}${head("B", "D||drawn", "num c2")}${head("M", "L||lost", "num c2")}${head("A", "F||goals for", "num c2")}${head("Y", "A||goals against", "num c2")}${head("Av", "GD")}${head("P", "Pts")}${trend ? head("Form", "Form") : ""}</tr></thead>
    <tbody>${body.join("")}</tbody>
  </table>
  <p class="legend">${zones.legend}</p>`;
}

/** Places gained since the round before, negative when lost. */
export function tableMoveMark(move: number): string {
  // The empty mark keeps the element in the cell but has neither a number nor a label.
  if (move === 0) return '<i class="trend"></i>';
  const places = Math.abs(move);
  // The direction is in the class and the label, so the number is shown without its sign: -3
  // becomes "down" with 3.
  const [way, label] =
    move > 0
      ? ["up", translateWith("{n} basamak yükseldi", "up {n}", { n: places })]
      : ["down", translateWith("{n} basamak düştü", "down {n}", { n: places })];
  return `<i class="trend ${way}" role="img" aria-label="${label}">${places}</i>`;
}
