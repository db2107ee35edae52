import type { Career } from "../../career/career.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { countClosedSeats, estimateAttendance } from "../../career/money/crowd.ts";
import type { FinanceCategory } from "../../career/money/records.ts";
import { getRecentLeagueForm } from "../../career/pyramid/form.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";

/** Of the manager's home game in a cup: as many as for a league match, times the pull of the occasion. */
export function countCupCrowd(career: Career, pull: number, seed: number, derby = false): number {
  const { club } = career;
  const closed = countClosedSeats(career);
  const form = getRecentLeagueForm(career);
  const noise = (seed >> 3) % 1000;
  const usual = estimateAttendance(club, getLeaguePosition(career), derby, noise, 18, { form, closed });
  return Math.min(clubFinanceProfile(club).capacity - closed, 10 * Math.round((usual * pull) / 10));
}

interface CupTickets {
  /** as the books call it */
  cup: string;
  pull: number;
  /** beside a league ticket's */
  price: number;
  seed: number;
  category: FinanceCategory;
}

/** Of the manager's home game in Europe or on another continent. */
export function sellCupTickets(career: Career, { cup, pull, price, seed, category }: CupTickets): void {
  const crowd = countCupCrowd(career, pull, seed);
  career.fin.crowd = crowd;
  const text = dualWith("{cup} · bilet · {crowd} seyirci", "{cup} · tickets · {crowd} crowd", {
    cup,
    crowd: dualNumber(crowd),
  });
  const amount = (crowd * price * clubFinanceProfile(career.club).ticket) / 1e6;
  addFinanceEntry(career, getLatestWeek(career), text, amount, category);
}
