import type { ClubId } from "../../model/ids.ts";
import type { DomesticCup, SuperCup } from "../records.ts";
import { cupCalendarOf } from "./cup_rounds.ts";

/** Of the season that begins, from last season's table and cup final; nothing where the country holds none. */
export function newSuperCupOfFormat(
  cup: DomesticCup,
  season: number,
  table: readonly ClubId[],
  cupWinner: ClubId | undefined,
  cupRunnerUp: ClubId | undefined,
): SuperCup | undefined {
  const [champion, second] = table;
  const isHeld = cupCalendarOf(cup).some(({ ev }) => ev === "sfinal");
  if (!isHeld || !champion || !second || !cupWinner) return undefined;
  if (cup.fmt?.super === "four" && cupRunnerUp) return superCupFour(season, table, cupWinner, cupRunnerUp);
  return { season, semis: [], final: { home: champion, away: cupWinner === champion ? second : cupWinner } };
}

/** The cup's finalists meet the two best of the league beside them. */
export function superCupFour(
  season: number,
  table: readonly ClubId[],
  cupWinner: ClubId,
  cupRunnerUp: ClubId,
): SuperCup | undefined {
  const [best, nextBest] = table.filter((club) => club !== cupWinner && club !== cupRunnerUp);
  if (!best || !nextBest) return undefined;
  return {
    season,
    semis: [
      { home: best, away: cupRunnerUp },
      { home: cupWinner, away: nextBest },
    ],
  };
}
