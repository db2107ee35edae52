import type { Career } from "../career/career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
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

/** A new season's market. For players who are still ours it goes on: what is owed for them, and who may leave. */
export function renewTransfersState(career: Pick<Career, "transfers" | "world" | "club">): void {
  const { nextId, sellOn = {}, bonuses = [], listed = [], loanList = [] } = career.transfers;
  const ours = new Set<PlayerId>(getOwnSquad(career).map(({ id }) => id));
  const shares = Object.entries(sellOn).filter(([id]) => ours.has(Number(id)));
  const owed = bonuses.filter(({ player }) => ours.has(player));
  const [forSale, forLoan] = [listed, loanList].map((list) => list.filter((id) => ours.has(id)));
  career.transfers = {
    ...newTransfersState(),
    nextId,
    ...(forSale!.length && { listed: forSale! }),
    ...(forLoan!.length && { loanList: forLoan! }),
    ...(shares.length && { sellOn: Object.fromEntries(shares) }),
    ...(owed.length && { bonuses: owed }),
  };
}

/** The manager has gone to another club: what this one had under way is no longer his business. */
export function leaveMarket(career: Pick<Career, "transfers">): void {
  const { moves, nextId } = career.transfers;
  career.transfers = { ...newTransfersState(), moves, nextId };
}
