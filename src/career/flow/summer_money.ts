import { newBoard } from "../../club/board/confidence.ts";
import { difficultyOf, leastRoom } from "../../club/board/difficulty.ts";
import { payManagerWage, pledgedBudget } from "../../club/manager/contract.ts";
import type { PromotionRule, SeasonHistoryEntry } from "../../club/manager/records.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { leagueMoneyScale, roundMoneyValue } from "../../competitions/club_money.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { expectReturn, lowerTierTarget, type TargetLadder } from "../../competitions/leagues/targets.ts";
import { dualText } from "../../i18n/markers.ts";
import { textPair } from "../../i18n/translate.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { Money } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { FinanceProfile } from "../../world_data/people/records.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { addFinanceEntry, closeFinanceSeason, offSeasonShare, round3 } from "../money/accounts.ts";
import { leastWageBudget, projectSeasonIncome, wageBudgetIncomeShare } from "../money/budgets.ts";
import type { FinanceYear } from "../money/records.ts";
import type { WageChange } from "../money/season_finance_text.ts";
import { renewSponsorDeals, type SponsorRenewal } from "../money/sponsor_deals.ts";
import { generateSponsorDeals, getSponsorIncome, seasonSponsorFactor } from "../money/sponsors.ts";
import { wageBill } from "../money/wage_bill.ts";
import { compareLastYears, completeYear, isWholeYear, usualPrize } from "../money/yearly_income.ts";
import { getClubStrength } from "../pyramid/club_strength.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { getPromotionRuleForTier } from "../pyramid/movement.ts";
import {
  adjustGoalForAmbition,
  computeClubSeasonTarget,
  getTargetLadder,
  seasonTarget,
  seasonTargetFor,
} from "../pyramid/targets.ts";
import { getMyLeagueClubs, getMyTier } from "../pyramid/tiers.ts";

/** What the board has to tell of the summer's money. */
export interface SummerMoney {
  sponsors: Omit<SponsorRenewal, "deals">;
  wages: WageChange;
  /** paid for players bought earlier */
  instalments: Money;
  /** the manager's contract promised more for transfers than the board would have given */
  isPledged: boolean;
}

type OwnSeason = SeasonHistoryEntry | undefined;

/**
 * Closes the year's books and sets the budgets. `own` is the manager's last season, if he ended it at this club;
 * `lastTier` where the club has played.
 */
export function settleSummerMoney(career: Career, own: OwnSeason, lastTier: number): SummerMoney {
  const { fin, club, season } = career;
  const profile = clubFinanceProfile(club);
  const wages = wageBill(career);
  const sponsors = renewSponsors(career, profile, own);
  const isDown = lastTier < getMyTier(career);
  const year = isWholeYear(career, season - 1) ? fin.year : completeYear(career, fin.year);
  const income = own && projectSeasonIncome(career, profile, isDown ? yearBelow(career, year) : year);
  closeFinanceSeason(fin, season - 1);
  // his books begin on his first day, the summer is his predecessor's
  if (own) bookSummer(career, wages);
  const transfers = grantTransferBudget(career, profile);
  const { addedWage = 0, wageBudget: last, boardWage = last - addedWage } = fin;
  const reason = grantWageBudget(career, profile, boardWage, income);
  delete fin.addedWage;
  delete fin.crowd;
  const trend = Math.sign(lastTier - getMyTier(career)) || compareLastYears(career);
  const now = fin.wageBudget;
  // he may have moved money himself: what went up for the board can have gone down for him
  const old = (now - last) * (now - boardWage - addedWage) > 0 ? last : now;
  return {
    sponsors,
    wages: { old, now, income: trend, ...reason },
    ...transfers,
  };
}

/** Whoever goes down takes his crowd along, but neither the old league's prizes nor Europe's. */
function yearBelow(career: Career, year: FinanceYear): FinanceYear {
  return { ...year, avrupa: 0, odul: usualPrize(career) };
}

function renewSponsors(career: Career, { sponsor }: FinanceProfile, own: OwnSeason): SummerMoney["sponsors"] {
  const { fin, club, season } = career;
  const { deals, ...news } = renewSponsorDeals(
    fin.deals ?? generateSponsorDeals(career),
    sponsor,
    findClub(club)?.level ?? 0,
    season,
    (getSeasonSeed(career) ^ hashString(club)) >>> 0,
    own ? seasonSponsorFactor(own) : 1,
  );
  fin.deals = deals;
  return news;
}

function bookSummer(career: Career, wages: Money): void {
  const [sponsor, players, manager] = calendarYearLeague(getCareerCountry(career))
    ? winterTexts
    : summerTexts;
  addFinanceEntry(career, 0, dualText(...sponsor), getSponsorIncome(career) * offSeasonShare, "sponsor");
  addFinanceEntry(career, 0, dualText(...players), -wages * offSeasonShare, "maas");
  payManagerWage(career, 0, offSeasonShare, dualText(...manager));
}

const summerTexts = [
  textPair("Yaz arası · sponsor", "Summer · sponsor"),
  textPair("Yaz arası · maaşlar", "Summer · wages"),
  textPair("Yaz arası · teknik direktör", "Summer · manager"),
] as const;

/** Where a season lies within one year. */
const winterTexts = [
  textPair("Sezon arası · sponsor", "Off-season · sponsor"),
  textPair("Sezon arası · maaşlar", "Off-season · wages"),
  textPair("Sezon arası · teknik direktör", "Off-season · manager"),
] as const;

