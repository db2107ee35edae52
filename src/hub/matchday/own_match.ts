import type { Career } from "../../career/career.ts";
import { type MatchOwner, ownerOfNextMatch } from "../../career/flow/own_results.ts";
import { getMatchSeed, type MatchSetup, setupNextMatch } from "../../career/squad/match_teams.ts";
import type { MatchStory } from "../../match_screen/handlers.ts";
import { buildMatchStory } from "./match_story.ts";

/** The manager's next match, the same whichever way he follows it. */
export interface OwnMatch extends MatchSetup {
  seed: number;
  story: MatchStory;
  owner: MatchOwner;
}

export function prepareNextMatch(career: Career): OwnMatch {
  const { home, away, me, fixture } = setupNextMatch(career);
  return {
    home,
    away,
    me,
    seed: getMatchSeed(career),
    story: buildMatchStory(career, fixture.home, fixture.away),
    owner: ownerOfNextMatch(career),
  };
}
