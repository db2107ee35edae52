/*
 * Builds the record of a manager's season at a club and decides which games count as his. League
 * results are cut to the weeks between his arrival and his exit, while position, points and top
 * scorer describe the club's whole season. Cup and continental runs are included when he had a
 * part in them. Those checks and the count of wins, draws and losses are also exported for use on
 * their own.
 */
import type { Career } from "../../career/career.ts";
import { describeCupRun } from "../../career/cups/cup_run.ts";
import {
  isHisGame,
  listCupResults,
  listResultsAbroad,
  type RecentResult,
} from "../../career/cups/recent_games.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { isOurs, weekOfRound } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { continentalProgress } from "../../competitions/cups/continental_cup.ts";
import { isQualifyingStage } from "../../competitions/europe/season.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import { findOwnContinentalCup } from "../../competitions/in_career/continental_letters.ts";
import { topScorers } from "../../competitions/leagues/top_scorers.ts";
import type { MatchResult } from "../../competitions/records.ts";
import type { Week } from "../../model/ids.ts";
import type { SeasonHistoryEntry } from "./records.ts";

/** Writes down what the manager had of the season at his club, up to a week. */
export function recordSeasonHistory(
  career: Career,
  lastWeek: Week,
  extras: Partial<SeasonHistoryEntry> = {},
): void {
  const { season, club, stintFrom, goal, history, trophies = [] } = career;
  const { tier, id: league, results } = getMyLeagueGroup(career);
  const table = getMyLeagueTable(career);
  // If the club isn't in the table this is -1, which gives position 0 and no points.
  const place = table.findIndex((row) => row.club === club);
  const record = countOwnResults(career, lastWeek);
  const cups = trophies.filter((trophy) => trophy.season === season && trophy.club === club);
  // a job that ended before its first game is no season of his
  if (record.w + record.d + record.l === 0 && !cups.length && !extras.verdict) return;
  // Filtered by the club scored for, as a player may have goals for two clubs in one season.
  const ourGoals = results.map(({ goals }) => ({ goals: goals.filter((goal) => goal.club === club) }));
  const [top] = topScorers(ourGoals, 1);
  // False or undefined here makes the matching spread below add nothing, so the entry has no field
  // for a run that wasn't his.
  const cupRun = hasPlayedInCup(career) && describeCupRun(career, club);
  const wasAbroad = hasPlayedAbroad(career);
  const euroRun = wasAbroad && describeEuropeanRun(career);
  const contiRun = wasAbroad && describeContinentalRun(career);
  // A missing tier means the top one, and the league's id is added only below the second. The
  // extras come last, so the caller's values win over those worked out here.
  history.push({
    season,
    club,
    from: stintFrom,
    to: lastWeek,
    pos: place + 1,
    pts: table[place]?.pts ?? 0,
    ...record,
    target: goal.target,
    ...(top && { top: { name: top.name, goals: top.goals } }),
    ...(cups.length && { cups: cups.map(({ cup }) => cup) }),
    ...(cupRun && { cupRun }),
    ...(euroRun && { euroRun }),
    ...(contiRun && { contiRun }),
    ...(tier > 1 && { tier }),
    ...(tier > 2 && { league }),
    ...extras,
  });
}

/** Nobody counts a cup that his predecessor went out of as his. */
const isOneHis = (career: Career, games: readonly RecentResult[]): boolean =>
  career.stintFrom <= 1 || games.some((game) => isHisGame(career, game));

/**
 * One game under him is enough to make the whole run his. If he was there from the first week this
 * is true even before any cup game, so it alone doesn't prove that one was played.
 */
export const hasPlayedInCup = (career: Career): boolean =>
  isOneHis(
    career,
    listCupResults(career, career.club).filter(({ comp }) => comp === "cup"),
  );

export const hasPlayedAbroad = (career: Career): boolean =>
  isOneHis(career, listResultsAbroad(career, career.club));

/** The league games of this season that were his: a club has played others before he came. */
export function listHisLeagueGames(career: Career, lastWeek: Week = Number.POSITIVE_INFINITY): MatchResult[] {
  const { results, at } = getMyLeagueGroup(career);
  return results.filter((game) => {
    // Rounds are converted first because his stint is measured in weeks. Both ends are included:
    // weeks 12 to 17 give six games when one is played each week.
    const week = weekOfRound(career, at, game.round);
    return isOurs(career, game) && week >= career.stintFrom && week <= lastWeek;
  });
}

export function countOwnResults(career: Career, lastWeek?: Week): Pick<SeasonHistoryEntry, "w" | "d" | "l"> {
  // Results come as letters: G is a win, B a draw and M a loss. Without a last week, his games so
  // far are all counted.
  const letters = listHisLeagueGames(career, lastWeek).map((game) => resultOf(career.club, game));
  const count = (letter: string): number => letters.filter((own) => own === letter).length;
  return { w: count("G"), d: count("B"), l: count("M") };
}

/** Where a season is a calendar year, it begins with the last rounds of one European season and ends with another. */
function describeEuropeanRun({ euro, euroPrev, club, stintFrom }: Career): SeasonHistoryEntry["euroRun"] {
  // The previous European season matters only to someone who was there from the start.
  const spring = stintFrom <= 1 && euroPrev ? europeanStatusOfClub(euroPrev, club) : undefined;
  // Its run is preferred only if it got beyond qualifying and the league phase; otherwise the
  // current season's status is used, if there is one.
  const isFurther = spring && spring.stage !== "lp" && !isQualifyingStage(spring.stage);
  const status = isFurther ? spring : euro && europeanStatusOfClub(euro, club);
  return status && { cup: status.cup, stage: status.stage, ...(status.champion && { champion: true }) };
}

function describeContinentalRun(career: Career): SeasonHistoryEntry["contiRun"] {
  const cup = findOwnContinentalCup(career);
  const progress = cup && continentalProgress(cup, career.club);
  // Covers both a club without a continental cup and one that has made no progress in it.
  if (!progress) return undefined;
  const { stage, champion } = progress;
  return { cup: cup.id, stage, ...(champion && { champion }) };
}
