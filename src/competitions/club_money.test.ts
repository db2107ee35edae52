/*
 * Checks the money formulas against worked figures, from the level curves up to whole club
 * profiles, television shares, prizes and league scales. The expected numbers rest on the curves
 * and factors in club_money_tables.ts, so a change there moves them.
 */
import { expect, test } from "vitest";
import {
  clubFinancesFromLeague,
  leagueMoneyScale,
  leagueReputation,
  levelMoneyBase,
  prizeMoneyByPosition,
  tvMoneyForPosition,
} from "./club_money.ts";

test("a club's means follow from its level, its league and television", () => {
  // Levels 5 and 18 lie outside the curve and take its end values; 10.25 is halfway from 3.3 to 5,
  // hence 4.15.
  expect([5, 10.25, 18].map(levelMoneyBase)).toEqual([0.35, expect.closeTo(4.15, 10), 360]);
  const club = { id: "xyz.a", level: 12 };
  expect(clubFinancesFromLeague(club, [{ tier: 2, clubs: [club] }])).toEqual({
    ...{
      capacity: 25000,
      fans: 6,
      wages: 15,
      transfer: 3.8,
      sponsor: 6,
      ticket: 18,
      patience: 1.15,
      tv: 6.8,
    },
  });
  // The first of 20 gets 1.3 times England's 165; the table holds no third tier.
  expect([tvMoneyForPosition("eng", 1, 1, 20), tvMoneyForPosition("eng", 3, 1, 20)]).toEqual([
    214.5,
    undefined,
  ]);
  expect([1, 2, 18].map((place) => prizeMoneyByPosition(place, 18, 1))).toEqual([14, 13.3, 1.3]);
});

test("a small club asks what people pay in its own league, not in the first", () => {
  const league = (tier: number, level: number) => ({
    tier,
    clubs: Array.from({ length: 20 }, (_, i) => ({ id: `eng.${tier}-${i}`, level: level - i / 20 })),
  });
  // Each league's mean lies 0.475 below the level given here: 12.025 gives a price of 18.3, and
  // times England's 1.15 that rounds to 21.
  const leagues = [league(1, 15.2), league(2, 12.5), league(6, 8)];
  const tickets = leagues.map(({ clubs }) => clubFinancesFromLeague(clubs[0]!, leagues).ticket);
  expect(tickets).toEqual([69, 21, 6]);
});

test("home's money is the measure of all other leagues", () => {
  expect(leagueReputation([{ level: 12 }, { level: 13 }])).toEqual({ scale: 1.178, top: 13, avg: 12.5 });
  expect(leagueMoneyScale("galatasaray")).toBe(1);
});
