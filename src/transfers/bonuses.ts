/*
 * Follows the bonuses agreed in earlier deals until the player has made enough league appearances,
 * then pays his former club. Each call adds at most one appearance to a bonus, so it has to be
 * made once for each league match. A bonus leaves the list when it is paid or when the player is
 * no longer ours.
 */
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { tiny } from "../career/money/steps.ts";
import type { PlayerMatchLine } from "../career/squad/match_lines.ts";
import { findLoan, findOwnPlayer } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { markMoney } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { Week } from "../model/ids.ts";
import type { DealBonus } from "./records.ts";

export const appearancesForBonus = 25;

/** Counts the league appearances after which more is owed to a player's former club. */
export function settleDealBonuses(career: Career, week: Week, lines: readonly PlayerMatchLine[]): void {
  const { transfers } = career;
  if (!transfers.bonuses?.length) return;
  // A place in the lines isn't enough: whoever has 0 minutes gains no appearance.
  const played = new Set(lines.filter(({ mins }) => mins > 0).map(({ id }) => id));
  transfers.bonuses = transfers.bonuses.filter((bonus) => {
    // If he is neither in our squad nor lent out by us, the filter drops the bonus unpaid.
    const player = findOwnPlayer(career, bonus.player);
    // on loan elsewhere he is still ours, and the bonus still owed
    if (!player) return findLoan(career, bonus.player)?.from === career.club;
    // The count goes up before the check, so the match that takes it from 24 to 25 also brings the
    // payment.
    if (played.has(bonus.player)) bonus.apps++;
    if (bonus.apps < appearancesForBonus) return true;
    payBonus(career, week, bonus, player.name);
    return false;
  });
}

function payBonus(career: Career, week: Week, { club, amount }: DealBonus, player: string): void {
  const { fin } = career;
  const values = { player, club: getClubName(club), amount: markMoney(amount), n: appearancesForBonus };
  // This has to be asked before the budget is lowered, as it decides the wording of the message.
  // The small tolerance forgives rounding.
  const isInBudget = fin.transferBudget >= amount - tiny;
  // The budget stops at zero but the whole amount is booked: with 1 left and 1.5 owed, the budget
  // becomes 0 and the entry is -1.5.
  fin.transferBudget = round3(Math.max(0, fin.transferBudget - amount));
  const text = dualWith("Bonus · {player} → {club}", "Bonus · {player} → {club}", values);
  addFinanceEntry(career, week, text, -amount, "bonus");
  pushInbox(career, week, "yonetim", dualWith("{player}: bonus ödendi", "{player}: bonus paid", values), [
    dualWith(
      "{player} formamızla {n}. lig maçına çıktı.",
      "{player} has made {n} league appearances for us.",
      values,
    ),
    isInBudget
      ? dualWith(
          "Sözleşmedeki {amount} bonus {club} kulübüne ödendi; transfer bütçesinden düştü.",
          "The {amount} bonus in the deal has been paid to {club} from the transfer budget.",
          values,
        )
      : dualWith(
          "Sözleşmedeki {amount} bonus {club} kulübüne ödendi.",
          "The {amount} bonus in the deal has been paid to {club}.",
          values,
        ),
  ]);
}
