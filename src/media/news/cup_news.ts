import type { Career } from "../../career/career.ts";
import type { NextGame } from "../../career/next_game.ts";
import { contiFixtureScore } from "../../competitions/cups/continental_cup.ts";
import { cupFinalResult, cupFormatCountry, cupStageOfEvent } from "../../competitions/cups/cup_rounds.ts";
import type { GoalEntry, Score } from "../../competitions/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { postEuropeanNews } from "./europe_news.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";
import { isOwnClub, matchTopScorers, scopeOf } from "./scopes.ts";

type CupGame = Exclude<NextGame, { kind: "lig" }>;

/** The manager's game in a cup, as soon as it is over. */
export function postOwnCupGame(
  career: Career,
  round: Week,
  game: CupGame,
  goals: readonly GoalEntry[] = [],
): void {
  const { home, away } = game;
  if (scopeOf(career, [home, away]) !== "mine") return;
  if (game.kind === "avrupa") {
    postEuropeanNews(career, round, matchTopScorers({ goals }));
  } else if (game.kind === "kupa") {
    const { ev, tie } = game;
    const stage = cupStageOfEvent(ev);
    const { pens, winner } = tie;
    const country = cupFormatCountry(career.cup);
    if (stage === "final" || ev === "sfinal") postCupFinals(career, round);
    else {
      const cup = stage ? `kupa:${country}:${stage}` : `super:${country}`;
      const score = ev === "sf2" ? tie.second : tie.score;
      postTie(career, round, cup, { home, away, score, pens, winner, goals });
    }
  } else {
    const { match } = game;
    const cup = career.abroad?.conti?.find(({ id }) => id === match.id);
    if (!cup) return;
    const { winner, pens } = (match.knockout && match.tie) || {};
    const tie = { home, away, score: contiFixtureScore(cup, match), pens, winner, goals };
    if (match.ko?.stage === "final") postFinal(career, round, match.id, tie);
    else postTie(career, round, match.id, tie);
  }
}

interface PlayedTie {
  home: ClubId;
  away: ClubId;
  score?: Score | undefined;
  pens?: Score | undefined;
  /** once it is decided */
  winner?: ClubId | undefined;
  /** as far as they are known */
  goals?: readonly GoalEntry[] | undefined;
}

function postTie(career: Career, round: Week, cup: string, tie: PlayedTie): void {
  const { home, away, score, pens, winner, goals = [] } = tie;
  if (!score) return;
  const who = matchTopScorers({ goals });
  addNewsItem(career, round, {
    k: "tie",
    scope: "mine",
    hot: winner ? 3 : 2,
    clubs: [home, away, ...(winner ? [winner] : [])],
    n: [...score, ...(pens ?? [])],
    w: cup,
    ...(who.length > 0 && { who }),
  });
}

/** Of the country's cup and its super cup, once they are played. */
export function postCupFinals(career: Career, round: Week): void {
  const country = cupFormatCountry(career.cup);
  const final = cupFinalResult(career.cup);
  if (final) postFinal(career, round, `kupa:${country}`, final.tie);
  const superFinal = career.superCup?.final;
  if (superFinal) postFinal(career, round, `super:${country}`, superFinal);
}

function postFinal(career: Career, round: Week, cup: string, final: PlayedTie): void {
  const { home, away, winner, score, pens } = final;
  if (!winner || newsOfSeason(career, "cup").some(({ w }) => w === cup)) return;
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
