import type { WorldSwap } from "../../club/manager/records.ts";
import type { DomesticCup, Fixture, MatchResult } from "../../competitions/records.ts";
import { applyLevelOverrides, baseClubLevel } from "../../model/club_registry.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { bringCaps } from "../../transfers/crossings.ts";
import { foreignLeagueTable } from "../../world_data/foreign_leagues/league_table.ts";
import { clubTopLeagues } from "../../world_data/foreign_leagues/projection.ts";
import {
  foreignLeagueResults,
  promotionFromForeignLeague,
} from "../../world_data/foreign_leagues/results.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { statusFromSimStats, worldFromSim } from "../../world_data/living_world/conversion.ts";
import { initialContracts } from "../../world_data/people/first_contracts.ts";
import type { CoachRecord, Nation } from "../../world_data/people/records.ts";
import { leagueSeasonAwards } from "../../world_data/people/season_honours.ts";
import type { AbroadCountry, AbroadLeague } from "../../world_data/records.ts";
import { worldLeagueName } from "../../world_data/world_queries.ts";
import { loadedCountry } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import type { DeepLeague, Pyramid } from "../pyramid/records.ts";
import type { SeasonClose } from "../records.ts";
import { forgetAll } from "../session.ts";
import { activateCareer } from "./activate_career.ts";

/** The leagues in which a career goes on. */
export interface NewLeagues {
  top: AbroadLeague;
  second?: AbroadLeague;
  deep: AbroadLeague[];
}

export function leaguesAround(country: AbroadCountry, club: ClubId): NewLeagues {
  const { top, second } = clubTopLeagues(country, club);
  return { top: top!, ...(second && { second }), deep: country.leagues.filter(({ tier }) => tier > 2) };
}

/** Each tier's clubs, from the top down. */
export const clubsOf = ({ top, second, deep }: NewLeagues): ClubId[][] =>
  [top, ...(second ? [second] : []), ...deep].map(({ clubs }) => [...clubs]);

/**
 * The country's clubs as they come out of the living world, at the end of the season that they have just played there.
 * Gives the players' new ids by the old ones.
 */
export function unpackCountry(
  career: Career,
  country: AbroadCountry,
  leagues: NewLeagues,
): ReadonlyMap<PlayerId, PlayerId> {
  const { season, seed, swaps = [] } = career;
  const file = loadedCountry(country.id)!;
  adoptLevels(career, leagues);
  const { world, ids } = worldFromSim(currentForeignSim(career)!, {
    file,
    leagues: clubsOf(leagues),
    season,
    seed,
    nextId: career.world.nextId,
    coachOf: (club) => lastCoachOf(swaps, club),
  });
  if (world.nation) nameSecondLeague(world.nation, leagues);
  const players = Object.values(world.clubs).flatMap((squad) => squad.players);
  const byId = new Map(players.map((player) => [player.id, player]));
  for (const [old, now] of ids) bringCaps(career, old, byId.get(now)!);

  career.world = world;
  activateCareer(career);
  const resultsOf = (league: AbroadLeague): MatchResult[] =>
    foreignLeagueResults(league, ids, (id) => byId.get(id)!.name);
  const groupOf = (id: string) => file.leagues.find((league) => league.id === id)?.group;
  Object.assign(career, pyramidOf(leagues, resultsOf, groupOf));
  for (const field of ofOldCountry) delete career[field];
  if (leagues.top.split) career.split = leagues.top.split;
  if (!leagues.deep.length) delete career.deep;
  forgetAll(career);
  career.round = getLeagueRounds(career) + 1;
  career.status = statusFromSimStats(world, ids, country.stats);
  career.contracts = initialContracts(world);
  career.close = closeOf(career, country, leagues);
  career.cup = cupOf(career);
  return ids;
}

const ofOldCountry = ["lowerPlan", "split", "prevTable", "prevCup", "superCup", "loans"] as const;

