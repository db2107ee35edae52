/*
 * Plays contract talks against a fixed chairman and reads the results from the summary and from
 * the keys in the rendered markup. Submitting an offer changes the talk in place, so the steps
 * within a test build on each other and their order matters. The last tests cover target names and
 * the steps of wage and budget.
 */
import { expect, test } from "vitest";
import { newContractTalk, submitTermsToOffice } from "../../club/manager/contract_talks.ts";
import type { ChairStance } from "../../club/manager/records.ts";
import {
  type ChairmansDesk,
  formOfTalk,
  nextBudget,
  nextWage,
  renderChairmansOffice,
  summariseContractTalk,
  targetLabel,
} from "./contract_desk.ts";

/**
 * A patience of 2 lets the second failed offer end the talk. The target 9 has a rung on either
 * side of it in the ladder, so both ambitions are open.
 */
const chair: ChairStance = {
  offer: { wage: 0.5, years: 2, budget: 4, release: 0.5, ambition: 0 },
  slack: 0.1,
  patience: 2,
  target: 9,
  usual: 5,
  proven: false,
  ladder: [1, 4, 9, 15],
  club: "samsunspor",
};

/**
 * The chair passed on is a new object for each desk, but its offer and ladder are the shared ones
 * unless overridden.
 */
function deskFor(kind: ChairmansDesk["kind"], change: Partial<ChairStance> = {}): ChairmansDesk {
  const talk = newContractTalk(chair.club, "job", { ...chair, ...change });
  return { talk, kind, terms: formOfTalk(talk), occasion: "2026-27", manager: "Ada <b>" };
}

/** What can be pressed, by attribute and value. */
const keysOf = (desk: ChairmansDesk): string[] =>
  [...renderChairmansOffice(desk).matchAll(/data-(j\w+)(?:="([^"]*)")?/g)].map(
    ([, name, value = ""]) => name! + value,
  );

test("a talk goes from the first offer to a counter, a walk-out or an agreement", () => {
  const desk = deskFor("job");
  const { talk } = desk;
  // Both moods agree because the form begins as a copy of the chairman's offer.
  expect(summariseContractTalk(desk)).toMatchObject({ walked: false, left: 2, mood: 70, set: 70 });
  expect(keysOf(desk)).toContain("jpropose");
  expect(keysOf(desk)).not.toContain("jsigncounter");

  // Asking 0.8 where 0.5 was offered brings the mood down to 0, yet the chairman still makes a
  // counter-offer.
  desk.terms.wage = 0.8;
  submitTermsToOffice(talk, desk.terms);
  expect(keysOf(desk)).toContain("jsigncounter");
  expect(formOfTalk(talk)).toEqual(talk.offers[0]!.reply.terms);
  expect(summariseContractTalk(desk)).toMatchObject({ left: 1, mood: 0 });

  submitTermsToOffice(talk, desk.terms);
  const over = summariseContractTalk(desk);
  expect(over).toMatchObject({ walked: true, left: 0, form: chair.offer });
  expect(over.mood).toBeLessThanOrEqual(8);
  // Back stands in the header and in the footer; steppers and chips are gone with the open form.
  expect(keysOf(desk)).toEqual(["jback", "jback", "jsignoffer"]);

  // signed after all
  Object.assign(desk, { terms: { ...chair.offer }, done: true });
  const signed = renderChairmansOffice(desk);
  expect(signed).toContain("Bu masayı unutmayacağız.");
  expect(signed).toContain("Ada &lt;b&gt;");
  expect(keysOf(desk)).toEqual(["jback", "jdone"]);
});

test("whoever begins his career agrees here and signs elsewhere", () => {
  const desk = deskFor("start");
  expect(keysOf(desk)).not.toContain("jsignoffer");
  // The form still holds the chairman's own terms, so he accepts at once.
  submitTermsToOffice(desk.talk, desk.terms);
  expect(summariseContractTalk(desk)).toMatchObject({ agreed: chair.offer, left: 0 });
  expect(renderChairmansOffice(desk)).not.toContain("Ada");
});

test("only targets that differ can be chosen", () => {
  const ambitions = (change: Partial<ChairStance>) =>
    keysOf(deskFor("job", change)).filter((key) => key.startsWith("jamb"));
  expect(ambitions({})).toEqual(["jamb-1", "jamb0", "jamb1"]);
  // At the top of the ladder the higher ambition leads nowhere new, and at its end the lower one
  // does not.
  expect(ambitions({ target: 1 })).toEqual(["jamb-1", "jamb0"]);
  expect(ambitions({ target: 15 })).toEqual(["jamb0", "jamb1"]);
  const lower = { up: 2, playoff: 7, country: "tur" };
  expect([1, 2, 7, 10].map((place) => targetLabel(place, [1, 2, 7, 10], lower))).toEqual([
    "Şampiyonluk",
    "Çıkış",
    "Play-off",
    "İlk 10",
  ]);
  expect([1, 4, 15].map((place) => targetLabel(place, undefined, undefined))).toEqual([
    "Şampiyonluk",
    "İlk 4",
    "Ligde kalmak",
  ]);
});

test("the keys lead there and back again, also in poor leagues", () => {
  // Down from 2 leads to 1.95, and up from 1.95 leads back to 2.
  expect([0.5, 2, 0.024, 0.001].map((wage) => nextWage(wage, -1))).toEqual([0.49, 1.95, 0.023, 0.001]);
  expect([0.49, 1.95, 0.023].map((wage) => nextWage(wage, 1))).toEqual([0.5, 2, 0.024]);
  // With a usual budget of 5 the pledge stays between 0 and 3 × 5 = 15.
  expect([nextBudget(0, -1, 5), nextBudget(4.2, 1, 5), nextBudget(15, 1, 5)]).toEqual([0, 4.5, 15]);
});
