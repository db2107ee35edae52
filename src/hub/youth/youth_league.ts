/*
 * Draws the panel of the U19 league from the career's youth records: the last match, the sorted
 * table with our club marked, and the latest champions. It only reads the career, and parts
 * without data are left out while the table's head remains.
 */
import type { Career } from "../../career/career.ts";
import type { U19Row } from "../../club/records.ts";
import { miniTablePoints, sortMiniTable } from "../../competitions/leagues/youth_league.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import { clubCell } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { signed } from "../home/mini_table.ts";

const shownChampions = 3;

/** The boys' last game, their table, and who won it before. */
export function renderYouthLeague({ u19, club }: Career): string {
  // A career may have no youth records at all. The defaults then give an empty table and no
  // champions.
  const { last, table = [], champs = [] } = u19 ?? {};
  // Stays undefined before the first match, which is why the template below falls back to an empty
  // text instead of printing the word. The score is printed as stored, at home and away alike.
  const played =
    last &&
    `<p class="small"><span class="soft">${translate("Son maç", "Last match")}</span> <b class="score">${last.g[0]}-${last.g[1]}</b> ${last.home ? translate("ev", "home") : translate("dep.", "away")} · ${clubNameMarkup(last.vs)}</p>`;
  // Takes the last three entries and turns them round. Of five champions, the fifth, fourth and
  // third are shown in that order.
  const champions = champs
    .slice(-shownChampions)
    .reverse()
    .map((champion) => `${seasonLabel(champion.season)}: ${clubNameMarkup(champion.club)}`);
  const past =
    champions.length > 0 &&
    `<p class="small soft">${translate("Son şampiyonlar", "Recent champions")}: ${champions.join(" · ")}</p>`;
  return `<section class="panel flush">
    <h2 class="heading">${translate("U19 ligi", "U19 league")}</h2>${played || ""}
    <table class="table">
      <thead><tr><th>#</th><th class="wide">${translate("Kulüp", "Club")}</th><th class="num">${translate("O", "P||played")}</th><th class="num">${translate("Av", "GD")}</th><th class="num">${translate("P", "Pts")}</th></tr></thead>
      <tbody>${sortMiniTable(table)
        .map((row, i) => tableRow(row, i + 1, row.club === club))
        .join("")}</tbody>
    </table>${past || ""}
  </section>`;
}

/**
 * The place comes from the position after sorting and is not stored in the row. Goal difference is
 * worked out here: 7 scored and 9 conceded give -2.
 */
function tableRow(row: U19Row, place: number, isOurs: boolean): string {
  return `<tr${isOurs ? ' class="me"' : ""}${rowLink("pc", row.club)}><td>${place}</td><td class="wide">${clubCell(row.club)}</td><td class="num">${row.p}</td><td class="num">${signed(row.gf - row.ga)}</td><td class="num">${miniTablePoints(row)}</td></tr>`;
}
