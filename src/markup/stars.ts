import { formatNumber } from "../i18n/numbers.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { abilityStars, averageAbility } from "../model/ability.ts";
import type { MatchTeam } from "../model/match_team.ts";

/** How a star value is said: "3.5 stars". */
export function starsLabel(stars: number): string {
  return translateWith("{n} yıldız", "{n} {stars:star|stars}", { n: halves(stars), stars });
}

const halves = (stars: number): string => formatNumber(stars, stars % 1 === 0 ? 0 : 1);

function estimateLabel(low: number, high: number): string {
  const n = `${halves(low)}–${halves(high)}`;
  return translateWith("{n} yıldız (tahmin)", "{n} stars (estimate)", { n });
}

export function starsMarkup(stars: number): string {
  const full = Math.floor(stars + 1e-9);
  const half = stars - full >= 0.5 - 1e-9;
  const label = starsLabel(stars);
  return (
    `<span class="sr" role="img" aria-label="${label}" title="${label}">${"★".repeat(full)}` +
    `${half ? '<b class="h">★</b>' : ""}<i>${"★".repeat(5 - full - (half ? 1 : 0))}</i></span>`
  );
}

/** How strong a side's first eleven is, each man in the position he plays. */
export function teamStarsMarkup(team: MatchTeam): string {
  return starsMarkup(abilityStars(averageAbility(team.players.slice(0, 11))));
}

type Corners = readonly (readonly [x: number, y: number])[];

// One star is 12 units wide and 11.4 high.
const leftHalf: Corners = [
  [6, 0.6],
  [4.4, 4],
  [0.7, 4.4],
  [3.5, 6.9],
  [2.7, 10.6],
  [6, 8.7],
];
const whole: Corners = [...leftHalf, [9.3, 10.6], [8.5, 6.9], [11.3, 4.4], [7.6, 4]];

/** In each of the row's five places. */
const inRow = (corners: Corners): string[] =>
  [0, 1, 2, 3, 4].map((place) => {
    const points = corners.map(([x, y]) => `${Math.round(10 * (x + 13 * place)) / 10} ${y}`);
    return `M${points.join("L")}Z`;
  });
const wholeStars = inRow(whole);
const halfStars = inRow(leftHalf);

/** What is lit in each place. */
const litStars = (stars: number): string[] =>
  wholeStars.map((star, place) => {
    const part = stars - place;
    if (part >= 1 - 1e-9) return star;
    return part >= 0.5 - 1e-9 ? halfStars[place]! : "";
  });

export function starsSvg(stars: number): string {
  return starRowSvg("ss", starsLabel(stars), starPaths("f", litStars(stars)));
}

/** Stars that are sure, then in class "m" those that are possible. */
export function estimatedStarsSvg(low: number, high: number): string {
  if (high <= low) return starsSvg(low);
  const sure = litStars(low);
  const possible = litStars(high).map((star, place) => (star === sure[place] ? "" : star));
  return starRowSvg("ss fog", estimateLabel(low, high), starPaths("m", possible) + starPaths("f", sure));
}

const starRowSvg = (classes: string, label: string, lit: string): string =>
  `<svg class="${classes}" viewBox="-.5 0 64 11.4" role="img" aria-label="${label}">` +
  `<title>${label}</title>${starPaths("e", wholeStars)}${lit}</svg>`;

/** A path for all: lists have hundreds of stars. */
function starPaths(type: "e" | "m" | "f", stars: readonly string[]): string {
  const path = stars.join("");
  return path && `<path class="${type}" d="${path}"/>`;
}
