import { compareIds } from "../../competitions/club_order.ts";
import { splitTable } from "../../competitions/leagues/split.ts";
import { compareGoals } from "../../competitions/leagues/tables.ts";
import type { StandingsRow } from "../../competitions/records.ts";
import type { AbroadLeague } from "../records.ts";

/** Of a league abroad, where nobody keeps the results that would part clubs level on points. */
export function foreignLeagueTable({ clubs, rows, split }: AbroadLeague): StandingsRow[] {
  const table = clubs.map((club, i): StandingsRow => {
    const [p, w, d, l, gf, ga] = rows[i]!;
    return { club, p, w, d, l, gf, ga, pts: 3 * w + d };
  });
  table.sort((a, b) => b.pts - a.pts || compareGoals(a, b) || compareIds(a.club, b.club));
  return splitTable(table, split);
}
