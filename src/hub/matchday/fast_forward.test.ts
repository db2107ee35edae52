import { expect, test } from "vitest";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { beginFastForward, fastForwardNote, fastForwardStep, myLeagueStanding } from "./fast_forward.ts";

test("the weeks run to the season's end, and the note tells what they brought", () => {
  const career = madeCareer();
  const note = (run: ReturnType<typeof beginFastForward>) =>
    withLanguage("en", () => fastForwardNote(career, run, "Why"));
  const first = beginFastForward(career);
  fastForwardStep(career, first);
  const { pos, pts } = myLeagueStanding(career);
  expect(note(first)).toMatch(
    new RegExp(`^Why · 1 matchday fast-forwarded · league ${pos}(st|nd|rd|th) \\(\\+${pts} pts\\)$`),
  );

  const rest = beginFastForward(career);
  while (fastForwardStep(career, rest)?.at !== "end") expect(rest.steps).toBeLessThan(60);
  expect(isSeasonOver(career)).toBe(true);
  expect(note(rest)).toContain(`${rest.steps} matchdays fast-forwarded · league ${pos}`);
  rest.since.season--;
  expect(note(rest)).toBe(`Why · ${rest.steps} matchdays fast-forwarded`);
});
