/*
 * Shows the evening after a play-off game: the score card, the next fixture if there is one, and
 * the list of games so far. It takes the matchday that was left in the hub's state when the game
 * was played, and the career, which is asked for the fixture that follows. The next action leads
 * to the home tab.
 */
import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { getPlayoffDay, nextPlayoffFixture, playoffWinner } from "../../career/pyramid/own_playoffs.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { playoffLine } from "../../competitions/leagues/play_offs.ts";
import { endingText } from "../../competitions/score_texts.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { scrollPanel } from "../frame/panel.ts";
import { continueKey, screenHeader } from "../frame/screen_header.ts";
import { drawHubScoreLeds, renderHubFullTimeCard } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderScoreList } from "../home/score_list.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { shownMatchday } from "./results.ts";
import { tieVerdict, verdictTag } from "./verdicts.ts";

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
  // The matchday on show must carry a play-off with at least one game; the last of them is the one
  // the card shows.
  const { match, games } = playoff!;
  const last = games.at(-1)!;
  const way = games.map(({ home, away, score, extra, pens }, i) => ({
    home: clubChip(home),
    away: clubChip(away),
    score,
    note: resolveDualText(endingText(extra, pens)),
    me: i === games.length - 1,
  }));
  // After a first leg nobody is through yet; otherwise the winner comes from this game together
  // with what match.first holds.
  const winner = match.leg === 1 ? undefined : playoffWinner(last, match.first);
  // Extra time or penalties give the note; an empty text falls back to full time.
  const note = resolveDualText(endingText(last.extra, last.pens)) || translate("Maç sonu", "Full time");
  return `<div class="screen after-match">${screenHeader(escapeHtml(playoffLine(match)), verdictTag(tieVerdict(career.club, winner)) + continueKey())}
    <div class="evening">
      ${renderHubFullTimeCard({ comp: playoffLine(match), note, game: last, goals })}
      ${nextGame(career)}
      ${scrollPanel(translate("Play-off", "Play-off"), renderScoreList(way), " way")}
    </div>
  </div>`;
}

function nextGame(career: Career): string {
  // Asked after the game was played, so it is the one to come; with none left the panel is
  // dropped.
  const next = nextPlayoffFixture(career);
  if (!next) return "";
  const { club } = career;
  const day = formatDay(getPlayoffDay(career), currentLanguage(), true, false);
  const opponent = clubChip(next.home === club ? next.away : next.home);
  return `<section class="panel flush"><h2 class="heading">${translate("Sıradaki maç", "Next match")}</h2><p class="row"><span class="grow">${escapeHtml(`${playoffLine(next)} · ${opponent.name}`)}</span><b>${escapeHtml(day)}</b></p></section>`;
}
