import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { cupStageTies } from "../../career/cups/own_games.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import type { CupEventCode } from "../../competitions/records.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { cupMatchLine } from "../cups/cup_card.ts";
import { hasWonCup, renderCupMatchday, renderCupTriumph } from "../cups/cup_results.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds } from "../home/full_time_card.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { shownMatchday } from "./results.ts";

/** After a game in the country's cups. */
export const cupResultsPage: HubPage = {
  render: renderCupResults,
  actions: {
    next: ({ inbox, round }, _, { hub }) => {
      const hasMail = inbox.some((letter) => !letter.read && letter.round === round - 1);
      const view = cupStageOfEvent(shownMatchday(hub).cup!) ? "kupa" : "super";
      return { open: hasMail ? { tab: "inbox" } : { tab: "cup", view } };
    },
  },
  live: (root) => {
    drawHubScoreLeds(root);
    // the last game of a long way
    root.querySelector(".run > :last-child")?.scrollIntoView({ block: "nearest" });
    return () => undefined;
  },
};

function renderCupResults(career: Career, hub: HubState): string {
  const { cup, goals = [] } = shownMatchday(hub);
  const ev = cup!;
  const isTriumph = hasWonCup(career, ev);
  const next = `<button type="button" class="key gold" data-next>${translate("Devam", "Continue")}</button>`;
  const body = isTriumph ? renderCupTriumph(career, ev) : renderCupMatchday(career, ev, goals);
  return `<div class="screen after-match${isTriumph ? " triumph" : ""}">${screenHeader(escapeHtml(cupMatchLine(career, ev)), verdictTag(career, ev) + next)}${body}</div>`;
}

function verdictTag(career: Career, ev: CupEventCode): string {
  const tie = cupStageTies(career, ev).find((game) => isOurs(career, game));
  if (!tie) return "";
  const [look, text] = verdictOf(career, ev, tie.winner);
  return `<b class="tag ${look} verdict">${text}</b>`;
}

function verdictOf(
  { club }: Career,
  ev: CupEventCode,
  winner: string | undefined,
): [look: string, text: string] {
  if (ev === "sf1") return ["soft", translate("İlk maç oynandı", "First leg played")];
  const isFinal = ev === "final" || ev === "sfinal";
  if (winner !== club) {
    return [
      "bad",
      isFinal ? translate("Final kaybedildi", "Final lost") : translate("Elendik", "Knocked out"),
    ];
  }
  return ["good", isFinal ? translate("Şampiyon", "Champions") : translate("Tur atladık", "Through")];
}
