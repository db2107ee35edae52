import { type Career, isUnemployed } from "../../career/career.ts";
import { nextGame } from "../../career/next_game.ts";
import { playOutScore } from "../../career/pyramid/other_results.ts";
import { postInjuryAndBanReport } from "../../career/squad/absence_letters.ts";
import { applyCupMatchAftermath } from "../../career/squad/aftermath.ts";
import { getPlayerFitnessInfo } from "../../career/squad/injuries.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import type { PlayerMatchLine } from "../../career/squad/match_lines.ts";
import { findPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { makeInjuryModifiers, makeRecoveryRateFn } from "../../club/manager/weekly_care.ts";
import type { PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { recordCupTieResult } from "../cups/domestic_cup.ts";
import { simulateTie } from "../leagues/knockout_ties.ts";
import { simulateScore, teamStrength } from "../leagues/quick_scores.ts";
import type { GoalEntry } from "../records.ts";
import { buildCupMatchSetup, buildCupTeam, type CupGame, getCupMatchSeed } from "./cup_match.ts";
import { bookCupMoney } from "./cup_money.ts";
import { reactToCupResult } from "./cup_reactions.ts";
import { advanceCupRounds } from "./cup_rounds.ts";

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

/** The score alone: who scored is found out afterwards. */
function simulateCupGame(career: Career, game: CupGame): MatchOutcome {
  const { home, away, knockout, neutral } = buildCupMatchSetup(career, game);
  const [ours, theirs] = [teamStrength(home), teamStrength(away)];
  const random = new SeededRandom(getCupMatchSeed(career, game.ev));
  if (!knockout) return { score: simulateScore(ours, theirs, random), goals: [] };
  const { first } = knockout;
  const { score, extra, pens } = simulateTie(ours, theirs, random, { neutral, ...(first && { first }) });
  return { score, goals: [], extra, pens };
}

/** Writes down how the manager's tie ended, with all that follows from it, and plays the cup on. */
export function applyCupResult(career: Career, outcome: MatchOutcome): void {
  const game = pendingCupGame(career);
  if (!game) return;
  const { ev, tie, home } = game;
  const random = new SeededRandom((getCupMatchSeed(career, ev) ^ 0x2545f491) >>> 0);
  const { goals, lines } = outcome.lines
    ? { ...outcome, lines: outcome.lines }
    : playOut(career, game, outcome, random);
  recordCupTieResult(tie, ev, { ...outcome, goals });
  const lead = Math.sign(outcome.score[0] - outcome.score[1]) * (home === career.club ? 1 : -1);
  const fortune = tie.winner === undefined ? lead : tie.winner === career.club ? 1 : -1;
  feelCupMatch(career, game, lines, fortune, random);
  bookCupMoney(career, game);
  reactToCupResult(career, game);
  advanceCupRounds(career);
}

function playOut(
  career: Career,
  { home, away }: CupGame,
  { score }: MatchOutcome,
  random: SeededRandom,
): { goals: GoalEntry[]; lines: PlayerMatchLine[] } {
  const [ours, theirs] = [buildCupTeam(career, home), buildCupTeam(career, away)];
  const { result, lines } = playOutScore({ round: career.round, home, away }, ours, theirs, score, random);
  return { goals: result.goals, lines };
}

/** Fortune is 1 when the manager's club came out of it well, -1 when it did not. */
function feelCupMatch(
  career: Career,
  { home, away }: CupGame,
  lines: readonly PlayerMatchLine[],
  fortune: number,
  random: SeededRandom,
): void {
  const { world, status, round } = career;
  const own = new Set(getOwnSquad(career).map(({ id }) => id));
  const squads = [home, away].flatMap((side) => world.clubs[side]?.players ?? []);
  const outcomes = new Map<PlayerId, number>(squads.map(({ id }) => [id, own.has(id) ? fortune : -fortune]));
  const absences = applyCupMatchAftermath(
    status,
    // squads made for one match are forgotten after it
    lines.filter(({ id }) => findPlayer(world, id)),
    squads.map(({ id }) => id),
    outcomes,
    (id) => getPlayerFitnessInfo(career, id),
    random,
    makeRecoveryRateFn(career, own),
    "cup",
    makeInjuryModifiers(career, own),
  );
  postInjuryAndBanReport(
    career,
    round - 1,
    absences.filter(({ id }) => own.has(id)),
  );
}
