/*
 * Shows a league round after it was played: the club's own game or its bye, the other games and
 * the table with each club's move. The round and the table from before it come from the matchday
 * kept in the hub's state; the results and the present table come from the career, so the two
 * tables can be compared. On the live page the score is drawn, the names are fitted and the table
 * scrolls to the club's row.
 */
import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getLatestWeek, getMyLeagueRoundResults, isOurs } from "../../career/pyramid/tier_weeks.ts";
import type { MatchResult } from "../../competitions/records.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { hasRecentNews } from "../../media/news/items.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { scrollPanel } from "../frame/panel.ts";
import { continueKey, screenHeader } from "../frame/screen_header.ts";
import { buildByeCard } from "../home/bye_card.ts";
import { attendanceText, drawHubScoreLeds, renderHubFullTimeCard } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderMiniTable } from "../home/mini_table.ts";
import { leagueLine } from "../home/next_match.ts";
import { renderScoreList } from "../home/score_list.ts";
import { myLeagueTableZones } from "../league/zones.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { fitResultNames, placeAfterResults, shownMatchday } from "./results.ts";
import { resultVerdict, type Verdict, verdictTag } from "./verdicts.ts";

/** What a matchday of the manager's league brought. */
export const resultsPage: HubPage = {
  render: renderRoundResults,
  actions: {
    // An unread letter of the last round or later leads to the inbox instead.
    next: (career) => ({ open: placeAfterResults(career, { tab: "league" }) }),
  },
  live: (root) => {
    drawHubScoreLeds(root);
    fitResultNames(root);
    // Finds the table by the class that the render gives to its panel.
    showOwnRow(root.querySelector(".standings")!);
    return () => undefined;
  },
};

function renderRoundResults(career: Career, hub: HubState): string {
  const { round = 0, tableBefore } = shownMatchday(hub);
  const results = getMyLeagueRoundResults(career, round);
  // Undefined in a week without a game, which changes the card, the heading of the list and the
  // verdict.
  const own = results.find((result) => isOurs(career, result));
  const others = results
    .filter((result) => result !== own)
    .map(({ home, away, score }) => ({ home: clubChip(home), away: clubChip(away), score }));
  const title = translateWith("{round}. hafta sonuçları", "Week {round} results", { round });
  const othersTitle = own
    ? translate("Haftanın diğer maçları", "The week's other games")
    : translate("Haftanın maçları", "The week's games");
  return `<div class="screen after-match">${screenHeader(title, verdictTag(verdictOf(career, own)) + continueKey())}
    <div class="evening">
      ${own ? ownMatchCard(career, own) : buildByeCard(career, leagueLine(career, round), false)}
      ${scrollPanel(othersTitle, renderScoreList(others))}
      ${scrollPanel(translate("Puan durumu", "Table"), tableWithMoves(career, tableBefore), " standings")}
    </div>
  </div>`;
}

function verdictOf(career: Career, own: MatchResult | undefined): Verdict {
  const { club } = career;
  // Asked before the result, so a title won on a day of defeat is still announced.
  if (hasRecentNews(career, "clinch", club, getLatestWeek(career), 1)) {
    return ["good", translate("Şampiyonuz", "We are champions")];
  }
  return own ? resultVerdict(resultOf(club, own)) : ["soft", translate("Bay", "No match")];
}

function ownMatchCard(career: Career, game: MatchResult): string {
  return renderHubFullTimeCard(career, {
    comp: leagueLine(career, game.round),
    lang: namesLanguageOfCountry(getCareerCountry(career)),
    note: translate("Maç sonu", "Full time"),
    extra: attendanceLine(career, game.home),
    game,
    goals: game.goals,
  });
}

function attendanceLine(career: Career, home: ClubId): string {
  const attendance = attendanceText(career, home);
  if (!attendance) return "";
  // The crowd times the ticket price, in millions: 40,000 at 500 make 20. It is reached only when
  // there is an attendance text.
  const money = formatMoney((career.fin.crowd! * clubFinanceProfile(home).ticket) / 1e6);
  return `${attendance} · ${translate("bilet geliri", "gate receipts")} <b>${money}</b>`;
}

function tableWithMoves(career: Career, before: LeagueTable): string {
  const { zone } = myLeagueTableZones(career);
  // before the first games nobody has a place to lose
  const places = before.some(({ p }) => p > 0) ? before.map(({ club }) => club) : [];
  const rows = getMyLeagueTable(career).map(({ club, p, gf, ga, pts }, place) => {
    // Places count from 0 and a climb is positive: from index 5 to index 3 gives 2. A club not
    // found in the earlier table gets 0.
    const old = places.indexOf(club);
    return {
      ...clubChip(club),
      p,
      gd: gf - ga,
      pts,
      zone: zone(place + 1),
      me: club === career.club,
      move: old < 0 ? 0 : old - place,
    };
  });
  return renderMiniTable(rows);
}

/** The club's row comes into the middle where it would lie below the edge. */
function showOwnRow(list: HTMLElement): void {
  const row = list.querySelector<HTMLElement>("tr.me")!;
  // The row's offset counts from its table, so what lies above the table in the list is added: 400
  // + 640 - 600 = 440.
  const top = row.offsetTop + list.scrollHeight - row.closest("table")!.offsetHeight;
  if (top + row.offsetHeight <= list.clientHeight) return;
  // With a row 30 high in a list 300 high, 440 - 135 = 305, which leaves 135 pixels above and
  // below the row.
  list.scrollTop = top - (list.clientHeight - row.offsetHeight) / 2;
}
