/*
 * Builds the table of a player's seasons from three sources, newest first: the running season, the
 * seasons archived during the career, and the stints from before it. Each source is brought into
 * the same row shape, with a dash for a figure that nobody counts. The sources can overlap at
 * their edges, so the running row is dropped once its season is archived, and open stints are cut
 * where the career begins.
 */
import { figuresAtClub } from "../../career/archive.ts";
import type { Career } from "../../career/career.ts";
import type { PlayerSeasonRow } from "../../career/records.ts";
import { findLoan, freeAgentClubId, getCountryOfClub } from "../../career/whereabouts.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { isSimPlayerId } from "../../world_data/living_world/sim_ids.ts";
import { yearSpan } from "../../world_data/people/past_careers.ts";
import { averageRating } from "../../world_data/people/player_status.ts";
import type { CareerPlayer, PastStint } from "../../world_data/people/records.ts";
import { clubCell } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { pastClub } from "./links.ts";

/** Where a player has spent his seasons, the running one first. */
export function renderCareerTable(career: Career, player: CareerPlayer, club: ClubId): string {
  const played = career.archive.p[player.id] ?? [];
  // Copied first, because `reverse` works in place and would turn round the archive itself.
  const seasons = [...played].reverse().map(seasonRow);
  // For players without a sim id, a row in the archive is not enough: the season must also be
  // listed as done before the running row may go.
  const isClosed = isSimPlayerId(player.id) || career.archive.done.includes(career.season);
  // Season and club must both match. A row for another club in the same season leaves the running
  // row standing.
  const isOver = isClosed && played.some(({ s, c }) => s === career.season && c === club);
  // `flatMap` has made a new array, so reversing it does not touch the player's own list.
  const before = stintsBeforeCareer(career, player)
    .reverse()
    .map((stint) => pastRow(career, stint));
  const head = [
    translate("Maç", "Apps"),
    translate("Gol", "Gls"),
    translate("Ast", "Ast"),
    translate("Ort.", "Avg"),
  ];
  return `<table class="table seasons">
    <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Kulüp", "Club")}</th>${head.map((label) => `<th class="num">${label}</th>`).join("")}</tr></thead>
    <tbody>${isOver ? "" : runningRow(career, player.id, club)}${seasons.join("")}${before.join("")}</tbody>
  </table>`;
}

/**
 * A pair in the order that `row` expects: first the attributes for the whole row, then the content
 * of the club cell.
 */
const linkedClub = (club: ClubId): [string, string] => [rowLink("pc", club), clubCell(club)];

type Cells = readonly (string | number)[];

/** `club` are the attributes that make the row lead to it, and the cell. */
function row(
  look: string,
  season: string,
  club: readonly [string, string],
  isLoan: boolean,
  cells: Cells,
): string {
  const loan = isLoan ? `<small class="loan">${translate("kiralık", "loan")}</small>` : "";
  const figures = cells.map((cell) => `<td class="num">${cell}</td>`).join("");
  // The attributes follow without a gap, so they have to bring their own leading space. Everything
  // goes in as markup, which is why `pastRow` escapes the years beforehand.
  return `<tr${look && ` class="${look}"`}${club[0]}><td>${season}</td><td class="wide">${club[1]}${loan}</td>${figures}</tr>`;
}

/**
 * A free agent gets a plain cell and no link. Where no figures are kept the row still appears,
 * with four dashes and a note that says why.
 */
function runningRow(career: Career, id: PlayerId, club: ClubId): string {
  const isFree = club === freeAgentClubId;
  const figures = seasonFigures(career, id, club);
  const note = figures
    ? translate("sürüyor", "in progress")
    : translate("ayrıntısız lig", "no detailed stats");
  const place: [string, string] = isFree
    ? ["", `<span class="club"><span>${translate("Serbest", "Free agent")}</span></span>`]
    : linkedClub(club);
  const season = `${seasonLabel(career.season)}<small>${note}</small>`;
  return row("live", season, place, findLoan(career, id) !== undefined, figures ?? ["–", "–", "–", "–"]);
}

/** Nothing where nobody counts them. */
function seasonFigures(career: Career, id: PlayerId, club: ClubId): Cells | undefined {
  if (isSimPlayerId(id)) {
    const figures = seasonAbroad(career, id, club);
    // The figures from abroad are only three, so a dash fills the rating column.
    return figures && [...figures, "–"];
  }
  const figures = figuresAtClub(career, id);
  const { apps, goals, assists } = figures;
  // Without a game there is no average to show.
  return [apps, goals, assists, apps ? formatNumber(averageRating(figures), 2) : "–"];
}

/** Games, goals and assists of who plays abroad, where they are counted. */
export function seasonAbroad(career: Career, id: PlayerId, club: ClubId) {
  const home = getCountryOfClub(career, club);
  const country = career.abroad?.countries.find((other) => other.id === home);
  // There are three outcomes: the player's own figures, zeros if his country is counted in detail
  // but has nothing on him yet, and undefined where nobody counts. Only the last leads to the note
  // about missing stats.
  return country?.stats?.[id] ?? (country?.detail ? [0, 0, 0] : undefined);
}

/**
 * Ratings are stored in hundredths, so an `r` of 712 is 7.12.
 */
const seasonRow = ({ s, c, a, g, as, r, l }: PlayerSeasonRow): string =>
  row("", seasonNameAt(c, s), linkedClub(c), l === 1, [a, g, as, formatNumber(r / 100, 2)]);

/** What he did before the career began; where he was then stands in the career's own seasons. */
function stintsBeforeCareer(
  { season, history, archive }: Career,
  { career = [] }: CareerPlayer,
): PastStint[] {
  // The earliest season that the career knows of, taken from the running one, the history and the
  // archive.
  const first = Math.min(season, ...history.map((entry) => entry.season), ...archive.done);
  return career.flatMap((stint) => {
    // Only an open stint such as "2021–" needs care; one with an end year is kept as it is.
    if (!/^\d{4}–$/.test(stint.y)) return [stint];
    const from = Number(stint.y.slice(0, 4));
    // If the career began in 2026, a stint open since 2021 is closed at 2026. One open since 2026
    // is dropped, because the career's own rows cover it.
    return from < first ? [{ ...stint, y: yearSpan(from, first) }] : [];
  });
}

/** A short one has neither assists nor ratings. */
export function pastRow(career: Career, { y, c, a, g }: PastStint, isShort = false): string {
  // A missing figure becomes a dash, while a real zero stays 0. The short form has two cells
  // instead of four, so the table's head must match.
  const figures = [a ?? "–", g ?? "–", ...(isShort ? [] : ["–", "–"])];
  return row("old", escapeHtml(y), pastClub(career, c), false, figures);
}
