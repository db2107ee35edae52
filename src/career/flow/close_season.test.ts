import { expect, test } from "vitest";
import { addBoardBonus } from "../../club/board/confidence.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { closeSeasonIfDone } from "./close_season.ts";

/** A season in which the manager's club came in at the place. */
function endedAt(place: number, club: ClubId, prepare: (career: Career) => void = () => undefined): Career {
  const career = madeCareer(club);
  const league = career.league.includes(club) ? career.league : career.lower;
  league.splice(league.indexOf(club), 1);
  league.splice(place - 1, 0, club);
  prepare(career);
  endLeagues(career);
  closeSeasonIfDone(career);
  return career;
}

const titles = ({ inbox }: Career): string[] => inbox.map(({ title }) => title);

test("a season ends once, after the last game, and moves clubs between the leagues", () => {
  const career = madeCareer();
  closeSeasonIfDone(career);
  expect(career.close).toBeUndefined();
  endLeagues(career);
  career.cupNext = "final";
  closeSeasonIfDone(career);
  expect(career.close).toBeUndefined();
  delete career.cupNext;
  closeSeasonIfDone(career);
  const { relegated, lower } = career.close!;
  expect(relegated).toEqual(career.league.slice(-3));
  expect(lower.promoted.slice(0, 2)).toEqual(career.lower.slice(0, 2));
  expect(lower.promoted[2]).toBe(lower.playoff.at(-1)!.winner);
  const after = structuredClone(career);
  closeSeasonIfDone(career);
  expect(career).toEqual(after);
});

test("a champion is praised, and greater clubs call", () => {
  const career = endedAt(1, "corum");
  expect(career.history).toMatchObject([{ season: 2026, pos: 1, champion: true, verdict: "met" }]);
  expect(career.rep).toBeGreaterThan(madeCareer("corum").rep);
});

test("who goes up hears from his board", () => {
  const career = endedAt(1, "mardin");
  expect(career.history).toMatchObject([{ champion: true, promoted: true, tier: 2 }]);
  expect(titles(career).at(-1)).toMatch(/ çıktık!$/);
});

test("who goes down stays or leaves with the board's confidence", () => {
  const kept = endedAt(18, "corum", (career) => addBoardBonus(career, 30));
  expect(titles(kept)).toContain("Küme düştük");
  expect(kept.sacked).toBeUndefined();
  const lost = endedAt(18, "galatasaray", (career) => addBoardBonus(career, -40));
  expect(lost.sacked).toBe(34);
  expect(lost.history).toMatchObject([{ sacked: true, relegated: true }]);
  expect(lost.jobs!.length).toBeGreaterThan(0);
});

test("a contract that ends is renewed by a board that trusts him, else he goes", () => {
  const withDeal = (bonus: number) => (career: Career) => {
    career.deal!.until = 2026;
    addBoardBonus(career, bonus);
  };
  const trusted = endedAt(2, "corum", withDeal(20));
  expect(trusted.jobs![0]).toEqual({ club: "corum", round: 34, renew: true });
  expect(trusted.sacked).toBeUndefined();
  const distrusted = endedAt(2, "corum", withDeal(-30));
  expect([distrusted.sacked, distrusted.expired, distrusted.deal]).toEqual([34, true, undefined]);
  expect(distrusted.jobs!.some(({ renew }) => renew)).toBe(false);
});
