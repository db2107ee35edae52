import { expect, test } from "vitest";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { findNextLeagueFixture } from "../../career/pyramid/tier_weeks.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { buildMatchStory } from "./match_story.ts";

test("a story tells what the league has seen so far, and no places before the first games", () => {
  const career = madeCareer();
  const first = findNextLeagueFixture(career)!;
  const opening = buildMatchStory(career, first.home, first.away);
  expect(opening).toMatchObject({ derby: false, form: ["", ""], goals: {} });
  expect(opening).not.toHaveProperty("table");

  for (let week = 1; week <= 6; week++) advanceWeek(career);
  const { home, away } = findNextLeagueFixture(career)!;
  const { form, goals = {}, table, teams, gate } = buildMatchStory(career, home, away);
  const scored = career.results.reduce((sum, { goals }) => sum + goals.length, 0);
  expect(Object.values(goals!).reduce((sum, count) => sum + count, 0)).toBe(scored);
  expect(teams).toBe(career.league.length);
  expect(table![0].pos).not.toBe(table![1].pos);
  expect(gate!.fill).toBeGreaterThan(0.1);
  // newest last: the voice reads it from left to right
  const latest = career.results.find((game) => game.round === 6 && [game.home, game.away].includes(home))!;
  const lead = (latest.score[0] - latest.score[1]) * (latest.home === home ? 1 : -1);
  expect(form![0].at(-1)).toBe(lead > 0 ? "G" : lead < 0 ? "M" : "B");
  expect(form![0]).toHaveLength(5);
});
