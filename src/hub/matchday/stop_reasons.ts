/*
 * Decides whether the weeks should stop, and gives the text and the place where the manager finds
 * out more. A snapshot is taken before the weeks run; describeStopReason later compares it with
 * the career and returns the first reason that holds, or undefined to run on. New letters pass
 * through wantsAnswerNow, which weighs bids with isImportantTransferOffer, and the next match goes
 * to describeSpecialMatch. Only one reason is returned, so the order of the checks is their
 * priority.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { needsAnswer } from "../../career/inbox.ts";
import { type NextGame, nextGame } from "../../career/next_game.ts";
import { getCareerCountry, isSeasonOver } from "../../career/pyramid/league_format.ts";
import type { InboxMessage, LetterExtras } from "../../career/records.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import type { ContinentalStage, CupEventCode, EuropeanStage } from "../../competitions/records.ts";
import { competitionName, superCupName } from "../../i18n/competitions.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { currentTransferWindow } from "../../transfers/windows.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";

/** How things stood when the manager let the weeks run. */
export interface AdvanceSnapshot {
  season: number;
  /** the newest letter */
  mail: number;
  /** the transfer window that was open */
  window: number | undefined;
  /** the board's confidence */
  conf: number;
  /** clubs that would have him */
  jobs: readonly ClubId[];
}

/**
 * Holds plain values and a new array of clubs, so later changes to the career leave it as it was.
 * The last letter in the inbox is taken as the newest; an empty inbox gives 0 and missing job
 * offers give an empty list.
 */
export const snapshotAdvanceState = (career: Career): AdvanceSnapshot => ({
  season: career.season,
  mail: career.inbox.at(-1)?.id ?? 0,
  window: currentTransferWindow(career)?.index,
  conf: career.board.conf,
  jobs: career.jobs?.map(({ club }) => club) ?? [],
});

export interface StopReason {
  text: string;
  /** where the manager finds it; at the end of his season or his job the career leads on by itself */
  at: "home" | "inbox" | "end";
  /** the letter that says more */
  letter?: number;
}

const lowConfidence = 30;

/** What the manager should see before the weeks run on. */
export function describeStopReason(career: Career, since: AdvanceSnapshot): StopReason | undefined {
  // Comes before every comparison with the snapshot, so after a change of season the older mail,
  // window and confidence play no part.
  if (career.season !== since.season) return { text: translate("Yeni sezon", "New season"), at: "home" };
  const next = nextGame(career);
  // The end of the league is not enough: while another match is still to come, the checks below go
  // on.
  if (isSeasonOver(career) && !next) return { text: translate("Sezon bitti", "Season over"), at: "end" };
  if (isUnemployed(career)) {
    return { text: translate("Görevden alındın", "You have been sacked"), at: "end" };
  }
  const letter = career.inbox.find((mail) => mail.id > since.mail && wantsAnswerNow(career, mail));
  if (letter) return { text: headlineOf(letter), at: "inbox", letter: letter.id };
  // Compared by club and not by number: a club already in the snapshot does not stop the weeks
  // again, but a new one does, even if another has dropped out.
  if (career.jobs?.some(({ club }) => !since.jobs.includes(club))) return { text: jobOffer(), at: "inbox" };
  const window = currentTransferWindow(career)?.index;
  // Comparing the index also catches a step from one window straight into another. A closed window
  // in the snapshot is undefined and differs from any index, 0 included.
  if (window !== undefined && window !== since.window) {
    return { text: translate("Transfer dönemi açıldı", "Transfer window open"), at: "home" };
  }
  // Only the fall through the limit counts: from 30 to 29 stops the weeks, from 29 to 20 does not.
  if (since.conf >= lowConfidence && career.board.conf < lowConfidence) {
    return { text: translate("Yönetimin güveni azaldı", "Board confidence has dropped"), at: "home" };
  }
  // The snapshot plays no part here, so the same match is reported on each call for as long as it
  // is the next one and no earlier reason holds.
  const special = next && describeSpecialMatch(career, next);
  return special ? { text: special, at: "home" } : undefined;
}

/**
 * A round without an entry yields undefined and does not stop the weeks. The values are functions,
 * so the text is translated when it is asked for and not when the module loads.
 */
