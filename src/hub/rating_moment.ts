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
  const games = listRecentResults(career, career.club, allGames);
  const moment = ratingMoment(career, games);
  const previous = last?.career === career ? last.moment : null;
  last = { career, moment };
  const colors = findClub(career.club)?.colors;
  const past = career.history.reduce((sum, { w, d, l }) => sum + w + d + l, 0);
  return { previous, moment, gamesPlayed: past + games.length, ...(colors && { colors }) };
}

/** From the season's games, newest first. */
export function ratingMoment(career: Career, games = listRecentResults(career)): RatingMoment {
  const { season, trophies = [], club, history } = career;
  const latest = games.slice(0, latestGames);
  const [newest] = latest;
  const before = history.at(-1);
  return {
    key: `${season}:${newest ? [newest.when, newest.home, newest.away].join(":") : ""}`,
    cups: trophies.length,
    game: newest
      ? {
          gf: newest.score[newest.home === club ? 0 : 1],
          ga: newest.score[newest.home === club ? 1 : 0],
          derby: isDerby(newest.home, newest.away),
          streak: [...latest, undefined].findIndex((game) => !game || resultOf(club, game) !== "G"),
        }
      : null,
    carried:
      before?.season === season - 1 &&
      before.club === club &&
      Boolean(before.champion || before.promoted || before.cups?.length),
  };
}
