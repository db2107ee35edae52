import type { Career } from "../../career/career.ts";
import { getNextRoundNumber } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup, getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import { formatWeek } from "../../i18n/labels.ts";
import { afterWeekLabel } from "../../media/news/kinds.ts";
import type { TierRound, Week } from "../../model/ids.ts";

/** Managers count weeks by the rounds of their own league: this is the one that lies ahead. */
export const thisWeekNumber = (career: Career): TierRound =>
  Math.min(getNextRoundNumber(career), getMyLeagueRounds(career));

/** A week of this season as the top bar counts it. */
export function weekInMyLeague(career: Career, week: Week): string {
  const { at } = getMyLeagueGroup(career);
  if (!at || week < 1) return formatWeek(week);
  if (week === career.round) return formatWeek(thisWeekNumber(career));
  const ahead = at.slice(week - 1).find((rounds) => rounds.length > 0);
  return formatWeek(ahead?.[0] ?? at.flat().at(-1) ?? week);
}

/** What the paper writes on the day after a week's games. */
export function afterWeekInMyLeague(career: Career, week: Week): string {
  const { at } = getMyLeagueGroup(career);
  const last = at ? at.slice(0, week).flat().at(-1) : week;
  return last === undefined ? weekInMyLeague(career, week) : afterWeekLabel(last);
}
