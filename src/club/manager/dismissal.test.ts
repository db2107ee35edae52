/*
 * Checks how a manager leaves his club: pay, history, reputation and the offers that follow. The
 * leagues are played out first, then the round is set back where the test needs a running season.
 */
import { expect, test } from "vitest";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { resignJob, sackManager } from "./dismissal.ts";
import { reputationFloor } from "./reputation.ts";

test("who is dismissed during the season is paid, remembered and wanted elsewhere", () => {
  const career = madeCareer("corum");
  endLeagues(career);
  career.round = 18;
  // He answers for weeks 12 to 17, which makes six league games. With the contract ending this
  // season, week 17 of 34 leaves half of the wage of 2, so 1 is paid.
  career.stintFrom = 12;
  Object.assign(career.deal!, { release: 1, wage: 2, until: career.season });
  const { balance } = career.fin;
  sackManager(career, 17, "conf");
  expect(career).toMatchObject({ sacked: 17, earned: 1 });
  expect(career.fin.balance).toBeCloseTo(balance - 1, 3);
  expect(career.deal).toBeUndefined();
  expect(career.history).toMatchObject([{ from: 12, to: 17, sacked: true }]);
  const { w, d, l, verdict } = career.history[0]!;
  // There is no verdict on the target before the season's end.
  expect([w + d + l, verdict]).toEqual([6, undefined]);
  expect(career.jobs!.length).toBeGreaterThan(0);
  expect(career.jobs!.some(({ club }) => club === "corum")).toBe(false);
  expect(career.rep).toBeGreaterThanOrEqual(reputationFloor(career) - 8);
  expect(resignJob(career)).toBe("Görevde değilsin.");
});

test("who resigns gets no money and keeps more of his name", () => {
  const career = madeCareer("mardin");
  endLeagues(career);
  career.round = 10;
  career.rep = 12;
  expect(resignJob(career)).toBeUndefined();
  // Round 10 is still to be played, so he leaves in week 9; resigning costs 4 points, from 12 to
  // 8.
  expect(career).toMatchObject({ sacked: 9, quit: true, earned: 0, rep: 8 });
  expect(career.history).toMatchObject([{ sacked: true, quit: true, tier: 2 }]);
  expect(career.inbox.at(-1)!.tag).toBe("quit");

  const finished = madeCareer("mardin");
  endLeagues(finished);
  expect(resignJob(finished)).toBe("Sezon bitti; istifa için artık geç.");
  expect(finished.sacked).toBeUndefined();
});

test("nobody becomes better known by being thrown out of a great club at the season's end", () => {
  const career = madeCareer("galatasaray");
  career.rep = 16;
  // Even a final table that would raise his name at so big a club may not lift him above 16.
  career.goal.target = 1;
  endLeagues(career);
  sackManager(career, 34, "relegated");
  expect(career.rep).toBeLessThanOrEqual(16);
});
