/*
 * Takes the manager's game in a continental cup from its setup to its consequences. An unwatched
 * game is set up, simulated with its own seed and handed to the function that applies the outcome;
 * a `MatchOutcome` from elsewhere can enter there directly. That function looks up the next game
 * again, so it has to run while the game is still the next one.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { type NextGameOf, nextGameOf } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { seedOfGame, setupMatch } from "../../career/squad/match_teams.ts";
import { competitionName } from "../../i18n/competitions.ts";
import type { ClubId } from "../../model/ids.ts";
import { foreignClubStrength } from "../../world_data/foreign_leagues/strength.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { playContinentalStep } from "../cups/continental_cup.ts";
import type { GoalEntry } from "../records.ts";
import { applyContinentalPrizes } from "./continental_prizes.ts";
import { sellCupTickets } from "./cup_crowd.ts";
import { buildTeamForEurope } from "./europe_match.ts";
import { type CupMatchSetup, feelCupMatch, simulateCupMatch, tellCupMatch } from "./own_cup_game.ts";

/** The manager's game in another continent's cup. */
export type ContinentalGame = NextGameOf<"kita">;

export function buildContinentalMatchSetup(career: Career, game: ContinentalGame): CupMatchSetup {
  const { knockout, first, neutral = false, ko } = game.match;
  return {
    ...setupMatch(career, game, (club, colours) => buildTeamForEurope(career, club, colours)),
    ...(knockout && { knockout: { final: ko?.stage === "final", ...(first && { first }) } }),
    neutral,
  };
}

/** However the match is played. */
export function getContinentalMatchSeed(career: Career, { match: { id, step } }: ContinentalGame): number {
  // Built from the cup and step alone, so the same game gets the same number each time. Step 2
  // adds 302, or 342 for "asi", which keeps equal steps of two cups apart.
  return seedOfGame(career, 300 + step + (id === "asi" ? 40 : 0));
}

/** Plays the manager's game without anybody watching; one that is his no longer is played like all others. */
export function autoPlayContinentalMatch(career: Career): GoalEntry[] {
  const game = nextGameOf(career, "kita");
  // The other leagues still have to catch up when there is no game for the manager to play.
  if (!game || isUnemployed(career)) {
    syncForeignLeagues(career);
    return [];
  }
  const setup = buildContinentalMatchSetup(career, game);
  return applyContinentalResult(career, simulateCupMatch(setup, getContinentalMatchSeed(career, game)));
}

/** Writes down how the manager's game ended, with all that follows from it, and plays the cup on. Tells who scored. */
export function applyContinentalResult(career: Career, outcome: MatchOutcome): GoalEntry[] {
  const game = nextGameOf(career, "kita");
  if (!game) return [];
  const { match, home, away } = game;
  const abroad = career.abroad!;
  const cup = abroad.conti!.find(({ id }) => id === match.id)!;
  const seed = getContinentalMatchSeed(career, game);
  const told = tellCupMatch(career, game, outcome, (club) => buildTeamForEurope(career, club), seed);
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, abroad.season);
  // Plays the whole step with the manager's result put in. It comes before the winner is read and
  // the prizes are worked out, since both depend on what it writes into the cup.
  playContinentalStep(cup, cup.year ?? abroad.season, abroad.seed, strengthOf, { home, away, ...outcome });
  const winner = match.knockout && match.tie!.winner;
  // For the manager the cup ends with a lost tie or with the final, won or lost. A first leg
  // leaves the winner undefined and so is not the last game.
  const isLast = winner !== undefined && (winner !== career.club || match.ko?.stage === "final");
  feelCupMatch(career, game, told, winner, "continent", isLast);
  // Gate money comes only from a game at the club's own ground; being named as home side at a
  // neutral venue is not enough.
  if (home === career.club && !match.neutral) {
    const name = competitionName(match.id);
    sellCupTickets(career, { cup: name, pull: 1.25, price: 1.4, seed, category: "avrupa" });
  }
  applyContinentalPrizes(career, cup, match, outcome.score);
  delete career.contiNext;
  syncForeignLeagues(career);
  return told.goals;
}
