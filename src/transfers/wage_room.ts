import type { Career } from "../career/career.ts";
import { round3 } from "../career/money/accounts.ts";
import { tiny } from "../career/money/steps.ts";
import { wageBill } from "../career/money/wage_bill.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, markMoney } from "../i18n/markers.ts";
import type { ClubId, Money } from "../model/ids.ts";
import { clubFinanceProfile, clubMoneyScale } from "../world_data/people/club_finances.ts";
import { paymentPlans } from "./fee_talks.ts";
import type { PersonalTerms, TransferBid } from "./records.ts";

/** What the wage budget has left with that much more a year; below 0 the board refuses. */
export const wageBudgetRoom = (career: Career, extra: Money = 0): Money =>
  career.fin.wageBudget - (wageBill(career) + extra);

/** In later summers. */
export const instalmentsDue = ({ fin }: Pick<Career, "fin">): Money =>
  round3((fin.due ?? []).reduce((sum, { amount }) => sum + amount, 0));

/** The most that the board lets stand over. */
export const instalmentLimit = (club: ClubId): Money =>
  1.5 * Math.max(clubMoneyScale(club), clubFinanceProfile(club).transfer);

export const bidInstalments = ({ fee, plan }: Pick<TransferBid, "fee" | "plan">): Money[] =>
  paymentPlans[plan].map((share) => round3(fee * share));

/** Whether the board lets us owe the bid's later instalments too. */
export function exceedsInstalmentLimit(career: Career, bid: Pick<TransferBid, "fee" | "plan">): boolean {
  const later = bidInstalments(bid).slice(1);
  if (!later.length) return false;
  const due = later.reduce((sum, amount) => sum + amount, instalmentsDue(career));
  return due > instalmentLimit(career.club) + tiny;
}

export const tooManyInstalments = (career: Career): DualTextMarker =>
  dualWith(
    "Yönetim gelecek yazlara bu kadar taksit yazdırmaz (en çok {limit}; şu an {due}).",
    "The board won't commit that much to future instalments (at most {limit}; currently {due}).",
    { limit: markMoney(instalmentLimit(career.club)), due: markMoney(instalmentsDue(career)) },
  );

/** What a signing costs this season beside his wages. */
export function upfrontDealCost(
  bid: Pick<TransferBid, "fee" | "plan"> | undefined,
  { sign, agent }: Pick<PersonalTerms, "sign" | "agent">,
): Money {
  return round3((bid ? bidInstalments(bid)[0]! : 0) + sign + agent);
}