const bigTies: Partial<Record<CupEventCode, (country: CountryId) => string>> = {
  sf1: () => translate("Kupada yarı final", "Cup semi-final"),
  sf2: () => translate("Kupada yarı final", "Cup semi-final"),
  final: () => translate("Kupa finali", "Cup final"),
  sfinal: (country) => translateWith("{cup} finali", "{cup} final", { cup: superCupName(country) }),
};

const bigEuropeanNights: Partial<Record<EuropeanStage, () => string>> = {
  r16: () => translate("Avrupa'da son 16", "European last 16"),
  qf: () => translate("Avrupa'da çeyrek final", "European quarter-final"),
  sf: () => translate("Avrupa'da yarı final", "European semi-final"),
  final: () => translate("Avrupa finali", "European final"),
};

const bigContinentalNights: Partial<Record<ContinentalStage, (cup: string) => string>> = {
  qf: () => translate("Kıta kupasında çeyrek final", "Continental quarter-final"),
  sf: () => translate("Kıta kupasında yarı final", "Continental semi-final"),
  final: (cup) => translateWith("{cup} finali", "{cup} final", { cup }),
};

/**
 * The three cup kinds return before the last line, so two rivals who meet in an early cup round
 * are not announced as a derby.
 */
function describeSpecialMatch(career: Career, game: NextGame): string | undefined {
  if (game.kind === "kupa") return bigTies[game.ev]?.(getCareerCountry(career));
  if (game.kind === "avrupa") return bigEuropeanNights[game.match.stage]?.();
  if (game.kind === "kita") {
    const { ko, id } = game.match;
    // A match without ko has no stage to look up and gives no text.
    return ko && bigContinentalNights[ko.stage]?.(competitionName(id));
  }
  return isDerby(game.home, game.away) ? translate("Derbi", "Derby") : undefined;
}

/** A vote can wait, and so can a bid for a reserve. */
function wantsAnswerNow(career: Career, letter: InboxMessage): boolean {
  // A letter that has been read no longer stops the weeks, even if its answer is still due.
  if (letter.read || !needsAnswer(letter) || letter.ballot !== undefined) return false;
  return letter.offer === undefined || isImportantTransferOffer(career, letter.offer);
}

const jobOffer = (): string => translate("İş teklifi geldi", "Job offer received");

/**
 * The order decides: a letter with several marks takes the headline of the first one listed here.
 */
const headlines: readonly [keyof LetterExtras, () => string][] = [
  ["draw", () => translate("Avrupa kupası kurası", "European draw")],
  ["offer", () => translate("Transfer teklifi geldi", "Transfer offer received")],
  ["renew", () => translate("Sözleşme masası", "Contract talks")],
  ["job", jobOffer],
  ["loanOpt", () => translate("Kiralık oyuncunun opsiyonu", "Loan player's option")],
  ["course", () => translate("Lisans kursu", "Licence course")],
  ["natOffer", () => translate("Milli takım teklifi", "National team offer")],
  ["dilemma", () => translate("Karar anı", "Decision")],
];

function headlineOf(letter: InboxMessage): string {
  // Compares with undefined, so a mark with the value 0 or false still counts. A letter with none
  // of these marks, such as one with only meet, gets the text about a player who wants to talk.
  const found = headlines.find(([mark]) => letter[mark] !== undefined);
  return found ? found[1]() : translate("Oyuncun görüşmek istiyor", "A player wants to talk");
}

/** For one of the best eleven, or for twice his value. */
export function isImportantTransferOffer(career: Career, id: number): boolean {
  // An offer that is gone, or a player who is no longer found in the squad, makes the bid
  // unimportant. So does a loan, whatever its fee.
  const offer = career.transfers.offers.find((open) => open.id === id);
  const player = offer && findOwnPlayer(career, offer.player);
  if (!player || offer.loan) return false;
  const ratings = getOwnSquad(career)
    .map(rateMainRole)
    .sort((a, b) => b - a);
  // Index 10 is the eleventh best. A squad of 8 uses index 7, its weakest player, so any bid that
  // is not a loan counts there. Equal ratings count too, and so does a fee of exactly twice the
  // value: 8 for a player worth 4.
  const eleventh = ratings[Math.min(10, ratings.length - 1)]!;
  return rateMainRole(player) >= eleventh || offer.fee >= 2 * playerMarketValue(player, career.season);
}
