/*
 * Completes a transfer once clubs and agent have agreed. `refuseSigning` tests whether the deal is
 * still possible without changing anything, and `signPlayer` repeats that test before it touches
 * the career. After it the player is moved, his contract written, the money booked, the seller's
 * future shares recorded and the news sent. The order matters, because his old club must be read
 * before the move and the later steps use the id of the player as he exists at our club.
 */
import { closeStay } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { tiny } from "../career/money/steps.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { seasonLabel } from "../i18n/labels.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { rememberContract } from "../media/dressing_room/exits.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, Money, PlayerId } from "../model/ids.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { isSimPlayerId } from "../world_data/living_world/sim_ids.ts";
import { freeAgentClubId, movePlayerToClub } from "../world_data/people/player_places.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { welcomePlayer } from "./arrivals.ts";
import { takeSimPlayer } from "./crossings.ts";
import type { PersonalTerms, TransferBid } from "./records.ts";
import { findTransferTalk } from "./talks.ts";
import { canLetGo, mostInSquad } from "./thin_squads.ts";
import {
  bidInstalments,
  exceedsInstalmentLimit,
  tooManyInstalments,
  upfrontDealCost,
  wageBudgetRoom,
} from "./wage_room.ts";

/** What the clubs have agreed on; nothing for a free agent. */
export type AgreedBid = Omit<TransferBid, "final"> | undefined;

/**
 * `kind` lets a caller react to the sort of obstacle without reading the translated text.
 */
export interface SigningRefusal {
  kind: "closed" | "squad" | "budget" | "wages" | "board";
  text: DualTextMarker;
}

export const fullSquad = (): DualTextMarker =>
  dualWith(
    "Kadro dolu (en çok {n} oyuncu); önce birini sat.",
    "The squad is full ({n} players at most); sell someone first.",
    { n: mostInSquad },
  );

export const playerNotFound = (): DualTextMarker => dualText("Oyuncu bulunamadı.", "Player not found.");

/** Why he cannot sign today, whatever his agent says. Much may have happened since the clubs agreed. */
export function refuseSigning(
  career: Career,
  id: PlayerId,
  bid: AgreedBid,
  terms: PersonalTerms,
): SigningRefusal | undefined {
  const { world, club, fin } = career;
  const place = findAnyPlayer(career, id);
  // A player who is already ours gets the same answer as one who does not exist, so a deal cannot
  // be completed twice.
  if (!place || place.club === club) return { kind: "closed", text: playerNotFound() };
  if (world.clubs[club]!.players.length >= mostInSquad) return { kind: "squad", text: fullSquad() };
  // A free agent has no club that could run short of players, so the test is skipped for him.
  if (place.club !== freeAgentClubId && !canLetGo(career, place.club, place.player)) {
    const text = dualText(
      "Kulübü bu arada adam eksiltti; satıştan vazgeçti.",
      "His club has run short of players and pulled out.",
    );
    return { kind: "closed", text };
  }
  // Just the part that falls due at signing is held against the budget. `tiny` forgives rounding
  // remainders, so a price equal to the budget passes.
  const due = upfrontDealCost(bid, terms);
  if (due > fin.transferBudget + tiny) {
    const text = dualWith(
      "Transfer bütçesi yetmiyor: bu sezon {due} ödenir (bütçe {budget}).",
      "Not enough transfer budget: {due} is due this season (budget {budget}).",
      { due: markMoney(due), budget: markMoney(fin.transferBudget) },
    );
    return { kind: "budget", text };
  }
  // Without a bid there are no instalments to limit.
  if (bid && exceedsInstalmentLimit(career, bid)) {
    return { kind: "board", text: tooManyInstalments(career) };
  }
  // Negative room means the wage does not fit, with the same tolerance as for the budget.
  if (wageBudgetRoom(career, terms.wage) < -tiny) {
    const text = dualText(
      "Maaş bütçesi yetmiyor: yönetim onaylamaz.",
      "Not enough wage budget: the board won't approve it.",
    );
    return { kind: "wages", text };
  }
  return undefined;
}

/** He moves to us on the terms that his agent has accepted. Returns the reason when he cannot. */
export function signPlayer(
  career: Career,
  id: PlayerId,
  bid: AgreedBid,
  terms: PersonalTerms,
): DualTextMarker | undefined {
  // Checked here again even if a caller has asked before, since everything below changes the
  // career.
  const refusal = refuseSigning(career, id, bid, terms);
  if (refusal) return refusal.text;
  const { world, club, contracts, season, round, transfers } = career;
  // After the move this lookup would no longer give the selling club, which is needed for the
  // seller's shares and the news.
  const { club: from } = findAnyPlayer(career, id)!;
  const player = isSimPlayerId(id) ? takeSimPlayer(career, id, club) : movePlayerToClub(world, id, club);
  // Taking a simulated player over can yield nothing, so this comes before any contract or
  // payment.
  if (!player) return playerNotFound();
  closeStay(career, id, from);

  const { wage, years, clause, role } = terms;
  // Three years signed in 2026 give `until` 2029. No clause is stored at 0, and a "yedek" gets no
  // pledge and so no counters for keeping it.
  contracts[player.id] = {
    wage,
    until: season + years,
    ...(clause > 0 && { clause }),
    ...(role !== "yedek" && { pledge: role, kept: { games: 0, played: 0, broken: 0 } }),
  };
  // The contract is in place by now, and `player.id` is used in place of `id` because it belongs
  // to the player just moved.
  welcomePlayer(career, player.id);
  rememberContract(career, player.id);
  pay(career, player, bid, terms);
  // Sell-on share and bonus are owed to a club, so a free agent leaves nothing to record.
  if (bid && from !== freeAgentClubId) oweSeller(career, player.id, from, bid);
  const fee = bid?.fee ?? 0;
  transfers.moves.push({ player: player.id, name: player.name, from, to: club, fee, round });
  // The talk is looked up under the id it was opened with. A signing without a talk simply has
  // none to close.
  const talk = findTransferTalk(career, id);
  if (talk) talk.end = "signed";
  announceSigning(career, player, from, bid, terms);
  return undefined;
}

