import type { Career } from "../career/career.ts";
import { getNextEventDay } from "../career/next_game.ts";
import { computeAgeOnDate } from "../club/manager/coach_licences.ts";
import { dateOfDay } from "../competitions/calendar/days.ts";

/** On the day that stands above every page, if his papers tell when he was born. */
export function computeManagerAge(career: Career): number | undefined {
  const { coach } = career;
  return coach && computeAgeOnDate(coach.born, dateOfDay(getNextEventDay(career) - 1).toISOString());
}
