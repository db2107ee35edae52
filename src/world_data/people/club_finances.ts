import {
  clubFinancesFromLeague,
  leagueMoneyScale,
  levelCapacity,
  levelMoneyBase,
  roundMoneyValue,
  turkishClubFinances,
} from "../../competitions/club_money.ts";
import { clamp } from "../../model/clamp.ts";
import { clubLevelDelta, findClub } from "../../model/club_registry.ts";
import type { ByClub, ClubId, Money } from "../../model/ids.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { countryOfClubId, findWorldClub, worldClubFile } from "../world_queries.ts";
import { loadedCountry } from "../world_store.ts";
import type { FinanceProfile } from "./records.ts";

/** Of a career's country abroad. */
const registeredProfiles = new Map<ClubId, FinanceProfile>();
/** Of clubs whose country file is loaded; they go with it. */
const derivedProfiles = new WeakMap<WorldCountryFile, Map<ClubId, FinanceProfile>>();
const extraSeats = new Map<ClubId, number>();

/** The last profile of each club, and what it was made from. */
const profiles = new Map<
  ClubId,
  { base: FinanceProfile; level: number; drift: number; seats: number; profile: FinanceProfile }
>();

/** A club's means at its present level, with the seats that it has built. */
export function clubFinanceProfile(clubId: ClubId): FinanceProfile {
  const base = baseFinanceProfile(clubId);
  const drift = clubLevelDelta(clubId);
  const seats = builtSeats(clubId);
  if (drift === 0 && seats === 0) return base;
  const level = findClub(clubId)?.level ?? 0;
  const known = profiles.get(clubId);
  if (known?.base === base && known.level === level && known.drift === drift && known.seats === seats) {
    return known.profile;
  }
  const profile = drift === 0 ? { ...base } : rescaleFinanceProfile(base, level - drift, level);
  profile.capacity += seats;
  profiles.set(clubId, { base, level, drift, seats, profile });
  return profile;
}

/**
 * What wages and prices are multiplied by at a club: 1 in Turkey, else its country's scale. Small clubs of a rich
 * country pay by their own means.
 */
export function clubMoneyScale(clubId: ClubId): number {
  const scale = leagueMoneyScale(clubId);
  return countryOfClubId(clubId) ? Math.min(scale, clubFinanceProfile(clubId).wages / 3.5) : scale;
}

/** States all of them at once. */
export function registerFinanceProfiles(byClub: ByClub<FinanceProfile>): void {
  registeredProfiles.clear();
  for (const [clubId, profile] of Object.entries(byClub)) registeredProfiles.set(clubId, profile);
}

/** States all of them at once. */
export function setExtraSeats(seatsByClub: ByClub<number>): void {
  extraSeats.clear();
  for (const [clubId, seats] of Object.entries(seatsByClub)) if (seats !== 0) extraSeats.set(clubId, seats);
}

export const builtSeats = (clubId: ClubId): number => extraSeats.get(clubId) ?? 0;

function baseFinanceProfile(clubId: ClubId): FinanceProfile {
  const known = Object.hasOwn(turkishClubFinances, clubId) ? turkishClubFinances[clubId] : undefined;
  return known ?? registeredProfiles.get(clubId) ?? profileFromWorld(clubId) ?? turkishClubFinances["corum"]!;
}

function profileFromWorld(clubId: ClubId): FinanceProfile | undefined {
  const place = findWorldClub(clubId);
  if (!place) return undefined;
  const file = loadedCountry(place.country.id);
  const ofCountry = file && derivedProfiles.get(file);
  const known = ofCountry?.get(clubId);
  if (known) return known;
  const profile = clubFinancesFromLeague(place.ref, place.country.leagues, worldClubFile(clubId)?.capacity);
  if (ofCountry) ofCountry.set(clubId, profile);
  else if (file) derivedProfiles.set(file, new Map([[clubId, profile]]));
  return profile;
}

/** The means of a club that has moved from one level to another. */
export function rescaleFinanceProfile(profile: FinanceProfile, from: number, to: number): FinanceProfile {
  const change = to - from;
  const moneyAtLevel = levelMoneyBase(to);
  const ratio = moneyAtLevel / levelMoneyBase(from);
  // who climbs also catches up with what clubs of the new level have
  const catchUp = clamp(change / 2, 0, 1);
  const rescale = (amount: Money, usualShare: number): Money =>
    roundMoneyValue(amount * ratio + catchUp * Math.max(0, usualShare * moneyAtLevel - amount * ratio));
  return {
    ...profile,
    capacity:
      change > 0
        ? Math.round((profile.capacity + levelCapacity(to) - levelCapacity(from)) / 100) * 100
        : profile.capacity,
    fans: clamp(Math.round(profile.fans + 0.9 * change), 1, 10),
    wages: rescale(profile.wages, 1),
    transfer: rescale(profile.transfer, 0.25),
    sponsor: rescale(profile.sponsor, 0.4),
    ticket: Math.max(1, Math.round(profile.ticket * clamp(1 + 0.12 * change, 0.7, 1.8))),
    patience: Math.round(clamp(profile.patience - 0.05 * change, 0.75, 1.25) * 100) / 100,
    ...(profile.draw && { draw: Math.round(profile.draw * clamp(1 + 0.35 * change, 0.5, 4)) }),
    ...(profile.tv !== undefined && { tv: rescale(profile.tv, 0.45) }),
  };
}
