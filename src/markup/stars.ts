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

// One cell is 12 units wide and 11.4 high.
const fullStar = "M6 .6L7.6 4 11.3 4.4 8.5 6.9 9.3 10.6 6 8.7 2.7 10.6 3.5 6.9 .7 4.4 4.4 4Z";
const halfStar = "M6 .6L4.4 4 .7 4.4 3.5 6.9 2.7 10.6 6 8.7Z";

export function starsSvg(stars: number): string {
  return starRowSvg("ss", starsLabel(stars), (cell) => starPart("f", litStar(stars - cell)));
}

/** Stars that are sure, then in class "m" those that are possible. */
export function estimatedStarsSvg(low: number, high: number): string {
  if (high <= low) return starsSvg(low);
  return starRowSvg("ss fog", estimateLabel(low, high), (cell) => {
    const sure = litStar(low - cell);
    const possible = litStar(high - cell);
    return (possible === sure ? "" : starPart("m", possible)) + starPart("f", sure);
  });
}

function starRowSvg(classes: string, label: string, lit: (cell: number) => string): string {
  const cells = [0, 1, 2, 3, 4].map(
    (cell) => `<g transform="translate(${13 * cell})">${starPart("e", fullStar)}${lit(cell)}</g>`,
  );
  return (
    `<svg class="${classes}" viewBox="-.5 0 64 11.4" role="img" aria-label="${label}">` +
    `<title>${label}</title>${cells.join("")}</svg>`
  );
}

function litStar(part: number): string | undefined {
  if (part >= 1 - 1e-9) return fullStar;
  return part >= 0.5 - 1e-9 ? halfStar : undefined;
}

function starPart(type: "e" | "m" | "f", path: string | undefined): string {
  return path ? `<path class="${type}" d="${path}"/>` : "";
}
