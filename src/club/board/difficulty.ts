import type { Career } from "../../career/career.ts";
import { round3 } from "../../career/money/accounts.ts";
import type { Difficulty } from "../../career/records.ts";
import { refreshConfidence } from "./confidence.ts";

export interface DifficultyEffect {
  /** patience of every board */
  ease: number;
  /** factor of every budget that a board grants */
  money: number;
}

export const difficultyLevels: Readonly<Record<Difficulty, DifficultyEffect>> = {
  kolay: { ease: 1.4, money: 1.35 },
  normal: { ease: 1, money: 1 },
  zor: { ease: 0.75, money: 0.75 },
};

export function difficultyOf({ level = "normal" }: Pick<Career, "level">): DifficultyEffect {
  return difficultyLevels[level];
}

export function setDifficulty(career: Career, level: Difficulty): void {
  const { fin, board } = career;
  const change = difficultyLevels[level].money / difficultyOf(career).money;
  career.level = level;
  board.ease = difficultyLevels[level].ease;
  refreshConfidence(career);
  fin.transferBudget = round3(fin.transferBudget * change);
  fin.wageBudget = round3(fin.wageBudget * change);
  if (fin.boardTransfer !== undefined) fin.boardTransfer = round3(fin.boardTransfer * change);
  if (fin.boardWage !== undefined) fin.boardWage = round3(fin.boardWage * change);
}
