/*
 * Carries a player across the border between the career's detailed world and the living world
 * abroad, and keeps his history attached to him. Each crossing gives him a new id, notes the move
 * in the taken or given map, refreshes the living world and then renames him wherever the career
 * still refers to the old id. Coming in needs a living world that stands; going out does not. The
 * two maps also serve as the memory of ids that have been used, so their keys must not be reused.
 */
import { archivePlayer } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { awardKey } from "../club/award_votes.ts";
import type { AwardEntry } from "../club/records.ts";
import type { ClubId, PlayerId } from "../model/ids.ts";
import { currentForeignSim, refreshLivingWorld } from "../world_data/in_career/world_in_step.ts";
import { toSimPlayer } from "../world_data/living_world/conversion.ts";
import { findSimPlayer } from "../world_data/living_world/people_abroad.ts";
import { convertedPlayerIdBase, givenPlayerIdBase } from "../world_data/living_world/sim_ids.ts";
import { freeAgentClubId, removePlayer } from "../world_data/people/player_places.ts";
import { freeNumberFor, nextPlayerId } from "../world_data/people/players.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";

/** A player abroad comes to a club of the career's country. His contract and status are the caller's. */
export function takeSimPlayer(career: Career, simId: PlayerId, club: ClubId): CareerPlayer | undefined {
  // The three checks below come before the first write, so a refused call leaves the career as it
  // was.
  const { world, season } = career;
  const place = findSimPlayer(simId);
  const squad = world.clubs[club]?.players;
  if (!place || !squad || !currentForeignSim(career)) return undefined;
  // A deep copy, so that the new id, shirt number and caps don't reach the record abroad.
  const player: CareerPlayer = { ...structuredClone(place.player), id: nextPlayerId(world) };
  bringCaps(career, simId, player);
  // He keeps his number unless somebody in the squad wears it. He must not be in the squad yet, or
  // he would clash with himself.
  if (!player.no || squad.some(({ no }) => no === player.no)) player.no = freeNumberFor(player, squad);
  career.taken = { ...career.taken, [simId]: season };
  refreshLivingWorld(career);
  squad.push(player);
  renumberPlayers(career, new Map([[simId, player.id]]));
  return player;
}

/** From now on he carries what he has won for his country abroad. */
export function bringCaps(
  { capsAbroad }: Pick<Career, "capsAbroad">,
  id: PlayerId,
  player: CareerPlayer,
): void {
  // With 10 caps and 3 goals before and 2 and 1 abroad he ends up with 12 and 4, under the team he
  // already had. The entry is deleted afterwards, so a second call adds nothing.
  const since = capsAbroad?.[id];
  if (!since) return;
  const { intl: before } = player;
  player.intl = before ? { team: before.team, a: before.a + since.a, g: before.g + since.g } : since;
  delete capsAbroad[id];
}

/** A player of the career's country goes to a club abroad, whether the living world stands or not. */
export function giveToForeignWorld(career: Career, id: PlayerId, club: ClubId): PlayerId | undefined {
  const { world, season, contracts, locks, status } = career;
  const place = removePlayer(world, id);
  if (!place) return undefined;
  // Archived under the old id while that is still valid; renumberPlayers moves the rows to the new
  // one later. A free agent has no club to archive him for.
  if (place.club !== freeAgentClubId) archivePlayer(career, id, place.club);
  delete contracts[id];
  delete locks[id];
  delete status[id];
  const newId = nextGivenId(career);
  const p = toSimPlayer(place.player, newId, season);
  career.given = { ...career.given, [newId]: { club, season, p } };
  refreshLivingWorld(career);
  renumberPlayers(career, new Map([[id, newId]]));
  return newId;
}

/** Also above those who have come back: an id that was once given would make the next man vanish. */
function nextGivenId({ given, taken }: Career): PlayerId {
  // Object keys are strings, hence Number. Ids outside the given range, such as those of players
  // who began abroad, are ignored. If none is left, the maximum is the base minus one and the
  // result is the base itself.
  const known = Object.keys({ ...given, ...taken }).map(Number);
  const wereGiven = known.filter((id) => id >= givenPlayerIdBase && id < convertedPlayerIdBase);
  return Math.max(givenPlayerIdBase - 1, ...wereGiven) + 1;
}

/** Whoever changes worlds gets a new id: all that knew him by the old one goes along. */
export function renumberPlayers(career: Career, newIds: ReadonlyMap<PlayerId, PlayerId>): void {
  const { archive, transfers, inbox, scouting, people, press, intlLast, summer } = career;
  for (const [old, now] of newIds) {
    const past = archive.p[old];
    // Only the archive step is skipped for a man without a past; the other references are renamed
    // further down all the same.
    if (!past) continue;
    archive.p[now] = [...(archive.p[now] ?? []), ...past];
    delete archive.p[old];
  }
  for (const talk of [...(transfers.talks ?? []), ...(transfers.loanTalks ?? [])]) {
    // The latest id stands in talk.to and the original stays in talk.player, so a second crossing
    // is matched by the id from the first.
    const next = newIds.get(talk.to ?? talk.player);
    if (next !== undefined) talk.to = next;
  }
  const notes: { player?: PlayerId }[] = [
    ...transfers.moves,
    ...(career.xfers ?? []),
    ...(scouting?.reports ?? []),
    ...(scouting?.scouts.flatMap(({ watch }) => watch ?? []) ?? []),
    ...(people?.words ?? []),
    ...(press?.vows ?? []),
  ];
  // The list is new but its notes are the career's own objects, so the change reaches the career.
  for (const note of notes) if (note.player !== undefined) note.player = now(note.player);
  for (const letter of inbox) if (letter.pitch !== undefined) letter.pitch = now(letter.pitch);
  const called = [
    ...Object.values(intlLast?.squads ?? {}).flat(),
    ...(summer?.results.flatMap(({ boot }) => (boot ? [boot] : [])) ?? []),
  ];
  for (const entry of called) entry[0] = now(entry[0]);
  renumberAwards(career, newIds);

  function now(id: PlayerId): PlayerId {
    return newIds.get(id) ?? id;
  }
}

function renumberAwards(
  { worldAwards = [], worldVote }: Career,
  newIds: ReadonlyMap<PlayerId, PlayerId>,
): void {
  // Awards know a player by a key made from his id, so both sides of the map are turned into keys
  // first.
  const newKeys = new Map([...newIds].map(([old, now]) => [awardKey(old), awardKey(now)]));
  const lists = [
    ...worldAwards.flatMap(({ player, young, xi }) => [player, young, xi]),
    worldVote?.list ?? [],
  ];
  for (const entry of lists.flat<AwardEntry[][]>()) entry.key = newKeys.get(entry.key) ?? entry.key;
  for (const keys of [...worldAwards.map(({ ballot }) => ballot), worldVote?.picks]) {
    keys?.forEach((key, i) => {
      // Ballots and picks hold bare keys, not objects, so each must be written back by its index.
      keys[i] = newKeys.get(key) ?? key;
    });
  }
}
