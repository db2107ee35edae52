import type { Career } from "../../career/career.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import {
  getLastPlayedRound,
  getMyRoundByWeek,
  getMyRoundsThisWeek,
  getNextRoundNumber,
} from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import type { InboxMessage } from "../../career/records.ts";
import { formatWeek, seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { afterWeekLabel } from "../../media/news/kinds.ts";
import type { TierRound, Week } from "../../model/ids.ts";

/** Managers count weeks by the rounds of their own league: this is the one that lies ahead. */
export const thisWeekNumber = (career: Career): TierRound =>
  Math.min(getNextRoundNumber(career), getMyLeagueRounds(career));

/** Week 0, and the days until the first game. */
export const preSeasonLabel = (): string => translate("Sezon öncesi", "Pre-season");

/** A week of this season as the top bar counts it. */
export const weekInMyLeague = (career: Career, week: Week): string =>
  formatWeek(week === career.round ? thisWeekNumber(career) : getMyRoundByWeek(career, week));

/** Of another season; a past one below the top league counted its weeks in its own way, so only the season is named. */
export function weekOfOtherSeason(career: Career, season: number, week: Week): string {
  const wasBelow = career.history.some((year) => year.season === season && year.tier !== undefined);
  // after the last round the weeks go on, for a European final
  const round = Math.min(week, getLeagueRounds(career));
  return wasBelow ? seasonLabel(season) : `${seasonLabel(season)} · ${formatWeek(round)}`;
}

/** Letters, stories and entries of the cash book alike. */
export type Dated = Pick<InboxMessage, "round" | "midweek">;

/** What came before the second of a week's two games bears the number of the first. */
export function weekOfRecord(career: Career, { round, midweek }: Dated): string {
  const [first] = getMyRoundsThisWeek(career, round);
  const isEarly = midweek || round === career.round;
  return isEarly && first !== undefined ? formatWeek(first) : weekInMyLeague(career, round);
}

/** What the paper writes on the day after a week's games; of the present week only the first can have been played. */
export function afterWeekInMyLeague(career: Career, { round, midweek }: Dated): string {
  const [first = 0] = getMyRoundsThisWeek(career, round);
  const ofWeek = midweek ? first : getMyRoundByWeek(career, round);
  const last = round === career.round ? getLastPlayedRound(career) : ofWeek;
  return last > 0 ? afterWeekLabel(last) : weekInMyLeague(career, round);
}
