/*
 * Moves a player to the borrower and, when the time comes, back or for good. A running loan is
 * held in three places that have to agree: where he is in the world, the deal in `career.loans`,
 * and `lent` on his contract. `makeLoan` sets all three and `repairLoans` brings them into line in
 * a stored career. `endLoans` settles each due deal through `finishLoan`, drops it from the list
 * and sends one message; a purchase has to be marked as `bought` on the deal before that.
 */
import { closeStay, figuresAtClub } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { round3 } from "../career/money/accounts.ts";
import { findPlayer } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { ClubId, PlayerId, Week } from "../model/ids.ts";
import { contractOf } from "../world_data/in_career/foreign_clubs.ts";
import { isSimPlayerId } from "../world_data/living_world/sim_ids.ts";
import { clubMoneyScale } from "../world_data/people/club_finances.ts";
import { isContractExpiring, renewalTerms } from "../world_data/people/contracts.ts";
import { movePlayerToClub, releasePlayer } from "../world_data/people/player_places.ts";
import { newPlayerStatus } from "../world_data/people/player_status.ts";
import type { CareerPlayer, PlayerContract } from "../world_data/people/records.ts";
import { welcomePlayer } from "./arrivals.ts";
import { bookIncome, bookPurchase, bookSale } from "./bookings.ts";
import { giveToForeignWorld, takeSimPlayer } from "./crossings.ts";
import { withdrawFromMarket } from "./departures.ts";
import { loanSpan } from "./loan_terms.ts";
import type { LoanDeal, LoanTerms } from "./records.ts";

/** He plays for the borrower from now on. Returns him, with a new id if he comes from abroad. */
export function makeLoan(
  career: Career,
  id: PlayerId,
  from: ClubId,
  to: ClubId,
  { span, share, fee, option }: LoanTerms,
  round: Week,
): CareerPlayer | undefined {
  const { world, contracts, status, club, season, transfers } = career;
  if (from === club) withdrawFromMarket(career, id, "lent");
  // Read before the move, while his old id still leads to him. If no contract is found, one is
  // made up from the club's money scale.
  const contract = contractOf(career, id) ?? {
    wage: round3(0.2 * clubMoneyScale(from)),
    until: season + 1,
  };
  const isFromAbroad = isSimPlayerId(id);
  const player = isFromAbroad ? takeSimPlayer(career, id, to) : movePlayerToClub(world, id, to);
  // If he couldn't be moved, no deal, contract or payment is written.
  if (!player) return undefined;
  // What he has played so far is closed off for the lender under his old id, so that the
  // borrower's part of the season is counted by itself.
  closeStay(career, id, from);
  // Wage and end of contract stay as they were; `lent` holds the borrower's part, so 0.5 means
  // that each club pays half.
  contracts[player.id] = { ...contract, lent: share };
  status[player.id] ??= newPlayerStatus();
  // The span is stored as it will really run: "half" with an option becomes "season", and the deal
  // is passed over at mid-season. `live` remembers that he came from abroad, which decides where
  // he goes afterwards.
  const deal: LoanDeal = {
    player: player.id,
    from,
    to,
    span: loanSpan({ span, option }),
    share,
    fee,
    option,
    season,
    round,
    ...(isFromAbroad && { live: true }),
  };
  career.loans = [...(career.loans ?? []), deal];
  transfers.moves.push({ player: player.id, name: player.name, from, to, fee, round, loan: true });
  const values = { player: player.name };
  // Money is booked only for the manager's club, as a cost if it borrows and as income if it
  // lends. Between two other clubs just the move is recorded.
  if (to === club) {
    welcomePlayer(career, player.id);
    const text = dualWith("Kiralama bedeli · {player}", "Loan fee paid · {player}", values);
    if (fee > 0) bookPurchase(career, round, text, fee);
  } else if (from === club && fee > 0) {
    const text = dualWith("Kiralama geliri · {player}", "Loan fee received · {player}", values);
    bookIncome(career, round, text, fee);
  }
  return player;
}

/** Of a stored career: a loan is one as long as its player is where it says. */
export function repairLoans(career: Pick<Career, "world" | "contracts" | "loans">): void {
  const { world, contracts } = career;
  // A deal whose player is no longer at the borrower is dropped. This has to come first, as the
  // marks on the contracts are then checked against the deals that are left.
  const loans = (career.loans ?? []).filter(({ player, to }) => findPlayer(world, player)?.club === to);
  if (career.loans) career.loans = loans;
  // Ids are turned into strings because `Object.entries` gives the keys of `contracts` as strings;
  // numbers would never match, and every mark would be deleted.
  const lent = new Set(loans.map(({ player }) => String(player)));
  for (const [id, contract] of Object.entries(contracts)) if (!lent.has(id)) delete contract.lent;
}

/** What he earns if the option to buy is taken up. */
function loanOptionTerms(
  { world, contracts, season }: Career,
  { player }: Pick<LoanDeal, "player">,
): PlayerContract {
  // Worked out for the season after this one, so the years count from there: in 2025 a term of 2
  // years runs until 2028.
  const { wage, years } = renewalTerms(world, contracts, player, season + 1);
  return { wage, until: season + 1 + years };
}

