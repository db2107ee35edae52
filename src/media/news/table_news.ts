/*
 * Compares a league's table and results after a week with what they were before, and posts the
 * stories that follow from it: a new leader, a title decided early, runs good or bad, and the
 * scoring race. postTableNews is the way in and computes the table once for its helpers, which
 * each decide for themselves whether there is a story. The season's earlier news serves as memory,
 * so that a decided title or an unchanged scoring race isn't told twice. resultStreaks stands
 * apart as a pure count over the results and is exported for use elsewhere.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { findPlayer, freeAgentClubId } from "../../career/whereabouts.ts";
import { splitLeagueFormat, splitTable } from "../../competitions/leagues/split.ts";
import { rankLeagueTable } from "../../competitions/leagues/tables.ts";
import { topScorers } from "../../competitions/leagues/top_scorers.ts";
import type { MatchResult, StandingsRow } from "../../competitions/records.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { clubOfScorer } from "../../world_data/people/season_honours.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";
import { isOwnClub, scopeOf, topFourClubs } from "./scopes.ts";

const leastGamesForLeader = 3;
const gamesBetweenScorers = 6;

/** Lengths at which a run is news. */
const runs = {
  win: [5, 7, 10, 13, 16, 20],
  unbeaten: [10, 15, 20, 25, 30],
  loss: [4, 6, 8],
  winless: [8, 12, 16],
};

/**
 * Its results must be the very objects that also stand in the league's results, because postLeader
 * takes them out again by identity.
 */
interface TableWeek {
  /** played in it */
  results: readonly MatchResult[];
  /** of the league's season */
  rounds: number;
  /** it is the manager's league */
  isOwn: boolean;
}

/** What a week did to a league's table. After the last one nobody looks up or ahead any more. */
export function postTableNews(career: Career, round: Week, league: LeagueTier, week: TableWeek): void {
  if (!week.results.length) return;
  const table = computeGroupTable(league);
  const played = Math.max(...table.map(({ p }) => p));
  if (played >= week.rounds) return;
  postLeader(career, round, league, week, table, played);
  const [first, second] = table;
  if (!first || !second) return;
  const left = week.rounds - played;
  // The lead must be more than the points still to be won: after 31 of 34 rounds 3 are left, so 10
  // points settle it and 9 don't, as three wins would draw level.
  const isSettled = left >= 1 && first.pts - second.pts > 3 * left && !isHalvedLater(career, league);
  // Once the lead is out of reach it stays so in the following weeks, so the season's news is
  // searched to tell it once.
  if (isSettled && !newsOfSeason(career, "clinch").some(({ clubs }) => clubs[0] === first.club)) {
    const clubs = [first.club, second.club];
    addNewsItem(career, round, {
      k: "clinch",
      scope: scopeOf(career, [first.club]),
      hot: 3,
      clubs,
      n: [first.pts, left],
      ...leagueMark(career, league),
    });
  }
  postRuns(career, round, league, week.results, table);
  if (week.isOwn && played > 0 && played % gamesBetweenScorers === 0)
    postScorers(career, round, league.results);
}

/** Whoever halves all points at the split may still lose a lead that looks safe. */
const isHalvedLater = (career: Career, { tier, clubs, split }: LeagueTier): boolean =>
  tier === 1 && !split && splitLeagueFormat(getCareerCountry(career), clubs.length)?.halve === true;

/**
 * Finds a change at the top by ranking the league again without this week's games. A lead on goal
 * difference alone is no story, and neither is one in the first two rounds.
 */
function postLeader(
  career: Career,
  round: Week,
  league: LeagueTier,
  week: TableWeek,
  [first, second]: readonly StandingsRow[],
  played: number,
): void {
  const { clubs, results, split } = league;
  if (!first || !second || played < leastGamesForLeader || first.pts <= second.pts) return;
  const before = results.filter((result) => !week.results.includes(result));
  // The split has to be applied here as well, or the old order would be made by other rules than
  // the current table and could show a change that never happened.
  const previous = splitTable(rankLeagueTable(clubs, before), split)[0]!.club;
  if (previous === first.club) return;
  addNewsItem(career, round, {
    k: "leader",
    scope: scopeOf(career, [first.club, previous]),
    hot: isOwnClub(career, first.club) ? 3 : 2,
    clubs: [first.club, previous],
    n: [first.pts, first.pts - second.pts, played],
    ...leagueMark(career, league),
  });
}

/** Below the top league the paper covers two. */
const leagueMark = (career: Career, { id }: LeagueTier) => getMyTier(career) > 1 && { w: id };

