/*
 * Checks the bargaining over personal terms against the players of a made career. One demand per
 * player is opened on behalf of the career's club, then offers derived from it are put to the
 * answering function. The tests cover that stated demands are honoured, that signing money can't
 * replace wages, and how patience and rivals shift the outcome.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { marketView } from "./market_view.ts";
import type { PersonalTerms } from "./records.ts";
import { answerTermsOffer, openTermsNegotiation } from "./terms_talks.ts";

const career = madeCareer();
const { season } = career;
const everybody = Object.values(career.world.clubs)
  .filter(({ id }) => id !== career.club)
  .flatMap(({ id, players }) => players.map((player) => ({ player, club: id })));

/**
 * The players come straight from the clubs' squads, so a demand is expected for each; 3 is the
 * agreed fee.
 */
const demandOf = ({ player, club }: (typeof everybody)[number]) =>
  openTermsNegotiation(marketView(career, club), player.id, career.club, 3)!;

test("what an agent asks for, first or instead of an offer, is enough for him", () => {
  for (const place of everybody) {
    const demand = demandOf(place);
    const answerTo = (terms: PersonalTerms) => answerTermsOffer(terms, demand, 0, place.player, season);
    expect(answerTo(demand.ask).kind, place.player.name).toBe("accept");
    // Wage, role and agent's fee are all poor, so the counter has several things to mend at once.
    const offer: PersonalTerms = {
      ...demand.ask,
      wage: 0.7 * demand.base,
      role: "yedek",
      agent: 0,
      clause: 0,
    };
    const answer = answerTo(offer);
    // A first answer can't be a walk: patience is at least 3 and a refusal costs at most 2.
    if (answer.kind !== "counter") continue;
    expect(answer.terms!.wage).toBeGreaterThanOrEqual(offer.wage);
    expect(answerTo(answer.terms!).kind, place.player.name).toBe("accept");
  }
});

test("no fee at signing buys a star for next to no wage", () => {
  const place = [...everybody].sort((a, b) => b.player.ovr - a.player.ovr)[0]!;
  const demand = demandOf(place);
  const gift: PersonalTerms = { ...demand.ask, years: 1, sign: 20 * demand.base, role: "yildiz" };
  const wages = [0.1, 0.2, 0.3, 0.35, 0.4, 0.6].filter((share) => {
    const offer = { ...gift, wage: share * demand.base };
    return answerTermsOffer(offer, demand, 0, place.player, season).kind === "accept";
  });
  // The shares rise, so the first one kept is the lowest accepted. An empty list fails too, so 0.4
  // or 0.6 must be enough.
  expect(wages[0]).toBeGreaterThan(0.35);
});

test("patience runs out, at once after an insult, and a rival makes it dearer", () => {
  const place = everybody[20]!;
  const demand = { ...demandOf(place), patience: 3, noise: 0, expect: "ilk11" } as const;
  // Role and years are as expected and there is no clause or signing money, so the factor is 1.
  // The full agent's fee multiplies by 1.03, which the wage divides out again: the ratio equals
  // the share.
  const offer = (share: number): PersonalTerms => ({
    ...demand.ask,
    role: "ilk11",
    years: demand.years,
    clause: 0,
    sign: 0,
    agent: demand.fee,
    wage: (share * demand.base) / 1.03,
  });
  const answer = (share: number, spent: number, score?: number) =>
    answerTermsOffer(
      offer(share),
      demand,
      spent,
      place.player,
      season,
      score ? { club: "Corum", score } : undefined,
    );
  expect(answer(0.95, 0)).toMatchObject({ kind: "counter", cost: 1 });
  expect(answer(0.7, 0)).toMatchObject({ kind: "counter", cost: 2 });
  // One point spent and two for an offer below 0.8 reach the patience of 3.
  expect(answer(0.7, 1).kind).toBe("walk");
  expect(answer(1.001, 0).kind).toBe("accept");
  // A rival at 1.05 lifts the threshold to 1.06, so 1.001 no longer does and 1.061 does.
  expect(answer(1.001, 0, 1.05).kind).toBe("counter");
  expect(answer(1.061, 0, 1.05).kind).toBe("accept");
});