/** True: the borrower keeps him, by the option to buy. */
function finishLoan(career: Career, loan: LoanDeal, round: Week): boolean {
  const { world, contracts, locks, club, season, transfers } = career;
  const { player: id, from, to, bought, option } = loan;
  // The wage is no longer shared however the loan ends, so the mark goes before anything else is
  // decided.
  delete contracts[id]?.lent;
  const place = findPlayer(world, id);
  // If he has left the borrower in the meantime, there is nobody to send back and no option to
  // pay.
  if (place?.club !== to) return false;
  const { player } = place;
  // He is at the borrower already, so a purchase needs no move in the world, only the payment, a
  // new contract and an entry among the moves.
  if (bought) {
    const values = { player: player.name };
    if (to === club) {
      const text = dualWith("Satın alma opsiyonu · {player}", "Option to buy · {player}", values);
      bookPurchase(career, round, text, option);
    } else if (from === club) {
      // The sale is booked with the player himself, so that a former club's share in it can be
      // taken off.
      bookSale(
        career,
        round,
        player,
        dualWith("Satış (opsiyon) · {player}", "Sale (option) · {player}", values),
        option,
      );
    }
    contracts[id] = loanOptionTerms(career, loan);
    transfers.moves.push({ player: id, name: player.name, from, to, fee: option, round });
    return true;
  }
  delete locks[id];
  // Closes the borrower's part of the season, so that matches after his return count for the next
  // stay.
  closeStay(career, id, to);
  // Home if the club is in the career's world, abroad if he came from there. If neither holds, he
  // becomes a free agent and his contract goes too.
  if (world.clubs[from]) movePlayerToClub(world, id, from);
  else if (loan.live) giveToForeignWorld(career, id, from);
  else {
    releasePlayer(world, id, season + 1);
    delete contracts[id];
  }
  return false;
}

/** Those until mid-season, or all; the manager hears of his own. */
export function endLoans(career: Career, round: Week, which: "half" | "all"): void {
  const { world, club, loans = [], contracts, season } = career;
  const returned: DualTextMarker[] = [];
  const loanees: DualTextMarker[] = [];
  const permanent: DualTextMarker[] = [];
  // `filter` makes a list of its own, so taking deals out of `career.loans` inside the loop
  // doesn't disturb it.
  for (const loan of loans.filter(({ span }) => which === "all" || span === "half")) {
    const { player: id, from, to, option } = loan;
    // He and his figures are looked up before `finishLoan`, which may take him out of this world
    // and closes the stay that the figures belong to.
    const player = findPlayer(world, id)?.player;
    const { apps, goals } = figuresAtClub(career, id);
    const isBought = finishLoan(career, loan, round);
    // The deal goes even if he was no longer at the borrower; otherwise it would come up again at
    // the next end of loans.
    career.loans = career.loans!.filter((other) => other !== loan);
    if (!player) continue;
    // whose contract ends now is named among those who have left
    if (from === club && !isBought && which === "all" && isContractExpiring(contracts, id, season)) continue;
    const values = {
      player: player.name,
      from: getClubName(from),
      to: getClubName(to),
      apps,
      goals,
      option: markMoney(option),
    };
    // Only loans from or to the manager's club give a line; the rest end without a word.
    if (from === club) {
      const line = isBought
        ? dualWith("{player} ({to}, {option})", "{player} ({to}, {option})", values)
        : dualWith(
            "{player} ({to}: {apps} maç, {goals} gol)",
            "{player} ({to}: {apps} {apps:app|apps}, {goals} {goals:goal|goals})",
            values,
          );
      (isBought ? permanent : returned).push(line);
    } else if (to === club) {
      if (isBought) permanent.push(dualWith("{player} ({option})", "{player} ({option})", values));
      else loanees.push(dualWith("{player} ({from})", "{player} ({from})", values));
    }
  }
  tellOfEndedLoans(career, round, which, { returned, loanees, permanent });
}

function tellOfEndedLoans(
  career: Career,
  round: Week,
  which: "half" | "all",
  { returned, loanees, permanent }: Readonly<Record<"returned" | "loanees" | "permanent", DualTextMarker[]>>,
): void {
  // No message at all if no loan of ours has ended.
  if (!returned.length && !loanees.length && !permanent.length) return;
  const title =
    which === "half"
      ? dualText("Devre arası: kiralıklar bitti", "Mid-season: loans have ended")
      : dualText("Kiralıklar bitti", "Loans have ended");
  // Each group gets its sentence only if someone is in it, always in the order returned, loanees,
  // permanent. `n` chooses between the singular and plural wording.
  pushInbox(career, round, "yardimci", title, [
    ...(returned.length
      ? [
          dualWith(
            "Hocam, kiralıktan {n:dönen|dönenler}: {returned}.",
            "Boss, back from {n:his loan|their loans}: {returned}.",
            {
              n: returned.length,
              returned: returned.join(", "),
            },
          ),
        ]
      : []),
    ...(loanees.length
      ? [
          dualWith(
            "Kiralık {n:gelen kulübüne|gelenler kulüplerine} döndü: {loanees}.",
            "Our {n:loanee has|loanees have} returned to {n:his club|their clubs}: {loanees}.",
            { n: loanees.length, loanees: loanees.join(", ") },
          ),
        ]
      : []),
    ...(permanent.length
      ? [
          dualWith(
            "Satın alma opsiyonuyla kalıcı {n:olan|olanlar}: {permanent}.",
            "Made permanent through {n:his option|their options} to buy: {permanent}.",
            { n: permanent.length, permanent: permanent.join(", ") },
          ),
        ]
      : []),
  ]);
}
