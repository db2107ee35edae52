/*
 * Makes the blank season of a league, one all-zero row per club.
 */
import type { ClubId } from "../../model/ids.ts";
import type { AbroadLeague, AbroadRow } from "../records.ts";

export function newSeasonOf(clubs: ClubId[]): Pick<AbroadLeague, "clubs" | "played" | "rows"> {
  return { clubs, played: 0, rows: clubs.map((): AbroadRow => [0, 0, 0, 0, 0, 0]) };
}
