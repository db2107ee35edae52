import type { Career } from "../../career/career.ts";
import { buildClubTeam } from "../../career/squad/match_teams.ts";
import type { ByPlayer, ClubId, PlayerId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { findSimPlayer, simClubSquad, simPlayerContract } from "../living_world/people_abroad.ts";
import { isSimPlayerId } from "../living_world/sim_ids.ts";
import { pickLineup } from "../people/line_up.ts";
import { defaultTacticsForStyle } from "../people/play_styles.ts";
import { findPlayer } from "../people/player_places.ts";
import type { CareerPlayer, PlayerContract, World } from "../people/records.ts";

/* Players and clubs of the career's country and of all others, in one way. */

/** At a club, without one ("serbest"), or abroad. */
export function findAnyPlayer(
  { world }: Pick<Career, "world">,
  id: PlayerId,
): { player: CareerPlayer; club: ClubId } | undefined {
  return isSimPlayerId(id) ? findSimPlayer(id) : findPlayer(world, id);
}

export function contractOf(
  { contracts, season }: Pick<Career, "contracts" | "season">,
  id: PlayerId,
): PlayerContract | undefined {
  const known = contracts[id];
  const abroad = known ? undefined : findSimPlayer(id);
  return abroad ? simPlayerContract(abroad.player, abroad.club, season) : known;
}

/** The career's world, with the club in it if that plays abroad. A copy: the career does not change. */
export function worldWithPackClub({ world }: Pick<Career, "world">, club: ClubId): World {
  const squad = world.clubs[club] ? undefined : simClubSquad(club);
  return squad ? { ...world, clubs: { ...world.clubs, [club]: squad } } : world;
}

export function contractsWithSimClub(
  { world, contracts, season }: Pick<Career, "world" | "contracts" | "season">,
  club: ClubId,
): ByPlayer<PlayerContract> {
  const squad = world.clubs[club] ? undefined : simClubSquad(club);
  if (!squad) return contracts;
  const abroad = squad.players.map((player) => [player.id, simPlayerContract(player, club, season)]);
  // thousands of others stand behind these: a copy would take longer than all that is asked
  return Object.assign(Object.create(contracts), Object.fromEntries(abroad));
}

/** A side for a match, also of a club abroad. Nothing while its players are unknown. */
export function buildAnyClubTeam(career: Career, club: ClubId, colours?: Kit): MatchTeam | undefined {
  if (career.world.clubs[club]?.players.length) return buildClubTeam(career, club, colours);
  const squad = simClubSquad(club);
  if (!squad?.players.length) return undefined;
  const world = worldWithPackClub(career, club);
  return pickLineup(world, club, defaultTacticsForStyle(squad.style), colours);
}
