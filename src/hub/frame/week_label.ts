import type { Career } from "../../career/career.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { planLowerTierRounds } from "../../career/pyramid/lower_plan.ts";
import {
  getLastPlayedRound,
  getMyRoundByWeek,
  getMyRoundsThisWeek,
  getNextRoundNumber,
} from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueRounds, listLeagueTiers } from "../../career/pyramid/tiers.ts";
import type { InboxMessage } from "../../career/records.ts";
import { remembered } from "../../career/session.ts";
import { formatWeek, seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { afterWeekLabel } from "../../media/news/kinds.ts";
import type { TierRound, Week } from "../../model/ids.ts";
import { squadCountry } from "../../world_data/world_queries.ts";

/** Managers count weeks by the rounds of their own league: this is the one that lies ahead. */
export const thisWeekNumber = (career: Career): TierRound =>
  Math.min(getNextRoundNumber(career), getMyLeagueRounds(career));

/** Week 0, and the days until the first game. */
export const preSeasonLabel = (): string => translate("Sezon öncesi", "Pre-season");

/** A week of this season as the top bar counts it. */
export const weekInMyLeague = (career: Career, week: Week): string =>
  formatWeek(week === career.round ? thisWeekNumber(career) : getMyRoundByWeek(career, week));

/** Of another season. */
export function weekOfOtherSeason(career: Career, season: number, entry: Dated): string {
  const round = roundOfOtherSeason(career, season, entry);
  return round === undefined ? seasonLabel(season) : `${seasonLabel(season)} · ${formatWeek(round)}`;
}

/** Letters, stories and entries of the cash book alike. */
export type Dated = Pick<InboxMessage, "round" | "midweek">;

/**
 * The manager may have been in another league then, which counted its weeks in its own way. Nobody knows any more how a
 * lower league abroad did.
 */
function roundOfOtherSeason(
  career: Career,
  season: number,
  { round, midweek }: Dated,
): TierRound | undefined {
  const year = career.history.filter((entry) => entry.season === season).at(-1);
  // after the last round the weeks go on, for a European final
  if (year?.tier === undefined) return Math.min(round, getLeagueRounds(career));
  if (squadCountry(year.club) !== getCareerCountry(career)) return undefined;
  const at = remembered(career, `weeks of ${season}`, () => {
    const { lowerPlan: _, ...leagues } = career;
    const lowerPlan = planLowerTierRounds({ ...leagues, season });
    const tiers = listLeagueTiers({ ...leagues, ...(lowerPlan && { lowerPlan }) });
    return tiers.find(({ tier, id }) => tier === year.tier && id === (year.league ?? id))?.at;
  });
  return midweek ? at?.[round - 1]?.[0] : at?.slice(0, round).flat().at(-1);
}

/** What came before the second of a week's two games bears the number of the first. */
export function weekOfRecord(career: Career, { round, midweek }: Dated): string {
  const [first] = getMyRoundsThisWeek(career, round);
  const isEarly = midweek || round === career.round;
  return isEarly && first !== undefined ? formatWeek(first) : weekInMyLeague(career, round);
}

/** The same for a season that is over. */
export function weekOfPastRecord(career: Career, season: number, entry: Dated): string {
  const round = roundOfOtherSeason(career, season, entry);
  return round === undefined ? seasonLabel(season) : formatWeek(round);
}

/** What the paper writes on the day after a week's games; of the present week only the first can have been played. */
export function afterWeekInMyLeague(
  career: Career,
  { round, midweek, season = career.season }: Dated & { season?: number },
): string {
  if (season !== career.season) {
    const past = roundOfOtherSeason(career, season, { round, ...(midweek && { midweek }) });
    return past === undefined ? seasonLabel(season) : afterWeekLabel(past);
  }
  const [first = 0] = getMyRoundsThisWeek(career, round);
  const ofWeek = midweek ? first : getMyRoundByWeek(career, round);
  const last = round === career.round ? getLastPlayedRound(career) : ofWeek;
  return last > 0 ? afterWeekLabel(last) : weekInMyLeague(career, round);
}
