/*
 * Checks the wording of injury and ban letters by posting reports into a made career and reading
 * the newest inbox message in English. Each `told` helper adds another letter to the same career,
 * so only the last one counts, and the tests change the career between calls to move the season
 * on.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../../i18n/language.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { postInjuryAndBanReport } from "./absence_letters.ts";
import type { Absence } from "./aftermath.ts";

test("a man who is banned elsewhere is free for the league, for which the team stays as it is", () => {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[0]!;
  const told = (comp: Absence["comp"]) =>
    withLanguage("en", () => {
      postInjuryAndBanReport(career, 3, [{ id, why: "straight", games: 2, comp }]);
      return career.inbox.at(-1)!.body.join(" ");
    });
  // The `$` matters: it shows that no sentence about the team follows the ban.
  expect(told("europe")).toMatch(/banned for 2 European games\.$/);
  expect(told("cup")).toMatch(/banned for 2 cup games\.$/);
  expect(told("league")).toMatch(/banned for 2 league games\. I've picked the team accordingly/);
});

test("an injury names the games that he misses: in the summer all until the league begins, at the season's end none", () => {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[0]!;
  const told = () =>
    withLanguage("en", () => {
      postInjuryAndBanReport(career, 3, [{ id, why: "injury", games: 6, injury: "", comp: "league" }]);
      return career.inbox.at(-1)!.body.join(" ");
    });
  expect(told()).toContain("out until the league begins, and then for 6 league games");
  // One result is enough to lift the last played round from 0 to 1, which ends the wording for the
  // summer.
  career.results = [{ round: 1, home: career.club, away: "goztepe", score: [0, 0], goals: [] }];
  expect(told()).toContain("out for 6 league games");
  endLeagues(career);
  expect(told()).not.toContain("6");
});

test("a ban for yellow cards names their number where that explains it", () => {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[0]!;
  const told = (ycards: number) =>
    withLanguage("en", () => {
      career.status[id]!.ycards = ycards;
      postInjuryAndBanReport(career, 3, [{ id, why: "yellows", games: 1, comp: "league" }]);
      return career.inbox.at(-1)!.body.join(" ");
    });
  // 8 is a multiple of `yellowsForBan` and 6 isn't, so the two calls take different branches.
  expect(told(8)).toContain("his 8th yellow card");
  // two of them were a sending-off
  expect(told(6)).toContain("another yellow card");
});
