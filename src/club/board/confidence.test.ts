/*
 * Pins down how a board's trust is worked out from matches and bonuses, and what the board does
 * when trust runs low. The first tests mostly call the calculation directly; later ones drive a
 * whole career through updateBoardAfterRound and read the inbox to see which letters came. Several
 * set board.bonus by hand, which works because trust is summed anew from 60, the matches and the
 * bonus on each update.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import {
  addBoardBonus,
  boardMoodWord,
  computeBoardConfidence,
  expectedPoints,
  newBoard,
  updateBoard,
  updateBoardAfterRound,
} from "./confidence.ts";
import { setDifficulty } from "./difficulty.ts";

test("confidence counts every match, the last five twice, and derbies for ever", () => {
  const board = newBoard();
  const { patience } = clubFinanceProfile("corum");
  updateBoard(board, "corum", 3, 2, false);
  // A win against 2 expected points gives a delta of 1, weighed 1.7 for good and 2.5 while among
  // the last five.
  expect(board.conf).toBeCloseTo(60 + 4.2 / patience, 9);
  for (let i = 0; i < 5; i++) updateBoard(board, "corum", 1, 1, false);
  // Five matches that went as expected have pushed the win out of the recent ones, so only the 1.7
  // is left.
  expect(board.conf).toBeCloseTo(60 + 1.7 / patience, 9);
  updateBoard(board, "corum", 0, 1.2, true);
  // A derby puts 1.6 times the delta of -1.2 into the bonus, which does not fade as recent matches
  // do.
  expect(board.bonus).toBeCloseTo(-1.92 / patience, 9);
  const easy = { ...board, ease: 1.4, bonus: 0 };
  expect(60 - computeBoardConfidence(easy, "corum")).toBeCloseTo(
    (60 - computeBoardConfidence({ ...board, bonus: 0 }, "corum")) / 1.4,
    9,
  );
  expect([80, 79.9, 0].map(boardMoodWord)).toEqual(["Çok güzel", "Güzel", "Fırtına"]);
});

test("however much it has been pleased, a defeat costs trust", () => {
  const career = madeCareer("corum");
  addBoardBonus(career, 90);
  // Trust beyond 100 is taken off the bonus, so the defeat starts from 100 and not from a hidden
  // surplus.
  expect(career.board.conf).toBe(100);
  updateBoard(career.board, career.club, 0, 1.5, false);
  expect(career.board.conf).toBeLessThan(97);
});

test("equals hope for more at home, and nobody for more than there is", () => {
  const home = expectedPoints(12, 12, true);
  const away = expectedPoints(12, 12, false);
  expect(home).toBeGreaterThan(away);
  // A draw hands out 2 points between the sides and any other result 3, so the sum lies between.
  expect(home + away).toBeGreaterThan(2);
  expect(home + away).toBeLessThan(3);
  expect(expectedPoints(16, 8, true)).toBeGreaterThan(2.5);
});

test("what happens between two weeks does not hide how the week changed its trust", () => {
  const career = madeCareer("corum");
  const before = career.board.conf;
  updateBoardAfterRound(career, 5, { pts: 3, exp: 1, derby: false });
  addBoardBonus(career, -1);
  expect(career.board.prev).toBe(before);
});

const titles = ({ inbox }: Career, from: number): string[] => inbox.slice(from).map(({ title }) => title);

/** Weeks until the dismissal, and the letters, of a manager whose board has lost all trust. */
function distrusted(release: 0 | 0.5 | 1, from = 5): { weeks: number; letters: string[] } {
  const career = madeCareer("corum");
  const known = career.inbox.length;
  Object.assign(career.deal!, { release, wage: 2 });
  career.board.bonus = -100;
  career.board.warned = true;
  for (let week = from; week < from + 7; week++) {
    career.round = week + 1;
    updateBoardAfterRound(career, week);
    if (career.sacked !== undefined) return { weeks: week - from + 1, letters: titles(career, known) };
  }
  return { weeks: Infinity, letters: [] };
}

test("a board without trust waits for as long as the contract makes a dismissal dear", () => {
  expect(distrusted(0)).toEqual({ weeks: 1, letters: ["Görevine son verildi"] });
  expect(distrusted(0.5)).toEqual({ weeks: 2, letters: ["Son şans", "Görevine son verildi"] });
  expect(distrusted(1)).toEqual({ weeks: 3, letters: ["Son şans", "Görevine son verildi"] });
  // The wait ends with the season: week 34 has no match left after it, so the grace falls to 0 and
  // the second strike is enough.
  expect(distrusted(1, 33)).toEqual({ weeks: 2, letters: ["Son şans", "Görevine son verildi"] });
  expect(distrusted(1, 34), "after the last match").toEqual({ weeks: 1, letters: ["Görevine son verildi"] });

  const career = madeCareer("corum");
  const known = career.inbox.length;
  Object.assign(career.deal!, { release: 0.5, wage: 2 });
  career.board.warned = true;
  // The first whole week without trust brings a last chance, the -30 leaves a trust of 30 and
  // clears the strikes, and the fourth step brings a new last chance. Steps marked false count no
  // strike, so the dismissal comes with the next whole week.
  for (const [bonus, isWhole] of [
    [-100, true],
    [-30, true],
    [-100, false],
    [-100, true],
    [-100, false],
  ] as const) {
    career.board.bonus = bonus;
    updateBoardAfterRound(career, 5, undefined, isWhole);
  }
  expect(career.sacked).toBeUndefined();
  updateBoardAfterRound(career, 6);
  expect(titles(career, known)).toEqual(["Son şans", "Son şans", "Görevine son verildi"]);
});

test("it warns once for each fall", () => {
  const career = madeCareer("corum");
  const known = career.inbox.length;
  const setTrust = (conf: number, week: number) => {
    career.board.bonus = conf - 60;
    updateBoardAfterRound(career, week);
  };
  // 25 is not yet low enough, 24 brings a letter, 39 does not reset it and 20 stays silent; only
  // 40 makes room for the next one at 24.
  for (const conf of [25, 24, 39, 20, 40, 24]) setTrust(conf, 5);
  setTrust(40, 6);
  setTrust(50, getLeagueRounds(career));
  setTrust(20, getLeagueRounds(career) + 1);
  expect(titles(career, known)).toEqual(["Yönetimden uyarı", "Yönetimden uyarı"]);
});

test("the verdicts of the half and of the end count, and the prize is paid once", () => {
  const career = madeCareer("corum");
  endLeagues(career);
  career.goal.target = career.league.indexOf("corum") + 1;
  updateBoardAfterRound(career, 17);
  expect(career.board.bonus).toBe(6);
  updateBoardAfterRound(career, 34, undefined, false);
  expect(career.fin.year.odul).toBeUndefined();
  // One place short of the target is close, which costs 3 and turns a bonus of 6 into 3.
  career.goal.target -= 1;
  updateBoardAfterRound(career, 34);
  expect(career.board).toMatchObject({ bonus: 3, prev: 66, conf: 63 });
  expect(career.fin.year.odul).toBeGreaterThan(0);
});

test("a change of difficulty changes the board's patience and what it grants", () => {
  const career = madeCareer("corum");
  const { transferBudget, wageBudget } = career.fin;
  setDifficulty(career, "zor");
  expect(career.board.ease).toBe(0.75);
  expect(career.fin.transferBudget).toBeCloseTo(0.75 * transferBudget, 3);
  setDifficulty(career, "kolay");
  // Measured from the budget before both changes, so the factors of two difficulties do not pile
  // up.
  expect(career.fin.wageBudget).toBeCloseTo(1.35 * wageBudget, 2);
});
