import { compareIds } from "../../competitions/club_order.ts";
import { splitTable } from "../../competitions/leagues/split.ts";
import { compareGoals, type PlayedMatch, rankLeagueTable } from "../../competitions/leagues/tables.ts";
import type { StandingsRow } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import type { AbroadGame, AbroadLeague } from "../records.ts";

/**
 * Clubs level on points are parted as at home where all games are known: whoever moves there finds the champion he read
 * about.
 */
export function foreignLeagueTable(league: AbroadLeague): StandingsRow[] {
  const { clubs, games, split } = league;
  const table = isLeagueComplete(league)
    ? rankLeagueTable(clubs, games!.map(playedBy(clubs)))
    : rankByGoals(league);
  return splitTable(table, split);
}

const playedBy =
  (clubs: readonly ClubId[]) =>
  ({ h, a, s }: AbroadGame): PlayedMatch => ({ home: clubs[h]!, away: clubs[a]!, score: s });

function rankByGoals({ clubs, rows }: AbroadLeague): StandingsRow[] {
  return clubs
    .map((club, i): StandingsRow => {
      const [p, w, d, l, gf, ga] = rows[i]!;
      return { club, p, w, d, l, gf, ga, pts: 3 * w + d };
    })
    .sort((a, b) => b.pts - a.pts || compareGoals(a, b) || compareIds(a.club, b.club));
}

/** Whether every game of the season so far is known: not where a country became playable on the way. */
export function isLeagueComplete({ games, rows }: AbroadLeague): boolean {
  return games !== undefined && 2 * games.length === rows.reduce((sum, [played]) => sum + played, 0);
}

export interface FormAndMove {
  /** the last five games, oldest first: G won, B drawn, M lost */
  form: ("G" | "B" | "M")[];
  /** places climbed in the last round */
  move: number;
}

/** Nothing where no games are known. */
export function foreignTableFormAndMoves(league: AbroadLeague): Map<ClubId, FormAndMove> | undefined {
  const { clubs, games = [], played } = league;
  if (!games.length || !played) return undefined;
  const last = Math.max(...games.map(({ r }) => r));
  const before = last > 1 ? foreignLeagueTable(withoutRound(league, last)).map(({ club }) => club) : [];
  const forms = clubs.map((): FormAndMove["form"] => []);
  for (const { h, a, s } of [...games].sort((one, other) => one.r - other.r)) {
    const lead = s[0] - s[1];
    forms[h]!.push(lead > 0 ? "G" : lead ? "M" : "B");
    forms[a]!.push(lead < 0 ? "G" : lead ? "M" : "B");
  }
  return new Map(
    foreignLeagueTable(league).map(({ club }, place) => [
      club,
      {
        form: forms[clubs.indexOf(club)]!.slice(-5),
        move: before.length ? before.indexOf(club) - place : 0,
      },
    ]),
  );
}

function withoutRound(league: AbroadLeague, round: number): AbroadLeague {
  const rows = league.rows.map((row): AbroadLeague["rows"][number] => [...row]);
  for (const { r, h, a, s } of league.games!) {
    if (r !== round) continue;
    addResult(rows[h]!, s[0], s[1], -1);
    addResult(rows[a]!, s[1], s[0], -1);
  }
  return { ...league, rows, games: league.games!.filter(({ r }) => r !== round) };
}

/** Or takes it out again. */
export function addResult(
  row: AbroadLeague["rows"][number],
  scored: number,
  conceded: number,
  times: 1 | -1 = 1,
): void {
  row[0] += times;
  row[scored > conceded ? 1 : scored === conceded ? 2 : 3] += times;
  row[4] += times * scored;
  row[5] += times * conceded;
}
