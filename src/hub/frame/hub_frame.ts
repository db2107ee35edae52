/*
 * Builds the HTML of the hub around a page that is already rendered. The career supplies the
 * figures for the top bar and the menu marks, while the hub state supplies the place, the open
 * profile, the history and a possible note. Nothing is changed here, so the frame can be drawn
 * again at any time from the same two objects. The next game is looked up for the cup display, the
 * menu mark and the caption under Continue.
 */
import type { Career } from "../../career/career.ts";
import { isInboxItemActionable } from "../../career/inbox.ts";
import { getNextEventDay, nextGame } from "../../career/next_game.ts";
import { getRecentForm } from "../../career/pyramid/form.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getMyLeagueName } from "../../career/pyramid/league_names.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { formatWeek } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import { countUnreadReports } from "../../transfers/scouting/reports.ts";
import { currentTransferWindow } from "../../transfers/windows.ts";
import { describeAbroadGame, isAbroad } from "../cups/abroad_card.ts";
import { stageWithLeg } from "../cups/abroad_game.ts";
import { openAskCount } from "../dressing_room/dressing_room.ts";
import { topProfile } from "../profiles/stack.ts";
import { renderQuickSearch } from "../search/quick_search.ts";
import type { HubState } from "../state.ts";
import { uiZoom } from "../zoom.ts";
import { renderHubMenu } from "./menu.ts";
import { renderHubTopBar } from "./top_bar.ts";
import { thisWeekNumber } from "./week_label.ts";

/** The club and the week on top, the sections on the left, one page beside them. */
export function renderHubFrame(career: Career, hub: HubState, page: string): string {
  const { place, note } = hub;
  const profile = topProfile(hub);
  // Names the place on show. Missing parts become empty but keep their slash, so the home tab
  // without view or profile gives "home///".
  const part = [place.tab, place.view, profile?.k, profile?.id].join("/");
  const next = nextGame(career);
  // Either false or the description of the game; spreading false into the top bar's input below
  // adds no `cup`.
  const abroad = isAbroad(next) && describeAbroadGame(career, next);
  // Counted once for two uses: the number on the mailbox key and the plain dot in the menu.
  const asks = career.inbox.filter((letter) => isInboxItemActionable(career, letter)).length;
  const topBar = renderHubTopBar({
    club: career.club,
    line: standingLine(career),
    league: [
      getMyLeagueName(career),
      translateWith("{tier}. lig", "League {tier}", { tier: getMyTier(career) }),
    ],
    form: getRecentForm(career).reverse(),
    week: formatWeek(thisWeekNumber(career)),
    // the eve of the match: a window that shuts before it is still open
    day: formatDay(getNextEventDay(career) - 1, currentLanguage(), true),
    ...(abroad && {
      cup: { kind: abroad.cup, name: competitionName(abroad.cup), stage: stageWithLeg(abroad) },
    }),
    unread: career.inbox.filter(({ read }) => !read).length,
    asks,
    find: renderQuickSearch(career, hub),
    back: hub.back.length > 0,
    fwd: hub.forward.length > 0,
    next: nextMatchCaption(career),
    // the page's own key comes first, and so do the answers to a question, of which none is golden
    gold: !page.includes('class="key gold') && !page.includes("data-dilemma="),
  });
  // The manager's own club page lights up "me"; with any other profile open, the tab beneath it
  // stays lit.
  const menu = renderHubMenu({
    active: profile?.k === "t" && profile.id === career.club ? "me" : place.tab,
    marks: {
      transfer: currentTransferWindow(career) !== undefined,
      scout: countUnreadReports(career) > 0,
      inbox: asks > 0,
      room: openAskCount(career) > 0,
      cup: next !== undefined && next.kind !== "lig",
    },
    hide: [],
    zoom: uiZoom,
  });
  // `page` goes in as finished markup, whereas `part` is escaped as an attribute value. Only an
  // undefined note is left out; an empty one would still get its box.
  return `<div class="hub">${topBar}${menu}
    <main class="hb-main" data-part="${escapeHtml(part)}">${note === undefined ? "" : noteKey(note)}${page}</main>
  </div>`;
}

/**
 * A club missing from the table falls back to zero games and points. Before the first game a dash
 * replaces the place, since the order says nothing yet; later, index 2 is shown as place 3.
 */
function standingLine(career: Career): string {
  const table = getMyLeagueTable(career);
  const place = table.findIndex(({ club }) => club === career.club);
  const { p, pts } = table[place] ?? { p: 0, pts: 0 };
  const points = translateWith("{pts} P", "{pts} {pts:pt|pts}", { pts });
  return `${p > 0 ? formatOrdinal(place + 1) : "–"} · ${points}`;
}

/**
 * Cup games are tested before the end of the season, so one that is still to come keeps its
 * caption. After those checks the remaining game has a home and an away club, and an opponent that
 * the registry lacks is shown by its id.
 */
export function nextMatchCaption(career: Career): string {
  const game = nextGame(career);
  if (game?.kind === "kupa") return translate("Kupa maçı", "Cup match");
  if (game?.kind === "avrupa") return translate("Avrupa maçı", "European match");
  if (game?.kind === "kita") return competitionName(game.match.id);
  if (isSeasonOver(career)) return translate("Sezon bitti", "Season over");
  if (!game) return translate("Maçsız hafta", "No match this week");
  const isHome = game.home === career.club;
  const opponent = isHome ? game.away : game.home;
  return `${findClub(opponent)?.name ?? opponent} · ${isHome ? translate("iç saha", "home") : translate("deplasman", "away")}`;
}

/**
 * Escapes the note, so callers pass plain text and not markup.
 */
const noteKey = (note: string): string =>
  `<p class="hb-note"><span>${escapeHtml(note)}</span><button type="button" class="key small" data-note>${translate("Tamam", "OK")}</button></p>`;
