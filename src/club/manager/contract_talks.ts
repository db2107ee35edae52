/*
 * Conducts the bargaining over a manager's contract, for a new job or a renewal. Opening a talk
 * fixes the chairman's stance and stores it in the career's offices; submitted terms are then
 * answered against that stance, and the answers are kept in the talk. Signing looks the talk up
 * again and accepts just the first offer or the latest agreed terms. A renewal changes the career
 * at once, whereas a job signature only hands the terms back to the caller, who has to carry out
 * the move.
 */
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { canRenewContract, pushInbox } from "../../career/inbox.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getNextSeasonTier, getPromotionRuleForTier } from "../../career/pyramid/movement.ts";
import { computeStartTarget } from "../../career/pyramid/start_targets.ts";
import {
  computeClubSeasonTarget,
  defaultBoardTarget,
  getTargetLadder,
  targetForAmbition,
  targetInReach,
} from "../../career/pyramid/targets.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { expectReturn } from "../../competitions/leagues/targets.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId } from "../../model/ids.ts";
import { projectForeignLeagues } from "../../world_data/foreign_leagues/projection.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import { addBoardBonus } from "../board/confidence.ts";
import { answerDealOffer } from "./chair_answers.ts";
import { managerJobOffer, type StanceExtras } from "./chair_stance.ts";
import { describeManagerContract } from "./contract.ts";
import { findOfferAbroad, type OfferAbroad } from "./offers_abroad.ts";
import type { ChairAnswer, ChairStance, ContractTalk, ManagerTerms } from "./records.ts";
import { scoreHonoursForJobOffers } from "./reputation.ts";
import { adjustRepForCountry } from "./reputation_abroad.ts";

/* Talks with the chairman of a club that wants the manager, or wants to keep him. */

type TalkKind = ContractTalk["kind"];

/**
 * Club and kind together identify a talk; a career without offices simply has none.
 */
export function findContractTalk(
  { offices = [] }: Pick<Career, "offices">,
  club: ClubId,
  kind: TalkKind,
): ContractTalk | undefined {
  return offices.find((talk) => talk.club === club && talk.kind === kind);
}

/** Goes on with a talk that has begun; nothing when the club has no offer on the table. */
export function openContractTalk(career: Career, club: ClubId, kind: TalkKind): ContractTalk | undefined {
  // Checked before looking for a known talk, so one left over from an offer that has since lapsed
  // isn't resumed. A renewal is possible only at his own club.
  const isOpen =
    kind === "job" ? hasJobOffer(career, club) : club === career.club && canRenewContract(career);
  if (!isOpen) return undefined;
  const known = findContractTalk(career, club, kind);
  // Returning the same object keeps the spent patience and a walkout; a fresh talk would let him
  // start the bargaining again by reopening it.
  if (known) return known;
  const chair = kind === "job" ? buildJobTalkChair(career, club) : buildRenewalTalkChair(career);
  const talk = newContractTalk(club, kind, chair);
  (career.offices ??= []).push(talk);
  return talk;
}

export function newContractTalk(club: ClubId, kind: TalkKind, chair: ChairStance): ContractTalk {
  return { club, kind, chair, offers: [], spent: 0 };
}

/**
 * Entries marked as renewals don't count as an offer of a new job.
 */
const hasJobOffer = ({ jobs = [] }: Career, club: ClubId): boolean =>
  jobs.some((offer) => offer.club === club && !offer.renew);

export function buildJobTalkChair(career: Career, club: ClubId): ChairStance {
  // XOR gives a signed 32-bit number, and the shift by zero makes it unsigned: -1 becomes
  // 4294967295. The round is part of the seed, so it differs between rounds of a season.
  const seed = (getSeasonSeed(career) ^ career.round) >>> 0;
  const abroad = findOfferAbroad(career, club);
  if (abroad) return buildChairAbroad(career, abroad, seed);
  const { target } = targetInReach(career, club);
  const honours = scoreHonoursForJobOffers(career);
  return stanceNextSeason(career, club, career.rep, target, seed, { honours });
}

/** In the leagues that he will find there. */
function buildChairAbroad(career: Career, { club, country }: OfferAbroad, seed: number): ChairStance {
  const next = projectForeignLeagues(career, country, club);
  // A club in the projected top league of the home country gets the board's default target; others
  // have theirs worked out from the projected leagues.
  const isTurkishTop = country === homeCountry && next?.league.includes(club);
  const { target, ladder, lower } = isTurkishTop ? defaultBoardTarget(club) : computeStartTarget(club, next);
  const reputation = adjustRepForCountry(career, country);
  const honours = scoreHonoursForJobOffers(career);
  return managerJobOffer(club, reputation, target, seed, ladder, lower, { honours });
}

export function buildRenewalTalkChair(career: Career): ChairStance {
  const { club, rep, board, fin, goal } = career;
  const next = getNextSeasonTier(career, club);
  // The present goal can serve as next season's only when the tier stays the same; otherwise the
  // target is computed anew.
  const staysInTier = next === getMyTier(career);
  const { target: usual } = staysInTier ? goal : computeClubSeasonTarget(career, club);
  // Tiers are numbered from 1 at the top, so a higher number means relegation, and then the target
  // is adjusted to expect a return.
  const target =
    next > getMyTier(career) ? expectReturn(usual, getPromotionRuleForTier(career, next)) : usual;
  // Unlike the seed for a job, this one leaves out the round, so waiting a week doesn't change it.
  const seed = (getSeasonSeed(career) ^ 0x6c8e9cf5) >>> 0;
  // Board confidence shifts his standing around a neutral 50: at 75 he counts 5 points more, at 30
  // he counts 4 fewer. The wage figure falls back to the wage budget when the board has set none.
  return stanceNextSeason(career, club, rep + (board.conf - 50) / 5, target, seed, {
    honours: scoreHonoursForJobOffers(career, club),
    wages: fin.boardWage ?? fin.wageBudget,
    usual: fin.boardTransfer,
  });
}

