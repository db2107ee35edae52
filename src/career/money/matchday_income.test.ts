/*
 * Checks attendance estimates, a season of matchday postings and the television factor after
 * promotion. The tests work on real club profiles, or on clubs that climber registers, and the
 * registries live outside the tests. So what a test changes there must be put back before the next
 * one runs.
 */
import { afterEach, expect, test } from "vitest";
import { applyLevelOverrides, registerClubs } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubFinanceProfile, registerFinanceProfiles } from "../../world_data/people/club_finances.ts";
import type { Career } from "../career.ts";
import { newClubAccounts } from "./accounts.ts";
import { estimateAttendance } from "./crowd.ts";
import { computeTierMoneyFactor, postMatchdayIncome } from "./matchday_income.ts";

afterEach(() => {
  registerFinanceProfiles({});
  applyLevelOverrides();
});

test("no more people come than there are seats, and than ever want to", () => {
  const { capacity } = clubFinanceProfile("besiktas");
  const form = ["G", "G", "G", "G", "G"] as const;
  expect(estimateAttendance("besiktas", 1, true, 99, 18, { form, opp: 15 })).toBe(capacity);
  // Closed seats lower the ceiling one for one, so a sold-out ground loses exactly 12000.
  expect(estimateAttendance("besiktas", 1, true, 99, 18, { form, opp: 15, closed: 12000 })).toBe(
    capacity - 12000,
  );
  // Open seats stop at 0 even when more are closed than exist.
  expect(estimateAttendance("besiktas", 1, true, 99, 18, { closed: capacity + 1 })).toBe(0);
  expect(estimateAttendance("karagumruk", 1, true, 99, 18, { form })).toBe(
    clubFinanceProfile("karagumruk").draw,
  );
  // Five defeats bring the form score to -1, yet the loyal part of the crowd keeps the estimate
  // above zero.
  const angry = estimateAttendance("corum", 18, false, 0, 18, { form: ["M", "M", "M", "M", "M"] });
  expect(angry).toBeGreaterThan(0);
  expect(angry).toBeLessThan(estimateAttendance("corum", 2, false, 0, 18, { form }));
});

test("a season's rounds and the summer make up a year of wages", () => {
  const accounts = newClubAccounts("corum");
  // Odd rounds are at home, so there are 19 gates. Round 38 is away and leaves the last crowd as
  // it was.
  for (let round = 1; round <= 38; round++) {
    postMatchdayIncome(accounts, "corum", round, round % 2 ? { crowd: 10000 } : undefined, 5.2, 38, 1, 2.6);
  }
  // The league rounds carry 34 of the year's 52 weeks, however many rounds there are: 3.4 of 5.2
  // for wages, 1.7 of 2.6 for sponsors.
  expect(accounts.year.maas).toBeCloseTo((-5.2 * 34) / 52, 1);
  expect(accounts.year.sponsor).toBeCloseTo((2.6 * 34) / 52, 1);
  expect(accounts.year.bilet).toBeCloseTo((19 * 10000 * clubFinanceProfile("corum").ticket) / 1e6, 9);
  expect(accounts.crowd).toBe(10000);
});

/** A club of the country's third tier, now in another one; television pays 165 million in the first, 9 in the second. */
function climber(tier: number): Career {
  const club = "eng.climber";
  const rivals = (level: number): ClubId[] =>
    Array.from({ length: 19 }, (_, i) => {
      const id = `eng.${level}-${i}`;
      registerClubs([{ id, name: id, short: "RIV", city: "", colors: ["#000000", "#ffffff"], level }]);
      return id;
    });
  registerClubs([{ id: club, name: club, short: "CLI", city: "", colors: ["#000000", "#ffffff"], level: 9 }]);
  registerFinanceProfiles({ [club]: { ...clubFinanceProfile("corum"), tv: 0.7 } });
  const groups = [rivals(14), rivals(12), rivals(9)];
  // The club joins the group it plays in now, while start below keeps it in tier 3, so climber(1)
  // has climbed two steps.
  groups[tier - 1]!.push(club);
  const [league, lower, third] = groups;
  const start = { league: [], lower: [], deep: [{ id: "eng3", tier: 3, clubs: [club] }] };
  return {
    club,
    league,
    lower,
    deep: [{ id: "eng3", tier: 3, clubs: third, fixtures: [], results: [] }],
    world: { nation: { id: "eng", start, leagueIds: ["eng1", "eng2"] } },
  } as unknown as Career;
}

test("who climbs two tiers earns what television pays there, also after growing", () => {
  expect(computeTierMoneyFactor(climber(3))).toBe(1);
  const career = climber(1);
  // The factor divides by the club's own 0.7, so multiplying by it again gives the plain amount in
  // millions.
  const tvMoney = (): number => computeTierMoneyFactor(career) * clubFinanceProfile(career.club).tv!;
  expect(tvMoney()).toBeGreaterThan(100);
  applyLevelOverrides({ [career.club]: 13 });
  expect(tvMoney()).toBeGreaterThan(100);
});
