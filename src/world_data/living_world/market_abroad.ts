import type { ClubId, CountryId, Money } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { clubFinanceProfile } from "../people/club_finances.ts";
import { lineOf, lineQuota } from "../people/lines.ts";
import type { CareerPlayer } from "../people/records.ts";
import { playerMarketValue } from "../people/values.ts";
import type { LivingClub, SimPlayer } from "../records.ts";
import { getSimWorld } from "./current.ts";
import { simPlayerForCareer } from "./people_abroad.ts";

export interface SimPlayerFilter {
  country?: CountryId | undefined;
  line?: PositionGroup | undefined;
  /** highest market value */
  max?: Money | undefined;
  sort: "value" | "age" | "ovr";
  season: number;
  limit: number;
}

interface Found {
  player: SimPlayer;
  club: LivingClub;
  value: Money;
}

const orders: Readonly<Record<SimPlayerFilter["sort"], (a: Found, b: Found) => number>> = {
  value: (a, b) => b.value - a.value,
  age: (a, b) => b.player.born - a.player.born || b.player.ovr - a.player.ovr,
  ovr: (a, b) => b.player.ovr - a.player.ovr,
};

/** The first of the living world's players in that order. */
export function listSimPlayers({
  country,
  line,
  max = Infinity,
  sort,
  season,
  limit,
}: SimPlayerFilter): { player: CareerPlayer; club: ClubId; country: CountryId }[] {
  const compare = (a: Found, b: Found): number => orders[sort](a, b) || a.player.lid - b.player.lid;
  const needsValue = sort === "value" || max < Infinity;
  let found: Found[] = [];
  let last: Found | undefined;
  const cut = (): void => {
    found = found.sort(compare).slice(0, limit);
    if (found.length === limit) last = found.at(-1);
  };
  for (const club of getSimWorld()?.clubs.values() ?? []) {
    if (country && club.country !== country) continue;
    for (const player of club.players) {
      if (line && lineOf(player) !== line) continue;
      const value = needsValue ? playerMarketValue(player, season) : 0;
      const entry = { player, club, value };
      if (value > max || (last && compare(entry, last) > 0)) continue;
      // sorting everybody would take far longer than looking at everybody
      if (found.push(entry) >= 2 * limit) cut();
    }
  }
  cut();
  return found.map(({ player, club }) => ({
    player: simPlayerForCareer(player),
    club: club.id,
    country: club.country,
  }));
}

export function simCountries(): CountryId[] {
  return [...new Set([...(getSimWorld()?.clubs.values() ?? [])].map(({ country }) => country))];
}

/** Clubs abroad that would field him and could pay for him, the best first. */
export function simBuyerClubs(
  player: Pick<CareerPlayer, "ovr" | "born" | "roles">,
  season: number,
  limit = 12,
): ClubId[] {
  const { ovr } = player;
  const value = playerMarketValue(player, season);
  const line = lineOf(player);
  const wouldPlay = ({ players }: LivingClub): boolean =>
    players.filter((other) => other.ovr >= ovr && lineOf(other) === line).length < lineQuota[line];
  return [...(getSimWorld()?.clubs.values() ?? [])]
    .filter((club) => club.level >= ovr - 0.8 && club.level <= ovr + 2.8)
    .filter((club) => clubFinanceProfile(club.id).transfer >= 0.5 * value && wouldPlay(club))
    .sort((a, b) => b.level - a.level || (a.id < b.id ? -1 : 1))
    .slice(0, limit)
    .map(({ id }) => id);
}
