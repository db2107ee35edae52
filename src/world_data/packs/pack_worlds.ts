import type { WorldSource } from "../../career/records.ts";
import { applyLevelOverrides, type BuiltInClub, registerClubs } from "../../model/club_registry.ts";
import { worldsOfCareers } from "../../storage/live_career.ts";
import { isWorldLost, loadWorldIndex, openPackWorld, openWorld, type PackWorld } from "../world_store.ts";
import { readPackWorld } from "./completed_world.ts";
import { dropPackFiles, getPackFile, packFileKeys } from "./pack_files.ts";
import { installedPacks, type StoredPack } from "./pack_store.ts";

// A career keeps the world it was made in, whatever becomes of the pack; menu and quick match go by the packs.

/** Of the last pack that brings one. */
let packsWorld: PackWorld | undefined;
/** No pack may change it then. */
let isCareersWorldOpen = false;

export function setPacksWorld(pack?: StoredPack): void {
  packsWorld = pack && worldOfPack(pack);
  if (!isCareersWorldOpen) showPacksWorld();
}

const worldOfPack = ({ id, version, world }: StoredPack): PackWorld | undefined =>
  world ? packWorld(world, id, version) : undefined;

function packWorld(set: string, pack: string, version: string): PackWorld {
  const readOwn = async (name: string): Promise<unknown> => {
    const file = await getPackFile(`${set}/${name}`);
    return file.ok ? file.value : undefined;
  };
  return { set, pack, version, read: (name) => readPackWorld(name, readOwn) };
}

/** For menu and quick match. */
export function showPacksWorld(): void {
  isCareersWorldOpen = false;
  if (!openWorld(packsWorld && !isWorldLost(packsWorld.set) ? packsWorld : undefined)) return;
  // a career's levels are those of its own world
  applyLevelOverrides();
  void loadWorldIndex();
}

/** A career begins in the packs' world, which then stays until it is signed. Whether another one was on show. */
export function showWorldForNewCareer(): boolean {
  const before = openPackWorld()?.set;
  showPacksWorld();
  isCareersWorldOpen = true;
  return openPackWorld()?.set !== before;
}

/** Whether another one was on show. */
export function showCareersWorld(world?: PackWorld): boolean {
  isCareersWorldOpen = true;
  return openWorld(world);
}

/** Not ok: the device does not say now. Lost: the shipped world has to serve. */
export type CareersWorld = { ok: false } | { ok: true; world?: PackWorld; isLost?: true };

/** What a stored career was made in. */
export async function findCareersWorld(madeOf: unknown): Promise<CareersWorld> {
  const { set, pack, version } = Object(madeOf) as Partial<WorldSource>;
  if (!set || !pack || !version) return { ok: true };
  const index = await getPackFile(`${set}/index`);
  if (!index.ok) return index;
  if (index.value) return { ok: true, world: packWorld(set, pack, version) };
  // on another device the same pack lies elsewhere
  const same = installedPacks().find((other) => other.pack.id === pack && other.pack.version === version);
  const world = same && worldOfPack(same.pack);
  return world ? { ok: true, world } : { ok: true, isLost: true };
}

/** A career speaks of its clubs even when their world is gone: who nobody knows goes by his id from then on. */
export function registerLostClubs(careerText: string): void {
  const ids = new Set(careerText.match(/(?<=")[a-z]{3}\.[a-z0-9-]{1,60}(?=")/g));
  const wordsOf = (id: string) => id.slice(4).split("-").filter(Boolean);
  const clubs = [...ids].map((id): BuiltInClub => {
    const name = wordsOf(id)
      .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
      .join(" ");
    const short = name.replace(/ /g, "").slice(0, 3).toUpperCase();
    return { id, name: name || id, short, city: "", colors: ["#808080", "#ffffff"], level: 9 };
  });
  registerClubs(clubs, false);
}

/** Worlds whose files are on their way to the device. */
export const arrivingSets = new Set<string>();

/** Those that neither a pack nor a career needs any more. */
export async function dropUnusedWorlds(): Promise<void> {
  const careers = await worldsOfCareers();
  const keys = await packFileKeys();
  if (!careers || !keys) return;
  const packs = installedPacks().flatMap(({ pack }) => pack.world ?? []);
  const needed = new Set([...careers, ...packs, ...arrivingSets, openPackWorld()?.set]);
  const isUnused = (key: string) =>
    !key.startsWith("crests:") && !needed.has(key.slice(0, key.lastIndexOf("/")));
  await dropPackFiles(keys.filter(isUnused));
}
