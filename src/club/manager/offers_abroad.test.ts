/*
 * Runs offers from abroad against a small served world: who may ask, what the letter looks like
 * and whether contract talks can open from it. The set-up has an order: the world is loaded and
 * brought into step before the leagues end and the season closes, since clubs of unfinished
 * leagues make no offers.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { SeededRandom } from "../../model/random.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { buildJobTalkChair } from "./contract_talks.ts";
import { pickOffersAbroad, postOffersAbroad } from "./offers_abroad.ts";
import { adjustRepForCountry } from "./reputation_abroad.ts";

beforeAll(serveSmallWorld);
afterAll(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

test("clubs abroad ask a manager whose name suits them, of each country one", async () => {
  const career = madeCareer();
  career.playable = ["tur", "eng", "aut", "jpn", "swe"];
  await worldReady(career);
  syncForeignLeagues(career);
  endLeagues(career);
  closeSeasonIfDone(career);
  // Cleared with the inbox, so that whatever is found there later comes from abroad.
  delete career.jobs;
  career.inbox = [];
  career.rep = 40;
  const seen = new Set<string>();
  for (let seed = 1; seed <= 60; seed++) {
    const offers = pickOffersAbroad(career, new SeededRandom(seed), { max: 3, poach: true });
    // As many countries as offers means that no country asked twice.
    expect(new Set(offers.map(({ country }) => country)).size).toBe(offers.length);
    for (const { club, country } of offers) {
      seen.add(country!);
      const reputation = adjustRepForCountry(career, country!);
      // The same limits as in the picking: 5 above his name there, and 10 below because `poach` is
      // set.
      expect(clubReputation(club)).toBeLessThanOrEqual(reputation + 5);
      expect(clubReputation(club)).toBeGreaterThanOrEqual(reputation - 10);
    }
  }
  expect(seen.size).toBeGreaterThan(1);
  expect([...seen]).not.toContain("tur");

  // A chance of 1 keeps the opening draw from ending the call without offers.
  postOffersAbroad(career, 1, { max: 1 });
  const [offer] = career.jobs!;
  expect(career.inbox).toMatchObject([{ from: "kulup", club: offer!.club }]);
  // the chairman reckons with his own league
  const chair = buildJobTalkChair(career, offer!.club);
  expect(chair.ladder).toBeDefined();
  expect(chair.offer.wage).toBeGreaterThan(0);

  setSimWorld(undefined);
  // Without a living world no league counts as ready, so the list is empty rather than an error.
  expect(pickOffersAbroad(career, new SeededRandom(1), { max: 3 })).toEqual([]);
});
