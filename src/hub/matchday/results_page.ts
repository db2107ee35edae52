import "./results_page.css";
import type { Career } from "../../career/career.ts";
import { type ResultLetter, resultOf } from "../../career/pyramid/form.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueRoundResults, isOurs } from "../../career/pyramid/tier_weeks.ts";
import type { MatchResult } from "../../competitions/records.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { buildByeCard } from "../home/bye_card.ts";
import { drawHubScoreLeds, renderHubFullTimeCard, scorerMinutes } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderMiniTable } from "../home/mini_table.ts";
import { leagueLine } from "../home/next_match.ts";
import { renderScoreList } from "../home/score_list.ts";
import { myLeagueTableZones } from "../league/zones.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { shownMatchday } from "./results.ts";

/** What a matchday of the manager's league brought. */
export const resultsPage: HubPage = {
  render: renderRoundResults,
  actions: {
    next: ({ inbox, round }) => {
      const hasMail = inbox.some((letter) => !letter.read && letter.round === round - 1);
      return { open: { tab: hasMail ? "inbox" : "league" } };
    },
  },
  live: (root) => {
    drawHubScoreLeds(root);
    showOwnRow(root.querySelector(".standings")!);
    return () => undefined;
  },
};

function renderRoundResults(career: Career, hub: HubState): string {
  const { round = 0, tableBefore } = shownMatchday(hub);
  const results = getMyLeagueRoundResults(career, round);
  const own = results.find((result) => isOurs(career, result));
  const others = results
    .filter((result) => result !== own)
    .map(({ home, away, score }) => ({ home: clubChip(home), away: clubChip(away), score }));
  const title = translateWith("{round}. hafta sonuçları", "Week {round} results", { round });
  const next = `<button type="button" class="key gold" data-next>${translate("Devam", "Continue")}</button>`;
  const othersTitle = own
    ? translate("Haftanın öbür maçları", "The week's other games")
    : translate("Haftanın maçları", "The week's games");
  return `<div class="screen after-match">${screenHeader(title, verdictTag(career, own) + next)}
    <div class="evening">
      ${own ? ownMatchCard(career, own) : buildByeCard(career, leagueLine(career, round), false)}
      ${listPanel("", othersTitle, renderScoreList(others))}
      ${listPanel(" standings", translate("Puan durumu", "Table"), tableWithMoves(career, tableBefore))}
    </div>
  </div>`;
}

const listPanel = (classes: string, title: string, list: string): string =>
  `<section class="panel flush scroll${classes}" tabindex="0" aria-label="${title}"><h2 class="heading">${title}</h2>${list}</section>`;

function verdictTag({ club }: Career, own: MatchResult | undefined): string {
  const [look, text] = own ? resultVerdicts()[resultOf(club, own)] : ["soft", translate("Bay", "No match")];
  return `<b class="tag ${look} verdict">${text}</b>`;
}

export type Verdict = [look: string, text: string];

export const resultVerdicts = (): Record<ResultLetter, Verdict> => ({
  G: ["good", translate("Galibiyet", "Win")],
  B: ["warn", translate("Beraberlik", "Draw")],
  M: ["bad", translate("Mağlubiyet", "Defeat")],
});

function ownMatchCard(career: Career, { home, away, score, goals, round }: MatchResult): string {
  const extra = home === career.club ? attendanceLine(career) : "";
  return renderHubFullTimeCard({
    comp: leagueLine(career, round),
    lang: namesLanguageOfCountry(getCareerCountry(career)),
    note: translate("Maç sonu", "Full time"),
    score: score.join("-"),
    ...(extra && { extra }),
    me: career.club,
    home: { ...clubChip(home), goals: scorerMinutes(goals, home) },
    away: { ...clubChip(away), goals: scorerMinutes(goals, away) },
  });
}

function attendanceLine({ fin: { crowd }, club }: Career): string {
  if (crowd === undefined) return "";
  const money = formatMoney((crowd * clubFinanceProfile(club).ticket) / 1e6);
  return `${translate("Seyirci", "Attendance")} <b>${formatNumber(crowd)}</b> · ${translate("bilet geliri", "gate receipts")} <b>${money}</b>`;
}

function tableWithMoves(career: Career, before: LeagueTable): string {
  const { zone } = myLeagueTableZones(career);
  // before the first games nobody has a place to lose
  const places = before.some(({ p }) => p > 0) ? before.map(({ club }) => club) : [];
  const rows = getMyLeagueTable(career).map(({ club, p, gf, ga, pts }, place) => {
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
  const top = row.offsetTop + list.scrollHeight - row.closest("table")!.offsetHeight;
  if (top + row.offsetHeight <= list.clientHeight) return;
  list.scrollTop = top - (list.clientHeight - row.offsetHeight) / 2;
}
