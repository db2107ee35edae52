import { type Career, isUnemployed } from "../../career/career.ts";
import { findOwnCupTie } from "../../career/cups/own_games.ts";
import { nextGameOf } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { cupStageOfEvent } from "../cups/cup_rounds.ts";
import { recordCupTieResult } from "../cups/domestic_cup.ts";
import type { GoalEntry } from "../records.ts";
import { buildCupMatchSetup, buildCupTeam, type CupGame, getCupMatchSeed } from "./cup_match.ts";
import { bookCupMoney } from "./cup_money.ts";
import { reactToCupResult } from "./cup_reactions.ts";
import { advanceCupRounds } from "./cup_rounds.ts";
import { feelCupMatch, simulateCupMatch, tellCupMatch } from "./own_cup_game.ts";

/** Plays the manager's tie without anybody watching; one that is his no longer is played like all others. */
export function autoPlayCupMatch(career: Career): GoalEntry[] {
  const game = nextGameOf(career, "kupa");
  if (game && !isUnemployed(career)) return applyCupResult(career, simulateCupGame(career, game));
  advanceCupRounds(career);
  return [];
}

const simulateCupGame = (career: Career, game: CupGame): MatchOutcome =>
  simulateCupMatch(buildCupMatchSetup(career, game), getCupMatchSeed(career, game.ev));

/** The super cup, where it is still to come, counts the same bans. */
function isLastGame(career: Career, { ev, tie: { winner } }: CupGame): boolean {
  if (!cupStageOfEvent(ev) || !winner || (winner === career.club && ev !== "final")) return false;
  return !findOwnCupTie(career, "ssf") && !findOwnCupTie(career, "sfinal");
}

/** Writes down how the manager's tie ended, with all that follows from it, and plays the cup on. Tells who scored. */
export function applyCupResult(career: Career, outcome: MatchOutcome): GoalEntry[] {
  const game = nextGameOf(career, "kupa");
  if (!game) return [];
  const { ev, tie } = game;
  const seed = getCupMatchSeed(career, ev);
  const told = tellCupMatch(career, game, outcome, (club) => buildCupTeam(career, club), seed);
  recordCupTieResult(tie, ev, { ...outcome, goals: told.goals });
  feelCupMatch(career, game, told, tie.winner, "cup", isLastGame(career, game));
  bookCupMoney(career, game);
  reactToCupResult(career, game);
  advanceCupRounds(career);
  return told.goals;
}
