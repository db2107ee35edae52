/*
 * Runs the level drift on a made-up season that turns the top league upside down, then checks the
 * new levels, the values kept in the career and the letter that follows. The drift changes what
 * findClub returns for the whole module, so the old levels are noted first and the overrides
 * cleared at the end.
 */
import { afterEach, expect, test } from "vitest";
import type { MatchResult } from "../../competitions/records.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { applyLevelOverrides, findClub, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import type { Career } from "../career.ts";
import type { SeasonClose } from "../records.ts";
import { postClubLevelNews } from "./club_level_news.ts";
import { driftClubLevels } from "./club_levels.ts";

// Overrides outlive a test, even a failed one, and would leak into the next.
afterEach(() => applyLevelOverrides());

/** A season in which the clubs of the top league finish in the order given. */
function seasonOf(order: readonly string[], club: string): [Career, SeasonClose] {
  // Each club beats all those listed after it, so four clubs give six matches and 3, 2, 1 and 0
  // wins, which makes the table follow the order.
  const results = order.flatMap((home, i) =>
    order.slice(i + 1).map((away): MatchResult => ({ round: 1, home, away, score: [1, 0], goals: [] })),
  );
  const lower = secondTierClubs.map(({ id }) => id);
  const career = { season: 2026, seed: 3, club, league: [...order], lower, results, world: {}, inbox: [] };
  const close = {
    relegated: order.slice(-3),
    lower: { promoted: lower.slice(0, 3), table: lower.map((id) => ({ club: id })) },
  };
  // The casts are needed because both objects hold just a part of their types' fields.
  return [career as unknown as Career, close as unknown as SeasonClose];
}

test("clubs grow with success and fall with failure, and their own levels stay behind the career's", () => {
  // The copy matters: sort works in place and would reorder the registry's shared list.
  const strongestFirst = [...topTierClubs].sort((a, b) => b.level - a.level).map(({ id }) => id);
  const upsideDown = [...strongestFirst].reverse();
  // The weakest club becomes champion and the strongest finishes last, among the relegated.
  const [humble, giant] = [upsideDown[0]!, strongestFirst[0]!];
  const before = new Map([humble, giant].map((id) => [id, findClub(id)!.level]));
  const [career, close] = seasonOf(upsideDown, humble);
  const drift = driftClubLevels(career, close);
  expect(findClub(humble)!.level).toBeCloseTo(before.get(humble)! + 0.35, 5);
  expect(findClub(giant)!.level).toBeLessThan(before.get(giant)! - 0.4);
  expect(drift.mine).toEqual({ from: before.get(humble), to: findClub(humble)!.level });
  // The career keeps the level from before the drift next to the new one, for the same set of
  // clubs.
  expect(career.levelBase![humble]).toBe(before.get(humble));
  expect(Object.keys(career.levels!).sort()).toEqual(Object.keys(career.levelBase!).sort());

  postClubLevelNews(career, drift);
  expect(career.inbox.map(({ title }) => resolveDualText(title))).toContain("Kulübümüz büyüyor");
  expect(resolveDualText(career.inbox[0]!.body[0]!)).toMatch(/yaklaşık %\d+ arttı/);

  // the greatest earn no less for a little less fame
  career.inbox = [];
  // A fall of 0.2 is large enough to be noticed, so it is the budget change rounding to 0 percent
  // that keeps the inbox empty.
  postClubLevelNews(career, { events: [], mine: { from: 17.6, to: 17.4 } });
  expect(career.inbox).toEqual([]);

  // With the overrides gone the old level shows again, which proves that the drift left the
  // registry's own value alone.
  applyLevelOverrides();
  expect(findClub(humble)!.level).toBe(before.get(humble));
});
