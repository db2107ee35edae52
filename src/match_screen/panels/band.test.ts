import { expect, test } from "vitest";
import { frameAt, newTestMatch, screenOf, withHistory } from "../testing/match_fixture.ts";
import { updateCommentaryBand } from "./band.ts";

test("who has just begun to read a line is interrupted by goals and whistles alone", () => {
  const shownAfter = (weight: number) => {
    const match = withHistory(newTestMatch(1), [frameAt(0)], []);
    const line = (t: number, weight: number) =>
      ({ t, min: "", text: String(t), kind: "info", voice: "pundit", weight }) as const;
    match.matchCommentary = { ...match.matchCommentary, lines: [line(100, 3.5), line(101, weight)] };
    for (const t of [100, 101]) {
      match.playbackTime = t;
      updateCommentaryBand(screenOf(match), 10 * t);
    }
    return match.band.line?.t;
  };
  expect([3, 4.5, 5, 6].map(shownAfter)).toEqual([100, 100, 101, 101]);
});
