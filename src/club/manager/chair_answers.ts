/*
 * Weighs the manager's proposal against the chairman's first offer and words the reply.
 * managerDealGap turns the five terms into one number, and the stance's slack is the most of it
 * that the chairman bears. answerDealOffer accepts within that limit, walks away when patience is
 * used up, and otherwise has findClubConcession look for a counter-offer. The stance is only read,
 * and the caller keeps count of the counter-offers. Sentences made of several terms are built in
 * functions, so the language is asked for when they run.
 */
import { budgetStep, roundBudget, roundWage } from "../../career/money/steps.ts";
import { boardTargetText, targetForAmbition } from "../../career/pyramid/targets.ts";
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { midSentence, upperCase } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { type DualTextMarker, dualText, markMoney } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clamp } from "../../model/clamp.ts";
import type { ChairAnswer, ChairStance, ManagerTerms } from "./records.ts";

/**
 * These two lists must agree with normaliseManagerDeal, which holds years to 1 to 4 and rounds
 * release to one of these shares.
 */
export const dealYearOptions = [1, 2, 3, 4] as const;
export const releaseShareOptions = [0, 0.5, 1] as const;

/** Of the wages still to come. */
export function releaseTermLabel(release: ManagerTerms["release"]): string {
  if (release === 0) return translate("Yok", "None");
  return release === 1
    ? translate("Kalanın tamamı", "All of what's left")
    : translate("Kalanın yarısı", "Half of what's left");
}

/** Whatever else the manager gives away, it buys his club only so much budget. */
const mostForGifts = 0.2;

/** By how much a proposal asks for more than the chairman's first offer. */
export function managerDealGap(terms: ManagerTerms, stance: ChairStance): number {
  // Take an offer of wage 1, 2 years, budget 8 and a usual budget of 10. An unproven manager who
  // asks for wage 1.2, 3 years and budget 10 with the same release has a gap of 0.2 + 0.12 + 0.16
  // = 0.48. For a proven one each further year lowers the gap by 0.03 instead, as the club likes
  // to keep him. The offered wage and `usual` are divisors and must not be zero.
  const { offer, usual, proven } = stance;
  const others =
    terms.wage / offer.wage -
    1 +
    (terms.years - offer.years) * (proven ? -0.03 : 0.12) +
    0.12 * (terms.release - offer.release) * terms.years +
    ambitionGap(terms, stance);
  // The floor covers everything but the budget. Giving up half the wage still counts as -0.2 only,
  // which pays for extra budget of a quarter of `usual` (0.2 / 0.8) and no more.
  return Math.max(-mostForGifts, others) + (0.8 * (terms.budget - offer.budget)) / usual;
}

/** A promise that the ladder cannot hold is worth nothing. */
function ambitionGap({ ambition }: ManagerTerms, { target, ladder }: ChairStance): number {
  // The targets are compared, not the ambitions: where a step up or down leads to the same target,
  // it neither costs nor earns anything.
  if (targetForAmbition(target, ambition, ladder) === targetForAmbition(target, 0, ladder)) return 0;
  return ambition < 0 ? 0.3 : -0.2;
}

/**
 * The tiny margin absorbs floating-point error, so a gap that equals the slack is still accepted.
 */
const isAcceptable = (terms: ManagerTerms, stance: ChairStance, slack = stance.slack): boolean =>
  managerDealGap(terms, stance) <= slack + 1e-9;

/** From -1, he is about to leave, to 1, he would sign at once; at 0 he is undecided. */
export function dealMood(terms: ManagerTerms, stance: ChairStance): number {
  // With a slack of 0.3, a gap of 0.3 gives 0, one of 0.05 gives 1 and one of 0.55 gives -1. From
  // 0 upwards the proposal would be accepted.
  return clamp((stance.slack - managerDealGap(terms, stance)) / 0.25, -1, 1);
}

/** The nearest terms that a contract can hold. */
export function normaliseManagerDeal(terms: ManagerTerms, { usual }: ChairStance): ManagerTerms {
  const { wage, years, budget, release, ambition } = terms;
  // Release goes to the nearest share, and a tie goes to the lower one: 0.25 becomes 0 and 0.75
  // becomes 0.5.
  return {
    wage: roundWage(wage),
    years: clamp(Math.round(years), 1, 4),
    budget: roundBudget(budget, budgetStep(usual)),
    release: release <= 0.25 ? 0 : release <= 0.75 ? 0.5 : 1,
    ambition: clamp(Math.round(ambition), -1, 1) as ManagerTerms["ambition"],
  };
}

