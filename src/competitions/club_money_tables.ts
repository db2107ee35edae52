/*
 * Holds the figures behind club finances: curves over level, factors by country, television money,
 * and fixed rows for Turkish clubs. The curves are read by interpolation, so their points must
 * stay in rising x, and their first and last values also serve for levels outside them. The
 * country maps are sparse, and club_money.ts supplies the fallback for a missing country. The
 * Turkish rows bypass the formulas: they are turned once, on loading, into profiles keyed by club
 * id.
 */
import type { ClubId, CountryId, Money } from "../model/ids.ts";
import type { FinanceProfile } from "../world_data/people/records.ts";

/** Points of a line, by rising x. */
export type Curve = readonly (readonly [x: number, y: number])[];

/** Millions that a club of a level has for wages. */
export const levelMoneyCurve: Curve = [
  [6, 0.35],
  [7, 0.55],
  [8, 0.9],
  [9, 1.6],
  [10, 3.3],
  [10.5, 5],
  [11, 7],
  [11.5, 10],
  [12, 15],
  [12.5, 24],
  [13, 42],
  [13.5, 72],
  [14, 95],
  [15, 150],
  [16, 245],
  [17, 360],
];

/** Euros, by the mean level of the club's league. */
export const ticketPriceCurve: Curve = [
  [6.5, 4],
  [8, 6],
  [10, 9],
  [11.5, 14],
  [12, 18],
  [13, 30],
  [14, 45],
  [14.5, 60],
];

/** Seats, by the club's level. */
export const capacityCurve: Curve = [
  [6, 1500],
  [8, 3000],
  [10, 9000],
  [12, 25000],
  [14, 45000],
  [16.5, 70000],
];

/**
 * Multiplies the price from ticketPriceCurve before it is rounded to whole euros; a country not
 * listed counts as 1. A league of mean level 14.5 or more gives 60, which becomes 69 in England
 * and 42 in Germany.
 */
export const countryTicketFactors = new Map<CountryId, number>([
  ["eng", 1.15],
  ["ger", 0.7],
  ["ita", 0.8],
  ["fra", 0.85],
  ["ned", 0.9],
  ["por", 0.75],
  ["sco", 1.1],
  ["sui", 1.1],
  ["aut", 0.85],
  ["bel", 0.9],
  ["gre", 0.7],
  ["pol", 0.8],
]);

/**
 * Applies to the sponsor sum alone, which is 40% of the level's money base. At level 12 that is 6,
 * or 8.4 with England's 1.4; countries not listed keep the 6.
 */
export const countrySponsorFactors = new Map<CountryId, number>([
  ["eng", 1.4],
  ["ger", 1.2],
  ["esp", 1.05],
  ["ita", 0.8],
  ["fra", 0.9],
  ["ned", 1.05],
  ["por", 0.85],
  ["sco", 1.1],
  ["bel", 0.95],
  ["sui", 1.05],
  ["aut", 1.05],
  ["gre", 0.8],
]);

/** Millions a year for an ordinary club of the first and the second tier. */
export const countryTvMoney = new Map<CountryId, readonly [first: Money, second: Money]>([
  ["eng", [165, 9]],
  ["esp", [72, 6]],
  ["ger", [70, 9]],
  ["ita", [52, 4]],
  ["fra", [28, 4]],
  ["por", [16, 1.5]],
  ["ned", [9, 1]],
  ["bel", [8, 1]],
  ["sco", [3.5, 0.5]],
  ["aut", [4, 0.5]],
  ["sui", [3, 0.4]],
  ["gre", [7, 0.5]],
  ["den", [4, 0.4]],
  ["swe", [3, 0.3]],
  ["nor", [3, 0.3]],
  ["pol", [6, 0.6]],
  ["cze", [2.5, 0.2]],
  ["cro", [2, 0.2]],
]);

/**
 * Values are told apart by position alone, and most are plain numbers, so two swapped columns
 * would still compile. The order must match the destructuring in turkishClubFinances.
 */
type FinanceRow = [
  club: ClubId,
  capacity: number,
  fans: number,
  wages: Money,
  transfer: Money,
  sponsor: Money,
  ticket: number,
  patience: number,
  draw?: number,
];

