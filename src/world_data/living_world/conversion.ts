/*
 * Carries clubs and players between the career's own world and the living one, in both directions.
 * Players get new ids on each crossing, so both conversions return a map from old id to new. The
 * season's figures from abroad are keyed by old ids and can be attached only with that map and the
 * world it leads into.
 */
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ByPlayer, ClubId, PlayerId } from "../../model/ids.ts";
import { coachFromData } from "../people/coaches.ts";
import { buildNation } from "../people/nation.ts";
import { worldPeople } from "../people/newcomers.ts";
import { clubStyleInWorld } from "../people/play_styles.ts";
import { newPlayerStatus } from "../people/player_status.ts";
import { nextPlayerId } from "../people/players.ts";
import type { CareerPlayer, CoachRecord, PlayerStatus, World } from "../people/records.ts";
import { generateFreeAgents } from "../people/world.ts";
import type { AbroadCountry, SimClub, SimPlayer, SimWorld } from "../records.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { worldCountryName } from "../world_queries.ts";
import { homeCountry } from "../world_store.ts";
import { simPlayerForCareer } from "./people_abroad.ts";
import { toTenths } from "./scale.ts";
import { convertedPlayerIdBase } from "./sim_ids.ts";

/** A player of the career as he lives on abroad. */
export function toSimPlayer(player: CareerPlayer, id: PlayerId, season: number): SimPlayer {
  // Cloned, so that nested values are not shared with the career's player; the fields named here
  // are left behind.
  const { id: _, attrs: __, pa, prof: ___, freeFrom: ____, ...kept } = structuredClone(player);
  // What is left between present ability and pa, never below zero, so that a player past his pa
  // gets no pot under his ovr. A reserve of 26 adds 26 / 13 = 2 to ovr.
  const reserve = Math.max(0, pa - rateMainRole(player, season));
  return { lid: id, ...kept, born: player.born ?? season - 25, pot: toTenths(player.ovr + reserve / 13) };
}

/** The clubs of the career, and who has none, as they live on abroad; the players' new ids by the old ones. */
export function simClubsFromWorld(
  { clubs, free }: Pick<World, "clubs" | "free">,
  ids: readonly ClubId[],
  season: number,
  { ordinals }: Pick<SimWorld, "ordinals">,
  converted: number,
  startLevel: (club: ClubId) => number,
): { clubs: SimClub[]; free: SimPlayer[]; ids: Map<PlayerId, PlayerId>; converted: number } {
  const newIds = new Map<PlayerId, PlayerId>();
  const convert = (player: CareerPlayer): SimPlayer => {
    // Counts on from earlier conversions: with 40 converted before and 3 in this call, the next
    // gets base + 43. The caller has to hand the returned total to the next call, or ids would be
    // given twice.
    const newId = convertedPlayerIdBase + converted + newIds.size;
    newIds.set(player.id, newId);
    return toSimPlayer(player, newId, season);
  };
  // One above the highest ordinal in use; the -1 makes it 0 when there are none.
  let nextOrdinal = Math.max(-1, ...ordinals.values()) + 1;
  const simClubs = ids.flatMap((id): SimClub[] => {
    const players = clubs[id]?.players.map(convert);
    // A club without players is left out and uses up no ordinal.
    if (!players?.length) return [];
    // A club that has had an ordinal before gets the same one back; the counter moves only for new
    // ones.
    const ordinal = ordinals.get(id) ?? nextOrdinal++;
    return [{ id, level: findClub(id)?.level ?? 9, start: startLevel(id), ordinal, players }];
  });
  return { clubs: simClubs, free: free.map(convert), ids: newIds, converted: converted + newIds.size };
}

export interface CountryToLead {
  file: WorldCountryFile;
  /** from the top tier down */
  leagues: readonly (readonly ClubId[])[];
  season: number;
  /** of the career */
  seed: number;
  /** id of the next player who comes up */
  nextId: PlayerId;
  /** known under other names than in the country's file */
  coachOf?: (club: ClubId) => CoachRecord | undefined;
}

/** The world of a career that goes on in another country, with the new ids of its players by the old ones. */
export function worldFromSim(
  { clubs }: SimWorld,
  { file, leagues, season, seed, nextId, coachOf }: CountryToLead,
): { world: World; ids: Map<PlayerId, PlayerId> } {
  const isHome = file.id === homeCountry;
  const world: World = {
    season,
    ...(!isHome && {
      nation: buildNation(file, leagues.flat()),
      source: {
        id: `world:${file.id}`,
        title: dualFromFunction(() => `${worldCountryName(file)} ${file.season}`),
      },
    }),
    clubs: {},
    free: [],
    nextId,
    coaches: {},
    freeCoaches: [],
    people: worldPeople(file),
  };
  // Holds squad players only: the free agents below are generated anew and have no old id.
  const ids = new Map<PlayerId, PlayerId>();
  for (const league of leagues) {
    for (const id of league) {
      const players = (clubs.get(id)?.players ?? []).map((player): CareerPlayer => {
        const newId = nextPlayerId(world);
        ids.set(player.lid, newId);
        // The new id is written to a clone, so the player handed in keeps his own.
        return Object.assign(structuredClone(simPlayerForCareer(player)), { id: newId });
      });
      world.clubs[id] = { id, style: clubStyleInWorld(file.id, id, league), players };
      const club = findClub(id) ?? { id, name: file.clubs[id]?.name ?? id, level: 9 };
      world.coaches[id] = coachOf?.(id) ?? coachFromData(club, file.clubs[id], season, world);
    }
  }
  // Numbered after the squads from the same counter, replacing whatever ids they were generated
  // with.
  world.free = generateFreeAgents(seed, season, world).map((agent) => ({
    ...agent,
    id: nextPlayerId(world),
  }));
  return { world, ids };
}

/** How the players' season abroad went, as far as anybody wrote it down. */
export function statusFromSimStats(
  { clubs, free }: World,
  ids: ReadonlyMap<PlayerId, PlayerId>,
  stats: AbroadCountry["stats"] = {},
): ByPlayer<PlayerStatus> {
  const players = [...Object.values(clubs).flatMap((squad) => squad.players), ...free];
  const levels = new Map(players.map(({ id, ovr }) => [id, ovr]));
  // Everybody starts with a blank status, which stays for those without figures.
  const status: ByPlayer<PlayerStatus> = Object.fromEntries(players.map(({ id }) => [id, newPlayerStatus()]));
  for (const [oldId, [apps, goals, assists]] of Object.entries(stats)) {
    const id = ids.get(Number(oldId));
    const level = id === undefined ? undefined : levels.get(id);
    // Figures of players who didn't come into this world are passed over; the write to status
    // below relies on it.
    if (id === undefined || level === undefined) continue;
    // A sum over all matches, not an average: level 14 with 10 apps, 4 goals and 2 assists gives
    // 10 * 6.72 + 1.2 + 0.3 = 68.7. Minutes are reckoned at 84 a match, here 840.
    const rsum = apps * (6.6 + 0.06 * (level - 12)) + 0.3 * goals + 0.15 * assists;
    const figures = { apps, mins: 84 * apps, goals, assists, rsum: Math.round(100 * rsum) / 100 };
    Object.assign(status[id]!, figures);
  }
  return status;
}
