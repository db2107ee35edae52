/*
 * Searches for a chain of market actions that leaves the club with the same hold on one player but
 * more money. Each action in taps is tried on a copy of the career, and findFreeMoney follows
 * those that achieved something until the step limit. Wealth and ownership are compared with the
 * starting career, not with the step before. The living world is shared by all copies, so it has
 * to be rebuilt whenever the search turns to a career with other border crossings.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Career } from "../../src/career/career.ts";
import { setBudgetSplit } from "../../src/career/money/budgets.ts";
import { madeCareer } from "../../src/career/testing/made_career.ts";
import { findLoan, findOwnPlayer } from "../../src/career/whereabouts.ts";
import type { PlayerId } from "../../src/model/ids.ts";
import { receiveOffer } from "../../src/transfers/offers_for_ours.ts";
import { renewContractAtAsking, terminateContract } from "../../src/transfers/player_contracts.ts";
import { answerTransferOffer, counterTransferOffer } from "../../src/transfers/sales.ts";
import { instalmentsDue } from "../../src/transfers/wage_room.ts";
import { findAnyPlayer } from "../../src/world_data/in_career/foreign_clubs.ts";
import { worldReady } from "../../src/world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../src/world_data/living_world/current.ts";
import { playerMarketValue } from "../../src/world_data/people/values.ts";
import { serveSmallWorld } from "../../src/world_data/testing/small_world.ts";
import { agreeTerms, borrow, buy } from "./trading_manager.ts";

beforeEach(serveSmallWorld);
// The living world and the stubbed globals outlast a test unless they are cleared here.
afterEach(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

const sell = (career: Career, id: PlayerId, isWanted: (club: string) => boolean): boolean => {
  const offer = career.transfers.offers.find(
    ({ player, club, loan }) => player === id && !loan && isWanted(club),
  );
  if (!offer) return false;
  // The reply to this steep demand is ignored. The offer's fee is read only afterwards, so if the
  // demand raised it on this same object, the sale is made at the raised fee.
  counterTransferOffer(career, offer.id, 1000);
  return counterTransferOffer(career, offer.id, offer.fee).kind === "sold";
};

/** All that can be done about one man within a day. True: something has come of it. */
const taps: Readonly<Record<string, (career: Career, id: PlayerId) => boolean>> = {
  "sell him at home": (career, id) => sell(career, id, (club) => club in career.world.clubs),
  "sell him abroad": (career, id) => sell(career, id, (club) => !(club in career.world.clubs)),
  "lend him"(career, id) {
    const offer = career.transfers.offers.find(({ player, loan }) => player === id && loan);
    return offer !== undefined && answerTransferOffer(career, offer.id, true) === undefined;
  },
  "buy him"(career, id) {
    const player = findAnyPlayer(career, id)?.player;
    return player !== undefined && buy(career, player);
  },
  "borrow him": borrow,
  "sign him": agreeTerms,
  "let him go": (career, id) => terminateContract(career, id) === undefined,
  "extend his contract"(career, id) {
    if (!findOwnPlayer(career, id) || findLoan(career, id)) return false;
    renewContractAtAsking(career, id);
    return true;
  },
  "move all money to transfers"(career) {
    // Reports success only if the budget moved, so a second tap with nothing left to shift ends
    // that branch.
    const before = career.fin.transferBudget;
    setBudgetSplit(career, 1);
    return career.fin.transferBudget !== before;
  },
};

const name = "Altın Yumurta";

/**
 * Looks the man up by name among the home clubs and free agents. If he is not there, the highest
 * id in given is taken; with nothing given that is -Infinity, which matches nobody.
 */
function idOf({ world, given = {} }: Career): PlayerId {
  const here = [...Object.values(world.clubs).flatMap(({ players }) => players), ...world.free];
  return here.find((player) => player.name === name)?.id ?? Math.max(...Object.keys(given).map(Number));
}

/** What the club owns and what it can spend, without what it still owes. */
function riches({ fin, transfers }: Career): number[] {
  // The instalments are the starting value of the sum. With 3 due and bonuses of 1 and 2, 6 is
  // owed, and a balance of 10 counts as 4. Adding both budgets keeps a mere shift between them
  // from looking like profit.
  const owed = (transfers.bonuses ?? []).reduce((sum, { amount }) => sum + amount, instalmentsDue({ fin }));
  return [fin.balance - owed, fin.transferBudget + fin.wageBudget - owed];
}

const isOurs = (career: Career): boolean => {
  const id = idOf(career);
  return findOwnPlayer(career, id) !== undefined && !findLoan(career, id);
};

const crossings = ({ given, taken }: Career): string => JSON.stringify([given, taken]);

/** The ways that lead back to the same squad with more money. */
async function findFreeMoney(start: Career, steps: number): Promise<string[]> {
  const [cash, budget] = riches(start) as [number, number];
  const found: string[] = [];
  /** whose changes the living world has seen */
  let world = crossings(start);
  // Goes depth first. With nine taps and four steps there can be 9 + 81 + 729 + 6561 = 7380
  // attempts, which is why fruitless taps are cut off early.
  const visit = async (from: Career, way: string[]): Promise<void> => {
    for (const [tap, act] of Object.entries(taps)) {
      // A fresh copy for each tap keeps sibling branches from seeing each other's deals.
      const career = structuredClone(from);
      if (world !== crossings(career)) {
        setSimWorld(undefined);
        await worldReady(career);
      }
      const hasDone = act(career, idOf(career));
      // Noted before the fruitless taps are skipped, so that the record matches the career that
      // acted last even when nothing came of it.
      world = crossings(career);
      if (!hasDone) continue;
      const to = [...way, tap];
      const [cashNow, budgetNow] = riches(career) as [number, number];
      const isRicher = cashNow > cash + 0.001 || budgetNow > budget + 0.001;
      // Being richer after a sale is no find while the man is gone; the search goes on from there
      // to see whether he can be had back for less. The margin of 0.001 absorbs rounding. A way
      // that has been found is not extended.
      if (isOurs(career) === isOurs(start) && isRicher) found.push(to.join(", "));
      else if (to.length < steps) await visit(career, to);
    }
  };
  await visit(start, []);
  return found;
}

test("whoever taps for an hour finds no free money", async () => {
  const career = madeCareer();
  await worldReady(career);
  // a small country: the career is copied hundreds of times
  const clubs = [career.club, "samsunspor", "corum", "rizespor"];
  career.world.clubs = Object.fromEntries(clubs.map((club) => [club, career.world.clubs[club]!]));
  Object.assign(career, { fixtures: [], lowerFixtures: [], status: {} });
  const man = career.world.clubs[career.club]!.players[14]!;
  man.name = name;
  const offer = { player: man.id, fee: 1.6 * playerMarketValue(man, career.season), round: 1 };
  const loan = { span: "season", share: 1, fee: 0.2, option: 0 } as const;
  // Three offers give each way out its chance: a sale at home, a sale to a club outside the home
  // country, and a loan.
  receiveOffer(career, { ...offer, club: "samsunspor" }, "", []);
  receiveOffer(career, { ...offer, club: "eng.1-c" }, "", []);
  receiveOffer(career, { ...offer, club: "corum", fee: loan.fee, loan }, "", []);
  expect(await findFreeMoney(career, 4)).toEqual([]);
});
