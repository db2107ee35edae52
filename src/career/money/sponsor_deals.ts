/*
 * Draws up a club's sponsor deals, carries them from season to season and works out their bonuses.
 * The club's level decides which places it can sell, and the yearly total is split among those by
 * weight to give each a fair value. drawSponsorDeal then varies that value and picks brand,
 * sector, length and bonuses. All chance comes from one seeded generator per call, used up place
 * by place, so the same input gives the same deals, and a draw added or moved changes those after
 * it.
 */
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { type TextPair, textPair } from "../../i18n/translate.ts";
import type { Money } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { SponsorDeal, SponsorSlot } from "./records.ts";

/** What sponsors pay for, with its part of all their money and who buys it: trades by their Turkish and English names. */
const slots: readonly { slot: SponsorSlot; weight: number; sectors: readonly TextPair[] }[] = [
  {
    slot: "shirt",
    weight: 0.42,
    sectors: [
      textPair("havayolu", "airline"),
      textPair("banka", "bank"),
      textPair("telekom", "telecoms"),
      textPair("enerji", "energy"),
      textPair("teknoloji", "technology"),
      textPair("otomotiv", "automotive"),
    ],
  },
  { slot: "kit", weight: 0.24, sectors: [textPair("spor giyim", "sportswear")] },
  {
    slot: "sleeve",
    weight: 0.12,
    sectors: [
      textPair("lojistik", "logistics"),
      textPair("sigorta", "insurance"),
      textPair("içecek", "drinks"),
      textPair("turizm", "tourism"),
    ],
  },
  {
    slot: "stadium",
    weight: 0.14,
    sectors: [
      textPair("enerji", "energy"),
      textPair("banka", "bank"),
      textPair("telekom", "telecoms"),
      textPair("inşaat", "construction"),
    ],
  },
  {
    slot: "training",
    weight: 0.08,
    sectors: [
      textPair("otomotiv", "automotive"),
      textPair("sağlık", "healthcare"),
      textPair("gıda", "food"),
      textPair("yazılım", "software"),
    ],
  },
];

/**
 * Some trades stand under two places, with the same English name, so it doesn't matter which one a
 * search finds.
 */
const allSectors = slots.flatMap(({ sectors }) => sectors);

/** Deals keep the Turkish name. */
export function sponsorSectorName(sector: string): DualTextMarker {
  // A sector that isn't in the list is shown as it was stored.
  const name = allSectors.find(([turkish]) => turkish === sector);
  return name ? dualText(...name) : sector;
}

/** Nobody puts his name on a small club's stadium. */
const leastLevelForStadium = 11.5;

export function sponsorSlotsForLevel(level: number): SponsorSlot[] {
  return slots.map(({ slot }) => slot).filter((slot) => slot !== "stadium" || level >= leastLevelForStadium);
}

/**
 * The weights are shared out anew among the places sold, so the fair values add up to the total.
 * Without the stadium they sum to 0.86, and a kit deal out of 8.6 is worth 8.6 * 0.24 / 0.86 =
 * 2.4. The slot itself must be among those sold.
 */
export function sponsorSlotValue(total: Money, slot: SponsorSlot, sold: readonly SponsorSlot[]): Money {
  const weightOf = (wanted: SponsorSlot): number => slots.find((entry) => entry.slot === wanted)!.weight;
  return (total * weightOf(slot)) / sold.reduce((sum, other) => sum + weightOf(other), 0);
}

const brandStarts = "Va Ke Tor Me Al Sa Ve Da Ri No Ze Lu Ka Be Fa Ha Ostr Pel Quin Var".split(" ");
const brandMiddles = "lo re ri na ve ta mi do la ra se ni".split(" ");
const brandEnds = "ren vik nor dal ton mar lis kor via tek sen rum nex dor".split(" ");

/**
 * Slightly more than half the names have two parts, such as Varen, and the rest three, such as
 * Valoren. A short name takes one draw fewer from the generator.
 */
export function generateBrandName(random: SeededRandom): string {
  const isShort = random.next() < 0.55;
  const start = random.pick(brandStarts)!;
  return start + (isShort ? "" : random.pick(brandMiddles)!) + random.pick(brandEnds)!;
}

const round2 = (amount: Money): Money => Math.round(amount * 100) / 100;

interface DealDraw {
  /** of the season before */
  factor?: number;
  /** who had the place until now */
  previous?: SponsorDeal | undefined;
  /** the club has had it for a while when the career begins */
  opening?: boolean;
}

