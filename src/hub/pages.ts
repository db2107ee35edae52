import { homePage } from "./home/home_page.ts";
import { inboxPage } from "./inbox/inbox_page.ts";
import { leaguePage } from "./league/league_page.ts";
import { fastForwardPage } from "./matchday/fast_forward_page.ts";
import { matchdayActions } from "./matchday/matchday_actions.ts";
import { resultsPage } from "./matchday/results_page.ts";
import { textMatchPage } from "./matchday/text_match_page.ts";
import { beginNewCareer } from "./new_career/new_career.ts";
import { newCareerPage } from "./new_career/new_career_page.ts";
import type { Action, HubPage } from "./page.ts";
import { careerOverPage } from "./season_end/career_over_page.ts";
import { seasonEndPage } from "./season_end/season_end_page.ts";
import { squadPage } from "./squad/squad_page.ts";
import type { CareerScreen, HubTab } from "./state.ts";

/** The pages of the side menu. What is missing here is not in the game, and nothing leads there. */
export const tabs: Partial<Record<HubTab, HubPage>> = {
  home: homePage,
  inbox: inboxPage,
  squad: squadPage,
  league: leaguePage,
};

/** The full screens of a running career. */
export const screens: Partial<Record<CareerScreen, HubPage>> = {
  sim: textMatchPage,
  fast: fastForwardPage,
  results: resultsPage,
  season: seasonEndPage,
  over: careerOverPage,
};

/** What can be done from every page. */
export const everywhere: Record<string, Action> = { ...matchdayActions };

/** Before there is a career: the page, and the file that it fills in. */
export const newCareer = { page: newCareerPage, begin: beginNewCareer };
