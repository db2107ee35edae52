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

/** A data pack's own world, and where its files are read. */
export interface PackWorld {
  /** another one for each version that was installed */
  set: string;
  pack: string;
  version: string;
  read(name: string): Promise<unknown>;
}

interface LoadedWorld {
  /** none: the shipped one */
  pack: PackWorld | undefined;
  index?: WorldIndex;
  countries: Map<string, WorldCountryFile>;
  coaches?: CoachRow[];
  names?: NamesFile["nations"];
  loading: Map<string, Promise<unknown>>;
}

const shippedSet = "world";

/** The country of the built-in clubs. */
export const homeCountry = "tur";

/** What the page goes by. A load that began before another one was opened finds that its world is no longer this one. */
let world = emptyWorld();
/** The one before it: the way back needs no loading. */
let lastWorld: LoadedWorld | undefined;
let changes = 0;
/** Squads of the built-in clubs and names of the nations: no pack's world takes their place. */
const lasting = emptyWorld();
/** Worlds of packs whose files are no longer on the device. */
const lostSets = new Set<string>();

function emptyWorld(pack?: PackWorld): LoadedWorld {
  return { pack, countries: new Map(), loading: new Map() };
}

export const currentWorldSet = (): string => world.pack?.set ?? shippedSet;

/** Counts the changes of world: what is made of several files in slices must not be made of two worlds. */
export const worldChanges = (): number => changes;

export const isShippedWorld = (): boolean => !world.pack;

export const openPackWorld = (): PackWorld | undefined => world.pack;

export const isWorldLost = (set: string): boolean => lostSets.has(set);

/** The page goes by this world from now on, else by the shipped one. Whether that was a change. */
export function openWorld(pack?: PackWorld): boolean {
  if (pack?.set === world.pack?.set) return false;
  const next = lastWorld && lastWorld.pack?.set === pack?.set ? lastWorld : emptyWorld(pack);
  lastWorld = world;
  world = next;
  changes++;
  for (const country of world.index?.countries ?? []) {
    registerCountry(country, world.countries.get(country.id));
  }
  return true;
}

export function clearWorldCaches(): void {
  world = emptyWorld(world.pack);
  lastWorld = undefined;
}

export const getWorldIndex = (): WorldIndex | undefined => world.index;

export const loadedCountry = (code: string): WorldCountryFile | undefined =>
  keeperOf(code).countries.get(code);

const keeperOf = (country: string): LoadedWorld => (country === homeCountry ? lasting : world);

export const loadedCoaches = (): CoachRow[] | undefined => world.coaches;

export const loadedWorldNames = (): NamesFile["nations"] | undefined => lasting.names;

/** A pack whose files are gone leaves its place to the shipped world. */
export async function loadWorldIndex(): Promise<WorldIndex | undefined> {
  const asked = world;
  const index = await load("index", getWorldIndex, worldIndexFormat, adoptWorldIndex);
  if (index || !asked.pack || asked !== world) return index;
  openWorld();
  const shipped = await loadWorldIndex();
  // without that one either, it is not the pack's fault
  if (shipped) lostSets.add(asked.pack.set);
  else if (isShippedWorld()) openWorld(asked.pack);
  return shipped;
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
      const file = (await readWorldFile(asked, name)) as File | undefined;
      const isWanted = asked === lasting || asked === world;
      return isWanted && file?.format === format ? adopt(file) : undefined;
    } catch {
      return undefined;
    } finally {
      asked.loading.delete(name);
    }
  }
}

const readWorldFile = ({ pack }: LoadedWorld, name: string): Promise<unknown> =>
  pack ? pack.read(name) : readShippedFile(name);

/** Its leagues are named in the player's language; those of packs as they are written. */
export async function readShippedFile(name: string): Promise<unknown> {
  const file = await fetchJson(`${shippedSet}/${name}.json`);
  const { countries = [file] } = Object(file) as Partial<WorldIndex>;
  for (const country of countries as (WorldCountry | undefined)[]) {
    if (country?.leagues) localiseLeagueNames(country.leagues, country);
  }
  return file;
}

function adoptWorldIndex(index: WorldIndex): WorldIndex {
  for (const country of index.countries) {
    // after another world, nothing of that one stays
    registerCountry(country, undefined, lastWorld !== undefined);
    for (const { id, name, short } of country.leagues.flatMap((league) => league.clubs)) {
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
  if (country) registerCountry(country, file);
  keeperOf(file.id).countries.set(file.id, file);
  return file;
}

function registerCountry(country: WorldCountry, file?: WorldCountryFile, replace = true): void {
  for (const { clubs } of country.leagues) {
    const refs = clubs.map((club) =>
      worldClubRef(club, country, file && clubCity(club.id, file.clubs[club.id]?.city)),
    );
    registerClubs(refs, replace);
  }
}

/** The club as the registry keeps it. Until its town is known, it carries the country's name. */
export function worldClubRef(club: IndexClub, country: WorldCountry, city?: string): BuiltInClub {
  const { id, name, short, colors, level } = club;
  return { id, name, short, city: city ?? country.name, colors, level };
}
