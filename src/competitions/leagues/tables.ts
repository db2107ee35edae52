import type { ClubId } from "../../model/ids.ts";
import { compareIds } from "../club_order.ts";
import type { MatchResult, StandingsRow } from "../records.ts";

export type PlayedMatch = Pick<MatchResult, "home" | "away" | "score">;

export function newTableRow(club: ClubId): StandingsRow {
  return { club, p: 0, w: 0, d: 0, l: 0, gf: 0, ga: 0, pts: 0 };
}

/** Only matches between the given clubs count. */
export function tallyTable(
  clubs: readonly ClubId[],
  results: readonly PlayedMatch[],
): Map<ClubId, StandingsRow> {
  const rows = new Map<ClubId, StandingsRow>();
  for (const club of clubs) rows.set(club, newTableRow(club));
  for (const { home, away, score } of results) {
    const ours = rows.get(home);
    const theirs = ours && rows.get(away);
    if (!theirs) continue;
    addGame(ours, score[0], score[1]);
    addGame(theirs, score[1], score[0]);
  }
  return rows;
}

function addGame(row: StandingsRow, scored: number, conceded: number): void {
  row.p++;
  row.gf += scored;
  row.ga += conceded;
  if (scored > conceded) {
    row.w++;
    row.pts += 3;
  } else if (scored < conceded) {
    row.l++;
  } else {
    row.d++;
    row.pts++;
  }
}

/**
 * Clubs level on points are ranked by their own matches, once each has met each other home and away, then by goal
 * difference, goals and id.
 */
export function rankLeagueTable(clubs: readonly ClubId[], results: readonly PlayedMatch[]): StandingsRow[] {
  const table = tallyTable(clubs, results);
  const isAmongLevel = ({ home, away }: PlayedMatch): boolean =>
    table.get(home)?.pts === table.get(away)?.pts;
  const mutual = tallyTable(clubs, results.filter(isAmongLevel));
  const rows = [...table.values()].sort((a, b) => b.pts - a.pts);
  for (let from = 0, to: number; from < rows.length; from = to) {
    to = from + 1;
    while (to < rows.length && rows[to]!.pts === rows[from]!.pts) to++;
    const level = rows.slice(from, to);
    const played = level.reduce((sum, row) => sum + mutual.get(row.club)!.p, 0);
    const haveAllMet = played === 2 * level.length * (level.length - 1);
    level.sort(
      (a, b) =>
        (haveAllMet && compareMutual(mutual.get(a.club)!, mutual.get(b.club)!)) ||
        compareGoals(a, b) ||
        compareIds(a.club, b.club),
    );
    for (const [i, row] of level.entries()) rows[from + i] = row;
  }
  return rows;
}

/** In a table of the games that they played against each other. */
export function compareMutual(a: StandingsRow, b: StandingsRow): number {
  return b.pts - a.pts || b.gf - b.ga - (a.gf - a.ga);
}

/** Level on points, and above in spite of fewer goals: what they did against each other decided. */
export const isAheadByMeetings = (upper: StandingsRow, lower: StandingsRow): boolean =>
  upper.pts === lower.pts && compareGoals(upper, lower) > 0;

/** Goal difference, then goals scored. */
export function compareGoals(a: StandingsRow, b: StandingsRow): number {
  return b.gf - b.ga - (a.gf - a.ga) || b.gf - a.gf;
}
