import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { getPlayoffDay, nextPlayoffFixture, playoffWinner } from "../../career/pyramid/own_playoffs.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import type { GoalEntry, PlayoffGame } from "../../competitions/records.ts";
import { endingText } from "../../competitions/score_texts.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { playoffLine } from "../cups/playoff_card.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds, renderHubFullTimeCard, scorerMinutes } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderScoreList } from "../home/score_list.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { shownMatchday } from "./results.ts";

/** After a game of the promotion play-offs. */
export const playoffResultsPage: HubPage = {
  render: renderPlayoffResults,
  actions: { next: () => ({ open: { tab: "home" } }) },
  live: (root) => {
    drawHubScoreLeds(root);
    return () => undefined;
  },
};

function renderPlayoffResults(career: Career, hub: HubState): string {
  const { playoff, goals = [] } = shownMatchday(hub);
  const { match, games } = playoff!;
  const last = games.at(-1)!;
  const next = `<button type="button" class="key gold" data-next>${translate("Devam", "Continue")}</button>`;
  const way = games.map(({ home, away, score, extra, pens }, i) => ({
    home: clubChip(home),
    away: clubChip(away),
    score,
    note: resolveDualText(endingText(extra, pens)),
    me: i === games.length - 1,
  }));
  const title = translate("Play-off", "Play-off");
  const winner = match.leg === 1 ? undefined : playoffWinner(last, match.first);
  return `<div class="screen after-match">${screenHeader(escapeHtml(playoffLine(match)), verdictTag(career, winner) + next)}
    <div class="evening">
      ${ownGame(career, playoffLine(match), last, goals)}
      ${nextGame(career)}
      <section class="panel flush scroll way" tabindex="0" aria-label="${title}"><h2 class="heading">${title}</h2>${renderScoreList(way)}</section>
    </div>
  </div>`;
}

function verdictTag({ club }: Career, winner: ClubId | undefined): string {
  const [look, text] =
    winner === undefined
      ? ["soft", translate("İlk maç oynandı", "First leg played")]
      : winner === club
        ? ["good", translate("Tur atladık", "Through")]
        : ["bad", translate("Elendik", "Knocked out")];
  return `<b class="tag ${look} verdict">${text}</b>`;
}

function ownGame(career: Career, comp: string, game: PlayoffGame, goals: readonly GoalEntry[]): string {
  const { home, away, score, extra, pens } = game;
  return renderHubFullTimeCard({
    comp,
    note: resolveDualText(endingText(extra, pens)) || translate("Maç sonu", "Full time"),
    score: score.join("-"),
    me: career.club,
    home: { ...clubChip(home), goals: scorerMinutes(goals, home) },
    away: { ...clubChip(away), goals: scorerMinutes(goals, away) },
  });
}

function nextGame(career: Career): string {
  const next = nextPlayoffFixture(career);
  if (!next) return "";
  const { club } = career;
  const day = formatDay(getPlayoffDay(career), currentLanguage(), true, false);
  const opponent = clubChip(next.home === club ? next.away : next.home);
  return `<section class="panel flush"><h2 class="heading">${translate("Sıradaki maç", "Next match")}</h2><p class="row"><span class="grow">${escapeHtml(`${playoffLine(next)} · ${opponent.name}`)}</span><b>${escapeHtml(day)}</b></p></section>`;
}
