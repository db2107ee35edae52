import { feeStepSize, roundFeeUp, tiny } from "../career/money/steps.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { clamp } from "../model/clamp.ts";
import { hashString } from "../model/hashes.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { areGreatRivals } from "../world_data/derbies.ts";
import { askingPrice, type MarketView, squadRankFactor } from "../world_data/people/asking_prices.ts";
import { clubFinanceProfile, clubMoneyScale } from "../world_data/people/club_finances.ts";
import { isWinterWindowPeriod } from "../world_data/people/contracts.ts";
import { findPlayer, freeAgentClubId } from "../world_data/people/player_places.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn, playerMarketValue, roundFeeBySize } from "../world_data/people/values.ts";
import type { FeeStance, NegotiationAnswer, TransferBid, TransferOffer } from "./records.ts";

/** Shares of the fee that are due at once and in the summers after. */
export const paymentPlans: Readonly<Record<TransferBid["plan"], readonly number[]>> = {
  1: [1],
  2: [0.5, 0.5],
  3: [0.4, 0.3, 0.3],
};
export const sellOnOptions = [0, 0.1, 0.2, 0.3] as const;
export const bonusOptions = [0, 0.1, 0.2] as const;

/** A generator for one player's talks in one window. */
export function talkRandom({ seasonSeed, round, windows }: MarketView, about: string): SeededRandom {
  const period = isWinterWindowPeriod(round, windows) ? "k" : "y";
  return new SeededRandom(hashString(`${seasonSeed}:${about}:${period}`));
}

/** How the player's club goes into the talks. A free agent has none. */
export function openFeeNegotiation(view: MarketView, id: PlayerId, buyer: ClubId): FeeStance | undefined {
  const { world, round, windows } = view;
  const place = findPlayer(world, id);
  if (!place || place.club === freeAgentClubId) return undefined;
  const { player, club } = place;
  const asking = askingPrice(view, id, buyer);
  const random = talkRandom(view, `${id}:masa`);
  const rank = squadRankFactor(world, club, player);
  const least = rank >= 1.3 ? 0.88 : rank >= 1.05 ? 0.83 : 0.76;
  // who is not needed goes cheaper on the last day
  const haste = rank < 1.3 && windows.some(({ to }) => to === round) ? 0.95 : 1;
  const floor = Math.min(asking, roundFeeBySize(asking * (least + 0.07 * random.next()) * haste));
  const draw = random.next();
  const patience = areGreatRivals(club, buyer) ? 2 + Math.floor(draw * 2) : 3 + Math.floor(draw * 3);
  const riches = clubFinanceProfile(club).transfer / (10 * clubMoneyScale(club));
  const cash = 0.8 * clamp(1 - riches, 0, 1) + 0.2 * random.next();
  return { asking, floor, patience, cash: Math.round(cash * 100) / 100 };
}

/** What a share of his next fee is worth to the club that sells him. */
function sellOnWorth(player: CareerPlayer, season: number): Money {
  const age = ageIn(season, player);
  const share = age <= 21 ? 0.5 : age <= 24 ? 0.35 : age <= 27 ? 0.2 : 0.08;
  return playerMarketValue(player, season) * share;
}

/** Of money that comes a summer later. */
const instalmentDiscount = (cash: number): number => 0.92 - 0.17 * cash;

type BidForm = Pick<TransferBid, "plan" | "bonus" | "sellOn">;

/** What each million of the fee is worth in this form. */
function cashFactor({ plan, bonus }: BidForm, { cash }: FeeStance): number {
  let worth = 0;
  let discount = 1;
  for (const share of paymentPlans[plan]) {
    worth += share * discount;
    discount *= instalmentDiscount(cash);
  }
  return worth + 0.55 * bonus;
}

export function bidWorth(bid: TransferBid, stance: FeeStance, player: CareerPlayer, season: number): Money {
  return bid.fee * cashFactor(bid, stance) + bid.sellOn * sellOnWorth(player, season);
}