export function drawSponsorDeal(
  slot: SponsorSlot,
  fairValue: Money,
  season: number,
  random: SeededRandom,
  { factor = 1, previous, opening = false }: DealDraw = {},
): SponsorDeal {
  // The old sponsor stays in 45% of cases, keeping brand and sector but not the fee. Without a
  // previous deal nothing is drawn here.
  const renewed = previous && random.next() < 0.45 ? previous : undefined;
  const brand = renewed?.brand ?? generateBrandName(random);
  const sector = renewed?.sector ?? random.pick(slots.find((entry) => entry.slot === slot)!.sectors)![0];
  // Up to 6% either side of the fair value, after the factor: 4 at factor 1 gives 3.76 to 4.24.
  const value = round2(fairValue * factor * (0.94 + random.next() * 0.12));
  // New deals last two to four seasons. Opening ones have one to three left, this season included,
  // and may have begun a year ago.
  const seasons = (opening ? 1 : 2) + Math.floor(random.next() * 3);
  const from = opening ? season - Math.floor(random.next() * 2) : season;
  // Bonuses are parts of the rounded fee: 10 to 20% for the title, 4 to 9% for euro, 3 to 7% for
  // the cup.
  const bonus = {
    title: round2(value * (0.1 + random.next() * 0.1)),
    euro: round2(value * (0.04 + random.next() * 0.05)),
    cup: round2(value * (0.03 + random.next() * 0.04)),
  };
  // The last season is counted from the current one, not from the start: two seasons from 2027 end
  // with 2028.
  return { slot, brand, sector, value, from, until: season + seasons - 1, bonus };
}

/** Those that a club has when the manager comes. */
export function newSponsorDeals(total: Money, level: number, season: number, seed: number): SponsorDeal[] {
  // The season is mixed into the seed so that each year draws differently; the shift makes the
  // result an unsigned 32-bit number.
  const random = new SeededRandom((seed ^ Math.imul(season, 0x9e3779b1)) >>> 0);
  const sold = sponsorSlotsForLevel(level);
  return sold.map((slot) =>
    drawSponsorDeal(slot, sponsorSlotValue(total, slot, sold), season, random, { opening: true }),
  );
}

/**
 * The lists overlap: whatever is in the other three is also in deals, and an early deal can be a
 * renewed one too.
 */
export interface SponsorRenewal {
  deals: SponsorDeal[];
  /** the new ones, and those whose fee was cut */
  signed: SponsorDeal[];
  /** the new ones with whoever had the place before */
  renewed: SponsorDeal[];
  /** the new ones that replace a deal before its time */
  early: SponsorDeal[];
}

/** A new season: deals run on, are cut after a bad year, or are made anew. */
export function renewSponsorDeals(
  deals: readonly SponsorDeal[],
  total: Money,
  level: number,
  season: number,
  seed: number,
  factor: number,
): SponsorRenewal {
  // The season is mixed in differently from newSponsorDeals, so that a renewal doesn't repeat the
  // opening draws.
  const random = new SeededRandom((seed ^ Math.imul(season + 7, 0x85ebca6b)) >>> 0);
  // a club that falls keeps its word to whoever still pays
  const isRunning = (slot: SponsorSlot): boolean =>
    deals.some((deal) => deal.slot === slot && deal.until >= season);
  const wanted = sponsorSlotsForLevel(level);
  // Filtering slots keeps their fixed order. A stadium deal still running takes its share of the
  // total, which lowers the fair value of the other places.
  const sold = slots.map(({ slot }) => slot).filter((slot) => wanted.includes(slot) || isRunning(slot));
  const signed: SponsorDeal[] = [];
  const renewed: SponsorDeal[] = [];
  const early: SponsorDeal[] = [];
  const next = sold.map((slot) => {
    const fairValue = sponsorSlotValue(total, slot, sold);
    const previous = deals.find((deal) => deal.slot === slot);
    // An expired deal no longer counts as running, but as previous it can still win the place
    // again.
    const running = previous && previous.until >= season ? previous : undefined;
    // Both are needed: a fee more than 35% above fair value, and a factor below 1. With a fair
    // value of 2.4 the limit is 3.24.
    const isTooDear = running && running.value > 1.35 * fairValue && factor < 1;
    // A kept deal is the same object, not a copy. It is outgrown once the fair value is more than
    // 1.3 times its fee.
    if (running && !isTooDear && running.value * 1.3 >= fairValue) return running;
    // A cut leaves brand, end and bonuses alone and draws nothing from the generator.
    const deal = isTooDear
      ? { ...running, value: round2(fairValue * factor * 1.05), cut: true }
      : drawSponsorDeal(slot, fairValue, season, random, { factor, previous });
    signed.push(deal);
    // Judged by brand name, as the draw doesn't tell whether it kept the sponsor. Cut deals appear
    // only among the signed.
    if (!isTooDear && deal.brand === previous?.brand) renewed.push(deal);
    if (running && !isTooDear) early.push(deal);
    return deal;
  });
  return { deals: next, signed, renewed, early };
}

/**
 * Rounded again, because adding the fees can leave tiny fractions.
 */
export const sponsorTotal = (deals: readonly SponsorDeal[]): Money =>
  round2(deals.reduce((sum, { value }) => sum + value, 0));

export type SponsorBonusKind = keyof SponsorDeal["bonus"];

export interface SponsorBonus {
  deal: SponsorDeal;
  kind: SponsorBonusKind;
  amount: Money;
}

export function sponsorBonuses(
  deals: readonly SponsorDeal[],
  achieved: Readonly<Record<SponsorBonusKind, boolean>>,
): SponsorBonus[] {
  // This fixed order, not that of the achieved record, sets the order of bonuses within a deal.
  // Bonuses of 0 are dropped.
  const kinds = (["title", "euro", "cup"] as const).filter((kind) => achieved[kind]);
  return deals
    .flatMap((deal) => kinds.map((kind) => ({ deal, kind, amount: deal.bonus[kind] })))
    .filter(({ amount }) => amount > 0);
}
