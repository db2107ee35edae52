import type { Career } from "../career/career.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { Money, Week } from "../model/ids.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";

/** Of what other clubs pay us, the part that can be spent again. */
export const spendableShare = 0.75;

/** The transfer budget is never overdrawn; the till may be. */
export function bookPurchase(career: Career, week: Week, text: DualTextMarker, fee: Money): void {
  const { fin } = career;
  fin.transferBudget = round3(Math.max(0, fin.transferBudget - fee));
  addFinanceEntry(career, week, text, -fee, "transfer");
}

export function bookIncome(career: Career, week: Week, text: DualTextMarker, fee: Money): void {
  const { fin } = career;
  fin.transferBudget = round3(fin.transferBudget + spendableShare * fee);
  addFinanceEntry(career, week, text, fee, "satis");
}

/** One of ours is sold for good, at once or after a loan. His former club may have a share in it. */
export function bookSale(
  career: Career,
  week: Week,
  { id, name }: Pick<CareerPlayer, "id" | "name">,
  text: DualTextMarker,
  fee: Money,
): void {
  const { transfers, fin } = career;
  const former = transfers.sellOn?.[id];
  const share = former ? round3(fee * former.pct) : 0;
  bookIncome(career, week, text, fee);
  if (former && share > 0) {
    const values = { player: name, club: getClubName(former.club) };
    fin.transferBudget = round3(fin.transferBudget - spendableShare * share);
    const ofShare = dualWith("Satıştan pay · {club}", "Sell-on share · {club}", values);
    addFinanceEntry(career, week, ofShare, -share, "satis");
  }
  delete transfers.sellOn?.[id];
  if (transfers.bonuses) transfers.bonuses = transfers.bonuses.filter(({ player }) => player !== id);
}
