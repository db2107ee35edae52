/*
 * Pins the arithmetic of a manager's name to exact figures, from old honours through the close of
 * a season to the words for each band. The careers are bare objects with little more than the
 * fields under test, and one builder makes their history entries. The first case keeps adding to a
 * single history, so its later totals build on the earlier ones.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { applyLevelOverrides } from "../../model/club_registry.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { SeasonHistoryEntry, TargetVerdict } from "./records.ts";
import {
  closeReputation,
  computeHonoursPoints,
  computeInexperiencePenalty,
  describeReputation,
  reputationFloor,
  scoreHonoursForJobOffers,
  updateManagerReputation,
} from "./reputation.ts";

/**
 * `what` is spread last and wins; an entry without `tier`, `verdict` or `cups` counts as a
 * top-tier season with no target met and no cup.
 */
const past = (season: number, what: Partial<SeasonHistoryEntry>): SeasonHistoryEntry => ({
  ...{ season, club: "galatasaray", from: 1, to: 34, pos: 1, pts: 80, w: 25, d: 5, l: 4, target: 1 },
  ...what,
});

test("what he has won fades, and a season that cost him the job impresses nobody", () => {
  applyLevelOverrides({ galatasaray: 16 });
  const career = { season: 2036, history: [past(2026, { champion: true })] };
  // Level 16 gives full weight, so the title is worth 7 + 9 = 16; ten years on, 16 * 0.92^10 is
  // about 6.95.
  expect(computeHonoursPoints(career)).toBe(7);
  expect(scoreHonoursForJobOffers(career)).toBe(0.5);
  career.history.push(past(2035, { sacked: true, cups: ["ucl"] }));
  expect(computeHonoursPoints(career)).toBe(29);
  expect(reputationFloor(career)).toBe(54);
  expect(scoreHonoursForJobOffers(career)).toBe(0.5);
  // Four years back still has full weight: 0.5 for the second-tier title, 0.5 for promotion, 0.25
  // for the target.
  career.history.push(past(2032, { club: "corum", tier: 2, champion: true, promoted: true, verdict: "met" }));
  expect(scoreHonoursForJobOffers(career)).toBe(1.75);
  expect(scoreHonoursForJobOffers(career, "corum")).toBe(1.25);
  applyLevelOverrides();
});

test("whoever loses every match makes no name by it, however little he had; a target met lifts him at once", () => {
  const after = (rep: number, verdict: TargetVerdict, w: number) => {
    const career = { club: "corum", season: 2026, rep, history: [past(2026, { club: "corum", verdict, w })] };
    closeReputation(career as Career, verdict, false);
    return career.rep;
  };
  expect(after(10, "missed", 0)).toBe(10);
  expect(after(10, "missed", 8)).toBeLessThan(22);
  expect(after(23, "far", 0), "the floor holds").toBe(22);
  // The met target is itself worth 0.8 points, which makes the floor round(22 + 0.88) = 23.
  expect(after(10, "met", 12)).toBeGreaterThanOrEqual(22);
});

test("a season moves his name a third of the way, within bounds", () => {
  // The goal is 60 + 12 + 15 = 87, and a third of the 57 missing is 19.
  expect(updateManagerReputation(30, 60, "met", true)).toBe(49);
  expect(updateManagerReputation(30, 60, "far", false)).toBe(35);
  expect(updateManagerReputation(94, 95, "met", true, 30)).toBe(95);
  expect([19, 20, 74, 75].map(describeReputation)).toEqual([
    "tanınmıyor",
    "yerel",
    "kıtasal",
    "dünyaca ünlü",
  ]);
  const famous = clubReputation("galatasaray");
  expect(computeInexperiencePenalty("galatasaray", 8)).toBe(12);
  expect(computeInexperiencePenalty("galatasaray", famous - 30)).toBe(1);
  expect(computeInexperiencePenalty("galatasaray", 8, "zero")).toBe(0);
});
