/*
 * Checks how a club gets its chairman, that he stays the same object between calls, and how his
 * terms are worked out when seasons have passed.
 */
import { expect, test, vi } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getChairman, rollChairmanTerm } from "./chairman.ts";

vi.mock("../../world_data/packs/pack_store.ts", async (load) => ({
  ...(await load<object>()),
  // One club alone has a squad here; for any other the lookup finds nothing.
  findSquad: (club: string) => (club === "rizespor" ? { players: [], president: "Turna Bey" } : undefined),
}));

test("a data pack's chairman is in office when a career begins", () => {
  expect(getChairman(madeCareer("rizespor"), "rizespor").name).toBe("Turna Bey");
  expect(getChairman(madeCareer("corum"), "rizespor").name).toBe("Turna Bey");
});

test("a club keeps its chairman, who is elected again for as many terms as have passed", () => {
  const career = madeCareer("corum");
  const chairman = getChairman(career, "corum");
  expect(getChairman(career, "corum")).toBe(chairman);
  expect(chairman.until).toBeGreaterThanOrEqual(career.season);
  expect(chairman.until - chairman.from!).toBe(2);
  // Five seasons past the end need two more terms of three, so the last one runs from until + 4 to
  // until + 6.
  const later = rollChairmanTerm(chairman, chairman.until + 5);
  expect(later).toMatchObject({
    name: chairman.name,
    from: chairman.until + 4,
    until: chairman.until + 6,
    terms: chairman.terms + 2,
  });
  expect(later.vows.every(({ kept, broken }) => !kept && !broken)).toBe(true);
});
