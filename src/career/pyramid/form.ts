/*
 * Tells how a club has fared lately, as result letters or as a list of games. League games come
 * from the group the club plays in, are cut to the latest few and then merged with cup games and
 * results abroad by `when`, a position in weeks that makes the competitions comparable.
 */
import type { MatchResult, Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { listCupResults, listResultsAbroad, type RecentResult } from "../cups/recent_games.ts";
import { isMidweekOf, weekOfRound } from "./tier_weeks.ts";
import { findGroupOfClub } from "./tiers.ts";

/** Won, drawn, lost: stored in Turkish, shown by `resultLetter`. */
export type ResultLetter = "G" | "B" | "M";

export function resultOf(club: ClubId, { home, score }: Pick<MatchResult, "home" | "score">): ResultLetter {
  // A club that is not the home side is taken for the away side, so the game must be one of its
  // own: for the visitors a 1-3 gives a lead of 2 and so "G".
  const lead = home === club ? score[0] - score[1] : score[1] - score[0];
  return lead > 0 ? "G" : lead < 0 ? "M" : "B";
}

/** Our goals first. */
export const orientScore = ([home, away]: Readonly<Score>, isHome: boolean): Score =>
  isHome ? [home, away] : [away, home];

/** Of the league that the club plays in. */
export function leagueResultsOf(career: Career, club: ClubId): MatchResult[] {
  return findGroupOfClub(career, club)?.results ?? career.results;
}

/** Newest first. */
export function getRecentLeagueForm(career: Career, n = 5, club = career.club): ResultLetter[] {
  return latestGames(leagueResultsOf(career, club), club, n).map((game) => resultOf(club, game));
}

/** The same over all competitions. */
export function getRecentForm(career: Career, n = 5, club = career.club): ResultLetter[] {
  return listRecentResults(career, club, n).map((game) => resultOf(club, game));
}

/** Newest first, over all competitions. */
export function listRecentResults(career: Career, club = career.club, n = 5): RecentResult[] {
  // League games can be cut to n beforehand, as no older one could make the final n.
  const games = [
    ...leagueGames(career, club, n),
    ...listCupResults(career, club),
    ...listResultsAbroad(career, club),
  ];
  return games.sort((a, b) => b.when - a.when).slice(0, n);
}

function leagueGames(career: Career, club: ClubId, n: number): RecentResult[] {
  const group = findGroupOfClub(career, club);
  return latestGames(group?.results ?? career.results, club, n).map(({ round, home, away, score }) => {
    // A midweek round counts half a week earlier: in week 12 it stands at 11.5, older than the
    // weekend's 12 but newer than week 11.
    const midweek = isMidweekOf(group?.at, round) ? 0.5 : 0;
    return {
      comp: "league",
      round,
      home,
      away,
      score,
      when: weekOfRound(career, group?.at, round) - midweek,
    };
  });
}

function latestGames(results: readonly MatchResult[], club: ClubId, n: number): MatchResult[] {
  // The filter yields a new array, so sorting it leaves the stored results in their order.
  const games = results.filter(({ home, away }) => home === club || away === club);
  return games.sort((a, b) => b.round - a.round).slice(0, n);
}
