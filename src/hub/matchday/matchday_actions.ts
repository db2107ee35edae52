/*
 * Starts the next matchday from the hub: the way decides between the text match, the fast forward
 * and the watched match, and a bye is played straight through to its results.
 */
import { autoPlayNextFixture } from "../../career/flow/own_results.ts";
import { openMatch } from "../open_match.ts";
import type { Action } from "../page.ts";
import { startFastForward } from "./fast_forward_page.ts";
import { playToResults } from "./results.ts";
import { openTacticsPlanner } from "./tactics_plan.ts";
import { startTextMatch } from "./text_match_page.ts";
import { watchedMatch } from "./watched_match.ts";

/** The ways to the next matchday, from every page of the hub. */
export const matchdayActions: Record<string, Action> = {
  play: (career, way, go) => {
    if (way === "text") return startTextMatch(career, go);
    if (way === "fast") return startFastForward(career, go);
    // Where openMatch yields a way back, it is taken instead of preparing a new match; the text
    // and fast ways don't ask.
    const back = openMatch();
    if (back) back();
    else go.match.watch(watchedMatch(career, go.save));
  },
  bye: (_, __, go) => playToResults(go, autoPlayNextFixture),
  tactics: (career, _, go) => {
    const back = openMatch();
    if (back) back();
    else openTacticsPlanner(career, go);
  },
};
