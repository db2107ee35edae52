import { readSetting, removeSetting, writeSetting } from "../../model/settings.ts";
import { type ClubSquadData, clubSquadData } from "../world_queries.ts";
import { type DataPack, packFormat } from "./pack_format.ts";
import { isRecord } from "./parts.ts";
import type { PackSquad } from "./squad_format.ts";

/** What of a pack stands among the settings. */
export interface StoredPack extends DataPack {
  /** the set under which the files of its world lie */
  world?: string;
  worldFiles?: number;
  /** whose clubs they hold */
  countries?: string[];
  coverage?: PackCoverage;
}

/** How many a pack brings. */
export interface PackCoverage {
  countries: number;
  clubs: number;
  players: number;
}

export interface InstalledPack {
  pack: StoredPack;
  on: boolean;
}

interface PackListEntry {
  id: string;
  on: boolean;
}

const listKey = "marvane.mods.v1";
const packKey = (id: string): string => `marvane.pack.${id}`;

const read = new Map<string, StoredPack>();

/** In the order in which they came. */
function readPackList(): PackListEntry[] {
  const stored: unknown = parse(readSetting(listKey));
  const packs = isRecord(stored) ? stored["packs"] : undefined;
  return (Array.isArray(packs) ? packs : []).filter(
    (entry): entry is PackListEntry => typeof entry?.id === "string" && typeof entry.on === "boolean",
  );
}

const writePackList = (packs: readonly PackListEntry[]): boolean =>
  writeSetting(listKey, JSON.stringify({ packs }));

function parse(text: string | null): unknown {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
}

/** It was checked when it came. */
function loadPack(id: string): StoredPack | undefined {
  const known = read.get(id);
  if (known) return known;
  const stored = parse(readSetting(packKey(id)));
  if (!isRecord(stored) || stored["format"] !== packFormat || !isRecord(stored["clubs"])) return undefined;
  const pack = stored as unknown as StoredPack;
  read.set(id, pack);
  return pack;
}

/** One that can no longer be read counts as not installed. */
export function installedPacks(): InstalledPack[] {
  return readPackList().flatMap(({ id, on }) => {
    const pack = loadPack(id);
    return pack ? [{ pack, on }] : [];
  });
}

export const findInstalledPack = (id: string): InstalledPack | undefined =>
  installedPacks().find(({ pack }) => pack.id === id);

/** A new version takes the old one's place in the list. False: the device refused it, and it is gone with the page. */
export function storePack(pack: StoredPack, on: boolean): boolean {
  const stored = writeSetting(packKey(pack.id), JSON.stringify(pack));
  read.set(pack.id, pack);
  const list = readPackList();
  const known = list.find(({ id }) => id === pack.id);
  if (known) known.on = on;
  else list.push({ id: pack.id, on });
  return writePackList(list) && stored;
}

export function forgetPack(packId: string): void {
  removeSetting(packKey(packId));
  read.delete(packId);
  writePackList(readPackList().filter(({ id }) => id !== packId));
}

export function switchPack(packId: string, on: boolean): void {
  writePackList(readPackList().map((entry) => (entry.id === packId ? { ...entry, on } : entry)));
}

/** Of a club that nobody manages: a pack's, else that of the world's files. */
export const findSquad = (clubId: string): PackSquad | ClubSquadData | undefined =>
  findPackSquad(clubId)?.squad ?? clubSquadData(clubId);

/** From the last pack that is switched on and has the club. */
export function findPackSquad(clubId: string): { pack: StoredPack; squad: PackSquad } | undefined {
  const pack = installedPacks()
    .filter(({ on, pack }) => on && Object.hasOwn(pack.clubs, clubId))
    .at(-1)?.pack;
  return pack && { pack, squad: pack.clubs[clubId]! };
}
