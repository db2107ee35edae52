import type { Career } from "../../career/career.ts";
import { describeCupRun } from "../../career/cups/cup_run.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { isOurs, weekOfRound } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { continentalProgress } from "../../competitions/cups/continental_cup.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import { findOwnContinentalCup } from "../../competitions/in_career/continental_letters.ts";
import { topScorers } from "../../competitions/leagues/top_scorers.ts";
import type { Week } from "../../model/ids.ts";
import type { SeasonHistoryEntry } from "./records.ts";

/** Writes down what the manager had of the season at his club, up to a week. */
export function recordSeasonHistory(
  career: Career,
  lastWeek: Week,
  extras: Partial<SeasonHistoryEntry> = {},
): void {
  const { season, club, stintFrom, goal, history, trophies = [] } = career;
  const { tier, id: league, results, at } = getMyLeagueGroup(career);
  const table = getMyLeagueTable(career);
  const place = table.findIndex((row) => row.club === club);
  const his = results.filter((game) => {
    const week = weekOfRound(career, at, game.round);
    return isOurs(career, game) && week >= stintFrom && week <= lastWeek;
  });
  const cups = trophies.filter((trophy) => trophy.season === season && trophy.club === club);
  // a job that ended before its first game is no season of his
  if (!his.length && !cups.length && !extras.verdict) return;
  const count = (letter: string): number => his.filter((game) => resultOf(club, game) === letter).length;
  const top = topScorers(results, 400).find((row) => row.club === club);
  const cupRun = describeCupRun(career, club);
  const euroRun = describeEuropeanRun(career);
  const contiRun = describeContinentalRun(career);
  history.push({
    season,
    club,
    from: stintFrom,
    to: lastWeek,
    pos: place + 1,
    pts: table[place]?.pts ?? 0,
    w: count("G"),
    d: count("B"),
    l: count("M"),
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

function describeEuropeanRun({ euro, club }: Career): SeasonHistoryEntry["euroRun"] {
  const status = euro && europeanStatusOfClub(euro, club);
  return status && { cup: status.cup, stage: status.stage, ...(status.champion && { champion: true }) };
}

function describeContinentalRun(career: Career): SeasonHistoryEntry["contiRun"] {
  const cup = findOwnContinentalCup(career);
  const progress = cup && continentalProgress(cup, career.club);
  if (!progress) return undefined;
  const { stage, champion } = progress;
  return { cup: cup.id, stage, ...(champion && { champion }) };
}
