import { type BuiltInClub, builtInClubIds, findClub, registerClubs } from "../model/club_registry.ts";
import { fetchJson } from "../platform/files.ts";
import { clubCity } from "./club_cities.ts";
import { localiseLeagueNames } from "./league_names.ts";
import {
  type CoachesFile,
  type CoachRow,
  coachesFileFormat,
  countryFileFormat,
  type IndexClub,
  type NamesFile,
  namesFileFormat,
  type WorldCountry,
  type WorldCountryFile,
  type WorldIndex,
  worldIndexFormat,
} from "./world_files.ts";

/** Reads the world of a data pack from where the pack is kept. */
export interface WorldPackReader {
  /** the world set that it serves */
  set: string;
  /** pack id@version, so that a new version counts as another reader */
  key: string;
  read(name: string): unknown;
}

interface LoadedWorld {
  index?: WorldIndex;
  countries: Map<string, WorldCountryFile>;
  coaches?: CoachRow[];
  names?: NamesFile["nations"];
  loading: Map<string, Promise<unknown>>;
}

const shippedSet = "world";

/** The country of the built-in clubs. */
export const homeCountry = "tur";

let currentSet = shippedSet;
let packReader: WorldPackReader | undefined;
/** Replaced whole when the set changes: a load that began before finds that its world is no longer this one. */
let world = emptyWorld();
/** Squads of the built-in clubs and names of the nations: no pack's world takes their place. */
const lasting = emptyWorld();

function emptyWorld(): LoadedWorld {
  return { countries: new Map(), loading: new Map() };
}

export const currentWorldSet = (): string => currentSet;

export const isShippedWorld = (): boolean => currentSet === shippedSet;

/** Whether that was a change. */
export function setWorldSet(name: string): boolean {
  if (name === currentSet) return false;
  currentSet = name;
  clearWorldCaches();
  return true;
}

/** Whether that was a change. */
export function setWorldPackReader(reader?: WorldPackReader): boolean {
  if (reader?.set === packReader?.set && reader?.key === packReader?.key) return false;
  packReader = reader;
  // otherwise the change of set that follows clears them
  if (!reader || reader.set === currentSet) clearWorldCaches();
  return true;
}

export function clearWorldCaches(): void {
  world = emptyWorld();
}

export const getWorldIndex = (): WorldIndex | undefined => world.index;

export const loadedCountry = (code: string): WorldCountryFile | undefined =>
  keeperOf(code).countries.get(code);

const keeperOf = (country: string): LoadedWorld => (country === homeCountry ? lasting : world);

export const loadedCoaches = (): CoachRow[] | undefined => world.coaches;

export const loadedWorldNames = (): NamesFile["nations"] | undefined => lasting.names;

export function loadWorldIndex(): Promise<WorldIndex | undefined> {
  return load("index", getWorldIndex, worldIndexFormat, adoptWorldIndex);
}

/** Clubs are registered only for a country of the loaded index, so that is loaded first. */
export function loadCountry(code: string): Promise<WorldCountryFile | undefined> {
  return load(code, () => loadedCountry(code), countryFileFormat, adoptCountryFile, keeperOf(code));
}

export function loadWorldNames(): Promise<NamesFile["nations"] | undefined> {
  const adopt = (file: NamesFile) => {
    lasting.names = file.nations;
    return file.nations;
  };
  return load("names", loadedWorldNames, namesFileFormat, adopt, lasting);
}

export function loadCoaches(): Promise<CoachRow[] | undefined> {
  return load("coaches", loadedCoaches, coachesFileFormat, (file: CoachesFile) => {
    world.coaches = file.coaches;
    return file.coaches;
  });
}

/** One reading a file at a time. Whatever fails gives nothing, and the next request tries again. */
function load<File extends { format: string }, Result>(
  name: string,
  loaded: () => Result | undefined,
  format: string,
  adopt: (file: File) => Result,
  asked = world,
): Promise<Result | undefined> {
  const known = loaded();
  if (known) return Promise.resolve(known);
  const running = asked.loading.get(name) as Promise<Result | undefined> | undefined;
  if (running) return running;
  const loading = read();
  asked.loading.set(name, loading);
  return loading;

  async function read(): Promise<Result | undefined> {
    try {
      const reading = asked === lasting ? readShippedFile(name) : readWorldFile(currentSet, name);
      const file = (await reading) as File | undefined;
      const isWanted = asked === lasting || asked === world;
      return isWanted && file?.format === format ? adopt(file) : undefined;
    } catch {
      return undefined;
    } finally {
      asked.loading.delete(name);
    }
  }
}

export async function readWorldFile(set: string, name: string): Promise<unknown> {
  return packReader?.set === set ? packReader.read(name) : fetchJson(`${set}/${name}.json`);
}

const readShippedFile = (name: string): Promise<unknown> => fetchJson(`${shippedSet}/${name}.json`);

function adoptWorldIndex(index: WorldIndex): WorldIndex {
  for (const country of index.countries) {
    if (isShippedWorld()) localiseLeagueNames(country.leagues, country);
    const clubs = country.leagues.flatMap((league) => league.clubs);
    registerClubs(
      clubs.map((club) => worldClubRef(club, country)),
      false,
    );
    for (const { id, name, short } of clubs) {
      // an earlier world or a career may have registered it under another name
      const club = findClub(id);
      if (club && !builtInClubIds.has(id)) Object.assign(club, { name, short });
    }
  }
  world.index = index;
  return index;
}

function adoptCountryFile(file: WorldCountryFile): WorldCountryFile {
  const country = world.index?.countries.find(({ id }) => id === file.id);
  if (country) {
    if (isShippedWorld()) localiseLeagueNames(file.leagues, country);
    for (const league of country.leagues) {
      registerClubs(
        league.clubs.map((club) => worldClubRef(club, country, clubCity(club.id, file.clubs[club.id]?.city))),
      );
    }
  }
  keeperOf(file.id).countries.set(file.id, file);
  return file;
}

/** The club as the registry keeps it. Until its town is known, it carries the country's name. */
export function worldClubRef(club: IndexClub, country: WorldCountry, city?: string): BuiltInClub {
  const { id, name, short, colors, level } = club;
  return { id, name, short, city: city ?? country.name, colors, level };
}
