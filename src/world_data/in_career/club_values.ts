import type { Career } from "../../career/career.ts";
import { estimateAttendance } from "../../career/money/crowd.ts";
import { computeTierMoneyFactor, usualTvMoney } from "../../career/money/matchday_income.ts";
import { getSponsorIncome } from "../../career/money/sponsors.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { listLeagueTiers } from "../../career/pyramid/tiers.ts";
import { rememberedFrom } from "../../career/session.ts";
import { compareIds } from "../../competitions/club_order.ts";
import type { ClubId, CountryId, Money } from "../../model/ids.ts";
import { clubMemo } from "../living_world/current.ts";
import { inSteps, type Steps } from "../living_world/slices.ts";
import { clubFinanceProfile } from "../people/club_finances.ts";
import { marketValueFor } from "../people/values.ts";
import { playableCountries } from "../playable_countries.ts";
import { getWorldIndex, homeCountry } from "../world_store.ts";
import { currentForeignSim } from "./world_in_step.ts";

/** A club's money, in millions of euros. */
export interface ClubMoneyRow {
  id: ClubId;
  country: CountryId;
  /** players */
  n: number;
  value: Money;
  revenue: ClubRevenue;
}

/** Of a year, as far as it can be estimated. */
export interface ClubRevenue {
  gate: Money;
  tv: Money;
  sponsor: Money;
  total: Money;
}

export interface ClubValueRanks {
  rows: Map<ClubId, ClubMoneyRow>;
  /** places in the world, from 1 */
  value: Map<ClubId, number>;
  rev: Map<ClubId, number>;
}

/** All clubs of the career's country and of the living world by what their squads are worth and by what they earn. */
export function clubValueRanks(career: Career): ClubValueRanks {
  const { season, round, club, world } = career;
  const abroad = currentForeignSim(career);
  const sources = [season, round, abroad, club, world.clubs[club]?.players.length];
  return rememberedFrom(career, "clubValues", sources, () => {
    const rows = collectClubMoneyRows(career);
    const placesBy = (worthOf: (row: ClubMoneyRow) => Money): Map<ClubId, number> => {
      const sorted = [...rows].sort((a, b) => worthOf(b) - worthOf(a) || compareIds(a.id, b.id));
      return new Map(sorted.map(({ id }, i) => [id, i + 1]));
    };
    return {
      rows: new Map(rows.map((row) => [row.id, row])),
      value: placesBy(({ value }) => value),
      rev: placesBy(({ revenue }) => revenue.total),
    };
  });
}

interface LeaguePlace {
  country: CountryId;
  /** clubs of the league */
  size: number;
  tier: number;
}

/** Abroad the money changes only when the living world does, not every week. */
const moneyAbroad = clubMemo<ClubMoneyRow>();

/** The clubs abroad, a few at a time: after this, their ranks cost little. */
export function* estimateMoneyAbroad(career: Career): Steps {
  yield* inSteps(currentForeignSim(career)?.clubs.keys() ?? [], clubMoneyIn(career, leaguePlaces(career)));
}

function collectClubMoneyRows(career: Career): ClubMoneyRow[] {
  const { world } = career;
  const places = leaguePlaces(career);
  const country = getCareerCountry(career);
  const atHome = Object.keys(world.clubs).filter((id) => places.get(id)?.country === country);
  const abroad = currentForeignSim(career)?.clubs;
  const ids = new Set([...atHome, ...(abroad?.keys() ?? [])]);
  return [...ids].map(clubMoneyIn(career, places));
}

function clubMoneyIn(career: Career, places: Map<ClubId, LeaguePlace>): (id: ClubId) => ClubMoneyRow {
  const { world, club: own } = career;
  const abroad = currentForeignSim(career)?.clubs;
  const known = moneyAbroad();
  return (id) => {
    const isAbroad = !world.clubs[id];
    const before = isAbroad ? known.get(id) : undefined;
    if (before) return before;
    const place = places.get(id) ?? { country: abroad?.get(id)?.country ?? homeCountry, size: 18, tier: 1 };
    const sponsor = id === own ? getSponsorIncome(career) : undefined;
    // at home a club gets what its league pays now; abroad its own figure is of this season
    const isFull = place.tier === 1 || clubFinanceProfile(id).tv !== undefined;
    const tvFactor = isAbroad ? (isFull ? 1 : 0.3) : computeTierMoneyFactor(career, id);
    const row: ClubMoneyRow = {
      id,
      country: place.country,
      n: clubPlayersAnyWorld(career, id).length,
      value: clubSquadValue(career, id),
      revenue: estimateClubRevenue(id, place.size, tvFactor, sponsor),
    };
    if (isAbroad) known.set(id, row);
    return row;
  };
}

/** The career's own leagues are as they stand now, the others as the world's index has them. */
function leaguePlaces(career: Career): Map<ClubId, LeaguePlace> {
  const places = new Map<ClubId, LeaguePlace>();
  const country = getCareerCountry(career);
  for (const { tier, clubs } of listLeagueTiers(career)) {
    for (const id of clubs) places.set(id, { country, size: clubs.length, tier });
  }
  for (const { id: abroad, leagues } of getWorldIndex() ? playableCountries() : []) {
    for (const { tier, clubs } of leagues) {
      for (const { id } of clubs) {
        if (!places.has(id)) places.set(id, { country: abroad, size: clubs.length, tier });
      }
    }
  }
  return places;
}

/** At home or abroad; none while the living world is not there. */
export function clubPlayersAnyWorld(career: Career, club: ClubId): readonly { ovr: number; born?: number }[] {
  return career.world.clubs[club]?.players ?? currentForeignSim(career)?.clubs.get(club)?.players ?? [];
}

export function clubSquadValue(career: Career, club: ClubId): Money {
  const players = clubPlayersAnyWorld(career, club);
  return toTenths(players.reduce((sum, { ovr, born }) => sum + marketValueFor(ovr, born, career.season), 0));
}

/** A crowd without ups and downs. */
const evenNoise = 50;

/** In a league of so many clubs. */
export function estimateClubRevenue(
  club: ClubId,
  clubs: number,
  tvFactor: number,
  sponsor = clubFinanceProfile(club).sponsor,
): ClubRevenue {
  const profile = clubFinanceProfile(club);
  const crowd = estimateAttendance(club, Math.ceil(clubs / 2), false, evenNoise, clubs);
  const gate = ((clubs - 1) * crowd * profile.ticket) / 1e6;
  const tv = usualTvMoney(profile) * tvFactor;
  return {
    gate: toTenths(gate),
    tv: toTenths(tv),
    sponsor: toTenths(sponsor),
    total: toTenths(gate + tv + sponsor),
  };
}

const toTenths = (amount: Money): Money => Math.round(10 * amount) / 10;