/** As strong as they have become there. */
function adoptLevels(career: Career, leagues: NewLeagues): void {
  const { clubs } = currentForeignSim(career)!;
  const levels = { ...career.levels };
  const levelBase = { ...career.levelBase };
  for (const id of clubsOf(leagues).flat()) {
    const { level, start } = clubs.get(id)!;
    const base = baseClubLevel(id) ?? start;
    if (Math.abs(level - base) < 0.005) {
      delete levels[id];
      delete levelBase[id];
    } else {
      levels[id] = level;
      levelBase[id] = base;
    }
  }
  Object.assign(career, { levels, levelBase });
  applyLevelOverrides(levels, levelBase);
}

/** Who led the club when the manager was last in its country. */
function lastCoachOf(swaps: readonly WorldSwap[], club: ClubId): CoachRecord | undefined {
  const coach = swaps.flatMap(({ coaches }) => coaches?.[club] ?? []).at(-1);
  return coach && structuredClone(coach);
}

/** Of several second leagues a career plays one. */
function nameSecondLeague(nation: Nation, { second }: NewLeagues): void {
  if (!second) return;
  nation.leagueIds[1] = second.id;
  nation.leagues[1] = worldLeagueName(nation.id, second.id) ?? nation.leagues[1];
}

const fixturesOf = (results: readonly MatchResult[]): Fixture[] =>
  results.map(({ round, home, away }) => ({ round, home, away }));

function pyramidOf(
  { top, second, deep }: NewLeagues,
  resultsOf: (league: AbroadLeague) => MatchResult[],
  groupOf: (league: string) => string | undefined,
): Pyramid {
  const results = resultsOf(top);
  const lowerResults = second ? resultsOf(second) : [];
  return {
    league: [...top.clubs],
    lower: [...(second?.clubs ?? [])],
    results,
    fixtures: fixturesOf(results),
    lowerResults,
    lowerFixtures: fixturesOf(lowerResults),
    deep: deep.map((league): DeepLeague => {
      const group = groupOf(league.id);
      const played = resultsOf(league);
      return {
        id: league.id,
        tier: league.tier,
        ...(group && { group }),
        clubs: [...league.clubs],
        fixtures: fixturesOf(played),
        results: played,
      };
    }),
  };
}

/** How the season ended there; who enters Europe is known already. */
function closeOf(
  career: Career,
  { cup, last }: AbroadCountry,
  { top, second, deep }: NewLeagues,
): SeasonClose {
  const { world, status, results, season, league, close } = career;
  const { up, moves = [] } = last!;
  const lower = promotionFromForeignLeague(second, up);
  const table = foreignLeagueTable(top).map(({ club }) => club);
  const movers = (clubs: readonly ClubId[], tier: number): ClubId[] =>
    moves.flatMap(([club, to]) => (to === tier && clubs.includes(club) ? [club] : []));
  const { final } = cup;
  return {
    awards: leagueSeasonAwards(world, status, results, season, league),
    lower,
    relegated: table.slice(table.length - lower.promoted.length),
    released: [],
    renewed: [],
    ...(deep.length && {
      lowerDown: movers(second?.clubs ?? [], 3),
      deep: career.deep!.map(({ id, tier, group, clubs }, i) => ({
        id,
        tier,
        ...(group && { group }),
        ...promotionFromForeignLeague(deep[i], movers(clubs, tier - 1)),
        relegated: movers(clubs, tier + 1),
      })),
    }),
    ...(final && {
      cup: {
        winner: final.winner,
        runnerUp: final.winner === final.home ? final.away : final.home,
        text: final.text,
      },
    }),
    ...(close?.euro && { euro: close.euro }),
  };
}

/** Of its cup only the final is known. */
function cupOf({ season, close }: Career): DomesticCup {
  const { winner = "", runnerUp = "" } = close!.cup ?? {};
  const ties = winner ? [{ home: winner, away: runnerUp, winner }] : [];
  return { season, holder: "", seed: [], entry: {}, rounds: [{ stage: "final", ties }] };
}
