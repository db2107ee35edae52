/*
 * Builds the rows of the squad table as HTML strings: players at the club, players lent out, and
 * the headers between groups. The table head is put together in another module, so the cells of a
 * row, the colspans and squadColumnCount have to change together with it. Both kinds of player row
 * share the name cell and the three cells for position, age and ability.
 */
import { figuresAtClub } from "../../career/archive.ts";
import type { Career } from "../../career/career.ts";
import { findLoan, findPlayer, loansLentOut } from "../../career/whereabouts.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import { shortName } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { LoanDeal } from "../../transfers/records.ts";
import { averageRating, isAvailable } from "../../world_data/people/player_status.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { ageText } from "../frame/people.ts";
import { type PlayerMark, squadStatusBadge, squadStatusIcons } from "./player_marks.ts";
import {
  conditionClass,
  formGrade,
  formText,
  moraleLevel,
  moraleWord,
  squadFormAverage,
} from "./player_tables.ts";

/**
 * Equals the cells of renderSquadRow: number, name, the three from figures, condition, form,
 * morale, status and pick. Group headers span this many.
 */
const squadColumnCount = 10;

/**
 * Title and note are inserted as markup, so callers escape whatever is plain text. An empty note
 * leaves out the <small> element altogether.
 */
export function groupHeader(title: string, note = ""): string {
  return `<tr class="group"><th colspan="${squadColumnCount}">${title}${note && ` <small>${note}</small>`}</th></tr>`;
}

export function renderSquadRow(career: Career, player: CareerPlayer, slot?: PositionCode): string {
  const { id, no } = player;
  const status = career.status[id]!;
  const badge = squadStatusBadge(status);
  // Condition is stored as a share of one: 0.87 becomes 87, used both as the width of the bar and
  // as the figure beside it. The colour class is chosen from the unrounded share.
  const condition = Math.round(status.cond * 100);
  // Without any form entries there is nothing to average, so the text stands alone and gets no
  // grade.
  const form = status.form.length
    ? `<b class="grade ${formGrade(squadFormAverage(status))}">${formText(status)}</b>`
    : formText(status);
  const morale = translateWith("moral {word}", "morale {word}", { word: moraleWord(status.morale) });
  // The weeks of an injury come before a ban: with 3 weeks out and a ban of 2 the cell shows 3. A
  // ban of 0 turns into an empty string, which keeps a bare 0 out of the cell.
  const left = status.inj?.weeks ?? (status.ban || "");
  return `<tr data-player="${id}" tabindex="0">
    <td class="num no">${no || "–"}</td>
    <td class="wide"><span class="player${isAvailable(status) ? "" : " out"}"><span>${squadNameCell(player)}${loanMark(career, player)}</span><small>${secondLine(career, player, slot, badge)}</small></span></td>
    ${figures(career, player, slot)}
    <td class="cond"><i class="meter ${conditionClass(status.cond)}" style="--value:${condition}%"></i> <span class="num">${condition}</span></td>
    <td class="num">${form}</td>
    <td><i class="grade g${moraleLevel(status.morale) + 1}" role="img" aria-label="${morale}" title="${morale}"></i></td>
    <td class="num status">${squadStatusIcons(career, id, badge)}${left && `<b>${left}</b>`}</td>
    <td class="pick">${lockKey(career, player)}</td>
  </tr>`;
}

const longestFullName = 15;

/** A long name goes by its initial and the surname. */
export function squadNameCell(player: Pick<CareerPlayer, "name" | "short" | "nat">): string {
  // Spreading splits the name by code points, so a character outside the basic plane counts once
  // and is never cut in half as the initial. A name of 15 stays whole; one of 16 is shortened to
  // initial, dot and short name.
  const letters = [...player.name];
  if (letters.length <= longestFullName) return playerNameMarkup(player);
  return playerNameMarkup(player, `${letters[0]}. ${shortName(player)}`);
}

function loanMark(career: Career, { id }: CareerPlayer): string {
  // A loan that is found wins over the loan list. When neither applies, the text is false or
  // undefined and no mark is drawn.
  const text = findLoan(career, id)
    ? translate("kiralık", "loan")
    : career.transfers.loanList?.includes(id) && translate("kiralığa açık", "available for loan");
  return text ? ` <small class="lent">${text}</small>` : "";
}

