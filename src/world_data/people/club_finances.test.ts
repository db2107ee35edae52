/*
 * Checks how club means react to level changes and added seats, how amounts are rounded, and how
 * first contracts divide the wage budget. Levels and seats are set through shared module state,
 * which is why they are put back after each test. The contract test works on its own fixture world
 * and changes it in place towards the end.
 */
import { afterEach, expect, test } from "vitest";
import { applyLevelOverrides, findClub } from "../../model/club_registry.ts";
import { clubFinanceProfile, rescaleFinanceProfile, setExtraSeats } from "./club_finances.ts";
import { squadWageBill } from "./contracts.ts";
import { initialClubContracts, initialContracts } from "./first_contracts.ts";
import { homeWorld } from "./people_fixture.ts";

afterEach(() => {
  applyLevelOverrides();
  setExtraSeats({});
});

test("a club's means follow its level and its stands, and come back with them", () => {
  const before = clubFinanceProfile("karagumruk");
  const { level } = findClub("karagumruk")!;
  applyLevelOverrides({ karagumruk: level - 1 });
  const fallen = clubFinanceProfile("karagumruk");
  // Falling leaves the capacity as it was, so 77563 is also the figure before any change; patience
  // stops at its upper limit of 1.25.
  expect(fallen).toMatchObject({ capacity: 77563, draw: 5850, fans: 1, ticket: 6, patience: 1.25 });
  expect(fallen.wages).toBeLessThan(before.wages);
  // The same object, not just an equal one: with base, level, drift and seats unchanged the stored
  // profile is handed out again.
  expect(clubFinanceProfile("karagumruk")).toBe(fallen);

  applyLevelOverrides({ karagumruk: level + 2 });
  setExtraSeats({ karagumruk: 3000, corum: 0 });
  const risen = clubFinanceProfile("karagumruk");
  // More than the 3000 built seats, because climbing raises the capacity too.
  expect(risen.capacity).toBeGreaterThan(77563 + 3000);
  expect(risen.wages).toBeGreaterThan(3 * before.wages);
  applyLevelOverrides();
  setExtraSeats({});
  expect(clubFinanceProfile("karagumruk")).toEqual(before);
  // An unknown id falls back to the profile of corum, whose wages of 7 are used again in the
  // contracts test.
  expect(clubFinanceProfile("nobody")).toMatchObject({ capacity: 15000, wages: 7, patience: 1.2 });
});

test("small amounts keep three decimals", () => {
  const profile = { ...clubFinanceProfile("corum"), wages: 0.8, tv: 0.3 };
  const { wages, sponsor, tv } = rescaleFinanceProfile(profile, 8, 8.3);
  // An amount with at most three decimals becomes whole when multiplied by 1000; the larger
  // sponsor sum is held to one decimal.
  for (const amount of [wages, tv!]) expect(amount * 1000).toBeCloseTo(Math.round(amount * 1000));
  expect(sponsor * 10).toBeCloseTo(Math.round(sponsor * 10));
});

test("first contracts share out most of the wage budget, by strength and with a minimum", () => {
  const world = homeWorld();
  const contracts = initialContracts(world);
  for (const { id, players } of Object.values(world.clubs)) {
    const { wages } = clubFinanceProfile(id);
    // One digit of precision lets the share lie within 0.05 of 0.88; the id is there to name the
    // club when it fails.
    expect(squadWageBill(contracts, players) / wages, id).toBeCloseTo(0.88, 1);
    const byStrength = [...players].sort((a, b) => b.ovr - a.ovr);
    expect(contracts[byStrength[0]!.id]!.wage).toBe(
      Math.max(...players.map((man) => contracts[man.id]!.wage)),
    );
    for (const player of players) {
      expect(contracts[player.id]!.wage).toBeGreaterThan(0);
      expect(contracts[player.id]!.until).toBeGreaterThanOrEqual(2027);
      expect(contracts[player.id]!.until).toBeLessThanOrEqual(2031);
    }
  }
  for (const player of world.clubs["corum"]!.players) player.ovr = 11;
  const equal = Object.values(initialClubContracts(world, "corum")).map(({ wage }) => wage);
  // Equal players get equal wages: 0.88 * 7 / 25 = 0.2464, which rounds to 0.25.
  expect(new Set(equal)).toEqual(new Set([Math.round((0.88 * 7 * 100) / 25) / 100]));
  world.clubs["corum"]!.players = [];
  expect(initialClubContracts(world, "corum")).toEqual({});
});
