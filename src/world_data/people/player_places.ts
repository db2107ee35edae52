import type { ClubId, PlayerId } from "../../model/ids.ts";
import { freeNumberFor } from "./players.ts";
import type { CareerPlayer, World } from "./records.ts";

/** The club of who has none. */
export const freeAgentClubId: ClubId = "serbest";

export interface PlayerPlace {
  readonly player: CareerPlayer;
  readonly club: ClubId;
}

/** Where each player was last seen. It is only a hint: squads change without telling. */
const lastSeen = new WeakMap<World, Map<PlayerId, PlayerPlace>>();

export function findPlayer(world: World, id: PlayerId): PlayerPlace | undefined {
  const hint = hintsOf(world).get(id);
  if (hint && playersAt(world, hint.club)?.includes(hint.player)) return hint;
  lastSeen.delete(world);
  return hintsOf(world).get(id);
}

function hintsOf(world: World): Map<PlayerId, PlayerPlace> {
  let hints = lastSeen.get(world);
  if (!hints) {
    hints = new Map();
    for (const club of placesIn(world)) {
      for (const player of playersAt(world, club)!) hints.set(player.id, { player, club });
    }
    lastSeen.set(world, hints);
  }
  return hints;
}

function placesIn(world: World): ClubId[] {
  return [...Object.keys(world.clubs), freeAgentClubId];
}

function playersAt(world: World, club: ClubId): CareerPlayer[] | undefined {
  return club === freeAgentClubId ? world.free : world.clubs[club]?.players;
}

/** He keeps his shirt number where it is free. */
export function movePlayerToClub(world: World, id: PlayerId, club: ClubId): CareerPlayer | undefined {
  const place = findPlayer(world, id);
  const squad = world.clubs[club]?.players;
  if (!place || !squad) return undefined;
  const { player } = place;
  takeAway(world, place);
  player.freeFrom = undefined;
  if (!player.no || squad.some(({ no }) => no === player.no)) player.no = freeNumberFor(player, squad);
  squad.push(player);
  hintsOf(world).set(id, { player, club });
  return player;
}

/** Lets a club's player go; he is without a club from this season on. */
export function releasePlayer(world: World, id: PlayerId, season: number): CareerPlayer | undefined {
  const place = findPlayer(world, id);
  if (!place || place.club === freeAgentClubId) return undefined;
  takeAway(world, place);
  const { player } = place;
  player.no = 0;
  player.freeFrom = season;
  world.free.push(player);
  hintsOf(world).set(id, { player, club: freeAgentClubId });
  return player;
}

/** Takes him out of the career's world. */
export function removePlayer(world: World, id: PlayerId): PlayerPlace | undefined {
  const place = findPlayer(world, id);
  if (!place) return undefined;
  takeAway(world, place);
  hintsOf(world).delete(id);
  return place;
}

function takeAway(world: World, { player, club }: PlayerPlace): void {
  const players = playersAt(world, club)!;
  players.splice(players.indexOf(player), 1);
}