function secondLine(career: Career, player: CareerPlayer, slot?: PositionCode, badge?: PlayerMark): string {
  const age = ageText(ageIn(career.season, player));
  // Without a badge the mark is an empty string, which also drops the separator before it in the
  // line below.
  const mark = badge ? `<b class="${badge.look}">${badge.text}</b>` : "";
  return `<span class="figures">${positionCell(player, slot)} · ${age}${mark && " · "}</span>${mark}`;
}

/** Of a starter the one that he fills, with his own where he is out of position. */
function positionCell({ roles }: CareerPlayer, slot = roles[0]!): string {
  const fills = positionAbbreviation(slot);
  // A slot outside his roles is shown as a warning with his first role in brackets. Without a slot
  // the default is that first role, so the warning cannot appear.
  return roles.includes(slot) ? fills : `<b class="warn">${fills}</b> (${positionAbbreviation(roles[0]!)})`;
}

/**
 * Always three cells; renderSquadRow and loanedOutRow both count on that to fill the width of the
 * table.
 */
const figures = (career: Career, player: CareerPlayer, slot?: PositionCode): string =>
  `<td class="c2">${positionCell(player, slot)}</td><td class="num c2">${ageIn(career.season, player)}</td><td class="num">${Math.round(rateMainRole(player))}</td>`;

function lockKey({ locks }: Career, { id, name }: CareerPlayer): string {
  const lock = locks[id];
  const look = lock === "xi" ? " on" : lock === "out" ? " leave" : "";
  // The same word serves as the visible label and, after the player's name, as the one read aloud.
  // The name is escaped because it stands in an attribute.
  const label = selectionLockLabel(lock);
  return `<button type="button" class="key small${look}" data-lock="${id}" aria-label="${escapeHtml(name)}: ${label}">${label}</button>`;
}

export function selectionLockLabel(lock: Career["locks"][number] | undefined): string {
  if (lock === "xi") return "11";
  return lock === "out" ? translate("dışı", "out") : translate("oto", "auto");
}

/** Ours who play elsewhere. */
export function renderLoanedOutRows(career: Career): string {
  // A loan whose player is not found in the world yields an empty array, which flatMap drops, so
  // the other rows still appear.
  const rows = loansLentOut(career).flatMap((loan) => {
    const player = findPlayer(career.world, loan.player)?.player;
    return player ? loanedOutRow(career, player, loan) : [];
  });
  // With nobody to list, the group header is left out too.
  if (rows.length === 0) return "";
  const note = translate(
    "başka kulüpte oynuyor; süresi bitince döner",
    "playing elsewhere; back when the loan ends",
  );
  return groupHeader(translate("Kiralıkta", "Out on loan"), note) + rows.join("");
}

/**
 * Fills the ten columns differently from a normal row: number, name, three figures, and one cell
 * across the remaining five, 1 + 1 + 3 + 5 = 10.
 */
function loanedOutRow(career: Career, player: CareerPlayer, loan: LoanDeal): string {
  const there = figuresAtClub(career, player.id);
  const { apps, goals } = there;
  const club = clubNameMarkup(loan.to, findClub(loan.to)?.short);
  // Before his first appearance there there is no rating to average, so a dash takes its place.
  const played = translateWith(
    "{apps} maç, {goals} gol · ort. {avg}",
    "{apps} {apps:app|apps}, {goals} {goals:goal|goals} · avg {avg}",
    { apps, goals, avg: apps ? formatNumber(averageRating(there), 1) : "–" },
  );
  return `<tr class="lent" data-player="${player.id}" tabindex="0">
    <td class="num no">–</td>
    <td class="wide"><span class="player"><span>${squadNameCell(player)}</span><small>${positionAbbreviation(player.roles[0]!)} · ${club}</small></span></td>
    ${figures(career, player)}
    <td colspan="5">${club} · ${played} · ${loanSpanLabel(loan)}</td>
  </tr>`;
}

/** With an option to buy a loan always lasts the season. */
export const loanSpanLabel = ({ span, option }: LoanDeal): string =>
  option > 0 || span === "season"
    ? translate("sezon sonuna kadar", "until the end of the season")
    : translate("devre arasına kadar", "until mid-season");
