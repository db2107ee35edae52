/*
 * Clears away whatever ties a departing player to our side of the market: list entries, offers,
 * his lock, and matters with the dressing room and the press. It doesn't move him; that is left to
 * the caller.
 */
import type { Career } from "../career/career.ts";
import { settlePlayerExit } from "../media/dressing_room/exits.ts";
import { breakKeepVows } from "../media/press/vows.ts";
import type { PlayerId } from "../model/ids.ts";
import type { TransferOffer } from "./records.ts";

/** One of ours is leaving: nobody can want him from us any more. */
export function withdrawFromMarket(career: Career, id: PlayerId, how: "gone" | "lent" = "gone"): void {
  const { transfers, inbox, locks } = career;
  for (const list of [transfers.listed, transfers.loanList]) {
    if (list?.includes(id)) list.splice(list.indexOf(id), 1);
  }
  const isForHim = ({ player }: TransferOffer): boolean => player === id;
  // The ids are noted before the offers are dropped, since the letters know only those. Verdicts
  // already given stay.
  const offers = transfers.offers.filter(isForHim).map((offer) => offer.id);
  for (const letter of inbox) if (offers.includes(letter.offer!)) letter.verdict ??= "withdrawn";
  transfers.offers = transfers.offers.filter((offer) => !isForHim(offer));
  delete locks[id];
  settlePlayerExit(career, id, how);
  breakKeepVows(career, id);
}
