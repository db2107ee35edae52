/*
 * Settles the options to buy that come with loans. At the season's end computer clubs decide at
 * once by appearances, price and means, while for players we have borrowed a letter goes out and
 * the decision comes in later. A decision only marks the loan as bought or passed; no money or
 * player moves here. Those marks also keep a loan from being decided twice, and the bought ones
 * count against what we can still spend.
 */
import { figuresAtClub } from "../career/archive.ts";
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { tiny } from "../career/money/steps.ts";
import { getLeagueRounds } from "../career/pyramid/league_format.ts";
import { findLoan, findPlayer } from "../career/whereabouts.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { Money, PlayerId, Week } from "../model/ids.ts";
import { clubFinanceProfile } from "../world_data/people/club_finances.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import type { LoanDeal } from "./records.ts";
import { boardSalutation } from "./talks.ts";

/** Players on loan with us whom we may buy; those already decided on too. */
export const listLoanOptions = ({ loans = [], club }: Career): LoanDeal[] =>
  loans.filter(({ to, option }) => to === club && option > 0);

/** At the season's end: computer clubs decide, the manager is asked. */
export function processLoanOptions(career: Career, round: Week): void {
  const { loans = [], world, club, status } = career;
  for (const loan of loans) {
    const player = findPlayer(world, loan.player)?.player;
    // Loans already decided are skipped, so their outcome can't change if this runs again.
    if (!player || loan.option <= 0 || loan.bought || loan.passed) continue;
    const apps = status[player.id]?.apps ?? 0;
    if (loan.to === club) {
      askForDecision(career, round, loan, player);
    } else if (isWorthBuying(career, loan, player, apps)) {
      loan.bought = true;
      // The manager hears of it only when the player is ours; deals between other clubs pass in
      // silence.
      if (loan.from === club) announcePurchase(career, round, loan, player);
    } else {
      loan.passed = true;
    }
  }
}

/** Whether a computer club takes up its option: for a regular, at a fair price that it can pay. */
function isWorthBuying(
  career: Career,
  { option, to }: LoanDeal,
  player: CareerPlayer,
  apps: number,
): boolean {
  // All three must hold. In a league of 34 rounds 0.45 × 34 is 15.3, so he needs 16 appearances;
  // the minimum of 6 takes over below 14 rounds. A player worth 10 may cost up to 11.5, and a club
  // with a transfer figure of 8 can go up to 9.6.
  return (
    apps >= Math.max(6, 0.45 * getLeagueRounds(career)) &&
    option <= 1.15 * playerMarketValue(player, career.season) + tiny &&
    option <= 1.2 * clubFinanceProfile(to).transfer
  );
}

function askForDecision(
  career: Career,
  round: Week,
  { option, from }: LoanDeal,
  { id, name }: CareerPlayer,
): void {
  const { apps } = figuresAtClub(career, id);
  const values = { player: name, club: getClubName(from), apps, option: markMoney(option) };
  const title = dualWith("{player}: satın alma opsiyonu", "{player}: option to buy", values);
  // The letter carries the player's id and no verdict, which is how decideLoanOption finds it
  // again and closes it.
  pushInbox(
    career,
    round,
    "yonetim",
    title,
    [
      dualWith(
        "{player} bu sezon bizde kiralıktı ({apps} lig maçı). Sözleşmesinde {option} satın alma opsiyonu var.",
        "{player} was with us on loan this season ({apps} league {apps:game|games}). His deal includes a {option} option to buy.",
        values,
      ),
      dualWith(
        "Opsiyonu kullanırsak {club:dat} {option} bonservis öderiz (yeni sezondan önce); kullanmazsak oyuncu kulübüne döner.",
        "If we take up the option we pay {club} {option} before the new season; if not, he returns to his club.",
        values,
      ),
    ],
    { loanOpt: id },
  );
}

function announcePurchase(
  career: Career,
  round: Week,
  { to, option }: LoanDeal,
  { name }: CareerPlayer,
): void {
  const values = { player: name, option: markMoney(option) };
  const title = dualWith("{player}: opsiyon kullanıldı", "{player}: option taken up", values);
  const news = dualWith(
    "Kiralık oyuncunuz {player} için sözleşmedeki {option} satın alma opsiyonunu kullanıyoruz. Bonservis yeni sezondan önce hesabınıza geçecek.",
    "We are taking up the {option} option to buy your player {player}, currently with us on loan. The fee will reach your account before the new season.",
    values,
  );
  // The verdict is set from the start, as there is nothing left for the manager to decide.
  pushInbox(career, round, "kulup", title, [boardSalutation(career), news], {
    club: to,
    verdict: "accepted",
  });
}

/** The manager's decision on a player whom we have borrowed. Returns the reason when he cannot take it. */
export function decideLoanOption(career: Career, id: PlayerId, take: boolean): DualTextMarker | undefined {
  const loan = findLoan(career, id);
  if (!loan || loan.to !== career.club || loan.option <= 0 || loan.bought || loan.passed) {
    return dualText("Opsiyon yok.", "There is no option.");
  }
  // Checked before anything is written, so after a refusal both loan and letter stay open and he
  // can still pass. Declining needs no money.
  const refusal = take ? refuseOption(career, loan.option) : undefined;
  if (refusal) return refusal;
  if (take) loan.bought = true;
  else loan.passed = true;
  // The loan is already marked by now, so the decision stands even if there is no open letter.
  const letter = career.inbox.find(({ loanOpt, verdict }) => loanOpt === id && !verdict);
  if (letter) letter.verdict = take ? "accepted" : "rejected";
  return undefined;
}

/** The money moves in the summer, all of it out of one purse. */
function refuseOption(career: Career, option: Money): DualTextMarker | undefined {
  const { transferBudget, balance } = career.fin;
  // The larger of the two counts, not their sum. With a budget of 10, a balance of 6 and an option
  // of 7 taken up, 3 are left: another of 4 is refused.
  const purse = Math.max(transferBudget, balance);
  const taken = listLoanOptions(career).filter(({ bought }) => bought);
  const left = purse - taken.reduce((sum, loan) => sum + loan.option, 0);
  if (option <= left + tiny) return undefined;
  // If the whole purse would have been enough, the earlier options are to blame and the first text
  // says so. Otherwise the price was out of reach anyway. What is left may be negative if the
  // purse has shrunk since, hence the floor of zero.
  return option <= purse
    ? dualWith(
        "Kullandığın opsiyonlardan sonra elimizde {left} var.",
        "The options you took up leave us with {left}.",
        { left: markMoney(Math.max(0, left)) },
      )
    : dualWith(
        "Kasada {option} yok (transfer bütçesi {budget}).",
        "The club does not have {option} (transfer budget {budget}).",
        { option: markMoney(option), budget: markMoney(transferBudget) },
      );
}
