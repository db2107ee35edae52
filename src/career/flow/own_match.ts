import { type BoardsMatch, expectedPoints } from "../../club/board/confidence.ts";
import { teamStrength } from "../../competitions/leagues/quick_scores.ts";
import type { Fixture, MatchResult } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { computeMatchGate } from "../money/crowd.ts";
import { playOutScore } from "../pyramid/other_results.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import { getMyLeagueClubs } from "../pyramid/tiers.ts";
import type { MatchOutcome } from "../squad/live_result.ts";
import type { PlayerMatchLine } from "../squad/match_lines.ts";
import { buildClubTeam, simulateQuickScore } from "../squad/match_teams.ts";

/** The manager's league match as it stands before kick-off. */
export interface OwnMatch {
  fixture: Fixture;
  outcome: MatchOutcome;
  opponent: ClubId;
  isHome: boolean;
  isDerby: boolean;
  /** his club's place in the table */
  place: number;
  /** points that the board hopes for, by the strength of both sides */
  expected: number;
}

export interface PlayedMatch {
  result: MatchResult;
  /** of both sides */
  lines: PlayerMatchLine[];
}

/** Call it before any result of the round is known. */
export function prepareOwnMatch(
  career: Career,
  fixture: Fixture,
  outcome: MatchOutcome = simulateQuickScore(career, fixture),
): OwnMatch {
  const { world, club, tactics, status } = career;
  const isHome = fixture.home === club;
  const opponent = isHome ? fixture.away : fixture.home;
  const ours = teamStrength(pickLineup(world, club, tactics, undefined, { status }));
  const theirs = teamStrength(buildClubTeam(career, opponent));
  return {
    fixture,
    outcome,
    opponent,
    isHome,
    isDerby: isDerby(club, opponent),
    place: getLeaguePosition(career),
    expected: expectedPoints(ours, theirs, isHome),
  };
}

/** Of a match that nobody watched only the score is known: the rest is drawn as for every other one. */
export function playOwnMatch(
  career: Career,
  { fixture, outcome }: OwnMatch,
  random: SeededRandom,
): PlayedMatch {
  const { score, goals, lines } = outcome;
  const { round, home: homeClub, away: awayClub } = fixture;
  if (lines) return { result: { round, home: homeClub, away: awayClub, score, goals }, lines };
  const [home, away] = [buildClubTeam(career, homeClub), buildClubTeam(career, awayClub)];
  return playOutScore(fixture, home, away, score, random);
}

/** 1, 0 or -1 for the manager's club. */
export const ownFortune = ({ isHome }: OwnMatch, { result: { score } }: PlayedMatch): number =>
  Math.sign(isHome ? score[0] - score[1] : score[1] - score[0]);

/** Points of the manager's club, and what the board makes of them. */
export function boardsMatch(own: OwnMatch, played: PlayedMatch): BoardsMatch {
  const { expected, isDerby: derby } = own;
  const fortune = ownFortune(own, played);
  return { pts: fortune > 0 ? 3 : fortune < 0 ? 0 : 1, exp: expected, derby };
}

/** Spectators of a home match; the number keeps those of one season apart. */
export function countGate(
  career: Career,
  own: OwnMatch | undefined,
  isOpening: boolean,
  matchNumber: number,
): number | undefined {
  if (!own?.isHome) return undefined;
  const clubs = getMyLeagueClubs(career).length;
  const place = isOpening ? Math.ceil(clubs / 2) : own.place;
  const noise = (getSeasonSeed(career) + matchNumber * 7919) >>> 0;
  return computeMatchGate(career, own.opponent, place, own.isDerby, noise, clubs);
}
