import type { Career } from "../../career/career.ts";
import type { PlayedMatchday } from "../../career/flow/own_results.ts";
import { getMyLeagueRoundResults } from "../../career/pyramid/tier_weeks.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { hasPage } from "../known_pages.ts";
import type { HubPort } from "../page.ts";
import type { CareerScreen, HubPlace, HubState } from "../state.ts";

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
  { cup, europe, continent, round = 0 }: PlayedMatchday,
): CareerScreen | undefined {
  if (cup) return "cupres";
  if (europe !== undefined) return "eures";
  if (continent) return "kres";
  return getMyLeagueRoundResults(career, round).length > 0 ? "results" : undefined;
}

/** The letters about it come first. */
export function placeAfterResults(
  { inbox, round }: Pick<Career, "inbox" | "round">,
  other: Partial<HubPlace>,
): Partial<HubPlace> {
  const hasMail = inbox.some((letter) => !letter.read && letter.round >= round - 1);
  return hasMail ? { tab: "inbox" } : other;
}

/** The matchday whose results are on show. */
export const shownMatchday = ({ own }: HubState): PlayedMatchday => own.get(place) as PlayedMatchday;

/** Pixels. */
const smallestName = 12;

/** The clubs of the other games, and of the table beside them. */
export const fitResultNames = (root: HTMLElement): void =>
  fitTextToWidth(root.querySelectorAll<HTMLElement>(".evening .panel .club > span"), smallestName);
