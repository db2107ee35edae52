/*
 * Creates the bids that other clubs make for the manager's players, from the country or from
 * abroad, and delivers each as an open offer with a letter. Both ways follow the same path: draw a
 * player outside the excluded ones, draw a fee, raise it to what the same club was refused before,
 * then hand it to `receiveOffer`. They share the career's open offers and refusals, so an offer
 * made by one at once bars that player for the other. Neither checks whether a window is open; the
 * caller must do that.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { listPyramidClubs } from "../career/pyramid/tiers.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { clamp } from "../model/clamp.ts";
import { pow } from "../model/exact_math.ts";
import type { ClubId, Money, PlayerId, Week } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { currentForeignSim } from "../world_data/in_career/world_in_step.ts";
import { simBuyerClubs } from "../world_data/living_world/market_abroad.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { aiBidForUserPlayer } from "../world_data/people/computer_market.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import type { TransferOffer } from "./records.ts";
import { boardSalutation, clubNameWithCountry } from "./talks.ts";
import { getTransferWindows } from "./windows.ts";

/** Nobody is asked for twice. */
export const withOpenOffers = ({ transfers }: Career, others: ReadonlySet<PlayerId>): Set<PlayerId> =>
  new Set([...others, ...transfers.offers.map(({ player }) => player)]);

/** Keeps the offer until it is answered, and the letter that brings it. */
export function receiveOffer(
  career: Career,
  offer: Omit<TransferOffer, "id">,
  title: DualTextMarker,
  lines: readonly DualTextMarker[],
): void {
  const { transfers } = career;
  // The offer and its letter carry the same id, by which the letter can later be marked with what
  // became of the offer.
  const id = transfers.nextId++;
  // Builds a new list, so code that is looping over the old one is not disturbed.
  transfers.offers = [...transfers.offers, { id, ...offer }];
  pushInbox(career, offer.round, "kulup", title, [boardSalutation(career), ...lines], {
    club: offer.club,
    offer: id,
  });
}

const awaitingAnswer = (): DualTextMarker =>
  dualText(
    "Cevabınızı transfer dönemi kapanmadan bekliyoruz.",
    "We await your answer before the window closes.",
  );

/** A club of the country wants one of ours. */
export function bidForOurPlayer(career: Career, round: Week, excluded: ReadonlySet<PlayerId>): void {
  const { world, club: ownClub, season, transfers } = career;
  // Bidders may come from any tier of the pyramid, not just our league. Players with an open offer
  // are added to the excluded ones here, so callers need not do it.
  const week = {
    clubs: listPyramidClubs(career),
    ownClub,
    season,
    round,
    seasonSeed: getSeasonSeed(career),
    windows: getTransferWindows(career),
    excluded: withOpenOffers(career, excluded),
  };
  const drawn = aiBidForUserPlayer(world, week, transfers.listed);
  // No bid drawn, or one for a player who is not in our squad, ends the matter without a letter.
  const player = drawn && getOwnSquad(career).find(({ id }) => id === drawn.player);
  if (!player) return;
  // Raised before the text is made, so the letter names the same fee that is stored.
  const bid = neverLess(career, drawn);
  const values = { player: player.name, fee: markMoney(bid.fee) };
  receiveOffer(career, bid, dualWith("{player} için teklif", "Offer for {player}", values), [
    dualWith(
      "Oyuncunuz {player} için {fee} bonservis teklif ediyoruz.",
      "We offer a transfer fee of {fee} for your player {player}.",
      values,
    ),
    awaitingAnswer(),
  ]);
}

/** Nobody comes back with less than he has been refused. */
function neverLess<Bid extends { player: PlayerId; club: ClubId; fee: Money }>(
  career: Career,
  bid: Bid,
): Bid {
  const { refused = [] } = career.transfers;
  const before = refused.filter(({ player, club }) => player === bid.player && club === bid.club);
  // After refusals at 3 and 3.4, a new bid of 2.8 from the same club for the same player becomes
  // 3.4, while one of 4 stays 4. Without an earlier refusal the drawn fee stands.
  return { ...bid, fee: Math.max(bid.fee, ...before.map(({ fee }) => fee)) };
}

/** A richer country pays more. */
export function offerFromAbroad(career: Career, round: Week, excluded: ReadonlySet<PlayerId>): void {
  if (!currentForeignSim(career)) return;
  const { season, club } = career;
  // Depends on season and round only, so a repeated week starts from the same draws. Adding 31
  // keeps round 0 from reducing the product to zero and leaving the bare season seed.
  const random = new SeededRandom(getSeasonSeed(career) ^ Math.imul(round + 31, 2146121005));
  // A bid gets past this point in roughly three rounds out of ten.
  if (random.next() > 0.3) return;
  const scale = clubMoneyScale(club);
  const taboo = withOpenOffers(career, excluded);
  // Only the eight most valuable players come into question, and only those worth at least half
  // our money scale and never under 0.3. At a scale of 1 the bar is 0.5; at 0.4 half would be 0.2,
  // so 0.3 applies. The list can end up empty, and then there is no offer.
  const wanted = getOwnSquad(career)
    .filter(({ id }) => !taboo.has(id))
    .map((player) => ({ player, value: playerMarketValue(player, season) }))
    .filter(({ value }) => value >= Math.max(0.3, 0.5 * scale))
    .sort((a, b) => b.value - a.value)
    .slice(0, 8);
  const target = random.pick(wanted);
  if (!target) return;
  const { player, value } = target;
  const buyer = random.pick(simBuyerClubs(player, season).slice(0, 5));
  if (!buyer) return;
  // The fourth root softens the gap in wealth: a buyer with four times our scale pays about 1.41
  // times the value, one with sixteen times would pay double but is held at 1.6. A poorer buyer
  // still pays the full 1. The 0.05 prevents a division by zero or by a tiny scale.
  const stature = clamp(pow(clubMoneyScale(buyer) / Math.max(0.05, scale), 0.25), 1, 1.6);
  // The last factor lies between 0.9 and 1.35. With a value of 10, a stature of 1.2 and a draw of
  // 0.5 it is 1.125, which makes a fee of 13.5. The result is rounded to two decimals.
  const drawn = Math.round(value * stature * (0.9 + 0.45 * random.next()) * 100) / 100;
  const { fee } = neverLess(career, { player: player.id, club: buyer, fee: drawn });
  const values = { player: player.name, club: clubNameWithCountry(buyer), fee: markMoney(fee) };
  const title = dualWith("{player} için yurt dışından teklif", "Offer from abroad for {player}", values);
  receiveOffer(career, { player: player.id, club: buyer, fee, round }, title, [
    dualWith(
      "{club} olarak oyuncunuz {player} için {fee} bonservis teklif ediyoruz.",
      "On behalf of {club}, we offer a transfer fee of {fee} for your player {player}.",
      values,
    ),
    awaitingAnswer(),
  ]);
}
