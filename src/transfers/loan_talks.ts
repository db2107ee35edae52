/*
 * Carries a bid to borrow a player from the manager's first word to the finished loan.
 * `checkLoanBid` is the way in: `refuseLoanBid` looks for objections on our side, `loanTerms`
 * works out what the owner wants, `answerLoanOffer` compares the two, and `askPlayer` lets him
 * decide before `makeLoan` moves him. The memory between bids is the `LoanTalk` kept in
 * `career.transfers.loanTalks`: its faxes count against a limit, and once its `end` is set, later
 * bids for him are turned down. Objections on our side come before a talk is opened, so they use
 * up no fax.
 */
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { tiny } from "../career/money/steps.ts";
import { findLoan, getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { rateMainRole } from "../model/ability.ts";
import { clubLevelOrDefault, getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import { areGreatRivals } from "../world_data/derbies.ts";
import { contractOf, findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { askingPrice, type MarketView } from "../world_data/people/asking_prices.ts";
import { clubFinanceProfile, clubMoneyScale } from "../world_data/people/club_finances.ts";
import { freeAgentClubId, type PlayerPlace } from "../world_data/people/player_places.ts";
import { ageIn, playerMarketValue, roundFeeBySize } from "../world_data/people/values.ts";
import {
  countBetterPlayers,
  loanDealText,
  loanShareSteps,
  loanSpan,
  oldestYoungster,
  wouldPlayAtClub,
} from "./loan_terms.ts";
import { makeLoan } from "./loans.ts";
import { marketView } from "./market_view.ts";
import { refuseToPart } from "./our_bids.ts";
import type { LoanTalk, LoanTerms, NegotiationAnswer } from "./records.ts";
import { playerNotFound } from "./signing.ts";
import { findLoanTalk } from "./talks.ts";
import { mostInSquad } from "./thin_squads.ts";
import { wageBudgetRoom } from "./wage_room.ts";
import { currentTransferWindow, isWinterPeriod, windowClosedText } from "./windows.ts";

/** On what terms a club lends a player. */
interface OwnerTerms {
  /** the least share of his wage */
  share: number;
  /** the lowest price of an option to buy; absent: there is none */
  option?: Money;
  /** not without an option */
  mustOption?: boolean;
}

/**
 * Rounds a share up to the next step: 0.3 becomes 0.5, while 0.5 stays. Taking off `tiny` keeps a
 * rounding error just above a step from costing a whole further step, and what lies beyond the
 * last step becomes 1.
 */
const loanShareStep = (share: number): number => loanShareSteps.find((step) => step >= share - tiny) ?? 1;

/** Or why it doesn't lend him. */
export function loanTerms(
  view: MarketView,
  { player, club: owner }: PlayerPlace,
  borrower: ClubId,
): OwnerTerms | { no: DualTextMarker } {
  const { world, season } = view;
  // The number of better men at his own club drives nearly all that follows: below 11 he isn't
  // lent, from 18 on he is cheaper in both share and option.
  const better = countBetterPlayers(world, owner, player);
  const isYoung = ageIn(season, player) <= oldestYoungster;
  if (areGreatRivals(owner, borrower)) {
    return { no: dualText("Rakibimize oyuncu kiralamayız.", "We don't loan players to our rivals.") };
  }
  // Ten better men make him the eleventh, so he stays; with eleven better he is the twelfth and
  // can go. Youth changes the wording here, not the decision.
  if (better < 11) {
    return {
      no: isYoung
        ? dualText(
            "Takımımızın geleceği; kiralık düşünmüyoruz.",
            "He's our future; we're not considering a loan.",
          )
        : dualText(
            "En iyi on birimizden biri; kiralık vermeyiz.",
            "He's one of our best eleven; we won't loan him out.",
          ),
    };
  }
  // A club with a small wage bill for its money scale wants a quarter more of the wage paid.
  const isPoor = clubFinanceProfile(owner).wages < 15 * clubMoneyScale(owner);
  // A man of 25 with 14 better gives 0.75, and 1 if the club is poor. With 18 better, or if he is
  // young, it is 0.5 or 0.75.
  const share = loanShareStep(Math.min(1, (better >= 18 || isYoung ? 0.5 : 0.75) + (isPoor ? 0.25 : 0)));
  // A borrower clearly stronger than the owner must offer the chance of a sale; up to a gap of 0.6
  // the option is left to the borrower.
  const mustOption = clubLevelOrDefault(borrower) > clubLevelOrDefault(owner) + 0.6;
  const isProspect = isYoung && player.pa >= rateMainRole(player, season) + 20;
  // A prospect is lent without an `option` in the terms, which makes `answerLoanOffer` turn down
  // any option for him. Where one would be a must, the two rules can't both hold, so the club
  // refuses outright.
  if (isProspect) {
    return mustOption
      ? { no: dualText("Bu gencimizi kiralık vermeyiz.", "We won't loan out this youngster.") }
      : { share };
  }
  const asking = askingPrice(view, player.id, borrower);
  // The option never starts from less than his market value, even if the asking price is lower.
  const price = Math.max(asking, playerMarketValue(player, season));
  // With an asking price of 8, a market value of 10 and 14 better men, the option is 10 * 1.15 =
  // 11.5 before rounding. With 18 better the surcharge falls away and it starts from 10.
  return { share, option: roundFeeBySize(price * (better >= 18 ? 1 : 1.15)), mustOption };
}

/**
 * Three recorded faxes are answered; a fourth bid is rejected, unless it repeats the club's last
 * counter.
 */
const mostFaxes = 3;

/** Men whom a club can have on loan at a time, and those of them whom one club lends. */
const mostBorrowed = 6;
const mostFromOneClub = 3;

/**
 * Gives the first objection only, and a counter changes just the terms in question. A bid that is
 * wrong in two ways therefore needs two rounds: first whether there is an option at all, then the
 * share, then the size of the option. It records nothing; that is left to `checkLoanBid`.
 */
export function answerLoanOffer(
  bid: LoanTerms,
  owner: OwnerTerms | { no: DualTextMarker },
  wage: Money,
  faxes: number,
): NegotiationAnswer<LoanTerms> {
  if ("no" in owner) return { kind: "reject", text: owner.no };
  if (faxes >= mostFaxes) {
    const text = dualText("Bu dönem kiralık konuşmayalım.", "Let's not discuss loans this window.");
    return { kind: "reject", text };
  }
  const span = loanSpan(bid);
  const { option: least } = owner;
  // `change` is spread last so that it wins over both the bid and the adjusted span.
  const counter = (text: DualTextMarker, change: Partial<LoanTerms>): NegotiationAnswer<LoanTerms> => ({
    kind: "counter",
    text,
    terms: { ...bid, span, ...change },
  });
  if (bid.option > 0 && least === undefined) {
    const text = dualText(
      "Opsiyon olmaz; opsiyonsuz verebiliriz.",
      "No option; we can loan him without one.",
    );
    // The option had forced `span` to the whole season; without it the span that was first asked
    // for holds again.
    return counter(text, { span: bid.span, option: 0 });
  }
  // `loanTerms` sets `mustOption` only together with an `option`, which is what `least!` relies
  // on.
  if (owner.mustOption && bid.option === 0) {
    const text = dualWith(
      "Oyuncumuzu ancak satın alma opsiyonuyla veririz: en az {option}.",
      "We'll only loan him with an option to buy: at least {option}.",
      { option: markMoney(least!) },
    );
    return counter(text, { span: "season", option: least! });
  }
  // a fee buys down the share
  const relief = Math.min(0.25, bid.fee / Math.max(0.05, wage));
  // With a wage of 2, a fee of 0.5 gives the full relief of 0.25 and brings 0.75 down to 0.5. A
  // fee of 0.3 gives 0.15, and the remaining 0.6 is rounded up to 0.75 again, so it gains nothing.
  // The wage is taken as at least 0.05 to avoid dividing by zero.
  const needed = loanShareStep(Math.max(0.25, owner.share - relief));
  if (bid.share < needed - tiny) {
    const text = dualWith(
      "Maaşının en az {percent:possacc} sizin ödemeniz gerek.",
      "You need to pay at least {share}% of his wages.",
      { share: 100 * needed, percent: `%${100 * needed}` },
    );
    return counter(text, { share: needed });
  }
  // A bid without an option passes here: the owner names a least price but doesn't insist. With an
  // option in the bid `least` is set, since the other case has returned above.
  if (bid.option > 0 && bid.option < least! - tiny) {
    const text = dualWith(
      "Satın alma opsiyonu en az {option} olur.",
      "The option to buy must be at least {option}.",
      { option: markMoney(least!) },
    );
    return counter(text, { option: least! });
  }
  const text = dualText("Bizden tamam; son söz oyuncunun.", "We agree; the last word is the player's.");
  return { kind: "accept", text };
}

/** `accept`, `counter` and `reject` come from his club, `player` from himself, the others from our side. */
export interface LoanReply {
  /**
   * Only `counter` comes with `terms`. After `accept` he has already moved, and after `player` the
   * talk is over. `reject` is also the answer to a bid in a talk that has ended.
   */
  kind: "accept" | "counter" | "reject" | "player" | "closed" | "squad" | "budget" | "wages";
  text: DualTextMarker;
  terms?: LoanTerms;
}

/** Asks a club to lend us a player, if nothing on our side speaks against it. When all agree, he comes. */
export function checkLoanBid(career: Career, id: PlayerId, terms: LoanTerms): LoanReply {
  // The share is put on a step first, so that it can be compared exactly with the share in an
  // earlier counter.
  const bid = { ...terms, share: loanShareStep(terms.share) };
  const place = findAnyPlayer(career, id);
  if (!place || place.club === career.club) {
    return { kind: "closed", text: dualText("Bu oyuncu bizim.", "This player is ours.") };
  }
  // Without a known contract his wage is taken as a fifth of the club's money scale, the same
  // basis that `makeLoan` uses for the contract.
  const wage = contractOf(career, id)?.wage ?? 0.2 * clubMoneyScale(place.club);
  const refusal = refuseLoanBid(career, place, bid, wage);
  if (refusal) return refusal;
  // A talk found here is still open, because `refuseLoanBid` has already answered for those that
  // ended.
  const talk = findLoanTalk(career, id) ?? openLoanTalk(career, place);
  const owner = loanTerms(marketView(career, place.club), place, career.club);
  // whoever takes what they have asked for is never one fax too late
  const faxes = isSameLoan(bid, talk.faxes.at(-1)?.counter) ? 0 : talk.faxes.length;
  const { text, terms: counter, ...answer } = answerLoanOffer(bid, owner, wage, faxes);
  const kind = answer.kind as "accept" | "counter" | "reject";
  // The bid is stored with its answer, and a counter as a copy. The next bid is held against this
  // last counter by `isSameLoan`.
  talk.faxes.push({ terms: bid, kind, text, ...(counter && { counter: { ...counter } }) });
  if (kind === "counter") return { kind, text, terms: counter! };
  if (kind === "reject") {
    // The note is kept because `refuseLoanBid` gives it again as the answer to later bids.
    Object.assign(talk, { end: "club", note: text });
    return { kind, text };
  }
  return askPlayer(career, place, bid, talk, text);
}

/**
 * Spans are compared as they would run, so "half" with an option equals "season" with the same
 * option. If there is no earlier fax, or the last one held no counter, nothing matches.
 */
const isSameLoan = (a: LoanTerms, b: LoanTerms | undefined): boolean =>
  b !== undefined &&
  loanSpan(a) === loanSpan(b) &&
  a.share === b.share &&
  a.fee === b.fee &&
  a.option === b.option;

/**
 * Returns the first objection, or undefined if there is none, and leaves the talk untouched.
 * Reasons that concern him or the calendar come first, those of room and money last, so a manager
 * isn't told to free money for a man he can't get.
 */
function refuseLoanBid(
  career: Career,
  place: PlayerPlace,
  { span, share, fee }: LoanTerms,
  wage: Money,
): LoanReply | undefined {
  const { fin } = career;
  const closed = (text: DualTextMarker): LoanReply => ({ kind: "closed", text });
  if (place.club === freeAgentClubId) {
    return closed(
      dualText(
        "Serbest oyuncu kiralanmaz; sözleşme imzalanır.",
        "Free agents can't be loaned; they sign a contract.",
      ),
    );
  }
  // This also catches our own man who is lent out: his place is the borrower's club, so the check
  // in `checkLoanBid` doesn't recognise him as ours.
  const loan = findLoan(career, place.player.id);
  if (loan) {
    const values = { player: place.player.name, from: getClubName(loan.from), to: getClubName(loan.to) };
    return closed(
      loan.from === career.club
        ? dualWith("Oyuncu bizim; {to} kulübünde kiralık.", "He is ours; on loan at {to}.", values)
        : dualWith(
            "{player}, {from:abl} {to} kulübüne kiralık; bu sezon başka yere gitmez.",
            "{player} is on loan at {to} from {from}; he won't move again this season.",
            values,
          ),
    );
  }
  if (!currentTransferWindow(career)) return closed(windowClosedText(career));
  const talk = findLoanTalk(career, place.player.id);
  if (talk?.end) {
    const over = dualText("Bu dönem kiralık görüşmesi bitti.", "Loan talks are over for this window.");
    return { kind: "reject", text: talk.note ?? over };
  }
  const reason = refuseToPart(career, place);
  if (reason) return closed(reason);
  if (span === "half" && isWinterPeriod(career)) {
    return closed(
      dualText(
        "Ara dönemde kiralık sezonun sonuna kadar olur.",
        "Winter loans run to the end of the season.",
      ),
    );
  }
  if (getOwnSquad(career).length >= mostInSquad) {
    const text = dualWith(
      "Kadro dolu (en çok {n} oyuncu); önce birini gönder.",
      "The squad is full ({n} players at most); move someone on first.",
      { n: mostInSquad },
    );
    return { kind: "squad", text };
  }
  // Only loans to us count, and `loans` may be absent. Three from one club block a fourth from
  // there, while another club may still lend until there are six in all.
  const borrowed = (career.loans ?? []).filter(({ to }) => to === career.club);
  const fromThere = borrowed.filter(({ from }) => from === place.club);
  if (borrowed.length >= mostBorrowed || fromThere.length >= mostFromOneClub) {
    const text = dualWith(
      "En çok {most} oyuncu kiralayabiliriz; aynı kulüpten en çok {few}.",
      "We can have no more than {most} players on loan, and no more than {few} from one club.",
      { most: mostBorrowed, few: mostFromOneClub },
    );
    return { kind: "squad", text };
  }
  // Only the fee has to be in the budget now; an option is paid when the loan ends, and only if it
  // is taken up.
  if (fee > fin.transferBudget + tiny) {
    const text = dualWith("Transfer bütçesi yetmiyor ({budget}).", "Not enough transfer budget ({budget}).", {
      budget: markMoney(fin.transferBudget),
    });
    return { kind: "budget", text };
  }
  // Just our part of the wage needs room: a wage of 2 at a share of 0.5 counts as 1.
  if (wageBudgetRoom(career, wage * share) < -tiny) {
    const text = dualWith(
      "Maaş bütçesi yetmiyor: payımız yıllık {amount}.",
      "Not enough wage budget: our share is {amount} a year.",
      { amount: markMoney(wage * share) },
    );
    return { kind: "wages", text };
  }
  return undefined;
}

/**
 * The list is replaced because it may not exist yet. The object returned is the one in the list,
 * so faxes and an `end` added to it later are kept in the career.
 */
function openLoanTalk({ transfers }: Career, { player, club: from }: PlayerPlace): LoanTalk {
  const talk: LoanTalk = { player: player.id, from, faxes: [] };
  transfers.loanTalks = [...(transfers.loanTalks ?? []), talk];
  return talk;
}

/** The clubs agree; he comes if he will play. */
function askPlayer(
  career: Career,
  { player, club: from }: PlayerPlace,
  bid: LoanTerms,
  talk: LoanTalk,
  agreed: DualTextMarker,
): LoanReply {
  const { club, season, round } = career;
  const values = { player: player.name, club: getClubName(club) };
  // He measures himself against our squad as it is now, so the same terms can succeed or fail
  // depending on who else we have in his line.
  if (!wouldPlayAtClub(getOwnSquad(career), player, season)) {
    const text = dualWith(
      "{player} sizde rekabeti fazla buluyor; kiralık gelmek istemiyor.",
      "{player} sees too much competition for a place; he doesn't want the loan.",
      values,
    );
    // His no ends the talk just as the club's would; better terms can't reopen it.
    Object.assign(talk, { end: "player", note: text });
    return { kind: "player", text };
  }
  // `makeLoan` also writes the contract and books the fee, so neither is done here. It returns
  // undefined if he couldn't be moved, and the talk is marked as done only after it has succeeded.
  if (!makeLoan(career, player.id, from, club, bid, round)) return { kind: "closed", text: playerNotFound() };
  talk.end = "done";
  talk.note = dualWith("{player} kiralık olarak bizde.", "{player} is with us on loan.", values);
  const title = dualWith("{player} kiralık olarak {club:loc}", "{player} joins {club} on loan", values);
  pushInbox(career, round, "basin", title, [loanDealText(player.name, from, club, bid)]);
  const ready = dualWith(
    "{player} forma bulacağı bir takıma gitmeye hazır.",
    "{player} is ready to join a team where he will play.",
    values,
  );
  return { kind: "accept", text: `${agreed} ${ready}` };
}
