/*
 * Checks the two rules behind asking for a rating: a table of earlier and later career moments for
 * isRatingMoment, and the limits of shouldAskForRating under a fixed clock.
 */
import { expect, test, vi } from "vitest";
import { isRatingMoment, type RatingMoment, shouldAskForRating } from "./rating_rules.ts";

const before: RatingMoment = { key: "2026:a", cups: 1, game: null, carried: false };
/**
 * The key differs from the one in before, which marks a new result; with equal keys and cups
 * isRatingMoment answers false at once.
 */
const game = (gf: number, ga: number, derby = false, streak = 1): RatingMoment => ({
  ...before,
  key: "2026:b",
  game: { gf, ga, derby, streak },
});

test.each<[string, RatingMoment | null, RatingMoment, boolean]>([
  ["a clear win", before, game(3, 1), true],
  ["a narrow win", before, game(1, 0), false],
  ["a narrow derby win", before, game(1, 0, true), true],
  ["the third win in a row", before, game(1, 0, false, 3), true],
  ["a derby draw", before, game(1, 1, true), false],
  ["a trophy won with a draw", before, { ...game(1, 1), cups: 2 }, true],
  ["a trophy won in a defeat", before, { ...game(0, 1), cups: 2 }, false],
  ["a season after a good one", before, { ...before, key: "2027:", carried: true }, true],
  ["nothing new", game(3, 0), game(3, 0), false],
  ["the first look of a run", null, game(3, 0), false],
])("%s", (_, previous, moment, good) => {
  expect(isRatingMoment(previous, moment)).toBe(good);
});

test("asks seldom, and never again after a good rating", () => {
  const day = 24 * 3600 * 1000;
  vi.spyOn(Date, "now").mockReturnValue(100 * day);
  // Day 30 is 70 days before the fixed day 100, beyond the 60 days of rest. Day 41 below leaves
  // 59, one too few.
  const asked = { stars: 0, asked: 1, askedAt: 30 * day };
  expect(shouldAskForRating(asked, 15)).toBe(true);
  expect(shouldAskForRating(asked, 14)).toBe(false);
  expect(shouldAskForRating({ ...asked, askedAt: 41 * day }, 15)).toBe(false);
  expect(shouldAskForRating({ ...asked, asked: 3 }, 15)).toBe(false);
  expect(shouldAskForRating({ ...asked, stars: 3 }, 15)).toBe(true);
  expect(shouldAskForRating({ ...asked, stars: 4 }, 15)).toBe(false);
});
