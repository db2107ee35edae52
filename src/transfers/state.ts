import type { Career } from "../career/career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { findOpenPromise } from "../media/dressing_room/promises.ts";
import type { PlayerId } from "../model/ids.ts";
import type { TransferMove, TransfersState } from "./records.ts";

/** A season's market before anything has happened. */
export function newTransfersState(): TransfersState {
  return { offers: [], moves: [], walked: {}, nextId: 1 };
}

/** Keeps a finished season's moves. */
export function archiveSeasonMoves(career: Pick<Career, "transfers" | "xfers">, season: number): void {
  archiveMoves(career, career.transfers.moves, season);
}

export function archiveMoves(
  career: Pick<Career, "xfers">,
  moves: readonly TransferMove[],
  season: number,
): void {
  if (!moves.length) return;
  career.xfers = [...(career.xfers ?? []), ...moves.map((move) => ({ ...move, season }))];
}

/** A new season's market. Only what is owed for players who are still ours goes on, and what they have been promised. */
export function renewTransfersState(career: Pick<Career, "transfers" | "world" | "club" | "people">): void {
  const { nextId, sellOn = {}, bonuses = [], listed = [] } = career.transfers;
  const ours = new Set<PlayerId>(getOwnSquad(career).map(({ id }) => id));
  const shares = Object.entries(sellOn).filter(([id]) => ours.has(Number(id)));
  const owed = bonuses.filter(({ player }) => ours.has(player));
  const leaving = listed.filter((id) => ours.has(id) && findOpenPromise(career.people, id, "leave"));
  career.transfers = {
    ...newTransfersState(),
    nextId,
    ...(leaving.length && { listed: leaving }),
    ...(shares.length && { sellOn: Object.fromEntries(shares) }),
    ...(owed.length && { bonuses: owed }),
  };
}

/** The manager has gone to another club: what this one had under way is no longer his business. */
export function leaveMarket(career: Pick<Career, "transfers">): void {
  const { moves, nextId } = career.transfers;
  career.transfers = { ...newTransfersState(), moves, nextId };
}
