import { hashString } from "../../src/model/hashes.ts";
import { SeededRandom } from "../../src/model/random.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import {
  type CoachesFile,
  type CountryClub,
  coachesFileFormat,
  countryFileFormat,
  type IndexClub,
  type WorldCountryFile,
  type WorldIndex,
  worldIndexFormat,
} from "../../src/world_data/world_files.ts";
import type { Club } from "./clubs.ts";
import type { CountryPlan } from "./countries.ts";
import { drawForeignNation, isHomePlayer, type Origins } from "./foreigners.ts";
import { type NameRegister, nameSomeone } from "./people.ts";
import { drawSquad } from "./squads.ts";

export interface WorldSources {
  countries: readonly CountryPlan[];
  clubs: ReadonlyMap<string, readonly Club[]>;
  origins: ReadonlyMap<string, Origins>;
  names: NameRegister["nations"];
  /** folded hashes of the names of actual footballers, by country */
  taken: ReadonlyMap<string, number[]>;
}

export interface WorldFiles {
  index: WorldIndex;
  coaches: CoachesFile;
  countries: WorldCountryFile[];
}

const season = "2026-27";
const version = "2026-07-01";
const notice = "Kulüpler, oyuncular, teknik direktörler, başkanlar ve statlar kurgusaldır.";

const coachesFromHome = 0.8;

export function makeWorldFiles(sources: WorldSources): WorldFiles {
  const register: NameRegister = {
    nations: sources.names,
    taken: new Set([...sources.taken.values()].flat()),
    used: new Set(),
  };
  const countries = sources.countries.map((country) => makeCountryFile(country, sources, register));
  return {
    countries,
    index: {
      format: worldIndexFormat,
      season,
      version,
      countries: countries.map(({ id, name, en, conf, leagues, clubs }) => ({
        id,
        name,
        en,
        conf,
        leagues: leagues.map((league) => ({
          ...league,
          clubs: league.clubs.map((clubId) => indexClub(clubId, clubs[clubId]!)),
        })),
      })),
    },
    coaches: {
      format: coachesFileFormat,
      season,
      notice,
      coaches: countries.flatMap((file) =>
        Object.entries(file.clubs).map(([id, { coach }]) => [id, coach!.name, coach!.nat]),
      ),
    },
  };
}

function makeCountryFile(
  country: CountryPlan,
  { clubs, origins, taken }: WorldSources,
  register: NameRegister,
): WorldCountryFile {
  const { id, name, en, conf, calendar } = country;
  const reserves = reserveTeamIds(clubs.get(id)!);
  const file: WorldCountryFile = {
    format: countryFileFormat,
    id,
    name,
    en,
    conf,
    calendar,
    season,
    version,
    license: "",
    notice,
    sources: [],
    leagues: [],
    clubs: {},
    taken: taken.get(id),
  };
  for (const league of country.leagues) {
    const members = clubs.get(id)!.filter((club) => club.league === league.id);
    file.leagues.push({
      id: league.id,
      name: league.name,
      tier: league.tier,
      group: league.group,
      clubs: members.map((club) => club.id),
    });
    for (const club of members) {
      const isReserveSide = reserves.has(club.id);
      file.clubs[club.id] = makeClub(club, league.tier, isReserveSide, origins.get(id)!, register);
    }
  }
  return file;
}

/** Every club draws with a seed of its own: a change to one leaves the others' players as they are. */
function makeClub(
  club: Club,
  tier: number,
  isReserveSide: boolean,
  origins: Origins,
  register: NameRegister,
): CountryClub {
  const random = new SeededRandom(hashString(club.id));
  const home = club.id.slice(0, 3).toUpperCase();
  const drawNation = () =>
    isHomePlayer(origins, tier, random) ? home : drawForeignNation(origins, club.level, random);
  const players = drawSquad({ level: club.level, isReserveSide, drawNation }, register, random);
  const coachNation = random.chance(coachesFromHome) ? home : drawForeignNation(origins, club.level, random);
  return {
    name: club.name,
    short: club.short,
    colors: club.colors,
    level: club.level,
    squad: "generated",
    geo: club.geo,
    city: club.city,
    league: club.league,
    stadium: club.stadium,
    capacity: club.capacity,
    founded: club.founded,
    coach: { name: nameSomeone(register, coachNation, random, { isElder: true }).name, nat: coachNation },
    president: nameSomeone(register, home, random, { isElder: true }).name,
    players,
  };
}

function indexClub(id: string, { name, short, colors, level, squad, geo }: CountryClub): IndexClub {
  return { id, name, short, colors, level, squad, geo };
}
