/*
 * Judges one own game outside the league and names its competition. A domestic cup event is looked
 * up among the career's ties, and a game abroad is searched for only when the matchday has no such
 * event. Both paths end in tieVerdict or, for a numbered matchday abroad, resultVerdict.
 */
import type { Career } from "../../career/career.ts";
import { cupStageTies, getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import type { PlayedMatchday } from "../../career/flow/own_results.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import type { CupEventCode } from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import type { ClubId } from "../../model/ids.ts";
import type { AbroadGame } from "../cups/abroad_game.ts";
import { findOwnGameAbroad } from "../cups/abroad_results.ts";
import { resultVerdict, tieVerdict, type Verdict } from "./verdicts.ts";

/** How a game outside the league went for us. */
export interface CupVerdict {
  /** the competition's name */
  cup: string;
  verdict: Verdict;
  /** of a league phase or a group */
  isMatchday: boolean;
}

/** Nothing for a matchday of the league. */
export function verdictOnCupGame(career: Career, played: PlayedMatchday): CupVerdict | undefined {
  const { cup: ev } = played;
  if (ev) {
    const verdict = verdictOnCupTie(career, ev);
    // An event without a cup stage is taken as a super cup one, and the name is resolved to a
    // single language only here.
    const name = cupStageOfEvent(ev) ? getCupName(career) : getSuperCupName(career);
    return verdict && { cup: resolveDualText(name), verdict, isMatchday: false };
  }
  const game = findOwnGameAbroad(career, played);
  if (!game) return undefined;
  const { cup, matchday } = game;
  return {
    cup: competitionName(cup),
    verdict: verdictAbroad(career.club, game),
    isMatchday: matchday !== undefined,
  };
}

export function verdictOnCupTie(career: Career, ev: CupEventCode): Verdict | undefined {
  const tie = cupStageTies(career, ev).find((game) => isOurs(career, game));
  // After "sf1" a recorded winner is withheld, so the tie is judged as still undecided.
  const winner = ev === "sf1" ? undefined : tie?.winner;
  // Without a tie of ours the result is undefined, which verdictOnCupGame passes on instead of a
  // verdict.
  return tie && tieVerdict(career.club, winner, ev === "final" || ev === "sfinal");
}

export function verdictAbroad(club: ClubId, game: AbroadGame): Verdict {
  const { matchday, knockout, isFinal, tie } = game;
  // A matchday counts by its own score; any other game by who won the tie.
  if (matchday) return resultVerdict(resultOf(club, game));
  return tieVerdict(club, knockout && tie?.winner, isFinal);
}
