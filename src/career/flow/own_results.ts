import type { ClubId, TierRound } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { careerMatchdayKey } from "../next_game.ts";
import { getMyLeagueTable, type LeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture, getMyRoundsThisWeek } from "../pyramid/tier_weeks.ts";
import type { MatchOutcome } from "../squad/live_result.ts";
import { advanceWeek } from "./advance_week.ts";

/** Whose a match is. It travels with the match, so that a late result is written nowhere else. */
export interface MatchOwner {
  club: ClubId;
  /** of its matchday */
  key: string;
}

export function ownerOfNextMatch(career: Career): MatchOwner {
  return { club: career.club, key: careerMatchdayKey(career) };
}

/** Whether the match is still the one that the manager plays next. */
export function isNextMatch(career: Career, { club, key }: MatchOwner): boolean {
  return career.club === club && careerMatchdayKey(career) === key;
}

/** What the results page tells of a matchday. */
export interface PlayedMatchday {
  /** of the manager's league; absent when it did not play */
  round?: TierRound;
  /** the table as it stood before */
  tableBefore: LeagueTable;
}

/** Writes the result of a match that was watched, and plays the week around it; nothing when it came too late. */
export function recordOwnResult(
  career: Career,
  owner: MatchOwner,
  outcome: MatchOutcome,
): PlayedMatchday | undefined {
  return isNextMatch(career, owner) ? playWeek(career, outcome) : undefined;
}

/** Plays the next matchday without anyone watching, also one that the manager's club sits out. */
export function autoPlayNextFixture(career: Career): PlayedMatchday {
  return playWeek(career);
}

function playWeek(career: Career, outcome?: MatchOutcome): PlayedMatchday {
  const tableBefore = getMyLeagueTable(career);
  const round = findNextLeagueFixture(career)?.round ?? getMyRoundsThisWeek(career).at(-1);
  advanceWeek(career, outcome);
  return { tableBefore, ...(round !== undefined && { round }) };
}
