import type { ClubId, CountryId } from "../../model/ids.ts";
import type { StartPyramid } from "../people/records.ts";
import type { AbroadCountry, AbroadLeague, WorldAround } from "../records.ts";
import { foreignLeagueTable } from "./league_table.ts";

/** A country's top league, and the second-tier league that a club belongs to: its own, else the first. */
export function clubTopLeagues(
  { leagues }: AbroadCountry,
  club: ClubId,
): { top: AbroadLeague | undefined; second: AbroadLeague | undefined } {
  const lower = leagues.filter(({ tier }) => tier === 2);
  return {
    top: leagues.find(({ tier }) => tier === 1),
    second: lower.find(({ clubs }) => clubs.includes(club)) ?? lower[0],
  };
}

export interface NextLeagues extends StartPyramid {
  country: CountryId;
}

/** The leagues that a manager who moves to a club of the two top tiers at the season's end may find himself in. */
export function projectForeignLeagues(
  { abroad }: Pick<WorldAround, "abroad">,
  country: CountryId,
  club: ClubId,
): NextLeagues | undefined {
  const record = abroad?.countries.find(({ id }) => id === country);
  const { top, second } = record ? clubTopLeagues(record, club) : {};
  if (!record || !top) return undefined;
  const lower = second?.clubs ?? [];
  const promoted = record.last?.up.filter((id) => lower.includes(id)) ?? [];
  const table = foreignLeagueTable(top).map((row) => row.club);
  const relegated = table.slice(table.length - promoted.length);
  const moves = record.last?.moves ?? [];
  const afterMoves = (clubs: readonly ClubId[], tier: number): ClubId[] => [
    ...clubs.filter((id) => !moves.some(([mover]) => mover === id)),
    ...moves.flatMap(([mover, to]) => (to === tier ? [mover] : [])),
  ];
  const third = record.leagues.filter(({ tier }) => tier === 3);
  return {
    country,
    league: [...top.clubs.filter((id) => !relegated.includes(id)), ...promoted],
    lower: afterMoves([...lower.filter((id) => !promoted.includes(id)), ...relegated], 2),
    ...(third.length && {
      deep: third.map(({ id, tier, clubs }) => ({ id, tier, clubs: afterMoves(clubs, tier) })),
    }),
  };
}
