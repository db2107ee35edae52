/*
 * Checks which places a club can sell, how far the drawn fees may stray, and when a running deal
 * is kept, cut or replaced. Draws are seeded, so ranges are tested where the exact result doesn't
 * matter.
 */
import { expect, test } from "vitest";
import type { SponsorDeal } from "./records.ts";
import { newSponsorDeals, renewSponsorDeals, sponsorBonuses, sponsorTotal } from "./sponsor_deals.ts";

test("a club has a deal for each place that it can sell", () => {
  const deals = newSponsorDeals(10, 12, 2026, 7);
  expect(deals.map(({ slot }) => slot)).toEqual(["shirt", "kit", "sleeve", "stadium", "training"]);
  expect(newSponsorDeals(10, 11.4, 2026, 7)).toHaveLength(4);
  for (let seed = 0; seed < 50; seed++) {
    const some = newSponsorDeals(10, 11.4, 2026, seed);
    // Each fee is within 6% of its fair value, so the sum strays by at most 0.6, plus a little for
    // rounding.
    expect(Math.abs(sponsorTotal(some) - 10)).toBeLessThan(0.65);
    for (const { from, until, brand } of some) {
      expect(from === 2026 || from === 2025).toBe(true);
      expect(until).toBeGreaterThanOrEqual(2026);
      expect(brand).toMatch(/^\p{Lu}\p{Ll}+$/u);
    }
  }
  // Bonuses come deal by deal, and the euro one is left out because it wasn't achieved.
  const won = sponsorBonuses(deals, { title: true, euro: false, cup: true });
  expect(won.map(({ deal, kind }) => `${deal.slot} ${kind}`).slice(0, 3)).toEqual([
    "shirt title",
    "shirt cup",
    "kit title",
  ]);
});

test("deals run on unless they end, the club outgrows them, or a bad season makes them too dear", () => {
  const bonus = { title: 0, euro: 0, cup: 0 };
  const running = (value: number, until = 2028): SponsorDeal => ({
    slot: "kit",
    brand: "Vator",
    sector: "spor giyim",
    value,
    from: 2025,
    until,
    bonus,
  });
  // a fair fee for the kit is 0.24 / 0.86 of all
  const renew = (deal: SponsorDeal, factor = 1) => {
    const { deals, signed, early } = renewSponsorDeals([deal], 8.6, 10, 2027, 7, factor);
    const kit = deals.find(({ slot }) => slot === "kit")!;
    return { kit, isNew: signed.includes(kit), ...(early.length && { outgrown: true }) };
  };
  const stadium: SponsorDeal = { ...running(1), slot: "stadium" };
  // Level 10 is too low to sell the stadium, but a deal until 2028 still holds in 2027.
  expect(renewSponsorDeals([stadium], 8.6, 10, 2027, 7, 1).deals).toContain(stadium);
  const ended = renewSponsorDeals([stadium], 8.6, 10, 2029, 7, 1).deals;
  expect(ended.some(({ slot }) => slot === "stadium")).toBe(false);
  const fair = running(2.4);
  expect(renew(fair)).toEqual({ kit: fair, isNew: false });
  // 4 is above 1.35 times the fair 2.4, but without a bad season nothing is cut.
  const dear = running(4);
  expect(renew(dear)).toEqual({ kit: dear, isNew: false });
  // 2.4 * 0.97 * 1.05 gives 2.44.
  expect(renew(dear, 0.97)).toEqual({ kit: { ...dear, value: 2.44, cut: true }, isNew: true });
  // The first has run out; the second is outgrown, as 1.8 * 1.3 is only 2.34.
  for (const ending of [running(2.4, 2026), running(1.8)]) {
    const { kit, isNew, outgrown = false } = renew(ending);
    expect(isNew).toBe(true);
    expect(outgrown).toBe(ending.until >= 2027);
    expect(kit.from).toBe(2027);
    expect(kit.until).toBeGreaterThan(2027);
    expect(Math.abs(kit.value - 2.4)).toBeLessThan(0.15);
  }
});
