/*
 * Checks what happens to bids for our players: sale, refusal, haggling, and the cases in which no
 * deal may be made. Most tests start from `offered`, which places one bid of 10, and then bend the
 * career before they answer it. The answers change the career in place, so money, lists and inbox
 * are compared with values read just before. The last test is about the transfer list and the
 * player's mood.
 */
import { expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { withLanguage } from "../i18n/language.ts";
import { toggleTransferList } from "./lists.ts";
import { receiveOffer } from "./offers_for_ours.ts";
import { terminateContract } from "./player_contracts.ts";
import { answerTransferOffer, counterTransferOffer, sellPlayer } from "./sales.ts";

/** One of ours, with a bid of 10 from another club. */
function offered(): { career: Career; id: number; offer: number } {
  const career = madeCareer();
  const { id } = getOwnSquad(career)[8]!;
  receiveOffer(career, { player: id, club: "galatasaray", fee: 10, round: 1 }, "", []);
  return { career, id, offer: career.transfers.offers[0]!.id };
}

test("his former club has its share, and three quarters of the rest can be spent", () => {
  const { career, id, offer } = offered();
  const { transfers, fin } = career;
  // Of the fee of 10 the former club gets a fifth, 2. The remaining 8 go to the balance, and three
  // quarters of them, 6, to the transfer budget.
  Object.assign(transfers, {
    sellOn: { [id]: { club: "corum", pct: 0.2 } },
    bonuses: [{ player: id, club: "corum", amount: 1, apps: 3 }],
    listed: [id],
  });
  const { balance, transferBudget } = fin;
  // A second bid for the same player, which the sale has to close: its letter ends as withdrawn.
  receiveOffer(career, { player: id, club: "corum", fee: 9, round: 1 }, "", []);
  expect(answerTransferOffer(career, offer, true)).toBeUndefined();
  expect(fin.balance - balance).toBeCloseTo(8);
  expect(fin.transferBudget - transferBudget).toBeCloseTo(6);
  // The ledger shows the whole fee and the share as two entries, not the net sum.
  expect(fin.ledger.slice(-2).map(({ amount }) => amount)).toEqual([10, -2]);
  expect(career.transfers).toMatchObject({ sellOn: {}, bonuses: [], listed: [], offers: [] });
  expect(career.inbox.slice(-2).map(({ verdict }) => verdict)).toEqual(["accepted", "withdrawn"]);
  expect(career.world.clubs["galatasaray"]!.players.at(-1)!.id).toBe(id);
  expect(career.contracts[id]!.until).toBeGreaterThan(2027);
});

test("a squad of 18 sells, lends and haggles no more; the offer stays", () => {
  const { career, offer } = offered();
  // Cuts the squad itself, not a copy. The player with the bid stands at index 8 and so remains.
  getOwnSquad(career).length = 18;
  expect(answerTransferOffer(career, offer, true)).toBeDefined();
  expect(counterTransferOffer(career, offer, 10).kind).toBe("error");
  expect(career.transfers.offers).toHaveLength(1);
  // A sale that was turned down leaves the letter unanswered, so the manager can still refuse the
  // bid below.
  expect(career.inbox.at(-1)!.verdict).toBeUndefined();
  expect(answerTransferOffer(career, offer, false)).toBeUndefined();
  expect(career.inbox.at(-1)!.verdict).toBe("rejected");
});

test("our last goalkeeper is neither sold nor released", () => {
  const { career, offer } = offered();
  const squad = getOwnSquad(career);
  const [keeper, ...others] = squad.filter(({ roles }) => roles[0] === "GK");
  // Points the existing bid at the goalkeeper instead of making a new one.
  career.transfers.offers[0]!.player = keeper!.id;
  career.world.clubs[career.club]!.players = squad.filter((player) => !others.includes(player));
  expect(answerTransferOffer(career, offer, true)).toBeDefined();
  expect(counterTransferOffer(career, offer, 10).kind).toBe("error");
  expect(terminateContract(career, keeper!.id)).toBeDefined();
  // With a second goalkeeper back in the squad one of the two may go, which shows that the rule
  // guards the last one and not the position.
  getOwnSquad(career).push(others[0]!);
  expect(terminateContract(career, others[0]!.id)).toBeUndefined();
  expect(findOwnPlayer(career, keeper!.id)).toBeDefined();
});

test("a buyer goes higher once, then sells or leaves", () => {
  const { career, id, offer } = offered();
  expect(counterTransferOffer(career, offer, 100).kind).toBe("raised");
  const { fee } = career.transfers.offers[0]!;
  expect(fee).toBeGreaterThan(10);
  // The buyer goes up by at most 35 percent: from 10 to no more than 13.5.
  expect(fee).toBeLessThanOrEqual(13.5);
  // Both endings start from the same raised bid: on the copy we insist on 100 and he leaves, on
  // the original we ask for just what he bids and he buys.
  const copy = structuredClone(career);
  expect(counterTransferOffer(copy, offer, 100).kind).toBe("withdrawn");
  expect(copy.transfers.offers).toEqual([]);
  expect(counterTransferOffer(career, offer, fee).kind).toBe("sold");
  expect(findOwnPlayer(career, id)).toBeUndefined();
  expect(career.inbox.at(-1)).toMatchObject({ verdict: "accepted", thread: [{}, {}] });
});

test("a buyer who has offered all he can says so", () => {
  const { career, offer } = offered();
  // Already more than he would go to, so he names the same sum again; the kind is still "raised"
  // and the bid stays open.
  career.transfers.offers[0]!.fee = 500;
  const { kind, text } = withLanguage("en", () => counterTransferOffer(career, offer, 900));
  expect([kind, text]).toEqual(["raised", "€500M is our last word. We can't go any higher."]);
});

test("an answer to an offer for somebody who has left only closes it", () => {
  const { career, id, offer } = offered();
  sellPlayer(career, id, "corum", 5, 1);
  // Read after the sale, so that only a second payment for the same player could change it.
  const { balance } = career.fin;
  expect(answerTransferOffer(career, offer, true)).toBeDefined();
  expect(career.fin.balance).toBe(balance);
});

test("however often he is listed, it moves him once a window", () => {
  const { career, id } = offered();
  // He has asked to leave, which is why being listed lifts his mood.
  const mind = { happy: 0.5, apps: [], ask: { kind: "leave" as const, at: 202601 } };
  career.people = { trust: 50, minds: { [id]: mind }, words: [], nextId: 1 };
  // Nine taps list him five times and end with him listed, yet his mood rises by 0.1 only once.
  for (let tap = 0; tap < 9; tap++) toggleTransferList(career, id);
  expect(mind.happy).toBeCloseTo(0.6);
  // Now in the later window. The first tap takes him off the list and the second puts him back,
  // which counts once more: 0.6 + 0.1 = 0.7.
  career.round = 19;
  toggleTransferList(career, id);
  toggleTransferList(career, id);
  expect(mind.happy).toBeCloseTo(0.7);
});
