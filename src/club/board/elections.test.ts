/*
 * Plays the manager's own club election through to the close of the season and checks who keeps
 * his job, which letters he gets and when his backing counts. The shared helper prepares a career
 * in which the chairman's term is ending and the league is over; tests then alter goal, contract
 * or candidates before closeSeasonIfDone settles everything. These changes must come before that
 * call, because the vote and its consequences are worked out in it. One test looks at the rating
 * of the academy instead.
 */
import { afterEach, expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { bestFacility } from "../facilities.ts";
import { startWork } from "../works.ts";
import { getChairman } from "./chairman.ts";
import { backElectionCandidate, openClubElection } from "./elections.ts";
import { rateOwnSeason } from "./season_ratings.ts";

// Called without a career, so that the one a test worked with does not stay active for the next.
afterEach(() => activateCareer());

/** The last days of a chairman; both who want to follow him want another manager. The club finishes last, or first. */
function atElection(isFirst = false): Career {
  const career = madeCareer("corum");
  const chairman = getChairman(career, "corum");
  // Must precede openClubElection, which does nothing unless the chairman's term ends in the
  // current season.
  Object.assign(chairman, { until: 2026, terms: 3 });
  openClubElection(career, 28);
  // With every candidate wanting a change, the outcome for the manager does not depend on who
  // wins.
  for (const candidate of career.election!.candidates) candidate.coach = "change";
  career.history.push({ season: 2025, club: "corum" } as never);
  if (isFirst) career.league = ["corum", ...career.league.filter((club) => club !== "corum")];
  endLeagues(career);
  return career;
}

const letters = ({ inbox }: Career): string => inbox.map(({ title, body }) => `${title} ${body}`).join(" ");

test("a chairman who wants another manager keeps one who backed him or did well, and dismisses the others", () => {
  // The club finishes last, so target 18 counts as met and target 1 as missed. The rows keep the
  // manager for his result, then for his backing, and then dismiss him with a running and with an
  // ending contract.
  const outcomes = [
    { target: 18, backed: undefined, until: 2030 },
    { target: 1, backed: "winner", until: 2030 },
    { target: 1, backed: undefined, until: 2030 },
    { target: 1, backed: undefined, until: 2026 },
  ].map(({ target, backed, until }) => {
    const career = atElection();
    career.goal.target = target;
    career.deal!.until = until;
    if (backed) {
      // The winner is known only after the vote, so it is held on a copy first. The original stays
      // open and can still back that index.
      const trial = structuredClone(career);
      closeSeasonIfDone(trial);
      backElectionCandidate(career, trial.election!.winner!);
      activateCareer(career);
    }
    closeSeasonIfDone(career);
    const { election, sacked, expired, jobs = [] } = career;
    const chairman = getChairman(career, "corum");
    expect(chairman.name).toBe(election!.candidates[election!.winner!]!.name);
    expect(letters(career)).toContain(`Yeni başkan: ${chairman.name}`);
    return { gone: sacked !== undefined, expired: expired === true, renew: jobs.some(({ renew }) => renew) };
  });
  // The last row also expects no offer of renewal: the contract runs out.
  expect(outcomes).toEqual([
    { gone: false, expired: false, renew: false },
    { gone: false, expired: false, renew: false },
    { gone: true, expired: false, renew: false },
    { gone: true, expired: true, renew: false },
  ]);
});

test("nobody can promise a better academy while the best one is being built", () => {
  const career = madeCareer("corum");
  expect(rateOwnSeason(career, false).hasBestAcademy).toBe(false);
  // The work is ready only in 2027, yet the academy already counts as the best once it has begun.
  startWork(career, 20, { kind: "youth", add: bestFacility, ready: 2027, cost: 1 });
  expect(rateOwnSeason(career, false).hasBestAcademy).toBe(true);
});

test("the manager can change his mind until the vote, and only about those who stand", () => {
  const career = atElection();
  const { election } = career;
  // 7 is no candidate and clears the earlier choice of 1, while 0 must count as a real one.
  const choices = [1, 7, 0, undefined].map((choice) => {
    backElectionCandidate(career, choice);
    return election!.backed;
  });
  expect(choices).toEqual([1, undefined, 0, undefined]);
  closeSeasonIfDone(career);
  // The winner is set by now, so this call has to be ignored.
  backElectionCandidate(career, 1);
  expect(election!.backed).toBeUndefined();
});

test("a new chairman is ready to work only with a manager who surely stays", () => {
  const lettersOf = (isFirst: boolean, until: number): string => {
    const career = atElection(isFirst);
    // Nobody wants a change here, so only relegation or an ending contract can leave the manager's
    // future open.
    for (const candidate of career.election!.candidates) candidate.coach = "keep";
    career.deal!.until = until;
    closeSeasonIfDone(career);
    return letters(career);
  };
  expect(lettersOf(true, 2030)).toMatch(/seninle çalışmaya hazır/);
  const relegated = lettersOf(false, 2030);
  expect(relegated).toMatch(/Küme düştük/);
  // Either reason alone must suppress the sentence: relegation despite a contract until 2030, or
  // an ending contract despite first place.
  for (const letter of [relegated, lettersOf(true, 2026)]) expect(letter).not.toMatch(/çalışmaya hazır/);
});
