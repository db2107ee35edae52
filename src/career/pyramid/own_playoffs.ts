import type { Day } from "../../competitions/calendar/days.ts";
import { gameScoreText } from "../../competitions/leagues/knockout_ties.ts";
import type { PlannedTie, PlayedTie } from "../../competitions/leagues/play_offs.ts";
import type { PlayoffGame, PlayoffStage, Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import { type Career, isUnemployed } from "../career.ts";
import { rememberedFrom } from "../session.ts";
import { closeDeepTiers } from "./close_deep_tiers.ts";
import { closeTopTiers } from "./close_top_tiers.ts";
import { getMyRoundDay } from "./dates.ts";
import { isSeasonOver } from "./league_format.ts";
import { isOurs } from "./tier_weeks.ts";
import { getMyLeagueRounds } from "./tiers.ts";

/*
 * The promotion play-offs are drawn from the final tables, and all of them come out the same however often that is done.
 * So nothing is kept of them but the games that the manager's club has played: they take the place of what was drawn.
 */

/** What the manager's club plays next in the play-offs. */
export interface PlayoffFixture {
  home: ClubId;
  away: ClubId;
  stage: PlayoffStage;
  /** of a tie of two */
  leg?: 1 | 2;
  /** the first leg, with the goals of this match's home side first */
  first?: Score;
  neutral?: true;
}

/** After the last round, if the club is in them. Tells whether it is. */
export function openOwnPlayoffs(career: Career): boolean {
  if (career.playoffs || career.close || isUnemployed(career) || !isSeasonOver(career)) return false;
  career.playoffs = [];
  if (nextPlayoffFixture(career)) return true;
  delete career.playoffs;
  return false;
}

export function nextPlayoffFixture(career: Career): PlayoffFixture | undefined {
  const { playoffs, close } = career;
  if (!playoffs || close || isUnemployed(career)) return undefined;
  return rememberedFrom(career, "playoffs", [playoffs, playoffs.length], () => {
    let next: PlayoffFixture | undefined;
    const look: PlayedTie = (tie) => {
      const end = endOfTie(playoffs, tie);
      // what is drawn behind an open tie of ours is not true yet
      if (!end && isOurs(career, tie)) next ??= fixtureOf(playoffs, tie);
      return end;
    };
    closeTopTiers(career, look);
    closeDeepTiers(career, look);
    return next;
  });
}

/** For the season's close. */
export const ownPlayoffTies =
  ({ playoffs = [] }: Career): PlayedTie =>
  (tie) =>
    endOfTie(playoffs, tie);

const gameAt = (games: readonly PlayoffGame[], home: ClubId, away: ClubId): PlayoffGame | undefined =>
  games.find((game) => game.home === home && game.away === away);

function endOfTie(games: readonly PlayoffGame[], { home, away, legs }: PlannedTie): ReturnType<PlayedTie> {
  const first = gameAt(games, home, away);
  if (!first) return undefined;
  if (legs === 1) return { score: gameScoreText(first), winner: playoffWinner(first) };
  const second = gameAt(games, away, home);
  return (
    second && {
      score: `${first.score.join("-")}, ${gameScoreText(second)}`,
      winner: playoffWinner(second, [first.score[1], first.score[0]]),
    }
  );
}

/** `first` are the goals of the first leg, those of this home side first. */
export function playoffWinner(
  { home, away, score, pens }: PlayoffGame,
  first: Readonly<Score> = [0, 0],
): ClubId {
  const lead = score[0] + first[0] - score[1] - first[1] || (pens ? pens[0] - pens[1] : 0);
  return lead > 0 ? home : away;
}

function fixtureOf(
  games: readonly PlayoffGame[],
  { stage, home, away, legs, neutral }: PlannedTie,
): PlayoffFixture {
  if (legs === 1) return { stage, home, away, ...(neutral && { neutral }) };
  const first = gameAt(games, home, away)?.score;
  return first
    ? { stage, home: away, away: home, leg: 2, first: [first[1], first[0]] }
    : { stage, home, away, leg: 1 };
}

const daysBetween = 4;

/** They follow the league's last round closely. The next game's, if none is asked for; the first is 0. */
export const getPlayoffDay = (career: Career, game = career.playoffs?.length ?? 0): Day =>
  getMyRoundDay(career, getMyLeagueRounds(career)) + daysBetween * (game + 1);