/** The way from his first offer to the proposal, as far as the chairman goes along. He never lowers the target. */
export function findClubConcession(proposal: ManagerTerms, stance: ChairStance): ManagerTerms {
  const { offer, slack } = stance;
  // Ambition isn't scaled with the rest. A wish for a lower target is dropped, while a promise of
  // a higher one stays whole at each step and helps to pay for the other terms.
  const ambition = Math.max(0, proposal.ambition) as ManagerTerms["ambition"];
  // Starts at the full proposal and steps back by tenths, so the first candidate that passes is
  // the one nearest to what the manager asked for. At 7 tenths, a wage between 1 and 2 stands at
  // 1.7.
  for (let tenths = 10; tenths >= 0; tenths--) {
    const between = (from: number, to: number): number => from + ((to - from) * tenths) / 10;
    const candidate = normaliseManagerDeal(
      {
        wage: between(offer.wage, proposal.wage),
        years: between(offer.years, proposal.years),
        budget: between(offer.budget, proposal.budget),
        release: between(offer.release, proposal.release) as ManagerTerms["release"],
        ambition,
      },
      stance,
    );
    // Checked after rounding, because rounding can widen the gap. The limit is a little stricter
    // than for a proposal, so with a positive slack the manager can send the counter-offer back
    // unchanged and have it accepted.
    if (isAcceptable(candidate, stance, 0.95 * slack)) return candidate;
  }
  // Reached only if not even the rounded first offer passes.
  return { ...offer, ambition };
}

/** `spent` are the counter-offers that he has made so far. */
export function answerDealOffer(terms: ManagerTerms, stance: ChairStance, spent: number): ChairAnswer {
  // Acceptance is tested before patience, so a good proposal still succeeds at the last attempt.
  if (isAcceptable(terms, stance)) {
    return {
      kind: "accept",
      text: dualText("Anlaştık hocam. Hayırlı olsun.", "Agreed, boss. Congratulations."),
    };
  }
  // A patience of 3 allows two counter-offers: with 0 or 1 spent he answers with another, with 2
  // he walks.
  if (spent + 1 >= stance.patience) {
    return {
      kind: "walk",
      text: dualText(
        "Bu şartlarla anlaşamayacağız hocam. Teklifimiz ortada.",
        "We won't agree on these terms, boss. Our offer stands.",
      ),
    };
  }
  const counter = findClubConcession(terms, stance);
  return { kind: "counter", text: counterProposalText(counter, terms, stance), terms: counter };
}

/**
 * The part of a stance that turns an ambition into a named target; a whole ChairStance fits here
 * as well.
 */
type Goal = Pick<ChairStance, "target" | "ladder" | "lower" | "club">;

function describeGoal({ ambition }: ManagerTerms, { target, ladder, lower, club }: Goal): string {
  const text = boardTargetText(targetForAmbition(target, ambition, ladder), ladder, lower, club);
  return translateWith("hedef {target}", "target: {target}", { target: text });
}

function describeRelease({ release }: ManagerTerms): string {
  const label = midSentence(releaseTermLabel(release));
  return translateWith("tazminat {label}", "compensation: {label}", { label });
}

/** All terms in one line. */
export function managerOfferLines(terms: ManagerTerms, goal: Goal): DualTextMarker {
  return dualFromFunction(() => writeOffer(terms, goal));
}

function writeOffer(terms: ManagerTerms, goal: Goal): string {
  const values = { wage: markMoney(terms.wage), n: terms.years, budget: markMoney(terms.budget) };
  return [
    translateWith("Yıllık {wage}, {n} yıl", "{wage} a year, {n} {n:year|years}", values),
    terms.budget > 0
      ? translateWith(
          "her sezon en az {budget} transfer bütçesi",
          "at least {budget} to spend every season",
          values,
        )
      : noBudget(),
    terms.release > 0 ? describeRelease(terms) : translate("tazminat yok", "no release fee"),
    describeGoal(terms, goal),
  ].join("; ");
}

const noBudget = (): string => translate("bütçe sözü yok", "no budget pledge");

/** Names only what the chairman wants to have otherwise. */
function counterProposalText(counter: ManagerTerms, proposal: ManagerTerms, goal: Goal): DualTextMarker {
  const values = { wage: markMoney(counter.wage), n: counter.years, budget: markMoney(counter.budget) };
  // The order of these keys is the order of the terms in the sentence, and the key type makes a
  // new term without wording a compile error.
  const describe: Record<keyof ManagerTerms, () => string> = {
    wage: () => translateWith("yıllık {wage}", "{wage} a year", values),
    years: () => translateWith("{n} yıl", "{n} {n:year|years}", values),
    budget: () =>
      counter.budget > 0
        ? translateWith("her sezon {budget} bütçe", "{budget} to spend every season", values)
        : noBudget(),
    release: () => describeRelease(counter),
    ambition: () => describeGoal(counter, goal),
  };
  // If he asked for wage 1.2 and 3 years and the counter-offer is 1.1 and 3 years, only the wage
  // is named.
  const changed = (Object.keys(describe) as (keyof ManagerTerms)[]).filter(
    (term) => counter[term] !== proposal[term],
  );
  return dualFromFunction(() => {
    // With nothing changed the list would be empty and the sentence would have a hole, so the
    // whole offer is written out.
    const list = changed.length
      ? changed.map((term) => describe[term]()).join(", ")
      : writeOffer(counter, goal);
    // The Turkish sentence begins with the list and needs a capital; in English the list stands
    // further in.
    return translateWith("{list} olursa imzalarız.", "We'll sign for {list}.", {
      list: currentLanguage() === "tr" ? upperCase(list.charAt(0)) + list.slice(1) : list,
    });
  });
}
