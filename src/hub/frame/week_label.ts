import type { Career } from "../../career/career.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { formatWeek } from "../../i18n/labels.ts";
import type { Week } from "../../model/ids.ts";

/** A week of this season as the top bar counts it: by the rounds of the manager's own league. */
export function weekInMyLeague(career: Career, week: Week): string {
  const { at } = getMyLeagueGroup(career);
  if (!at || week < 1) return formatWeek(week);
  const ahead = at.slice(week - 1).find((rounds) => rounds.length > 0);
  return formatWeek(ahead?.[0] ?? at.flat().at(-1) ?? week);
}