function feeForWorth(
  worth: Money,
  form: BidForm,
  stance: FeeStance,
  player: CareerPlayer,
  season: number,
): Money {
  return Math.max(0, (worth - form.sellOn * sellOnWorth(player, season)) / cashFactor(form, stance));
}

/** What the club wants after so much patience: from its price down to the least it takes. */
export function sellerTarget({ floor, asking }: FeeStance, spent: number, rivalFee: Money): Money {
  return Math.max(floor, rivalFee, floor + (asking - floor) * Math.max(0, 1 - spent / 3));
}

/** Another club's bid that lies on the table. */
export interface RivalFee {
  club: string;
  fee: Money;
}

export function answerFeeOffer(
  bid: TransferBid,
  stance: FeeStance,
  spent: number,
  player: CareerPlayer,
  season: number,
  rival?: RivalFee,
): NegotiationAnswer {
  const worth = bidWorth(bid, stance, player, season);
  const rivalFee = rival?.fee ?? 0;
  const least = Math.max(stance.floor, rivalFee);
  const accepted: NegotiationAnswer = {
    kind: "accept",
    text: dualText("Teklifinizi kabul ediyoruz.", "We accept your offer."),
  };
  if (worth >= sellerTarget(stance, spent, rivalFee) - tiny) return accepted;
  if (bid.final) return worth >= least - tiny ? finalAccepted() : finalRefused();

  const cost = worth < least / 2 ? 2 : 1;
  if (spent + cost >= stance.patience) {
    return {
      kind: "walk",
      text: dualText(
        "Anlaşamayacağımız anlaşıldı. Görüşmeyi burada bitiriyoruz.",
        "Clearly we won't agree. Talks end here.",
      ),
    };
  }
  const target = sellerTarget(stance, spent + cost, rivalFee);
  const fee = roundFeeUp(feeForWorth(target, bid, stance, player, season));
  // his patience has just brought the price down to what lies on the table
  if (fee <= bid.fee + tiny) return accepted;
  const text = [
    ...(rival && worth < rivalFee ? [rivalSentence(rival)] : []),
    ...(cost === 2 ? [dualText("Teklifinizi ciddi bulmadık.", "We don't consider your offer serious.")] : []),
    counterSentence(fee, bid),
  ].join(" ");
  return { kind: "counter", fee, cost, text };
}

const finalAccepted = (): NegotiationAnswer => ({
  kind: "accept",
  text: dualText("Son teklifinizi kabul ediyoruz.", "We accept your final offer."),
});

const finalRefused = (): NegotiationAnswer => ({
  kind: "walk",
  text: dualText(
    "Son teklifinizi kabul edemiyoruz. Görüşmeyi burada bitiriyoruz.",
    "We can't accept your final offer. Talks end here.",
  ),
});

const rivalSentence = ({ club, fee }: RivalFee): DualTextMarker =>
  dualWith("{club:da} masada: {fee} teklif etti.", "{club} are at the table too: they have offered {fee}.", {
    club,
    fee: markMoney(fee),
  });

function counterSentence(fee: Money, { plan, sellOn, bonus }: BidForm): DualTextMarker {
  const values = { fee: markMoney(fee) };
  return plan > 1 || sellOn > 0 || bonus > 0
    ? dualWith("{fee} olursa (aynı şartlarla) satarız.", "We'll sell for {fee} (same terms).", values)
    : dualWith("{fee} olursa satarız.", "We'll sell for {fee}.", values);
}

/** The most that a computer club pays for one of ours when we ask for more. */
export function feeCeiling({ id, player, club, fee }: TransferOffer, seasonSeed: number): Money {
  const draw = new SeededRandom(hashString(`${seasonSeed}:${id}:${player}:tavan`)).next();
  const most = Math.min(fee * (1.08 + 0.27 * draw), 1.2 * clubFinanceProfile(club).transfer);
  const step = feeStepSize(most);
  return Math.max(fee, Math.round(Math.floor(most / step + tiny) * step * 100) / 100);
}
