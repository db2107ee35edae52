import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { type NextGame, nextGame } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { setupMatch } from "../../career/squad/match_teams.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { foreignClubStrength } from "../../world_data/foreign_leagues/strength.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { playContinentalStep } from "../cups/continental_cup.ts";
import { applyContinentalPrizes } from "./continental_prizes.ts";
import { countCupCrowd } from "./cup_crowd.ts";
import { buildTeamForEurope } from "./europe_match.ts";
import {
  type CupMatchSetup,
  cupFortune,
  feelCupMatch,
  simulateCupMatch,
  tellCupMatch,
} from "./own_cup_game.ts";

/** The manager's game in another continent's cup. */
export type ContinentalGame = Extract<NextGame, { kind: "kita" }>;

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
  const place = 300 + step + (id === "asi" ? 40 : 0);
  return (getSeasonSeed(career) * 7919 + place * 104729) % 0x7fffffff;
}

function pendingGame(career: Career): ContinentalGame | undefined {
  const game = nextGame(career);
  return game?.kind === "kita" ? game : undefined;
}

/** Plays the manager's game without anybody watching; one that is his no longer is played like all others. */
export function autoPlayContinentalMatch(career: Career): void {
  const game = pendingGame(career);
  if (!game || isUnemployed(career)) syncForeignLeagues(career);
  else {
    const setup = buildContinentalMatchSetup(career, game);
    applyContinentalResult(career, simulateCupMatch(setup, getContinentalMatchSeed(career, game)));
  }
}

/** Writes down how the manager's game ended, with all that follows from it, and plays the cup on. */
export function applyContinentalResult(career: Career, outcome: MatchOutcome): void {
  const game = pendingGame(career);
  if (!game) return;
  const { match, home, away } = game;
  const abroad = career.abroad!;
  const cup = abroad.conti!.find(({ id }) => id === match.id)!;
  const seed = getContinentalMatchSeed(career, game);
  const random = new SeededRandom((seed ^ 0x2545f491) >>> 0);
  const { lines } = tellCupMatch(career, game, outcome, (club) => buildTeamForEurope(career, club), random);
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, abroad.season);
  playContinentalStep(cup, cup.year ?? abroad.season, abroad.seed, strengthOf, { home, away, ...outcome });
  const winner = match.knockout && match.tie!.winner;
  feelCupMatch(career, game, lines, cupFortune(career, game, outcome, winner), random, "continent");
  if (home === career.club && !match.neutral) sellTickets(career, game, seed);
  applyContinentalPrizes(career, cup, match, outcome.score);
  delete career.contiNext;
  syncForeignLeagues(career);
}

function sellTickets(career: Career, { match }: ContinentalGame, seed: number): void {
  const crowd = countCupCrowd(career, 1.25, seed);
  career.fin.crowd = crowd;
  const text = dualWith("{cup} · bilet · {crowd} seyirci", "{cup} · tickets · {crowd} crowd", {
    cup: competitionName(match.id),
    crowd: dualNumber(crowd),
  });
  const amount = (crowd * 1.4 * clubFinanceProfile(career.club).ticket) / 1e6;
  addFinanceEntry(career, career.round - 1, text, amount, "avrupa");
}
