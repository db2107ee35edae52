import type { ClubId, CountryId, Money } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { clubFinanceProfile } from "../people/club_finances.ts";
import { lineOf, lineQuota } from "../people/lines.ts";
import type { CareerPlayer } from "../people/records.ts";
import { playerMarketValue } from "../people/values.ts";
import type { LivingClub, SimPlayer } from "../records.ts";
import { getSimWorld, type SimPlace, worldMemo } from "./current.ts";
import { findSimPlace, simPlayerForCareer } from "./people_abroad.ts";

export interface SimPlayerFilter {
  country?: CountryId | undefined;
  line?: PositionGroup | undefined;
  /** highest market value */
  max?: Money | undefined;
  /** whatever else he has to be */
  fits?: (player: SimPlayer) => boolean;
  sort: SimPlayerOrder;
  limit: number;
}

/** The dearest, the youngest or the best first. */
export type SimPlayerOrder = "value" | "age" | "ovr";

const merits: Readonly<Record<SimPlayerOrder, (player: SimPlayer, season: number) => number>> = {
  value: (player, season) => 1000 * playerMarketValue(player, season),
  age: ({ born, ovr }) => 10_000 * born + 100 * ovr,
  ovr: ({ ovr }) => 1000 * ovr,
};

/** Above all ids: a number holds a player's merit and, below that, his id. */
const idRange = 2 ** 24;

const indexes = worldMemo(
  () => new Map<SimPlayerOrder, Float64Array>(),
  (known, { came, went }) => {
    for (const [order, index] of known) {
      const gone = new Set(went.map(({ player }) => keyOf(player, order)));
      const kept = gone.size ? index.filter((key) => !gone.has(key)) : index;
      const next = came.reduce((list, { player }) => insert(list, keyOf(player, order)), kept);
      known.set(order, next);
    }
  },
);

const keyOf = (player: SimPlayer, order: SimPlayerOrder): number =>
  player.lid - idRange * Math.round(merits[order](player, getSimWorld()!.season));

function insert(sorted: Float64Array, key: number): Float64Array {
  const next = new Float64Array(sorted.length + 1);
  const place = sorted.findIndex((other) => other > key);
  const before = place < 0 ? sorted.length : place;
  next.set(sorted.subarray(0, before));
  next[before] = key;
  next.set(sorted.subarray(before), before + 1);
  return next;
}

/** Everybody, sorted once: the market asks at every tap. */
function indexOf(order: SimPlayerOrder): Float64Array {
  const known = indexes().get(order);
  if (known) return known;
  const keys: number[] = [];
  for (const { players } of getSimWorld()?.clubs.values() ?? []) {
    for (const player of players) keys.push(keyOf(player, order));
  }
  const index = Float64Array.from(keys).sort();
  indexes().set(order, index);
  return index;
}

/** The first of the living world's players in that order, as players of the career. */
export const listSimPlayers = (
  filter: SimPlayerFilter,
): { player: CareerPlayer; club: ClubId; country: CountryId }[] =>
  findSimPlayers(filter).map(({ player, club }) => ({
    player: simPlayerForCareer(player),
    club: club.id,
    country: club.country,
  }));

/** The same as they live there, for who needs none of their abilities: those take their time. */
export function findSimPlayers({
  country,
  line,
  max = Infinity,
  fits = () => true,
  sort,
  limit,
}: SimPlayerFilter): SimPlace[] {
  const season = getSimWorld()?.season ?? 0;
  const found: SimPlace[] = [];
  for (const key of indexOf(sort)) {
    if (found.length >= limit) break;
    if (sort === "value" && -key / idRange > 1000 * max + 1) continue;
    const place = findSimPlace(((key % idRange) + idRange) % idRange)!;
    const { player, club } = place;
    if ((country && club.country !== country) || (line && lineOf(player) !== line)) continue;
    if ((max < Infinity && playerMarketValue(player, season) > max) || !fits(player)) continue;
    found.push(place);
  }
  return found;
}

export function simCountries(): CountryId[] {
  return [...new Set([...(getSimWorld()?.clubs.values() ?? [])].map(({ country }) => country))];
}

/** The best first; their levels change with the year alone. */
const clubsByLevel = worldMemo(
  (world) => [...(world?.clubs.values() ?? [])].sort((a, b) => b.level - a.level || (a.id < b.id ? -1 : 1)),
  () => {},
);

/** Clubs abroad that would field him and could pay for him, the best first. Whoever is free may sit on a bench. */
export function simBuyerClubs(
  player: Pick<CareerPlayer, "ovr" | "born" | "roles">,
  season: number,
  limit = 12,
  isFree = false,
): ClubId[] {
  const { ovr } = player;
  const value = playerMarketValue(player, season);
  const leastBudget = isFree ? 0 : 0.5 * value;
  const line = lineOf(player);
  const places = lineQuota[line] * (isFree ? 2 : 1);
  const wouldPlay = ({ players }: LivingClub): boolean =>
    players.filter((other) => other.ovr >= ovr && lineOf(other) === line).length < places;
  const buyers: ClubId[] = [];
  const clubs = clubsByLevel();
  // without a club, even the best have to take one of the greatest
  const lowest = (isFree ? Math.min(ovr, clubs[0]?.level ?? 0) : ovr) - 0.8;
  for (const club of clubs) {
    if (buyers.length === limit || club.level < lowest) break;
    if (club.level > ovr + 2.8) continue;
    if (clubFinanceProfile(club.id).transfer >= leastBudget && wouldPlay(club)) buyers.push(club.id);
  }
  return buyers;
}
