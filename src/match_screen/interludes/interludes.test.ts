/*
 * Checks that winnerOf goes by the score of the match, with null for a draw, unless the engine
 * names a winner, who then counts against the score.
 */
import { expect, test } from "vitest";
import type { MatchRun } from "../state.ts";
import { winnerOf } from "./interludes.ts";

test("whoever goes through celebrates, also after a defeat", () => {
  const after = (score: [number, number], winner: 0 | 1 | null = null) =>
    winnerOf({ engine: { score, pens: [0, 0], winner } as unknown as MatchRun["engine"] });
  expect(after([2, 1])).toBe(0);
  expect(after([1, 1])).toBeNull();
  // the first leg, or the shoot-out, says otherwise
  expect(after([2, 1], 1)).toBe(1);
  expect(after([1, 1], 1)).toBe(1);
});
