/*
 * Answers the questions that news writers share: whether a club is the manager's, how high it
 * ranks, how far it got in Europe and who scored. The functions only read what they are given.
 * Ownership ends with unemployment, so an item about the former club then gets the league scope.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import type { GoalEntry } from "../../competitions/records.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { NewsScope } from "../records.ts";

type Reader = Pick<Career, "club" | "sacked">;

/** The manager's club, as long as he works there. */
export const isOwnClub = (career: Reader, club: ClubId): boolean =>
  club === career.club && !isUnemployed(career);

/**
 * One own club among several is enough; an empty list gives "league".
 */
export const scopeOf = (career: Reader, clubs: readonly ClubId[]): NewsScope =>
  clubs.some((club) => isOwnClub(career, club)) ? "mine" : "league";

/**
 * A club missing from the registry counts as level 0.
 */
export const levelOf = (club: ClubId): number => findClub(club)?.level ?? 0;

/** The four of whom most is expected. */
export function topFourClubs(clubs: readonly ClubId[]): ReadonlySet<ClubId> {
  // Sorts a copy, as the caller's list is readonly; equal levels keep their order in it.
  return new Set([...clubs].sort((a, b) => levelOf(b) - levelOf(a)).slice(0, 4));
}

/** Nobody there calls the season a bad one. */
export function isAmongEuropesLastFour({ euro }: Pick<Career, "euro">, club: ClubId): boolean {
  // Without European data the stage is undefined and the answer false.
  const stage = euro && europeanStatusOfClub(euro, club)?.stage;
  return stage === "sf" || stage === "final";
}

/** Up to three names, who scored most first. */
export const matchTopScorers = (match: { goals: readonly GoalEntry[] }, club?: ClubId): string[] =>
  matchScorers(match, club).slice(0, 3);

/**
 * Counts by player id, so namesakes stay apart. Goals by A, B, B give B, A; on equal counts the
 * earlier scorer comes first.
 */
export function matchScorers({ goals }: { goals: readonly GoalEntry[] }, club?: ClubId): string[] {
  const tally = new Map<string, { name: string; count: number }>();
  for (const goal of goals) {
    if (club !== undefined && goal.club !== club) continue;
    const known = tally.get(goal.player);
    if (known) known.count++;
    else tally.set(goal.player, { name: goal.name, count: 1 });
  }
  const scorers = [...tally.values()].sort((a, b) => b.count - a.count);
  return scorers.map(({ name }) => name);
}
