/*
 * Checks which games, cup runs and goals end up in a manager's record of a season.
 */
import { expect, test } from "vitest";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { recordSeasonHistory } from "./history.ts";

// The club loses all 34 games, so the losses count the weeks from his arrival: 34 - 15 + 1 is 20.
// The cup exit counts for an arrival in week 15 but not in week 16, when it was already over.
test.each([
  [1, { w: 0, l: 34, cupRun: "5. tur" }],
  [15, { w: 0, l: 20, cupRun: "5. tur" }],
  [16, { w: 0, l: 19 }],
  [30, { w: 0, l: 5 }],
])("who has come in week %i answers for what was played since", (stintFrom, his) => {
  const career = madeCareer("besiktas");
  // Being last in the league list makes the club lose throughout.
  career.league = [...career.league.filter((club) => club !== "besiktas"), "besiktas"];
  endLeagues(career);
  const tie = { home: "besiktas", away: "goztepe", score: [0, 1], winner: "goztepe" } as const;
  career.cup.rounds = [{ stage: "r5", ties: [{ ...tie, score: [...tie.score] }] }];
  career.stintFrom = stintFrom;
  recordSeasonHistory(career, 34);
  const [{ w, l, cupRun } = {}] = career.history as Partial<(typeof career.history)[0]>[];
  expect({ w, l, ...(cupRun && { cupRun }) }).toEqual(his);
});

test("the season's best scorer is who scored most for us", () => {
  const career = madeCareer("besiktas");
  endLeagues(career);
  const scored = (player: string, club: string, count: number) =>
    Array.from({ length: count }, (_, min) => ({ player, name: player, club, min: min + 1 }));
  // Player 1 has 17 goals but only 3 for the club; player 2 has 6, of which 4 are for it. Goals
  // scored for another club must not count.
  const [first, second, third] = career.results;
  first!.goals = scored("1", "besiktas", 3);
  second!.goals = scored("1", "goztepe", 14);
  third!.goals = [...scored("2", "goztepe", 2), ...scored("2", "besiktas", 4)];
  recordSeasonHistory(career, 34);
  expect(career.history.at(-1)!.top).toEqual({ name: "2", goals: 4 });
});
