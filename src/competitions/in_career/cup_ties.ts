import { type Career, isUnemployed } from "../../career/career.ts";
import { nextGame } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { SeededRandom } from "../../model/random.ts";
import { recordCupTieResult } from "../cups/domestic_cup.ts";
import { buildCupMatchSetup, buildCupTeam, type CupGame, getCupMatchSeed } from "./cup_match.ts";
import { bookCupMoney } from "./cup_money.ts";
import { reactToCupResult } from "./cup_reactions.ts";
import { advanceCupRounds } from "./cup_rounds.ts";
import { cupFortune, feelCupMatch, simulateCupMatch, tellCupMatch } from "./own_cup_game.ts";

/** The manager's cup game that is due. */
function pendingCupGame(career: Career): CupGame | undefined {
  const game = nextGame(career);
  return game?.kind === "kupa" ? game : undefined;
}

/** Plays the manager's tie without anybody watching; one that is his no longer is played like all others. */
export function autoPlayCupMatch(career: Career): void {
  const game = pendingCupGame(career);
  if (game && !isUnemployed(career)) applyCupResult(career, simulateCupGame(career, game));
  else advanceCupRounds(career);
}

const simulateCupGame = (career: Career, game: CupGame): MatchOutcome =>
  simulateCupMatch(buildCupMatchSetup(career, game), getCupMatchSeed(career, game.ev));

/** Writes down how the manager's tie ended, with all that follows from it, and plays the cup on. */
export function applyCupResult(career: Career, outcome: MatchOutcome): void {
  const game = pendingCupGame(career);
  if (!game) return;
  const { ev, tie } = game;
  const random = new SeededRandom((getCupMatchSeed(career, ev) ^ 0x2545f491) >>> 0);
  const { goals, lines } = tellCupMatch(career, game, outcome, (club) => buildCupTeam(career, club), random);
  recordCupTieResult(tie, ev, { ...outcome, goals });
  feelCupMatch(career, game, lines, cupFortune(career, game, outcome, tie.winner), random, "cup");
  bookCupMoney(career, game);
  reactToCupResult(career, game);
  advanceCupRounds(career);
}
