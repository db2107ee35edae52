/*
 * Checks how a selling club values bids and answers them. Worth is tested first, then single
 * answers against one fixed stance, and finally whole negotiations for the players of every other
 * club in the career. The bids here carry no share of a later sale, so the player's own market
 * value plays no part in their worth.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { resolveDualText } from "../i18n/markers.ts";
import { answerFeeOffer, bidWorth, openFeeNegotiation } from "./fee_talks.ts";
import { marketView } from "./market_view.ts";
import type { FeeStance, TransferBid } from "./records.ts";

const career = madeCareer();
const { season } = career;
const player = { ...career.world.clubs["corum"]!.players[9]!, ovr: 12, born: season - 30 };
const stance: FeeStance = { asking: 5, floor: 4, patience: 4, cash: 0.5 };
const bid = (fee: number, more: Partial<TransferBid> = {}): TransferBid => ({
  fee,
  plan: 1,
  sellOn: 0,
  bonus: 0,
  ...more,
});

test("money that comes later is worth less to a club", () => {
  const worth = (more: Partial<TransferBid>): number => bidWorth(bid(10, more), stance, player, season);
  // At a cash need of 0.5 this is 0.835 for each summer of waiting, so a bid of 10 in three parts
  // is worth about 8.6.
  const discount = 0.92 - 0.17 * 0.5;
  expect(worth({})).toBe(10);
  expect(worth({ plan: 3 })).toBeCloseTo(10 * (0.4 + 0.3 * discount + 0.3 * discount ** 2));
  expect(worth({ bonus: 0.2 })).toBeCloseTo(11.1);
});

const rival = { club: "Corum", fee: 4.5 };
// The columns are the bid, the patience already spent, a rival, the kind of answer and the fee
// asked. For 4.5 the target after one step is 4 + 1 × 2/3, rounded up to 4.7. A bid of 1 is under
// half the floor and costs two steps, hence 4.4.
test.each([
  ["the asking price", bid(5), 0, undefined, "accept", undefined],
  ["a little less", bid(4.5), 0, undefined, "counter", 4.7],
  ["that little less again", bid(4.7), 1, undefined, "accept", undefined],
  ["what the club is about to ask for", bid(4.7), 0, undefined, "accept", undefined],
  ["next to nothing", bid(1), 0, undefined, "counter", 4.4],
  ["next to nothing, again", bid(1), 2, undefined, "walk", undefined],
  ["the least as the last word", bid(4, { final: true }), 0, undefined, "accept", undefined],
  ["less as the last word", bid(3.9, { final: true }), 0, undefined, "walk", undefined],
  ["less than a rival", bid(4.2), 3, { ...rival }, "walk", undefined],
  ["less than a rival, early", bid(4.2), 1, { ...rival }, "counter", 4.5],
] as const)("to %s the club says what it should", (_, offer, spent, other, kind, fee) => {
  const answer = answerFeeOffer(offer, stance, spent, player, season, other);
  expect(answer).toMatchObject(fee === undefined ? { kind } : { kind, fee });
  expect(resolveDualText(answer.text)).not.toMatch(/\{|undefined/);
});

test("who gives way slowly gets everybody, between the least and the asked price, and is never asked for less than he offers", () => {
  const ratios: number[] = [];
  for (const club of Object.values(career.world.clubs)) {
    if (club.id === career.club) continue;
    for (const wanted of club.players) {
      const talk = openFeeNegotiation(marketView(career, club.id), wanted.id, career.club)!;
      expect(talk.floor).toBeLessThanOrEqual(talk.asking);
      let offer = 0.8 * talk.asking;
      for (let spent = 0; ; spent++) {
        const answer = answerFeeOffer(bid(offer), talk, spent, wanted, season);
        if (answer.kind === "accept") break;
        expect(answer.kind, `${wanted.name} for ${offer}`).toBe("counter");
        expect(answer.fee!).toBeGreaterThan(offer);
        // He meets the club halfway at first and pays what it asks near the end. With a patience
        // of 4 that means halfway at 0 and 1, and the full price from 2 on.
        offer = spent < talk.patience - 2 ? Math.max(offer, (offer + answer.fee!) / 2) : answer.fee!;
      }
      // Rounding weighs too heavily on small fees for their ratio to say much.
      if (talk.asking >= 1) ratios.push(offer / talk.asking);
    }
  }
  expect(Math.min(...ratios)).toBeGreaterThan(0.7);
  expect(Math.max(...ratios)).toBeLessThan(1.05);
});
