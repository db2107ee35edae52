/*
 * Plays our side of a transfer through on a made career: the bid to his club, the talks with his
 * agent and the signing. The table holds bids that are answered without the club, so none of them
 * may leave a talk behind. The later tests follow longer dealings in which each call builds on
 * what earlier ones wrote into the career: a fee has to be agreed before terms are started, and
 * terms have to be started before they can be sent. A free agent skips the first step.
 */
import { expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { checkFeeBid, sendPersonalTerms, startPersonalTerms } from "./our_bids.ts";
import type { TransferBid } from "./records.ts";
import { findTransferTalk } from "./talks.ts";

const bid = (fee: number, more: Partial<TransferBid> = {}): TransferBid => ({
  fee,
  plan: 1,
  sellOn: 0,
  bonus: 0,
  ...more,
});

/** A career with money, and a player of another club whom it could buy. */
function buyer(): { career: Career; wanted: CareerPlayer } {
  const career = madeCareer();
  // Both sums leave room for the bids of 20 below, so a refusal comes from what a test changes and
  // not from the career as made.
  Object.assign(career.fin, { transferBudget: 60, wageBudget: 200 });
  return { career, wanted: career.world.clubs["corum"]!.players[12]! };
}

test.each([
  ["one of ours", "closed", (career: Career) => career.world.clubs[career.club]!.players[3]!.id],
  ["a free agent", "accept", ({ world }: Career) => world.free[0]!.id],
  [
    "a player whose club is short of men",
    "closed",
    ({ world }: Career, id: number) => {
      // The first 18 stay, so the wanted man at index 12 is still there and the bid fails on the
      // size of his club's squad.
      world.clubs["corum"]!.players = world.clubs["corum"]!.players.slice(0, 18);
      return id;
    },
  ],
  [
    "the second of a computer club's goalkeepers",
    "closed",
    ({ world }: Career) => {
      const { players } = world.clubs["corum"]!;
      const keepers = players.filter(({ pos }) => pos === "GK");
      // Drops the keepers from the third on, so that two are left and the bid goes to the second
      // of them.
      world.clubs["corum"]!.players = players.filter((player) => !keepers.slice(2).includes(player));
      return keepers[1]!.id;
    },
  ],
  [
    "a man whom we have just sold",
    "closed",
    (career: Career, id: number) => {
      const { moves } = career.transfers;
      // The sale isn't played out, since he is at corum all along. What counts is a move to his
      // present club that is no loan and lies in the same half of the season as now.
      moves.push({ player: id, name: "", from: career.club, to: "corum", fee: 1, round: 1 });
      return id;
    },
  ],
  [
    "anybody after the window",
    "closed",
    (career: Career, id: number) => {
      career.round = 9;
      return id;
    },
  ],
  [
    "somebody who won't talk to us",
    "walked",
    (career: Career, id: number) => {
      // Having an entry is enough: the round stored in it isn't compared when a bid is checked.
      career.transfers.walked[id] = 1;
      return id;
    },
  ],
  [
    "somebody with a full squad",
    "squad",
    (career: Career, id: number) => {
      const ours = getOwnSquad(career);
      // The id is 90,000 plus the length before the push, so no two copies share one.
      while (ours.length < 32) ours.push({ ...ours[0]!, id: 90_000 + ours.length });
      return id;
    },
  ],
  [
    "somebody too dear",
    "budget",
    (career: Career, id: number) => {
      career.fin.transferBudget = 3;
      return id;
    },
  ],
] as const)("no club hears of a bid for %s", (_, kind, prepare) => {
  const { career, wanted } = buyer();
  // Runs on the finished career and returns the id to bid for; some rows ignore the wanted man and
  // return another.
  const id = prepare(career, wanted.id);
  expect(checkFeeBid(career, id, bid(20)).kind).toBe(kind);
  // Holds for the free agent too: he is accepted without a talk, which is opened when his personal
  // terms start.
  expect(career.transfers.talks ?? []).toEqual([]);
});

test("a player comes on the terms agreed, and what is owed for him is written down", () => {
  const { career, wanted } = buyer();
  const { balance, transferBudget } = career.fin;
  expect(startPersonalTerms(career, wanted.id)).toHaveProperty("refused");
  expect(checkFeeBid(career, wanted.id, bid(20, { plan: 3, sellOn: 0.2, bonus: 0.1 })).kind).toBe("accept");
  // The agreement stands: a bid of 1 made after it is answered from the talk, and the single fax
  // shows that it wasn't sent.
  expect(checkFeeBid(career, wanted.id, bid(1)).kind).toBe("accept");
  expect(findTransferTalk(career, wanted.id)!.faxes).toHaveLength(1);
  expect(startPersonalTerms(career, wanted.id)).toHaveProperty("talk");
  const { ask } = findTransferTalk(career, wanted.id)!.want!;
  const terms = { ...ask, role: "ilk11", clause: 30 } as const;
  // Our own side refuses this wage before the agent hears of it, so the talk stays open for the
  // next offer.
  expect(sendPersonalTerms(career, wanted.id, { ...terms, wage: 500 }).kind).toBe("wages");
  expect(sendPersonalTerms(career, wanted.id, { ...terms, wage: 2 * ask.wage }).kind).toBe("accept");

  // The very same object has to change clubs, not a copy of it.
  expect(findOwnPlayer(career, wanted.id)).toBe(wanted);
  // With plan 3, 8 of the fee of 20 are due at once; the other 12 follow as 6 in 2027 and 6 in
  // 2028.
  const cost = 8 + ask.sign + ask.agent;
  expect(career.fin.balance).toBeCloseTo(balance - cost, 2);
  expect(career.fin.transferBudget).toBeCloseTo(transferBudget - cost, 2);
  expect(career.fin.due!.map(({ season, amount }) => [season, amount])).toEqual([
    [2027, 6],
    [2028, 6],
  ]);
  expect(career.contracts[wanted.id]).toMatchObject({ clause: 30, pledge: "ilk11", until: 2026 + ask.years });
  // The bonus is agreed as a share of the fee: 0.1 of 20 is the amount of 2.
  expect(career.transfers).toMatchObject({
    sellOn: { [wanted.id]: { club: "corum", pct: 0.2 } },
    bonuses: [{ player: wanted.id, club: "corum", amount: 2, apps: 0 }],
    moves: [{ player: wanted.id, from: "corum", to: career.club, fee: 20 }],
  });
  expect(findTransferTalk(career, wanted.id)!.end).toBe("signed");
});

test("instalments are counted again when they are signed", () => {
  const { career } = buyer();
  // The six fees are agreed before anybody signs, so the limit on instalments is checked here
  // while none of these deals is on the books.
  const signed = career.world.clubs["corum"]!.players.slice(10, 16).map(({ id }) => {
    const isAgreed = checkFeeBid(career, id, bid(11, { plan: 3 })).kind === "accept";
    const start = isAgreed && startPersonalTerms(career, id);
    return start && "talk" in start ? start.talk : undefined;
  });
  const kinds = signed.map((talk) => {
    if (!talk) return undefined;
    const { ask } = talk.want!;
    return sendPersonalTerms(career, talk.player, { ...ask, wage: 3 * ask.wage }).kind;
  });
  // A talk that didn't start would put `undefined` into the set and fail the test. "board" has to
  // come from the check that is repeated when terms are sent.
  expect(new Set(kinds)).toEqual(new Set(["accept", "board"]));
});

test("an agent who has walked out doesn't come back in this window", () => {
  const { career } = buyer();
  const agent = career.world.free[0]!;
  startPersonalTerms(career, agent.id);
  const insult = { ...findTransferTalk(career, agent.id)!.want!.ask, wage: 0.001 };
  const kinds = Array.from({ length: 4 }, () => sendPersonalTerms(career, agent.id, insult).kind);
  // The third offer uses up the agent's patience; the fourth finds the talk ended and isn't put to
  // him.
  expect(kinds.slice(-2)).toEqual(["walk", "closed"]);
  expect(startPersonalTerms(career, agent.id)).toHaveProperty("refused");
});
