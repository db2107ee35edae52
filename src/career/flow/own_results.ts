import type { ContinentalCupId, CupEventCode, GoalEntry } from "../../competitions/records.ts";
import type { ClubId, TierRound } from "../../model/ids.ts";
import { type Career, isUnemployed } from "../career.ts";
import { careerMatchdayKey } from "../next_game.ts";
import { getMyLeagueTable, type LeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture, getMyRoundsThisWeek } from "../pyramid/tier_weeks.ts";
import type { MatchOutcome } from "../squad/live_result.ts";
import { advanceWeek } from "./advance_week.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { type CupGame, nextCupGame, playCupGame } from "./cup_games.ts";

/** Whose a match is. It travels with the match, so that a late result is written nowhere else. */
export interface MatchOwner {
  club: ClubId;
  /** of its matchday */
  key: string;
}

export function ownerOfNextMatch(career: Career): MatchOwner {
  return { club: career.club, key: careerMatchdayKey(career) };
}

/** Whether the match is still the one that the manager plays next; he may have left in the middle of it. */
export function isNextMatch(career: Career, { club, key }: MatchOwner): boolean {
  return !isUnemployed(career) && career.club === club && careerMatchdayKey(career) === key;
}

/** What the results page tells of a matchday. */
export interface PlayedMatchday {
  /** the game of the domestic cups that it was */
  cup?: CupEventCode;
  /** the European evening that it was: its season and its place in `europeanCalendar` */
  europe?: { season: number; event: number };
  /** the step of another continent's cup that it was */
  continent?: { id: ContinentalCupId; step: number };
  /** of the manager's cup game */
  goals?: GoalEntry[];
  /** of the manager's league; absent when it did not play */
  round?: TierRound;
  /** the table as it stood before */
  tableBefore: LeagueTable;
}

/** Writes the result of a match that was watched, and plays the league's week around it; nothing when it came too late. */
export function recordOwnResult(
  career: Career,
  owner: MatchOwner,
  outcome: MatchOutcome,
): PlayedMatchday | undefined {
  return isNextMatch(career, owner) ? playMatchday(career, outcome) : undefined;
}

/** Plays the next matchday without anyone watching, also one that the manager's club sits out. */
export function autoPlayNextFixture(career: Career): PlayedMatchday {
  return playMatchday(career);
}

function playMatchday(career: Career, outcome?: MatchOutcome): PlayedMatchday {
  const tableBefore = getMyLeagueTable(career);
  const game = nextCupGame(career);
  if (game) {
    const place = placeOf(career, game);
    const goals = playCupGame(career, game, outcome);
    closeSeasonIfDone(career);
    return { tableBefore, ...place, goals };
  }
  const round = findNextLeagueFixture(career)?.round ?? getMyRoundsThisWeek(career).at(-1);
  advanceWeek(career, outcome);
  return { tableBefore, ...(round !== undefined && { round }) };
}

function placeOf(career: Career, game: CupGame): Pick<PlayedMatchday, "cup" | "europe" | "continent"> {
  if (game.kind === "kupa") return { cup: game.ev };
  if (game.kind === "avrupa") return { europe: { season: career.euro!.season, event: game.event } };
  const { id, step } = game.match;
  return { continent: { id, step } };
}
