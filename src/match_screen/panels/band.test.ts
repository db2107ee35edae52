/*
 * Checks when a new commentary line may take the band from the one on show, depending on both
 * weights and on how long the first has stood. Each case plays two lines through a fresh match and
 * reports the time of the line left showing: 100 for the first, 101 for the second.
 */
import { expect, test } from "vitest";
import { frameAt, newTestMatch, screenOf, withHistory } from "../testing/match_fixture.ts";
import { updateCommentaryBand } from "./band.ts";

test("who reads a line is interrupted by what weighs more, who reads news by other news alone", () => {
  /** The band shows a line of one weight, and another comes so many milliseconds later. */
  const shownAfter = (first: number, weight: number, wait: number) => {
    const match = withHistory(newTestMatch(1), [frameAt(0)], []);
    const line = (t: number, weight: number) =>
      ({ t, min: "", text: String(t), kind: "info", voice: "pundit", weight }) as const;
    match.matchCommentary = { ...match.matchCommentary, lines: [line(100, first), line(101, weight)] };
    for (const t of [100, 101]) {
      match.playbackTime = t;
      // The first update falls at 5000 and the second at 5000 + wait, so a wait of 1600 gives
      // 6600.
      updateCommentaryBand(screenOf(match), 5000 + wait * (t - 100));
    }
    return match.band.line?.t;
  };
  const shown = (first: number, wait: number) =>
    [3, 4.5, 5, 6].map((weight) => shownAfter(first, weight, wait));
  expect(shown(3.5, 10)).toEqual([100, 100, 101, 101]);
  expect(shown(6, 10)).toEqual([100, 100, 100, 100]);
  // After 1600 ms weights 5 and 6 replace a line of weight 6, while 3 and 4.5 still wait; by 2000
  // ms all four do.
  expect(shown(6, 1600)).toEqual([100, 100, 101, 101]);
  expect(shown(6, 2000)).toEqual([101, 101, 101, 101]);
});
