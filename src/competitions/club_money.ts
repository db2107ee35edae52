/*
 * Works out what a club earns and spends from its level, its rank in its league and its country. A
 * level is read off the curves as a money base; television above the usual share of that base then
 * adds to wages and transfers. Separately, the mean base of a country's top league becomes a
 * scale, with 1 for clubs of no known country. Those reputations are shared state: one registered
 * for a country comes before one cached from the loaded world.
 */
import { clamp } from "../model/clamp.ts";
import type { ClubId, CountryId, Money } from "../model/ids.ts";
import type { FinanceProfile, LeagueReputation } from "../world_data/people/records.ts";
import type { WorldCountry } from "../world_data/world_files.ts";
import { countryOfClubId } from "../world_data/world_queries.ts";
import { getWorldIndex } from "../world_data/world_store.ts";
import {
  type Curve,
  capacityCurve,
  countrySponsorFactors,
  countryTicketFactors,
  countryTvMoney,
  levelMoneyCurve,
  ticketPriceCurve,
} from "./club_money_tables.ts";
import { compareIds } from "./club_order.ts";

export { turkishClubFinances } from "./club_money_tables.ts";

export interface LevelledClub {
  id: ClubId;
  level: number;
}

export interface LevelledLeague {
  tier: number;
  clubs: readonly LevelledClub[];
}

/**
 * Finds the first point at or beyond x and draws a straight line from the one before it. Index 0
 * (x at or below the start) and -1 (x beyond the end) both go to at(), which returns the first or
 * the last point, so values stay flat outside the curve. Needs at least one point, and rising x.
 */
export function interpolateCurve(curve: Curve, x: number): number {
  const next = curve.findIndex((point) => x <= point[0]);
  if (next <= 0) return curve.at(next)![1];
  const [x0, y0] = curve[next - 1]!;
  const [x1, y1] = curve[next]!;
  return y0 + ((y1 - y0) * (x - x0)) / (x1 - x0);
}

export const levelMoneyBase = (level: number): Money => interpolateCurve(levelMoneyCurve, level);

export const levelCapacity = (level: number): number => interpolateCurve(capacityCurve, level);

/** Small amounts keep more digits. */
export function roundMoneyValue(amount: Money): Money {
  return amount >= 1 ? Math.round(amount * 10) / 10 : Math.round(amount * 1000) / 1000;
}

/**
 * An empty list gives 0 and not NaN, as the divisor is at least 1.
 */
const mean = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / Math.max(1, values.length);

/** What a club would have by its level and its place among the clubs of its country. */
export function clubFinancesFromLeague(
  club: LevelledClub,
  leagues: readonly LevelledLeague[],
  capacity?: number,
): FinanceProfile {
  const country = countryOfClubId(club.id) ?? "tur";
  // A club found in no league counts as the only one of a first tier: rank 1, with its own level
  // as the league's mean.
  const league = leagues.find(({ clubs }) => clubs.some(({ id }) => id === club.id)) ?? {
    tier: 1,
    clubs: [club],
  };
  // Sorts a copy, since the caller's list is read-only; equal levels fall back to the id, so the
  // rank does not depend on list order.
  const ranked = [...league.clubs].sort((a, b) => b.level - a.level || compareIds(a.id, b.id));
  const rank = ranked.findIndex(({ id }) => id === club.id) + 1;
  // Below the first tier the standing is 9 or more, so even a leader there gets the patience of
  // 1.15. A capacity of 0 is treated like a missing one and is taken from the curve, to the
  // nearest hundred.
  return computeClubFinances({
    level: club.level,
    leagueLevel: mean(league.clubs.map(({ level }) => level)),
    standing: league.tier === 1 ? rank : rank + 8,
    tv: tvMoneyForPosition(country, league.tier, rank, league.clubs.length) ?? 0,
    country,
    capacity: capacity || Math.round(levelCapacity(club.level) / 100) * 100,
  });
}

interface FinanceBasis {
  level: number;
  /** mean of its league */
  leagueLevel: number;
  /** from 1; the boards of the country's first clubs are the least patient */
  standing: number;
  tv: Money;
  country: CountryId;
  capacity: number;
}

