/*
 * Checks that every label which numbers a week uses the rounds of the manager's own league, where
 * the career's week index may differ from them. The tests build a career with madeCareer, then set
 * its round, history or round plan by hand, or play it forward. They compare the texts of the
 * promise book, the cash book and the news with formatWeek or afterWeekLabel of the expected
 * round. Some edits touch shared or remembered data, so the order of the steps inside a test
 * matters.
 */
import { expect, test } from "vitest";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { forgetAll } from "../../career/session.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { playUntil } from "../../career/testing/play_until.ts";
import { currentWeekKey, makeWeekKey } from "../../career/week_keys.ts";
import { formatWeek } from "../../i18n/labels.ts";
import { afterWeekLabel } from "../../media/news/kinds.ts";
import { addPressVow } from "../../media/press/vows.ts";
import type { PressVowKind } from "../../media/records.ts";
import { buildCareerSummary } from "../career_summary.ts";
import { promiseDateText } from "../dressing_room/promise_book.ts";
import { renderAccountBook } from "../finances/account_book.ts";
import { afterWeekInMyLeague, weekInMyLeague, weekOfRecord } from "./week_label.ts";

test("below the top league, too, every page counts the weeks by the manager's own rounds", () => {
  const career = madeCareer("bodrum");
  career.round = 20;
  const { round } = buildCareerSummary(career);
  // Without this the test could pass for the wrong reason: if the league's round were also 20, a
  // label that printed the bare week index would match.
  expect(round).toBeGreaterThan(20);
  const labels = [weekInMyLeague(career, 20), promiseDateText(career, currentWeekKey(career))];
  expect(labels).toEqual([formatWeek(round), formatWeek(round)]);
  // Week 19 is over, so its label names the last round before the one ahead. If the summary says
  // 23, the text has to contain 22.
  expect(afterWeekInMyLeague(career, { round: 19 })).toContain(String(round - 1));
});

test("a promise of a past season names no week that the manager's league never called so", () => {
  const career = madeCareer("bodrum");
  const year = { season: career.season - 1, club: career.club, from: 1, to: 34, target: 10 };
  const record = { ...year, pos: 2, pts: 67, w: 18, d: 13, l: 7 };
  const key = makeWeekKey(year.season, 30);
  career.history = [record];
  // This record has no tier, so roundOfOtherSeason takes the week itself, capped at the league's
  // number of rounds, and week 30 stays 30.
  expect(promiseDateText(career, key)).toContain(formatWeek(30));
  // With a tier the number has to come from that season's plan of the lower league, where week 30
  // carries another round.
  career.history = [{ ...record, tier: 2 }];
  expect(promiseDateText(career, key)).not.toContain("30");
});

test("a league that begins later has its first week before it, too", () => {
  const career = madeCareer("bodrum");
  // The plan has one entry for each week, listing the rounds played in it. Two empty entries in
  // front move round 1 to week 3, so weeks 1 and 2 have no round of their own.
  const plan = getMyLeagueGroup(career).at as number[][];
  plan.unshift([], []);
  career.round = 2;
  const labels = [1, 2, 3].map((week) => weekInMyLeague(career, week));
  // Nothing has been played by week 2, so the last played round is 0 and afterWeekInMyLeague falls
  // back to the plain week label.
  labels.push(afterWeekInMyLeague(career, { round: 2 }));
  // it is every career's
  plan.splice(0, 2);
  // The assertion waits until the plan is restored: a failing expect throws, and the two extra
  // weeks would then stay in the shared plan for the tests that follow.
  expect(new Set(labels)).toEqual(new Set([formatWeek(1)]));
});

test("what happened after either of a week's two games bears the number of the game", () => {
  const career = madeCareer("boluspor");
  // This week holds two league games. Each pass below plays one of them, and both leave their
  // records under round 5.
  playUntil(career, () => career.round === 5);
  const vows: PressVowKind[] = ["sign", "title"];
  const numbers = [0, 1].map(() => {
    // Read before advanceWeek, while the game about to be played is still the one ahead.
    const { round } = buildCareerSummary(career);
    const week = career.round;
    const vow = addPressVow(career, { kind: vows.pop()!, topic: "target", due: currentWeekKey(career) + 20 });
    advanceWeek(career);
    // The vow was made before the game, so its own week and midweek mark must still lead to that
    // game's number once it has been played.
    expect(promiseDateText(career, vow.at, vow.midweek)).toBe(formatWeek(round));
    addFinanceEntry(career, week, "Gelir", 1, "diger");
    expect(career.news!.at(-1)!.round).toBe(week);
    expect(getLatestWeek(career)).toBe(week);
    expect(afterWeekInMyLeague(career, career.news!.at(-1)!)).toContain(String(round));
    return round;
  });
  expect(numbers[1]).toBe(numbers[0]! + 1);
  // nor does it change with the second
  const editions = career
    .news!.filter(({ round }) => round === 5)
    .map((item) => afterWeekInMyLeague(career, item));
  // A Set keeps the order of insertion, so this also checks that the stories of the first game
  // stand before those of the second.
  expect([...new Set(editions)]).toEqual(numbers.map(afterWeekLabel));
  const booked = career.fin.ledger
    .filter(({ round }) => round === 5)
    .map((entry) => weekOfRecord(career, entry));
  expect([...new Set(booked)]).toEqual(numbers.map(formatWeek));
  // A bare week carries no midweek mark, so once it is over it takes the number of its second
  // game.
  expect(weekInMyLeague(career, 5)).toBe(formatWeek(numbers[1]!));
});

test("a club that went up or down keeps the numbers of last season's weeks", () => {
  const career = madeCareer("bodrum");
  const { club, season } = career;
  const at = getMyLeagueGroup(career).at!;
  const last = at.flat().at(-1)!;
  // More rounds than weeks means that some weeks hold two, so the last round's number cannot be
  // confused with the last week's index.
  expect(last).toBeGreaterThan(at.length);
  const year = { season, club, from: 1, to: 34, target: 10, tier: 2, pos: 1, pts: 80, w: 24, d: 8, l: 6 };
  const story = { round: at.length, season };
  // Taken while the season is still running; the same story must read the same after the club has
  // changed leagues.
  const edition = afterWeekInMyLeague(career, story);
  addFinanceEntry(career, at.length, "Prize", 1, "odul");
  addFinanceEntry(career, 0, "Summer", 1, "diger");
  career.history = [year];
  career.season++;
  // up, in a rival's place
  career.lower = career.lower.map((other) => (other === club ? career.league[0]! : other));
  // The two clubs trade places, so neither is lost or listed twice.
  career.league = [club, ...career.league.slice(1)];
  // Must follow the edits above: the weeks of a season are remembered once worked out, and
  // changing the leagues by hand does not renew them.
  forgetAll(career);
  expect(afterWeekInMyLeague(career, story)).toBe(edition);
  expect(renderAccountBook(career)).toContain(formatWeek(last));
});
