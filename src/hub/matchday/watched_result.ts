import { ownerOfNextMatch, recordOwnResult } from "../../career/flow/own_results.ts";
import { summarizeLiveResult } from "../../career/squad/live_result.ts";
import type { MatchState } from "../../engine/match_state.ts";
import { forgetLeftMatch } from "../../storage/left_match.ts";
import type { HubPort } from "../page.ts";
import { playToResults } from "./results.ts";

/** Called when a match of the career has been watched to its end, while it is still the next one. */
export function recordWatchedMatchResult(engine: MatchState, go: HubPort): void {
  playToResults(go, (career) =>
    recordOwnResult(career, ownerOfNextMatch(career), summarizeLiveResult(engine)),
  );
  void forgetLeftMatch();
}
