import {
  applyContinentalResult,
  autoPlayContinentalMatch,
} from "../../competitions/in_career/continental_games.ts";
import { advanceCupRounds } from "../../competitions/in_career/cup_rounds.ts";
import { applyCupResult, autoPlayCupMatch } from "../../competitions/in_career/cup_ties.ts";
import { applyEuroResult, autoPlayEuroMatch } from "../../competitions/in_career/europe_match.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import type { GoalEntry } from "../../competitions/records.ts";
import { postOwnCupGame } from "../../media/news/cup_news.ts";
import { postEuropeanNews } from "../../media/news/europe_news.ts";
import { coolPressNews } from "../../media/news/items.ts";
import type { Career } from "../career.ts";
import { type NextGame, nextGame } from "../next_game.ts";
import { getLatestWeek } from "../pyramid/tier_weeks.ts";
import type { MatchOutcome } from "../squad/live_result.ts";

/** The manager's next game outside the league. */
export type CupGame = Exclude<NextGame, { kind: "lig" }>;

export function nextCupGame(career: Career): CupGame | undefined {
  const game = nextGame(career);
  return game?.kind === "lig" ? undefined : game;
}

/** Each competition writes down its own game, or plays it by itself, and goes on to the next one that is his. */
const owners = {
  kupa: { apply: applyCupResult, autoPlay: autoPlayCupMatch },
  avrupa: { apply: applyEuroResult, autoPlay: autoPlayEuroMatch },
  kita: { apply: applyContinentalResult, autoPlay: autoPlayContinentalMatch },
};

export function playCupGame(career: Career, game: CupGame, outcome?: MatchOutcome): GoalEntry[] {
  const owner = owners[game.kind];
  coolPressNews(career, getLatestWeek(career));
  const goals = outcome ? owner.apply(career, outcome) : owner.autoPlay(career);
  playWaitingCups(career);
  postOwnCupGame(career, getLatestWeek(career), game, goals);
  // the evening that followed has a paper of its own: by the next round it may be the second leg's turn
  postEuropeanNews(career, getLatestWeek(career));
  return goals;
}

/** The rounds that come after the manager's last game, and before his next. */
export function playWaitingCups(career: Career): void {
  advanceCupRounds(career);
  advanceEuropeanRounds(career);
}

/** Without anybody watching. */
export function playPendingCupGames(career: Career): void {
  for (let game = nextCupGame(career); game; game = nextCupGame(career)) playCupGame(career, game);
}
