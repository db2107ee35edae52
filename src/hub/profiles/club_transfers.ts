/*
 * Shows the transfers logged for a club: totals and a table for each season, with all-time totals
 * above them where they add something. All of it comes from the one list that clubTransferHistory
 * returns. A move is an arrival if its to is this club and a departure if its from is, and both
 * the sums and the tables go by that test.
 */
import type { Career } from "../../career/career.ts";
import { type ClubMove, clubTransferHistory } from "../../career/club_history.ts";
import { careerSeasonName } from "../../career/past_seasons.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { rowLink } from "../frame/links.ts";
import { clubLink } from "./links.ts";

/** Who came and who went, season by season, and what it cost. */
export function renderClubTransfers(career: Career, { id }: BuiltInClub): string {
  const moves = clubTransferHistory(career, id);
  if (moves.length === 0) {
    const none = translate(
      "Kayıtlı transfer yok. Transferler kariyer boyunca bu sayfaya yazılır.",
      "No transfers on record. Transfers are logged here as your career goes on.",
    );
    return `<p class="soft">${none}</p>`;
  }
  // The Set keeps the first appearance of each season, so the sections follow the order of the
  // history and are not sorted here.
  const seasons = [...new Set(moves.map(({ season }) => season))].map((season) => {
    const ofSeason = moves.filter((move) => move.season === season);
    return `<h2 class="heading">${careerSeasonName(career, season)}</h2>${totals(ofSeason, id)}${table(career, ofSeason, id)}`;
  });
  const note = translate(
    "Transferler kariyerinin başından beri bu sayfaya yazılır.",
    "Transfers are logged here from the start of your career.",
  );
  // With a single season the all-time sums would only repeat that season's own, so they need at
  // least two.
  const allTime =
    seasons.length > 1
      ? `<h2 class="heading">${translate("Bütün kayıt", "All time")}</h2>${totals(moves, id)}`
      : "";
  return `${allTime}${seasons.join("")}<p class="small soft">${note}</p>`;
}

function totals(moves: readonly ClubMove[], club: ClubId): string {
  // The argument names the side on which the club must stand: its arrivals add up to what it
  // spent, its departures to what it received.
  const sum = (way: "to" | "from"): number =>
    moves.reduce((total, move) => total + (move[way] === club ? move.fee : 0), 0);
  const [spent, received] = [sum("to"), sum("from")];
  const net = received - spent;
  // Spending 8 million and receiving 5 gives a net of -3 million, shown with a minus and the bad
  // tone. The sign is written separately and the amount passed through Math.abs, so formatMoney
  // gets no negative number. A net of 0 has neither sign nor tone.
  const [sign, tone] = net < 0 ? ["−", "bad"] : net > 0 ? ["+", "good"] : ["", ""];
  return `<p class="total small"><span>${translate("Harcanan", "Spent")} <b>${formatMoney(spent)}</b></span><span>${translate("Gelen", "Received")} <b>${formatMoney(received)}</b></span><span>${translate("Net", "Net")} <b class="${tone}">${sign}${formatMoney(Math.abs(net))}</b></span></p>`;
}

function table(career: Career, moves: readonly ClubMove[], club: ClubId): string {
  // An empty group leaves out its header row too, so a season with arrivals only has no heading
  // for departures.
  const group = (title: string, listed: readonly ClubMove[], isIn: boolean): string =>
    listed.length > 0
      ? `<tr class="group"><th colspan="4">${title} · ${listed.length}</th></tr>${listed.map((move) => moveRow(career, move, isIn)).join("")}`
      : "";
  const arrivals = group(
    translate("Gelenler", "Arrivals"),
    moves.filter(({ to }) => to === club),
    true,
  );
  const departures = group(
    translate("Gidenler", "Departures"),
    moves.filter(({ from }) => from === club),
    false,
  );
  return `<table class="table moves">
    <thead><tr><th></th><th>${translate("Oyuncu", "Player")}</th><th class="wide">${translate("Kulüp", "Club")}</th><th class="num">${translate("Bedel", "Fee")}</th></tr></thead>
    <tbody>${arrivals}${departures}</tbody>
  </table>`;
}

function moveRow(career: Career, move: ClubMove, isIn: boolean): string {
  const { player, name, from, to } = move;
  // The club column names the other side of the deal: where an arrival came from, or where a
  // departure went.
  const other = isIn ? from : to;
  // A move may lack a player id, or its player may no longer be found; the row then has no link
  // but still shows the name kept in the move.
  const link = player !== undefined && findAnyPlayer(career, player) ? rowLink("pp", player) : "";
  // Free agents have a club id of their own, which must be tested first so that it is not passed
  // to clubLink as a real club. A move without another club counts as one from or to abroad.
  const club =
    other === freeAgentClubId
      ? translate("serbest oyuncu", "free agent")
      : other
        ? clubLink(other)
        : translate("yurt dışı", "abroad");
  const arrow = isIn ? '<td class="good">▲</td>' : '<td class="bad">▼</td>';
  return `<tr${link}>${arrow}<td><b>${escapeHtml(name)}</b></td><td class="wide">${club}</td><td class="num">${feeText(move)}</td></tr>`;
}

/** What a club abroad got that nobody knows is not known either. */
function feeText({ from, fee, loan }: ClubMove): string {
  // The order of the tests matters. An unknown origin ends it before the fee is read, and a loan
  // is caught before a missing fee could be called free. A loan with a fee shows both, one without
  // shows just the word.
  if (!from) return "–";
  if (loan) return translate("kiralık", "loan") + (fee ? ` · ${formatMoney(fee)}` : "");
  return fee ? formatMoney(fee) : translate("bedelsiz", "free||transfer");
}
