/*
 * Turns a country's file into the start of a career there. splitTopLeagues decides which clubs
 * play where, buildNation works out from that what the career keeps of the country, and
 * buildNationWorld registers the result and fills the clubs with players and coaches. The order of
 * nation.clubs runs through all of it, because a club's place there decides the ids of its
 * players. registerNation changes state that the whole page shares, so one country at a time is in
 * force, and building a world replaces the one before.
 */
import {
  clubFinancesFromLeague,
  type LevelledLeague,
  leagueReputation,
  setLeagueReputation,
} from "../../competitions/club_money.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { evenOutGroup } from "../../competitions/leagues/group_balance.ts";
import { dualFromFunction } from "../../i18n/dual_builders.ts";
import { type BuiltInClub, registerClubs } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubCity } from "../club_cities.ts";
import { registerDerbies } from "../derbies.ts";
import { bigClubsAndDerbies } from "../derby_groups.ts";
import { reserveTeamIds } from "../reserve_teams.ts";
import type { CountryLeague, WorldCountryFile } from "../world_files.ts";
import { registerLeagueClubLists, worldCountryName } from "../world_queries.ts";
import { registerFinanceProfiles } from "./club_finances.ts";
import { settleCoachPasts } from "./coaches.ts";
import { mainNationality, worldPeople } from "./newcomers.ts";
import { pickStyleForRank } from "./play_styles.ts";
import { firstGeneratedId, nextPlayerId } from "./players.ts";
import type { Nation, StartPyramid, World } from "./records.ts";
import { buildClubSquad, type DataPlayer, type SquadData, trimSquadTo30 } from "./squads.ts";
import {
  firstIdOfClub,
  generateFreeAgents,
  homeCoach,
  nameFreeAgentsApart,
  type PackSquadLookup,
} from "./world.ts";

const fewestInDeepLeague = 4;

/** The pyramid that a career in the country starts with. */
export function splitTopLeagues(file: WorldCountryFile): StartPyramid {
  // Leagues may name clubs that the file does not describe; those drop out here, so later lookups
  // in file.clubs can rely on an entry. A missing tier gives an empty list.
  const described = (clubs: readonly ClubId[] = []): ClubId[] =>
    clubs.filter((id) => Object.hasOwn(file.clubs, id));
  const ofTier = (wanted: number) => file.leagues.find(({ tier }) => tier === wanted);
  const reserves = reserveTeamIds(namedClubs(file));
  // A reserve team counts as the weakest of all, whatever its level, so that it is not the one
  // chosen to go up.
  const { top, second } = evenOutGroup(described(ofTier(1)?.clubs), described(ofTier(2)?.clubs), (id) =>
    reserves.has(id) ? -Infinity : file.clubs[id]!.level,
  );
  // Counted after the undescribed clubs are gone: a league of five with two of them unknown has
  // three left and is dropped.
  const deep = file.leagues
    .filter(({ tier }) => tier >= 3)
    .map(({ id, tier, group, clubs }) => ({ id, tier, ...(group && { group }), clubs: described(clubs) }))
    .filter(({ clubs }) => clubs.length >= fewestInDeepLeague);
  // Without deep leagues the key is left out altogether, which is why readers fall back to an
  // empty list.
  return { league: top, lower: second, ...(deep.length && { deep }) };
}

function namedClubs(file: WorldCountryFile): { id: ClubId; name: string }[] {
  return Object.entries(file.clubs).map(([id, { name }]) => ({ id, name }));
}

/** What a career in the country keeps of its file. */
export function buildNation(file: WorldCountryFile, extraClubs: readonly ClubId[] = []): Nation {
  const start = splitTopLeagues(file);
  const deep = start.deep ?? [];
  // A set keeps the order in which ids are added: top league, second, deep leagues, then the extra
  // clubs. Players' ids depend on this order, so changing it gives the players of a new world
  // other ids.
  const ids = new Set([...start.league, ...start.lower, ...deep.flatMap((league) => league.clubs)]);
  for (const id of extraClubs) if (Object.hasOwn(file.clubs, id)) ids.add(id);

  const clubs = [...ids].map((id): BuiltInClub => {
    const { name, short, colors, level, city } = file.clubs[id]!;
    return { id, name, short, city: clubCity(id, city) ?? file.name, colors, level };
  });
  const byId = new Map(clubs.map((club) => [club.id, club]));
  // Clubs that are not kept fall out of their league. A third tier of three clubs therefore stays
  // in the list of leagues, but empty.
  const inPyramid = (league: CountryLeague) => league.clubs.flatMap((id) => byId.get(id) ?? []);
  const leagues = file.leagues.map((league): LevelledLeague => ({ ...league, clubs: inPyramid(league) }));
  // From the evened-out top league, so a club that was moved up counts here, while the leagues
  // used for the finances still follow the file.
  const topTier = start.league.map((id) => byId.get(id)!);
  const reserves = reserveTeamIds(namedClubs(file));
  const [first, second] = [1, 2].map((wanted) => file.leagues.find(({ tier }) => tier === wanted));
  const geo = Object.fromEntries(
    clubs.flatMap(({ id }) => {
      // Compared with undefined because 0 is a value to keep.
      const northness = file.clubs[id]!.geo;
      return northness === undefined ? [] : [[id, northness]];
    }),
  );
  return {
    id: file.id,
    name: file.name,
    nat: mainNationality(file),
    leagues: [first?.name ?? "", second?.name ?? ""],
    leagueIds: [first?.id ?? "", second?.id ?? ""],
    start,
    ...(deep.length && {
      deepNames: Object.fromEntries(
        deep.map(({ id }) => [id, file.leagues.find((league) => league.id === id)!.name]),
      ),
    }),
    ...(Object.keys(geo).length && { geo }),
    clubs,
    fin: Object.fromEntries(
      clubs.map((club) => [club.id, clubFinancesFromLeague(club, leagues, file.clubs[club.id]!.capacity)]),
    ),
    ...bigClubsAndDerbies(
      topTier,
      clubs.filter(({ id }) => !reserves.has(id)),
      file.name,
    ),
    reserves: clubs.flatMap(({ id }) => (reserves.has(id) ? [id] : [])),
    groups: file.leagues
      .map((league) => inPyramid(league).map(({ id, colors }) => ({ id, colors })))
      .filter((group) => group.length > 0),
    market: leagueReputation(topTier),
  };
}

