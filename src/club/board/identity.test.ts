/*
 * Checks the rules of club identity with plain values and no career. Each case overrides a few
 * fields of a neutral season or culture, so an expected remark or change can be traced to those
 * fields. The drift test feeds each season's culture into the next, which carries the count of
 * strained seasons along.
 */
import { expect, test } from "vitest";
import type { ClubCulture, IdentityMetrics } from "../records.ts";
import { defaultClubCulture, driftCulture, reviewCulture } from "./identity.ts";

/**
 * Neutral on purpose: a youth share of 0.2 lies between the limits for blame and praise, no star
 * moves, and balance neither equals nor opposes counter.
 */
const season: IdentityMetrics = {
  youthShare: 0.2,
  starsIn: 0,
  starsOut: 0,
  play: "balance",
  met: false,
  grew: 0,
};
/**
 * Both values of 0.5 lie between the limits, so this club has no leaning.
 */
const club: ClubCulture = { play: "counter", youth: 0.5, stars: 0.5 };

test("a season is judged by what the club stands for", () => {
  const judged = (culture: Partial<ClubCulture>, metrics: Partial<IdentityMetrics>) =>
    reviewCulture({ ...club, ...culture }, { ...season, ...metrics });
  expect(judged({}, {})).toEqual({ score: 0, good: [], bad: [] });
  expect(judged({ youth: 0.55 }, { youthShare: 0.3 })).toMatchObject({ score: 0.4, good: ["playedYouth"] });
  // 0.11 is just under the limit of 0.12; the next case has the same season but a club at 0.54,
  // which does not yet trust youth.
  expect(judged({ youth: 0.55 }, { youthShare: 0.11 }).bad).toEqual(["forgotYouth"]);
  expect(judged({ youth: 0.54 }, { youthShare: 0.11 }).bad).toEqual([]);
  // The two remarks weigh 0.2 and -0.2, so the score is 0 although both are listed.
  expect(judged({ stars: 0.3 }, { starsIn: 2, starsOut: 1 })).toMatchObject({
    score: 0,
    good: ["soldWell"],
    bad: ["overspent"],
  });
  // -0.35 for the lost star and -0.25 for the style.
  expect(judged({ stars: 0.7 }, { starsOut: 1, play: "attack" })).toMatchObject({
    score: -0.6,
    bad: ["lostStar", "otherStyle"],
  });
});

test("a club changes after two seasons against its nature, and only when they come in a row", () => {
  const live = (...seasons: Partial<IdentityMetrics>[]) =>
    seasons.reduce<{ culture: ClubCulture; changed: string[] }>(
      ({ culture, changed }, metrics) => {
        const drift = driftCulture(culture, { ...season, ...metrics });
        return { culture: drift.culture, changed: [...changed, ...drift.changed] };
      },
      { culture: club, changed: [] },
    );
  const old = { youthShare: 0.05 };
  const attack = { play: "attack", met: true } as const;
  expect(live(old, old)).toMatchObject({ culture: { youth: 0.42 }, changed: ["youth"] });
  // The ordinary season between the two poor ones sets the count back to zero.
  expect(live(old, {}, old)).toMatchObject({ culture: { youth: 0.5 }, changed: [] });
  expect(live(attack, attack)).toMatchObject({ culture: { play: "attack" }, changed: ["play"] });
  // The middle season has the same style but misses its target, which also ends the run.
  expect(live(attack, { play: "attack" }, attack)).toMatchObject({ culture: { play: "counter" } });
  // 0.5 rises to 0.62, then falls to 0.5 and 0.38.
  expect(live({ grew: 1 }, { grew: -1 }, { grew: -1 })).toMatchObject({ culture: { stars: 0.38 } });
  // only the first is news: the fans expect stars already
  expect(live({ grew: 1 }, { grew: 1 }).changed).toEqual(["stars"]);
});

test("small clubs trust the young, big ones buy", () => {
  // Both calls use the same club id and so get the same noise; the difference in youth and stars
  // comes from the level.
  const small = defaultClubCulture("a", "Kontra", 8, false);
  const large = defaultClubCulture("a", "Gegenpress", 14, false);
  expect([small.play, large.play]).toEqual(["counter", "attack"]);
  expect(small.youth).toBeGreaterThan(large.youth);
  expect(small.stars).toBeLessThan(large.stars);
  expect(defaultClubCulture("a", "Kontra", 14, true).stars).toBe(0.8);
});
