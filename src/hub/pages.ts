import { cupsPage } from "./cups/cups_page.ts";
import { drawPage } from "./cups/draw_page.ts";
import { meetingPage, openPlayerMeeting } from "./dressing_room/meeting_page.ts";
import { roomPage } from "./dressing_room/room_page.ts";
import { financesPage } from "./finances/finances_page.ts";
import { galaPage } from "./gala/gala_page.ts";
import { homePage } from "./home/home_page.ts";
import { inboxPage } from "./inbox/inbox_page.ts";
import { leaguePage } from "./league/league_page.ts";
import { marketPage } from "./market/market_page.ts";
import { abroadResultsPage } from "./matchday/abroad_results_page.ts";
import { cupResultsPage } from "./matchday/cup_results_page.ts";
import { fastForwardPage } from "./matchday/fast_forward_page.ts";
import { matchdayActions } from "./matchday/matchday_actions.ts";
import { resultsPage } from "./matchday/results_page.ts";
import { textMatchPage } from "./matchday/text_match_page.ts";
import { beginNewCareer } from "./new_career/new_career.ts";
import { newCareerPage } from "./new_career/new_career_page.ts";
import { newspaperPage } from "./newspaper/newspaper_page.ts";
import { boardPage } from "./office/board_page.ts";
import { officePage, openOffice } from "./office/office_page.ts";
import type { Action, HubPage } from "./page.ts";
import { openPressRoom, pressPage } from "./press_room/press_page.ts";
import { honoursPage } from "./profiles/honours_page.ts";
import { profileLinks } from "./profiles/profile_page.ts";
import { scoutingPage } from "./scouting/scouting_page.ts";
import { quickSearchActions } from "./search/quick_search.ts";
import { searchPage } from "./search/search_page.ts";
import { careerOverPage } from "./season_end/career_over_page.ts";
import { seasonEndPage } from "./season_end/season_end_page.ts";
import { squadPage } from "./squad/squad_page.ts";
import type { CareerScreen, HubTab } from "./state.ts";
import { worldPage } from "./world/world_page.ts";

/** The pages of the side menu. What is missing here is not in the game, and nothing leads there. */
export const tabs: Partial<Record<HubTab, HubPage>> = {
  home: homePage,
  inbox: inboxPage,
  news: newspaperPage,
  squad: squadPage,
  room: roomPage,
  transfer: marketPage,
  scout: scoutingPage,
  league: leaguePage,
  honours: honoursPage,
  cup: cupsPage,
  world: worldPage,
  club: boardPage,
  finance: financesPage,
  search: searchPage,
};

/** The full screens of a running career. */
export const screens: Partial<Record<CareerScreen, HubPage>> = {
  sim: textMatchPage,
  fast: fastForwardPage,
  results: resultsPage,
  cupres: cupResultsPage,
  eures: abroadResultsPage,
  kres: abroadResultsPage,
  draw: drawPage,
  gala: galaPage,
  press: pressPage,
  office: officePage,
  meet: meetingPage,
  season: seasonEndPage,
  over: careerOverPage,
};

/** What can be done from every page. */
export const everywhere: Record<string, Action> = {
  ...matchdayActions,
  ...profileLinks,
  ...quickSearchActions,
  office: openOffice,
  meet: openPlayerMeeting,
  press: openPressRoom,
};

/** Before there is a career: the page, and the file that it fills in. */
export const newCareer = { page: newCareerPage, begin: beginNewCareer };