function stanceNextSeason(
  career: Career,
  club: ClubId,
  reputation: number,
  target: number,
  seed: number,
  extras: StanceExtras,
): ChairStance {
  // Ladder and promotion rule must belong to the tier the club will play in next season, as the
  // contract is about that season.
  const tier = getNextSeasonTier(career, club);
  const ladder = getTargetLadder(career, tier);
  return managerJobOffer(
    club,
    reputation,
    target,
    seed,
    ladder,
    getPromotionRuleForTier(career, tier),
    extras,
  );
}

/** Nothing when there is nothing left to talk about. */
export function submitTermsToOffice(talk: ContractTalk, terms: ManagerTerms): ChairAnswer | undefined {
  const { offers, chair, spent } = talk;
  // An accepted or abandoned talk is closed; its stored answers stay as they are.
  if (talk.end || offers.at(-1)?.reply.kind === "accept") return undefined;
  // The answer is judged by the counters given before this one, so the count may rise only
  // afterwards. With a patience of 3, two counters bring it to 2, and a third excessive demand
  // meets a walkout.
  const reply = answerDealOffer(terms, chair, spent);
  // A copy is stored, so later changes to the caller's terms can't alter what was put on the
  // table.
  offers.push({ terms: { ...terms }, reply });
  if (reply.kind === "counter") talk.spent++;
  if (reply.kind === "walk") talk.end = "walked";
  return reply;
}

/** The first offer always stands; of the others only the last word does. */
export function isTalkTermsSignable({ chair, offers }: ContractTalk, terms: ManagerTerms): boolean {
  const last = offers.at(-1);
  // After an acceptance his own terms are the agreed ones; after a counter it is the chairman's.
  // Earlier counters lapse with the next submission.
  const agreed = last?.reply.kind === "accept" ? last.terms : last?.reply.terms;
  return isSame(terms, chair.offer) || (agreed !== undefined && isSame(terms, agreed));
}

function isSame(a: ManagerTerms, b: ManagerTerms): boolean {
  // Numbers are compared exactly, so a wage rounded for display wouldn't match the one agreed.
  return (["wage", "years", "budget", "release", "ambition"] as const).every((term) => a[term] === b[term]);
}

export interface SignedTerms {
  terms: ManagerTerms;
  /** the chairman had left the table */
  walkedOut: boolean;
}

/** A renewal holds at once. With a new club's contract the manager has yet to move there. */
export function signContractTalk(
  career: Career,
  club: ClubId,
  kind: TalkKind,
  terms: ManagerTerms,
): SignedTerms | undefined {
  const talk = findContractTalk(career, club, kind);
  if (!talk || !isTalkTermsSignable(talk, terms)) return undefined;
  // For a renewal the penalty is applied here; for a job the flag is only passed on.
  const walkedOut = talk.end === "walked";
  // The job branch checks the offer again, since it may have gone after the talk was opened, and
  // leaves the career untouched.
  if (kind === "renew") {
    const { target, ladder } = talk.chair;
    // Must come before the next goal is set, because it replaces the whole deal. The talk stays
    // usable through the local reference though the offices are deleted.
    renewContract(career, terms, walkedOut);
    career.deal!.next = {
      target: targetForAmbition(target, terms.ambition, ladder),
      tier: getNextSeasonTier(career, club),
    };
    // Staying ends the offers from elsewhere.
    delete career.jobs;
  } else if (!hasJobOffer(career, club)) return undefined;
  return { terms, walkedOut };
}

export function renewContract(career: Career, terms: ManagerTerms, walkedOut = false): void {
  const { season, round, inbox, deal: old } = career;
  // The first day at the club is kept, and the new years count from this season: two years signed
  // in 2025 run until 2027.
  const deal = { ...terms, since: old?.since ?? season, until: season + terms.years };
  career.deal = deal;
  // Drops talks with other clubs too.
  delete career.offices;
  for (const letter of inbox) if (letter.renew) letter.verdict = "accepted";
  if (walkedOut) penalizeHardBargain(career);
  // The round is the one still to be played, so the letter is dated a week earlier, within 0 and
  // the league's length.
  const week = clamp(round - 1, 0, getLeagueRounds(career));
  pushInbox(career, week, "yonetim", dualText("Sözleşmen uzadı", "Your contract has been extended"), [
    dualWith(
      "Hocam, yeni sözleşmen hayırlı olsun: {contract}.",
      "Congratulations on the new deal, boss: it {contract}.",
      { contract: describeManagerContract(deal) },
    ),
    ...(walkedOut ? [hardBargainNote()] : []),
    dualText("Birlikte nice başarılara.", "Here's to many more successes together."),
  ]);
}

/** For who signs with a chairman who had left the table. */
export function penalizeHardBargain(career: Pick<Career, "board" | "club">): void {
  // The old confidence has to be saved before the bonus changes it.
  career.board.prev = career.board.conf;
  addBoardBonus(career, -8);
}

export function hardBargainNote(): DualTextMarker {
  return dualText(
    "Masada çok zorladın hocam; yönetim kurulu bunu unutmaz. Gönlümüzü sahada kazan.",
    "You pushed us hard at the table, boss; the board won't forget it. Win us over on the pitch.",
  );
}