function computeClubFinances(basis: FinanceBasis): FinanceProfile {
  const { level, leagueLevel, standing, tv, country, capacity } = basis;
  const base = levelMoneyBase(level);
  // what television brings beyond the usual share
  const surplus = Math.max(0, tv - 0.45 * base);
  const crowd = capacity >= 40000 ? 2 : capacity >= 20000 ? 1 : 0;
  const ticket = interpolateCurve(ticketPriceCurve, leagueLevel) * (countryTicketFactors.get(country) ?? 1);
  // With a base of 150 and television of 214.5, the usual share is 67.5 and the surplus 147: wages
  // come to about 275, transfers to 52.2, and tv to 214.5 again. Where television pays less than
  // the usual share, tv still shows 45% of the base.
  return {
    capacity,
    fans: clamp(Math.round(1 + (level - 8) * 0.9 + crowd), 1, 10),
    wages: roundMoneyValue(base + 0.85 * surplus),
    transfer: roundMoneyValue(0.25 * base + 0.1 * surplus),
    sponsor: roundMoneyValue(0.4 * base * (countrySponsorFactors.get(country) ?? 1)),
    ticket: Math.max(1, Math.round(ticket)),
    patience: standing <= 2 ? 0.75 : standing <= 4 ? 0.9 : 1.15,
    tv: roundMoneyValue(0.45 * base + surplus),
  };
}

/** Nothing where television pays nobody. */
export function tvMoneyForPosition(
  country: CountryId,
  tier: number,
  rank: number,
  clubCount: number,
): Money | undefined {
  const usual = countryTvMoney.get(country)?.[tier - 1];
  if (usual === undefined) return undefined;
  // Runs from 1 for the first to 0 for the last, so the pay goes from 1.3 to 0.7 times the usual
  // sum. A rank beyond the club count is paid like the last.
  const share = (clubCount - Math.min(clubCount, rank)) / Math.max(1, clubCount - 1);
  return roundMoneyValue(usual * (0.7 + 0.6 * share));
}

export function prizeMoneyByPosition(place: number, clubCount: number, scale: number): Money {
  // Falls evenly from 14 to 1.25 times the scale; among 18 clubs each place costs 0.75.
  const prize = scale * (14 - (12.75 * (place - 1)) / Math.max(1, clubCount - 1));
  return scale === 1 ? Math.round(prize * 10) / 10 : roundMoneyValue(prize);
}

/** Mean money base of the league whose scale is 1. */
const leagueScaleDivisor = 24.2;

/**
 * Needs at least one club, as the highest of no levels would be -Infinity. The scale never falls
 * below 0.01.
 */
export function leagueReputation(clubs: readonly { level: number }[]): LeagueReputation {
  const levels = clubs.map(({ level }) => level);
  return {
    scale: Math.max(0.01, Math.round((mean(levels.map(levelMoneyBase)) / leagueScaleDivisor) * 1000) / 1000),
    top: Math.max(...levels),
    avg: Math.round(mean(levels) * 100) / 100,
  };
}

/** Of the country of a career abroad. */
const registeredReputations = new Map<CountryId, LeagueReputation>();
/** They go with the world that they were worked out from. */
const worldReputations = new WeakMap<WorldCountry, LeagueReputation>();

/** Without a reputation the country's own counts again. */
export function setLeagueReputation(country: CountryId, reputation?: LeagueReputation): void {
  if (reputation) registeredReputations.set(country, reputation);
  else registeredReputations.delete(country);
}

/** Of the top league of the club's country; home has none. */
export function clubLeagueReputation(clubId: ClubId): LeagueReputation | undefined {
  const countryId = countryOfClubId(clubId);
  if (!countryId) return undefined;
  const registered = registeredReputations.get(countryId);
  if (registered) return registered;
  const country = getWorldIndex()?.countries.find(({ id }) => id === countryId);
  // The cache is keyed by the country object itself, so a newly loaded world with new objects is
  // worked out afresh. A country without top-tier clubs is not cached and is looked up again on
  // the next call.
  const known = country && worldReputations.get(country);
  if (known) return known;
  const clubs = country?.leagues.filter(({ tier }) => tier === 1).flatMap((league) => league.clubs);
  if (!clubs?.length) return undefined;
  const reputation = leagueReputation(clubs);
  worldReputations.set(country!, reputation);
  return reputation;
}

/**
 * A foreign club also gets 1 while its country has neither a registered reputation nor top-tier
 * clubs in the world.
 */
export const leagueMoneyScale = (clubId: ClubId): number => clubLeagueReputation(clubId)?.scale ?? 1;
