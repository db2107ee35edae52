/*
 * Shows the results after a cup game abroad and leads on to the cup tab. The shown matchday in the
 * hub state picks the evening, which is drawn as a title celebration or as ordinary results. Once
 * the page stands, score displays, names and scrolling are adjusted in the document.
 */
import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { gameTitle } from "../cups/abroad_game.ts";
import { findEvening, hasWonTitle, renderEvening, renderTitle } from "../cups/abroad_results.ts";
import { continueKey, screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds } from "../home/full_time_card.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { verdictAbroad } from "./cup_verdicts.ts";
import { fitResultNames, placeAfterResults, shownMatchday } from "./results.ts";
import { verdictTag } from "./verdicts.ts";

/** After a game in Europe or in another continent's cup. */
export const abroadResultsPage: HubPage = {
  render: renderAbroadResults,
  actions: {
    next: (career, _, { hub }) => {
      const view = shownMatchday(hub).europe ? "euro" : "kita";
      return { open: placeAfterResults(career, { tab: "cup", view }) };
    },
  },
  live: (root) => {
    drawHubScoreLeds(root);
    fitResultNames(root);
    // without a table above them the last games count most
    const way = root.querySelector(".way:not(:has(table))");
    // Scrolls to the bottom, where the latest games stand.
    if (way) way.scrollTop = way.scrollHeight;
    return () => undefined;
  },
};

function renderAbroadResults(career: Career, hub: HubState): string {
  // Goals may be absent and then count as none; the remaining fields serve to find the evening.
  const { goals = [], ...matchday } = shownMatchday(hub);
  const evening = findEvening(career, matchday);
  const own = evening?.own;
  const isTriumph = evening !== undefined && hasWonTitle(career, evening);
  // Without an evening the body and title stay empty, but the continue key is still drawn, so the
  // manager can leave the page.
  const body = !evening
    ? ""
    : isTriumph
      ? renderTitle(career, evening)
      : renderEvening(career, evening, goals);
  const title = own ? escapeHtml(gameTitle(own)) : "";
  return `<div class="screen after-match${isTriumph ? " triumph" : ""}">${screenHeader(title, (own ? verdictTag(verdictAbroad(career.club, own)) : "") + continueKey())}${body}</div>`;
}
