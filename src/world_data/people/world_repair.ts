/*
 * Brings a loaded world up to what the game expects, changing it in place and filling only what is
 * absent. The people and the id counter come first, because adding clubs needs both. Histories are
 * completed before clubs are added, so they reach only players who were already in the save.
 * Coaches follow once every club has a squad.
 */
import { type BuiltInClub, findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { fallbackPeople, worldPeople } from "./newcomers.ts";
import { generateCareerHistory } from "./past_careers.ts";
import { firstGeneratedId, nextPlayerId } from "./players.ts";
import type { CareerPlayer, World } from "./records.ts";
import { buildClubSquad, type DataPlayer } from "./squads.ts";
import { builtInTopTwoTiers, firstFreeAgentId, homeCoach, type PackSquadLookup } from "./world.ts";

/** Fills what a saved world of a career at home lacks. Returns the clubs that had to be added. */
export function completeLoadedWorld(
  world: World,
  packSquad: PackSquadLookup,
  ownClub: ClubId,
  file: WorldCountryFile | undefined,
): ClubId[] {
  world.people ??= file ? worldPeople(file) : fallbackPeople;
  world.nextId ??= firstGeneratedId;
  addHistories(world, packSquad);
  for (const squad of Object.values(world.clubs)) {
    // A pack gives its captain by name, while the squad stores an id. If that man has left the
    // club, the field stays undefined.
    const name = squad.captain === undefined ? packSquad(squad.id)?.squad.captain : undefined;
    const captain = name && squad.players.find((player) => player.name === name);
    if (captain) squad.captain = captain.id;
  }
  const added = addMissingClubs(world, builtInTopTwoTiers, packSquad, file);
  if (!world.coaches) {
    world.coaches = {};
    for (const club of builtInTopTwoTiers) {
      // The user's own club gets no coach record here.
      if (club.id === ownClub) continue;
      world.coaches[club.id] = homeCoach(world, club, packSquad(club.id)?.squad, file);
    }
    world.freeCoaches = [];
  }
  return added;
}

function addHistories(world: World, packSquad: PackSquadLookup): void {
  // Name and birth together find a pack player wherever he plays now, even after a transfer.
  const keyOf = ({ name, born }: Pick<CareerPlayer, "name" | "born">): string => `${name}:${born}`;
  const known = new Map<string, DataPlayer>();
  for (const { id } of builtInTopTwoTiers) {
    for (const player of packSquad(id)?.squad.players ?? []) known.set(keyOf(player), player);
  }
  const complete = (player: CareerPlayer): void => {
    const { career, intl, full, place } = known.get(keyOf(player)) ?? {};
    // Absent fields are left out instead of being written as undefined over what the player has.
    // The clone keeps career and intl from being shared with the pack.
    Object.assign(
      player,
      structuredClone({ ...(career && { career }), ...(intl && { intl }) }),
      full && { full },
      place && { place },
    );
  };
  for (const squad of Object.values(world.clubs)) {
    for (const player of squad.players) {
      if (player.career) continue;
      complete(player);
      // men who came later have no past; a pack's are real, and theirs is not for us to invent
      if (!player.career && !world.source && player.id < firstFreeAgentId) {
        // The past is written for the club that holds him now. Someone signed from the first free
        // agents, say id 19003, is passed over.
        player.career = generateCareerHistory(player, findClub(squad.id)!, world.season);
      }
    }
  }
  // Free agents get only what a pack knows of them; nothing is generated.
  for (const player of world.free) if (!player.career) complete(player);
}

/** Gives players to clubs that have none. Returns which these were. */
export function addMissingClubs(
  world: World,
  clubs: readonly BuiltInClub[],
  packSquad: PackSquadLookup,
  file: WorldCountryFile | undefined,
): ClubId[] {
  const { season, people } = world;
  // The career's seed is not at hand, so the season takes its place, here and in the call below.
  // Two worlds of one season start from the same stream.
  const random = new SeededRandom(hashString(`dunya:${season}`) ^ 0x7f4a7c15);
  // A club whose squad exists but is empty counts as missing too, and its squad is replaced whole.
  const missing = clubs.filter(({ id }) => !world.clubs[id]?.players.length);
  for (const club of missing) {
    const data = packSquad(club.id)?.squad ?? file?.clubs[club.id];
    // Ids come from the world's counter and not from the club's block of a hundred, so nextId must
    // be set before this runs.
    const ids = () => nextPlayerId(world);
    world.clubs[club.id] = buildClubSquad(club, data, ids, season, random, season, undefined, people);
  }
  return missing.map(({ id }) => id);
}
