import { calendarYearLeague } from "../competitions/calendar/country_calendars.ts";
import { seasonLabel, seasonLabelIn } from "../i18n/labels.ts";
import type { Career } from "./career.ts";

/** A season of the career as it was called in the country where he worked then. */
export function careerSeasonName({ swaps = [] }: Pick<Career, "swaps">, season: number): string {
  // one move may have taken two swaps
  const moves = swaps.filter(({ country }, i) => country !== swaps[i - 1]?.country);
  const move = moves.find((later) => later.season >= season);
  return move ? seasonLabelIn(season, calendarYearLeague(move.country)) : seasonLabel(season);
}
