import type { ByPlayer, ClubId } from "../../model/ids.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import type { Career } from "../career.ts";
import { nextGame } from "../next_game.ts";

/* Each competition counts its own bans. These views show one of them as the ban, for whoever picks a team. */

export const cupBanView = (status: PlayerStatus): PlayerStatus => viewOf(status, status.cupBan);

/** Also for the cups of other continents. */
export const europeanBanView = (status: PlayerStatus): PlayerStatus => viewOf(status, status.euroBan);

/** Who is on leave until the next league game is away before it, too. */
const viewOf = (status: PlayerStatus, ban = 0): PlayerStatus =>
  Object.assign({}, status, { ban: status.leave ? Math.max(1, ban) : ban });

export function getCupStatuses(career: Career, club: ClubId): ByPlayer<PlayerStatus> {
  return statusesOf(career, club, cupBanView);
}

export function mapEuroBanStatuses(career: Career, club: ClubId): ByPlayer<PlayerStatus> {
  return statusesOf(career, club, europeanBanView);
}

/** What counts in the manager's next game. */
export function getNextMatchStatuses(career: Career): ByPlayer<PlayerStatus> {
  const { kind = "lig" } = nextGame(career) ?? {};
  if (kind === "lig") return career.status;
  return kind === "kupa" ? getCupStatuses(career, career.club) : mapEuroBanStatuses(career, career.club);
}

function statusesOf(
  { world, status }: Career,
  club: ClubId,
  view: (status: PlayerStatus) => PlayerStatus,
): ByPlayer<PlayerStatus> {
  const players = world.clubs[club]?.players ?? [];
  return Object.fromEntries(players.flatMap(({ id }) => (status[id] ? [[id, view(status[id])]] : [])));
}
