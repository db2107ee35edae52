/*
 * Plays one made career to its close and expects brokenRules to find nothing in it.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../src/career/testing/made_career.ts";
import { brokenRules, playSeason } from "./career_seasons.ts";

test("a season played without anyone watching breaks no rule", () => {
  const career = madeCareer("mardin");
  playSeason(career);
  expect(career.close).toBeDefined();
  expect(brokenRules(career)).toEqual([]);
});
