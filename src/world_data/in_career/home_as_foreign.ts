/*
 * Turns the career's own country, once its season is closed, into the same kind of record that
 * countries abroad have. League results, player statistics, the cup final and the season's outcome
 * are read from the career, and player ids are swapped through the map the caller passes in.
 * Leagues of the country that the career does not run are appended with clubs that are in none of
 * the career's leagues. The career itself is only read, but it must have its close record set by
 * then.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { listLeagueTiers, listPyramidClubs } from "../../career/pyramid/tiers.ts";
import type { SeasonClose } from "../../career/records.ts";
import { topScorers } from "../../competitions/leagues/top_scorers.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { newSeasonOf } from "../foreign_leagues/league_record.ts";
import { seasonOfResults } from "../foreign_leagues/results.ts";
import { playableCountries } from "../playable_countries.ts";
import type { AbroadCountry, AbroadLeague, AbroadSeasonOutcome } from "../records.ts";

/**
 * The career's own country as one of those abroad, its season closed. The players are known there by the ids they get
 * when they leave the career.
 */
export function exportHomeLeaguesAsForeign(
  career: Career,
  ids: ReadonlyMap<PlayerId, PlayerId>,
): AbroadCountry {
  // The close record is read with a non-null assertion further down, so the season must have been
  // closed before this is called.
  const { close, status } = career;
  const leagues = listLeagueTiers(career).map(
    ({ id, tier, clubs, results, split }): AbroadLeague => ({
      id,
      tier,
      ...seasonOfResults([...clubs], results, ids),
      ...(split && { split }),
    }),
  );
  // Keyed by the new ids, not the career's. A player without an appearance gets no entry, so a
  // missing key means that he did not play.
  const stats: NonNullable<AbroadCountry["stats"]> = {};
  for (const [id, now] of ids) {
    const { apps = 0, goals = 0, assists = 0 } = status[id] ?? {};
    if (apps) stats[now] = [apps, goals, assists];
  }
  const { winner, runnerUp, text } = close!.cup ?? {};
  // A final is kept only when winner, runner-up and text are all there. The winner always stands
  // as the home side here, whoever was drawn so.
  const final = winner && runnerUp && text ? { home: winner, away: runnerUp, winner, text } : undefined;
  return {
    id: getCareerCountry(career),
    leagues: [...leagues, ...leaguesOutside(career)],
    cup: { alive: [], played: 0, rounds: 0, ...(final && { final }) },
    detail: true,
    stats,
    last: {
      table: getTopLeagueTable(career).map(({ club }) => club),
      ...(winner && { cup: winner }),
      ...movementOf(close!),
      top: topScorers(career.results, 10).flatMap(({ player, name, club, goals }) => {
        // The scorer's id is turned into a number before the lookup. A scorer without a new id is
        // dropped, so the list may hold fewer than ten.
        const id = ids.get(Number(player));
        return id === undefined ? [] : [[id, name, club, goals] as [PlayerId, string, ClubId, number]];
      }),
    },
  };
}

function movementOf({
  lower,
  relegated,
  lowerDown = [],
  deep = [],
}: SeasonClose): Pick<AbroadSeasonOutcome, "up" | "down" | "moves"> {
  // Each pair is a club and the tier it goes to. From a deep tier 4, promoted clubs are paired
  // with 3 and relegated ones with 5; clubs in lowerDown go to 3. When there are no such pairs,
  // moves is left out altogether.
  const moves = [
    ...lowerDown.map((club): [ClubId, number] => [club, 3]),
    ...deep.flatMap(({ tier, promoted, relegated: down }) => [
      ...promoted.map((club): [ClubId, number] => [club, tier - 1]),
      ...down.map((club): [ClubId, number] => [club, tier + 1]),
    ]),
  ];
  return { up: lower.promoted, down: relegated, ...(moves.length && { moves }) };
}

/** Clubs of the country that the career has no league for, in leagues as large as they were at first. */
function leaguesOutside(career: Career): AbroadLeague[] {
  const known = new Set(listLeagueTiers(career).map(({ id }) => id));
  // This list is used up by the splice below: each league takes its share from the front, so the
  // order of the leagues decides who plays where. With leagues of 18 and 16 clubs, the first gets
  // clubs 1 to 18 and the second 19 to 34.
  const others = listClubsOutside(career);
  const country = playableCountries().find(({ id }) => id === getCareerCountry(career));
  const leagues = country?.leagues.filter(({ id }) => !known.has(id)) ?? [];
  return leagues.map(({ id, tier, clubs }) => ({
    id,
    tier,
    ...newSeasonOf(others.splice(0, clubs.length)),
    games: [],
  }));
}

/** Of the career's country, but in none of its leagues: those of a second region. */
export function listClubsOutside(career: Career): ClubId[] {
  // Compares with every club now in the pyramid, not with the starting leagues, so a club that has
  // changed tiers at home is still inside.
  const inside = new Set(listPyramidClubs(career));
  const country = playableCountries().find(({ id }) => id === getCareerCountry(career));
  return (country?.leagues ?? [])
    .flatMap(({ clubs }) => clubs.map(({ id }) => id))
    .filter((club) => !inside.has(club));
}
