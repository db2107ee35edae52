import { afterEach, expect, test, vi } from "vitest";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { getMyLeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { madeCareer } from "../testing/made_career.ts";
import { playUntil } from "../testing/play_until.ts";
import { advanceWeek } from "./advance_week.ts";
import { createCareer } from "./create_career.ts";

afterEach(() => {
  vi.unstubAllGlobals();
});

function win(career: Career): void {
  const fixture = findNextLeagueFixture(career)!;
  advanceWeek(career, { score: fixture.home === career.club ? [2, 0] : [0, 2], goals: [] });
}

test("the board celebrates the title in the week in which nobody can take it away any more", () => {
  const career = madeCareer();
  const isTold = () => career.inbox.some(({ title }) => title.includes("Şampiyonuz!"));
  playUntil(career, isTold, () => {
    win(career);
    const [first, second] = getMyLeagueTable(career);
    const left = 34 - first!.p;
    expect(left).toBeGreaterThan(0);
    expect(isTold()).toBe(first!.pts - second!.pts > 3 * left);
  });
  win(career);
  expect(career.inbox.filter(({ title }) => title.includes("Şampiyonuz!"))).toHaveLength(1);
});

test("whose points are halved as the league splits is told so", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const file = (await loadCountry("aut"))!;
  const [club] = file.leagues[0]!.clubs;
  const career = createCareer(club!, "", buildNationWorld(7, file), 7, new Date(Date.UTC(2026, 7, 1)));
  let before = 0;
  const points = () => getMyLeagueTable(career).find((row) => row.club === club)!.pts;
  playUntil(
    career,
    () => Boolean(career.split),
    () => {
      win(career);
      before += 3;
    },
  );
  const letter = career.inbox.find(({ title }) => title.includes("Şampiyonluk grubundayız"))!;
  expect(letter.body.join()).toContain(`${before} puanımız ${points()} oldu`);
  expect(points()).toBe(Math.floor(before / 2));
});