function postRuns(
  career: Career,
  round: Week,
  { clubs, results }: LeagueTier,
  week: readonly MatchResult[],
  table: readonly StandingsRow[],
): void {
  const big = topFourClubs(clubs);
  const active = new Set(week.flatMap(({ home, away }) => [home, away]));
  for (const club of clubs) {
    // A club without a game still has last week's run, which would otherwise be told a second
    // time.
    if (!active.has(club)) continue;
    const { wins, unbeaten, losses, winless } = resultStreaks(results, club);
    const isOwn = isOwnClub(career, club);
    const scope = isOwn ? "mine" : "league";
    // Only exact lengths count, so a run is told as it reaches 5 or 7 wins but not at 6. Fifteen
    // straight wins are also 15 games unbeaten; the test for unbeaten > wins keeps that from
    // passing as an unbeaten run.
    const rise = runs.win.includes(wins)
      ? ({ w: "win", n: wins, isHot: wins >= 10 } as const)
      : unbeaten > wins && runs.unbeaten.includes(unbeaten)
        ? ({ w: "unbeaten", n: unbeaten, isHot: unbeaten >= 20 } as const)
        : undefined;
    if (rise) {
      const { w, n, isHot } = rise;
      addNewsItem(career, round, {
        k: "streak",
        scope,
        hot: isOwn || isHot ? 2 : 1,
        clubs: [club],
        n: [n],
        w,
      });
    }
    const fall = runs.loss.includes(losses)
      ? ({ w: "loss", n: losses, isHot: big.has(club) } as const)
      : winless > losses && runs.winless.includes(winless)
        ? ({ w: "winless", n: winless, isHot: false } as const)
        : undefined;
    if (fall) {
      const { w, n, isHot } = fall;
      // Places count from 1. In a league of 18 the limit below is 4.5, so the first four are
      // spared a slump story.
      const place = table.findIndex((row) => row.club === club) + 1;
      // a crisis looks otherwise
      if (place <= table.length / 4) continue;
      const hot = isOwn || isHot ? 2 : 1;
      addNewsItem(career, round, { k: "slump", scope, hot, clubs: [club], n: [n, place], w });
    }
  }
}

/**
 * Wins and losses can't both be above zero. Unbeaten is at least wins and winless at least losses,
 * since draws count in both of the wider runs.
 */
export interface ResultStreaks {
  wins: number;
  unbeaten: number;
  losses: number;
  winless: number;
}

/** How long each run of a club has lasted up to its last game. */
export function resultStreaks(results: readonly MatchResult[], club: ClubId): ResultStreaks {
  // Goal differences from the club's own side, newest first, which relies on results being in
  // order of play. Leads of 2, 0, -1 give 1 win, 2 unbeaten, 0 losses and 0 winless.
  const leads: number[] = [];
  for (let i = results.length - 1; i >= 0; i--) {
    const { home, away, score } = results[i]!;
    if (home === club) leads.push(score[0] - score[1]);
    else if (away === club) leads.push(score[1] - score[0]);
  }
  const lengthOf = (isPart: (lead: number) => boolean): number => {
    // No end found means that the run covers every game; a club without games gets 0.
    const end = leads.findIndex((lead) => !isPart(lead));
    return end < 0 ? leads.length : end;
  };
  return {
    wins: lengthOf((lead) => lead > 0),
    unbeaten: lengthOf((lead) => lead >= 0),
    losses: lengthOf((lead) => lead < 0),
    winless: lengthOf((lead) => lead <= 0),
  };
}

/** By the clubs at which they are now, or which they scored for. */
function postScorers(career: Career, round: Week, results: readonly MatchResult[]): void {
  const race = topScorers(results, 10).map((row) => ({ ...row, club: clubOfScorer(career.world, row) }));
  // of a crowd that is level nobody is named alone
  const last = race[3]?.goals;
  // With 12, 10, 9 and 9 goals the third man is dropped as well, because the fourth is level with
  // him. With fewer than four scorers nobody is dropped.
  const scorers = race.slice(0, 3).filter(({ goals }) => goals !== last);
  // whoever has left the country can't be caught up with, nor score any more
  const isGone = ({ player }: { player: string }): boolean => {
    const place = findPlayer(career.world, Number(player));
    return !place || place.club === freeAgentClubId;
  };
  const [leader] = scorers;
  const told = newsOfSeason(career, "scorers").at(-1);
  // Judged by the leader and his goals alone; changes behind him don't make a new story.
  const isOld = leader && told?.who?.[0] === leader.name && told.n?.[0] === leader.goals;
  if (!leader || isOld || scorers.some(isGone)) return;
  addNewsItem(career, round, {
    k: "scorers",
    scope: scopeOf(career, [scorers[0]!.club]),
    hot: 1,
    clubs: scorers.map(({ club }) => club),
    n: scorers.map(({ goals }) => goals),
    who: scorers.map(({ name }) => name),
  });
}
