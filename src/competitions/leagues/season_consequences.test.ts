/*
 * Follows what a season means for a club: the place its board asks for, the wording of that aim,
 * the change of its level afterwards and the label it then carries. Targets come from a ladder of
 * places, and the objective texts are chosen by where a target stands on such a ladder. The drift
 * tests start from one uneventful season record and override only what a case is about.
 */
import { expect, test } from "vitest";
import { type ClubSeasonRecord, driftClubLevel } from "./level_drift.ts";
import { clubStature } from "./stature.ts";
import {
  boardExpectedFinish,
  lowerTierObjective,
  lowerTierTarget,
  lowerTierTargetThresholds,
  seasonObjectiveText,
  topTierTargetThresholds,
} from "./targets.ts";

// For 18 clubs with 3 relegated the half is 9 and the last safe place 15. With 8 clubs the half is
// already 4, so no separate step for fourth is added. In the lower tier of 20, a fifth of the
// clubs is taken off to give 16.
test("a board asks for a place on the ladder of its league", () => {
  expect([
    topTierTargetThresholds(18, 3),
    topTierTargetThresholds(8, 1),
    topTierTargetThresholds(6, 1),
    lowerTierTargetThresholds(20, { up: 2, playoff: 7 }),
  ]).toEqual([
    [1, 4, 9, 15],
    [1, 4, 7],
    [1, 3, 5],
    [1, 2, 7, 10, 16],
  ]);
  const clubs = Array.from({ length: 18 }, (_, i) => `c${String(i).padStart(2, "0")}`);
  // c01 is 0.3 behind c00, less than the 0.4 that still counts as almost as good, so both are
  // asked for the title.
  const level = (club: string): number => (club === "c01" ? 14.7 : 15 - Number(club.slice(1)));
  const expected = clubs.map((club) => boardExpectedFinish(club, clubs, 3, level));
  expect(expected).toEqual([1, 1, 4, 4, 9, 9, 9, 9, 9, ...Array(9).fill(15)]);
  // Rank 5 gets the next step down, 7; rank 19 lies beyond the ladder and falls back to its last
  // step, 16.
  expect([1, 2, 5, 12, 19].map((rank) => lowerTierTarget(rank, 20, { up: 2, playoff: 7 }))).toEqual([
    1, 2, 7, 16, 16,
  ]);

  const ladder = [1, 4, 9, 15];
  expect([1, 4, 9, 15].map((target) => seasonObjectiveText(target, ladder, true, 4))).toEqual([
    ...["şampiyonluk", "ilk dört ve Avrupa kupaları", "ligi ilk dokuzda bitirmek", "ligde kalmak"],
  ]);
  // With only three places in the cups, fourth no longer promises Europe and the plain wording is
  // used.
  expect(seasonObjectiveText(4, ladder, true, 3)).toBe("ligi ilk dörtte bitirmek");
  const rules = { up: 2, playoff: 7, country: "tur" };
  expect([1, 2, 7, 10].map((place) => lowerTierObjective(place, rules))).toEqual([
    "şampiyon olarak Türkiye Ligi'ne çıkmak",
    "Türkiye Ligi'ne çıkmak",
    "Türkiye Ligi'ne çıkış play-off'una kalmak",
    "ligi ilk onda bitirmek",
  ]);
});

/**
 * The club finishes just where it was expected, so by itself this record gives no reason to rise
 * or fall.
 */
const ordinary: ClubSeasonRecord = {
  ...{ club: "a", tier: 1, n: 18, expected: 10, pos: 10 },
  ...{ promoted: false, relegated: false, cup: false, euroWin: 0 },
};

// Each row gives level, base, changes to the ordinary record and the level expected after the
// season. The last two start at or near a limit, where the result is held at 17.8 and at base
// minus three.
test.each<[string, number, number, Partial<ClubSeasonRecord>, number]>([
  ["a surprise", 12, 12, { pos: 4 }, 12.2],
  ["relegation", 11, 11, { relegated: true }, 10.7],
  ["nothing new, so it drifts back", 12, 11, {}, 11.95],
  ["the highest level is an end", 17.79, 17.79, { expected: 1, pos: 1, euro: 6, euroWin: 1 }, 17.8],
  ["three below the base is an end", 6, 9, { relegated: true }, 6],
])("a club's level after the season: %s", (_, level, base, record, after) => {
  expect(driftClubLevel(level, base, 15, { ...ordinary, ...record }, 1, 2026)).toEqual({ level: after });
});

test("one club in some hundred finds an investor or runs out of money", () => {
  let events = 0;
  for (let season = 0; season < 20000; season++) {
    // Level and base are both 12 and the season is ordinary, so the event's delta alone must
    // explain a new level.
    const { event, level } = driftClubLevel(12, 12, 15, ordinary, 7, season);
    if (!event) continue;
    events++;
    expect(level).toBeCloseTo(12 + event.delta, 5);
    expect(event.delta > 0).toBe(event.kind === "invest");
  }
  // The middle of the bounds, 100 events in 20000 seasons, is one in 200.
  expect(events).toBeGreaterThan(60);
  expect(events).toBeLessThan(140);
});

test("a club's stature depends on the best of its country", () => {
  // With a top level of 15 the limits below the continental ones are 14.2, 13.4, 12.4 and 11.6, so
  // 14.25 just makes a national giant and 12.4 sits right on its limit.
  const labels = [15.5, 14.5, 14.25, 13.5, 12.4, 12, 11.5].map((level) => clubStature(level, 15).label);
  expect(labels).toEqual([
    ...["Avrupa devi", "Avrupa'nın büyüklerinden", "Ülkesinin devi", "Ligin büyüklerinden"],
    ...["Orta ölçekli kulüp", "Küçük kulüp", "Mütevazı kulüp"],
  ]);
  // a small club of a strong league is nobody on the continent
  expect(clubStature(14.3, 17.5).label).toBe("Küçük kulüp");
  // CAF has no wording of its own and gets the general one.
  expect(clubStature(16, 15, "CAF")).toEqual({ label: "Kıta devi", phrase: "bir kıta devi" });
});
