/*
 * Prepares a late round of the national cup for renderKnockoutTree, which does the drawing. It
 * gathers the ties of the round with ours in front, those of the round before, the dates of the
 * round after, and a figure with the trophy. The final's date belongs to that figure, so the dates
 * of the next round leave it out.
 */
import type { Career } from "../../career/career.ts";
import { getCupName } from "../../career/cups/own_games.ts";
import {
  cupEventOfStage,
  findCupRound,
  hasTwoLegSemis,
  nextCupRound,
  previousCupRound,
} from "../../competitions/cups/cup_rounds.ts";
import type { CupRound, CupTie } from "../../competitions/records.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { shortCupDate } from "./cup_status.ts";
import { endingNote, ownTieFirst } from "./cup_ties.ts";
import { renderKnockoutTree } from "./knockout_tree.ts";

/** A late round of the national cup. */
export function renderCupTree(career: Career, { stage, ties }: CupRound): string {
  const { cup } = career;
  return renderKnockoutTree(career, {
    ties: ownTieFirst(career, ties),
    before: findCupRound(cup, previousCupRound(cup, stage))?.ties ?? [],
    next: datesOfNext(career, stage),
    prize: prize(career, stage === "final" ? ties[0] : undefined),
    isRedrawn: true,
  });
}

function datesOfNext(career: Career, stage: CupRound["stage"]): string[] {
  const { cup } = career;
  const next = nextCupRound(cup, stage);
  // Nothing follows the final, and the final itself is dated in the prize figure, so neither adds
  // a date here.
  if (!next || next === "final") return [];
  // Semi-finals over two legs give two dates, the first leg's in front; otherwise there is one.
  const legs = hasTwoLegSemis(cup) ? [false, true] : [false];
  return legs.map((isSecond) => shortCupDate(career, cupEventOfStage(cup, next, isSecond), false));
}

function prize(career: Career, final: CupTie | undefined): string {
  const trophy = trophySvg("kupa", { name: getCupName(career), engraved: seasonLabel(career.season) });
  // The tie is passed in only when the round on show is the final. The note is "" for a final that
  // is unplayed or was decided in ninety minutes, and the date with the neutral venue then takes
  // its place.
  const ending = final && endingNote(final);
  const note =
    ending ||
    `${escapeHtml(shortCupDate(career, "final"))}<br>${translate("tarafsız saha", "neutral venue")}`;
  return `<figure class="prize">${trophy}<figcaption><b>${translate("Final", "Final")}</b><span class="small soft">${note}</span></figcaption></figure>`;
}
