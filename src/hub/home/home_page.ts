/*
 * Builds the home page as one string of markup: the next match, and beside it the news, an excerpt
 * of the table, recent results, the newest letters and the mood of the board. The league table is
 * fetched once and handed to both the match block and the excerpt. The live hook then works on the
 * real elements, since fitting names and making room need measured sizes that a string doesn't
 * have.
 */
import "./home.css";
import "./match_cards.css";
import type { Career } from "../../career/career.ts";
import type { RecentResult } from "../../career/cups/recent_games.ts";
import { nextGame } from "../../career/next_game.ts";
import { listRecentResults, orientScore, resultOf } from "../../career/pyramid/form.ts";
import { getMyLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { buildNextTeam } from "../../career/squad/match_teams.ts";
import { boardMoodWord } from "../../club/board/confidence.ts";
import { standInKeeperText } from "../../engine/advice.ts";
import { venueLetter } from "../../i18n/labels.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import { findClub } from "../../model/club_registry.ts";
import { abroadNextMatchCard, isAbroad } from "../cups/abroad_card.ts";
import { cupNextMatchCard } from "../cups/cup_card.ts";
import { clubCell } from "../frame/crests.ts";
import { resultLook } from "../frame/form_letters.ts";
import { linkTo } from "../frame/links.ts";
import { renderHubPanel } from "../frame/panel.ts";
import { thisWeekNumber } from "../frame/week_label.ts";
import { senderShortName } from "../inbox/senders.ts";
import { hasPage } from "../known_pages.ts";
import { myLeagueTableZones } from "../league/zones.ts";
import { renderHubNewsStrip } from "../newspaper/news_strip.ts";
import { openMatch } from "../open_match.ts";
import type { HubPage } from "../page.ts";
import { pressConferenceStrip } from "../press_room/press_page.ts";
import { buildByeCard } from "./bye_card.ts";
import { renderNextMatchCard } from "./match_card.ts";
import { fitCardClubNames, smallestName, venueName } from "./match_sides.ts";
import { leagueLine, leagueNextMatchCard, unavailablePlayersText } from "./next_match.ts";

/**
 * The leader is counted in, so four rows are left for our club and its neighbours.
 */
const tableRows = 5;
const resultRows = 4;
const letterRows = 3;

/** The manager's desk: the next match, and beside it what is going on. */
export const homePage: HubPage = {
  render: renderHubHome,
  actions: { "home-news": (_, id) => ({ open: { tab: "news", open: Number(id) } }) },
  // Names are fitted first, because their size can change the height that makeRoomForPress
  // measures. Nothing is left running, so the returned function has nothing to undo.
  live: (root) => {
    fitCardClubNames(root);
    for (const card of root.querySelectorAll<HTMLElement>(".week > .hb-card")) makeRoomForPress(card);
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".beside .club > span"), smallestName, true);
    return () => undefined;
  },
};

/** On a low screen, or a much enlarged one, the comparison gives way: the press must not vanish behind the keys. */
function makeRoomForPress(card: HTMLElement): void {
  // The looks add up. Each round measures first and adds one more class only while the content is
  // taller than the card, so a card that fits stays as it is. After the last class there is no
  // further check.
  for (const look of ["tight", "tighter", "close", "closer", "tightest"]) {
    if (card.scrollHeight <= card.clientHeight) return;
    card.classList.add(look);
    // The names are fitted anew under this look, before the next round measures the height.
    if (look === "closer") fitCardClubNames(card);
  }
}

function renderHubHome(career: Career): string {
  const table = getMyLeagueTable(career);
  return `<div class="office">
    ${matchBlock(career, table)}
    <div class="beside scroll" tabindex="0" aria-label="${translate("Kulüpte bugün", "The club today")}">
      ${renderHubNewsStrip(career)}
      ${renderHubPanel(translate("Puan durumu", "Table"), tableExcerpt(career, table), "league/table")}
      ${renderHubPanel(translate("Son maçlar", "Recent results"), recentResults(career), "league/fixtures")}
      ${renderHubPanel(translate("Gelen kutusu", "Inbox"), newestLetters(career), "inbox")}
      ${renderHubPanel(translate("Yönetim", "Board"), boardMood(career), "club")}
    </div>
  </div>`;
}

/**
 * The cup is asked for first, then matches abroad. What remains is a league match, the one kind
 * whose card needs the table.
 */
function matchBlock(career: Career, table: LeagueTable): string {
  const game = nextGame(career);
  // With no game there is nothing to compare, so the bye card gets the league line of the current
  // week instead of a fixture's round.
  if (!game) return buildByeCard(career, leagueLine(career, thisWeekNumber(career)), true);
  const card =
    game.kind === "kupa"
      ? cupNextMatchCard(career, game)
      : isAbroad(game)
        ? abroadNextMatchCard(career, game)
        : leagueNextMatchCard(career, table, game.fixture);
  // The card of the game is spread first, and what doesn't depend on the kind of match is laid
  // over it. The fields from the press come last and would win over any of the same name.
  return renderNextMatchCard({
    ...card,
    me: career.club,
    missing: unavailablePlayersText(career),
    warning: standInKeeperText(buildNextTeam(career)),
    resume: openMatch() !== null,
    ...pressConferenceStrip(career),
  });
}

