/*
 * Takes a transfer from the first bid to the signed contract, with one talk per player in
 * `career.transfers.talks` as the shared state. A bid first passes the checks on our side and is
 * then faxed to the club, whose yes is stored as `agreed`. That opens the way to the agent, whose
 * demand is stored as `want`, and offers are then measured against it until he signs or walks out.
 * The steps have to come in this order, though a free agent starts at the second. Refusals from
 * our side are returned without being noted in the talk, so they cost no patience.
 */
import type { Career } from "../career/career.ts";
import { tiny } from "../career/money/steps.ts";
import { findLoan, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { freeAgentClubId, type PlayerPlace } from "../world_data/people/player_places.ts";
import { playerMarketValue, waitsForBiggerClub } from "../world_data/people/values.ts";
import { answerFeeOffer, openFeeNegotiation } from "./fee_talks.ts";
import { marketView } from "./market_view.ts";
import type { NegotiationAnswer, PersonalTerms, TransferBid, TransferMove, TransferTalk } from "./records.ts";
import { rivalBid } from "./rivals.ts";
import { fullSquad, refuseSigning, type SigningRefusal, signPlayer } from "./signing.ts";
import { faxCostTotal, findTransferTalk } from "./talks.ts";
import { answerTermsOffer, openTermsNegotiation, termsMood } from "./terms_talks.ts";
import { canLetGo, mostInSquad } from "./thin_squads.ts";
import {
  bidInstalments,
  exceedsInstalmentLimit,
  tooManyInstalments,
  upfrontDealCost,
  wageBudgetRoom,
} from "./wage_room.ts";
import { currentTransferWindow, isWinterPeriod, windowClosedText } from "./windows.ts";

/** `accept`, `counter` and `walk` come from his club, all others from our side: it has not heard of the bid. */
export interface BidReply {
  kind: "accept" | "counter" | "walk" | "closed" | "walked" | "squad" | "budget" | "board";
  text: DualTextMarker;
  /** what the club would take */
  fee?: Money;
  /**
   * Not money: the patience that this bid used up. It is stored with the fax.
   */
  cost?: number;
}

const isOurs = (): DualTextMarker => dualText("Bu oyuncu bizim.", "This player is ours.");
const talksAreOver = (): DualTextMarker =>
  dualText("Bu dönem görüşme bitti.", "Talks are over for this window.");
const wontTalk = (): DualTextMarker =>
  dualText(
    "Oyuncu bu dönem bizimle görüşmek istemiyor.",
    "The player doesn't want to talk to us this window.",
  );

/** Whom a club has signed in this window it keeps for now. */
const findNewArrival = (career: Career, id: PlayerId, club: ClubId): TransferMove | undefined =>
  career.transfers.moves.find(
    ({ player, to, loan, round }) =>
      player === id && to === club && !loan && isWinterPeriod(career, round) === isWinterPeriod(career),
  );

/** Why a club parts with nobody just now, or not with him. */
export function refuseToPart(career: Career, { player, club }: PlayerPlace): DualTextMarker | undefined {
  // Compares halves of the season, not rounds: a man bought in the summer period no longer matches
  // in the winter one, so his club may part with him then. Loans don't count as arrivals.
  const arrival = findNewArrival(career, player.id, club);
  if (arrival) {
    return arrival.from === career.club
      ? dualText(
          "Onu sizden daha yeni aldık; bu dönem satmayız.",
          "We've only just bought him from you. He stays.",
        )
      : dualText("Onu daha yeni aldık; bu dönem satmayız.", "We've only just signed him. He stays.");
  }
  return canLetGo(career, club, player)
    ? undefined
    : dualText("Kadromuz zaten dar; kimseyi bırakamayız.", "Our own squad is thin enough. Nobody leaves.");
}

/** The first talks about him; another club may already be there. */
export function openTransferTalks(career: Career, { player, club: from }: PlayerPlace): TransferTalk {
  // Doesn't look for a talk that is already there, so callers try `findTransferTalk` first;
  // otherwise the same player would get a second one.
  const { club, league, season, round, transfers } = career;
  const view = marketView(career, from);
  const stance = openFeeNegotiation(view, player.id, club);
  const asking = stance?.asking ?? 0;
  // Drawn once and kept in the talk, so later bids and the talks with the agent meet the same
  // rival. Without a stance the asking price counts as 0.
  const rival = rivalBid(view, player.id, club, league, asking, rivalChance());
  const talk: TransferTalk = {
    player: player.id,
    from,
    round,
    ...(stance && { stance }),
    faxes: [],
    offers: [],
    spent: 0,
    ...(rival && { rival }),
  };
  // Builds a new array, as a career may not have a list of talks yet.
  transfers.talks = [...(transfers.talks ?? []), talk];
  return talk;

  // For a player under contract the chance runs from 0.25 to 0.55: a star in a window with `left`
  // at 1 gets 0.25 + 0.15 + 0.15. Who is a star depends on our own club, since his value is held
  // against five times our money scale.
  function rivalChance(): number {
    const window = currentTransferWindow(career);
    // Talks with a free agent can be opened outside a window, and then no rival turns up.
    if (from === freeAgentClubId) return window ? 0.3 : 0;
    const isStar = playerMarketValue(player, season) >= 5 * clubMoneyScale(club);
    return 0.25 + (isStar ? 0.15 : 0) + (window?.left === 1 ? 0.15 : 0);
  }
}

/** Sends his club a bid, if nothing on our side speaks against it. */
export function checkFeeBid(career: Career, id: PlayerId, bid: TransferBid): BidReply {
  const place = findAnyPlayer(career, id);
  if (!place || place.club === career.club) return { kind: "closed", text: isOurs() };
  // No talk is opened here; `startPersonalTerms` does that for a free agent.
  if (place.club === freeAgentClubId) {
    const text = dualText("Serbest oyuncu: bonservis yok.", "He's a free agent: no fee to pay.");
    return { kind: "accept", text };
  }
  // The bid goes out only when `refuseBid` returns nothing. Until then no talk is opened and no
  // rival drawn.
  return refuseBid(career, place, bid) ?? sendBid(career, place, bid);
}

/**
 * The order decides which answer is given when several apply. Lasting obstacles come first, then
 * the state of the talk, and last what depends on our squad and money.
 */
function refuseBid(career: Career, place: PlayerPlace, bid: TransferBid): BidReply | undefined {
  const { transfers, fin } = career;
  const { id } = place.player;
  const onLoan = describeLoan(career, place);
  if (onLoan) return { kind: "closed", text: onLoan };
  if (!currentTransferWindow(career)) return { kind: "closed", text: windowClosedText(career) };
  if (transfers.walked[id] !== undefined) return { kind: "walked", text: wontTalk() };
  const talk = findTransferTalk(career, id);
  if (talk?.end) return { kind: "walked", text: talk.note ?? talksAreOver() };
  // Answered before the checks on squad and budget, so a repeated bid neither reopens the agreed
  // fee nor sends another fax.
  if (talk?.agreed) {
    const text = dualText(
      "Kulüpler anlaştı; sıra oyuncunun menajerinde.",
      "The clubs have agreed; now it's down to the player's agent.",
    );
    return { kind: "accept", text };
  }
  const reason = refuseToPart(career, place);
  if (reason) return { kind: "closed", text: reason };
  if (getOwnSquad(career).length >= mostInSquad) return { kind: "squad", text: fullSquad() };
  // Just the first instalment has to fit the budget of this season. A fee of 20 on plan 3 starts
  // with 8, so a budget of 8 passes here; the later instalments are left to the limit below.
  // `tiny` keeps a rounding error from refusing an exact fit.
  const [first] = bidInstalments(bid);
  if (first! > fin.transferBudget + tiny) {
    const text = dualWith(
      "Transfer bütçesi yetmiyor ({budget}; bu sezon {first} ödenir).",
      "Not enough transfer budget ({budget}; {first} is due this season).",
      { budget: markMoney(fin.transferBudget), first: markMoney(first!) },
    );
    return { kind: "budget", text };
  }
  return exceedsInstalmentLimit(career, bid)
    ? { kind: "board", text: tooManyInstalments(career) }
    : undefined;
}

function describeLoan(career: Career, { player }: PlayerPlace): DualTextMarker | undefined {
  // One of ours who is lent out gets this far because his place is the club where he plays, so the
  // check for our own players in `checkFeeBid` doesn't stop him.
  const loan = findLoan(career, player.id);
  if (!loan) return undefined;
  const values = { player: player.name, from: getClubName(loan.from), to: getClubName(loan.to) };
  return loan.from === career.club
    ? dualWith("Oyuncu bizim; {to} kulübünde kiralık.", "He is ours; on loan at {to}.", values)
    : dualWith(
        "{player}, {from:abl} {to} kulübüne kiralık; transferi kiralık bitince konuşulur.",
        "{player} is on loan at {to} from {from}; a transfer can be discussed when the loan ends.",
        values,
      );
}

function sendBid(career: Career, place: PlayerPlace, bid: TransferBid): BidReply {
  const { player, club } = place;
  // A second bid continues the first talk, with the same stance, rival and faxes.
  const talk = findTransferTalk(career, player.id) ?? openTransferTalks(career, place);
  // A rival without a fee is left out of the answer to a bid. The id becomes a name because the
  // answer puts it into words.
  const rival = talk.rival?.fee ? { club: getClubName(talk.rival.club), fee: talk.rival.fee } : undefined;
  // Read before the new fax is added, so the club weighs this bid against the patience used by
  // earlier ones.
  const spent = faxCostTotal(talk);
  const answer = answerFeeOffer(bid, talk.stance!, spent, player, career.season, rival);
  const { text, fee, cost = 1 } = answer;
  const kind = answer.kind as "accept" | "counter" | "walk";
  // Keeps a copy, so a caller that goes on editing its bid doesn't change what was sent. An answer
  // without a cost counts as 1.
  talk.faxes.push({ bid: { ...bid }, kind, text, cost, ...(fee !== undefined && { fee }) });
  if (kind === "accept") {
    // `final` belongs to the haggling and is no part of the deal, so it isn't carried into the
    // agreement.
    const { final: _, ...agreed } = bid;
    talk.agreed = agreed;
  }
  // Ending the talk is enough to block further bids and the start of personal terms. Unlike an
  // agent who walks out, the club leaves no entry in `transfers.walked`.
  if (kind === "walk") {
    talk.end = "club";
    talk.note = dualWith("{club} bu dönem görüşmek istemiyor.", "{club} don't want to talk this window.", {
      club: getClubName(club),
    });
  }
  return { kind, text, cost, ...(fee !== undefined && { fee }) };
}

/** Sits down with his agent, once his club agrees or when he has none. */
export function startPersonalTerms(
  career: Career,
  id: PlayerId,
): { talk: TransferTalk } | { refused: DualTextMarker } {
  const place = findAnyPlayer(career, id);
  if (!place || place.club === career.club) return { refused: isOurs() };
  if (career.transfers.walked[id] !== undefined) return { refused: wontTalk() };
  const known = findTransferTalk(career, id);
  if (known?.end) return { refused: known.note ?? talksAreOver() };
  const isFree = place.club === freeAgentClubId;
  // A free agent has no club to ask. For others this also guarantees that a talk exists from here
  // on, so a new one is opened below for free agents alone.
  if (!isFree && !known?.agreed) {
    return {
      refused: dualText("Önce kulübüyle anlaşmak gerek.", "You need to agree with his club first."),
    };
  }
  if (isFree && waitsForBiggerClub(career, place.player)) {
    return { refused: dualText("Daha büyük bir kulüp bekliyor.", "He's holding out for a bigger club.") };
  }
  const talk = known ?? openTransferTalks(career, place);
  // The demand is made once. Starting again returns the same talk, with the patience already
  // spent, and not a fresh agent. For a free agent the fee is 0.
  if (!talk.want) {
    const view = marketView(career, place.club);
    const fee = talk.agreed?.fee ?? 0;
    talk.want = openTermsNegotiation(view, id, career.club, fee, talk.rival?.score)!;
  }
  return { talk };
}

export interface ExpectedTerms {
  /** what he and his agent will want at once */
  costs: Money;
  /** next to the squad's wages there is room for his, as far as his agent gives way */
  fitsWages: boolean;
}

/** Of the contract that follows when the clubs agree on that fee. */
export function expectTerms(career: Career, { player, club }: PlayerPlace, fee: Money): ExpectedTerms {
  // Estimates without opening a talk or drawing a rival, so it can be asked for a player on whom
  // nobody has bid.
  const demand = openTermsNegotiation(marketView(career, club), player.id, career.club, fee);
  // Without a demand there is nothing to hold against the deal: no costs, and the wages count as
  // fitting.
  if (!demand) return { costs: 0, fitsWages: true };
  // Two different figures: the costs follow from what the agent asks at first, the wages from
  // `base`, as far down as he would go. Passing no bid leaves the fee out of the costs. Room of
  // exactly 0 still fits.
  return {
    costs: upfrontDealCost(undefined, demand.ask),
    fitsWages: wageBudgetRoom(career, demand.base) > -tiny,
  };
}

/** `accept` (he has signed), `counter` and `walk` come from his agent. */
export interface TermsReply {
  /**
   * The kinds of a refused signing are passed on as they are, next to the agent's three answers.
   */
  kind: "accept" | "counter" | "walk" | SigningRefusal["kind"];
  text: DualTextMarker;
  /** on which he would sign */
  terms?: PersonalTerms;
  /**
   * Patience used by this offer, not money; left out when it is 0.
   */
  cost?: number;
}

/** Offers his agent a contract, if we could sign it; when he accepts, the player is ours. */
export function sendPersonalTerms(career: Career, id: PlayerId, terms: PersonalTerms): TermsReply {
  const talk = findTransferTalk(career, id);
  const place = findAnyPlayer(career, id);
  // `want` exists once `startPersonalTerms` has run, so terms can't be sent before it. An ended
  // talk answers with the note of how it ended.
  if (!talk?.want || talk.end || !place) {
    return { kind: "closed", text: talk?.note ?? dualText("Görüşme yok.", "No talks under way.") };
  }
  // Comes before the agent, so an offer that we couldn't sign costs no patience and isn't listed
  // among the offers. It also judges the agreed bid again, as money and squad may have changed
  // since the clubs agreed.
  const refusal = refuseSigning(career, id, talk.agreed, terms);
  if (refusal) return refusal;
  const rival = talk.rival && { ...talk.rival, club: getClubName(talk.rival.club) };
  // `talk.spent` has to be read before `noteAnswer` adds the cost of this offer, or that cost
  // would count twice.
  const answer = answerTermsOffer(terms, talk.want, talk.spent, place.player, career.season, rival);
  noteAnswer(career, talk, terms, answer);
  if (answer.kind === "accept") {
    // Returns a reason when it fails and nothing when he is ours, hence the test for a value.
    const failed = signPlayer(career, id, talk.agreed, terms);
    if (failed) return { kind: "closed", text: failed };
  }
  const { text, cost, terms: counter } = answer;
  return {
    kind: answer.kind as "accept" | "counter" | "walk",
    text,
    ...(counter && { terms: counter }),
    ...(cost && { cost }),
  };
}

function noteAnswer(
  { transfers, round }: Career,
  talk: TransferTalk,
  terms: PersonalTerms,
  { kind, text, cost = 0, terms: counter }: NegotiationAnswer,
): void {
  // Terms and counter-offer are copied, so the history doesn't change with the objects that the
  // caller holds.
  talk.offers.push({
    terms: { ...terms },
    kind: kind as "accept" | "counter" | "walk",
    text,
    ...(counter && { counter: { ...counter } }),
  });
  talk.spent += cost;
  if (kind !== "walk") return;
  // Fills the meter to the full: with a patience of 5 and 3 spent, walking out leaves 5, whatever
  // the last offer cost.
  talk.spent = talk.want!.patience;
  talk.end = "agent";
  talk.note = text;
  // Kept by player and apart from the talk. `refuseBid` and `startPersonalTerms` both look here,
  // so neither his club nor his agent can be approached again while the entry stands.
  transfers.walked[talk.player] = round;
}

/** How he would take these terms, -1 to 1; 0 before his agent has spoken. */
export function playerTermsMood(career: Career, id: PlayerId, terms: PersonalTerms): number {
  const talk = findTransferTalk(career, id);
  // A player who can't be found under the id of the talk may be found under `talk.to`. If that
  // fails too, the mood is 0.
  const place = findAnyPlayer(career, id) ?? findAnyPlayer(career, talk?.to ?? id);
  if (!talk?.want || !place) return 0;
  return termsMood(terms, talk.want, place.player, career.season, talk.rival);
}
