/*
 * Shows the results after a domestic cup game, either as a triumph or as the matchday, and leads
 * on to the cup tab. Drawing and the way onward both read the cup event from the hub's shown
 * matchday.
 */
import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { cupMatchLine } from "../cups/cup_card.ts";
import { hasWonCup, renderCupMatchday, renderCupTriumph } from "../cups/cup_results.ts";
import { continueKey, screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds } from "../home/full_time_card.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { verdictOnCupTie } from "./cup_verdicts.ts";
import { fitResultNames, placeAfterResults, shownMatchday } from "./results.ts";
import { verdictTag } from "./verdicts.ts";

/** After a game in the country's cups. */
export const cupResultsPage: HubPage = {
  render: renderCupResults,
  actions: {
    next: (career, _, { hub }) => {
      // An event with a cup stage opens the "kupa" view; one without opens "super".
      const view = cupStageOfEvent(shownMatchday(hub).cup!) ? "kupa" : "super";
      return { open: placeAfterResults(career, { tab: "cup", view }) };
    },
  },
  live: (root) => {
    drawHubScoreLeds(root);
    fitResultNames(root);
    // the last game of a long way
    root.querySelector(".run > :last-child")?.scrollIntoView({ block: "nearest" });
    return () => undefined;
  },
};

function renderCupResults(career: Career, hub: HubState): string {
  const { cup, goals = [] } = shownMatchday(hub);
  // The page relies on the shown matchday having a cup event; only the goals may be absent.
  const ev = cup!;
  const isTriumph = hasWonCup(career, ev);
  // There may be no verdict on the tie, in which case the header holds just the continue key.
  const verdict = verdictOnCupTie(career, ev);
  const body = isTriumph ? renderCupTriumph(career, ev) : renderCupMatchday(career, ev, goals);
  return `<div class="screen after-match${isTriumph ? " triumph" : ""}">${screenHeader(escapeHtml(cupMatchLine(career, ev)), (verdict ? verdictTag(verdict) : "") + continueKey())}${body}</div>`;
}
