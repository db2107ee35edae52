/*
 * Trades for an unattended manager: it answers offers, lists men he can spare, buys or borrows for
 * the weakest line and fills gaps with free agents. goToMarket runs these steps once a week, and
 * each reads the squad afresh because the step before may have changed it. The bargaining
 * functions send a limited number of bids and return true only when the deal is done. They are
 * exported so that single deals can also be made without the weekly routine.
 */
import type { Career } from "../../src/career/career.ts";
import { findLoan, getOwnSquad } from "../../src/career/whereabouts.ts";
import type { PlayerId } from "../../src/model/ids.ts";
import {
  isLoanListed,
  isTransferListed,
  toggleLoanList,
  toggleTransferList,
} from "../../src/transfers/lists.ts";
import { checkLoanBid } from "../../src/transfers/loan_talks.ts";
import { checkFeeBid, sendPersonalTerms, startPersonalTerms } from "../../src/transfers/our_bids.ts";
import { answerTransferOffer, counterTransferOffer } from "../../src/transfers/sales.ts";
import { currentTransferWindow } from "../../src/transfers/windows.ts";
import { findAnyPlayer } from "../../src/world_data/in_career/foreign_clubs.ts";
import { listSimPlayers } from "../../src/world_data/living_world/market_abroad.ts";
import { findWeakestLine, lineOf, lineRatings } from "../../src/world_data/people/lines.ts";
import type { CareerPlayer } from "../../src/world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../src/world_data/people/values.ts";

const wantedInSquad = 24;
const mostInSquad = 30;

/** What a keen manager does on the market in a week: he haggles over every man and leaves no money lying about. */
export function goToMarket(career: Career): void {
  answerOffers(career);
  listSurplus(career);
  // Men lent out count towards the limit: 27 in the squad and 3 away make 30, and nobody is
  // bought.
  if (getOwnSquad(career).length + countLentOut(career) < mostInSquad) buySomebody(career);
  if (getOwnSquad(career).length < wantedInSquad) signFreeAgent(career);
}

/** They will want a place in the dressing room again. */
const countLentOut = ({ loans = [], club }: Career): number =>
  loans.filter(({ from }) => from === club).length;

const worthOf = ({ season }: Career, player: CareerPlayer): number => playerMarketValue(player, season);

function answerOffers(career: Career): void {
  // Goes through a copy, since answering may change the list of offers.
  for (const offer of [...career.transfers.offers]) {
    const { id, player: playerId, loan } = offer;
    const player = findAnyPlayer(career, playerId)?.player;
    if (!player) continue;
    // Loans and goalkeepers are not haggled over. As a goalkeeper is never surplus, each offer for
    // one is refused.
    if (loan || lineOf(player) === "GK") {
      answerTransferOffer(career, id, isSurplus(career, player));
      continue;
    }
    const reply = counterTransferOffer(career, id, 1.6 * worthOf(career, player));
    if (reply.kind !== "raised") continue;
    // For a man worth 10 an offer is good from 8 if he is surplus and from 12.5 if not. The fee is
    // read after the first demand, so a raise written to this offer counts.
    const isGood = offer.fee >= (isSurplus(career, player) ? 0.8 : 1.25) * worthOf(career, player);
    // Tries for 30 % more before settling. If that fails, a good offer is still accepted below and
    // a poor one refused.
    if (isGood && counterTransferOffer(career, id, 1.3 * offer.fee).kind === "sold") continue;
    answerTransferOffer(career, id, isGood);
  }
}

const byStrength = (career: Career): CareerPlayer[] => [...getOwnSquad(career)].sort((a, b) => b.ovr - a.ovr);

const isSurplus = (career: Career, player: CareerPlayer): boolean =>
  byStrength(career).indexOf(player) >= 18 && lineOf(player) !== "GK";