/** Whose levels and means the page goes by. */
let registeredNation: Nation | undefined;

/** Makes the country of a career abroad known to the whole page; without one, the last is forgotten. */
export function registerNation(nation?: Nation): void {
  // Has to come before the next line, which overwrites the only reference to the last country and
  // its id.
  if (registeredNation) setLeagueReputation(registeredNation.id);
  registeredNation = nation;
  // Without a country this puts an empty table in place of the last one, so it has to run before
  // the early return.
  registerFinanceProfiles(nation?.fin ?? {});
  if (!nation) return;
  // copies: the registry's levels change during a career
  registerClubs(nation.clubs.map((club) => ({ ...club })));
  registerLeagueClubLists(nation.groups);
  registerDerbies(nation.id, nation);
  setLeagueReputation(nation.id, nation.market);
}

const fewestInSquad = 14;

/** The world of a career abroad, which is also registered. A pack's squads go before those of the country's file. */
export function buildNationWorld(
  seed: number,
  file: WorldCountryFile,
  packSquad: PackSquadLookup = () => undefined,
  season = worldDataYear,
): World {
  const random = new SeededRandom(seed);
  const nation = buildNation(file);
  // Done before any squad is built, so whatever the steps below look up about clubs or finances
  // already belongs to this country. It stays registered after the function returns.
  registerNation(nation);
  const people = worldPeople(file);
  // Exists before its squads do, because clubs with high numbers draw their players' ids from it
  // and homeCoach is given it too.
  const world: World = {
    season,
    nation,
    source: {
      id: `world:${file.id}`,
      title: dualFromFunction(() => `${worldCountryName(file)} ${file.season}`),
    },
    clubs: {},
    free: generateFreeAgents(seed, season, { people, nation }),
    nextId: firstGeneratedId,
    coaches: {},
    freeCoaches: [],
    people,
  };
  const styles = clubStyles(nation);
  nation.clubs.forEach((club, k) => {
    const ofPack = packSquad(club.id)?.squad;
    const data = ofPack ?? file.clubs[club.id]!;
    const firstId = firstIdOfClub(k);
    // beyond, the free agents' ids begin
    const ids = firstId < 19000 ? firstId : () => nextPlayerId(world);
    // What else a pack says about the squad is kept, and only the list of players is cut to
    // thirty. For a squad from the country's file there is nothing to spread.
    const squad: SquadData = { ...ofPack, players: trimSquadTo30<DataPlayer>(data.players) };
    world.clubs[club.id] = buildClubSquad(
      club,
      isPlayable(squad) ? squad : undefined,
      ids,
      season,
      random,
      seed,
      styles.get(club.id),
      people,
    );
    world.coaches[club.id] = homeCoach(world, club, ofPack, file);
  });
  // Both calls wait until the loop is over; inside it they would see only the clubs built so far.
  nameFreeAgentsApart(world);
  settleCoachPasts(world);
  return world;
}

/**
 * Fourteen with a goalkeeper will do; thirteen, or thirty without one, will not. The squad is then
 * passed on as undefined and the club gets invented players instead.
 */
const isPlayable = ({ players }: SquadData): boolean =>
  players.length >= fewestInSquad && players.some(({ pos }) => pos === "GK");

/** By each club's rank in its own league. */
function clubStyles({ clubs, start }: Nation): Map<ClubId, World["clubs"][string]["style"]> {
  const levels = new Map(clubs.map(({ id, level }) => [id, level]));
  const leagues = [start.league, start.lower, ...(start.deep ?? []).map((league) => league.clubs)];
  // Places count from 0 and ranks from 1. A club outside these leagues gets no entry, so looking
  // it up gives undefined.
  return new Map(
    leagues.flatMap((league) =>
      sortByValue(league, (id) => levels.get(id)!).map(
        (id, place) => [id, pickStyleForRank(id, place + 1, league.length)] as const,
      ),
    ),
  );
}
