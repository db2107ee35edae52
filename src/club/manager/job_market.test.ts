/*
 * Checks which clubs a manager hears from, depending on his tier, his past and how he left. Each
 * case starts from the same small country, halfway through a season, and compares the tiers of the
 * clubs found with those expected. The clubs that call and those that take an application must
 * span the same tiers.
 */
import { afterEach, expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { createCareer } from "../../career/flow/create_career.ts";
import { getCurrentTierOfClub } from "../../career/pyramid/tiers.ts";
import type { SeasonClose } from "../../career/records.ts";
import { endLeagues } from "../../career/testing/made_career.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { countryFile } from "../../world_data/people/people_fixture.ts";
import { getApplicationStatus } from "./applications.ts";
import { resignJob } from "./dismissal.ts";
import { jobMarketClubs } from "./job_market.ts";
import type { SeasonHistoryEntry } from "./records.ts";

// The active career is shared by the tests, so it is reset after each one.
afterEach(() => activateCareer());

/** Half a season in a country of five tiers; each league ends in the order of the clubs' names. */
function careerAt(club: string): Career {
  // Levels fall from tier to tier without overlap: the top tier runs from 13 down to 12.125, and
  // the second starts at 11.
  const leagues = [1, 2, 3, 4, 5].map((tier) => ({
    tier,
    clubs: Array.from({ length: 8 }, (_, i) => ({ name: `t${tier}x${i}`, level: 15 - 2 * tier - i / 8 })),
  }));
  const career = createCareer(`geo.${club}`, "A", buildNationWorld(3, countryFile(leagues)), 3);
  endLeagues(career);
  // Finishing the leagues comes first; the round is then set back so that the season is still
  // running and he can resign.
  career.round = 8;
  return career;
}

/**
 * Sorting as text is enough here because the tiers have one digit.
 */
const tiersOf = (career: Career, clubs: readonly string[]): number[] =>
  [...new Set(clubs.map((club) => getCurrentTierOfClub(career, club)))].sort();

/**
 * Only the fields for a promotion from the third tier are filled in, hence the cast.
 */
const promotion = ({ club }: Career) =>
  ({
    relegated: [],
    lower: { promoted: [], playoff: [] },
    deep: [{ id: "geo3", tier: 3, promoted: [club], relegated: [], playoff: [] }],
  }) as unknown as SeasonClose;

const season = { season: 2025, club: "geo.t2x1", tier: 2 } as SeasonHistoryEntry;

// The record is applied before the change, so a resignation already sees the history or reputation
// of its row. In office he hears from one tier above his own; out of work he needs a past there or
// a great name.
test.each<[string, Partial<Career>, (career: Career) => unknown, number[]]>([
  ["in office", {}, () => {}, [2, 3, 4, 5]],
  ["who goes up", {}, (career) => Object.assign(career, { close: promotion(career) }), [1, 2, 3, 4, 5]],
  ["who has resigned", {}, resignJob, [3, 4, 5]],
  ["who was dismissed", { sacked: 7 }, () => {}, [3, 4, 5]],
  ["who resigned and has been higher", { history: [season] }, resignJob, [2, 3, 4, 5]],
  ["who resigned, known everywhere", { rep: 39 }, resignJob, [1, 2, 3, 4, 5]],
])("a manager of the third tier, %s, hears from tiers he has a name in", (_, record, change, tiers) => {
  // A reputation in the row replaces the usual 34.
  const career = Object.assign(careerAt("t3x2"), { rep: 34 }, record);
  change(career);
  expect(tiersOf(career, jobMarketClubs(career))).toEqual(tiers);
  // Making each coach an interim opens the posts, so that only his standing limits where he can
  // apply.
  for (const coach of Object.values(career.world.coaches)) coach.interim = true;
  const open = Object.keys(career.world.clubs).filter((club) => getApplicationStatus(career, club));
  expect(tiersOf(career, open)).toEqual(tiers);
});

test("a club that has just parted with him doesn't call, but may years later", () => {
  const career = careerAt("t3x2");
  // The fourth tier is within his reach, so a missing call can only come from the parting. This
  // season and the one before rule the club out; two seasons back no longer does.
  const past = (year: number) => ({ ...season, club: "geo.t4x1", season: year, sacked: true }) as const;
  const calls = [career.season, career.season - 1, career.season - 2].map((year) => {
    career.history = [past(year)];
    return jobMarketClubs(career).includes("geo.t4x1");
  });
  expect(calls).toEqual([false, false, true]);
});

test("nobody rises by resigning, and even the lowest league has something for him", () => {
  for (const club of ["t3x5", "t4x0", "t5x1"]) {
    const career = careerAt(club);
    // Read before he resigns, as the yardstick for the offers; a higher number is a lower tier.
    const tier = getCurrentTierOfClub(career, career.club);
    resignJob(career);
    // Needed because the loop below would pass on an empty list. From the fifth tier, the offers
    // can only come from that same tier.
    expect(career.jobs!.length).toBeGreaterThan(0);
    for (const job of career.jobs!)
      expect(getCurrentTierOfClub(career, job.club)).toBeGreaterThanOrEqual(tier);
  }
});
