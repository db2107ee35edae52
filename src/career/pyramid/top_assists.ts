/*
 * Ranks the players now in the given clubs' squads by their assists, joining squad lists with
 * figures looked up by player id. A player without figures counts as 0 and is left out, so the
 * list may be shorter than `n`.
 */
import { compareNames } from "../../competitions/leagues/name_order.ts";
import type { ClubId } from "../../model/ids.ts";
import { figuresInLeague } from "../archive.ts";
import type { Career } from "../career.ts";

export interface TopAssistsRow {
  /** his id as text */
  player: string;
  name: string;
  club: ClubId;
  assists: number;
  apps: number;
}

/** Of two with as many assists, who needed fewer games comes first. */
export function listTopAssists(
  career: Pick<Career, "archive" | "season" | "status" | "world">,
  clubs: readonly ClubId[],
  n = 10,
): TopAssistsRow[] {
  const status = figuresInLeague(career, clubs);
  const rows = clubs.flatMap((club) =>
    (career.world.clubs[club]?.players ?? []).flatMap(({ id, name }): TopAssistsRow[] => {
      const { assists = 0, apps = 0 } = status[id] ?? {};
      return assists > 0 ? [{ player: String(id), name, club, assists, apps }] : [];
    }),
  );
  // Cut only after sorting, or the best could be lost. 7 assists in 10 games stand before 7 in 12;
  // names settle what is still level.
  return rows
    .sort((a, b) => b.assists - a.assists || a.apps - b.apps || compareNames(a.name, b.name))
    .slice(0, n);
}
