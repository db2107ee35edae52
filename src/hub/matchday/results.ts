import type { Career } from "../../career/career.ts";
import type { PlayedMatchday } from "../../career/flow/own_results.ts";
import { getMyLeagueRoundResults } from "../../career/pyramid/tier_weeks.ts";
import { hasPage } from "../known_pages.ts";
import type { HubPort } from "../page.ts";
import type { CareerScreen, HubState } from "../state.ts";

const place = "results";

/** Plays a matchday and leaves the hub at its results; without any it stays in the office. */
export function playToResults(go: HubPort, play: (career: Career) => PlayedMatchday | undefined): void {
  const { hub } = go;
  hub.screen = "hub";
  go.conduct((career) => {
    const played = play(career);
    const screen = played && resultsScreen(career, played);
    if (!screen || !hasPage(screen)) return;
    hub.own.set(place, played);
    hub.screen = screen;
  });
}

function resultsScreen(
  career: Career,
  { cup, europe, continent, playoff, round = 0 }: PlayedMatchday,
): CareerScreen | undefined {
  if (cup) return "cupres";
  if (playoff) return "pores";
  if (europe !== undefined) return "eures";
  if (continent) return "kres";
  return getMyLeagueRoundResults(career, round).length > 0 ? "results" : undefined;
}

/** The matchday whose results are on show. */
export const shownMatchday = ({ own }: HubState): PlayedMatchday => own.get(place) as PlayedMatchday;
