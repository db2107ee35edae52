/*
 * Decides what the board answers when the manager asks for money, a stand or better facilities,
 * and carries out what it grants. `askBoard` first turns away questions that cannot be put now,
 * then measures the mood, gets an answer from the function for that kind, applies it and records
 * the question. The answer functions change nothing themselves; they check need and price before
 * mood, so that a hopeless wish costs no trust. Changes to the career are left to `grant`, the
 * trust bonus and the `asked` list.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { round3 } from "../../career/money/accounts.ts";
import { yearlyRevenue } from "../../career/money/yearly_income.ts";
import { getHalfSeasonRound } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { getMyLeagueResults } from "../../career/pyramid/tiers.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { makeTranslatedObject } from "../../i18n/translate.ts";
import type { Money } from "../../model/ids.ts";
import { clubFinanceProfile, clubMoneyScale } from "../../world_data/people/club_finances.ts";
import { bestFacility, getClubWorks } from "../facilities.ts";
import type { BoardRequest, BoardRequestKind, ChairmanTrait, ChairmanVowKind } from "../records.ts";
import {
  facilityCost,
  isUnderWay,
  nearlyFull,
  seatsOfStand,
  stadiumWorks,
  standCost,
  startWork,
} from "../works.ts";
import { getChairman } from "./chairman.ts";
import { addBoardBonus } from "./confidence.ts";
import {
  boardRefusals,
  facilityApproved,
  facilityTooDear,
  moneyGranted,
  standApproved,
  standsNotFull,
  standTooDear,
} from "./request_answers.ts";

/* What the manager can ask of the board, each once a season. */

export const investmentLabels = makeTranslatedObject<BoardRequestKind>(
  {
    transfer: "Ek transfer bütçesi",
    wages: "Maaş bütçesi artışı",
    stadium: "Stadı büyütmek",
    training: "Antrenman tesisi",
    youth: "Altyapı tesisi",
  },
  {
    transfer: "Extra transfer budget",
    wages: "Wage budget increase",
    stadium: "Stadium expansion",
    training: "Training facilities",
    youth: "Youth facilities",
  },
);

export const investmentKinds = Object.keys(investmentLabels) as readonly BoardRequestKind[];

/** Shares of the budget or of the seats; facilities go up by a level. */
export const investmentSteps: Readonly<Record<BoardRequestKind, readonly number[]>> = {
  transfer: [0.1, 0.25, 0.5],
  wages: [0.05, 0.1, 0.2],
  stadium: [0.1, 0.25],
  training: [1],
  youth: [1],
};

/**
 * An open vow listed here lifts the mood for that wish. A title vow helps with transfers and wages
 * but is not kept by granting them.
 */
const promisesFor: Readonly<Record<BoardRequestKind, readonly ChairmanVowKind[]>> = {
  transfer: ["budget", "star", "title"],
  wages: ["budget", "title"],
  stadium: ["stadium"],
  training: [],
  youth: ["academy"],
};

/**
 * Added to a feeling in which 30 points of confidence make 1, so 0.3 weighs as much as 9 points. A
 * missing entry counts as 0.
 */
const traitLeanings: Readonly<Record<ChairmanTrait, Partial<Record<BoardRequestKind, number>>>> = {
  spender: { transfer: 0.3, wages: 0.2 },
  prudent: { transfer: -0.3, wages: -0.25, stadium: -0.1 },
  builder: { stadium: 0.35, training: 0.35, youth: 0.35 },
  populist: { transfer: 0.2, stadium: 0.15 },
};

/**
 * With `ok` true, `amount` is set, and for works `cost` and `after` as well; `grant` relies on
 * this. `conf` appears on refusals only.
 */
export interface InvestmentAnswer {
  ok: boolean;
  text: DualTextMarker;
  /** granted, but less than asked */
  part?: true;
  /** money, seats, or the new level */
  amount?: number;
  /** of the works */
  cost?: Money;
  /** seasons until they open */
  after?: number;
  /** seats out of use until then */
  closed?: number;
  /** what the question costs of the board's trust, below 0 */
  conf?: number;
}