function listSurplus(career: Career): void {
  for (const player of getOwnSquad(career)) {
    if (!isSurplus(career, player)) continue;
    const isYoung = ageIn(career.season, player) <= 21;
    // The lists work by toggling, so without the check a second week would take the man off again.
    if (isYoung && !isLoanListed(career, player.id)) toggleLoanList(career, player.id);
    if (!isYoung && !isTransferListed(career, player.id)) toggleTransferList(career, player.id);
  }
}

/** The best whom he can pay for the weakest line, from anywhere. */
function buySomebody(career: Career): void {
  const { world, season, fin, club: own } = career;
  if (!currentTransferWindow(career)) return;
  const line = findWeakestLine(getOwnSquad(career));
  // An empty line has no ratings; 0 then lets any player count as an improvement.
  const toBeat = lineRatings(getOwnSquad(career), line)[0] ?? 0;
  const budget = fin.transferBudget;
  const atHome = Object.values(world.clubs).flatMap(({ id, players }) => (id === own ? [] : players));
  const abroad = listSimPlayers({ line, max: budget, sort: "value", limit: 60 }).map(({ player }) => player);
  // Only the home players need sorting by line, as the search abroad has already asked for it.
  // Candidates may be slightly weaker than the rating to beat: with 7.0 anyone above 6.7 will do.
  const wanted = [...atHome.filter((player) => lineOf(player) === line), ...abroad]
    .filter((player) => player.ovr > toBeat - 0.3 && playerMarketValue(player, season) <= budget)
    .sort((a, b) => b.ovr - a.ovr)
    .slice(0, 8);
  // One arrival a week is enough, and a loan is tried when the purchase fails.
  for (const player of wanted) if (buy(career, player) || borrow(career, player.id)) return;
}

/** Begins low and gives way. */
export function buy(career: Career, player: CareerPlayer): boolean {
  let fee = 0.7 * worthOf(career, player);
  for (let fax = 0; fax < 6; fax++) {
    // Every second bid offers payment over a plan of 3 instead of 1.
    const reply = checkFeeBid(career, player.id, { fee, plan: fax % 2 ? 3 : 1, sellOn: 0, bonus: 0 });
    if (reply.kind === "accept") return agreeTerms(career, player.id);
    if (reply.kind !== "counter") return false;
    // Meets the club halfway: for a man worth 10 the first bid is 7, and a demand of 12 makes the
    // next one 9.5.
    fee = (fee + reply.fee!) / 2;
  }
  return false;
}

export function agreeTerms(career: Career, id: PlayerId): boolean {
  const start = startPersonalTerms(career, id);
  if ("refused" in start) return false;
  // Opens with all that the player asks for except the wage, which starts at his base. After that
  // his own counter-terms are sent back to him.
  let terms = { ...start.talk.want!.ask, wage: start.talk.want!.base };
  for (let offer = 0; offer < 5; offer++) {
    const reply = sendPersonalTerms(career, id, terms);
    if (reply.kind === "accept") return true;
    if (reply.kind !== "counter") return false;
    terms = reply.terms!;
  }
  return false;
}

export function borrow(career: Career, id: PlayerId): boolean {
  let terms = { span: "season" as const, share: 0.25, fee: 0, option: 0 };
  for (let fax = 0; fax < 3; fax++) {
    const reply = checkLoanBid(career, id, terms);
    if (reply.kind === "accept") return true;
    if (reply.kind !== "counter") return false;
    // Takes over the lender's terms but insists on a whole season.
    terms = { ...reply.terms!, span: "season" };
  }
  return false;
}

function signFreeAgent(career: Career): void {
  const line = findWeakestLine(getOwnSquad(career));
  const agents = career.world.free.filter(
    (player) => lineOf(player) === line && !findLoan(career, player.id),
  );
  // Filtering has made a new list, so sorting leaves the world's own order of free agents alone.
  // If the three best refuse, nobody is signed this week.
  for (const agent of agents.sort((a, b) => b.ovr - a.ovr).slice(0, 3)) {
    if (agreeTerms(career, agent.id)) return;
  }
}
