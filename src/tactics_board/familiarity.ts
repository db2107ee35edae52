/*
 * Shows how well a squad knows its tactics as a badge with a percentage, a meter and a text that
 * estimates the games still needed.
 */
import { formatPercent } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clamp } from "../model/clamp.ts";

/**
 * Must stay below 1, or the logarithm in gamesToSettle would be taken of 0.
 */
const settled = 0.8;

/** How well the squad knows the tactics, 0 to 1. */
export function familiarityBadge(familiarity: number): string {
  // At 0.5 the unknown part must fall from 0.5 to 0.2: log(0.4) / log(0.8) is about 4.1, rounded
  // up to 5 games.
  const games = gamesToSettle(familiarity);
  const text = games > 0 ? learningText(games) : settledText();
  // From 0.6 up to 0.8 the badge still says the squad is learning, but is no longer marked low.
  const low = familiarity < 0.6 ? " low" : "";
  return (
    `<span class="familiarity${low}" role="img" title="${text}" aria-label="${text}">${translate("Uyum", "Familiarity")} ` +
    `<b>${formatPercent(familiarity)}</b><i class="meter" style="--value:${Math.round(100 * clamp(familiarity, 0, 1))}%"></i></span>`
  );
}

/** What is still strange to the squad shrinks by a fifth with every game. */
export const gamesToSettle = (familiarity: number): number =>
  familiarity >= settled ? 0 : Math.ceil(Math.log((1 - settled) / (1 - familiarity)) / Math.log(0.8));

const learningText = (games: number): string =>
  translateWith(
    "Takım bu taktiğe alışıyor: ~{games} maçta oturur",
    "The squad is still learning this: ~{games} {games:game|games} to settle",
    { games },
  );

const settledText = (): string => translate("Takım bu taktiğe alışık", "The squad knows this system well");