/** How the board feels about a wish; at 0 it has no opinion. */
interface Mood {
  /**
   * Below -0.4 the board can be angry and below 0 asking costs trust. A stand needs 0.2 and the
   * whole sum of money 0.4.
   */
  feeling: number;
  /** the chairman has promised it */
  isPromised: boolean;
  /** which of the chairman's promises speaks for it */
  promise?: ChairmanVowKind;
  /** results to be angry about */
  hasPlayed: boolean;
}

export function findBoardRequest(
  { asked = [], season }: Pick<Career, "asked" | "season">,
  kind: BoardRequestKind,
): BoardRequest | undefined {
  // Questions from earlier seasons stay in the list and do not block a new one.
  return asked.find((request) => request.kind === kind && request.season === season);
}

/** The board answers at once, and does what it says. */
export function askBoard(
  career: Career,
  kind: BoardRequestKind,
  step: number,
): InvestmentAnswer | { refused: DualTextMarker } {
  const { season, round, club } = career;
  // The refusals from here to the mood return before anything is recorded, so the question stays
  // open for this season.
  if (isUnemployed(career)) return { refused: dualText("Görevde değilsin.", "You are not in a job.") };
  if (findBoardRequest(career, kind)) {
    return {
      refused: dualText("Bunu bu sezon zaten istedin.", "You have already asked for this this season."),
    };
  }
  if (kind !== "transfer" && kind !== "wages" && isUnderWay(career, club, kind)) {
    return { refused: dualText("Bu inşaat zaten sürüyor.", "This work is already under way.") };
  }
  // Must come before the stand is judged, as a missing crowd would otherwise be read as an empty
  // ground.
  if (kind === "stadium" && career.fin.crowd === undefined) {
    return {
      refused: dualText(
        "Önce evimizde bir maç oynayalım; tribünlerin ne kadar dolduğunu görelim.",
        "Let's play a home game first and see how full the stands are.",
      ),
    };
  }
  // Taken before the grant, which may mark a vow as kept.
  const mood = boardMood(career, kind);
  const answer = answerRequest(career, kind, step, mood);
  if (answer.ok) grant(career, kind, answer, mood);
  if (answer.conf) addBoardBonus(career, answer.conf);
  const { ok, part, text } = answer;
  // A "no" from the board is recorded too and uses up the question for this season.
  career.asked = [...(career.asked ?? []), { kind, season, round, ok, ...(part && { part }), text }];
  return answer;
}

function boardMood(career: Career, kind: BoardRequestKind): Mood {
  const { club, board, goal } = career;
  const { trait, vows } = getChairman(career, club);
  // The first open vow that fits; further ones do not lift the mood more.
  const promise = vows.find(
    ({ vow, kept, broken }) => !kept && !broken && promisesFor[kind].includes(vow),
  )?.vow;
  const isPromised = promise !== undefined;
  const hasPlayed = getMyLeagueResults(career).length > 0;
  // Above 0 when the club stands lower in the table than its target.
  const behind = getLeaguePosition(career) - goal.target;
  // On target or better gives 0.15, one to three places behind 0, four or more -0.25. Before the
  // first league result, form says nothing.
  const form = !hasPlayed ? 0 : behind <= 0 ? 0.15 : behind > 3 ? -0.25 : 0;
  // A spender asked for transfers at confidence 62, five places behind and without a vow: 0.4 +
  // 0.3 - 0.25 = 0.45, enough for the whole sum.
  const feeling = (board.conf - 50) / 30 + (traitLeanings[trait][kind] ?? 0) + (isPromised ? 0.4 : 0) + form;
  // sums of tenths: a mood of exactly .4 has to count as such
  return { feeling: round3(feeling), isPromised, ...(promise && { promise }), hasPlayed };
}

/**
 * The limit itself is not anger: confidence 38 with nothing else gives exactly -0.4. Without
 * results the board stays cool, however low the feeling.
 */