function pay(career: Career, { name: player }: CareerPlayer, bid: AgreedBid, terms: PersonalTerms): void {
  const { fin, season, round } = career;
  // The check lets the cost exceed the budget by a rounding remainder, and `Math.max` keeps that
  // from leaving a negative budget.
  fin.transferBudget = round3(Math.max(0, fin.transferBudget - upfrontDealCost(bid, terms)));
  // Costs are passed as positive amounts and booked as negative ones. Zero amounts make no entry,
  // so a free agent leaves no empty transfer line.
  const post = (text: DualTextMarker, amount: Money, category: "transfer" | "imza" | "menajer"): void => {
    if (amount > 0) addFinanceEntry(career, round, text, -amount, category);
  };
  // Three instalments give n = 3: the first is booked now as 1/3, and the other two wait as 2/3
  // and 3/3 for the next two seasons.
  const [first = 0, ...later] = bid ? bidInstalments(bid) : [];
  const n = later.length + 1;
  post(
    n > 1
      ? dualWith("Transfer · {player} (1/{n})", "Transfer · {player} (1/{n})", { player, n })
      : dualWith("Transfer · {player}", "Transfer · {player}", { player }),
    first,
    "transfer",
  );
  post(dualWith("İmza parası · {player}", "Signing-on fee · {player}", { player }), terms.sign, "imza");
  post(dualWith("Menajer ücreti · {player}", "Agent fee · {player}", { player }), terms.agent, "menajer");
  if (!later.length) return;
  const due = later.map((amount, i) => ({
    season: season + i + 1,
    amount,
    text: dualWith("Taksit · {player} ({k}/{n})", "Instalment · {player} ({k}/{n})", { player, k: i + 2, n }),
  }));
  // Added behind what is already owed; replacing the list would wipe out the debts from earlier
  // signings.
  fin.due = [...(fin.due ?? []), ...due];
}

/** His old club's part of what he will bring. */
function oweSeller({ transfers }: Career, player: PlayerId, club: ClubId, bid: NonNullable<AgreedBid>): void {
  const { fee, sellOn, bonus } = bid;
  // The shares are keyed by player, so a new agreement for him replaces an older one and leaves
  // the others alone.
  if (sellOn > 0) transfers.sellOn = { ...transfers.sellOn, [player]: { club, pct: sellOn } };
  // `bonus` is a fraction of the fee: a fee of 10 with 0.15 makes 1.5. The entry starts with
  // `apps` at 0.
  const amount = round3(fee * bonus);
  if (amount > 0) transfers.bonuses = [...(transfers.bonuses ?? []), { player, club, amount, apps: 0 }];
}

function announceSigning(
  career: Career,
  { name }: CareerPlayer,
  from: ClubId,
  bid: AgreedBid,
  { wage, years, sign, clause }: PersonalTerms,
): void {
  // The last season under contract is one before `until`: three years from 2026 run to the end of
  // the 2028 season.
  const values = {
    player: name,
    club: getClubName(career.club),
    from: getClubName(from),
    season: seasonLabel(career.season + years - 1),
    wage: markMoney(wage),
    sign: markMoney(sign),
    clause: markMoney(clause),
  };
  const title = dualWith("{player} artık {club:loc}", "{player} joins {club}", values);
  const news =
    from === freeAgentClubId
      ? dualWith(
          "{club}, serbest oyuncu {player} ile {season} sezonunun sonuna kadar sözleşme imzaladı.",
          "{club} have signed free agent {player} until the end of {season}.",
          values,
        )
      : dualWith(
          "{club}, {from:abl} {player} ile {season} sezonunun sonuna kadar sözleşme imzaladı.",
          "{club} have signed {player} from {from} until the end of {season}.",
          values,
        );
  const pay = sign
    ? dualWith(
        "Yıllık maaşı {wage}; imza parası {sign}.",
        "His wage is {wage} a year, with {sign} on signing.",
        values,
      )
    : dualWith("Yıllık maaşı {wage}.", "His wage is {wage} a year.", values);
  // The fee sentence is left out when there is no bid or the fee is 0, and the clause sentence
  // when there is no clause.
  pushInbox(career, career.round, "basin", title, [
    join(news, bid && bid.fee > 0 && describeFee(bid)),
    join(
      pay,
      clause > 0 &&
        dualWith(
          "Sözleşmesinde {clause} serbest kalma bedeli var.",
          "There's a release clause in his contract: {clause}.",
          values,
        ),
    ),
  ]);
}

/**
 * Callers can pass `condition && sentence` directly, because false and undefined are filtered out
 * before joining.
 */
const join = (...sentences: (DualTextMarker | false | undefined)[]): DualTextMarker =>
  sentences.filter(Boolean).join(" ");

function describeFee({ fee, plan }: NonNullable<AgreedBid>): DualTextMarker {
  // `plan` is the number of instalments, and it is mentioned from two upwards.
  const values = { fee: markMoney(fee), n: plan };
  return plan > 1
    ? dualWith("Bonservis: {fee} ({n} taksit).", "Fee: {fee} ({n} instalments).", values)
    : dualWith("Bonservis: {fee}.", "Fee: {fee}.", values);
}
