import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import type { ClubId } from "../../model/ids.ts";
import { buildSimWorld } from "../living_world/build.ts";
import { advanceSimTo, applySimChanges } from "../living_world/crossings.ts";
import { getSimWorld, noteExchange, setSimWorld } from "../living_world/current.ts";
import { simulateSeason } from "../living_world/season.ts";
import { runGenerator, runGeneratorSliced } from "../living_world/slices.ts";
import type { SimPlayer, SimSeasonLog, SimWorld } from "../records.ts";
import type { WorldCountryFile } from "../world_files.ts";
import {
  currentWorldSet,
  homeCountry,
  isShippedWorld,
  loadCountry,
  loadWorldIndex,
  loadWorldNames,
  worldChanges,
} from "../world_store.ts";

type WorldOwner = Pick<Career, "world" | "seed" | "season" | "home0" | "given" | "taken" | "swaps">;

/** The living world begins with all countries but the one in which the career began. */
const firstCountry = (career: WorldOwner): string => career.home0 ?? getCareerCountry(career);

const keyOf = (career: WorldOwner): string => `${currentWorldSet()}:${career.seed}:${firstCountry(career)}`;

/** The living world, once it has been made and has reached the career's season. */
export function currentForeignSim(career: WorldOwner): SimWorld | undefined {
  const world = getSimWorld();
  return world?.season === career.season && world.key === keyOf(career) ? world : undefined;
}

export const isWorldReady = (career: WorldOwner): boolean => currentForeignSim(career) !== undefined;

/**
 * Resolves once the living world stands; false when the world's files cannot be had. The first week of a session waits
 * for it: what happens abroad must not depend on how fast the device is.
 */
export async function worldReady(career: WorldOwner): Promise<boolean> {
  await ensureForeignCache(career);
  return isWorldReady(career);
}

interface Making {
  key: string;
  season: number;
  /** as counted when it began */
  changes: number;
  done: Promise<boolean>;
}

/** The last one asked for; an older one that is still under way comes to nothing. */
let making: Making | undefined;

/** True when a living world has been made just now. */
export function ensureForeignCache(career: WorldOwner): Promise<boolean> {
  if (isWorldReady(career)) return Promise.resolve(false);
  const key = keyOf(career);
  const { season } = career;
  const changes = worldChanges();
  if (making?.key === key && making.season === season && making.changes === changes) return making.done;
  const own: Making = { key, season, changes, done: Promise.resolve(false) };
  making = own;
  own.done = makeWorld(career, key)
    .then((world) => {
      const isOfAnotherWorld = changes !== worldChanges() || keyOf(career) !== key;
      if (making !== own || world?.season !== career.season || isOfAnotherWorld) return false;
      setSimWorld(world);
      return true;
    })
    .finally(() => {
      if (making === own) making = undefined;
    });
  return own.done;
}

async function makeWorld(career: WorldOwner, key: string): Promise<SimWorld | undefined> {
  const known = getSimWorld();
  const isOlder = known?.key === key && known.season <= career.season;
  // nobody may look at it while the years pass
  if (known) setSimWorld(undefined);
  const world = isOlder ? known : await beginWorld(career, key);
  return world && runGeneratorSliced(advanceSimTo(world, career.season, career));
}

async function beginWorld(career: WorldOwner, key: string): Promise<SimWorld | undefined> {
  const home = firstCountry(career);
  const files = await loadCountries(home);
  return files && runGeneratorSliced(buildSimWorld(files, career.seed, home, key));
}

/** Reading all of them at once would hold up the page. */
const filesAtOnce = 8;

async function loadCountries(home: string, atOnce = filesAtOnce): Promise<WorldCountryFile[] | undefined> {
  const [index] = await Promise.all([loadWorldIndex(), loadWorldNames()]);
  if (!index) return undefined;
  const codes = [...index.countries.map(({ id }) => id), homeCountry].filter((id) => id !== home);
  const files: WorldCountryFile[] = [];
  const readOn = async (): Promise<void> => {
    for (let code = codes.pop(); code; code = codes.pop()) {
      const file = await loadCountry(code);
      if (file) files.push(file);
      else return;
    }
  };
  const expected = codes.length;
  await Promise.all(Array.from({ length: atOnce }, readOn));
  return files.length === expected ? files : undefined;
}

/** One file after the other, while the player is still in the menu: they take longer than the living world itself. */
export async function readWorldAhead(): Promise<void> {
  if (isShippedWorld()) await loadCountries("", 1);
}

/** To be called after a player has gone to a club abroad or come from one. */
export function refreshLivingWorld(career: WorldOwner): void {
  const world = currentForeignSim(career);
  if (!world) return;
  const exchange = applySimChanges(world, career);
  if (exchange) noteExchange(exchange);
  else setSimWorld(world);
}

/** The summer of the living world; nothing when it is not there, then it is made anew. */
export function rollForeignCache(career: WorldOwner): SimSeasonLog | undefined {
  const world = getSimWorld();
  if (world?.key !== keyOf(career) || world.season !== career.season - 1) return undefined;
  const log = runGenerator(simulateSeason(world));
  applySimChanges(world, career);
  setSimWorld(world);
  return log;
}

/** The squads abroad by club; none while the living world is not there. */
export function foreignSquadLookup(career: WorldOwner): (club: ClubId) => readonly SimPlayer[] | undefined {
  const world = currentForeignSim(career);
  return (club) => world?.clubs.get(club)?.players;
}
