import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { currentWeekKey } from "../../career/week_keys.ts";
import { formatWeek } from "../../i18n/labels.ts";
import { buildCareerSummary } from "../career_summary.ts";
import { promiseDateText } from "../dressing_room/promise_book.ts";
import { afterWeekInMyLeague, weekInMyLeague } from "./week_label.ts";

test("below the top league, too, every page counts the weeks by the manager's own rounds", () => {
  const career = madeCareer("bodrum");
  career.round = 20;
  const { round } = buildCareerSummary(career);
  expect(round).toBeGreaterThan(20);
  const labels = [weekInMyLeague(career, 20), promiseDateText(career, currentWeekKey(career))];
  expect(labels).toEqual([formatWeek(round), formatWeek(round)]);
  expect(afterWeekInMyLeague(career, 19)).toContain(String(round - 1));
});
