/*
 * Plays three games by hand into a made career and checks what ratingMoment and ratingOccasion
 * tell of it. The order matters: results and history stay in the one career for the checks after
 * them, and ratingOccasion remembers its last call.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import type { Score } from "../competitions/records.ts";
import { ratingMoment, ratingOccasion } from "./rating_moment.ts";

test("a moment tells the latest result, the wins before it and what the last season brought", () => {
  const career = madeCareer("trabzonspor");
  const games = career.fixtures.filter(({ home, away }) => [home, away].includes(career.club));
  const play = (ours: number, theirs: number) => {
    // The count of results picks the next fixture, so only this club's games may be pushed.
    const fixture = games[career.results.length]!;
    const score: Score = fixture.home === career.club ? [ours, theirs] : [theirs, ours];
    career.results.push({ ...fixture, score, goals: [] });
  };
  expect(ratingMoment(career)).toMatchObject({ key: "2026:", game: null, carried: false });

  play(0, 1);
  expect(ratingMoment(career).game).toMatchObject({ gf: 0, ga: 1, streak: 0 });
  play(2, 1);
  play(3, 0);
  // Counted back from 3-0 and 2-1, the streak ends at the 0-1 defeat.
  expect(ratingMoment(career).game).toMatchObject({ gf: 3, ga: 0, streak: 2 });

  const first = ratingOccasion(career);
  const second = ratingOccasion(career);
  expect(first).toMatchObject({ previous: null, gamesPlayed: 3 });
  expect(second.previous?.key).toBe(second.moment.key);
  expect(ratingOccasion(madeCareer()).previous, "of another career").toBeNull();

  const season = { season: 2025, club: career.club, champion: true } as (typeof career.history)[number];
  career.history.push(season);
  expect(ratingMoment(career).carried).toBe(true);
});