/** As boards name budgets: those of a poor country's clubs to a thousand euros. */
function roundGrant({ world }: Career, budget: Money): Money {
  return world.nation ? roundMoneyValue(budget) : Math.round(budget * 10) / 10;
}

/** What a club of this size spends in a usual summer. */
export function usualTransferBudget({ world, club }: Career, { transfer }: FinanceProfile): Money {
  return Math.max(transfer, world.nation ? 0.05 * leagueMoneyScale(club) : 1);
}

function grantTransferBudget(
  career: Career,
  profile: FinanceProfile,
): Pick<SummerMoney, "instalments" | "isPledged"> {
  const { fin } = career;
  const usual = usualTransferBudget(career, profile);
  const affordable = Math.max(0.3 * usual, usual + 0.6 * (fin.balance - usual));
  const granted = roundGrant(career, difficultyOf(career).money * affordable);
  const pledge = pledgedBudget(career);
  const budget = Math.max(granted, pledge);
  const instalments = payInstalments(career);
  fin.boardTransfer = granted;
  fin.transferBudget = instalments ? roundGrant(career, Math.max(0, budget - instalments)) : budget;
  return { instalments, isPledged: pledge > granted };
}

/** Of what the chairman has spent on works since, the manager's budget gives its part. */
export function payForWorks(career: Career, spent: Money): void {
  const { fin, club } = career;
  if (spent <= 0) return;
  const { money } = difficultyOf(career);
  const usual = usualTransferBudget(career, clubFinanceProfile(club));
  const least = Math.max(0.3 * money * usual, pledgedBudget(career));
  const left = roundGrant(career, Math.max(least, fin.transferBudget - 0.6 * money * spent));
  const cut = Math.max(0, fin.transferBudget - left);
  fin.transferBudget = round3(fin.transferBudget - cut);
  if (fin.boardTransfer !== undefined) fin.boardTransfer = round3(Math.max(0, fin.boardTransfer - cut));
}

function payInstalments(career: Career): Money {
  const { fin, season } = career;
  const { due = [] } = fin;
  const payable = due.filter((instalment) => instalment.season <= season);
  for (const { text, amount } of payable) addFinanceEntry(career, 0, text, -amount, "transfer");
  if (payable.length) fin.due = due.filter((instalment) => instalment.season > season);
  return round3(payable.reduce((sum, { amount }) => sum + amount, 0));
}

/** The old budget holds the difficulty's factor already. */
function grantWageBudget(
  career: Career,
  { wages }: FinanceProfile,
  old: Money,
  income: Money | undefined,
): Pick<WageChange, "isGift" | "isTight"> {
  const { fin, world } = career;
  const { money } = difficultyOf(career);
  const least = money * (world.nation ? wages : Math.max(leastWageBudget, wages));
  const bearable = income === undefined ? old : wageBudgetIncomeShare * income;
  const carried = income === undefined ? old : money * bearable;
  // a tight board still pays whom the club has under contract, as far as the income goes
  const contracts = money < 1 ? Math.min(bearable, (1 + leastRoom) * wageBill(career)) : 0;
  const granted = Math.max(least, carried, contracts, 0.85 * old);
  fin.wageBudget = roundGrant(career, granted);
  fin.boardWage = fin.wageBudget;
  return { isGift: granted > Math.max(carried, contracts), isTight: money < 1 && bearable >= old };
}

/**
 * By the squad's strength among its rivals, the last season and the manager's contract. Whoever has just come or
 * signed again is held to what he signed.
 */
export function setSeasonTarget(career: Career, own: OwnSeason): void {
  if (!own) return;
  const { club, deal } = career;
  const tier = getMyTier(career);
  const clubs = getMyLeagueClubs(career);
  const rank = sortByValue(clubs, (other) => getClubStrength(career, other)).indexOf(club) + 1;
  const ladder = getTargetLadder(career, tier);
  const lower = getPromotionRuleForTier(career, tier);
  const signed = deal?.next;
  delete deal?.next;
  if (signed?.tier === tier) {
    career.goal = seasonTarget(club, signed.target, ladder, lower);
    return;
  }
  const lastTier = own.tier ?? 1;
  const lastPlace = lastTier === tier ? own.pos : undefined;
  const goal =
    lower && ladder
      ? seasonTarget(
          club,
          lowerTierPlace(rank, clubs.length, lower, ladder, lastPlace, lastTier < tier),
          ladder,
          lower,
        )
      : seasonTargetFor(club, rank, lastPlace, ladder, computeClubSeasonTarget(career, club).target);
  career.goal = adjustGoalForAmbition(goal, deal?.ambition ?? 0, club);
}

/** Who came down is expected back; who did better than asked is asked for more. */
function lowerTierPlace(
  rank: number,
  clubCount: number,
  lower: PromotionRule,
  ladder: TargetLadder,
  lastPlace: number | undefined,
  cameDown: boolean,
): number {
  const usual = lowerTierTarget(rank, clubCount, lower);
  if (cameDown) return expectReturn(usual, lower);
  const next = ladder[ladder.indexOf(usual) - 1];
  return next !== undefined && lastPlace !== undefined && lastPlace <= next ? next : usual;
}

/** Half of what it thought of the last season is forgotten; whoever came during it cannot start above the usual. */
export function restartBoard(career: Career, own: OwnSeason): void {
  const { conf } = career.board;
  const next = own ? Math.round(60 + (conf - 60) / 2) : Math.min(60, Math.round(conf));
  career.board = { ...newBoard(difficultyOf(career).ease), conf: next, bonus: next - 60 };
}
