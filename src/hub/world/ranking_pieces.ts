/*
 * Shared pieces for the ranking pages: the frame with our place beside a list, the lit number, the
 * arrow for a change of rank, the cut of a long ranking, and the columns and chart of five
 * seasons. Most of them return markup as text and keep no state. The lit number takes two steps:
 * `placeInLights` writes an empty canvas, and `drawPlaces` paints it once it is in the page and
 * has a width.
 */
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubShortLabel } from "../../markup/crest_drawing.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { drawLedText, ledTextRows } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";

/**
 * Where we stand, in lights, if we stand anywhere, and the ranking beside it. `shown` says what it is of: another one
 * starts at its top.
 */
export const renderStanding = (ours: string, list: string, name: string, shown: string): string =>
  `<div class="standing">${ours && `<section class="ours panel scroll" tabindex="0" aria-label="${escapeHtml(name)}">${ours}</section>`}
    <div class="panel flush scroll" tabindex="0" aria-label="${escapeHtml(name)}" data-shown="${escapeHtml(shown)}">${list}</div></div>`;

export const renderLoading = (text: string): string =>
  `<div class="panel empty"><p class="loading" role="status">${text}</p></div>`;

/**
 * The number is kept in `data-place`, which is how `drawPlaces` finds the canvas and knows what to
 * paint.
 */
export const placeInLights = (place: number): string =>
  `<div class="led" role="img" aria-label="${place}"><canvas data-place="${place}"></canvas></div>`;

const smallestDot = 3;

/** After every redraw. */
export function drawPlaces(root: HTMLElement): void {
  // Larger dots need both width and height, so a wide but low window keeps the smaller limit.
  const largest = innerWidth >= 1100 && innerHeight >= 600 ? 12 : 7;
  for (const canvas of root.querySelectorAll<HTMLCanvasElement>("canvas[data-place]")) {
    const text = canvas.dataset["place"]!;
    const board = canvas.parentElement!;
    const { paddingLeft, paddingRight } = getComputedStyle(board);
    // `clientWidth` includes the padding, which the dots must not use.
    const room = board.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
    // Room for 200 pixels and a text 23 dots wide give 8.69, which is rounded down to 8.5 so that
    // the text still fits. Where even the smallest dot is too wide for the room, the smallest is
    // used all the same.
    const dot = clamp(room / ledTextRows(text)[0]!.length, smallestDot, largest);
    drawLedText(canvas, text, Math.floor(2 * dot) / 2, colours.led);
  }
}

/** How a rank has changed since the last update. */
export function rankMoveArrow(previous: number | undefined, rank: number): string {
  if (!previous) return `<small class="soft">${translate("yeni", "new")}</small>`;
  const mark = (way: string, label: string, text: number | "" = ""): string =>
    `<i class="trend${way}" role="img" aria-label="${label}">${text}</i>`;
  // A smaller rank is a better one: from 9 to 6 is three places up. `way` brings its own leading
  // space, as it is joined straight onto the class name.
  const places = Math.abs(previous - rank);
  if (previous === rank) return mark("", translate("değişmedi", "no change"));
  return previous > rank
    ? mark(" up", translateWith("{n} sıra yükseldi", "up {n}", { n: places }), places)
    : mark(" down", translateWith("{n} sıra düştü", "down {n}", { n: places }), places);
}

const firstRows = 100;
const rowsAround = 3;

/** The best, and those around our own; a gap stands for whom it leaves out. */
export function cutRankingList<T>(list: readonly T[], own: number): (T | "gap")[] {
  // This also takes in -1, for a ranking without us.
  if (own < firstRows) return list.slice(0, firstRows);
  // A list of up to 107 is too short for a gap to be worth it, so it runs on without one and ends
  // with our own row.
  if (list.length <= firstRows + 2 * rowsAround + 1) return list.slice(0, own + 1);
  // At index 249 the rows 246 to 252 follow the gap. The lower limit keeps rows of the first
  // hundred from coming twice when we stand just below them.
  const from = Math.max(firstRows, own - rowsAround);
  return [...list.slice(0, firstRows), "gap", ...list.slice(from, own + rowsAround + 1)];
}

/**
 * `columns` has to match the table's head, or the row will not span it.
 */
export const rankingGapRow = (columns: number): string =>
  `<tr class="gap" aria-hidden="true"><td colspan="${columns}">···</td></tr>`;

/** The page shows the short form where it is narrow. */
export const nameOrShortForm = (club: ClubId): string =>
  `<abbr title="${escapeHtml(getClubName(club))}">${escapeHtml(clubShortLabel(club))}</abbr><span>${clubNameMarkup(club)}</span>`;

/** Flag and three letters. */
export const countryCodeBadge = (code: string): string =>
  `<span class="nation">${flagMarkup(code)} ${escapeHtml(code.toUpperCase())}</span>`;

/** "26-27" */
const twoDigitSeasonLabel = (year: number): string =>
  [year, year + 1].map((part) => String(part % 100).padStart(2, "0")).join("-");

/* Five seasons of points: the running one is the last. */

const seasonColumns = ["", "", "", "", " now"];

/**
 * For 2026 this gives 2022 to 2026, labelled 22-23 to 26-27. The length of `seasonColumns` sets
 * how many there are.
 */
const seasonsUpTo = (season: number): string[] =>
  seasonColumns.map((_, i) => twoDigitSeasonLabel(season - seasonColumns.length + 1 + i));

export const seasonHeads = (season: number): string =>
  seasonsUpTo(season)
    .map((label, i) => `<th class="num${seasonColumns[i]}">${label}</th>`)
    .join("");

const seasonPoints = (points: number): string => (points ? formatNumber(points, 1) : "–");

/**
 * The points must come oldest first and one for each of the five columns, so that they stand under
 * the right heads and the running season gets its mark. A season without points shows a dash.
 */
export const seasonCells = (seasons: readonly number[]): string =>
  seasons.map((points, i) => `<td class="num${seasonColumns[i]}">${seasonPoints(points)}</td>`).join("");

export function seasonChart(seasons: readonly number[], season: number): string {
  // The tiny minimum keeps five empty seasons from dividing 0 by 0.
  const best = Math.max(...seasons, 0.001);
  const bars = seasons.map((points, i) => {
    const look = i === seasons.length - 1 ? "bar now" : "bar";
    // The best season reaches 75% of the plot and the others follow in proportion: 12 points
    // against a best of 16 give 56%. Numbers below ten keep one decimal, larger ones are written
    // whole.
    return `<span class="${look}" style="--value:${Math.round((75 * points) / best)}%"><b>${points < 10 ? seasonPoints(points) : formatNumber(points, 0)}</b></span>`;
  });
  const labels = seasonsUpTo(season).map((label) => `<li>${label}</li>`);
  const name = translate("Sezonlara göre puan", "Points by season");
  return `<figure class="chart" role="img" aria-label="${name}"><div class="plot bars">${bars.join("")}</div><ol class="steps">${labels.join("")}</ol></figure>`;
}
