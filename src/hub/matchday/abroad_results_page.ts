import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { type AbroadGame, gameTitle } from "../cups/abroad_game.ts";
import { findEvening, hasWonTitle, renderEvening, renderTitle } from "../cups/abroad_results.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds } from "../home/full_time_card.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { shownMatchday } from "./results.ts";
import { resultVerdicts, type Verdict } from "./results_page.ts";

/** After a game in Europe or in another continent's cup. */
export const abroadResultsPage: HubPage = {
  render: renderAbroadResults,
  actions: {
    next: ({ inbox, round }, _, { hub }) => {
      const hasMail = inbox.some((letter) => !letter.read && letter.round === round - 1);
      const view = shownMatchday(hub).europe ? "euro" : "kita";
      return { open: hasMail ? { tab: "inbox" } : { tab: "cup", view } };
    },
  },
  live: (root) => {
    drawHubScoreLeds(root);
    // without a table above them the last games count most
    const way = root.querySelector(".way:not(:has(table))");
    if (way) way.scrollTop = way.scrollHeight;
    return () => undefined;
  },
};

function renderAbroadResults(career: Career, hub: HubState): string {
  const { goals = [], ...matchday } = shownMatchday(hub);
  const evening = findEvening(career, matchday);
  const own = evening?.own;
  const next = `<button type="button" class="key gold" data-next>${translate("Devam", "Continue")}</button>`;
  const isTriumph = evening !== undefined && hasWonTitle(career, evening);
  const body = !evening
    ? ""
    : isTriumph
      ? renderTitle(career, evening)
      : renderEvening(career, evening, goals);
  const title = own ? escapeHtml(gameTitle(own)) : "";
  return `<div class="screen after-match${isTriumph ? " triumph" : ""}">${screenHeader(title, (own ? verdictTag(career.club, own) : "") + next)}${body}</div>`;
}

function verdictTag(club: ClubId, game: AbroadGame): string {
  const [look, text] = verdictOf(club, game);
  return `<b class="tag ${look} verdict">${text}</b>`;
}

function verdictOf(club: ClubId, game: AbroadGame): Verdict {
  const { matchday, knockout, isFinal, tie } = game;
  if (matchday) return resultVerdicts()[resultOf(club, game)];
  if (!knockout) return ["soft", translate("İlk maç oynandı", "First leg played")];
  if (tie?.winner !== club) {
    return [
      "bad",
      isFinal ? translate("Final kaybedildi", "Final lost") : translate("Elendik", "Knocked out"),
    ];
  }
  return ["good", isFinal ? translate("Şampiyon", "Champions") : translate("Tur atladık", "Through")];
}
