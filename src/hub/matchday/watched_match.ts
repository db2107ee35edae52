/*
 * Builds the bundle of data and callbacks through which the match screen plays the next match and
 * writes back to the career. The fixture comes from prepareNextMatch; a left match replaces its
 * sides and, if it has one, its gate, and adds the progress made. The callbacks for tactics,
 * squad, assistant and team talk change the career in place and then call `save`, while `keep`
 * puts the unfinished match into a storage of its own.
 */
import type { Career } from "../../career/career.ts";
import { getTeamTalkFactor } from "../../club/manager/coach_card.ts";
import { recordTeamTalkDeed } from "../../club/manager/weekly_care.ts";
import type { CareerMatchContext } from "../../match_screen/handlers.ts";
import type { Tactics } from "../../model/tactics.ts";
import { matchRules, storeLeftMatch } from "../../storage/left_match.ts";
import type { LeftMatch } from "./left_match.ts";
import { prepareNextMatch, setupOwnMatch } from "./own_match.ts";
import { buildSquadAdapter, syncCareerTactics } from "./squad_adapter.ts";

/**
 * Hands the manager's next match to the match screen, from its beginning or from where it was left; `save` stores what it
 * changes in the career.
 */
export function watchedMatch(career: Career, save: () => void, left?: LeftMatch): CareerMatchContext {
  const next = prepareNextMatch(career);
  const { me, knockout, neutral, seed, referee, owner } = next;
  const { home, away } = left ?? next;
  // the prices of tickets may have changed since kick-off
  const story = { ...next.story, ...(left?.gate && { gate: left.gate }) };
  // Read after the merge, so that `keep` stores the gate this match is played with and not one
  // worked out afresh.
  const { gate } = story;
  const keepTactics = (tactics: Tactics) => {
    career.tactics = { ...tactics };
    save();
  };
  const context: CareerMatchContext = {
    home,
    away,
    me,
    seed,
    referee,
    story,
    ...(knockout && { knockout }),
    ...(neutral && { neutral }),
    kickoff: keepTactics,
    leave: keepTactics,
    sync: (engine) => syncCareerTactics(career, engine, me),
    squad: (engine, changed) =>
      buildSquadAdapter(career, engine, me, () => {
        save();
        changed();
      }),
    teams: () => setupOwnMatch(career),
    assistant: {
      substitutes: !career.ownSubs,
      // Must be called on the assistant object itself, since it updates `this.substitutes`. The
      // career holds `ownSubs` only while it is true; its absence means that the assistant
      // substitutes.
      allow(substitutes) {
        this.substitutes = substitutes;
        if (substitutes) delete career.ownSubs;
        else career.ownSubs = true;
        save();
      },
    },
    power: getTeamTalkFactor(career.coach),
    talked: (mood) => {
      recordTeamTalkDeed(career, mood);
      save();
    },
    keep(progress) {
      // Taken from the context at each call, so sides that were replaced on it since kick-off are
      // the ones stored.
      const sides = { home: context.home, away: context.away };
      const begun: LeftMatch = { rules: matchRules, owner, seed, ...sides, gate, progress };
      storeLeftMatch(begun);
    },
    ...(left && { progress: left.progress }),
  };
  return context;
}