/** The leader and the clubs around ours. */
export function excerptPlaces(own: number, clubs: number): number[] {
  // Places count from 0. Place 0 is kept out of the neighbours because the leader is put in front
  // anyway and would otherwise appear twice. If we are at 2, the neighbours are 1 to 4 and the
  // result is 0 to 4.
  const near = [own - 2, own - 1, own, own + 1, own + 2].filter((place) => place > 0 && place < clubs);
  // The negative start keeps the last four, so of five neighbours the one furthest above goes: at
  // 5 they are 3 to 7, and 4 to 7 remain. Near either end there are fewer and the excerpt gets
  // shorter: at 17 of 18 it is 0, 15, 16, 17.
  return [0, ...near.slice(1 - tableRows)];
}

function tableExcerpt(career: Career, table: LeagueTable): string {
  const { club } = career;
  const places = excerptPlaces(
    table.findIndex((row) => row.club === club),
    table.length,
  );
  const { zone } = myLeagueTableZones(career);
  return places
    .map((place, i) => {
      // The index relies on excerptPlaces staying below the length of the table. Its leading 0
      // needs a table with at least one row.
      const { club: id, p, pts } = table[place]!;
      // Dots go before a row that doesn't directly follow the one above it. For the places 0, 4,
      // 5, 6, 7 that is only before 4. The first row has none above it, hence the check of i.
      const gap = i > 0 && place !== places[i - 1]! + 1 ? '<p class="gap" aria-hidden="true">⋯</p>' : "";
      const inner = `<b class="place ${zone(place + 1)}">${place + 1}</b>${clubCell(id)}<b class="num">${pts} <small>${p} ${translate("maç", "pl")}</small></b>`;
      return gap + linkTo("pc", id, `row${id === club ? " me" : ""}`, inner);
    })
    .join("");
}

function recentResults(career: Career): string {
  // Six are asked for and four shown, so two games against clubs that the registry doesn't know
  // can drop out before the list gets shorter.
  const games = listRecentResults(career, career.club, 6)
    .filter(({ home, away }) => findClub(home) && findClub(away))
    .slice(0, resultRows);
  if (games.length > 0) return games.map((game) => resultRow(career, game)).join("");
  return `<p class="small soft">${translate(
    "Sezonun ilk maçı. İlk 11'i ve taktiği Kadro ve Taktik'ten kur.",
    "First match of the season. Set your starting XI and tactics under Squad and Tactics.",
  )}</p>`;
}

function resultRow({ club }: Career, game: RecentResult): string {
  const { comp, round, home, away, neutral } = game;
  const opponent = home === club ? away : home;
  // A league game is marked by its round, any other by a trophy. The record says cup where the
  // trophy is called kupa, so that one name is translated.
  const which =
    comp === "league" ? `<b class="num soft">${round}.</b>` : trophySvg(comp === "cup" ? "kupa" : comp);
  const venue = neutral ? null : home === club;
  // On neutral ground venue is null, but the score still has to be turned by the side we are
  // listed on. That is why home === club is asked again here instead of passing venue.
  const inner = `${which}${clubCell(opponent)}<span class="small soft" title="${venueName(venue)}">${venueLetter(venue)}</span><b class="num ${resultLook[resultOf(club, game)]}">${joinScore(...orientScore(game.score, home === club))}</b>`;
  return linkTo("pc", opponent, "row", inner);
}

function newestLetters({ inbox }: Career): string {
  // The newest letters are at the end of the inbox, so the last three are reversed to put the
  // newest on top. slice makes a copy, which keeps reverse from turning the career's own inbox
  // round.
  const letters = inbox.slice(-letterRows).reverse();
  if (letters.length === 0) {
    return `<p class="small soft">${translate("Gelen kutusu boş.", "Your inbox is empty.")}</p>`;
  }
  return letters
    .map((letter) => {
      const { id, title, read } = letter;
      const look = `class="row${read ? "" : " new"}"`;
      const inner = `<span class="grow">${escapeHtml(title)}</span><span class="small soft">${senderShortName(letter)}</span>`;
      // Without an inbox page a button would lead nowhere, so the same row becomes a plain
      // paragraph.
      return hasPage("inbox")
        ? `<button type="button" ${look} data-mail-to="${id}">${inner}</button>`
        : `<p ${look}>${inner}</p>`;
    })
    .join("");
}

function boardMood({ board, goal }: Career): string {
  // Rounded once, before anything uses it, so that word, colour, bar and number agree: 59.6
  // becomes 60 and is high, 39.4 becomes 39 and is low.
  const confidence = Math.round(board.conf);
  const level = confidence >= 60 ? "high" : confidence >= 40 ? "mid" : "low";
  const label = `${translate("Yönetimin güveni", "Board confidence")} ${confidence}`;
  return `<p class="row"><span class="grow">${escapeHtml(boardMoodWord(confidence))}</span><i class="meter ${level}" role="img" aria-label="${label}" style="--value:${confidence}%"></i><b class="num">${confidence}</b></p>
    <p class="small soft">${translate("Hedef", "Target")}: ${escapeHtml(goal.text)}.</p>`;
}
