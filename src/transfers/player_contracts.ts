import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { getLeagueRounds } from "../career/pyramid/league_format.ts";
import { findLoan, findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import type { Money, PlayerId } from "../model/ids.ts";
import { renewalTerms } from "../world_data/people/contracts.ts";
import { releasePlayer } from "../world_data/people/player_places.ts";
import type { TransferOffer } from "./records.ts";

/** Of the wages still to come, the share that buys a player out. */
const payoffShare = 0.7;

/** What it costs to end a player's contract now. */
export function terminationPayoff(career: Career, id: PlayerId): Money {
  const { contracts, season, round } = career;
  const contract = contracts[id];
  if (!contract) return 0;
  const rounds = getLeagueRounds(career);
  const left = Math.max(0, rounds - Math.max(0, round - 1)) / rounds;
  return round3(contract.wage * (Math.max(0, contract.until - season) + left) * payoffShare);
}

const smallestSquad = 16;

/** Lets one of ours go at once. Returns the reason when it cannot be done. */
export function terminateContract(career: Career, id: PlayerId): DualTextMarker | undefined {
  const { club, people, season, round } = career;
  const player = findOwnPlayer(career, id);
  if (!player || findLoan(career, id)?.to === club) {
    return dualText("Bu oyuncunun sözleşmesi bizde değil.", "His contract isn't with us.");
  }
  if (getOwnSquad(career).length <= smallestSquad) {
    return dualWith(
      "Kadroda en az {n} oyuncu kalmalı.",
      "The squad must keep at least {n} {n:player|players}.",
      { n: smallestSquad },
    );
  }
  const payoff = terminationPayoff(career, id);
  const week = Math.max(1, round - 1);
  if (payoff > 0) {
    const text = dualWith("Sözleşme feshi · {name}", "Contract termination · {name}", { name: player.name });
    addFinanceEntry(career, week, text, -payoff, "maas");
  }
  releasePlayer(career.world, id, season);
  delete career.contracts[id];
  delete career.locks[id];
  delete people?.minds[id];
  withdrawFromMarket(career, id);
  sendTermination(career, week, player.name, payoff);
  return undefined;
}

/** His lists and the offers for him are gone with him. */
function withdrawFromMarket({ transfers, inbox }: Career, id: PlayerId): void {
  for (const list of [transfers.listed, transfers.loanList]) {
    if (list?.includes(id)) list.splice(list.indexOf(id), 1);
  }
  const isForHim = ({ player }: TransferOffer): boolean => player === id;
  const offers = transfers.offers.filter(isForHim).map((offer) => offer.id);
  for (const letter of inbox) if (offers.includes(letter.offer!)) letter.verdict ??= "withdrawn";
  transfers.offers = transfers.offers.filter((offer) => !isForHim(offer));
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
      ? dualWith(
          "Kalan sözleşmesinin tazminatı {payoff} kasadan ödendi.",
          "Compensation of {payoff} for the rest of his contract has been paid.",
          { payoff: markMoney(payoff) },
        )
      : dualText("Tazminat ödenmedi.", "No compensation was paid."),
    dualText(
      "Oyuncu artık serbest; başka bir kulüple anlaşabilir.",
      "He is now a free agent and can sign for another club.",
    ),
  ]);
}

/** A new contract at what the player asks for, without a promised role or a release clause. */
export function renewContractAtAsking({ world, contracts, season }: Career, id: PlayerId): void {
  const { wage, years } = renewalTerms(world, contracts, id, season);
  contracts[id] = { wage, until: season + years };
}
