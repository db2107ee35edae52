/*
 * Checks bargaining with a club's chairman, from single answers up to a signed renewal and the pay
 * due on dismissal. The first tests work on a bare stance, the chairman's limits, without a
 * career; the later ones build a career and change its deal, inbox or league order before asking.
 * A talk keeps its own state, so the order of submissions matters within a test.
 */
import { expect, test } from "vitest";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { applyLevelOverrides } from "../../model/club_registry.ts";
import { SeededRandom } from "../../model/random.ts";
import { answerDealOffer, dealMood, findClubConcession, managerDealGap } from "./chair_answers.ts";
import { makeJobOffer } from "./chair_stance.ts";
import { compensationNow, datedManagerDeal } from "./contract.ts";
import {
  buildRenewalTalkChair,
  isTalkTermsSignable,
  newContractTalk,
  openContractTalk,
  signContractTalk,
  submitTermsToOffice,
} from "./contract_talks.ts";
import type { ChairStance, ManagerTerms } from "./records.ts";

const chair = (reputation = 30, club = "corum"): ChairStance => makeJobOffer(club, 7, undefined, reputation);

// Reputations run from 10 to 89, each five times, and the parity of the index picks the club. The
// random terms differ from pass to pass, so the limits are tried with many mixtures of modest and
// absurd demands.
test("whatever the manager asks for, the chairman's answers keep to his limits", () => {
  const random = new SeededRandom(3);
  for (let i = 0; i < 400; i++) {
    const stance = chair(10 + (i % 80), i % 2 ? "corum" : "galatasaray");
    expect(dealMood(stance.offer, stance)).toBeGreaterThan(0);
    const talk = newContractTalk(stance.club, "job", stance);
    // Starts as "counter" so that the first terms are submitted; an acceptance or a walkout ends
    // the loop.
    for (let reply: string | undefined = "counter"; reply === "counter"; ) {
      const terms: ManagerTerms = {
        wage: stance.offer.wage * random.range(0.2, 4),
        years: 1 + Math.floor(random.next() * 4),
        budget: stance.usual * random.range(0, 3),
        release: random.pick([0, 0.5, 1] as const),
        ambition: random.pick([-1, 0, 1] as const),
      };
      const answer = submitTermsToOffice(talk, terms);
      reply = answer?.kind;
      if (reply !== "counter") continue;
      // A counter has to lie within what the chairman himself would accept, may not lower the
      // ambition below zero, and can be signed as it stands.
      expect(managerDealGap(answer!.terms!, stance)).toBeLessThanOrEqual(stance.slack);
      expect(answer!.terms!.ambition).toBeGreaterThanOrEqual(0);
      expect(isTalkTermsSignable(talk, answer!.terms!)).toBe(true);
    }
    // Only counters are added to the count, so the answer that ends a talk leaves it below the
    // patience.
    expect(talk.spent).toBeLessThan(stance.patience);
    // A closed talk takes no more terms, not even the chairman's own, yet that first offer can
    // still be signed.
    expect(submitTermsToOffice(talk, stance.offer)).toBeUndefined();
    expect(isTalkTermsSignable(talk, stance.offer)).toBe(true);
  }
});

test("a manager cannot buy his club a fortune with his own pay", () => {
  const stance = chair(60);
  const gift: ManagerTerms = { ...stance.offer, wage: 0.001, release: 0, ambition: 1 };
  // Next to no wage, no release pay and a higher ambition together bring the gap to just -0.2,
  // which limits what can be won in return.
  expect(managerDealGap(gift, stance)).toBe(-0.2);
  const most = findClubConcession({ ...gift, budget: 3 * stance.usual }, stance);
  expect(most.budget).toBeLessThan(2 * stance.usual);
});

test("he says what he wants to have otherwise", () => {
  const stance: ChairStance = {
    club: "corum",
    offer: { wage: 1, years: 2, budget: 4, release: 0.5, ambition: 0 },
    slack: 0.12,
    patience: 3,
    target: 9,
    usual: 5,
    proven: false,
  };
  // Only wage and ambition differ from the offer, so the reply names those two and is silent on
  // years, budget and release.
  const terms = { ...stance.offer, wage: 2, ambition: -1 as const };
  const say = (): string => answerDealOffer(terms, stance, 0).text;
  expect(say()).toBe("Yıllık 1,1 M €, hedef ligi ilk dokuzda bitirmek olursa imzalarız.");
  expect(withLanguage("en", say)).toBe("We'll sign for €1.1M a year, target: a top-nine finish.");
  // With a patience of 3 and two counters spent, the same demand now ends the talk, while a wage
  // of 1.1 against 1 is still accepted.
  expect(answerDealOffer(terms, stance, 2).kind).toBe("walk");
  expect(answerDealOffer({ ...stance.offer, wage: 1.1 }, stance, 2).kind).toBe("accept");
});

test("a renewal needs the board's letter, holds at once, and remembers hard bargaining", () => {
  const career = madeCareer("corum");
  expect(openContractTalk(career, "corum", "renew")).toBeUndefined();
  career.deal!.until = career.season;
  // An earlier start than this season shows that the renewal keeps the date he came.
  career.deal!.since = 2024;
  career.inbox.push({ id: 99, round: 26, from: "yonetim", title: "", body: [], read: true, renew: true });
  const talk = openContractTalk(career, "corum", "renew")!;
  expect(openContractTalk(career, "corum", "renew")).toBe(talk);
  const { offer } = talk.chair;
  const greedy = { ...offer, wage: 50 * offer.wage };
  // The submission is the loop's condition, so the body is empty; fifty times the wage is asked
  // until the chairman stops countering.
  while (submitTermsToOffice(talk, greedy)?.kind === "counter");
  expect(talk.end).toBe("walked");
  expect(signContractTalk(career, "corum", "renew", greedy)).toBeUndefined();
  // Read before signing, because the signature after a walkout takes 8 points off.
  const { conf } = career.board;
  expect(signContractTalk(career, "corum", "renew", offer)).toEqual({ terms: offer, walkedOut: true });
  const next = { target: career.goal.target, tier: 1 };
  expect(career.deal).toEqual({ ...offer, since: 2024, until: career.season + offer.years, next });
  expect(career.board.conf).toBe(conf - 8);
  expect(career.offices).toBeUndefined();
  expect(openContractTalk(career, "corum", "renew")).toBeUndefined();
});

test("a dismissal costs the promised share of the wages still to come", () => {
  const career = madeCareer("corum");
  const terms: ManagerTerms = { wage: 2.4, years: 2, budget: 0, release: 1, ambition: 0 };
  career.deal = datedManagerDeal(terms, career.season);
  // Week 17 of 34 leaves half of this season and the whole next one: 1.5 times 2.4 is 3.6.
  expect(compensationNow(career, 17)).toBe(3.6);
  career.deal.release = 0;
  expect(compensationNow(career, 17)).toBe(0);
});

test("who comes down is expected back, also by what he signs in the summer", () => {
  const career = madeCareer("corum");
  // Last in the list means last in the finished table, so the club goes down.
  career.league = [...career.league.filter((club) => club !== "corum"), "corum"];
  endLeagues(career);
  closeSeasonIfDone(career);
  applyLevelOverrides({ corum: 1 });
  expect(buildRenewalTalkChair(career).target).toBe(7);
  // The overrides are held outside the career, so they are reset for whatever runs next.
  applyLevelOverrides();
});