const isAngry = ({ feeling, hasPlayed }: Mood): boolean => hasPlayed && feeling < -0.4;

/**
 * Sets no `conf`, so a refusal on grounds of need or money is free.
 */
const refuse = (text: DualTextMarker): InvestmentAnswer => ({ ok: false, text });

/** Whoever asks at the wrong time loses some trust. */
function refuseInMood(mood: Mood, angry: DualTextMarker, cool: DualTextMarker): InvestmentAnswer {
  if (isAngry(mood)) return { ok: false, text: angry, conf: -3 };
  // A stand can be refused at a feeling of 0.1, and that costs nothing; trust is lost only below
  // 0.
  return { ok: false, text: cool, ...(mood.feeling < 0 && { conf: -1 }) };
}

function answerRequest(career: Career, kind: BoardRequestKind, step: number, mood: Mood): InvestmentAnswer {
  if (kind === "stadium") return answerForStand(career, step, mood);
  return kind === "transfer" || kind === "wages"
    ? answerForMoney(career, kind, step, mood)
    : answerForFacility(career, kind, mood);
}

/** Small leagues count in thousands. */
const roundGrant = (amount: Money): Money => (amount < 0.1 ? round3(amount) : Math.round(amount * 100) / 100);

/** Shares are of the budgets as they'd be if the manager had moved nothing between them. */
export function moneyAsked({ club, fin }: Career, kind: "transfer" | "wages", share: number): Money {
  // `addedWage` has to come first, since the default of `boardWage` uses it. With that default
  // nothing counts as moved.
  const { addedWage = 0, boardWage = fin.wageBudget - addedWage } = fin;
  // What the manager has shifted from transfers to wages, below 0 the other way. With a board wage
  // of 4, a wage budget of 5 and no grant, 1 was moved, and a transfer budget of 3 is treated as
  // 4.
  const moved = fin.wageBudget - addedWage - boardWage;
  // The floor of half the club's money scale keeps a share worth asking for when the transfer
  // budget is nearly spent.
  const budget =
    kind === "wages" ? boardWage : Math.max(fin.transferBudget + moved, 0.5 * clubMoneyScale(club));
  return roundGrant(budget * share);
}

function answerForMoney(
  career: Career,
  kind: "transfer" | "wages",
  share: number,
  mood: Mood,
): InvestmentAnswer {
  const { fin } = career;
  const revenue = yearlyRevenue(career);
  const asked = moneyAsked(career, kind, share);
  // Some debt is tolerated: with a yearly revenue of 20, transfers are refused below -5. Wages
  // have their own limit instead.
  if (kind === "transfer" && fin.balance < -0.25 * revenue) return refuse(boardRefusals.debt);
  // The higher of the two, so that moving wages into transfers first does not make room under the
  // limit.
  const wages = Math.max(fin.wageBudget, fin.boardWage ?? 0) + asked;
  if (kind === "wages" && wages > 0.75 * revenue) {
    // With revenue 20 the limit is 15. A budget of 14 plus 2 asked is too high; a budget of 16 was
    // over the limit before anything was asked.
    return refuse(boardRefusals[wages - asked > 0.75 * revenue ? "wagesTooHighNow" : "wagesTooHigh"]);
  }
  // A vow does not override the mood here as it does for stands and facilities; it just adds its
  // 0.4.
  if (mood.feeling < 0) return refuseInMood(mood, boardRefusals.moneyAngry, boardRefusals.moneyCool);
  const isWhole = mood.feeling >= 0.4;
  const amount = isWhole ? asked : roundGrant(asked / 2);
  // Rounding or an empty budget can leave nothing to give, and a grant of 0 would use up a yes.
  if (amount <= 0) return refuse(boardRefusals.moneyGone);
  return {
    ok: true,
    amount,
    ...(amount < asked && { part: true }),
    text: moneyGranted(kind, amount, amount < asked, mood.promise),
  };
}

