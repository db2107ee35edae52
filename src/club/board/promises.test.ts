/*
 * Runs the chairman's promises and the board's own building plans on small made careers and checks
 * the money, the marks and the works they leave behind. The helper sets up one vow on a new
 * career, funds it and reads the result back from that same career, so no case depends on another.
 * The last test plays two home games around a stand under construction, to see how closed seats
 * show in the recorded fills.
 */
import { afterEach, expect, test } from "vitest";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { computeMatchGate } from "../../career/money/crowd.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { ChairmanVowKind } from "../records.ts";
import { planBoardStandExpansion } from "../works.ts";
import { getChairman } from "./chairman.ts";
import { fundChairmanPromises } from "./promises.ts";

afterEach(() => activateCareer());

/** What becomes of a promise at the start of a season. */
function promised(vow: ChairmanVowKind, from: number, balance: number, pledge = 0) {
  // A new career for each call, since funding changes the vows, the budget and the works in place.
  const career = madeCareer("corum");
  Object.assign(getChairman(career, "corum"), { from, until: from + 2, vows: [{ vow }] });
  Object.assign(career.fin, { balance, transferBudget: 10 });
  Object.assign(career.deal!, { budget: pledge });
  // With a base of 4, a budget vow gives 0.25 * 4 = 1, a star vow 0.4 * 4 = 1.6 and a title vow
  // 0.2 * 4 = 0.8.
  const lines = fundChairmanPromises(career, 4);
  const { fin, works } = career;
  return {
    budget: fin.transferBudget,
    kept: getChairman(career, "corum").vows[0]!.kept === true,
    said: lines.length,
    built: works?.["corum"]?.build?.length ?? 0,
  };
}

test("money is given in the first season of a term, debts are paid when they can be, works wait for cash", () => {
  expect(promised("budget", 2026, 5)).toEqual({ budget: 11, kept: true, said: 1, built: 0 });
  expect(promised("star", 2026, 5)).toEqual({ budget: 11.6, kept: true, said: 1, built: 0 });
  expect(promised("star", 2025, 5)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  expect(promised("budget", 2026, -1)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  expect(promised("title", 2026, 5)).toEqual({ budget: 10.8, kept: false, said: 1, built: 0 });
  // A fifth is cut: 0.8 * 10 = 8. The vow stays open because the club is still in the red.
  expect(promised("debt", 2026, -1)).toEqual({ budget: 8, kept: false, said: 1, built: 0 });
  // never below what the manager's contract pledges
  expect(promised("debt", 2026, -1, 9)).toEqual({ budget: 9, kept: false, said: 1, built: 0 });
  // A pledge of 11 lies above the budget of 10, so there is nothing to cut, and the budget must
  // not rise to 11 either.
  expect(promised("debt", 2026, -1, 11)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  expect(promised("debt", 2026, 5)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  // A balance above zero counts as a kept debt vow only after the first season of the term, hence
  // 2025 here against 2026 above.
  expect(promised("debt", 2025, 5)).toEqual({ budget: 10, kept: true, said: 0, built: 0 });
  // the stand costs 6.25, the academy 3
  expect(promised("stadium", 2025, 3.74)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  // The stand starts with 60% of its price in hand: 0.6 * 6.25 = 3.75. The academy below needs its
  // full 3.
  expect(promised("stadium", 2025, 3.75)).toEqual({ budget: 10, kept: false, said: 1, built: 1 });
  expect(promised("academy", 2025, 2.9)).toEqual({ budget: 10, kept: false, said: 0, built: 0 });
  expect(promised("academy", 2025, 3)).toEqual({ budget: 10, kept: false, said: 1, built: 1 });
});

test("the board builds for a full ground, if it trusts the manager and has the money", () => {
  // The first row meets all conditions. The others spoil one each: four games instead of five,
  // fills of 0.92, an empty till, and a confidence of 39.
  const builds = [
    [[0.95, 0.95, 0.95, 0.95, 0.95], 100, 40],
    [[0.95, 0.95, 0.95, 0.95], 100, 40],
    [[0.92, 0.92, 0.92, 0.92, 0.92], 100, 40],
    [[0.95, 0.95, 0.95, 0.95, 0.95], 0, 40],
    [[0.95, 0.95, 0.95, 0.95, 0.95], 100, 39],
  ].map(([fills, balance, conf]) => {
    const career = madeCareer("corum");
    Object.assign(career.fin, { fills, balance });
    Object.assign(career.board, { conf });
    const isTold = planBoardStandExpansion(career, 2026) !== undefined;
    expect(career.works !== undefined).toBe(isTold);
    return isTold;
  });
  expect(builds).toEqual([true, false, false, false, false]);
});

test("a ground that is full because seats are closed is no reason for the next stand", () => {
  const career = madeCareer("corum");
  const playAtHome = () => computeMatchGate(career, "igdir", 1, true, 99, 18);
  playAtHome();
  const build = { kind: "stadium", add: 4000, ready: 2028, cost: 1, closed: 2000 } as const;
  career.works = { corum: { build: [build] } };
  playAtHome();
  const { capacity } = clubFinanceProfile("corum");
  // The fill is measured against the whole capacity, so 2000 closed seats keep the second game
  // below a full house however many want to come.
  expect(career.fin.fills![1]).toBeLessThanOrEqual((capacity - 2000) / capacity);
});
