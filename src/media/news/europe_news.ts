import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { europeanCalendar } from "../../competitions/calendar/european_calendar.ts";
import { euroFixtureScore, europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type { EuropeanFixture } from "../../competitions/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { squadCountry } from "../../world_data/world_queries.ts";
import { addNewsItem } from "./items.ts";
import { scopeOf } from "./scopes.ts";

/**
 * The European evenings since the last paper, as far as clubs of the country were on the pitch, and all finals.
 * `scorers` are those of the manager's game.
 */
export function postEuropeanNews(career: Career, round: Week, scorers: string[] = []): void {
  const { euro } = career;
  if (!euro) return;
  const { next } = euro;
  const known = career.newsEuro ?? Math.max(0, next - 2);
  // a new season stands before the place where the old one was left
  for (let event = known > next ? 0 : known; event < next; event++)
    postEvening(career, round, event, scorers);
  career.newsEuro = next;
}

function postEvening(career: Career, round: Week, event: number, scorers: string[]): void {
  const isHome = isFromHere(career);
  const games = europeanFixturesForEvent(career.euro!, event).filter(
    ({ played, home, away, stage }) => played && (stage === "final" || isHome(home) || isHome(away)),
  );
  const isStory = (game: EuropeanFixture): boolean =>
    game.knockout === true || scopeOf(career, [game.home, game.away]) === "mine";
  const others = games.filter((game) => !isStory(game));
  // a list of one is a story
  for (const game of others.length === 1 ? games : games.filter(isStory))
    postGame(career, round, game, scorers);
  if (others.length < 2) return;
  // the headline counts the wins of the whole evening, so his own game is among them
  const lines = games.map((game) => {
    const { home, away } = game;
    const [a, b] = euroFixtureScore(game);
    // of two from here the winner counts
    return isHome(home) && (a >= b || !isHome(away))
      ? { clubs: [home, away], n: [a, b], isAway: 0 }
      : { clubs: [away, home], n: [b, a], isAway: 1 };
  });
  addNewsItem(career, round, {
    k: "eurodigest",
    scope: "league",
    hot: 1,
    clubs: lines.flatMap(({ clubs }) => clubs),
    n: [...lines.flatMap(({ n }) => n), ...lines.map(({ isAway }) => isAway)],
    w: europeanCalendar[event]!.ev,
  });
}

function isFromHere(career: Career): (club: ClubId) => boolean {
  const country = getCareerCountry(career);
  return (club) => squadCountry(club) === country;
}

/** The aggregate, and the penalties if it came to them. */
function decisionOf(game: EuropeanFixture): number[] {
  const { first = [0, 0], tie } = game;
  const [a, b] = euroFixtureScore(game);
  return [a + first[0], b + first[1], ...(tie?.pens ?? [])];
}

const notableStages: readonly string[] = ["po", "kpo", "r16", "qf", "sf", "final"];

function postGame(career: Career, round: Week, game: EuropeanFixture, scorers: string[]): void {
  const { cup, stage, home, away, knockout, tie } = game;
  const winner = knockout && tie?.winner;
  const scope = [home, away].some(isFromHere(career)) ? scopeOf(career, [home, away]) : "world";
  const isNotable = scope === "mine" || (winner !== undefined && notableStages.includes(stage));
  addNewsItem(career, round, {
    k: "euro",
    scope,
    hot: winner === career.club && stage === "final" ? 3 : isNotable ? 2 : 1,
    clubs: [home, away, ...(winner ? [winner] : [])],
    n: [...euroFixtureScore(game), ...(winner ? decisionOf(game) : [])],
    w: `${cup}:${stage}`,
    ...(scope === "mine" && scorers.length > 0 && { who: scorers }),
  });
}
