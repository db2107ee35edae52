/*
 * Checks that affiliate income is tied to the season and not to the partner, by signing, ending
 * and signing again over a small served world.
 */
import { afterAll, expect, test, vi } from "vitest";
import { activateCareer } from "../career/flow/activate_career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { clearWorldCaches, loadWorldIndex } from "../world_data/world_store.ts";
import {
  affiliateFee,
  endAffiliate,
  listAffiliateCandidates,
  postAffiliateIncome,
  signAffiliate,
} from "./affiliate.ts";

// The served world and its caches are global and would otherwise reach other tests.
afterAll(() => {
  vi.unstubAllGlobals();
  clearWorldCaches();
  activateCareer();
});

test("a partner pays once a season, however often he is changed", async () => {
  serveSmallWorld();
  await loadWorldIndex();
  const career = madeCareer("besiktas");
  const [first, second] = listAffiliateCandidates(career);
  expect(signAffiliate(career, "corum")).toBeDefined();
  const { balance } = career.fin;
  expect(signAffiliate(career, first!)).toBeUndefined();
  expect(signAffiliate(career, second!)).toBeDefined();
  const paid = career.fin.balance - balance;
  // affiliateFee(10) is 0.15 + 0.06 × 2 = 0.27, so the club's own level must be above 10.
  expect(paid).toBeGreaterThan(affiliateFee(10));
  endAffiliate(career);
  // Signing again succeeds, but the balance must stay where it was.
  expect(signAffiliate(career, second!)).toBeUndefined();
  expect(career.fin.balance - balance).toBeCloseTo(paid, 6);
  career.season++;
  postAffiliateIncome(career, 0);
  // A new season pays the same fee once more.
  expect(career.fin.balance - balance).toBeCloseTo(2 * paid, 6);
});
