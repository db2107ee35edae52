/*
 * Posts a story for each cup final that has a winner and hands the manager's European games on to
 * `postEuropeanNews`. Finals of the country's cup, its super cup and the continental cups abroad
 * all end in `postFinal`, which tells each cup once a season by the key in `w`. Posting the same
 * final again in that season therefore adds nothing.
 */
import type { Career } from "../../career/career.ts";
import type { NextGame } from "../../career/next_game.ts";
import { contiFixtureScore } from "../../competitions/cups/continental_cup.ts";
import { cupFinalResult, cupFormatCountry } from "../../competitions/cups/cup_rounds.ts";
import type { GoalEntry, Score } from "../../competitions/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { postEuropeanNews } from "./europe_news.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";
import { isOwnClub, matchScorers, scopeOf } from "./scopes.ts";

type CupGame = Exclude<NextGame, { kind: "lig" }>;

/** The manager's European evenings and finals, as soon as they are over: after the league's last round no paper follows. */
export function postOwnCupGame(
  career: Career,
  round: Week,
  game: CupGame,
  goals: readonly GoalEntry[] = [],
): void {
  const { home, away } = game;
  if (scopeOf(career, [home, away]) !== "mine") return;
  if (game.kind === "avrupa") postEuropeanNews(career, round, matchScorers({ goals }));
  else if (game.kind === "kupa") postCupFinals(career, round);
  else {
    // With the league excluded by `CupGame` and two kinds handled above, what remains carries a
    // `match`; its cup is looked up by id because the score needs both.
    const { match } = game;
    const cup = career.abroad?.conti?.find(({ id }) => id === match.id);
    if (!cup || match.ko?.stage !== "final") return;
    // Without a tie there is no winner, and `postFinal` then posts nothing.
    const { winner, pens } = match.tie ?? {};
    postFinal(career, round, match.id, { home, away, score: contiFixtureScore(cup, match), pens, winner });
  }
}

interface PlayedFinal {
  home: ClubId;
  away: ClubId;
  score?: Score | undefined;
  pens?: Score | undefined;
  /** once it is decided */
  winner?: ClubId | undefined;
}

/** Of the country's cup and its super cup, once they are played. */
export function postCupFinals(career: Career, round: Week): void {
  const country = cupFormatCountry(career.cup);
  const final = cupFinalResult(career.cup);
  if (final) postFinal(career, round, `kupa:${country}`, final.tie);
  const superFinal = career.superCup?.final;
  // The prefix keeps this key apart from the cup's, so one country can have both stories in a
  // season.
  if (superFinal) postFinal(career, round, `super:${country}`, superFinal);
}

function postFinal(career: Career, round: Week, cup: string, final: PlayedFinal): void {
  const { home, away, winner, score, pens } = final;
  if (!winner || newsOfSeason(career, "cup").some(({ w }) => w === cup)) return;
  // Scores come in home and away order, but the story names the winner first. If the away side
  // wins 4-3 on penalties after 1-1, `n` becomes [1, 1, 4, 3]; without penalties it has two
  // numbers.
  const winnerFirst = ([a, b]: Score): Score => (winner === home ? [a, b] : [b, a]);
  addNewsItem(career, round, {
    k: "cup",
    scope: scopeOf(career, [home, away]),
    hot: isOwnClub(career, winner) ? 3 : 2,
    clubs: [winner, winner === home ? away : home],
    ...(score && { n: [...winnerFirst(score), ...(pens ? winnerFirst(pens) : [])] }),
    w: cup,
  });
}
