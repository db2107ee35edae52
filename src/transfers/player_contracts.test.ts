/*
 * Checks what it costs to end a contract, what else has to go with the player, and how a renewal
 * sets the new end. The payoff table gives its results in years of wages, for a season of 34
 * rounds that starts a contract count at 2026. The other tests change one squad member's contract
 * and read the career afterwards, since most of the effects lie outside the contract itself.
 */
import { expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { renewalDemand } from "./expiring_contracts.ts";
import { renewContractAtAsking, terminateContract, terminationPayoff } from "./player_contracts.ts";

const somebody = (career: Career): number => getOwnSquad(career)[8]!.id;

// The last column is the smaller of two sums. In week 18 until 2030, 70% of 4.5 seasons gives
// 3.15, less than the 3 + 17/52 still unpaid. Until 2027 the unpaid 17/52 is the smaller one.
test.each([
  ["of the years counted, 70%", 1, 2030, 0.7 * 5],
  ["of the years counted, 70%", 18, 2030, 0.7 * 4.5],
  ["no more than a season's rounds still pay", 1, 2027, 34 / 52],
  ["no more than a season's rounds still pay", 18, 2027, 17 / 52],
  ["no more than they and a whole year", 34, 2028, 1 + 1 / 52],
  ["nothing once all is paid", 35, 2027, 0],
])("to end a contract costs %s: in week %i until %i", (_, round, until, years) => {
  const career = madeCareer();
  const id = somebody(career);
  career.round = round;
  career.contracts[id] = { wage: 2, until };
  expect(terminationPayoff(career, id)).toBeCloseTo(2 * years, 3);
});

test("a player is bought out, and gone from the market as from the squad", () => {
  const career = madeCareer();
  const id = somebody(career);
  const payoff = terminationPayoff(career, id);
  const { balance, transferBudget } = career.fin;
  Object.assign(career.transfers, {
    listed: [id],
    offers: [{ id: 4, player: id, club: "corum", fee: 3, round: 1 }],
  });
  const letter = pushInbox(career, 1, "kulup", "A bid", [], { offer: 4 });
  expect(terminateContract(career, id)).toBeUndefined();
  expect(career.fin.balance).toBeCloseTo(balance - payoff, 3);
  // The payoff comes out of the balance alone; the transfer budget stays as it was.
  expect(career.fin.transferBudget).toBe(transferBudget);
  expect(career.world.free.at(-1)).toMatchObject({ id, no: 0, freeFrom: 2026 });
  expect(career.contracts[id]).toBeUndefined();
  expect(career.transfers).toMatchObject({ listed: [], offers: [] });
  // The letter is tied to offer 4, which goes with the player, so it can no longer be answered.
  expect(letter.verdict).toBe("withdrawn");
  // A second attempt finds him no longer in our squad.
  expect(terminateContract(career, id)).toBeDefined();
});

test("a squad of 16 lets nobody go", () => {
  const career = madeCareer();
  // Cuts the squad in place. Index 8 is still filled, so the refusal is about the number of
  // players.
  getOwnSquad(career).length = 16;
  expect(terminateContract(career, somebody(career))).toBeDefined();
  expect(getOwnSquad(career)).toHaveLength(16);
});

test("a contract renewed when the season is over runs all the years that are on the key", () => {
  const career = madeCareer();
  const player = getOwnSquad(career)[8]!;
  player.born = 1999;
  career.contracts[player.id] = { wage: 2, until: 2027 };
  // The presence of `close` marks the season as over; its content isn't needed here.
  career.close = {} as Career["close"];
  const { years } = renewalDemand(career, player.id);
  renewContractAtAsking(career, player.id);
  // Counted from 2027 and not from the running season 2026, so none of the years is lost.
  expect(career.contracts[player.id]!.until).toBe(2027 + years);
  career.contracts[player.id]!.until = 2033;
  delete career.close;
  renewContractAtAsking(career, player.id);
  // A contract that already runs to 2033 isn't cut short by a renewal during the season.
  expect(career.contracts[player.id]!.until).toBe(2033);
});

test("a new contract is as long as he wants, and promises nothing", () => {
  const career = madeCareer();
  const player = getOwnSquad(career)[8]!;
  player.born = 1999;
  career.contracts[player.id] = { wage: 2, until: 2027, clause: 9, pledge: "ilk11" };
  renewContractAtAsking(career, player.id);
  const { wage, ...terms } = career.contracts[player.id]!;
  // Compares the whole rest of the contract, so a clause or pledge left over from the old one
  // would fail.
  expect(terms).toEqual({ until: 2029 });
  expect(wage).toBeGreaterThanOrEqual(2.3);
  expect(wage).toBeLessThanOrEqual(2.7);
});
