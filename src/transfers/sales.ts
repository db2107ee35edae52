/*
 * Ends the talks over clubs' bids for our players and carries out what follows, by changing the
 * career in place. An answer or a counter-demand first looks up the open offer by its id, then
 * checks whether the squad can spare the player, and after that closes the offer and sells or
 * lends him. The checks come before the first change, so a refusal leaves the offer open for
 * another try. The letter in the inbox that carries the same offer id is kept in step with the
 * verdict and the haggling.
 */
import { closeStay } from "../career/archive.ts";
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { tiny } from "../career/money/steps.ts";
import type { InboxMessage, LetterVerdict } from "../career/records.ts";
import { findOwnPlayer, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { onPlayerOfferRefused } from "../media/dressing_room/exits.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId, Week } from "../model/ids.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { fairWage, roundWage } from "../world_data/people/contracts.ts";
import { movePlayerToClub } from "../world_data/people/player_places.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { ageIn } from "../world_data/people/values.ts";
import { bookSale } from "./bookings.ts";
import { giveToForeignWorld } from "./crossings.ts";
import { withdrawFromMarket } from "./departures.ts";
import { feeCeiling } from "./fee_talks.ts";
import { isLastGoalkeeper, lastGoalkeeper } from "./goalkeepers.ts";
import { loanDealText } from "./loan_terms.ts";
import { makeLoan } from "./loans.ts";
import type { TransferMove, TransferOffer } from "./records.ts";
import { fewestToDeal, mostInSquad } from "./thin_squads.ts";

/** One of ours goes for good, to a club of the country or abroad. */
export function sellPlayer(
  career: Career,
  id: PlayerId,
  buyer: ClubId,
  fee: Money,
  round: Week,
  how: Pick<TransferMove, "clause"> = {},
): void {
  // Does not check squad size or goalkeepers: callers here do that first through refuseToLose. An
  // id that is not in our squad ends the call with nothing changed.
  const { world, contracts, club, season, transfers } = career;
  const player = findOwnPlayer(career, id);
  if (!player) return;
  const { name } = player;
  withdrawFromMarket(career, id);
  // The name is stored beside the id, and `from` is our club while he is still in the squad.
  // Fields in `how` are spread last, so they are added to the record of the move.
  transfers.moves.push({ player: id, name, from: club, to: buyer, fee, round, ...how });
  bookSale(career, round, player, dualWith("Satış · {player}", "Sale · {player}", { player: name }), fee);
  // A buyer without an entry in `world.clubs` takes him here. The new contract and the move
  // between squads below are for clubs that have one.
  if (!world.clubs[buyer]) {
    giveToForeignWorld(career, id, buyer);
    return;
  }
  const scale = clubMoneyScale(buyer);
  // He never goes for less than he earned, however small the buyer. Without a contract of his own,
  // a fifth of the buyer's money scale stands in as his old wage.
  const wage = Math.max(contracts[id]?.wage ?? 0.2 * scale, fairWage(player, season, scale));
  // Up to 27 he signs for four seasons, later for two: sold in season 2030, a man of 27 is bound
  // until 2034 and one of 28 until 2032.
  contracts[id] = { wage: roundWage(wage, scale), until: season + (ageIn(season, player) <= 27 ? 4 : 2) };
  closeStay(career, id, club);
  movePlayerToClub(world, id, buyer);
}

const offerExpired = (): DualTextMarker => dualText("Teklifin süresi doldu.", "The offer has expired.");

const tooThin = (): DualTextMarker =>
  dualWith(
    "Kadro çok kısa kalır (en az {n} oyuncu).",
    "The squad would be too thin ({n} players at least).",
    {
      n: fewestToDeal,
    },
  );

/** Why he has to stay, whatever is offered. */
function refuseToLose(career: Career, player: CareerPlayer): DualTextMarker | undefined {
  // At exactly `fewestToDeal` the answer is already no, since losing him would leave one fewer
  // than the minimum.
  if (getOwnSquad(career).length <= fewestToDeal) return tooThin();
  return isLastGoalkeeper(career, player) ? lastGoalkeeper() : undefined;
}

/**
 * Shared end of an offer, whatever the verdict. Once removed it is no longer found by its id, so a
 * second answer to the same letter gets the expired text.
 */
function closeOffer(
  { transfers }: Career,
  offer: TransferOffer,
  letter: InboxMessage | undefined,
  verdict: LetterVerdict,
): void {
  transfers.offers = transfers.offers.filter((other) => other !== offer);
  // Keeps bids to buy that came to nothing, both rejected and withdrawn ones. Loan offers leave no
  // trace here.
  if (verdict !== "accepted" && !offer.loan) transfers.refused = [...(transfers.refused ?? []), offer];
  if (letter) letter.verdict = verdict;
}

/** Yes or no to a bid for one of ours. Returns the reason when it cannot be accepted. */
export function answerTransferOffer(career: Career, id: number, accept: boolean): DualTextMarker | undefined {
  const { transfers, inbox, world, club, round } = career;
  const offer = transfers.offers.find((other) => other.id === id);
  if (!offer) return offerExpired();
  const letter = inbox.find((other) => other.offer === id);
  const { player: playerId, club: buyer, fee, loan } = offer;
  const player = findOwnPlayer(career, playerId);
  if (accept && player) {
    // These hurdles stand in the way of a yes alone; a no always goes through. Returning here
    // leaves both offer and letter untouched.
    const refusal = refuseToLose(career, player);
    if (refusal) return refusal;
    // Only a club in `world.clubs` can be too full for a loan. For another the count falls back to
    // 0 and the test passes.
    if (loan && (world.clubs[buyer]?.players.length ?? 0) >= mostInSquad) {
      return dualWith("{club} kadrosu dolu; kiralık olmaz.", "{club}'s squad is full; no loan possible.", {
        club: getClubName(buyer),
      });
    }
  }
  closeOffer(career, offer, letter, accept ? "accepted" : "rejected");
  // Turning down a loan is not passed on as a refused offer; turning down a bid to buy is.
  if (!accept && !loan) onPlayerOfferRefused(career, playerId, buyer, fee);
  if (!accept || !player) return undefined;
  if (!loan) {
    sellPlayer(career, playerId, buyer, fee, round);
  } else if (makeLoan(career, playerId, club, buyer, loan, round)) {
    const values = { player: player.name, club: getClubName(buyer) };
    const title = dualWith("{player} kiralık olarak {club:loc}", "{player} joins {club} on loan", values);
    pushInbox(career, round, "basin", title, [loanDealText(player.name, club, buyer, loan)]);
  }
  return undefined;
}

/**
 * `error` means that no talk took place: the offer, the letter and the squad are as before, and
 * `text` says why.
 */
export interface CounterReply {
  /** nothing has changed; sold at our price; the buyer is gone; it has raised its bid for the last time */
  kind: "error" | "sold" | "withdrawn" | "raised";
  text: DualTextMarker;
}

/** Asks for more than a club has bid. */
export function counterTransferOffer(career: Career, id: number, asked: Money): CounterReply {
  const { transfers, inbox, round } = career;
  const offer = transfers.offers.find((other) => other.id === id);
  // Has to come before `haggle`, which takes the offer as present: a missing one is turned away
  // here.
  const refusal = refuseHaggling(career, offer);
  if (refusal) return { kind: "error", text: refusal };
  const letter = inbox.find((other) => other.offer === id);
  const reply = haggle();
  const ours = dualWith("{fee} istiyoruz.", "We want {fee}.", { fee: markMoney(asked) });
  // Added after `haggle`, because their answer is half of the entry. The letter stays in the inbox
  // when the offer is closed, so the last exchange can be read there too.
  if (letter) letter.thread = [...(letter.thread ?? []), { ours, theirs: reply.text }];
  return reply;

  function haggle(): CounterReply {
    // `fee` is copied out before the offer is changed below, so the later comparison is with the
    // old bid.
    const { player, club, fee, final } = offer!;
    const most = feeCeiling(offer!, getSeasonSeed(career));
    // The price is what we asked, not their ceiling. With a bid of 10 and a ceiling of 12, asking
    // 11 sells for 11. The small tolerance keeps a demand for the ceiling itself from failing by a
    // rounding error.
    if (asked <= most + tiny) {
      closeOffer(career, offer!, letter, "accepted");
      sellPlayer(career, player, club, asked, round);
      const text = dualWith(
        "{fee} bizim için de uygun. Oyuncuyla anlaştık.",
        "{fee} works for us too. We have agreed terms with the player.",
        { fee: markMoney(asked) },
      );
      return { kind: "sold", text };
    }
    // A club that has named its last figure leaves at the next demand above its ceiling. The
    // player hears of it just as if we had refused.
    if (final) {
      closeOffer(career, offer!, letter, "withdrawn");
      onPlayerOfferRefused(career, player, club, fee);
      const text = dualText(
        "Bu rakama çıkamayız. Teklifimizi geri çekiyoruz.",
        "We can't go that high. We are withdrawing our offer.",
      );
      return { kind: "withdrawn", text };
    }
    // Changes the offer in place and leaves it open: the manager can still accept the new fee
    // through answerTransferOffer. `final` makes the next excessive demand the last.
    Object.assign(offer!, { fee: most, final: true });
    const limit = markMoney(most);
    // With a bid of 10, a ceiling of 12 is announced as a rise. A ceiling no higher than the bid
    // gets the other wording, though the reply is `raised` in both cases.
    const text =
      most > fee
        ? dualWith(
            "En fazla {limit} verebiliriz. Bu son teklifimizdir.",
            "We can stretch to {limit}. That is our final offer.",
            { limit },
          )
        : dualWith(
            "{limit} son sözümüzdür; daha yukarı çıkamayız.",
            "{limit} is our last word. We can't go any higher.",
            { limit },
          );
    return { kind: "raised", text };
  }
}

/**
 * Goes from the offer to the player: a loan is turned away before the squad is looked at, and the
 * squad limits are tested only for a man who is still ours.
 */
function refuseHaggling(career: Career, offer: TransferOffer | undefined): DualTextMarker | undefined {
  if (!offer) return offerExpired();
  if (offer.loan) {
    return dualText(
      "Kiralık teklifinde pazarlık yok: kabul ya da ret.",
      "No haggling over a loan offer: accept or reject.",
    );
  }
  const player = findOwnPlayer(career, offer.player);
  return player
    ? refuseToLose(career, player)
    : dualText("Oyuncu artık bizde değil.", "The player is no longer ours.");
}
