/*
 * Moves a running career into another country by turning that country's simulated leagues into the
 * career's own world and competitions. leaguesAround picks the leagues, and unpackCountry then
 * does the work in a fixed order: club levels, world, leagues, player statuses, contracts,
 * season's close, cup. The later steps read what the earlier ones put on the career, and the map
 * from old to new player ids links the simulation's records to the new world. The career ends up
 * just after the last league round, with the season already played and its close written.
 */
import { lastKnownCoach } from "../../club/manager/coach_posts.ts";
import type { DomesticCup } from "../../competitions/records.ts";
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
import type { Nation } from "../../world_data/people/records.ts";
import { leagueSeasonAwards } from "../../world_data/people/season_honours.ts";
import type { AbroadCountry, AbroadLeague } from "../../world_data/records.ts";
import { worldLeagueName } from "../../world_data/world_queries.ts";
import { loadedCountry } from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { getCareerCountry, getLeagueRounds } from "../pyramid/league_format.ts";
import type { DeepLeague } from "../pyramid/records.ts";
import type { SeasonClose } from "../records.ts";
import { forgetAll } from "../session.ts";
import { findPlayer } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";

/** The leagues in which a career goes on. */
export interface NewLeagues {
  /**
   * Always present, while `second` is left out when the club's country has none and `deep` is then
   * simply an empty or filled list of its own.
   */
  top: AbroadLeague;
  second?: AbroadLeague;
  deep: AbroadLeague[];
}

/**
 * The top league must be found for this club. Tiers below the second are all taken, even when a
 * tier has several leagues, but of the second tier only the one chosen for the club.
 */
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
  // The order matters from here on. buildWorld still needs the old world for its next free id,
  // installLeagues looks players up in the new one, closeOf reads the new leagues and statuses,
  // and cupOf reads the close. In a league of 34 rounds the career is left at round 35.
  adoptLevels(career, leagues);
  const { world, ids } = buildWorld(career, country, leagues);
  career.world = world;
  activateCareer(career);
  installLeagues(career, leagues, ids);
  career.round = getLeagueRounds(career) + 1;
  career.status = statusFromSimStats(world, ids, country.stats);
  career.contracts = initialContracts(world);
  career.close = closeOf(career, country, leagues);
  career.cup = cupOf(career);
  return ids;
}

/** As strong as they have become there. */
function adoptLevels(career: Career, leagues: NewLeagues): void {
  // Works on copies, so overrides of clubs outside these leagues survive. A club within 0.005 of
  // its base loses its override: with a base of 12, a level of 12.004 is dropped, while 12.3 is
  // stored together with the 12. Clubs that the registry has no base for are measured from their
  // level at the simulation's start.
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

/** Of several second leagues a career plays one. */
function nameSecondLeague(nation: Nation, { second }: NewLeagues): void {
  // Index 1 is the second tier in both lists. If no name is found for the chosen league, the name
  // already there stays.
  if (!second) return;
  nation.leagueIds[1] = second.id;
  nation.leagues[1] = worldLeagueName(nation.id, second.id) ?? nation.leagues[1];
}

function buildWorld(
  career: Career,
  { id }: AbroadCountry,
  leagues: NewLeagues,
): ReturnType<typeof worldFromSim> {
  // Must run before the career's world is replaced, because the new ids are counted on from the
  // old world's `nextId`.
  const { season, seed } = career;
  const built = worldFromSim(currentForeignSim(career)!, {
    file: loadedCountry(id)!,
    leagues: clubsOf(leagues),
    season,
    seed,
    nextId: career.world.nextId,
    // Cloned, so that the new world does not share a coach object with the career's records.
    coachOf: (club) => structuredClone(lastKnownCoach(career, club)),
  });
  const { world, ids } = built;
  if (world.nation) nameSecondLeague(world.nation, leagues);
  // The caps are looked up by the old id but go to the player object that carries the new one.
  for (const [old, now] of ids) bringCaps(career, old, findPlayer(world, now)!.player);
  return built;
}

/**
 * Fields that describe the country being left. They are cleared before the new leagues are
 * written, since `split` and `deep` may be set again further down; clearing them afterwards would
 * wipe the new values.
 */
const ofOldCountry = ["lowerPlan", "split", "deep", "prevTable", "prevCup", "superCup", "loans"] as const;

function installLeagues(
  career: Career,
  { top, second, deep }: NewLeagues,
  ids: ReadonlyMap<PlayerId, PlayerId>,
): void {
  // Already the new world, which is why the scorers can be found by their new ids.
  const { world } = career;
  const file = loadedCountry(getCareerCountry(career))!;
  const seasonOf = (league: AbroadLeague): Pick<DeepLeague, "clubs" | "fixtures" | "results"> => {
    const results = foreignLeagueResults(league, ids, (id) => findPlayer(world, id)!.player.name);
    // Fixtures are read back from the results, so each has a result and nothing is left to play.
    const fixtures = results.map(({ round, home, away }) => ({ round, home, away }));
    return { clubs: [...league.clubs], fixtures, results };
  };
  for (const field of ofOldCountry) delete career[field];
  const [first, lower] = [seasonOf(top), second && seasonOf(second)];
  career.league = first.clubs;
  career.fixtures = first.fixtures;
  career.results = first.results;
  career.lower = lower?.clubs ?? [];
  career.lowerFixtures = lower?.fixtures ?? [];
  career.lowerResults = lower?.results ?? [];
  if (top.split) career.split = top.split;
  if (deep.length) {
    career.deep = deep.map((league) => {
      const { id, tier } = league;
      // The group is taken from the country's file by league id, and is left out when the file
      // gives none.
      const group = file.leagues.find((other) => other.id === id)?.group;
      return { id, tier, ...(group && { group }), ...seasonOf(league) };
    });
  }
  forgetAll(career);
}

/** How the season ended there; who enters Europe is known already. */
function closeOf(
  career: Career,
  { cup, last }: AbroadCountry,
  { top, second, deep }: NewLeagues,
): SeasonClose {
  // `close` is still the one from before the move, because the new one is assigned only after this
  // function returns. Its European entries are the part carried over.
  const { world, status, results, season, league, close } = career;
  const { up, moves = [] } = last!;
  const lower = promotionFromForeignLeague(second, up);
  // As many go down as come up: with 18 clubs and 3 promoted, the slice starts at 15 and takes the
  // last three. Counting from the length also keeps the case of none right, since slice(18) is
  // empty while slice(-0) would take the whole table.
  const table = foreignLeagueTable(top).map(({ club }) => club);
  // A move is a club with the tier it goes to. For a league of tier 3, moves to 2 are promotions
  // and moves to 4 are relegations; the result keeps the order of `moves`, not that of the table.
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
  // The winner is entered as the home side whatever the real venue was. When no final is known,
  // the round is still there but has no ties.
  const { winner = "", runnerUp = "" } = close!.cup ?? {};
  const ties = winner ? [{ home: winner, away: runnerUp, winner }] : [];
  return { season, holder: "", seed: [], entry: {}, rounds: [{ stage: "final", ties }] };
}
