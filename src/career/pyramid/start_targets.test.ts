/*
 * Tests what boards ask of a new manager and which clubs offer him a job. Invented clubs are
 * registered with falling levels, so that a club's place in its list is also its rank by strength,
 * and expected targets can be written down rank by rank. The Turkish cases use the real registry
 * and pass no description.
 */
import { expect, test } from "vitest";
import { resolveDualText } from "../../i18n/markers.ts";
import { registerClubs, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import { pickJobOfferClubs } from "./job_offer_clubs.ts";
import { computeBoardSeasonGoal, computeStartTarget } from "./start_targets.ts";
import { seasonTarget } from "./targets.ts";

const clubs = (name: string, count: number, level: number): string[] => {
  // These ids must be registered before targets are asked for, since targets are worked out from
  // club levels.
  const ids = Array.from({ length: count }, (_, i) => `xyz.${name}${i + 1}`);
  // each a little weaker than the one before
  registerClubs(
    ids.map((id, i) => ({
      id,
      name: id,
      short: id,
      city: id,
      colors: ["#000000", "#ffffff"],
      level: level - i * 0.1,
    })),
  );
  return ids;
};

test("a new manager is asked for what his club can reach in its league", () => {
  const league = clubs("top", 20, 16);
  const lower = clubs("second", 24, 12);
  const deep = [{ id: "eng3", tier: 3, clubs: clubs("third", 24, 11) }];
  const england = { league, lower, deep, country: "eng" };
  const targetOf = (club: string) => computeStartTarget(club, england).target;
  expect([1, 2, 3, 5, 11].map((rank) => targetOf(league[rank - 1]!))).toEqual([1, 1, 4, 10, 17]);
  expect([1, 2, 3, 7, 13, 20].map((rank) => targetOf(lower[rank - 1]!))).toEqual([1, 2, 6, 12, 19, 19]);
  expect(targetOf(deep[0]!.clubs[2]!)).toBe(6);
  // The seventh of the second tier is asked for place 12; an ambition of 1 moves that one step up
  // the ladder, to 6.
  const goal = computeBoardSeasonGoal(lower[6]!, 1, england);
  expect([goal.target, goal.ladder]).toEqual([6, [1, 2, 6, 12, 19]]);
  expect(resolveDualText(computeBoardSeasonGoal("konyaspor", 0).text)).toBe("ligi ilk dokuzda bitirmek");
  expect(computeBoardSeasonGoal("konyaspor", 1).target).toBe(4);
});

test("Europe is only promised where the place leads there", () => {
  // Target and ladder are the same for all four, so only the country in the club's id can change
  // the wording.
  const goals = ["eng.a", "wal.a", "bra.a", "col.a"].map((club) => seasonTarget(club, 4, [1, 4, 6]).text);
  expect(goals.map((goal) => /kupaları/.test(goal))).toEqual([true, false, true, false]);
});

test("who is unknown gets his offers from humble clubs, most of them from below", () => {
  const [top, second] = [topTierClubs, secondTierClubs].map((tier) => tier.map(({ id }) => id));
  for (let seed = 1; seed <= 20; seed++) {
    // The two calls differ only in the second argument: at 14 two of the three offers come from
    // the second tier, at 25 one does.
    const unknown = pickJobOfferClubs(top!, 14, seed, 3, second);
    const known = pickJobOfferClubs(top!, 25, seed, 3, second);
    expect([unknown, known].map((offers) => offers.filter((club) => second!.includes(club)).length)).toEqual([
      2, 1,
    ]);
    expect(new Set(known).size).toBe(3);
    expect(known).not.toContain("galatasaray");
  }
});
