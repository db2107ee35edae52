/*
 * Ends or renews the contract of one of our players and keeps the rest of the career in step. A
 * termination is first checked for loans, goalkeepers and squad size, then priced, booked and
 * carried out, and last reported to the inbox. The price depends on the contract, so it has to be
 * worked out before that is deleted. A renewal writes a new contract at the player's own asking
 * terms and settles any exit that was brewing.
 */
import { closeStay } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { addFinanceEntry, perRoundShare, round3 } from "../career/money/accounts.ts";
import { getLeagueRounds } from "../career/pyramid/league_format.ts";
import { findLoan, findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { settlePlayerExit } from "../media/dressing_room/exits.ts";
import type { Money, PlayerId } from "../model/ids.ts";
import { renewalTerms } from "../world_data/people/contracts.ts";
import { releasePlayer } from "../world_data/people/player_places.ts";
import { withdrawFromMarket } from "./departures.ts";
import { renewalEnd } from "./expiring_contracts.ts";
import { isLastGoalkeeper, lastGoalkeeper } from "./goalkeepers.ts";

/** Of the wages counted: for what is left of this season, and for every season until the contract ends, this one too. */
const payoffShare = 0.7;

/** What it costs to end a player's contract now: never more than the wages that he would still get. */
export function terminationPayoff(career: Career, id: PlayerId): Money {
  const { contracts, season, round } = career;
  const contract = contracts[id];
  // Without a contract there are no wages to make up for.
  if (!contract) return 0;
  const rounds = getLeagueRounds(career);
  // The current round still counts as unpaid: of 34 rounds, round 1 leaves 34, round 18 leaves 17
  // and round 35 none. A round of 0 is treated like the first.
  const left = Math.max(0, rounds - Math.max(0, round - 1));
  const counted = Math.max(0, contract.until - season) + left / rounds;
  // The last year of the contract is left out here and the rounds to come are added at their share
  // of a year's wage, so this is what he would really still be paid.
  const unpaid = Math.max(0, contract.until - season - 1) + left * perRoundShare(rounds);
  // Wage 2 until 2030, in round 18 of 2026: counted 4 + 0.5, of which 70% is 3.15; unpaid 3 +
  // 17/52, about 3.33. The smaller one gives 6.3. Until 2027 it would be 17/52, about 0.65 in all.
  return round3(contract.wage * Math.min(counted * payoffShare, unpaid));
}

const smallestSquad = 16;

/** Lets one of ours go at once. Returns the reason when it cannot be done. */
export function terminateContract(career: Career, id: PlayerId): DualTextMarker | undefined {
  const { season, round } = career;
  const refusal = refuseTermination(career, id);
  if (refusal) return refusal;
  const player = findOwnPlayer(career, id)!;
  // Has to come before the contract is deleted below, or the payoff would be 0.
  const payoff = terminationPayoff(career, id);
  const week = Math.max(1, round - 1);
  // A payoff of 0 leaves no entry in the accounts. The minus sign books it as money going out.
  if (payoff > 0) {
    const text = dualWith("Sözleşme feshi · {name}", "Contract termination · {name}", { name: player.name });
    addFinanceEntry(career, round, text, -payoff, "maas");
  }
  closeStay(career, id, career.club);
  releasePlayer(career.world, id, season);
  delete career.contracts[id];
  // Takes him off the transfer list and drops the bids for him, which nobody could accept any
  // more.
  withdrawFromMarket(career, id);
  sendTermination(career, week, player.name, payoff);
  return undefined;
}

function refuseTermination(career: Career, id: PlayerId): DualTextMarker | undefined {
  // Loans are looked at first, so that a lent player gets the reason that fits him and not the one
  // for a stranger.
  const loan = findLoan(career, id);
  if (loan?.to === career.club) {
    return dualText(
      "Bizde kiralık; sözleşmesini ancak kulübü fesheder.",
      "He's on loan here; only his own club can release him.",
    );
  }
  if (loan?.from === career.club) {
    return dualText(
      "Kiralıkta; dönmeden sözleşmesine dokunamayız.",
      "He's out on loan. His contract can wait until he's back.",
    );
  }
  const player = findOwnPlayer(career, id);
  if (!player) return dualText("Oyuncu artık bizde değil.", "The player is no longer ours.");
  if (isLastGoalkeeper(career, player)) return lastGoalkeeper();
  // Counts him as still here: 17 players may become 16, but 16 may not become 15.
  return getOwnSquad(career).length > smallestSquad
    ? undefined
    : dualWith(
        "Kadro çok kısa kalır (en az {n} oyuncu).",
        "The squad would be too thin ({n} players at least).",
        { n: smallestSquad },
      );
}

function sendTermination(career: Career, week: number, player: string, payoff: Money): void {
  const title = dualWith("{player} ile yollar ayrıldı", "{player} has left the club", { player });
  pushInbox(career, week, "yardimci", title, [
    dualWith(
      "Hocam, {player} ile sözleşmeyi karşılıklı anlaşmayla feshettik.",
      "Boss, we have terminated {player}'s contract by mutual consent.",
      { player },
    ),
    payoff > 0
      ? dualWith("Kasadan {payoff} tazminat ödendi.", "Compensation of {payoff} has been paid.", {
          payoff: markMoney(payoff),
        })
      : dualText("Tazminat ödenmedi.", "No compensation was paid."),
    dualText(
      "Oyuncu artık serbest; başka bir kulüple anlaşabilir.",
      "He is now a free agent and can sign for another club.",
    ),
  ]);
}

/** A new contract at what one of our own asks for, without a promised role or a release clause. */
export function renewContractAtAsking(career: Career, id: PlayerId): void {
  const { world, contracts, season, club } = career;
  // A man on loan here has his contract with his own club, so nothing is changed and nothing
  // reported.
  if (findLoan(career, id)?.to === club) return;
  const { wage, years } = renewalTerms(world, contracts, id, season);
  // Read before the contract is replaced. The new object carries over `lent` alone, so the old
  // clause, the pledge and the count of games kept for it are gone.
  const { lent } = contracts[id] ?? {};
  contracts[id] = { wage, until: renewalEnd(career, years), ...(lent !== undefined && { lent }) };
  settlePlayerExit(career, id, "renewed");
}
