/*
 * Finds players and clubs of the living world and turns them into the career's own records. An id
 * leads to a place, the place to a converted player, and a club's squad is put together from such
 * players. Results are kept in memos that start afresh with setSimWorld; a noted exchange only
 * adjusts the places and drops the squads of the clubs concerned.
 */
import type { ClubId, CountryId, PlayerId } from "../../model/ids.ts";
import { clubMoneyScale } from "../people/club_finances.ts";
import { fairWage, roundWage } from "../people/contracts.ts";
import { clubStyleInWorld } from "../people/play_styles.ts";
import { completePlayer } from "../people/players.ts";
import type { CareerPlayer, ClubSquad, PlayerContract } from "../people/records.ts";
import type { SimPlayer } from "../records.ts";
import { leagueClubsOf } from "../world_queries.ts";
import { clubMemo, getSimWorld, type SimPlace, worldMemo } from "./current.ts";
import { isSimPlayerId } from "./sim_ids.ts";

export const simClubCountry = (club: ClubId): CountryId | undefined =>
  getSimWorld()?.clubs.get(club)?.country;

const places = worldMemo(
  (world) => {
    const byId = new Map<PlayerId, SimPlace>();
    for (const club of world?.clubs.values() ?? []) {
      for (const player of club.players) byId.set(player.lid, { player, club });
    }
    return byId;
  },
  (byId, { came, went }) => {
    // Arrivals go first, as in applySimChanges: who came and went in one exchange must end up
    // absent.
    for (const place of came) byId.set(place.player.lid, place);
    for (const { player } of went) byId.delete(player.lid);
  },
);

/** Nothing for a free agent there. */
export const findSimPlace = (id: PlayerId): SimPlace | undefined =>
  isSimPlayerId(id) ? places().get(id) : undefined;

/** As a player of the career. */
export function findSimPlayer(id: PlayerId): { player: CareerPlayer; club: ClubId } | undefined {
  const place = findSimPlace(id);
  return place && { player: simPlayerForCareer(place.player), club: place.club.id };
}

/** Nobody changes within a year. */
const converted = worldMemo(
  () => new WeakMap<SimPlayer, CareerPlayer>(),
  () => {},
);

/** Works out his abilities, once. */
export function simPlayerForCareer(player: SimPlayer): CareerPlayer {
  // Keyed by the player object, not his id, so a copy of him is worked out anew. Exchanges leave
  // this map alone.
  const known = converted().get(player);
  if (known) return known;
  const { lid: id, ...draft } = player;
  // his potential is known: nothing is drawn
  const made = completePlayer({ id, ...draft }, getSimWorld()!.season, 0);
  converted().set(player, made);
  return made;
}

const squads = clubMemo<ClubSquad>();

export function simClubSquad(id: ClubId): ClubSquad | undefined {
  const known = squads().get(id);
  const club = getSimWorld()?.clubs.get(id);
  // An unknown club gives undefined, and nothing is stored for it.
  if (known || !club) return known;
  const league = leagueClubsOf(id)?.map((other) => other.id) ?? [];
  const style = clubStyleInWorld(club.country, id, league);
  // Shares the converted players with single lookups, so a squad rebuilt after an exchange only
  // works out those not met before.
  const squad = { id, style, players: club.players.map(simPlayerForCareer) };
  squads().set(id, squad);
  return squad;
}

/** Nobody keeps the contracts of clubs abroad: this is what his would be. */
export function simPlayerContract(
  player: Pick<CareerPlayer, "id" | "ovr" | "born">,
  club: ClubId,
  season: number,
): PlayerContract {
  const scale = clubMoneyScale(club);
  // The id fixes the length, one to four seasons, so asking again gives the same answer: id
  // 5000002 in 2027 leaves a remainder of 2 and runs until 2030.
  return { wage: roundWage(fairWage(player, season, scale), scale), until: season + 1 + (player.id % 4) };
}
