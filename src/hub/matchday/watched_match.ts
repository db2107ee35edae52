import type { Career } from "../../career/career.ts";
import { getTeamTalkFactor } from "../../club/manager/coach_card.ts";
import { recordTeamTalkDeed } from "../../club/manager/weekly_care.ts";
import type { CareerMatchContext } from "../../match_screen/handlers.ts";
import type { Tactics } from "../../model/tactics.ts";
import { prepareNextMatch, setupOwnMatch } from "./own_match.ts";
import { buildSquadAdapter, syncCareerTactics } from "./squad_adapter.ts";

/** Hands the manager's next match to the match screen; `save` stores what it changes in the career. */
export function watchedMatch(career: Career, save: () => void): CareerMatchContext {
  const { home, away, me, knockout, neutral, seed, referee, story } = prepareNextMatch(career);
  const keepTactics = (tactics: Tactics) => {
    career.tactics = { ...tactics };
    save();
  };
  return {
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
    power: getTeamTalkFactor(career.coach),
    talked: (mood) => recordTeamTalkDeed(career, mood),
  };
}