/**
 * Each id should stand here once: when the rows become an object, a later row replaces an earlier
 * one with the same id.
 */
const turkishRows: readonly FinanceRow[] = [
  ["galatasaray", 52000, 10, 95, 25, 40, 30, 0.75],
  ["fenerbahce", 47000, 10, 90, 25, 38, 30, 0.75],
  ["besiktas", 42000, 9, 65, 15, 30, 28, 0.8],
  ["trabzonspor", 40000, 8, 32, 8, 15, 18, 0.9],
  ["basaksehir", 17000, 4, 22, 5, 10, 12, 1.1],
  ["samsunspor", 33000, 6, 14, 3, 6, 12, 1.1],
  ["goztepe", 20000, 6, 12, 3, 5, 12, 1.1],
  ["kasimpasa", 14000, 3, 10, 2, 4, 10, 1.2],
  ["eyupspor", 8000, 3, 10, 2, 4, 10, 1.2],
  ["genclerbirligi", 20000, 5, 9, 1.5, 4, 10, 1.2],
  ["konyaspor", 42000, 6, 12, 2.5, 5, 10, 1.1],
  ["alanyaspor", 10000, 3, 11, 2, 4, 10, 1.2],
  ["kocaelispor", 34000, 7, 9, 1.5, 4, 10, 1.1],
  ["gaziantep", 33000, 5, 10, 2, 4, 10, 1.2],
  ["rizespor", 15000, 5, 11, 2, 4, 10, 1.2],
  ["erzurumspor", 22000, 5, 8, 1.5, 3, 8, 1.2],
  ["amedspor", 33000, 7, 8, 1.5, 3, 8, 1.1],
  ["corum", 15000, 4, 7, 1, 3, 8, 1.2],
  ["kayserispor", 32856, 5, 7, 1.5, 3, 8, 1.2],
  ["antalyaspor", 29307, 5, 7, 1.5, 3, 8, 1.2],
  ["karagumruk", 77563, 2, 6, 1.2, 2.5, 7, 1.2, 9000],
  ["bursaspor", 43361, 7, 6, 1.2, 3, 8, 1.1],
  ["sivasspor", 27734, 5, 6, 1.2, 2.5, 8, 1.2],
  ["igdir", 2700, 2, 4, 0.6, 1.5, 6, 1.2],
  ["bodrum", 3925, 2, 4.5, 0.8, 1.8, 6, 1.2],
  ["kecioerengucu", 4883, 2, 4, 0.6, 1.5, 6, 1.2],
  ["bandirmaspor", 12725, 3, 4.5, 0.8, 1.8, 6, 1.2],
  ["sariyer", 4100, 2, 4, 0.6, 1.5, 6, 1.2],
  ["batman", 15000, 4, 4, 0.6, 1.5, 6, 1.2],
  ["mardin", 5700, 3, 3.5, 0.5, 1.3, 6, 1.2],
  ["manisa", 16066, 3, 4.5, 0.7, 1.8, 6, 1.2],
  ["pendikspor", 2500, 2, 4.5, 0.8, 1.8, 6, 1.2],
  ["muglaspor", 7755, 2, 3.5, 0.5, 1.3, 6, 1.2],
  ["erokspor", 5296, 2, 4, 0.8, 1.5, 6, 1.2],
  ["vanspor", 5885, 3, 3.5, 0.5, 1.3, 6, 1.2],
  ["umraniyespor", 3513, 2, 4, 0.6, 1.5, 6, 1.2],
  ["istanbulspor", 7500, 2, 4, 0.6, 1.5, 6, 1.2],
  ["boluspor", 8456, 3, 3.5, 0.5, 1.5, 6, 1.2],
];

/**
 * The draw key is added only where a row gives one, as karagumruk's does with 9000; elsewhere it
 * is absent, not undefined. Unlike the profiles computed from a league, these carry no tv, and an
 * id outside the rows has no entry.
 */
export const turkishClubFinances: Readonly<Record<ClubId, FinanceProfile>> = Object.fromEntries(
  turkishRows.map(([club, capacity, fans, wages, transfer, sponsor, ticket, patience, draw]) => [
    club,
    { capacity, fans, wages, transfer, sponsor, ticket, patience, ...(draw && { draw }) },
  ]),
);
