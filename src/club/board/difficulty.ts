import type { Career } from "../../career/career.ts";
import { newClubAccounts, round3 } from "../../career/money/accounts.ts";
import { wageBill } from "../../career/money/wage_bill.ts";
import type { Difficulty } from "../../career/records.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { ensureStaff } from "../staff.ts";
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

/** Of a career that begins. */
export function setDifficulty(career: Career, level: Difficulty): void {
  const { ease, money } = difficultyLevels[level];
  career.level = level;
  career.board.ease = ease;
  refreshConfidence(career);
  career.fin = newClubAccounts(career.club, money);
  payForContracts(career);
}

/** Of a year's wages: enough to sign somebody. */
export const leastRoom = 0.03;

/** A tight board still pays whom the club has under contract, as far as it did before. */
export function payForContracts(career: Career): void {
  ensureStaff(career);
  const { fin, club } = career;
  const covered = Math.min(clubFinanceProfile(club).wages, (1 + leastRoom) * wageBill(career));
  fin.wageBudget = round3(Math.max(fin.wageBudget, covered));
  fin.boardWage = fin.wageBudget;
}
