import type { Career } from "../../career/career.ts";
import type { PlayedMatchday } from "../../career/flow/own_results.ts";
import { getMyLeagueRoundResults } from "../../career/pyramid/tier_weeks.ts";
import type { HubPort } from "../page.ts";
import type { HubState } from "../state.ts";

const place = "results";

/** Plays a matchday and leaves the hub at its results; without any it stays in the office. */
export function playToResults(go: HubPort, play: (career: Career) => PlayedMatchday | undefined): void {
  const { hub } = go;
  hub.screen = "hub";
  go.conduct((career) => {
    const played = play(career);
    if (played?.round === undefined) return;
    if (getMyLeagueRoundResults(career, played.round).length === 0) return;
    hub.own.set(place, played);
    hub.screen = "results";
  });
}

/** The matchday whose results are on show. */
export const shownMatchday = ({ own }: HubState): PlayedMatchday => own.get(place) as PlayedMatchday;
