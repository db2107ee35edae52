/*
 * Plays short runs of weeks on a made career to check two debts: the role pledged to a player and
 * the bonus owed to his former club. Both settlers change the career in place, so their calls must
 * run in week order and each expectation reads what the earlier calls left.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { settleDealBonuses } from "./bonuses.ts";
import { settlePromisedRoles } from "./promised_roles.ts";

const line = (id: number, mins: number) => ({
  ...{ id, mins, rating: 6, goals: 0, assists: 0, yellow: 0, red: false, cond: 1 },
});

// The rows lie on both sides of the limits: of 10 games a yildiz may miss 3 but not 4, and 10
// games of 30 minutes break the pledge too.
test.each([
  ["yildiz", 10, 7, 90, 0],
  ["yildiz", 10, 6, 90, 1],
  ["yildiz", 10, 10, 30, 1],
  ["rotasyon", 10, 3, 20, 0],
  ["ilk11", 5, 0, 90, 0],
] as const)(
  "a %s who was fit for %i games and played %i for %i minutes: broken %i times",
  (pledge, games, played, mins, broken) => {
    const career = madeCareer();
    const { id } = getOwnSquad(career)[6]!;
    career.contracts[id] = { wage: 1, until: 2030, pledge, kept: { games: 0, played: 0, broken: 0 } };
    const { morale } = career.status[id]!;
    for (let game = 0; game < games; game++) {
      // The last game is put in week 17 whatever the count, so 10 games fall in weeks 1 to 9 and
      // 17.
      const week = game === games - 1 ? 17 : 1 + game;
      settlePromisedRoles(career, week, game < played ? [line(id, mins)] : [], new Set([id]), true);
    }
    expect(career.contracts[id]!.kept).toMatchObject({ broken });
    expect(career.status[id]!.morale).toBeCloseTo(morale - 0.5 * broken);
    expect(career.inbox.some(({ title }) => title === "Verilen sözler")).toBe(broken > 0);
    settlePromisedRoles(career, 18, [], new Set(), true);
    // Week 18 takes a further 0.06 for a broken pledge, though he is not among the fit: 0.5 + 0.06
    // = 0.56.
    expect(career.status[id]!.morale).toBeCloseTo(morale - 0.56 * broken);
  },
);

test("a former club is paid at the 25th appearance, also of a man who was away on loan", () => {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[6]!;
  career.transfers.bonuses = [
    { player: id, club: "corum", amount: 2, apps: 23 },
    { player: 1, club: "corum", amount: 2, apps: 23 },
  ];
  const { balance } = career.fin;
  // Zero minutes are no appearance, so he stays at 23; the minute in week 18 makes 24, and week 19
  // makes the 25 that pay.
  settleDealBonuses(career, 5, [line(id, 0)]);
  expect(career.transfers.bonuses).toHaveLength(1);
  career.world.clubs["corum"]!.players.push(...career.world.clubs[career.club]!.players.splice(6, 1));
  career.loans = [
    {
      player: id,
      from: career.club,
      to: "corum",
      span: "half",
      share: 1,
      fee: 0,
      option: 0,
      season: 2026,
      round: 2,
    },
  ];
  settleDealBonuses(career, 6, []);
  career.world.clubs[career.club]!.players.push(career.world.clubs["corum"]!.players.pop()!);
  settleDealBonuses(career, 18, [line(id, 1)]);
  expect(career.fin.balance).toBe(balance);
  // Less than the bonus of 2, so the letter must not name the transfer budget, while the balance
  // still pays in full.
  career.fin.transferBudget = 1;
  settleDealBonuses(career, 19, [line(id, 90)]);
  expect(career.inbox.at(-1)!.body.join()).not.toContain("transfer bütçesinden");
  expect(career.fin.balance).toBeCloseTo(balance - 2);
  expect(career.transfers.bonuses).toEqual([]);
});
