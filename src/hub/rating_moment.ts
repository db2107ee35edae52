import type { Career } from "../career/career.ts";
import { listRecentResults, resultOf } from "../career/pyramid/form.ts";
import { findClub } from "../model/club_registry.ts";
import type { Kit } from "../model/kits.ts";
import { isDerby } from "../world_data/derbies.ts";

/** Where a career stands, taken after each drawing of the hub. */
export interface RatingMoment {
  /** season and latest result */
  key: string;
  /** trophies won so far */
  cups: number;
  /** the latest result from the player's side; null before the season's first */
  game: { gf: number; ga: number; derby: boolean; streak: number } | null;
  /** the season before brought a title, a promotion or a cup */
  carried: boolean;
}

/** For whoever asks players for stars. */
export interface RatingOccasion {
  /** the last moment of the same career; null for its first */
  previous: RatingMoment | null;
  moment: RatingMoment;
  gamesPlayed: number;
  colors?: Kit;
}

/** As many as no season has. */
const allGames = 99;
const latestGames = 6;

let last: { career: Career; moment: RatingMoment } | undefined;

export function ratingOccasion(career: Career): RatingOccasion {
  const moment = ratingMoment(career);
  const previous = last?.career === career ? last.moment : null;
  last = { career, moment };
  const colors = findClub(career.club)?.colors;
  return { previous, moment, gamesPlayed: countGames(career), ...(colors && { colors }) };
}

export function ratingMoment(career: Career): RatingMoment {
  const { season, trophies = [], club, history } = career;
  const games = listRecentResults(career, club, latestGames);
  const [newest] = games;
  const before = history.at(-1);
  return {
    key: `${season}:${newest ? [newest.when, newest.home, newest.away].join(":") : ""}`,
    cups: trophies.length,
    game: newest
      ? {
          gf: newest.score[newest.home === club ? 0 : 1],
          ga: newest.score[newest.home === club ? 1 : 0],
          derby: isDerby(newest.home, newest.away),
          streak: [...games, undefined].findIndex((game) => !game || resultOf(club, game) !== "G"),
        }
      : null,
    carried:
      before?.season === season - 1 &&
      before.club === club &&
      Boolean(before.champion || before.promoted || before.cups?.length),
  };
}

function countGames(career: Career): number {
  const past = career.history.reduce((sum, { w, d, l }) => sum + w + d + l, 0);
  return past + listRecentResults(career, career.club, allGames).length;
}
