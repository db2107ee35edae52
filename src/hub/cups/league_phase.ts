/*
 * Shows the league phase of a European cup as a table, with our own games beside it when we take
 * part. Before the draw a sentence with the starting date takes its place. The full table and the
 * shorter excerpt share the same rows and zone colours, and in both a row's place comes from its
 * position in the sorted table.
 */
import type { Career } from "../../career/career.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { europeanCalendar } from "../../competitions/calendar/european_calendar.ts";
import { leaguePhaseTable } from "../../competitions/europe/phase_table.ts";
import type { EuropeanCupId, EuropeSeason, LeaguePhase, StandingsRow } from "../../competitions/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubCell } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { signed } from "../home/mini_table.ts";
import { legendItem } from "../league/zones.ts";
import { europeanEvening } from "./abroad_game.ts";
import { euroDate } from "./europe_status.ts";
import { renderOwnGames } from "./own_games.ts";

/** Our eight evenings beside the table of thirty-six. */
export function renderLeaguePhase(career: Career, euro: EuropeSeason, cup: EuropeanCupId): string {
  const { phase } = euro.comps[cup];
  // No `phase` means that the draw hasn't been made, so there is neither a table nor any game to
  // show.
  if (!phase) {
    const text = translateWith(
      "Lig aşaması {date} başlıyor; kurası ondan önce: 36 kulüp, dört torba, her kulübe sekiz rakip.",
      "The league phase starts on {date}; the draw comes first: 36 clubs, four pots, eight opponents each.",
      { date: euroDate(euro, "lp") },
    );
    return `<p class="empty">${escapeHtml(text)}</p>`;
  }
  // europeanEvening is asked by the event's index in the calendar, so the index has to be that of
  // the full list; entries without a day are skipped here rather than filtered out beforehand.
  const games = europeanCalendar.flatMap(({ day }, event) =>
    day ? europeanEvening(euro, event).filter((game) => game.cup === cup && isOurs(career, game)) : [],
  );
  // Empty when we have no games in this cup; the table then gets the class "alone".
  const ours = games.length
    ? `<div class="scroll" tabindex="0" aria-label="${translate("Maçlarımız", "Our games")}">${renderOwnGames(career, games)}</div>`
    : "";
  return `<div class="phase unfolds${ours ? "" : " alone"}">${ours}<div class="scroll" tabindex="0" data-phase="${cup}" aria-label="${translate("Puan durumu", "Table")}">${phaseTable(phase, career.club)}</div></div>`;
}

/** Into the last 16, into the play-off, out. */
const phaseZone = (place: number): string => (place <= 8 ? "zu" : place <= 24 ? "zp" : "zr");

function phaseTable(phase: LeaguePhase, me: ClubId): string {
  const rows = leaguePhaseTable(phase).map((row, i) => phaseRow(row, i + 1, me));
  // The legend's keys have to match those of phaseZone: places 8 and 9 fall on either side of the
  // first border, 24 and 25 on either side of the second.
  return `${tableMarkup(rows, " long")}
    <p class="legend">${legendItem("zu", translate("Son 16", "Last 16"))}${legendItem("zp", translate("Eleme play-off'u", "Knockout play-off"))}${legendItem("zr", translate("Elenir", "Eliminated"))}</p>`;
}

/** The top, the places where the zones meet, and those around ours. */
export function renderPhaseExcerpt(phase: LeaguePhase, me: ClubId): string {
  const table = leaguePhaseTable(phase);
  // Counted from 1. A club that isn't in the table gives 0, which adds no row beyond the fixed
  // ones.
  const own = table.findIndex(({ club }) => club === me) + 1;
  // A set, because our neighbours may overlap the fixed places: in 15th place we get 11 rows, in
  // 9th just 9. Numbers outside the table, such as 0 when we lead, match no row.
  const places = new Set([1, 2, 3, 4, 8, 9, 24, 25, own - 1, own, own + 1]);
  return tableMarkup(
    table.flatMap((row, i) => (places.has(i + 1) ? phaseRow(row, i + 1, me) : [])),
    " long",
  );
}

const tableMarkup = (rows: readonly string[], look = ""): string =>
  `<table class="table${look}"><thead><tr><th>#</th><th>${translate("Kulüp", "Club")}</th><th class="num">${translate("O", "P||played")}</th><th class="num c2">${translate("Av", "GD")}</th><th class="num">${translate("P", "Pts")}</th></tr></thead><tbody>${rows.join("")}</tbody></table>`;

/**
 * The place is handed in rather than counted from the rows shown, since the excerpt leaves gaps.
 */
const phaseRow = ({ club, p, gf, ga, pts }: StandingsRow, place: number, me: ClubId): string =>
  `<tr class="${phaseZone(place)}${club === me ? " me" : ""}"${rowLink("pc", club)}><td><b class="place">${place}</b></td><td class="wide">${clubCell(club)}</td><td class="num">${p}</td><td class="num c2">${signed(gf - ga)}</td><td class="num points">${pts}</td></tr>`;
