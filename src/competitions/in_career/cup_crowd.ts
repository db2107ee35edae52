import type { Career } from "../../career/career.ts";
import { countClosedSeats, estimateAttendance } from "../../career/money/crowd.ts";
import { getRecentLeagueForm } from "../../career/pyramid/form.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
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
