/*
 * Asks the board for money, stands and facilities on made careers and checks the answer together
 * with what it changes: budgets, trust, works, vows and the list of questions asked. The `office`
 * helper fixes the finances and the table position, so that confidence, vows and distance from the
 * target decide the mood. Single tests then disturb one part of that setup, such as the crowd, the
 * balance or the results. Much of the expected behaviour lies at exact limits, so a small change
 * to a threshold shows up here.
 */
import { afterEach, expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { setBudgetSplit } from "../../career/money/budgets.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { BoardRequestKind, ChairmanVow } from "../records.ts";
import { completeClubWorks } from "../works.ts";
import { getChairman } from "./chairman.ts";
import { askBoard, type InvestmentAnswer } from "./requests.ts";

afterEach(() => activateCareer());

/** A rich club in the middle of its table, whose chairman leans to nothing that is asked. */
function office(conf: number, vows: ChairmanVow[] = [], behind = 2): Career {
  const career = madeCareer("corum");
  const { capacity } = clubFinanceProfile("corum");
  // A full ground and a large balance, so neither need nor price stands in the way unless a test
  // changes them.
  Object.assign(career.fin, { balance: 100, transferBudget: 4, wageBudget: 4, crowd: capacity });
  // Equal to the present budgets, which means the manager has moved nothing between them.
  Object.assign(career.fin, { boardTransfer: 4, boardWage: 4 });
  // A builder has no leaning on transfers or wages, so the money tests see confidence and form
  // alone. For stands and facilities he adds 0.35.
  Object.assign(getChairman(career, "corum"), { trait: "builder", vows, until: 2030 });
  career.board.bonus = conf - 60;
  career.board.conf = conf;
  // One league result is enough for the board to count the season as begun, which allows it to be
  // angry.
  career.results = [{ round: 1, home: "goztepe", away: "besiktas", score: [0, 0], goals: [] }];
  // Two places behind the target is neutral. With -1 the club is ahead of it, which adds 0.15.
  career.goal.target = getLeaguePosition(career) - behind;
  return career;
}

/**
 * The cast skips the `refused` case, so use this only where the question is really put to the
 * board.
 */
const ask = (career: Career, kind: BoardRequestKind, step: number): InvestmentAnswer =>
  askBoard(career, kind, step) as InvestmentAnswer;

test("money comes whole, by half or not at all, as the board feels, and only once a season", () => {
  const budget: ChairmanVow = { vow: "budget" };
  // Confidence 62 gives (62 - 50) / 30 = 0.4, just enough for the whole sum; 50 gives 0 and half
  // of it. 49 is slightly below 0 and costs 1 point, 37 gives -0.433 and costs 3. An open vow
  // lifts 50 to 0.4, a broken one does not, and good form alone reaches just 0.15.
  const answers = [
    office(62),
    office(50),
    office(49),
    office(37),
    office(50, [budget]),
    office(50, [{ ...budget, broken: true }]),
    office(50, [], -1),
  ].map((career) => {
    const { conf } = career.board;
    const { amount = 0, part = false } = ask(career, "transfer", 0.25);
    expect(career.fin.transferBudget).toBeCloseTo(4 + amount, 9);
    return [amount, part, career.board.conf - conf];
  });
  expect(answers).toEqual([
    [1, false, 0],
    [0.5, true, 0],
    [0, false, -1],
    [0, false, -3],
    [1, false, 0],
    [0.5, true, 0],
    [0.5, true, 0],
  ]);
  const career = office(50, [budget]);
  ask(career, "transfer", 0.25);
  expect(getChairman(career, career.club).vows).toEqual([{ vow: "budget", kept: true }]);
  // Another step does not make it a new question: kind and season decide. The refused repeat is
  // not recorded either, so the list keeps its one entry.
  expect(askBoard(career, "transfer", 0.5)).toHaveProperty("refused");
  expect(career.asked).toHaveLength(1);
  // Wages have not been asked for yet, so this refusal comes from having no job.
  career.sacked = 3;
  expect(askBoard(career, "wages", 0.05)).toHaveProperty("refused");
});

test("before the first match there are no results to be angry about", () => {
  const [played, fresh] = [office(37), office(37)];
  fresh.results = [];
  const answers = [played, fresh].map((career) => resolveDualText(ask(career, "transfer", 0.25).text));
  expect(answers.map((text) => text.includes("sonuçlarla"))).toEqual([true, false]);
});

test("a stand is paid at once, closes seats while it is built, and keeps the chairman's word when it opens", () => {
  const career = office(50, [{ vow: "stadium" }]);
  const { capacity } = clubFinanceProfile("corum");
  const { amount, cost, after, closed } = ask(career, "stadium", 0.25);
  expect(amount! % 500).toBe(0);
  expect(closed).toBeGreaterThan(0);
  expect(career.fin.balance).toBeCloseTo(100 - cost!, 3);
  // A new season lifts the limit of one question, so the refusal that follows is due to the work
  // under way.
  career.season++;
  expect(askBoard(career, "stadium", 0.1)).toHaveProperty("refused");
  // The stand is ready in 2026 + `after`; one season earlier nothing may open.
  expect(completeClubWorks(career, 2025 + after!)).toEqual([]);
  expect(completeClubWorks(career, 2026 + after!)).toHaveLength(1);
  expect(clubFinanceProfile("corum").capacity).toBe(capacity + amount!);
  expect(career.works!["corum"]).toEqual({ seats: amount });
  expect(getChairman(career, "corum").vows).toEqual([{ vow: "stadium", kept: true }]);
});

test("how full the ground is follows from several league games, not from one nor from a cup evening", () => {
  // Without league fills the small crowd counts as one game. A mean of 0.85 passes, 0.767 does
  // not. In the last list the 0.1 is the sixth game back and drops out.
  const answers = [undefined, [0.75, 0.95], [0.95, 0.95, 0.4], [0.1, 0.9, 0.9, 0.9, 0.9, 0.9]].map(
    (fills) => {
      const career = office(80);
      Object.assign(career.fin, { crowd: 400, fills });
      const { ok, text } = ask(career, "stadium", 0.1);
      return ok || /\(.*\)/.exec(text)![0];
    },
  );
  expect(answers).toEqual([expect.stringMatching(/^\(son maçta/), true, "(son maçlarda %77)", true]);
});

test("what the club does not need or cannot pay costs no trust", () => {
  const refusals = [
    ["stadium", (career: Career) => (career.fin.crowd = 100)],
    ["stadium", (career: Career) => (career.fin.balance = -50)],
    ["youth", (career: Career) => (career.works = { corum: { youth: 5 } })],
    ["transfer", (career: Career) => (career.fin.balance = -50)],
    ["wages", (career: Career) => (career.fin.wageBudget = 500)],
  ] as const;
  for (const [kind, prepare] of refusals) {
    // Confidence 10 would make an angry board, yet need and price are checked before mood, so no
    // trust is lost.
    const career = office(10);
    prepare(career);
    expect(ask(career, kind, 0.2)).toMatchObject({ ok: false });
    expect(career.board.conf).toBe(10);
    expect(career.fin.ledger).toEqual([]);
  }
});

test("a trusting board counts a whole year's income, also where the manager has seen only a part of it", () => {
  const begun = madeCareer("goztepe");
  const latecomer = madeCareer("goztepe");
  latecomer.season = 2027;
  const { club, goal } = latecomer;
  latecomer.history = [
    { season: 2026, club, from: 34, to: 34, pos: 9, pts: 44, w: 0, d: 1, l: 0, target: goal.target },
  ];
  // The recorded year holds very little income. Taken for a full year, it would put the wage limit
  // far too low for the request to pass.
  latecomer.fin.past = [{ season: 2026, year: { yayin: 0.3, sponsor: 0.2 }, balance: 4 }];
  for (const career of [begun, latecomer]) {
    Object.assign(career.board, { conf: 100, bonus: 40 });
    expect(ask(career, "wages", 0.05)).toMatchObject({ ok: true });
  }
});

test("what the manager moves between his budgets changes nothing about what he is given", () => {
  for (const kind of ["transfer", "wages"] as const) {
    const amounts = [0, 0.5, 1].map((share) => {
      const career = office(62);
      setBudgetSplit(career, share);
      return ask(career, kind, 0.1).amount;
    });
    // A tenth of the board's own 4, wherever the manager has put the money since.
    expect(amounts).toEqual([0.4, 0.4, 0.4]);
  }
});

test("a share is one of the money that is left, once some of it is spent", () => {
  const career = office(62);
  career.fin.transferBudget = 2;
  expect(ask(career, "transfer", 0.25).amount).toBe(0.5);
});

test("before the first home game nobody can say how full the ground is, and the question stays open", () => {
  const career = office(62);
  delete career.fin.crowd;
  expect(askBoard(career, "stadium", 0.1)).toHaveProperty("refused");
  // A question turned away at the door is not recorded and can be asked again this season.
  expect(career.asked).toBeUndefined();
});
