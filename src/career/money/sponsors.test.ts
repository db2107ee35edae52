/*
 * Checks the continental bonus for a Brazilian club at a given place of its league. A career is
 * built and its leagues ended, then the bonuses are paid and the booked sponsor income is divided
 * by the sum the deals promised for a continental place.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Money } from "../../model/ids.ts";
import { buildNationWorld } from "../../world_data/people/nation.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import { createCareer } from "../flow/create_career.ts";
import type { SeasonClose } from "../records.ts";
import { endLeagues } from "../testing/made_career.ts";
import { paySponsorBonuses } from "./sponsors.ts";

beforeEach(serveSmallWorld);
afterEach(() => {
  vi.unstubAllGlobals();
});

test("outside Europe sponsors pay for a place in the continent's cup", async () => {
  await loadWorldIndex();
  const file = (await loadCountry("bra"))!;
  const bonusAt = (place: number): Money => {
    const club = file.leagues[0]!.clubs[place - 1]!;
    const career = createCareer(club, "", buildNationWorld(7, file), 7, new Date(Date.UTC(2026, 7, 1)));
    endLeagues(career);
    // Without a close paySponsorBonuses returns at once. This one names no cup winner, so a cup
    // bonus cannot blur the result.
    career.close = { lower: { promoted: [] } } as unknown as SeasonClose;
    const promised = career.fin.deals!.reduce((sum, { bonus }) => sum + bonus.euro, 0);
    paySponsorBonuses(career, career.round);
    // A ratio of 1 means the continental bonuses were paid in full and nothing else was, 0 that
    // nothing was booked.
    return (career.fin.year.sponsor ?? 0) / promised;
  };
  expect(bonusAt(4)).toBeCloseTo(1, 5);
  expect(bonusAt(5)).toBe(0);
});
