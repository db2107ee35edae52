/*
 * Plays a test career through one season and into the next, and expects brokenRules to find
 * nothing at the close or after the summer.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../src/career/testing/made_career.ts";
import { brokenRules, goOn, playSeason } from "./seasons.ts";

test("a season played without anyone watching, and the summer after it, break no rule", () => {
  const career = madeCareer("mardin");
  playSeason(career);
  expect(career.close).toBeDefined();
  expect(brokenRules(career)).toEqual([]);
  goOn(career);
  expect(career.season).toBe(2027);
  expect(brokenRules(career)).toEqual([]);
});