function answerForStand(career: Career, share: number, mood: Mood): InvestmentAnswer {
  const { club, fin, round } = career;
  const { capacity } = clubFinanceProfile(club);
  const fills = recentFills(career, capacity);
  // The list is never empty, as `recentFills` falls back on a single value, so this cannot divide
  // by zero.
  const fill = round3(fills.reduce((sum, share) => sum + share, 0) / fills.length);
  if (fill < nearlyFull) return refuse(standsNotFull(fill, fills.length));
  const amount = seatsOfStand(capacity, share);
  const cost = standCost(club, amount);
  // Half a year's income counts as money in reach: a balance of 2 and revenue of 10 carry a stand
  // of up to 7. The balance may go below zero.
  if (fin.balance + 0.5 * yearlyRevenue(career) < cost) return refuse(standTooDear(cost));
  if (mood.feeling < 0.2 && !mood.isPromised) {
    return refuseInMood(mood, boardRefusals.standAngry, boardRefusals.standCool);
  }
  // Whether the first half of the season is over goes into the building plan. Its `after` and
  // `closed` are spread into the answer under those same names.
  const works = stadiumWorks(capacity, amount, round > getHalfSeasonRound(career));
  const text = standApproved(amount, cost, works, mood.isPromised);
  return { ok: true, amount, cost, ...works, text };
}

const recentGames = 5;

/** At home in the league; before the first of them a cup evening has to do. */
function recentFills({ fin }: Career, capacity: number): number[] {
  const { fills = [], crowd = 0 } = fin;
  // A capacity of 0 gives 0 instead of a division by zero, and a crowd above capacity counts as
  // just full.
  return fills.length ? fills.slice(-recentGames) : [capacity && Math.min(1, crowd / capacity)];
}

function answerForFacility(career: Career, kind: "training" | "youth", mood: Mood): InvestmentAnswer {
  const { club, fin } = career;
  // The wish is always for the next level, so the step asked for plays no part.
  const level = getClubWorks(career, club)[kind] + 1;
  if (level > bestFacility) return refuse(boardRefusals.facilityBest);
  const cost = facilityCost(club, level);
  // Only 0.3 of a year's income is counted here, against half for a stand.
  if (fin.balance + 0.3 * yearlyRevenue(career) < cost) return refuse(facilityTooDear(kind, cost));
  if (mood.feeling < 0 && !mood.isPromised) {
    return refuseInMood(mood, boardRefusals.facilityAngry, boardRefusals.facilityCool);
  }
  return {
    ok: true,
    amount: level,
    cost,
    after: 1,
    text: facilityApproved(kind, level, cost, mood.isPromised),
  };
}

const isOfMoney = (vow: ChairmanVowKind): boolean => vow === "budget" || vow === "star";

function grant(career: Career, kind: BoardRequestKind, answer: InvestmentAnswer, { isPromised }: Mood): void {
  const { fin, season, round } = career;
  // Safe to assert because `askBoard` calls this for granted answers only, and those carry an
  // amount.
  const amount = answer.amount!;
  if (kind === "transfer") {
    fin.transferBudget = round3(fin.transferBudget + amount);
    const { vows } = getChairman(career, career.club);
    // Searched afresh instead of using the mood's promise, which may be a title vow. With vows for
    // title and budget, the title speaks for the wish and the budget vow is marked as kept.
    const promise = vows.find(({ vow, kept, broken }) => isOfMoney(vow) && !kept && !broken);
    if (promise) promise.kept = true;
  } else if (kind === "wages") {
    fin.wageBudget = round3(fin.wageBudget + amount);
    // Replaced, not summed, as wages are granted at most once a season. `moneyAsked` takes it off
    // again to find what the manager moved himself.
    fin.addedWage = amount;
  } else {
    // The price is taken by `startWork`, so it must not be deducted here as well. The `vow` flag
    // lets the chairman's promise be kept when the work is completed.
    startWork(career, round, {
      kind,
      add: amount,
      ready: season + answer.after!,
      cost: answer.cost!,
      ...(answer.closed && { closed: answer.closed }),
      ...(isPromised && { vow: true }),
    });
  }
}
