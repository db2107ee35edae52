/*
 * Installs the manager at his new club. A record of the move is made first, and then small steps
 * write the deal, board, money, tactics and news into the career in turn. The record has to come
 * first, because signing overwrites `career.club` and the news step still needs the old one. The
 * order of the steps counts as well: later ones read the club, board and accounts that earlier
 * ones have set.
 */
import { settleChairmanVows } from "../../club/board/chairman.ts";
import { addBoardBonus, newBoard } from "../../club/board/confidence.ts";
import { difficultyOf, payForContracts } from "../../club/board/difficulty.ts";
import { computeFavouriteClubBonus } from "../../club/manager/coach_card.ts";
import { datedManagerDeal } from "../../club/manager/contract.ts";
import { penalizeHardBargain, type SignedTerms } from "../../club/manager/contract_talks.ts";
import { postOwnArrival } from "../../media/news/coach_news.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { newFamiliarity, tacticSignature } from "../../world_data/people/familiarity.ts";
import { type Career, isUnemployed } from "../career.ts";
import { newClubAccounts } from "../money/accounts.ts";
import { leastWageBudget } from "../money/budgets.ts";
import { generateSponsorDeals } from "../money/sponsors.ts";
import { isSeasonOver } from "../pyramid/league_format.ts";
import { getNextSeasonTier } from "../pyramid/movement.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import { makeTacticsForStyle } from "../squad/match_teams.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { prepareClub } from "./prepare_club.ts";
import type { Step } from "./steps.ts";

/** What the steps of a change of club hand on. */
export interface Arrival extends SignedTerms {
  from: ClubId;
  to: ClubId;
  /** the last one played */
  week: Week;
  /**
   * Noted before the steps run, since leaving the club deletes `sacked` and `quit` from the
   * career.
   */
  hadJob: boolean;
  /** he begins with the new season */
  isAfterSeason: boolean;
}

/**
 * The round in the career is the next one to play, so round 12 gives week 11, and rounds 0 and 1
 * both give 0.
 */
export const arrivalAt = (career: Career, to: ClubId, signed: SignedTerms): Arrival => ({
  ...signed,
  from: career.club,
  to,
  week: Math.max(0, career.round - 1),
  hadJob: !isUnemployed(career),
  isAfterSeason: isSeasonOver(career),
});

/** The manager's first day at a club that plays in the career's country. */
export const arrival: readonly Step<Arrival>[] = [signContract, meetBoard, meetSquad, prepareClub, tellPaper];

function signContract(career: Career, { to, terms, isAfterSeason }: Arrival): void {
  const { season, round } = career;
  career.club = to;
  // A deal signed after season 2026 counts from 2027 and his stint from round 1; one signed before
  // round 12 counts from 2026 and round 12.
  career.deal = datedManagerDeal(terms, isAfterSeason ? season + 1 : season);
  career.stintFrom = isAfterSeason ? 1 : round;
}

/**
 * The new board must be in place before the bonus is added, or it would wipe the bonus out.
 * Likewise the new accounts come before the wages and sponsor deals that are stored in them.
 */
function meetBoard(career: Career, { to, walkedOut, isAfterSeason }: Arrival): void {
  const { ease, money } = difficultyOf(career);
  career.board = newBoard(ease);
  addBoardBonus(career, computeFavouriteClubBonus(career.coach, to));
  settleChairmanVows(career, to, true);
  if (walkedOut) penalizeHardBargain(career);
  career.fin = newClubAccounts(to, money);
  if (isAfterSeason) grantNewWages(career, money);
  payForContracts(career);
  career.fin.deals = generateSponsorDeals(career);
}

/** Contracts for the new season are signed before it begins: its budget is the one that he has been offered. */
function grantNewWages(career: Career, money: number): void {
  const { club, fin, world } = career;
  // Tiers are numbered from the top, so a greater number next season means that the club goes
  // down, and then the budget is not raised.
  if (world.nation || getNextSeasonTier(career, club) > getMyTier(career)) return;
  // This can raise the budget but not cut it: with a floor of 7, a budget of 5 becomes 7 and one
  // of 9 stays.
  fin.wageBudget = Math.max(fin.wageBudget, money * leastWageBudget);
  fin.boardWage = fin.wageBudget;
}

function meetSquad(career: Career, { to }: Arrival): void {
  // Tactics come before familiarity, whose signature is taken from them.
  career.tactics = makeTacticsForStyle(career.coach, career.world.clubs[to]!.style);
  const squad = getOwnSquad(career).map(({ id }) => id);
  career.fam = newFamiliarity(tacticSignature(career.tactics), squad);
}

/**
 * For a manager without a job `from` still names his last club, so it is held back from the news.
 */
function tellPaper(career: Career, { week, from, hadJob }: Arrival): void {
  postOwnArrival(career, week, hadJob ? from : undefined);
}
